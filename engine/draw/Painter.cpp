/*
 * Draws a frame with OpenGL ES. Paint sends the textures, clears the target, uploads all vertices
 * and indices, then goes through the batches in order. For each one it sets the clip, takes a
 * program from ProgramFor, sets uniforms and textures in UseLook and draws from the shared index
 * buffer. Programs are linked at first use and kept by the bits of AbilitiesFor. Colours are
 * multiplied by their alpha from the vertex shader on, and the blend function counts on that.
 */
#include "engine/draw/Painter.h"

#include <epoxy/gl.h>
#include <fmt/format.h>

#include <cmath>
#include <cstddef>
#include <optional>
#include <stdexcept>
#include <utility>

#include "engine/base/SlowWork.h"

namespace Engine {
namespace {

constexpr float BareHalf = 0.55f;  // up to here nobody sees that pictures have half their pixels

// What a program can do. Each adds a line "#define NAME" to the source.
enum Ability : unsigned { Textured = 1, Letters = 2, Recolours = 4, Greys = 8, Masked = 16, AbilityCount = 5 };
// The order must follow the bits of Ability, because Link pairs name i with bit 1 << i: Recolours
// is 4, which is bit 2, so its name stands third.
constexpr const char* AbilityNames[AbilityCount] = {"TEXTURED", "LETTERS", "RECOLOURS", "GREYS", "MASKED"};

// The locations 0 to 3 match the order of the attributes table in the constructor. Position also
// goes on unchanged, because the mask is placed in world coordinates. Multiplying rgb by alpha
// here is what all later steps expect.
constexpr const char* VertexSource = R"(
uniform vec4 view;  // scale and shift from world to screen
uniform vec2 offset;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 letterEdge;
out vec2 texturePoint;
out vec2 worldPoint;
out vec4 tint;
out vec2 edge;

void main() {
    gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
    texturePoint = uv + offset;
    worldPoint = position;
    tint = vec4(color.rgb * color.a, color.a);
    edge = letterEdge;
}
)";

// Recolour needs the plain colour, so alpha is divided out before and multiplied in again after,
// and alpha 0 is skipped. The mask scales all four channels alike and leaves nothing outside 0 to
// 1 of its own axes. Only the last line changes alpha alone: with mixing.x at 0 the blend keeps
// everything behind and adds the colour. For letters, an edge at 0.5 with a softness of 0.05 fades
// in from 0.45 to 0.55.
constexpr const char* FragmentSource = R"(
precision highp float;
uniform sampler2D picture;
uniform vec2 mixing;  // 1 covers what is behind, 0 adds light to it; and how grey it is
in vec2 texturePoint;
in vec2 worldPoint;
in vec4 tint;
in vec2 edge;  // where it lies, how soft it is
out vec4 result;

#ifdef RECOLOURS
uniform vec3 shift;  // hue in turns, saturation, value

vec3 Recolour(vec3 rgb) {
    vec4 p = rgb.g < rgb.b ? vec4(rgb.bg, -1.0, 2.0 / 3.0) : vec4(rgb.gb, 0.0, -1.0 / 3.0);
    vec4 q = rgb.r < p.x ? vec4(p.xyw, rgb.r) : vec4(rgb.r, p.yzx);
    float range = q.x - min(q.w, q.y);
    float hue = fract(abs(q.z + (q.w - q.y) / (6.0 * range + 1e-5)) + shift.x);
    float saturation = clamp(range / (q.x + 1e-5) + shift.y, 0.0, 1.0);
    float value = clamp(q.x + shift.z, 0.0, 1.0);
    vec3 wheel = clamp(abs(fract(hue + vec3(1.0, 2.0 / 3.0, 1.0 / 3.0)) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
    return value * mix(vec3(1.0), wheel, saturation);
}
#endif

#ifdef MASKED
uniform sampler2D mask;
uniform vec4 maskAxes;
uniform vec2 maskOrigin;
uniform vec4 maskArea;
#endif

void main() {
#if defined(LETTERS)
    // The texture tells how far the outline is; 0.5 lies on it. One screen pixel is the sharpest edge.
    float away = texture(picture, texturePoint).r;
    float soft = max(0.7 * length(vec2(dFdx(away), dFdy(away))), edge.y);
    vec4 color = tint * smoothstep(edge.x - soft, edge.x + soft, away);
#elif defined(TEXTURED)
    vec4 color = texture(picture, texturePoint, -0.4) * tint;  // rather sharp than smooth
#else
    vec4 color = tint;
#endif

#ifdef RECOLOURS
    if (color.a > 0.0) color.rgb = Recolour(color.rgb / color.a) * color.a;
#endif
#ifdef GREYS
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), mixing.y);
#endif
#ifdef MASKED
    vec2 at = maskOrigin + maskAxes.xy * worldPoint.x + maskAxes.zw * worldPoint.y;
    vec2 inside = step(vec2(0.0), at) * step(at, vec2(1.0));
    vec2 point = maskArea.xy + vec2(at.x, 1.0 - at.y) * maskArea.zw;
    color *= texture(mask, point).a * inside.x * inside.y;
#endif
    result = vec4(color.rgb, color.a * mixing.x);
}
)";

