#pragma once

#include <functional>
#include <string>
#include <vector>

#include "content/tools/AtlasPainter.h"
#include "engine/draw/Texture.h"

// Pictures with a word under each, set left to right in rows, and saved as one file.
class ContactSheet {
public:
    using Draw = std::function<void(cairo_t*, double left, double top)>;

    void Add(double width, double height, std::string caption, Draw draw);
    void Add(Engine::Pixels picture, std::string caption);
    void StartRow(std::string title);
    void Save(const std::string& file) const;  // throws when it cannot

private:
    struct Tile {
        double left, top, height;
        std::string caption;
        Draw draw;
    };
    void EndRow();

    std::vector<Tile> tiles_;
    double left_ = 0, top_ = 0;      // of the next tile
    double width_ = 0, height_ = 0;  // of all so far
};
