// Furniture. Whatever hangs on or stands against a wall is drawn flat from the front; the rest is made of clay.
#include "Crafts.h"
#include "Thing.h"

namespace {

// Makes the furniture and fittings of indoor rooms in two ways. Functions that take a Clay build a
// solid model around x = 0 with the floor at y = 0, and functions that return a Picture paint
// pixels, where later calls cover earlier ones. The clay pieces are gathered in the furniture
// table, whose small lambdas fix a colour or size, and the flat ones are added by name under
// "World". Both are handed over in the callback of the set object at the end, which is constructed
// when the program starts.
const Colour Wood = Hex(0xA87248), DarkWood = Hex(0x7A5040), Pale = Hex(0xE0B884), Gold = Hex(0xF2BC3C),
             Iron = Hex(0x8494A8), Stone = Hex(0xBCB2BC), Crimson = Hex(0xD84C40), Snow = Hex(0xFFFAF0),
             Leaf = Hex(0x62B058), Sky = Hex(0x6A9CE0), Brick = Hex(0xC07C68);
const Rgba Line = Rgb(0x3A2638);

void Legs(Clay& c, float x, float z, float high, Colour tone = DarkWood) {
    // Box takes a centre and half sizes, so a centre at high / 2 with that same half height stands
    // the leg on the floor and ends it exactly at high. Only the side at x is placed here; twin
    // accounts for the opposite one.
    for (float depth : {-z, z}) c.Box({x, high / 2, depth}, {1.2f, high / 2, 1.2f}, tone, {.twin = true, .round = .3f});
}
void Bed(Clay& c, Colour quilt) {  // with its head at the wall
    c.Box({0, 5, 0}, {13, 3, 20}, Wood, {.round = .8f})
        .Box({0, 10, -21}, {13.5f, 8, 1.2f}, Wood, {.round = 1})
        .Box({0, 7, 21}, {13.5f, 5, 1}, Wood, {.round = 1});
    // The pillow ends at z -14 + 4.4 = -9.6 and the quilt starts at 5 - 14 = -9, so the quilt
    // leaves it uncovered.
    c.Box({0, 9, -1}, {12, 1.6f, 19}, Snow, {.round = 1}).Ball({0, 13, -14}, {8, 3, 4.4f}, Snow, {.glow = .15f});
    // The stitching is a groove one unit wide every 7 units in both directions. Adding 80 keeps
    // fmod's argument positive: fmod(-12, 7) is -5, which is below 1, so without the shift nearly
    // all of the negative side would sink.
    c.Box({0, 10.6f, 5}, {12.4f, 1.8f, 14}, quilt,
          {.round = 1.2f,
           .relief = [](Vec p) { return std::fmod(p.x + 80, 7) < 1 || std::fmod(p.z + 80, 7) < 1 ? -.18f : 0.f; }});
}
void Table(Clay& c, float wide) {
    // Legs of height 9 meet the underside of the top, at 10.5 - 1.4 = 9.1. Move the two together.
    Legs(c, wide - 3, 5, 9);
    c.Box({0, 10.5f, 0}, {wide, 1.4f, 8}, Wood,
          {.round = .7f, .relief = [](Vec p) { return std::fmod(p.z + 40, 4) < .8f ? -.2f : 0.f; }});
}
void SetTable(Clay& c) {  // for tea
    Table(c, 15);
    // These heights rest on Table's surface at 10.5 + 1.4 = 11.9. The teapot's underside, at 15 -
    // 3.4 = 11.6, sinks in a little so that it doesn't float.
    c.Ball({-6, 15, 0}, {4, 3.4f, 4}, Sky, {.shine = true})
        .Tube({{-3, 15, 0}, {1, 17, 0}}, 1, .7f, Sky)
        .Lathe({6, 12.4f, 2}, {{1.4f, 0}, {2.2f, 3}, {0, 3}}, Snow, {.round = .4f})
        .Lathe({9, 12.4f, -3}, {{1.4f, 0}, {2.2f, 3}, {0, 3}}, Snow, {.round = .4f});
}
void RoundTable(Clay& c) {
    // Profile points are a radius and a height above the base. Ending at radius 0 closes the shape
    // on top.
    c.Lathe({0, 0, 0}, {{5, 0}, {1.6f, 2}, {1.6f, 10}, {0, 10}}, DarkWood, {.round = .4f})
        .Lathe({0, 10, 0}, {{12, 0}, {12, 2}, {0, 2}}, Wood, {.round = .6f})
        .Ball({0, 13.5f, 0}, {4, 1.6f, 4}, Snow)
        .Ball({-1, 15, 0}, {2, 2, 2}, Crimson)
        .Ball({2, 15, 1}, {2, 2, 2}, Gold);
}
void Chair(Clay& c) {
    Legs(c, 4.4f, 4, 7);
    c.Box({0, 8, 0}, {5.6f, 1, 5}, Pale, {.round = .5f})
        .Box({0, 15, -5}, {5.6f, 5, .8f}, Pale, {.round = .6f, .relief = Grain(4)});
}
void Cushion(Clay& c, Colour tone) {
    c.Ball({0, 3, 0}, {9, 3.4f, 7.5f}, tone, {.glow = .1f}).Ball({0, 6.4f, 0}, {1.2f, .8f, 1.2f}, Gold);
}
void Stove(Clay& c) {
    c.Box({0, 9, 0}, {13, 9, 8}, Brick,
          {.round = .8f, .relief = [](Vec p) {
               // Mortar lines run every 4 units of height. Odd courses shift their upright joints
               // by 4, half a brick: at p.y = 9 the course is int(49 / 4) = 12, even, with a joint
               // from x 0, while at p.y = 5 it is 11, odd, with joints from x -4 and 4.
               return std::fmod(p.y + 40, 4) < .9f || std::fmod(p.x + int((p.y + 40) / 4) % 2 * 4 + 80, 8) < .9f ? -.2f
                                                                                                                 : 0.f;
           }});
    // Each layer comes further forward than the last, or it would be hidden: the dark opening ends
    // at z 11, the orange glow at 12 and the yellow core at 12.8.
    c.Box({0, 7, 9}, {5, 4.6f, 2}, Hex(0x3C2C3C), {.round = .6f})
        .Ball({0, 5, 11}, {3, 2.6f, 1}, Hex(0xFF9040), {.glow = .5f})
        .Ball({0, 4.4f, 12}, {1.6f, 1.6f, .8f}, Hex(0xFFE070), {.glow = .6f});
    c.Lathe({0, 18.4f, 0}, {{6, 0}, {7, 5}, {0, 5}}, Iron, {.shine = true, .round = .6f})
        .Ball({0, 24, 0}, {6.4f, 2, 6}, Pale);
}
void Counter(Clay& c) {
    c.Box({0, 7, 0}, {29, 7, 7}, Wood, {.round = .6f, .relief = Grain(8)})
        .Box({0, 15, 0}, {31, 1.2f, 9}, Pale, {.round = .6f});
}
void ShopCounter(Clay& c) {
    Counter(c);
    c.Lathe({-14, 16, 0}, {{3, 0}, {.8f, 2}, {.8f, 9}, {0, 9}}, Gold, {.round = .4f})
        .Tube({{-21, 25, 0}, {-7, 24, 0}}, .7f, .7f, Gold);
    // The pans hang at the same x as the ends of the beam, -21 and -7.
    for (float x : {-21.f, -7.f}) c.Lathe({x, 19, 0}, {{3, 1}, {0, 0}}, Gold, {.round = .6f});
    // The fruit sits exactly on the counter: 19 - 2.8 = 16.2, which is Counter's top of 15 + 1.2.
    // From left to right the colours are Crimson, Leaf and Gold.
    for (int i = 0; i < 3; ++i) c.Ball({3 + i * 6.f, 19, 0}, {2.8f, 2.8f, 2.8f}, i == 1 ? Leaf : i ? Gold : Crimson);
}
void Plant(Clay& c) {
    c.Lathe({0, 0, 0}, {{4.4f, 0}, {6, 8}, {0, 8}}, Hex(0xC87C58), {.round = .6f});
    for (int i = 0; i < 7; ++i) {
        // Seven steps of 0.9 radians reach 5.4, and the gap left to a full turn is about 0.88, so
        // the leaves look evenly spread. The tips end at heights 15, 18 and 21 in turn, so some
        // droop below the bend at 17 and others rise.
        float a = i * .9f;
        c.Tube(
            {{0, 8, 0}, {5 * std::cos(a), 17, 4 * std::sin(a)}, {10 * std::cos(a), 15 + i % 3 * 3.f, 8 * std::sin(a)}},
            1.2f, 2.2f, i % 2 ? Leaf : Hex(0x84CC68));
    }
}
void FloorLamp(Clay& c) {
    // The pole ends at 24, inside the shade that starts at 22, so its tip is hidden.
    c.Lathe({0, 0, 0}, {{5, 0}, {1, 2}, {.8f, 24}, {0, 24}}, DarkWood, {.round = .4f})
        .Lathe({0, 22, 0}, {{8, 0}, {5, 9}, {0, 9}}, Hex(0xFFE0A0), {.glow = .4f, .round = .6f});
}
void Mat(Clay& c, Colour quilt) {
    c.Box({0, 1.4f, 0}, {10, 1, 17}, Snow, {.round = .8f})
        .Box({0, 3, 5}, {10, 1, 12}, quilt, {.round = 1})
        .Ball({0, 4.4f, -12}, {7, 2.4f, 4}, Snow, {.glow = .15f});
}
void Loom(Clay& c) {
    for (float x : {-12.f, 12.f}) {
        c.Box({x, 13, 0}, {1.4f, 13, 1.6f}, Wood, {.round = .4f});
        c.Box({x, 1, 0}, {1.4f, 1.2f, 7}, Wood, {.round = .4f});
    }
    c.Box({0, 25, 0}, {13, 1.4f, 1.6f}, Wood, {.round = .4f}).Box({0, 6, 0}, {13, 1.4f, 1.6f}, Wood, {.round = .4f});
    // The crimson cloth comes forward to z 1.1 against 0.5 for the pale warp, so it covers the
    // lower part like finished weaving.
    c.Box({0, 15, 0}, {9, 9, .5f}, Snow, {.relief = Grain(2)})
        .Box({0, 11, .4f}, {9, 4.5f, .7f}, Crimson, {.relief = Rings(3)});
}
void Basket(Clay& c) {
    c.Lathe({0, 0, 0}, {{6, 0}, {8, 7}, {0, 7}}, Pale, {.round = .6f, .relief = Rings(3)})
        .Ball({-3, 8, 1}, {3.4f, 3.2f, 3.2f}, Crimson, {.relief = Rings(2)})
        .Ball({3, 8, 2}, {3.4f, 3.2f, 3.2f}, Sky, {.relief = Rings(2)});
}

// ---- Flat ----

void Board(Picture& p, int x, int y, int width, int height, Rgba tone) {
    // An outline one pixel wide, the tone inside it, then a light top row and a fainter light left
    // column. The column starts at y + 2 so that it doesn't paint over the corner of the brighter
    // top row.
    p.Fill(x, y, width, height, Line)
        .Fill(x + 1, y + 1, width - 2, height - 2, tone)
        .Fill(x + 1, y + 1, width - 2, 1, Shade(tone, 1.25f))
        .Fill(x + 1, y + 2, 1, height - 3, Shade(tone, 1.15f));
}

Picture Shelf(int kind) {  // books, jars, bells
    Picture p(34, 40);
    Board(p, 0, 0, 34, 39, Rgb(0xA87248));
    for (int row = 0; row < 3; ++row) {
        // A row takes 11 pixels, 9 of dark recess and 2 of plank, so the rows start at 4, 15 and
        // 26 without gaps.
        int y = 4 + row * 11;
        p.Fill(3, y, 28, 9, Rgb(0x5C3A38)).Fill(2, y + 9, 30, 2, Rgb(0xDEB078));
        const uint32_t tones[] = {0xD84C40, 0x6A9CE0, 0xF2BC3C, 0x62B058, 0xB088D0, 0xF4E6C8};
        // Starting i at row * 2 gives each row a different run of books. The loop tests only a
        // book's left edge; with the present widths the last book still ends inside the recess, so
        // check all three rows after changing them.
        if (kind == 0)
            for (int x = 4, i = row * 2; x < 29; ++i) {
                // Widths run through 2, 3 and 4 and heights through 6, 8 and 7, which always
                // leaves a dark line above the books. An extra pixel after every fourth index
                // makes a gap.
                int wide = 2 + i * 7 % 3, high = 6 + i * 5 % 3;
                p.Fill(x, y + 9 - high, wide, high, Rgb(tones[i % 6]))
                    .Fill(x, y + 9 - high, 1, high, Shade(Rgb(tones[i % 6]), 1.25f))
                    .Fill(x, y + 11 - high, wide, 1, Rgb(0xFFF0C8));
                x += wide + (i % 4 == 3);
            }
        else
            for (int i = 0; i < 4; ++i) {
                float x = 7 + i * 7;
                if (kind == 1)
                    p.Ball(x, y + 5.5f, 2.8f, 3.4f, Hex(tones[(i + row) % 6]), 0, {.line = false})
                        .Fill(int(x) - 2, y + 1, 4, 2, Rgb(0xE8D8B8));
                else
                    p.Ball(x, y + 4.5f, 2.2f, 2.8f, Gold, 0, {.line = false})
                        .Fill(int(x) - 3, y + 7, 6, 1, Rgb(0xFFE08C))
                        .Dot(int(x), y + 8, Line);
            }
    }
    return p;
}
Picture Cupboard() {
    Picture p(34, 40);
    Board(p, 0, 0, 34, 39, Rgb(0xBA8658));
    for (int x : {3, 17}) {
        Board(p, x, 4, 14, 15, Rgb(0xCC9C6C));
        Board(p, x, 21, 14, 15, Rgb(0xCC9C6C));
        // The knobs mirror each other about the seam between x 16 and 17, each leaving two pixels
        // of door beside it.
        p.Fill(x == 3 ? 13 : 19, 11, 2, 2, Rgb(0xFADC78)).Fill(x == 3 ? 13 : 19, 28, 2, 2, Rgb(0xFADC78));
    }
    return p;
}
Picture WallWindow(bool night) {
    Picture p(26, 24);
    Board(p, 2, 0, 22, 21, Rgb(0xDEB078));
    p.Fill(5, 3, 16, 15, night ? Rgb(0x3C4478) : Rgb(0x8CCCF0))
        .Fill(5, 3, 16, 4, night ? Rgb(0x2C3460) : Rgb(0xC4E8F8))
        .Fill(12, 3, 2, 15, Rgb(0xDEB078))
        .Fill(5, 10, 16, 2, Rgb(0xDEB078));
    if (night) p.Dot(8, 6, Rgb(0xFFF6E0)).Dot(17, 8, Rgb(0xFFF6E0));
    // The curtains lose a pixel per row towards the outside: the left one covers x 1 to 6 at the
    // top and 1 to 2 in the fifth row. They come after the frame and the panes because they hang
    // over both.
    for (int i = 0; i < 5; ++i) p.Fill(1, 1 + i, 6 - i, 1, Rgb(0xF4A0A8)).Fill(19 + i, 1 + i, 6 - i, 1, Rgb(0xF4A0A8));
    return p.Fill(1, 20, 24, 3, Line).Fill(2, 20, 22, 2, Rgb(0xE8C898));
}
Picture Painting() {
    Picture p(22, 18);
    Board(p, 0, 0, 22, 18, Rgb(0xF2BC3C));
    return p.Fill(3, 3, 16, 12, Rgb(0x9CD4F4))
        .Fill(3, 11, 16, 4, Rgb(0x7CC468))
        .Shape({{5, 12}, {10, 6}, {15, 12}}, Rgb(0x8C9CC0))
        .Fill(14, 5, 2, 2, Rgb(0xFFE070));
}
Picture Clock() {
    Picture p(16, 30);
    Board(p, 0, 2, 16, 28, Rgb(0x966444));
    // The method Line and the colour Line share a name, but a call through the picture can only
    // mean the method. The pendulum's rod runs to x 9 rather than straight down, and the bob is
    // centred there too, so it is caught in mid-swing.
    return p.Ball(8, 9, 5.5f, 5.5f, Snow, 0, {.glow = .2f})
        .Line(8, 9, 8, 6, Line)
        .Line(8, 9, 10, 10, Line)
        .Fill(4, 17, 8, 10, Rgb(0x4C2E30))
        .Line(8, 17, 9, 22, Rgb(0xF2BC3C))
        .Ball(9, 24, 2, 2, Gold);
}
Picture Rug(Rgba tone, Rgba edge, bool round) {
    Picture p(round ? 46 : 48, round ? 32 : 32);
    if (round) {
        for (int y = 0; y < 32; ++y)
            for (int x = 0; x < 46; ++x) {
                // Distance from the centre, scaled so that 1 is the edge of the ellipse. The
                // halves in 22.5 and 15.5 put the centre between the middle pixels, which keeps
                // both sides equal.
                float far = std::hypot((x - 22.5f) / 23, (y - 15.5f) / 16);
                // Beyond 0.93 comes a dark rim; inside it the bands alternate every sixth: 0.1
                // gives int(0.6) = 0 and the tone, 0.2 gives 1 and the edge colour. Pixels at 1 or
                // more are left alone.
                if (far < 1) p.Put(x, y, far > .93f ? Shade(edge, .75f) : int(far * 6) % 2 ? edge : tone, Clear);
            }
        return p;
    }
    // Odd rows are painted across the full width, and the body then covers all but two pixels at
    // each end, so the fringe has to come first.
    for (int y = 0; y < 32; ++y)
        if (y % 2) p.Fill(0, y, 48, 1, Shade(edge, 1.1f));  // fringe
    p.Fill(2, 0, 44, 32, Shade(edge, .8f)).Fill(3, 1, 42, 30, edge).Fill(6, 4, 36, 24, tone);
    // Four diamonds whose points touch: the first spans x 8 to 16 and the next starts at 16.
    for (int x = 9; x < 40; x += 8) p.Shape({{x + 3.f, 11}, {x + 7.f, 16}, {x + 3.f, 21}, {x - 1.f, 16}}, edge);
    return p;
}
Picture DoorMat() {
    Picture p(16, 10);
    // The first and last rows make a dark border, and the rows between alternate two browns like
    // weaving.
    for (int y = 0; y < 10; ++y)
        p.Fill(0, y, 16, 1, y == 0 || y == 9 ? Rgb(0x8A5A44) : y % 2 ? Rgb(0xC88C5C) : Rgb(0xB87C50));
    return p.Fill(4, 4, 8, 2, Rgb(0xE8C088));
}
Picture Exit() { return Picture(16, 8).Shape({{2, 1}, {14, 1}, {8, 7}}, Rgb(0xFFF0B8)); }

// clang-format off
const Thing furniture[] = {
    {"bed_blue", 32, 56, [](Clay& c) { Bed(c, Sky); }, 0, .75f, 0}, {"bed_green", 32, 56, [](Clay& c) { Bed(c, Leaf); }, 0, .75f, 0}, {"bed_red", 32, 56, [](Clay& c) { Bed(c, Crimson); }, 0, .75f, 0},
    {"nap_mat_pink", 26, 36, [](Clay& c) { Mat(c, Hex(0xF4A8C4)); }, 0, .75f, 0}, {"nap_mat_blue", 26, 36, [](Clay& c) { Mat(c, Hex(0x9CC4F0)); }, 0, .75f, 0},
    {"table", 36, 30, [](Clay& c) { Table(c, 15); }, 0, .5f}, {"table_tea", 36, 34, SetTable, 0, .5f}, {"table_round", 30, 30, RoundTable, 0, .5f}, {"chair", 18, 32, Chair, 0, .5f},
    {"cushion_red", 24, 20, [](Clay& c) { Cushion(c, Crimson); }, 0, .6f}, {"cushion_blue", 24, 20, [](Clay& c) { Cushion(c, Sky); }, 0, .6f},
    {"stove", 32, 44, Stove}, {"counter", 68, 32, Counter, 0, .5f}, {"counter_shop", 68, 44, ShopCounter, 0, .5f}, {"plant", 30, 38, Plant}, {"floor_lamp", 22, 44, FloorLamp}, {"loom", 32, 42, Loom}, {"wool_basket", 22, 24, Basket, 0, .5f},
};
// clang-format on

Set set("Rooms", [](Set& set) {
    AddThings(set, furniture);
    // Taking draw as auto lets both plain functions and lambdas through. Drawings that need
    // arguments are wrapped in a lambda, so that each name stands for one fixed variant.
    auto add = [&](const char* name, auto draw) { set.AddTo("World", name, draw); };
    add("shelf", [] { return Shelf(0); });
    add("shelf_jars", [] { return Shelf(1); });
    add("shelf_bells", [] { return Shelf(2); });
    add("cupboard", Cupboard);
    add("window", [] { return WallWindow(false); });
    add("window_night", [] { return WallWindow(true); });
    add("painting", Painting);
    add("clock", Clock);
    add("rug_red", [] { return Rug(Rgb(0xE07868), Rgb(0xB84C50), false); });
    add("rug_blue", [] { return Rug(Rgb(0x8CB0E4), Rgb(0x5474B8), false); });
    add("rug_round", [] { return Rug(Rgb(0xF4DCA8), Rgb(0xE0A070), true); });
    add("door_mat", DoorMat);
    add("exit", Exit);
});

}  // namespace
