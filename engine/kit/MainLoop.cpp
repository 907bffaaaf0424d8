#include "MainLoop.h"

#include <SDL.h>

#include "Canvas.h"
#include "Clock.h"
#include "Engine.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitInput.h"
#include "Settings.h"
#include "Touch.h"

namespace {

// Numbers the fingers in the order in which they touch the screen. Number 0 is also the mouse.
int FingerNumber(SDL_FingerID id, bool lifted) {
    constexpr SDL_FingerID FREE = -1;
    static std::vector<SDL_FingerID> s_fingers;
    auto place = std::ranges::find(s_fingers, id);
    if (place == s_fingers.end()) place = std::ranges::find(s_fingers, FREE);
    if (place == s_fingers.end()) place = s_fingers.insert(place, FREE);
    *place = lifted ? FREE : id;
    return int(place - s_fingers.begin());
}

std::string GetName(const SDL_Keysym& key) {
    const bool withControl = key.mod & (KMOD_CTRL | KMOD_GUI);
    switch (key.sym) {
        case SDLK_ESCAPE: return "Escape";
        case SDLK_BACKSPACE: return "Backspace";
        case SDLK_DELETE: return "Delete";
        case SDLK_LEFT: return "Left";
        case SDLK_RIGHT: return "Right";
        case SDLK_HOME: return "Home";
        case SDLK_END: return "End";
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return "Enter";
        case SDLK_SPACE: return "Space";
        case SDLK_TAB: return key.mod & KMOD_SHIFT ? "BackTab" : "Tab";
        case SDLK_a: return withControl ? "All" : "";
        case SDLK_x: return withControl ? "Cut" : "";
        case SDLK_c: return withControl ? "Copy" : "";
        case SDLK_v: return withControl ? "Paste" : "";
        default: break;
    }
    if (key.sym >= SDLK_1 && key.sym <= SDLK_9) return {char('1' + key.sym - SDLK_1)};
    if (key.sym >= SDLK_KP_1 && key.sym <= SDLK_KP_9) return {char('1' + key.sym - SDLK_KP_1)};
    return "";
}

// Uses the position of the keys, so that it works with all keyboard layouts.
const char* GetDirectionKey(SDL_Scancode code) {
    switch (code) {
        case SDL_SCANCODE_W:
        case SDL_SCANCODE_UP: return "Up";
        case SDL_SCANCODE_A:
        case SDL_SCANCODE_LEFT: return "Left";
        case SDL_SCANCODE_S:
        case SDL_SCANCODE_DOWN: return "Down";
        case SDL_SCANCODE_D:
        case SDL_SCANCODE_RIGHT: return "Right";
        default: return nullptr;
    }
}

void HandleKey(const SDL_KeyboardEvent& event) {
    const SDL_Keysym& key = event.keysym;
    const bool isDown = event.type == SDL_KEYDOWN;
    if (const char* way = GetDirectionKey(key.scancode))
        Keys::Hold(way, isDown && !(key.mod & (KMOD_CTRL | KMOD_ALT | KMOD_GUI)));
    Keys::Hold("Shift", key.mod & KMOD_SHIFT);
    static const std::set<std::string> REPEATED_KEYS = {"Backspace", "Delete", "Left", "Right"};  // repeated while held
    if (!isDown || (event.repeat && !(KitInput::GetFocused() && REPEATED_KEYS.contains(GetName(key))))) return;
    if (key.sym == SDLK_AC_BACK) return Touch::KeyDown(Touch::Back);
    if (key.sym == SDLK_AC_HOME) return Touch::KeyDown(Touch::Home);
    if (key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && key.mod & KMOD_ALT))
        return Settings::SetInt(MainLoop::FULL_SCREEN, Canvas::Get().ToggleFullScreen(), Settings::EVERYWHERE);
    if (const std::string name = GetName(key); !name.empty()) Keys::Press(name);
}

void HandleWheel(const SDL_MouseWheelEvent& event) {
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    Keys::Scroll(Canvas::Get().FromWindow(x, y), event.preciseY);
}

