#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Requests to the outer world, while the game runs on:
//
//   HttpRequest news = Http::Send({.url = "https://example.org/news"});
//   ...
//   if (news.HasSucceeded()) Show(news.Body());
//
// An answer comes in a later frame, even when a function inside the program
// gives it. The network is asked over https only, with checked certificates;
// plain http reaches no further than this machine. Main thread only.
namespace Engine {

using HttpFields = std::vector<std::pair<std::string, std::string>>;

struct HttpCall {
    std::string url;  // also "file://" and a path, for files that came with the game
    std::string method = "GET";
    HttpFields headers = {};
    std::string body = {};
    int timeOut = 0;                        // seconds; 0: none
    std::size_t largestBody = LargestText;  // bytes; whoever answers with more means no good, and has not answered

    static constexpr std::size_t LargestText = 4 << 20, LargestFile = 64 << 20;

    static HttpCall Post(std::string url, std::string body, std::string contentType);
    static HttpCall PostForm(std::string url, const HttpFields& fields);
    std::string Host() const;
    std::string Path() const;  // from the first slash behind the host, with the query
};

// Looks at a request; copies look at the same one. An empty one answers as a failed one.
class HttpRequest {
public:
    bool IsDone() const;
    std::size_t BytesSoFar() const;
    // No answer at all, or one with status 400 and above, whose body is kept.
    bool HasFailed() const { return IsDone() && !HasSucceeded(); }
    bool HasSucceeded() const;
    int Status() const;                // 0 without an answer
    const std::string& Error() const;  // empty unless failed
    const std::string& Body() const;
    void Abort();  // ends it as failed; no callback

    struct State;

private:
    friend class Http;
    std::shared_ptr<State> state_;
};

struct HttpAnswer {
    int status = 200;  // 0: no answer
    std::string body{};
    float delay = 0;  // seconds until it arrives
};
using HttpHost = std::function<HttpAnswer(const HttpCall&)>;

class Http {
public:
    // `then` is called when the request has ended, those that end first first.
    static HttpRequest Send(HttpCall call, std::function<void(const HttpRequest&)> then = {});

    // Calls for this host go to a function. ".name" stands for all hosts that end so, and the empty name for all that
    // have none. An empty function ends it.
    static void Route(const std::string& host, HttpHost answers);

    // Whether there is any network, answered without a request. Without one every request fails.
    static bool IsReachable();
    static void SetReachable(bool reachable);

    static void Update();  // once a frame
    static void JoinFrame();
};

}  // namespace Engine
