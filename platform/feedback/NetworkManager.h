#pragma once

#include <string>

namespace Network {

// Sends what players write to the maker, with the state of their game. Nobody waits for an answer.
class NetworkManager {
public:
    static void FeedbackMsg(const std::string& text, int star);
    static void SurveyMsg(const std::string& text, int star);  // answers to the questions of the game
};

}  // namespace Network
