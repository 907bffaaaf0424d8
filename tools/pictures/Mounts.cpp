// Mounts: things from kitchens and workshops that walk, roll or fly.
#include "Crafts.h"
#include "Folk.h"

namespace {

// Here y points up and the front lies at +z: the eyes are at z 20 and the tail at z -16. Parts
// marked twin are given at positive x only, in this and the other mounts.
void Duck(Clay& c) {  // a wooden duck on wheels
    const Colour wood = Hex(0xF0BC50), wheel = Hex(0xC05A44);
    c.Ball({0, 11, 0}, {11, 8, 17}, wood).Ball({0, 16, -16}, {6, 4, 6}, wood, {.turn = {0.6f, 0, 0}});
    c.Ball({0, 21, 16}, {7, 7, 7}, wood).Ball({0, 19, 23}, {4, 1.8f, 4}, Hex(0xE87838)).Eyes({5, 23, 20});
    for (float z : {-10.f, 10.f}) c.Ball({10, 4, z}, {2, 4.4f, 4.4f}, wheel, {.twin = true});
}
void Cloud(Clay& c) {
    // Seven balls stand in a ring, at angles 0 to 5.4. The next angle, 6.3, would be just past a
    // full turn and fall on the first ball again, so the loop ends at 6.
    for (float angle = 0; angle < 6; angle += 0.9f)
        c.Ball({13 * std::cos(angle), 7, 11 * std::sin(angle)}, {8, 6.5f, 8}, Snow, {.glow = 0.1f, .melt = 2});
    // Fills the hollow in the middle of the ring, with the same glow and melt as the ring.
    c.Ball({0, 7, 0}, {15, 6, 13}, Snow, {.glow = 0.1f, .melt = 2});
}
void HobbyHorse(Clay& c) {  // a bamboo pole with a cloth head
    const Colour bamboo = Hex(0x8CC060), cloth = Hex(0xE87850);
    c.Tube({{0, 3, -22}, {0, 13, 6}, {0, 22, 19}}, 2.2f, 2.2f, bamboo, {.relief = Rings(7)});
    c.Ball({0, 27, 20}, {5.4f, 8, 6}, cloth, {.turn = {0.5f, 0, 0}}).Ball({0, 24, 27}, {4.4f, 4.4f, 6}, Cream);
    c.Tube({{3.4f, 33, 18}, {4.6f, 39, 17}}, 2, 1, cloth, {.twin = true}).Eyes({4.6f, 29, 24});
    // The mane follows the neck: z grows by a quarter of the rise in y, so the three tufts lie at
    // z 13, 14.5 and 16.
    for (float y : {22.f, 28.f, 34.f}) c.Ball({0, y, 13 + (y - 22) * 0.25f}, {2.4f, 4, 3.4f}, Hex(0x6A4038));
}
void Barrow(Clay& c) {  // a wheelbarrow
    const Colour wheel = Hex(0xD8604C), wood = Hex(0xD8A060);
    c.Box({0, 12, -2}, {10, 4, 13}, wood, {.round = 1, .relief = Rings(3)});
    // Hollows out the tray, so it must come after the tray's box. Sizes are measured from the
    // centre: the tray ends at y 16 and the cut reaches from 14 to 20, which leaves it open at the
    // top, with walls 2 thick.
    c.Box({0, 17, -2}, {8, 3, 11}, Darker(wood, 0.6f), {.cut = true});
    c.Ball({0, 8, 18}, {2.4f, 8, 8}, wheel).Ball({0, 8, 18}, {3.4f, 2.4f, 2.4f}, Gold);
    c.Tube({{6, 11, 14}, {3.4f, 8, 19}}, 1.4f, 1.4f, wood, {.twin = true});
    c.Tube({{9, 13, -13}, {10, 17, -25}}, 1.5f, 1.5f, wood, {.twin = true});
    c.Tube({{8, 8, -12}, {8, 1, -13}}, 1.4f, 1.4f, wood, {.twin = true});
}
void Steamer(Clay& c) {  // two baskets for buns, with feet
    const Colour bamboo = Hex(0xE8C078), rim = Hex(0xB07C44);
    c.Ball({7, 3, 3}, {5, 3.4f, 6}, Hex(0xC8605C), {.twin = true, .swing = 5});
    // Each basket is a profile of radius and height turned around the y axis. It is 7 high, so the
    // lower one ends at y 12, one below the start of the upper one at 13. The rim sits at y + 6,
    // near the top edge.
    for (float y : {5.f, 13.f}) {
        c.Lathe({0, y, 0}, {{0, 0}, {15, 0}, {15, 7}, {0, 7}}, bamboo, {.round = 0.6f, .relief = Staves(18)});
        c.Lathe({0, y + 6, 0}, {{15.6f, 0}}, rim, {.round = 1});
    }
    c.Eyes({5, 12, 15}).Mouth({0, 8, 16}).Cheeks({10, 9, 12});
    for (float side : {-1.f, 1.f}) c.Ball({side * 17, 22, -6}, {3, 3, 3}, Snow, {.glow = 0.3f});
}
void Abacus(Clay& c) {  // rolls on its beads
    const Colour frame = Hex(0xA85040), beads[] = {Hex(0xF4C45C), Hex(0xF08C4C), Hex(0xF4C45C)};
    // The rods lie at z -12, 0 and 12. With a radius of 5.8 the beads of neighbouring rods stay
    // 0.4 apart, and they reach down to y 0.2, while the frame ends at y 4, so the beads carry the
    // abacus.
    for (int rod = 0; rod < 3; ++rod)
        for (float x : {-9.6f, -3.2f, 3.2f, 9.6f})
            c.Ball({x, 6, (rod - 1) * 12.f}, {2.9f, 5.8f, 5.8f}, beads[rod], {.shine = true});
    c.Box({14.6f, 6, 0}, {1.4f, 2, 18}, frame, {.twin = true, .round = 0.8f});
    for (float z : {-19.f, 19.f}) c.Box({0, 6, z}, {15, 2, 1}, frame, {.round = 0.8f});
}
void Teapot(Clay& c) {
    const Colour clay = Hex(0xB8624C), dark = Darker(clay, 0.75f);
    c.Ball({0, 11, 0}, {14, 10, 14}, clay, {.shine = true});
    c.Lathe({0, 19, 0}, {{9, 0}, {9, 2}, {0, 2}}, dark, {.round = 0.8f});
    c.Tube({{0, 9, 12}, {0, 13, 20}, {0, 21, 24}}, 3.6f, 2, clay);
    c.Tube({{0, 18, -11}, {0, 19, -21}, {0, 9, -21}, {0, 6, -12}}, 1.8f, 1.8f, dark);
    for (float z : {-8.f, 8.f}) c.Ball({10, 3.6f, z}, {2, 3.8f, 3.8f}, Gold, {.twin = true});
}
void PaperBoat(Clay& c) {  // folded from a written page
    const Colour paper = Hex(0xFFFAF0), shade = Hex(0xE4ECF8);
    // Each quarter of the hull has two triangles. Both use the points at the side and at the end
    // of the keel, so they share that edge and the hull stays closed. If one of these points
    // moves, it must move in both sheets.
    for (float side : {-1.f, 1.f})
        for (float end : {-1.f, 1.f}) {
            c.Sheet({0, 20, end * 24}, {side * 13, 11, 0}, {0, 2, end * 9}, 1.6f, end > 0 ? paper : shade,
                    {.glow = 0.34f});
            c.Sheet({0, 2, end * 9}, {side * 13, 11, 0}, {0, 2, 0}, 1.6f, paper, {.glow = 0.34f});
        }
    c.Ball({0, 5, 0}, {8, 3, 12}, paper, {.glow = 0.1f});
    for (float z : {4.f, 9.f, 14.f}) c.Box({8, 10, z}, {6, 0.8f, 0.9f}, Hex(0x6C88C8), {.twin = true, .mark = true});
}
void Millstone(Clay& c) {
    // Cuts 16 grooves: the angle times 4 runs over about 25.1, and a groove comes every 1.57,
    // taking up 0.3 of it. Adding 30 keeps the value above 0; without it fmod would give negative
    // results for half the circle, all below 0.3, and that half would be one sunken area.
    auto grooves = [](Vec p) { return std::fmod(std::atan2(p.x, p.z) * 4 + 30, 1.57f) < 0.3f ? -0.22f : 0.f; };
    c.Ball({8, 3, 4}, {5, 3.6f, 6}, Hex(0x8A7C74), {.twin = true, .swing = 5});
    c.Lathe({0, 5, 0}, {{0, 0}, {17, 0}, {17, 8}, {0, 8}}, Stone, {.round = 1.4f, .relief = grooves});
    c.Tube({{14, 11, -8}, {21, 12, -11}, {21, 20, -11}}, 1.6f, 1.6f, Wood);
    c.Eyes({5.4f, 10, 17}, Eye::Sleepy).Mouth({0, 6.4f, 18}).Cheeks({10.6f, 8, 14});
}
void Quilt(Clay& c) {  // a flying quilt
    // A chequered pattern of squares 6.4 wide, raised or sunk by the parity of column plus row. At
    // x 0, z 0 both are 9, the sum 18 is even and the patch is sunk; at x 5 the column is 10, the
    // sum 19 is odd and the patch is raised.
    auto patches = [](Vec p) {
        return (int(std::floor((p.x + 60) / 6.4f)) + int(std::floor((p.z + 60) / 6.4f))) % 2 ? 0.3f : -0.3f;
    };
    const Colour red = Hex(0xE86878), lining = Hex(0xFFF0D0);
    c.Box({0, 8, 0}, {15, 1, 17}, red, {.round = 1.6f, .relief = patches});
    c.Tube({{-14, 10.5f, 18}, {0, 8.5f, 20}, {14, 10.5f, 18}}, 3.2f, 3.2f, lining);
    c.Tube({{-14, 6, -18}, {0, 9, -20}, {14, 6, -18}}, 2.6f, 2.6f, lining);
    for (float z : {-17.f, 17.f}) c.Tube({{17, 8, z}, {19, 2, z * 1.05f}}, 1.4f, 2.2f, Gold, {.twin = true});
}
void Moon(Clay& c) {  // a crescent
    const Colour glow = Hex(0xFCE488);
    std::vector<Vec> fore, aft;
    // Both halves start at the same lowest point, y 6, and curve up to about y 21.6 at z 21.5 and
    // -21.5. The tubes thin from 6.6 to 1.2 on the way, which makes the horns of the crescent.
    for (int i = 0; i <= 5; ++i) {
        const float angle = i * 0.27f;
        fore.push_back({0, 26 - 20 * std::cos(angle), 22 * std::sin(angle)});
        aft.push_back({0, 26 - 20 * std::cos(angle), -22 * std::sin(angle)});
    }
    c.Tube(fore, 6.6f, 1.2f, glow, {.glow = 0.2f}).Tube(aft, 6.6f, 1.2f, glow, {.glow = 0.2f});
    for (auto [x, y, z] : {Vec{-15, 14, 10}, {16, 8, -6}, {13, 20, 14}})
        c.Ball({x, y, z}, {1.8f, 1.8f, 1.8f}, Hex(0xFFFCE0), {.glow = 0.5f});
}

const Mount s_mounts[] = {{"VN_Mount_Duck", Duck, {0, 10, -4}, 0.39f},
                          {"VN_Mount_Cloud", Cloud, {0, 5, 0}, 0.42f},
                          {"VN_Mount_HobbyHorse", HobbyHorse, {0, 2, -4}, 0.43f},
                          {"VN_Mount_Barrow", Barrow, {0, 10, -4}, 0.39f},
                          {"VN_Mount_Steamer", Steamer, {0, 15, 0}, 0.37f},
                          {"VN_Mount_Abacus", Abacus, {0, 11, 0}, 0.39f},
                          {"VN_Mount_Teapot", Teapot, {0, 17, 0}, 0.36f},
                          {"VN_Mount_PaperBoat", PaperBoat, {0, 4, 0}, 0.42f},
                          {"VN_Mount_Millstone", Millstone, {0, 13, 0}, 0.38f},
                          {"VN_Mount_Quilt", Quilt, {0, 9, 0}, 0.4f},
                          {"VN_Mount_Moon", Moon, {0, 10, 0}, 0.4f}};

}  // namespace

// The span only points at the table and copies nothing. It stays valid throughout the run because
// s_mounts is a static array.
std::span<const Mount> Mounts() { return s_mounts; }
