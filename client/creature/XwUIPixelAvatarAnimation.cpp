#include "XwUIPixelAvatarAnimation.h"

#include "KitQuad.h"
#include "KitTexture.h"

XW_COMPONENT(XwUIPixelAvatarAnimation)

// Rows of the sprite sheets for left, right, up and down, in texture coordinates from the bottom.
constexpr float PEOPLE[] = {0, 0.5f, 0.75f, 0.25f}, CREATURES[] = {0.5f, 0.25f, 0, 0.75f};
constexpr float STANDING = 0.25f, STEP = 0.25f, BREATHING = 0.75f;

void XwUIPixelAvatarAnimation::PlayAnimation(UvAnimationType animType, bool isPet) {
    m_currUvAnimationType = animType;
    m_petAnimation = isPet;
    StopRoutine(&XwUIPixelAvatarAnimation::Walk);
    StartRoutine(&XwUIPixelAvatarAnimation::Walk);
}

// Not part of the routine, because GCC 12 reads the wrong element there when bounds checks are enabled.
static float GetRow(bool isPet, int side) { return (isPet ? CREATURES : PEOPLE)[side]; }

Routine XwUIPixelAvatarAnimation::Walk() {
    const float row = GetRow(m_petAnimation, m_currUvAnimationType % MOVE_LEFT);
    Show({STANDING, row});
    if (m_currUvAnimationType < MOVE_LEFT) {
        static int s_figures = 0;
        co_await Seconds(float(++s_figures % 16) * 0.08f);  // so that figures don't breathe in sync
        for (bool isBreathing = true;; isBreathing = !isBreathing) {
            Show({isBreathing ? BREATHING : STANDING, row});
            co_await Seconds(isBreathing ? 0.5f : 0.8f);
        }
    }
    // People have only two frames for walking. The columns between them are for standing.
    const int steps = m_petAnimation ? 4 : 2;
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
