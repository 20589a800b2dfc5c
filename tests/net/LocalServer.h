/*
 * Listens on a free loopback port and serves callers one after another on a single thread: it
 * reads a request, notes it, asks the Answer function and sends back the bytes it returns. The
 * function runs on that thread, so whatever it shares with the test needs its own protection. The
 * list of requests is shared between the threads and guarded by the mutex.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

// An HTTP server on this machine, on a thread of its own. What it answers is up to the test, byte by byte:
// too late, too little, or something else altogether. An empty answer only hangs up.
class LocalServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;

    // Port 0 lets the system pick a free port, and getsockname reads back which one. Listening
    // starts before the thread does, so a client may connect as soon as the constructor returns.
    explicit LocalServer(Answer answer) : answer_(std::move(answer)), socket_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        url_ = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] {
            for (int caller; (caller = accept(socket_, nullptr, nullptr)) >= 0; close(caller)) Serve(caller);
        });
    }
    ~LocalServer() {
        shutdown(socket_, SHUT_RDWR);  // ends the waiting for a caller
        // Waits for a caller still being served. The socket is closed only afterwards, so the
        // thread never calls accept on a closed descriptor.
        thread_.join();
        close(socket_);
    }
    LocalServer(const LocalServer&) = delete;

    const std::string& Url() const { return url_; }
    // Returns a copy made under the lock, since the thread may append at any moment.
    std::vector<std::string> Heard() {
        std::lock_guard lock(mutex_);
        return heard_;
    }

    static std::string Whole(std::string_view body, std::string_view status = "200 OK") {
        std::string length = std::to_string(body.size());
        return "HTTP/1.1 " + std::string(status) + "\r\nConnection: close\r\nContent-Length: " + length + "\r\n\r\n" +
               std::string(body);
    }

private:
    void Serve(int caller) {
        std::string request = Read(caller);
        {
            // Held just for the append and not while the answer is made, so Heard() doesn't wait
            // for a slow one.
            std::lock_guard lock(mutex_);
            heard_.push_back(request);
        }
        std::string answer = answer_(request);
        for (std::size_t sent = 0; sent < answer.size();) {
            // send may take only a part, hence the loop. With MSG_NOSIGNAL a client that has hung
            // up gives an error here instead of a SIGPIPE that ends the test program.
            ssize_t more = send(caller, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
            if (more <= 0) return;
            sent += static_cast<std::size_t>(more);
        }
    }

    static std::string Read(int caller) {
        std::string request;
        for (std::size_t wanted = std::string::npos; request.size() < wanted;) {
            char bytes[4096];
            ssize_t more = read(caller, bytes, sizeof bytes);
            if (more <= 0) break;
            request.append(bytes, static_cast<std::size_t>(more));
            std::size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            if (head == std::string::npos) continue;
            // Head, its blank line of 4 bytes, then the body. With the blank line at 60 and a
            // length of 5, reading goes on to 69 bytes. Without the header, find gives npos, which
            // is not below head, so the body counts as 0; the 16 skips "Content-Length: ".
            wanted = head + 4 + (length < head ? std::strtoul(request.c_str() + length + 16, nullptr, 10) : 0);
        }
        return request;
    }

    Answer answer_;
    int socket_;
    std::string url_;
    std::mutex mutex_;
    std::vector<std::string> heard_;
    std::thread thread_;  // the last one: it uses the others
};
