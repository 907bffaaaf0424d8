/*
 * Collects creatures from static Creatures objects and turns each into a set of pictures: front,
 * front with closed eyes, back, portraits in four sizes and a walking sheet. Each recipe runs
 * twice, once on a plain Clay and once on one that was told to sleep beforehand. The pictures are
 * given to the set as functions that hold their own copies of the figure and the creature. Two
 * simple figures are registered here in the same way. The set's function sees only the creatures
 * that are registered by the time it runs.
 */
#include "Creatures.h"

#include "Sets.h"

namespace {

std::vector<Creature>& All() {
    // Created on first use, so it exists for Creatures objects in other files whatever the order
    // in which statics are constructed.
    static std::vector<Creature> all;
    return all;
}

Picture Walk(const Clay& clay) {  // rows: down, left, right, up; columns: step, stand, other step, breathe out
    constexpr float Turns[] = {0, 1.15f, -1.15f, Pi}, Strides[] = {1, 0, -1, 0};
    View view{.tilt = 0.3f, .scale = 0.5f, .size = 32, .foot = 3};
    for (float turn : Turns) {  // one scale for all sides
        view.turn = turn;
        // Standing() never enlarges, so passing its result on leaves the smallest scale that any
        // side needs.
        view.scale = clay.Standing(view).scale;
    }
    Picture sheet(128);
    for (int row = 0; row < 4; ++row) {
        view.turn = Turns[row];
        view.stride = 0;
        // Taken from the standing pose and kept for the whole row, so that the figure doesn't jump
        // between steps.
        view.shift = clay.Standing(view).shift;
        for (int column = 0; column < 4; ++column) {
            view.stride = Strides[column];
            const Picture pose = clay.Draw(view);
            sheet.Draw(column == 3 ? BreathingOut(pose) : pose, column * 32, row * 32);
        }
    }
    return sheet;
}

// Head and shoulders with rounded corners. Parts that would be separated from the head are left out.
Picture Bust(const Clay& clay, float turn, int size) {
    const float middle = float(size - 1) / 2;
    Picture all = clay.Draw({.turn = std::min(turn, 0.5f),
                             .scale = 0.74f * float(size) / 32,
                             .size = size,
                             .focus = clay.Gaze() + Vec{2, 3, 0}});
    Picture pic(size);
    std::vector<std::pair<int, int>> open{{size / 2, size / 2}};
    while (!open.empty()) {  // all pixels that are connected with the middle
        auto [x, y] = open.back();
        open.pop_back();
        // With size 32, the outermost pixels are at 15.5 / 15, whose fourth power is 1.14 and thus
        // over the limit. This leaves a free pixel for the outline and keeps the search inside the
        // picture.
        float across = std::abs(x - middle) / (middle - 0.5f), down = std::abs(y - middle) / (middle - 0.5f);
        // A pixel that is already in `pic` has been visited, which ends the search.
        if (!all.At(x, y).a || pic.At(x, y).a || std::pow(across, 4.f) + std::pow(down, 4.f) > 1.05f) continue;
        pic.Draw(all.Cut(x, y, 1, 1), x, y);
        for (auto [right, below] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}}) open.push_back({x + right, y + below});
    }
    return pic.Outline();
}

Set set("Creatures", [](Set& set) {
    for (const Creature& creature : All()) {
        Clay clay, sleeper;
        creature.shape(clay);
        creature.shape(sleeper.Sleeps());
        const std::string& name = creature.model;
        set.Add(name + "_front", [=] { return clay.Draw(clay.Standing({.turn = creature.turn})); });
        set.Add(name + "_front_shut", [=] { return sleeper.Draw(sleeper.Standing({.turn = creature.turn})); });
        set.Add(name + "_back", [=] { return clay.Draw(clay.Standing({.turn = creature.turn + Pi})); });
        set.AddSizes("Portraits", name, {32, 28, 24, 20}, [=](int width) {
            return creature.isWhole ? clay.Draw(clay.Filling({.turn = creature.turn, .size = width}))
                                    : Bust(clay, creature.turn, width);
        });
        set.Add(name + "_follow", [=] { return Walk(clay); });
    }
});

// ---- Placeholders ----
void StrawDummy(Clay& c) {
    // In the relief of the arms, 60 keeps the argument of fmod positive. At x = -20 it gives 1 and
    // no line; without it, the result would be -2 and the whole left side would be dark.
    c.Tube({{0, 0, 0}, {0, 50, 0}}, 2, 2, Wood)
        .Tube({{-21, 27, 0}, {21, 27, 0}}, 3.5f, 3.5f, Straw,
              {.relief = [](Vec p) { return std::fmod(p.x + 60, 3.f) < 0.8f ? -0.2f : 0.f; }});
    // Nine straws at steps of 0.7 make 6.3, which is about one full turn.
    for (int i = 0; i < 9; ++i)
        c.Tube({{6 * std::sin(i * 0.7f), 14, 6 * std::cos(i * 0.7f)},
                {10 * std::sin(i * 0.7f), 5, 10 * std::cos(i * 0.7f)}},
               3, 0.8f, Straw);
    c.Ball({0, 22, 0}, {10, 11, 9}, Straw, {.relief = Staves(16)})
        .Ball({0, 41, 0}, {12, 11, 11}, Straw, {.glow = 0.1f, .relief = Staves(18, 0.15f)});
    c.Lathe({0, 31, 0}, {{7, 0}}, Red, {.round = 2}).Lathe({0, 16, 0}, {{9.5f, 0}}, Red, {.round = 1.5f});
    c.Mouth({0, 38, 12}, {"m m m", " m m "})
        .Mouth({5, 44, 11}, {"m m", " m ", "m m"})
        .Mouth({-5, 44, 11}, {"m m", " m ", "m m"});
}
void Bundle(Clay& c) {  // shown in place of a missing creature
    const Colour cloth = Hex(0x7E8CC8);
    c.Ball({7, 3, 4}, {5, 3.5f, 6}, Wood, {.twin = true, .swing = 3});
    c.Ball({0, 20, 0}, {18, 16, 16}, cloth, {.relief = Staves(9, 0.15f)})
        .Ball({0, 36, 0}, {5, 4, 5}, cloth)
        .Sheet({1, 37, 0}, {17, 46, 2}, {13, 35, 2}, 4, cloth, {.twin = true});
    c.Mouth({0, 21, 17}, {" mmmm ", "mm  mm", "    mm", "   mm ", "  mm  ", "      ", "  mm  "}, Rgb(0xFFF0D0));
}

const Creatures standIns{
    {"vnp_monster_8880_00", Bundle},
    {"VNP_COMMON_PET", StrawDummy},
};

}  // namespace

Creatures::Creatures(std::initializer_list<Creature> more) { All().insert(All().end(), more); }
