/*
 * Runs the reward page from its opening to the flights that follow a tap. Prepare resets the page,
 * InAnimComplete picks one of three routines, and the two that show something fill rewards_ and
 * set canTap_ as their last step. The tap then walks through rewards_, starts a flight for each
 * entry and lets CloseAfterFlight close the page. Clear ends whatever still runs, hands drawn
 * cards to the album and empties data_, so nothing may read data_ after it. The flights belong to
 * PfxManager and FlyPfxManager, not to the page.
 */
#include "ui/effects/RewardFlyPage.h"

#include <algorithm>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "core/utils/TransformExtension.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selectable.h"
#include "events/album/DreamAlbumViewManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "ui/bindings/RewardFlyUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/effects/RewardArrangement.h"
#include "ui/framework/AbstractUIManager.h"
#include "ui/framework/label/GlyfenVertexAnim.h"
#include "ui/framework/label/LangTextPro.h"
#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/GameNavigationBarDefine.h"

namespace UI::RewardFly {
namespace {

using CommonReward::ChestKelvorType;
using CommonReward::CommonRewardDefine;
using CommonReward::ManyCommonReward;
using CommonReward::OneCommonReward;
using Data::Currency::CurrencyDataManager;
using Delay::DelayViewManager;
using Engine::Ease;
using Engine::Node;
using Engine::Vec3;
using GameNavigation::BottomNavigationForbidReason;
using Logic::VibrateLevel;
using Logic::FlyPfx::FlyPfxManager;
using Logic::FlyPfx::FlyPos;
using Message::MessageCmd;
using Message::Messager;
using Sound::SoundIndex;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataBase;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using namespace View::Effect::Pfx::PfxData;

constexpr const char* TitleText = "77";
constexpr const char* TapText = "479";
constexpr int PetFood = 6;  // the play button does not answer to it
constexpr float FlightTime = 0.5f;
constexpr float EachItemShowDelay = 0.15f;  // between the flights out of a chest
constexpr float SimplePropsFlyTime = 0.67f;
constexpr float ShortestDelay = 0.1f;  // from the tap to the call that it is over

const char* AnimationOf(ChestKelvorType type) {
    switch (type) {
        case ChestKelvorType::Gift: return "gift2";
        case ChestKelvorType::Green: return "gift1";
        case ChestKelvorType::Silver: return "box2";
        case ChestKelvorType::Gold: return "box3";
        case ChestKelvorType::Halloween: return "box4";
        case ChestKelvorType::Thanksgiving: return "box5";
        case ChestKelvorType::Christmas: return "box6";
        case ChestKelvorType::Patrick: return "box7";
        case ChestKelvorType::Valentine: return "box8";
        default: return "box1";
    }
}

// It begins where the page showed it, and as large; so do the flights.
void ShowSimpleReward(int id, int num, const Node& shown, float delay) {
    auto reward = PfxDataFactory::Pop<SimpleRewardPfxData>();
    reward->RewardId = id;
    reward->RewardNum = num;
    auto popUp =
        PfxInfoFactory::Pop(PfxType::GetPropsPfx, shown.Position(), {.Duration = SimplePropsFlyTime, .DelayTime = delay});
    // The scale is copied now, because the effect may start late and a chest cell is destroyed
    // after that same delay.
    popUp->CallbackOnStart = [scale = shown.LocalScale()](Node& effect) { effect.SetLocalScale(scale); };
    popUp->Data = reward;
    PfxManager::Instance()->ShowEffect(popUp);
    if (!Config::Items::IsCoins(id)) return;

    constexpr float CountStep = 0.05f;
    // The count starts as the effect ends: with a delay of 0.3 that is 0.3 + 0.67 = 0.97 seconds
    // from now.
    CurrencyDataManager::Instance()->ShowCoins(num, CountStep, delay + SimplePropsFlyTime);
}

struct Flight {
    PfxType kind;
    ::Pool::Ref<PfxDataBase> data;
    float endScale;
    float delay = 0;
    bool wakesButton = true;  // the play button answers
};

// To the play button, in a swing: each axis at its own pace.
void FlyItem(const Node& shown, Vec3 end, const Flight& flight) {
    auto item = PfxInfoFactory::Pop(flight.kind, shown.Position(), {.StayTime = flight.delay});
    item->Data = flight.data;
    PfxManager::Instance()->ShowEffect(item);
    Node* node = PfxManager::Instance()->GetEffect(item);
    // Without a node there is nothing to move, and then neither the vibration nor PlayBtnReaction
    // follows.
    if (!node) return;
    node->SetLocalScale(shown.LocalScale());
    MoveXTo(*node, end.x, FlightTime).SetEase(Ease::InQuart).SetDelay(flight.delay);
    ScaleXYTo(*node, {flight.endScale, flight.endScale}, FlightTime).SetDelay(flight.delay);
    // All three tweens share time and delay, so the end of this one stands for the whole flight.
    // The request is captured because the effect has to be removed by hand on arrival.
    MoveYTo(*node, end.y, FlightTime)
        .SetEase(Ease::InBack)
        .SetDelay(flight.delay)
        .OnComplete([item, wakesButton = flight.wakesButton] {
            Logic::VibrateManager::Instance()->PlayVibrate(VibrateLevel::Level2);
            PfxManager::Instance()->RemoveEffect(item);
            if (wakesButton) Messager::Dispatch(MessageCmd::PlayBtnReaction);
        });
}

::Pool::Ref<PfxDataBase> IconOf(int id) {
    auto icon = PfxDataFactory::Pop<IntPfxData>();
    icon->value = id;
    return icon;
}

}  // namespace

// --- Opening and closing

void RewardFlyPage::Init() {
    // The cast is unchecked: this page must be opened with a RewardFlyUI as its BaseUI.
    ui_ = static_cast<RewardFlyUI*>(BaseUI);
    constexpr bool Shrinks = false;
    Extension::ButtonExtension::AddListener(
        ui_->PanelGroupBtn, [this] { OnTapClicked(); }, SoundIndex::CommonClick, VibrateLevel::Level1, Shrinks);
    for (auto* title : {ui_->RewardTextBgLangTextPro, ui_->RewardTextFgLangTextPro}) title->Lang(TitleText);
}

// Runs at each opening and has to undo what the last showing left behind, since the same nodes are
// used again.
void RewardFlyPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    // Clear takes this reason away again; the two calls must stay a pair, or the navigation bar
    // stays forbidden.
    Messager::Dispatch(MessageCmd::AddForbidNavigationReason, BottomNavigationForbidReason::Reward);
    Popup = Core::PopupType::None;
    Engine::KillTweens(*ui_->BlackImage);  // the last reward may still be fading
    data_ = args.Get<CommonReward::FlyRewardData>(0);
    clearPfx_ = args.Get<Action>(1);
    rewards_.clear();
    canTap_ = false;

