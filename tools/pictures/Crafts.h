// Crafts: colours, patterns and shapes that many recipes for Clay use.
#pragma once
#include "Clay.h"

inline constexpr float Pi = 3.14159f;
inline const Colour Cream = Hex(0xFFF0D0), Snow = Hex(0xF4F8FF), Fog = Hex(0xDCE4F0), Stone = Hex(0xB4B0B8),
                    Iron = Hex(0x8FA3B0), Gold = Hex(0xF4C040), Straw = Hex(0xE4C274), Wood = Hex(0xA4724C),
                    Red = Hex(0xE0453C), Pink = Hex(0xF59CC4);

// Dark lines across a part, `step` apart along its own y axis.
inline auto Rings(float step, float depth = 0.25f) {
    return [=](Vec p) { return std::fmod(p.y + 50 * step, step) < 1 ? -depth : 0.f; };
}
// Dark lines that run down a part; `count` of them all around.
inline auto Staves(float count, float depth = 0.25f) {
    return [=](Vec p) {
        float at = std::atan2(p.x, p.z) / (2 * Pi) * count + 50;
        return at - std::floor(at) < 0.2f ? -depth : 0.f;
    };
}
// From a standing figure of 32 x 32 pixels: the same figure breathing out, with everything above the feet one pixel
// lower.
Picture BreathingOut(const Picture& stands);
std::vector<Point> Dome(float wide, float high);  // the outline of half an egg
void Crystal(Clay&, Vec foot, float wide, float high, Colour, Vec turn = {}, float glow = 0.1f);
// Thorns all over a ball, except around the direction `bare`.
void Thorns(Clay&, Vec middle, float radius, int count, float length, Colour, Vec bare = {0, 0, 1});
