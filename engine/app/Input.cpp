/*
 * Keeps one frame of input that all the readers here share. Update replaces it whole, with an
 * empty one when there is no source, and TakeKeys empties it early except for the pointer.
 */
#include "engine/app/Input.h"

#include <algorithm>
#include <iterator>

#include "engine/app/Application.h"

namespace Engine {
namespace {

// In the order of Key, as the index is the value; the assert checks only the count.
constexpr std::string_view KeyNames[] = {"back", "k", "f1", "enter", "backspace", "delete", "left", "right", "home", "end"};
static_assert(std::size(KeyNames) == static_cast<std::size_t>(Key::Count));

std::unique_ptr<InputSource> source;
InputFrame frame;

}  // namespace

Key KeyByName(std::string_view name) {
    // An unknown name ends at index 10, which is Key::Count.
    return static_cast<Key>(std::find(std::begin(KeyNames), std::end(KeyNames), name) - KeyNames);
}

const Pointer& Input::GetPointer() { return frame.pointer; }
bool Input::WentDown(Key key) { return frame.keys[static_cast<int>(key)]; }

InputFrame Input::TakeKeys() {
    InputFrame taken = std::exchange(frame, {});
    frame.pointer = taken.pointer;
    return taken;
}

void Input::SetSource(std::unique_ptr<InputSource> from) { source = std::move(from); }
InputSource* Input::Source() { return source.get(); }
void Input::JoinFrame() { Application::AddToFrame(FramePlace::Input, Update); }
void Input::Update() { frame = source ? source->Read() : InputFrame{}; }

}  // namespace Engine
