/*
 * Fills the effects of the event screens with the sprites, texts and numbers of one request.
 * Classes built on PfxFor receive that request in its own type through Dress, while those that
 * read it in OnShow cast it themselves and decide what a foreign type means. Several methods first
 * undo what an earlier showing may have left, such as a hidden count or a running climb. Only the
 * climbing row and the album finger start tweens here.
 */
#include "ui/effects/actions/EventPfx.h"

#include <fmt/format.h>

#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/ui/UiRect.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/pet/PetActivityDataManager.h"
#include "ui/events/contest/WeeklyContestViewDefine.h"
#include "ui/events/miner/DreamMinerViewDefine.h"

namespace View::Effect::Pfx::Actions {

using Resource::ResManager;

void ActivityFlyIconPfx::Dress(const EventPiecePfxData& piece, const PfxInfo&) {
    icon_->SetSprite(piece.Sprite());
    // Comes after the sprite, since the native size is taken from it.
    icon_->SetNativeSize();
}

void ChangeIconFlyPfx::Dress(const ChangeIconPfxData& prize, const PfxInfo&) {
    if (prize.IsTreasure) {
        int theme = Data::DreamMiner::DreamMinerDataManager::Instance()->ThemeId();
        const char* treasure = UI::DreamMiner::DreamMinerViewDefine::GetTreasureResName(theme);
        // The theme gives the first part of the resource name and the prize id is appended to it.
        ResManager::LoadDreamMinerSprite(icon_.Get(), treasure + std::to_string(prize.Id));
    } else if (const auto* item = Config::ConfItem::Get(prize.Id)) {
        // An id that the item table does not know leaves the icon unchanged.
        ResManager::LoadCommonUISprite(icon_.Get(), item->Icon);
    }
}

void UnicornMedalFlyPfx::Dress(const IntPfxData& place, const PfxInfo&) {
    constexpr const char* Medals[] = {"", "Unicorn1st", "Unicorn2nd", "Unicorn3rd"};
    // The first entry is a filler, so a place is its own index: 2 gives Unicorn2nd. The range is
    // tested before the lookup, so 0, 4 or a negative place never reads outside the table.
    ResManager::LoadUnicornRaceSprite(icon_.Get(), place.value >= 1 && place.value <= 3 ? Medals[place.value] : "");
}

void UnicornCongrats::OnCreate() {
    // Set once at creation, because OnShow of this class does nothing.
    for (auto& text : {bg_, fg_}) text->Lang("960");
}

// --- the weekly contest

void WeeklyContestItemFlyPfx::Dress(const WeeklyContestItemFlyPfxData& climb, const PfxInfo&) {
    using Define = UI::WeeklyContest::WeeklyContestViewDefine;
    std::string name = Data::WeeklyRank::WeeklyRankDataManager::ShownName();
    nameText_->SetText(name);
    nameText_->SetColor(Define::SelfTextColor);
    simpleNameText_->SetText(Define::SimpleName(name));
    rankText_->SetText(std::to_string(climb.Rank));
    scoreText_->SetText(std::to_string(climb.Score));
    scoreTextOutline_->SetColor(Define::SelfColor);
    // The colour comes from the same name as the texts, so name and avatar stay in step.
    Define::SetColorByAscii(*avatar_, name);
    Define::LoadWeeklySprite(itemBg_.Get(), "WeeklyBg1");
    Define::LoadWeeklySprite(goldCupBg_.Get(), "WeeklyGreenFg");
    FlyItem(climb);
}

void WeeklyContestItemFlyPfx::FlyItem(const WeeklyContestItemFlyPfxData& climb) {
    constexpr float RowHeight = 160, Grow = 0.3f, Pause = 0.2f, Raised = 0.01f;
    KillTweens(*row_);  // of a climb that was broken off
    row_->SetLocalScale(1);
    // Rank 4 lies at -90 and each better rank one row higher: rank 1 gives 3 * 160 - 90 = 390.
    row_->Rect()->SetAnchoredPosition({0, static_cast<float>(4 - climb.Rank) * RowHeight - 90});
    // The sign of Count does not matter. Five rows take 5 * 0.15 + 0.25 = 1 second, and none still
    // takes 0.25.
    float time = static_cast<float>(std::abs(climb.Count)) * 0.15f + 0.25f;
    // Holds its own copy of the handle, because the last tween calls it after this method has
    // returned. It keeps the current x and y and changes only the depth.
    auto setDepth = [row = row_](float z) { row->SetLocalPosition({row->LocalPosition().XY(), z}); };
    setDepth(Raised);
    ScaleTo(*row_, {1.2f, 1.2f, 1}, Grow).SetDelay(Pause);
    MoveLocalYTo(*row_, climb.EndPos, time).SetDelay(Pause);
    // Starts when the move ends: with a time of 1 the row moves from 0.2 to 1.2 and shrinks until
    // 1.5. Only then does the new rank replace the one from Dress. The rank is captured by value,
    // so the callback does not depend on the request.
    ScaleTo(*row_, {1, 1, 1}, Grow).SetDelay(time + Pause).OnComplete([this, setDepth, rank = climb.EndRank] {
        rankText_->SetText(std::to_string(rank));
        setDepth(0);
    });
}

// --- chests

void MinerChestPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    res_->Load();
    auto* chest = dynamic_cast<MinerChestPfxData*>(data);
    if (!chest) return;
    // A treasure has no number to show, and its icon is left alone.
    if (chest->IsTreasure) return count_->GetNode().SetActive(false);
    const auto* item = Config::ConfItem::Get(chest->RewardId);
    if (!item) return;
    // An earlier treasure may have switched the count off.
    count_->GetNode().SetActive(true);
    count_->SetText(fmt::format("x{}", chest->RewardNum));
    ResManager::LoadCommonUISprite(icon_.Get(), item->Icon);
}

