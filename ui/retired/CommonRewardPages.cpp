/*
 * Shows a reward as up to six item cells that appear one after another, on two pages that share
 * Fill and OpenChest. Each Prepare stops what still runs, hides what an earlier showing left,
 * reads its arguments and starts coroutines that wait out the clips. The first page ends with a
 * button that leads to the navigation bar; the second runs Show and Leave side by side and ends
 * with the caller's callback.
 */
#include "ui/retired/CommonRewardPages.h"

#include <utility>
#include <vector>

#include "core/config/ItemIds.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Canvas.h"
#include "play/model/PlayTypes.h"
#include "progress/bullet/BulletDataManager.h"
#include "ui/bindings/CommonRewardAutoCloseUI.h"
#include "ui/bindings/CommonRewardUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/GameNavigation.h"

using Message::MessageCmd;
using Message::Messager;

namespace UI {
namespace CommonReward {
namespace {

constexpr float CellStep = 0.1f;  // seconds from one item to the next
constexpr float ChestOpening = 1;

// Fill switches cells on but none off, so a page shown again with fewer items needs this first.
void HideAll(const RewardCells& cells) {
    for (auto* cell : cells) cell->GetNode().SetActive(false);
}

// Lays the items out in rows that are as long as each other, or the second longer.
void Fill(const RewardCells& cells, const std::vector<Config::ConfigIdCount>& items, float delay) {
    // Indexed by the number of items, and anything beyond six uses the last entry. Cells 0 to 2
    // are the upper row, 3 to 5 the lower: three items take 0, 3 and 4, one above and two below.
    static const std::vector<int> Places[] = {{}, {0}, {0, 1}, {0, 3, 4}, {0, 1, 3, 4}, {0, 1, 3, 4, 5}, {0, 1, 2, 3, 4, 5}};
    const std::vector<int>& places = Places[std::min(items.size(), std::size(Places) - 1)];
    for (std::size_t i = 0; i < places.size(); ++i) {
        auto* cell = cells[static_cast<std::size_t>(places[i])];
        cell->GetNode().SetActive(true);
        cell->SetProps(items[i].Id, items[i].Count);
        cell->PlayAnim(delay + CellStep * static_cast<float>(i));
    }
}

struct Chest {
    ChestKelvorType type;
    Engine::UiSkeletonPlayer* player;
    const char* open;
};

// Shows one of the chests, the first for kinds that have none, and opens it.
Engine::UiSkeletonPlayer* OpenChest(std::initializer_list<Chest> chests, ChestKelvorType type) {
    // The first entry is the fallback, so the list must not be empty and its order matters.
    // CommonRewardPage lists no Green, for instance, so a Green reward opens the Gift chest there.
    const Chest* shown = chests.begin();
    for (const Chest& chest : chests) {
        chest.player->GetNode().SetActive(false);
        if (chest.type == type) shown = &chest;
    }
    shown->player->GetNode().SetActive(true);
    shown->player->Play(0, shown->open);
    return shown->player;
}

}  // namespace

void CommonRewardPage::Init() {
    ui_ = Get<CommonRewardUI>();
    cells_ = {ui_->GetPropsReward,  ui_->GetProps2Reward, ui_->GetProps3Reward,
              ui_->GetProps4Reward, ui_->GetProps5Reward, ui_->GetProps6Reward};
    ui_->HeadTextText->Lang("77");
    ui_->NextTextText->Lang("78");
}

void CommonRewardPage::AddEvent() {
    events_.Click(ui_->NextBtnBtn, [this] { GoHome(); });
}

void CommonRewardPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    // A Show left from an earlier opening would otherwise go on and switch on the title and button
    // hidden below.
    StopRoutines();
    HideAll(cells_);
    ui_->TitleGo->SetActive(false);
    ui_->NextBtnGo->SetActive(false);
    reward_ = args.Get<RewardRef>(0);
    if (reward_) StartRoutine(Show(args.Get<ChestKelvorType>(1)));
}

Engine::Routine CommonRewardPage::Show(ChestKelvorType chest) {
    constexpr float Pause = 0.5f;
    OpenChest({{ChestKelvorType::Gift, ui_->GiftChestKelvor, "gift2"},
               {ChestKelvorType::Wood, ui_->WoodChestKelvor, "box1"},
               {ChestKelvorType::Silver, ui_->SilverChestKelvor, "box2"},
               {ChestKelvorType::Gold, ui_->GoldChestKelvor, "box3"}},
              chest);
    co_await Engine::Seconds(ChestOpening);
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonChestOpen1);
    ui_->TitleGo->SetActive(true);
    ui_->TitleAnim->Play();
    float title = ui_->TitleAnim->Length();
    std::vector<Config::ConfigIdCount> items = reward_->Items();
    Fill(cells_, items, title);
    // Counted from the start of the title: with a clip of 1 second and three items the button
    // comes after 1 + 0.5 + 0.3 = 1.8 seconds.
    co_await Engine::Seconds(title + Pause + CellStep * static_cast<float>(items.size()));
    ui_->NextBtnGo->SetActive(true);
}

