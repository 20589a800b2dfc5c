#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "content/compiler/Picture.h"
#include "content/compiler/Workshop.h"

// Packs the pictures of one folder into an atlas.
namespace Content {

struct PackedAsset {
    std::string path;  // in the pack
    Stored stored;
};

// The atlas and its pages, as they go into a pack under `path`.
std::vector<PackedAsset> MakeAtlas(Workshop& workshop, const std::string& path, const std::vector<Drawing>& drawings);

// An atlas of this picture alone, which fills its page and therefore repeats beyond its edges.
std::vector<PackedAsset> MakeRepeating(Workshop& workshop, const std::string& path, Drawing drawing);

}  // namespace Content