// Whether it shows a picture so small that the shader takes one of its smaller levels. None when there is nothing to see.
std::optional<bool> IsShrunk(const DrawFrame& frame, const std::uint32_t* corners, IntPair picture, float pixelsPerUnit) {
    // With the shader's bias of -0.4 and a filter that takes the nearest level, the first smaller
    // level comes in at 2^0.9, about 1.87. This limit lies a little lower, so triangles near that
    // border still get their levels.
    constexpr float Most = 1.8f;  // pixels of the picture to one on the screen; see the shader's preference
    const Vertex &a = frame.vertices[corners[0]], &b = frame.vertices[corners[1]], &c = frame.vertices[corners[2]];
    const Vec2 ab = (b.position - a.position) * pixelsPerUnit, ac = (c.position - a.position) * pixelsPerUnit;
    const float area = std::abs(ab.x * ac.y - ab.y * ac.x);
    if (area < 0.01f) return std::nullopt;
    auto inPicture = [&](Vec2 uv) { return Vec2{uv.x * static_cast<float>(picture.x), uv.y * static_cast<float>(picture.y)}; };
    const Vec2 toB = inPicture(b.uv - a.uv), toC = inPicture(c.uv - a.uv);
    // How far the picture moves for one pixel across and one up. With ab = (10, 0), ac = (0, 10)
    // and 20 picture pixels along each, the area is 100 and both lengths are 200, above 180:
    // shrunk. With 17 along each they are 170, and it isn't.
    const Vec2 across = toB * ac.y - toC * ab.y, up = toC * ab.x - toB * ac.x;  // times the area
    return std::max(across.Length(), up.Length()) > Most * area;
}

// For the bound texture. A processor that paints is much quicker when there is no level to choose.
void ChooseLevels(bool hasSmaller) {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasSmaller ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
}

// Both pointers must lie in frame.indices: their distance from its start becomes the byte offset
// into the index buffer, which holds the same array.
void DrawTriangles(const std::uint32_t* first, const std::uint32_t* end, const DrawFrame& frame) {
    if (first == end) return;
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(end - first), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>((first - frame.indices.data()) * sizeof(std::uint32_t)));
}

// Where a batch goes over to pictures that need smaller levels, or back, a new draw begins.
void DrawBySize(const DrawFrame& frame, const DrawBatch& batch, float pixelsPerUnit) {
    const std::uint32_t *first = frame.indices.data() + batch.firstIndex, *end = first + batch.indexCount;
    // A filter belongs to the texture, not to the unit, so picture and mask would share it. A
    // masked batch therefore skips the loop and is drawn at once, with levels.
    bool isShrunk = batch.isMasked;  // the mask may lie on the same texture
    for (const std::uint32_t* at = first; at != end && !batch.isMasked; at += 3) {
        const bool isNow = IsShrunk(frame, at, batch.texture->SizeSent(), pixelsPerUnit).value_or(isShrunk);
        if (isNow == isShrunk) continue;
        ChooseLevels(isShrunk);
        // Draws the run up to this triangle and starts the next one here. If the very first
        // triangle differs, the run is empty and DrawTriangles returns at once.
        DrawTriangles(std::exchange(first, at), at, frame);
        isShrunk = isNow;
    }
    ChooseLevels(isShrunk);
    DrawTriangles(first, end, frame);
}

