// Creatures of the families 22 to 26: shaved ice, a paper fish, folding fans, flour sacks and a rocking horse.
#include "Creatures.h"

namespace {

// Builds fifteen creatures out of simple solids, three for each of five families. Creature
// functions take a Clay and add balls, tubes, lathes and sheets to it by chained calls, with y up
// from a ground near 0, x sideways and the faces towards positive z. Within a family they share a
// palette and helpers for the head, limbs or ornaments, and these place their parts relative to a
// point and a size, so one helper serves several builds. Colours and helpers come before their
// users, and the table at the end, which names the functions, comes last.
const Colour Leafpaper = Hex(0xF4E8D0), Rib = Hex(0x9C5A4C);

// Folded paper around `pivot`. `from` and `to` are angles from straight up, outwards.
void Fan(Clay& c, Vec pivot, float radius, float from, float to, int folds, float side, Colour paper = Leafpaper,
         Colour ribs = Rib, float swing = 0) {
    // Gives a point on the fan: share 0 to 1 runs from one edge to the other, and out is the
    // distance from the pivot. Sine goes to x and cosine to y, so angle 0 points up and Pi / 2
    // straight sideways; side, 1 or -1, mirrors the result.
    auto at = [&](float share, float out) {
        const float a = std::lerp(from, to, share);
        return pivot + Vec{side * out * std::sin(a), out * std::cos(a), 0};
    };
    // Neighbouring folds compute the shared edge from the same fraction, so no gap opens between
    // them. The float cast matters, since whole-number division would give 0 up to the last edge.
    // Even folds are darkened, which makes the pleats readable without outlines.
    for (int i = 0; i < folds; ++i)
        c.Sheet(pivot, at(i / float(folds), radius), at((i + 1) / float(folds), radius), 1.8f,
                i % 2 ? paper : Darker(paper, 0.84f), {.line = false, .glow = 0.12f, .swing = swing});
    c.Ball(pivot, {radius * 0.4f, radius * 0.4f, 6}, ribs, {.mark = true});
    // Shares 0 and 1 are the two outer edges, so ribs stand there and not between folds. They
    // reach 1 past the paper and take the same swing as the sheets, to stay attached to them.
    for (float share : {0.f, 1.f}) c.Tube({pivot, at(share, radius + 1)}, 1.5f, 1.2f, ribs, {.swing = swing});
}

// ---- 22 Shaved-ice sheep: ice, red syrup ----
const Colour Shaved = Hex(0xC4EEF8), Fleece = Hex(0x9CDCEE), Syrup = Hex(0xE8486C), Slate = Hex(0x5A7C9C),
             China = Hex(0x5E8ED0);

// A heap of shaved ice with syrup.
void Heap(Clay& c, Vec foot, float wide, float deep, float high, Colour syrup = Syrup) {
    // The product of two sines lies between -1 and 1, and only its deep troughs, under -0.45, are
    // pressed in by 0.16. That gives scattered pits with no visible rows, and the same pits for
    // the same point on each run.
    auto flakes = [](Vec p) {
        return std::sin(p.x * 1.7f + p.y * 2.3f) * std::sin(p.z * 1.9f - p.y * 1.1f) < -0.45f ? -0.16f : 0.f;
    };
    // Two overlapping balls make the mound: the lower spans -0.2 to 0.7 of high, the upper 0.1 to
    // 1.0. Part of the heap therefore sinks below foot, which hides the join with a bowl or a
    // back.
    c.Ball(foot + Vec{0, high * 0.25f, 0}, {wide, high * 0.45f, deep}, Shaved, {.glow = 0.15f, .relief = flakes})
        .Ball(foot + Vec{0, high * 0.55f, 0}, {wide * 0.72f, high * 0.45f, deep * 0.72f}, Shaved,
              {.glow = 0.2f, .melt = 4, .relief = flakes});
    c.Ball(foot + Vec{0, high * 1.02f, 0}, {wide * 0.66f, high * 0.36f, deep * 0.66f}, syrup,
           {.mark = true, .glow = 0.15f});
    // Seven runs of syrup stand on an ellipse at 0.62 of the heap's width and depth. Steps of 0.9
    // radians end at 5.4, leaving 0.88 to the full turn, so the spacing looks even. Odd runs hang
    // lower, at 0.55 of the height and not 0.7, for a ragged edge.
    for (int i = 0; i < 7; ++i) {
        const float a = i * 0.9f, down = i % 2 ? 0.55f : 0.7f;
        c.Ball(foot + Vec{wide * 0.62f * std::sin(a), high * down, deep * 0.62f * std::cos(a)},
               {wide * 0.17f, high * 0.22f, deep * 0.17f}, syrup, {.mark = true, .glow = 0.15f});
    }
}
// Everything scales with size and hangs off the centre `at`, apart from small fixed offsets such
// as the eyes' height of 1. Eyes sit at 0.9 of size forward and the mouth at the full size, so
// that both lie near the front of the ball.
void SheepFace(Clay& c, Vec at, float size, Eye eye = Eye::Round) {
    c.Ball(at, {size, size * 0.95f, size}, Cream, {.glow = 0.2f});
    c.Ball(at + Vec{size * 1.15f, size * 0.1f, -1}, {size * 0.55f, size * 0.26f, size * 0.35f}, Fleece,
           {.twin = true, .turn = {0, 0, -0.3f}});
    c.Eyes(at + Vec{size * 0.5f, 1, size * 0.9f}, eye)
        .Mouth(at + Vec{0, -size * 0.4f, size}, {"m  m", " mm "}, ::Mouth, {"mm"})
        .Cheeks(at + Vec{size * 0.8f, -size * 0.3f, size * 0.7f});
}
// Two passes, front and back, give four legs, as twin covers the other side. The sign of z picks
// the swing, so front has to be positive and back negative for the pairs to move against each
// other. Hoof centres at 2.5 with a half-height of 2.6 put the soles at about 0, whatever the leg
// length.
void Hooves(Clay& c, float wide, float high, float front, float back, float radius) {
    for (float z : {front, back})
        c.Tube({{wide, high, z}, {wide, 3, z}}, radius, radius, Cream, {.twin = true, .swing = z > 0 ? 3.f : -3.f})
            .Ball({wide, 2.5f, z + 0.5f}, {radius + 0.8f, 2.6f, radius + 1}, Slate,
                  {.twin = true, .swing = z > 0 ? 3.f : -3.f});
}
void Icebowl(Clay& c) {
    Hooves(c, 7, 12, 6, -8, 2.8f);
    c.Lathe({0, 8, -2}, {{0, 0}, {9, 0}, {15, 6}, {18, 13}, {0, 13}}, Snow, {.shine = true, .round = 1});
    // A flat disc of half-width 30 far exceeds the bowl's 18, so it meets the wall all the way
    // round and leaves a painted band from about y 15.6 to 18.4.
    c.Ball({0, 17, -2}, {30, 1.4f, 30}, China, {.mark = true});
    // The heap starts at y 20, just under the bowl's rim at 8 + 13 = 21, so no gap shows between
    // ice and china.
    Heap(c, {0, 20, -3}, 16, 16, 20);
    c.Ball({0, 42, -3}, {3.6f, 3.6f, 3.6f}, Syrup, {.glow = 0.1f, .shine = true})
        .Tube({{0, 45, -3}, {3, 50, -3}}, 0.9f, 0.7f, Hex(0x5AA860));
    SheepFace(c, {0, 23, 14}, 10);
}
// Wound one and a half times, with the tip outside.
void Horn(Clay& c, Vec at, float size, float side, Colour colour) {
    std::vector<Vec> bend;
    // Nine points run from angle 1.2 to -5.6, that is 6.8 radians or a little over one turn: back
    // over the top, down, then forward. The radius shrinks to 0.56 of size while x moves from 0.25
    // to about 1.1 of size outwards. This sideways drift keeps the end of the coil from running
    // into its start.
    for (int i = 0; i <= 8; ++i) {
        const float a = 1.2f - i * 0.85f, out = size * (1 - i * 0.055f);
        bend.push_back(at + Vec{side * (out * 0.25f + i * size * 0.12f), out * std::sin(a), out * std::cos(a) * -0.8f});
    }
    c.Tube(bend, size * 0.42f, size * 0.14f, colour, {.glow = 0.05f, .relief = Rings(3, 0.2f)});
}
void Shavedram(Clay& c) {
    Hooves(c, 8, 16, 8, -11, 3.2f);
    c.Ball({0, 19, -2}, {14, 9, 17}, Fleece, {.glow = 0.1f});
    Heap(c, {0, 21, -4}, 16, 17, 25);
    // The iron shaft starts at y 38, inside the heap, whose ice reaches y 46, so it looks stuck
    // in. Its upper end at y 50 lies within the oval head, centred at 53 with a half-height of
    // 5.5.
    c.Tube({{4, 38, -9}, {10, 50, -15}}, 1.6f, 1.6f, Iron, {.shine = true})
        .Ball({11, 53, -16}, {4, 5.5f, 2}, Iron, {.shine = true, .turn = {0, 0, -0.35f}});
    c.Ball({0, 24, 14}, {10, 9, 6}, Shaved, {.glow = 0.15f});
    // Horn takes a side and mirrors its own curve, so a loop over -1 and 1 draws the pair; the
    // start point has to be multiplied by the same side.
    for (float side : {-1.f, 1.f}) Horn(c, {side * 10, 34, 14}, 8, side, Slate);
    SheepFace(c, {0, 31, 17}, 10, Eye::Keen);
    c.Ball({0, 41, 15}, {7, 4.5f, 6}, Shaved, {.glow = 0.2f})
        .Ball({0, 44, 15}, {5, 2.5f, 5}, Syrup, {.mark = true, .glow = 0.1f});
}
void Snowtop(Clay& c) {
    const Colour dusk = Hex(0xF09AC4);
    Hooves(c, 11, 16, 9, -12, 4);
    c.Ball({0, 21, -3}, {19, 11, 19}, Shaved, {.glow = 0.1f});
    // The first element is written as Vec so that the list's type can be deduced; the bare braces
    // after it then convert to that type.
    for (Vec tuft : {Vec{15, 15, 6}, {16, 15, -6}, {8, 13, 13}})
        c.Ball(tuft, {7, 6, 7}, Shaved, {.twin = true, .glow = 0.1f, .melt = 3});
    Crystal(c, {0, 24, -8}, 11, 34, Fleece, {0, 0.3f, 0});
    Crystal(c, {-15, 24, -8}, 7, 18, Fleece, {0, 0.1f, 0.4f});
    Crystal(c, {15, 24, -8}, 7, 20, Fleece, {0, 0.8f, -0.4f});
    // These marks tint the crystal tips, so they depend on the heights and leans above. The left
    // crystal, 18 tall from x -15, y 24 and leaning 0.4, ends near x -22, y 41, and its mark is
    // centred at -23, 42. Change a crystal and its mark has to move too.
    c.Ball({0, 60, -8}, {16, 16, 16}, dusk, {.mark = true, .glow = 0.25f})
        .Ball({-23, 42, -8}, {9, 8, 12}, dusk, {.mark = true, .glow = 0.25f})
        .Ball({24, 44, -8}, {9, 8, 12}, dusk, {.mark = true, .glow = 0.25f});
    for (float side : {-1.f, 1.f}) Horn(c, {side * 15, 34, 13}, 11, side, Slate);
    SheepFace(c, {0, 30, 18}, 13, Eye::Shut);
    c.Ball({0, 41, 14}, {9, 5, 7}, Shaved, {.glow = 0.2f})
        .Tube({{0, 21, 24}, {1, 10, 26}}, 4.5f, 1, Shaved, {.glow = 0.2f});
}

// ---- 23 Paper fish: lit from within, red fins ----
const Colour Paper = Hex(0xFFDCC4), Scarlet = Hex(0xE8584C), Flame = Hex(0xFFD060), Ripple = Hex(0x5AA8DC);

// Stripes of paper over hoops, for a fish seen from the side.
auto Hoops() {
    // Presses in a groove 1 wide at every fifth unit of z. Adding 100 keeps the dividend positive,
    // because fmod keeps the sign of its first argument: z = -3 gives 97 and a remainder of 2, no
    // groove, where plain fmod would give -3 and count as one. This holds for z above -100.
    return [](Vec p) { return std::fmod(p.z + 100, 5.f) < 1 ? -0.16f : 0.f; };
}
// A pleated fin in the plane between front and back. `from` and `to` are angles from straight up, backwards.
void Fin(Clay& c, Vec pivot, float radius, float from, float to, int folds, Colour colour = Scarlet, float lean = 0) {
    // At fold edges the sine is 0 for even and 1 or -1 for odd numbers, so odd edges are 12%
    // shorter and the rim is scalloped. With radius 21 and 4 folds the edges measure 21, 18.5, 21,
    // 18.5, 21. Lean shifts the rim sideways in proportion to its length, tilting the fin away
    // from the body; 0 keeps it upright.
    auto at = [&](float share) {
        const float a = std::lerp(from, to, share),
                    out = radius * (1 - 0.12f * std::abs(std::sin(share * folds * Pi / 2)));
        return pivot + Vec{lean * out, out * std::cos(a), -out * std::sin(a)};
    };
    for (int i = 0; i < folds; ++i)
        c.Sheet(pivot, at(i / float(folds)), at((i + 1) / float(folds)), 2, i % 2 ? colour : Darker(colour, 0.84f),
                {.line = false, .glow = 0.16f});
}
// Hangs down from `at`, the centre of the bead. The skirt starts 2.4 sizes below and is 2.2 tall,
// so its top ends inside the bead. With size 4 at y 12 the tip reaches y 2.4, still clear of the
// ground.
void Tassel(Clay& c, Vec at, float size) {
    c.Ball(at, {size * 0.6f, size * 0.6f, size * 0.6f}, Gold, {.glow = 0.1f})
        .Lathe(at - Vec{0, size * 2.4f, 0}, {{size * 0.7f, 0}, {size * 0.45f, size * 2}, {0, size * 2.2f}}, Scarlet,
               {.round = 0.3f, .relief = Staves(7)});
}
void FishFace(Clay& c, Vec at, float wide, float lips) {  // at: its mouth
    // A profile of one point, turned round the axis, is a hoop of radius lips, and round gives it
    // thickness. The quarter turn about x makes the hoop face forward as an open mouth.
    c.Lathe(at, {{lips, 0}}, Scarlet, {.glow = 0.1f, .round = lips * 0.4f, .turn = {Pi / 2, 0, 0}});
    c.Eyes(at + Vec{wide, 6, -5}).Cheeks(at + Vec{wide + 2, 0, -6});
}
void Paperfish(Clay& c) {
    c.Tube({{0, 42, 2}, {0, 54, 2}, {0, 58, 9}}, 1.2f, 1.2f, Straw);
    // Two fins from one pivot form the tail. Straight back is Pi / 2, about 1.57, and the gap
    // between 1.45 and 1.65 leaves a notch there.
    Fin(c, {0, 28, -16}, 21, 0.3f, 1.45f, 4);
    Fin(c, {0, 28, -16}, 21, 1.65f, 2.85f, 4);
    Fin(c, {0, 35, -2}, 15, 0.35f, 1.3f, 3);
    c.Ball({0, 28, 0}, {13, 15, 19}, Paper, {.glow = 0.35f, .relief = Hoops()});
    // With a half-width of 30 against the body's 13, the flame mark passes right through and shows
    // as a round glow on both flanks.
    c.Ball({0, 28, -3}, {30, 8.5f, 8.5f}, Flame, {.mark = true, .glow = 0.75f})
        .Ball({0, 45, -3}, {12, 8, 17}, Scarlet, {.mark = true, .glow = 0.12f});
    c.Ball({0, 28, 21}, {16, 17, 11}, Paper, {.mark = true, .glow = 0.5f});
    // Fin has no side argument, so the mirrored pair comes from flipping both the pivot's x and
    // the lean. Angles from 1.9 to 3 point backwards and down.
    for (float side : {-1.f, 1.f}) Fin(c, {side * 12, 21, 5}, 10, 1.9f, 3, 3, Scarlet, side * 0.4f);
    Tassel(c, {0, 12, 0}, 4);
    FishFace(c, {0, 26, 18}, 7.5f, 3);
}
void Brocadefish(Clay& c) {
    Fin(c, {0, 32, -18}, 26, 0.15f, 1.45f, 5);
    Fin(c, {0, 32, -18}, 26, 1.7f, 2.9f, 5);
    // The small gold fin spans 0.8 to 2.3 and so bridges the notch between the two large ones, out
    // to 15 of their 26.
    Fin(c, {0, 32, -18}, 15, 0.8f, 2.3f, 5, Gold);
    Fin(c, {0, 38, 6}, 25, 0.1f, 1.25f, 6);
    c.Ball({0, 32, -1}, {14, 15, 20}, Paper, {.glow = 0.35f, .relief = Hoops()});
    c.Ball({0, 31, -3}, {30, 7, 7}, Flame, {.mark = true, .glow = 0.75f});
    // The patches are listed one by one without twin because the left and right ones differ in z,
    // which keeps the pattern irregular.
    for (Vec patch : {Vec{0, 46, -3}, {13, 36, -13}, {-13, 36, -10}, {0, 43, 8}})
        c.Ball(patch, {8, 6, 6}, Scarlet, {.mark = true, .glow = 0.15f});
    c.Ball({0, 32, 20}, {15, 13, 9}, Paper, {.mark = true, .glow = 0.45f});
    Fin(c, {13, 27, 4}, 15, 1.4f, 2.7f, 4, Gold, 0.55f);
    Fin(c, {-13, 27, 4}, 15, 1.4f, 2.7f, 4, Gold, -0.55f);
    // The whisker ends at y 15 and the lantern, centred at 11 with a half-height of 4.4, reaches
    // 15.4, so the two just join. Move them together.
    c.Tube({{6, 26, 17}, {17, 24, 17}, {18, 15, 16}}, 1, 0.8f, Scarlet, {.twin = true})
        .Ball({18, 11, 16}, {4, 4.4f, 4}, Flame, {.twin = true, .glow = 0.5f, .relief = Rings(2.5f)});
    FishFace(c, {0, 30, 18.5f}, 8, 3.4f);
    Tassel(c, {0, 16, -2}, 3.6f);
}
void Lanternfeast(Clay& c) {
    // A zero x counts as false, so the middle wave goes forward to z 9 while the outer two stay at
    // -2.
    for (float x : {-17.f, 0.f, 17.f})
        c.Ball({x, 4, x ? -2.f : 9.f}, {15, 4.5f, 12}, Ripple, {.line = false, .glow = 0.1f, .melt = 4});
    for (Vec crest : {Vec{24, 9, 4}, {11, 8, 17}})
        c.Tube({crest + Vec{-6, -3, 0}, crest, crest + Vec{4, -2, 0}}, 3.4f, 1.2f, Snow, {.twin = true, .glow = 0.1f});
    // Fan spreads across x and y and so shows its full face from the front, where a Fin, lying
    // front to back, would be seen edge-on.
    for (float side : {-1.f, 1.f})
        Fan(c, {side * 3, 30, -16}, 31, 0.75f, 1.85f, 6, side, Scarlet, Gold);  // a tail like a veil
    // The relief cuts a groove 1 wide every 7 units of x. At x = -1 the sum is 101.5, the
    // remainder 3.5 and the difference 0, the middle of a groove; the next ones are at 6 and -8.
    // The added 102.5 keeps the remainder positive for negative x.
    c.Ball({0, 28, 0}, {19, 18, 19}, Paper,
           {.glow = 0.25f,
            .relief = [](Vec p) { return std::abs(std::fmod(p.x + 102.5f, 7.f) - 3.5f) < 0.5f ? -0.14f : 0.f; }});
    c.Ball({0, 26, 21}, {17, 13, 9}, Paper, {.mark = true, .glow = 0.45f})
        .Ball({0, 47, 0}, {15, 9, 15}, Scarlet, {.mark = true, .glow = 0.15f});
    // The test i == 0 adds height to the middle lamp alone: its stem ends at y 57 and its ball
    // sits at 60, against 53 and 55 outside. Writing 6.f and not 6 keeps the braces valid, since a
    // variable int may not narrow to float there.
    for (int i = -1; i <= 1; ++i)  // a crown of lamps
        c.Tube({{i * 6.f, 43, 3}, {i * 13.f, 53 + (i == 0) * 4.f, 4}}, 1, 1, Gold)
            .Ball({i * 14.f, 55 + (i == 0) * 5.f, 4}, {5, 5.5f, 5}, i ? Flame : Scarlet,
                  {.glow = i ? 0.5f : 0.35f, .relief = Rings(3)});
    for (float side : {-1.f, 1.f}) Fan(c, {side * 17, 23, 5}, 12, 1.3f, 2.6f, 4, side, Scarlet, Gold);
    FishFace(c, {0, 24, 20}, 9, 3.8f);
}

// ---- 24 Fan bat: night blue, cream paper with a moon ----
const Colour Dusk = Hex(0x4C5E9C), Moon = Hex(0xFFD860);

void BatHead(Clay& c, Vec at, float size, Eye eye = Eye::Glowing) {
    // The outward tilt changes sign with side, hence the loop. The pink inner ear is smaller but
    // sits 2 further forward, so it reaches about z 2.4 against the outer ear's 1 and shows in
    // front of it.
    for (float side : {-1.f, 1.f})  // ears like shells
        c.Ball(at + Vec{side * size * 0.85f, size * 0.85f, -2}, {size * 0.5f, size * 0.72f, 3}, Dusk,
               {.turn = {0, 0, -side * 0.55f}})
            .Ball(at + Vec{side * size * 0.85f, size * 0.82f, 0}, {size * 0.3f, size * 0.5f, 2.4f}, Pink,
                  {.line = false, .turn = {0, 0, -side * 0.55f}});
    c.Ball(at, {size, size * 0.88f, size * 0.88f}, Dusk)
        .Sheet(at + Vec{-3, size * 0.8f, 2}, at + Vec{3, size * 0.8f, 2}, at + Vec{0, size * 1.15f, 2}, 3, Dusk);
    c.Ball(at + Vec{0, -size * 0.45f, size * 0.7f}, {size * 0.62f, size * 0.42f, size * 0.5f}, Leafpaper,
           {.mark = true, .glow = 0.2f});
    c.Eyes(at + Vec{size * 0.48f, size * 0.12f, size * 0.8f}, eye, Rgb(0xFFE070));
    // The first Mouth call draws the nose: a short ink row placed higher than the real mouth,
    // which follows with its own colour.
    c.Mouth(at + Vec{0, -size * 0.2f, size * 0.95f}, {"mm"}, Ink)
        .Mouth(at + Vec{0, -size * 0.48f, size * 0.95f}, {"mmmmmm", " m  m "}, ::Mouth, {"mm"})
        .Cheeks(at + Vec{size * 0.8f, -size * 0.25f, size * 0.65f});
}
void Fanling(Clay& c) {
    // Fans come before body and head, with pivots at x 10, the edge of the body, so the wings seem
    // to grow out of it. The swing takes the sign of side, giving the wings opposite values.
    for (float side : {-1.f, 1.f}) Fan(c, {side * 10, 20, -2}, 20, 0.9f, 2.1f, 5, side, Leafpaper, Rib, side * 2);
    c.Ball({5, 8, 4}, {3, 3, 4}, Rib, {.twin = true, .swing = 1})
        .Ball({0, 17, 0}, {10, 10, 9}, Dusk)
        .Ball({0, 15, 8}, {7, 7, 5}, Leafpaper, {.mark = true, .glow = 0.1f});
    BatHead(c, {0, 30, 3}, 13);
}
void Twofans(Clay& c) {
    for (float side : {-1.f, 1.f}) {
        Fan(c, {side * 8, 24, -3}, 27, 0.35f, 2.25f, 9, side, Leafpaper, Rib, side * 2);
        // The moon has to land on the paper: from the pivot it is 17 out and 7 up, a distance of
        // about 18 at an angle of 1.18, inside the fan's radius of 27 and its spread of 0.35 to
        // 2.25.
        c.Ball({side * 25, 31, -3}, {4.5f, 4.5f, 4}, Moon, {.mark = true, .glow = 0.3f});
    }
    c.Ball({5, 8, 3}, {3.2f, 3.4f, 4.5f}, Rib, {.twin = true, .swing = 1})
        .Ball({0, 19, 0}, {10, 12, 9}, Dusk)
        .Ball({0, 17, 8}, {7, 9, 5}, Leafpaper, {.mark = true, .glow = 0.1f});
    c.Ball({0, 28, 7}, {8, 3, 4}, Rib).Ball({0, 28, 10}, {2.5f, 2.5f, 2.5f}, Moon, {.glow = 0.2f});
    BatHead(c, {0, 37, 3}, 13);
}
void Nightopera(Clay& c) {
    const Colour silk = Hex(0x9A88E0);
    // One call covers both sides, as the negative start angle reaches across the top. The 3.5
    // radians exceed half a turn, so the edges dip about 5 below the pivot. An odd fold count
    // makes the first and last folds equally dark; an even one would break the symmetry.
    Fan(c, {0, 38, -8}, 29, -1.75f, 1.75f, 15, 1);  // a fan behind it, like a stage
    c.Ball({-15, 55, -8}, {5, 5, 5}, Moon, {.mark = true, .glow = 0.35f});
    c.Lathe({0, 3, 0}, {{15, 0}, {10, 12}, {8, 22}, {0, 24}}, Dusk, {.round = 1.5f, .relief = Staves(10, 0.2f)});
    c.Ball({0, 5, 0}, {30, 2, 30}, Moon, {.mark = true, .glow = 0.1f})
        .Sheet({-5, 24, 9}, {5, 24, 9}, {0, 9, 14}, 3, Leafpaper);
    // Sleeve and cuff share the same swing, so that they stay together, and the cuff starts within
    // the sleeve's wide end.
    for (float side : {-1.f, 1.f})  // sleeves longer than arms
        c.Tube({{side * 8, 22, 4}, {side * 18, 24, 8}, {side * 23, 18, 9}}, 3.6f, 4.6f, silk,
               {.glow = 0.05f, .swing = side * 2})
            .Tube({{side * 23, 17, 9}, {side * 25, 10, 9}, {side * 22, 3, 10}}, 5, 3, Leafpaper,
                  {.glow = 0.2f, .swing = side * 2});
    BatHead(c, {0, 34, 5}, 12.5f);
    // Beads 4.4 apart with a radius of 2.8 overlap into a band, and the drop of 1.6 per step bends
    // it over the brow. The remainder of -1 is -1, which still counts as true, so colours
    // alternate evenly on both sides.
    for (int i = -2; i <= 2; ++i)
        c.Ball({i * 4.4f, 46 - std::abs(i) * 1.6f, 9}, {2.8f, 2.8f, 2.8f}, i % 2 ? Moon : Syrup,
               {.glow = 0.15f, .shine = true});
}

// ---- 25 Flour-sack bear: brick red, white flour ----
const Colour Bear = Hex(0xB85C40), Paw = Hex(0x7E3C34), Linen = Hex(0xF4E6C8), Flour = Hex(0xFFFCF4),
             Pin = Hex(0xD8A468);

// Sizes and offsets are shares of size, measured from the head's centre. The muzzle reaches 0.72 +
// 0.4 = 1.12 of size forward, and the mouth sits at exactly that depth; change one and the other
// has to follow.
void BearHead(Clay& c, Vec at, float size, Eye eye = Eye::Round) {
    c.Ball(at + Vec{size * 0.75f, size * 0.75f, -2}, {size * 0.36f, size * 0.36f, size * 0.25f}, Bear, {.twin = true})
        .Ball(at + Vec{size * 0.75f, size * 0.72f, 0}, {size * 0.2f, size * 0.2f, size * 0.2f}, Pink, {.twin = true});
    c.Ball(at, {size, size * 0.86f, size * 0.85f}, Bear, {.glow = 0.05f})
        .Ball(at + Vec{0, -size * 0.32f, size * 0.72f}, {size * 0.5f, size * 0.36f, size * 0.4f}, Linen,
              {.glow = 0.2f});
    c.Eyes(at + Vec{size * 0.48f, size * 0.12f, size * 0.78f}, eye)
        .Mouth(at + Vec{0, -size * 0.28f, size * 1.12f}, {"mmmm", " mm ", " mm ", "m  m"}, Ink, {"mm"})
        .Cheeks(at + Vec{size * 0.76f, -size * 0.2f, size * 0.6f});
}
void Flourbear(Clay& c) {
    c.Ball({13, 3, 5}, {5, 3.5f, 4}, Linen, {.twin = true, .swing = 2, .turn = {0, 0, -0.5f}});
    c.Lathe({0, 3, 0}, {{14, 0}, {18, 6}, {17, 15}, {9, 23}, {0, 24}}, Linen, {.round = 2, .relief = Staves(7, 0.1f)});
    // The linen mark of 3.5 goes on after the brown one of 6 and leaves a ring about 2.5 wide on
    // the sack.
    c.Ball({0, 13, 17}, {6, 6, 5}, Bear, {.mark = true})
        .Ball({0, 13, 19}, {3.5f, 3.5f, 5}, Linen, {.mark = true, .glow = 0.1f});
    c.Lathe({0, 25, 0}, {{11, 0}, {14, 4}, {10, 3}}, Linen, {.glow = 0.1f, .round = 1.4f, .relief = Staves(9)})
        .Lathe({0, 24, 0}, {{11, 0}}, Red, {.round = 1.4f});
    c.Ball({9, 26, 10}, {4, 3.5f, 4}, Paw, {.twin = true});
    BearHead(c, {0, 36, 1}, 14);
    c.Ball({5, 46, 7}, {6, 3, 6}, Flour, {.mark = true, .glow = 0.3f})
        .Ball({0, 35, 14}, {2.2f, 1.4f, 4}, Flour, {.mark = true, .glow = 0.3f});
}
// Builds legs, trunk and apron from two numbers. The trunk runs from y 5 to high + 9 whatever the
// height: for high 26 the centre is 20 and the half-height 15, so it ends at 35. Callers place
// head and arms themselves and have to fit them to that top.
void BearBody(Clay& c, float wide, float high) {  // in an apron
    c.Tube({{wide * 0.55f, 10, 0}, {wide * 0.65f, 4, 2}}, 6, 5.5f, Bear, {.twin = true, .swing = 3})
        .Ball({wide * 0.65f, 3, 5}, {6, 3.4f, 7}, Paw, {.twin = true, .swing = 3});
    c.Ball({0, 7 + high / 2, 0}, {wide, high / 2 + 2, wide * 0.85f}, Bear);
    c.Ball({0, 6 + high * 0.4f, wide * 0.85f}, {wide * 0.78f, high * 0.52f, wide * 0.7f}, Flour,
           {.mark = true, .glow = 0.38f});
    // The hoop's radius is 0.99 of wide, so at the sides it is half sunk into the trunk and looks
    // tied on.
    c.Lathe({0, 6 + high * 0.45f, 0}, {{wide * 0.99f, 0}}, Red, {.round = 1.3f});
}
void Rollingbear(Clay& c) {  // with a rolling pin across its shoulders
    BearBody(c, 15, 26);
    // The roller ends at x 21 and the handles begin at 22. Paws at y 37, z 5 overlap the front of
    // the roller, centred at y 36 with radius 5.6, so the bear seems to grip it.
    c.Tube({{-21, 36, 0}, {21, 36, 0}}, 5.6f, 5.6f, Pin, {.glow = 0.1f, .shine = true})
        .Tube({{22, 36, 0}, {30, 36, 0}}, 2.2f, 2.8f, Paw, {.twin = true, .glow = 0.1f});
    c.Tube({{13, 25, 1}, {18, 26, 4}, {16, 33, 6}}, 4.4f, 3.6f, Bear, {.twin = true})
        .Ball({16, 37, 5}, {4, 4.4f, 4}, Paw, {.twin = true});
    BearHead(c, {0, 42, 6}, 14, Eye::Keen);
    c.Ball({-5, 53, 11}, {6, 3, 6}, Flour, {.mark = true, .glow = 0.3f});
}
void Ladlebear(Clay& c) {
    const Colour ember = Hex(0xF0702C), flame = Hex(0xFFC848), wok = Hex(0x5C6070);
    BearBody(c, 18, 28);
    // The arms hold different things, so they are written out singly and not with twin.
    c.Tube({{-16, 27, 2}, {-26, 24, 7}, {-25, 17, 13}}, 5.5f, 5, Bear).Ball({-25, 16, 14}, {5.5f, 5, 5.5f}, Paw);
    // The profile climbs the outside to the rim at radius 12, then returns inside to a floor 3
    // above the base, which leaves the pan hollow. The fire starts at y 22, below the rim at 23,
    // and tapers to a point.
    c.Lathe({-24, 17, 18}, {{0, 0}, {7, 1.5f}, {12, 6}, {10.5f, 6}, {0, 3}}, wok, {.glow = 0.1f, .round = 1})
        .Tube({{-26, 22, 18}, {-27, 29, 18}, {-23, 37, 18}}, 6, 0.6f, ember, {.glow = 0.3f})
        .Tube({{-22, 22, 21}, {-22, 27, 21}, {-20, 31, 21}}, 4, 0.6f, flame, {.line = false, .glow = 0.5f});
    c.Tube({{16, 27, 1}, {27, 28, 4}, {27, 38, 6}}, 5.5f, 5, Bear).Ball({27, 40, 6}, {5.5f, 5, 5.5f}, Paw);
    c.Tube({{27, 34, 9}, {24, 58, 8}}, 1.5f, 1.5f, Iron)
        .Ball({23, 60, 8}, {6, 4.5f, 5}, Iron, {.shine = true, .turn = {0, 0, 0.3f}});
    BearHead(c, {0, 42, 4}, 15, Eye::Keen);
    c.Lathe({0, 53, 2}, {{9, 0}, {9, 4}}, Flour, {.glow = 0.1f, .round = 1.5f});
    // Five puffs at 1.26 radians, close to a fifth of a turn, close the ring. Neighbours are about
    // 8 apart and 12 wide, so they overlap; the ring's centre shares z 2 with the hat band.
    for (int i = 0; i < 5; ++i)
        c.Ball({7 * std::sin(i * 1.26f), 60, 2 + 7 * std::cos(i * 1.26f)}, {6, 5, 6}, Flour,
               {.line = false, .glow = 0.15f, .melt = 2});
}

// ---- 26 Rocking horse: pink paint, sky-blue saddle ----
const Colour Paint = Hex(0xF0A0C0), Mane = Hex(0xFFF0DC), Saddle = Hex(0x6CA8E4), Runner = Hex(0xB87C54),
             Crescent = Hex(0xFFE08C);

void HorseHead(Clay& c, Vec at, float size, Eye eye = Eye::Round) {  // at: between the eyes; it looks along z
    c.Ball(at, {size, size, size}, Paint)
        .Ball(at + Vec{0, -size * 0.42f, size * 0.85f}, {size * 0.72f, size * 0.62f, size * 0.7f}, Mane,
              {.glow = 0.12f});
    c.Sheet(at + Vec{size * 0.3f, size * 0.7f, -1}, at + Vec{size * 0.85f, size * 0.5f, -1},
            at + Vec{size * 0.75f, size * 1.6f, -1}, 3.5f, Paint, {.twin = true});
    // Tufts run from crown to nape. The term with 1 - y pushes the lower ones further back, from
    // 0.74 of size at the top to 0.98 at the bottom, and steps of 0.6 to 0.7 against a height of
    // 1.0 keep them overlapping.
    for (float y : {1.05f, 0.45f, -0.2f, -0.9f})
        c.Ball(at + Vec{0, size * y, -size * (0.75f + (1 - y) * 0.12f)}, {size * 0.42f, size * 0.5f, size * 0.5f}, Mane,
               {.glow = 0.1f, .melt = 2});
    c.Ball(at + Vec{0, size * 0.95f, size * 0.35f}, {size * 0.38f, size * 0.42f, size * 0.55f}, Mane, {.glow = 0.1f});
    c.Eyes(at + Vec{size * 0.72f, size * 0.08f, size * 0.62f}, eye)
        .Mouth(at + Vec{0, -size * 0.6f, size * 1.5f}, {"m  m", "    ", " mm "}, ::Mouth, {"mm"})
        .Cheeks(at + Vec{size * 0.75f, -size * 0.45f, size * 0.75f});
}
// The star lies in the plane of y and z, so its broad face looks sideways; deep is its thickness
// along x.
void Star(Clay& c, Vec at, float size, float deep) {
    c.Ball(at, {deep / 2, size * 0.6f, size * 0.6f}, Crescent, {.line = false, .glow = 0.25f});
    for (int i = 0; i < 5; ++i) {
        // Each point is a triangle with its tip at full size and its base corners at half size.
        // The angle b of 0.65 is slightly more than a tenth of a turn, 0.628, so neighbouring
        // bases overlap and leave no slit. Point 0 looks straight up.
        const float a = i * 2 * Pi / 5, b = 0.65f;
        c.Sheet(at + Vec{0, size * 0.5f * std::cos(a + b), size * 0.5f * std::sin(a + b)},
                at + Vec{0, size * 0.5f * std::cos(a - b), size * 0.5f * std::sin(a - b)},
                at + Vec{0, size * std::cos(a), size * std::sin(a)}, deep, Crescent, {.line = false, .glow = 0.25f});
    }
}
// Pass about the half-width of the horse's body as wide: the seat adds 1 and the blanket 1.4, so
// both stand out from the flanks. The raised back rest lies at z -5, behind the rider.
void SaddleOn(Clay& c, Vec at, float wide) {
    c.Ball(at, {wide + 1, 5, 6.5f}, Saddle, {.shine = true})
        .Ball(at + Vec{0, -5, 0}, {wide + 1.4f, 4, 5}, Saddle)
        .Ball(at + Vec{0, 4, -5}, {wide * 0.6f, 3.5f, 2.4f}, Saddle);
}
void Rocker(Clay& c) {
    c.Tube({{9, 12, 26}, {9, 3, 14}, {9, 1.5f, 0}, {9, 3, -14}, {9, 12, -26}}, 2.2f, 2.2f, Runner, {.twin = true});
    // The factors 0.8 and 1.15 splay the legs: the front pair goes from z 7.2 at the body to 10.35
    // at the foot, the hind pair from -8 to -11.5. Feet at x 9 match the runners and have to move
    // with them.
    for (float z : {9.f, -10.f})
        c.Tube({{6, 20, z * 0.8f}, {9, 4, z * 1.15f}}, 3.4f, 3, Paint, {.twin = true})
            .Ball({9, 5, z * 1.15f}, {3.6f, 2.8f, 3.8f}, Saddle, {.twin = true});
    c.Ball({0, 22, -1}, {9.5f, 8.5f, 14}, Paint)
        .Tube({{0, 24, -13}, {0, 27, -21}, {0, 18, -25}}, 4, 1.6f, Mane, {.glow = 0.1f});
    c.Tube({{0, 24, 8}, {0, 34, 13}}, 7.5f, 6.5f, Paint);
    SaddleOn(c, {0, 28, -2}, 9);
    HorseHead(c, {0, 38, 14}, 9.5f);
    c.Tube({{-15, 34, 9}, {15, 34, 9}}, 1.5f, 1.5f, Runner)
        .Ball({15, 34, 9}, {2.4f, 2.4f, 2.4f}, Crescent, {.twin = true});
}
void Carousel(Clay& c) {
    c.Lathe({0, 0, 0}, {{0, 0}, {18, 0}, {18, 4}, {15, 6}, {0, 6}}, Saddle, {.shine = true, .round = 0.8f})
        .Lathe({0, 3.5f, 0}, {{18.5f, 0}}, Crescent, {.round = 1});
    // The pole stands at z -4, the same as the saddle's centre, and so passes through the seat.
    // Mixing x into the height slants the stripes, 2 wide in every 5; adding 100 keeps the
    // remainder positive.
    c.Tube({{0, 5, -4}, {0, 64, -4}}, 1.8f, 1.8f, Crescent,
           {.shine = true, .relief = [](Vec p) { return std::fmod(p.y + p.x * 1.5f + 100, 5.f) < 2 ? -0.3f : 0.f; }});
    c.Ball({0, 65, -4}, {3.4f, 3.4f, 3.4f}, Syrup, {.shine = true});
    c.Tube({{6, 26, 9}, {7, 25, 18}, {7, 17, 19}}, 3.2f, 2.7f, Paint, {.twin = true, .swing = 2})
        .Ball({7, 15, 19}, {3.4f, 3, 3.6f}, Saddle, {.twin = true, .swing = 2});
    // The hind hooves reach down to y 7 and the platform's top is at 6, so the horse hangs free on
    // its pole.
    c.Tube({{6, 24, -12}, {7, 17, -18}, {7, 11, -15}}, 3.6f, 2.7f, Paint, {.twin = true, .swing = -2})
        .Ball({7, 10, -15}, {3.4f, 3, 3.6f}, Saddle, {.twin = true, .swing = -2});
    c.Ball({0, 29, -2}, {9.5f, 9, 15}, Paint, {.turn = {-0.2f, 0, 0}})
        .Tube({{0, 28, -15}, {0, 34, -24}, {0, 24, -30}, {0, 15, -28}}, 4.5f, 1.4f, Mane, {.glow = 0.1f});
    c.Tube({{0, 33, 8}, {0, 43, 13}}, 7.5f, 6.5f, Paint);
    SaddleOn(c, {0, 36, -4}, 9);
    // The collar's tilt of 0.5 follows the neck, which moves 5 forward over a rise of 10, a lean
    // of about 0.46. Its radius of 8.5 just clears the neck's 7.5.
    c.Lathe({0, 35, 10}, {{8.5f, 0}}, Syrup, {.round = 1.3f, .turn = {0.5f, 0, 0}});
    HorseHead(c, {0, 48, 14}, 9.5f);
}
void Moonhorse(Clay& c) {
    // The turn lays the lathe's axis along x, making a disc 7 thick from x -3.5 to 3.5. The second
    // disc is cut out of it: centred 9 higher and 40 long, it passes right through. What stays is
    // 9.5 thick at the bottom and thins to horns near y 36.
    c.Lathe({-3.5f, 30, 0}, {{0, 0}, {30, 0}, {30, 7}, {0, 7}}, Crescent,  // rocks on a crescent moon
            {.glow = 0.2f, .round = 1.2f, .turn = {0, 0, -Pi / 2}})
        .Lathe({-20, 39, 0}, {{0, 0}, {29.5f, 0}, {29.5f, 40}, {0, 40}}, Crescent,
               {.cut = true, .glow = 0.1f, .turn = {0, 0, -Pi / 2}});
    for (float z : {10.f, -11.f})
        c.Tube({{6, 27, z * 0.8f}, {5, 14, z}}, 3.6f, 3, Paint, {.twin = true})
            .Ball({5, 13, z}, {3.8f, 3.4f, 4}, Saddle, {.twin = true});
    c.Ball({0, 31, -1}, {10, 9, 15}, Paint);
    c.Tube({{0, 33, -14}, {0, 42, -20}, {0, 50, -25}, {0, 57, -22}}, 5, 1.2f, Mane, {.glow = 0.15f})
        .Tube({{0, 33, -14}, {0, 38, -22}, {0, 46, -29}}, 4, 1, Saddle, {.glow = 0.2f});
    c.Tube({{0, 34, 8}, {0, 45, 13}}, 8, 6.8f, Paint);
    SaddleOn(c, {0, 38, -3}, 9.5f);
    for (float side : {-1.f, 1.f}) Star(c, {side * 11.5f, 32, -3}, 5, 2);
    // Four locks start 6 apart down the neck, alternate in colour and end 1 further back each
    // time, so that the lower ones are not hidden by those above.
    for (int i = 0; i < 4; ++i)
        c.Tube({{0, 56 - i * 6.f, 8}, {0, 58 - i * 6.f, -1}, {0, 52 - i * 6.f, -9 - i * 1.f}}, 4.2f, 1,
               i % 2 ? Saddle : Mane, {.glow = 0.15f});
    HorseHead(c, {0, 50, 14}, 10, Eye::Sleepy);
    Star(c, {0, 62, 15}, 5, 2.5f);
}

// Ties an id to the function that builds it and its settings. The second and third digits of the
// number are the family and the fourth is the place within it, so 1221 is the first of family 22.
// Functions are passed by name and have to take just a Clay reference. Flourbear gives no number
// and gets the entry's default, and Rollingbear alone sets the last flag.
const Creatures creatures{
    {"VNP_Monster_1221_00", Icebowl, 0.5f},
    {"VNP_Monster_1222_00", Shavedram, 0.6f},
    {"VNP_Monster_1223_00", Snowtop, 0.35f},
    {"VNP_Monster_1231_00", Paperfish, 0.95f},
    {"VNP_Monster_1232_00", Brocadefish, 0.8f},
    {"VNP_Monster_1233_00", Lanternfeast, 0.3f},
    {"VNP_Monster_1241_00", Fanling, 0.2f},
    {"VNP_Monster_1242_00", Twofans, 0.2f},
    {"VNP_Monster_1243_00", Nightopera, 0.2f},
    {"VNP_Monster_1251_00", Flourbear},
    {"VNP_Monster_1252_00", Rollingbear, 0.25f, true},
    {"VNP_Monster_1253_00", Ladlebear, 0.2f},
    {"VNP_Monster_1261_00", Rocker, 0.8f},
    {"VNP_Monster_1262_00", Carousel, 0.8f},
    {"VNP_Monster_1263_00", Moonhorse, 1.1f},
};

}  // namespace
