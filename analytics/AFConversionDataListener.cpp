/*
 * Keeps the phone's latest conversion answer and latest failure text in static state and hands
 * them to one pair of actions. Init subscribes to the phone's messages and feeds in the text that
 * was kept; a good answer is parsed, stored and told. SetListener replays what is stored, so Init
 * and SetListener may come in either order.
 */
#include "analytics/AFConversionDataListener.h"

#include <utility>

#include "device/Listener.h"
#include "engine/base/Log.h"

namespace Varnholt::Orvik::Analytics::Runtime {

Engine::Json AFConversionDataListener::data_;
std::string AFConversionDataListener::failData_;
AFConversionDataListener::Action AFConversionDataListener::action_;
AFConversionDataListener::FailAction AFConversionDataListener::failAction_;

void AFConversionDataListener::Init(const std::string& afData) {
    static Engine::Handle<Device::Listener> receiver;
    // The handle is static, so a second Init keeps the first subscription and only feeds in its
    // text.
    if (!receiver) {
        receiver = &Device::Listener::Create("AnalyticsOrvikHelper")
                        .On("OnAppsflyerConversionDataSucceed", SetupAfSuccessData)
                        .On("OnAppsflyerConversionDataFail", SetupAfFailData);
    }
    SetupAfSuccessData(afData);
}

void AFConversionDataListener::SetupAfSuccessData(const std::string& text) {
    if (text.empty()) return;
    try {
        Engine::Json data = Engine::Json::Parse(text);
        // Shares the catch below with parse errors. data_ is assigned only after this check, so a
        // bad text leaves the earlier answer in place.
        if (!data.Is<Engine::Json::Members>()) throw Engine::JsonError("conversion data is no object");
        data_ = std::move(data);
    } catch (const Engine::JsonError& error) {
        Engine::LogError("[AFConversionDataListener] {}", error.what());
        return;
    }
    Tell();
}

void AFConversionDataListener::SetupAfFailData(const std::string& text) {
    failData_ = text;
    TellFailure();
}

void AFConversionDataListener::SetListener(Action action, FailAction failAction) {
    action_ = std::move(action);
    failAction_ = std::move(failAction);
    // As gives null unless data_ holds an object, so neither a null value nor an empty object is
    // replayed.
    const auto* members = data_.As<Engine::Json::Members>();
    if (members && !members->empty()) Tell();
    if (!failData_.empty()) TellFailure();
}

const Engine::Json& AFConversionDataListener::GetData() { return data_; }

// A listener that fails must not lose the phone's message.
void AFConversionDataListener::Tell() {
    try {
        if (action_) action_(data_);
    } catch (const std::exception& error) {
        Engine::LogError("[AFConversionDataListener] {}", error.what());
    }
}

void AFConversionDataListener::TellFailure() {
    try {
        if (failAction_) failAction_(failData_);
    } catch (const std::exception& error) {
        Engine::LogError("[AFConversionDataListener] {}", error.what());
    }
}

}  // namespace Varnholt::Orvik::Analytics::Runtime
