#pragma once

#include <memory>

#include "guide/GuideDefine.h"

namespace Logic::Guide::GuideCheck {

// One guide that waits for its moment: a tutorial, or a page that opens by itself. It says
// whether it may begin, and begins it. The manager keeps it and calls it.
class GuideCheckBase : public std::enable_shared_from_this<GuideCheckBase> {
public:
    // Checks with one id stand for each other: only one of them waits for a moment.
    int Id;
    GuideRank Rank;
    GuideCheckType Type;         // the moment it waits for again when it had no turn
    bool IsDead = false;         // no longer wanted
    bool AddBackToMain = false;  // what waited for the start of the game goes on waiting for the next return to the map

    GuideCheckBase(GuideCheckType type, GuideRank rank, int id) : Id(id), Rank(rank), Type(type) {}
    explicit GuideCheckBase(GuideCheckType type, GuideRank rank = GuideRank::GuideDefault)
        : GuideCheckBase(type, rank, NextUid()) {}
    virtual ~GuideCheckBase() = default;

    virtual bool Check() = 0;  // asked at the moment, and again when its turn has come
    // True: a guide runs now, and ends with the manager's FinishGuide or BreakGuide. False: nothing stays.
    virtual bool GuideExecute() = 0;
    virtual void GuideDone() {}    // it has ended as it should
    virtual void OnException() {}  // it was broken off or has failed: gives back what GuideExecute took

private:
    static int NextUid() {
        constexpr int Last = 9'999'999;
        static int uid = 0;
        return uid > Last ? (uid = 1, 0) : uid++;
    }
};

}  // namespace Logic::Guide::GuideCheck
