#include "content/compiler/AtlasMaker.h"
#include "content/compiler/Picture.h"
#include "content/compiler/Steps.h"

namespace fs = std::filesystem;

// Every folder of pictures is an atlas: pictures/Play/ is "Atlas/Play", built in,
// and pictures/Remote/UnicornRace/ is a bundle of its own for an event. Shared/
// holds only what other drawings include, and each picture in Repeating/ is an
// atlas of its own.
namespace Content {
namespace {

std::vector<Drawing> ReadAtlas(Workshop& workshop, const fs::path& folder) {
    std::vector<fs::path> files = workshop.Files(folder, ".svg");
    std::vector<std::vector<Drawing>> families(files.size());
    workshop.ForEach(files.size(), [&](std::size_t i) { families[i] = ReadDrawings(workshop, files[i]); });
    std::vector<Drawing> drawings;
    for (auto& family : families) std::ranges::move(family, std::back_inserter(drawings));
    return drawings;
}

// "Atlas/Play:ElementRed"; the parts of a puppet are named by its whole as well.
void AddNames(References& names, const std::string& atlas, const std::vector<Drawing>& drawings) {
    for (const Drawing& drawing : drawings) {
        names.Add(atlas + ":" + drawing.name);
        std::size_t part = drawing.name.find('/');
        if (part != drawing.name.npos) names.Add(atlas + ":" + drawing.name.substr(0, part));
    }
}

template <class Add>
void Pack(Workshop& workshop, References& names, const fs::path& folder, const std::string& path, Add add) {
    const std::size_t told = workshop.Problems().size();
    try {
        std::vector<Drawing> drawings = ReadAtlas(workshop, folder);
        if (drawings.empty()) return;
        AddNames(names, path.substr(0, path.rfind('.')), drawings);
        for (PackedAsset& asset : MakeAtlas(workshop, path, drawings)) add(std::move(asset));
    } catch (const std::exception& problem) {
        if (workshop.Problems().size() == told) workshop.Report(problem);  // else each of its pictures has told
    }
}

}  // namespace

void PackPictures(Workshop& workshop, Package& package) {
    for (const fs::path& folder : workshop.Folders("pictures")) {
        std::string name = folder.filename().string();
        if (name == "Shared" || name == "Remote" || name == "Repeating") continue;
        Pack(workshop, package.Names(), folder, fmt::format("Atlas/{}.spriteatlas", name),
             [&](PackedAsset asset) { package.Add(std::move(asset.path), std::move(asset.stored)); });
    }
    for (const Drawing& drawing : ReadAtlas(workshop, "pictures/Repeating")) {
        std::string path = "Atlas/Repeating/" + drawing.name;
        for (PackedAsset& asset : MakeRepeating(workshop, path + ".spriteatlas", drawing)) {
            package.Add(std::move(asset.path), std::move(asset.stored));
        }
        AddNames(package.Names(), path, {drawing});
    }
    for (const fs::path& folder : workshop.Folders("pictures/Remote")) {
        std::string name = folder.filename().string();
        Pack(workshop, package.Names(), folder, fmt::format("AtlasRemote/{}.spriteatlas", name),
             [&](PackedAsset asset) { package.AddToBundle("atlas_" + name, std::move(asset.path), std::move(asset.stored)); });
    }
}

}  // namespace Content
