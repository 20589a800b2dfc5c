#pragma once

#include <set>
#include <string>

// Holds everything that the game reports against content/reports.txt, from its making on.
// What does not fit is logged as an error.
class ReportCheck {
public:
    ReportCheck();
    ~ReportCheck();
    // An event of that name, or one that says this word.
    bool HasSeen(const std::string& word) const { return seen_.contains(word); }

private:
    void Check(const std::string& line);

    std::set<std::string> seen_;
};
