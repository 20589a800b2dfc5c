#include "ui/events/miner/DreamMinerMainPage.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/UiRect.h"
#include "events/activity/ActivityDataManager.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/miner/DreamMinerHandler.h"
#include "platform/ad/AdMgr.h"
#include "progress/handler/PlayHandler.h"
#include "ui/bindings/DreamMinerMainUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/miner/DreamMinerViewDefine.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/level/Notch.h"

namespace UI::DreamMiner {

using Config::ConfDreamMinerCommon;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::DreamMiner::DreamMinerDataManager;
using Data::DreamMiner::DreamMinerItemType;
using Engine::Ease;
using Engine::Node;
using Engine::Seconds;
using Engine::Vec3;
using GameNavigation::BottomNavigationFrom;
using GameNavigation::GameLevelFrom;
using Handler::DreamMinerHandler;
using Logic::VibrateManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;
using Platform::Analyze::DlgShow;
using Sound::SoundIndex;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr int Columns = DreamMinerDataManager::Columns, LinesInSight = 4, MiddleColumn = 3;
constexpr float TileSize = 120;
constexpr float StartY = 210;  // of the top line, in the grid
constexpr float BgHeight = TileSize * LinesInSight;
constexpr float RingDelay = 0.1f;  // a line breaks from its middle outwards
constexpr float ScrollDelay = 0.3f, ScrollTime = 0.2f;
constexpr float BarTimePerLine = 0.2f;
constexpr float UntilRecycled = 5;
constexpr float FlightTime = 2.5f, AfterFlight = 1, Rejoicing = 1.7f;
constexpr int TreasureCount = DreamMinerDataManager::TreasureCount;

DreamMinerDataManager& Miner() { return *DreamMinerDataManager::Instance(); }

// It starts with two lines a second and gets quicker from the fourth line on.
float TimeOfLine(int index) {
    constexpr float LineDelay = 0.5f, SpeedStart = 2, AddSpeedRate = 0.4f, SpeedMax = 6;
    constexpr int AddSpeedLine = 3;
    return LineDelay / std::clamp(SpeedStart + AddSpeedRate * static_cast<float>(index - AddSpeedLine), SpeedStart, SpeedMax);
}

bool IsCoins(const Data::DreamMiner::DreamMinerGiftData& gift) {
    return !gift.IsTreasure && Config::Items::IsCoins(gift.Reward->Id);
}

void Report(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceEventMinerDlg, BtnClick::TimingEnum::TimingVoid);
}

}  // namespace

void DreamMinerMainPage::Init() {
    ui_ = Get<DreamMinerMainUI>();
    auto load = [](Node* parent) { return Resource::ResManager::Load<Node>("Prefab/UI/DreamMiner/DreamMinerTile", parent); };
    tileCache_.emplace(load, ui_->CacheGo, Columns * LinesInSight);
    markers_ = {ui_->GiftMinerGiftItem};
    Level::StandBelowNotch(*ui_->TopUITrans);
    ui_->TitleText->Lang("318");
    ui_->DigTextText->Lang("501");
    ui_->EndedText->Lang("598");
}

void DreamMinerMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    isAutoOpen_ = args.Get(0, false);
    canClick_ = true;
    isFlyTreasure_ = infoClicked_ = false;
    rewardList_.clear();
    coinNum_ = itemNum_ = 0;
    for (auto* count : {ui_->CoinCountText, ui_->ItemCountText}) count->SetText("0");
    if (auto* ads = Platform::Ad::AdMgr::Instance()) ads->SetBannerAllowed(true);
    DreamMinerHandler::TryOpenActivity();
    ui_->DiggerAnim->Play("DiggerIdle");
    ShowGrid();
    fuelCount_ = Miner().Fuel();
    ShowFuel();
    ui_->TimeTextCountdown->Show(ActivityType::DreamMiner);
    ui_->EndedGo->SetActive(!ActivityDataManager::Instance()->IsState(ActivityType::DreamMiner, ActivityState::Opening));
    ui_->WoodBgMinerTreasure->Enter();
    ShowMarkers();
}

void DreamMinerMainPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] {
        if (!IsFree()) return;
        Report(BtnClick::BtnNameEnum::BtnNameMinerClose);
        Leave(isAutoOpen_ ? GameLevelFrom::FromLevel : GameLevelFrom::FromMiner,
              isAutoOpen_ ? BottomNavigationFrom::FromLevel : BottomNavigationFrom::FromMiner);
    });
    events_.Click(ui_->InfoIconBtn, [this] { OnClickInfoBtn(); });
    events_.Click(ui_->DigBtn, [this] { OnClickDigBtn(); });
    events_.Hear(MessageCmd::SetInfoCanClick, [this](bool isOpen) { infoClicked_ = isOpen; });
    events_.Hear(MessageCmd::DreamMinerFinish, [this] { ui_->EndedGo->SetActive(true); });
    events_.Place("DreamMinerCoinPos", *ui_->CoinCountGo);
    events_.Place("DreamMinerItemPos", *ui_->ItemCountGo);
}

void DreamMinerMainPage::Clear() {
    GamePage::Clear();
    StopRoutines();
    scroll_.Kill();
    ui_->MinerProgressSlider->BreakAnim(false);
    if (flight_) PfxManager::Instance()->RemoveEffect(std::exchange(flight_, {}));
    while (!tiles_.empty()) RecycleOneTile(tiles_.begin()->first);
    for (DreamMinerGiftItem* marker : markers_) marker->GetNode().SetActive(false);
    markersByTreasures_.clear();
    DreamMinerHandler::CloseActivity();
}

void DreamMinerMainPage::OnClickInfoBtn() {
    if (!IsFree() || std::exchange(infoClicked_, true)) return;
    Report(BtnClick::BtnNameEnum::BtnNameMinerInfo);
    UIManager::Instance()->OpenPage(UIType::DreamMinerInfo);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameMinerInfoDlg, DlgShow::SourceEnum::SourceEventMinerDlg,
                            DlgShow::TimingEnum::TimingClick);
}

void DreamMinerMainPage::Leave(GameLevelFrom from, BottomNavigationFrom bottomFrom, int group, Action then) {
    DreamMinerHandler::CheckFlyOnClose(coinNum_, rewardList_, group, std::move(then));
    Messager::Dispatch(MessageCmd::SetCurrentFuelOnClose, fuelCount_);
    DreamMinerHandler::CloseMainWindow(from, bottomFrom);
}

// --- The mine

void DreamMinerMainPage::ShowGrid() {
    startDepth_ = curDepth_ = Miner().Depth();
    openGiftCount_ = Miner().OpenGiftCount();
    ShowDepth();
    PlaceGrid(StartY);
    for (int line = curDepth_; line < curDepth_ + LinesInSight; ++line) AddLine(line);
}

void DreamMinerMainPage::AddLine(int line) {
    for (int column = 0; column < Columns; ++column) {
        int id = line * Columns + column;
        DreamMinerTileView& view = *tileCache_->Pop();
        view.GetNode().SetParent(ui_->TilesGo);
        view.GetNode().SetLocalScale(1);
        view.GetNode().SetLocalPosition(
            {static_cast<float>(column - MiddleColumn) * TileSize, static_cast<float>(startDepth_ - line) * TileSize, 0});
        view.Create(Miner().GetTileData(id));
        tiles_[id] = &view;
    }
}

void DreamMinerMainPage::RecycleOneTile(int tileId) {
    auto tile = tiles_.find(tileId);
    if (tile == tiles_.end()) return;
    tile->second->GetNode().SetParent(ui_->CacheGo);
    tileCache_->Push(tile->second);
    tiles_.erase(tile);
}

// The shaft grows by four lines at a time.
void DreamMinerMainPage::PlaceGrid(float y) {
    for (Engine::UiRect* part : {ui_->TilesTrans, ui_->BgTrans}) part->SetAnchoredPosition({0, y});
    int steps = (curDepth_ - startDepth_ + 1) / LinesInSight;
    ui_->BgTrans->SetSizeDelta({Columns * TileSize, static_cast<float>(steps) * BgHeight});
}

void DreamMinerMainPage::Scroll() {
    scroll_.Kill();
    float target = StartY + static_cast<float>(curDepth_ - startDepth_) * TileSize;
    scroll_ = Engine::RunOn(
        GetNode(), target, ScrollTime, [this] { return ui_->TilesTrans->AnchoredPosition().y; },
        [this](float y) { PlaceGrid(y); });
}

// --- Labels

