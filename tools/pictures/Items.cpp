// Items and currencies: 32 pixels wide, shown at twice the size. A recipe builds the item about 26 high; it is scaled
// to fill the slot.
#include "Crafts.h"
#include "Thing.h"

namespace {

// Builds pictures of items from small solid shapes. Each entry of the table pairs a name with a
// recipe, a function that adds coloured balls, tubes, boxes and turned profiles to an empty Clay;
// helpers such as Bell, Book or Patch make the shared bodies, and the recipe then sets details on
// them. The Set at the end runs each recipe once and registers drawings of the result at four
// widths, with extra uses chosen by the start of the name. In the recipes x runs to the right, y
// up from a foot near 0, and z towards the front.
const Colour Copper = Hex(0xDC8048), Silver = Hex(0xD4DCEC), Bark = Hex(0x86583C), Terracotta = Hex(0xC87850),
             Rose = Hex(0xF27A9C), Orange = Hex(0xF49038), Yellow = Hex(0xFFD850), Lime = Hex(0xA8D050),
             Green = Hex(0x58B858), Teal = Hex(0x40A8A0), Sky = Hex(0x88C8F0), Blue = Hex(0x4C88DC),
             Night = Hex(0x46508C), Violet = Hex(0x9468C8), Plum = Hex(0x7C3C70), Glass = Hex(0xD0E8F4),
             Paper = Hex(0xFFF4D8), Dark = Hex(0x4A3C58);
// Shorthands for the commonest finishes. A mark recolours the body it passes through and adds no
// bulk, so its centre lies near the front face and its depth has to reach that face, or nothing
// shows. C++ wants designated fields in the order of their declaration: .glow before .shine,
// .round, .turn and .relief, as in the recipes below.
const Finish Glossy{.shine = true}, Bright{.glow = 0.3f}, Marked{.mark = true};

// Returns a relief function for a chequered weave, with rows `step` high. The lambda keeps its own
// copy of `step`, so it stays valid after Weave has returned.
auto Weave(float step) {
    return [=](Vec p) {
        // The angle around the y axis is 0 at the front (+z) and grows towards +x. Times 3 it runs
        // from about -9.4 to 9.4, which makes each cell a third of a radian wide.
        float around = std::atan2(p.x, p.z) * 3;
        // Cells alternate with the parity of row plus column. With step 2.5, a point at y 6 and 45
        // degrees has row 2 and column 2, an even sum, and gets 0.05; at y 8 the row is 3 and it
        // gets -0.22. An odd negative sum gives -1, which still counts as true, so the pattern
        // carries on across zero.
        return (int(std::floor(p.y / step)) + int(std::floor(around))) % 2 ? -0.22f : 0.05f;
    };
}
// A leaf is a flattened ball whose length follows `size`. The lean is in radians about the z axis:
// a positive one lifts the right end, a negative one the left, so pairs of leaves pass opposite
// signs.
void LeafOn(Clay& c, Vec at, float size = 4, float lean = -0.5f, Colour colour = Green) {
    c.Ball(at, {size, size * 0.5f, size * 0.4f}, colour, {.turn = {0, 0, lean}});
}
// Two thin rods, each 6 long, crossing at `at`. They reach 3 beyond it in x and y, and this counts
// towards the extent of the whole item.
void Sparkle(Clay& c, Vec at, Colour colour = Yellow) {
    c.Tube({at - Vec{0, 3, 0}, at, at + Vec{0, 3, 0}}, 0.5f, 0.5f, colour, {.line = false, .glow = 0.8f})
        .Tube({at - Vec{3, 0, 0}, at, at + Vec{3, 0, 0}}, 0.5f, 0.5f, colour, {.line = false, .glow = 0.8f});
}

// ---- Bells ----
void Bell(Clay& c, Colour metal, Finish finish = {.shine = true}, Colour clapper = Gold) {
    // Set here for all bells, so that a caller who passes a finish of his own needn't think of the
    // wall. `finish` is a copy, so shared constants such as Glossy don't change.
    finish.round = 1;
    // The clapper spans y 0 to 6 and the mouth of the bell lies at y 5, so most of the clapper
    // hangs out below. Profile points are radius and height above the base point: the bell is
    // widest at the mouth and closes on the axis at 5 + 16.5 = 21.5.
    c.Ball({0, 3, 0}, {3, 3, 3}, clapper)
        .Lathe({0, 5, 0}, {{10, 0}, {8.6f, 2}, {7.6f, 6}, {7, 10}, {5, 14}, {2.5f, 16}, {0, 16.5f}}, metal, finish);
    // A profile of a single point turns into a ring, whose thickness is .round. The quarter turn
    // about x stands it upright; its lower edge, at 25 - 2.6 - 1.1 = 21.3, just meets the top of
    // the bell.
    c.Lathe({0, 25, 0}, {{2.6f, 0}}, metal, {.round = 1.1f, .turn = {Pi / 2, 0, 0}});
}
// Paints a stripe around whatever body is there. `high` is half the height of the stripe: y 9 with
// 3 covers roughly y 6 to 12.
void Band(Clay& c, float y, Colour colour, float high = 1.3f) {
    // The disc is 60 across, far wider than the bodies, and shows on them alone because it is a
    // mark. Being so wide, it is nearly flat where it meets a body of radius 10, so the stripe has
    // about the same height all around.
    c.Ball({0, y, 0}, {30, high, 30}, colour, {.mark = true, .glow = 0.1f});
}

// ---- Things to drink and eat ----
// A key; better grades have more teeth, and a tag with the number that they should have.
void Key(Clay& c, Colour metal, int grade) {
    // Rows of dots from top to bottom, `m` being a filled one. The entries are the numbers 2 to 10
    // in order, so the index is grade - 2 and a grade above 10 would read past the end; a new
    // grade needs its entry here first.
    static const std::vector<std::string> digits[] = {
        {"mmm", "  m", "mmm", "m  ", "mmm"},          {"mmm", "  m", " mm", "  m", "mmm"},
        {"m m", "m m", "mmm", "  m", "  m"},          {"mmm", "m  ", "mmm", "  m", "mmm"},
        {"mmm", "m  ", "mmm", "m m", "mmm"},          {"mmm", "  m", " m ", " m ", " m "},
        {"mmm", "m m", "mmm", "m m", "mmm"},          {"mmm", "m m", "mmm", "  m", "mmm"},
        {"m mmm", "m m m", "m m m", "m m m", "m mmm"}};
    // The shaft starts exactly on the ring: from the centre (-5, 19) to (-2, 15) is 3 across and 4
    // down, a distance of 5, which is the ring's radius.
    c.Lathe({-5, 19, 0}, {{5, 0}}, metal, {.round = 1.7f, .turn = {Pi / 2, 0, 0}})
        .Tube({{-2, 15, 0}, {8, 4, 0}}, 1.7f, 1.7f, metal);
    // Integer division adds a tooth at every third grade: grades 1 and 2 have two teeth, 3 to 5
    // three, 6 to 8 four, 9 and 10 five. More than five would run into the ring.
    for (int i = 0; i < std::min(5, 2 + grade / 3); ++i) {
        // Steps back from the tip along the shaft. The shaft rises 11 for 10 across, hence the
        // factor 1.1 below, which keeps the foot of each tooth on it: tooth 2 starts at (2.8,
        // 9.72). If the shaft is moved, this slope has to follow.
        const float along = 2.6f * float(i);
        c.Tube({{8 - along, 4 + along * 1.1f, 0}, {11 - along, 7 + along * 1.1f, 0}}, 1.4f, 1.4f, metal);
    }
    // Grade 1 has no tag. This also keeps the index below from going negative.
    if (grade < 2) return;
    // The digits are drawn by Mouth, which takes such rows of dots; they are placed at z 5, in
    // front of the tag, whose own face ends at z 4.
    c.Ball({8, 20, 2}, {6.5f, 6.5f, 2}, Cream, {.glow = 0.4f}).Mouth({8, 20, 5}, digits[grade - 2]);
}
// A round bottle with its stopper, 25 high. Recipes add leaves or strings to it afterwards.
void Flask(Clay& c, Colour juice) {
    // The neck starts at y 17, inside the ball, where the ball is still 7 in radius, so no gap can
    // show. The neck's profile stays away from the axis and gives an open tube; the stopper's
    // begins and ends at radius 0 and gives a solid.
    c.Ball({0, 10, 0}, {10, 10, 10}, juice, Glossy)
        .Lathe({0, 17, 0}, {{3.4f, 0}, {3.4f, 5}}, Glass, {.glow = 0.1f, .round = 0.6f})
        .Lathe({0, 22, 0}, {{0, 0}, {3, 0}, {3, 3}, {0, 3}}, Bark, {.round = 0.5f});
}
// Between y 6 and 13 the wall is upright with a radius of 11. Labels and specks belong there, at a
// z of about 11, as the recipes with jars have them.
void Jar(Clay& c, Colour colour, Colour lid) {
    c.Lathe({0, 1, 0}, {{0, 0}, {8, 0}, {11, 5}, {11, 12}, {7.5f, 18}, {0, 18}}, colour, {.shine = true, .round = 1});
    // The rim of the lid drops 1 below its base, to y 18, and is wider than the jar's shoulder,
    // which has narrowed to 7.5 at y 19. So it overlaps the shoulder and hides the seam.
    c.Lathe({0, 19, 0}, {{0, 0}, {9, -1}, {8, 3}, {0, 4}}, lid, {.round = 1});
}
// Mind the order of the colours: the contents come first, the bowl itself second.
void Bowl(Clay& c, Colour soup, Colour bowl = Snow) {
    // The rim has a radius of 12 at y 14. The contents are a flat ball of 10.5 whose top is at
    // 16.8, so it bulges slightly over the rim and leaves the rim visible.
    c.Lathe({0, 2, 0}, {{0, 0}, {5, 0}, {11, 7}, {12, 12}, {0, 12}}, bowl, {.round = 0.8f})
        .Ball({0, 15, 0}, {10.5f, 1.8f, 10.5f}, soup, {.glow = 0.1f});
    Band(c, 9, Blue, 0.8f);
}
// `taste` colours the bowl, not the rice.
void Rice(Clay& c, Colour taste) {
    // The contents are white as well, so that nothing else shows between the heap and the rim. The
    // heap below reaches y 22, which is why the recipes put their toppings at about 20 to 24.
    Bowl(c, Snow, taste);
    c.Ball({0, 16, 0}, {10, 6, 10}, Snow, {.glow = 0.2f});
}
// A wavy wisp that gets thinner as it rises from y 18 to 28. It suits bodies that end a little
// below 18, such as a Bowl, whose contents end at 16.8; `x` shifts it so that two can stand side
// by side.
void Steam(Clay& c, float x = 0) {
    c.Tube({{x, 18, 0}, {x + 2, 21, 0}, {x - 1, 24, 0}, {x + 1, 28, 0}}, 0.9f, 0.6f, Snow, {.glow = 0.3f});
}
// `half` holds half sizes. The centre lies at half.y, so the fruit stands on y 0 whatever its
// size, and stalk and leaf follow its height: with 9.5 the top is at 19, the stalk runs from 18 to
// 23 and the leaf sits at 22.
void Fruit(Clay& c, Colour colour, Vec half = {10, 9.5f, 10}) {
    c.Ball({0, half.y, 0}, half, colour, Glossy).Tube({{0, half.y * 2 - 1, 0}, {1, half.y * 2 + 4, 0}}, 1, 0.9f, Bark);
    LeafOn(c, {5, half.y * 2 + 3, 0}, 5, 0.4f);
}
// A low dome, 15 high, with its widest part at y 6. Toppings go at about y 16.
void Bun(Clay& c, Colour colour = Cream) {
    c.Lathe({0, 1, 0}, {{0, 0}, {11, 0}, {11.5f, 5}, {8, 11}, {0, 14}}, colour, {.glow = 0.15f, .round = 1.5f});
}

// ---- Paper, cloth, tools ----
void Book(Clay& c, Colour cover) {
    // The pages are 1 smaller than the covers on each side, so the covers overhang. All four boxes
    // repeat the same turn; change it in one and the book comes apart. The front cover lies at z 2
    // to 3.2, so emblems are marks at z 3 with a depth of 2 that pass right through it.
    c.Box({0, 13, 0}, {8, 11, 2.2f}, Paper, {.turn = {-0.15f, 0, -0.12f}})
        .Box({0, 13, 2.6f}, {9, 12, 0.6f}, cover, {.round = 0.5f, .turn = {-0.15f, 0, -0.12f}})
        .Box({0, 13, -2.6f}, {9, 12, 0.6f}, cover, {.round = 0.5f, .turn = {-0.15f, 0, -0.12f}});
    // The spine closes the left side; the other three sides show the pages.
    c.Box({-8.5f, 13, 0}, {0.6f, 12, 2.4f}, cover, {.turn = {-0.15f, 0, -0.12f}});
}
void Ticket(Clay& c, Colour colour, Colour mark) {
    // In radians, about 8.6 degrees. The lean lifts the right end, and the positions below are
    // already worked out for it by hand: 12 from the middle it makes 12 * sin(0.15) = 1.8, so the
    // notches lie at y 11 and 15 instead of 13. A new lean needs new positions.
    const Vec lean{0, 0, 0.15f};
    // The notches are balls taken out of the short sides. They are 4 deep either way while the
    // card is 0.6, so they go clean through.
    c.Box({0, 13, 0}, {12.5f, 7.5f, 0.6f}, colour, {.glow = 0.1f, .turn = lean})
        .Ball({-12, 11, 0}, {3, 3, 4}, colour, {.cut = true})
        .Ball({12, 15, 0}, {3, 3, 4}, colour, {.cut = true});
    // The round emblem and the dividing bar follow the lean as well: 3 to the right makes 13.5, 5
    // to the left makes 12.3.
    c.Ball({3, 13.5f, 0}, {4.5f, 4.5f, 4}, mark, {.mark = true, .glow = 0.1f})
        .Box({-5, 12.3f, 0}, {0.6f, 5.5f, 3}, mark, {.mark = true, .turn = lean});
}
void Coin(Clay& c, Colour metal, Colour inner, float size = 11) {
    // A flat disc around the y axis, turned to face the viewer. Staying 0.15 short of a quarter
    // turn leaves a bit of its edge in sight.
    c.Lathe({0, 13, 0}, {{0, -1.5f}, {size, -1.5f}, {size, 1.5f}, {0, 1.5f}}, metal,
            {.shine = true, .round = 0.8f, .turn = {Pi / 2 - 0.15f, 0, 0}});
    // The inner colour ends 2.5 before the edge, which leaves a rim of the metal: size 11 has an
    // inner radius of 8.5.
    c.Ball({0, 13, 0}, {size - 2.5f, size - 2.5f, 9}, inner, Marked);
}
void Sack(Clay& c, Colour cloth, Colour string) {
    // The cloth narrows to a radius of 3 at a height of 18 and flares again above it. The string
    // is a ring at y 19, which is 1 + 18, so it sits in the neck; move the two together.
    c.Lathe({0, 1, 0}, {{0, 0}, {9, 0}, {11, 6}, {8, 14}, {3, 18}, {6, 23}, {0, 22}}, cloth, {.round = 1})
        .Lathe({0, 19, 0}, {{4, 0}}, string, {.round = 1.3f});
}
// A crystal with five flat sides, widest at 60% of its height and pointed at the top. A positive
// lean tips the point to the left and a negative one to the right, so groups fan out when the lean
// has the opposite sign of x.
void Shard(Clay& c, Colour colour, Vec foot = {0, 1, 0}, float wide = 6, float high = 24, float lean = 0) {
    c.Lathe(foot, {{0, 0}, {wide * 0.6f, 0}, {wide, high * 0.6f}, {0, high}}, colour,
            {.glow = 0.15f, .turn = {0, 0.4f, lean}, .sides = 5});
}
void Piece(Clay& c, Colour colour) {  // a piece of a broken plate, collected to get a friend
    // Unlike Coin, this disc gets the full quarter turn and faces the front squarely.
    c.Lathe({0, 13, 0}, {{0, -1.5f}, {11, -1.5f}, {11, 1.5f}, {0, 1.5f}}, colour,
            {.shine = true, .round = 0.6f, .turn = {Pi / 2, 0, 0}});
    // The cut takes out the upper right with a tilted box that is deeper than the disc, so the
    // broken edge goes right through. The marks after it, one larger and three smaller, lie clear
    // of the missing corner.
    c.Box({8, 20, 0}, {6, 6, 9}, colour, {.cut = true, .turn = {0, 0, 0.4f}})
        .Ball({-1, 12, 4}, {3, 4, 5}, Cream, Marked)
        .Ball({-5, 17, 4}, {1.6f, 2, 5}, Cream, Marked)
        .Ball({0, 19, 4}, {1.6f, 2, 5}, Cream, Marked)
        .Ball({5, 14, 4}, {1.6f, 2, 5}, Cream, Marked);
}

// ---- Stones ----
void Pebble(Clay& c, Colour colour) {
    // The centre is as high as the ball's half height, so the stone stands on y 0. The white mark
    // at the upper left is a painted highlight, in addition to the gloss.
    c.Ball({0, 9, 0}, {12, 9, 9}, colour, Glossy).Ball({-3, 12, 6}, {3, 1.2f, 2}, Snow, Marked);
}
// The low .round keeps the edges of the profile crisp. The widest part is at y 14, and the sparkle
// sits off the upper right.
void CutStone(Clay& c, Colour colour) {
    c.Lathe({0, 1, 0}, {{0, 0}, {5, 2}, {11, 13}, {8, 19}, {0, 20}}, colour, {.shine = true, .round = 0.4f});
    Sparkle(c, {9, 22, 6});
}

// ---- Patches with something sewn on them ----
void Patch(Clay& c, Colour colour, bool fine) {
    // The cloth is 2 smaller than the border on each side, and a fine patch differs by its gold
    // border alone. The cloth covers x -11 to 11 and y 2 to 24; motifs stay inside that and are
    // placed at z 3 or 4, in front of it.
    c.Box({0, 13, 0}, {13, 13, 0.4f}, fine ? Gold : Cream, {.round = 1})
        .Box({0, 13, 0.8f}, {11, 11, 0.4f}, colour, {.round = 1});
}

// `shape` is a plain function pointer, so a recipe must not capture anything; what it needs has to
// be a constant of this file or made inside it.
struct Item {
    const char* name;
    void (*shape)(Clay&);
};

// To add an item, add an entry here; the loop at the end picks it up. The start of the name
// matters too, since it decides there about extra pictures.
const Item items[] = {
    // ---- Currencies and counters ----
    {"100000001",
     [](Clay& c) {
         Coin(c, Gold, Yellow);
         c.Box({0, 12, 3}, {0.7f, 6, 3}, Orange, Marked);
         // Each pass adds a slanted mark on the right of the stem, and .twin mirrors it to the
         // left together with its slant, which gives three pairs.
         for (float y : {9.f, 13.f, 17.f})
             c.Ball({3, y, 3}, {2.4f, 1.2f, 3}, Orange, {.twin = true, .mark = true, .turn = {0, 0, 0.7f}});
     }},
    {"100000002",
     [](Clay& c) {
         // One tube from radius 9 to 0.5 makes the whole drop, round below and pointed above.
         c.Tube({{0, 9, 0}, {0, 25, 0}}, 9, 0.5f, Sky, {.glow = 0.25f, .shine = true});
         Sparkle(c, {9, 22, 0}, Snow);
     }},
    {"100000003",
     [](Clay& c) {
         // A bolt of two triangles. The second is the first turned by half a turn around (0,
         // 13.5): the corner (5, 26) becomes (-5, 1), and (-7, 12) becomes (7, 15). Move a corner
         // of one and its partner has to move the opposite way.
         c.Sheet({5, 26, 0}, {-7, 12, 0}, {3, 13, 0}, 1.5f, Yellow, Bright)
             .Sheet({-5, 1, 0}, {7, 15, 0}, {-3, 14, 0}, 1.5f, Yellow, {.line = false, .glow = 0.3f});
     }},
    {"100000004",
     [](Clay& c) {
         Book(c, Blue);
         c.Ball({0, 14, 3}, {4, 4, 2}, Yellow, {.mark = true, .glow = 0.3f});
     }},
    {"100000005",
     [](Clay& c) {
         c.Lathe({0, 13, 0}, {{0, -2}, {13, -2}, {11, 2}, {0, 3}}, Lime,
                 {.glow = 0.1f, .round = 1, .turn = {Pi / 2, 0, 0}, .sides = 5, .ribs = 0.8f})
             .Ball({0, 13, 4}, {3, 3, 3}, Yellow, Marked);
     }},
    {"100000006",
     [](Clay& c) {
         // The door is a mark from z 3 to 11, so it crosses the front wall at z 6.
         c.Box({0, 6, 0}, {8, 6, 6}, Wood, {.relief = Rings(3)})
             .Sheet({-10, 13, 0}, {0, 21, 0}, {10, 13, 0}, 6, Red)
             .Ball({0, 5, 7}, {3.5f, 5.5f, 4}, Dark, Marked);
     }},
    {"100000007",
     [](Clay& c) {
         c.Tube({{0, 23, 0}, {0, 8, 0}, {0, 5, 3}}, 5, 5, Wood)
             .Tube({{0, 4, 0}, {0, 4, 8}}, 4.5f, 4.5f, Wood)
             .Lathe({0, 20, 0}, {{5.4f, 0}}, Cream, {.round = 1.8f})
             .Box({0, 0, 4}, {5, 0.8f, 9}, Bark);
     }},
    {"100000008", [](Clay& c) { Ticket(c, Red, Gold); }},
    {"100000009",
     [](Clay& c) {
         // Two balls and a tube that tapers downwards make a heart; the tube starts at y 14,
         // inside both balls, so the parts join without a gap.
         c.Ball({-5, 17, 0}, {6, 6, 5}, Rose, Glossy)
             .Ball({5, 17, 0}, {6, 6, 5}, Rose)
             .Tube({{0, 14, 0}, {0, 2, 0}}, 9, 0.5f, Rose, {.line = false});
     }},
    {"100000011",
     [](Clay& c) {
         c.Box({0, 12, 0}, {5, 11, 1.5f}, Lime, {.round = 0.6f, .relief = Rings(7)})
             .Ball({0, 21, 0}, {1.6f, 1.6f, 5}, Bark, {.cut = true})
             .Tube({{0, 21, 2}, {6, 25, 0}, {9, 18, 0}}, 0.8f, 0.8f, Red);
     }},
    {"100000012",
     [](Clay& c) {
         // The sticks fan out, because x is scaled by 0.6 at the foot and by 1.2 at the head: the
         // outer one goes from 3.6 to 7.2. `x ?` is false for the middle stick alone, which gets
         // the blue head.
         for (float x : {-6.f, 0.f, 6.f})
             c.Tube({{x * 0.6f, 3, 0}, {x * 1.2f, 22, 0}}, 1.3f, 1.3f, Wood)
                 .Ball({x * 1.2f, 23, 0}, {2.4f, 2.8f, 2.4f}, x ? Red : Blue);
         c.Lathe({0, 2, 0}, {{0, 0}, {6, 0}, {7, 9}, {6, 9}, {6, 5}}, Bark, {.round = 0.8f});
     }},
    {"100000015",
     [](Clay& c) {
         Shard(c, Yellow, {-4, 1, 0}, 4, 15, 0.2f);
         Shard(c, Gold, {4, 1, 2}, 3.5f, 11, -0.3f);
         Sparkle(c, {4, 21, 0});
         Sparkle(c, {-7, 22, 0}, Snow);
     }},
    {"100000016",
     [](Clay& c) {
         // Three logs seen from their ends, with centres 10 apart, twice the radius. The upper one
         // is 9 higher, a little more than the 8.66 at which it would rest on both. The first
         // element names its type so that the others can be bare braces. The rounded ends reach z
         // 14, where the marks from z 10 to 16 colour them.
         for (Vec at : {Vec{-5, 5, 0}, {5, 5, 0}, {0, 14, 0}})
             c.Tube({at - Vec{0, 0, 9}, at + Vec{0, 0, 9}}, 5, 5, Bark)
                 .Ball(at + Vec{0, 0, 13}, {4, 4, 3}, Straw, Marked);
     }},
    {"100000017",
     [](Clay& c) {
         Sack(c, Wood, Green);
         LeafOn(c, {0, 10, 11}, 4, 0.8f);
     }},
    {"100000018",
     [](Clay& c) {
         // An arched tile, made by taking away. The inner tube sits lower and is smaller, so the
         // arch is 5 thick at the top (16 - 11), and it is longer, so it opens both ends. The box
         // then removes what lies below y 2.
         c.Tube({{0, 6, -10}, {0, 6, 10}}, 10, 10, Terracotta, {})
             .Tube({{0, 3, -22}, {0, 3, 22}}, 8, 8, Terracotta, {.cut = true})
             .Box({0, -6, 0}, {14, 8, 24}, Terracotta, {.cut = true});
     }},
    {"100000019",
     [](Clay& c) {
         Jar(c, Red, Cream);
         Band(c, 9, Cream, 3);
         c.Ball({0, 9, 11}, {2, 2, 3}, Red, Marked);
     }},
    {"100000057",
     [](Clay& c) {
         Bell(c, Pink);
         Sparkle(c, {9, 24, 0});
     }},
    {"100000100", [](Clay& c) { Ticket(c, Orange, Cream); }},
    {"100000201",
     [](Clay& c) {
         Rice(c, Pink);
         c.Ball({-2, 23, 2}, {4, 3.4f, 4}, Rose, Glossy);
     }},
    {"100000202",
     [](Clay& c) {
         Rice(c, Red);
         c.Tube({{-8, 21, 5}, {0, 24, 5}, {8, 27, 3}}, 2.6f, 0.8f, Red, Glossy).Ball({-9, 21, 5}, {2, 2, 2}, Green);
     }},
    {"100000203",
     [](Clay& c) {
         Rice(c, Sky);
         c.Ball({0, 21, 3}, {7, 2.6f, 6}, Snow, {.glow = 0.3f}).Ball({0, 23, 4}, {3.6f, 2.4f, 3.4f}, Orange);
     }},
    {"100000204",
     [](Clay& c) {
         Rice(c, Lime);
         LeafOn(c, {-3, 23, 4}, 6, 0.4f);
         LeafOn(c, {4, 23, 4}, 6, -0.4f);
     }},
    {"100000205",
     [](Clay& c) {
         Rice(c, Bark);
         c.Lathe({0, 23, 3}, {{5, 0}}, Green, {.round = 1.8f, .turn = {0.6f, 0, 0}});
     }},
    {"100000206",
     [](Clay& c) {
         Rice(c, Yellow);
         c.Ball({-4, 22, 4}, {3, 3, 3}, Yellow, Glossy).Ball({4, 22, 4}, {3, 3, 3}, Yellow, Glossy);
     }},
    {"100000207",
     [](Clay& c) {
         // The same bowl and heap as Rice(c, Red), written out here, so changes to Rice don't
         // reach this item.
         Bowl(c, Snow, Red);
         c.Ball({0, 16, 0}, {10, 6, 10}, Snow, {.glow = 0.2f})
             .Ball({3, 21, 5}, {1.5f, 1.5f, 1.5f}, Orange)
             .Ball({-4, 20, 6}, {1.5f, 1.5f, 1.5f}, Green);
     }},
    {"100210009", [](Clay& c) { Ticket(c, Sky, Gold); }},
    {"101600001",
     [](Clay& c) {
         c.Tube({{0, 4, 0}, {0, 20, 0}}, 6.5f, 6.5f, Gold, {.shine = true, .relief = Rings(2.5f)})
             .Lathe({0, 1, 0}, {{0, 0}, {9, 0}, {9, 2}, {0, 2}}, Wood, {.round = 0.6f})
             .Lathe({0, 21, 0}, {{0, 0}, {9, 0}, {9, 2}, {0, 2}}, Wood, {.round = 0.6f});
     }},
    {"101700001",
     [](Clay& c) {
         c.Lathe({0, 1, 0}, {{0, 0}, {6, 0}, {10, 5}, {9, 9}, {0, 9}}, Teal, {.shine = true, .round = 0.8f})
             .Tube({{0, 9, 0}, {0, 18, 0}}, 1, 1, Red)
             .Ball({0, 19, 0}, {1.3f, 1.3f, 1.3f}, Yellow, Bright);
         c.Tube({{0, 20, 0}, {3, 23, 0}, {-1, 25, 0}, {2, 28, 0}}, 1, 0.6f, Pink, Bright);
     }},
    {"101700002",
     [](Clay& c) {
         // Two other recipes, 101700008 and 100600007, use the same tube, ball and dark mark in
         // other colours. The three are separate copies.
         c.Tube({{-2, 9, 0}, {9, 18, 0}}, 3, 3, Silver, Glossy)
             .Ball({-3, 9, 0}, {7, 7, 6}, Silver, Glossy)
             .Ball({-3, 11, 6}, {2.5f, 2, 3}, Dark, Marked)
             .Tube({{-9, 6, 0}, {-12, 16, 0}, {-4, 24, 0}}, 0.8f, 0.8f, Red);
     }},
    {"101700008",
     [](Clay& c) {
         c.Tube({{-2, 9, 0}, {9, 18, 0}}, 3, 3, Lime, Glossy)
             .Ball({-3, 9, 0}, {7, 7, 6}, Lime, Glossy)
             .Ball({-3, 11, 6}, {2.5f, 2, 3}, Dark, Marked);
         LeafOn(c, {-8, 18, 0}, 5, 0.9f);
     }},
    {"101700013",
     [](Clay& c) {
         // The turn about y is simply at.x in radians. -5 and 5 are about 74 degrees to either
         // side once full turns are dropped, so the left and right pieces lie differently without
         // an extra table.
         for (Vec at : {Vec{-5, 5, 2}, {5, 5, 2}, {0, 5, -6}, {0, 13, 0}})
             c.Ball(at, {5.5f, 4.5f, 4.5f}, Lime, {.shine = true, .turn = {0, at.x, 0.3f}});
     }},
    {"101700014", [](Clay& c) { Ticket(c, Lime, Bark); }},
    {"101900001",
     [](Clay& c) {
         c.Lathe({0, 15, 0}, {{0, -1.5f}, {8, -1.5f}, {8, 1.5f}, {0, 1.5f}}, Gold,
                 {.shine = true, .round = 1, .turn = {Pi / 2, 0, 0}})
             .Sheet({-4, 9, -1}, {-9, 0, -1}, {-1, 1, -1}, 2, Blue)
             .Sheet({4, 9, -1}, {9, 0, -1}, {1, 1, -1}, 2, Blue)
             .Ball({0, 15, 2}, {4, 4, 3}, Red, Marked);
     }},
    {"110000001",
     [](Clay& c) {
         c.Ball({0, 11, 0}, {8, 10, 7}, Gold, {.shine = true, .turn = {0, 0, -0.4f}})
             .Tube({{1, 19, 0}, {-2, 24, 0}, {4, 26, 0}}, 1.3f, 0.8f, Green);
         LeafOn(c, {7, 25, 0}, 4, 0.3f);
     }},
    {"110000031",
     [](Clay& c) {
         c.Ball({0, 12, 0}, {10, 11, 8}, Yellow, {.shine = true, .turn = {0, 0, -0.4f}})
             .Tube({{1, 21, 0}, {-2, 26, 0}, {4, 28, 0}}, 1.3f, 0.8f, Green);
         LeafOn(c, {7, 27, 0}, 4, 0.3f);
         Sparkle(c, {8, 17, 4});
     }},
    {"110000005",
     [](Clay& c) {
         c.Lathe({0, 0, 0}, {{0, 0}, {12, 0}, {8, 7}, {3, 12}, {0, 13}}, Terracotta,
                 {.round = 1, .relief = [](Vec p) {
                      // The product of two sines passes 0.4 in scattered spots where both are
                      // large and have the same sign. These get 0.25 and the ground between them
                      // stays at 0.
                      return std::sin(p.x * 2.3f) * std::sin(p.z * 2.1f + p.y) > 0.4f ? 0.25f : 0.f;
                  }});
         Shard(c, Gold, {3, 9, 2}, 2.5f, 8, -0.3f);
         Shard(c, Sky, {-4, 8, 3}, 2.5f, 7, 0.3f);
     }},
    {"110000006",
     [](Clay& c) {
         c.Sheet({0, 24, 0}, {0, 13, 0}, {12, 18, 0}, 1.5f, Orange)
             .Tube({{0, 1, 0}, {0, 25, 0}}, 1.3f, 1.1f, Wood)
             .Ball({0, 1, 0}, {6, 2, 6}, Stone);
     }},
    {"110000007", [](Clay& c) { Ticket(c, Violet, Yellow); }},
    {"110000009",
     [](Clay& c) {
         // The profile runs out to the mouth and back inside to a radius of 1, which hollows the
         // horn. The turn of -1.3, a little less than a quarter, lays its upright axis over to the
         // right with the mouth slightly raised.
         c.Lathe({-8, 14, 0}, {{2.5f, 0}, {4, 8}, {10, 17}, {9, 17}, {1, 8}}, Orange,
                 {.round = 0.8f, .turn = {0, 0, -1.3f}})
             .Ball({-8, 14, 0}, {3, 3, 3}, Red)
             .Tube({{-3, 11, 0}, {-4, 4, 0}}, 1.8f, 1.8f, Red);
     }},
    {"110000012", [](Clay& c) { Key(c, Copper, 1); }},
    {"110000102", [](Clay& c) { Key(c, Green, 2); }},
    {"110000103", [](Clay& c) { Key(c, Sky, 3); }},
    {"110000104", [](Clay& c) { Key(c, Blue, 4); }},
    {"110000105", [](Clay& c) { Key(c, Pink, 5); }},
    {"110000106", [](Clay& c) { Key(c, Rose, 6); }},
    {"110000107", [](Clay& c) { Key(c, Terracotta, 7); }},
    {"110000108", [](Clay& c) { Key(c, Cream, 8); }},
    {"110000109", [](Clay& c) { Key(c, Yellow, 9); }},
    {"110000110", [](Clay& c) { Key(c, Gold, 10); }},
    {"110000013",
     [](Clay& c) {
         // The orange mark colours the top of the cup as its contents. With 8 it is narrower than
         // the cup's 9, so a gold rim remains.
         c.Lathe({0, 1, 0}, {{0, 0}, {6, 0}, {5, 2}, {1.5f, 4}, {1.5f, 9}, {8, 13}, {9, 22}, {0, 22}}, Gold,
                 {.shine = true, .round = 1})
             .Lathe({9, 18, 0}, {{3.5f, 0}}, Gold, {.twin = true, .round = 1.1f, .turn = {Pi / 2, 0, 0}})
             .Ball({0, 24, 0}, {8, 2, 8}, Orange, Marked);
     }},
    {"110000015", [](Clay& c) { Piece(c, Red); }},
    {"110000016", [](Clay& c) { Piece(c, Violet); }},
    {"110000017", [](Clay& c) { Piece(c, Teal); }},
    {"110000018", [](Clay& c) { Piece(c, Gold); }},
    {"110000019",
     [](Clay& c) {
         c.Ball({-6, 19, 0}, {5, 5, 4}, Rose, Glossy)
             .Ball({2, 19, 0}, {5, 5, 4}, Rose)
             .Tube({{-2, 16, 0}, {-2, 6, 0}}, 7, 0.5f, Rose, {.line = false})
             .Ball({5, 9, 5}, {3, 3, 2.5f}, Pink, Glossy)
             .Ball({10, 9, 5}, {3, 3, 2.5f}, Pink)
             .Tube({{7.5f, 7, 5}, {7.5f, 1, 5}}, 4, 0.5f, Pink, {.line = false});
     }},
    {"110000021",
     [](Clay& c) {
         Book(c, Plum);
         // A second block behind the first makes this book thicker, from z -3.2 back to -8. It has
         // to keep the turn used in Book.
         c.Box({0, 14, -5}, {9, 12, 3}, Plum, {.turn = {-0.15f, 0, -0.12f}})
             .Ball({0, 14, 3}, {3.5f, 3.5f, 2}, Gold, Marked);
     }},
    {"110000022",
     [](Clay& c) {
         Book(c, Teal);
         c.Box({0, 15, 3}, {5, 2.5f, 2}, Cream, Marked);
     }},
    {"110001008",
     [](Clay& c) {
         Coin(c, Gold, Red, 10);
         c.Ball({0, 13, 3}, {4, 4, 3}, Gold, Glossy);
         // Eight beads around the coin. The limit is a little below a full turn of 6.283: the last
         // bead is at 5.5, and rounding in the sum can't let in a ninth on top of the first. The
         // other loops over an angle that start at 0 rely on the same limit.
         for (float a = 0; a < 6.2f; a += Pi / 4)
             c.Ball({11.5f * std::sin(a), 13 + 11.5f * std::cos(a), 0}, {2, 2, 1.5f}, Gold);
     }},
    {"1030000012",
     [](Clay& c) {
         Shard(c, Sky, {-5, 1, 0}, 4, 14, 0.3f);
         Shard(c, Glass, {4, 1, 3}, 4.5f, 18, -0.2f);
         Shard(c, Sky, {0, 1, 6}, 3, 9);
     }},
    {"100400011",
     [](Clay& c) {
         // The lean follows from the position: at x -6 it is 0.24 and tips to the left, at x 7 it
         // is -0.28 and tips to the right, so the small crystals spread away from the tall one in
         // the middle.
         for (Vec at : {Vec{-6, 1, 0}, {5, 1, -2}, {0, 1, 6}, {7, 1, 6}}) Shard(c, Violet, at, 3.5f, 9, at.x * -0.04f);
         Shard(c, Violet, {0, 7, 0}, 4, 13);
     }},
    {"100400024",
     [](Clay& c) {
         c.Ball({0, 16, 0}, {9, 9, 9}, Yellow, {.glow = 0.4f, .shine = true})
             .Lathe({0, 3, 0}, {{0, 0}, {3, 0}, {4, 5}, {0, 5}}, Iron, {.round = 0.8f, .relief = Rings(2)});
         Sparkle(c, {12, 24, 0});
     }},

    // ---- Bells ----
    {"100200001",
     [](Clay& c) {
         // A finish given here replaces the default as a whole, so this bell has the weave and
         // loses the shine.
         Bell(c, Straw, {.relief = Weave(2.5f)}, Wood);
         LeafOn(c, {5, 23, 3}, 4, 0.4f);
         Band(c, 7, Green, 1);
     }},
    {"100200003",
     [](Clay& c) {
         Bell(c, Copper);
         Band(c, 9, Darker(Copper, 0.7f), 0.6f);
     }},
    {"100200002",
     [](Clay& c) {
         Bell(c, Silver);
         Band(c, 9, Blue, 0.8f);
         Sparkle(c, {9, 23, 4}, Snow);
     }},
    {"100200004",
     [](Clay& c) {
         Bell(c, Gold, {.glow = 0.15f, .shine = true}, Red);
         Band(c, 8, Red, 0.8f);
         c.Ball({0, 14, 7}, {3, 3.5f, 2}, Red, Glossy);
         LeafOn(c, {4, 25, 3}, 5, 0.5f);
         LeafOn(c, {-4, 25, 3}, 5, -0.5f);
     }},
    {"100200005",
     [](Clay& c) {
         Bell(c, Night, Glossy, Silver);
         // The ends lie at z 5 and the middle at z 9 to follow the round front: (8, 5) is 9.4 from
         // the axis, about the same as the middle.
         c.Tube({{-8, 12, 5}, {0, 9, 9}, {8, 12, 5}}, 2.2f, 2.2f, Cream)
             .Ball({0, 9, 10}, {2.5f, 2.5f, 2}, Cream)
             .Tube({{1, 9, 10}, {4, 3, 10}}, 1.6f, 1.6f, Cream);
     }},
    {"100200007",
     [](Clay& c) {
         Bell(c, Teal);
         Band(c, 8, Cream, 0.7f);
         c.Lathe({6, 19, 4}, {{3.2f, 0}}, Orange, {.round = 2, .turn = {Pi / 2, 0, 0}})
             .Tube({{1, 16, 6}, {9, 15, 6}}, 1.6f, 1.4f, Cream);
     }},
    {"100200008",
     [](Clay& c) {
         Bell(c, Yellow, {.glow = 0.1f, .shine = true}, Red);
         // The comparison counts as 1 for the middle lobe alone and raises it by 2, so the three
         // stand at y 24, 26 and 24.
         for (float x : {-4.f, 0.f, 4.f}) c.Ball({x, 24 + (x == 0) * 2.f, 0}, {2.6f, 4, 2}, Red);
         Band(c, 8, Orange, 0.8f);
     }},
    {"100200010",
     [](Clay& c) {
         Bell(c, Sky);
         Band(c, 8, Snow, 0.8f);
         c.Ball({11, 17, 0}, {5, 2, 1.5f}, Snow, {.twin = true, .turn = {0, 0, 0.6f}})
             .Ball({10, 14, 0}, {4, 1.7f, 1.5f}, Snow, {.twin = true, .turn = {0, 0, 0.3f}});
     }},
    {"100200012",
     [](Clay& c) {
         Bell(c, Night);
         // A crescent: the second mark, smaller and shifted to the upper right, covers part of the
         // yellow one. It must have the colour of the bell, so change both together, and it has to
         // come after the yellow one.
         c.Ball({0, 13, 7}, {4, 4, 4}, Yellow, {.mark = true, .glow = 0.4f})
             .Ball({2, 14, 7}, {3.2f, 3.2f, 5}, Night, Marked);
         Sparkle(c, {9, 23, 3});
     }},
    {"100200016",
     [](Clay& c) {
         Bell(c, Blue);
         for (float y : {8.f, 12.f, 16.f}) Band(c, y, Glass, 0.6f);
     }},
    {"100200017",
     [](Clay& c) {
         c.Lathe({0, 4, 0}, {{10, 0}}, Wood, {.round = 3.5f, .relief = Weave(1.5f)})
             .Lathe({0, 5, 0}, {{8, 0}, {7, 6}, {5.5f, 12}, {2, 15}, {0, 15}}, Yellow, {.shine = true, .round = 1})
             .Lathe({0, 23, 0}, {{2.3f, 0}}, Yellow, {.round = 1, .turn = {Pi / 2, 0, 0}});
     }},
    {"100200019",
     [](Clay& c) {
         Bell(c, Pink);
         Band(c, 8, Cream, 0.8f);
         // 1.257 is a fifth of a full turn, so the five petals close the circle, 3 away from the
         // centre at y 15.
         for (int i = 0; i < 5; ++i)
             c.Ball({3 * std::sin(i * 1.257f), 15 + 3 * std::cos(i * 1.257f), 7}, {2, 2, 1.2f}, Snow);
         c.Ball({0, 15, 8.5f}, {1.4f, 1.4f, 1}, Yellow);
     }},
    {"100200101",
     [](Clay& c) {
         Bell(c, Green);
         Band(c, 8, Yellow, 0.8f);
         // i gives both the place and the lean: -4, 0 and 4 with -0.5, 0 and 0.5, so the outer
         // leaves lift their outer tips.
         for (int i = -1; i <= 1; ++i) LeafOn(c, {4.f * i, 22, 4}, 5, 0.5f * i);
     }},
    {"100200102",
     [](Clay& c) {
         Bell(c, Yellow);
         Band(c, 6, Green, 0.7f);
         c.Ball({0, 13, 7}, {5, 4, 3}, Snow, {.mark = true}).Ball({0, 13, 9}, {2, 2.6f, 2}, Night, Marked);
     }},
    {"100200103",
     [](Clay& c) {
         c.Ball({0, 12, 0}, {8, 8, 6}, Pink, {.shine = true})
             .Ball({12, 14, 0}, {5, 4, 2}, Cream, {.twin = true, .turn = {0, 0, 0.5f}});
         for (float y : {9.f, 14.f}) c.Ball({0, y, 4}, {8, 1.2f, 3}, Snow, {.turn = {0, 0, 0.4f}});
     }},

    // ---- Medicine ----
    {"100300001",
     [](Clay& c) {
         Flask(c, Rose);
         LeafOn(c, {4, 26, 2}, 4, 0.4f);
     }},
    {"100300002",
     [](Clay& c) {
         Jar(c, Rose, Cream);
         Band(c, 9, Cream, 2.5f);
         c.Lathe({0, 19, 0}, {{8, 0}}, Red, {.round = 1});
     }},
    {"100300003",
     [](Clay& c) {
         Jar(c, Orange, Wood);
         for (Vec at : {Vec{-4, 11, 10}, {3, 8, 11}, {5, 13, 9}}) c.Ball(at, {1.6f, 1.6f, 2}, Yellow, {.glow = 0.4f});
     }},
    {"100300004",
     [](Clay& c) {
         // The balls overlap between y 14.5 and 18, and .melt blends the upper one into the lower.
         // The red ring lies around the waist between them.
         c.Ball({0, 9, 0}, {10, 9, 10}, Orange, Glossy)
             .Ball({0, 20, 0}, {6, 5.5f, 6}, Orange, {.melt = 3})
             .Lathe({0, 17, 0}, {{5, 0}}, Red, {.round = 1.2f})
             .Tube({{0, 25, 0}, {2, 28, 0}}, 1.2f, 1, Green);
     }},
    {"100300005",
     [](Clay& c) {
         c.Tube({{4, 0, 0}, {-2, 14, 0}}, 1, 1, Wood)
             .Ball({-3, 17, 0}, {8, 8, 5}, Yellow,
                   {.glow = 0.15f, .shine = true, .relief = [](Vec p) {
                        // A spiral: adding half the angle to the distance from the centre moves
                        // the stripe outwards by 3.14 in a full turn, almost the spacing of 3, so
                        // the arms nearly meet where the angle jumps. The stripe takes 1 out of
                        // every 3: a distance of 3.5 at angle 0 leaves 0.5 and is in it, 4.5
                        // leaves 1.5 and isn't. Near the centre the sum can be negative, and this
                        // counts as stripe too.
                        return std::fmod(std::hypot(p.x, p.y) + 0.5f * std::atan2(p.y, p.x), 3.f) < 1 ? -0.35f : 0.f;
                    }});
     }},
    {"100300006",
     [](Clay& c) {
         c.Tube({{8, 0, 0}, {-8, 27, 0}}, 0.8f, 0.8f, Wood);
         // s is the fraction of the way up the stick, using the stick's own end points: 0.45 gives
         // (0.8, 12.15). The balls are about 7 apart and 9 across, so they press into each other.
         for (float s : {0.22f, 0.45f, 0.68f, 0.9f}) c.Ball({8 - 16 * s, 27 * s, 0}, {4.6f, 4.4f, 4.6f}, Red, Glossy);
     }},
    {"100300011",
     [](Clay& c) {
         Bowl(c, Green);
         LeafOn(c, {2, 16.5f, 4}, 4, 0);
     }},
    {"100300012",
     [](Clay& c) {
         Bowl(c, Orange, Terracotta);
         Steam(c, -4);
         Steam(c, 4);
     }},
    {"100300013",
     [](Clay& c) {
         Flask(c, Yellow);
         c.Tube({{5, 23, 3}, {10, 17, 5}, {9, 10, 8}}, 1.2f, 1, Bark);
     }},
    {"100300014",
     [](Clay& c) {
         // `side` mirrors both the position and the turn, so that the outer tip points up on both
         // sides. This is the long way to write what .twin does elsewhere.
         for (float side : {-1.f, 1.f})
             c.Ball({side * 6, 10, 0}, {7.5f, 4, 2.5f}, Green, {.glow = 0.1f, .turn = {0, 0, side * 0.6f}});
         c.Ball({0, 18, 1}, {4, 8, 2.5f}, Green, {.glow = 0.15f}).Tube({{0, 1, 1}, {0, 13, 2}}, 1, 0.8f, Lime);
     }},
    {"100300015",
     [](Clay& c) {
         c.Lathe({0, 2, 0}, {{0, 0}, {11, 0}, {11, 6}, {0, 6}}, Teal, {.shine = true, .round = 1})
             .Ball({0, 10, 0}, {9, 2.5f, 9}, Cream, Bright)
             .Lathe({7, 12, -7}, {{0, -1}, {10, -1}, {10, 1}, {0, 1}}, Teal, {.round = 0.8f, .turn = {1.1f, 0, 0}});
     }},
    {"100300016",
     [](Clay& c) {
         c.Lathe({0, 2, 0}, {{0, 0}, {9, 0}, {12, 5}, {11, 12}, {0, 12}}, Iron, {.shine = true, .round = 1})
             .Ball({0, 15, 0}, {10, 2, 10}, Lime, Bright)
             .Lathe({12, 12, 0}, {{2.5f, 0}}, Iron, {.twin = true, .round = 1, .turn = {Pi / 2, 0, 0}});
         Steam(c, -3);
         Steam(c, 4);
         c.Ball({3, 17, 4}, {2, 1.5f, 2}, Red).Ball({-4, 17, 2}, {2, 1.5f, 2}, Orange);
     }},

    // ---- Fruit ----
    {"100500001",
     [](Clay& c) {
         // Five rows of six berries, each row 4 above the last. The rows overlap, since a berry is
         // 6.4 high.
         for (int row = 0; row < 5; ++row)
             for (int i = 0; i < 6; ++i) {
                 // Berries in a row are 1.05 radians apart, and each row is turned by 0.5, about
                 // half of that, so they sit over the gaps of the row below. The rows are narrow
                 // at the foot (3) and at the top (4), and 6.5 between.
                 float a = i * Pi / 3 + row * 0.5f, r = row == 0 ? 3 : row == 4 ? 4 : 6.5f;
                 c.Ball({r * std::sin(a), 4 + row * 4.f, r * std::cos(a)}, {3.2f, 3.2f, 3.2f}, Plum, {.shine = true});
             }
         c.Tube({{0, 20, 0}, {1, 27, 0}}, 1, 0.9f, Green);
         LeafOn(c, {5, 25, 0}, 5, 0.3f);
     }},
    {"100500002",
     [](Clay& c) {
         Fruit(c, Orange, {8.5f, 9.5f, 8.5f});
     }},
    {"100500003",
     [](Clay& c) {
         for (Vec at : {Vec{-6, 6, 2}, {6, 7, 1}, {0, 5, 6}, {0, 14, 0}})
             c.Ball(at, {5.5f, 5.5f, 5.5f}, Snow, {.shine = true});
         c.Tube({{0, 18, 0}, {1, 26, 0}}, 1, 0.9f, Bark);
         LeafOn(c, {6, 23, 0}, 5, 0.2f, Teal);
     }},
    {"100500004",
     [](Clay& c) {
         c.Ball({-2, 9, 0}, {8, 7, 7}, Red, {.relief = Rings(4)})
             .Ball({6, 14, 0}, {5, 6, 5}, Red, {.melt = 3, .relief = Rings(4)})
             .Ball({-8, 15, 1}, {4, 5, 4}, Red, {.melt = 3});
         LeafOn(c, {6, 23, 0}, 5, 1.0f);
     }},
    {"100500005",
     [](Clay& c) {
         Fruit(c, Lime);
         c.Tube({{0, 17, 9}, {-2, 10, 11}, {0, 2, 9}}, 0.7f, 0.7f, Green, {.mark = true});
     }},
    {"100500006",
     [](Clay& c) {
         c.Tube({{5, 23, 0}, {4, 13, 0}, {-3, 5, 0}, {-10, 3, 0}}, 5, 0.5f, Red, {.glow = 0.1f, .shine = true})
             .Ball({5, 23, 0}, {5, 2.5f, 5}, Green)
             .Tube({{5, 24, 0}, {8, 28, 0}}, 1.2f, 1, Green);
     }},
    {"100500007",
     [](Clay& c) {
         // The violet of the fruit itself is the lowest colour; the six in `band` go on top of it
         // from below.
         Fruit(c, Violet);
         const Colour band[] = {Blue, Teal, Lime, Yellow, Orange, Red};
         // A band is 2 * 1.35 = 2.7 high, the same as the step, so the bands meet without a gap.
         // They cover about y 3 to 19, up to the top of the fruit. Another number of colours needs
         // another step.
         for (int i = 0; i < 6; ++i)
             c.Box({0, 4.5f + i * 2.7f, 0}, {20, 1.35f, 20}, band[i], {.mark = true, .turn = {0, 0, 0.25f}});
     }},

    // ---- Carried things ----
    {"100600001",
     [](Clay& c) {
         // The ribbon at y 9 is 4 above the base, where the crown has a radius of about 7.75, so a
         // ring of 7.7 lies right in its surface.
         c.Lathe({0, 5, 0}, {{0, 0}, {14, 0}, {13.5f, 1}, {8, 2}, {7, 10}, {0, 12}}, Straw,
                 {.round = 0.8f, .relief = Weave(2)})
             .Lathe({0, 9, 0}, {{7.7f, 0}}, Red, {.round = 1.2f});
     }},
    {"100600002",
     [](Clay& c) {
         c.Lathe({0, 1, 0}, {{0, 0}, {9, 0}, {10, 5}, {7, 13}, {3, 15}, {0, 15}}, Iron, {.shine = true, .round = 1})
             .Lathe({0, 19, 0}, {{2.8f, 0}}, Iron, {.round = 1.2f, .turn = {Pi / 2, 0, 0}})
             .Tube({{0, 21, 0}, {4, 28, 0}}, 0.9f, 0.9f, Red);
     }},
    {"100600003",
     [](Clay& c) {
         // One lens, its rim and one arm are written for the right side, and .twin mirrors them.
         // The bridge crosses the middle and needs no twin.
         c.Lathe({6.5f, 12, 3}, {{5, 0}}, Bark, {.twin = true, .round = 1.2f, .turn = {Pi / 2, 0, 0}})
             .Lathe({6.5f, 12, 3}, {{0, 0}, {4.5f, 0}}, Glass,
                    {.twin = true, .glow = 0.2f, .shine = true, .round = 0.4f, .turn = {Pi / 2, 0, 0}})
             .Tube({{-1.5f, 13, 3}, {1.5f, 13, 3}}, 1, 1, Bark)
             .Tube({{12, 13, 3}, {13, 16, -8}}, 0.9f, 0.9f, Bark, {.twin = true});
     }},
    {"100600004",
     [](Clay& c) {
         c.Tube({{-12, 20, 0}, {-4, 23, 2}, {2, 15, 3}, {9, 18, 0}, {12, 24, -3}}, 3, 3, Sky, {.glow = 0.1f})
             .Tube({{-10, 10, 0}, {-3, 13, 2}, {3, 5, 3}, {11, 9, 0}}, 3, 2.5f, Sky, {.glow = 0.1f})
             .Ball({-12, 20, 0}, {3.3f, 3.3f, 3.3f}, Snow)
             .Ball({-10, 10, 0}, {3.3f, 3.3f, 3.3f}, Snow);
     }},
    {"100600005",
     [](Clay& c) {
         c.Lathe({0, 4, 0}, {{0, 0}, {6, 0}, {11, 6}, {10, 7}, {0, 6}}, Iron, {.round = 1});
         // Three legs about a third of a turn apart (2.1 radians), spreading from a radius of 5 to
         // 8 as they go down.
         for (float a : {0.f, 2.1f, 4.2f})
             c.Tube({{5 * std::sin(a), 4, 5 * std::cos(a)}, {8 * std::sin(a), 0, 8 * std::cos(a)}}, 1.2f, 1.2f, Iron);
         // The flame has three layers. Towards the front they get shorter, yellower and brighter,
         // with a glow of 0.3, 0.4 and 0.6, so each one leaves the tip of the one behind in sight.
         c.Tube({{-3, 12, 0}, {-4, 17, 0}, {-2, 23, 0}}, 5, 0.4f, Red, Bright)
             .Tube({{3, 12, 2}, {4, 16, 2}, {3, 20, 2}}, 4.5f, 0.4f, Orange, {.glow = 0.4f})
             .Tube({{0, 12, 5}, {0, 17, 5}}, 3.5f, 0.4f, Yellow, {.glow = 0.6f});
     }},
    {"100600006",
     [](Clay& c) {
         // x also sets the depth: the boot at -8 stands at z -4.8 and the one at 2 at z 1.2, so
         // one is a step behind the other. The foot adds to x in both, so both point to the right;
         // .twin would turn them against each other.
         for (float x : {-8.f, 2.f})
             c.Tube({{x, 20, x * 0.6f}, {x, 6, x * 0.6f}}, 4, 4.3f, Yellow, Glossy)
                 .Tube({{x, 4.5f, x * 0.6f}, {x + 6, 4, x * 0.6f}}, 4, 3.5f, Yellow, {.line = false})
                 .Box({x + 3, 0.8f, x * 0.6f}, {6.5f, 0.8f, 3.5f}, Bark, {.round = 0.5f})
                 .Lathe({x, 21, x * 0.6f}, {{4, 0}}, Orange, {.round = 1.3f});
     }},
    {"100600007",
     [](Clay& c) {
         c.Tube({{-2, 9, 0}, {9, 18, 0}}, 3, 3, Red, Glossy)
             .Ball({-3, 9, 0}, {7, 7, 6}, Red, Glossy)
             .Ball({-3, 11, 6}, {2.5f, 2, 3}, Dark, Marked)
             .Tube({{-9, 6, 0}, {-12, 16, 0}, {-4, 24, 0}}, 0.8f, 0.8f, Yellow);
     }},
    {"100600008",
     [](Clay& c) {
         // The relief cuts the ring into about a dozen parts. Adding 40 keeps the argument of fmod
         // positive, since four times the angle goes down to about -12.6; for negative values fmod
         // gives negative results, and the whole left half would count as notch.
         c.Lathe({0, 14, 0}, {{5.5f, 0}}, Red,
                 {.round = 1.8f,
                  .turn = {Pi / 2, 0, 0},
                  .relief = [](Vec p) { return std::fmod(std::atan2(p.x, p.z) * 4 + 40, 2.f) < 0.7f ? -0.3f : 0.f; }})
             .Ball({0, 7, 1}, {3.2f, 2.6f, 2.5f}, Gold, Glossy);
         for (float x : {-2.f, 0.f, 2.f}) c.Tube({{x * 0.5f, 6, 0}, {x * 1.6f, 0, 0}}, 1.1f, 1, Red);
         c.Tube({{0, 20, 0}, {0, 27, 0}}, 1.1f, 1.1f, Red);
     }},
    {"100600009",
     [](Clay& c) {
         c.Lathe({0, 8, 0}, {{8, 0}, {9, 10}}, Blue, {.round = 1.2f});
         Band(c, 9, Gold, 0.9f);
         Band(c, 18, Gold, 0.9f);
         c.Ball({0, 13.5f, 9}, {3.2f, 3.2f, 4}, Cream, Marked);
     }},
    {"100600010",
     [](Clay& c) {
         Bun(c, Straw);
         // The last ball is a cut and takes a bite out of the upper right.
         c.Tube({{-5, 13, 5}, {-1, 11, 9}, {-3, 8, 11}}, 0.6f, 0.5f, Bark, Marked)
             .Ball({9, 12, 5}, {4, 4, 4}, Straw, {.cut = true});
     }},

    // ---- Food ----
    {"100800001",
     [](Clay& c) {
         Bun(c);
         c.Ball({0, 16, 2}, {2.2f, 2, 3}, Red, Marked);
     }},
    {"100800002",
     [](Clay& c) {
         c.Lathe({0, 1, 0}, {{0, 0}, {10, 0}, {12, 5}, {8, 11}, {2, 13}, {2, 15}, {0, 15}}, Cream,
                 {.glow = 0.15f, .round = 1.2f, .relief = [](Vec p) {
                      // Pleats on the upper part alone, above 6. There are 2.4 * 6.283 / 1.5,
                      // about ten, so the pattern closes almost exactly at the back; change 2.4
                      // and 1.5 together to keep that. The term with p.y twists the pleats as they
                      // rise, and 40 keeps fmod's argument positive.
                      return p.y > 6 && std::fmod(std::atan2(p.x, p.z) * 2.4f + 40 + p.y * 0.12f, 1.5f) < 0.35f ? -0.4f
                                                                                                                : 0.f;
                  }});
         Steam(c, 3);
     }},
    {"100800003",
     [](Clay& c) {
         c.Lathe({0, 1, 0}, {{0, 0}, {8, 0}, {13, 3}, {0, 3}}, Blue, {.shine = true, .round = 0.6f})
             .Ball({0, 5, 0}, {10.5f, 10, 10.5f}, Snow, Bright);
         const Colour bits[] = {Red, Orange, Green, Plum, Yellow};
         // 0.628 is a tenth of a full turn. With five colours for ten pieces each colour comes
         // twice, on opposite sides. At y 11 the heap has a radius of 8.4, so pieces at 7.5 sit
         // halfway in it.
         for (int i = 0; i < 10; ++i)
             c.Ball({7.5f * std::sin(i * 0.628f), 11, 7.5f * std::cos(i * 0.628f)}, {1.7f, 1.5f, 1.7f}, bits[i % 5]);
         c.Ball({0, 15, 0}, {2.8f, 2, 2.8f}, Red, Glossy);
     }},
    {"100800004",
     [](Clay& c) {
         c.Box({0, 4, 0}, {9, 3, 9}, Straw, {.round = 1})
             .Box({0, 9, 0}, {9, 1, 9}, Red, {.round = 0.5f})
             .Box({0, 13, 0}, {9, 2.5f, 9}, Yellow, {.glow = 0.15f, .round = 1});
         for (float x : {-4.f, 0.f, 4.f}) LeafOn(c, {x, 17.5f, 2}, 3, 0.9f, Orange);
         Sparkle(c, {10, 24, 0});
     }},

    // ---- Evolution ----
    {"100700001",
     [](Clay& c) {
         c.Tube({{4, 25, 0}, {-1, 11, 0}}, 1.8f, 2.2f, Gold, Glossy)
             .Ball({-3, 7, 0}, {6.5f, 6.5f, 6.5f}, Gold, Glossy)
             .Lathe({4, 26, 0}, {{2, 0}}, Red, {.round = 1, .turn = {Pi / 2, 0, 0}});
     }},
    {"100700002",
     [](Clay& c) {
         c.Tube({{4, 25, 0}, {-1, 11, 0}}, 1.8f, 2.2f, Teal)
             .Ball({-3, 7, 0}, {7, 7, 7}, Copper, {.shine = true, .relief = Rings(4)})
             .Ball({-7, 11, 2}, {4, 3, 5}, Teal, Marked)
             .Ball({1, 4, 6}, {3, 2.5f, 4}, Teal, Marked)
             .Lathe({4, 26, 0}, {{2, 0}}, Violet, {.round = 1, .turn = {Pi / 2, 0, 0}});
         Sparkle(c, {9, 10, 3});
     }},

    // ---- Books ----
    {"100900001",
     [](Clay& c) {
         Book(c, Orange);
         c.Box({0, 16, 3}, {5, 1, 2}, Cream, Marked)
             .Box({4, 12, 3}, {0.8f, 4, 2}, Cream, Marked)
             .Box({-4, 12, 3}, {0.8f, 4, 2}, Cream, Marked);
     }},
    {"100900002",
     [](Clay& c) {
         Book(c, Green);
         c.Ball({0, 14, 3}, {4.5f, 4.5f, 2}, Yellow, {.mark = true, .glow = 0.3f});
     }},
    {"100900003",
     [](Clay& c) {
         Book(c, Violet);
         c.Ball({0, 17, 3}, {2.5f, 2.5f, 2}, Straw, Marked)
             .Box({0, 12, 3}, {1, 5, 2}, Straw, Marked)
             .Box({0, 13, 3}, {4.5f, 1, 2}, Straw, Marked);
     }},
    {"100900004",
     [](Clay& c) {
         Book(c, Stone);
         // Bricks in two columns and three rows: i % 2 picks the column and i / 2 the row, at y
         // 10, 14 and 18. The middle row is shifted by 1, to -1.5 and 3.5, so that the joints
         // don't line up.
         for (int i = 0; i < 6; ++i)
             c.Box({(i % 2 ? 2.5f : -2.5f) + (i / 2 % 2) * 1.f, 10 + i / 2 * 4.f, 3}, {2, 1.4f, 2}, Terracotta, Marked);
     }},
    {"100900005",
     [](Clay& c) {
         Book(c, Red);
         c.Box({0, 13, 3}, {4.5f, 4, 2}, Cream, Marked)
             .Box({0, 13, 3}, {0.9f, 4, 2.5f}, Gold, Marked)
             .Box({0, 14, 3}, {4.5f, 0.9f, 2.5f}, Gold, Marked);
     }},
    {"100900006",
     [](Clay& c) {
         Book(c, Night);
         for (float y : {9.f, 13.f, 17.f}) c.Box({0, y, 3}, {5, 0.9f, 2}, Cream, Marked);
     }},

    // ---- Items that NPCs ask for ----
    {"100950001",
     [](Clay& c) {
         c.Sheet({-10, 2, 0}, {10, 2, 0}, {0, 24, 0}, 3, Rose)
             .Box({0, 19, 0}, {5, 4, 1}, Rose, {.round = 0.6f})
             .Box({0, 7, 2}, {4, 3, 1}, Cream, {.round = 0.5f})
             .Tube({{-5, 22, 0}, {0, 28, 0}, {5, 22, 0}}, 0.8f, 0.8f, Cream)
             .Tube({{6, 14, 0}, {13, 17, 0}}, 0.9f, 0.9f, Cream, {.twin = true});
     }},
    {"100950002",
     [](Clay& c) {
         // The stalks start on the side opposite to their heads and all cross at (0, 10), where
         // the red knot ties them.
         for (float x : {-5.f, -2.f, 2.f, 5.f}) {
             c.Tube({{-x * 0.8f, 0, 0}, {0, 10, 0}, {x, 18, 0}}, 0.8f, 0.8f, Straw);
             // x grows with the height, so the grains carry on the spread of the stalk: for x 5
             // they lie at 5, 5.9 and 6.8.
             for (float y : {17.f, 20.f, 23.f}) c.Ball({x * y / 17, y, 0}, {1.9f, 2.4f, 1.9f}, Gold);
         }
         c.Ball({0, 10, 1}, {3.5f, 2, 3}, Red).Ball({4, 11, 2}, {3, 2, 1.5f}, Red, {.twin = true});
     }},
    {"100950003",
     [](Clay& c) {
         c.Box({0, 12, 0}, {12, 8, 0.8f}, Paper, {.glow = 0.15f, .turn = {0, 0, 0.12f}})
             .Tube({{-11, 18, 1}, {0, 11, 1.5f}, {12, 21, 1}}, 0.6f, 0.6f, Wood, Marked)
             .Ball({0, 11, 1}, {3, 3, 1.5f}, Red, Glossy);
     }},
    {"100950004",
     [](Clay& c) {
         c.Tube({{4, 25, 0}, {-1, 11, 0}}, 1.8f, 2.2f, Iron)
             .Ball({-3, 7, 0}, {7, 7, 7}, Stone, {})
             .Tube({{-6, 12, 4}, {-3, 8, 7}, {-5, 3, 6}}, 0.7f, 0.7f, Dark, Marked)
             .Lathe({4, 26, 0}, {{2, 0}}, Iron, {.round = 1, .turn = {Pi / 2, 0, 0}});
     }},

    // ---- Packs ----
    {"101000001",
     [](Clay& c) {
         Sack(c, Lime, Red);
         c.Ball({0, 9, 10}, {3.5f, 3.5f, 4}, Cream, Marked);
     }},
    {"101000002",
     [](Clay& c) {
         c.Box({0, 9, 0}, {10, 7, 4}, Wood, {.round = 1.2f})
             .Box({0, 13, 2}, {10, 4, 3.6f}, Bark, {.round = 1})
             .Ball({0, 9, 6.5f}, {2, 2, 1.5f}, Gold, Glossy)
             .Tube({{-10, 14, 0}, {-7, 25, 0}, {7, 25, 0}, {10, 14, 0}}, 1.1f, 1.1f, Bark);
     }},
    {"101000003",
     [](Clay& c) {
         // The iron straps are slightly deeper than the chest, 8 against 7, so they stand out from
         // its front.
         c.Box({0, 7, 0}, {11, 6, 7}, Wood, {.round = 0.8f, .relief = Rings(4)})
             .Box({0, 15, 0}, {11, 2, 7}, Bark, {.round = 1})
             .Box({8, 8, 0}, {1.2f, 8, 8}, Iron, {.twin = true})
             .Box({0, 13, 8}, {2, 2.5f, 0.8f}, Gold, Glossy);
     }},
    {"101000004",
     [](Clay& c) {
         c.Lathe({0, 1, 0}, {{0, 0}, {9, 0}, {12, 6}, {9, 14}, {5, 17}, {7, 22}, {0, 22}}, Bark, {.round = 1});
         // The band lies at the narrowest part, 1 + 17 = 18. The profile and this height have to
         // stay in step.
         Band(c, 18, Rose, 1);
     }},
    {"101210001",
     [](Clay& c) {
         c.Lathe({0, 1, 0}, {{0, 0}, {8, 0}, {11, 9}, {9.5f, 9}, {0, 7}}, Wood, {.round = 0.8f, .relief = Rings(2)})
             .Tube({{-10, 9, 0}, {-8, 22, 0}, {8, 22, 0}, {10, 9, 0}}, 1.2f, 1.2f, Bark)
             .Ball({-3, 11, 2}, {4, 4, 4}, Red)
             .Ball({4, 11, 0}, {4, 4, 4}, Orange);
         LeafOn(c, {0, 15, 3}, 3, 0.4f);
     }},
    {"101210002",
     [](Clay& c) {
         Sack(c, Violet, Yellow);
         c.Ball({-3, 10, 10}, {2.5f, 2.5f, 3}, Teal, Marked).Ball({4, 6, 10}, {2, 2, 3}, Orange, Marked);
     }},
    {"101210003",
     [](Clay& c) {
         c.Box({0, 5, 0}, {10, 4, 8}, Red, {.round = 1})
             .Box({0, 13, 0}, {10, 3.4f, 8}, Cream, {.round = 1})
             .Box({0, 18, 0}, {10.5f, 1.4f, 8.5f}, Red, {.round = 0.8f})
             .Tube({{-11, 4, 0}, {-11, 24, 0}, {11, 24, 0}, {11, 4, 0}}, 1, 1, Bark);
     }},

    // ---- Patches ----
    {"101300001",
     [](Clay& c) {
         Patch(c, Red, false);
         c.Ball({0, 11, 3}, {5, 5, 1}, Orange, Bright).Ball({0, 17, 3}, {2.4f, 4, 1}, Yellow, Bright);
     }},
    {"101300002",
     [](Clay& c) {
         Patch(c, Red, true);
         c.Ball({0, 13, 3}, {6.5f, 6.5f, 1}, Rose);
         for (float y : {10.f, 13.f, 16.f}) c.Ball({2.6f, y, 4}, {1.4f, 1.4f, 1}, Cream, {.twin = true, .glow = 0.3f});
     }},
    {"101300011",
     [](Clay& c) {
         Patch(c, Blue, false);
         // A wave in five points that rise and fall by 2. The three lines are 5 apart and keep
         // within the cloth, which ends at x 11.
         for (float y : {8.f, 13.f, 18.f})
             c.Tube({{-8, y, 3}, {-4, y + 2, 3}, {0, y, 3}, {4, y + 2, 3}, {8, y, 3}}, 1, 1, Snow, Bright);
     }},
    {"101300012",
     [](Clay& c) {
         Patch(c, Night, true);
         c.Ball({0, 15, 3}, {4.5f, 4.5f, 1}, Snow).Ball({4.5f, 11, 3}, {4, 3.4f, 1}, Snow, {.twin = true});
     }},
    {"101300021",
     [](Clay& c) {
         Patch(c, Yellow, false);
         c.Tube({{0, 4, 3}, {0, 21, 3}}, 0.9f, 0.9f, Bark);
         for (float y : {10.f, 14.f, 18.f})
             c.Ball({3, y, 3}, {3, 1.5f, 1}, Orange, {.twin = true, .turn = {0, 0, 0.7f}});
     }},
    {"101300022",
     [](Clay& c) {
         Patch(c, Orange, true);
         c.Ball({0, 13, 3}, {5, 5, 1}, Yellow, Bright);
         for (float a = 0; a < 6.2f; a += 0.785f)
             c.Ball({std::cos(a) * 8, 13 + std::sin(a) * 8, 3}, {1.3f, 1.3f, 1}, Yellow, Bright);
     }},
    {"101300003",
     [](Clay& c) {  // peppers
         Patch(c, Red, false);
         for (float x : {-4.f, 3.f})
             c.Tube({{x, 19, 3}, {x + 1, 12, 3}, {x + 4, 7, 3}}, 2.4f, 0.6f, Yellow, Bright)
                 .Tube({{x, 19, 3}, {x - 1, 22, 3}}, 0.8f, 0.8f, Teal);
     }},
    {"101300004",
     [](Clay& c) {  // a lantern
         Patch(c, Red, false);
         c.Ball({0, 13, 3}, {6, 5.4f, 1}, Yellow, Bright)
             .Box({0, 19, 3}, {3, 1, 1}, Bark)
             .Box({0, 7, 3}, {3, 1, 1}, Bark)
             .Tube({{0, 6, 3}, {0, 3, 3}}, 1, 0.6f, Cream, Bright);
     }},
    {"101300005",
     [](Clay& c) {  // cut out of paper
         Patch(c, Red, false);
         // Six petals, since 1.047 is a sixth of a turn. Turning each one by its own angle makes
         // its long side point away from the centre.
         for (float a = 0; a < 6.2f; a += 1.047f)
             c.Ball({std::cos(a) * 6, 13 + std::sin(a) * 6, 3}, {3.6f, 1.6f, 1}, Cream,
                    {.glow = 0.3f, .turn = {0, 0, a}});
     }},
    {"101300006",
     [](Clay& c) {  // a phoenix flower
         Patch(c, Rose, true);
         // Five petals, a fifth of a turn apart. The start at 0.3 turns the flower a little, so
         // the limit is 6.5 here: the last petal is at 5.33, and the next would be at 6.58.
         for (float a = 0.3f; a < 6.5f; a += 1.2566f)
             c.Ball({std::cos(a) * 5, 13 + std::sin(a) * 5, 3}, {4, 3, 1}, Yellow, {.glow = 0.3f, .turn = {0, 0, a}});
         c.Ball({0, 13, 4}, {2.4f, 2.4f, 1}, Red);
     }},
    {"101300013",
     [](Clay& c) {  // rain
         Patch(c, Blue, false);
         // Upper ends are thinner than lower ones (0.5 against 1.6), which gives drops. y is the
         // height of the lower end.
         for (auto [x, y] : {std::pair(-6.f, 17.f), {0.f, 12.f}, {6.f, 18.f}, {-5.f, 7.f}, {6.f, 8.f}})
             c.Tube({{x, y + 3, 3}, {x, y, 3}}, 0.5f, 1.6f, Snow, Bright);
     }},
    {"101300014",
     [](Clay& c) {  // a paper boat
         Patch(c, Blue, false);
         c.Sheet({-9, 13, 3}, {9, 13, 3}, {0, 6, 3}, 1, Snow, Bright)
             .Sheet({-4, 14, 3}, {4, 14, 3}, {0, 21, 3}, 1, Cream, Bright);
     }},
    {"101300015",
     [](Clay& c) {  // blue on white
         Patch(c, Snow, false);
         c.Lathe({0, 13, 2.6f}, {{1, 0}}, Blue, {.round = 1.4f});
         for (float a = 0; a < 6.2f; a += 0.785f)
             c.Ball({std::cos(a) * 7, 13 + std::sin(a) * 7, 3}, {2.2f, 1.4f, 1}, Blue, {.turn = {0, 0, a}});
     }},
    {"101300016",
     [](Clay& c) {  // all the stars that would fit
         Patch(c, Night, true);
         // Place and radius of each star. The depth stays 1 whatever the radius, so all of them
         // are equally flat.
         for (auto [x, y, r] : {std::tuple(-6.f, 18.f, 1.8f),
                                {1.f, 14.f, 2.6f},
                                {7.f, 19.f, 1.4f},
                                {-4.f, 8.f, 1.4f},
                                {6.f, 8.f, 2.f},
                                {-8.f, 12.f, 1.f}})
             c.Ball({x, y, 3}, {r, r, 1}, Yellow, Bright);
     }},
    {"101300023",
     [](Clay& c) {  // beans
         Patch(c, Yellow, false);
         // The third value is the turn in radians, different for each bean so that they look
         // scattered.
         for (auto [x, y, turn] :
              {std::tuple(-5.f, 16.f, 0.6f), {4.f, 18.f, -0.4f}, {0.f, 10.f, 0.2f}, {7.f, 9.f, 1.f}})
             c.Ball({x, y, 3}, {3, 2, 1}, Teal, {.turn = {0, 0, turn}});
     }},
    {"101300024",
     [](Clay& c) {  // a bell
         Patch(c, Yellow, false);
         c.Ball({0, 14, 3}, {5, 6, 1}, Orange, Bright)
             .Box({0, 9, 3}, {7, 1.4f, 1}, Orange, Bright)
             .Ball({0, 6.4f, 3}, {1.6f, 1.6f, 1}, Bark);
     }},
    {"101300025",
     [](Clay& c) {  // cassia
         Patch(c, Yellow, false);
         c.Tube({{-8, 6, 3}, {0, 12, 3}, {7, 20, 3}}, 0.9f, 0.7f, Bark);
         for (auto [x, y] : {std::pair(-5.f, 11.f), {0.f, 16.f}, {4.f, 11.f}, {8.f, 16.f}})
             c.Ball({x, y, 3}, {2, 2, 1}, Cream, {.glow = 0.4f}).Ball({x, y, 4}, {0.8f, 0.8f, 1}, Orange);
     }},
    {"101300026",
     [](Clay& c) {  // the great bell
         Patch(c, Orange, true);
         // Wider and taller than the bell of 101300024, 8 against 6 in half height, and it has a
         // knob on top where the other has a clapper below.
         c.Ball({0, 14, 3}, {7, 8, 1}, Yellow, Bright)
             .Box({0, 7, 3}, {9, 1.6f, 1}, Yellow, Bright)
             .Ball({0, 22, 3}, {2, 1.6f, 1}, Cream, Bright);
         for (float y : {12.f, 17.f}) c.Box({0, y, 4}, {6, 0.5f, 1}, Orange);
     }},
    {"101300100",
     [](Clay& c) {
         c.Ball({0, 12, 0}, {11, 11, 11}, Rose, {.relief = Weave(3)})
             .Tube({{9, 4, 4}, {14, 2, 6}, {17, 5, 4}}, 0.8f, 0.6f, Sky);
         Band(c, 16, Yellow, 1);
         Band(c, 9, Teal, 1);
     }},

    // ---- Stones for creatures ----
    {"101200001", [](Clay& c) { Pebble(c, Red); }},
    {"101200002", [](Clay& c) { Pebble(c, Teal); }},
    {"101200003", [](Clay& c) { Pebble(c, Yellow); }},
    {"101200011", [](Clay& c) { CutStone(c, Red); }},
    {"101200012", [](Clay& c) { CutStone(c, Teal); }},
    {"101200013", [](Clay& c) { CutStone(c, Yellow); }},
    {"101200021",
     [](Clay& c) {
         c.Ball({0, 12, 0}, {12, 12, 11}, Violet, Glossy)
             .Ball({-4, 14, 10}, {2, 2.4f, 1.5f}, Snow, Bright)
             .Ball({4, 14, 10}, {2, 2.4f, 1.5f}, Snow, Bright);
         Sparkle(c, {10, 23, 6});
     }},
};

// The parameter has the name of the object itself and hides it, so the calls inside go to the set
// that is passed in.
Set set("Items", [](Set& set) {
    for (const Item& item : items) {
        // A fresh Clay for each item, since recipes add to what is there and would otherwise pile
        // up.
        Clay clay;
        item.shape(clay);
        // Each width is drawn anew from the shapes instead of being shrunk from the largest
        // picture.
        set.AddSizes("Items", item.name, {32, 28, 24, 20}, [=](int width) {
            // The lambda keeps its own copy of the clay, as the loop's one is gone after this
            // pass. The scale follows the width, 1.1 at 32 and about 0.69 at 20, so the item takes
            // the same share of every size.
            return clay.Draw(
                clay.Filling({.turn = 0.4f, .tilt = 0.4f, .scale = 1.1f * float(width) / 32, .size = width}));
        });
        // The prefix has to be kept for new bells, or this picture is missing. It has a single
        // size, less turn, no tilt and a scale of 0.75, where the item picture of the same width
        // has 0.825, so the bell has more room around it.
        if (std::string(item.name).starts_with("100200"))  // the bells also ring in battles
            set.AddTo("Effects", std::string("bell_") + item.name,
                      [=] { return clay.Draw(clay.Filling({.turn = 0.2f, .scale = 0.75f, .size = 24})); });
        // This prefix fits the four items from 100950001 on. It can't match together with the one
        // above, as they differ in the fourth digit. AddFound is given the shape itself, not a
        // finished drawing.
        if (std::string(item.name).starts_with("10095")) AddFound(set, item.name, clay);
    }
});

}  // namespace
