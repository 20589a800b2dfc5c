#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "content/compiler/Workshop.h"
#include "engine/resource/AtlasFile.h"

// Pictures are drawn as SVG, one canvas unit to a pixel, and named after their
// file. One file may hold a family: every <?sprite?> line in it makes one
// picture, with its own values for the $names in the drawing. content/PICTURES.md
// tells the whole of it.
namespace Content {

// The text of one picture, ready to be rendered.
struct Drawing {
    std::string name;
    std::filesystem::path file;
    std::string svg;
    bool keepsMargin = false;  // nothing is cut off
    int line = 0;              // of its root, whose attributes say how it is packed
};

// The rendered picture without its clear margin. `info` lies on no page yet.
struct Picture {
    Engine::AtlasFile::Sprite info;
    int width = 0, height = 0;
    Bytes pixels;  // as in AtlasFile
};

std::vector<Drawing> ReadDrawings(Workshop& workshop, const std::filesystem::path& file);
Hash KeyOf(const Drawing& drawing);
Picture Render(Workshop& workshop, const Drawing& drawing);  // from the cache if it is there

}  // namespace Content
