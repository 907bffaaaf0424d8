/*
 * Builds thorns, domes and crystals from the basic parts of Clay, and a breathing pose from a
 * finished picture.
 */
#include "Crafts.h"

void Thorns(Clay& c, Vec middle, float radius, int count, float length, Colour colour, Vec bare) {
    for (int i = 0; i < count; ++i) {
        float up = 1 - 2 * (i + 0.5f) / count, flat = std::sqrt(1 - up * up), angle = i * 2.39996f;
        Vec way{flat * std::cos(angle), up, flat * std::sin(angle)};
        // Thorns start 2 below the surface, so no gap shows. `bare` must have length 1 for the
        // limit to hold.
        if (way.Dot(bare) < 0.72f && way.y > -0.75f)
            c.Tube({middle + way * (radius - 2), middle + way * (radius + length)}, 2.6f, 0.2f, colour);
    }
}
std::vector<Point> Dome(float wide, float high) {
    std::vector<Point> line;
    for (int i = 0; i <= 16; ++i) line.push_back({wide * std::cos(i * Pi / 32), high * std::sin(i * Pi / 32)});
    // The cosine isn't exactly 0 here, but the outline must touch the axis to be solid.
    line.back().x = 0;
    return line;
}
void Crystal(Clay& c, Vec foot, float wide, float high, Colour colour, Vec turn, float glow) {
    c.Lathe(foot, {{wide * 0.75f, 0}, {wide, high * 0.62f}, {0, high}}, colour,
            {.glow = glow, .turn = turn, .sides = 5});
}
Picture BreathingOut(const Picture& stands) {
    constexpr int Size = 32, Feet = 7;
    // Rows 0 to 23 move to 1 to 24; row 24 is dropped.
    return Picture(Size)
        .Draw(stands.Cut(0, Size - Feet, Size, Feet), 0, Size - Feet)
        .Draw(stands.Cut(0, 0, Size, Size - Feet - 1), 0, 1);
}
