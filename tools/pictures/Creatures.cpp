// The creatures: a recipe each, about ten lines. Families follow each other; a later form keeps colour and accent of
// the first.
#include "Clay.h"
#include "Sets.h"

namespace {

const Colour Cream = Hex(0xFFF0D0), Snow = Hex(0xF4F8FF), Gold = Hex(0xF2BC3C), Stone = Hex(0xB4B0B8),
             Iron = Hex(0x8FA3B0), Straw = Hex(0xE2BE70), Pink = Hex(0xF590BE), Wood = Hex(0x9A6A48);

// Darker rings or planks: a line each `step`, along one axis.
[[maybe_unused]] auto Rings(float step, float depth = 0.25f) {
    return [=](Vec p) { return std::fmod(p.y + 100 * step, step) < 1 ? -depth : 0.f; };
}

// ---- 1 Leaf-wrapped rice ----
const Colour Leaf = Hex(0x58C465), Reed = Hex(0x3E9A58), String = Hex(0xE0453C);

void Wrap(Clay& c, float y, float wide, float high) {  // a pyramid of leaves with its folds
    auto folds = [](Vec p) { return std::fmod(p.y + std::abs(p.x) * 0.6f + 100, 7) < 1 ? -0.22f : 0.f; };
    c.Lathe({0, y, 0}, {{wide - 3, 3}, {wide - 5, 8}, {0, high - 3}}, Leaf,
            {.round = 3, .turn = {0, 0.785f, 0}, .sides = 4, .relief = folds});
}

void Leafwrap(Clay& c) {
    c.Ball({8, 4, 3}, {6, 4.5f, 6}, Reed, {.twin = true, .swing = 3});
    Wrap(c, 4, 19, 44);
    c.Sheet({0, 44, 0}, {7, 54, 0}, {4, 42, 0}, 3, Leaf, {.twin = true});
    c.Ball({0, 21, 14}, {11, 9, 12}, Cream, {.mark = true, .glow = 0.25f});
    c.Ball({0, 10, 0}, {40, 1.3f, 40}, String, {.mark = true, .glow = 0.2f});
    c.Ball({4, 9, 17}, {4, 3, 2}, String, {.twin = true, .turn = {0, 0, 0.5f}}).Ball({0, 9, 18}, {2, 2, 2}, String);
    c.Eyes({5, 23, 13}).Mouth({0, 18, 15}).Cheeks({8, 18, 12});
}

// ---- 2 Sail-eared hare ----
const Colour Air = Hex(0x9CB7E8), Sail = Hex(0xFFF4DC);

void SailEar(Clay& c) {
    c.Ball({7, 3, 4}, {5, 3.5f, 7}, Air, {.twin = true, .swing = 3});
    c.Ball({0, 17, 0}, {15, 14, 14}, Air).Ball({0, 12, 12}, {9, 8, 8}, Snow, {.mark = true, .glow = 0.2f});
    c.Ball({0, 12, -14}, {5, 5, 5}, Snow);
    c.Tube({{-6, 28, 0}, {-9, 38, -2}, {-17, 44, -2}}, 3, 2, Air);
    c.Tube({{6, 28, 0}, {7, 56, 0}}, 1.8f, 1, Wood).Sheet({8, 55, 0}, {8, 31, 0}, {26, 33, 1}, 2, Sail, {.glow = 0.1f});
    c.Eyes({6, 20, 13}).Mouth({0, 15, 14}).Cheeks({10, 15, 11});
}

// ---- 3 Badger of stone ----
const Colour Badger = Hex(0x9A8676), Dark = Hex(0x5A4C50);

void Ringstone(Clay& c) {
    c.Ball({9, 4, 5}, {5, 4, 6}, Dark, {.twin = true, .swing = 3});
    c.Ball({0, 18, 0}, {16, 16, 14}, Badger).Ball({0, 22, 12}, {4, 14, 8}, Snow, {.mark = true, .glow = 0.1f});
    c.Ball({7.5f, 23, 12}, {3.5f, 8, 8}, Dark, {.twin = true, .mark = true});
    c.Ball({10, 33, 0}, {4, 4, 3}, Dark, {.twin = true});
    c.Lathe({0, 12, 0}, {{18, 0}}, Stone, {.round = 4.5f, .turn = {0.1f, 0, 0}, .relief = [](Vec p) {
                                               return std::fmod(std::atan2(p.x, p.z) * 4 + 40, 3.1f) < 0.25f ? -0.3f
                                                                                                             : 0.f;
                                           }});
    c.Eyes({7, 24, 12}, Eye::Glowing, Rgb(0xFFF0D0)).Ball({0, 19, 14}, {2.5f, 2, 2}, Dark);
}

struct Creature {
    int number;
    void (*shape)(Clay&);
    float turn = 0.35f;
};

const Creature creatures[] = {
    {1011, Leafwrap},
    {1021, SailEar},
    {1031, Ringstone},
};

Picture Walk(const Clay& clay) {  // rows: down, left, right, up; columns: step, stand, other step, stand
    constexpr float Turns[] = {0, 1.57f, -1.57f, 3.1416f}, Strides[] = {1, 0, -1, 0};
    Picture sheet(128);
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            sheet.Draw(
                clay.Draw({.turn = Turns[row], .tilt = 0.3f, .scale = 0.5f, .size = 32, .stride = Strides[column]}),
                column * 32, row * 32);
    return sheet;
}

Set set("Creatures", [](Set& set) {
    for (const Creature& creature : creatures) {
        Clay clay;
        creature.shape(clay);
        std::string name = "VNP_Monster_" + std::to_string(creature.number) + "_00";
        set.Add(name + "_front", [=] { return clay.Draw({.turn = creature.turn}); });
        set.Add(name + "_back", [=] { return clay.Draw({.turn = creature.turn + 3.1416f}); });
        set.Add(name + "_follow", [=] { return Walk(clay); });
    }
});

}  // namespace
