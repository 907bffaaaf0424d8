// The home land: the plots of the farm in their stages, signs in front of houses, and furniture.
#include "Crafts.h"
#include "Thing.h"

namespace {

const Colour Soil = Hex(0x9C6C4C), Sprout = Hex(0x6CBC54);

void Plot(Clay& c, int state) {  // state: 1 empty, 2 growing, 3 ripe, 4 overgrown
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
void SaleBoard(Clay& c, bool isOpen) {  // a sign with a house; with a bell while players can bid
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

void ChessTable(Clay& c) {
    auto squares = [](Vec p) {
        return (int(std::floor((p.x + 60) / 4)) + int(std::floor((p.z + 60) / 4))) % 2 ? -0.3f : 0.1f;
    };
    c.Lathe({0, 0, 0}, {{7, 0}, {2.4f, 3}, {2.4f, 11}, {0, 11}}, Stone, {.round = 0.5f})
        .Box({0, 12.6f, 0}, {11, 1.2f, 9}, Straw, {.round = 0.5f, .relief = squares});
    for (auto [x, z] : {std::pair(-5.f, -2.f), {2.f, 3.f}, {6.f, -4.f}})
        c.Ball({x, 15, z}, {1.8f, 1.2f, 1.8f}, x < 0 ? Red : Snow);
}
void FishBowl(Clay& c) {
    c.Box({0, 4, 0}, {9, 4, 7}, Wood, {.round = 0.6f, .relief = Grain(4)});
    c.Ball({0, 17, 0}, {11, 9.5f, 10}, Hex(0xA0DCF4), {.glow = 0.2f, .shine = true})
        .Lathe({0, 25, 0}, {{6, 0}}, Snow, {.round = 1});
    c.Ball({3, 16, 9}, {3.6f, 2.2f, 1.4f}, Hex(0xF47840), {.glow = 0.2f})
        .Ball({-4, 20, 8}, {2.2f, 1.4f, 1.2f}, Gold, {.glow = 0.2f});
}
void FullShelf(Clay& c) {
    const Colour backs[] = {Red, Hex(0x5C98E0), Gold, Sprout, Hex(0x9C70C8)};
    c.Box({0, 17, 0}, {13, 17, 5}, Wood, {.round = 0.6f})
        .Box({0, 17, 3}, {11.4f, 15, 4}, Darker(Wood, 0.5f), {.cut = true});
    for (int i = 0; i < 15; ++i)
        c.Box({i % 5 * 4.2f - 8.6f, i / 5 * 10.5f + 6.f, 1.6f}, {1.7f, 3.6f + i % 3 * 0.5f, 2.6f},
              backs[(i * 2 + i / 5) % 5], {.round = 0.3f});
    for (float y : {12.f, 22.5f}) c.Box({0, y, 1}, {12, 0.7f, 4.4f}, Wood);
}
void Jars(Clay& c) {
    const Colour glaze[] = {Hex(0x9C5C44), Hex(0x6C7C5C), Hex(0x7C5468)};
    for (int i = 0; i < 3; ++i) {
        const Vec foot{i * 11.f - 11, 0, i == 1 ? 3.f : -2.f};
        c.Lathe(foot, {{4, 0}, {6.4f, 6}, {5.4f, 12}, {3.4f, 14}, {0, 14}}, glaze[i], {.shine = true, .round = 0.5f});
        c.Ball(foot + Vec{0, 15, 0}, {4.2f, 2, 4.2f}, Red)
            .Lathe(foot + Vec{0, 13.6f, 0}, {{3.8f, 0}}, Straw, {.round = 0.6f});
    }
}
void Nest(Clay& c) {
    c.Lathe({0, 0, 0}, {{11, 0}, {14, 3}, {14, 8}, {9, 8}, {9, 4}, {0, 4}}, Straw, {.round = 1, .relief = Staves(16)});
    c.Ball({0, 6, 0}, {9, 3, 9}, Hex(0xF4A0B8)).Ball({-4, 8, 2}, {4, 2, 3}, Cream, {.glow = 0.1f});
}
void HalfSwing(Clay& c) {
    for (float z : {-6.f, 6.f}) c.Tube({{-13, 0, z}, {-11, 34, 0}}, 1.5f, 1.3f, Wood);
    c.Tube({{-12, 34, 0}, {14, 34, 0}}, 1.4f, 1.4f, Wood);
    for (float x : {-2.f, 10.f}) c.Tube({{x, 34, 0}, {x, 11, 2}}, 0.7f, 0.7f, Straw);
    c.Box({4, 10, 2}, {8, 1.2f, 4}, Red, {.round = 0.5f});
}
void Bamboo(Clay& c) {
    c.Lathe({0, 0, 0}, {{5, 0}, {7, 8}, {0, 8}}, Hex(0x5C8CB0), {.shine = true, .round = 0.6f});
    for (auto [x, high] : {std::pair(-3.f, 28.f), {1.f, 34.f}, {4.f, 24.f}}) {
        c.Tube({{x, 8, 0}, {x * 1.4f, high, 0}}, 1.3f, 1, Sprout, {.relief = Rings(5)});
        for (float side : {-1.f, 1.f})
            c.Ball({x * 1.4f + side * 4, high - 3, 1}, {4, 1.3f, 1.6f}, Hex(0x7CCC60), {.turn = {0, 0, side * -0.5f}});
    }
}
void Pinwheel(Clay& c) {
    const Colour blades[] = {Red, Gold, Hex(0x5CA8E8), Sprout};
    c.Lathe({0, 0, 0}, {{5, 0}, {2, 2}, {0, 2}}, Wood, {.round = 0.5f}).Tube({{0, 0, 0}, {0, 26, 0}}, 1, 1, Wood);
    for (int i = 0; i < 4; ++i) {
        const float a = i * Pi / 2 + 0.3f, x = std::cos(a), y = std::sin(a);
        c.Sheet({0, 26, 2}, {12 * x, 26 + 12 * y, 2}, {9 * x - 8 * y, 26 + 9 * y + 8 * x, 2}, 1, blades[i],
                {.glow = 0.1f});
    }
    c.Ball({0, 26, 3}, {2, 2, 1.6f}, Snow);
}
void StoneLamp(Clay& c) {
    c.Box({0, 2, 0}, {8, 2, 8}, Stone, {.round = 0.6f}).Box({0, 9, 0}, {3.4f, 6, 3.4f}, Stone, {.round = 0.6f});
    c.Box({0, 19, 0}, {6, 4, 6}, Hex(0xFFE08C), {.glow = 0.5f, .round = 0.5f})
        .Box({6, 19, 0}, {1, 4.4f, 6.4f}, Stone, {.twin = true});
    c.Lathe({0, 23, 0}, {{11, 0}, {6, 4}, {0, 8}}, Darker(Stone, 0.85f), {.round = 0.6f, .sides = 4});
}
void FishLamp(Clay& c) {
    const Colour scales = Hex(0xF48858);
    c.Tube({{-11, 0, 0}, {-11, 32, 0}, {0, 33, 0}}, 1.2f, 1, Wood)
        .Lathe({-11, 0, 0}, {{6, 0}, {2, 2}, {0, 2}}, Wood, {.round = 0.5f});
    c.Tube({{1, 33, 0}, {1, 27, 0}}, 0.6f, 0.6f, Straw).Ball({2, 20, 0}, {9, 7, 5}, scales, {.glow = 0.4f});
    c.Sheet({9, 20, 0}, {17, 27, 0}, {16, 14, 0}, 1.4f, Gold, {.glow = 0.3f}).Eyes({-2.6f, 21, 5}, Eye::Small);
}
void Broom(Clay& c) {
    c.Tube({{0, 10, 0}, {0, 38, 0}}, 1.3f, 1.3f, Wood)
        .Lathe({0, 0, 0}, {{9, 0}, {6, 8}, {2, 14}, {0, 14}}, Straw, {.round = 0.6f, .relief = Staves(14)});
    c.Lathe({0, 10, 0}, {{4.6f, 0}}, Red, {.round = 1}).Eyes({3, 7, 8}, Eye::Keen);
}
void ThinMoon(Clay& c) {
    const Colour glow = Hex(0xFCE488);
    c.Lathe({0, 0, 0}, {{6, 0}, {2, 2}, {0, 2}}, Iron, {.round = 0.5f}).Tube({{0, 0, 0}, {0, 12, 0}}, 1, 1, Iron);
    c.Tube({{0, 13, 0}, {-8, 17, 0}, {-10, 25, 0}, {-5, 33, 0}}, 4, 0.8f, glow, {.glow = 0.5f});
    c.Tube({{0, 13, 0}, {6, 14, 0}, {11, 18, 0}}, 4, 0.8f, glow, {.glow = 0.5f})
        .Ball({3, 25, 0}, {2, 2, 1}, Snow, {.glow = 0.5f});
}

// clang-format off
const Thing things[] = {
    {"field_1", 56, 48, [](Clay& c) { Plot(c, 1); }, 0, .7f, .01f}, {"field_2", 56, 48, [](Clay& c) { Plot(c, 2); }, 0, .7f, .01f},
    {"field_3", 56, 48, [](Clay& c) { Plot(c, 3); }, 0, .7f, .01f}, {"field_4", 56, 48, [](Clay& c) { Plot(c, 4); }, 0, .7f, .01f},
    {"billboard_unsell", 38, 38, [](Clay& c) { SaleBoard(c, false); }}, {"billboard_selling", 38, 40, [](Clay& c) { SaleBoard(c, true); }},
    {"piece_101", 30, 24, BambooStool, .3f}, {"piece_102", 36, 48, RockingChair, .5f}, {"piece_201", 26, 40, PaperLamp}, {"piece_202", 40, 44, BellLamp},
    {"piece_103", 34, 30, ChessTable, .3f}, {"piece_104", 34, 42, FishBowl}, {"piece_105", 38, 50, FullShelf, .3f}, {"piece_106", 44, 30, Jars}, {"piece_107", 40, 24, Nest},
    {"piece_108", 42, 50, HalfSwing, .3f}, {"piece_203", 34, 50, Bamboo}, {"piece_204", 38, 50, Pinwheel}, {"piece_205", 32, 46, StoneLamp, .4f}, {"piece_206", 46, 48, FishLamp},
    {"piece_207", 26, 52, Broom}, {"piece_208", 34, 48, ThinMoon},
};
// clang-format on

Set set("Home", [](Set& set) { AddThings(set, things); });

}  // namespace