void DreamMinerMainPage::ShowDepth() {
    ui_->DepthNumText->Lang("3494", std::to_string(std::max(curDepth_, 0)));
    int distance = Miner().GetGiftDepth(openGiftCount_ + 1) - curDepth_;
    if (distance <= 1) distance = Miner().GetGiftDepth(openGiftCount_ + 2) - curDepth_;
    ui_->ChestNumText->Lang("3494", std::to_string(distance + 1));
}

void DreamMinerMainPage::ShowFuel(float seconds) {
    int most = std::max(DreamMinerDataManager::FuelMax(), 1);
    float part = static_cast<float>(fuelCount_) / static_cast<float>(most);
    ui_->DigBtnProgressText->SetText(fmt::format("{}/{}", fuelCount_, most));
    ui_->FuelTextText->SetText(fmt::format("{}%", fuelCount_ * 100 / most));
    auto tellFull = [this, isFull = fuelCount_ >= most] {
        if (isFull) ui_->FuelTextText->Lang("3497");
    };
    if (seconds > 0) return ui_->FuelSliderSlider->AddProgressAnim(part, seconds, tellFull);
    ui_->FuelSliderSlider->BreakAnim(false);
    ui_->FuelSliderSlider->SetProgress(part);
    tellFull();
}

void DreamMinerMainPage::Count(int& counter, int more, Extension::LangText& label) {
    counter += more;
    label.SetText(std::to_string(counter));
}

// --- Digging

void DreamMinerMainPage::OnClickDigBtn() {
    if (!IsFree()) return;
    Report(BtnClick::BtnNameEnum::BtnNameMinerDig);
    canClick_ = false;
    int lines = Miner().GetDigLineCount();
    if (lines <= 0) return LookForFuel();
    fuelCount_ = Miner().Fuel();
    DreamMinerHandler::StartDig(lines);
    StartRoutine(BreakLines(lines));
}

void DreamMinerMainPage::LookForFuel() {
    auto play = [] { Handler::PlayHandler::OfferNextLevel("DreamMinerDig"); };
    Leave(GameLevelFrom::FromMiner, BottomNavigationFrom::FromMiner, 0, play);
}

Engine::Routine DreamMinerMainPage::BreakLines(int lines) {
    constexpr float UntilFree = 1;
    ui_->DiggerAnim->Play("DiggerDig");
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->MinerKelvor, 0, "miner_dig", true);
    for (int i = 0; i < lines; ++i) {
        if (i % Miner().LinesPerFuel() == 0) {
            --fuelCount_;
            ShowFuel(BarTimePerLine * static_cast<float>(Miner().LinesPerFuel()));
        }
        Sound::PlaySound(i == 0 ? SoundIndex::BombBoom : SoundIndex::MineCrumble);  // one dig is one blast
        StartRoutine(BreakTopLine());
        co_await Seconds(TimeOfLine(i));
    }
    ui_->DiggerAnim->Play("DiggerIdle");
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->MinerKelvor, 0, "miner_idle", true);
    co_await Seconds(UntilFree);
    canClick_ = true;
}

Engine::Routine DreamMinerMainPage::BreakTopLine() {
    int middle = curDepth_ * Columns + MiddleColumn;
    if (auto* vibration = VibrateManager::Instance()) vibration->PlayVibrate(15, 200);
    BreakOneTile(middle);
    ++curDepth_;
    ShowDepth();
    AddLine(curDepth_ + LinesInSight - 1);
    for (int ring = 1; ring <= MiddleColumn; ++ring) {
        co_await Seconds(RingDelay);
        BreakOneTile(middle - ring);
        BreakOneTile(middle + ring);
    }
    static_assert(ScrollDelay == RingDelay * MiddleColumn);
    Scroll();
}

void DreamMinerMainPage::BreakOneTile(int tileId) {
    auto tile = tiles_.find(tileId);
    if (tile == tiles_.end()) return;
    tile->second->Break();
    if (tile->second->IsGift()) StartRoutine(OpenChest(*tile->second));
    else CountOre(*tile->second);
    StartRoutine(TidyUp(tileId));
}

Engine::Routine DreamMinerMainPage::TidyUp(int tileId) {
    co_await Seconds(UntilRecycled);
    RecycleOneTile(tileId);
}

