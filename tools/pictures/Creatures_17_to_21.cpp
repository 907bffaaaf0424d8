// Creatures of the families 17 to 21: an inkstone, pickle jars, a padlock, roof tiles and a rattle drum.
#include "Creatures.h"

namespace {

// ---- 17 Inkstone cat: ink violet, a tail that is a brush, a red seal ----
const Colour InkFur = Hex(0x7A68AC), Sock = Hex(0x463C66), Slab = Hex(0x6E7284), Pool = Hex(0x342E4C),
             Bristle = Hex(0xFFF6E4), Bamboo = Hex(0xD8B868);

// Every part is an offset from `at`, the centre of the head, so one vector places it all. With {0,
// 25, 5}, as in Inkstone, the skull reaches y 36 and the tips of the ears y 43. The glasses and
// the hat that Redpencil adds have fixed positions of their own and have to be moved by hand with
// the head.
void CatHead(Clay& c, Vec at, Eye eye = Eye::Round, Colour fur = InkFur) {
    c.Ball(at, {14, 11, 11}, fur, {.glow = 0.05f});
    c.Sheet(at + Vec{3, 8, -1}, at + Vec{13, 4, -1}, at + Vec{12, 18, -2}, 5, fur, {.twin = true, .melt = 1});
    c.Sheet(at + Vec{6, 7, 1.5f}, at + Vec{11, 6, 1.5f}, at + Vec{11, 14, 0.5f}, 3, Pink,
            {.twin = true, .line = false});
    c.Ball(at + Vec{3.5f, -5, 9}, {5, 4, 6}, Bristle, {.twin = true, .mark = true, .glow = 0.25f});
    c.Eyes(at + Vec{6.5f, 1, 10}, eye).Mouth(at + Vec{0, -4, 12}, {"  mm  ", "m mm m", " m  m "}, Ink, {"mm"});
}
// The tip of a tail: a ring, and bristles full of ink.
void Brush(Clay& c, Vec from, Vec to, float wide, Colour ink = Pool) {
    // The parts are placed by fractions of the way: the ring covers the first 15 percent, the
    // bristles run from 20 percent to the tip, and the ink reaches back 45 percent of the length.
    // In Inkstone the way is {3, 19, 0}, 19.2 long, so the ink colours about the last 8.7.
    const Vec way = to - from;
    c.Tube({from, from + way * 0.15f}, wide * 0.75f, wide * 0.75f, Gold);
    c.Tube({from + way * 0.2f, from + way * 0.5f, to}, wide, 0.4f, Bristle, {.glow = 0.2f});
    // The ink is 1.5 times as wide as the bristles, so the mark covers them all round. Its long
    // radius lies along y whatever `way` is, which suits brushes that point mostly upwards, as in
    // the four calls here.
    c.Ball(to, {wide * 1.5f, way.Length() * 0.45f, wide * 1.5f}, ink, {.mark = true});
}
void Seal(Clay& c, Vec at) { c.Box(at, {2.6f, 2.6f, 1}, Red, {.glow = 0.1f, .round = 0.5f}); }
void Inkstone(Clay& c) {
    c.Tube({{5, 10, -9}, {16, 8, -13}, {21, 18, -12}, {18, 30, -11}}, 3.4f, 2.8f, InkFur);
    Brush(c, {18, 31, -11}, {21, 50, -11}, 5);
    // The profile goes out along the bottom, up the wall to the rim at y 8 and back down to a
    // floor at y 5, which leaves a hollow. The ink mark after it is 18 wide at y 8, so it fills
    // the hollow with colour and leaves most of the rim, which extends to 21, as it is.
    c.Lathe({0, 0, 0}, {{0, 0}, {20, 0}, {22, 5}, {21, 8}, {17, 8}, {15, 5}, {0, 5}}, Slab, {.round = 1});
    c.Ball({0, 8, 0}, {18, 3, 18}, Pool, {.mark = true});
    c.Ball({0, 12, 0}, {13, 9, 11}, InkFur);
    CatHead(c, {0, 25, 5});
    c.Ball({7, 10, 15}, {4, 3.5f, 5}, Sock, {.twin = true, .swing = 1});
}
void CatLegs(Clay& c, float wide, float high, float front, float back, float radius, Colour fur = InkFur,
             Colour sock = Sock) {
    for (float z : {front, back}) {
        // The sign of z tells a front leg from a back one, so `front` has to be positive and
        // `back` negative for the pairs to swing against each other. Inksplash gives 11 and -14,
        // which become 4 and -4.
        const float swing = z > 0 ? 4 : -4;
        c.Tube({{wide, high, z}, {wide, 4, z}}, radius, radius, fur, {.twin = true, .swing = swing})
            .Tube({{wide, 8, z}, {wide, 3, z}}, radius + 0.5f, radius + 0.7f, sock, {.twin = true, .swing = swing})
            .Ball({wide, 2.6f, z + 2}, {radius + 1, 2.8f, radius + 1.6f}, sock, {.twin = true, .swing = swing});
    }
}
void Inksplash(Clay& c) {
    CatLegs(c, 6, 20, 11, -14, 3);
    c.Tube({{0, 21, 12}, {0, 29, 7}, {0, 35, -2}, {0, 29, -12}, {0, 20, -15}}, 8, 8.5f, InkFur);
    for (Vec spot : {Vec{8, 30, -5}, {-8, 31, 2}, {8, 21, -13}, {-8, 24, -11}, {0, 41, -4}})
        c.Ball(spot, {4, 3.5f, 3.5f}, Hex(0xC8B4F4), {.mark = true, .glow = 0.2f});
    c.Tube({{0, 26, -17}, {0, 31, -26}, {0, 43, -27}, {0, 50, -23}}, 3.4f, 2.8f, InkFur);
    Brush(c, {0, 50, -23}, {0, 70, -14}, 6.5f);
    // A profile of a single point gives a ring: 7.5 is its radius, and `round` sets how thick the
    // band is. The turn of 1 radian, about 57 degrees, tips it to the slope of the neck. The same
    // form makes the glasses, the collars and the ring of the key further down.
    c.Lathe({0, 24, 15}, {{7.5f, 0}}, Bristle, {.round = 2, .turn = {1, 0, 0}});
    CatHead(c, {0, 27, 23}, Eye::Keen);
}
void Inkwash(Clay& c) {  // comes out of a picture that it has painted
    const Colour water = Hex(0x8CC4E8);
    // The front of the picture is at z -11 and that of the paper at -11.4, so the paper doesn't
    // hide the picture. A border of paper stays visible, 3.5 wide at the sides and 4 above and
    // below.
    c.Box({0, 36, -12}, {19, 25, 0.6f}, Bristle, {.glow = 0.05f})
        .Box({0, 36, -11.6f}, {15.5f, 21, 0.6f}, water, {.line = false, .glow = 0.35f});
    // The hills are marks, which colour a surface and add no shape. The one at x 15 reaches x 22,
    // past the edge of the paper at 19, and still nothing sticks out there.
    for (Vec hill : {Vec{-10, 43, -11}, {9, 46, -11}, {15, 36, -11}})
        c.Ball(hill, {7, 9, 1}, InkFur, {.mark = true, .glow = 0.1f});
    // The sun lies on the front. The red box spans z -14 to -12, which takes in the back of the
    // paper at -12.6 but not its front, so this seal shows from behind.
    c.Ball({-8, 54, -11}, {3, 3, 1}, Red, {.mark = true, .glow = 0.1f})
        .Box({-11, 20, -13}, {3, 3, 1}, Red, {.mark = true});
    for (float y : {61.f, 10.f})
        c.Tube({{-22, y, -12}, {22, y, -12}}, 2.4f, 2.4f, Wood)
            .Ball({23, y, -12}, {2.4f, 3.2f, 3.2f}, Gold, {.twin = true, .glow = 0.1f});
    c.Tube({{15, 15, -10}, {26, 14, -6}, {30, 25, -4}, {27, 36, -4}}, 3.6f, 2.8f, InkFur);
    Brush(c, {27, 37, -4}, {31, 56, -2}, 6.5f);
    c.Ball({0, 20, -2}, {12, 11, 12}, InkFur);
    // The legs are made one by one and not with `twin`, because the one at positive x stands a
    // step of 4 further forward. The opposite signs of `swing` make them walk in turn.
    for (float side : {-1.f, 1.f}) {
        const float step = side > 0 ? 4 : 0;
        c.Tube({{side * 8, 18, 4}, {side * 8, 4, 8 + step}}, 4.4f, 4, InkFur, {.swing = side * 3})
            .Tube({{side * 8, 9, 7 + step * 0.7f}, {side * 8, 4, 8 + step}}, 4.7f, 4.7f, Sock, {.swing = side * 3});
        c.Ball({side * 8, 3, 11 + step}, {5.2f, 3.2f, 6}, Sock, {.swing = side * 3});
    }
    c.Ball({0, 22, 9}, {8, 6, 5}, Bristle, {.glow = 0.15f});
    Seal(c, {0, 21, 14});
    CatHead(c, {0, 35, 9}, Eye::Keen);
}
void Redpencil(Clay& c) {  // a clerk with glasses
    const Colour cinnabar = Hex(0xE4503C);
    c.Tube({{2, 8, -12}, {14, 8, -20}, {22, 20, -18}, {19, 32, -15}}, 4.2f, 3.2f, InkFur);
    Brush(c, {19, 33, -15}, {25, 60, -12}, 8.5f, cinnabar);
    c.Ball({10, 8, -1}, {7, 8, 11}, InkFur, {.twin = true})
        .Ball({12, 3, 9}, {4.5f, 3.2f, 6}, cinnabar, {.twin = true, .swing = 2});
    c.Tube({{0, 12, -4}, {0, 29, 1}}, 12.5f, 9.5f, InkFur);
    // Each stripe is a thin mark centred at z -8 and 11 deep, so it ends at z 3. The trunk reaches
    // about z 8 in front, which leaves the chest without stripes.
    for (float y : {14.f, 20.f, 26.f}) c.Ball({0, y, -8}, {20, 1.5f, 11}, cinnabar, {.mark = true, .glow = 0.1f});
    c.Tube({{5, 22, 6}, {5, 4, 11}}, 3.8f, 3.4f, InkFur, {.twin = true, .swing = 2})
        .Tube({{5, 9, 9.6f}, {5, 4, 11}}, 4.1f, 4.1f, cinnabar, {.twin = true, .swing = 2})
        .Ball({5, 2.8f, 13}, {4.5f, 3, 5}, cinnabar, {.twin = true, .swing = 2});
    c.Lathe({0, 30, 3}, {{9, 0}}, Bristle, {.glow = 0.1f, .round = 3, .turn = {0.2f, 0, 0}, .relief = Staves(12)});
    CatHead(c, {0, 42, 6}, Eye::Round);
    // Rings turned by Pi / 2 face the viewer. They stand 2 in front of the eyes, which CatHead
    // puts at {6.5, 43, 16} for this head.
    for (float side : {-1.f, 1.f})
        c.Lathe({side * 6.8f, 42.5f, 18}, {{5, 0}}, Gold, {.glow = 0.2f, .round = 0.8f, .turn = {Pi / 2, 0, 0}});
    c.Lathe({0, 49, 3}, {{10, 0}, {9.5f, 4}, {0, 6}}, Pool, {.glow = 0.1f, .round = 1.2f})  // an official's hat
        .Ball({0, 57, -1}, {7, 6, 5}, Pool, {.glow = 0.1f})
        .Ball({21, 53, -5}, {11, 3, 1.6f}, Pool, {.twin = true, .glow = 0.1f, .turn = {0, 0, 0.1f}});
    Seal(c, {0, 25, 13});
}

// ---- 18 Pickle-jar crab: violet, brown jars, a red chilli ----
const Colour Crab = Hex(0xA868C4), Claw = Hex(0x8A4CA8), Clayware = Hex(0xB07A50), Brine = Hex(0x8CC060);

void CrabLegs(Clay& c, float wide, float high) {
    // Three values of z and `twin` give six legs. The factors 1.3 and 1.6 spread them: the front
    // leg leaves the body at z 7, bends at 9.1 and ends at 11.2. The middle one has z 0, so it
    // goes straight out, and it swings against the other two.
    for (float z : {-7.f, 0.f, 7.f})
        c.Tube({{wide - 5, high, z}, {wide + 4, high + 3, z * 1.3f}, {wide + 7, 1, z * 1.6f}}, 2.6f, 1.2f, Claw,
               {.twin = true, .swing = z ? 2.f : -2.f});
}
void Pincer(Clay& c, Vec at, float size, float side) {  // opens upwards
    // `side` is 1 or -1 and mirrors the claw, whose thicker finger is on the outside. The lengths
    // grow with `size`. For size 5 at x 19 the fingers end at x 20.75 and 17.75, so the claw stays
    // open by 3 between their centres.
    c.Ball(at, {size, size * 0.95f, size * 0.8f}, Crab, {.glow = 0.05f});
    c.Tube({at + Vec{side * size * 0.5f, size * 0.4f, 0}, at + Vec{side * size * 1.05f, size * 1.3f, 0},
            at + Vec{side * size * 0.35f, size * 2.1f, 0}},
           size * 0.5f, 0.6f, Crab, {.glow = 0.05f});
    c.Tube({at + Vec{-side * size * 0.55f, size * 0.4f, 0}, at + Vec{-side * size * 0.8f, size * 1.1f, 0},
            at + Vec{-side * size * 0.25f, size * 1.7f, 0}},
           size * 0.42f, 0.6f, Claw);
}
void Jar(Clay& c, Vec foot, float wide, float high, Vec turn = {}) {  // with a gutter for water around its neck
    // The profile begins and ends on the axis, which closes the bottom and the top. For wide 18
    // and high 22 the radius is 11.2 at the foot, 18 at a height of 9.9 and 10.8 at the neck.
    c.Lathe(
        foot,
        {{0, 0}, {wide * 0.62f, 0}, {wide, high * 0.45f}, {wide * 0.85f, high * 0.8f}, {wide * 0.6f, high}, {0, high}},
        Clayware, {.shine = true, .round = 1, .turn = turn, .relief = Rings(high * 0.36f, 0.2f)});
}
void Chilli(Clay& c, Vec at, float lean) {
    c.Tube({at, at + Vec{lean * 0.3f, -4, 1}, at + Vec{lean, -9, 1}}, 2.2f, 0.6f, Red, {.glow = 0.1f})
        .Ball(at + Vec{0, 1.5f, 0}, {1.8f, 1.6f, 1.8f}, Brine);
}
void Jarlet(Clay& c) {
    CrabLegs(c, 13, 7);
    Jar(c, {0, 3, 0}, 18, 22);
    c.Lathe({0, 23, 0}, {{15, 0}, {17, 3}, {15, 3}}, Clayware, {.round = 1});
    // The crab looks out between jar and lid. The jar ends at y 25 and the lid starts at 39, and
    // this ball, from 21 to 41, reaches into both.
    c.Ball({0, 31, 0}, {14, 10, 13}, Crab, {.glow = 0.1f});
    c.Lathe({0, 39, 0}, {{14.5f, 0}, {12, 6}, {5, 8}, {0, 8}}, Clayware,
            {.shine = true, .round = 1, .turn = {-0.12f, 0, -0.12f}})
        .Ball({1, 50, -1}, {3, 2.5f, 3}, Clayware);
    for (float side : {-1.f, 1.f}) Pincer(c, {side * 19, 21, 9}, 5, side);
    c.Eyes({6, 34, 13}).Mouth({0, 29, 14}, {"m  m", " mm "}).Cheeks({10, 30, 11});
}
void Sourjar(Clay& c) {
    CrabLegs(c, 15, 9);
    Jar(c, {0, 14, -6}, 20, 32, {-0.5f, 0, 0.25f});
    c.Ball({0, 15, 5}, {18, 11, 12}, Crab, {.glow = 0.05f})
        .Ball({0, 10, 13}, {12, 5, 8}, Cream, {.mark = true, .glow = 0.1f});
    // The lid shares the turn of the jar and sits near the end of its axis: 32 along it from {0,
    // 14, -6} leads to about {-7, 41, -21}. If the height or the turn of the jar changes, the lid
    // has to follow.
    c.Lathe({-6, 41, -19}, {{14, 0}, {11, 5}, {0, 7}}, Clayware,
            {.shine = true, .round = 1, .turn = {-0.5f, 0, 0.25f}});
    c.Ball({10, 31, 7}, {7, 2, 4}, Brine, {.turn = {0.3f, 0, -0.6f}});
    Chilli(c, {-9, 33, 9}, -3);
    for (float side : {-1.f, 1.f}) {
        c.Tube({{side * 14, 15, 8}, {side * 22, 12, 12}}, 3.5f, 3.5f, Claw);
        Pincer(c, {side * 24, 15, 13}, 6.5f, side);
    }
    c.Tube({{6, 22, 12}, {7, 28, 13}}, 3, 3.5f, Crab, {.twin = true});
    c.Eyes({7, 28, 17}, Eye::Keen).Mouth({0, 16, 18}, {"mmmm"});
}
void Hundredjars(Clay& c) {
    CrabLegs(c, 21, 9);
    const Colour soil = Hex(0x94683C);
    c.Ball({0, 20, -6}, {22, 10, 15}, soil, {.relief = Rings(4, 0.1f)});
    Jar(c, {0, 25, -7}, 15, 23);
    Jar(c, {-17, 22, -4}, 9, 16, {0, 0, 0.35f});
    Jar(c, {17, 22, -4}, 9, 16, {0, 0, -0.35f});
    c.Lathe({0, 48, -7}, {{11, 0}, {9, 4}, {0, 6}}, Clayware, {.shine = true, .round = 1});
    // The red lids follow the leaning jars at the sides. A height of 16 turned by 0.35 gives 5.5
    // outwards and 15 up, so from x 17 and y 22 the neck ends at about x 22.5 and y 37.
    for (float side : {-1.f, 1.f})
        c.Lathe({side * 23, 37, -4}, {{7, 0}, {5, 3}, {0, 4}}, Red, {.round = 0.8f, .turn = {0, 0, -side * 0.35f}});
    for (Vec bubble : {Vec{9, 55, -5}, {5, 60, -6}}) c.Ball(bubble, {3, 3, 3}, Brine, {.glow = 0.25f, .shine = true});
    c.Ball({0, 15, 6}, {22, 12, 13}, Crab, {.glow = 0.05f})
        .Ball({0, 9, 15}, {15, 5, 8}, Cream, {.mark = true, .glow = 0.1f});
    Chilli(c, {-5, 33, 9}, -2);
    Chilli(c, {6, 33, 9}, 3);
    for (float side : {-1.f, 1.f}) {
        c.Tube({{side * 18, 14, 9}, {side * 27, 10, 13}}, 4, 4, Claw);
        Pincer(c, {side * 28, 13, 15}, 8, side);
    }
    c.Tube({{7, 23, 13}, {8, 28, 14}}, 3.2f, 3.8f, Crab, {.twin = true});
    c.Eyes({8, 28, 18}, Eye::Sleepy).Mouth({0, 16, 20}, {"m    m", " mmmm "});
}

// ---- 19 Padlock dog: iron, brass ----
const Colour Steel = Hex(0x9DB4C4), Shadowed = Hex(0x66788C), Brass = Hex(0xF0BC48);

// Both parts are marks 3 deep, so `at` has to lie within 3 of the surface: the plate of Boltdog
// ends at z 11, and its keyhole is centred at 12. Pool is the ink of the cats and also colours the
// noses of Knocker and the pangolins, so a change to it shows on all of them.
void Keyhole(Clay& c, Vec at, float size) {
    c.Ball(at, {size, size, 3}, Pool, {.mark = true})
        .Box(at + Vec{0, -size * 1.3f, 0}, {size * 0.45f, size, 3}, Pool, {.mark = true});
}
void Key(Clay& c, Vec foot, Vec top, float size) {  // `top`: where its ring is
    c.Tube({foot, top}, size * 0.35f, size * 0.35f, Brass);
    // The centre of the ring is one `size` above the shaft, so its lower edge meets the end. For
    // Padlock that is 24 + 4.5 = 28.5. The ring goes straight up from there, however the shaft
    // leans.
    c.Lathe(top + Vec{0, size, 0}, {{size, 0}}, Brass, {.glow = 0.1f, .round = size * 0.38f, .turn = {Pi / 2, 0, 0}});
}
void LockBody(Clay& c, Vec at, Vec half) {
    // `half` is the outer size: the 3 for the rounded edge is taken off first, so {17, 14, 11}
    // becomes {14, 11, 8}. Each part of `half` therefore has to be more than 3.
    c.Box(at, half - Vec{3, 3, 3}, Steel, {.shine = true, .round = 3});
    c.Box(at + Vec{0, -half.y + 2.5f, 0}, {half.x - 1.5f, 1, half.z - 1.5f}, Brass, {.round = 2});
}
void Padlock(Clay& c) {
    for (float z : {6.f, -6.f})
        c.Ball({10, 4, z}, {5, 4.5f, 5.5f}, Shadowed, {.twin = true, .swing = z > 0 ? 3.f : -3.f});
    c.Tube({{9, 28, -1}, {10, 40, -1}, {5, 47, -1}, {-5, 47, -1}, {-10, 40, -1}, {-9, 28, -1}}, 3, 3, Shadowed,
           {.glow = 0.1f, .shine = true});
    Key(c, {0, 16, -12}, {5, 24, -18}, 4.5f);
    LockBody(c, {0, 19, 0}, {17, 14, 11});
    c.Ball({19, 22, 3}, {4.5f, 10, 6}, Shadowed, {.twin = true, .turn = {0, 0, 0.35f}});  // ears
    c.Ball({0, 15, 10}, {8, 5.5f, 5}, Cream, {.glow = 0.2f});
    c.Eyes({7.5f, 23, 11})
        .Mouth({0, 16, 15}, {" mm ", "mmmm", " mm ", " mm ", "mmmm"}, Ink, {"mm", "mm"})
        .Cheeks({12, 17, 11});
}
void Boltdog(Clay& c) {  // sitting
    c.Tube({{2, 8, -12}, {12, 12, -18}, {15, 24, -18}}, 3, 2.5f, Shadowed);
    // The key begins where the tail ends. The two boxes after it are its teeth, placed along the
    // shaft as that leans from x 15 to 17.
    Key(c, {15, 24, -18}, {17, 40, -18}, 6.5f);
    c.Box({19, 36, -18}, {3, 1.2f, 1}, Brass).Box({18, 31, -18}, {3, 1.2f, 1}, Brass);
    c.Ball({11, 7, -2}, {7, 7, 10}, Steel, {.twin = true})
        .Ball({12, 3, 7}, {4.5f, 3, 6}, Shadowed, {.twin = true, .swing = 2});
    c.Tube({{0, 11, -4}, {0, 26, 0}}, 12, 9.5f, Steel, {.shine = true});
    c.Tube({{6, 20, 6}, {6, 4, 10}}, 3.6f, 3.4f, Steel, {.twin = true, .swing = 2})
        .Ball({6, 2.6f, 12}, {4.2f, 2.8f, 5}, Shadowed, {.twin = true, .swing = 2});
    c.Box({0, 20, 9}, {6, 5, 2}, Brass, {.round = 1.5f});
    Keyhole(c, {0, 21.5f, 12}, 2.2f);
    c.Lathe({0, 29, 1}, {{9.5f, 0}}, Shadowed, {.glow = 0.05f, .round = 2.2f, .turn = {0.15f, 0, 0}});
    c.Box({0, 41, 3}, {10, 7.5f, 7}, Steel, {.shine = true, .round = 3});
    c.Ball({16, 42, 4}, {4.5f, 10, 6}, Shadowed, {.twin = true, .turn = {0, 0, 0.35f}});
    c.Box({0, 37, 14}, {5, 3, 4}, Cream, {.glow = 0.2f, .round = 2});
    c.Eyes({7, 44, 13}, Eye::Keen).Mouth({0, 38, 20}, {"mmmm", "mmmm", " mm ", "mmmm"}, Ink, {"mm"});
}
void Knocker(Clay& c) {  // a door knocker with the door as its mane
    c.Tube({{3, 16, -12}, {20, 14, -20}, {27, 28, -18}}, 3, 2.2f, Shadowed)
        .Ball({28, 32, -18}, {4.5f, 6, 4.5f}, Brass, {.glow = 0.1f});
    c.Ball({0, 15, -5}, {15, 14, 15}, Steel);
    for (float z : {8.f, -10.f})
        c.Tube({{11, 13, z}, {12, 5, z}}, 5, 5, Steel, {.twin = true, .swing = z > 0 ? 3.f : -3.f})
            .Ball({12, 4, z + 3}, {6.5f, 4.2f, 6.5f}, Shadowed, {.twin = true, .swing = z > 0 ? 3.f : -3.f});
    // The turn by Pi / 2 points the axis of the disc at the viewer, so the heights 0, 3 and 5 of
    // the profile become depths from z 6 to 11.
    c.Lathe({0, 35, 6}, {{0, 0}, {24, 0}, {24, 3}, {0, 5}}, Shadowed,
            {.glow = 0.1f, .round = 1.5f, .turn = {Pi / 2, 0, 0}});
    c.Box({0, 38, 4}, {18, 2.4f, 1.5f}, Brass, {.round = 0.8f})
        .Box({0, 38, 3}, {4, 4, 2}, Steel, {.round = 0.8f});  // the bolt on the back of the door
    for (int i = 0; i < 12; ++i) {
        // The half step keeps the studs off the vertical line: the first is 15 degrees from the
        // top, at about x 5.3 and y 54.8. At 20.5 from the centre they lie inside the edge of the
        // door, 24, and outside the face, which is 15 wide.
        const float a = (i + 0.5f) * Pi / 6;
        c.Ball({20.5f * std::sin(a), 35 + 20.5f * std::cos(a), 11}, {3.4f, 3.4f, 2.6f}, Brass,
               {.glow = 0.15f, .shine = true});
    }
    c.Ball({0, 36, 12}, {15, 14, 8}, Steel, {.glow = 0.1f});
    c.Ball({11, 47, 12}, {4, 4, 3}, Steel, {.twin = true, .glow = 0.1f});
    c.Ball({6, 43.5f, 19}, {6, 2.2f, 3}, Brass, {.twin = true, .glow = 0.1f, .turn = {0, 0, 0.3f}});
    c.Ball({5, 31, 18}, {6, 5, 5}, Cream, {.twin = true, .glow = 0.2f}).Ball({0, 35, 22}, {3.5f, 2.6f, 2.5f}, Pool);
    c.Lathe({0, 21, 20}, {{9.5f, 0}}, Brass, {.glow = 0.15f, .shine = true, .round = 2, .turn = {Pi / 2 - 0.2f, 0, 0}});
    c.Eyes({7.5f, 39, 19}, Eye::Keen);
}

// ---- 20 Roof-tile pangolin: teal glaze, cream belly, gold ridge ----
const Colour Tile = Hex(0x4AA49C), Skin = Hex(0xE8C898), Kiln = Hex(0xE0683C), Amber = Hex(0xE0A038),
             Lit = Hex(0xFFD870);

auto TileRows(float count) { return Staves(count, 0.3f); }
// One row of tiles around the axis that `turn` defines, with its lower edge standing out.
void Course(Clay& c, Vec at, float wide, float narrow, float high, Vec turn = {}, Colour colour = Tile) {
    c.Lathe(at, {{wide, 0}, {narrow, high}, {0, high}}, colour,
            {.shine = true, .round = 1, .turn = turn, .relief = TileRows(12)});
}
void PangolinFace(Clay& c, Vec at, Eye eye = Eye::Round) {  // with a long nose that points at the viewer
    c.Ball(at, {10, 9, 10}, Skin, {.glow = 0.1f})
        .Tube({at + Vec{0, -2, 7}, at + Vec{0, -4, 15}}, 5, 2.8f, Skin, {.glow = 0.1f, .melt = 3})
        .Ball(at + Vec{0, -3.5f, 18}, {2.2f, 1.8f, 1.6f}, Pool);
    c.Ball(at + Vec{10, 1, -1}, {3, 3.5f, 2}, Skin, {.twin = true});
    c.Eyes(at + Vec{6, 2, 9}, eye).Cheeks(at + Vec{8, -3, 8});
}
void Tileling(Clay& c) {
    for (float z : {10.f, -8.f})
        c.Ball({9, 4.5f, z}, {5.5f, 4.5f, 6}, Skin, {.twin = true, .swing = z > 0 ? 3.f : -3.f});
    c.Ball({0, 13, 3}, {11, 10, 14}, Skin);
    // Each course is 10 long and the next begins 8 further on, so they overlap by 2. The wide rear
    // edge of a course lies around the narrow front of the one behind it, 9 against 3 for the
    // first two. The heights are 10.5, 13 and 15.5, then 18 for the last two.
    for (int i = 0; i < 5; ++i)  // from the tail to the head, each overlapping the previous one
        Course(c, {0, 18 - (i < 3) * (3 - i) * 2.5f, -26 + i * 8.f}, 6 + i * 3.f, 3 + i * 2.5f, 10, {Pi / 2, 0, 0});
    PangolinFace(c, {0, 19, 18});
    c.Ball({0, 29, 15}, {12, 4.5f, 11}, Tile, {.shine = true, .turn = {0.3f, 0, 0}, .relief = [](Vec p) {
                                                   // A groove 1 wide every 5. `fmod` keeps the sign of
                                                   // its first argument, so without the 60 every
                                                   // negative x would count as less than 1 and that
                                                   // whole half would sink: -12 gives -2, but 48 gives
                                                   // 3. As a multiple of 5, the 60 doesn't shift the
                                                   // pattern.
                                                   return std::fmod(p.x + 60, 5.f) < 1 ? -0.3f : 0.f;
                                               }});
}
void Tilestack(Clay& c) {  // standing upright
    c.Tube({{0, 10, -8}, {8, 7, -20}, {21, 6, -24}, {27, 12, -22}}, 10, 3, Tile,
           {.shine = true, .relief = Rings(3.5f)});
    c.Ball({9, 4, 6}, {6, 4, 8}, Skin, {.twin = true, .swing = 3});
    // Each course is 10 high and the next starts 8 higher, so the lower edge of the second, 17.4
    // wide, hangs over the top of the first, which is 15 wide.
    for (int i = 0; i < 4; ++i) Course(c, {0, 7 + i * 8.f, -3}, 19 - i * 1.6f, 15 - i * 1.6f, 10);
    c.Ball({0, 19, 6}, {12, 14, 12}, Cream, {.glow = 0.1f, .relief = Rings(5, 0.12f)});
    c.Tube({{14, 28, 5}, {13, 21, 13}, {5, 20, 19}}, 2.8f, 2.4f, Skin, {.twin = true, .swing = -1});
    c.Ball({0, 42, 0}, {15, 12, 13}, Tile, {.shine = true, .relief = TileRows(14)});
    PangolinFace(c, {0, 39, 8});
    c.Ball({0, 50, 8}, {13, 4, 9}, Tile,
           {.shine = true,
            .turn = {0.35f, 0, 0},
            .relief = [](Vec p) { return std::fmod(p.x + 60, 5.f) < 1 ? -0.3f : 0.f; }})
        .Ball({0, 55, 0}, {2.6f, 2.8f, 8}, Gold, {.glow = 0.1f});
}
void Roof(Clay& c, Vec at, float wide, float high, Colour colour = Tile, bool raised = true) {
    c.Lathe(at, {{wide, 0}, {wide * 0.62f, high * 0.45f}, {wide * 0.3f, high}, {0, high}}, colour,
            {.glow = 0.08f, .round = 1.2f, .turn = {0, Pi / 4, 0}, .sides = 4, .relief = [](Vec p) {
                 // The grooves run down the slopes. Where x is the larger part, the position along
                 // the eaves is z, and otherwise it is x. The 100 keeps it positive for `fmod` and
                 // is a multiple of 4.
                 const float along = std::abs(p.x) > std::abs(p.z) ? p.z : p.x;
                 return std::fmod(along + 100, 4.f) < 1 ? -0.25f : 0.f;
             }});
    if (!raised) return;
    const float corner = wide * 0.98f;
    // With `twin` these are four ridges. For wide 20 a ridge passes the corner at 19.6 and ends at
    // 23.9, 6 above the foot of the roof, which gives the raised tips.
    for (float z : {1.f, -1.f})
        c.Tube({at + Vec{0, high * 0.9f, 0}, at + Vec{corner * 0.6f, high * 0.35f, z * corner * 0.6f},
                at + Vec{corner, 1, z * corner}, at + Vec{corner * 1.22f, 6, z * corner * 1.22f}},
               1.5f, 1.1f, Gold, {.twin = true, .glow = 0.1f});
}
void Eaves(Clay& c) {
    c.Tube({{0, 12, -14}, {8, 9, -24}, {20, 10, -27}, {25, 18, -25}}, 7, 2, Tile, {.shine = true, .relief = Rings(3)});
    for (float z : {10.f, -10.f})
        c.Tube({{12, 14, z}, {13, 5, z}}, 5, 5, Skin, {.twin = true, .swing = z > 0 ? 3.f : -3.f})
            .Ball({13, 3, z + 2}, {6, 3.5f, 6.5f}, Skin, {.twin = true, .swing = z > 0 ? 3.f : -3.f});
    c.Ball({0, 18, 0}, {16, 12, 17}, Skin);
    Roof(c, {0, 27, -2}, 20, 17);
    c.Box({0, 46, -2}, {8, 1.5f, 2}, Gold, {.glow = 0.1f, .round = 1});
    c.Box({9, 46, -9}, {2.5f, 5, 2.5f}, Kiln, {.round = 0.5f})
        .Tube({{9, 52, -9}, {9, 56, -9}, {12, 62, -9}}, 3.6f, 0.6f, Kiln, {.glow = 0.3f})
        .Tube({{9, 52, -6}, {10, 57, -7}}, 2.2f, 0.6f, Lit, {.line = false, .glow = 0.5f});
    PangolinFace(c, {0, 20, 17}, Eye::Keen);
}
void Glazed(Clay& c) {  // with a second roof
    c.Tube({{0, 12, -14}, {8, 9, -25}, {22, 10, -29}, {28, 20, -26}}, 8, 2, Tile, {.shine = true, .relief = Rings(3)});
    for (float z : {11.f, -11.f})
        c.Tube({{14, 14, z}, {15, 5, z}}, 5.5f, 5.5f, Skin, {.twin = true, .swing = z > 0 ? 3.f : -3.f})
            .Ball({15, 3, z + 2}, {6.5f, 3.5f, 7}, Skin, {.twin = true, .swing = z > 0 ? 3.f : -3.f});
    c.Ball({0, 18, 0}, {18, 12, 19}, Skin);
    Roof(c, {0, 27, -2}, 22, 13);
    // The storeys are stacked by fixed heights: the lower roof ends at y 40, this room spans 35 to
    // 45, and the upper roof starts at 45. A change to one of them has to be carried through the
    // rest.
    c.Box({0, 40, -2}, {8, 5, 8}, Kiln, {.glow = 0.1f})
        .Box({0, 40, 7}, {4, 2.5f, 1}, Lit, {.line = false, .glow = 0.5f});
    Roof(c, {0, 45, -2}, 13.5f, 12, Amber);
    c.Ball({0, 59, -2}, {2.6f, 4, 2.6f}, Kiln, {.glow = 0.3f});
    PangolinFace(c, {0, 20, 19}, Eye::Keen);
}
void Townful(Clay& c) {  // carries a whole town
    c.Tube({{0, 12, -16}, {10, 8, -27}, {24, 9, -28}, {31, 20, -25}}, 9, 2.4f, Tile,
           {.shine = true, .relief = Rings(3)});
    for (float z : {12.f, -12.f})
        c.Tube({{17, 14, z}, {18, 5, z}}, 6, 6, Skin, {.twin = true, .swing = z > 0 ? 3.f : -3.f})
            .Ball({18, 3.5f, z + 2}, {7, 4, 7}, Skin, {.twin = true, .swing = z > 0 ? 3.f : -3.f});
    c.Ball({0, 17, 0}, {23, 13, 20}, Skin)
        .Ball({0, 22, -2}, {25, 9, 21}, Tile, {.shine = true, .relief = TileRows(16)});
    auto house = [&](Vec at, float size, Colour roof) {
        // The walls reach from 0.1 of `size` below the foot to 1.1 above it, so they sink into the
        // ground a little and meet the roof at 1.1.
        c.Box(at + Vec{0, size * 0.5f, 0}, {size * 0.62f, size * 0.6f, size * 0.62f}, Cream, {.glow = 0.05f});
        c.Box(at + Vec{0, size * 0.55f, size * 0.6f}, {size * 0.28f, size * 0.28f, 1}, Lit,
              {.line = false, .glow = 0.5f});
        Roof(c, at + Vec{0, size * 1.1f, 0}, size, size * 0.8f, roof, false);
    };
    house({0, 31, -10}, 12, Tile);
    house({-16, 26, -3}, 8, Kiln);
    house({16, 26, -3}, 8, Amber);
    // This house stands on the biggest one, whose roof spans y 44.2 to 53.8, so its foot is sunk
    // into the slope.
    house({0, 49, -10}, 6.5f, Kiln);
    PangolinFace(c, {0, 21, 20}, Eye::Glowing);
}

// ---- 21 Rattle-drum monkey: yellow, red lacquer ----
const Colour Ape = Hex(0xF0C23C), Shaded = Hex(0xC8902C), Hide = Hex(0xFFF2D4), Lacquer = Hex(0xDC4A3C),
             Beads = Hex(0x5AA8D8);

// A drum whose skin faces the viewer, or the direction that `turn` defines.
void Drum(Clay& c, Vec at, float wide, float deep, Vec turn = {Pi / 2, 0, 0}) {
    c.Lathe(at, {{0, -deep}, {wide, -deep}, {wide + 1.5f, 0}, {wide, deep}, {0, deep}}, Lacquer,
            {.glow = 0.05f, .round = 1, .turn = turn, .relief = Staves(14, 0.15f)});
    for (float end : {-1.f, 1.f}) {
        const float cos = std::cos(turn.x), sin = std::sin(turn.x);
        // The direction in which a skin lies from the middle of the drum. A turn around x by Pi /
        // 2 gives {0, 0, end}, along the line to the viewer. Any turn around z is taken as a
        // quarter turn, with the skins at the sides, and a turn around y plays no part.
        const Vec way = turn.z ? Vec{end, 0, 0} : Vec{0, end * cos, end * sin};
        c.Lathe(at + way * (deep - 0.4f), {{0, -1}, {wide - 1.2f, -1}, {wide - 1.2f, 1}, {0, 1.6f}}, Hide,
                {.line = false, .glow = 0.15f, .round = 0.6f, .turn = turn});
    }
}
void ApeFace(Clay& c, Vec at, Eye eye = Eye::Round) {  // a pale heart round eyes and mouth
    c.Ball(at + Vec{4.5f, 2, 10}, {6, 6, 5}, Hide, {.twin = true, .mark = true, .glow = 0.25f})
        .Ball(at + Vec{0, -4, 10}, {9, 6, 6}, Hide, {.mark = true, .glow = 0.25f});
    // `::Mouth` is the global colour, given where CatHead gives Ink, and not the method of the
    // same name.
    c.Eyes(at + Vec{5, 1, 11}, eye)
        .Mouth(at + Vec{0, -5, 12}, {"m    m", " mmmm "}, ::Mouth, {"mm"})
        .Cheeks(at + Vec{9, -3, 9});
}
void Rattledrum(Clay& c) {
    c.Ball({6, 3, 3}, {4.5f, 3.2f, 5.5f}, Shaded, {.twin = true, .swing = 3});
    c.Tube({{0, 8, -7}, {10, 6, -14}, {18, 12, -14}, {17, 21, -13}, {11, 19, -13}}, 2.2f, 1.8f, Ape);
    c.Ball({0, 10, 0}, {9, 8, 8}, Ape);
    Drum(c, {0, 29, 0}, 16, 6);
    c.Ball({0, 29, -7}, {6, 6, 2}, Lacquer, {.mark = true});
    c.Ball({0, 42.5f, 1}, {4, 5, 3}, Ape)
        .Ball({17, 32, 0}, {4.5f, 5, 3}, Ape, {.twin = true})
        .Ball({17.5f, 32, 2}, {2.6f, 3, 2.5f}, Hide, {.twin = true});
    for (float side : {-1.f, 1.f})
        c.Tube({{side * 15, 25, 3}, {side * 23, 24, 6}, {side * 26, 16, 8}}, 1, 1, Lacquer, {.swing = side * 2})
            .Ball({side * 26, 13, 8}, {4, 4, 4}, Beads, {.shine = true, .swing = side * 2});
    c.Eyes({6, 31, 7}).Mouth({0, 24, 8}, {"m    m", " mmmm "}).Cheeks({10, 25, 7});
}
void Waistdrum(Clay& c) {
    c.Tube({{0, 13, -8}, {10, 9, -16}, {22, 16, -17}, {21, 28, -15}, {14, 27, -15}}, 2.6f, 2, Ape);
    c.Tube({{6, 13, 0}, {8, 4, 3}}, 4, 3.6f, Ape, {.twin = true, .swing = 4})
        .Ball({8, 3, 5}, {4.6f, 3, 6}, Shaded, {.twin = true, .swing = 4});
    c.Ball({0, 20, 0}, {10, 11, 9}, Ape);
    Drum(c, {0, 15, 11}, 7.5f, 11, {0, 0, Pi / 2});
    c.Tube({{-8, 29, 4}, {2, 24, 10}, {9, 18, 8}}, 1.5f, 1.5f, Lacquer);
    for (float side : {-1.f, 1.f}) {  // raised arms, sticks with ribbons
        // The arm at positive x is raised 8 higher. Arm, stick and hand share `up` and the swing,
        // so they stay together.
        const float up = side > 0 ? 8 : 0;
        c.Tube({{side * 9, 26, 1}, {side * 18, 27, 4}, {side * 21, 33 + up, 6}}, 3, 2.8f, Ape, {.swing = side * 2});
        c.Tube({{side * 21, 30 + up, 7}, {side * 24, 45 + up, 7}}, 1.3f, 1.3f, Wood, {.swing = side * 2})
            .Ball({side * 24, 46 + up, 7}, {3, 3, 3}, Lacquer, {.glow = 0.1f, .swing = side * 2});
        c.Ball({side * 21, 34 + up, 7}, {3.6f, 3.4f, 3.4f}, Shaded, {.swing = side * 2});
    }
    c.Ball({0, 39, 2}, {12.5f, 11, 10.5f}, Ape)
        .Ball({13, 40, 1}, {4, 4.5f, 3}, Ape, {.twin = true})
        .Ball({13.5f, 40, 3}, {2.4f, 2.8f, 2.4f}, Hide, {.twin = true});
    c.Lathe({0, 46, 1}, {{11, 0}}, Lacquer, {.round = 1.8f, .turn = {-0.2f, 0, 0}})
        .Sheet({0, 49, 2}, {5, 50, 1}, {2, 59, 0}, 3, Ape);
    ApeFace(c, {0, 38, 1});
}
void Thunderdrum(Clay& c) {
    c.Tube({{7, 13, -2}, {11, 4, 1}}, 6, 5, Ape, {.twin = true, .swing = 3})
        .Ball({11, 3, 4}, {6, 3.4f, 7}, Shaded, {.twin = true, .swing = 3});
    Drum(c, {0, 38, -12}, 23, 5);
    // 2.1 is close to 2 * Pi / 3, so the three marks are spread evenly. At z -18 they lie on the
    // rear skin and show from behind.
    for (int i = 0; i < 3; ++i)
        c.Ball({7 * std::sin(i * 2.1f), 38 + 7 * std::cos(i * 2.1f), -18}, {5, 5, 2}, Lacquer, {.mark = true});
    // Fourteen steps of Pi / 7 close the circle. The studs sit 24 from the centre, between the
    // edge of the drum at 23 and its bulge at 24.5.
    for (int i = 0; i < 14; ++i)
        c.Ball({24 * std::sin(i * Pi / 7), 38 + 24 * std::cos(i * Pi / 7), -9}, {2.6f, 2.6f, 2.6f}, Gold,
               {.glow = 0.2f, .shine = true});
    c.Ball({0, 20, 0}, {14, 14, 11}, Ape).Ball({0, 22, 10}, {10, 10, 6}, Hide, {.mark = true, .glow = 0.1f});
    for (float side : {-1.f, 1.f})  // fists like the heads of drumsticks
        c.Tube({{side * 12, 29, 2}, {side * 24, 26, 4}, {side * 25, 13, 9}}, 5.5f, 4.5f, Ape, {.swing = -side * 2})
            .Ball({side * 25, 9, 10}, {7.5f, 7, 7}, Lacquer, {.glow = 0.1f, .swing = -side * 2})
            .Lathe({side * 25, 16, 9}, {{5, 0}}, Gold, {.round = 1.3f, .swing = -side * 2});
    c.Ball({0, 40, 5}, {14, 12, 11}, Ape).Ball({15, 41, 3}, {4, 5, 3}, Ape, {.twin = true});
    c.Sheet({1, 51, 5}, {8, 48, 5}, {10, 58, 3}, 4, Ape, {.twin = true})
        .Sheet({-4, 50, 6}, {4, 50, 6}, {0, 62, 4}, 4, Ape);
    ApeFace(c, {0, 39, 5}, Eye::Keen);
    c.Tube({{3, 45, 16}, {9, 48, 15}, {18, 45, 11}}, 2, 0.8f, Snow, {.twin = true, .glow = 0.2f});
}

// A row without a third value gets a turn of 0.35, about 20 degrees. Inksplash and Tileling, whose
// bodies are long from front to back, get 0.75, about 43 degrees. A row that sets `isWhole` has to
// give the turn too, since the values follow the order of the fields in Creature.
const Creatures creatures{
    {"VNP_Monster_1171_00", Inkstone},
    {"VNP_Monster_1172_00", Inksplash, 0.75f},
    {"VNP_Monster_1173_00", Inkwash},
    {"VNP_Monster_1174_00", Redpencil},
    {"VNP_Monster_1181_00", Jarlet},
    {"VNP_Monster_1182_00", Sourjar},
    {"VNP_Monster_1183_00", Hundredjars, 0.2f, true},
    {"VNP_Monster_1191_00", Padlock},
    {"VNP_Monster_1192_00", Boltdog},
    {"VNP_Monster_1193_00", Knocker, 0.2f},
    {"VNP_Monster_1201_00", Tileling, 0.75f},
    {"VNP_Monster_1202_00", Tilestack},
    {"VNP_Monster_1203_00", Eaves, 0.5f},
    {"VNP_Monster_1204_00", Glazed, 0.35f, true},
    {"VNP_Monster_1205_Mega2", Townful, 0.3f},
    {"VNP_Monster_1211_00", Rattledrum, 0.25f},
    {"VNP_Monster_1212_00", Waistdrum, 0.25f},
    {"VNP_Monster_1213_00", Thunderdrum, 0.2f},
};

}  // namespace
