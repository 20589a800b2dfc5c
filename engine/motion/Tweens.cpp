/*
 * Runs the tweens. Each is a Playing record in a slot of `all`, reached from outside by a handle
 * made of slot and generation, and from inside through inOrder and byTarget. Tweens::Run advances
 * the records in the order of their start: Advance turns clock time into time after the delay,
 * Move applies it through the Motion or, for a sequence, through the items of its Timeline, and
 * Finish calls back at the end. Killing a tween only marks it dead; its record is freed when Run
 * is through, or by Clear.
 */
#include "engine/motion/Tweens.h"

#include <algorithm>
#include <limits>
#include <memory>
#include <vector>

#include "engine/base/Guard.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

// Times closer than this are the same, as for Clock::HasReached.
constexpr double Near = 0.00001;

struct Playing;

struct Calls {
    std::function<void()> start, step, complete;
};

// A tween or a call inside a sequence.
struct Item {
    // Where the item lies as seen from the place of the timeline. PlayTo goes by it, so that an
    // item already passed is not played again on the same way.
    enum State { Ahead, Within, Past };

    double at;
    Playing* tween;  // none for a call
    std::function<void()> call;
    State state = Ahead;
};

struct Timeline {
    std::vector<Item> items;
    double lastStart = 0;
    double place = 0;  // 0 to the length of one pass
    int pass = 0;
};

// Its memory stays as it is until the frame's tweens have all run, so that a
// callback may end any of them, its own included.
struct Playing {
    std::uint32_t slot = 0;
    std::uint32_t generation = 1;
    std::uint64_t number = 0;  // in order of the start
    ObjectId target;

    std::unique_ptr<Motion> motion;      // none for timers and sequences
    std::unique_ptr<Timeline> timeline;  // of a sequence
    std::unique_ptr<Calls> calls;

    double start = 0;
    // Run leaves a tween alone in the frame of its start, so the caller can still set it up.
    int startFrame = 0;
    float seconds = 0;  // of one pass
    float delay = 0;
    int loops = 1;
    Ease ease = DefaultEase;
    bool thereAndBack = false;
    bool isInSequence = false;
    bool isKept = false;

    bool hasBegun = false;
    bool isFinished = false;
    bool isDead = false;

    // Inside a sequence, or without a length, an endless tween counts as one pass, since a
    // sequence needs a finite length.
    bool IsEndless() const { return loops < 0 && !isInSequence && seconds > 0; }
    int Passes() const { return loops < 0 ? 1 : loops; }
    double Length() const {
        return IsEndless() ? std::numeric_limits<double>::infinity() : static_cast<double>(seconds) * Passes();
    }
    bool HasLostTarget() const { return target.generation != 0 && !Object::IsAlive(target); }
    bool RunsBack(int pass) const { return thereAndBack && pass % 2 == 1; }
    int PassAt(double time) const {
        // The very end belongs to the last pass and not to one beyond it: 3 loops of 2 seconds
        // give pass 2 at time 6, where the plain division gives 3.
        int last = IsEndless() ? std::numeric_limits<int>::max() : Passes() - 1;
        return seconds > 0 ? static_cast<int>(std::min<double>(last, time / seconds)) : last;
    }
};

// Held by pointer, so that the records keep their addresses when a callback starts a tween and the
// vector grows.
std::vector<std::unique_ptr<Playing>> all;  // by slot
std::vector<std::uint32_t> freeSlots;
std::vector<Playing*> inOrder;                // of their start, without those inside sequences
std::vector<std::vector<Playing*>> byTarget;  // by the slot of the object, which one before it may have had
std::uint64_t lastNumber = 0;

void SetTarget(Playing& tween, ObjectId target) {
    if (tween.target.generation != 0) std::erase(byTarget[tween.target.slot], &tween);
    tween.target = target;
    if (target.generation == 0) return;
    if (target.slot >= byTarget.size()) byTarget.resize(target.slot + 1);
    byTarget[target.slot].push_back(&tween);
}

Playing& Make(const Object* target, float seconds) {
    if (freeSlots.empty()) {
        freeSlots.push_back(static_cast<std::uint32_t>(all.size()));
        all.push_back(std::make_unique<Playing>());
        all.back()->slot = freeSlots.back();
    }
    Playing& made = *all[freeSlots.back()];
    freeSlots.pop_back();
    if (target) SetTarget(made, target->Id());
    made.number = ++lastNumber;
    made.seconds = std::max(seconds, 0.0f);
    made.start = Clock::Time();
    made.startFrame = Clock::Frame();
    inOrder.push_back(&made);
    return made;
}

