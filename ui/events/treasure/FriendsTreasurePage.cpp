/*
 * Shows the treasure chain as six cards and moves it on when a step is taken. The cards come from
 * a cache and stand on places 1 to 6; a taken card leaves towards place 0, and a new one comes
 * from place 7. Once a reward is done, a message calls MoveOn, which orders the moves together and
 * spreads them by delays. A finger may point at the first product; it goes when the cards move or
 * the player buys.
 */
#include "ui/events/treasure/FriendsTreasurePage.h"

#include <algorithm>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/resource/ResManager.h"
#include "engine/ui/UiRect.h"
#include "events/treasure/FriendsTreasureHandler.h"
#include "ui/bindings/FriendsTreasureUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/level/Notch.h"

namespace UI::FriendsTreasure {

using Data::FriendsTreasure::FriendsTreasureDataManager;
using Engine::Node;
using Engine::Vec3;
using Handler::FriendsTreasureHandler;
using Message::MessageCmd;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr int CardCount = 6;
constexpr float StartDelayNoCard = 0.7f, StartDelayHasCard = 0;  // album cards were shown before
constexpr float StepDelay = 0.17f;                               // from one moving card to the next
// The new card sets out together with the fifth moving one (5 x 0.17 = 0.85), and the finger comes
// one move time after it has arrived.
constexpr float UntilNewCard = 0.85f, UntilFinger = UntilNewCard + 2 * FriendsTreasureItem::MoveTime;

}  // namespace

void FriendsTreasurePage::Init() {
    ui_ = Get<FriendsTreasureUI>();
    places_ = {ui_->Pos0Go, ui_->Pos1Go, ui_->Pos2Go, ui_->Pos3Go, ui_->Pos4Go, ui_->Pos5Go, ui_->Pos6Go, ui_->Pos7Go};
    auto load = [](Node* parent) {
        return Resource::ResManager::Load<Node>("Prefab/UI/FriendsTreasure/FriendsTreasureItem", parent);
    };
    treasureCache_.emplace(load, ui_->RewardsGo, CardCount);
    treasureCache_->Preload();
    ui_->FriendTitleText->Lang("866");
    Level::StandBelowNotch(*ui_->TopUITrans);
}

void FriendsTreasurePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    closeCall_ = args.Get<Action>(0);
    ui_->TImeTextCountdown->Show(Data::Activity::ActivityType::FriendsTreasure);
    int taken = FriendsTreasureDataManager::Instance()->HasClaimCount();
    bool hasSteps = !FriendsTreasureDataManager::GetRewardConfigByIndex(1).Reward.empty();
    // With 3 steps taken, the cards are steps 4 to 9 on places 1 to 6.
    for (int i = 1; hasSteps && i <= CardCount; ++i)
        cards_.push_back(&AddCard(taken + i, places_[static_cast<std::size_t>(i)]->Position()));
}

void FriendsTreasurePage::InAnimComplete() {
    GamePage::InAnimComplete();
    // After the opening animation, as the finger takes its place from the button.
    if (FriendsTreasureHandler::CanShowFingerGuide()) PointToFirstProduct();
}

void FriendsTreasurePage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { OnCloseClick(); });
    events_.Hear(MessageCmd::FriendsTreasureRewardFlyFinish, this, &FriendsTreasurePage::MoveOn);
}

void FriendsTreasurePage::Clear() {
    GamePage::Clear();
    // Else a waiting PointLater could run on into the next opening of the page.
    StopRoutines();
    PfxManager::Instance()->BreakEffect(std::exchange(guideFinger_, {}));  // it points at nothing of the next page
    while (!leaving_.empty()) PutBack(*leaving_.back());
    for (FriendsTreasureItem* card : std::exchange(cards_, {})) PutBack(*card);
}

