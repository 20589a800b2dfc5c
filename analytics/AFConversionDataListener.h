#pragma once

#include <functional>
#include <string>

#include "engine/files/Json.h"

namespace Varnholt::Orvik::Analytics::Runtime {

// What the phone learns of where this install came from. It keeps the last answer and may
// send a new one at any time; the game listens with one pair of actions.
class AFConversionDataListener {
public:
    using Action = std::function<void(const Engine::Json& data)>;
    using FailAction = std::function<void(const std::string& error)>;

    static void Init(const std::string& afData);  // what the phone has kept; may be empty
    // What has arrived before is told at once.
    static void SetListener(Action action, FailAction failAction);
    static const Engine::Json& GetData();  // null before any arrived

private:
    static void SetupAfSuccessData(const std::string& text);
    static void SetupAfFailData(const std::string& text);
    static void Tell();
    static void TellFailure();

    static Engine::Json data_;
    static std::string failData_;
    static Action action_;
    static FailAction failAction_;
};

}  // namespace Varnholt::Orvik::Analytics::Runtime
