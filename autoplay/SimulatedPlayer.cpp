/*
 * Chooses and fires shots by trying aims on the board. Each turn LookAround traces aims from one
 * side to the other and merges neighbours with the same target into aims_; ChooseFor, ChooseBomb
 * and ChooseLaser judge these with sight_, and Shoot adds the slip of the hand. All chance comes
 * from random_, so the number and order of the draws decide how a seed plays out.
 */
#include "autoplay/SimulatedPlayer.h"

#include <cmath>
#include <numbers>

#include "core/config/CommonTable.h"
#include "play/flow/AimRange.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"

namespace Logic {

using Data::Play::ElementType;
using Data::Play::Element::ElementData;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using Data::Play::Panel::PanelDataType;
using Play::AimRange;
using Play::BoardPlace;
using Play::ShotTracer;
using Utils::Hex;

namespace {

constexpr float LowestAim = 12.5f, HighestAim = 180 - LowestAim;  // degrees

// Bombs and lasers are kept for something better than a usual match.
constexpr float ItemPatience = 5;
// The other bullet must be better by this, or nobody bothers to swap.
constexpr float SwapPatience = 0.3f;

// A touch at the distance HalfWidth from the launcher: 90 degrees is straight up, smaller angles
// lean to the right.
Engine::Vec2 TouchAt(float degrees) {
    float angle = degrees * std::numbers::pi_v<float> / 180;
    return Engine::Vec2{std::cos(angle), std::sin(angle)} * AimRange::HalfWidth;
}

}  // namespace

// Even the beginner has been through the tutorials, and now and then remembers one.
const SimulatedPlayer::Skill SimulatedPlayer::Beginner{.Aims = 30, .Bounces = 1, .Slip = 2, .Mood = 0.6f, .Attention = 0.25f};
const SimulatedPlayer::Skill SimulatedPlayer::Average{.Aims = 50, .Bounces = 1, .Slip = 1, .Mood = 0.3f, .Attention = 0.65f};
const SimulatedPlayer::Skill SimulatedPlayer::Expert{.Aims = 250, .Bounces = 3, .Slip = 0.2f, .Mood = 0, .Attention = 1};
const SimulatedPlayer::Skill SimulatedPlayer::Spoiler{
    .Aims = 250, .Bounces = 3, .Slip = 0.2f, .Mood = 0, .Attention = 1, .Spoils = true};

// Ties keep the earlier one; without any aim a Choice stays at 90 degrees with worth -1.
void SimulatedPlayer::Choice::Consider(float otherAngle, float otherWorth) {
    if (otherWorth > worth) *this = {otherAngle, otherWorth};
}

bool SimulatedPlayer::IsLostAim(std::string_view logged) {
    return logged.ends_with("异常射线,回放期间无视") || logged.ends_with("too much point");
}

void SimulatedPlayer::Play() {
    while (hands_.IsWaiting()) TakeTurn();
}

void SimulatedPlayer::TakeTurn() {
    const PanelData& launcher = *PanelData::Instance();
    sight_.Look();
    LookAround(Remembers() ? skill_.Bounces : 0);
    BoardSight::Foresight foresight{.Falls = Remembers(), .Effects = Remembers()};
    Choice choice = ChooseFor(*launcher.GetUseRarara(), foresight);
    // A spoiler fires the bullet it has, without items or a swap.
    if (skill_.Spoils) return Shoot(choice.angle);

    auto prefers = [&](const std::optional<Choice>& other, float patience) {
        return other && other->worth > choice.worth + patience;
    };
    if (Remembers()) {
        // The item is asked for only when it beats the bullet by more than 5. If the hands refuse
        // it, the turn goes on with laser, swap or bullet.
        if (auto bomb = ChooseBomb(); prefers(bomb, ItemPatience) && hands_.ChooseItem(PanelDataType::Bomb))
            return Shoot(bomb->angle);
        if (auto laser = ChooseLaser(); prefers(laser, ItemPatience) && hands_.ChooseItem(PanelDataType::Laser))
            return Shoot(laser->angle);
    }
    // Who finds nothing to pop thinks twice.
    const ElementData* next = launcher.GetPreRarara();
    // With nothing worth 1 there is a second draw: at an Attention of 0.25 the chance rises from
    // 25 to about 44 percent.
    if (next && (Remembers() || (choice.worth < 1 && Remembers()))) {
        Choice other = ChooseFor(*next, foresight);
        if (prefers(other, SwapPatience) && hands_.Switch()) choice = other;
    }
    Shoot(choice.angle);
}

// Draws 0 to 99: at 0.25 the numbers 0 to 24 say yes, at 1 all do.
bool SimulatedPlayer::Remembers() { return static_cast<float>(random_() % 100) < skill_.Attention * 100; }

void SimulatedPlayer::LookAround(int mostBounces) {
    aims_.clear();
    Engine::Vec3 launcher = BoardPlace::Launcher();
    float step = (HighestAim - LowestAim) / static_cast<float>(skill_.Aims);
    bool isSame = false;  // as the aim before
    // For 50 aims a step is 155 / 50 = 3.1 degrees. The start is drawn within the first step, so
    // turns don't all try the same angles.
    for (float angle = LowestAim + step * (Draw() + 1) / 2; angle < HighestAim; angle += step) {
        ShotTracer::Trace(launcher, launcher + TouchAt(angle), path_, true, true);
        // The first and the last point of the path are no bounces.
        int bounces = static_cast<int>(path_.BallPoints.size()) - 2;
        if (!path_.Target || bounces > mostBounces) {
            // A skipped aim parts its neighbours, so two gaps onto one cell stay two aims.
            isSame = false;
            continue;
        }
        if (isSame && aims_.back().target == *path_.Target) {
            // Keeps angle in the middle: 40 and 43.1 make 41.55 with a width of 6.2.
            aims_.back().angle += step / 2;
            aims_.back().width += step;
        } else {
            aims_.push_back({angle, step, *path_.Target});
        }
        isSame = true;
    }
}

SimulatedPlayer::Choice SimulatedPlayer::ChooseFor(const ElementData& bullet, BoardSight::Foresight foresight) {
    Choice choice;
    for (const Aim& aim : aims_) {
        float worth = 0;
        switch (bullet.GetElementType()) {
            case ElementType::Color: worth = sight_.Judge(aim.target, bullet.Color, foresight); break;
            case ElementType::BulletLaserBomb: {
                std::vector<Hex> row;
                for (int x = 0; x < GridData::Instance()->XSpan; ++x) row.push_back(Hex::VecToHex(x, aim.target.Z));
                worth = sight_.JudgeBlast(row);
                break;
            }
            default: worth = sight_.JudgeBlast(aim.target.GetRange(1, false, false)); break;
        }
        // Turns the order round: 0 becomes 1, 3 becomes 0.25.
        if (skill_.Spoils) worth = 1 / (1 + worth);
        // A narrow gap is worth less to a shaky hand.
        float sureness = std::min(1.0f, aim.width / (2 * skill_.Slip));
        // With a Mood of 0.3 the worth shifts by up to 30 percent either way.
        choice.Consider(aim.angle, worth * sureness * (1 + skill_.Mood * Draw()));
    }
    return choice;
}

std::optional<SimulatedPlayer::Choice> SimulatedPlayer::ChooseBomb() const {
    const auto& game = *GameDataManager::Instance();
    if (game.BombLock || !game.IsBombEnergyMax()) return std::nullopt;
    Choice choice;
    int range = Config::ConfCommon::Get(0)->BombRange;
    for (const Aim& aim : aims_) choice.Consider(aim.angle, sight_.JudgeBlast(aim.target.GetRange(range, false, false)));
    return choice;
}

std::optional<SimulatedPlayer::Choice> SimulatedPlayer::ChooseLaser() const {
    const auto& game = *GameDataManager::Instance();
    if (game.LaserLock || !game.IsLaserEnergyMax()) return std::nullopt;
    Choice choice;
    for (const Aim& aim : aims_) {
        choice.Consider(aim.angle, sight_.JudgeBlast(ShotTracer::GetTargetCellForLaser(TouchAt(aim.angle), {})));
    }
    return choice;
}

void SimulatedPlayer::Shoot(float angle) {
    // A Slip of 1 misses by 2 degrees at most, and mostly by far less.
    float slipped = std::clamp(angle + Draw() * 2 * skill_.Slip, LowestAim, HighestAim);
    if (!hands_.Shoot(TouchAt(slipped))) throw std::runtime_error("a shot was refused");
}

// The mean of three even draws between -1 and 1, which makes the ends rare.
float SimulatedPlayer::Draw() {
    float sum = 0;
    for (int i = 0; i < 3; ++i) sum += static_cast<float>(random_() % 2001) / 1000 - 1;
    return sum / 3;
}

}  // namespace Logic