void ChangeChestPfx::Dress(const IntPfxData& look, const PfxInfo&) { OpenChestByType(static_cast<ChestKelvorType>(look.value)); }

void ChangeChestPfx::OpenChestByType(ChestKelvorType type) {
    constexpr const char* Idles[] = {"", "gift2_idle", "box1_idle", "box2_idle", "box3_idle", "gift1_idle"};
    // The type is the index, so 2 gives box1_idle. A negative value becomes huge as size_t and
    // fails the upper bound.
    if (auto look = static_cast<std::size_t>(type); look >= 1 && look < std::size(Idles)) {
        Utils::KelvorPlayAnimation::PlayAnimation(*chestKelvor_, 0, Idles[look], false);
    }
    // Stops the skeleton's time for every type, so the chest stands still even when no idle was
    // chosen.
    chestKelvor_->SetTimeScale(0);
}

// --- the pet

void ChangePetPfx::OnShow(PfxDataBase*, PfxInfo&) {
    if (Data::Activity::PetActivityDataManager::Instance()->GetCurFeedActivity()) PlayClip();
}

// --- letters

void GetWordPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    if (auto* letter = dynamic_cast<IntPfxData*>(data)) {
        ResManager::LoadPlaySprite(icon_.Get(), fmt::format("BlockWord_{}", letter->value));
    }
    // Runs for foreign data too: the letter then keeps its sprite, but still appears and plays its
    // clip.
    main_->SetActive(true);
    trail_->SetActive(true);
    PlayClip();
}

void WordGameWinPfx::Dress(const WordGameWinPfxData& word, const PfxInfo&) {
    constexpr float Size = 2.4f;
    // Goes over the slots, not the letters. With six slots and a word of four the last two are
    // hidden, and letters beyond the last slot are not shown.
    for (std::size_t i = 0; i < words_.size(); ++i) {
        Engine::Image& letter = *words_[i];
        letter.GetNode().SetActive(i < word.Words.size());
        if (i >= word.Words.size()) continue;
        ResManager::LoadSpriteFromPool("Atlas/DailyPuzzle", &letter, fmt::format("DailyPuzzleBlockWord_{}", word.Words[i]));
        letter.SetNativeSize();
        letter.GetNode().SetLocalScale(Size);
    }
}

void AlbumFingerPress::OnShow(PfxDataBase* data, PfxInfo&) {
    for (auto& hand : hand_) hand->SetActive(true);
    if (!dynamic_cast<GuideFingerPfxData*>(data)) return;
    // The fade needs a start at zero. Without finger data the hands appear and the alpha stays as
    // it is.
    canvasGroup_->SetAlpha(0);
    FadeTo(*canvasGroup_, 1, 0.5f);
}

}  // namespace View::Effect::Pfx::Actions
