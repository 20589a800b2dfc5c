#pragma once

#include <string>
#include <vector>

#include "engine/ui/Selectable.h"

namespace Engine {

class Label;

// One of several texts, chosen from a list that a click opens and closes. The
// list is authored with a single item, which has a label and a button; each
// option shows as a copy of it.
class Dropdown : public Selectable, public PointerClickHandler {
public:
    Signal<int> Changed;

    void SetOptions(std::vector<std::string> options);  // back to the first one, silently
    int Value() const { return value_; }
    void SetValue(int option);
    void SetValueSilently(int option);

    void OnPointerClick(PointerEvent& event) override;

    template <class V>
    void Fields(V& v) {
        Selectable::Fields(v);
        v("caption", caption_);
        v("list", list_);
        v("item", item_);
        v("options", options_);
    }

protected:
    void OnCreate() override;
    void OnDisable() override;

private:
    void Open();
    void Close();
    void ShowCaption();

    Handle<Label> caption_;
    Handle<Node> list_;
    Handle<Node> item_;  // inside the list
    std::vector<std::string> options_;
    std::vector<Handle<Node>> shown_;
    int value_ = 0;
};

}  // namespace Engine