    for (Node* part : {ui_->TapToClaimGo, ui_->RewardChestGo, ui_->RewardCoinGo}) part->SetActive(false);
    // From here on the traces of the last closing are undone: PlayOutAnimation shrank these nodes
    // to 0, OutAnimComplete switched the canvas off and CloseAfterFlight blocked the button. The
    // chest gets its scale back in OpenChestByType.
    ui_->TapToClaimGo->SetLocalScale(0);
    ui_->RewardCoinGo->SetLocalScale(1);
    ui_->ItemCanvas->SetEnabled(true);
    ui_->PanelGroupBtn->SetInteractable(true);
    ui_->TapToClaimText->Lang(TapText);
    ui_->TextMaxText->Lang(CommonRewardDefine::MaxText);
    ShowTitle();
}

void RewardFlyPage::PlayInAnimation(Action callback) {
    GamePage::PlayInAnimation(std::move(callback));
    Animate(FadeTo(*ui_->BlackImage, 0.8f, 0.3f));
    if (clearPfx_) clearPfx_();
}

// The type decides first: a ManyCommonReward without a chest type goes to OneRewardShow, which
// shows its first item alone. A chest type with any other reward, or with none, ends in GiveUp.
void RewardFlyPage::InAnimComplete() {
    auto* many = dynamic_cast<const ManyCommonReward*>(data_.Reward.get());
    if (data_.Type == ChestKelvorType::None) {
        presentation_ = StartRoutine(OneRewardShow());
    } else if (many) {
        presentation_ = StartRoutine(ChestShow(*many));
    } else {
        presentation_ = StartRoutine(GiveUp());
    }
}

// A chest with nothing in it would keep the player before a page that takes no tap.
Engine::Routine RewardFlyPage::GiveUp() {
    Log::D::Error("error config");
    // The wait keeps ClosePage out of the call of InAnimComplete that started this routine.
    co_await Engine::NextFrame();
    // With cards the callback is left to the album, which gets it in Clear; calling it here as
    // well would run it twice.
    if (data_.CallBack && !HasCards()) data_.CallBack();
    manager_->ClosePage(UIType);
}

