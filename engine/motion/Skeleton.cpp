/*
 * Reads the hand-written text of a skeleton into a Skeleton and later finds its animations, skins
 * and resting places. Parts come first, then their parents, the skins and the animations, since
 * each step looks up by name what an earlier one stored. On the way, picture names become numbers
 * in one shared list. Once that list is complete, each skin gets its own picture for each number,
 * and the joints are placed from these. A mistake in the text ends the reading with an exception,
 * while a missing picture is logged and left empty.
 */
#include "engine/motion/Skeleton.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/draw/Atlas.h"
#include "engine/motion/Element.h"
#include "engine/motion/ReadyMotions.h"

namespace Engine {

using Channel = Skeleton::Channel;

// Turns the text into a skeleton; where it is wrong, says in which part or animation.
class SkeletonReader {
public:
    SkeletonReader(const AssetBytes& source, const Skeleton::FindPicture& findPicture)
        : source_(source), findPicture_(findPicture) {}

    std::shared_ptr<Skeleton> Read() {
        ReadDocument(source_.Text(), "skeleton", [this](Element& root) { ReadRoot(root); });
        // Gives the pointer away, so one reader reads once; a second Read would find made_ empty.
        return std::move(made_);
    }

private:
    void ReadRoot(Element& root) {
        std::string_view drawing = root.Text("drawing");
        // The first colon divides the two: "Atlas/Play:Owl" gives the atlas "Atlas/Play" and the
        // drawing "Owl".
        std::size_t colon = drawing.find(':');
        if (colon == std::string_view::npos) throw std::runtime_error("it names no drawing: write drawing=\"Atlas/Play:Owl\"");
        atlas_ = drawing.substr(0, colon);
        drawing_ = drawing.substr(colon + 1);
        made_->glideTime_ = root.Number("glide", 0);
        root.Finish();

        made_->name_ = source_.path;
        for (Element& part : root.Children("part")) Within("part", part, [&] { ReadPart(part); });
        HangTogether(root.Children("part"));
        for (Element& skin : root.Children("skin")) Within("skin", skin, [&] { ReadSkin(skin); });
        // Without a written skin there is still one in the rest looks, because PlaceJoints and
        // FindSkin count on a first one.
        if (made_->skins_.empty()) made_->skins_.push_back({"", RestLooks(), {}});
        // Read in the order of the text, so "with" can only name an animation that stands further
        // up.
        for (Element& animation : root.Children("animation")) Within("animation", animation, [&] { ReadAnimation(animation); });
        for (const Element& child : root.Children()) {
            if (child.Name() != "part" && child.Name() != "skin" && child.Name() != "animation") throw Unknown(child);
        }
        // Parts, skins and animations may each add a picture name. Run any earlier, this would
        // leave later numbers without an entry in the skins' pictures.
        FindPictures();
        PlaceJoints(root.Children("part"));
    }

    // Puts kind and name before what goes wrong, as in "animation 'fly': there is no part 'tail'".
    // Finish stands inside the try so that its complaint gets them too.
    template <class Call>
    static void Within(std::string_view kind, Element& element, Call&& call) {
        std::string name(element.Text("name"));
        try {
            if (name.empty()) throw std::runtime_error("it has no name");
            call();
            element.Finish();
        } catch (const std::exception& error) {
            throw Slip("{} '{}': {}", kind, name, error.what());
        }
    }
    static std::runtime_error Unknown(const Element& element) { return Slip("there is no <{}> here", element.Name()); }

    int PartNamed(std::string_view name) const {
        auto found = std::ranges::find(made_->parts_, name, &Skeleton::Part::name);
        if (found == made_->parts_.end()) throw Slip("there is no part '{}'", name);
        return static_cast<int>(found - made_->parts_.begin());
    }

    // A number for each name that is written anywhere; what it shows depends on the skin.
    int PictureNamed(std::string_view name) {
        // 0 is kept for no picture, so names count from 1: the first one written gets 1, the
        // second 2, and the first written again still 1.
        if (name == "none") return 0;
        auto found = std::ranges::find(shows_, name);
        if (found == shows_.end()) found = shows_.insert(found, std::string(name));
        return static_cast<int>(found - shows_.begin()) + 1;
    }

