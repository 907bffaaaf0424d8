// The home land: a farm's plots as they grow, boards before houses, pieces for the rooms.
#include "Crafts.h"
#include "Thing.h"

namespace {

const Colour Soil = Hex(0x9C6C4C), Sprout = Hex(0x6CBC54);

void Plot(Clay& c, int state) {  // 1 bare, 2 grows, 3 ripe, 4 nobody's yet
    auto furrows = [](Vec p) { return std::fmod(p.z + 40, 5.f) < 1.6f ? -0.25f : 0.f; };
    c.Box({0, 1.4f, 0}, {23, 1.4f, 21}, state == 4 ? Hex(0x8CA860) : Soil, {.round = 1, .relief = furrows});
    for (int i = 0; i < 12 && state > 1; ++i) {
        const Vec at{i % 4 * 11.5f - 17, 3, i / 4 * 14.f - 14};
        if (state == 4) {
            c.Tube({at, at + Vec{2.5f, 5, 0}}, 0.8f, 0.4f, Sprout)
                .Tube({at, at + Vec{-2.5f, 4, 0}}, 0.8f, 0.4f, Sprout);
            continue;
        }
        const float high = state == 3 ? 8 : 4;
        c.Ball(at + Vec{0, high * 0.5f, 0}, {3.4f, high * 0.6f, 3}, Sprout, {.glow = 0.1f});
        if (state == 3) c.Ball(at + Vec{1.2f, high * 0.8f, 2}, {2.1f, 2.1f, 2.1f}, Hex(0xF07048), {.glow = 0.2f});
    }
    c.Move({0, 0, -15});
}
void SaleBoard(Clay& c, bool isOpen) {  // a house on a board; the bell hangs while there is bidding
    c.Box({9, 8, 0}, {1.3f, 8, 1.3f}, Wood, {.twin = true, .round = 0.4f})
        .Box({0, 17, 0}, {14, 8, 1}, isOpen ? Straw : Stone, {.round = 0.7f})
        .Box({0, 15, 1.6f}, {5, 3.5f, 0.4f}, Snow, {.round = 0.3f})
        .Sheet({-7, 18, 1.8f}, {7, 18, 1.8f}, {0, 23, 1.8f}, 1.2f, isOpen ? Red : Iron);
    if (isOpen) c.Lathe({11, 24, 1}, {{3.6f, 0}, {2.6f, 3}, {0, 6}}, Gold, {.shine = true, .round = 0.6f});
}
void BambooStool(Clay& c) {
    c.Tube({{9, 0, 4}, {8, 11, 3}}, 1.5f, 1.5f, Sprout, {.twin = true})
        .Tube({{9, 0, -4}, {8, 11, -3}}, 1.5f, 1.5f, Sprout, {.twin = true})
        .Box({0, 12, 0}, {12, 1.4f, 6}, Straw, {.round = 0.6f, .relief = Grain(4)});
}
void RockingChair(Clay& c) {
    c.Tube({{8, 5, -12}, {8, 1, 0}, {8, 5, 12}}, 1.2f, 1.2f, Wood, {.twin = true})
        .Tube({{8, 1, 5}, {8, 15, 5}}, 1, 1, Wood, {.twin = true})
        .Box({0, 9, 0}, {9, 1.2f, 8}, Wood, {.round = 0.5f})
        .Box({0, 20, -8}, {9, 11, 1.2f}, Wood, {.round = 0.6f, .turn = {-0.25f, 0, 0}, .relief = Grain(4)})
        .Ball({0, 11, 0}, {8, 2, 7}, Red, {.glow = 0.1f});
}
void PaperLamp(Clay& c) {
    c.Lathe({0, 0, 0}, {{7, 0}, {6, 2}, {0, 2}}, Wood, {.round = 0.5f})
        .Lathe({0, 3, 0}, {{5, 0}, {8, 6}, {8, 13}, {5, 19}, {0, 19}}, Cream,
               {.glow = 0.5f, .round = 0.6f, .relief = Rings(4, 0.12f)})
        .Lathe({0, 23, 0}, {{3, 0}, {0, 2}}, Wood, {.round = 0.5f});
}
void BellLamp(Clay& c) {
    c.Tube({{0, 0, 0}, {0, 26, 0}, {8, 28, 0}}, 1.4f, 1, Iron)
        .Lathe({0, 0, 0}, {{7, 0}, {3, 2}, {0, 2}}, Iron, {.round = 0.5f})
        .Lathe({9, 15, 0}, {{7, 0}, {5, 5}, {4, 9}, {0, 12}}, Gold, {.glow = 0.4f, .shine = true, .round = 0.6f})
        .Ball({9, 14, 0}, {2.4f, 2.4f, 2.4f}, Red);
}

// clang-format off
const Thing things[] = {
    {"field_1", 56, 48, [](Clay& c) { Plot(c, 1); }, 0, .7f, .01f}, {"field_2", 56, 48, [](Clay& c) { Plot(c, 2); }, 0, .7f, .01f},
    {"field_3", 56, 48, [](Clay& c) { Plot(c, 3); }, 0, .7f, .01f}, {"field_4", 56, 48, [](Clay& c) { Plot(c, 4); }, 0, .7f, .01f},
    {"billboard_unsell", 38, 38, [](Clay& c) { SaleBoard(c, false); }}, {"billboard_selling", 38, 40, [](Clay& c) { SaleBoard(c, true); }},
    {"piece_101", 30, 24, BambooStool, .3f}, {"piece_102", 36, 48, RockingChair, .5f}, {"piece_201", 26, 40, PaperLamp}, {"piece_202", 40, 44, BellLamp},
};
// clang-format on

Set set("Home", [](Set& set) { AddThings(set, things); });

}  // namespace
