#include "platform/account/HttpClient.h"

#include <utility>

#include "core/log/Log.h"
#include "core/utils/ServiceSettings.h"
#include "engine/net/Http.h"

namespace Platform::Auth::Https {
namespace {

using Data::EHttpState;

constexpr int TimeOut = 10;  // seconds

}  // namespace

std::string HttpClient::Address(std::string_view path) {
    return fmt::format("{}/{}", Utils::ServiceSettings::Get().Backend, path);
}

int HttpClient::CodeOf(EHttpState state) { return -1 - static_cast<int>(state); }

EHttpState HttpClient::StateOf(int code) { return code == 0 || code == 200 ? EHttpState::Success : EHttpState::CustomError; }

void HttpClient::Request(const char* method, std::string url, const std::string& authorizationId, std::string body,
                         Reader reader) {
    Engine::HttpCall call{.url = std::move(url),
                          .method = method,
                          .headers = {{"Content-Type", "application/json"}},
                          .body = std::move(body),
                          .timeOut = TimeOut};
    if (!authorizationId.empty()) call.headers.emplace_back("Authorization", authorizationId);
    Engine::Http::Send(std::move(call), [reader = std::move(reader)](const Engine::HttpRequest& request) {
        if (!reader) return;
        if (request.Status() == 0) return reader(nullptr, EHttpState::NetworkError);
        if (request.HasFailed()) return reader(nullptr, EHttpState::HttpError);
        try {
            reader(&request.Body(), EHttpState::Success);
        } catch (const std::exception& error) {
            Log::D::Error("HttpClient error:{0}", error.what());
            reader(nullptr, EHttpState::ContentError);
        }
    });
}

}  // namespace Platform::Auth::Https
