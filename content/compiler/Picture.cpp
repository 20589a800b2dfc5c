/*
 * Turns an SVG file into one or more drawings, and a drawing into pixels with the frame that a
 * sprite needs. ReadDrawings works on text and tree: includes are pasted in, then each sprite line
 * yields one drawing with its own values, then pictures with parts are cut into their groups.
 * Render takes one drawing and goes through the cache; to make a picture, the drawing is parsed
 * again for its frame, painted with librsvg on a cairo surface, and cropped. Mistakes are thrown
 * as Problem with file and line.
 */
#include "content/compiler/Picture.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <map>
#include <memory>
#include <pugixml.hpp>

#include "content/compiler/Problem.h"
#include "content/compiler/Xml.h"
#include "engine/resource/ByteStream.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

constexpr std::uint64_t PictureVersion = 1;  // raise it when the same drawing would give other pixels
constexpr int ClearMargin = 1;               // kept around what is cut out, so that turned sprites have soft edges
constexpr float LargestSide = 2040;          // canvas units, what a page can hold

template <auto Free>
struct Freer {
    template <class T>
    void operator()(T* thing) const {
        Free(thing);
    }
};

// --- from file to drawings

// The file as it is written, for telling where a mistake stands.
struct Source {
    fs::path file;
    std::string text;
    // Points to the file whose include led here, which lives on the stack of the caller; null for
    // the outermost.
    const Source* includer = nullptr;

    int LineWith(std::string_view words) const {  // 0 when they came from another file
        std::size_t at = text.find(words);
        return at == text.npos ? 0 : LineOf(text, static_cast<std::ptrdiff_t>(at));
    }
    bool IsWithin(const fs::path& other) const { return file == other || (includer && includer->IsWithin(other)); }
};

// <?include shared/Light.svg?> stands for everything below the root of that file.
void Include(Workshop& workshop, const Source& source, pugi::xml_node node) {
    for (pugi::xml_node child = node.first_child(); child;) {
        // Taken first, because child may be removed below. The pasted nodes lie before it and are
        // not walked again.
        pugi::xml_node next = child.next_sibling();
        if (child.type() == pugi::node_pi && std::string_view(child.name()) == "include") {
            // Relative to the including file. Normalised, so that a detour such as
            // "../shared/Light.svg" does not hide a circle from IsWithin.
            fs::path file = (source.file.parent_path() / child.value()).lexically_normal();
            int line = LineOf(source.text, child.offset_debug());
            if (!workshop.Has(file)) throw Problem(source.file, line, fmt::format("there is no {}", file.string()));
            if (source.IsWithin(file)) throw Problem(source.file, line, fmt::format("{} includes itself", file.string()));
            Source other{file, workshop.Read(file), &source};
            pugi::xml_document included;
            ParseXml(included, other.file, other.text);
            // Its own includes are resolved before the copy, from its own folder.
            Include(workshop, other, included.document_element());
            for (pugi::xml_node part : included.document_element().children()) node.insert_copy_before(part, child);
            node.remove_child(child);
        } else {
            Include(workshop, source, child);
        }
        child = next;
    }
}

using Values = std::map<std::string, std::string, std::less<>>;