void DreamMinerMainPage::CountOre(const DreamMinerTileView& tile) {
    const auto* common = ConfDreamMinerCommon::Get(0);
    auto ore = tile.Tile().ItemType;
    if (!common || ore == DreamMinerItemType::None) return;
    Count(coinNum_, DreamMinerHandler::ValueOf(ore), *ui_->CoinCountText);
    auto pop = PfxInfoFactory::Pop(PfxType::MinerGetScorePfx, tile.GetNode().Position(), {.DelayDestroy = 1});
    auto score = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::ScorePfxData>();
    score->FontColor = {1, 1, 1, 1};
    score->OutlineColor = Engine::Color::Bytes(91, 91, 91);
    score->Score = DreamMinerHandler::ValueOf(ore);
    pop->Data = score;
    PfxManager::Instance()->ShowEffect(pop);
    Sound::PlaySound(SoundIndex::MineCoin);
}

Engine::Routine DreamMinerMainPage::OpenChest(DreamMinerTileView& tile) {
    constexpr float UntilOpen = 0.5f, UntilFind = 0.5f, Rest = 0.5f;
    isFlyTreasure_ = true;
    co_await Seconds(UntilOpen);
    StartRoutine(ShowOpenChest(tile));
    co_await Seconds(UntilFind);
    ++openGiftCount_;
    ShowDepth();
    co_await StartRoutine(ShowFind(tile.GetNode().Position(), DreamMinerHandler::CurGiftData));
    co_await Seconds(Rest);
    isFlyTreasure_ = false;
}

Engine::Routine DreamMinerMainPage::ShowOpenChest(DreamMinerTileView& tile) {
    constexpr float Shown = 2;
    tile.OpenChest();
    co_await Seconds(Shown);
    tile.HideChest();
}

// --- Finds

// Ends when it lies in its place. Cards show themselves, on a page of their own.
Engine::Routine DreamMinerMainPage::ShowFind(Vec3 from, GiftData gift) {
    if (!gift.IsTreasure) {
        if (!gift.Reward) co_return;
        if (!gift.Reward->DrawCardResults.empty()) {
            Logic::DreamAlbum::DreamAlbumViewManager::Instance()->ShowCollectedCard(0);
        }
        if (CommonReward::CommonRewardDefine::IsCardItem(gift.Reward->Id)) co_return;
        // The player may leave before it has arrived.
        if (IsCoins(gift)) coinNum_ += gift.Reward->Num;
        else rewardList_.push_back(gift.Reward->Id);
    }
    Node& counter = IsCoins(gift) ? *ui_->CoinCountGo : *ui_->ItemIconGo;
    Vec3 place = (gift.IsTreasure ? ui_->WoodBgMinerTreasure->GetTreasureTran(gift.TreasureId) : counter).Position();
    co_await StartRoutine(FlyFind(from, place, gift));
    ArriveFind(place, gift);
    co_await Seconds(AfterFlight);
    if (!gift.IsTreasure || !DreamMinerHandler::OneGroupCollected(gift.TreasureId)) co_return;

    // The set is full: its reward waits on the level map.
    ui_->WoodBgMinerTreasure->PlayCollectedAnim();
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_->MinerKelvor, 0, "miner_happy", true);
    co_await Seconds(Rejoicing);
    Leave(isAutoOpen_ ? GameLevelFrom::FromLevel : GameLevelFrom::None,
          isAutoOpen_ ? BottomNavigationFrom::FromLevel : BottomNavigationFrom::None, gift.TreasureId / TreasureCount);
}

// Comes forward to the middle, is looked at, and goes to its place.
Engine::Routine DreamMinerMainPage::FlyFind(Vec3 from, Vec3 to, GiftData gift) {
    constexpr float Above = 0.8f, Come = 1, Stay = 1, Go = FlightTime - Come - Stay;
    from.y += Above;
    auto move = [=](Node& node) {
        Engine::Sequence()
            .Append(Engine::MoveXTo(node, 0, Come).SetEase(Ease::InQuart))
            .AppendInterval(Stay)
            .Append(Engine::MoveXTo(node, to.x, Go).SetEase(Ease::InQuart));
        Engine::Sequence()
            .Append(Engine::MoveYTo(node, -1, Come).SetEase(Ease::InOutQuart))
            .AppendInterval(Stay)
            .Append(Engine::MoveYTo(node, to.y, Go).SetEase(Ease::InQuart));
        node.SetLocalScale(0.25f);
        Engine::Sequence().Append(Engine::ScaleTo(node, 1.5f, Come)).AppendInterval(Stay).Append(Engine::ScaleTo(node, 1, Go));
    };
    flight_ = PfxInfoFactory::Pop(PfxType::ChangeIconFlyPfx, from, {.Duration = FlightTime, .CallbackOnStart = move});
    auto look = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::ChangeIconPfxData>();
    look->IsTreasure = gift.IsTreasure;
    look->Id = gift.IsTreasure ? gift.TreasureId : gift.Reward->Id;
    flight_->Data = look;
    PfxManager::Instance()->ShowEffect(flight_);
    co_await Seconds(FlightTime);
}

