// Pictures of guilds: the signs over their doors, the tree in the yard, lanterns, tools and books. In screen units.
#include "Crafts.h"
#include "Sets.h"

namespace {

const Colour Teal = Hex(0x3E9C94), Sky = Hex(0x6AA6EC), Leaf = Hex(0x62BE5C), Crimson = Hex(0xE0503E),
             Plum = Hex(0x8A5FB0), Orange = Hex(0xF09048), DarkWood = Hex(0x7A5238), Paper = Hex(0xF4E6C8);
constexpr Look Soft{.line = false}, Lit{.line = false, .glow = 0.25f};

// ---- Signs: a board on two hooks, with an emblem
struct Sign {
    Colour board;
    void (*draw)(Picture& p);  // centred at (18, 20)
};
const Sign signs[] = {
    {Teal,
     [](Picture& p) {
         p.Ball(18, 19, 7, 8, Gold).Box(10, 24, 16, 3, 1, Gold).Ball(18, 28, 2, 2, DarkWood);
     }},  // a bell
    {Leaf,
     [](Picture& p) {
         for (float y : {14.f, 18.f, 22.f}) p.Pair(4, y, 3.5f, 2, Gold, 0.7f);
         p.Tube({{18, 11}, {18, 30}}, 1, 1, Straw);
     }},
    {Sky,
     [](Picture& p) {
         p.Spike({17, 22}, {17, 9}, {27, 22}, Cream).Tube({{9, 24}, {18, 28}, {27, 24}}, 3, 3, Wood);
     }},                                                                                            // a boat
    {Hex(0xC8B090), [](Picture& p) { p.Ball(18, 20, 9, 9, Stone).Ball(18, 20, 3, 3, DarkWood); }},  // a millstone
    {Orange,
     [](Picture& p) {
         p.Ball(18, 20, 7, 9, Wood);
         for (int y : {15, 19, 23}) p.Line(12, y, 24, y, Rgb(0x5C3C28));
     }},
    {Crimson,
     [](Picture& p) {
         p.Ball(18, 22, 8, 7, Cream).Arc(27, 21, 4, 2, -1.5f, 1.5f, Cream).Ball(18, 15, 2, 2, Crimson);
     }},  // a teapot
    {Plum,
     [](Picture& p) {
         p.Ball(18, 18, 10, 7, Pink).Tube({{18, 20}, {18, 30}}, 1, 1, DarkWood);
     }},  // an umbrella
    {Hex(0x3C3A5E),
     [](Picture& p) {
         p.Ball(18, 20, 7, 8, Orange, 0, {.glow = 0.4f}).Box(14, 11, 8, 2, 1, DarkWood).Box(14, 27, 8, 2, 1, DarkWood);
     }},
    {Teal,
     [](Picture& p) {
         p.Ball(16, 20, 8, 5, Sky).Spike({22, 20}, {29, 14}, {29, 26}, Sky).Dot(12, 19, Ink);
     }},  // a fish
    {Sky,
     [](Picture& p) {
         p.Spike({8, 28}, {16, 11}, {24, 28}, Stone).Spike({16, 28}, {23, 17}, {30, 28}, Leaf);
     }},  // hills
    {Gold,
     [](Picture& p) {
         p.Ball(18, 18, 5, 9, Leaf, 0.6f).Tube({{14, 24}, {11, 29}}, 1, 1, DarkWood);
     }},
    {Hex(0x7088C8),
     [](Picture& p) {
         p.Ball(12, 22, 5, 4, Snow, 0, Soft).Ball(24, 22, 5, 4, Snow, 0, Soft).Ball(18, 18, 7, 6, Snow, 0, Soft);
     }},
    {Crimson,
     [](Picture& p) {
         p.Arc(18, 15, 5, 3, 0, 6.28f, Gold).Box(17, 20, 3, 10, 1, Gold).Box(20, 25, 4, 2, 1, Gold);
     }},  // a key
    {Leaf,
     [](Picture& p) {
         p.Ball(18, 22, 10, 6, Cream);
         for (int x : {12, 16, 20, 24}) p.Line(x, 15, x, 19, Rgb(0xC8A878));
     }},  // a dumpling
    {Pink,
     [](Picture& p) {
         p.Ball(18, 20, 8, 8, Plum)
             .Line(12, 16, 24, 24, Rgb(0xD0B0E8))
             .Line(12, 20, 22, 27, Rgb(0xD0B0E8))
             .Line(15, 13, 26, 20, Rgb(0xD0B0E8));
     }},
    {Hex(0x5A7A50), [](Picture& p) {
         p.Ball(18, 22, 7, 7, Straw).Ball(18, 16, 9, 5, Wood).Box(17, 9, 3, 4, 1, DarkWood);  // an acorn
     }}};

Picture Draw(const Sign& sign) {
    Picture p(36);
    p.Box(9, 2, 2, 6, 1, DarkWood)
        .Box(25, 2, 2, 6, 1, DarkWood)
        .Box(2, 5, 32, 29, 3, Wood)
        .Box(5, 8, 26, 23, 2, sign.board, Soft);
    sign.draw(p);
    return p.Outline().Scaled(2);
}

// ---- The fruit tree: growing, flowering, ripe, exhausted
Picture Tree(int stage) {
    Picture p(128);
    p.Ball(64, 116, 40, 7, Hex(0x9C7048), 0, Soft);
    p.Tube({{64, 116}, {62, 90}, {66, 66}}, 9, 5, Wood)
        .Tube({{64, 84}, {44, 66}}, 4, 2, Wood)
        .Tube({{65, 78}, {86, 62}}, 4, 2, Wood);
    const Colour leaves = stage == 4 ? Hex(0xC8A050) : stage == 1 ? Hex(0x7CC860) : Leaf;
    for (const auto& [x, y, r] : {std::tuple{38.f, 56.f, 20.f},
                                  {90.f, 54.f, 20.f},
                                  {64.f, 34.f, 26.f},
                                  {48.f, 40.f, 20.f},
                                  {80.f, 40.f, 20.f},
                                  {64.f, 56.f, 22.f}})
        p.Ball(x, y, r, r * 0.86f, leaves);
    constexpr std::pair<int, int> spots[] = {{34, 54}, {50, 36}, {64, 22}, {78, 38}, {94, 52},
                                             {62, 46}, {48, 62}, {80, 62}, {70, 58}, {40, 44}};
    for (const auto& [x, y] : spots) {
        if (stage == 2) p.Ball(float(x), float(y), 4, 4, Pink, 0, Lit).Dot(x, y, Rgb(0xF4C040));
        if (stage == 3) p.Ball(float(x), float(y) + 2, 5, 5, Crimson).Line(x, y - 4, x + 1, y - 2, Rgb(0x5C3C28));
    }
    return p.Outline().Scaled(2);
}

// ---- Lanterns: of paper, of silk, and a whole row
Picture Lantern(int kind) {
    Picture p(64);
    const auto lamp = [&](float x, float y, float size, Colour colour) {
        p.Tube({{x, y - size * 1.7f}, {x, y - size}}, 1, 1, DarkWood)
            .Ball(x, y, size, size * 1.1f, colour, 0, {.glow = 0.3f});
        p.Box(x - size * 0.5f, y - size * 1.2f, size, 3, 1, Gold).Box(x - size * 0.5f, y + size, size, 3, 1, Gold);
        p.Tube({{x, y + size + 3}, {x, y + size + 9}}, 1, 0.5f, Crimson);
    };
    if (kind == 1) lamp(32, 32, 14, Paper);
    if (kind == 2) lamp(32, 32, 17, Crimson);
    if (kind == 3) {
        lamp(14, 38, 9, Orange);
        lamp(50, 38, 9, Orange);
        lamp(32, 28, 14, Crimson);
    }
    return p.Outline().Scaled(2);
}

Picture Basket() {
    Picture p(36);
    p.Arc(18, 16, 11, 3, 3.14f, 6.28f, Wood)
        .Ball(13, 17, 4, 4, Crimson)
        .Ball(22, 16, 4, 4, Gold)
        .Box(5, 18, 26, 13, 3, Straw);
    for (int x : {10, 15, 20, 25}) p.Line(x, 20, x, 29, Rgb(0xA8803C));
    return p.Outline().Scaled(2);
}

// ---- Guild skills: a pot, a hammer, an apron, a brush, a cushion, a pair of boots
Picture Skill(int number) {
    Picture p(40);
    switch (number) {
        case 1: p.Box(8, 16, 24, 15, 5, Crimson).Box(5, 14, 30, 4, 2, Iron).Ball(20, 12, 3, 2, Gold); break;
        case 2: p.Tube({{12, 32}, {24, 14}}, 2.5f, 2.5f, Wood).Box(15, 6, 18, 9, 2, Iron); break;
        case 3: p.Box(11, 12, 18, 20, 4, Sky).Arc(20, 12, 6, 2, 3.14f, 6.28f, Sky).Box(15, 21, 10, 7, 1, Cream); break;
        case 4: p.Tube({{9, 31}, {24, 14}}, 2, 2, Wood).Ball(28, 10, 5, 4, Plum, -0.7f); break;
        case 5: p.Box(6, 13, 28, 17, 7, Plum).Ball(20, 21, 3, 3, Gold); break;
        default:
            p.Box(9, 8, 8, 20, 2, Orange)
                .Box(9, 24, 15, 7, 3, Orange)
                .Box(22, 8, 7, 14, 2, Orange, Soft)
                .Box(22, 18, 13, 7, 3, Orange);
            break;
    }
    return p.Outline().Scaled(2);
}

// ---- Guild sciences: a big house, good soil, good soles, good notes, good tea
Picture Science(int number) {
    Picture p(36);
    switch (number) {
        case 1:
            p.Box(8, 17, 20, 14, 1, Cream).Spike({3, 18}, {18, 5}, {33, 18}, Crimson).Box(15, 22, 6, 9, 1, Wood);
            break;
        case 2:
            p.Ball(18, 27, 12, 6, Hex(0x8C6038))
                .Tube({{18, 24}, {18, 14}}, 1, 1, Leaf)
                .Pair(4, 13, 4, 2.5f, Leaf, 0.5f);
            break;
        case 3: p.Ball(13, 18, 5, 11, Straw).Ball(24, 18, 5, 11, Straw); break;
        case 4:
            p.Box(7, 7, 22, 24, 2, Teal)
                .Box(10, 9, 17, 20, 1, Paper, Soft)
                .Line(13, 14, 23, 14, Ink)
                .Line(13, 18, 23, 18, Ink)
                .Line(13, 22, 19, 22, Ink);
            break;
        default:
            p.Ball(17, 22, 10, 8, Cream)
                .Arc(28, 21, 4, 2, -1.5f, 1.5f, Cream)
                .Tube({{13, 11}, {15, 7}}, 1, 1, Fog, Lit)
                .Tube({{20, 11}, {22, 6}}, 1, 1, Fog, Lit);
            break;
    }
    return p.Outline().Scaled(2);
}

// A thick book with a ribbon.
Picture Study(int number) {
    const Colour covers[] = {Leaf, Sky, Plum};
    Picture p(56);
    p.Box(10, 10, 36, 38, 3, covers[number - 1])
        .Box(14, 40, 32, 6, 1, Paper)
        .Box(10, 10, 6, 38, 2, Darker(covers[number - 1], 0.75f));
    p.Ball(31, 25, 8, 8, Gold).Ball(31, 25, 4, 4, covers[number - 1]).Box(36, 44, 4, 9, 0, Crimson);
    return p.Outline().Scaled(2);
}

Set guild("GuildThings", [](Set& set) {
    int number = 0;
    for (const Sign& sign : signs) set.AddTo("GuildSigns", std::to_string(++number), [&sign] { return Draw(sign); });
    const auto add = [&](const char* name, int count, Picture (*draw)(int)) {
        for (int i = 1; i <= count; ++i) set.Add(name + std::to_string(i), [=] { return draw(i); });
    };
    add("tree_", 4, Tree);
    add("lantern_", 3, Lantern);
    add("skill_", 6, Skill);
    add("science_", 5, Science);
    add("study_", 3, Study);
    set.Add("basket", Basket);
});

}  // namespace
