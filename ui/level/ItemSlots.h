#pragma once

#include <string>

#include "play/model/PlayTypes.h"

namespace Engine {
class ClipPlayer;
class Node;
}  // namespace Engine
namespace UI {
class GamePlayUI;
namespace Core {
class PageEvents;
}
namespace Extension {
class ItemToastView;
class LangText;
class PelixSlider;
}  // namespace Extension
}  // namespace UI

namespace UI::GamePlay {

// Bomb and laser beside the launcher: how far each is charged, that it is ready, and
// the taps that arm it or take the bubble back.
class ItemSlots {
public:
    using PanelDataType = Data::Play::Panel::PanelDataType;

    explicit ItemSlots(GamePlayUI& ui);
    void Listen(Core::PageEvents& events);

    void Start();       // a game starts
    void CheckReady();  // what is not full any more does not shine
    void HideReady();
    void Finish() { isGameFinish_ = true; }  // nothing gets ready any more
    void HideTips();

private:
    struct Slot {
        bool isBomb;
        Extension::PelixSlider* bar;
        Extension::LangText* percent;
        Engine::Node* light;
        Engine::Node* ready;
        Engine::ClipPlayer* readyClip;
        Engine::Node* addMark;
        Extension::ItemToastView* tip;
        Engine::ClipPlayer* tipClip;
        int shown = 0;

        int Full() const;
        int Energy() const;
        bool IsReady() const;
    };

    void Take(Slot& slot);
    void Add(Slot& slot, int energy);
    void Shine(Slot& slot);
    void TakeLaser();
    static void ShowCharge(const Slot& slot);
    static void CheckReady(Slot& slot);

    void OnBomb();
    void OnLaser();
    static void ShowTip(Slot& slot);
    static void ShowTipBriefly(Slot& slot);

    Slot bomb_, laser_;
    GamePlayUI& ui_;
    bool isGameFinish_ = false;
};

}  // namespace UI::GamePlay