unsigned Compile(GLenum kind, const std::string& source) {
    unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char reason[1000] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    throw std::runtime_error(fmt::format("The shader doesn't compile: {}", reason));
}

// The #version line must be the very first of the source, so the head goes in front of both
// shaders.
unsigned Link(unsigned abilities) {
    std::string head = "#version 300 es\n";
    for (unsigned i = 0; i < AbilityCount; ++i) {
        if (abilities & (1u << i)) head += fmt::format("#define {}\n", AbilityNames[i]);
    }
    unsigned vertex = Compile(GL_VERTEX_SHADER, head + VertexSource);
    unsigned fragment = Compile(GL_FRAGMENT_SHADER, head + FragmentSource);
    unsigned program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    return program;
}

// The result is also the index into programs_. A texture gives either Letters or Textured, never
// both.
unsigned AbilitiesFor(const DrawBatch& batch) {
    unsigned abilities = 0;
    if (batch.texture) abilities |= batch.texture->HoldsDistances() ? Letters : Textured;
    if (batch.look.hue != 0 || batch.look.saturation != 0 || batch.look.value != 0) abilities |= Recolours;
    if (batch.look.grey != 0) abilities |= Greys;
    if (batch.isMasked) abilities |= Masked;
    return abilities;
}

}  // namespace

struct Painter::Program {
    unsigned name = 0;
    GLint view, offset, mixing, shift, maskAxes, maskOrigin, maskArea;
};

Painter::Painter() : programs_(1u << AbilityCount) {
    glGenVertexArrays(1, &vertexArray_);
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &indexBuffer_);
    // The vertex array remembers the index buffer bound while it is current, and each attribute
    // remembers the vertex buffer bound when it is set. So these three calls must come before the
    // attributes.
    glBindVertexArray(vertexArray_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);

    struct Attribute {
        int size;
        GLenum type;
        std::size_t offset;
    };
    const Attribute attributes[] = {
        {2, GL_FLOAT, offsetof(Vertex, position)},
        {2, GL_FLOAT, offsetof(Vertex, uv)},
        {4, GL_UNSIGNED_BYTE, offsetof(Vertex, color)},
        {2, GL_UNSIGNED_BYTE, offsetof(Vertex, edge)},
    };
    for (unsigned i = 0; i < std::size(attributes); ++i) {
        glEnableVertexAttribArray(i);
        glVertexAttribPointer(i, attributes[i].size, attributes[i].type, attributes[i].type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<const void*>(attributes[i].offset));
    }
}

Painter::~Painter() {
    // Slots that were never used hold the name 0, which OpenGL ignores.
    for (const Program& program : programs_) glDeleteProgram(program.name);
    glDeleteBuffers(1, &vertexBuffer_);
    glDeleteBuffers(1, &indexBuffer_);
    glDeleteVertexArrays(1, &vertexArray_);
}

const Painter::Program& Painter::ProgramFor(const DrawBatch& batch) {
    Program& program = programs_[AbilitiesFor(batch)];
    if (program.name != 0) return program;
    OnSlowWork("a shader");
    program.name = Link(AbilitiesFor(batch));
    // glUniform1i acts on the program in use, so this must come before the samplers get their
    // units below.
    glUseProgram(program.name);
    // Gives -1 for a uniform that this program was built without, and OpenGL ignores values set at
    // -1. So UseLook can set them without asking what the program has.
    auto place = [&](const char* name) { return glGetUniformLocation(program.name, name); };
    program.view = place("view");
    program.offset = place("offset");
    program.mixing = place("mixing");
    program.shift = place("shift");
    program.maskAxes = place("maskAxes");
    program.maskOrigin = place("maskOrigin");
    program.maskArea = place("maskArea");
    glUniform1i(place("picture"), 0);
    glUniform1i(place("mask"), 1);
    return program;
}