void RewardFlyPage::PlayOutAnimation(Action callback) {
    constexpr float Time = 0.26f;
    // The base gets an empty callback, since the real one runs when the chest has shrunk. That
    // tween carries it for a single reward too, where no chest is seen.
    GamePage::PlayOutAnimation([] {});
    for (Node* part : {ui_->TapToClaimGo, ui_->RewardCoinGo}) ScaleTo(*part, 0, Time);
    ScaleTo(*ui_->RewardChestGo, 0, Time).OnComplete(std::move(callback));
}

void RewardFlyPage::OutAnimComplete() {
    GamePage::OutAnimComplete();
    // Nobody waits for this fade, so it can run into the next opening; Prepare stops it there.
    FadeTo(*ui_->BlackImage, 0, 0.5f);
    ui_->RewardCoinGo->SetActive(false);
    ui_->RewardChestGo->SetActive(false);
    ui_->ItemCanvas->SetEnabled(false);
}

void RewardFlyPage::Clear() {
    GamePage::Clear();
    // Comes first, so that no routine goes on with cells and data that are removed below.
    presentation_.Stop();
    for (Reward& reward : rewards_) {
        if (reward.cell) reward.cell->Destroy();  // closed before the player took it
    }
    if (auto* album = Logic::DreamAlbum::DreamAlbumViewManager::Instance(); album && HasCards()) {
        album->SetShowCardList(data_.Reward->DrawCardResults);  // another reward may have brought cards meanwhile
        album->ShowCollectedCard(0, data_.CallBack);
    }
    Messager::Dispatch(MessageCmd::RemoveForbidNavigationReason, BottomNavigationForbidReason::Reward);
    // ChestShow leaves the chest at a height of -500; the next one has to start from 0.
    Utils::TransformExtension::SetPositionY(*ui_->RewardChestGo, 0, true);
    data_ = {};
}

// --- Showing

void RewardFlyPage::ShowTitle() {
    bool hasTitle = data_.SpecieScene != CommonReward::SpecieScene::RecallReward;
    ui_->NewWordsGo->SetActive(hasTitle);
    if (!hasTitle) return;
    // A tap starts RewardWordFly on this same player, so the pose is set back before the title
    // plays again.
    ui_->NewWordsAnim->Pose(0);
    ui_->NewWordsAnim->Play();
    for (auto* letters : {ui_->RewardTextBgTmpAnim, ui_->RewardTextFgTmpAnim}) letters->PlayAnimation();
}

void RewardFlyPage::ShowTapToClaim() {
    ui_->TapToClaimGo->SetActive(true);
    ScaleTo(*ui_->TapToClaimGo, 1, 0.5f);
}

// The tap is accepted after 0.15 + 0.2 = 0.35 seconds, when the item has stretched from 0.75 to
// its full height.
Engine::Routine RewardFlyPage::OneRewardShow() {
    ui_->RewardCoinGo->SetActive(true);
    ShowTapToClaim();
    ui_->LoopDotParticleSys->Play();
    ui_->LoopLightParticleSys->Play();
    Node& item = *ui_->ItemGo;
    item.SetLocalScale({1, 0.75f, 1});
    if (auto* many = dynamic_cast<const ManyCommonReward*>(data_.Reward.get()); many && !many->Ids.empty()) {
        OneReward(many->Ids[0], many->Nums[0]);
    } else if (auto* one = dynamic_cast<const OneCommonReward*>(data_.Reward.get())) {
        OneReward(one->Id, one->Num);
    }
    co_await Engine::Seconds(0.15f);
    ScaleYTo(item, 1, 0.2f);
    co_await Engine::Seconds(0.2f);
    canTap_ = true;
}

void RewardFlyPage::OneReward(int id, int num) {
    const auto* item = Config::ConfItem::Get(id);
    ui_->ItemIconGo->SetActive(item);  // not the one from last time
    // An unknown id leaves rewards_ empty, so the tap closes the page with no flight.
    if (!item) return;
    rewards_.push_back({id, num, {}});
    Resource::ResManager::LoadCommonUISprite(ui_->ItemIconImg, item->Icon);
    bool isMoves = id == Config::Items::ExtraMoves;
    ui_->ItemNumGo->SetActive(!isMoves);
    ui_->TextAddMoveGo->SetActive(isMoves);
    ui_->TextMaxGo->SetActive(num == CommonRewardDefine::MostExtraMoves);
    std::string count = "+" + std::to_string(num);
    // Both labels get the text, though only one is visible: extra moves have their own, all other
    // items use ItemNumText.
    ui_->ItemNumText->SetText(count);
    ui_->TextNumberText->SetText(count);
    PlaySound(SoundIndex::CommonChestOpen1);
}

