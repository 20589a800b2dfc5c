/*
 * Places tiles as they are added and draws them only in Save, when the size of the sheet is known.
 * Whatever a draw function refers to must therefore live until Save.
 */
#include "content/tools/sheet/ContactSheet.h"

#include <algorithm>

namespace {

constexpr double RowWidth = 1960, Gap = 4, CaptionHeight = 20, LetterWidth = 7;  // pixels

}  // namespace

void ContactSheet::Add(double width, double height, std::string caption, Draw draw) {
    width = std::max(width, LetterWidth * static_cast<double>(caption.size()));
    // Tiles of 240 pixels advance by 244, so eight fit: the eighth ends at 1948, and a ninth would
    // end at 2192.
    if (left_ + width > RowWidth) EndRow();
    tiles_.push_back({left_, top_, height, std::move(caption), std::move(draw)});
    width_ = std::max(width_, left_ + width);
    height_ = std::max(height_, top_ + height + CaptionHeight);
    left_ += width + Gap;
}

void ContactSheet::Add(Engine::Pixels picture, std::string caption) {
    Add(picture.width, picture.height, std::move(caption), [picture](cairo_t* painter, double left, double top) {
        cairo_set_source_surface(painter, ToSurface(picture).get(), left, top);
        cairo_paint(painter);
    });
}

// The title is a tile without a picture, with a row of its own. Ending a row that is already empty
// changes nothing.
void ContactSheet::StartRow(std::string title) {
    EndRow();
    Add(0, 0, std::move(title), [](cairo_t*, double, double) {});
    EndRow();
}

void ContactSheet::EndRow() {
    left_ = 0;
    top_ = height_;
}

void ContactSheet::Save(const std::string& file) const {
    Sheet sheet(width_, height_);
    for (const Tile& tile : tiles_) {
        tile.draw(sheet, tile.left, tile.top);
        sheet.Write(tile.left, tile.top + tile.height + CaptionHeight * 0.7, tile.caption);
    }
    sheet.Save(file.c_str());
}
