#include "engine/app/Window.h"

#include <SDL.h>

#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shown.h"
#include "engine/input/Input.h"

namespace engine {

namespace {

SDL_Window* window = nullptr;

struct NamedKey {
    SDL_Keycode code;
    Key key;
};
constexpr NamedKey namedKeys[] = {{SDLK_AC_BACK, Key::Back},
                                  {SDLK_ESCAPE, Key::Back},
                                  {SDLK_RETURN, Key::Enter},
                                  {SDLK_KP_ENTER, Key::Enter},
                                  {SDLK_SPACE, Key::Space},
                                  {SDLK_LEFT, Key::Left},
                                  {SDLK_RIGHT, Key::Right},
                                  {SDLK_UP, Key::Up},
                                  {SDLK_DOWN, Key::Down},
                                  {SDLK_DELETE, Key::Delete},
                                  {SDLK_BACKSPACE, Key::Backspace},
                                  {SDLK_TAB, Key::Tab},
                                  {SDLK_HOME, Key::Home},
                                  {SDLK_END, Key::End},
                                  {SDLK_F1, Key::F1},
                                  {SDLK_F2, Key::F2},
                                  {SDLK_F3, Key::F3}};

KeyEvent KeyOf(const SDL_KeyboardEvent& event) {
    const SDL_Keycode code = event.keysym.sym;
    for (const NamedKey& named : namedKeys)
        if (named.code == code) return {named.key, 0, event.type == SDL_KEYDOWN};
    const bool letter = code > 0 && code < 0x10000;
    return {letter ? Key::Character : Key::None,
            letter ? static_cast<char32_t>(code >= 'a' && code <= 'z' ? code - 32 : code) : 0,
            event.type == SDL_KEYDOWN};
}

/// Window units from the upper left corner to pixels from the lower left one.
Vec2 ToScreen(float x, float y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const Vec2 pixels = Device::ScreenSize();
    return {x / static_cast<float>(std::max(1, width)) * pixels.x,
            pixels.y - y / static_cast<float>(std::max(1, height)) * pixels.y};
}

/// The system's finger numbers may be anything; the app counts from 0.
int FingerId(SDL_FingerID finger, bool lifted) {
    static std::vector<std::optional<SDL_FingerID>> fingers;
    auto place = std::find(fingers.begin(), fingers.end(), finger);
    if (place == fingers.end()) place = std::find(fingers.begin(), fingers.end(), std::nullopt);
    if (place == fingers.end()) place = fingers.insert(fingers.end(), std::nullopt);
    *place = lifted ? std::nullopt : std::optional(finger);
    return static_cast<int>(place - fingers.begin());
}

void TakeMouse(TouchPhase phase, int x, int y) {
    Input::Feed({0, phase, ToScreen(static_cast<float>(x), static_cast<float>(y)), {}});
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    const bool lifted = event.type == SDL_FINGERUP;
    const Vec2 pixels = Device::ScreenSize();
    Input::Feed({FingerId(event.fingerId, lifted),
                 lifted                         ? TouchPhase::Ended
                 : event.type == SDL_FINGERDOWN ? TouchPhase::Began
                                                : TouchPhase::Moved,
                 {event.x * pixels.x, (1 - event.y) * pixels.y},
                 {}});
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED: return FrameLoop::SetFocus(true);
        case SDL_WINDOWEVENT_FOCUS_LOST: return FrameLoop::SetFocus(false);
        case SDL_WINDOWEVENT_MINIMIZED: return FrameLoop::SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED: return FrameLoop::SetPaused(false);
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_EXPOSED: return Shown::Change();  // what lay above it is gone, and its picture with it
        case SDL_WINDOWEVENT_SIZE_CHANGED: {
            Shown::Change();
            int width = 0, height = 0;
            SDL_GL_GetDrawableSize(window, &width, &height);
            if (width <= 0 || height <= 0) return;
            Device::SetScreen({static_cast<float>(width), static_cast<float>(height)}, {});
            return Renderer::Resize(width, height);
        }
        default: return;
    }
}

void Take(const SDL_Event& event) {
    Input::Wake();
    switch (event.type) {
        case SDL_QUIT: return Device::Quit();
        case SDL_APP_WILLENTERBACKGROUND: return FrameLoop::SetPaused(true);
        case SDL_APP_DIDENTERFOREGROUND: return FrameLoop::SetPaused(false);
        case SDL_WINDOWEVENT: return TakeWindowEvent(event.window);
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            const KeyEvent key = KeyOf(event.key);
            if (key.key != Key::Back || !event.key.repeat) Input::Feed(key);  // held down, it goes back once
            return;
        }
        case SDL_TEXTINPUT: return Input::FeedText(event.text.text);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: return TakeFinger(event.tfinger);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // Fingers come as mouse events, too; they have been taken as fingers.
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
            return TakeMouse(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended, event.button.x,
                             event.button.y);
        case SDL_MOUSEMOTION:
            if (event.motion.which == SDL_TOUCH_MOUSEID || !(event.motion.state & SDL_BUTTON_LMASK)) return;
            return TakeMouse(TouchPhase::Moved, event.motion.x, event.motion.y);
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            SDL_GetMouseState(&x, &y);
            return Input::FeedWheel(static_cast<float>(event.wheel.y),
                                    ToScreen(static_cast<float>(x), static_cast<float>(y)));
        }
        default: return;
    }
}

}  // namespace

Vec2 Window::Within(Vec2 wanted, Vec2 room) {
    if (room.x <= 0 || room.y <= 0) return wanted;
    return wanted * std::min({1.f, room.x / wanted.x, room.y / wanted.y});
}

bool Window::Open(const std::string& title, int width, int height) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        Log::Warning(std::string("No display: ") + SDL_GetError());
        return false;
    }
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {  // the last resort where there is no display
        Log::Warning("No display: nobody will see the app.");
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    Renderer::PrepareWindow();
    if (SDL_Rect room; SDL_GetDisplayUsableBounds(0, &room) == 0) {
        constexpr int frame = 40;  // what the system draws around a window
        const Vec2 size = Within({float(width), float(height)}, {float(room.w), float(room.h - frame)});
        width = int(size.x), height = int(size.y);
    }
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) {
        Log::Error(std::string("No window: ") + SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    SDL_GL_GetDrawableSize(window, &width, &height);
    Device::SetScreen({static_cast<float>(width), static_cast<float>(height)}, {});
    return true;
}

void Window::Close() {
    if (!window) return;
    SDL_DestroyWindow(window);
    window = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void* Window::Handle() { return window; }

void Window::TakeMessages() {
    if (!SDL_WasInit(SDL_INIT_EVENTS))
        return;  // a test that steps by itself; an app without a window has messages, too
    for (SDL_Event event; SDL_PollEvent(&event);) Guarded("platform message", [&] { Take(event); });
}

void Window::Tell(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

}  // namespace engine
