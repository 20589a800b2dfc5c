/*
 * Draws the picture as three layers of images that share one index, shows the pieces already
 * placed, then flies the new ones in from the tray. Prepare sets round_ and collectedNum_ and
 * starts FlyAll; a flight ends in Land, which uncovers the piece, raises the count and lets the
 * progress bar bring up a reward kept in rewards_. FlyAll keeps its own count ahead of the landed
 * one to know when to pause. Taps do nothing while isFlyPieces_ is set, and a picture completed by
 * these flights closes the page by itself.
 */
#include "ui/events/jigsaw/JigsawPuzzleMainPage.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/UiRect.h"
#include "events/activity/ActivityDataManager.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "platform/ad/AdMgr.h"
#include "progress/handler/PlayHandler.h"
#include "progress/reward/ShowReward.h"
#include "ui/bindings/JigsawMainUI.h"
#include "ui/effects/PfxData.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/jigsaw/FavoriteItem.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/level/Notch.h"

namespace UI::JigsawPuzzle {

using namespace Platform::Analyze;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Engine::Node;
using Engine::Seconds;
using Handler::JigsawPuzzleHandler;
using Resource::ResManager;
using Sound::SoundIndex;
using UI::CommonReward::CommonRewardDefine;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {

constexpr int Columns = 5;
constexpr float Cell = 180;  // of the picture
constexpr float FlyTime = 0.8f, CountTime = 0.5f;
constexpr float FlyScale = 1.65f;  // from the size in the tray to that in the picture

JigsawPuzzleDataMgr& Jigsaw() { return *JigsawPuzzleDataMgr::Instance(); }

bool IsState(ActivityState state) { return ActivityDataManager::Instance()->IsState(ActivityType::JigsawPuzzle, state); }

int HalfwayPieces() {
    const auto* common = Config::ConfJigsawCommon::Get(0);
    return common ? common->RewardProgress : 0;
}

void Report(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceJigsawDlg, BtnClick::TimingEnum::TimingVoid);
}

// An id is looked up among the groups first, then among the single items; if neither knows it, the
// name is empty.
std::string IconOf(int id) {
    if (const auto* group = Config::ConfItemGroup::Get(id)) return group->Icon;
    const auto* item = Config::ConfItem::Get(id);
    return item ? item->Icon : "";
}

}  // namespace

JigsawPuzzleMainPage::Layer JigsawPuzzleMainPage::MakeLayer(Node* parent) {
    Layer layer;
    for (int i = 0; i < PieceCount; ++i) {
        Node* piece = ResManager::Load<Node>("Prefab/UI/Jigsaw/Piece", parent);
        // The middle of the grid is the origin and y points up. Index 7 is column 2 of row 1, so x
        // = (2 - 2) * 180 = 0 and y = (2 - 1) * 180 = 180; index 0 lies at -360, 360.
        piece->Rect()->SetAnchoredPosition(
            {static_cast<float>(i % Columns - Columns / 2) * Cell, static_cast<float>(Columns / 2 - i / Columns) * Cell});
        layer[static_cast<std::size_t>(i)] = piece->Get<Engine::Image>();
    }
    return layer;
}

void JigsawPuzzleMainPage::Init() {
    ui_ = Get<JigsawMainUI>();
    pictures_ = MakeLayer(ui_->JigsawPicGo);
    covers_ = MakeLayer(ui_->JigsawFgGo);
    contours_ = MakeLayer(ui_->JigsawContourGo);
    slots_ = {ui_->FavoriteItem1FavoriteItem, ui_->FavoriteItem2FavoriteItem, ui_->FavoriteItem3FavoriteItem,
              ui_->FavoriteItem4FavoriteItem, ui_->FavoriteItem5FavoriteItem};
    ui_->JigsawTitleText->Lang("553");
    ui_->PlayTextText->Lang("554");
    ui_->RewardNumText->SetText("x1");
    Level::StandBelowNotch(*ui_->TopUITrans);
    // Heard from Init on, and RemoveEvent releases only events_, so rewards announced while the
    // page is closed are kept too. The key is the count of pieces that earns the reward; a second
    // one for the same count replaces the first.
    lasting_.Hear(Message::MessageCmd::JigsawProcessForAlbum,
                  [this](int progress, std::shared_ptr<OneCommonReward> reward) { rewards_[progress] = std::move(reward); });
}

void JigsawPuzzleMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::None;
    // FlyAll clears this flag only at its end. If Clear stopped it halfway the flag is still set,
    // and without this line the buttons would stay dead on the next visit.
    isFlyPieces_ = false;
    if (auto* ads = Platform::Ad::AdMgr::Instance()) ads->SetBannerAllowed(true);
    // Kept for the whole visit: the sprites and the flying pieces use this copy, so they agree
    // even if the manager moves on to another round.
    round_ = Jigsaw().JigsawPuzzleId;
    ShowPicture();
    std::vector<int> placed = JigsawPuzzleHandler::GetCollectedPieces();
    collectedNum_ = static_cast<int>(placed.size());
    ShowCovers(placed);
    ShowProgress(collectedNum_);

    std::vector<int> pieces = JigsawPuzzleHandler::GetFavoritePieces();
    ShowTray(!pieces.empty());
    // FlyAll outlives this call and so takes the list by value. It counts on from collectedNum_,
    // which must be set by now.
    if (!pieces.empty()) StartRoutine(FlyAll(std::move(pieces)));
    ui_->TImeTextCountdown->Show(ActivityType::JigsawPuzzle);
    JigsawPuzzleHandler::TryOpenActivity();
}

void JigsawPuzzleMainPage::AddEvent() {
    // Wraps a handler so that a tap during the flights is dropped. The close button tests the flag
    // itself, as its action is more than one method.
    auto click = [this](Engine::Button* button, void (JigsawPuzzleMainPage::*act)()) {
        events_.Click(button, [this, act] {
            if (!isFlyPieces_) (this->*act)();
        });
    };
    events_.Click(ui_->CloseBtn, [this] {
        if (isFlyPieces_) return;
        Report(BtnClick::BtnNameEnum::BtnNameJigsawClose);
        JigsawPuzzleHandler::CloseMainWindow();
    });
    click(ui_->InfoIconBtn, &JigsawPuzzleMainPage::OnClickInfoBtn);
    click(ui_->PlayBtn, &JigsawPuzzleMainPage::FindMore);
}

// A round that is over ends now: the next one would show another picture.
void JigsawPuzzleMainPage::Clear() {
    GamePage::Clear();
    // Flights still under way would otherwise go on to change the images and the count of a page
    // that has been cleared.
    StopRoutines();
    JigsawPuzzleHandler::CloseActivity();
}

// No level brings more pieces once the round has ended.
void JigsawPuzzleMainPage::OnUpdate() {
    GamePage::OnUpdate();
    // This only ever hides the button; ShowTray is what shows it again.
    if (!IsState(ActivityState::Opening)) ui_->PlayGo->SetActive(false);
}

void JigsawPuzzleMainPage::OnClickInfoBtn() {
    Report(BtnClick::BtnNameEnum::BtnNameJigsawInfo);
    UIManager::Instance()->OpenPage(UIType::JigsawInfo);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameJigsawInfoDlg, DlgShow::SourceEnum::SourceJigsawDlg,
                            DlgShow::TimingEnum::TimingClick);
}

void JigsawPuzzleMainPage::FindMore() {
    Report(BtnClick::BtnNameEnum::BtnNameFindMore);
    JigsawPuzzleHandler::CloseMainWindow();
    Handler::PlayHandler::OfferNextLevel("JigsawDig");
}

// --- the picture

void JigsawPuzzleMainPage::ShowPicture() {
    constexpr Resource::AtlasSprites LoadMaskSprite{"AtlasRemote/JigsawMask", true};
    std::string atlas = JigsawPuzzleHandler::GetJigsawAtlasName(round_);
    for (int i = 0; i < PieceCount; ++i) {
        auto place = static_cast<std::size_t>(i);
        // Pieces and their sprites are numbered from 1, the layers from 0: index 0 shows piece 1.
        std::string number = std::to_string(i + 1);
        ResManager::LoadSpriteFromPool(atlas, pictures_[place], JigsawPuzzleDataMgr::GetJigsawPieceName(round_, i + 1), true);
        LoadMaskSprite(covers_[place], "JigsawBg" + number);
        LoadMaskSprite(contours_[place], "JigsawFg" + number);
    }
}

void JigsawPuzzleMainPage::ShowCovers(const std::vector<int>& placed) {
    bool isFinished = Jigsaw().IsGetReward();
    for (int piece = 1; piece <= PieceCount; ++piece) {
        auto place = static_cast<std::size_t>(piece - 1);
        // A piece that is not in placed stays covered until Land uncovers it. Once the reward has
        // been taken, covers and contours are all hidden, whatever placed holds.
        bool isMissing = std::ranges::find(placed, piece) == placed.end();
        covers_[place]->GetNode().SetActive(!isFinished && isMissing);
        contours_[place]->GetNode().SetActive(!isFinished);
    }
}

