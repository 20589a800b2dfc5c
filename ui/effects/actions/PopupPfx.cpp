/*
 * Fills small pop-up effects from the data of their request: numbers, rewards, the level's goal,
 * the last-moves warning and a star that flies to the score bar. For classes built on PfxFor,
 * OnShow reaches Dress only when the data has the right type, so Dress uses it without a check.
 * The goal's bar is placed by the launcher and the warning by the board. The star's flight
 * outlasts Dress, so its tween is kept in a member that OnBreak and OnHide can kill.
 */
#include "ui/effects/actions/PopupPfx.h"

#include <algorithm>
#include <string_view>

#include "core/resource/ResDefine.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "core/utils/TransformExtension.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/view/GridView.h"
#include "progress/reward/CommonReward.h"
#include "ui/framework/UIManager.h"

namespace View::Effect::Pfx::Actions {
namespace {

using Data::Level::LevelMode;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Resource::ResDefine;
using Sound::SoundIndex;
using UI::CommonReward::CommonRewardDefine;

constexpr const char* MovesLeftText = "62";
constexpr const char* WelcomeText = "480";
// In the local units of the effect's node, as it is added to a position already turned into that
// space.
constexpr float GoalAboveLauncher = 1.34f;
constexpr float WarningBelowRow = 1.4f;  // from middle to middle

// What each goal's words speak of.
constexpr struct {
    std::string_view text;
    const char *atlas, *sprite;
} GoalPictures[] = {
    {"4", "Atlas/CommonUI", "GamePlayTopBarGamegoalIcon"},
    {"76", "Atlas/CommonUI", "IconCoin"},
    {"535", "Atlas/CommonUI", "IconCoin"},
    {"536", "Atlas/GamePlay", "ElementPot6"},
    {"526", "Atlas/Play", "BlockWord_0"},
};

}  // namespace

void GetScorePfx::Dress(const IntPfxData& score, const PfxInfo&) { text_->SetText(std::to_string(score.value)); }

void MinerGetScorePfx::Dress(const ScorePfxData& score, const PfxInfo&) {
    text_->SetText("+" + std::to_string(score.Score));
    text_->SetColor(score.FontColor);
    text_->SetOutlineColor(score.OutlineColor);
}

void GetStarPfx::Dress(const GetStarPfxData& goal, const PfxInfo&) {
    star_->SetActive(true);
    // Only x and y come from the request; z stays what it is, so the flight does not change the
    // star's depth.
    Engine::Vec3 end{goal.endPos.x, goal.endPos.y, pfx_->Position().z};
    // light is captured by value, because the completion runs long after Dress has returned: a
    // delay of 1 plus a flight of 0.5.
    tween_ = MoveTo(*pfx_, end, 0.5f).SetEase(Engine::Ease::InBack).SetDelay(1).OnComplete([this, light = goal.starOb] {
        if (light && !GameDataManager::Instance()->IsSkipGameEnd) light->SetActive(true);
        star_->SetActive(false);
    });
}

void GetStarPfx::OnBreak(PfxDataBase* data, PfxInfo&) {
    auto* goal = dynamic_cast<GetStarPfxData*>(data);
    if (!goal) return;
    // A broken flight never reaches its completion, so the star on the bar is left dark.
    if (goal->starOb) goal->starOb->SetActive(false);
    tween_.Kill();
}

void GetStarPfx::OnHide(PfxDataBase*, PfxInfo&) {
    tween_.Kill();
    // Undoes the flight, so that a later show starts again from the parent's origin.
    pfx_->SetLocalPosition({});
}

GoalPfx::Look GoalPfx::LookOf(LevelMode diff) {
    switch (diff) {
        case LevelMode::Hard: return {ResDefine::HardAlmostTextColor, "TextBar1", "MainPanelHardLevel1", "MainPanelHardLevelBg1"};
        case LevelMode::SuperHard:
            return {ResDefine::SuperHardAlmostTextColor, "TextBar2", "MainPanelHardLevel2", "MainPanelHardLevelBg2"};
        default: return {ResDefine::EasyAlmostTextColor, "TextBar0", "MainPanelHardLevel1", "MainPanelHardBg"};
    }
}

void GoalPfx::Dress(const GoalPfxData& goal, const PfxInfo&) {
    Look look = LookOf(goal.Diff);
    text_->Lang(goal.Text);
    text_->SetColor(look.text);
    Resource::ResManager::LoadCommonBgSprite(icon_.Get(), look.bar);
    auto* pages = UI::UIManager::Instance();
    // The launcher's world position is first turned into this node's space: at a local y of -3 the
    // bar is set to -1.66. Without a UI manager or a launcher the bar keeps its height.
    if (auto* launcher = pages ? pages->QueryTransform("GamePlayShootStartPos") : nullptr)
        Utils::TransformExtension::SetPositionY(icon_->GetNode(), GetNode().ToLocal(launcher->Position()).y + GoalAboveLauncher,
                                                true);
    // A text found in no row leaves goal_ with the picture it has.
    for (const auto& picture : GoalPictures) {
        if (goal.Text == picture.text) Resource::ResManager::LoadSpriteFromPool(picture.atlas, goal_.Get(), picture.sprite);
    }
    if (auto* sounds = Sound::SoundManager::Instance()) {
        sounds->PlaySound(goal.Diff == LevelMode::Easy ? SoundIndex::GamePlayStart1 : SoundIndex::GamePlayStart2);
    }
}

void LastMoveWarning::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* moves = dynamic_cast<IntPfxData*>(data);
    text_->Lang(MovesLeftText, moves ? moves->value : 0);
    const auto* board = Play::GridView::Instance();
    if (!board) return;
    float lowestRow = board->GetWorldPosY(GridData::Instance()->CurMinLine);
    // The length of the world x axis is the node's scale, so the gap grows with it: at scale 2 the
    // warning stands 2.8 below the lowest row.
    float below = lowestRow - WarningBelowRow * GetNode().World().xAxis.Length();
    if (below < GetNode().Position().y) Utils::TransformExtension::SetPositionY(GetNode(), below, false);
}

