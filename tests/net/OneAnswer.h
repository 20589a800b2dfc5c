#pragma once

#include "tests/net/LocalServer.h"

// The server that says the same to everybody.
class OneAnswer : public LocalServer {
public:
    explicit OneAnswer(std::string answer) : LocalServer([=](const std::string&) { return answer; }) {}
    std::string Heard() { return LocalServer::Heard().at(0); }
};