    // Changes only what the element writes and keeps the rest of the given look. A tint replaces
    // the colour but leaves alpha, which has its own attribute.
    Skeleton::Look ReadLook(Element& element, Skeleton::Look look) {
        if (element.Has("show")) look.picture = PictureNamed(element.Text("show"));
        if (element.Has("tint")) {
            float tint[3];
            ReadTint(element.Text("tint"), tint);
            look.tint = {tint[0], tint[1], tint[2], look.tint.a};
        }
        look.tint.a = element.Number("alpha", look.tint.a);
        return look;
    }

    void ReadPart(Element& element) {
        std::string_view name = element.Text("name");
        if (std::ranges::find(made_->parts_, name, &Skeleton::Part::name) != made_->parts_.end()) {
            throw std::runtime_error("there are two of that name");
        }
        Skeleton::Part part;
        part.name = name;
        // Shows the picture of its own name unless told otherwise. Noted only then, else
        // FindPictures would look for a picture that may not exist.
        if (!element.Has("show")) part.look.picture = PictureNamed(name);
        part.look = ReadLook(element, part.look);
        // The values are dropped here: HangTogether and PlaceJoints read them again when the other
        // parts and the pictures are known.
        element.Text("on");
        element.Text("joint");
        made_->parts_.push_back(std::move(part));
    }

    // Parents may stand behind their children in the list, which is the order of drawing.
    void HangTogether(std::vector<Element> elements) {
        auto& parts = made_->parts_;
        for (std::size_t i = 0; i < parts.size(); ++i) {
            if (std::string_view on = elements[i].Text("on"); !on.empty()) parts[i].parent = PartNamed(on);
        }
        std::vector<bool> placed(parts.size());
        // Each pass places the parts whose parent is already placed, until a pass adds none. With
        // a wing (0) on a body (1), the first pass places 1, the second 0 and the third nothing:
        // {1, 0}. The huge start value lets the loop begin while the list is empty.
        for (std::size_t before = ~std::size_t{0}; before != made_->parentsFirst_.size();) {
            before = made_->parentsFirst_.size();
            for (std::size_t i = 0; i < parts.size(); ++i) {
                if (placed[i] || (parts[i].parent >= 0 && !placed[parts[i].parent])) continue;
                placed[i] = true;
                made_->parentsFirst_.push_back(static_cast<int>(i));
            }
        }
        auto loose = std::ranges::find(placed, false);
        if (loose != placed.end()) throw Slip("part '{}' hangs on itself", parts[loose - placed.begin()].name);
    }

    std::vector<Skeleton::Look> RestLooks() const {
        std::vector<Skeleton::Look> looks;
        for (const Skeleton::Part& part : made_->parts_) looks.push_back(part.look);
        return looks;
    }

    void ReadSkin(Element& element) {
        Skeleton::Skin skin{std::string(element.Text("name")), RestLooks(), {}};
        for (Element& part : element.Children()) {
            if (part.Name() != "part") throw Unknown(part);
            Skeleton::Look& look = skin.looks[PartNamed(part.Text("name"))];
            look = ReadLook(part, look);
            part.Finish();
        }
        made_->skins_.push_back(std::move(skin));
    }

    // Goes over the children twice, because some motions need a length that may only follow from
    // the keys and events.
    void ReadAnimation(Element& element) {
        Skeleton::Animation animation{
            .name = std::string(element.Text("name")), .length = element.Number("length", 0), .motions = {}, .events = {}};
        // Points into animations_, whose contents may move when it grows; the new animation is
        // therefore added after the last use.
        const Skeleton::Animation* with = element.Has("with") ? &made_->FindAnimation(element.Text("with")) : nullptr;
        for (Element& child : element.Children()) {
            if (child.Name() == "event") ReadEvent(child, animation);
            else if (!NeedsLength(child)) ReadMotions(child, animation);
        }
        // A written length stands, even if keys run past it. Otherwise the latest end counts: keys
        // until 1.2, an event at 1.5 and a "with" of 1 second make 1.5.
        if (animation.length == 0) {
            if (with) animation.length = with->length;
            for (const auto& motion : animation.motions) animation.length = std::max(animation.length, motion.keys.End());
            for (const auto& event : animation.events) animation.length = std::max(animation.length, event.time);
        }
        for (Element& child : element.Children()) {
            if (NeedsLength(child)) ReadMotions(child, animation);
        }
        if (with) Add(*with, animation);
        // Being stable, it leaves the animation's own events before those taken over at the same
        // time.
        std::ranges::stable_sort(animation.events, {}, &Skeleton::Event::time);
        made_->animations_.push_back(std::move(animation));
    }

