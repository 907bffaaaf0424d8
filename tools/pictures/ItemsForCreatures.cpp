// What creatures wear, piece by piece, and the cloth for it: items like those of Items.cpp.
#include "Crafts.h"
#include "Sets.h"

namespace {

// Shapes small clay models from boxes, balls, tubes and lathed profiles, and registers a drawing
// of each under its name. Two tables pair a name with a function that adds the parts to a Clay.
// The Set at the end walks both, giving each entry a new Clay and passing AddTo a closure that
// draws it. Colours and tables stand above the Set because objects in one source file are
// initialised in the order they are written.
const Colour Bark = Hex(0x86583C), Rose = Hex(0xF27A9C), Orange = Hex(0xF49038), Yellow = Hex(0xFFD850),
             Green = Hex(0x58B858), Sky = Hex(0x88C8F0), Blue = Hex(0x4C88DC), Violet = Hex(0x9A78D8);

// The shape is a plain function pointer, so the lambdas in the tables can't capture; they use only
// literals and constants from namespace scope.
struct Item {
    const char* name;
    void (*shape)(Clay&);
};
const Item items[] = {
    {"100700003",  // cloth
     [](Clay& c) {
         // Centres rise by 4 each time, and the middle turn changes sign from slab to slab, so the
         // pile looks loosely folded.
         c.Box({-3, 6, 0}, {10, 1.6f, 8}, Sky, {.round = 1.2f, .turn = {0, 0.3f, 0.08f}})
             .Box({2, 10, 0}, {9, 1.6f, 7}, Rose, {.round = 1.2f, .turn = {0, -0.3f, -0.1f}})
             .Box({-1, 14, 0}, {8, 1.6f, 7}, Cream, {.round = 1.2f, .turn = {0, 0.5f, 0.05f}})
             .Tube({{7, 13, 4}, {12, 8, 5}, {10, 3, 6}, {14, 1, 7}}, 0.8f, 0.6f, Red);
     }},
    {"100610001",  // flail
     [](Clay& c) {
         // The parts hang together by shared points: the handle ends at {4, 21, 0}, where the iron
         // link starts. Move one and the other must follow.
         c.Tube({{-12, 1, 0}, {4, 21, 0}}, 1.8f, 1.6f, Wood, {.relief = Rings(5)})
             .Tube({{4, 21, 0}, {8, 24, 0}, {11, 21, 0}}, 0.9f, 0.9f, Iron)
             .Tube({{11, 20, 0}, {14, 6, 0}}, 2.8f, 3.2f, Bark)
             .Ball({-10, 3.5f, 0}, {2.6f, 2.6f, 2.6f}, Red);
     }},
    {"100610002",  // hat of reed
     [](Clay& c) {
         // Profile points are radius, then height above the given base. The last radius, 0, closes
         // the crown on the axis.
         c.Lathe({0, 5, 0}, {{15, 0}, {15, 1}, {4, 9}, {0, 11}}, Straw,
                 {.glow = 0.1f, .round = 0.8f, .relief = Rings(3)})
             .Lathe({0, 9, 0}, {{9.4f, 0}}, Green, {.round = 1})
             .Tube({{-9, 5, 4}, {-4, -2, 6}, {4, -2, 6}, {9, 5, 4}}, 0.7f, 0.7f, Red);
     }},
    {"100610003",  // vest of many patches
     [](Clay& c) {
         // The body starts at y 1 and is 21 high, so the cream neck ring at y 22 sits on its top
         // edge.
         c.Lathe({0, 1, 0}, {{0, 0}, {9, 0}, {10, 12}, {8.5f, 18}, {4.5f, 21}, {0, 21}}, Orange, {.round = 0.8f})
             .Lathe({0, 22, 0}, {{4.8f, 0}}, Cream, {.round = 1.5f})
             .Ball({0, 22.5f, 0}, {3.4f, 1.4f, 3.4f}, Bark)
             .Tube({{-9.5f, 11, 0}, {-10, 18, 0}}, 3, 3.4f, Cream)
             .Tube({{9.5f, 11, 0}, {10, 18, 0}}, 3, 3.4f, Cream)
             .Box({0, 10, 10}, {0.7f, 10, 4}, Bark, {.mark = true})
             .Box({-5, 5, 8}, {2.6f, 2.6f, 4}, Sky, {.mark = true})
             .Box({4.5f, 11, 8}, {2.6f, 2.6f, 4}, Green, {.mark = true})
             .Box({-4.5f, 13, 8}, {2.2f, 2.2f, 4}, Yellow, {.mark = true})
             .Box({5, 4, 8}, {2.4f, 2.2f, 4}, Violet, {.mark = true});
     }},
    {"100610004",  // puttees
     [](Clay& c) {
         // The slant x * 0.4 sets one leg at z -2.4 and the other at 2.4, so they don't stand in
         // one line. The loose ends use x + 4, not a mirrored offset, and fall on the same side of
         // both.
         for (float x : {-6.f, 6.f})
             c.Lathe({x, 1, x * 0.4f}, {{0, 0}, {4, 0}, {5, 18}, {0, 18}}, Cream, {.round = 1, .relief = Rings(3.5f)})
                 .Lathe({x, 17, x * 0.4f}, {{5, 0}}, Blue, {.round = 1.2f})
                 .Tube({{x + 4, 16, x * 0.4f + 3}, {x + 6, 10, x * 0.4f + 4}}, 0.9f, 0.7f, Blue);
     }},
    {"100610005",  // cloth shoes
     [](Clay& c) {
         // Here x is the heel and the toe is at x + 7, so the pair spans -7 to 0 and 5 to 12
         // between tube ends.
         for (float x : {-7.f, 5.f})
             c.Tube({{x, 6, x * 0.6f}, {x + 7, 4, x * 0.6f}}, 4.4f, 3.8f, Blue)
                 .Ball({x - 0.5f, 9, x * 0.6f}, {3.4f, 1.6f, 3}, Cream, {.mark = true})
                 .Ball({x + 7, 7, x * 0.6f}, {1.4f, 1.4f, 1.4f}, Red)
                 .Box({x + 3, 0.8f, x * 0.6f}, {7.4f, 1, 4.4f}, Cream, {.round = 0.5f});
     }},
    {"100610006",  // collar with a bell
     [](Clay& c) {
         // Neither profile point has radius 0, which leaves the band open in the middle. The
         // bell's z equals the radius, 11, to hang at the front.
         c.Lathe({0, 13, 0}, {{11, 0}, {11, 4}}, Red, {.round = 1.6f, .turn = {0.3f, 0, 0}})
             .Ball({0, 7, 11}, {4.6f, 4.6f, 4.6f}, Gold, {.shine = true})
             .Box({0, 5.5f, 14}, {3, 0.7f, 3}, Bark, {.mark = true})
             .Ball({-7, 13, 9}, {1.5f, 1.5f, 1.5f}, Cream)
             .Ball({7, 13, 9}, {1.5f, 1.5f, 1.5f}, Cream);
     }},
};

// Over places in a slot: what can be made, where a fruit goes, where something to carry goes.
const Colour Faint = Hex(0xC8A070);
const Item marks[] = {{"needle",
                       [](Clay& c) {
                           c.Tube({{-9, 0, 0}, {8, 20, 0}}, 0.8f, 1.6f, Snow, {.glow = 0.4f})
                               .Tube({{8, 19, 0}, {13, 15, 0}, {6, 8, 0}, {12, 2, 0}}, 1.1f, 1.1f, Red, {.glow = 0.2f});
                       }},
                      {"place_fruit",
                       [](Clay& c) {
                           c.Ball({0, 8, 0}, {8, 8, 8}, Faint, {.glow = 0.2f})
                               .Tube({{0, 15, 0}, {1, 20, 0}}, 1.2f, 1, Faint)
                               .Ball({5, 19, 0}, {4.5f, 2, 2}, Faint, {.glow = 0.2f});
                       }},
                      {"place_carried", [](Clay& c) {
                           c.Lathe({0, 0, 0}, {{0, 0}, {8, 0}, {10, 5}, {7, 12}, {4, 14}, {6, 18}, {0, 18}}, Faint,
                                   {.glow = 0.2f, .round = 1});
                       }}};

// The parameter hides the global of the same name, so the body works on the Set it is handed.
Set set("ItemsForCreatures", [](Set& set) {
    for (const Item& mark : marks) {
        Clay clay;
        mark.shape(clay);
        // The closure takes its own copy of the clay, since the local one ends with this pass of
        // the loop. No turn or tilt is given here, unlike for the items below.
        set.AddTo("Common", mark.name, [=] { return clay.Draw(clay.Filling({.scale = 1.1f, .size = 20})).Scaled(2); });
    }
    for (const Item& item : items) {
        Clay clay;
        item.shape(clay);
        set.AddTo("Items", item.name, [=] {
            return clay.Draw(clay.Filling({.turn = 0.4f, .tilt = 0.4f, .scale = 1.1f, .size = 32})).Scaled(2);
        });
    }
});

}  // namespace
