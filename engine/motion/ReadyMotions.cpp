/*
 * Writes ready-made movements, such as a hop or a blink, as ordinary key tracks for one part of a
 * skeleton. AddReadyMotion looks up the element's name in a table, checks the length where one is
 * needed, and runs the function found there. That function reads its attributes from the element
 * and appends its tracks through a MotionWriter. Finish is not called here, so attributes left
 * over are not reported by this code.
 */
#include "engine/motion/ReadyMotions.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <span>
#include <stdexcept>

namespace Engine {
namespace {

using Channel = Skeleton::Channel;

// Lives for one call and only borrows the element and the list. Blink alone reads shut, where
// Skeleton::AtRest means that there is no picture to switch to.
struct MotionWriter {
    Element& element;
    int part;
    float shut;
    float length;
    std::vector<Skeleton::Motion>& motions;

    void Add(Channel channel, std::vector<KeyFrame> keys) { motions.push_back({part, channel, {std::move(keys)}}); }
};

struct ChannelName {
    const char* name;
    std::vector<Channel> channels;
    float rest;
};
// Shake uses the first three entries and only the first channel of each, so turn, x and up must
// stay in front. The last number is the value at which the channel changes nothing.
const ChannelName SwayChannels[] = {
    {"turn", {Channel::Turn}, 0},     {"x", {Channel::X}, 0},
    {"up", {Channel::Up}, 0},         {"scale", {Channel::ScaleX, Channel::ScaleY}, 1},
    {"scaleX", {Channel::ScaleX}, 1}, {"scaleY", {Channel::ScaleY}, 1},
};

// A wave around rest. Between two turning points the soft ease is exactly a piece of a sine.
std::vector<KeyFrame> Wave(const MotionWriter& writer, float rest, float far, int times, float shift) {
    std::vector<KeyFrame> keys;
    float swing = writer.length / static_cast<float>(times);
    // Only the fraction of shift counts: 1.25 and 0.25 both give 0.5.
    float quarter = shift - std::floor(shift) + 0.25f;
    // The turning points reach beyond both ends, so time 0 and the full length lie between two
    // keys for any shift. With length 2, one swing and no shift, keys at -0.5 and 0.5 pass through
    // rest at 0, and those at 1.5 and 2.5 do so at 2, so a loop closes without a jolt.
    for (int half = -3; half <= 2 * times + 1; ++half) {
        keys.push_back({swing * (quarter + 0.5f * static_cast<float>(half)), rest + (half % 2 == 0 ? far : -far)});
    }
    return keys;
}

int Times(Element& element) {
    int times = element.Whole("times", 1);
    // Keeps Wave from dividing by zero and its track to 2005 keys at most.
    if (times < 1 || times > 1000) throw std::runtime_error("times should be 1 to 1000");
    return times;
}

void Breathe(MotionWriter& writer) {
    float amount = writer.element.Number("amount", 0.04f);
    int times = Times(writer.element);
    float shift = writer.element.Number("shift", 0);
    writer.Add(Channel::ScaleY, Wave(writer, 1, amount, times, shift));
    // Width moves against height by half as much: at the default amount the peak is 1.04 high and
    // 0.98 wide.
    writer.Add(Channel::ScaleX, Wave(writer, 1, -amount / 2, times, shift));
}

void Sway(MotionWriter& writer) {
    int times = Times(writer.element);
    float shift = writer.element.Number("shift", 0);
    for (const ChannelName& name : SwayChannels) {
        float far = writer.element.Number(name.name, 0);
        if (far == 0) continue;
        for (Channel channel : name.channels) writer.Add(channel, Wave(writer, name.rest, far, times, shift));
    }
}

void Blink(MotionWriter& writer) {
    constexpr float Closing = 0.05f, Shut = 0.07f, Opening = 0.08f, Flat = 0.1f;
    std::vector<float> times = ReadTimes(writer.element.Text("at"));
    if (times.empty()) times = {writer.length / 2};
    // Keys must be in order of time, whatever order the attribute has.
    std::ranges::sort(times);
    std::vector<KeyFrame> keys{{0, writer.shut == Skeleton::AtRest ? 1 : Skeleton::AtRest}};
    for (float time : times) {
        // A blink that would start before the last one has ended waits for that end, which keeps
        // the keys in order.
        time = std::max(time, keys.back().time);
        if (writer.shut == Skeleton::AtRest) {
            // Without a shut picture the part is flattened: a blink at 1 has height 1 at 0.95, 0.1
            // from 1 to 1.07, and 1 again at 1.15.
            keys.insert(
                keys.end(),
                {{std::max(time - Closing, keys.back().time), 1}, {time, Flat}, {time + Shut, Flat}, {time + Shut + Opening, 1}});
        } else {
            // With a picture it is swapped in at once and out again 0.12 seconds later, with
            // nothing in between.
            keys.push_back({.time = time, .value = writer.shut, .jumps = true});
            keys.push_back({.time = time + Closing + Shut, .value = Skeleton::AtRest, .jumps = true});
        }
    }
    writer.Add(writer.shut == Skeleton::AtRest ? Channel::ScaleY : Channel::Show, keys);
}

// Squeezes in height and gives way in width, or the other way round.
void Squash(MotionWriter& writer, const std::vector<KeyFrame>& height) {
    std::vector<KeyFrame> width = height;
    // Times and eases stay those of the height. A height of 0.78 gives a width of 1 + 0.22 * 0.8 =
    // 1.176, and 1 stays 1.
    for (KeyFrame& key : width) key.value = 1 + (1 - key.value) * 0.8f;
    writer.Add(Channel::ScaleY, height);
    writer.Add(Channel::ScaleX, width);
}

// Turns a share of the movement into a time: from 1 and lasting 0.6, half is 1.3.
struct Span {
    float at, lasts;
    float operator()(float part) const { return at + lasts * part; }
};
Span ReadSpan(Element& element, float lasts) { return {element.Number("at", 0), element.Number("for", lasts)}; }

void Hop(MotionWriter& writer) {
    float up = writer.element.Number("up", 20);
    Span when = ReadSpan(writer.element, 0.6f);
    // By default it leaves the ground at 0.15 seconds, is highest at 0.3 and lands at 0.45. The
    // squash below dips before the start and again just after landing.
    writer.Add(Channel::Up, {{when(0), 0}, {when(0.25f), 0}, {when(0.5f), up, Ease::OutQuad}, {when(0.75f), 0, Ease::InQuad}});
    Squash(writer, {{when(0), 1},
                    {when(0.2f), 0.78f},
                    {when(0.32f), 1.14f, Ease::OutQuad},
                    {when(0.5f), 1},
                    {when(0.72f), 1.1f},
                    {when(0.82f), 0.8f, Ease::OutQuad},
                    {when(1), 1, Ease::OutBack}});
}

void Wobble(MotionWriter& writer) {
    constexpr float Swings[] = {0, -1, 0.7f, -0.45f, 0.25f, -0.1f, 0};
    float amount = writer.element.Number("amount", 0.15f);
    Span when = ReadSpan(writer.element, 0.6f);
    std::vector<KeyFrame> keys;
    // The number of keys so far serves as the index, so the seven swings spread from 0 to 1; the 6
    // must stay one less than their count.
    for (float swing : Swings) keys.push_back({when(static_cast<float>(keys.size()) / 6), 1 + amount * swing});
    Squash(writer, keys);
}

void Shake(MotionWriter& writer) {
    constexpr int Swings = 10;
    Span when = ReadSpan(writer.element, 0.5f);
    bool isNamed = writer.element.Has("x") || writer.element.Has("up") || writer.element.Has("turn");
    for (const ChannelName& name : std::span(SwayChannels).first(3)) {
        // A bare shake turns by 8. Once x, up or turn is written, only those given are used.
        float far = writer.element.Number(name.name, !isNamed && name.channels[0] == Channel::Turn ? 8 : 0);
        if (far == 0) continue;
        std::vector<KeyFrame> keys{{when(0), 0}};
        for (int i = 1; i <= Swings; ++i) {
            float part = static_cast<float>(i) / Swings;
            // Changes side at each key and fades evenly: a far of 8 gives -7.2, 6.4, -5.6 and so
            // on to 0 at the tenth.
            keys.push_back({when(part), far * (1 - part) * (i % 2 == 0 ? 1 : -1)});
        }
        writer.Add(name.channels[0], keys);
    }
}

struct Ready {
    std::string_view name;
    void (*write)(MotionWriter&);
    bool needsLength;
};
// The flag must be true for functions that use writer.length, as Wave and the default time of
// Blink do.
constexpr Ready Motions[] = {
    {"breathe", Breathe, true}, {"sway", Sway, true},      {"blink", Blink, true},
    {"hop", Hop, false},        {"wobble", Wobble, false}, {"shake", Shake, false},
};

const Ready* Find(const Element& element) {
    auto found = std::ranges::find(Motions, element.Name(), &Ready::name);
    return found == std::end(Motions) ? nullptr : found;
}

}  // namespace

bool NeedsLength(const Element& element) {
    const Ready* ready = Find(element);
    return ready && ready->needsLength;
}

bool AddReadyMotion(Element& element, int part, float shut, float length, std::vector<Skeleton::Motion>& motions) {
    const Ready* ready = Find(element);
    if (!ready) return false;
    // Without a length the keys of a wave would all fall on the same time.
    if (ready->needsLength && length <= 0) throw Slip("<{}> needs the length of its animation", element.Name());
    MotionWriter writer{element, part, shut, length, motions};
    // Tracks go straight into the list, so if a later attribute throws, those already added
    // remain.
    ready->write(writer);
    return true;
}

}  // namespace Engine