    static void Add(const Skeleton::Animation& with, Skeleton::Animation& animation) {
        // With a length of 0 the loop over the rounds would never move on.
        if (with.length <= 0) return;
        std::vector<Skeleton::Motion> motions = with.motions;
        for (Skeleton::Motion& motion : motions) {
            // A motion without a period would run once and stop; this lets it repeat inside a
            // longer animation. One with its own period keeps it.
            if (motion.period == 0) motion.period = with.length;
        }
        // What the variant shows wins over what the other one shows.
        animation.motions.insert(animation.motions.begin(), motions.begin(), motions.end());
        // Events have no period, so they are written out for each round. With a length of 2 inside
        // 5 seconds, an event at 1.5 comes at 1.5 and 3.5, while 5.5 is dropped.
        for (float start = 0; start < animation.length; start += with.length) {
            for (Skeleton::Event event : with.events) {
                event.time += start;
                if (event.time <= animation.length) animation.events.push_back(event);
            }
        }
    }

    void ReadEvent(Element& element, Skeleton::Animation& animation) {
        for (float time : ReadTimes(element.Text("at", "0"))) {
            animation.events.push_back(
                {time, std::string(element.Text("name")), element.Whole("number", 0), std::string(element.Text("text"))});
        }
        element.Finish();
        if (element.Text("name").empty()) throw std::runtime_error("an event has no name");
    }

    void ReadMotions(Element& element, Skeleton::Animation& animation) {
        int part = PartNamed(element.Text("part"));
        float shut = element.Has("shut") ? static_cast<float>(PictureNamed(element.Text("shut"))) : Skeleton::AtRest;
        if (element.Name() == "keys") {
            for (const char* name : element.Rest()) ReadChannel(part, name, element.Text(name), animation.motions);
        } else if (!AddReadyMotion(element, part, shut, animation.length, animation.motions)) {
            throw Unknown(element);
        }
        element.Finish();
    }

    void ReadChannel(int part, std::string_view name, std::string_view text, std::vector<Skeleton::Motion>& motions) {
        struct Written {
            std::string_view name;
            std::vector<Channel> channels;
        };
        static const Written Channels[] = {
            {"turn", {Channel::Turn}},     {"x", {Channel::X}},
            {"up", {Channel::Up}},         {"scaleX", {Channel::ScaleX}},
            {"scaleY", {Channel::ScaleY}}, {"scale", {Channel::ScaleX, Channel::ScaleY}},
            {"alpha", {Channel::Alpha}},   {"order", {Channel::Order}},
            {"show", {Channel::Show}},     {"tint", {Channel::Red, Channel::Green, Channel::Blue}},
        };
        auto written = std::ranges::find(Channels, name, &Written::name);
        if (written == std::end(Channels)) throw Slip("keys know no '{}'", name);

        ReadValue readValue = ReadNumbers;
        if (name == "tint") readValue = ReadTint;
        if (name == "show") {
            readValue = [this](std::string_view picture, std::span<float> numbers) {
                numbers[0] = static_cast<float>(PictureNamed(picture));
            };
        }
        auto tracks = ReadKeys(text, static_cast<int>(written->channels.size()), readValue);
        for (std::size_t i = 0; i < tracks.size(); ++i) {
            if (name == "show" || name == "order") {
                // Picture numbers must not be blended: halfway between pictures 2 and 4 lies 3,
                // which has nothing to do with either.
                for (KeyFrame& key : tracks[i].keys) key.jumps = true;
                // Before the first key the part is as at rest.
                if (tracks[i].keys[0].time > 0) {
                    tracks[i].keys.insert(tracks[i].keys.begin(), KeyFrame{.value = name == "show" ? Skeleton::AtRest : 0});
                }
            }
            motions.push_back({part, written->channels[i], std::move(tracks[i])});
        }
    }