// isalnum takes no negative values, which a plain char can hold for UTF-8 bytes.
bool IsNameLetter(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

// Puts the family member's own values in place of $names.
std::string Fill(const Source& source, std::string_view text, const Values& values) {
    // What is filled in is not searched for names again. With base="#F2465A", fill="$base" becomes
    // fill="#F2465A"; "$baseDark" asks for baseDark, as the name runs as far as it can. A lone $
    // has no name and throws.
    std::string filled;
    for (std::size_t i = 0; i < text.size();) {
        if (text[i] != '$') {
            filled += text[i++];
            continue;
        }
        std::size_t end = i + 1;
        while (end < text.size() && IsNameLetter(text[end])) ++end;
        auto value = values.find(text.substr(i + 1, end - i - 1));
        if (value == values.end()) {
            std::string_view name = text.substr(i, end - i);
            throw Problem(source.file, source.LineWith(name), fmt::format("no <?sprite?> line gives a value to {}", name));
        }
        filled += value->second;
        i = end;
    }
    return filled;
}

// The renderer leaves out without a word what is filled with a gradient that it cannot find.
void CheckLinks(const Source& source, std::string_view svg) {
    constexpr std::string_view Link = "url(#";
    for (std::size_t at = svg.find(Link); at != svg.npos; at = svg.find(Link, at + 1)) {
        std::string_view link = svg.substr(at, svg.find(')', at) - at), id = link.substr(Link.size());
        if (svg.find(fmt::format("id=\"{}\"", id)) != svg.npos) continue;
        throw Problem(source.file, source.LineWith(link), fmt::format("nothing has the id {}", id));
    }
}

// A puppet is drawn as one picture and cut into the groups at its root: "Owl/wingL" shows that group
// alone. Each part keeps the frame of the whole, so it lies where it was drawn.
std::vector<Drawing> CutIntoParts(const Drawing& whole) {
    pugi::xml_document svg;
    ParseXml(svg, whole.file, whole.svg);
    std::vector<Drawing> parts;
    // Each part starts as a full copy, from which the other groups are taken. Gradients and
    // whatever else is no group at the root stay in every part.
    for (pugi::xml_node part : svg.document_element().children("g")) {
        std::string id = part.attribute("id").value();
        if (id.empty()) throw Problem(whole.file, whole.line, "every group at the root of a picture with parts needs an id");
        pugi::xml_document alone;
        alone.reset(svg);
        for (pugi::xml_node other = alone.document_element().child("g"); other;) {
            pugi::xml_node next = other.next_sibling("g");
            if (id != other.attribute("id").value()) alone.document_element().remove_child(other);
            other = next;
        }
        parts.push_back({whole.name + "/" + id, whole.file, XmlText(alone), false, whole.line});
    }
    return parts;
}

// False without the attribute. The parts keep it, as the root is copied, and ReadFrame relies on
// that.
bool HasParts(const pugi::xml_document& svg) { return svg.document_element().attribute("data-parts").as_bool(); }

// --- from drawing to pixels

struct Frame {
    Engine::AtlasFile::Sprite info;
    float pixelsPerUnit = 1;
};

// "8" for all sides, "8 12" for left and right, then bottom and top, or all four: left bottom right top.
Engine::AtlasFile::Border ReadBorder(const Drawing& drawing, std::string_view text) {
    std::vector<float> sides = Numbers(text);
    if (sides.empty()) return {};
    if (sides.size() == 1) return {sides[0], sides[0], sides[0], sides[0]};
    if (sides.size() == 2) return {sides[0], sides[1], sides[0], sides[1]};
    if (sides.size() == 4) return {sides[0], sides[1], sides[2], sides[3]};
    throw Problem(drawing.file, drawing.line, "data-border takes one, two or four numbers");
}

Frame ReadFrame(const Drawing& drawing) {
    pugi::xml_document svg;
    ParseXml(svg, drawing.file, drawing.svg);
    pugi::xml_node root = svg.document_element();

    Frame frame;
    auto& info = frame.info;
    info.name = drawing.name;
    info.size = {root.attribute("width").as_float(), root.attribute("height").as_float()};
    // Written as a negation so that NaN fails too; a missing attribute reads as 0 and fails as
    // well.
    if (!(info.size.x > 0 && info.size.y > 0 && info.size.x <= LargestSide && info.size.y <= LargestSide)) {
        throw Problem(drawing.file, drawing.line,
                      fmt::format("the picture needs a width and a height, up to {} each", LargestSide));
    }
    info.border = ReadBorder(drawing, root.attribute("data-border").value());
    if (info.border.left + info.border.right > info.size.x || info.border.bottom + info.border.top > info.size.y) {
        throw Problem(drawing.file, drawing.line, "data-border is wider than the picture");
    }
    if (auto pivot = Numbers(root.attribute("data-pivot").value()); pivot.size() == 2) info.pivot = {pivot[0], pivot[1]};
    // In pictures with parts this overrules data-pivot. The pivot is a share of the size counted
    // from the bottom left, while viewBox counts down from the top: "-50 -80 100 100" gives 50/100
    // = 0.5 and 1 - 80/100 = 0.2. The parts share the viewBox and so the point.
    if (auto box = Numbers(root.attribute("viewBox").value()); HasParts(svg) && box.size() == 4) {
        info.pivot = {-box[0] / box[2], 1 + box[1] / box[3]};  // the drawing's 0 0
    }
    frame.pixelsPerUnit = root.attribute("data-scale").as_float(1);
    if (!(frame.pixelsPerUnit > 0 && frame.pixelsPerUnit <= 2))
        throw Problem(drawing.file, drawing.line, "data-scale lies between 0 and 2");
    return frame;
}

using Surface = std::unique_ptr<cairo_surface_t, Freer<cairo_surface_destroy>>;

// Draws the whole document to fit width by height pixels. Either librsvg call can fail and leave
// its reason in error, whose message is copied before it is freed.
Surface Paint(const Drawing& drawing, int width, int height) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, Freer<g_object_unref>> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(drawing.svg.data()), drawing.svg.size(), &error));
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
    std::unique_ptr<cairo_t, Freer<cairo_destroy>> painter(cairo_create(surface.get()));
    RsvgRectangle whole{0, 0, static_cast<double>(width), static_cast<double>(height)};
    if (!handle || !rsvg_handle_render_document(handle.get(), painter.get(), &whole, &error)) {
        std::string reason = error ? error->message : "cannot be drawn";
        g_clear_error(&error);
        throw Problem(drawing.file, drawing.line, reason);
    }
    // Cairo wants drawing finished and flushed before the pixels are read directly.
    painter = nullptr;
    cairo_surface_flush(surface.get());
    return surface;
}

