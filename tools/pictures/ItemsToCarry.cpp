// Items that creatures carry into battle.
#include "Crafts.h"
#include "Sets.h"

namespace {

// Builds the carried items the same way as ItemsForCreatures.cpp: a table of names and shaping
// functions, then a Set that shapes each and registers its drawing. The unnamed namespace keeps
// this palette, table and Set apart from those of the other file, so Rose can differ between the
// two.
const Colour Bark = Hex(0x86583C), Leaf = Hex(0x58A858), Rose = Hex(0xE85C6C), Gold = Hex(0xF4B838),
             Bamboo = Hex(0xA8C860), Milk = Hex(0xFFF4D8), Steel = Hex(0xB8C4D0), Blue = Hex(0x4C88DC),
             Hemp = Hex(0xD8B070);

struct Item {
    const char* name;
    void (*shape)(Clay&);
};
const Item items[] = {
    {"100600011",
     [](Clay& c) {
         // A quarter turn stands the ring upright around {0, 12, 0}, the same centre the spikes
         // below use.
         c.Lathe({0, 12, 0}, {{9, 0}}, Bark, {.round = 2, .turn = {Pi / 2, 0, 0}});
         // Nine steps of 0.7 radians reach 5.6, leaving about 0.68 to close the circle, so the
         // spacing looks even. Sine for x and cosine for y put the first spike on top; spikes 0, 3
         // and 6 are Leaf.
         for (int i = 0; i < 9; ++i) {
             const float a = float(i) * 0.7f, x = std::sin(a), y = std::cos(a);
             c.Tube({{x * 10, 12 + y * 10, 0}, {x * 15, 12 + y * 15, 1}}, 1.6f, 0.3f, i % 3 ? Bark : Leaf);
         }
         c.Ball({5, 4, 3}, {2.4f, 2.4f, 2.4f}, Rose);
     }},
    {"100600012",
     [](Clay& c) {
         // The straw starts inside the cup at y 8 and passes through the top; the leaf's centre
         // lies on its line, near x 1 at y 17.5.
         c.Lathe({0, 0, 0}, {{0, 0}, {7, 0}, {8, 12}, {0, 12}}, Milk, {.shine = true, .round = 1})
             .Ball({0, 13, 0}, {7, 1.5f, 7}, Rose)
             .Tube({{-2, 8, 0}, {3, 24, 0}, {10, 28, 0}}, 1.7f, 1.7f, Bamboo)
             .Ball({1, 17.5f, 0}, {2.4f, 0.9f, 2.4f}, Leaf);
     }},
    {"100600013",
     [](Clay& c) {
         c.Lathe({0, 0, 0}, {{0, 0}, {7, 0}, {7.5f, 18}, {5, 21}, {0, 21}}, Blue, {.shine = true, .round = 1})
             .Lathe({0, 22, 0}, {{0, 0}, {5, 0}, {4, 5}, {0, 5}}, Steel, {.shine = true, .round = 0.8f})
             .Lathe({0, 6, 0}, {{7.6f, 0}}, Milk, {.round = 1.2f})
             .Tube({{8, 17, 0}, {13, 15, 0}, {13, 8, 0}, {8, 6, 0}}, 1.3f, 1.3f, Steel);
     }},
    {"100600014",
     [](Clay& c) {
         // The cord begins at the ring's centre, {10, 25, 0}, so that it looks threaded, then
         // moves to z 2 and 3 to pass in front of the shaft.
         c.Tube({{-11, 2, 0}, {9, 24, 0}}, 0.8f, 1.7f, Steel, {.shine = true})
             .Lathe({10, 25, 0}, {{2.2f, 0}}, Steel, {.round = 0.9f, .turn = {Pi / 2, 0, 0}})
             .Tube({{10, 25, 0}, {14, 17, 2}, {6, 11, 3}, {10, 4, 2}, {2, 1, 2}}, 1.3f, 1.3f, Hemp);
     }},
    {"100600015",
     [](Clay& c) {
         c.Tube({{0, 0, 0}, {0, 12, 0}}, 1.5f, 1.5f, Bark)
             .Lathe({0, 19, -3}, {{0, 0}, {8, 0}, {8, 6}, {0, 6}}, Rose, {.round = 1, .turn = {Pi / 2, 0, 0}})
             .Ball({0, 19, 4}, {6.4f, 6.4f, 2}, Milk, {.mark = true});
         // Cord and bead are written for one side only and both set twin, so keep the flag alike
         // on both. The bead's top, 13 + 2.6, overlaps the cord's end at y 15.
         c.Tube({{9, 20, 0}, {14, 15, 1}}, 0.6f, 0.6f, Hemp, {.twin = true})
             .Ball({14, 13, 1}, {2.6f, 2.6f, 2.6f}, Gold, {.twin = true, .shine = true});
     }},
};

Set set("ItemsToCarry", [](Set& set) {
    for (const Item& item : items) {
        Clay clay;
        item.shape(clay);
        // Capture by value matters: the clay is local to this pass of the loop.
        set.AddTo("Items", item.name, [=] {
            return clay.Draw(clay.Filling({.turn = 0.4f, .tilt = 0.4f, .scale = 1.1f, .size = 32})).Scaled(2);
        });
    }
});

}  // namespace
