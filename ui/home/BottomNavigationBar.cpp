/*
 * Holds the main pages side by side on one strip and moves the strip to bring a page into view.
 * Init and Preload come first, then Enter opens a tab without motion, and MoveToIndex goes from
 * one open page to another. Taps and swipes both end in ChooseTab, which asks for a tab through
 * OpenTab and pulls the strip back if curIndex_ has not changed. The state shared by all this is
 * curIndex_, the press in progress, the running move and the set of reasons that forbid
 * navigation.
 */
#include "ui/home/BottomNavigationBar.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/app/Input.h"
#include "engine/base/Guard.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/time/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/UiRect.h"
#include "guide/GuideManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/BottomNavigationItem.h"
#include "ui/home/TabActions.h"

using Engine::Vec2;
using Message::MessageCmd;
using Message::Messager;

namespace UI::GameNavigation {
namespace {

using Define = GameNavigationBarDefine;

constexpr int TabCount = std::size(Define::UIList);
// Looked up in the list, so the map may change its place there.
constexpr int MapTab = static_cast<int>(std::ranges::find(Define::UIList, UIType::GameLevel) - std::begin(Define::UIList));
constexpr int BehindTabs = 3;  // the order of tab pages over the map, which is the lowest

// A lost page leaves its tab blank; the others keep their places.
const Core::UIInfo& FindPage(UIType type) {
    const Core::UIInfo& page = PageInfo(type);
    return Engine::FindClass(page.PageType) ? page : PageInfo(UIType::EmptyMainBar);
}

}  // namespace

// --- The pages

void BottomNavigationBar::Init(std::vector<BottomNavigationItem*> buttons, Engine::UiRect& strip, Vec2 pageSize) {
    buttons_ = std::move(buttons);
    for (int tab = 0; tab < TabCount; ++tab) buttons_[static_cast<std::size_t>(tab)]->Init([this, tab] { OnTap(tab); });
    strip_ = &strip;
    pageSize_ = pageSize;
    strip.SetSizeDelta({pageSize.x * Define::WidthScale, pageSize.y});  // what a page fills while it is made
    shape_.emplace(TabCount, pageSize.x, strip.GetNode().LocalPosition().x);
    curIndex_ = MapTab;

    using Reason = BottomNavigationForbidReason;
    events_.Hear(MessageCmd::AddForbidNavigationReason, [this](Reason reason) { forbidden_.insert(reason); });
    events_.Hear(MessageCmd::RemoveForbidNavigationReason, [this](Reason reason) { forbidden_.erase(reason); });
}

Engine::Routine BottomNavigationBar::Preload() {
    // A blank page stands at either end, for the strip to show when it is pulled past the first or
    // last tab. That is why pages_ is one ahead of the tab numbers.
    pages_.push_back(MakePage(UIType::EmptyMainBar));
    // Pages are made in separate frames, which spreads the cost of loading them.
    co_await Engine::NextFrame();
    for (UIType type : Define::UIList) {
        GamePage* page = MakePage(type);
        pages_.push_back(page);
        co_await Engine::NextFrame();
        // The other tabs are seen beside the map, or on the way to a third, before they are opened.
        if (type != UIType::GameLevel && page->PrePrepare()) co_await Engine::NextFrame();
    }
    pages_.push_back(MakePage(UIType::EmptyMainBar));
    co_await Engine::NextFrame();
}

GamePage* BottomNavigationBar::MakePage(UIType type) {
    const Core::UIInfo& made = FindPage(type);
    Engine::Node* node = Resource::ResManager::Load<Engine::Node>(made.Template(), &strip_->GetNode());
    auto* page = dynamic_cast<GamePage*>(node->Add(*Engine::FindClass(made.PageType)));
    page->OnCreate(*UIManager::Instance(), type);

    float width = pageSize_.x * Define::WidthScale;
    Engine::UiRect& rect = *node->Rect();
    rect.SetAnchors({0, 0.5f});
    rect.SetSizeDelta({width, pageSize_.y});
    // Counts the pages made so far, so a page must be made before it is added to pages_. The
    // centres lie at 0.5, 1.5, 2.5 widths and so on from the left end.
    rect.SetAnchoredPosition({width * (static_cast<float>(pages_.size()) + 0.5f), 0});
    page->SizeContentForNavigation(pageSize_.x, pageSize_.y);
    return page;
}

GamePage* BottomNavigationBar::PageAt(int place) const {
    // Tab 0 is at index 1, and place -1 is the blank page before it. Places beyond the blank
    // pages, or not made yet, give null.
    bool isThere = place >= -1 && place + 1 < static_cast<int>(pages_.size());
    return isThere ? pages_[static_cast<std::size_t>(place + 1)] : nullptr;
}

GamePage* BottomNavigationBar::CurPage() const { return PageAt(curIndex_); }

Engine::UiRect* BottomNavigationBar::PageRect(int tab) const { return PageAt(tab)->GetNode().Rect(); }

void BottomNavigationBar::SetOrder(int order) {
    for (GamePage* page : pages_) page->SetOrder(page->UIType == UIType::GameLevel ? order : order + BehindTabs);
}

void BottomNavigationBar::ShowRedPoint(UIType tab, bool isOn) {
    // The tab must be in UIList, as its place there is the index of its button.
    buttons_[static_cast<std::size_t>(std::ranges::find(Define::UIList, tab) - std::begin(Define::UIList))]->SetRedPoint(isOn);
}

// --- From tab to tab

void BottomNavigationBar::Enter(int tab, const PageArgs& args) {
    if (tab < 0 || tab >= TabCount || pages_.empty()) return;
    // Nothing from an earlier stay may reach into this one: neither a move, nor a press, nor a
    // reason against navigation.
    moving_.Kill();
    press_.reset();
    forbidden_.clear();
    curIndex_ = tab;
    try {
        CurPage()->OnOpen(args);
    } catch (...) {
        // A page that fails to open gives way to the map. If the map itself fails, trying it again
        // would never end.
        if (tab == MapTab) throw;
        return Enter(MapTab, {});  // the page has said why
    }
    UpdateBar(false, tab, tab);
}

void BottomNavigationBar::Leave() {
    if (GamePage* page = CurPage()) page->OnClose(nullptr);
    moving_.Kill();
    // Those who heard that a drag began must also hear that it is over, though the finger may
    // still be down.
    if (std::exchange(press_, std::nullopt)) Messager::Dispatch(MessageCmd::ExitNavigationDrag);
    for (GamePage* page : pages_) page->SetVisible(false);
}

bool BottomNavigationBar::MoveToIndex(int tab, const PageArgs& args) {
    if (tab < 0 || tab >= TabCount || tab == curIndex_ || pages_.empty()) return false;
    forbidden_.clear();
    GamePage* left = CurPage();
    // Changed before the page opens, so that CurPage is already the new one while OnOpen runs.
    int from = std::exchange(curIndex_, tab);
    try {
        CurPage()->OnOpen(args);
    } catch (...) {
        curIndex_ = from;  // the player stays where the other page is still open
        throw;
    }
    // The old page closes after the new one has opened, so a failure above leaves it untouched.
    left->OnClose(nullptr);
    UpdateBar(true, from, tab);
    press_.reset();
    return true;
}

void BottomNavigationBar::UpdateBar(bool isAnimated, int from, int to) {
    moving_.Kill();
    float x = shape_->RestPosition(to);
    if (isAnimated) {
        // The strip passes over the pages in between: from tab 0 to tab 3, pages 1 and 2 must be
        // seen too. They are hidden again when the move ends.
        for (int place = std::min(from, to); place <= std::max(from, to); ++place) PageAt(place)->SetVisible(true);
        moving_ = MoveLocalXTo(strip_->GetNode(), x, Define::MovePageTime).OnComplete([this] { ShowOnlyCurrent(); });
    } else {
        strip_->GetNode().SetLocalPosition({x, strip_->GetNode().LocalPosition().y, 0});
        ShowOnlyCurrent();
    }
    for (int tab = 0; tab < TabCount; ++tab) {
        BottomNavigationItem& button = *buttons_[static_cast<std::size_t>(tab)];
        // A strip that just returns to the same tab does not make its button rise anew.
        if (tab == to) button.Rise(isAnimated && from != to);
        else button.Sink();
    }
}

void BottomNavigationBar::ShowOnlyCurrent() {
    for (GamePage* page : pages_) page->SetVisible(page == CurPage());
}

// --- The player's taps

bool BottomNavigationBar::CanOperate() const {
    auto* guide = Logic::Guide::GuideManager::Instance();
    GamePage* page = CurPage();
    // All must agree: the page, the reasons collected from messages, the guide if there is one,
    // and the input of the UI manager.
    return page && page->CanPageOperate() && forbidden_.empty() && (!guide || guide->CanOperate()) &&
           UIManager::Instance()->IsInputActive();
}

void BottomNavigationBar::OnTap(int tab) {
    if (!CanOperate() || tab == curIndex_) return;
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonClick);
    ChooseTab(tab);
}

