/*
 * Fills one reusable map cell from the level data and keeps its chest, wheel and stars in step
 * with messages. Refresh gives the cell its level, and the chest methods compare that level with
 * the chest's, so a message may reach many cells and still show the chest on the right one.
 * canShowChest_ remembers the last permission, which lets a cell that moves to another level
 * decide again without a new message.
 */
#include "ui/home/GameLevelItem.h"

#include <string>

#include "core/config/LevelTables.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/ui/UiRect.h"
#include "progress/handler/LevelChestHandler.h"
#include "progress/level/LevelDataManager.h"
#include "ui/framework/widget/ButtonExtension.h"

using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::LevelChest::LevelChestDataManager;
using Handler::LevelChestHandler;
using Message::MessageCmd;
using Resource::ResManager;

namespace UI::GameLevel {
namespace {

constexpr const char* RouletteIdle = "LuckyRoulette";
constexpr const char* RouletteAppear = "LuckyRouletteAppear";
constexpr const char* ChestAppear = "GameLevelGiftAppear";

const char* GetBottomIcon(LevelMode mode) {
    return mode == LevelMode::SuperHard ? "MapChessBottom2" : mode == LevelMode::Hard ? "MapChessBottom1" : "MapChessBottom0";
}

bool IsSkull(LevelMode mode) { return mode == LevelMode::Hard || mode == LevelMode::Expert || mode == LevelMode::SuperHard; }

}  // namespace

void GameLevelItem::OnCreate() {
    Extension::ButtonExtension::AddListener(button_.Get(), [this] {
        // The level is read when the tap comes, so one listener serves the cell through whatever
        // levels it shows; after Exit the callback is empty and a tap does nothing.
        if (callback_) callback_(levelIndex_);
    });
    rouletteAnimation_->GetNode().SetActive(false);
}

void GameLevelItem::OnEnable() {
    // A disabled cell has released its messages and may have missed a change, so it waits for new
    // word before it shows a chest.
    canShowChest_ = false;
    events_.Hear(MessageCmd::ShowLevelChestAppearAniOnItem, this, &GameLevelItem::PlayChestAppearAni);
    events_.Hear(MessageCmd::ShowLevelChestIcon, [this](bool canShow) {
        canShowChest_ = canShow;
        SetChestShow();
    });
    events_.Hear(MessageCmd::ShowOpenChestIcon, this, &GameLevelItem::SetOpenChestShow);
    events_.Hear(MessageCmd::CloseAllChest, [this] { chestAni_->GetNode().SetActive(false); });
}

void GameLevelItem::Enter(OnClick callback) {
    GetNode().SetLocalAngles({0, 0, 180});  // upright again in a list that stands on its head
    callback_ = std::move(callback);
}

void GameLevelItem::Refresh(int level, Engine::Vec2 place) {
    const auto& levels = *LevelDataManager::Instance();
    levelIndex_ = level;
    int next = levels.NextLevelId();
    // With 12 as the next level, 12 is reached and selected, while 13 looks closed and takes no
    // taps.
    bool isReal = levels.IsValidLevel(level), isReached = level <= next;
    button_->SetInteractable(isReal && isReached);
    content_->SetActive(isReal);
    select_->SetActive(level == next);
    if (!isReal) return;

    content_->SetLocalPosition(Engine::Vec3(place));
    indexText_->SetText(std::to_string(level));
    starContent_->SetActive(isReached);
    int stars = isReached ? levels.GetStarNum(level) : 0;
    for (std::size_t i = 0; i < stars_.size(); ++i) stars_[i]->GetNode().SetActive(static_cast<int>(i) < stars);
    ResManager::LoadGameLevelSprite(top_.Get(), isReached ? "MapChessTop_Active" : "MapChessTop_Close");
    ShowMood();
    // Comes last, since a chest shown here must hide the stars that were switched on above.
    SetChestShow();
}

void GameLevelItem::ShowMood() {
    const auto& levels = *LevelDataManager::Instance();
    const auto* stage = levels.GetConfig(levels.GetFixLevelId(false, levelIndex_));
    // A level without a config counts as Easy: plain bottom, no skull.
    LevelMode mode = stage ? stage->DifficultLv : LevelMode::Easy;
    ResManager::LoadGameLevelSprite(bottom_.Get(), GetBottomIcon(mode));
    skull_->SetActive(IsSkull(mode));
}

// --- The chest or wheel

void GameLevelItem::ShowChest(bool isShown, LevelChestType type) {
    bool isRoulette = type != LevelChestType::Chest;
    chestAni_->GetNode().SetActive(isShown && !isRoulette);
    rouletteAnimation_->GetNode().SetActive(isShown && isRoulette);
    // Hiding the chest doesn't bring the stars back; Refresh and SetOpenChestShow do that.
    if (isShown) starContent_->SetActive(false);
}

void GameLevelItem::SetChestShow() {
    const auto& chests = *LevelChestDataManager::Instance();
    int next = chests.NextLevel();
    LevelChestType type = chests.GetLevelChestType(next);
    bool isShown = canShowChest_ && next == levelIndex_ && LevelChestHandler::CheckCanShowChest();
    ShowChest(isShown, type);
    if (isShown && type != LevelChestType::Chest) rouletteAnimation_->Play(RouletteIdle);
}

void GameLevelItem::PlayChestAppearAni(int level, LevelChestType type) {
    // Set before the level is compared, so that a cell that gets the chest's level in a later
    // Refresh shows it too.
    canShowChest_ = true;
    if (level != levelIndex_ || !LevelChestHandler::CheckCanShowChest()) return;
    ShowChest(true, type);
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::LevelChestShow);
    if (type == LevelChestType::Chest) {
        chestAni_->Play(ChestAppear);
    } else {
        rouletteAnimation_->Play(RouletteAppear);
        rouletteAnimation_->Queue(RouletteIdle);
    }
}

void GameLevelItem::SetOpenChestShow(bool canShow) {
    const auto& chests = *LevelChestDataManager::Instance();
    // This is about the last chest's level, whereas SetChestShow looks at the next one.
    if (chests.LastLevel() != levelIndex_) return;
    bool isOn = canShow && chests.GetUnlockLevel() < chests.LastLevel() && LevelChestHandler::CheckCanShowChest();
    chestAni_->GetNode().SetActive(isOn);
    starContent_->SetActive(!isOn);
}

}  // namespace UI::GameLevel