// In pixels from the top left; right and bottom lie one past the last.
struct Box {
    int left, top, right, bottom;
};

// What is left when rows and columns without anything on them are cut off.
Box Visible(const Drawing& drawing, const std::uint32_t* pixels, int stride, int width, int height) {
    // Starts inside out, so that the first visible pixel sets all four sides. Pixels in columns 10
    // to 19 of 100 give left 10 and right 20, with the margin 9 and 21.
    Box box{width, height, 0, 0};
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            if (pixels[y * stride + x] >> 24 == 0) continue;
            box = {std::min(box.left, x), std::min(box.top, y), std::max(box.right, x + 1), std::max(box.bottom, y + 1)};
        }
    }
    // A pixel found makes right at least 1, so 0 means there was none.
    if (box.right == 0) throw Problem(drawing.file, drawing.line, fmt::format("nothing of {} can be seen", drawing.name));
    return {std::max(box.left - ClearMargin, 0), std::max(box.top - ClearMargin, 0), std::min(box.right + ClearMargin, width),
            std::min(box.bottom + ClearMargin, height)};
}

Picture RenderNow(const Drawing& drawing) {
    Frame frame = ReadFrame(drawing);
    Picture picture{frame.info, 0, 0, {}};
    float scale = frame.pixelsPerUnit;
    // Rounded up to whole pixels: 33 units at scale 1.5 are 49.5 and become 50.
    int width = static_cast<int>(std::lround(std::ceil(picture.info.size.x * scale)));
    int height = static_cast<int>(std::lround(std::ceil(picture.info.size.y * scale)));
    Surface surface = Paint(drawing, width, height);

    const auto* pixels = reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface.get()));
    // Cairo gives the row length in bytes, which may exceed the width; here it counts pixels of
    // four bytes.
    int stride = cairo_image_surface_get_stride(surface.get()) / 4;
    const auto& border = picture.info.border;
    // A border is measured from the sides of the whole picture, so cropping would shift it.
    bool isWhole = drawing.keepsMargin || border.left + border.bottom + border.right + border.top > 0;
    Box box = isWhole ? Box{0, 0, width, height} : Visible(drawing, pixels, stride, width, height);

    picture.width = box.right - box.left;
    picture.height = box.bottom - box.top;
    // Back to units, and y from the bottom where cairo counts rows from the top: height 100,
    // box.bottom 90 and scale 2 give 5.
    picture.info.part = {static_cast<float>(box.left) / scale, static_cast<float>(height - box.bottom) / scale,
                         static_cast<float>(picture.width) / scale, static_cast<float>(picture.height) / scale};
    picture.pixels.reserve(std::size_t{4} * static_cast<std::size_t>(picture.width * picture.height));
    for (int y = box.top; y < box.bottom; ++y) {
        for (int x = box.left; x < box.right; ++x) {
            std::uint32_t argb = pixels[y * stride + x];
            // Red, green, blue, alpha: 0x80402010 becomes 40 20 10 80. Cairo's colours are already
            // multiplied by alpha and stay so.
            for (int shift : {16, 8, 0, 24}) picture.pixels.push_back(static_cast<std::byte>(argb >> shift & 0xff));
        }
    }
    return picture;
}