void JigsawPuzzleMainPage::ShowTray(bool hasPieces) {
    bool isOpen = IsState(ActivityState::Opening) && !Jigsaw().IsGetReward();
    ui_->FavoriteBgGo->SetActive(hasPieces);
    if (hasPieces) ui_->FavoriteBgAnim->Pose(0);  // it faded when it was empty
    // The tray and the play button exclude each other: the button needs an open round, a reward
    // not yet taken and an empty tray.
    ui_->PlayGo->SetActive(isOpen && !hasPieces);
}

void JigsawPuzzleMainPage::ShowProgress(int pieces) {
    ResManager::LoadCommonUISprite(ui_->RandomCard1Img, IconOf(Jigsaw().HalfwayReward().Id));
    ResManager::LoadCommonUISprite(ui_->RandomCard2Img, IconOf(Jigsaw().WholePictureReward()));
    ui_->JigsawProgressSlider->SetProgress(static_cast<float>(pieces) / PieceCount);
    ShowHalfway(pieces >= HalfwayPieces());
    ui_->Complete2Go->SetActive(pieces >= PieceCount);
}

void JigsawPuzzleMainPage::ShowHalfway(bool isReached) {
    ui_->CompleteGo->SetActive(isReached);
    ui_->RewardNumGo->SetActive(!isReached);
}

// --- new pieces

Engine::Routine JigsawPuzzleMainPage::FlyAll(std::vector<int> pieces) {
    constexpr float UntilFirst = 0.8f, Between = 0.2f, UntilNextBatch = 0.5f;
    isFlyPieces_ = true;
    // Counts pieces as they start, while collectedNum_ rises only when they land. With 3 pieces in
    // the picture the first launch makes it 4, so a reward kept for 4 pieces halts the launches
    // right after that piece.
    int launched = collectedNum_;
    for (std::size_t next = 0; next < pieces.size();) {
        // Seven pieces make a batch of five and one of two; in the second, the three slots left
        // over are hidden. next moves on only as pieces are launched, so the loop above can still
        // address them as next + slot.
        std::size_t count = std::min(slots_.size(), pieces.size() - next);
        for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
            slots_[slot]->GetNode().SetActive(slot < count);
            if (slot < count) slots_[slot]->Enter(round_, pieces[next + slot]);
        }
        co_await Seconds(UntilFirst);
        for (std::size_t slot = 0; slot < count; ++slot) {
            StartRoutine(Fly(static_cast<int>(slot), pieces[next++]));
            co_await Seconds(Between);
            if (rewards_.contains(++launched)) co_await StartRoutine(LetLookAtReward());
        }
        // The next batch may fill the tray 0.2 + 0.5 = 0.7 s after the last launch, with that
        // piece still in the air for 0.8 s: Fly uses its slot only before its first wait. After
        // the final batch the wait is a full FlyTime, so that the last piece has landed before
        // collectedNum_ is tested below.
        co_await Seconds(next < pieces.size() ? UntilNextBatch : FlyTime);
    }
    if (collectedNum_ >= PieceCount) {
        co_await StartRoutine(Finish());
    } else {
        ui_->FavoriteBgAnim->Play();
        co_await Seconds(ui_->FavoriteBgAnim->Length());
    }
    isFlyPieces_ = false;
    ShowTray(false);
}

// The last piece has won something: the others wait until the player has seen it.
Engine::Routine JigsawPuzzleMainPage::LetLookAtReward() {
    constexpr float Glance = 0.1f, BetweenCards = 0.6f;
    const auto isOpen = [](UI::UIType page) { return UIManager::Instance()->CheckPageIsOpening(page); };
    // 0.8 s of flight, 0.5 s for the bar to fill and a moment more: only then has ShowReward had
    // its chance to open a page.
    co_await Seconds(FlyTime + CountTime + Glance);
    for (float since = 0; since < BetweenCards; since += Glance) {
        // An open reward page sets the time back to zero, so the wait ends after about 0.6 s
        // without one. A shorter gap between two such pages does not end it.
        if (isOpen(UIType::RewardFly) || isOpen(UIType::DreamAlbumCollected)) since = 0;
        co_await Seconds(Glance);
    }
}

