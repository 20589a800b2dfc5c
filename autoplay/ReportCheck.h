#pragma once

#include <set>
#include <string>

// Holds everything that the game reports against content/reports.txt, from its making on.
// What does not fit is logged as an error.
class ReportCheck {
public:
    ReportCheck();
    ~ReportCheck();
    bool HasSeen(const std::string& event) const { return seen_.contains(event); }

private:
    void Check(const std::string& line);

    std::set<std::string> seen_;
};
