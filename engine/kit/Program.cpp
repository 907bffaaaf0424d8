#include "Program.h"

#include <SDL.h>

#include "Canvas.h"
#include "Clock.h"
#include "Engine.h"
#include "KitInput.h"
#include "Touch.h"

namespace {

// Fingers by their order on the screen; the first is also the mouse.
int FingerNumber(SDL_FingerID id, bool lifted) {
    constexpr SDL_FingerID FREE = -1;
    static std::vector<SDL_FingerID> s_fingers;
    auto place = std::ranges::find(s_fingers, id);
    if (place == s_fingers.end()) place = std::ranges::find(s_fingers, FREE);
    if (place == s_fingers.end()) place = s_fingers.insert(place, FREE);
    *place = lifted ? FREE : id;
    return int(place - s_fingers.begin());
}

void HandleKey(SDL_Keycode key) {
    switch (key) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Touch::KeyDown(Touch::Back);
        case SDLK_AC_HOME: return Touch::KeyDown(Touch::Home);
        case SDLK_BACKSPACE: return KitInput::Key(KitInput::Backspace);
        case SDLK_DELETE: return KitInput::Key(KitInput::Delete);
        case SDLK_LEFT: return KitInput::Key(KitInput::Left);
        case SDLK_RIGHT: return KitInput::Key(KitInput::Right);
        case SDLK_HOME: return KitInput::Key(KitInput::Home);
        case SDLK_END: return KitInput::Key(KitInput::End);
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return KitInput::Key(KitInput::Enter);
        default: break;
    }
}

void Handle(const SDL_Event& event) {
    const Canvas& canvas = Canvas::Get();
    const auto finger = [&] {
        const Size window = canvas.GetWindowSize();
        return canvas.FromWindow(int(event.tfinger.x * float(window.width)),
                                 int(event.tfinger.y * float(window.height)));
    };
    const bool isMouse = event.type >= SDL_MOUSEMOTION && event.type <= SDL_MOUSEBUTTONUP;
    if (isMouse && event.button.which == SDL_TOUCH_MOUSEID) return;  // fingers tell it themselves
    switch (event.type) {
        case SDL_QUIT: return Engine::Quit();
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Engine::TellFocus(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Engine::TellFocus(false);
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
        case SDL_KEYDOWN: return HandleKey(event.key.keysym.sym);
        case SDL_TEXTINPUT: return KitInput::TypeText(event.text.text);
        case SDL_TEXTEDITING: return KitInput::Compose(event.edit.text);
    }
}

}  // namespace

void Program::Run() {
    float last = Clock::SinceStart();
    while (!Engine::IsQuitting()) {
        for (SDL_Event event; SDL_PollEvent(&event);) Handle(event);
        const float now = Clock::SinceStart();
        Engine::Frame(now - last);
        last = now;
        const float rest = 1 / float(Time::GetTargetRate()) - (Clock::SinceStart() - now);
        if (rest > 0) SDL_Delay(Uint32(rest * 1000));
    }
}
