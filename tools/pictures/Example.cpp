#include "Sets.h"

static Picture LeafCub(bool back) {
    const Colour leaf{.36f, .62f, .85f}, bud{.28f, .75f, .95f};
    Picture pic(64, 64, back);
    pic.Tube({{45, 50}, {56, 44}, {57, 34}}, 4, 2, leaf).Ball(58, 30, 4, 6, bud, 0.4f);
    pic.Ball(32, 46, 15, 12, leaf).Patch(32, 49, 9, 8).Pair(8, 57, 5, 4, leaf);
    pic.Ears({18, 14}, {14, 28}, {5, 18}, leaf).Ball(32, 27, 17, 14, leaf).Patch(32, 33, 9, 6);
    pic.Face({21, 39}, 24, {{30, 34}}, {19, 43}).Dots({{31, 31}, {32, 31}}, Ink).Pair(4.5f, 10, 4, 8, bud, 0.5f);
    return pic.Outline();
}

static Set example("Example", [](Set& set) {
    set.Add("cub_front", [] { return LeafCub(false); });
    set.Add("cub_back", [] { return LeafCub(true); });
    set.Add("crate", [] {
        return Picture(32)
            .Box(4, 8, 24, 20, 2, Hex(0xB0805C))
            .Arc(16, 8, 6, 3, 3.14f, 6.28f, Hex(0x8FA3B0))
            .Outline()
            .Shadow(18, 28, 13, 3);
    });
});