Engine::Routine JigsawPuzzleMainPage::Fly(int slot, int piece) {
    Node& from = slots_[static_cast<std::size_t>(slot)]->GetNode();
    Engine::Vec3 place = covers_[static_cast<std::size_t>(piece - 1)]->GetNode().Position();
    auto data = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::JigsawPfxData>();
    data->Round = round_;
    data->PieceId = piece;
    // The effect may last 2 s, longer than the flight, so it doesn't vanish on its way;
    // RemoveEffect ends it on arrival.
    auto flight = PfxInfoFactory::Pop(PfxType::FavoriteItemPfx, from.Position(), {.Duration = 2});
    flight->Data = data;
    from.SetActive(false);
    PfxManager::Instance()->ShowEffect(flight);
    Sound::SoundManager::Instance()->PlaySound(SoundIndex::JigsawPieces);
    // If there is no node to move, the piece still lands after FlyTime, so the count stays right.
    if (Node* shown = PfxManager::Instance()->GetEffect(flight)) {
        shown->SetLocalScale(1);  // what flew here before has left it larger
        // x and y ease differently, which bends the path: InBack first draws the piece back a
        // little before it shoots forward.
        Engine::MoveXTo(*shown, place.x, FlyTime).SetEase(Engine::Ease::InBack);
        Engine::MoveYTo(*shown, place.y, FlyTime).SetEase(Engine::Ease::InQuart);
        Engine::ScaleTo(*shown, FlyScale, FlyTime);
    }
    co_await Seconds(FlyTime);
    PfxManager::Instance()->RemoveEffect(flight);
    Land(piece);
}

void JigsawPuzzleMainPage::Land(int piece) {
    Logic::VibrateManager::Instance()->PlayVibrate(Logic::VibrateLevel::Level2);
    Node& cover = covers_[static_cast<std::size_t>(piece - 1)]->GetNode();
    cover.SetActive(false);
    auto flash = PfxInfoFactory::Pop(PfxType::JigsawCollectSinglePfx, cover.Position());
    auto data = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::IntPfxData>();
    data->value = piece;
    flash->Data = data;
    PfxManager::Instance()->ShowEffect(flash);
    // The callback gets its own copy of the count. Pieces may land 0.2 s apart while the bar takes
    // 0.5 s, so collectedNum_ can have risen by the time it runs, and the reward for this count
    // would be missed.
    int pieces = ++collectedNum_;
    ui_->JigsawProgressSlider->AddProgressAnim(static_cast<float>(pieces) / PieceCount, CountTime,
                                               [this, pieces] { ShowReward(pieces); });
}

void JigsawPuzzleMainPage::ShowReward(int progress) {
    // Taking the entry out of the map means it is shown once. For most counts there may be none,
    // and nothing happens.
    auto reward = rewards_.extract(progress);
    if (reward.empty()) return;
    ShowHalfway(true);
    int id = reward.mapped()->Id;
    if (CommonRewardDefine::IsCardItem(id)) {
        auto& album = *Logic::DreamAlbum::DreamAlbumViewManager::Instance();
        album.SetShowCardList(reward.mapped()->DrawCardResults);  // that of the whole picture waits for its chest
        album.ShowCollectedCard(0);
    } else {
        UI::CommonReward::ShowReward({.Reward = reward.mapped()});
    }
}

Engine::Routine JigsawPuzzleMainPage::Finish() {
    constexpr float UntilShine = 1, UntilLeave = 2;
    ui_->FavoriteBgGo->SetActive(false);
    // The effect is handed over at once but delayed by UntilShine, the same second that is waited
    // below, so the sound and the finished mark come with it.
    PfxManager::Instance()->ShowEffect(
        PfxInfoFactory::Pop(PfxType::JigsawCollectAllPfx, ui_->JigsawFgGo->Position(), {.Duration = 3, .DelayTime = UntilShine}));
    co_await Seconds(UntilShine);
    Sound::SoundManager::Instance()->PlaySound(SoundIndex::LevelUnlockShow);
    ui_->Complete2Go->SetActive(true);
    for (Engine::Image* contour : contours_) contour->GetNode().SetActive(false);
    co_await Seconds(UntilLeave);
    // FlyAll is still waiting for this routine and isFlyPieces_ is still set, so the buttons don't
    // respond and the page has to close itself.
    JigsawPuzzleHandler::CloseMainWindow();
}

}  // namespace UI::JigsawPuzzle
