// Food for awakening creatures, one dish per element, and the stones from which they learn abilities. As large as other
// items.
#include "Crafts.h"
#include "Elements.h"
#include "Sets.h"

namespace {

// Builds item pictures from small Clay shapes and files them in the Items set under numeric names.
// The function given to the Set calls Add for each item; Add runs the shape function at once on a
// new Clay, then registers a lambda that draws it. Dishes take their colour from the Elements
// table, so this count must not exceed that table's length.
constexpr int ELEMENTS = 18;

// The remainder by 3 picks the tableware, so neighbouring elements differ and 18 elements give six
// of each kind.
void Dish(Clay& c, int element) {
    const Colour food = Hex(Elements[element].rgb);
    const Finish warm{.glow = 0.15f};
    switch (element % 3) {
        case 0:  // in a bowl
            // The flat ball, 30 wide, reaches far past the bowl's radius of 12, so its colour runs
            // as a band around the outside.
            c.Lathe({0, 2, 0}, {{0, 0}, {5, 0}, {11, 7}, {12, 12}, {0, 12}}, Snow, {.round = 0.8f})
                .Ball({0, 15, 0}, {10.5f, 2.4f, 10.5f}, food, warm)
                .Ball({0, 9, 0}, {30, 0.8f, 30}, food, {.mark = true, .glow = 0.1f});
            break;
        case 1:  // three on a plate
            c.Lathe({0, 1, 0}, {{0, 0}, {9, 0}, {14, 3}, {0, 3}}, Snow, {.round = 0.6f})
                .Ball({6, 8, 0}, {5.5f, 5, 5.5f}, food, {.twin = true, .glow = 0.15f})
                .Ball({0, 15, 0}, {5.5f, 5, 5.5f}, food, warm);
            break;
        default:  // in a steamer
            c.Lathe({0, 2, 0}, {{0, 0}, {12, 0}, {12, 9}, {0, 9}}, Wood, {.round = 0.8f, .relief = Rings(4)})
                .Ball({0, 12, 0}, {9.5f, 6, 9.5f}, food, warm);
    }
    // Steam for all three dishes. It starts at 19, close to their tops at 17.4, 20 and 18.
    c.Tube({{0, 19, 0}, {2, 22, 0}, {-1, 25, 0}, {1, 29, 0}}, 0.9f, 0.6f, Snow, {.glow = 0.3f});
}

void Pebble(Clay& c, Colour colour, Colour mark) {
    // The ring would lie flat, so a quarter turn about x makes it face the front.
    c.Ball({0, 10, 0}, {12, 10, 9}, colour, {.shine = true})
        .Lathe({0, 10, 8}, {{4, 0}}, mark, {.mark = true, .round = 1.2f, .turn = {Pi / 2, 0, 0}})
        .Ball({-5, 14, 6}, {2.4f, 1.2f, 2}, Snow, {.mark = true});
}
void AbilityStone(Clay& c, Colour colour, const std::vector<std::string>& sign) {
    c.Ball({0, 10, 0}, {12, 10, 9}, colour, {.shine = true}).Mouth({3, 12, 9}, sign, Rgb(0xFFE88C));
}
void Rubble(Clay& c, Colour colour, float size) {
    // Only widths follow size; the height stays 17.
    c.Lathe({0, 1, 0}, {{0, 0}, {size, 2}, {size * 1.1f, 8}, {size * 0.6f, 15}, {0, 17}}, colour,
            {.round = 0.6f, .sides = 5})
        .Lathe({size * 0.8f, 0, 4}, {{0, 0}, {5, 1}, {4, 6}, {0, 8}}, colour, {.round = 0.5f, .sides = 5});
}

void Add(Set& set, const std::string& name, const std::function<void(Clay&)>& shape) {
    // The lambda below copies the finished clay, so it can still draw after this function has
    // returned.
    Clay clay;
    shape(clay);
    set.AddTo("Items", name, [=] {
        return clay.Draw(clay.Filling({.turn = 0.4f, .tilt = 0.4f, .scale = 1.1f, .size = 32})).Scaled(2);
    });
}

Set set("Waking", [](Set& set) {
    // Element 0 becomes 100410010 and element 17 becomes 100410180.
    for (int element = 0; element < ELEMENTS; ++element)
        Add(set, std::to_string(100410000 + (element + 1) * 10), [=](Clay& c) { Dish(c, element); });
    const Colour red = Hex(0xD8604C), violet = Hex(0x9468C8), teal = Hex(0x40A8A0), gold = Hex(0xFFD850);
    Add(set, "100420001", [=](Clay& c) {
        AbilityStone(c, red, {"mm   mm", " mm mm ", "  mmm  ", "  mmm  ", " mm mm ", "mm   mm"});
    });
    Add(set, "100420002", [=](Clay& c) {
        AbilityStone(c, violet, {"   m   ", "  mmm  ", "mmmmmmm", " mmmmm ", " mm mm ", " m   m "});
    });
    Add(set, "100420003", [=](Clay& c) {
        AbilityStone(c, teal, {"mmmmmmm", "mmmmmmm", "mmmmmmm", "mmmmmmm", " mmmmm ", "  mmm  ", "   m   "});
    });
    Add(set, "100430001", [=](Clay& c) { Rubble(c, Hex(0xA89888), 9); });
    Add(set, "100430002", [=](Clay& c) { Rubble(c, Hex(0x7894A8), 10); });
    Add(set, "100430003", [=](Clay& c) { Rubble(c, Hex(0xA07858), 11); });
    Add(set, "100440001", [=](Clay& c) { Pebble(c, Snow, violet); });
    Add(set, "100450001", [=](Clay& c) {
        // The red ball spans y 0 to 6 and the gold body starts at 4, so the ball peeps out below.
        c.Lathe({0, 4, 0}, {{10, 0}, {8, 6}, {6, 13}, {0, 17}}, gold, {.shine = true, .round = 1})
            .Ball({0, 3, 0}, {3, 3, 3}, red);
    });
});

}  // namespace
