/*
 * Sends requests to the network or to functions inside the program and tells the callers when they
 * end. Send puts each request on one list, then either dials it with libcurl or holds back a
 * function's answer until it is due. Update, run once a frame, ends what is due or finished, takes
 * it off the list and only then calls back, so a callback may send or abort others. What an
 * HttpRequest shows lives in a State shared by its copies and the list.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/app/Application.h"
#include "engine/base/Guard.h"
#include "engine/files/Files.h"
#include "engine/time/Clock.h"

namespace Engine {

struct HttpRequest::State {
    HttpCall call;
    std::function<void(const HttpRequest&)> then;
    bool isDone = false;
    int status = 0;
    std::string error;
    std::string body;

    // Answered inside the program, but never in the frame that asked.
    HttpAnswer answer;
    double arrives = 0;  // in real time
    int sentInFrame = 0;

    // On its way through the network.
    CURL* line = nullptr;
    curl_slist* headers = nullptr;
    char lineError[CURL_ERROR_SIZE] = {};

    ~State() { HangUp(); }
    void HangUp();
    void End(int endStatus, std::string why);
};

namespace {

constexpr std::string_view FileScheme = "file://";
constexpr int FirstErrorStatus = 400;

using StateRef = std::shared_ptr<HttpRequest::State>;

// Requests that have not ended, in the order sent. The share held here keeps a request going when
// its caller has dropped his handle.
std::vector<StateRef>& Running() {
    static std::vector<StateRef> running;
    return running;
}

std::map<std::string, HttpHost>& Hosts() {
    static std::map<std::string, HttpHost> hosts;
    return hosts;
}

CURLM* Lines() {
    static CURLM* lines = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }();
    return lines;
}

// This and the routes count at the moment of sending; a change leaves requests under way alone.
bool isReachable = true;

std::string Escaped(const std::string& text) {
    char* escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
    std::string result = escaped ? escaped : "";
    curl_free(escaped);
    return result;
}

// libcurl calls this from within Listen. A body of exactly largestBody bytes still passes, and
// what came before a refused piece stays in the body.
std::size_t Receive(char* bytes, std::size_t, std::size_t size, void* target) {
    auto& request = *static_cast<HttpRequest::State*>(target);
    if (request.body.size() + size > request.call.largestBody) return 0;  // ends the request as failed
    request.body.append(bytes, size);
    return size;
}

bool IsThisMachine(const std::string& host) { return host == "localhost" || host == "127.0.0.1"; }

HttpAnswer ReadFile(const HttpCall& call) {
    try {
        return {200, Files::Read(call.url.substr(FileScheme.size())), 0};
    } catch (const FileError& error) {
        // The reason travels as the body, because End replaces the error text of any status from
        // 400 up.
        return {404, error.what(), 0};
    }
}

// An empty result means the network. Files are asked first and so work without one; routed hosts
// do not. For api.example.org the loop tries that name, then .example.org and .org, and at last
// the empty name is looked up.
HttpHost HostFor(const HttpCall& call) {
    if (call.url.starts_with(FileScheme)) return ReadFile;
    if (!isReachable) return [](const HttpCall&) { return HttpAnswer{0, {}, 0}; };
    std::string name = call.Host();
    while (!name.empty() && !Hosts().contains(name)) {
        // Starts at 1 to step over the dot that a shortened name begins with; from 0 the loop
        // would never end.
        std::size_t dot = name.find('.', 1);
        name = dot == std::string::npos ? "" : name.substr(dot);
    }
    auto found = Hosts().find(name);
    return found == Hosts().end() ? HttpHost() : found->second;
}

}  // namespace

// --- a call

HttpCall HttpCall::Post(std::string url, std::string body, std::string contentType) {
    return {
        .url = std::move(url), .method = "POST", .headers = {{"Content-Type", std::move(contentType)}}, .body = std::move(body)};
}

HttpCall HttpCall::PostForm(std::string url, const HttpFields& fields) {
    std::string body;
    // An empty body marks the first field, which gets no separator. The fields a = 1 and b = x&y
    // give a=1&b=x%26y.
    for (const auto& [name, value] : fields) body += (body.empty() ? "" : "&") + Escaped(name) + "=" + Escaped(value);
    return Post(std::move(url), std::move(body), "application/x-www-form-urlencoded");
}

std::string HttpCall::Host() const {
    std::size_t start = url.find("://");
    start = start == std::string::npos ? 0 : start + 3;
    return url.substr(start, url.find_first_of("/?:", start) - start);
}

std::string HttpCall::Path() const {
    std::size_t start = url.find("://");
    std::size_t slash = url.find_first_of("/?", start == std::string::npos ? 0 : start + 3);
    return slash == std::string::npos ? "/" : url.substr(slash);
}

// --- a request

void HttpRequest::State::HangUp() {
    // The destructor calls this again after End and then finds no line. The line must leave the
    // multi handle before it is cleaned up, and the headers go last because the line refers to
    // them.
    if (!line) return;
    curl_multi_remove_handle(Lines(), line);
    curl_easy_cleanup(std::exchange(line, nullptr));
    curl_slist_free_all(std::exchange(headers, nullptr));
}

// Success is nothing but an empty error once done, so whoever ends a request without an answer
// must pass a reason.
void HttpRequest::State::End(int endStatus, std::string why) {
    isDone = true;
    status = endStatus;
    if (status >= FirstErrorStatus) why = fmt::format("HTTP status {}", status);
    error = std::move(why);
    HangUp();
}

bool HttpRequest::IsDone() const { return !state_ || state_->isDone; }
std::size_t HttpRequest::BytesSoFar() const { return state_ ? state_->body.size() : 0; }
bool HttpRequest::HasSucceeded() const { return state_ && state_->isDone && state_->error.empty(); }
int HttpRequest::Status() const { return state_ ? state_->status : 0; }

const std::string& HttpRequest::Error() const {
    static const std::string none = "no request";
    return state_ ? state_->error : none;
}

const std::string& HttpRequest::Body() const {
    static const std::string none;
    return state_ ? state_->body : none;
}

void HttpRequest::Abort() {
    if (state_) state_->then = nullptr;  // also when it has just ended and others are told first
    if (IsDone()) return;
    // Hangs up before the list lets go, since Listen expects to find the state of each finished
    // line in the list.
    state_->End(0, "aborted");
    std::erase(Running(), state_);
}

// --- all requests

namespace {

// The state must be in Running already, which keeps it alive until the line hangs up: libcurl
// holds bare pointers to it, to its headers and to the body it sends.
void Dial(HttpRequest::State& state) {
    const HttpCall& call = state.call;
    CURL* line = state.line = curl_easy_init();
    for (const auto& [name, value] : call.headers) {
        state.headers = curl_slist_append(state.headers, (name + ": " + value).c_str());
    }
    curl_easy_setopt(line, CURLOPT_PRIVATE, &state);
    curl_easy_setopt(line, CURLOPT_ERRORBUFFER, state.lineError);
    curl_easy_setopt(line, CURLOPT_URL, call.url.c_str());
    bool isHere = IsThisMachine(call.Host());
    curl_easy_setopt(line, CURLOPT_PROTOCOLS_STR, isHere ? "http,https" : "https");
    if (isHere) curl_easy_setopt(line, CURLOPT_NOPROXY, "localhost,127.0.0.1");  // for all others $no_proxy holds
    curl_easy_setopt(line, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(line, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(line, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(line, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(line, CURLOPT_TIMEOUT, static_cast<long>(call.timeOut));
    curl_easy_setopt(line, CURLOPT_HTTPHEADER, state.headers);
    curl_easy_setopt(line, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(line, CURLOPT_WRITEDATA, &state);
    if (call.method != "GET") {
        curl_easy_setopt(line, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(call.body.size()));
        // libcurl does not copy these bytes; the size given above lets them contain zeros. This
        // makes the request a POST, and another method, such as PUT, only replaces the word sent.
        curl_easy_setopt(line, CURLOPT_POSTFIELDS, call.body.data());
        curl_easy_setopt(line, CURLOPT_CUSTOMREQUEST, call.method == "POST" ? nullptr : call.method.c_str());
    }
    curl_multi_add_handle(Lines(), line);
}

// Ends what the network has answered or given up, in the order in which it happened.
void Listen(std::vector<StateRef>& ended) {
    int active = 0;
    curl_multi_perform(Lines(), &active);
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(Lines(), &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        HttpRequest::State* state = nullptr;
        long status = 0;
        // Taken out now, because End removes the handle and the message goes with it.
        CURLcode result = message->data.result;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &state);
        curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
        if (result == CURLE_OK) state->End(static_cast<int>(status), {});
        else state->End(0, state->lineError[0] ? state->lineError : curl_easy_strerror(result));
        ended.push_back(*std::ranges::find(Running(), state, &StateRef::get));
    }
}

// The same for answers from inside the program.
void Deliver(std::vector<StateRef>& ended) {
    std::vector<StateRef> arrived;
    for (const StateRef& state : Running()) {
        if (!state->line && state->sentInFrame != Clock::Frame() && state->arrives <= Clock::RealTime()) arrived.push_back(state);
    }
    // By arrival, not by sending: of one sent at 10.0 with a delay of 0.5 and one at 10.2 with
    // 0.1, the second comes first, at 10.3. Ties keep the order of sending.
    std::ranges::stable_sort(arrived, {}, [](const StateRef& state) { return state->arrives; });
    for (const StateRef& state : arrived) {
        if (state->answer.body.size() > state->call.largestBody) state->answer = {0, {}, 0};
        state->body = std::move(state->answer.body);
        state->End(state->answer.status, state->answer.status == 0 ? "no answer" : "");
    }
    ended.insert(ended.end(), arrived.begin(), arrived.end());
}

}  // namespace

HttpRequest Http::Send(HttpCall call, std::function<void(const HttpRequest&)> then) {
    HttpRequest request;
    request.state_ = std::make_shared<HttpRequest::State>();
    HttpRequest::State& state = *request.state_;
    state.call = std::move(call);
    state.then = std::move(then);
    HttpHost host = HostFor(state.call);
    if (host) state.answer = host(state.call);
    Running().push_back(request.state_);
    if (!host) {
        Dial(state);
        return request;
    }
    // With a limit of 10 seconds and a delay of 30 the request fails after 10; a delay of exactly
    // 10 still arrives.
    if (state.call.timeOut > 0 && state.answer.delay > static_cast<float>(state.call.timeOut)) {
        state.answer = {0, {}, static_cast<float>(state.call.timeOut)};
    }
    state.arrives = Clock::RealTime() + state.answer.delay;
    state.sentInFrame = Clock::Frame();
    return request;
}

void Http::Route(const std::string& host, HttpHost answers) {
    if (answers) Hosts()[host] = std::move(answers);
    else Hosts().erase(host);
}

bool Http::IsReachable() { return isReachable; }
void Http::SetReachable(bool reachable) { isReachable = reachable; }

void Http::Update() {
    if (Running().empty()) return;
    std::vector<StateRef> ended;
    // Must come before Listen: a request that Listen has ended has no line any more but is still
    // in the list, so Deliver would take it for one of its own and end it again.
    Deliver(ended);
    Listen(ended);
    std::erase_if(Running(), [](const StateRef& state) { return state->isDone; });
    for (const StateRef& state : ended) {
        HttpRequest request;
        request.state_ = state;
        // Taken out first, so that it runs once and a handle it captured does not keep the state
        // alive for good. An earlier callback in this loop may have emptied it through Abort.
        if (auto then = std::exchange(state->then, nullptr)) Guarded("ended request", [&] { then(request); });
    }
}

void Http::JoinFrame() { Application::AddToFrame(FramePlace::Requests, Update); }

}  // namespace Engine