void CommonRewardPage::GoHome() {
    using namespace GameNavigation;
    // A sign-in reward tells the navigation bar that the player comes from a level; other kinds
    // pass None in both places. The reward goes along either way.
    bool isSign = reward_ && reward_->Type == RewardType::DailySign;
    UIManager::Instance()->OpenPage(
        UIType::GameNavigationBar,
        {isSign ? BottomNavigationFrom::FromLevel : BottomNavigationFrom::None, BottomNavigation::GameLevel, reward_,
         isSign ? GameLevelFrom::FromLevel : GameLevelFrom::None});
}

}  // namespace CommonReward

namespace Shop {

using namespace CommonReward;

void CommonRewardAutoClosePage::Init() {
    ui_ = Get<CommonRewardAutoCloseUI>();
    cells_ = {ui_->GetPropsReward,  ui_->GetProps2Reward, ui_->GetProps3Reward,
              ui_->GetProps4Reward, ui_->GetProps5Reward, ui_->GetProps6Reward};
}

void CommonRewardAutoClosePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    StopRoutines();
    HideAll(cells_);
    ui_->TitleGo->SetActive(false);
    ui_->RewardTextGo->SetActive(false);
    // Emptied before the early return, so that an opening without a reward cannot keep the
    // callback of the last one.
    closeCallBack_ = {};
    auto show = args.Get<CommonRewardAutoClose>(0);
    if (!show.RewardData) return;
    bool hasChest = show.Type != ChestKelvorType::None;
    ui_->HeadTextText->SetText(show.Title);
    closeCallBack_ = show.CallBack;
    ui_->ContentNodeCanvasGroup->SetAlpha(1);
    ui_->RewardChestGo->SetActive(hasChest);
    // Leave comes first because show is moved away in the next line. Both routines start together,
    // so the delay includes the second that the chest takes to open.
    StartRoutine(Leave(hasChest, show.Delay));
    StartRoutine(Show(std::move(show)));
}

// Taken by value, since a coroutine keeps its parameters across the waits while the local in
// Prepare is gone by then.
Engine::Routine CommonRewardAutoClosePage::Show(CommonRewardAutoClose show) {
    if (show.Type != ChestKelvorType::None) {
        chest_ = OpenChest({{ChestKelvorType::Gift, ui_->GiftChestKelvor, "gift2"},
                            {ChestKelvorType::Wood, ui_->WoodChestKelvor, "box1"},
                            {ChestKelvorType::Silver, ui_->SilverChestKelvor, "box2"},
                            {ChestKelvorType::Gold, ui_->GoldChestKelvor, "box3"},
                            {ChestKelvorType::Green, ui_->GreenChestKelvor, "gift1"}},
                           show.Type);
        co_await Engine::Seconds(ChestOpening);
    }
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonChestOpen1);
    ui_->TitleGo->SetActive(true);
    ui_->TitleAnim->Play();
    std::vector<Config::ConfigIdCount> items = show.RewardData->Items();
    Fill(cells_, items, ui_->TitleAnim->Length());
    for (const auto& item : items) {
        if (Config::Items::IsCoins(item.Id)) Messager::Dispatch(MessageCmd::RefreshCoinNum);
        if (!Config::Items::IsBullet(item.Id)) continue;
        auto bullet = Data::Bullet::BulletDataManager::OfItem(item.Id);
        // The count is taken to include the reward already, so the number before it is worked out
        // backwards: 7 held with 2 won is announced as 5 to 7.
        int held = Data::Bullet::BulletDataManager::Instance()->GetBulletCountByType(bullet);
        Messager::Dispatch(MessageCmd::BulletViewOnBulletsNumChange, bullet, held - item.Count, held, false);
    }
    ui_->RewardTextGo->SetActive(!show.Thanks.empty());
    ui_->RewardTextText->SetText(show.Thanks);
}

// The chest's quarter second comes out of the delay, so the content starts to leave at the same
// moment with or without a chest. For a delay of 3 the chest goes at 2.75, the content at 3, and
// the callback runs at 4.
Engine::Routine CommonRewardAutoClosePage::Leave(bool hasChest, float delay) {
    constexpr float ChestLeaving = 0.25f, ContentLeaving = 1;
    co_await Engine::Seconds(hasChest ? delay - ChestLeaving : delay);
    if (hasChest) {
        ui_->RewardChestAnim->Play();
        co_await Engine::Seconds(ChestLeaving);
    }
    ui_->ContentNodeAnim->Play();
    co_await Engine::Seconds(ContentLeaving);
    // Called through a copy, since the callback may lead to a new Prepare, which empties the
    // member.
    if (Action call = closeCallBack_) call();
}

void CommonRewardAutoClosePage::Clear() {
    GamePage::Clear();
    if (chest_) chest_->Reset();
}

}  // namespace Shop
}  // namespace UI