void Free(Playing& tween) {
    if (tween.timeline) {
        for (Item& item : tween.timeline->items) {
            if (item.tween) Free(*item.tween);
        }
    }
    SetTarget(tween, {});
    // The raised generation makes old handles miss. The slot is offered again only after the
    // reset, as what the record held may start tweens while it is destroyed.
    std::uint32_t slot = tween.slot, generation = tween.generation + 1;
    tween = Playing();
    tween.slot = slot;
    tween.generation = generation;
    freeSlots.push_back(slot);
}

// None once it has ended, unless it is kept.
Playing* Find(std::uint64_t id) {
    // The low half of the id is the slot, the high half the generation. Generations begin at 1, so
    // the id 0 of an empty handle finds nothing.
    auto slot = static_cast<std::uint32_t>(id);
    if (slot >= all.size() || all[slot]->generation != id >> 32 || all[slot]->isDead) return nullptr;
    return all[slot].get();
}

Tween HandleOf(const Playing& tween) { return Tween(static_cast<std::uint64_t>(tween.generation) << 32 | tween.slot); }

Calls& CallsOf(Playing& tween) {
    if (!tween.calls) tween.calls = std::make_unique<Calls>();
    return *tween.calls;
}

void Move(Playing& tween, double to, bool silently);

// No callback comes any more, from what hangs in a sequence neither.
void Kill(Playing& tween) {
    tween.isDead = true;
    if (!tween.timeline) return;
    for (Item& item : tween.timeline->items) {
        if (item.tween) Kill(*item.tween);
    }
}

void Complete(Playing& tween) {
    if (!tween.calls || !tween.calls->complete) return;
    auto call = tween.calls->complete;  // it may be given another while it runs
    call();
}

void Write(Playing& tween, double time) {
    int pass = tween.PassAt(time);
    double part = tween.seconds > 0 ? std::clamp(time / tween.seconds - pass, 0.0, 1.0) : 1;
    if (tween.RunsBack(pass)) part = 1 - part;
    float progress = static_cast<float>(part);
    // The two ends bypass the ease, because a Motion takes exactly 0 and exactly 1 for its start
    // and target.
    tween.motion->Write(progress == 0 || progress == 1 ? progress : Apply(tween.ease, progress));
}

double Span(const Item& item) { return item.tween ? item.tween->delay + item.tween->Length() : 0; }

void PlayItem(Item& item, double place, bool isForward, bool silently) {
    double span = Span(item);
    bool hasArrived = isForward ? place >= item.at + span - Near : place <= item.at + Near;
    item.state = !hasArrived ? Item::Within : isForward ? Item::Past : Item::Ahead;
    if (!item.tween) {
        if (!silently) item.call();
        return;
    }
    Playing& tween = *item.tween;
    if (tween.isDead || tween.HasLostTarget()) return;
    // With the item at 2, a delay of 1 and the place at 3.5, the tween is at 0.5. On arrival the
    // exact end or start is used instead, however far the place has gone beyond it.
    double time = (hasArrived ? (isForward ? span : 0) : place - item.at) - tween.delay;
    // Still in its delay and not begun, so the start value must not be read yet. One that has
    // begun and is led back into its delay is written at its start.
    if (time < 0 && !tween.hasBegun) return;
    Move(tween, std::max(time, 0.0), silently);
    if (hasArrived && !silently && !tween.isDead) Complete(tween);
}

// Moves a sequence inside one pass; what it meets on the way happens in that order.
void PlayTo(Playing& sequence, double place, bool isForward, bool silently) {
    Timeline& timeline = *sequence.timeline;
    timeline.place = place;
    int count = static_cast<int>(timeline.items.size());
    for (int i = 0; i < count && !sequence.isDead; ++i) {
        // Backwards the last item goes first, so where two tweens share a value the earlier one
        // writes last and its start stands.
        Item& item = timeline.items[isForward ? i : count - 1 - i];
        bool isMet = isForward ? item.state != Item::Past && item.at <= place + Near
                               : item.state != Item::Ahead && item.at + Span(item) >= place - Near;
        if (isMet) PlayItem(item, place, isForward, silently);
    }
}