Engine::Routine RewardFlyPage::ChestShow(const ManyCommonReward& reward) {
    // The parameter is a reference into data_, which Clear may empty while this routine waits. The
    // copy of the shared pointer keeps the reward alive until the routine ends.
    std::shared_ptr<const CommonReward::CommonReward> keepsReward = data_.Reward;
    ui_->RewardChestGo->SetActive(true);
    OpenChestByType();
    Engine::Sequence hop;  // and drops to make room
    hop.AppendInterval(0.67f);
    hop.Append(MoveLocalYTo(*ui_->RewardChestGo, 30, 0.33f));
    hop.Append(MoveLocalYTo(*ui_->RewardChestGo, -515, 0.167f));
    hop.Append(MoveLocalYTo(*ui_->RewardChestGo, -500, 0.167f));
    Animate(hop.AsTween());
    PlaySound(SoundIndex::CommonChestOpen1, 0.72f);  // the lid springs open

    // This is 0.67 + 0.33 + 0.167 of the hop above: the rewards burst out as the chest reaches its
    // lowest point, -515. Change the two together.
    co_await Engine::Seconds(1.167f);
    ManyReward(reward);
    for (auto* burst : {ui_->LineParticleSys, ui_->StarParticleSys, ui_->BoomParticleSys}) burst->Play();
    co_await Engine::Seconds(0.833f);
    ShowTapToClaim();
    co_await Engine::Seconds(0.7f);
    // The first tap counts 1.167 + 0.833 + 0.7 = 2.7 seconds after the chest appeared.
    canTap_ = true;
}

void RewardFlyPage::OpenChestByType() {
    ui_->RewardChestGo->SetLocalScale(1);
    Utils::TransformExtension::SetPositionY(*ui_->RewardChestGo, 0, true);
    ui_->ChestKelvorKelvor->Clear(0);  // the last one still stands open in it
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->ChestKelvorKelvor, 0, AnimationOf(data_.Type), false);
    Logic::VibrateManager::Instance()->PlayVibrate(VibrateLevel::Level2);
}

void RewardFlyPage::ManyReward(const ManyCommonReward& reward) {
    auto look = Engine::Resources::Need<Engine::Template>("Prefab/View/UI/GetProps");
    std::vector<Node*> cells;
    // Ids and numbers belong together by index; what one list has beyond the other is left out.
    for (std::size_t i = 0; i < std::min(reward.Ids.size(), reward.Nums.size()); ++i) {
        int id = reward.Ids[i], num = reward.Nums[i];
        // Boosters get neither a cell nor an entry in rewards_, so they do not fly. If nothing
        // else is in the chest, the tap closes the page directly.
        if (Config::Items::IsBooster(id)) continue;
        Node* cell = look ? look->Make(ui_->ItemCreatePosGo) : nullptr;
        // The entry is kept even without a cell, so that ChestRewardFly can still bring the shown
        // coins up to date.
        rewards_.push_back({id, num, cell});
        if (!cell) continue;
        cell->Get<Other::PropsReward>()->SetProps(id, num);
        cells.push_back(cell);
    }
    ui_->RewardChestRewardLayout->Arrangement(cells);
}

// --- Taking

void RewardFlyPage::OnTapClicked() {
    // Reads and clears the permission in one step, so a second tap does not start the flights
    // again.
    if (!std::exchange(canTap_, false)) return;
    if (data_.TabCallBack) data_.TabCallBack();
    ui_->NewWordsAnim->Play("RewardWordFly");

    float delay = 0;
    for (const Reward& reward : rewards_) {
        if (data_.Type == ChestKelvorType::None) OneRewardFly(reward);
        else ChestRewardFly(reward, delay);
        // After the loop this is one step past the last start. Three rewards start at 0, 0.15 and
        // 0.3; delay ends at 0.45, and the page closes after 0.95 seconds.
        delay += EachItemShowDelay;
    }
    // A Delay of 0 still becomes 0.1 seconds. With cards the call is skipped here, since Clear
    // passes it to the album.
    if (data_.CallBack && !HasCards()) DelayViewManager::Instance()->Delay(std::max(data_.Delay, ShortestDelay), data_.CallBack);
    if (rewards_.empty()) return manager_->ClosePage(UIType);
    // The handle is free for this: the showing routine had nothing left to do once it had set
    // canTap_.
    presentation_ = StartRoutine(CloseAfterFlight(delay + FlightTime));
}

