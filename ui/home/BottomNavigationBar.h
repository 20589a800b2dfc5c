#pragma once

#include <optional>
#include <set>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvents.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/home/GameNavigationBarDefine.h"
#include "ui/home/TabStrip.h"

namespace UI::GameNavigation {

class BottomNavigationItem;

// The tabs of the home screens. Their pages lie side by side on a strip; one of them is
// open, and a tap on a button or a swipe brings another. The bar makes these pages itself
// and gives them their frames. Blank pages at both ends are what the player sees who pulls
// the strip too far.
//
// A tab's page is a GamePage like others. It says in CanPageOperate when the player must stay.
class BottomNavigationBar : public Engine::Component {
public:
    void Init(std::vector<BottomNavigationItem*> buttons, Engine::UiRect& strip, Engine::Vec2 pageSize);
    Engine::Routine Preload();  // makes the pages, one in each frame

    void Enter(int tab, const PageArgs& args);  // the home screens open
    void Leave();
    bool MoveToIndex(int tab, const PageArgs& args);  // false when it is open already, or there is none
    void UpdateTabs();                                // in every frame of the home screens

    void SetOrder(int order);
    void ShowRedPoint(UIType tab, bool isOn);

    GamePage* CurPage() const;  // none before the pages are made
    int CurIndex() const { return curIndex_; }
    Engine::UiRect* PageRect(int tab) const;

private:
    struct Press {
        Engine::Vec2 finger;  // canvas units
        float stripX = 0;
        double time = 0;
        bool isSwipe = false;
    };

    GamePage* MakePage(UIType type);
    GamePage* PageAt(int place) const;  // -1 and the number of tabs are the blank ones

    bool CanOperate() const;
    void OnTap(int tab);
    void ChooseTab(int tab);  // as the player does
    void UpdateBar(bool isAnimated, int from, int to);
    void ShowOnlyCurrent();

    void FollowFinger(Engine::Vec2 finger);
    void PullStrip(float distance);
    void LetGo(std::optional<Engine::Vec2> finger);  // none when it was lost: the tab stays
    int TargetOf(const Press& press, float distance) const;

    Core::PageEvents events_;
    std::vector<BottomNavigationItem*> buttons_;
    std::vector<GamePage*> pages_;  // with a blank one at each end
    Engine::UiRect* strip_ = nullptr;
    std::optional<TabStrip> shape_;
    Engine::Vec2 pageSize_;
    Engine::Tween moving_;
    std::optional<Press> press_;
    std::set<BottomNavigationForbidReason> forbidden_;
    int curIndex_ = 0;
};

// Lies under the tab pages and takes drags that nothing else wants, so that no button
// below a swiping finger is clicked.
class SwipeArea : public Engine::Component, public Engine::DragHandler {
protected:
    void OnDrag(Engine::PointerEvent&) override {}
};

}  // namespace UI::GameNavigation
