/*
 * Turns a kind, a name, a file and optional extras into one picture. main finds the kind in a
 * table and hands an Order to its function, which reads the extras by position and throws when
 * something is wrong, so that main can print the reason. Apart from the atlas, each kind is put on
 * a Stage, which must exist before anything is loaded or created. Most results pass through a
 * ContactSheet, while a template is written as a single full picture.
 */
#include <algorithm>
#include <cstdio>
#include <span>

#include "content/tools/sheet/Stage.h"
#include "engine/app/Application.h"
#include "engine/base/FromText.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Png.h"
#include "engine/files/Files.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Selectable.h"
#include "tools/EffectSamples.h"
#include "ui/effects/PfxDefine.h"
#include "ui/effects/PfxManager.h"
#include "ui/effects/RewardFlyPage.h"
#include "ui/framework/UIManager.h"

// Draws a piece of content into one picture, for looking at: see content/sheet.
namespace {

using namespace Engine;

// The extras are a view of the program's own arguments. One that is missing reads as empty text,
// or as the default the caller gives for a number.
struct Order {
    std::string name, file;
    std::span<char*> extras;

    std::string Text(std::size_t index) const { return index < extras.size() ? extras[index] : ""; }
    float Number(std::size_t index, float otherwise) const {
        if (index >= extras.size()) return otherwise;
        float number = 0;
        // The default is used only for a missing extra; one that is present but unreadable, zero
        // or negative throws.
        if (!FromText(Text(index), number) || number <= 0) throw std::runtime_error(Text(index) + " is no number above 0");
        return number;
    }
};

void DrawAtlas(const Order& order) {
    AtlasPainter atlas(order.name);
    double scale = order.Number(0, 1);
    ContactSheet sheet;
    sheet.StartRow(fmt::format("{} sprites on {} pages", atlas.Sprites().size(), atlas.PageCount()));
    for (const auto& sprite : atlas.Sprites()) {
        // The two spaces widen the caption, so that the names of neighbours do not run together.
        // The function is called in Save, while the atlas and its sprites are still alive.
        sheet.Add(sprite.size.x * scale, sprite.size.y * scale, sprite.name + "  ",
                  [&](cairo_t* painter, double left, double top) { atlas.Draw(painter, sprite, left, top, scale); });
    }
    sheet.Save(order.file);
}

// The largest picture fills the stage up to a margin for jumps.
float FittingScale(const Skeleton& skeleton) {
    // Starting at 1 keeps the division below from dividing by zero when the skin has no pictures.
    // Only the first skin is measured.
    float largest = 1;
    for (const SpriteRef& picture : skeleton.Skins()[0].pictures) {
        if (picture) largest = std::max({largest, picture->size.x, picture->size.y});
    }
    // With a largest side of 540 this gives 1080 / 540 * 0.65 = 1.3.
    return Stage::Width * 100 / largest * 0.65f;
}

// Shows each skin at rest first, then the animations, one picture for each moment. The puppet is
// posed anew for every picture instead of being played through, and Wait(0) makes one step without
// time passing, so that the pose reaches the screen.
void DrawPuppet(const Order& order) {
    Stage stage;
    auto skeleton = stage.Load<Skeleton>("Motion/" + order.name);
    Node& node = *Node::Create("Puppet");
    node.SetLocalScale(FittingScale(*skeleton));
    auto& player = *node.Add<SkeletonPlayer>();
    player.SetSkeleton(skeleton);

    ContactSheet sheet;
    for (const Skeleton::Skin& skin : skeleton->Skins()) {
        player.SetSkin(skin.name);
        stage.Wait(0);
        sheet.Add(stage.Picture(Stage::Width), skin.name);
    }
    std::string only = order.Text(0), skin = order.Text(1);
    // A single chosen animation gets 40 moments, which fill five rows of eight; otherwise each
    // animation gets one row.
    int moments = Stage::Moments * (only.empty() ? 1 : 5);
    for (const Skeleton::Animation& animation : skeleton->Animations()) {
        if (!only.empty() && animation.name != only) continue;
        sheet.StartRow(animation.name);
        for (int i = 0; i < moments; ++i) {
            // Dividing by one less than the number of moments puts the first at 0 and the last at
            // the very end: eight moments of 1.4 s lie 0.2 s apart.
            float time = animation.length * static_cast<float>(i) / static_cast<float>(moments - 1);
            player.SetSkin(skin);  // and back to rest, or it would glide over from the moment before
            player.Play(0, animation.name).SetTime(time);
            stage.Wait(0);
            sheet.Add(stage.Picture(Stage::Width), fmt::format("{:.2f} s", time));
        }
    }
    sheet.Save(order.file);
}

// A length above 0 is the sign that a player knows the clip. The first such player below the root
// is taken, and null means there is none.
ClipPlayer* PlayerOf(Node& root, const std::string& clip) {
    for (auto* player : root.AllBelow<ClipPlayer>()) {
        if (player->Length(clip) > 0) return player;
    }
    return nullptr;
}

// Tries the templates in the order of the pack and stops at the first with a player for the clip.
// Loading takes a path without the ending, so that is cut off first. A template that does not load
// is passed over.
std::string TemplateThatPlays(const std::string& clip) {
    auto pack = PackFile::Open(Files::InPackage("BuiltIn.pack"));
    for (std::string_view file : pack->Paths()) {
        if (!file.ends_with(Template::Ending)) continue;
        std::string path(file.substr(0, file.size() - Template::Ending.size()));
        auto found = Resources::Load<Template>(path);
        if (found && PlayerOf(found->Root(), clip)) return path;
    }
    throw std::runtime_error("no template plays it");
}

// A clip moves the nodes of a template, so it is shown on one.
void DrawClip(const Order& order) {
    Stage stage;
    auto clip = stage.Load<FrameClip>("Motion/" + order.name);
    // Naming a template as the second extra avoids the search through the pack.
    std::string path = order.Text(1).empty() ? TemplateThatPlays(order.name) : order.Text(1);
    Node& root = stage.Show(path);
    ClipPlayer* player = PlayerOf(root, order.name);
    if (!player) throw std::runtime_error(path + " does not play it");
    // The player may sit in a branch that is switched off, so every node from it up to the root is
    // switched on before playing.
    for (Node* node = &player->GetNode(); node; node = node->Parent()) node->SetActive(true);
    stage.Wait(0);
    player->Play(order.name);

    ContactSheet sheet;
    sheet.StartRow(fmt::format("{} on {}", order.name, path));
    Vec3 place = player->GetNode().Position();
    // The place was read once before filming, so the view stays still even if the clip moves the
    // node. For a root with a rect the default is wider than the screen, which makes Picture
    // return all of it.
    stage.Film(sheet, clip->length, order.Number(0, root.Rect() ? 2 * Stage::Width : 4), {place.x, place.y});
    sheet.Save(order.file);
}

// A looping effect is shown for its delay and one round. Any other runs until its last particle
// has lived its longest: delay 0.5, emission for 2 s and a life of up to 1.5 give 4 s. Without a
// rate the last burst counts as the last start, so bursts must be in order of time.
float SecondsOf(const ParticleEffect& effect) {
    if (effect.loop) return effect.delay + effect.seconds;
    float lastStart = effect.rate > 0 ? effect.seconds : effect.bursts.empty() ? 0 : effect.bursts.back().time;
    return effect.delay + lastStart + effect.life.to;
}

void DrawParticles(const Order& order) {
    Stage stage;
    auto effect = stage.Load<ParticleEffect>("Particles/" + order.name);
    auto& system = *Node::Create("Particles")->Add<ParticleSystem>();
    system.SetEffect(effect);
    system.Play();

    ContactSheet sheet;
    stage.Film(sheet, SecondsOf(*effect), order.Number(0, 6));
    sheet.Save(order.file);
}

void DrawEffect(const Order& order) {
    using namespace View::Effect::Pfx;
    Stage stage;
    auto kind = EnumValue<PfxType>(order.name);
    if (kind == PfxType::None) throw std::runtime_error("there is no such effect");
    // The result is not kept; the call is here because it throws when the effect's template cannot
    // be loaded.
    stage.Load<Template>(PfxDefine::PfxPath(kind));
    stage.ShowBubbles();
    float seconds = order.Number(0, 1);
    auto request = Base::PfxInfoFactory::Pop(kind, {}, {.Duration = seconds, .IsPlayEffect = true});
    View::PfxPreview::FillLikeACaller(*request);
    PfxManager::Instance()->ShowEffect(request);

    ContactSheet sheet;
    sheet.StartRow(order.name);
    stage.Film(sheet, seconds, order.Number(1, 4));
    sheet.Save(order.file);
}

void DrawTemplate(const Order& order) {
    IntPair screen{1080, 1920};
    // An empty extra leaves the default size as it is. The size is needed before the stage is
    // made.
    std::sscanf(order.Text(1).c_str(), "%dx%d", &screen.x, &screen.y);
    Stage stage(screen);
    stage.Show(order.name);
    stage.Wait(order.Number(0, 1));
    WritePng(order.file, stage.WholePicture());
}

std::vector<Config::ConfigIdCount> ReadItems(std::span<char*> words) {
    std::vector<Config::ConfigIdCount> items;
    auto read = [&](const char* word) {
        auto& item = items.emplace_back();
        return std::sscanf(word, "%d:%d", &item.Id, &item.Count) == 2;
    };
    // all_of is true for an empty list, so that case is tested separately. Reading stops at the
    // first bad word, and the half-read item is dropped with the exception.
    if (words.empty() || !std::ranges::all_of(words, read)) throw std::runtime_error("expected items, written like 1:200");
    return items;
}

void DrawReward(const Order& order) {
    using namespace UI::CommonReward;
    constexpr float UntilOpen = 3.2f, UntilLanded = 1.2f;  // seconds, for any chest
    auto chest = EnumValue<ChestKelvorType>(order.name);
    // The name is turned into a value and back, and is accepted only if it comes out unchanged.
    if (EnumName(chest) != order.name) throw std::runtime_error("there is no such chest");
    FlyRewardData reward{.Reward = std::make_shared<ManyCommonReward>(RewardType::None, ReadItems(order.extras)), .Type = chest};
    Stage stage;
    stage.ShowHome();
    UI::UIManager& pages = *UI::UIManager::Instance();
    pages.OpenPage(UI::UIType::RewardFly, {reward});

    ContactSheet sheet;
    sheet.StartRow("presented");
    stage.Film(sheet, UntilOpen, 2 * Stage::Width);
    // Film stops half a step short of its seconds, so the tap falls 3 s after opening: eight steps
    // of 0.4 s, less 0.2 s.
    pages.GetPage<UI::RewardFly::RewardFlyPage>(UI::UIType::RewardFly)->GetNode().GetBelow<Button>()->Clicked();
    sheet.StartRow("tapped");
    stage.Film(sheet, UntilLanded, 2 * Stage::Width);
    sheet.Save(order.file);
}

struct Kind {
    std::string_view name;
    const char* extras;
    void (*draw)(const Order&);
};
// Both the lookup and the usage text come from this table, so a new kind needs only its function
// and a line here.
constexpr Kind Kinds[] = {
    {"atlas", "[SCALE]", DrawAtlas},
    {"puppet", "[ANIMATION [SKIN]]", DrawPuppet},
    {"clip", "[WIDTH [TEMPLATE]]", DrawClip},
    {"particles", "[WIDTH]", DrawParticles},
    {"effect", "[SECONDS [WIDTH]]", DrawEffect},
    {"template", "[SECONDS [WIDTHxHEIGHT]]", DrawTemplate},
    {"reward", "ITEM...", DrawReward},
};

}  // namespace

int main(int count, char** arguments) {
    // With too few arguments the search is for an empty name, which no kind has, so the usage is
    // printed. Past this check arguments[2] and arguments[3] exist.
    auto kind = std::ranges::find(Kinds, count > 3 ? arguments[1] : "", &Kind::name);
    if (kind == std::end(Kinds)) {
        for (const Kind& each : Kinds) fmt::print(stderr, "usage: content/sheet {} NAME FILE.png {}\n", each.name, each.extras);
        return 2;
    }
    try {
        kind->draw({arguments[2], arguments[3], {arguments + 4, arguments + count}});
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}: {}\n", arguments[2], error.what());
        return 1;
    }
    Application::Close();
}