// In the cache a picture is an atlas of one sprite, followed by its pixels.
Bytes Write(const Picture& picture) {
    Engine::AtlasFile single;
    single.pages = {{picture.width, picture.height}};
    single.sprites = {picture.info};
    Engine::ByteWriter writer;
    Bytes head = single.Write();
    writer.Write<std::uint32_t>(static_cast<std::uint32_t>(head.size()));
    writer.Put(head);
    writer.Put(picture.pixels);
    return writer.Release();
}

// Must match Write. Pictures in the cache are found by KeyOf, which knows nothing of this layout,
// so PictureVersion has to rise when it changes.
Picture Read(const Bytes& bytes) {
    Engine::ByteReader reader(bytes);
    auto headSize = reader.Read<std::uint32_t>();
    auto single = Engine::AtlasFile::Read({{}, reader.Take(headSize), nullptr, nullptr});
    auto pixels = reader.Take(reader.Left());
    return {single.sprites.at(0), single.pages.at(0).width, single.pages.at(0).height, {pixels.begin(), pixels.end()}};
}

}  // namespace

std::vector<Drawing> ReadDrawings(Workshop& workshop, const fs::path& file) {
    const Source source{file, workshop.Read(file)};
    pugi::xml_document svg;
    ParseXml(svg, file, source.text);
    Include(workshop, source, svg);

    std::vector<std::pair<std::string, Values>> family;
    // Only lines beside the root count as sprite lines, not those inside it.
    for (pugi::xml_node node = svg.first_child(); node;) {
        pugi::xml_node next = node.next_sibling();
        if (node.type() == pugi::node_pi && std::string_view(node.name()) == "sprite") {
            // The line reads like an element: <?sprite ElementRed base="#F2465A"?>
            pugi::xml_document line;
            std::string linesAbove(static_cast<std::size_t>(LineOf(source.text, node.offset_debug()) - 1), '\n');
            ParseXml(line, file, fmt::format("{}<{}/>", linesAbove, node.value()));
            Values values;
            for (pugi::xml_attribute value : line.document_element().attributes()) values[value.name()] = value.value();
            family.emplace_back(line.document_element().name(), std::move(values));
            svg.remove_child(node);
        }
        node = next;
    }

    std::string text = XmlText(svg);
    std::vector<Drawing> drawings;
    // Without sprite lines there is one drawing, named after the file, and a $ in it is left as it
    // is.
    if (family.empty()) drawings.push_back({file.stem().string(), file, text});
    for (const auto& [name, values] : family) drawings.push_back({name, file, Fill(source, text, values)});
    for (Drawing& drawing : drawings) {
        drawing.line = source.LineWith("<svg");
        CheckLinks(source, drawing.svg);
    }
    if (!HasParts(svg)) return drawings;

    std::vector<Drawing> parts;
    for (const Drawing& drawing : drawings) std::ranges::move(CutIntoParts(drawing), std::back_inserter(parts));
    return parts;
}

// Holds what goes into the cached result; the name is in it because it is stored with the picture.
// File and line are left out, so moving a drawing does not alter its key.
Hash KeyOf(const Drawing& drawing) {
    return Hash().Add("picture").Add(PictureVersion).Add(drawing.name).Add(drawing.svg).Add(std::uint64_t{drawing.keepsMargin});
}

Picture Render(Workshop& workshop, const Drawing& drawing) {
    // The result goes through Write and Read even when just drawn, so a picture is the same fresh
    // or cached.
    return Read(workshop.Cached(KeyOf(drawing), Workshop::Keep::Plain, [&] { return Write(RenderNow(drawing)); }).bytes);
}

}  // namespace Content
