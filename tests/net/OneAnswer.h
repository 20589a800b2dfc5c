#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <string>
#include <thread>

// A server on this machine that gives one answer to one caller.
class OneAnswer {
public:
    explicit OneAnswer(std::string answer) : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 1);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        port_ = ntohs(address.sin_port);
        thread_ = std::thread([this, answer = std::move(answer)] {
            int caller = accept(socket_, nullptr, nullptr);
            if (caller < 0) return;
            char heard[4096];
            heard_.assign(heard, static_cast<std::size_t>(std::max<ssize_t>(0, read(caller, heard, sizeof heard))));
            send(caller, answer.data(), answer.size(), MSG_NOSIGNAL);
            close(caller);
        });
    }
    ~OneAnswer() {
        Heard();
        close(socket_);
    }
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(port_); }
    // Ends the waiting for a caller.
    std::string Heard() {
        shutdown(socket_, SHUT_RDWR);
        if (thread_.joinable()) thread_.join();
        return heard_;
    }

private:
    int socket_;
    int port_ = 0;
    std::thread thread_;
    std::string heard_;
};
