/*
 * Runs one booster slot as a small state machine: locked, none owned, owned, chosen, running on
 * time, or buying. Enter picks the first state from what the player has, taps move it on through
 * OnClickedSelectBtn, and SetState brings badge and backgrounds in line with it. Choosing or
 * dropping a booster is also passed on to the handlers, so that game and slot agree. Init must
 * come first, since the kind of booster decides which items are looked up.
 */
#include "ui/retired/BoosterItem.h"

#include <algorithm>

#include "core/config/ItemTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/BoosterHandler.h"
#include "progress/handler/PlayHandler.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Data::Booster::BoosterCurrencyType;
using Data::Currency::CurrencyDataManager;
using Handler::BoosterHandler;
using Handler::PlayHandler;
using Message::MessageCmd;
using Message::Messager;

namespace UI::Booster {
namespace {

constexpr auto& Translate = Locale::LocaleManager::Translate;

// The badge of each kind; none: the slot has no badge.
int BadgeOf(Data::Booster::BoosterNumBgType kind) {
    using enum Data::Booster::BoosterNumBgType;
    switch (kind) {
        case Add: return 0;
        case Num: return 2;
        case Selected: return 3;
        case Timing: return 4;
        // A locked slot comes here too, so its lock is shown without a badge.
        default: return -1;
    }
}

}  // namespace

// The result is dereferenced unchecked, so boosterType_ must be a kind that ItemsOf knows.
const Data::Booster::BoosterItems& BoosterItem::Items() const { return *Data::Booster::ItemsOf(boosterType_); }

// These are keys of texts, not names to show; callers pass them through Translate.
const char* BoosterItem::Name() const { return boosterType_ == GameStartEffect::Elf ? "362" : "363"; }

void BoosterItem::Init(GameStartEffect booster) {
    boosterType_ = booster;
    state_ = BoosterState::None;
    if (const auto* item = Config::ConfItem::Get(Items().counted)) {
        Resource::ResManager::LoadCommonUISprite(boosterIcon_.Get(), item->Icon);
    }
    timeBar_->SetActive(false);
    dialog_->SetActive(false);
    Extension::ButtonExtension::AddListener(selectBtn_.Get(), [this] { OnClickedSelectBtn(); });
}

// The message is heard only while the slot is enabled; OnDisable has to take back exactly what is
// added here.
void BoosterItem::OnEnable() { Messager::Add(MessageCmd::RefreshBoosterItemState, this, &BoosterItem::OnBought); }
void BoosterItem::OnDisable() { Messager::Remove(MessageCmd::RefreshBoosterItemState, this, &BoosterItem::OnBought); }

// --- States

void BoosterItem::SetState(BoosterState state, BadgeKind badge) {
    state_ = state;
    int shown = BadgeOf(badge);
    numBg_->SetActive(shown >= 0);
    // With -1 no entry matches, so all badges go out. Otherwise exactly the one at that index is
    // lit, if the list has it.
    for (int i = 0; i < static_cast<int>(numBgList_.size()); ++i) numBgList_[static_cast<std::size_t>(i)]->SetActive(i == shown);
    // A booster running on time looks chosen as well, but has its time bar on top.
    bool isChosen = state == BoosterState::Selected || state == BoosterState::Timing;
    selectedBg_->SetActive(isChosen);
    lock_->SetActive(state == BoosterState::Lock);
    unSelectedBg_->SetActive(!isChosen && state != BoosterState::Lock);
    timeBar_->SetActive(state == BoosterState::Timing);
}

// Falls back to what is owned by number: the count if there is at least one, or else the sign for
// getting more.
void BoosterItem::SetOwnedState() {
    int count = CurrencyDataManager::Instance()->GetCurrency(Items().counted);
    if (count < 1) return SetState(BoosterState::NullBooster, BadgeKind::Add);
    SetState(BoosterState::HasBooster, BadgeKind::Num);
    SetNumText(count);
}

// Puts the slot into the one state in which OnBought reacts. It swaps the Add badge for the Num
// badge by hand and leaves the backgrounds alone.
void BoosterItem::SetBuyState() {
    state_ = BoosterState::Buy;
    numBgList_[0]->SetActive(false);
    numBgList_[2]->SetActive(true);
}

void BoosterItem::SetNumText(int count) { numText_->SetText(std::to_string(count)); }

void BoosterItem::Enter(bool isFailWindow) {
    auto& bag = *CurrencyDataManager::Instance();
    isFailWindow_ = isFailWindow;
    dialog_->SetActive(false);
    itemAnimation_->Stop();
    bool isOpen = boosterType_ == GameStartEffect::Elf ? bag.MeteorShowerUnlock() : bag.ColorBrushUnlock();
    // The lock goes before everything else: a locked booster is not used even if its time is
    // running.
    if (!isOpen) return SetState(BoosterState::Lock, BadgeKind::Lock);
    endTime_ = bag.GetCurrencyEndTime(Items().timed);
    // Time goes before number, so owned boosters are offered only when no time is left.
    if (!bag.CheckCurrencyIsInEndTime(Items().timed)) return SetOwnedState();
    SetState(BoosterState::Timing, BadgeKind::Timing);
    // A timed booster is added without a tap. Taps do nothing in this state, so it cannot be
    // dropped by hand.
    PlayHandler::AddBooster(boosterType_, BoosterCurrencyType::Timing);
    // Writes the time now, so that no old text shows until the next update.
    UpdateBoosterTimer();
}

void BoosterItem::PlayItemShowAnim() {
    constexpr float Step = 0.05f;
    // A locked slot appears at once and without its animation.
    if (state_ == BoosterState::Lock) return GetNode().SetActive(true);
    // The slots come up one after the other: a booster with the value 2 waits 0.1 seconds.
    Delay::DelayViewManager::Instance()->Delay(Step * static_cast<float>(boosterType_),
                                               [self = Engine::Handle<BoosterItem>(this)] {
                                                   // The slot may be gone by the time the delay ends,
                                                   // which is why a handle is kept and not a bare
                                                   // pointer.
                                                   if (!self) return;
                                                   self->GetNode().SetActive(true);
                                                   self->itemAnimation_->Play();
                                               });
}

void BoosterItem::UpdateBoosterTimer() {
    if (state_ != BoosterState::Timing) return;
    if (CurrencyDataManager::Instance()->CheckCurrencyIsInEndTime(Items().timed)) {
        std::int64_t left = endTime_.SecondsSince1970() - Engine::Clock::Now().SecondsSince1970();
        // The clock is read again after the check above, so the rest could fall just below zero;
        // it is then shown as 0.
        return timingText_->SetText(Extension::CountdownText::Format(std::max<std::int64_t>(left, 0)));
    }
    // When the time is up, the booster is taken out of the game and the slot shows what is owned.
    // The state is then no longer Timing, so this happens once.
    BoosterHandler::RemoveBooster(boosterType_);
    SetOwnedState();
}

// --- Taps

void BoosterItem::OnClickedSelectBtn() {
    switch (state_) {
        case BoosterState::HasBooster:
            SetState(BoosterState::Selected, BadgeKind::Selected);
            return PlayHandler::AddBooster(boosterType_, BoosterCurrencyType::Num);
        // The count is read afresh, so the slot returns to the number or, with none left, to the
        // sign for getting more.
        case BoosterState::Selected: SetOwnedState(); return BoosterHandler::RemoveBooster(boosterType_);
        case BoosterState::NullBooster: {
            constexpr int Boosters = 2;  // the kind of goods
            std::string name = Translate(Name());
            // Nothing is bought here: the tap only opens the page, and the slot keeps its state.
            UIManager::Instance()->OpenPage(
                UIType::GetPropsByCoin,
                {Boosters, boosterType_, 0, Engine::FormatText(Translate("364"), {BoosterHandler::SoldTogether, name}), name,
                 BoosterHandler::SoldTogether, isFailWindow_});
            return;
        }
        case BoosterState::Lock:
            dialog_->SetActive(true);
            dialog_->Get<Engine::ClipPlayer>()->Play();
            return dialogText_->Lang("70", Translate(Name()), "0");
        // Running on time, buying or not yet entered: a tap changes nothing.
        default: return;
    }
}

void BoosterItem::OnBought() {
    // Each slot hears this message, whichever booster it is about, so those not buying ignore it.
    if (state_ != BoosterState::Buy) return;
    bool isThere = CurrencyDataManager::Instance()->HasCurrency(Items().counted);
    if (isThere) SetState(BoosterState::Selected, BadgeKind::Selected);
    else SetOwnedState();
}

}  // namespace UI::Booster
