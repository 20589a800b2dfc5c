#include <string>

#include "engine/app/StartEngine.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/draw/Material.h"
#include "engine/draw/ParticleEffect.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonAnimator.h"
#include "engine/resource/Resources.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Template.h"
#include "start/GameClasses.h"
#include "ui/framework/UIManager.h"

// Run by the build behind the compiler. Templates, puppets, clips, particles and materials
// are packed as they are written, and only the game's own classes know what may stand in
// them: so they read every one here, and whatever they complain of fails the build.
namespace {

using namespace Engine;

// A clip is right only for the nodes that it is played on.
void InspectClips(const Template& read, std::string_view file) {
    for (const auto* player : read.Root().AllBelow<ClipPlayer>()) {
        for (const auto& clip : player->Clips()) {
            if (!clip) continue;
            for (const FrameClip::Track& track : clip->tracks) {
                if (track.node.empty() || player->GetNode().Find(track.node)) continue;
                LogError("{}: the clip {} moves '{}', which is not below {}", file, clip->name, track.node,
                         player->GetNode().Name());
            }
        }
    }
}

void InspectPuppets(const Template& read, std::string_view file) {
    for (const auto* look : read.Root().AllBelow<SkeletonLook>()) {
        if (!look->GetSkeleton()) continue;
        Guarded(file, [look] { look->GetSkeleton()->FindSkin(look->Skin()); });
    }
    for (const auto* player : read.Root().AllBelow<SkeletonAnimator>()) {
        if (!player->GetSkeleton() || player->StartAnimation().empty()) continue;
        Guarded(file, [player] { player->GetSkeleton()->FindAnimation(player->StartAnimation()); });
    }
}

void Inspect(const Template& read, std::string_view file) {
    InspectClips(read, file);
    InspectPuppets(read, file);
}

void Inspect(const auto&, std::string_view) {}

template <class T>
void ReadAll(const PackFile& pack) {
    for (std::string_view file : pack.Paths()) {
        if (!file.ends_with(T::Ending)) continue;
        if (auto read = Resources::Load<T>(file.substr(0, file.size() - T::Ending.size()))) Inspect(*read, file);
    }
}

// Every row of the table of pages names a class and a template that are there.
void InspectPages(const PackFile& pack) {
    for (const UI::Core::UIInfo& page : UI::AllPages()) {
        if (!FindClass(page.PageType)) LogError("There is no class {}: is it registered?", page.PageType);
        if (!pack.Has(page.Template().append(Template::Ending))) LogError("There is no template {}", page.Template());
    }
}

}  // namespace

int main(int count, char** arguments) {
    const std::string file = count == 2 ? arguments[1] : "";
    static bool isRight = true;
    AddLogListener([](const LogLine& line) { isRight &= line.kind == LogKind::Log; });
    StartEngine();
    Logic::RegisterGameClasses();
    if (!Resources::Open(file)) return 1;

    auto pack = PackFile::Open(file);
    ReadAll<Material>(*pack);
    ReadAll<ParticleEffect>(*pack);
    ReadAll<Skeleton>(*pack);
    ReadAll<FrameClip>(*pack);
    ReadAll<Template>(*pack);
    InspectPages(*pack);
    Resources::Close();
    return isRight ? 0 : 1;
}