void MoveSequence(Playing& sequence, double time, bool silently) {
    Timeline& timeline = *sequence.timeline;
    double length = sequence.seconds;
    int target = sequence.PassAt(time);
    // Passes are played out one by one, so that no call on the way is left out. With passes of 2
    // seconds, time 5 from pass 0 plays to 2 twice, returning to 0 after each, and then on to 1.
    while (timeline.pass != target && !sequence.isDead) {
        int step = timeline.pass < target ? 1 : -1;
        bool towardEnd = (step > 0) != sequence.RunsBack(timeline.pass);
        PlayTo(sequence, towardEnd ? length : 0, towardEnd, silently);
        timeline.pass += step;
        // A pass that does not run back begins anew from where the first one did.
        if (!sequence.thereAndBack) PlayTo(sequence, towardEnd ? 0 : length, !towardEnd, true);
    }
    double within = std::clamp(time - timeline.pass * length, 0.0, length);
    // There and back with passes of 2 seconds, time 3 is 1 into pass 1, so the place is 2 - 1 = 1.
    double place = sequence.RunsBack(timeline.pass) ? length - within : within;
    // When the place has not changed, the pass gives the direction; this lets the first move, from
    // 0 to 0, meet the items at 0.
    bool isForward = place == timeline.place ? !sequence.RunsBack(timeline.pass) : place > timeline.place;
    PlayTo(sequence, place, isForward, silently);
}

// To a time after the delay, at most its whole length.
void Move(Playing& tween, double to, bool silently) {
    if (tween.loops == 0) return;
    if (!tween.hasBegun) {
        // Stays set until the record is freed, so later loops and GoTo keep the start value read
        // below.
        tween.hasBegun = true;
        if (tween.calls && tween.calls->start) tween.calls->start();
        // The start call may have killed the tween or destroyed the target that Begin would read.
        if (tween.isDead || tween.HasLostTarget()) return;
        if (tween.motion) tween.motion->Begin();
    }
    if (tween.timeline) {
        MoveSequence(tween, to, silently);
    } else if (tween.motion) {
        Write(tween, to);
    }
    if (!silently && !tween.isDead && tween.calls && tween.calls->step) tween.calls->step();
}

void Finish(Playing& tween) {
    tween.isFinished = true;
    // Marked before the callback, so that inside it the handle already answers that nothing is
    // playing.
    tween.isDead = !tween.isKept;
    Complete(tween);
}

void Advance(Playing& tween) {
    double time = Clock::Time() - tween.start - tween.delay;
    if (time < -Near) return;
    double length = tween.Length();
    bool isAtEnd = time >= length - Near;
    Move(tween, isAtEnd ? length : std::max(time, 0.0), false);
    if (isAtEnd && !tween.isDead) Finish(tween);
}

void JumpToEnd(Playing& tween) {
    if (tween.isFinished) return;
    if (tween.IsEndless()) {
        tween.isDead = true;
        return;
    }
    bool isFine = Guarded("Tween", [&tween] { Move(tween, tween.Length(), true); });
    if (isFine && !tween.isDead) Guarded("Tween", [&tween] { Finish(tween); });
    tween.isDead = tween.isDead || !isFine;
}

}  // namespace

void Tweens::Run() {
    // Tweens started meanwhile come behind and wait for the next frame.
    for (std::size_t i = 0, count = inOrder.size(); i < count; ++i) {
        Playing& tween = *inOrder[i];
        if (tween.isDead || tween.isInSequence) continue;
        bool rests = tween.isFinished || tween.startFrame == Clock::Frame();
        if (tween.HasLostTarget() || (!rests && !Guarded("Tween", [&tween] { Advance(tween); }))) Kill(tween);
    }
    // What a dead one held may start new ones as it goes, so they go last.
    std::vector<Playing*> dead;
    std::erase_if(inOrder, [&dead](Playing* tween) {
        // An item of a sequence leaves the order but is not freed here: its sequence still points
        // to it and frees it along with itself.
        if (tween->isDead && !tween->isInSequence) dead.push_back(tween);
        return tween->isDead || tween->isInSequence;
    });
    for (Playing* tween : dead) Free(*tween);
}

int Tweens::Count() {
    return static_cast<int>(std::count_if(inOrder.begin(), inOrder.end(), [](Playing* tween) { return !tween->isDead; }));
}

// Frees the records at once and calls nothing back, so it belongs outside Run, which walks the
// same list.
void Tweens::Clear() {
    std::erase_if(inOrder, [](Playing* tween) { return tween->isInSequence; });  // they go with it
    for (Playing* tween : std::exchange(inOrder, {})) Free(*tween);
}

Tween StartTween(std::unique_ptr<Motion> motion, const Object* target, float seconds) {
    Playing& made = Make(target, seconds);
    made.motion = std::move(motion);
    return HandleOf(made);
}

void KillTweens(const Object& target, bool complete) {
    if (target.Id().slot >= byTarget.size()) return;
    std::vector<Playing*> found;
    for (Playing* tween : byTarget[target.Id().slot]) {
        if (tween->target == target.Id() && !tween->isDead) found.push_back(tween);
    }
    if (complete) {
        // SetOwner adds a tween to the list when it is called, so the list need not be in the
        // order of the start. Sorted, the tween started last writes last here too.
        std::sort(found.begin(), found.end(), [](Playing* a, Playing* b) { return a->number < b->number; });
        for (Playing* tween : found) {
            if (!tween->isDead) JumpToEnd(*tween);
        }
    }
    for (Playing* tween : found) Kill(*tween);
}

