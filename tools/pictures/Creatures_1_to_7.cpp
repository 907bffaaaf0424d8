// Creatures of the families 1 to 7. Later evolution stages keep the colours of the first one and gain something.
#include "Creatures.h"

namespace {

// ---- 1 Leaf-wrapped rice: green leaves, red string ----
const Colour Leaf = Hex(0x58C465), Reed = Hex(0x37985A);

auto Folds(float step) {
    // Grooves 1 wide every `step`, bent like a roof: at x 5 they lie 3 lower than in the middle.
    // With step 8 the middle has them at y 4 to 5 and 12 to 13. The 100 keeps the sum positive for
    // `fmod`. `step` is captured by value because the lambda outlives this call.
    return [=](Vec p) { return std::fmod(p.y + std::abs(p.x) * 0.6f + 100, step) < 1 ? -0.22f : 0.f; };
}
void Bow(Clay& c, Vec at) {
    c.Ball(at + Vec{4, 0.5f, 0}, {4, 2.8f, 2}, Red, {.twin = true, .turn = {0, 0, 0.5f}})
        .Ball(at + Vec{0, 0, 1}, {2, 2, 2}, Red);
}
void Leafwrap(Clay& c) {
    c.Ball({9, 4, 5}, {7, 5, 7}, Reed, {.twin = true, .swing = 3});
    c.Lathe({0, 7, 0}, {{12, 5}, {12, 8}, {0, 31}}, Leaf,
            {.round = 6, .turn = {0, Pi / 4, 0}, .sides = 4, .relief = Folds(8)});
    c.Ball({6, 46, 0}, {2.5f, 7, 2}, Leaf, {.twin = true, .turn = {0, 0, -0.6f}});
    c.Ball({0, 24, 14}, {11, 9, 12}, Cream, {.mark = true, .glow = 0.25f});
    // 40 is far wider than the wrap and 1.3 is thin, so the mark leaves a narrow band right round
    // the body at y 13, which is the string. A wider body would need no change here.
    c.Ball({0, 13, 0}, {40, 1.3f, 40}, Red, {.mark = true, .glow = 0.1f});
    Bow(c, {0, 13, 18});
    // The bow for the back. Its knot is at z -21, further out than the loops at -19, whereas Bow
    // moves the knot towards positive z, which would be into the body here.
    c.Ball({4, 14, -19}, {5, 3, 2}, Red, {.twin = true, .turn = {0, 0, 0.5f}}).Ball({0, 13, -21}, {2, 2, 2}, Red);
    c.Eyes({5, 26, 14}).Mouth({0, 21, 16}).Cheeks({8, 21, 13});
}
void Reedhat(Clay& c) {
    c.Tube({{7, 12, 0}, {7, 4, 2}}, 4, 4, Reed, {.twin = true, .swing = 3});
    c.Sheet({4, 34, -4}, {23, 8, -4}, {2, 10, -10}, 3, Reed, {.twin = true, .relief = Folds(6)});
    c.Lathe({0, 8, 0}, {{10, 4}, {10, 8}, {5, 30}}, Leaf,
            {.round = 5, .turn = {0, Pi / 4, 0}, .sides = 4, .relief = Folds(8)});
    c.Ball({0, 29, 11}, {11, 9, 10}, Cream, {.mark = true, .glow = 0.3f});
    c.Ball({0, 17, 0}, {40, 1.4f, 40}, Red, {.mark = true, .glow = 0.1f});
    Bow(c, {0, 17, 15});
    c.Lathe({0, 38, -1}, {{21, 0}, {20, 2}, {0, 17}}, Straw,
            {.round = 1, .turn = {0.05f, 0, 0}, .relief = Staves(14, 0.2f)});
    c.Eyes({5, 30, 12}).Mouth({0, 25, 13}).Cheeks({8, 25, 10});
}
void LeafRow(Clay& c, float y, float radius, int count, float length, Colour colour) {  // pointed leaves side by side
    for (int i = 0; i < count; ++i) {
        // A point around the axis: `step` counts in spacings between leaves, and angle 0 faces the
        // viewer.
        auto at = [&](float step, float out, float up) {
            float a = (i + step) * 2 * Pi / count;
            return Vec{out * std::sin(a), up, out * std::cos(a)};
        };
        // The base runs from -0.55 to 0.55 of the spacing, so neighbours overlap by a tenth:
        // twelve leaves are 30 degrees apart and each covers 33. The tip is `length` lower and
        // 0.35 of that further out.
        c.Sheet(at(-0.55f, radius, y), at(0.55f, radius, y), at(0, radius + length * 0.35f, y - length), 2.4f, colour);
    }
}
void Greencloak(Clay& c) {
    c.Tube({{8, 10, 0}, {9, 4, 3}}, 5, 5, Reed, {.twin = true, .swing = 3});
    c.Tube({{8, 24, -11}, {20, 56, -13}}, 1.3f, 1, Wood, {.twin = true})
        .Sheet({19, 55, -13}, {15, 40, -12}, {30, 44, -12}, 2, Leaf, {.twin = true, .glow = 0.2f});
    c.Lathe({0, 7, 0}, {{17, 0}, {10, 24}}, Reed);
    // The rows go upwards from the lowest. The tips of each hang 3 below the base of the row under
    // it, 23 - 10 = 13 against 16 and 30 - 10 = 20 against 23, so no gap opens. Greenmarshal keeps
    // the same 3 in its four rows.
    LeafRow(c, 16, 17, 13, 11, Reed);
    LeafRow(c, 23, 14, 12, 10, Leaf);
    LeafRow(c, 30, 9, 10, 10, Reed);
    c.Ball({0, 36, 3}, {13, 10, 11}, Cream, {.glow = 0.35f})
        .Ball({0, 25, 12}, {8, 2.5f, 3}, Red)
        .Ball({0, 25, 15}, {2.7f, 2.7f, 2}, Red);
    c.Lathe({1, 42, -1}, {{18, 0}, {17, 2}, {0, 14}}, Straw,
            {.round = 1, .turn = {-0.08f, 0, -0.25f}, .relief = Staves(14, 0.2f)});
    c.Eyes({5.5f, 34, 13}, Eye::Keen).Mouth({0, 29, 14}, {"mmm"});
}
void Greenmarshal(Clay& c) {
    c.Tube({{8, 10, 0}, {9, 4, 3}}, 5, 5, Reed, {.twin = true, .swing = 3});
    c.Tube({{14, 10, -10}, {24, 66, -12}}, 1.4f, 1, Wood, {.twin = true});
    for (float side : {-1.f, 1.f})  // flags made from its apron
        c.Sheet({side * 24, 65, -12}, {side * 19, 42, -11}, {side * 38, 52, -12}, 2, Red, {.glow = 0.1f});
    c.Lathe({0, 7, 0}, {{18, 0}, {10, 27}}, Reed);
    LeafRow(c, 15, 19, 14, 11, Reed);
    LeafRow(c, 22, 17, 13, 10, Leaf);
    LeafRow(c, 29, 14, 12, 10, Reed);
    LeafRow(c, 35, 10, 10, 9, Leaf);
    c.Ball({0, 40, 3}, {13, 10, 11}, Cream, {.glow = 0.35f});
    c.Tube({{2, 34, 14}, {7, 31, 15}, {10, 22, 14}}, 2.4f, 0.8f, Snow, {.twin = true})
        .Sheet({-4, 32, 14}, {4, 32, 14}, {0, 17, 16}, 2.5f, Snow);
    c.Lathe({0, 46, -1}, {{20, 0}, {18, 2}, {0, 15}}, Straw,
            {.round = 1, .turn = {-0.05f, 0, 0}, .relief = Staves(14, 0.2f)})
        .Ball({0, 62, -1}, {2.5f, 4, 2.5f}, Red);
    c.Eyes({5.5f, 40, 13}, Eye::Keen);
}
void Fieldsgreen(Clay& c) {  // a hill of terraces, with ears of grain around its shoulders
    c.Tube({{11, 12, 1}, {12, 4, 4}}, 7, 7, Reed, {.twin = true, .swing = 3});
    for (int i = 0; i < 4; ++i) {
        // The terraces shrink from 25 wide at y 9 to 11.5 at y 33. The top of each is 2 narrower
        // than its foot, which leaves a ledge of 2.5 before the next one starts, and the gold ring
        // runs along this ledge.
        const float y = 9 + i * 8.f, wide = 25 - i * 4.5f;
        c.Lathe({0, y, 0}, {{wide, 0}, {wide - 2, 7}, {0, 7}}, i % 2 ? Leaf : Reed,
                {.round = 1.5f, .relief = Staves(18)});
        c.Lathe({0, y + 7, 0}, {{wide - 3, 0}}, Gold, {.glow = 0.15f, .round = 1});
    }
    for (int i = 0; i < 4; ++i) {
        // Each stalk rises, bends and hangs down: the first goes from {12, 26} over {15, 42} to
        // {22, 36}, with its ear at {23, 33}. With `twin` there are eight.
        const float x = 17 + i * 5.f, y = 36 + i * 3.f;
        c.Tube({{x - 5, 26, -4}, {x - 2, y + 6, -5}, {x + 5, y, -5}}, 1.3f, 0.9f, Leaf, {.twin = true})
            .Ball({x + 6, y - 3, -5}, {2.6f, 5, 2.6f}, Straw, {.twin = true, .glow = 0.2f, .relief = Rings(2.5f)});
    }
    c.Ball({0, 42, 4}, {14, 11, 12}, Cream, {.glow = 0.35f});
    LeafRow(c, 54, 10, 9, 9, Leaf);
    c.Lathe({0, 51, 0}, {{13, 0}, {11, 3}, {0, 12}}, Straw, {.round = 1, .relief = Staves(12, 0.2f)});
    c.Tube({{0, 61, 0}, {0, 68, 0}, {5, 71, 0}}, 1.5f, 0.8f, Leaf)
        .Ball({7, 69, 0}, {2.5f, 4.5f, 2.5f}, Gold, {.glow = 0.3f});
    c.Eyes({6, 42, 15}, Eye::Glowing).Mouth({0, 36, 16}, {"mmmm"}).Cheeks({10, 37, 12});
}

// ---- 2 Sail-eared hare: sky blue, cream sails ----
const Colour Air = Hex(0x9CB7E8), Sail = Hex(0xFFF4DC);

void SailOn(Clay& c, Vec foot, float high, float lean,
            float wide) {  // a mast and its sail; on the left side if `wide` is negative
    // The sail is a triangle beside the mast: one corner 1 below the top, one at a fifth of the
    // height, and one `wide` out and 3 forward. There is no `twin` here, so a caller that wants a
    // pair mirrors foot, lean and width itself. In Twinsail, side -1 gives a mast from x -5 to -8
    // and a sail that reaches -25.
    Vec top = foot + Vec{lean, high, 0};
    float gap = wide > 0 ? 1 : -1;
    c.Tube({foot, top}, 1.5f, 0.8f, Wood);
    c.Sheet(top + Vec{gap, -1, 0}, foot + Vec{gap + lean * 0.2f, high * 0.2f, 0}, foot + Vec{wide, high * 0.25f, 3},
            1.6f, Sail, {.glow = 0.12f});
}
void SailEar(Clay& c) {
    c.Ball({7, 3, 4}, {5, 3.5f, 7}, Air, {.twin = true, .swing = 3});
    c.Ball({0, 17, 0}, {15, 14, 14}, Air)
        .Ball({0, 11, 12}, {9, 8, 8}, Snow, {.mark = true, .glow = 0.36f})
        .Ball({0, 12, -14}, {5, 5, 5}, Snow);
    c.Tube({{-6, 28, 0}, {-9, 38, -2}, {-17, 43, -2}}, 3, 2, Air);
    SailOn(c, {6, 27, 0}, 29, 0, 22);
    c.Eyes({6, 20, 13}).Mouth({0, 14, 14}).Cheeks({10, 15, 11});
}
void Twinsail(Clay& c) {
    c.Ball({7, 3, 2}, {5, 3.5f, 8}, Air, {.twin = true, .swing = 4});
    c.Ball({0, 12, -5}, {11, 10, 13}, Air, {.turn = {-0.5f, 0, 0}}).Ball({0, 12, -18}, {5, 5, 5}, Snow);
    c.Tube({{7, 14, 4}, {9, 6, 11}}, 3, 3, Air, {.twin = true, .swing = -2});
    c.Ball({0, 27, 7}, {14, 12, 12}, Air).Ball({0, 21, 17}, {9, 6, 8}, Snow, {.mark = true, .glow = 0.36f});
    // Stripes by angle around the neck: half of every 0.4 radians is sunk by 0.45. The angle runs
    // from -Pi to Pi, and the 60 keeps the value positive for `fmod`. About 15.7 stripes go round,
    // which is not a whole number, so the pattern has a seam where the angle jumps, at the back.
    auto stripes = [](Vec p) { return std::fmod(std::atan2(p.x, p.z) * 5 + 60, 2.f) < 1 ? -0.45f : 0.f; };
    c.Lathe({0, 17, 1}, {{9.5f, 0}}, Red, {.glow = 0.2f, .round = 3, .turn = {0.3f, 0, 0}, .relief = stripes});
    c.Tube({{7, 18, -5}, {16, 18, -12}, {22, 25, -16}}, 3, 2.5f, Red, {.glow = 0.2f, .relief = Rings(4, 0.45f)});
    for (float side : {-1.f, 1.f}) SailOn(c, {side * 5, 37, 4}, 20, side * 3, side * 20);
    c.Eyes({6, 29, 18}, Eye::Keen).Mouth({0, 22, 19}).Cheeks({10, 23, 15});
}
void OldCloudsail(Clay& c) {
    // The puffs have no lines and share a `melt` of 5, so that they read as one cloud and not as
    // seven balls.
    for (Vec puff : {Vec{-18, 6, 0}, {-7, 5, 8}, {7, 5, 8}, {18, 6, 0}, {0, 6, -7}, {-12, 7, -6}, {12, 7, -6}})
        c.Ball(puff, {10, 5, 9}, Snow, {.line = false, .melt = 5});
    SailOn(c, {0, 32, -7}, 26, 0, 17);
    SailOn(c, {6, 30, -3}, 20, 11, 25);
    SailOn(c, {-6, 30, -3}, 22, -7, -24);
    c.Ball({9, 11, 10}, {5, 3.5f, 6}, Air, {.twin = true})
        .Ball({0, 17, 0}, {13, 11, 11}, Air)
        .Ball({0, 15, 10}, {8, 8, 5}, Snow, {.mark = true, .glow = 0.36f});
    c.Ball({0, 29, 2}, {14, 11, 12}, Air)
        .Ball({0, 23, 12}, {9, 6, 7}, Snow, {.mark = true, .glow = 0.36f})
        .Tube({{0, 19, 12}, {0, 8, 15}}, 5, 1, Snow, {.glow = 0.3f});
    c.Tube({{4, 34, 13}, {12, 35, 12}, {18, 24, 9}}, 2, 1.2f, Snow, {.twin = true, .glow = 0.25f});
    c.Eyes({6, 29, 14}, Eye::Sleepy).Mouth({0, 23, 16}).Cheeks({10, 25, 12});
}
void Cloudchaser(Clay& c) {  // with a crow's nest
    for (Vec puff : {Vec{-20, 7, 0}, {-8, 5, 9}, {8, 5, 9}, {20, 7, 0}, {0, 7, -8}, {-13, 8, -7}, {13, 8, -7}})
        c.Ball(puff, {11, 6, 10}, Snow, {.line = false, .melt = 5});
    c.Tube({{0, 30, -8}, {0, 68, -8}}, 1.8f, 1.2f, Wood)
        .Lathe({0, 55, -8}, {{4, 0}, {5, 4}, {0, 4}}, Wood, {.round = 0.6f});
    for (float side : {-1.f, 1.f}) {
        SailOn(c, {side * 6, 32, -5}, 26, side * 5, side * 22);
        SailOn(c, {side * 13, 24, -3}, 18, side * 9, side * 18);
    }
    c.Sheet({0, 68, -8}, {0, 62, -8}, {11, 66, -8}, 1.4f, Red, {.glow = 0.15f});
    c.Ball({9, 12, 11}, {5, 3.5f, 6}, Air, {.twin = true})
        .Ball({0, 18, 0}, {13, 11, 11}, Air)
        .Ball({0, 16, 10}, {8, 8, 5}, Snow, {.mark = true, .glow = 0.36f});
    c.Ball({0, 30, 2}, {14, 11, 12}, Air)
        .Ball({0, 24, 12}, {9, 6, 7}, Snow, {.mark = true, .glow = 0.36f})
        .Tube({{0, 20, 12}, {-3, 12, 15}, {3, 4, 16}}, 5, 1, Snow, {.glow = 0.3f});
    c.Tube({{4, 35, 13}, {13, 37, 12}, {20, 28, 9}}, 2, 1.2f, Snow, {.twin = true, .glow = 0.25f});
    c.Eyes({6, 30, 14}, Eye::Keen).Mouth({0, 24, 16}).Cheeks({10, 26, 12});
}
void Skyful(Clay& c) {  // with many sails, and a lamp on the highest mast
    // The puffs follow an ellipse of 22 by 13, and the sine of twice the angle moves them up and
    // down by 3. `a` takes nine values from 0 to 5.6. The next, 6.3, would land on the first puff,
    // since a full circle is 6.28.
    for (float a = 0; a < 6.2f; a += 0.7f)
        c.Ball({22 * std::cos(a), 8 + 3 * std::sin(a * 2), 13 * std::sin(a)}, {11, 7, 10}, Snow,
               {.line = false, .glow = 0.1f, .melt = 5});
    const Colour dawn = Hex(0xF8C8D0), gold = Hex(0xFCE08C);
    for (float side : {-1.f, 1.f})
        for (int i = 0; i < 3; ++i) {
            // The masts fan out: on the positive side the inner one goes from {5, 30} to {8, 72}
            // and the outer one from {13, 24} to {36, 48}. Each stands 1 further back than the one
            // before it.
            const Vec foot{side * (5 + i * 4.f), 30 - i * 3.f, -6.f - i},
                top{side * (8 + i * 14.f), 72 - i * 12.f, -8.f - i};
            c.Tube({foot, top}, 1.6f, 0.9f, Wood);
            c.Sheet(top, foot + Vec{side * 3, 4, 0}, {side * (30 + i * 7.f), 38 - i * 9.f, -4}, 1.8f,
                    i == 0   ? Sail
                    : i == 1 ? dawn
                             : gold,
                    {.glow = 0.16f});
        }
    // This mast ends at y 74, above the 72 of the inner pair, which makes its lamp the highest
    // point.
    c.Tube({{0, 34, -9}, {0, 74, -9}}, 1.8f, 1.2f, Wood).Ball({0, 76, -9}, {4, 4, 4}, gold, {.glow = 0.5f});
    c.Sheet({0, 70, -8}, {0, 44, -8}, {16, 50, -5}, 1.8f, Sail, {.glow = 0.2f});
    c.Ball({10, 15, 11}, {5.5f, 4, 6}, Air, {.twin = true}).Ball({0, 21, 0}, {14, 12, 12}, Air);
    c.Ball({0, 19, 11}, {9, 9, 5}, Snow, {.mark = true, .glow = 0.36f}).Ball({0, 34, 3}, {15, 12, 13}, Air);
    c.Ball({0, 28, 14}, {10, 6.5f, 7}, Snow, {.mark = true, .glow = 0.36f});
    c.Tube({{0, 24, 14}, {0, 12, 17}, {0, 5, 14}}, 6, 1.5f, Snow, {.glow = 0.3f});
    c.Tube({{4, 39, 15}, {14, 42, 13}, {23, 33, 9}}, 2.4f, 1.2f, Snow, {.twin = true, .glow = 0.25f});
    c.Eyes({6, 34, 16}, Eye::Glowing).Mouth({0, 28, 18}).Cheeks({11, 30, 13});
}

// ---- 3 Badger of stone: gray-brown, a white stripe ----
const Colour Badger = Hex(0x9A8676), Dark = Hex(0x5A4C50);

void BadgerFace(Clay& c, Vec at, Eye eye = Eye::Round) {  // at: the centre of a head that is about 13 wide
    // This makes no head. The white parts are marks, so the caller has to have a ball around `at`:
    // the body itself in Ringstone, a separate head in the others. The stripe spans z 1 to 17 from
    // the centre and so stays on the front.
    c.Ball(at + Vec{0, 3, 9}, {3.5f, 13, 8}, Snow, {.mark = true, .glow = 0.25f})
        .Ball(at + Vec{10, -6, 9}, {7, 5, 9}, Snow, {.twin = true, .mark = true, .glow = 0.25f});
    c.Ball(at + Vec{10, 10, 0}, {4, 4, 3}, Dark, {.twin = true}).Eyes(at + Vec{6.5f, 1, 12}, eye);
    c.Mouth(at + Vec{0, -4, 13}, {"mmmm", " mm ", " mm ", "m  m"}, Ink);
}
void Ringstone(Clay& c) {
    c.Ball({9, 4, 6}, {5, 4, 6}, Dark, {.twin = true, .swing = 3});
    c.Ball({0, 19, 0}, {16, 17, 14}, Badger);
    BadgerFace(c, {0, 24, 0});
    c.Ball({0, 30, -12}, {3.5f, 14, 9}, Cream, {.mark = true}).Ball({0, 6, -18}, {5, 4, 7}, Dark);
    // The ring has its middle 17 from the axis and a `round` of 5, while the body is about 14 wide
    // at this height, so the stone is partly sunk into the fur and no gap shows.
    c.Lathe({0, 11, 0}, {{17, 0}}, Stone, {.round = 5, .turn = {0.1f, 0, 0}, .relief = Staves(9, 0.3f)});
}
void Millstone(Clay& c, Vec foot, float radius, float high, Vec turn = {}) {
    c.Lathe(foot, {{0, 0}, {radius, 0}, {radius, high}, {0, high}}, Stone,
            {.glow = 0.1f, .round = 1.5f, .turn = turn, .relief = Staves(16, 0.3f)});
}
void Millcollar(Clay& c) {
    c.Ball({9, 4, 3}, {6, 5, 7}, Dark, {.twin = true, .swing = 3});
    c.Ball({0, 14, -1}, {15, 13, 12}, Badger).Ball({0, 12, 9}, {8, 8, 6}, Cream, {.mark = true, .glow = 0.1f});
    c.Tube({{14, 20, 3}, {20, 13, 7}, {18, 7, 10}}, 4, 6, Badger, {.twin = true, .swing = -2})
        .Ball({18, 5, 11}, {6, 4.5f, 5}, Dark, {.twin = true, .swing = -2});
    Millstone(c, {0, 23, 0}, 20, 5, {0.15f, 0, 0});
    c.Ball({0, 37, 2}, {14, 12, 12}, Badger);
    BadgerFace(c, {0, 37, 2}, Eye::Keen);
}
void Rampart(Clay& c) {
    c.Ball({11, 4, 3}, {7, 5, 7}, Dark, {.twin = true, .swing = 3});
    c.Ball({0, 15, 0}, {19, 14, 14}, Badger);
    float radius = 18;
    // `radius` goes down by 4 with each stone, 18, 14 and 10. It changes at the end of the pass
    // because the rivets need the value of their own stone, 1 outside its edge. The stones are 7
    // high and 10 apart, and the 3 between them is twice their `round` of 1.5.
    for (float y : {24.f, 34.f, 44.f}) {
        Millstone(c, {0, y, -5}, radius, 7);
        for (int i = 0; i < 10; ++i)
            c.Ball({(radius + 1) * std::sin(i * Pi / 5), y + 3.5f, -5 + (radius + 1) * std::cos(i * Pi / 5)},
                   {1.7f, 1.7f, 1.7f}, Iron, {.glow = 0.3f});
        radius -= 4;
    }
    // Six battlements on the top stone, whose upper side is at y 51. At 8 from the centre they
    // stay inside its radius of 10.
    for (int i = 0; i < 6; ++i) c.Ball({8 * std::sin(i * Pi / 3), 53, -5 + 8 * std::cos(i * Pi / 3)}, {3, 3, 3}, Stone);
    c.Tube({{16, 20, 4}, {23, 14, 7}, {21, 8, 10}}, 5, 7, Badger, {.twin = true, .swing = -2})
        .Ball({21, 5, 11}, {7, 5, 6}, Iron, {.twin = true, .shine = true, .swing = -2});
    c.Ball({0, 21, 10}, {13, 12, 11}, Badger);
    BadgerFace(c, {0, 21, 10}, Eye::Keen);
}
void Gatehouse(Clay& c) {
    const Colour roof = Hex(0x5C7890);
    c.Ball({12, 4, 3}, {8, 5, 8}, Dark, {.twin = true, .swing = 3}).Ball({0, 16, 0}, {21, 15, 15}, Badger);
    Millstone(c, {0, 26, -5}, 20, 7);
    // The underside of the tower, 42 - 9 = 33, is the top of the millstone, 26 + 7. The roof
    // starts at 52, just above the walls, which end at 51.
    c.Box({0, 42, -6}, {17, 9, 9}, Stone, {.round = 1, .relief = Rings(5, 0.25f)})
        .Box({0, 39, 4}, {6, 6.5f, 3}, Wood, {.round = 0.6f, .relief = Staves(10)});
    c.Box({13, 40, 4}, {2, 3, 1}, Hex(0xFCE08C), {.twin = true, .glow = 0.4f});
    c.Lathe({0, 52, -6}, {{24, 0}, {20, 2}, {8, 11}, {0, 11}}, roof,
            {.round = 1, .sides = 4, .relief = Staves(20, 0.25f)});
    c.Box({0, 64, -6}, {9, 1.6f, 2}, roof, {.round = 0.8f}).Ball({9, 66, -6}, {2, 3, 2}, Gold, {.twin = true});
    c.Tube({{18, 22, 4}, {26, 15, 7}, {23, 8, 10}}, 6, 8, Badger, {.twin = true, .swing = -2})
        .Ball({23, 5, 11}, {8, 5, 7}, Iron, {.twin = true, .shine = true, .swing = -2});
    c.Ball({0, 21, 12}, {13, 12, 11}, Badger);
    BadgerFace(c, {0, 21, 12}, Eye::Keen);
}
void Leanhill(Clay& c) {  // carries a mountain with a house and some snow
    const Colour grass = Hex(0x8CB868), pine = Hex(0x4C8C58);
    c.Ball({14, 5, 4}, {9, 6, 9}, Dark, {.twin = true, .swing = 2}).Ball({0, 18, 2}, {22, 16, 15}, Badger);
    c.Lathe({0, 14, -14}, {{27, 0}, {26, 8}, {19, 20}, {13, 36}, {7, 48}, {0, 54}}, Stone,
            {.round = 2, .sides = 7, .relief = Rings(9, 0.22f)});
    // The mark whitens the slope from y 54 upwards, and the ball melted onto it rounds off the
    // peak, where the profile ends at 14 + 54 = 68.
    c.Ball({0, 63, -14}, {10, 9, 10}, Snow, {.mark = true, .glow = 0.2f})
        .Ball({0, 68, -14}, {7, 4, 7}, Snow, {.glow = 0.15f, .melt = 2});
    // Each pair is a ledge of grass with a pine on it, a cone 12 high. The first entry names its
    // type so that the compiler can deduce the type of the list, and the others can then be bare
    // braces.
    for (auto [x, y] : {std::pair(-20.f, 36.f), {-13.f, 49.f}, {21.f, 34.f}, {-26.f, 26.f}, {27.f, 25.f}}) {
        c.Ball({x, y, -4}, {7, 2.6f, 6}, grass);
        c.Lathe({x, y + 1, -4}, {{4.6f, 0}, {0, 12}}, pine, {.round = 0.6f});
    }
    c.Box({11, 46, -3}, {5, 4, 4}, Cream, {.round = 0.5f})
        .Lathe({11, 50, -3}, {{8, 0}, {0, 6}}, Red, {.round = 0.5f, .sides = 4})
        .Ball({11, 45.6f, 2}, {1.4f, 1.8f, 0.6f}, Hex(0xFCE08C), {.glow = 0.5f});
    c.Tube({{20, 22, 6}, {29, 15, 9}, {26, 8, 13}}, 7, 9, Badger, {.twin = true, .swing = -2})
        .Ball({26, 6, 14}, {9, 6, 8}, Iron, {.twin = true, .shine = true, .swing = -2});
    c.Ball({0, 24, 14}, {15, 14, 12}, Badger);
    BadgerFace(c, {0, 25, 15}, Eye::Sleepy);
}

// ---- 4 Chestnut in its burr: brown, green thorns ----
const Colour Nut = Hex(0xC08A5A), Burr = Hex(0x8CBF4A), Shell = Hex(0x8A5638);

void Burrball(Clay& c) {
    c.Ball({8, 4, 4}, {5, 4, 6}, Shell, {.twin = true, .swing = 3});
    c.Ball({0, 23, 0}, {18, 17, 16}, Burr);
    Thorns(c, {0, 23, 0}, 17, 90, 7, Burr);
    // The cut stands after the burr and its thorns and before the nut, and this order should be
    // kept. The opening spans z 8 to 24, and the nut reaches z 15, so it sits in the space that
    // was opened.
    c.Ball({0, 22, 16}, {15, 11, 8}, Shell, {.cut = true}).Ball({0, 22, 5}, {15, 13, 10}, Nut, {.glow = 0.2f});
    c.Ball({0, 17, 14}, {9, 5, 5}, Cream, {.mark = true, .glow = 0.3f});
    c.Eyes({6, 24, 13}).Mouth({0, 18, 15}).Cheeks({10, 19, 11});
}
void Ironburr(Clay& c) {
    c.Ball({8, 4, 3}, {6, 5, 7}, Shell, {.twin = true, .swing = 3});
    // The middle thorn ends at y 56 and the outer two 9 lower, at 47. The end radius of 0.3 makes
    // them pointed.
    for (float side : {-1.f, 0.f, 1.f})
        c.Tube({{side * 8, 28, -8}, {side * 18, 56 - std::abs(side) * 9, -14}}, 4.5f, 0.3f, Iron, {.glow = 0.2f});
    c.Ball({0, 25, -7}, {19, 15, 11}, Burr);
    Thorns(c, {0, 25, -6}, 17, 70, 5, Burr, {0, -0.2f, 0.95f});
    c.Ball({0, 15, 1}, {13, 13, 11}, Nut).Ball({0, 13, 10}, {9, 9, 6}, Cream, {.mark = true, .glow = 0.1f});
    c.Tube({{15, 24, 2}, {21, 16, 6}, {19, 11, 9}}, 5, 5, Nut, {.twin = true, .swing = -2})
        .Ball({19, 9, 11}, {7, 6.5f, 7}, Shell, {.twin = true, .swing = -2});
    c.Ball({0, 31, 5}, {13, 11, 11}, Nut, {.glow = 0.1f})
        .Ball({0, 26, 15}, {9, 5, 6}, Cream, {.mark = true, .glow = 0.2f});
    c.Eyes({6, 33, 15}, Eye::Keen).Mouth({0, 26, 17}, {"mmmm"});
}
void BurrKing(Clay& c) {
    c.Ball({9, 4, 3}, {7, 5, 7}, Shell, {.twin = true, .swing = 3});
    c.Ball({0, 16, 0}, {16, 14, 12}, Nut).Ball({0, 13, 10}, {10, 9, 6}, Cream, {.mark = true, .glow = 0.1f});
    c.Lathe({0, 20, -2}, {{12, 0}, {20, 7}, {18, 9}, {11, 3}}, Burr, {.round = 1.5f, .turn = {0.15f, 0, 0}});
    for (int i = 0; i < 18; ++i) {
        // Eighteen directions, 20 degrees apart, with two thorns each that spread from the edge of
        // the collar. The upper one rises from y 23 to 27 and reaches 26 out, and the lower one
        // sinks from 20 to 17 and reaches 22.
        Vec way{std::sin(i * Pi / 9), 0, std::cos(i * Pi / 9)};
        c.Tube({Vec{0, 23, -2} + way * 17, Vec{0, 27, -2} + way * 26}, 2.8f, 0.2f, Burr)
            .Tube({Vec{0, 20, -2} + way * 14, Vec{0, 17, -2} + way * 22}, 2.5f, 0.2f, Burr);
    }
    c.Tube({{15, 19, 3}, {22, 13, 6}, {20, 9, 10}}, 5, 5, Nut, {.twin = true, .swing = -2})
        .Ball({20, 8, 12}, {7, 7, 7}, Iron, {.twin = true, .shine = true, .swing = -2});
    c.Ball({0, 36, 1}, {14, 12, 12}, Nut, {.glow = 0.1f})
        .Ball({0, 31, 12}, {9, 5, 5}, Cream, {.mark = true, .glow = 0.2f});
    for (int i = 0; i < 5; ++i) {
        // Pi * 0.4 is a fifth of a circle. The points of the crown start 8 from the axis at y 44,
        // which is inside the head, and lean out to 12 at y 57. The first one is towards the
        // viewer.
        Vec way{std::sin(i * Pi * 0.4f), 0, std::cos(i * Pi * 0.4f)};
        c.Tube({Vec{0, 44, 0} + way * 8, Vec{0, 57, 0} + way * 12}, 3.2f, 0.3f, Iron, {.glow = 0.25f});
    }
    c.Eyes({6, 38, 12}, Eye::Keen).Mouth({0, 31, 14}, {"mmmm", "m  m"});
}

// ---- 5 Yarn: green wool, a cream thread ----
const Colour Wool = Hex(0xB4C84C), Needle = Hex(0xD8C8E0);

float Threads(Vec p) {  // strands wound around the ball in belts, later ones over earlier ones
    // The 0.01 avoids a division by zero at the centre. Dividing by the distance leaves only the
    // direction of `p`, so the same winding fits the round ball of Yarnling and the longer one of
    // Needlewalk.
    float far = p.Length() + 0.01f;
    for (Vec way : {Vec{0.75f, -0.6f, 0.28f}, {0.66f, 0.72f, 0.2f}, {-0.1f, 0.55f, 0.83f}}) {
        // Each `way` is about 1 long, so `at` runs from -15 to 15, and a belt is the part within
        // 6.6 of its middle. Its outermost 1 is a deep edge, and a fine groove returns every 3
        // inside. The first belt that contains the point decides, so the first in the list lies on
        // top.
        float at = p.Dot(way) / far * 15;
        if (std::abs(at) < 6.6f) return std::abs(at) > 5.6f ? -0.45f : std::fmod(at + 30, 3.f) < 1 ? -0.2f : 0.1f;
    }
    return -0.1f;
}
void Yarnling(Clay& c) {
    // Six feet in two rows. The middle ones stand at x 11 and the others at 8.6, which follows the
    // round body, and the middle pair swings against the others.
    for (float z : {-8.f, 0.f, 8.f})
        c.Ball({11 - std::abs(z) * 0.3f, 3, z}, {3.5f, 3, 3.5f}, Cream, {.twin = true, .swing = z ? 2.f : -2.f});
    c.Ball({0, 21, 0}, {17, 17, 16}, Wool, {.relief = Threads});
    c.Tube({{9, 30, 9}, {3, 38, 5}, {5, 48, 0}, {16, 50, 2}, {17, 42, 2}, {11, 43, 2}}, 1.6f, 1.6f, Cream,
           {.glow = 0.1f});
    c.Tube({{-8, 26, -14}, {2, 20, -17}, {7, 11, -16}, {2, 4, -19}, {-5, 3, -24}}, 1.6f, 1.6f, Cream, {.glow = 0.1f});
    c.Ball({0, 20, 14}, {11, 8, 6}, Cream, {.mark = true, .glow = 0.25f});
    c.Eyes({5, 22, 15}).Mouth({0, 16, 16}).Cheeks({9, 17, 13});
}
void Needlewalk(Clay& c) {
    // The needles are the legs: they start above the body at y 52, pass through it and end near
    // the ground. The pink heads have the same swing, so they stay on the needles.
    c.Tube({{15, 52, -6}, {6, 26, -1}, {10, 1, 5}}, 1.6f, 0.8f, Needle, {.twin = true, .glow = 0.2f, .swing = 4})
        .Ball({15, 53, -6}, {3, 3, 3}, Pink, {.twin = true, .swing = 4});
    c.Ball({0, 30, 0}, {15, 19, 14}, Wool, {.relief = Threads});
    c.Lathe({0, 18, 0}, {{12.5f, 0}}, Cream, {.round = 1.5f, .turn = {0.15f, 0, 0.15f}});
    c.Tube({{12, 18, 4}, {18, 14, 4}, {20, 6, 6}, {25, 4, 8}}, 1.3f, 1.3f, Cream);
    c.Ball({0, 33, 12}, {11, 8, 6}, Cream, {.mark = true, .glow = 0.2f});
    c.Eyes({5, 35, 13}).Mouth({0, 29, 14}).Cheeks({9, 30, 11});
}
void VeilEye(Clay& c) {
    const Colour veil = Hex(0xC9D680), violet = Hex(0x9A5BB0);
    c.Ball({18, 39, -4}, {14, 13, 2.5f}, veil, {.twin = true, .turn = {0, 0.2f, -0.3f}})
        .Ball({15, 17, -4}, {10, 10, 2.5f}, Wool, {.twin = true, .turn = {0, 0.2f, 0.4f}});
    // The eye on the wing is built from marks, one over the other from the largest to the
    // smallest, so their order counts. They are 9 deep and the wing 2.5, so the eye shows on both
    // faces of it.
    c.Ball({19, 40, -4}, {8, 7.5f, 9}, violet, {.twin = true, .mark = true})
        .Ball({19, 40, -4}, {5.5f, 5, 9}, Snow, {.twin = true, .mark = true});
    // Dark belongs to the colours of the badgers and also makes the nose in FoxHead, so a change
    // to it reaches three families.
    c.Ball({19, 40, -4}, {3, 3.5f, 9}, Dark, {.twin = true, .mark = true})
        .Ball({16, 16, -4}, {5, 5, 9}, Cream, {.twin = true, .mark = true});
    c.Tube({{3, 43, 2}, {8, 53, 2}, {14, 55, 4}}, 1.5f, 1.2f, violet, {.twin = true})
        .Ball({15, 55, 4}, {2.5f, 2.5f, 2.5f}, Cream, {.twin = true});
    c.Ball({0, 18, 0}, {7, 14, 7}, Wool, {.relief = Rings(5)}).Ball({0, 37, 3}, {11, 10, 9}, Cream, {.glow = 0.2f});
    for (int i = 0; i < 9; ++i)
        c.Ball({10 * std::sin(i * 0.7f), 26, 1 + 8 * std::cos(i * 0.7f)}, {4.5f, 4, 4.5f}, violet, {.glow = 0.1f});
    c.Eyes({5, 38, 12}).Mouth({0, 32, 13}).Cheeks({8, 33, 10});
}

// ---- 6 Scarf birds: brick red, a scarf with plum ends ----
const Colour Brick = Hex(0xDA7A4A), Scarf = Hex(0xD8342E), Plum = Hex(0x8A4C8E), Beak = Hex(0xF4B83C);

void ScarfEnd(Clay& c, const std::vector<Vec>& bend, float wide) {
    c.Tube(bend, wide, wide, Scarf);
    // The plum end carries on in the direction of the last piece of the bend, by 0.3 of its
    // length, so `bend` needs at least two points. From {-9, 13, 14} and {-12, 7, 15} it goes on
    // to {-12.9, 5.2, 15.3}. It is thicker than the scarf, so the seam is covered.
    Vec end = bend.back(), way = (end - bend[bend.size() - 2]) * 0.3f;
    c.Tube({end, end + way}, wide + 0.4f, wide + 0.6f, Plum);
}
void Scarflet(Clay& c) {
    c.Tube({{5, 8, 1}, {5, 2, 2}}, 1.6f, 1.6f, Beak, {.twin = true, .swing = 3})
        .Ball({5, 1.5f, 4}, {3, 1.5f, 4}, Beak, {.twin = true, .swing = 3});
    c.Ball({0, 15, 0}, {13, 11, 12}, Brick)
        .Ball({0, 13, 10}, {8, 8, 6}, Cream, {.mark = true, .glow = 0.15f})
        .Ball({0, 18, -12}, {4, 4, 5}, Brick);
    c.Ball({12, 15, 0}, {3, 6, 6}, Brick, {.twin = true, .turn = {0, 0, 0.4f}});
    c.Ball({0, 34, 2}, {14, 13, 12}, Brick, {.glow = 0.1f})
        .Tube({{0, 45, 2}, {4, 52, 0}}, 2, 1, Brick)
        .Tube({{0, 45, 2}, {-3, 51, 0}}, 2, 1, Brick);
    c.Ball({8, 33, 11}, {7, 8, 7}, Cream, {.twin = true, .mark = true, .glow = 0.2f});
    c.Lathe({0, 22, 1}, {{10, 0}}, Scarf, {.glow = 0.1f, .round = 3.8f});
    ScarfEnd(c, {{8, 23, -5}, {18, 28, -10}, {23, 19, -12}, {28, 17, -12}}, 3.2f);
    ScarfEnd(c, {{-6, 21, 10}, {-9, 13, 14}, {-12, 7, 15}}, 3);
    // The turn by Pi / 2 points the cone at the viewer, so its tip, 6 along the axis, is at z 18.
    c.Lathe({0, 31, 12}, {{3.2f, 0}, {0, 6}}, Beak, {.glow = 0.2f, .round = 0.5f, .turn = {Pi / 2, 0, 0}})
        .Eyes({6.5f, 35, 13})
        .Cheeks({10, 30, 11});
}
void ScarfSparrer(Clay& c) {
    c.Tube({{6, 14, 0}, {7, 3, 2}}, 2, 1.8f, Beak, {.twin = true, .swing = 4})
        .Ball({7, 1.8f, 5}, {3.5f, 1.8f, 5}, Beak, {.twin = true, .swing = 4});
    c.Ball({0, 21, 0}, {12, 14, 11}, Brick)
        .Ball({0, 19, 9}, {8, 10, 6}, Cream, {.mark = true, .glow = 0.15f})
        .Sheet({-5, 16, -8}, {5, 16, -8}, {0, 5, -22}, 3, Plum);
    for (float side : {-1.f, 1.f}) {  // wings of cloth with plum-coloured ends
        // The plum marks belong at the tips of the turned wings. A half length of 15 turned by
        // 0.75 ends 10 further out and 11 lower, at about x 29 and y 15, and the mark is centred
        // at x 27 and y 15. A new turn or length needs new marks.
        c.Ball({side * 19, 26, -2}, {7, 15, 2.5f}, Scarf, {.glow = 0.1f, .turn = {0, 0, side * 0.75f}})
            .Ball({side * 27, 15, -2}, {7, 6, 6}, Plum, {.mark = true});
        c.Ball({side * 15, 21, 0}, {5, 12, 2.5f}, Scarf, {.glow = 0.1f, .turn = {0, 0, side * 0.35f}})
            .Ball({side * 19, 11, 0}, {6, 5, 6}, Plum, {.mark = true});
    }
    c.Ball({0, 40, 2}, {12, 11, 11}, Brick, {.glow = 0.1f})
        .Ball({7, 38, 10}, {7, 7, 6}, Cream, {.twin = true, .mark = true, .glow = 0.2f});
    c.Sheet({1, 49, 2}, {6, 46, 0}, {13, 57, -4}, 3, Plum).Sheet({-4, 48, 2}, {2, 50, 0}, {1, 59, -3}, 3, Scarf);
    c.Lathe({0, 31, 1}, {{8.5f, 0}}, Scarf, {.glow = 0.1f, .round = 3.5f});
    c.Lathe({0, 38, 12}, {{3, 0}, {0, 8}}, Beak, {.glow = 0.2f, .round = 0.5f, .turn = {Pi / 2, 0, 0}})
        .Eyes({6, 41, 12}, Eye::Keen);
}
void GreatScarf(Clay& c) {
    auto ring = [](float a) { return Vec{20 * std::sin(a) - 4, 28 + 20 * std::cos(a), -12}; };  // the scarf, flying
    // Thirteen pieces, each spanning 0.42 radians at steps of 0.4, so that they overlap. They run
    // from 0.5 to about 5.7 and leave the circle open at the top, where angle 0 is. Only the first
    // piece, at 0.5, and the last, at 5.3, fall within the limits for plum.
    for (float a = 0.5f; a < 5.6f; a += 0.4f)
        c.Tube({ring(a), ring(a + 0.42f)}, 3.6f, 3.6f, a < 0.8f || a > 5.2f ? Plum : Scarf,
               {.line = false, .glow = 0.1f});
    c.Tube({{4, 20, -1}, {5, 12, -2}, {5, 2, 0}}, 1.6f, 1.4f, Beak, {.twin = true, .swing = 4})
        .Ball({5, 1.5f, 3}, {3, 1.5f, 5}, Beak, {.twin = true, .swing = 4});
    c.Ball({0, 23, -2}, {14, 12, 13}, Brick, {.glow = 0.1f, .turn = {0.3f, 0, 0}})
        .Ball({14, 24, -5}, {3, 9, 12}, Plum, {.twin = true, .turn = {0.5f, 0, 0}});
    c.Tube({{0, 27, 6}, {0, 37, 10}, {0, 45, 6}}, 7, 5.5f, Cream, {.glow = 0.1f})
        .Ball({0, 48, 6}, {11.5f, 10, 10}, Cream, {.glow = 0.3f})
        .Ball({0, 57, 3}, {12, 6, 10}, Scarf, {.mark = true});
    c.Lathe({0, 33, 8}, {{5, 0}}, Scarf, {.glow = 0.1f, .round = 3.4f, .turn = {0.3f, 0, 0}});
    c.Lathe({0, 45, 13}, {{2.6f, 0}, {0, 15}}, Beak, {.glow = 0.2f, .round = 0.4f, .turn = {Pi / 2 + 0.2f, 0, 0}})
        .Eyes({5.5f, 48, 14}, Eye::Keen);
}

// ---- 7 Cone-tailed fox: orange, white cheeks ----
const Colour Fur = Hex(0xF0803C), Sock = Hex(0x8A4030), Cone = Hex(0xA86A44), Flame = Hex(0xFFC040),
             Ember = Hex(0xF0502C);

void PineCone(Clay& c, Vec foot, float wide, float high, Vec turn = {}, Colour colour = Cone) {
    auto scales = [](Vec p) {
        // The scales stand in rows 4 high, and each row is shifted by half a scale, like bricks.
        // About ten go round, 2 * Pi * 1.6 = 10.05, which is close enough to a whole number for
        // the pattern to meet at the back.
        float row = std::floor(p.y / 4), around = std::atan2(p.x, p.z) * 1.6f + row * 0.5f;
        // The lowest 0.3 of a row is sunk by 0.3 and the seams between scales by 0.25, on a base
        // of 0.1. The face of a scale gets 0.1, and a place where both meet gets -0.45.
        return (p.y / 4 - row < 0.3f ? -0.3f : 0) - (std::abs(around - std::round(around)) < 0.12f ? 0.25f : 0) + 0.1f;
    };
    c.Lathe(foot, {{wide * 0.5f, 1}, {wide, high * 0.35f}, {wide * 0.7f, high * 0.7f}, {0, high}}, colour,
            {.round = 1.5f, .turn = turn, .relief = scales});
}
void Blaze(Clay& c, Vec foot, float wide, float high, float lean = 0) {  // a flame with a bright core
    c.Tube({foot, foot + Vec{wide * 0.3f, high * 0.4f, 0}, foot + Vec{lean, high, 0}}, wide, 0.5f, Ember,
           {.glow = 0.3f});
    // The core is thinner but lies further forward, so it comes through in front: for wide 7 the
    // ember reaches 7 and the core 2.8 + 4.9 = 7.7. Behind, the ember covers it.
    c.Tube({foot + Vec{0, 0, wide * 0.4f}, foot + Vec{wide * 0.2f, high * 0.3f, wide * 0.4f},
            foot + Vec{lean * 0.5f, high * 0.65f, wide * 0.2f}},
           wide * 0.7f, 0.4f, Flame, {.line = false, .glow = 0.5f});
}
void FoxHead(Clay& c, Vec at, Eye eye = Eye::Round) {
    // Unlike BadgerFace this makes the head as well, so a caller gives only its centre. The dark
    // sheets lie 2 in front of the orange ears and are smaller, which leaves a rim.
    c.Ball(at, {14, 11, 11}, Fur);
    c.Sheet(at + Vec{4, 7, -2}, at + Vec{13, 4, -2}, at + Vec{14, 20, -3}, 4, Fur, {.twin = true, .melt = 1});
    c.Sheet(at + Vec{6, 7, 0}, at + Vec{12, 6, 0}, at + Vec{13, 16, 0}, 2.5f, Sock, {.twin = true, .line = false});
    c.Ball(at + Vec{9, -5, 10}, {9, 6, 8}, Snow, {.twin = true, .mark = true, .glow = 0.35f});
    c.Tube({at + Vec{0, -3, 9}, at + Vec{0, -4, 14}}, 4, 2, Snow, {.line = false, .glow = 0.35f, .melt = 2})
        .Ball(at + Vec{0, -2, 15.5f}, {1.8f, 1.4f, 1.4f}, Dark);
    c.Eyes(at + Vec{6.5f, 1, 10}, eye).Mouth(at + Vec{0, -7, 11});
}
void Leg(Clay& c, Vec top, float radius, float swing) {  // a paw in a dark sock, and its twin
    // The leg goes straight down from `top` to y 3, and the sock is 0.6 thicker so that it covers
    // the end. The caller chooses the swing: Conetail gives 3 to the front pair and -3 to the back
    // pair, so that they move against each other.
    c.Tube({top, {top.x, 3, top.z}}, radius, radius, Fur, {.twin = true, .swing = swing})
        .Ball({top.x, 2.5f, top.z + 1}, {radius + 0.6f, 3, radius + 1.4f}, Sock, {.twin = true, .swing = swing});
}
void Conetail(Clay& c) {
    Leg(c, {6, 10, 6}, 2.5f, 3);
    Leg(c, {7, 10, -7}, 2.5f, -3);
    c.Ball({0, 14, 0}, {9, 8, 12}, Fur).Ball({0, 13, 11}, {6, 7, 5}, Snow, {.mark = true, .glow = 0.36f});
    PineCone(c, {6, 17, -12}, 8, 22, {-0.4f, 0, -0.7f});
    // The smoke starts where the cone ends: 22 along the turned axis from {6, 17, -12} is about
    // {19, 32, -21}. Flametail and BonfireFox place their flames in the same way, so a new height
    // or turn of a cone has to be carried over.
    c.Tube({{21, 34, -19}, {19, 40, -19}, {24, 45, -19}, {21, 53, -19}}, 1.5f, 0.8f, Fog);
    FoxHead(c, {0, 29, 7});
}
void Flametail(Clay& c) {
    Leg(c, {7, 14, 6}, 3, 4);
    Leg(c, {8, 14, -9}, 3, -4);
    c.Ball({0, 18, -1}, {10, 9, 15}, Fur).Ball({0, 18, 12}, {7, 8, 6}, Snow, {.mark = true, .glow = 0.36f});
    c.Tube({{2, 20, -12}, {13, 18, -18}}, 4, 4, Fur);
    PineCone(c, {16, 16, -18}, 8, 20, {0, 0, -0.15f});
    Blaze(c, {19, 34, -18}, 7, 22, 3);
    FoxHead(c, {0, 33, 9}, Eye::Keen);
}
void BonfireFox(Clay& c) {
    const Colour dusk = Hex(0x8A62B4);
    for (float side : {-1.f, 0.f, 1.f}) {
        // The middle tail is 10 higher than the others, and its flame is 3 shorter. A side cone,
        // 17 high and turned by 0.3, ends 5 further out and 16 up. Its flame starts 5 out and 15
        // up, just inside the tip, so they join.
        float high = side ? 14 : 24;
        c.Tube({{side * 3, 18, -10}, {side * 15, high, -17}}, 4, 4, Fur);
        PineCone(c, {side * 16, high, -17}, 7, 17, {0, 0, -side * 0.3f});
        Blaze(c, {side * 21, high + 15, -17}, 7, 20 - (side == 0) * 3.f, side * 4);
    }
    Leg(c, {7, 14, 7}, 3.3f, 4);
    Leg(c, {8, 14, -8}, 3.3f, -4);
    c.Ball({0, 18, 0}, {10, 9, 14}, Fur);
    for (int i = 0; i < 11; ++i) {
        // Eleven steps of 0.57 make 6.27, almost a full circle. The tufts begin on a ring of 9 by
        // 8 behind the head and taper to points about twice as far out.
        float a = i * 0.57f;
        c.Tube({{9 * std::sin(a), 27 + 8 * std::cos(a), 5}, {18 * std::sin(a), 26 + 15 * std::cos(a), 2}}, 5, 0.8f,
               dusk);
    }
    c.Ball({0, 19, 11}, {8, 9, 6}, dusk);
    FoxHead(c, {0, 31, 11}, Eye::Keen);
}

// Millcollar and Flametail write out the usual turn of 0.35 only to reach `isWhole`, which comes
// after it. A name and its function are tied together by the row alone, so the compiler can't
// notice when two are swapped.
const Creatures creatures{
    {"VNP_Monster_1011_00", Leafwrap},
    {"VNP_Monster_1012_00", Reedhat},
    {"VNP_Monster_1013_00", Greencloak},
    {"VNP_Monster_1021_00", SailEar},
    {"VNP_Monster_1022_00", Twinsail},
    {"VNP_Monster_1023_00", OldCloudsail},
    {"VNP_Monster_1031_00", Ringstone},
    {"VNP_Monster_1032_00", Millcollar, 0.35f, true},
    {"VNP_Monster_1033_00", Rampart},
    {"VNP_Monster_1041_00", Burrball},
    {"VNP_Monster_1042_00", Ironburr},
    {"VNP_Monster_1043_00", BurrKing},
    {"VNP_Monster_1051_00", Yarnling},
    {"VNP_Monster_1052_00", Needlewalk},
    {"VNP_Monster_1053_00", VeilEye},
    {"VNP_Monster_1061_00", Scarflet},
    {"VNP_Monster_1062_00", ScarfSparrer},
    {"VNP_Monster_1063_00", GreatScarf},
    {"VNP_Monster_1071_00", Conetail},
    {"VNP_Monster_1072_00", Flametail, 0.35f, true},
    {"VNP_Monster_1073_00", BonfireFox, 0.15f},
    {"VNP_Monster_1014_00", Greenmarshal, 0.2f},
    {"VNP_Monster_1015_Mega2", Fieldsgreen, 0.2f},
    {"VNP_Monster_1024_00", Cloudchaser, 0.2f, true},
    {"VNP_Monster_1025_Mega2", Skyful, 0.2f, true},
    {"VNP_Monster_1034_00", Gatehouse, 0.2f},
    {"VNP_Monster_1035_Mega2", Leanhill, 0.2f},
};

}  // namespace
