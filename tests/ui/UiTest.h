/*
 * Gives UI tests a running engine with a scripted finger in place of real input. The helpers put
 * touches, wheel turns, letters and keys into the Finger, then step the application once so that
 * the frame sees them through Read. Press, Move and Wheel share the path through Move, which turns
 * canvas units into screen pixels. Widgets are to be built below the canvas node before a helper
 * is called, since a helper has run its frame by the time it returns.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/app/Input.h"
#include "engine/app/StartEngine.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"

// A screen of 1080 x 1920 with one canvas, and a finger to touch it with. Places
// are canvas units from the middle of the screen.
class UiTest : public testing::Test {
protected:
    UiTest() {
        Engine::StartEngine();
        auto finger = std::make_unique<Finger>();
        finger_ = finger.get();
        // The input takes ownership here, so finger_ is only a borrowed pointer and is valid no
        // longer than this source stays set.
        Engine::Input::SetSource(std::move(finger));
        Engine::Node::Create("Camera")->Add<Engine::Camera>();
        Engine::Node::Create("Events")->Add<Engine::EventSystem>();
        canvas = Engine::Node::Create("Canvas");
        canvas->Add<Engine::Canvas>();
        canvas->Add<Engine::CanvasScaler>();
        canvas->Add<Engine::Raycaster>();
    }
    ~UiTest() override {
        Engine::Application::Close();
        Engine::Input::SetSource(nullptr);
    }

    static Engine::Node* Box(Engine::Node* parent, Engine::Vec2 position, Engine::Vec2 size) {
        Engine::Node* node = Engine::Node::Create("Box", parent);
        node->MakeRect().SetAnchoredPosition(position);
        node->Rect()->SetSizeDelta(size);
        return node;
    }
    // A box that catches touches.
    static Engine::Node* Card(Engine::Node* parent, Engine::Vec2 position = {}, Engine::Vec2 size = {200, 100}) {
        Engine::Node* node = Box(parent, position, size);
        node->Add<Engine::HitArea>();
        return node;
    }

    void Press(Engine::Vec2 at) {
        // Down is set before Move because Move is what runs the frame. Read clears it again, while
        // held lasts until Release or Lose.
        finger_->next.down = finger_->next.held = true;
        Move(at);
    }
    void Move(Engine::Vec2 to) {
        // Half of 1080 x 1920 is added, so a touch at {0, 0} arrives as pixel {540, 960}.
        finger_->next.position = to + Engine::Vec2{540, 960};
        Engine::Application::Step();
    }
    void Release() {
        finger_->next.up = true;
        finger_->next.held = false;
        Engine::Application::Step();
    }
    // The window loses the focus, or the phone takes the finger away.
    void Lose() {
        // Unlike Release, this leaves up unset: the finger is simply no longer held.
        finger_->next.held = false;
        Engine::Application::Step();
    }
    void Wheel(Engine::Vec2 at, float notches) {
        finger_->next.wheel = notches;
        Move(at);
    }
    void Tap(Engine::Vec2 at) {
        Press(at);
        Release();
    }
    void Type(std::string_view text, std::initializer_list<Engine::Key> keys = {}) {
        finger_->text = text;
        for (Engine::Key key : keys) finger_->keys.push_back(key);
        Engine::Application::Step();
    }

    Engine::Node* canvas;

private:
    struct Finger : Engine::InputSource {
        Engine::Pointer next;
        std::string text;
        std::vector<Engine::Key> keys;

        Engine::InputFrame Read() override {
            Engine::InputFrame frame;
            frame.pointer = next;
            // The frame has its copy by now, so down, up and wheel last for one frame. Position
            // and held stay as they are for the next one.
            next.down = next.up = false;
            next.wheel = 0;
            frame.text = std::exchange(text, {});
            for (Engine::Key key : std::exchange(keys, {})) frame.keys[static_cast<int>(key)] = true;
            return frame;
        }
    };
    Finger* finger_;
};
