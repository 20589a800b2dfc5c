#pragma once

namespace Engine {
class UiRect;
}

namespace UI::Core {

enum class UIPolicy { None, Default, Queue };  // refused; at once; when the queued page before it has closed

// Which pages stand in front of which. The value is the sorting order of the layer and of its lowest page.
enum class UILayer {
    // clang-format off
    Background = 0, Play = 200, Word = 201, PlayPanel = 280, PlayEffect = 295, Panel = 300, Dialog = 400,
    DialogSp = 450, Effect = 500, DialogHigh = 600, Tutor = 700, Overlay = 800
    // clang-format on
};

enum class PopupType { None, Up, Down, Scale, OldScale };  // how a page comes and goes

// Why no page takes a touch. Below these stand the ids of pages, for as long as they move.
enum class ForbidInputReason { Normal = 1000, ButtonScale, GuideDelay, FindMoreCard, DcStampCoin };

struct UIDefine {
    static void NormalizeTransform(Engine::UiRect& rect);  // fills its parent
};

}  // namespace UI::Core
