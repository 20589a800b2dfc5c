#pragma once

#include <gmock/gmock.h>

#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Template.h"
#include "start/GameClasses.h"
#include "tests/ui/UiTest.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/UIManager.h"

// The page manager of the game on a screen with a finger, with the real templates. Steps
// take a sixtieth of a second.
class PagesTest : public UiTest {
protected:
    PagesTest() {
        Logic::RegisterGameClasses();
        EXPECT_TRUE(Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack")));
        Log::D::IsDebug = true;
        listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) { lines_.push_back(line.text); });
    }
    ~PagesTest() override {
        Engine::RemoveLogListener(listener_);
        Log::D::IsDebug = false;
        Message::Messager::Clear();
        Engine::Scene::Clear();
        Engine::Resources::Close();
    }

    static UI::UIManager& Pages() {
        if (!UI::UIManager::Instance()) UI::UIManager::Create(*Engine::Node::Create("Services"));
        return *UI::UIManager::Instance();
    }
    static void Wait(float seconds) {
        constexpr float Frame = 1.0f / 60;
        for (float left = seconds; left > Frame / 2; left -= Frame) Engine::Application::Step(Frame);
    }
    // A node as a template describes it, on the canvas.
    Engine::Node* FromXml(std::string_view xml) {
        return Engine::Template::Read({"Test.xml", std::as_bytes(std::span(xml)), nullptr, {}})->Make(canvas);
    }
    std::vector<std::string> TakeLines() { return std::exchange(lines_, {}); }

private:
    std::vector<std::string> lines_;
    int listener_;
};