void Painter::Paint(const DrawFrame& frame, const Rect& view, const Rect& pixels) {
    // Textures first: sending one changes what is bound.
    constexpr float CanvasUnits = 100;  // to a unit of the world
    const float pixelsPerUnit = pixels.height / (view.height * CanvasUnits);
    // A view 10 units high on 1080 pixels gives 1.08 and no halving; on 540 pixels it gives 0.54,
    // just under BareHalf, and one halving.
    const int halvings = pixelsPerUnit > BareHalf ? 0 : 1;
    if (TextureRef ahead = Texture::TakeAhead()) ahead->Upload(halvings);
    for (const DrawBatch& batch : frame.batches) {
        if (batch.texture) batch.texture->Upload(halvings);
        if (batch.isMasked) batch.mask.texture->Upload(halvings);
    }

    constexpr Color Beside = Color::Bytes(27, 15, 60);  // where the window is wider or taller than the screen
    // glClear heeds the scissor but not the viewport. The first clear, with the scissor off,
    // colours everything; the second blackens only the rectangle of the view.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(Beside.r, Beside.g, Beside.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    const int x = static_cast<int>(pixels.x), y = static_cast<int>(pixels.y);
    const int width = static_cast<int>(pixels.width), height = static_cast<int>(pixels.height);
    glViewport(x, y, width, height);
    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, width, height);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    // Fits colours already multiplied by alpha: the source is added whole, and its alpha only
    // tells how much of the background goes.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    glBindVertexArray(vertexArray_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(frame.vertices.size() * sizeof(Vertex)), frame.vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(frame.indices.size() * sizeof(std::uint32_t)),
                 frame.indices.data(), GL_STREAM_DRAW);

    Vec2 scale{2 / view.width, 2 / view.height};
    for (const DrawBatch& batch : frame.batches) {
        Rect clip = batch.isClipped ? batch.clip : view;
        // Rounds edges, not sizes, so clips that share an edge meet at the same pixel. Clamping
        // keeps them within the view: for 0 to 10 on 1000 pixels, 2.5 gives 250 and 12 gives 1000.
        auto toPixel = [](float at, float from, float size, float pixel, float pixelCount) {
            float part = Clamp01((at - from) / size);
            return static_cast<int>(std::lround(pixel + part * pixelCount));
        };
        int left = toPixel(clip.x, view.x, view.width, pixels.x, pixels.width);
        int right = toPixel(clip.x + clip.width, view.x, view.width, pixels.x, pixels.width);
        int bottom = toPixel(clip.y, view.y, view.height, pixels.y, pixels.height);
        int top = toPixel(clip.y + clip.height, view.y, view.height, pixels.y, pixels.height);
        glScissor(left, bottom, right - left, top - bottom);

        const Program& program = ProgramFor(batch);
        glUseProgram(program.name);
        // Brings the view to the range -1 to 1. For x from 2 to 12 the scale is 0.2 and the shift
        // -1.4, so 2 becomes -1 and 12 becomes 1.
        glUniform4f(program.view, scale.x, scale.y, -view.Center().x * scale.x, -view.Center().y * scale.y);
        UseLook(program, batch);
        const std::uint32_t* first = frame.indices.data() + batch.firstIndex;
        if (batch.texture && !batch.texture->HoldsDistances()) DrawBySize(frame, batch, pixels.height / view.height);
        else DrawTriangles(first, first + batch.indexCount, frame);
    }
    glDisable(GL_SCISSOR_TEST);
}

void Painter::UseLook(const Program& program, const DrawBatch& batch) {
    const Look& look = batch.look;
    glUniform2f(program.offset, look.offset.x, look.offset.y);
    glUniform2f(program.mixing, look.additive ? 0.0f : 1.0f, look.grey);
    glUniform3f(program.shift, look.hue / 360, look.saturation, look.value);
    if (batch.isMasked) {
        const DrawBatch::Mask& mask = batch.mask;
        glUniform4f(program.maskAxes, mask.fromWorld.xAxis.x, mask.fromWorld.xAxis.y, mask.fromWorld.yAxis.x,
                    mask.fromWorld.yAxis.y);
        glUniform2f(program.maskOrigin, mask.fromWorld.origin.x, mask.fromWorld.origin.y);
        glUniform4f(program.maskArea, mask.area.x, mask.area.y, mask.area.width, mask.area.height);
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, mask.texture->Name());
        ChooseLevels(true);
    }
    // Unit 0 comes last so that it stays active for ChooseLevels in DrawBySize.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, batch.texture ? batch.texture->Name() : 0);
}

}  // namespace Engine