void BottomNavigationBar::ChooseTab(int tab) {
    // Compared afterwards, because OpenTab may leave the player on the same tab.
    int before = curIndex_;
    Engine::Guarded("OpenTab", [=] { OpenTab(Define::UIList[tab], Define::UIList[before]); });
    if (curIndex_ == before) UpdateBar(true, before, before);  // the strip goes back to its rest
}

// --- ... and swipes

void BottomNavigationBar::UpdateTabs() {
    const Engine::Pointer& pointer = Engine::Input::GetPointer();
    Vec2 finger = Engine::EventSystem::ToLocal(*UIManager::Instance()->Root(), pointer.position).value_or(Vec2{});
    // Remembers where finger and strip were, and when, since a swipe is measured from there.
    if (pointer.down && CanOperate()) press_ = {finger, strip_->GetNode().LocalPosition().x, Engine::Clock::RealTime()};
    if (pointer.held && press_ && CanOperate()) FollowFinger(finger);
    // A press whose pointer is no longer held, without a release seen, ends without a finger and
    // so stays on the current tab.
    if (pointer.up) LetGo(finger);
    else if (press_ && !pointer.held) LetGo(std::nullopt);
    if (GamePage* page = CurPage()) Engine::Guarded("OnUpdate", [page] { page->OnUpdate(); });
}

