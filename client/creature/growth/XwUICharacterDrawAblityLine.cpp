#include "XwUICharacterDrawAblityLine.h"

#include "Engine.h"

XW_COMPONENT(XwUICharacterDrawAblityLine)

namespace {

constexpr int SIZE = 109;  // pixels; odd, so that the centre is a pixel
constexpr float RADIUS = 52, STEP = 3.14159f / 3;
constexpr Color WEB = Color::Rgb(0xB0805C), GROUND = Color::Rgb(0xFFF6E0);

// Returns the distance from the centre to the line between two neighbouring corners, in a direction between their axes.
// `first` and `second` are the distances of the corners, `angle` is measured from the first one's axis.
float GetEdgeDistance(float first, float second, float angle) {
    const float width = first * std::sin(angle) + second * std::sin(STEP - angle);
    return width > 0 ? first * second * std::sin(STEP) / width : 0;
}

void SetPixel(Pixels& pixels, int x, int y, Color color) {
    uint8_t* at = pixels.At(x, y);
    for (const float part : {color.r, color.g, color.b, color.a}) *at++ = uint8_t(part * 255 + 0.5f);
}

}  // namespace

void XwUICharacterDrawAblityLine::SetAbilityPoint(const Values& values, int max, Color color) {
    MoveNextPoint(values, max, color);
    m_progress = 1;
    Draw();
}

void XwUICharacterDrawAblityLine::MoveNextPoint(const Values& values, int max, Color color) {
    std::array<float, 6> to;
    for (size_t i = 0; i < values.size(); ++i) to[i] = Clamp01(float(values[i]) / float(std::max(1, max)));
    if (to == m_to && color == m_color) return;
    for (size_t i = 0; i < to.size(); ++i) m_from[i] = Lerp(m_from[i], m_to[i], m_progress);
    m_to = to;
    m_color = color;
    m_progress = 0;
}

void XwUICharacterDrawAblityLine::Update() {
    if (m_progress >= 1) return;
    m_progress = std::min(1.0f, m_progress + Time::Delta() * 1.5f);
    Draw();
}

void XwUICharacterDrawAblityLine::Draw() {
    std::array<float, 6> corners;
    for (size_t i = 0; i < corners.size(); ++i) corners[i] = RADIUS * Lerp(m_from[i], m_to[i], m_progress);
    Pixels pixels{.size = {SIZE, SIZE}, .rgba = std::vector<uint8_t>(size_t(SIZE * SIZE) * 4)};
    for (int y = 0; y < SIZE; ++y)
        for (int x = 0; x < SIZE; ++x) {
            const float right = float(x - SIZE / 2), up = float(SIZE / 2 - y), distance = std::hypot(right, up);
            const float turn = std::fmod(std::atan2(right, up) + 6 * STEP, 6 * STEP);
            const size_t axis = std::min<size_t>(5, size_t(turn / STEP));
            const float angle = turn - float(axis) * STEP;
            const float rim = GetEdgeDistance(RADIUS, RADIUS, angle),
                        filled = GetEdgeDistance(corners[axis], corners[(axis + 1) % 6], angle);
            if (distance > rim) continue;
            const float toAxis = distance * std::sin(std::min(angle, STEP - angle));
            const bool isWeb = rim - distance < 1.4f || std::abs(distance - rim / 2) < 0.6f || toAxis < 0.6f;
            Color color = isWeb ? WEB : GROUND;
            if (distance <= filled) color = filled - distance < 1.5f ? m_color * 0.7f : Lerp(color, m_color, 0.75f);
            color.a = 1;
            SetPixel(pixels, x, y, color);
        }
    if (m_texture->GetMainTexture()) m_texture->GetMainTexture()->Update(std::move(pixels));
    else m_texture->SetMainTexture(Image::FromPixels(std::move(pixels), Image::Nearest));
}
