// Things of the high places: tea, jars of pickles, moulds for bells, quilts in the wind, sleeping whales.
#include "Crafts.h"
#include "Thing.h"

namespace {

// Models scenery as solid shapes in a Clay, where y rises from the ground and faces and fronts
// look towards +z. Shape functions only add pieces to the Clay they are given; the table near the
// end pairs each name with such a function, or with a lambda that fixes its colours and size, and
// the Set below hands the table on. The cloud heaps go another way and are drawn straight into a
// flat Picture. Globals in one file are set up from top to bottom, so keep these tones above the
// table, and the table above the Set.
const Colour DarkWood = Hex(0x7A5040), Jar = Hex(0xA8684C), Glaze = Hex(0x7C4838), Cloth = Hex(0xD84C40),
             Leaf = Hex(0x62B058), Bronze = Hex(0xD8A848), Sand = Hex(0xD8B888), Whale = Hex(0xE88AB5);

// Nearly all measures are multiplied by s, so one profile serves the small crocks and the great
// one: at s = 4.4 the body is 16 * 4.4 = 70.4 high. The relief depth is not scaled, only the
// height 4 * s where it starts.
void Crock(Clay& c, Vec at, float s, Colour tone, Colour lid) {
    c.Lathe(at, {{5 * s, 0}, {8 * s, 5 * s}, {8.4f * s, 10 * s}, {5 * s, 16 * s}, {0, 16 * s}}, tone,
            {.shine = true, .round = .8f * s, .relief = [=](Vec p) { return p.y > 4 * s ? -.3f : 0.f; }});
    c.Ball(at + Vec{0, 17 * s, 0}, {5.6f * s, 2.6f * s, 5.2f * s}, lid)
        .Lathe(at + Vec{0, 15.4f * s, 0}, {{5 * s, 0}}, Straw, {.round = .9f * s});
    // A quarter turn halved (.785 rad) sets the square on its corner. Its depth stays .8 at every
    // s, while its centre moves out with the belly.
    c.Box(at + Vec{0, 8 * s, 9 * s}, {2.4f * s, 2.4f * s, .8f}, Hex(0xF0503C),
          {.glow = .1f, .round = .3f, .turn = {0, 0, .785f}});
}
void Kettle(Clay& c) {  // on a stove
    c.Lathe({0, 0, 0}, {{9, 0}, {10, 8}, {8, 12}, {0, 12}}, Jar, {.round = .8f, .relief = Rings(5, .16f)})
        .Ball({0, 5, 9}, {4, 3, 2.4f}, Hex(0xF8A040), {.glow = .5f});
    // The body reaches 7 down from y 19, so it rests exactly on the stove's top at 12. Move one
    // and the other must follow.
    c.Ball({0, 19, 0}, {8.4f, 7, 7.6f}, Hex(0x5C8C8C), {.shine = true})
        .Tube({{7, 18, 0}, {13, 23, 0}}, 2.2f, 1.2f, Hex(0x5C8C8C))
        .Ball({0, 26, 0}, {2, 2, 2}, Gold)
        .Tube({{-7, 24, 0}, {-4, 32, 0}, {4, 32, 0}, {7, 24, 0}}, .9f, .9f, DarkWood);
    // The first puff must spell out std::tuple: the loop takes its element type from it, as bare
    // braces have no type.
    for (auto [x, y, r] : {std::tuple(15.f, 28.f, 2.4f), {18.f, 33.f, 3.f}})
        c.Ball({x, y, 0}, {r, r * .8f, r}, Snow, {.glow = .2f});
}
// As large as a house. Water runs from its spout, and moss grows on the stove.
void GreatKettle(Clay& c) {
    // The line at p.y = 0 is tested first, so the spots lie only above and below it, up to 1.6.
    // Adding 3 before the fmod puts the spots at |x| = 3 to 3.8, then 9 to 9.8, alike on both
    // sides.
    const auto riveted = [](Vec p) {
        const float seam = std::fmod(std::abs(p.x) + 3, 6);
        return std::abs(p.y) < .5f ? -.26f : std::abs(p.y) < 1.6f && seam < .8f ? .3f : 0.f;
    };
    c.Lathe({-5, 0, 0}, {{12, 0}, {13, 7}, {10.6f, 10}, {0, 10}}, Jar, {.round = .5f, .relief = Rings(3.4f, .16f)})
        .Ball({-5, 4, 11}, {4.6f, 3.4f, 2.6f}, Hex(0x4C2C28))
        .Ball({-5, 3, 12}, {3.2f, 2.2f, 2}, Hex(0xF8A040), {.glow = .5f})
        .Ball({-14, 8.6f, 5}, {4, 1.6f, 3.4f}, Leaf, {.line = false});
    c.Ball({-5, 18, 0}, {12.4f, 9, 11}, Hex(0x5C8C8C), {.shine = true, .relief = riveted})
        .Lathe({-5, 25.6f, 0}, {{5.6f, 0}, {4.6f, 1.4f}, {0, 2.4f}}, Hex(0x6CA09C), {.round = .4f})
        .Ball({-5, 29.4f, 0}, {1.7f, 1.7f, 1.7f}, Gold)
        .Tube({{-14, 22, 0}, {-12, 34, 0}, {2, 34, 0}, {4, 22, 0}}, .9f, .9f, DarkWood);
    // The water starts at x 14, y 26, where the spout in the last Tube ends (14.4, 26), and widens
    // from 1 to 1.5 on its way to the ground. Shift both together.
    c.Tube({{14, 26, 1}, {16.6f, 24, 1.4f}, {17.4f, 16, 1.6f}, {17.6f, 0, 1.8f}}, 1, 1.5f, Hex(0x94CAF4),
           {.line = false, .glow = .16f})
        .Tube({{5, 17, 0}, {10, 19, 0}, {14.4f, 26, 0}}, 2.6f, 1.3f, Hex(0x5C8C8C));
}
void TeaBaskets(Clay& c) {
    // The profile stops at the rim and leaves the top open. The heap of leaves, centred 1 above
    // the rim and 6.6 wide against 6.4, covers the hole.
    for (auto [x, z, high] : {std::tuple(-8.f, 0.f, 8.f), {8.f, 2.f, 6.f}})
        c.Lathe({x, 0, z}, {{5.4f, 0}, {7.6f, high}, {6.4f, high}}, Straw, {.round = .7f, .relief = Rings(3)})
            .Ball({x, high + 1, z}, {6.6f, 3, 6}, Leaf, {.relief = Rings(2, .2f)});
}
void TeaTray(Clay& c) {  // tea leaves that dry in the sun
    for (float x : {-9.f, 9.f}) c.Box({x, 5, 0}, {1, 5, 1}, DarkWood);
    // The profile climbs to the rim at 2, steps inwards and drops back to 1, which leaves a raised
    // edge around the bed. The leaves are centred just above that bed.
    c.Lathe({0, 10, 0}, {{14, 0}, {14.6f, 2}, {12.6f, 2}, {12.6f, 1}, {0, 1}}, Straw, {.round = .5f})
        .Ball({-3, 11.6f, 1}, {8, 1.6f, 7}, Leaf, {.relief = Rings(2, .2f)})
        .Ball({5, 11.6f, -2}, {5, 1.4f, 5}, Hex(0x8CB858), {.line = false});
}
void BellMould(Clay& c) {  // cooling in the sand
    // Centred on the ground, so only the upper half of the sand shows; it rises to 5 and buries
    // the foot of the mould, which starts at 2.
    c.Ball({0, 0, 0}, {20, 5, 13}, Sand)
        .Lathe({0, 2, 0}, {{13, 0}, {11, 3}, {9.4f, 13}, {6, 18}, {0, 19}}, Hex(0xB08468),
               {.round = .9f, .relief = Rings(6, .16f)})
        .Lathe({0, 3, 0}, {{12.4f, 0}}, Hex(0xFFB050), {.glow = .5f, .round = 1.2f});
    c.Tube({{-4, 20, 0}, {0, 25, 0}, {4, 20, 0}}, 1.3f, 1.3f, Iron);
}
void Bells(Clay& c) {  // newly cast bells
    // The side decides the metal: bells at x > 0 are bronze, the others pale. A bell moved across
    // the middle changes its colour.
    for (auto [x, z, s] : {std::tuple(-11.f, -3.f, 1.f), {4.f, -4.f, 1.3f}, {-3.f, 6.f, .75f}, {14.f, 5.f, .8f}})
        c.Lathe({x, 0, z}, {{7.4f * s, 0}, {6 * s, 2 * s}, {5 * s, 6 * s}, {3 * s, 9 * s}, {0, 10 * s}},
                x > 0 ? Bronze : Hex(0xB8C0CC), {.shine = true, .round = .5f * s})
            .Ball({x, 11 * s, z}, {1.6f * s, 1.6f * s, 1.6f * s}, DarkWood);
}
void OvenLoaves(Clay& c) {  // bread from the same oven
    c.Box({0, 6, 0}, {17, 1.4f, 7}, Wood, {.round = .5f, .relief = Rings(4)});
    for (float x : {-13.f, 13.f}) c.Box({x, 3, 0}, {1.4f, 3, 5}, DarkWood);
    // The loaves sink .8 into the board, whose top is at 7.4. In the relief, + 40 keeps the sum
    // positive: fmod of a negative number is negative, so the test < 1 would hold everywhere
    // there.
    for (float x : {-11.f, -3.6f, 3.6f, 11.f})
        c.Ball({x, 10, 0}, {4.4f, 3.4f, 5}, Hex(0xE8B468),
               {.relief = [](Vec p) { return std::fmod(p.x + p.z + 40, 4) < 1 ? -.22f : 0.f; }});
}
// A clothes line, four tiles long, between two posts. Each quilt has its own pattern and hangs a little askew because
// of the wind.
void Quilts(Clay& c, std::array<Colour, 3> tones, int first) {
    for (float x : {-31.f, 31.f}) c.Tube({{x, 0, 0}, {x, 33, 0}}, 1.6f, 1.4f, DarkWood);
    c.Tube({{-31, 31, 0}, {0, 29, 0}, {31, 31, 0}}, .6f, .6f, Cream);
    for (int i = 0; i < 3; ++i) {
        // Shifts the order of patterns for each line: first = 1 gives 1, 2, 0 from left to right.
        const int pattern = (i + first) % 3;
        // Pattern 0 is a check, 1 has level stripes, 2 has nested diamonds. Adding 60 keeps the
        // numbers positive, because int() cuts towards zero and would make a double-width cell
        // there. At x = -3, y = 2 the cells are 11 and 12, an odd sum, so .16. The lambda copies
        // pattern, which ends with each turn of the loop.
        const auto sewn = [=](Vec p) {
            const int x = int(p.x + 60) / 5, y = int(p.y + 60) / 5;
            if (pattern == 0) return (x + y) % 2 ? .16f : -.04f;
            if (pattern == 1) return y % 2 ? .18f : -.04f;
            return std::fmod(std::abs(p.x) + std::abs(p.y) + 20, 7) < 2 ? .2f : -.02f;
        };
        // Centres at -19, 0 and 19 with half-widths of 8 leave gaps of 3. The middle quilt hangs 1
        // lower, as the line sags there.
        c.Box({i * 19.f - 19, 18.5f - i % 2, 1}, {8, 11, 1}, tones[size_t(i)],
              {.round = .9f, .turn = {.1f, 0, .05f}, .relief = sewn});
    }
}
void Windsock(Clay& c) {  // always blown sideways
    c.Tube({{-9, 0, 0}, {-9, 50, 0}}, 1.3f, 1, DarkWood).Ball({-9, 51, 0}, {1.8f, 1.8f, 1.8f}, Gold);
    const Colour rings[] = {Hex(0xE87468), Hex(0xFFF0DC), Hex(0x7CA4E0), Hex(0xF8E0A0), Hex(0x98C878)};
    for (int i = 0; i < 5; ++i) {
        // Each ring must end where the next begins. The drop is .22 * i * i, and it grows by .22 *
        // (2 * i + 1) per step: ring 2 runs from 45.12 to 44.02, which is where ring 3 starts. The
        // radius also passes on, less .55 each time.
        const float x = -6 + i * 5.f, y = 46 - i * i * .22f, r = 4.4f - i * .55f;
        c.Tube({{x, y, 0}, {x + 5, y - .22f * float(2 * i + 1), 0}}, r, r - .55f, rings[i], {.line = false});
    }
    c.Ball({-9, 1, 0}, {5, 2.4f, 4}, Hex(0x9C8C74));
}
void QuiltPile(Clay& c) {
    const Colour tones[] = {Hex(0xF0A8B8), Hex(0xA8C4F0), Hex(0xF8E0A0), Hex(0xB8DCA8)};
    for (int i = 0; i < 4; ++i)
        c.Box({i % 2 * 1.6f - .8f, 3 + i * 5.f, 0}, {13 - i * .6f, 1.4f, 7}, tones[i], {.round = 1.6f});
}
void SleepingWhale(Clay& c) {  // looks like a bell from afar; half sunk into the cloud, with a quilt up to its chin
    // The tail's stem starts at 39, inside the dome of height 41, so no gap shows. The fluke is
    // given once, and .twin supplies the other side.
    c.Lathe({0, 0, 0}, Dome(25, 41), Whale, {.round = 1.4f})
        .Lathe({0, 33, 0}, {{15.5f, 0}}, Gold, {.round = 1.5f})
        .Tube({{0, 39, 0}, {0, 47, 0}}, 5, 3.4f, Whale, {.melt = 4})
        .Ball({9, 52, 0}, {11, 4.6f, 3.6f}, Whale, {.twin = true, .melt = 2, .turn = {0, 0, .35f}});
    const Colour patches[] = {Hex(0xF0B4C0), Hex(0xB8CCF0), Hex(0xF8E0A8), Hex(0xC4E0B8)};
    // Adding 3 keeps the colour index from going negative at i = -3. Each row is shifted by 2 of
    // the 4 colours, so no patch has its own colour above it.
    for (int row = 0; row < 2; ++row)
        for (int i = -3; i <= 3; ++i)
            c.Box({i * 8.f, 7 + row * 8.f, 16}, {3.8f, 3.8f, 18}, patches[(i + 3 + row * 2) % 4],
                  {.mark = true, .glow = .05f});
    // The hem lies just above the upper patches, which end at 18.8, and below the cheeks at 23.
    c.Lathe({0, 19, 0}, {{24.4f, 0}}, Snow, {.round = 1.5f});
    for (auto [x, z] : {std::pair(-28.f, 4.f), {-12.f, 19.f}, {10.f, 20.f}, {28.f, 6.f}})
        c.Ball({x, 1, z}, {14, 6.5f, 9}, Snow, {.glow = .15f, .melt = 3});
    c.Eyes({8, 26, 18}, Eye::Shut).Cheeks({14, 23, 16});
}
// The largest whale; looks like a mountain from afar.
void WhaleMother(Clay& c) {
    c.Lathe({0, 0, 0}, Dome(27, 36), Whale, {.round = 1})
        .Lathe({0, 28.6f, 0}, {{17.6f, 0}}, Gold, {.round = .9f})
        .Tube({{0, 34, 0}, {0, 42, 0}}, 5, 3, Whale, {.melt = 4})
        .Ball({9, 47, 0}, {11, 4.4f, 3.4f}, Whale, {.twin = true, .melt = 2, .turn = {0, 0, .35f}});
    const Colour patches[] = {Hex(0xF0B4C0), Hex(0xB8CCF0), Hex(0xF8E0A8), Hex(0xC4E0B8), Hex(0xD8C4F0)};
    // Smaller patches than on the sleeping whale, with five colours. Rows shift by 0, 2, 4 and 1
    // (6 % 5), so the four patches in a column all differ. Adding 10 keeps the index positive down
    // to i = -7.
    for (int row = 0; row < 4; ++row)
        for (int i = -7; i <= 7; ++i)
            c.Box({i * 4.f, 2 + row * 4.f, 16}, {1.9f, 1.9f, 20}, patches[(i + 10 + row * 2) % 5],
                  {.mark = true, .glow = .05f});
    c.Lathe({0, 17.4f, 0}, {{25.8f, 0}}, Snow, {.round = 1});
    // A shut eye is a curve whose middle hangs 1.6 below its ends. The outer end lies further
    // back, at z 20 against 22, to follow the round face.
    for (float side : {-1.f, 1.f})
        c.Tube({{side * 11.6f, 24, 20}, {side * 8.8f, 22.4f, 21.6f}, {side * 6, 24, 22}}, .45f, .45f, Hex(0x7C4468))
            .Ball({side * 13.6f, 20.6f, 19}, {2.4f, 1.2f, 2}, Hex(0xF8B0C8), {.mark = true});
    for (auto [x, z, r] : {std::tuple(-29.f, 2.f, 10.f),
                           {-20.f, 15.f, 8.f},
                           {-8.f, 21.f, 7.f},
                           {6.f, 22.f, 8.f},
                           {19.f, 16.f, 8.f},
                           {29.f, 3.f, 10.f}})
        c.Ball({x, 1, z}, {r, r * .5f, r * .7f}, Snow, {.glow = .15f, .melt = 2});
}
void Shoes(Clay& c) {  // taken off before walking on the clouds
    const Colour tones[] = {Hex(0xE87468), Hex(0x7CA4E0), Hex(0xF0C860)};
    for (int i = 0; i < 3; ++i)
        for (float x : {-2.6f, 2.6f}) {
            // Pairs stand at -13, 0 and 13, each shoe 2.6 to one side.
            const float at = i * 13.f - 13 + x;
            c.Ball({at, 2, 0}, {2.3f, 2.2f, 4.6f}, tones[i]).Ball({at, 3.4f, -1.6f}, {1.5f, 1, 2}, Hex(0x5C4048));
        }
}
void CloudPier(Clay& c) {  // for fishing from the clouds
    for (float z : {-9.f, 9.f})
        for (float x : {-12.f, 12.f}) c.Box({x, 3, z}, {1.4f, 4, 1.4f}, DarkWood);
    // The deck spans y 6 to 8: the legs end inside it at 7, and the bucket stands on its top at 8.
    // The relief makes a gap 1 wide in every 5, and + 40 keeps it regular left of the middle.
    c.Box({0, 7, 0}, {15, 1, 12}, Wood,
          {.round = .5f, .relief = [](Vec p) { return std::fmod(p.x + 40, 5) < 1 ? -.25f : 0.f; }});
    c.Lathe({8, 8, 4}, {{4, 0}, {4.6f, 6}, {3.6f, 6}}, Iron, {.round = .5f});
}
void Eyelid(Clay& c) {  // closed, seen from inside
    c.Ball({0, 15, 0}, {24, 13, 3}, Hex(0x9C6C34))
        .Ball({0, 16, 2}, {21, 10.6f, 3}, Hex(0xE8BC60), {.relief = Rings(5, .12f)})
        .Tube({{-20, 15, 5}, {-10, 8.4f, 6}, {0, 6.6f, 6}, {10, 8.4f, 6}, {20, 15, 5}}, 1, 1, Hex(0x6C4428));
    // Lashes fan out, as the lower end lies at 1.2 times the x of the upper.
    for (float x : {-12.f, -4.f, 4.f, 12.f}) c.Tube({{x, 8, 6}, {x * 1.2f, 2.6f, 7}}, .9f, .6f, Hex(0x6C4428));
}

// ---- Heaps of cloud ----

Picture CloudHeap(float size) {
    // The 2 extra pixels do not scale. Size 1 gives 48 by 36, and .62 gives 30 by 23, since int()
    // drops the fraction.
    Picture p(int(46 * size) + 2, int(34 * size) + 2);
    const Colour shade = Hex(0xD4D4F4), light = Hex(0xFAFAFF);
    const auto ball = [&](float x, float y, float wide, float high, Colour tone, bool line) {
        p.Ball(x * size, y * size, wide * size, high * size, tone, 0, {.line = line, .glow = .12f});
    };
    for (auto [x, y, r] : {std::tuple(11.f, 24.f, 9.f), {35.f, 24.f, 9.f}, {23.f, 25.f, 11.f}})
        ball(x, y, r, r * .8f, shade, true);
    // Light balls come after the shaded ones and without lines, so that they read as one mass;
    // Outline then goes around the whole heap.
    for (auto [x, y, r] : {std::tuple(15.f, 17.f, 8.f), {31.f, 18.f, 8.f}, {23.f, 12.f, 9.f}, {23.f, 20.f, 10.f}})
        ball(x, y, r, r * .8f, light, false);
    return p.Outline();
}

// clang-format off
const Thing things[] = {
    {"crock", 24, 28, [](Clay& c) { Crock(c, {}, 1, Jar, Cloth); }}, {"crock_dark", 24, 28, [](Clay& c) { Crock(c, {}, 1, Glaze, Hex(0x6C94C4)); }},
    {"crocks", 52, 30,
     [](Clay& c) {
         Crock(c, {-16, 0, 0}, .92f, Jar, Cloth);
         Crock(c, {0, 0, 1}, 1.04f, Glaze, Hex(0xF0C860));
         Crock(c, {16, 0, 0}, .9f, Jar, Hex(0x6C94C4));
     }},
    {"crock_great", 92, 98, [](Clay& c) { Crock(c, {}, 4.4f, Glaze, Cloth); }}, {"kettle", 48, 40, Kettle}, {"tea_baskets", 38, 20, TeaBaskets}, {"tea_tray", 36, 24, TeaTray},
    {"bell_mould", 46, 36, BellMould}, {"bells_new", 48, 28, Bells}, {"loaves", 40, 24, OvenLoaves}, {"quilt_pile", 34, 34, QuiltPile},
    {"quilts_red", 70, 44, [](Clay& c) { Quilts(c, {Hex(0xE87468), Hex(0xFFF0DC), Hex(0xF0B85C)}, 0); }, 0, .25f}, {"quilts_blue", 70, 44, [](Clay& c) { Quilts(c, {Hex(0x7CA4E0), Hex(0xF8D8E4), Hex(0x8CCCB8)}, 1); }, 0, .25f},
    {"quilts_green", 70, 44, [](Clay& c) { Quilts(c, {Hex(0x98C878), Hex(0xF8E8A8), Hex(0xB898D8)}, 2); }, 0, .25f},
    {"kettle_great", 130, 110, GreatKettle, 0, .3f, -1, 2.4f}, {"windsock", 48, 62, Windsock}, {"whale_mother", 200, 140, WhaleMother, 0, .3f, -1, 2.3f},
    {"shoes", 50, 20, Shoes}, {"whale_asleep", 92, 76, SleepingWhale, 0, .3f}, {"cloud_pier", 40, 36, CloudPier, 0, .6f}, {"eyelid", 52, 38, Eyelid, 0, .15f},
};
// clang-format on

Set set("Uplands", [](Set& set) {
    // The heaps return a finished Picture, while the table takes functions that fill a Clay, so
    // they are added by hand.
    set.AddTo("World", "cloud_heap", [] { return CloudHeap(1); });
    set.AddTo("World", "cloud_heap_small", [] { return CloudHeap(.62f); });
    AddThings(set, things);
});

}  // namespace
