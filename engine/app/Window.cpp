#include "engine/app/Window.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <fmt/format.h>
#include <malloc.h>

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <memory>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/app/Application.h"
#include "engine/app/Input.h"
#include "engine/app/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Png.h"
#include "engine/resource/AtlasFile.h"
#include "engine/resource/Resources.h"

namespace Engine {
namespace {

// Pictures pass through buffers of this size and more, which then go back to the system at once.
constexpr int LargeBuffer = 256 * 1024;
// What a painted frame needs for itself stays for the next one.
constexpr int FrameBuffers = 2 * 1024 * 1024;

struct KeyCode {
    SDL_Keycode code;
    Key key;
};
// Held down, only the keys that edit a text go on.
constexpr Key FirstEditingKey = Key::Backspace;
constexpr KeyCode KeyCodes[] = {
    {SDLK_ESCAPE, Key::Back},    {SDLK_AC_BACK, Key::Back},        {SDLK_k, Key::K},           {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete}, {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},    {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},       {SDLK_F1, Key::F1},
};

// What SDL does unless told otherwise is meant for a game that fills the screen.
constexpr std::pair<const char*, const char*> Hints[] = {
    {SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"},
    {SDL_HINT_AUTO_UPDATE_JOYSTICKS, "0"},  // a wait for events would look at them all the time
    {SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"},
    {SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"},  // OpenWindow::IsReturning knows better which click is meant
    {SDL_HINT_IME_INTERNAL_EDITING, "1"},      // the input method shows what is being written in Japanese
};

// The mouse of the window as the one finger. Each frame goes on to the next press
// or release and no further, so whoever looks once a frame misses none.
class WindowInput : public InputSource {
public:
    void Move(Vec2 position) {
        if (!mouse_.empty() && mouse_.back().act == Act::Move) mouse_.pop_back();
        mouse_.push_back({Act::Move, position});
    }
    void Press(Vec2 position) { mouse_.push_back({Act::Press, position}); }
    void Release(Vec2 position) { mouse_.push_back({Act::Release, position}); }
    void Lose() { mouse_.push_back({Act::Lose, mouse_.empty() ? next_.pointer.position : mouse_.back().position}); }
    void Turn(float notches) { next_.pointer.wheel += notches; }
    void Type(Key key) { next_.keys[static_cast<int>(key)] = true; }
    void Type(const char* text) { next_.text += text; }

    InputFrame Read() override {
        next_.pointer.down = next_.pointer.up = false;
        while (!mouse_.empty() && !next_.pointer.down && !next_.pointer.up) {
            MouseStep step = mouse_.front();
            mouse_.pop_front();
            next_.pointer.position = step.position;
            next_.pointer.down = step.act == Act::Press && !isHeld_;
            next_.pointer.up = step.act == Act::Release && isHeld_;
            if (step.act != Act::Move) isHeld_ = step.act == Act::Press;
        }
        next_.pointer.held = isHeld_;
        InputFrame frame = next_;
        next_ = {};
        next_.pointer.position = frame.pointer.position;
        return frame;
    }

private:
    enum class Act { Move, Press, Release, Lose };
    struct MouseStep {
        Act act;
        Vec2 position;
    };
    std::deque<MouseStep> mouse_;
    InputFrame next_;
    bool isHeld_ = false;
};

// The first picture of an atlas, outside the graphics card.
struct Icon {
    static constexpr std::string_view Ending = AtlasFile::Ending;
    static std::shared_ptr<Icon> Read(const AssetBytes& source) {
        AtlasFile atlas = AtlasFile::Read(source);
        return std::make_shared<Icon>(Icon{atlas.sprites.at(0), atlas.pages.at(0).width, atlas.Pixels(0)});
    }
    AtlasFile::Sprite place;
    int pageWidth;
    AssetBytes page;
};

// Never closed before the program ends: textures live in its context, and sprites
// may outlast every scene.
struct OpenWindow {
    SDL_Window* window = nullptr;
    std::unique_ptr<Painter> painter;
    WindowInput* input = nullptr;  // none while a test has put its own in place
    DrawFrame shown, next;
    std::weak_ptr<int> place;  // in the frame; gone when the application was closed
    bool isOffscreen = false;
    bool isMinimized = false;
    bool isBehind = false;  // another window has had the focus, and no click has come since
    Uint64 focusTime = 0;   // when it came back
    bool isStale = true;    // the system may have lost what was on the screen

    // What pictures are painted on: kept for the next one, as most have one size.
    unsigned canvas = 0, canvasPixels = 0;
    IntPair canvasSize;
    std::shared_ptr<std::byte[]> canvasBytes;  // of the last picture

    void Start(const WindowSettings& settings);
    void StartWithoutChip(const WindowSettings& settings);
    void ShowIcon(const Icon& icon);
    void JoinFrame();
    int LongestWait() const;
    void TakeEvents();
    void FollowWindow(int change);
    bool IsReturning();
    void Draw();
    void BindCanvas(IntPair size);
    void Paint(const Rect& pixels) { painter->Paint(shown, Camera::View(), pixels); }
    Rect PicturePlace(IntPair size) const;
    Vec2 ToProfile(int x, int y) const;
};

OpenWindow* current = nullptr;

[[noreturn]] void Fail(std::string_view what) { throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError())); }

IntPair Scaled(IntPair size, float scale) {
    return {static_cast<int>(static_cast<float>(size.x) * scale), static_cast<int>(static_cast<float>(size.y) * scale)};
}

// As large as the display allows.
IntPair FittingSize(IntPair size) {
    constexpr float Room = 0.9f;  // the rest is for the title bar
    SDL_Rect display;
    if (SDL_GetDisplayUsableBounds(0, &display) != 0) return size;
    return Scaled(size, Room * std::min(static_cast<float>(display.h) / static_cast<float>(size.y),
                                        static_cast<float>(display.w) / static_cast<float>(size.x)));
}

void OpenWindow::Start(const WindowSettings& settings) {
    mallopt(M_MMAP_THRESHOLD, LargeBuffer);
    mallopt(M_TRIM_THRESHOLD, FrameBuffers);
    for (auto [hint, value] : Hints) SDL_SetHint(hint, value);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("No display can be used");
    isOffscreen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    // Without a display SDL falls back on it by itself, and the game would run on unseen.
    if (isOffscreen && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) throw std::runtime_error("No display can be used");

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    IntPair size = isOffscreen ? settings.size : FittingSize(settings.size);
    window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window || !SDL_GL_CreateContext(window)) return StartWithoutChip(settings);
    IntPair least = Scaled(settings.size, 0.5f);
    SDL_SetWindowMinimumSize(window, least.x, least.y);
    if (auto icon = settings.icon.empty() ? nullptr : Resources::Load<Icon>(settings.icon)) ShowIcon(*icon);
    SDL_GL_SetSwapInterval(1);
    painter = std::make_unique<Painter>();
}

// An old graphics chip knows less than OpenGL ES 3.0, but the processor can paint as well.
void OpenWindow::StartWithoutChip(const WindowSettings& settings) {
    constexpr const char* WithoutChip = "LIBGL_ALWAYS_SOFTWARE";
    if (std::getenv(WithoutChip)) Fail(window ? "OpenGL ES 3.0 is missing" : "The window cannot be opened");
    setenv(WithoutChip, "1", false);
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);  // the driver is asked for anew
    Start(settings);
}

void OpenWindow::ShowIcon(const Icon& icon) {
    const int left = icon.place.x, top = icon.place.y, width = icon.place.width, height = icon.place.height;
    std::vector<Uint8> straight;  // the desktop wants colours that are not multiplied by alpha
    for (int y = top; y < top + height; ++y) {
        const auto* pixel = reinterpret_cast<const Uint8*>(icon.page.bytes.data()) + (y * icon.pageWidth + left) * 4;
        for (int x = 0; x < width; ++x, pixel += 4) {
            const int alpha = std::max<int>(pixel[3], 1);
            for (int color = 0; color < 3; ++color) straight.push_back(static_cast<Uint8>(pixel[color] * 255 / alpha));
            straight.push_back(pixel[3]);
        }
    }
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(straight.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

void OpenWindow::JoinFrame() {
    if (!place.expired()) return;
    auto taken = std::make_shared<int>();
    place = taken;
    Application::AddToFrame(FramePlace::Window, [this, taken] { TakeEvents(); });
    Application::AddToFrame(FramePlace::Draw, [this, taken] { Draw(); });

    auto source = std::make_unique<WindowInput>();
    input = source.get();
    Input::SetSource(std::move(source));
}

// For the next event, in milliseconds: a window that nobody plays in leaves the processor to others.
int OpenWindow::LongestWait() const {
    constexpr int Minimized = 500, Behind = 30;  // what can be seen still moves
    if (isOffscreen) return 0;
    if (isMinimized) return Minimized;
    return Window::HasFocus() ? 0 : Behind;
}

void OpenWindow::TakeEvents() {
    if (Input::Source() != input) input = nullptr;
    SDL_JoystickUpdate();  // or a game pad that rumbles never ends
    SDL_Event event;
    for (int wait = LongestWait(); SDL_WaitEventTimeout(&event, wait); wait = 0) {
        switch (event.type) {
            case SDL_QUIT:
                Application::Pause();  // as a phone does: what the game prepares for its absence is made then
                Application::Quit();
                break;
            case SDL_WINDOWEVENT: FollowWindow(event.window.event); break;
            case SDL_MOUSEMOTION:
                if (input) input->Move(ToProfile(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONDOWN:
                if (IsReturning() || !input || event.button.button != SDL_BUTTON_LEFT) break;
                input->Press(ToProfile(event.button.x, event.button.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (input && event.button.button == SDL_BUTTON_LEFT) input->Release(ToProfile(event.button.x, event.button.y));
                break;
            case SDL_MOUSEWHEEL:
                if (input) input->Turn(event.wheel.preciseX - event.wheel.preciseY);
                break;
            case SDL_KEYDOWN:
                for (const KeyCode& known : KeyCodes) {
                    bool isMeant = known.code == event.key.keysym.sym && (!event.key.repeat || known.key >= FirstEditingKey);
                    if (input && isMeant) input->Type(known.key);
                }
                if (input && event.key.keysym.sym == SDLK_v && (event.key.keysym.mod & KMOD_CTRL)) {
                    std::unique_ptr<char, void (*)(void*)> pasted(SDL_GetClipboardText(), SDL_free);
                    input->Type(pasted.get());
                }
                break;
            case SDL_TEXTINPUT:
                if (input) input->Type(event.text.text);
                break;
        }
    }
}

// "Restored" is also told of a window that was maximised, and one comes back either way.
void OpenWindow::FollowWindow(int change) {
    isStale = true;
    bool comesBack = change == SDL_WINDOWEVENT_RESTORED || change == SDL_WINDOWEVENT_MAXIMIZED;
    if (change == SDL_WINDOWEVENT_MINIMIZED && !std::exchange(isMinimized, true)) Application::Pause();
    if (comesBack && std::exchange(isMinimized, false)) Application::Resume();
    if (change == SDL_WINDOWEVENT_FOCUS_LOST) {
        isBehind = true;
        if (input) input->Lose();  // the system never tells whether it was let go
    }
    if (change == SDL_WINDOWEVENT_FOCUS_GAINED) focusTime = SDL_GetTicks64();
}

// The click that brings the window to the front is only that. It is told shortly before the focus or after it.
bool OpenWindow::IsReturning() {
    constexpr Uint64 Shortly = 100;  // milliseconds
    return std::exchange(isBehind, false) && (!Window::HasFocus() || SDL_GetTicks64() - focusTime < Shortly);
}

void OpenWindow::Draw() {
    DrawList::Get().Build(Camera::View(), next);
    bool isSame = next.ShowsSameAs(shown);
    std::swap(shown, next);
    if (isOffscreen || (isSame && !isStale)) return;
    isStale = false;
    IntPair size;
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    Paint(PicturePlace(size));
    SDL_GL_SwapWindow(window);
}

void OpenWindow::BindCanvas(IntPair size) {
    if (canvas == 0) glGenFramebuffers(1, &canvas);
    glBindFramebuffer(GL_FRAMEBUFFER, canvas);
    if (canvasSize == size) return;
    canvasSize = size;
    canvasBytes = nullptr;
    glDeleteRenderbuffers(1, &canvasPixels);
    glGenRenderbuffers(1, &canvasPixels);
    glBindRenderbuffer(GL_RENDERBUFFER, canvasPixels);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, canvasPixels);
}

// The largest place with the shape of the screen profile, in the middle.
Rect OpenWindow::PicturePlace(IntPair size) const {
    const ScreenProfile& screen = Screen::Profile();
    auto width = static_cast<float>(size.x), height = static_cast<float>(size.y);
    float scale = std::min(width / static_cast<float>(screen.width), height / static_cast<float>(screen.height));
    float shownWidth = std::round(static_cast<float>(screen.width) * scale);
    float shownHeight = std::round(static_cast<float>(screen.height) * scale);
    return {std::floor((width - shownWidth) / 2), std::floor((height - shownHeight) / 2), shownWidth, shownHeight};
}

// From the window, counted from the upper left, to pixels of the screen profile from the lower left.
Vec2 OpenWindow::ToProfile(int x, int y) const {
    IntPair size;
    SDL_GetWindowSize(window, &size.x, &size.y);
    Rect place = PicturePlace(size);
    float scale = static_cast<float>(Screen::Profile().height) / place.height;
    return {(static_cast<float>(x) - place.x) * scale, (static_cast<float>(size.y - y) - place.y) * scale};
}

}  // namespace

void Window::Open(const WindowSettings& settings) {
    if (!current) {
        auto window = std::make_unique<OpenWindow>();
        window->Start(settings);
        current = window.release();
    }
    current->JoinFrame();
}

bool Window::IsOpen() { return current != nullptr; }

bool Window::HasFocus() { return !current || (SDL_GetWindowFlags(current->window) & SDL_WINDOW_INPUT_FOCUS) != 0; }

Pixels Window::Picture(IntPair size) {
    if (!current) throw std::runtime_error("There is no picture without a window");
    current->BindCanvas(size);
    current->Paint({0, 0, static_cast<float>(size.x), static_cast<float>(size.y)});

    const std::size_t row = static_cast<std::size_t>(size.x) * 4, count = row * static_cast<std::size_t>(size.y);
    std::shared_ptr<std::byte[]>& bytes = current->canvasBytes;
    if (bytes.use_count() != 1) bytes = std::make_shared_for_overwrite<std::byte[]>(count);  // somebody has the last picture
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, bytes.get());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);

    // OpenGL gives the lowest row first.
    for (std::byte *low = bytes.get(), *high = low + count - row; low < high; low += row, high -= row) {
        std::swap_ranges(low, low + row, high);
    }
    return {size.x, size.y, {bytes.get(), count}, bytes};
}

void Window::SavePicture(const std::string& path, IntPair size) { WritePng(path, Picture(size)); }

}  // namespace Engine
