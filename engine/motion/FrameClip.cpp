/*
 * Builds a FrameClip from its XML text. Read takes the name from the path and lets ReadClip go
 * through the children: keys become tracks, events become bound calls, and both stretch the clip's
 * length to the latest time seen. Two tables tie the written names to channels and to methods of
 * ClipEvents. Anything unknown throws, and ReadDocument adds the line.
 */
#include "engine/motion/FrameClip.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/base/FromText.h"
#include "engine/motion/Element.h"

namespace Engine {
namespace {

using ClipChannel = FrameClip::Channel;

// One attribute and the channels it fills, one for each number of its value.
struct Written {
    std::string_view name;
    std::vector<ClipChannel> channels;
};
// ReadTracks chooses how to read a value by the first channel alone. Color must therefore begin
// with Red, and its order must match the red, green, blue that ReadTint writes.
const Written Channels[] = {
    // clang-format off
    {"x", {ClipChannel::X}},           {"y", {ClipChannel::Y}},           {"z", {ClipChannel::Z}},
    {"turn", {ClipChannel::Turn}},     {"turnX", {ClipChannel::TurnX}},   {"turnY", {ClipChannel::TurnY}},
    {"scaleX", {ClipChannel::ScaleX}}, {"scaleY", {ClipChannel::ScaleY}}, {"scale", {ClipChannel::ScaleX, ClipChannel::ScaleY}},
    {"width", {ClipChannel::Width}},   {"height", {ClipChannel::Height}}, {"alpha", {ClipChannel::Alpha}},
    {"sprite", {ClipChannel::Sprite}}, {"active", {ClipChannel::Active}},
    // clang-format on
    {"color", {ClipChannel::Red, ClipChannel::Green, ClipChannel::Blue}},
};

// Each entry of Calls sets just one of the three pointers, and that one decides which argument
// ReadEvents asks for.
struct Call {
    std::string_view name;
    void (ClipEvents::*plain)() = nullptr;
    void (ClipEvents::*withNumber)(int) = nullptr;
    void (ClipEvents::*withText)(const std::string&) = nullptr;
};
constexpr Call Calls[] = {
    {.name = "Front", .plain = &ClipEvents::Front},
    {.name = "Behind", .plain = &ClipEvents::Behind},
    {.name = "End", .plain = &ClipEvents::End},
    {.name = "Retain", .plain = &ClipEvents::Retain},
    {.name = "Release", .plain = &ClipEvents::Release},
    {.name = "PlaySfx", .withNumber = &ClipEvents::PlaySfx},
    {.name = "PlayVibrateLevel", .withNumber = &ClipEvents::PlayVibrateLevel},
    {.name = "Shake", .withNumber = &ClipEvents::Shake},
    {.name = "PlayRandomSfx", .withText = &ClipEvents::PlayRandomSfx},
    {.name = "Vibrate", .withText = &ClipEvents::Vibrate},
};

void ReadActive(std::string_view text, std::span<float> numbers) {
    bool active = false;
    if (!FromText(text, active)) throw Slip("'{}' should be true or false", text);
    numbers[0] = active ? 1 : 0;
}

void ReadTracks(Element& element, FrameClip& clip) {
    // Taken before Rest is called, or 'node' would be looked up as a channel.
    std::string node(element.Text("node"));
    for (const char* name : element.Rest()) {
        std::string_view keys = element.Text(name);
        auto written = std::ranges::find(Channels, std::string_view(name), &Written::name);
        if (written == std::end(Channels)) throw Slip("keys know no '{}'", name);
        ClipChannel channel = written->channels[0];

        ReadValue readValue = ReadNumbers;
        if (channel == ClipChannel::Red) readValue = ReadTint;
        if (channel == ClipChannel::Active) readValue = ReadActive;
        if (channel == ClipChannel::Sprite) {
            readValue = [&clip](std::string_view text, std::span<float> numbers) {
                SpriteRef sprite;
                if (text != "none" && !FromText(text, sprite)) throw Slip("there is no sprite '{}'", text);
                // The key's number is the place its sprite is about to get: with two sprites
                // already in the clip it is 2. The word 'none' stores an empty SpriteRef, so it
                // has a number as well.
                numbers[0] = static_cast<float>(clip.sprites.size());
                clip.sprites.push_back(std::move(sprite));
            };
        }
        auto tracks = ReadKeys(keys, static_cast<int>(written->channels.size()), readValue);
        for (std::size_t i = 0; i < tracks.size(); ++i) {
            if (channel == ClipChannel::Active || channel == ClipChannel::Sprite) {
                // These numbers must not be mixed: halfway between sprites 2 and 5 would be 3.5,
                // which picks sprite 3. An ease written on such a key has no effect.
                for (KeyFrame& key : tracks[i].keys) key.jumps = true;
            }
            clip.length = std::max(clip.length, tracks[i].End());
            clip.tracks.push_back({node, written->channels[i], std::move(tracks[i])});
        }
    }
}

void ReadEvents(Element& element, FrameClip& clip) {
    std::string_view name = element.Text("call");
    auto call = std::ranges::find(Calls, name, &Call::name);
    if (call == std::end(Calls)) throw Slip("nothing can be called '{}'", name);

    // A null member pointer gives an empty function, which one of the two branches below then
    // replaces.
    std::function<void(ClipEvents&)> calls = call->plain;
    if (auto function = call->withNumber) {
        // The argument is read now, so a wrong number throws while loading and not while playing.
        // Calls without a number never ask for one, and Finish then rejects it.
        calls = [function, number = element.Whole("number", 0)](ClipEvents& events) { (events.*function)(number); };
    }
    if (auto function = call->withText) {
        calls = [function, text = std::string(element.Text("text"))](ClipEvents& events) { (events.*function)(text); };
    }
    // One event for each time: '0.2,30f' makes the same call at 0.2 and at 0.5 seconds.
    for (float time : ReadTimes(element.Text("at", "0"))) {
        clip.length = std::max(clip.length, time);
        clip.events.push_back({time, calls});
    }
}

void ReadClip(Element& root, FrameClip& clip) {
    for (Element& element : root.Children()) {
        if (element.Name() == "keys") ReadTracks(element, clip);
        else if (element.Name() == "event") ReadEvents(element, clip);
        else throw Slip("there is no <{}> here", element.Name());
        element.Finish();
    }
    // Must come after the children, whose latest time is the default here. A written length wins
    // even when it is shorter.
    clip.length = root.Number("length", clip.length);
    if (std::string_view loops = root.Text("loop", "false"); !FromText(loops, clip.loops)) {
        throw Slip("'{}' should be true or false", loops);
    }
    root.Finish();
}

}  // namespace

std::shared_ptr<FrameClip> FrameClip::Read(const AssetBytes& source) {
    auto clip = std::make_shared<FrameClip>();
    std::string_view name = source.path;
    // Without a slash, npos + 1 wraps to 0 and the whole path stays. The name ends at the first
    // dot, so 'ui/Open.big.clip' gives 'Open'.
    name = name.substr(name.find_last_of('/') + 1);
    clip->name = name.substr(0, name.find('.'));
    ReadDocument(source.Text(), "clip", [&](Element& root) { ReadClip(root, *clip); });
    // Stable, so that events at the same time keep the order in which they were written.
    std::ranges::stable_sort(clip->events, {}, &Event::time);
    return clip;
}

}  // namespace Engine