// --- the handle

Tween& Tween::SetEase(Ease ease) {
    if (Playing* tween = Find(id_)) tween->ease = ease;
    return *this;
}

Tween& Tween::SetDelay(float seconds) {
    if (Playing* tween = Find(id_)) tween->delay = std::max(seconds, 0.0f);
    return *this;
}

Tween& Tween::SetLoops(int count, bool thereAndBack) {
    if (Playing* tween = Find(id_)) {
        tween->loops = count;
        tween->thereAndBack = thereAndBack;
    }
    return *this;
}

Tween& Tween::SetOwner(Object& owner) {
    if (Playing* tween = Find(id_)) SetTarget(*tween, owner.Id());
    return *this;
}

Tween& Tween::OnStart(std::function<void()> call) {
    if (Playing* tween = Find(id_)) CallsOf(*tween).start = std::move(call);
    return *this;
}

Tween& Tween::OnStep(std::function<void()> call) {
    if (Playing* tween = Find(id_)) CallsOf(*tween).step = std::move(call);
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> call) {
    if (Playing* tween = Find(id_)) CallsOf(*tween).complete = std::move(call);
    return *this;
}

bool Tween::IsPlaying() const {
    Playing* tween = Find(id_);
    return tween && !tween->isFinished && !tween->HasLostTarget();
}

void Tween::Kill() {
    if (Playing* tween = Find(id_)) Engine::Kill(*tween);
}

void Tween::Complete() {
    Playing* tween = Find(id_);
    if (tween && !tween->HasLostTarget()) JumpToEnd(*tween);
}

void Tween::GoTo(float seconds) {
    Playing* tween = Find(id_);
    if (!tween || tween->HasLostTarget()) return;
    tween->isFinished = false;
    // At clock time 10 with a delay of 1, GoTo(0.5) sets the start to 8.5, so that Advance carries
    // on from 0.5.
    tween->start = Clock::Time() - tween->delay - seconds;
    Move(*tween, std::clamp<double>(seconds, 0, tween->Length()), true);
}

// --- sequences

Sequence::Sequence() {
    // It is in the running order from here on with a length of 0, so it is to be filled before its
    // first Advance, which would end it while empty.
    Playing& made = Make(nullptr, 0);
    made.timeline = std::make_unique<Timeline>();
    tween_ = HandleOf(made);
}

void Sequence::Put(Tween tween, double at) {
    Playing* sequence = Find(tween_.Id());
    Playing* added = Find(tween.Id());
    // A tween belongs to one sequence at most, because the sequence frees its items: in two it
    // would be freed twice.
    if (!sequence || !added || added == sequence || added->isInSequence) return;
    added->isInSequence = true;
    sequence->timeline->items.push_back({at, added, {}});
    sequence->timeline->lastStart = at;
    // The delay, loops and length of the added tween are read now, so they are to be set before it
    // is added.
    sequence->seconds = std::max(sequence->seconds, static_cast<float>(at + Span(sequence->timeline->items.back())));
}

Sequence& Sequence::Append(Tween tween) {
    if (Playing* sequence = Find(tween_.Id())) Put(tween, sequence->seconds);
    return *this;
}

Sequence& Sequence::Join(Tween tween) {
    if (Playing* sequence = Find(tween_.Id())) Put(tween, sequence->timeline->lastStart);
    return *this;
}

Sequence& Sequence::AppendInterval(float seconds) {
    if (Playing* sequence = Find(tween_.Id())) {
        // Join goes by this start, Append by the new end: after 1 second and an interval of 0.5
        // they place a tween at 1 and at 1.5.
        sequence->timeline->lastStart = sequence->seconds;
        sequence->seconds += std::max(seconds, 0.0f);
    }
    return *this;
}

Sequence& Sequence::AppendCallback(std::function<void()> call) {
    if (Playing* sequence = Find(tween_.Id())) {
        sequence->timeline->items.push_back({sequence->seconds, nullptr, std::move(call)});
        sequence->timeline->lastStart = sequence->seconds;
    }
    return *this;
}

Sequence& Sequence::KeepUntilKilled() {
    // Finish then leaves it alive, and Run passes it over until GoTo clears isFinished.
    if (Playing* sequence = Find(tween_.Id())) sequence->isKept = true;
    return *this;
}

}  // namespace Engine