Engine::Routine RewardFlyPage::CloseAfterFlight(float seconds) {
    ui_->PanelGroupBtn->SetInteractable(false);
    // The page shrinks away while the rewards are still in the air; closing waits for the time
    // given.
    PlayOutAnimation({});
    co_await Engine::Seconds(seconds);
    manager_->ClosePage(UIType);
}

bool RewardFlyPage::GetEndPositionByItemId(int id, Vec3& end) const {
    using namespace Config::Items;
    bool isItem = IsBullet(id) || id == PetFood || IsBooster(id) || id == ExtraMoves;
    FlyPos kind = IsCoins(id) ? FlyPos::Coin : isItem ? FlyPos::Item : FlyPos::None;
    // ForceFloat skips the search for a target, so the callers fall back to ShowSimpleReward. In
    // that case `end` is left as it was and must not be used.
    Node* target = data_.ForceFloat ? nullptr : FlyPfxManager::Instance()->QueryTransform(kind);
    if (target) end = target->Position();
    return target;
}

void RewardFlyPage::OneRewardFly(const Reward& reward) {
    auto [id, num, cell] = reward;
    Node& shown = *ui_->ItemIconGo;
    // Hiding the icon does not disturb the flights below, which still read its position and scale.
    shown.SetActive(false);  // its light goes out with the page
    for (auto* sparkles : {ui_->LoopDotParticleSys, ui_->LoopLightParticleSys}) sparkles->Stop();
    Vec3 end;
    if (!GetEndPositionByItemId(id, end)) {
        ShowSimpleReward(id, num, shown, 0);
    } else if (Config::Items::IsCoins(id)) {
        FlyPfxManager::Instance()->FlyCoinPfx(shown.Position(), end, num);
    } else if (id == Config::Items::ExtraMoves) {
        auto moves = PfxDataFactory::Pop<GameAddMovePfxData>();
        moves->AddMoveNum = num;
        moves->IsFly = true;
        FlyItem(shown, end, {.kind = PfxType::GameAddMovePfx, .data = moves, .endScale = 0.4f});
    } else {
        FlyItem(shown, end, {.kind = PfxType::FeedPetFoodPfx, .data = IconOf(id), .endScale = 1, .wakesButton = id != PetFood});
    }
    // Sent at once, with the seconds until the moves arrive, and also when they had no target to
    // fly to.
    if (id == Config::Items::ExtraMoves) Messager::Dispatch(MessageCmd::RefreshAddMoveNum, num, FlightTime);
}

void RewardFlyPage::ChestRewardFly(const Reward& reward, float delay) {
    auto [id, num, cell] = reward;
    // Without a cell no flight will raise the coins on view, so they are added directly.
    if (!cell && Config::Items::IsCoins(id)) CurrencyDataManager::Instance()->AddViewCoinNum(num);
    if (!cell) return;
    Vec3 end;
    if (!GetEndPositionByItemId(id, end)) {
        ShowSimpleReward(id, num, *cell, delay);
        // The cell stays until its effect takes over: the third one waits 0.3 seconds in its
        // place.
        cell->DestroyAfter(delay);
    } else if (Config::Items::IsCoins(id)) {
        FlyPfxManager::Instance()->FlyCoinPfx(cell->Position(), end, num);
        // Coins get no delay of their own, whatever their place in the list, so the cell goes
        // almost at once.
        cell->DestroyAfter(0.1f);
    } else {
        FlyItem(*cell, end,
                {.kind = PfxType::FeedPetFoodPfx,
                 .data = IconOf(id),
                 .endScale = 0.5f,
                 .delay = delay,
                 .wakesButton = rewards_[0].id != PetFood});
        cell->DestroyAfter(delay);
    }
    if (id == Config::Items::ExtraMoves) Messager::Dispatch(MessageCmd::RefreshAddMoveNum, num, delay + FlightTime);
}

}  // namespace UI::RewardFly
