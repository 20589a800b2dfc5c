/*
 * Runs coroutines over many frames for the components that own them. Start runs a routine to its
 * first wait; BeginWait then puts it into a list by the kind of wait, or into the waiting list of
 * another routine. Run and RunFrameEnd collect the waits that are due and go on with them through
 * GoOn, which leads to the next wait or to End. Slots are used again, so generations guard handles
 * and wait numbers guard list entries. An error goes to the routines that wait for the failed one,
 * or else to the log.
 */
#include "engine/scene/Routines.h"

#include <algorithm>
#include <deque>
#include <tuple>
#include <vector>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace Engine {

struct RoutineAccess {
    static std::uint32_t& FirstOf(Component& component) { return component.firstRoutine_; }
};

namespace {

using Coroutine = Routine::Coroutine;
using Wait = Routine::promise_type::Wait;

struct Running {
    std::uint32_t generation = 1;
    Coroutine coroutine;
    std::uint64_t wait = 0;  // the number of its present wait
    bool isInside = false;   // its code is on the stack
    bool isStopped = false;
    std::vector<RoutineHandle> waiting;  // others that go on after it

    Component* owner = nullptr;
    std::uint32_t previous = 0, next = 0;  // of the same owner; 0: none
};

// A wait in one of the lists; void when its routine has gone on to another.
struct Waiter {
    double due;
    std::uint64_t wait;
    std::uint32_t slot;
    int frame;  // in which it began

    bool operator<(const Waiter& other) const { return std::tie(due, wait) < std::tie(other.due, other.wait); }
    bool operator>(const Waiter& other) const { return other < *this; }
};

struct Failure {
    RoutineHandle routine;
    std::exception_ptr error;
};

// A deque, because GoOn keeps a reference to its slot while the routine runs, and that routine may
// start others and add slots.
std::deque<Running> slots(1);  // slot 0 stays empty
std::vector<std::uint32_t> freeSlots;
std::vector<Waiter> asked;     // every frame
std::vector<Waiter> sleeping;  // a heap, the first one due on top
std::vector<Waiter> untilFrameEnd;
std::vector<Failure> failures;  // of routines that failed before anyone could wait for them
std::uint64_t lastWait = 0;

RoutineHandle HandleOf(std::uint32_t slot) {
    // The generation fills the upper 32 bits: slot 3 in generation 2 gives 2 * 4294967296 + 3 =
    // 8589934595.
    return RoutineHandle(static_cast<std::uint64_t>(slots[slot].generation) << 32 | slot);
}

// 0 when it has ended.
std::uint32_t SlotOf(RoutineHandle handle) {
    // The cast keeps the lower 32 bits, the slot. A default handle has id 0 and finds nothing, as
    // slot 0 has generation 1.
    auto slot = static_cast<std::uint32_t>(handle.Id());
    return slot < slots.size() && slots[slot].generation == handle.Id() >> 32 && slots[slot].coroutine ? slot : 0;
}

void AddTo(Component& owner, std::uint32_t slot) {
    std::uint32_t& first = RoutineAccess::FirstOf(owner);
    slots[slot].owner = &owner;
    slots[slot].next = first;
    if (first) slots[first].previous = slot;
    first = slot;
}

// Unlinks the slot from its owner's list; without a previous one, the owner's first entry moves
// on. Calling it again does nothing, as End does after a stop from inside.
void TakeFromOwner(std::uint32_t slot) {
    Running& run = slots[slot];
    if (!run.owner) return;
    (run.previous ? slots[run.previous].next : RoutineAccess::FirstOf(*run.owner)) = run.next;
    if (run.next) slots[run.next].previous = run.previous;
    run.owner = nullptr;
    run.previous = run.next = 0;
}

void WaitForFrame(std::uint32_t slot) {
    slots[slot].wait = ++lastWait;
    asked.push_back({Clock::Time(), lastWait, slot, Clock::Frame()});
}

void End(std::uint32_t slot, std::exception_ptr error) {
    Running& run = slots[slot];
    TakeFromOwner(slot);
    std::exchange(run.coroutine, {}).destroy();
    std::vector<RoutineHandle> waiting = std::exchange(run.waiting, {});
    ++run.generation;
    run.wait = 0;  // or what it waited for would wake the next one in this slot
    run.isStopped = false;
    freeSlots.push_back(slot);
    for (RoutineHandle handle : waiting) {
        std::uint32_t other = SlotOf(handle);
        if (!other) continue;
        // After a stop the error is null and the waiting routine goes on normally. It is only put
        // on the list here; its code runs in a later frame.
        slots[other].coroutine.promise().error = error;
        WaitForFrame(other);
    }
}

// Puts a routine that has come to a wait into the list that will wake it.
void BeginWait(std::uint32_t slot) {
    Running& run = slots[slot];
    Routine::promise_type& promise = run.coroutine.promise();
    double due = Clock::Time() + promise.seconds;
    // A time that is already reached, as with 0 seconds, falls through to the last branch and
    // waits for the next frame.
    if (promise.wait == Wait::Time && !Clock::HasReached(due)) {
        run.wait = ++lastWait;
        sleeping.push_back({due, run.wait, slot, Clock::Frame()});
        std::push_heap(sleeping.begin(), sleeping.end(), std::greater<>());
    } else if (promise.wait == Wait::FrameEnd) {
        run.wait = ++lastWait;
        untilFrameEnd.push_back({0, run.wait, slot, Clock::Frame()});
    } else if (std::uint32_t other = promise.wait == Wait::OtherRoutine ? SlotOf(promise.other) : 0) {
        // Gets no entry in the frame lists: End of the other routine wakes it.
        slots[other].waiting.push_back(HandleOf(slot));
    } else {
        if (promise.wait == Wait::OtherRoutine) {
            // The awaited routine has ended, perhaps with an error in its first run. Taking the
            // failure out hands the error over and keeps Run from logging it too.
            auto failure = std::find_if(failures.begin(), failures.end(),
                                        [&](const Failure& each) { return each.routine.Id() == promise.other.Id(); });
            if (failure != failures.end()) {
                promise.error = failure->error;
                failures.erase(failure);
            }
        }
        WaitForFrame(slot);
    }
}

// With all that it waits for.
void StopWaiting(std::uint32_t slot) {
    Routine::promise_type& promise = slots[slot].coroutine.promise();
    // Copied before End destroys the promise. This routine ends first, so that stopping the other
    // one does not wake it.
    RoutineHandle other = promise.wait == Wait::OtherRoutine ? promise.other : RoutineHandle();
    End(slot, nullptr);
    other.Stop();
}

// Runs its code to the next wait or to the end.
void GoOn(std::uint32_t slot, bool isFirst = false) {
    Running& run = slots[slot];
    run.isInside = true;
    run.coroutine.resume();
    run.isInside = false;
    // A stop asked for while the code ran takes effect here, at its next wait.
    if (!run.coroutine.done()) return run.isStopped ? StopWaiting(slot) : BeginWait(slot);
    std::exception_ptr error = run.coroutine.promise().error;
    // In its first run Start has not yet returned the handle, so nobody can be waiting. The error
    // is kept until the next Run, in case the caller awaits the routine.
    if (error && isFirst) {
        failures.push_back({HandleOf(slot), error});
    } else if (error && run.waiting.empty()) {
        LogCaught("Routine", error);
    }
    End(slot, error);
}

void Stop(std::uint32_t slot) {
    Running& run = slots[slot];
    // A coroutine cannot be destroyed while its code is on the stack. It is only marked, and
    // leaves its owner at once so that the loop in StopAll ends.
    if (run.isInside) {
        run.isStopped = true;
        TakeFromOwner(slot);
        return;
    }
    StopWaiting(slot);
}

bool Holds(std::uint32_t slot) {
    Routine::promise_type& promise = slots[slot].coroutine.promise();
    if (promise.wait != Wait::Condition) return true;
    try {
        return promise.holds();
    } catch (...) {
        // Counts as fulfilled, so that the routine goes on and the error is thrown inside it, at
        // its co_await.
        promise.error = std::current_exception();
        return true;
    }
}

void GoOnWith(const std::vector<Waiter>& due) {
    for (const Waiter& waiter : due) {
        // An earlier routine in this loop may have stopped this one, or its slot may be in use
        // again; then the wait numbers differ.
        if (slots[waiter.slot].wait != waiter.wait || !slots[waiter.slot].coroutine) continue;
        if (Holds(waiter.slot)) {
            GoOn(waiter.slot);
        } else {
            // Goes back unchanged, so it keeps its wait number and its place in the order.
            asked.push_back(waiter);
        }
    }
}

}  // namespace

