#pragma once

#include <span>
#include <string>
#include <unordered_map>
#include <unordered_set>

#include "core/utils/ComponentSingleton.h"
#include "ui/framework/AbstractUIManager.h"

namespace UI {

using Core::ForbidInputReason;
using Core::UILayer;
using Core::UIPolicy;
using Core::UIType;

// The game's pages: knows them all, and decides whether they take touches. Input is
// on while it is switched on and nobody gives a reason against it. There is none
// without a window.
class UIManager : public Utils::ComponentSingleton<UIManager, Core::AbstractUIManager> {
public:
    static void Destroy();
    void Release() { ReleaseInternal(); }

    bool CheckPageIsOpening(UIType uiType) const;  // it is open; never makes it
    // A question with two answers, by the keys of their texts. The page stays until an action closes it.
    void ShowTwoCommonMsg(std::string headText, std::string okText, std::string noText, Action okCallback, Action quitCallback);

    void SetInputActive(bool flag) override;
    bool IsInputActive() const { return flag_ && forbidInputReasons_.empty(); }
    // Reasons don't count: one removal takes away what was added twice.
    void AddForbidInputReason(ForbidInputReason reason);
    void RemoveForbidInputReason(ForbidInputReason reason);
    // Takes the reason away later. If that is planned already, the later moment counts,
    // unless the delay comes on top (`add`) or takes its place (`force`).
    void RemoveForbidOperate(ForbidInputReason reason, float delay, bool add = false, bool force = false);
    void ClearForbidInputReason();  // planned removals stay

    void ResizeMatch(bool isLow);  // pages keep their height on a wide screen, their width on a tall one

protected:
    void OnCreate() override;
    void OnUpdate() override;
    Engine::Node* Load(const std::string& path, Engine::Node& parent) override;

private:
    void ApplyInput();

    bool flag_ = true;
    std::unordered_set<ForbidInputReason> forbidInputReasons_;
    std::unordered_map<ForbidInputReason, double> delayRemoveForbid_;  // in game time
};

// Every page of the game that is opened by its id.
std::span<const Core::UIInfo> AllPages();
const Core::UIInfo& PageInfo(UIType page);  // also of the tabs that the navigation bar makes for itself

}  // namespace UI