void DreamMinerMainPage::ArriveFind(Vec3 place, const GiftData& gift) {
    if (auto* vibration = VibrateManager::Instance()) vibration->PlayVibrate(Logic::VibrateLevel::Level2);
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(PfxType::MinerItemTarget, place, {.DelayDestroy = 1}));
    Sound::PlaySound(gift.IsTreasure ? DreamMinerViewDefine::TreasureSound(gift.TreasureId) : SoundIndex::FrogThrow);
    if (IsCoins(gift)) return ui_->CoinCountText->SetText(std::to_string(coinNum_));
    if (!gift.IsTreasure) return Count(itemNum_, gift.Reward->Num, *ui_->ItemCountText);
    ui_->WoodBgMinerTreasure->SetTreasureCollected(gift.TreasureId, true);
    AddTreasure();
}

// --- The gift bar

void DreamMinerMainPage::ShowMarkers() {
    const auto* common = ConfDreamMinerCommon::Get(0);
    const auto* album = Config::ConfDreamAlbumCommon::Get(0);
    constexpr float LastSize = 1.2f;
    treasureCount_ = static_cast<int>(Miner().Treasures().size());
    ui_->MinerProgressSlider->BreakAnim(false);
    ui_->MinerProgressSlider->SetProgress(static_cast<float>(treasureCount_) / TreasureCount);
    std::size_t count = common ? std::min(common->RewardProgress.size(), common->Reward.size()) : 0;
    for (std::size_t i = 0; i < count; ++i) {
        if (i == markers_.size()) {
            markers_.push_back(Node::Copy(ui_->GiftMinerGiftItem->GetNode(), ui_->MinerProgressGo)->Get<DreamMinerGiftItem>());
        }
        int treasures = common->RewardProgress[i];
        Config::ConfigIdCount reward = common->Reward[i];
        if (Miner().IsUnlockForDreamAlbum() && treasures == DreamMinerDataManager::CardMark)
            reward = {Config::Items::CardPack, 1};
        if (Miner().IsUnlockForDreamAlbum() && treasures == TreasureCount && album) reward.Id = album->GoldItemGroupId;
        const auto* item = Config::ConfItem::Get(reward.Id);
        const auto* group = Config::ConfItemGroup::Get(reward.Id);

        DreamMinerGiftItem& marker = *markers_[i];
        marker.SetGift(reward.Id < FirstGroup ? (item ? item->Icon : "") : (group ? group->Icon : ""), reward);
        marker.SetCompleteState(treasureCount_ >= treasures);
        bool isLast = treasures == TreasureCount;
        float part = isLast ? 1 : (static_cast<float>(treasures) - 0.5f) / TreasureCount;
        marker.GetNode().SetActive(true);
        marker.GetNode().SetLocalScale(isLast ? LastSize : 1);
        marker.GetNode().SetLocalPosition({ui_->MinerProgressTrans->Width() * (part - 0.5f), 0, 0});
        markersByTreasures_[treasures] = &marker;
    }
}

void DreamMinerMainPage::AddTreasure() {
    constexpr float Time = 0.5f;
    ++treasureCount_;
    float progress = static_cast<float>(treasureCount_) / TreasureCount;
    ui_->MinerProgressSlider->AddProgressAnim(progress, Time, [this] { OnTreasuresCounted(); });
}

void DreamMinerMainPage::OnTreasuresCounted() {
    auto marker = markersByTreasures_.find(treasureCount_);
    auto reward = Miner().SliderReward.find(treasureCount_);
    if (reward != Miner().SliderReward.end()) {
        Vec3 from = marker == markersByTreasures_.end() ? Vec3() : marker->second->GetNode().Position();
        StartRoutine(ShowFind(from, {.IsTreasure = false, .TreasureId = 0, .Reward = reward->second}));
        DreamMinerHandler::FinishSliderRewardShow(treasureCount_);
    }
    if (marker != markersByTreasures_.end()) marker->second->SetCompleteState(true);
}

}  // namespace UI::DreamMiner
