// Items that people of the high places have lost and want back.
#include "Crafts.h"
#include "Thing.h"

namespace {

// Models nine small items as clay shapes and registers their pictures. A shape function only adds
// pieces to the Clay it is given. The set's callback walks the table, lets the listed function
// fill a new Clay, and stores a drawing function with its own copy of it, because the local Clay
// ends with each pass of the loop.
const Colour Leaf = Hex(0x5CA858), Paper = Hex(0xFFF4DC), Thread = Hex(0xE06878);

void TeaTip(Clay& c) {
    c.Tube({{0, 0, 0}, {0, 13, 0}}, 1.6f, 1.2f, Darker(Leaf, .8f))
        .Ball({0, 20, 0}, {3.6f, 8, 3}, Hex(0xC0E48C), {.shine = true})
        .Ball({8, 14, 0}, {3, 8, 1.8f}, Leaf, {.twin = true, .turn = {0, 0, -.7f}});
}
void Seal(Clay& c) {  // the seal of a jar
    c.Box({0, 13, 0}, {6, 13, .8f}, Hex(0xF4DCA0), {.round = .4f, .turn = {0, 0, .16f}, .relief = Rings(5, .16f)})
        .Box({0, 14, 1.6f}, {4, 4, .6f}, Red, {.round = .4f, .turn = {0, 0, .9f}});
}
void Page(Clay& c) {
    c.Box({0, 13, 0}, {10, 12, .8f}, Paper, {.glow = .1f, .round = .5f, .turn = {0, 0, -.12f}, .relief = Rings(4, .2f)})
        .Ball({4, 18, 1.4f}, {3.4f, 3.4f, .8f}, Gold, {.turn = {0, 0, -.12f}});
}
void Cotton(Clay& c) {
    // The first element must name std::tuple with float values: the type of the list is deduced
    // from it, and the plain braces after it are converted to that type.
    for (auto [x, y, r] : {std::tuple(-6.f, 13.f, 7.f), {6.f, 13.f, 7.f}, {0.f, 19.f, 7.4f}, {0.f, 10.f, 7.f}})
        c.Ball({x, y, 0}, {r, r * .9f, r}, Snow, {.glow = .15f, .melt = 2});
    c.Tube({{0, 5, 0}, {1, 0, 0}}, 1.8f, 1.4f, Wood).Ball({6, 5, 2}, {4, 2.4f, 2}, Straw, {.twin = true});
}
void StarCrumbs(Clay& c) {
    // A star is five long balls 72 degrees (1.2566) apart, clockwise from the top. For s = 1 the
    // first is centred at (0, 20) and the second at about (4.8, 16.5). The turn is minus the same
    // angle, so that the long side of a ball points away from the middle.
    for (auto [x, y, s] : {std::tuple(0.f, 15.f, 1.f), {-10.f, 7.f, .5f}, {10.f, 6.f, .6f}})
        for (int i = 0; i < 5; ++i)
            c.Ball({x + 5 * s * std::sin(i * 1.2566f), y + 5 * s * std::cos(i * 1.2566f), 0},
                   {3 * s, 6.4f * s, 2.4f * s}, Hex(0xFFE070),
                   {.glow = .3f, .melt = 1.5f, .turn = {0, 0, -i * 1.2566f}});
}
void Snack(Clay& c) {  // a bowl of dumplings
    c.Lathe({0, 0, 0}, {{7, 0}, {12, 7}, {10.6f, 7}}, Hex(0x7CA4D8), {.shine = true, .round = .8f});
    for (auto [x, z] : {std::pair(-5.f, 0.f), {5.f, 0.f}, {0.f, 4.f}})
        c.Ball({x, 10, z}, {5, 4.4f, 5}, Paper, {.glow = .1f}).Ball({x, 14, z + 1}, {1.3f, 1, 1.3f}, Thread);
}
void PotLid(Clay& c) {
    c.Lathe({0, 4, 0}, {{14, 0}, {13, 3}, {8, 7}, {3, 8}, {0, 8}}, Hex(0xB8C4D0), {.shine = true, .round = .8f})
        .Ball({0, 14, 0}, {3.4f, 3, 3.4f}, Wood);
}
void Patches(Clay& c) {  // folded cloth of several households
    // The turn grows with the height: 0.15, 0.45 and 0.75 for y = 3, 9 and 15, so the corners of
    // the layers do not line up.
    for (auto [y, colour] : {std::pair(3.f, Thread), {9.f, Straw}, {15.f, Hex(0x7CA4D8)}})
        c.Box({0, y, 0}, {12, 2.6f, 9}, colour, {.round = 2, .turn = {0, y * .05f, 0}});
}
void Cabbage(Clay& c) {  // white stalks, with frilly leaves at the top
    c.Ball({0, 18, 0}, {5, 7, 5}, Hex(0xF0F4B8), {.glow = .15f});
    for (int i = 0; i < 6; ++i) {
        // Six steps of 60 degrees close the circle. Stalk and leaf share the direction, at
        // distances 5 and 8, so the leaves spread outwards.
        const float x = std::sin(i * 1.0472f + .4f), z = std::cos(i * 1.0472f + .4f);
        c.Ball({5 * x, 8, 5 * z}, {4, 9, 4}, Paper, {.glow = .1f})
            .Ball({8 * x, 18, 8 * z}, {4.6f, 5.4f, 4.6f}, Hex(i % 2 ? 0xA8D878 : 0x8CC868));
    }
}

// A new item needs a function above and a row here; the order of the rows is the order of
// registration.
const std::pair<const char*, void (*)(Clay&)> things[] = {
    {"100950005", TeaTip}, {"100950006", Seal},    {"100950007", Page},
    {"100950008", Cotton}, {"100950009", Snack},   {"100950010", StarCrumbs},
    {"100950011", PotLid}, {"100950012", Patches}, {"100950013", Cabbage}};

Set set("ItemsToFind", [](Set& set) {
    for (const auto& [name, shape] : things) {
        Clay clay;
        shape(clay);
        set.AddTo("Items", name, [=] {
            return clay.Draw(clay.Filling({.turn = .25f, .tilt = .3f, .scale = 1.1f, .size = 32})).Scaled(2);
        });
        AddFound(set, name, clay);
    }
});

}  // namespace
