/*
 * Exercises the HTTP client in two ways: against functions that Http::Route puts in place of
 * host.test, and against real sockets served by LocalServer or OneAnswer. The fixture moves the
 * clock by hand, and answers arrive through Http::Update, so a test sends, runs frames and then
 * looks at the request. For a routed host the third value of HttpAnswer is a delay on that clock.
 * With a real server the loops sleep as well, because the server's thread works in real time.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <thread>

#include "engine/net/Http.h"
#include "engine/time/Clock.h"
#include "tests/net/OneAnswer.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class HttpTest : public testing::Test {
protected:
    HttpTest() {
        // Port 1 is not where LocalServer listens, so a request to it that went through this proxy
        // would not get the prepared answer.
        setenv("http_proxy", "http://127.0.0.1:1", 1);  // what stays on this machine doesn't ask it
        Clock::Reset();
        Clock::Step(0);  // from here on time moves by hand alone
    }
    // Routed lambdas hold references to locals of a test body, which are gone by now; the empty
    // function replaces them before the next test.
    ~HttpTest() override { Http::Route("host.test", {}); }

    // The clock moves before Update runs, so whatever falls due within this step is already
    // handled in this frame.
    static void Frame(float seconds = 0.1f) {
        Clock::Step(seconds);
        Http::Update();
    }
};

}  // namespace

TEST_F(HttpTest, AFunctionAnswersForItsHostInALaterFrame) {
    HttpCall seen;
    Http::Route("host.test", [&](const HttpCall& call) {
        seen = call;
        return HttpAnswer{200, "hello", 0};
    });
    // The route is given without a port, yet it has to catch the call to port 8443. In the body
    // the space becomes %20 and the inner & becomes %26, which leaves the bare & as the separator
    // between pairs.
    HttpRequest request = Http::Send(HttpCall::PostForm("https://host.test:8443/sign_in?x=1", {{"name", "a b&c"}, {"age", "7"}}));
    EXPECT_EQ(seen.body, "name=a%20b%26c&age=7");
    EXPECT_EQ(seen.Path(), "/sign_in?x=1");
    // Without a step of the clock this Update still belongs to the frame of Send, so even a delay
    // of 0 must not end the request yet.
    Http::Update();
    EXPECT_FALSE(request.IsDone());
    Frame();
    EXPECT_TRUE(request.HasSucceeded());
    EXPECT_EQ(request.Body(), "hello");
}

TEST_F(HttpTest, CallbacksComeInOrderOfEndingAndOneMayFail) {
    std::vector<std::string> ended;
    Http::Route("host.test", [&](const HttpCall& call) {
        // In frames of 0.1 s the quick answer is due in the second (0.2 >= 0.15) and the slow one
        // in the fourth (0.4 >= 0.35), though the slow one is sent first.
        return HttpAnswer{200, call.Path(), call.Path() == "/slow" ? 0.35f : 0.15f};
    });
    auto note = [&](const HttpRequest& request) {
        ended.push_back(request.Body());
        // Thrown after the note is taken: "/slow" can only reach the list if the exception of
        // "/quick" stops neither Update nor the later callbacks.
        throw std::runtime_error("a fault of the game");
    };
    Http::Send({.url = "http://host.test/slow"}, note);
    Http::Send({.url = "http://host.test/quick"}, note);
    HttpRequest aborted = Http::Send({.url = "http://host.test/gone"}, note);
    aborted.Abort();
    HttpRequest twin;  // ends in the frame of the one that ends it
    // Captured by reference, because twin gets its request only in the next line. Both are due in
    // the same frame, and this callback runs first; if the abort came too late, "/quick" would
    // stand in the list twice.
    Http::Send({.url = "http://host.test/quick"}, [&](const HttpRequest&) { twin.Abort(); });
    twin = Http::Send({.url = "http://host.test/quick"}, note);
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_THAT(ended, ElementsAre("/quick", "/slow"));
    EXPECT_TRUE(aborted.HasFailed());
}

TEST_F(HttpTest, ToldApartAreNoAnswerErrorsAndTimeOuts) {
    Http::Route("host.test", [](const HttpCall& call) {
        return call.Path() == "/missing" ? HttpAnswer{404, "why", 0} : HttpAnswer{200, "late", 5};
    });
    HttpRequest missing = Http::Send({.url = "http://host.test/missing"});
    HttpRequest late = Http::Send({.url = "http://host.test/late", .timeOut = 2});
    // The body "why" has three bytes, one over the limit of 2, so this ends with status 0 instead
    // of the 404 that the same path gives above.
    HttpRequest tooLong = Http::Send({.url = "http://host.test/missing", .largestBody = 2});
    // Reachability is switched back on before the first frame, so the offline request can only
    // fail if Send itself takes note of it.
    Http::SetReachable(false);
    HttpRequest offline = Http::Send({.url = "http://host.test/missing"});
    Http::SetReachable(true);
    Frame();
    EXPECT_TRUE(missing.HasFailed());
    EXPECT_EQ(missing.Status(), 404);
    EXPECT_EQ(missing.Body(), "why");
    for (const HttpRequest& unanswered : {offline, tooLong}) {
        EXPECT_TRUE(unanswered.HasFailed());
        EXPECT_EQ(unanswered.Status(), 0);
    }
    EXPECT_FALSE(late.IsDone());
    // 0.1 s and 2 s make 2.1 s, past the time-out of 2 but well before the answer due at 5.
    Frame(2);
    EXPECT_TRUE(late.HasFailed());
    EXPECT_TRUE(HttpRequest().HasFailed());
}

TEST_F(HttpTest, TalksToARealServer) {
    OneAnswer server("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nworld");
    HttpRequest request = Http::Send({.url = server.Url() + "/place?a=1", .headers = {{"X-Player", "7"}}});
    // At least five real seconds in 500 rounds of 10 ms, with the clock stepping 0.01 s for each,
    // so both times run roughly together.
    for (int i = 0; i < 500 && !request.IsDone(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Frame(0.01f);
    }
    EXPECT_EQ(request.Body(), "world") << request.Error();
    EXPECT_THAT(server.Heard(), testing::AllOf(testing::StartsWith("GET /place?a=1"), testing::HasSubstr("X-Player: 7")));
}

TEST_F(HttpTest, GivesUpWhereNothingGoodCanCome) {
    LocalServer server([](const std::string& request) -> std::string {
        // Longer than the time-out of one second below. The server takes one caller at a time, so
        // the next request waits for the rest of this sleep.
        if (request.starts_with("GET /late")) std::this_thread::sleep_for(std::chrono::milliseconds(1300));
        if (request.starts_with("GET /half")) return "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nwor";
        // 5 << 20 is 5242880 bytes: too much for a call with the default limit, but accepted at
        // the end of this test with LargestFile.
        if (request.starts_with("GET /endless")) return LocalServer::Whole(std::string(5 << 20, '.'));
        if (request.starts_with("GET /elsewhere")) return "HTTP/1.1 302 Found\r\nLocation: http://127.0.0.1:1/\r\n\r\n";
        return "";
    });
    auto ask = [](HttpCall call) {
        HttpRequest request = Http::Send(std::move(call));
        for (int i = 0; i < 500 && !request.IsDone(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            Frame(0.01f);
        }
        return request;
    };
    const std::string addresses[] = {server.Url() + "/late",      server.Url() + "/half",   server.Url() + "/endless",
                                     server.Url() + "/elsewhere", server.Url() + "/hangup", "http://127.0.0.1:1/",
                                     "http://0.0.0.0:1/"};  // plain http, and not to this machine
    for (const std::string& address : addresses) {
        HttpRequest request = ask({.url = address, .timeOut = 1});
        EXPECT_TRUE(request.HasFailed()) << address;
        // Status 0 means that no usable answer came, so neither the 302 nor the 200 of the half
        // body may show through here.
        EXPECT_EQ(request.Status(), 0) << address;
    }
    EXPECT_TRUE(ask({.url = server.Url() + "/endless", .largestBody = HttpCall::LargestFile}).HasSucceeded());
}
