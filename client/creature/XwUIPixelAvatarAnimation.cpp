#include "XwUIPixelAvatarAnimation.h"

#include "KitQuad.h"
#include "KitTexture.h"

XW_COMPONENT(XwUIPixelAvatarAnimation)

// Rows of the sheets, from below, in the order left, right, up, down.
constexpr float PEOPLE[] = {0, 0.5f, 0.75f, 0.25f}, CREATURES[] = {0.5f, 0.25f, 0, 0.75f};
constexpr float STANDING = 0.25f, STEP = 0.25f, BREATHING_OUT = 0.75f;

void XwUIPixelAvatarAnimation::PlayAnimation(UvAnimationType animType, bool isPet) {
    m_currUvAnimationType = animType;
    m_petAnimation = isPet;
    StopRoutine(&XwUIPixelAvatarAnimation::Walk);
    StartRoutine(&XwUIPixelAvatarAnimation::Walk);
}

// Not in the routine: there GCC 12 takes another element when it checks bounds.
static float GetRow(bool isPet, int side) { return (isPet ? CREATURES : PEOPLE)[side]; }

Routine XwUIPixelAvatarAnimation::Walk() {
    const float row = GetRow(m_petAnimation, m_currUvAnimationType % MOVE_LEFT);
    Show({STANDING, row});
    if (m_currUvAnimationType < MOVE_LEFT) {
        static int s_others = 0;
        co_await Seconds(float(++s_others % 16) * 0.08f);  // everybody breathes in his own time
        for (bool out = true;; out = !out) {
            Show({out ? BREATHING_OUT : STANDING, row});
            co_await Seconds(out ? 0.5f : 0.8f);
        }
    }
    const int steps = m_petAnimation ? 4 : 2;  // people have a left and a right step, and stand between them
    for (int i = steps - 1;; i = (i + steps - 1) % steps) {
        Show({STEP * float(m_petAnimation ? i : 2 * i), row});
        co_await Seconds(stepSeconds);
    }
}

void XwUIPixelAvatarAnimation::Show(Vec2 step) {
    if (const Ref<KitQuad> quad = GetObject().GetBelow<KitQuad>(true)) quad->SetOffset(step);
    if (const Ref<KitTexture> texture = Get<KitTexture>()) {
        const Rect part = texture->GetUvRect();
        texture->SetUvRect({step.x, step.y, part.width, part.height});
    }
}