void LastMoveWarning::OnUpdate() {
    const auto* board = GridData::Instance();
    if (board && board->IsGoalClear(GameDataManager::Instance()->GamePlayMode)) GetNode().SetActive(false);
}

void GameAddMovePfx::Dress(const GameAddMovePfxData& moves, const PfxInfo&) {
    for (auto& particles : particles_) particles->SetActive(moves.IsPlayParc);
    trail_->SetActive(moves.IsFly);
    // Trail and welcome words exclude each other: moves that fly show the trail, the others the
    // words.
    welcome_->GetNode().SetActive(!moves.IsFly);
    welcome_->Lang(WelcomeText);
    // The number stops at MostExtraMoves, and the max mark shows from exactly that number on, not
    // only above it.
    numText_->SetText("+" + std::to_string(std::min(moves.AddMoveNum, CommonRewardDefine::MostExtraMoves)));
    max_->SetActive(moves.AddMoveNum >= CommonRewardDefine::MostExtraMoves);
    maxText_->Lang(CommonRewardDefine::MaxText);
    PlayClip();
}

void GetPropsPfx::Dress(const SimpleRewardPfxData& reward, const PfxInfo&) {
    props_->SetProps(reward.RewardId, reward.RewardNum);
    PlayClip();
}

void SimpleGetAwardPfx::Dress(const SimpleGetAwardPfxData& award, const PfxInfo&) {
    Resource::ResManager::LoadSpriteFromPool(award.Atlas, icon_.Get(), award.Image);
    text_->SetText(std::to_string(award.Num));
    PlayClip();
}

}  // namespace View::Effect::Pfx::Actions