void Handle(const SDL_Event& event) {
    const Canvas& canvas = Canvas::Get();
    const auto finger = [&] {
        const Size window = canvas.GetWindowSize();
        return canvas.FromWindow(int(event.tfinger.x * float(window.width)),
                                 int(event.tfinger.y * float(window.height)));
    };
    const bool isMouse = event.type >= SDL_MOUSEMOTION && event.type <= SDL_MOUSEBUTTONUP;
    // Ignore mouse events that SDL simulates for touches.
    if (isMouse && event.button.which == SDL_TOUCH_MOUSEID) return;
    switch (event.type) {
        case SDL_QUIT: return Engine::Quit();
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Engine::NotifyFocus(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                Keys::ReleaseAll();
                Engine::NotifyFocus(false);
            }
            break;
        case SDL_MOUSEMOTION: return Touch::Move(canvas.FromWindow(event.motion.x, event.motion.y));
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) Touch::Down(canvas.FromWindow(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) Touch::Up(canvas.FromWindow(event.button.x, event.button.y));
            break;
        case SDL_FINGERDOWN: return Touch::Down(finger(), FingerNumber(event.tfinger.fingerId, false));
        case SDL_FINGERMOTION: return Touch::Move(finger(), FingerNumber(event.tfinger.fingerId, false));
        case SDL_FINGERUP: return Touch::Up(finger(), FingerNumber(event.tfinger.fingerId, true));
        case SDL_MOUSEWHEEL: return HandleWheel(event.wheel);
        case SDL_KEYDOWN:
        case SDL_KEYUP: return HandleKey(event.key);
        case SDL_TEXTINPUT: return KitInput::TypeText(event.text.text);
        case SDL_TEXTEDITING: return KitInput::Compose(event.edit.text);
    }
}

// The area of an input field in the window, in the desktop's units.
SDL_Rect GetPlace(const KitInput& field) {
    constexpr int FAR = 1000;
    const auto toField = [&](int x, int y) {
        return KitCamera::ScreenToObject(Canvas::Get().FromWindow(x, y), field.GetObject());
    };
    const Vec2 corner = toField(0, 0), way = toField(FAR, FAR) - corner;
    const Rect area = field.Get<KitBox>()->GetArea();
    if (way.x == 0 || way.y == 0) return {};
    const Vec2 unit{FAR / way.x, FAR / way.y}, top{area.x, area.y + area.height};
    return {int((top.x - corner.x) * unit.x), int((top.y - corner.y) * unit.y), 1, int(-area.height * unit.y)};
}

// Enables the input method only while an input field has the focus, because it would consume W, A, S and D.
void UpdateTextInput() {
    static Ref<KitInput> s_field;
    const Ref<KitInput> field = KitInput::GetFocused();
    if (field == s_field && bool(field) == bool(SDL_IsTextInputActive())) return;
    s_field = field;
    if (!field) return SDL_StopTextInput();
    const SDL_Rect place = GetPlace(*field);  // suggestions are shown below it
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

bool s_dozes = false;

// How long the machine has been suspended since it was started. Clock::SinceStart doesn't count that time.
double GetSecondsAsleep() {
    const auto read = [](clockid_t clock) {
        timespec now{};
        clock_gettime(clock, &now);
        return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
    };
    return read(CLOCK_BOOTTIME) - read(CLOCK_MONOTONIC);
}

}  // namespace

void MainLoop::ReduceFrameRate() { s_dozes = true; }

void MainLoop::Run() {
    constexpr float FULL_RATE_TIME = 2;  // seconds after the last input
    constexpr int IDLE_FRAME_RATE = 10;  // frames per second
    double last = Clock::SinceStart(), lastInput = last, suspended = GetSecondsAsleep();
    while (!Engine::IsQuitting()) {
        const double now = Clock::SinceStart();
        for (SDL_Event event; SDL_PollEvent(&event); lastInput = now) Handle(event);
        s_dozes = false;
        const double before = suspended;
        if (const double all = GetSecondsAsleep(); all > before + 1) suspended = all;
        Engine::Frame(float(now - last + suspended - before));  // countdowns include the suspended time
        UpdateTextInput();
        last = now;
        const bool dozes = Canvas::Get().IsMinimized() || (s_dozes && now - lastInput > FULL_RATE_TIME);
        const double rest = 1 / double(dozes ? IDLE_FRAME_RATE : Time::GetTargetRate()) - (Clock::SinceStart() - now);
        if (rest <= 0) continue;
        if (dozes) SDL_WaitEventTimeout(nullptr, int(rest * 1000));  // returns early for an input
        else SDL_Delay(Uint32(rest * 1000));
    }
}
