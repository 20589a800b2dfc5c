/*
 * Shows how far the bomb and the laser are charged, announces a full one and passes taps on to
 * LogicManager. Both go through the same Slot code, where isBomb selects the table value and the
 * game data. A slot's shown charge may differ from the game's energy for a while: Add raises it as
 * messages come in, and Take sets it to the real value. While isGameFinish_ is set, Shine turns on
 * the light but gives no sound or ready effect, until Start clears the flag.
 */
#include "ui/level/ItemSlots.h"

#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/locale/LocaleManager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/text/Format.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ItemToastView.h"
#include "ui/framework/widget/PelixSlider.h"

using Config::ConfCommon;
using Data::Play::Game::GameDataManager;
using Data::Unlock::UnlockDataManager;
using Locale::LocaleManager;
using Logic::LogicManager;
using Message::MessageCmd;

namespace UI::GamePlay {
namespace {

constexpr const char* BombNeedsText = "21";
constexpr const char* LaserNeedsText = "17";
constexpr const char* LaserName = "60";
constexpr const char* UnlocksText = "70";
constexpr float LossTime = 0.5f, LossStrength = 12;  // canvas units
constexpr float TipFadeTime = 0.6f;                  // at the end of its clip: a brief tip rests before it

}  // namespace

// A missing table row gives 0, which ShowCharge has to allow for.
int ItemSlots::Slot::Full() const {
    const auto* common = ConfCommon::Get(0);
    return common ? (isBomb ? common->BombCharge : common->RocketCharge) : 0;
}
int ItemSlots::Slot::Energy() const {
    const auto& game = *GameDataManager::Instance();
    return isBomb ? game.BombEnergy : game.LaserEnergy;
}
// Asks the game and not the shown charge, so a slot can be ready before its bar looks full, or the
// other way round.
bool ItemSlots::Slot::IsReady() const {
    const auto& game = *GameDataManager::Instance();
    return isBomb ? game.IsBombEnergyMax() : game.IsLaserEnergyMax();
}

ItemSlots::ItemSlots(GamePlayUI& ui)
    // clang-format off
    : bomb_{true, ui.BombProSlider, ui.BombProText2Text, ui.BombChargeLight2Go, ui.SkillreadyBombGo, ui.SkillreadyBombAnim,
            ui.AddBombGo, ui.GuideToastBomb2ToastView, ui.GuideToastBomb2Anim},
      laser_{false, ui.LaserProSlider, ui.LaserProText2Text, ui.LaserChargeLight2Go, ui.SkillreadyRocketGo, ui.SkillreadyRocketAnim,
             ui.AddRocketGo, ui.GuideToastRocket2ToastView, ui.GuideToastRocket2Anim},
      // clang-format on
      ui_(ui) {
    // The bomb's tip keeps this text for good, while OnLaser writes the laser's anew at each tap.
    bomb_.tip->SetText(Engine::FormatText(LocaleManager::Translate(BombNeedsText), {std::to_string(bomb_.Full())}));
    laser_.tip->SetText(Engine::FormatText(LocaleManager::Translate(LaserNeedsText), {std::to_string(laser_.Full())}));
    HideTips();
    for (Slot* slot : {&bomb_, &laser_}) {
        slot->bar->SetCanDrag(false);
        slot->addMark->SetActive(false);
        ShowCharge(*slot);
    }
}

void ItemSlots::Listen(Core::PageEvents& events) {
    events.Click(ui_.Bomb2Btn, [this] { OnBomb(); });
    events.Click(ui_.Laser2Btn, [this] { OnLaser(); });
    // Cancelling is itself a choice: it selects ordinary bubbles the way a tap selects an item.
    events.Click(ui_.CancelBtn, [] { LogicManager::Instance()->OnClickItem(PanelDataType::Rarara); });

    events.Hear(MessageCmd::PanelViewOnBombEnergyUpdate, [this] { Take(bomb_); });
    events.Hear(MessageCmd::PanelViewOnLaserEnergyUpdate, [this] { TakeLaser(); });
    events.Hear(MessageCmd::PanelViewOnBombEnergyAdd, [this] {
        // Without this check each further unit would run Shine again on a full bar and restart its
        // ready clip.
        if (bomb_.shown < bomb_.Full()) Add(bomb_, 1);
    });
    events.Hear(MessageCmd::PanelViewOnBombEnergyAddMany, [this](int energy) { Add(bomb_, energy); });
    events.Hear(MessageCmd::PanelViewOnLaserEnergyAddMany, [this](int energy) { Add(laser_, energy); });
    events.Hear(MessageCmd::OnLaserEnergyMax, [this] { Shine(laser_); });
    events.Hear(MessageCmd::PanelViewOnBombTip, [this] { ShowTipBriefly(bomb_); });
    events.Hear(MessageCmd::PanelViewOnLaserTip, [this] { ShowTipBriefly(laser_); });
}

// --- The charge

void ItemSlots::Start() {
    isGameFinish_ = false;
    HideTips();
    for (Slot* slot : {&laser_, &bomb_}) {
        Take(*slot);
        // With the light off, the next Shine counts as a new one and may play its sound.
        slot->light->SetActive(false);
    }
}

void ItemSlots::Take(Slot& slot) {
    slot.shown = slot.Energy();
    ShowCharge(slot);
    CheckReady(slot);
}

// A miss empties a laser that was not full yet: the player sees it run out, and hears it.
void ItemSlots::TakeLaser() {
    // Compares the charge shown so far with the game's new energy, so it must be worked out before
    // Take overwrites shown. With a full charge of 20, a drop from 8 to 0 is a loss, but one from
    // 20 to 0 is not.
    bool isLost = laser_.shown > 0 && laser_.shown < laser_.Full() && laser_.Energy() == 0;
    Take(laser_);
    if (!isLost) return;
    // Ends a shake that is still running, so two of them don't act on the icon together.
    Engine::KillTweens(*ui_.LasertIcon2Go, true);
    Engine::Shake(*ui_.LasertIcon2Go, LossTime, LossStrength);
    Sound::PlaySound(Sound::SoundIndex::ElementCloudLambThrow);
}

void ItemSlots::Add(Slot& slot, int energy) {
    // Stops at the full charge: 18 shown plus 5, with 20 as full, gives 20.
    slot.shown = std::min(slot.shown + energy, slot.Full());
    if (slot.shown == slot.Full()) Shine(slot);
    ShowCharge(slot);
}

void ItemSlots::ShowCharge(const Slot& slot) {
    // A full charge of 0 yields an empty bar instead of a division by zero.
    float part = slot.Full() > 0 ? static_cast<float>(slot.shown) / static_cast<float>(slot.Full()) : 0;
    slot.bar->SetProgress(part);
    // The cast cuts the decimals off: 2 of 3 units read 66%, not 67%.
    slot.percent->SetText(std::to_string(static_cast<int>(part * 100)) + "%");
}

void ItemSlots::Shine(Slot& slot) {
    // Must be read before the light goes on in the next line; otherwise the sound would never
    // play.
    bool isNew = !slot.light->IsActive();
    slot.light->SetActive(true);
    if (isGameFinish_) return;
    // A bomb may be used while the last bubbles still fly to it.
    if (isNew && slot.IsReady()) Sound::PlaySound(Sound::SoundIndex::GamePlayItemReady);
    slot.ready->SetActive(true);
    slot.readyClip->Play();
}

void ItemSlots::CheckReady() {
    CheckReady(bomb_);
    CheckReady(laser_);
}

// A slot that is ready loses its add mark and keeps the rest; one that isn't loses its light and
// ready effect. Nothing is switched on here, as that is left to Shine.
void ItemSlots::CheckReady(Slot& slot) {
    if (slot.IsReady()) return slot.addMark->SetActive(false);
    slot.light->SetActive(false);
    slot.ready->SetActive(false);
}

// Leaves the lights alone, so a full slot still looks charged.
void ItemSlots::HideReady() {
    bomb_.ready->SetActive(false);
    laser_.ready->SetActive(false);
}

// --- Taps

void ItemSlots::OnBomb() {
    bomb_.tip->SetVisible(false);
    // A tip follows only if LogicManager answers false and the bomb isn't charged; it also needs
    // BombCanGuide.
    if (LogicManager::Instance()->OnClickItem(PanelDataType::Bomb) || bomb_.IsReady()) return;
    if (UnlockDataManager::Instance()->BombCanGuide()) ShowTip(bomb_);
}

void ItemSlots::OnLaser() {
    laser_.tip->SetVisible(false);
    if (LogicManager::Instance()->OnClickItem(PanelDataType::Laser) || laser_.IsReady()) return;
    // Unlike the bomb, the laser gets a tip either way: how much charge it needs, or its name and
    // the level that unlocks it.
    bool isNew = UnlockDataManager::Instance()->LaserCanGuide();
    std::string text = isNew ? Engine::FormatText(LocaleManager::Translate(LaserNeedsText), {std::to_string(laser_.Full())})
                             : Engine::FormatText(LocaleManager::Translate(UnlocksText),
                                                  {LocaleManager::Translate(LaserName),
                                                   std::to_string(Data::Unlock::UnlockDefine::LaserUnlockLv())});
    laser_.tip->SetText(text);
    ShowTip(laser_);
}

void ItemSlots::HideTips() {
    bomb_.tip->SetVisible(false);
    laser_.tip->SetVisible(false);
}

void ItemSlots::ShowTip(Slot& slot) {
    if (LogicManager::Instance()->IsForbidProps) return;  // the words of a lesson stand there
    slot.tipClip->SetSpeed(1);
    // Hidden first, so that a repeated tap shows the tip afresh.
    slot.tip->SetVisible(false);
    slot.tip->SetVisible(true);
}

void ItemSlots::ShowTipBriefly(Slot& slot) {
    slot.tip->SetVisible(false);
    // For a clip of 3 seconds the second argument is 3 - 0.6 = 2.4, the moment at which the fade
    // begins. This tip doesn't ask IsForbidProps, as ShowTip does.
    slot.tip->SetVisible(true, slot.tipClip->Length() - TipFadeTime);
}

}  // namespace UI::GamePlay
