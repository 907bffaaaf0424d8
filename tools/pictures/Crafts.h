// Crafts: what recipes for Clay share: colours, patterns and often used shapes.
#pragma once
#include "Clay.h"

inline constexpr float Pi = 3.14159f;
inline const Colour Cream = Hex(0xFFF0D0), Snow = Hex(0xF4F8FF), Fog = Hex(0xDCE4F0), Stone = Hex(0xB4B0B8),
                    Iron = Hex(0x8FA3B0), Gold = Hex(0xF4C040), Straw = Hex(0xE4C274), Wood = Hex(0xA4724C),
                    Red = Hex(0xE0453C), Pink = Hex(0xF59CC4);

// Dark lines across a part, one each `step` along its own upright axis.
inline auto Rings(float step, float depth = 0.25f) {
    return [=](Vec p) { return std::fmod(p.y + 50 * step, step) < 1 ? -depth : 0.f; };
}
// Lines that run down a part, `count` all around.
inline auto Staves(float count, float depth = 0.25f) {
    return [=](Vec p) {
        float at = std::atan2(p.x, p.z) / (2 * Pi) * count + 50;
        return at - std::floor(at) < 0.2f ? -depth : 0.f;
    };
}
// Who stands, in a picture of 32 x 32, breathing out: all above the feet is a pixel lower.
Picture BreathingOut(const Picture& stands);
std::vector<Point> Dome(float wide, float high);  // the outline of half an egg
void Crystal(Clay&, Vec foot, float wide, float high, Colour, Vec turn = {}, float glow = 0.1f);
// Thorns all over a ball, but not where `bare` is: around that direction.
void Thorns(Clay&, Vec middle, float radius, int count, float length, Colour, Vec bare = {0, 0, 1});
