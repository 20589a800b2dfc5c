/*
 * Sets up the game without a window to look at, for tests of effects. The constructor starts the
 * engine, loads resources and tables, and then creates the managers on a scene with a canvas; the
 * destructor takes down what would otherwise reach into the next test. A test shows an effect,
 * calls Run to let time pass, and looks at the nodes or at Logged, which gathers the lines of the
 * log.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "autoplay/HeadlessGame.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/app/Application.h"
#include "engine/app/StartEngine.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/Canvas.h"
#include "start/GameClasses.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/GamePfxPage.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangContent.h"

// A screen with the two pages of effects, on which time runs as fast as wanted.
class PfxTest : public testing::Test {
protected:
    using InfoRef = ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>;
    using PfxType = View::Effect::Pfx::PfxType;
    using PfxOptions = View::Effect::Pfx::Base::PfxOptions;
    using Node = Engine::Node;
    using Vec3 = Engine::Vec3;
    static constexpr float Frame = 0.02f;

    PfxTest() {
        Engine::StartEngine();
        Engine::SoundDevice::BeSilent();
        Logic::RegisterGameClasses();
        Engine::Files::SetPackageDirectory({});
        Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack"));
        Logic::HeadlessGame::LoadTables();
        Log::D::IsDebug = true;
        logListener_ = Engine::AddLogListener([this](const Engine::LogLine& line) { Logged.push_back(line.text); });

        UI::Extension::LangContent::TranslateEvent.Add(Translate);

        Node* canvas = Node::Create("Canvas");
        canvas->Add<Engine::Canvas>();
        canvas->Add<Engine::CanvasScaler>();
        services = Node::Create("Services");
        Delay::DelayViewManager::Create(*services);
        Sound::SoundManager::Create(*services);
        Logic::VibrateManager::Create();
        UI::UIManager::Create(*services);
        View::Effect::Pfx::PfxManager::Create(*services);
        // Goes through PfxManager::Instance, so it has to follow Create.
        Effects().CreateUi();
        Logic::FlyPfx::FlyPfxManager::Create();
        // One frame, so that the new components have started before the test begins.
        Engine::Application::Step(Frame);
    }
    ~PfxTest() override {
        UI::Extension::LangContent::TranslateEvent.Remove(Translate);
        Logic::FlyPfx::FlyPfxManager::Destroy();
        Logic::VibrateManager::Destroy();
        // The listener writes into Logged and must go before that member does. Lines logged while
        // the application closes are therefore not kept.
        Engine::RemoveLogListener(logListener_);
        Log::D::IsDebug = false;
        Engine::Application::Close();
        // Runs after the destructors of derived fixtures, and drops the handlers that they and
        // their tests have added.
        Message::Messager::Clear();
    }

    static View::Effect::Pfx::PfxManager& Effects() { return *View::Effect::Pfx::PfxManager::Instance(); }
    static InfoRef Show(PfxType kind, const PfxOptions& options = {}, Vec3 place = {}) {
        InfoRef info = View::Effect::Pfx::Base::PfxInfoFactory::Pop(kind, place, options);
        Effects().ShowEffect(info);
        return info;
    }
    static void Run(float seconds) {
        // Half a frame is taken off so that rounding in the sum cannot add a step: 0.14 s makes 7
        // steps of 0.02 s. A time of half a frame or less makes none.
        for (float time = 0; time < seconds - Frame / 2; time += Frame) Engine::Application::Step(Frame);
    }

    Node* services;
    std::vector<std::string> Logged;

private:
    // Shows the key in the text, so a test can tell which one was asked for: "867" becomes "text
    // 867". Being a named function, it can be removed again from the event.
    static std::string Translate(std::string_view key) { return "text " + std::string(key); }

    int logListener_;
};

// Compares x and y to within 0.01 and leaves z out.
MATCHER_P2(IsAt, x, y, "") { return std::abs(arg.x - x) < 0.01f && std::abs(arg.y - y) < 0.01f; }