void BottomNavigationBar::FollowFinger(Vec2 finger) {
    Vec2 moved = finger - press_->finger;
    float across = std::abs(moved.x), along = std::abs(moved.y);
    if (press_->isSwipe) return PullStrip(moved.x);
    // No direction can be told yet, as with a finger that has not moved; a later frame decides.
    if (across == along) return;
    // The angle is measured from the horizontal: 30 across and 10 along make about 18 degrees. Too
    // steep a movement drops the press, and the rest of it cannot become a swipe. Once a swipe has
    // begun, the angle is not looked at again.
    if (std::atan2(along, across) * 180 / std::numbers::pi_v<float> >= Define::LimitAngle) return press_.reset();
    press_->isSwipe = true;
    Messager::Dispatch(MessageCmd::EnterNavigationDrag);
}

// The finger may catch the strip anywhere on its way: shown is what lies in sight.
void BottomNavigationBar::PullStrip(float distance) {
    moving_.Kill();
    Engine::Node& strip = strip_->GetNode();
    // Measured from the strip's place at the press and not from the last frame, so small steps do
    // not add up to an error.
    float x = shape_->Follow(press_->stripX + distance);
    strip.SetLocalPosition({x, strip.LocalPosition().y, 0});
    // Includes the blank pages at both ends. At place 1.3 the pages 1 and 2 lie in sight, and the
    // current one stays visible wherever the strip is.
    for (int place = -1; place <= TabCount; ++place)
        PageAt(place)->SetVisible(place == curIndex_ || std::abs(static_cast<float>(place) - shape_->PlaceAt(x)) < 1);
}

void BottomNavigationBar::LetGo(std::optional<Vec2> finger) {
    // Taken out first, since changing the tab clears press_ while its values are still needed
    // here.
    std::optional<Press> press = std::exchange(press_, std::nullopt);
    if (press && press->isSwipe) ChooseTab(finger && CanOperate() ? TargetOf(*press, finger->x - press->finger.x) : curIndex_);
    // Goes out after a plain tap as well, so listeners must bear it without a drag begun before.
    Messager::Dispatch(MessageCmd::ExitNavigationDrag);
}

int BottomNavigationBar::TargetOf(const Press& press, float distance) const {
    // A quick and long enough swipe goes one tab on, however little of the next page is in sight:
    // a finger moving right leads to the tab on the left. Slower ones settle on the nearest tab.
    bool isFling = Engine::Clock::RealTime() - press.time < Define::LimitTime && std::abs(distance) >= Define::LimitDistance;
    int tab = isFling ? curIndex_ + (distance > 0 ? -1 : 1) : shape_->NearestTab(strip_->GetNode().LocalPosition().x);
    // A fling to the right on tab 0 would give -1 and stays on 0.
    return std::clamp(tab, 0, TabCount - 1);
}

}  // namespace UI::GameNavigation
