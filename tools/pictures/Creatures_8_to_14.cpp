// Creatures of the families 8 to 14. Later evolution stages keep the colours of the first one and gain something.
#include "Creatures.h"

namespace {

// ---- 8 Dew hook: blue, white belly ----
const Colour Sea = Hex(0x4F9FD6), Foam = Hex(0x9ADCF0), Pearl = Hex(0xF8F0FF);

// Places every part by hand in absolute coordinates, as the other builders do, so moving the body
// means moving the belly, drops and face too. The feet have their centre at y 4 and a half-height
// of 4, so they rest on y 0.
void Dewhook(Clay& c) {
    c.Ball({8, 4, 4}, {6, 4, 7}, Sea, {.twin = true, .swing = 3});
    c.Ball({0, 16, 0}, {16, 14, 14}, Sea)
        .Tube({{0, 20, 0}, {0, 36, 0}, {3, 48, 0}, {13, 50, 0}, {15, 42, 0}}, 12, 2, Sea, {.melt = 6});
    c.Ball({0, 13, 12}, {10, 9, 8}, Snow, {.mark = true, .glow = 0.36f});
    // Only the first element names Vec. The compiler takes the list's type from it, and the bare
    // braces after it would not compile on their own.
    for (Vec drop : {Vec{-6, 22, -11}, {5, 27, -9}, {1, 14, -13}})
        c.Ball(drop, {3, 3.5f, 4}, Foam, {.mark = true, .glow = 0.3f});
    c.Tube({{0, 8, -10}, {0, 9, -18}, {0, 16, -21}}, 5, 1.5f, Sea);
    c.Ball({15, 37, 0}, {3, 3.5f, 3}, Foam, {.glow = 0.3f})
        .Ball({16, 17, 2}, {3, 5, 4}, Sea, {.twin = true, .turn = {0, 0, 0.5f}});
    c.Eyes({6, 22, 12}).Mouth({0, 16, 14}).Cheeks({10, 17, 11});
}
// The hook is one tube that thins from 10.5 to 1.6 and ends at (15, 40, 3). The pearl centred at
// (14, 35, 5) has radius 4.5, so its top at y 39.5 overlaps the tube's tip. Move both together or
// the pearl comes loose.
void Pearlhook(Clay& c) {
    c.Ball({8, 4, 4}, {6, 4, 7}, Sea, {.twin = true, .swing = 3});
    c.Tube({{4, 12, -10}, {12, 9, -16}, {20, 15, -18}}, 6, 2, Sea)
        .Ball({22, 19, -18}, {3, 6, 3}, Foam, {.turn = {0, 0, -0.5f}});
    c.Ball({0, 16, 0}, {16, 14, 14}, Sea);
    c.Tube({{0, 18, 0}, {0, 32, -2}, {-4, 46, -2}, {6, 54, 0}, {17, 49, 2}, {15, 40, 3}}, 10.5f, 1.6f, Sea,
           {.melt = 5});
    c.Ball({0, 12, 12}, {10, 10, 8}, Snow, {.mark = true, .glow = 0.36f})
        .Ball({14, 35, 5}, {4.5f, 4.5f, 4.5f}, Pearl, {.glow = 0.25f, .shine = true});
    c.Sheet({14, 22, 1}, {14, 13, 1}, {28, 12, 4}, 3.5f, Foam, {.twin = true});
    c.Eyes({6, 23, 12}).Mouth({0, 17, 14}).Cheeks({10, 18, 11});
}
void Tidecrown(Clay& c) {
    const Colour dream = Hex(0xF09AC4);
    c.Ball({9, 4, 4}, {7, 4, 8}, Sea, {.twin = true, .swing = 3});
    c.Tube({{4, 10, -10}, {18, 8, -16}, {27, 20, -16}, {21, 33, -16}, {13, 28, -16}}, 7, 2, Sea)
        .Ball({14, 27, -15}, {4, 3, 3}, Snow);
    c.Ball({0, 17, 0}, {17, 15, 15}, Sea).Ball({0, 28, 0}, {13, 10, 12}, Sea, {.melt = 6});
    // Both side hooks are written out with x multiplied by side, so one set of numbers gives the
    // left and the right. The pearl uses the same side * 21 as the tube's last two points. Its top
    // at 37 + 3.8 = 40.8 meets the tube end at y 41.
    for (float side : {-1.f, 1.f})
        c.Tube({{side * 6, 33, 0}, {side * 11, 46, -1}, {side * 21, 47, 0}, {side * 21, 41, 1}}, 5, 1.5f, Sea,
               {.melt = 2})
            .Ball({side * 21, 37, 2}, {3.8f, 3.8f, 3.8f}, Pearl, {.glow = 0.25f, .shine = true});
    c.Tube({{0, 35, -2}, {-3, 49, -3}, {4, 57, -2}, {10, 50, 0}}, 5.5f, 1.5f, Sea, {.melt = 2})
        .Ball({9, 46, 3}, {4.2f, 4.2f, 4.2f}, Pearl, {.glow = 0.25f, .shine = true});
    c.Ball({0, 12, 13}, {11, 11, 8}, Snow, {.mark = true, .glow = 0.36f});
    c.Sheet({14, 25, 1}, {15, 14, 1}, {29, 11, 4}, 3.5f, dream, {.twin = true});
    c.Eyes({6, 27, 12}).Mouth({0, 21, 14}).Cheeks({10, 22, 11});
}

// ---- 9 Crystal turtle: earth, teal skin, pink crystal ----
const Colour Earth = Hex(0xB98A4E), Teal = Hex(0x4FB0A0), Rose = Hex(0xFF9CD0);

// Gives the three turtles the same feet and face. Only the distance of the feet from the middle
// and the head position vary, and the whole face is an offset from head. With head at (0, 14, 17)
// the snout lands at (0, 10, 24), the eyes at (5, 16, 27) and the mouth at (0, 10, 28). The feet
// keep centre height and half-height both at 5, so they stand on y 0.
void TurtleLimbs(Clay& c, float wide, Vec head) {
    c.Ball({wide, 5, 8}, {5, 5, 6}, Teal, {.twin = true, .swing = 3})
        .Ball({wide, 5, -9}, {5, 5, 5}, Teal, {.twin = true, .swing = -3});
    c.Ball(head, {11, 10, 10}, Teal).Ball(head + Vec{0, -4, 7}, {7, 4.5f, 5}, Cream, {.mark = true, .glow = 0.2f});
    c.Eyes(head + Vec{5, 2, 10}).Mouth(head + Vec{0, -4, 11}).Cheeks(head + Vec{8, -3, 8});
}
// Returns a relief function that gives -0.28 on the joints between the shell plates and 0
// elsewhere. It captures nothing, so it may outlive this call.
auto Plates() {
    return [](Vec p) {
        // atan2 runs from -Pi to Pi, which the factor 1.3 stretches to about -4.08 to 4.08. Whole
        // numbers in that range are the upright joints, nine of them from -4 to 4, each about 44
        // degrees from the next. The angle 0 points along positive z, so one joint runs down the
        // middle of the front.
        float around = std::atan2(p.x, p.z) * 1.3f;
        // A joint reaches 0.08 to either side of a whole number, and a level one lies between y
        // 7.4 and 8.6. The ends at 4.08 are just over 0.08 from 4, so changing the factor or the
        // width can alter the back, where the angle jumps from Pi to -Pi.
        return std::abs(around - std::round(around)) < 0.08f || std::abs(p.y - 8) < 0.6f ? -0.28f : 0.f;
    };
}
// Lays a cream rim, 2 wider than the dome, just below it. Both share the axis at x 0, z -3, so the
// lumps and crystals that callers add have to be placed around that axis and not around z 0.
void ShellOn(Clay& c, float radius, float high) {
    c.Lathe({0, 6, -3}, {{radius + 2, 0}, {radius + 2, 2}}, Cream, {.round = 1.5f});
    c.Lathe({0, 9, -3}, Dome(radius, high), Earth, {.round = 1, .relief = Plates()});
}
void Crystalbud(Clay& c) {
    TurtleLimbs(c, 13, {0, 14, 17});
    ShellOn(c, 17, 15);
    Crystal(c, {0, 22, -3}, 5.5f, 20, Rose, {0, 0.3f, -0.15f});
}
void Crystalback(Clay& c) {
    TurtleLimbs(c, 15, {0, 16, 19});
    ShellOn(c, 20, 17);
    // Four lumps form two mirrored pairs and the fifth sits on the centre line above the neck.
    for (Vec lump : {Vec{12, 19, 5}, {-12, 19, 5}, {14, 18, -11}, {-14, 18, -11}, {0, 24, 7}})
        c.Ball(lump, {6, 5, 6}, Earth, {.melt = 3});
    Crystal(c, {0, 25, -4}, 6, 26, Rose, {0, 0.3f, -0.1f});
    Crystal(c, {10, 22, -4}, 4.5f, 19, Rose, {0, 0.8f, -0.55f});
    Crystal(c, {-10, 22, -4}, 4.5f, 17, Rose, {0, 0.1f, 0.5f});
}
void GeodeDome(Clay& c) {
    const Colour lamp = Hex(0xFFE08A);
    ShellOn(c, 24, 34);
    // The cutting ball is 12 wide to each side while the shell has radius 24, so the opening
    // leaves the flanks standing. It is long enough in z, from -43 to 37, to pass over the head as
    // well.
    c.Ball({0, 44, -3}, {12, 27, 40}, lamp, {.cut = true, .glow = 0.2f})
        .Ball({0, 24, -3}, {14, 12, 19}, lamp, {.glow = 0.5f});
    Crystal(c, {0, 24, -3}, 6, 30, Rose, {0, 0.3f, 0}, 0.3f);
    Crystal(c, {-5, 25, 5}, 4, 18, Rose, {0.2f, 0.3f, 0.2f}, 0.3f);
    Crystal(c, {6, 24, 5}, 4, 15, Rose, {0.2f, 0.3f, -0.25f}, 0.3f);
    // The limbs come last here, after the cut, unlike in the two earlier stages. The top of the
    // head at (0, 24, 22) lies inside the cutting ball: (20 / 27)² + (25 / 40)² is about 0.94,
    // below 1. A cut that also took the head would bite into it, so keep this order.
    TurtleLimbs(c, 17, {0, 14, 22});
}

// ---- 10 Paper umbrella: yellow, pink rim ----
const Colour Paper = Hex(0xF4CC4C), Rim = Hex(0xF28AB0);

void Foldbrella(Clay& c) {
    c.Tube({{0, 12, 0}, {0, 2, 0}, {5, 0, 0}, {8, 4, 0}}, 1.7f, 1.4f, Wood);
    c.Lathe({0, 9, 0}, {{13, 4}, {12, 12}, {8, 28}, {3, 41}, {0, 42}}, Paper, {.round = 1, .sides = 7, .ribs = 0.16f});
    // The rim repeats the sides and ribs of the paper above. If only one of the two changes, the
    // hem no longer follows the folds.
    c.Lathe({0, 9, 0}, {{13, 3}, {15.5f, 2}, {15, 5.5f}, {12.5f, 6}}, Rim, {.glow = 0.1f, .sides = 7, .ribs = 0.16f})
        .Ball({0, 42, 0}, {20, 1.2f, 20}, Rim, {.mark = true});
    c.Lathe({0, 49, 0}, {{2.5f, 0}, {2, 4}, {0, 8}}, Wood);
    for (float side : {-1.f, 1.f})
        c.Tube({{side * 10, 27, 1}, {side * 18, 31, 2}, {side * 21, 21, 3}, {side * 27, 17, 3}}, 2.2f, 1.4f, Rim);
    c.Eyes({5, 27, 12}).Mouth({0, 21, 13}).Cheeks({9, 22, 10});
}
// Builds one canopy, with its hem at y and its top at y + high. The number 10 appears in the sides
// of both lathes and in the staves and has to stay the same in all three, and the ribs have to
// match as well. The hem profile is measured from wide, so it follows the dome at any size.
void Umbrella(Clay& c, float y, float wide, float high) {
    c.Lathe({0, y, 0}, Dome(wide, high), Paper, {.round = 1, .sides = 10, .ribs = 0.05f, .relief = Staves(10, 0.2f)});
    c.Lathe({0, y, 0}, {{wide - 1, -1}, {wide + 1, 0}, {wide + 0.5f, 2.5f}, {wide - 2, 2}}, Rim,
            {.round = 0.8f, .sides = 10, .ribs = 0.05f});
}
void Openbrella(Clay& c) {
    for (int i = 0; i < 5; ++i) {
        // The five tentacles stand 8 apart, from x -16 to 16. Odd and even ones bend and swing in
        // opposite directions, and the outer ones end higher. For i = 0, x is -16, sway -3 and end
        // 7, so the tube runs through x -16, -19 and -13.9.
        float x = (i - 2) * 8.f, sway = i % 2 ? 3 : -3, end = 3 + std::abs(i - 2) * 2.f;
        c.Tube({{x, 28, 2}, {x + sway, 17, 3}, {x - sway * 0.7f, end, 3}}, 3, 1.2f, i % 2 ? Foam : Rim,
               {.swing = i % 2 ? 1.5f : -1.5f});
    }
    c.Ball({0, 25, 0}, {14, 8, 12}, Foam);
    // The canopy starts at 28 and is 22 high, so its top is at y 50, where the wooden tip begins.
    // Changing either number means moving the tip.
    Umbrella(c, 28, 25, 22);
    c.Lathe({0, 50, 0}, {{2, 0}, {2, 4}, {0, 8}}, Wood).Eyes({7, 36, 22}).Mouth({0, 31, 24}).Cheeks({12, 32, 20});
}
void RainPavilion(Clay& c) {
    // Ten strings hang on a circle of radius 24, one every 36 degrees starting at the front,
    // matching the ten sides of the canopy. Each runs from y 19 down to 10 with its bead at 16.
    for (int i = 0; i < 10; ++i) {
        Vec at{24 * std::sin(i * Pi / 5), 19, 24 * std::cos(i * Pi / 5)};
        c.Tube({at, at + Vec{0, -9, 0}}, 0.8f, 1.8f, Rim).Ball(at + Vec{0, -3, 0}, {1.8f, 1.8f, 1.8f}, Gold);
    }
    // The swing tests x for zero, so the middle tentacle moves against the two outer ones. The
    // bend adds 2 to x after scaling, which pushes all three the same way: -9, 0 and 9 pass
    // through -8.8, 2 and 12.8.
    for (float x : {-9.f, 0.f, 9.f})
        c.Tube({{x, 20, 0}, {x * 1.2f + 2, 10, 2}, {x, 1, 2}}, 3.2f, 1.2f, Foam, {.swing = x ? 1.5f : -1.5f});
    c.Ball({0, 18, 0}, {14, 7, 12}, Foam);
    Umbrella(c, 20, 26, 18);
    // The lower canopy tops out at 20 + 18 = 38, just under the hem of this one at 39. This one
    // ends at 39 + 11 = 50, where the gold tip starts.
    Umbrella(c, 39, 16, 11);
    c.Lathe({0, 50, 0}, {{2, 0}, {2, 3}, {0, 6}}, Gold)
        .Eyes({7, 28, 23}, Eye::Sleepy)
        .Mouth({0, 23, 25})
        .Cheeks({12, 24, 21});
}

// ---- 11 Lamp beetle: night blue, gold ----
const Colour Night = Hex(0x625FA4), Deep = Hex(0x46446E), Lamp = Hex(0xFFD860);
const Rgba Glint = Rgb(0xFFE070);

// Places three legs along z, each a twin. The factors 1.3 and 1.5 spread them like a fan: the leg
// at z 8 has its knee at 10.4 and its foot at 12, while the middle one stays at 0. Zero z also
// picks the opposite swing, so the middle pair moves against the outer pairs.
void BeetleLegs(Clay& c, float y, float wide) {
    for (float z : {-8.f, 0.f, 8.f})
        c.Tube({{wide, y, z}, {wide + 7, y + 1, z * 1.3f}, {wide + 8, 1, z * 1.5f}}, 2, 1.3f, Deep,
               {.twin = true, .swing = z ? 2.f : -2.f});
}
void Dimbowl(Clay& c) {
    BeetleLegs(c, 9, 12);
    c.Ball({0, 15, -4}, {17, 14, 16}, Night, {.relief = [](Vec p) { return std::abs(p.x) < 0.6f ? -0.4f : 0.f; }});
    c.Ball({0, 18, 10}, {12, 11, 9}, Deep, {.glow = 0.1f})
        .Ball({0, 13, 18}, {6, 4, 4}, Cream, {.mark = true, .glow = 0.1f});
    // The profile climbs the outside from radius 5 to 13 at height 9, then turns back down the
    // inside to the middle at height 2. That return path is what makes it a hollow bowl, so keep
    // the points in this order.
    c.Lathe({0, 28, 6}, {{5, 0}, {12, 8}, {13, 9}, {12, 9}, {4, 3}, {0, 2}}, Gold,
            {.round = 0.7f, .turn = {0.1f, 0, 0}});
    c.Tube({{0, 31, 6}, {1, 39, 6}}, 1, 0.8f, Deep).Tube({{1, 40, 6}, {3, 45, 6}, {1, 49, 6}}, 0.9f, 0.6f, Fog);
    c.Eyes({5.5f, 20, 18}, Eye::Glowing, Glint).Mouth({0, 13, 20});
}
// All parts are measured down from `at` in multiples of size. With size 6 and `at` at y 52, the
// paper is centred at 44.2 and reaches from 37.6 to 50.8, and the gold caps start at 49 and 36.4.
// Only the cap height of 2 does not scale.
void LampOn(Clay& c, Vec at, float size) {  // a lit paper lamp hanging from `at`
    c.Ball(at - Vec{0, size * 1.3f, 0}, {size, size * 1.1f, size}, Lamp, {.glow = 0.5f, .relief = Rings(3, 0.3f)});
    c.Lathe(at - Vec{0, size * 0.5f, 0}, {{size * 0.6f, 0}, {size * 0.5f, 2}}, Gold)
        .Lathe(at - Vec{0, size * 2.6f, 0}, {{size * 0.5f, 0}, {size * 0.6f, 2}}, Gold);
}
void Lampbearer(Clay& c) {
    BeetleLegs(c, 10, 14);
    c.Ball({0, 18, -4}, {19, 17, 17}, Night, {.relief = [](Vec p) { return std::abs(p.x) < 0.6f ? -0.4f : 0.f; }});
    c.Ball({11, 25, 2}, {4.5f, 6, 12}, Gold, {.twin = true, .mark = true, .glow = 0.2f});
    c.Ball({0, 20, 12}, {12, 11, 9}, Deep, {.glow = 0.1f})
        .Ball({0, 15, 20}, {6, 4, 4}, Cream, {.mark = true, .glow = 0.1f});
    c.Tube({{0, 29, 10}, {-2, 46, 6}, {-10, 55, 10}, {-18, 52, 16}}, 1.8f, 1.3f, Deep, {.glow = 0.2f});
    // This point has to equal the last point of the stalk above, or the lamp floats free of it.
    LampOn(c, {-18, 52, 16}, 6);
    c.Eyes({5.5f, 22, 20}, Eye::Glowing, Glint).Mouth({0, 15, 22});
}
void Watchman(Clay& c) {
    c.Tube({{7, 10, 0}, {8, 4, 2}}, 5, 4.5f, Deep, {.twin = true, .swing = 3});
    c.Ball({0, 20, -5}, {16, 17, 10}, Night, {.relief = [](Vec p) { return std::abs(p.x) < 0.6f ? -0.4f : 0.f; }})
        .Ball({0, 18, 2}, {12, 13, 9}, Hex(0xC89C5C), {.glow = 0.15f, .relief = Rings(6)});
    c.Ball({0, 34, 3}, {12, 10, 10}, Hex(0x6C64A4), {.glow = 0.2f})
        .Ball({0, 29, 12}, {6, 4, 4}, Cream, {.mark = true, .glow = 0.1f});
    // Measures the distance from the y axis, around which a lathe turns, and so draws a circular
    // groove between radius 7.4 and 8.6. That lies within the shield's outer radius of 11. The
    // quarter turn given to the lathe then stands the disc upright.
    auto rings = [](Vec p) { return std::abs(std::hypot(p.x, p.z) - 8) < 0.6f ? -0.3f : 0.f; };
    c.Tube({{13, 25, 2}, {20, 19, 8}}, 3.5f, 3.5f, Night, {.twin = true});
    c.Lathe({-18, 17, 10}, {{11, 0}, {11, 2}, {5, 2.5f}, {4, 4}}, Gold,
            {.glow = 0.15f, .shine = true, .round = 1, .turn = {Pi / 2, 0, 0}, .relief = rings})
        .Tube({{22, 4, 12}, {19, 46, 6}}, 1.6f, 1.6f, Wood);
    c.Tube({{0, 41, -5}, {3, 53, -8}, {0, 57, 0}, {0, 56, 4}}, 1.6f, 1.2f, Night, {.glow = 0.2f});
    LampOn(c, {0, 56, 4}, 4.5f);
    c.Eyes({5.5f, 35, 12}, Eye::Glowing, Glint).Mouth({0, 28, 14});
}

// ---- 12 Eaves lizard: ice, deep teal ----
const Colour Ice = Hex(0x9CDEEC), Slate = Hex(0x2F7E88), Frost = Hex(0xDCF6FF);

// The end at `to` is 0.3 thick whatever wide is, so the order of the two points decides where the
// icicle is sharp. There is no twin option here; callers that want a pair make a second call with
// x negated.
void Icicle(Clay& c, Vec from, Vec to, float wide) { c.Tube({from, to}, wide, 0.3f, Frost, {.glow = 0.42f}); }
void RoofTile(Clay& c, Vec at, float wide, float deep) {
    // Cuts a groove 1 wide every 6 units, for example at x 0 to 1 and at -6 to -5. The 60 keeps
    // the value positive, because fmod takes the sign of its first argument: without it every
    // negative x would give a result below 1 and that whole half would sink.
    c.Ball(at, {wide, 4.5f, deep}, Slate, {.relief = [](Vec p) { return std::fmod(p.x + 60, 6.f) < 1 ? -0.3f : 0.f; }});
}
void Eavesling(Clay& c) {
    RoofTile(c, {0, 53, -2}, 17, 7);
    c.Tube({{3, 42, 0}, {13, 47, -3}, {18, 40, -3}}, 4, 3, Ice);
    Icicle(c, {18, 41, -3}, {19, 18, -3}, 3.4f);
    c.Tube({{0, 44, 4}, {0, 32, 3}, {0, 18, 4}}, 7, 8, Ice, {.glow = 0.1f})
        .Ball({0, 32, 12}, {5, 14, 5}, Frost, {.mark = true, .glow = 0.3f});
    c.Tube({{5, 42, 4}, {10, 50, 6}}, 3, 3, Ice, {.twin = true})
        .Tube({{6, 26, 6}, {13, 22, 9}}, 2.8f, 2.8f, Ice, {.twin = true});
    c.Ball({0, 14, 6}, {13, 11, 11}, Ice, {.glow = 0.15f})
        .Ball({0, 9, 15}, {9, 5, 5}, Frost, {.mark = true, .glow = 0.35f});
    Icicle(c, {9, 7, 3}, {15, -2, 0}, 3.2f);
    Icicle(c, {-9, 7, 3}, {-15, -2, 0}, 3.2f);
    c.Eyes({6, 16, 16}).Mouth({0, 10, 17}).Cheeks({10, 10, 13});
}
void Icecurtain(Clay& c) {
    RoofTile(c, {0, 54, 0}, 7, 24);
    for (float z : {11.f, -12.f}) c.Tube({{3, 37, z}, {7, 43, z}, {4, 51, z}}, 3, 3, Ice, {.twin = true, .glow = 0.1f});
    c.Tube({{0, 32, 16}, {0, 30, 4}, {0, 31, -10}, {0, 36, -20}, {0, 42, -26}}, 8.5f, 3, Ice, {.glow = 0.15f});
    // Hangs a row of icicles along the body. The comparison counts as 0 or 1, so the two rearmost
    // start at y 30 instead of 26, where the body rises. The tips are lowest near z -3: z 11 ends
    // at 15.2, z -4 at 4.8 and z -18 at 16.
    for (float z : {11.f, 3.5f, -4.f, -11.f, -18.f})
        Icicle(c, {0, 26 + (z < -10) * 4.f, z}, {0, 4 + std::abs(z + 3) * 0.8f, z - 1}, 4.2f);
    c.Ball({0, 27, 22}, {13, 11, 11}, Ice, {.glow = 0.15f})
        .Ball({0, 22, 31}, {9, 5, 5}, Frost, {.mark = true, .glow = 0.35f});
    Icicle(c, {9, 20, 19}, {16, 10, 16}, 3.2f);
    Icicle(c, {-9, 20, 19}, {-16, 10, 16}, 3.2f);
    c.Eyes({6, 29, 32}, Eye::Sleepy).Mouth({0, 23, 33}).Cheeks({10, 23, 29});
}
void Skyfrost(Clay& c) {
    c.Tube({{0, 42, 14},
            {0, 36, 0},
            {0, 28, 2},
            {0, 20, 14},
            {0, 10, 10},
            {0, 9, -8},
            {0, 18, -20},
            {0, 32, -20},
            {0, 40, -14}},
           8, 2, Ice, {.glow = 0.1f});
    c.Ball({0, 24, 16}, {5, 12, 8}, Frost, {.mark = true, .glow = 0.2f});
    Icicle(c, {0, 38, -15}, {0, 50, -12}, 3.5f);
    // The toes use the same swing as their paw so that they stay together. The sign comes from z,
    // which sets the front paws against the hind ones.
    for (Vec paw : {Vec{9, 19, 15}, {8, 4, -2}}) {
        float swing = paw.z > 0 ? 2 : -2;
        c.Ball(paw, {6, 4.5f, 5}, Snow, {.twin = true, .glow = 0.2f, .swing = swing})
            .Ball(paw + Vec{2, -1, 5}, {4, 3.5f, 4}, Snow, {.twin = true, .line = false, .glow = 0.2f, .swing = swing});
    }
    // Fans seven icicles around the head, from -2.1 to 2.1 with 0 pointing straight up, and leaves
    // the underside open. The bound of 2.2 lies between the last value and the next one, 2.8, so
    // rounding in the repeated sum cannot drop or add one.
    for (float a = -2.1f; a < 2.2f; a += 0.7f)
        Icicle(c, {7 * std::sin(a), 44 + 7 * std::cos(a), 8}, {19 * std::sin(a), 42 + 16 * std::cos(a), 0}, 4);
    for (Vec tuft : {Vec{0, 34, -5}, {0, 26, -4}}) Icicle(c, tuft + Vec{0, -2, 5}, tuft + Vec{0, 4, -7}, 4);
    c.Ball({0, 44, 15}, {12, 10, 11}, Ice, {.glow = 0.15f}).Ball({0, 39, 24}, {8, 5, 7}, Frost, {.glow = 0.25f});
    c.Tube({{6, 52, 12}, {9, 58, 5}}, 2.2f, 0.8f, Slate, {.twin = true})
        .Tube({{6, 39, 29}, {14, 36, 30}, {17, 41, 28}}, 1.1f, 0.7f, Slate, {.twin = true});
    c.Eyes({6.5f, 46, 24}, Eye::Keen).Mouth({0, 38, 31}, {"mmmm"});
}

// ---- 13 The bell whale ----
const Colour Dream = Hex(0xE88AB5), Brass = Hex(0xF4C95A);

void Bellwhale(Clay& c) {
    c.Tube({{0, 14, 0}, {0, 8, 0}}, 2, 2, Brass).Ball({0, 6, 0}, {5, 5, 5}, Brass, {.glow = 0.1f, .shine = true});
    c.Lathe({0, 13, 0}, Dome(20, 30), Dream, {.round = 1.5f})
        .Ball({-7, 35, 13}, {4, 3, 6}, Snow, {.mark = true, .glow = 0.5f});
    c.Ball({0, 14, 19}, {13, 11, 14}, Cream,
           {.mark = true, .glow = 0.2f, .relief = [](Vec p) { return std::fmod(p.x + 60, 4.f) < 1 ? -0.25f : 0.f; }});
    // One profile point swept round is only a circle, so the thickness of both brass rings comes
    // from round alone.
    c.Lathe({0, 13, 0}, {{24, 0}}, Brass, {.glow = 0.1f, .shine = true, .round = 3})
        .Lathe({0, 37, 0}, {{13, 0}}, Brass, {.round = 1.3f});
    c.Tube({{0, 42, 0}, {0, 49, 0}}, 4.5f, 3, Dream, {.melt = 4});
    c.Ball({8, 53, 0}, {9, 4, 3}, Dream, {.twin = true, .melt = 2, .turn = {0, 0, 0.35f}})
        .Ball({22, 19, 4}, {3, 4, 6}, Dream, {.twin = true});
    c.Eyes({11, 29, 14}, Eye::Small).Mouth({0, 26, 20}, {"m      m", " mmmmmm "}).Cheeks({14, 25, 12}, Rgb(0xFFC0A0));
}

// ---- 14 Pots with legs, which can evolve in two ways ----
const Colour Glaze = Hex(0x5E9BD6), Tea = Hex(0x6FB46A), Clinker = Hex(0xB8674A), Embers = Hex(0xFF9A3C);

// Centre height and half-height are both 4, so the pot stands on y 0. Front and back feet swing in
// opposite directions.
void PotFeet(Clay& c, float wide, Colour colour) {
    for (float z : {7.f, -7.f})
        c.Ball({wide, 4, z}, {4.5f, 4, 4.5f}, colour, {.twin = true, .swing = z > 0 ? 3.f : -3.f});
}
void Spoutling(Clay& c) {
    PotFeet(c, 9, Glaze);
    c.Ball({0, 19, 0}, {18, 15, 17}, Glaze, {.shine = true});
    c.Ball({0, 12, 14}, {12, 7, 9}, Snow, {.mark = true, .glow = 0.3f});
    c.Tube({{15, 17, 2}, {23, 22, 3}, {27, 32, 3}}, 4.5f, 2.6f, Glaze, {.shine = true});
    // Both ends of the handle sit at or just inside the surface of the body, so no gap shows. A
    // slimmer body would need them moved inwards.
    c.Tube({{-15, 26, 0}, {-26, 26, 0}, {-25, 14, 0}, {-16, 12, 0}}, 2.3f, 2.3f, Glaze);
    c.Lathe({0, 32, 0}, {{11, 0}, {8, 4}, {0, 6}}, Snow, {.round = 1}).Ball({0, 41, 0}, {3, 3, 3}, Red);
    c.Eyes({7, 22, 15}).Mouth({0, 17, 17}).Cheeks({11, 17, 13});
}
void Pourer(Clay& c) {
    c.Tube({{7, 14, 0}, {8, 4, 2}}, 5, 4.5f, Glaze, {.twin = true, .swing = 3});
    c.Lathe({0, 8, 0}, {{12, 0}, {18, 9}, {16, 22}, {9, 32}, {10, 36}}, Glaze, {.shine = true, .round = 2});
    // The two discs have radius 40 while the pot is at most 18 wide, so their edges fall far
    // outside it and they leave level bands at y 20 and 16.
    c.Ball({0, 20, 0}, {40, 1.4f, 40}, Snow, {.mark = true, .glow = 0.2f})
        .Ball({0, 16, 0}, {40, 1, 40}, Snow, {.mark = true, .glow = 0.2f});
    c.Tube({{15, 22, 3}, {24, 27, 4}, {25, 41, 4}, {32, 45, 4}}, 4.5f, 2.2f, Glaze, {.shine = true});
    c.Tube({{-14, 28, 3}, {-23, 25, 7}, {-22, 31, 11}}, 3, 2.6f, Glaze);
    // The cup stands just above the end of the arm at (-22, 31, 11). The tea lies at its top, 33 +
    // 5 = 38, with radius 4.5 inside the cup's 5.5. Arm, cup and tea have to move together.
    c.Lathe({-22, 33, 12}, {{3, 0}, {5.5f, 5}}, Snow, {.round = 1})
        .Ball({-22, 38, 12}, {4.5f, 1, 4.5f}, Tea, {.glow = 0.3f});
    c.Lathe({0, 45, 0}, {{13, 0}, {9, 5}, {0, 8}}, Snow, {.round = 1});
    // One value sets both the place and the lean: the leaves sit at x -6.3 and 6.3 and are turned
    // by opposite angles, which keeps them mirrored.
    for (float turn : {-0.7f, 0.7f}) c.Ball({turn * 9, 58, 0}, {3, 8, 2}, Tea, {.glow = 0.1f, .turn = {0, 0, -turn}});
    c.Eyes({6, 35, 11}).Mouth({0, 30, 14}).Cheeks({10, 30, 11});
}
void Simmerer(Clay& c) {
    PotFeet(c, 14, Clinker);
    c.Lathe({0, 6, 0}, {{17, 0}, {22, 6}, {23, 22}, {19, 29}}, Clinker, {.round = 2, .relief = Rings(7, 0.15f)});
    // Both marks have their lower edge at y 8, but the embers stop at 14 and the dark opening goes
    // on to 18.
    c.Ball({0, 13, 21}, {9, 5, 7}, Hex(0x4A2A2E), {.mark = true})
        .Ball({0, 11, 22}, {7, 3, 7}, Embers, {.mark = true, .glow = 0.5f});
    c.Tube({{21, 26, 0}, {29, 27, 0}, {29, 20, 0}, {22, 19, 0}}, 2.4f, 2.4f, Clinker, {.twin = true});
    c.Lathe({0, 37, 0}, {{23, 0}, {19, 5}, {0, 10}}, Glaze, {.shine = true, .round = 1.5f})
        .Ball({0, 50, 0}, {4, 4, 4}, Glaze);
    for (Vec puff : {Vec{17, 47, 2}, {21, 54, 1}, {18, 61, 0}})
        c.Ball(puff, {4, 3.5f, 4}, Fog, {.twin = true, .glow = 0.4f});
    c.Ball({9, 27, 20}, {7, 6, 6}, Hex(0xF4C898), {.twin = true, .mark = true, .glow = 0.2f});
    c.Eyes({9, 28, 20}, Eye::Sleepy).Mouth({0, 23, 23}, {"mmmm"}).Cheeks({15, 24, 17});
}

// Ties each name to its builder; the helpers with extra parameters do not belong here. After the
// leading 1, two digits give the family and the last one the form, so 1093 is the third of family
// 9. In family 14 the forms 2 and 3 are the two ways the first can evolve. Some entries carry a
// third value, which has to stay with its creature when rows are moved.
const Creatures creatures{
    {"VNP_Monster_1081_00", Dewhook},        {"VNP_Monster_1082_00", Pearlhook},
    {"VNP_Monster_1083_00", Tidecrown},      {"VNP_Monster_1091_00", Crystalbud},
    {"VNP_Monster_1092_00", Crystalback},    {"VNP_Monster_1093_00", GeodeDome},
    {"VNP_Monster_1101_00", Foldbrella},     {"VNP_Monster_1102_00", Openbrella},
    {"VNP_Monster_1103_00", RainPavilion},   {"VNP_Monster_1111_00", Dimbowl},
    {"VNP_Monster_1112_00", Lampbearer},     {"VNP_Monster_1113_00", Watchman},
    {"VNP_Monster_1121_00", Eavesling},      {"VNP_Monster_1122_00", Icecurtain, 0.9f},
    {"VNP_Monster_1123_00", Skyfrost, 0.8f}, {"VNP_Monster_1131_00", Bellwhale, 0.2f},
    {"VNP_Monster_1141_00", Spoutling},      {"VNP_Monster_1142_00", Pourer},
    {"VNP_Monster_1143_00", Simmerer},
};

}  // namespace
