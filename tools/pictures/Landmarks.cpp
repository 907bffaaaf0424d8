// Landmarks: a rock like a turtle among the warm stones, two rocks joined by a rope, a water wheel in the brook, and
// the spring where brooks begin.
#include "Crafts.h"
#include "Thing.h"

namespace {

// Models large objects of the world in clay and draws one, the spring, pixel by pixel. The clay
// shapes are listed in a table with their sizes and handed to AddThings together. The spring is
// registered twice by hand: as a single picture, and as a sheet of four steps for its movement.
// The relief functions carve stone and rope by returning a negative height in grooves.
const Colour Warm = Hex(0xD8A480), Gray = Hex(0xBCB2BC), Wood = Hex(0xA87248), DarkWood = Hex(0x7A5040),
             Straw = Hex(0xEBC878), Gold = Hex(0xF2BC3C), Moss = Hex(0x7CB060);

// A rock like a turtle; its shell is cut into plates.
void TurtleRock(Clay& c) {
    // Adding 20 keeps the angle positive, since atan2 times 2.2 stays within about 7 of zero and
    // fmod would return negative remainders below zero. Every second ring is shifted by half a
    // plate, as in a brick wall. At distance 16 the ring is 1.07, and its fraction of 0.07 is
    // below 0.09: a groove.
    const auto plates = [](Vec p) {
        const float around = std::atan2(p.x, p.z) * 2.2f + 20, ring = std::hypot(p.x, p.z) / 15;
        return std::fmod(around + int(ring) * 0.5f, 1) < 0.07f || std::fmod(ring, 1) < 0.09f ? -0.26f : 0.05f;
    };
    for (auto [x, z] : {std::pair(-27.f, 15.f), {25.f, 17.f}, {29.f, -8.f}})
        c.Ball({x, 4, z}, {10, 7, 9}, Warm, {.melt = 3});
    c.Ball({0, 12, 0}, {37, 24, 25}, Hex(0xC89070), {.relief = plates})
        .Ball({0, 8, 0}, {40, 6, 28}, Warm)
        .Ball({-42, 14, 8}, {13, 11, 11}, Warm, {.melt = 5})
        .Ball({4, 35, 0}, {13, 2.6f, 9}, Moss, {.line = false});
    c.Tube({{-51, 15, 16}, {-46, 14, 18}, {-42, 15, 18}}, 0.7f, 0.7f, Hex(0x7A5040));
}

void TwinStones(Clay& c) {
    // A groove one unit wide every 9 units of height, made wavy by the sine. At x = 0, y = 3 gives
    // 63, remainder 0, a groove; y = 5 gives remainder 2, plain stone.
    const auto layers = [](Vec p) { return std::fmod(p.y + std::sin(p.x * 0.4f) * 2 + 60, 9) < 1 ? -0.2f : 0.f; };
    c.Ball({-24, 20, 0}, {13, 25, 11}, Gray, {.turn = {0, 0, -0.12f}, .relief = layers})
        .Ball({25, 13, 2}, {11, 18, 10}, Gray, {.turn = {0, 0, 0.14f}, .relief = layers})
        .Ball({-25, 44, 0}, {8, 2.4f, 7}, Moss, {.line = false})
        .Ball({26, 30, 2}, {7, 2.2f, 6}, Moss, {.line = false});
    c.Ball({-23, 5, 0}, {15, 8, 13}, Gray, {.melt = 5}).Ball({25, 4, 2}, {13, 7, 11}, Gray, {.melt = 5});
    const std::vector<Vec> rope{{-16, 32, 8}, {-6, 25, 10}, {6, 22, 10}, {17, 24, 9}};
    // x and y both count in the remainder, so the grooves run slantwise and look like twisted
    // strands.
    c.Tube(rope, 2, 2, Straw, {.relief = [](Vec p) { return std::fmod(p.x * 0.8f + p.y + 60, 3) < 1 ? -0.22f : 0.f; }});
    c.Lathe({-24, 31, 0}, {{12.6f, 0}}, Straw, {.round = 1.8f})
        .Lathe({25, 23, 2}, {{10.4f, 0}}, Straw, {.round = 1.8f});
    // The bells are 6.4 high, so their tops at 22.4 and 19.4 end just below the rope, which passes
    // at 25 and 22 with radius 2.
    for (auto [x, y] : {std::pair(-6.f, 16.f), {6.f, 13.f}})
        c.Lathe({x, y, 11}, {{4, 0}, {3, 2}, {2.4f, 5}, {0, 6.4f}}, Gold, {.shine = true, .round = 0.4f})
            .Ball({x, y - 1, 11}, {1.2f, 1.2f, 1.2f}, DarkWood);
}

void WaterWheel(Clay& c) {
    // The first point is repeated at the end to close the rim's cross-section. The turn of 1.57
    // sets the wheel upright with its axis along z.
    for (float z : {-5.f, 5.f})
        c.Lathe({0, 24, z}, {{19, -1}, {19, 1}, {16, 1}, {16, -1}, {19, -1}}, Wood,
                {.round = 0.6f, .turn = {1.57f, 0, 0}});
    for (int i = 0; i < 8; ++i) {
        // Eight steps of 0.785 make a full circle. The spokes end at 17, inside the rim from 16 to
        // 19. The paddles reach 6.5 to both sides and so span the two rims at z = -5 and 5; minus
        // the angle keeps them pointing outwards.
        const float turn = float(i) * 0.785f, x = std::sin(turn), y = std::cos(turn);
        c.Tube({{0, 24, 5}, {x * 17, 24 + y * 17, 5}}, 1, 1, DarkWood)
            .Box({x * 19, 24 + y * 19, 0}, {0.9f, 3.4f, 6.5f}, Straw, {.round = 0.4f, .turn = {0, 0, -turn}});
    }
    c.Tube({{0, 24, -9}, {0, 24, 9}}, 2.6f, 2.6f, DarkWood);
}

void Lookout(Clay& c) {  // a watchtower in the grass
    // The posts lean inwards: at the top they are at 0.8 of their distance from the middle.
    for (auto [x, z] : {std::pair(-12.f, -8.f), {12.f, -8.f}, {-13.f, 8.f}, {13.f, 8.f}})
        c.Tube({{x, 0, z}, {x * 0.8f, 44, z * 0.8f}}, 1.5f, 1.3f, DarkWood);
    c.Box({0, 34, 0}, {14, 1.4f, 10}, Wood, {.round = 0.5f, .relief = Grain(4)})
        .Box({0, 40, 9}, {12, 0.9f, 0.8f}, Wood)
        .Box({0, 12, 9.4f}, {13, 0.9f, 0.8f}, Wood, {.turn = {0, 0, 0.5f}});
    c.Lathe({0, 50, 0}, {{19, 0}, {12, 6}, {0, 15}}, Straw, {.round = 0.8f, .relief = Rings(4, 0.2f)});
    // Gives five rungs, from y = 4 to 28, all below the platform at 34. They stay at z = 11,
    // halfway along the lean of the rails from 12 to 10.
    for (float y = 4; y < 34; y += 6) c.Tube({{-3, y, 11}, {3, y, 11}}, 0.8f, 0.8f, Straw);
    for (float x : {-3.6f, 3.6f}) c.Tube({{x, 0, 12}, {x, 36, 10}}, 0.9f, 0.9f, DarkWood);
    c.Tube({{0, 62, 0}, {0, 74, 0}}, 0.8f, 0.8f, DarkWood)
        .Sheet({0, 73, 0}, {0, 66, 0}, {13, 70, 2}, 0.8f, Hex(0xE2574C));
}

void GreatCrystals(Clay& c) {
    // The tallest crystal, at x = 0, stays behind and upright; the others stand 4 units in front
    // of it and lean outwards, more the farther out they are: 0.3 for x = 25.
    for (auto [x, high, wide, pink] : {std::tuple(0.f, 62.f, 9.f, false),
                                       {-15.f, 40.f, 7.f, true},
                                       {14.f, 46.f, 7.f, false},
                                       {-26.f, 22.f, 5.f, false},
                                       {25.f, 26.f, 5.f, true}})
        c.Lathe({x, 0, x ? 4.f : 0.f}, {{wide * 0.8f, 0}, {wide, high * 0.62f}, {0, high}},
                pink ? Hex(0xF4A0D0) : Hex(0x8CC8F4),
                {.glow = 0.2f, .shine = true, .round = 0.5f, .turn = {0, 0.4f + x, -x * 0.012f}, .sides = 5});
    c.Ball({0, 1, 6}, {32, 5, 10}, Hex(0x7C6C8A), {.melt = 2});
}

// A pond between stones, where a brook begins: the water wells up in the middle, and leaves through a gap at the lower
// edge that is as wide as a waterfall. `step` is 0 to 3: the rings on the water grow.
Picture Spring(int step) {
    constexpr int WIDTH = 88, HEIGHT = 48;
    constexpr float X = WIDTH / 2.f, Y = 25, ACROSS = 33, DOWN = 18, GAP = 16;  // the middle; half widths
    Picture water(WIDTH, HEIGHT), stones(WIDTH, HEIGHT);
    for (int y = 0; y < HEIGHT; ++y)
        for (int x = 0; x < WIDTH; ++x) {
            // Measured from the middle of the pixel, and divided by the half widths, so that 1 is
            // the edge of the oval whatever its proportions.
            const float dx = float(x) + 0.5f - X, dy = float(y) + 0.5f - Y, far = std::hypot(dx / ACROSS, dy / DOWN);
            // A strip 32 pixels wide that has no end of its own, so the water runs to the lower
            // edge of the picture.
            const bool isLeaving = dy > 0 && std::abs(dx) < GAP;
            if (far > 1 && !isLeaving) continue;
            // Each step moves the rings outwards by a quarter of their distance. A fourth step
            // would look like step 0, so the movement repeats without a jump. The 4 keeps the
            // value positive in the middle, where step 3 gives 3.25.
            const float ring = std::fmod(far * 3.2f + 4 - float(step) / 4, 1.f);
            uint32_t tone = far < 0.8f || isLeaving ? 0x5A9EE4 : 0x6EB0EC;
            if (far < 0.1f) tone = 0xE8F6FC;
            else if (far < 0.8f && ring < 0.16f) tone = far < 0.45f ? 0xB4DEF8 : 0x84BEF4;
            water.Dot(x, y, Rgb(tone));
        }
    constexpr int STONES = 9;  // on each side, from the upper edge to the gap
    for (int i = 0; i < STONES; ++i)
        for (const int side : {-1, 1}) {
            // The angles run from 0.15 to 2.51, counted from the top. The last stone on each side
            // is about 21 pixels from the middle and up to 5.4 wide to each side, so the row ends
            // at the gap of 16.
            const float angle = (float(i) + 0.5f) * 2.66f / STONES, size = (i * 5 + side) % 3 ? 5.4f : 4.4f;
            stones.Ball(X + float(side) * (ACROSS + 3) * std::sin(angle), Y - (DOWN + 2) * std::cos(angle), size,
                        size * 0.8f, Gray);
        }
    // The stones are on a picture of their own so that the outline is drawn around them and not
    // around the water.
    return water.Draw(stones.Outline(), 0, 0);
}

// clang-format off
const Thing things[] = {
    {"turtle_rock", 120, 60, TurtleRock}, {"twin_stones", 84, 60, TwinStones}, {"water_wheel", 52, 56, WaterWheel, -0.25f}, {"lookout", 48, 86, Lookout}, {"crystals_great", 76, 78, GreatCrystals},
};
// clang-format on

Set set("Landmarks", [](Set& set) {
    AddThings(set, things);
    set.AddTo("World", "spring", [] { return Spring(0); });
    // Four frames side by side, at 0, 88, 176 and 264 pixels.
    set.AddTo("World", "spring_sway", [] {
        Picture sheet(4 * Spring(0).Width(), Spring(0).Height());
        for (int step = 0; step < 4; ++step) sheet.Draw(Spring(step), step * sheet.Width() / 4, 0);
        return sheet;
    });
});

}  // namespace
