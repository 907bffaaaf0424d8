// Creatures of the families 15 and 16: dumplings.
#include "Crafts.h"
#include "Creatures.h"

namespace {

const Colour Dough = Hex(0xFFF2E0), Sesame = Hex(0x5A4650), Syrup = Hex(0xF0A040), Leaf = Hex(0x6CB868);

// One call makes both feet through `twin`. They reach from y -0.5 to 6.5, so both creatures stand
// at the same height.
void DoughFeet(Clay& c, Colour dough) { c.Ball({8, 3, 4}, {5, 3.5f, 6}, dough, {.twin = true, .swing = 1}); }
void SesameBall(Clay& c) {
    DoughFeet(c, Dough);
    c.Ball({0, 20, 0}, {18, 16, 16}, Dough, {.glow = 0.1f}).Ball({15, 17, 4}, {4, 5, 4}, Dough, {.twin = true});
    // The seeds are marks set close to the surface of the body. For {2, 35, 7} the squares of
    // 2/18, 15/16 and 7/16 add up to about 1.08, where 1 is the surface. The positions are fixed
    // numbers, so a new body size needs new seeds.
    for (Vec at : {Vec{-8, 33, 8},
                   {2, 35, 7},
                   {9, 31, 9},
                   {-14, 26, 8},
                   {14, 24, 9},
                   {-4, 36, -2},
                   {6, 35, -6},
                   {-9, 25, -13},
                   {3, 27, -15},
                   {11, 20, -13},
                   {-5, 14, -15},
                   {-14, 17, -9}})
        c.Ball(at, {1.8f, 1.8f, 4}, Sesame, {.mark = true});
    c.Tube({{1, 12, -13}, {2, 13, -20}, {6, 18, -20}}, 4, 2, Dough, {.glow = 0.1f});
    c.Eyes({6, 21, 14}).Mouth({0, 16, 16}).Cheeks({11, 17, 13});
}
void SugarHeart(Clay& c) {
    DoughFeet(c, Syrup);
    c.Ball({0, 19, 0}, {18, 15, 16}, Syrup, {.glow = 0.25f, .shine = true})
        .Lathe({0, 22, 0}, {{17, 0}, {14, 9}, {5, 15}, {0, 17}}, Dough, {.round = 1.6f, .relief = Staves(9)})
        .Ball({3, 41, 0}, {6, 2.4f, 3}, Leaf, {.turn = {0, 0, 0.4f}})
        .Ball({0, 39, 0}, {2.6f, 3, 2.6f}, Syrup, {.glow = 0.4f});
    c.Eyes({6, 18, 15}).Mouth({0, 13, 17}).Cheeks({11, 14, 14});
}

// The unnamed namespace lets each of these files have its own `creatures` and its own colours,
// such as a different Leaf.
const Creatures creatures{
    {"VNP_Monster_1151_00", SesameBall},
    {"VNP_Monster_1161_00", SugarHeart},
};

}  // namespace