RoutineHandle Routines::Start(Component& owner, Routine routine) {
    // The refused routine is destroyed on return without having run any of its code.
    if (!owner.GetNode().IsActiveInTree()) {
        LogError("A routine cannot start on \"{}\", which is hidden", owner.GetNode().Name());
        return {};
    }
    if (freeSlots.empty()) {
        freeSlots.push_back(static_cast<std::uint32_t>(slots.size()));
        slots.emplace_back();
    }
    std::uint32_t slot = freeSlots.back();
    freeSlots.pop_back();
    slots[slot].coroutine = routine.Release();
    AddTo(owner, slot);
    // Taken before the first run, which may already end the routine and raise the generation.
    RoutineHandle handle = HandleOf(slot);
    GoOn(slot, true);
    return handle;
}

void Routines::StopAll(Component& owner) {
    while (std::uint32_t slot = RoutineAccess::FirstOf(owner)) Stop(slot);
}

void Routines::Run() {
    for (const Failure& failure : std::exchange(failures, {})) LogCaught("Routine", failure.error);

    std::vector<Waiter> due;
    std::vector<Waiter> later;
    // A wait that began in this frame is held back, so NextFrame never goes on within the same
    // frame.
    for (const Waiter& waiter : asked) (waiter.frame < Clock::Frame() ? due : later).push_back(waiter);
    // Replaced before any routine runs, because GoOnWith adds new waits to this list.
    asked = std::move(later);
    while (!sleeping.empty() && Clock::HasReached(sleeping.front().due)) {
        std::pop_heap(sleeping.begin(), sleeping.end(), std::greater<>());
        due.push_back(sleeping.back());
        sleeping.pop_back();
    }
    // By time, then by wait number, so routines due at the same moment go on in the order in which
    // they began to wait.
    std::sort(due.begin(), due.end());
    GoOnWith(due);
}

// The list is emptied first, so a routine that waits for the frame end again goes on at the next
// call, not in this one.
void Routines::RunFrameEnd() { GoOnWith(std::exchange(untilFrameEnd, {})); }

// A routine stopped from inside counts as ended, though its code still runs to the next wait.
bool RoutineHandle::IsRunning() const { return SlotOf(*this) != 0 && !slots[SlotOf(*this)].isStopped; }

void RoutineHandle::Stop() {
    if (std::uint32_t slot = SlotOf(*this)) Engine::Stop(slot);
}

}  // namespace Engine