    void FindPictures() {
        for (Skeleton::Skin& skin : made_->skins_) {
            // Entry 0 is empty for no picture and shifts the others by one, to match PictureNamed.
            skin.pictures = {nullptr};
            for (std::string name : shows_) {
                // Changes a copy, as the next skin needs the mark again: "{skin}/Wing" becomes
                // "Red/Wing" for the skin "Red".
                if (std::size_t at = name.find("{skin}"); at != std::string::npos) name.replace(at, 6, skin.name);
                SpriteRef picture = findPicture_(atlas_, fmt::format("{}/{}", drawing_, name));
                if (!picture) picture = findPicture_(atlas_, name);
                if (!picture) LogError("{}: {} has no picture '{}/{}' or '{}'", source_.path, atlas_, drawing_, name, name);
                // Added even when empty, otherwise the pictures after it would slide to wrong
                // numbers.
                skin.pictures.push_back(std::move(picture));
            }
        }
    }

    // As written, or else the middle of what the part shows.
    void PlaceJoints(std::vector<Element> elements) {
        // Parents first, so that a part without a picture can take over a finished joint.
        for (int i : made_->parentsFirst_) {
            Skeleton::Part& part = made_->parts_[i];
            const Skeleton::Skin& skin = made_->skins_[0];
            if (std::string_view joint = elements[i].Text("joint"); !joint.empty()) {
                float place[2];
                ReadNumbers(joint, place);
                // The text counts y downwards, the puppet upwards: 12 and 30 become (12, -30).
                part.joint = {place[0], -place[1]};
            } else if (const SpriteRef& picture = skin.pictures[skin.looks[i].picture]) {
                part.joint = Skeleton::PlaceOf(*picture).Center();
            } else if (part.parent >= 0) {
                part.joint = made_->parts_[part.parent].joint;
            }
        }
    }

    const AssetBytes& source_;
    const Skeleton::FindPicture& findPicture_;
    std::string atlas_, drawing_;
    std::vector<std::string> shows_;
    std::shared_ptr<Skeleton> made_ = std::make_shared<Skeleton>();
};

std::shared_ptr<Skeleton> Skeleton::Read(const AssetBytes& source) {
    return Read(source, [](std::string_view atlas, std::string_view name) {
        auto found = Atlas::At(atlas);
        // Ends the reading, unlike a single picture that the atlas lacks.
        if (!found) throw std::runtime_error(fmt::format("it cannot do without the atlas \"{}\"", atlas));
        return found->Find(name);
    });
}

std::shared_ptr<Skeleton> Skeleton::Read(const AssetBytes& source, const FindPicture& findPicture) {
    return SkeletonReader(source, findPicture).Read();
}

Rect Skeleton::PlaceOf(const Sprite& picture) {
    Rect place = picture.drawn;
    place.x -= picture.pivot.x * picture.size.x;
    place.y -= picture.pivot.y * picture.size.y;
    return place;
}

// The reference is good as long as the skeleton lives; the animator's entries keep pointers made
// from it.
const Skeleton::Animation& Skeleton::FindAnimation(std::string_view name) const {
    auto found = std::ranges::find(animations_, name, &Animation::name);
    if (found == animations_.end()) throw Slip("no animation '{}' in the skeleton '{}'", name, name_);
    return *found;
}

const Skeleton::Skin& Skeleton::FindSkin(std::string_view name) const {
    auto found = name.empty() ? skins_.begin() : std::ranges::find(skins_, name, &Skin::name);
    if (found == skins_.end()) throw Slip("no skin '{}' in the skeleton '{}'", name, name_);
    return *found;
}

}  // namespace Engine
