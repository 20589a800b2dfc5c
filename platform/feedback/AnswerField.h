#pragma once

#include <string>

#include "ui/framework/PageEvents.h"
#include "ui/framework/widget/WritingCard.h"

namespace Engine {
class Node;
}

namespace UI {

namespace Extension {
class StateInputField;
}

// Where the player writes to us: its page rises above the keyboard meanwhile, and can be sent
// off as soon as there is more than blanks.
class AnswerField {
public:
    void Open(Extension::StateInputField& field, Engine::Button& submit, Engine::Node& panel);  // empty, and ready to write
    void Listen(Core::PageEvents& events);
    const std::string& Text() const { return text_; }

private:
    void Change(const std::string& text);

    Extension::StateInputField* field_ = nullptr;
    Engine::Button* submit_ = nullptr;
    Engine::Node* panel_ = nullptr;
    std::string text_;
    Extension::WritingCard card_;
};

}  // namespace UI
