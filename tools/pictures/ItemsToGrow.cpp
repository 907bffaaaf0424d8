// Items that make creatures grow: sacks of training rice, and set dew.
#include "Crafts.h"
#include "Sets.h"

namespace {

// Registers five items: three drops that differ in colour alone, and a small and a large sack.
// Both loops build a local Clay and hand it to Add, so the view and the size are the same for all
// five.
struct Drop {
    const char* name;
    Colour outside, inside;
};
const Drop drops[] = {{"1040000101", Hex(0xF08A6C), Hex(0xFFD0A0)},
                      {"1040000201", Hex(0x5468B8), Hex(0xB8CCF8)},
                      {"1040000301", Hex(0x58A860), Hex(0xD0F0A8)}};

// The parameter is a reference, but [=] copies the Clay behind it, so the caller's local one may
// end before the picture is drawn.
void Add(Set& set, const char* name, const Clay& clay) {
    set.AddTo("Items", name, [=] {
        return clay.Draw(clay.Filling({.turn = 0.4f, .tilt = 0.4f, .scale = 1.1f, .size = 32})).Scaled(2);
    });
}

Set set("ItemsToGrow", [](Set& set) {
    for (const Drop& drop : drops) {
        Clay clay;
        clay.Lathe({0, 1, 0}, {{0, 0}, {8, 2}, {10, 8}, {6, 16}, {0, 25}}, drop.outside, {.shine = true, .round = 1})
            .Ball({-3, 9, 7}, {3, 4, 3}, drop.inside, {.line = false, .glow = 0.4f});
        Add(set, drop.name, clay);
    }
    for (const bool isLarge : {false, true}) {
        // Widens the belly and leaves the heights and the neck alone, so one ring of radius 4 ties
        // both sacks. The patch moves with the belly, to z = 12.5 or 9.
        const float wide = isLarge ? 1.25f : 0.9f;
        Clay clay;
        clay.Lathe({0, 1, 0}, {{0, 0}, {9 * wide, 0}, {11 * wide, 6}, {8 * wide, 14}, {3, 18}, {6, 23}, {0, 22}},
                   Hex(0xE8D4A4), {.round = 1})
            .Lathe({0, 19, 0}, {{4, 0}}, isLarge ? Hex(0xD85848) : Hex(0x58A8A0), {.round = 1.3f})
            .Ball({0, 9, 10 * wide}, {4, 4, 3}, Hex(0x86583C), {.mark = true});
        Add(set, isLarge ? "100850002" : "100850001", clay);
    }
});

}  // namespace