void FriendsTreasurePage::OnCloseClick() {
    using Platform::Analyze::BtnClick;
    UIManager::Instance()->ClosePage(UIType);
    // Emptied before the call, so a second tap doesn't call it again.
    if (Action call = std::exchange(closeCall_, {})) call();
    Platform::Analyze::AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameCloseBtn,
                                                BtnClick::SourceEnum::SourceEndlesstreasureDlg, BtnClick::TimingEnum::TimingVoid);
}

// --- The cards

FriendsTreasureItem& FriendsTreasurePage::AddCard(int step, Vec3 place) {
    FriendsTreasureItem& card = *treasureCache_->Pop();
    card.GetNode().SetPosition(place);
    card.Enter(step, [this] {
        StopRoutines();  // who buys needs no hand, nor one that was about to come
        RemoveFinger();
    });
    return card;
}

void FriendsTreasurePage::PutBack(FriendsTreasureItem& card) {
    // Clear calls this until leaving_ is empty, so the card must be struck off here or that loop
    // wouldn't end. For a card that isn't leaving it changes nothing.
    std::erase(leaving_, &card);
    card.Exit();
    treasureCache_->Push(&card);
}

// The cards have their new order at once, and then move there.
void FriendsTreasurePage::MoveOn(bool hasCards) {
    if (cards_.empty() || !cards_.front()->IsTaken()) return;  // it was opened after the step was taken
    RemoveFinger();
    float delay = hasCards ? StartDelayHasCard : StartDelayNoCard;
    FriendsTreasureItem* taken = cards_.front();
    cards_.pop_front();
    // Kept here while it shrinks, so that Clear can put it back if the page closes midway.
    leaving_.push_back(taken);
    taken->PlayDisappearAnim(places_.front()->Position(), delay, [=, this] { PutBack(*taken); });

    int place = 1;
    for (FriendsTreasureItem* card : cards_) {
        // When no album cards were shown, the first card starts after 0.7 + 0.17 = 0.87 s and the
        // fifth after 1.55 s.
        float ownDelay = delay + StepDelay * static_cast<float>(place);
        // The card bound for place 1 is the next step, so it unlocks on arrival.
        card->PlayMoveAnim(places_[static_cast<std::size_t>(place)]->Position(), ownDelay, place == 1);
        ++place;
    }
    // The claim is counted already: 4 taken gives step 10, behind steps 5 to 9.
    int step = FriendsTreasureDataManager::Instance()->HasClaimCount() + CardCount;
    FriendsTreasureItem& added = AddCard(step, places_.back()->Position());
    added.PlayAppearAnim(places_[CardCount]->Position(), delay + UntilNewCard);
    cards_.push_back(&added);
    StartRoutine(PointLater(delay + UntilFinger));
}

// --- The hand that points to the first product, once

Engine::Routine FriendsTreasurePage::PointLater(float seconds) {
    co_await Engine::Seconds(seconds);
    // Asked after the wait, as the guide may have been finished meanwhile.
    if (FriendsTreasureHandler::CanShowFingerGuide()) PointToFirstProduct();
}

void FriendsTreasurePage::PointToFirstProduct() {
    auto product = std::ranges::find_if(cards_, &FriendsTreasureItem::NeedBuy);
    // A product found means that the list isn't empty, so front can be read.
    if (product == cards_.end() || cards_.front()->IsTaken()) return;  // its reward is being shown, and the cards move then
    RemoveFinger();
    guideFinger_ = PfxInfoFactory::Pop(PfxType::GuideFlowerPress, (*product)->ButtonNode().Position(), {.IsLoop = true});
    PfxManager::Instance()->ShowEffect(guideFinger_);
    // The guide is finished as soon as the finger is up; the early return above leaves it open.
    FriendsTreasureHandler::FinishFingerGuide();
}

void FriendsTreasurePage::RemoveFinger() {
    // The handle is emptied, so a second call does nothing.
    if (guideFinger_) PfxManager::Instance()->RemoveEffect(std::exchange(guideFinger_, {}));
}

}  // namespace UI::FriendsTreasure
