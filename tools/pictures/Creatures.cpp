// The creatures: a recipe each, about ten lines. Families follow each other; a later form keeps colour and accent of
// the first.
#include "Clay.h"
#include "Sets.h"

namespace {

constexpr float Pi = 3.14159f;
const Colour Cream = Hex(0xFFF0D0), Snow = Hex(0xF4F8FF), Gold = Hex(0xF2BC3C), Stone = Hex(0xB4B0B8),
             Iron = Hex(0x8FA3B0), Straw = Hex(0xE2BE70), Pink = Hex(0xF590BE), Wood = Hex(0x9A6A48),
             Fog = Hex(0xDCE4F0);

// Dark lines across a part, one each `step` along its own upright axis.
auto Rings(float step, float depth = 0.25f) {
    return [=](Vec p) { return std::fmod(p.y + 50 * step, step) < 1 ? -depth : 0.f; };
}
// Lines that run down a part, `count` all around.
auto Staves(float count, float depth = 0.25f) {
    return [=](Vec p) {
        float at = std::atan2(p.x, p.z) / (2 * Pi) * count + 50;
        return at - std::floor(at) < 0.2f ? -depth : 0.f;
    };
}
// Thorns all over a ball, but not where `bare` is: around that direction, up to a cosine of 0.75.

void Thorns(Clay& c, Vec middle, float radius, int count, float length, Colour colour, Vec bare = {0, 0, 1}) {
    for (int i = 0; i < count; ++i) {
        float up = 1 - 2 * (i + 0.5f) / count, flat = std::sqrt(1 - up * up), angle = i * 2.39996f;
        Vec way{flat * std::cos(angle), up, flat * std::sin(angle)};
        if (way.Dot(bare) < 0.72f && way.y > -0.75f)
            c.Tube({middle + way * (radius - 2), middle + way * (radius + length)}, 2.6f, 0.2f, colour);
    }
}
// The outline of half an egg.
std::vector<Point> Dome(float wide, float high) {
    std::vector<Point> line;
    for (int i = 0; i <= 16; ++i) line.push_back({wide * std::cos(i * Pi / 32), high * std::sin(i * Pi / 32)});
    line.back().x = 0;
    return line;
}
void Crystal(Clay& c, Vec foot, float wide, float high, Colour colour, Vec turn = {}, float glow = 0.1f) {
    c.Lathe(foot, {{wide * 0.75f, 0}, {wide, high * 0.62f}, {0, high}}, colour,
            {.glow = glow, .turn = turn, .sides = 5});
}

// ---- 1 Leaf-wrapped rice: green leaves, red string ----
const Colour Leaf = Hex(0x58C465), Reed = Hex(0x37985A), String = Hex(0xE0453C);

auto Folds(float step) {
    return [=](Vec p) { return std::fmod(p.y + std::abs(p.x) * 0.6f + 100, step) < 1 ? -0.22f : 0.f; };
}
void Bow(Clay& c, Vec at) {
    c.Ball(at + Vec{4, 0.5f, 0}, {4, 2.8f, 2}, String, {.twin = true, .turn = {0, 0, 0.5f}})
        .Ball(at + Vec{0, 0, 1}, {2, 2, 2}, String);
}
void Leafwrap(Clay& c) {
    c.Ball({9, 4, 5}, {7, 5, 7}, Reed, {.twin = true, .swing = 3});
    c.Lathe({0, 7, 0}, {{12, 5}, {12, 8}, {0, 31}}, Leaf,
            {.round = 6, .turn = {0, Pi / 4, 0}, .sides = 4, .relief = Folds(8)});
    c.Ball({6, 46, 0}, {2.5f, 7, 2}, Leaf, {.twin = true, .turn = {0, 0, -0.6f}});
    c.Ball({0, 24, 14}, {11, 9, 12}, Cream, {.mark = true, .glow = 0.25f});
    c.Ball({0, 13, 0}, {40, 1.3f, 40}, String, {.mark = true, .glow = 0.1f});
    Bow(c, {0, 13, 18});
    c.Eyes({5, 26, 14}).Mouth({0, 21, 16}).Cheeks({8, 21, 13});
}
void Reedhat(Clay& c) {
    c.Tube({{7, 12, 0}, {7, 4, 2}}, 4, 4, Reed, {.twin = true, .swing = 3});
    c.Sheet({4, 34, -4}, {23, 8, -4}, {2, 10, -10}, 3, Reed, {.twin = true, .relief = Folds(6)});
    c.Lathe({0, 8, 0}, {{10, 4}, {10, 8}, {5, 30}}, Leaf,
            {.round = 5, .turn = {0, Pi / 4, 0}, .sides = 4, .relief = Folds(8)});
    c.Ball({0, 29, 11}, {11, 9, 10}, Cream, {.mark = true, .glow = 0.3f});
    c.Ball({0, 17, 0}, {40, 1.4f, 40}, String, {.mark = true, .glow = 0.1f});
    Bow(c, {0, 17, 15});
    c.Lathe({0, 38, -1}, {{21, 0}, {20, 2}, {0, 17}}, Straw,
            {.round = 1, .turn = {0.05f, 0, 0}, .relief = Staves(14, 0.2f)});
    c.Eyes({5, 30, 12}).Mouth({0, 25, 13}).Cheeks({8, 25, 10});
}
void LeafRow(Clay& c, float y, float radius, int count, float length, Colour colour) {  // pointed leaves side by side
    for (int i = 0; i < count; ++i) {
        auto at = [&](float step, float out, float up) {
            float a = (i + step) * 2 * Pi / count;
            return Vec{out * std::sin(a), up, out * std::cos(a)};
        };
        c.Sheet(at(-0.55f, radius, y), at(0.55f, radius, y), at(0, radius + length * 0.35f, y - length), 2.4f, colour);
    }
}
void Greencloak(Clay& c) {
    c.Tube({{8, 10, 0}, {9, 4, 3}}, 5, 5, Reed, {.twin = true, .swing = 3});
    c.Tube({{8, 24, -11}, {20, 56, -13}}, 1.3f, 1, Wood, {.twin = true})
        .Sheet({19, 55, -13}, {15, 40, -12}, {30, 44, -12}, 2, Leaf, {.twin = true, .glow = 0.2f});
    c.Lathe({0, 7, 0}, {{17, 0}, {10, 24}}, Reed);
    LeafRow(c, 16, 17, 13, 11, Reed), LeafRow(c, 23, 14, 12, 10, Leaf), LeafRow(c, 30, 9, 10, 10, Reed);
    c.Ball({0, 36, 3}, {13, 10, 11}, Cream, {.glow = 0.35f})
        .Ball({0, 25, 12}, {8, 2.5f, 3}, String)
        .Ball({0, 25, 15}, {2.7f, 2.7f, 2}, String);
    c.Lathe({1, 42, -1}, {{18, 0}, {17, 2}, {0, 14}}, Straw,
            {.round = 1, .turn = {-0.08f, 0, -0.25f}, .relief = Staves(14, 0.2f)});
    c.Eyes({5.5f, 34, 13}, Eye::Keen).Mouth({0, 29, 14}, {"mmm"});
}

// ---- 2 Sail-eared hare: sky blue, cream sails ----
const Colour Air = Hex(0x9CB7E8), Sail = Hex(0xFFF4DC);

void SailOn(Clay& c, Vec foot, float high, float lean,
            float wide) {  // a mast and its sail; to the left if the width is negative
    Vec top = foot + Vec{lean, high, 0};
    float gap = wide > 0 ? 1 : -1;
    c.Tube({foot, top}, 1.5f, 0.8f, Wood);
    c.Sheet(top + Vec{gap, -1, 0}, foot + Vec{gap + lean * 0.2f, high * 0.2f, 0}, foot + Vec{wide, high * 0.25f, 3},
            1.6f, Sail, {.glow = 0.12f});
}
void SailEar(Clay& c) {
    c.Ball({7, 3, 4}, {5, 3.5f, 7}, Air, {.twin = true, .swing = 3});
    c.Ball({0, 17, 0}, {15, 14, 14}, Air)
        .Ball({0, 11, 12}, {9, 8, 8}, Snow, {.mark = true, .glow = 0.2f})
        .Ball({0, 12, -14}, {5, 5, 5}, Snow);
    c.Tube({{-6, 28, 0}, {-9, 38, -2}, {-17, 43, -2}}, 3, 2, Air);
    SailOn(c, {6, 27, 0}, 29, 0, 22);
    c.Eyes({6, 20, 13}).Mouth({0, 14, 14}).Cheeks({10, 15, 11});
}
void Twinsail(Clay& c) {
    c.Ball({7, 3, 2}, {5, 3.5f, 8}, Air, {.twin = true, .swing = 4});
    c.Ball({0, 12, -5}, {11, 10, 13}, Air, {.turn = {-0.5f, 0, 0}}).Ball({0, 12, -18}, {5, 5, 5}, Snow);
    c.Tube({{7, 14, 4}, {9, 6, 11}}, 3, 3, Air, {.twin = true, .swing = -2});
    c.Ball({0, 27, 7}, {14, 12, 12}, Air).Ball({0, 21, 17}, {9, 6, 8}, Snow, {.mark = true, .glow = 0.2f});
    auto stripes = [](Vec p) { return std::fmod(std::atan2(p.x, p.z) * 5 + 60, 2.f) < 1 ? -0.45f : 0.f; };
    c.Lathe({0, 17, 1}, {{9.5f, 0}}, String, {.glow = 0.2f, .round = 3, .turn = {0.3f, 0, 0}, .relief = stripes});
    c.Tube({{7, 18, -5}, {16, 18, -12}, {22, 25, -16}}, 3, 2.5f, String, {.glow = 0.2f, .relief = Rings(4, 0.45f)});
    for (float side : {-1.f, 1.f}) SailOn(c, {side * 5, 37, 4}, 20, side * 3, side * 20);
    c.Eyes({6, 29, 18}, Eye::Keen).Mouth({0, 22, 19}).Cheeks({10, 23, 15});
}
void OldCloudsail(Clay& c) {
    for (Vec puff : {Vec{-18, 6, 0}, {-7, 5, 8}, {7, 5, 8}, {18, 6, 0}, {0, 6, -7}, {-12, 7, -6}, {12, 7, -6}})
        c.Ball(puff, {10, 5, 9}, Snow, {.line = false, .melt = 5});
    SailOn(c, {0, 32, -7}, 26, 0, 17), SailOn(c, {6, 30, -3}, 20, 11, 25), SailOn(c, {-6, 30, -3}, 22, -7, -24);
    c.Ball({9, 11, 10}, {5, 3.5f, 6}, Air, {.twin = true})
        .Ball({0, 17, 0}, {13, 11, 11}, Air)
        .Ball({0, 15, 10}, {8, 8, 5}, Snow, {.mark = true, .glow = 0.2f});
    c.Ball({0, 29, 2}, {14, 11, 12}, Air).Tube({{0, 24, 13}, {0, 14, 15}}, 6, 1.5f, Snow, {.glow = 0.25f});
    c.Tube({{4, 34, 13}, {12, 35, 12}, {18, 24, 9}}, 2, 1.2f, Snow, {.twin = true, .glow = 0.25f});
    c.Eyes({6, 29, 13}, Eye::Sleepy).Mouth({0, 24, 18}).Cheeks({10, 25, 12});
}

// ---- 3 Badger of stone: gray-brown, a white stripe ----
const Colour Badger = Hex(0x9A8676), Dark = Hex(0x5A4C50);

void BadgerFace(Clay& c, Vec at, Eye eye = Eye::Round) {  // at: the middle of a head about 13 wide
    c.Ball(at + Vec{0, 3, 9}, {3.5f, 13, 8}, Snow, {.mark = true, .glow = 0.25f})
        .Ball(at + Vec{10, -6, 9}, {7, 5, 9}, Snow, {.twin = true, .mark = true, .glow = 0.25f});
    c.Ball(at + Vec{10, 10, 0}, {4, 4, 3}, Dark, {.twin = true}).Eyes(at + Vec{6.5f, 1, 12}, eye);
    c.Mouth(at + Vec{0, -4, 13}, {"mmmm", " mm ", " mm ", "m  m"}, Ink);
}
void Ringstone(Clay& c) {
    c.Ball({9, 4, 6}, {5, 4, 6}, Dark, {.twin = true, .swing = 3});
    c.Ball({0, 19, 0}, {16, 17, 14}, Badger);
    BadgerFace(c, {0, 24, 0});
    c.Lathe({0, 11, 0}, {{17, 0}}, Stone, {.round = 5, .turn = {0.1f, 0, 0}, .relief = Staves(9, 0.3f)});
}
void Millstone(Clay& c, Vec foot, float radius, float high, Vec turn = {}) {
    c.Lathe(foot, {{0, 0}, {radius, 0}, {radius, high}, {0, high}}, Stone,
            {.glow = 0.1f, .round = 1.5f, .turn = turn, .relief = Staves(16, 0.3f)});
}
void Millcollar(Clay& c) {
    c.Ball({9, 4, 3}, {6, 5, 7}, Dark, {.twin = true, .swing = 3});
    c.Ball({0, 14, -1}, {15, 13, 12}, Badger).Ball({0, 12, 9}, {8, 8, 6}, Cream, {.mark = true, .glow = 0.1f});
    c.Tube({{14, 20, 3}, {20, 13, 7}, {18, 7, 10}}, 4, 6, Badger, {.twin = true, .swing = -2})
        .Ball({18, 5, 11}, {6, 4.5f, 5}, Dark, {.twin = true, .swing = -2});
    Millstone(c, {0, 23, 0}, 20, 5, {0.15f, 0, 0});
    c.Ball({0, 37, 2}, {14, 12, 12}, Badger);
    BadgerFace(c, {0, 37, 2}, Eye::Keen);
}
void Rampart(Clay& c) {
    c.Ball({11, 4, 3}, {7, 5, 7}, Dark, {.twin = true, .swing = 3});
    c.Ball({0, 15, 0}, {19, 14, 14}, Badger);
    float radius = 18;
    for (float y : {24.f, 34.f, 44.f}) {
        Millstone(c, {0, y, -5}, radius, 7);
        for (int i = 0; i < 10; ++i)
            c.Ball({(radius + 1) * std::sin(i * Pi / 5), y + 3.5f, -5 + (radius + 1) * std::cos(i * Pi / 5)},
                   {1.7f, 1.7f, 1.7f}, Iron, {.glow = 0.3f});
        radius -= 4;
    }
    for (int i = 0; i < 6; ++i) c.Ball({8 * std::sin(i * Pi / 3), 53, -5 + 8 * std::cos(i * Pi / 3)}, {3, 3, 3}, Stone);
    c.Tube({{16, 20, 4}, {23, 14, 7}, {21, 8, 10}}, 5, 7, Badger, {.twin = true, .swing = -2})
        .Ball({21, 5, 11}, {7, 5, 6}, Iron, {.twin = true, .shine = true, .swing = -2});
    c.Ball({0, 21, 10}, {13, 12, 11}, Badger);
    BadgerFace(c, {0, 21, 10}, Eye::Keen);
}

// ---- 4 Chestnut in its burr: brown, green thorns ----
const Colour Nut = Hex(0xC08A5A), Burr = Hex(0x8CBF4A), Shell = Hex(0x8A5638);

void Burrball(Clay& c) {
    c.Ball({8, 4, 4}, {5, 4, 6}, Shell, {.twin = true, .swing = 3});
    c.Ball({0, 23, 0}, {18, 17, 16}, Burr);
    Thorns(c, {0, 23, 0}, 17, 90, 7, Burr);
    c.Ball({0, 22, 16}, {15, 11, 8}, Shell, {.cut = true}).Ball({0, 22, 5}, {15, 13, 10}, Nut, {.glow = 0.2f});
    c.Ball({0, 17, 14}, {9, 5, 5}, Cream, {.mark = true, .glow = 0.3f});
    c.Eyes({6, 24, 13}).Mouth({0, 18, 15}).Cheeks({10, 19, 11});
}
void Ironburr(Clay& c) {
    c.Ball({8, 4, 3}, {6, 5, 7}, Shell, {.twin = true, .swing = 3});
    for (float side : {-1.f, 0.f, 1.f})
        c.Tube({{side * 8, 28, -8}, {side * 18, 56 - std::abs(side) * 9, -14}}, 4.5f, 0.3f, Iron, {.glow = 0.2f});
    c.Ball({0, 25, -7}, {19, 15, 11}, Burr);
    Thorns(c, {0, 25, -6}, 17, 70, 5, Burr, {0, -0.2f, 0.95f});
    c.Ball({0, 15, 1}, {13, 13, 11}, Nut).Ball({0, 13, 10}, {9, 9, 6}, Cream, {.mark = true, .glow = 0.1f});
    c.Tube({{15, 24, 2}, {21, 16, 6}, {19, 11, 9}}, 5, 5, Nut, {.twin = true, .swing = -2})
        .Ball({19, 9, 11}, {7, 6.5f, 7}, Shell, {.twin = true, .swing = -2});
    c.Ball({0, 31, 5}, {13, 11, 11}, Nut, {.glow = 0.1f})
        .Ball({0, 26, 15}, {9, 5, 6}, Cream, {.mark = true, .glow = 0.2f});
    c.Eyes({6, 33, 15}, Eye::Keen).Mouth({0, 26, 17}, {"mmmm"});
}
void BurrKing(Clay& c) {
    c.Ball({9, 4, 3}, {7, 5, 7}, Shell, {.twin = true, .swing = 3});
    c.Ball({0, 16, 0}, {16, 14, 12}, Nut).Ball({0, 13, 10}, {10, 9, 6}, Cream, {.mark = true, .glow = 0.1f});
    c.Lathe({0, 20, -2}, {{12, 0}, {20, 7}, {18, 9}, {11, 3}}, Burr, {.round = 1.5f, .turn = {0.15f, 0, 0}});
    for (int i = 0; i < 18; ++i) {
        Vec way{std::sin(i * Pi / 9), 0, std::cos(i * Pi / 9)};
        c.Tube({Vec{0, 23, -2} + way * 17, Vec{0, 27, -2} + way * 26}, 2.8f, 0.2f, Burr)
            .Tube({Vec{0, 20, -2} + way * 14, Vec{0, 17, -2} + way * 22}, 2.5f, 0.2f, Burr);
    }
    c.Tube({{15, 19, 3}, {22, 13, 6}, {20, 9, 10}}, 5, 5, Nut, {.twin = true, .swing = -2})
        .Ball({20, 8, 12}, {7, 7, 7}, Iron, {.twin = true, .shine = true, .swing = -2});
    c.Ball({0, 36, 1}, {14, 12, 12}, Nut, {.glow = 0.1f})
        .Ball({0, 31, 12}, {9, 5, 5}, Cream, {.mark = true, .glow = 0.2f});
    for (int i = 0; i < 5; ++i) {
        Vec way{std::sin(i * Pi * 0.4f), 0, std::cos(i * Pi * 0.4f)};
        c.Tube({Vec{0, 44, 0} + way * 8, Vec{0, 57, 0} + way * 12}, 3.2f, 0.3f, Iron, {.glow = 0.25f});
    }
    c.Eyes({6, 38, 12}, Eye::Keen).Mouth({0, 31, 14}, {"mmmm", "m  m"});
}

// ---- 5 Yarn: green wool, a cream thread ----
const Colour Wool = Hex(0x9DB23C), Needle = Hex(0xD8C8E0);

float Threads(Vec p) {  // wound three ways
    float along = p.y > 5 ? p.x + 0.4f * p.z : p.x + p.z > 0 ? p.y * 0.8f - p.x * 0.6f : p.y * 0.8f + p.x * 0.6f;
    return std::fmod(along + 200, 4.5f) < 1.2f ? -0.3f : 0.f;
}
void Yarnling(Clay& c) {
    for (float z : {-8.f, 0.f, 8.f})
        c.Ball({11 - std::abs(z) * 0.3f, 3, z}, {3.5f, 3, 3.5f}, Cream, {.twin = true, .swing = z ? 2.f : -2.f});
    c.Ball({0, 21, 0}, {17, 17, 16}, Wool, {.relief = Threads});
    c.Tube({{2, 37, 0}, {6, 48, 0}, {16, 50, 2}, {17, 42, 2}, {11, 43, 2}}, 1.5f, 1.5f, Cream);
    c.Ball({0, 20, 14}, {11, 8, 6}, Cream, {.mark = true, .glow = 0.2f});
    c.Eyes({5, 22, 15}).Mouth({0, 16, 16}).Cheeks({9, 17, 13});
}
void Needlewalk(Clay& c) {
    c.Tube({{15, 52, -6}, {6, 26, -1}, {10, 1, 5}}, 1.6f, 0.8f, Needle, {.twin = true, .glow = 0.2f, .swing = 4})
        .Ball({15, 53, -6}, {3, 3, 3}, Pink, {.twin = true, .swing = 4});
    c.Ball({0, 30, 0}, {15, 19, 14}, Wool, {.relief = Threads});
    c.Lathe({0, 18, 0}, {{12.5f, 0}}, Cream, {.round = 1.5f, .turn = {0.15f, 0, 0.15f}});
    c.Tube({{12, 18, 4}, {18, 14, 4}, {20, 6, 6}, {25, 4, 8}}, 1.3f, 1.3f, Cream);
    c.Ball({0, 33, 12}, {11, 8, 6}, Cream, {.mark = true, .glow = 0.2f});
    c.Eyes({5, 35, 13}).Mouth({0, 29, 14}).Cheeks({9, 30, 11});
}
void VeilEye(Clay& c) {
    const Colour veil = Hex(0xC9D680), violet = Hex(0x9A5BB0);
    c.Ball({18, 39, -4}, {14, 13, 2.5f}, veil, {.twin = true, .turn = {0, 0.2f, -0.3f}})
        .Ball({15, 17, -4}, {10, 10, 2.5f}, Wool, {.twin = true, .turn = {0, 0.2f, 0.4f}});
    c.Ball({19, 40, -4}, {8, 7.5f, 9}, violet, {.twin = true, .mark = true})
        .Ball({19, 40, -4}, {5.5f, 5, 9}, Snow, {.twin = true, .mark = true});
    c.Ball({19, 40, -4}, {3, 3.5f, 9}, Dark, {.twin = true, .mark = true})
        .Ball({16, 16, -4}, {5, 5, 9}, Cream, {.twin = true, .mark = true});
    c.Tube({{3, 43, 2}, {8, 53, 2}, {14, 55, 4}}, 1.5f, 1.2f, violet, {.twin = true})
        .Ball({15, 55, 4}, {2.5f, 2.5f, 2.5f}, Cream, {.twin = true});
    c.Ball({0, 18, 0}, {7, 14, 7}, Wool, {.relief = Rings(5)}).Ball({0, 37, 3}, {11, 10, 9}, Cream, {.glow = 0.2f});
    for (int i = 0; i < 9; ++i)
        c.Ball({10 * std::sin(i * 0.7f), 26, 1 + 8 * std::cos(i * 0.7f)}, {4.5f, 4, 4.5f}, violet, {.glow = 0.1f});
    c.Eyes({5, 38, 12}).Mouth({0, 32, 13}).Cheeks({8, 33, 10});
}

// ---- 6 Scarf birds: brick red, a scarf with plum ends ----
const Colour Brick = Hex(0xDA7A4A), Scarf = Hex(0xD8342E), Plum = Hex(0x8A4C8E), Beak = Hex(0xF4B83C);

void ScarfEnd(Clay& c, const std::vector<Vec>& bend, float wide) {
    c.Tube(bend, wide, wide, Scarf);
    Vec end = bend.back(), way = (end - bend[bend.size() - 2]) * 0.3f;
    c.Tube({end, end + way}, wide + 0.4f, wide + 0.6f, Plum);
}
void Scarflet(Clay& c) {
    c.Tube({{5, 8, 1}, {5, 2, 2}}, 1.6f, 1.6f, Beak, {.twin = true, .swing = 3})
        .Ball({5, 1.5f, 4}, {3, 1.5f, 4}, Beak, {.twin = true, .swing = 3});
    c.Ball({0, 15, 0}, {13, 11, 12}, Brick)
        .Ball({0, 13, 10}, {8, 8, 6}, Cream, {.mark = true, .glow = 0.15f})
        .Ball({0, 18, -12}, {4, 4, 5}, Brick);
    c.Ball({12, 15, 0}, {3, 6, 6}, Brick, {.twin = true, .turn = {0, 0, 0.4f}});
    c.Ball({0, 34, 2}, {14, 13, 12}, Brick, {.glow = 0.1f})
        .Tube({{0, 45, 2}, {4, 52, 0}}, 2, 1, Brick)
        .Tube({{0, 45, 2}, {-3, 51, 0}}, 2, 1, Brick);
    c.Ball({8, 33, 11}, {7, 8, 7}, Cream, {.twin = true, .mark = true, .glow = 0.2f});
    c.Lathe({0, 22, 1}, {{10, 0}}, Scarf, {.glow = 0.1f, .round = 3.8f});
    ScarfEnd(c, {{8, 23, -5}, {18, 28, -10}, {23, 19, -12}, {28, 17, -12}}, 3.2f);
    ScarfEnd(c, {{-6, 21, 10}, {-9, 13, 14}, {-12, 7, 15}}, 3);
    c.Lathe({0, 31, 12}, {{3.2f, 0}, {0, 6}}, Beak, {.glow = 0.2f, .round = 0.5f, .turn = {Pi / 2, 0, 0}})
        .Eyes({6.5f, 35, 13})
        .Cheeks({10, 30, 11});
}
void ScarfSparrer(Clay& c) {
    c.Tube({{6, 14, 0}, {7, 3, 2}}, 2, 1.8f, Beak, {.twin = true, .swing = 4})
        .Ball({7, 1.8f, 5}, {3.5f, 1.8f, 5}, Beak, {.twin = true, .swing = 4});
    c.Ball({0, 21, 0}, {12, 14, 11}, Brick)
        .Ball({0, 19, 9}, {8, 10, 6}, Cream, {.mark = true, .glow = 0.15f})
        .Sheet({-5, 16, -8}, {5, 16, -8}, {0, 5, -22}, 3, Plum);
    for (float side : {-1.f, 1.f}) {  // cloth wings, their ends plum
        c.Ball({side * 19, 26, -2}, {7, 15, 2.5f}, Scarf, {.glow = 0.1f, .turn = {0, 0, side * 0.75f}})
            .Ball({side * 27, 15, -2}, {7, 6, 6}, Plum, {.mark = true});
        c.Ball({side * 15, 21, 0}, {5, 12, 2.5f}, Scarf, {.glow = 0.1f, .turn = {0, 0, side * 0.35f}})
            .Ball({side * 19, 11, 0}, {6, 5, 6}, Plum, {.mark = true});
    }
    c.Ball({0, 40, 2}, {12, 11, 11}, Brick, {.glow = 0.1f})
        .Ball({7, 38, 10}, {7, 7, 6}, Cream, {.twin = true, .mark = true, .glow = 0.2f});
    c.Sheet({1, 49, 2}, {6, 46, 0}, {13, 57, -4}, 3, Plum).Sheet({-4, 48, 2}, {2, 50, 0}, {1, 59, -3}, 3, Scarf);
    c.Lathe({0, 31, 1}, {{8.5f, 0}}, Scarf, {.glow = 0.1f, .round = 3.5f});
    c.Lathe({0, 38, 12}, {{3, 0}, {0, 8}}, Beak, {.glow = 0.2f, .round = 0.5f, .turn = {Pi / 2, 0, 0}})
        .Eyes({6, 41, 12}, Eye::Keen);
}
void GreatScarf(Clay& c) {
    auto ring = [](float a) { return Vec{22 * std::sin(a), 26 + 21 * std::cos(a), -12}; };  // the scarf, flying
    for (float a = 1.1f; a < 4.9f; a += 0.4f)
        c.Tube({ring(a), ring(a + 0.42f)}, 3.6f, 3.6f, a < 1.4f || a > 4.5f ? Plum : Scarf,
               {.line = false, .glow = 0.1f});
    c.Tube({{4, 20, -1}, {5, 12, -2}, {5, 2, 0}}, 1.6f, 1.4f, Beak, {.twin = true, .swing = 4})
        .Ball({5, 1.5f, 3}, {3, 1.5f, 5}, Beak, {.twin = true, .swing = 4});
    c.Ball({0, 23, -2}, {10, 9, 13}, Brick, {.glow = 0.1f, .turn = {0.3f, 0, 0}})
        .Ball({10, 24, -5}, {2.5f, 7, 12}, Plum, {.twin = true, .turn = {0.5f, 0, 0}});
    c.Tube({{0, 27, 6}, {0, 37, 10}, {0, 45, 6}}, 5, 4, Cream, {.glow = 0.1f})
        .Ball({0, 48, 6}, {9.5f, 8.5f, 9}, Cream, {.glow = 0.3f})
        .Ball({0, 55, 3}, {10, 5, 9}, Scarf, {.mark = true});
    c.Lathe({0, 33, 8}, {{5, 0}}, Scarf, {.glow = 0.1f, .round = 3.4f, .turn = {0.3f, 0, 0}});
    c.Lathe({0, 45, 13}, {{2.6f, 0}, {0, 15}}, Beak, {.glow = 0.2f, .round = 0.4f, .turn = {Pi / 2 + 0.2f, 0, 0}})
        .Eyes({5.5f, 48, 14}, Eye::Keen);
}

// ---- 7 Cone-tailed fox: orange, white cheeks ----
const Colour Fur = Hex(0xF0803C), Sock = Hex(0x8A4030), Cone = Hex(0xA86A44), Flame = Hex(0xFFC040),
             Ember = Hex(0xF0502C);

void PineCone(Clay& c, Vec foot, float wide, float high, Vec turn = {}, Colour colour = Cone) {
    auto scales = [](Vec p) {
        float row = std::floor(p.y / 4), around = std::atan2(p.x, p.z) * 1.6f + row * 0.5f;
        return (p.y / 4 - row < 0.3f ? -0.3f : 0) - (std::abs(around - std::round(around)) < 0.12f ? 0.25f : 0) + 0.1f;
    };
    c.Lathe(foot, {{wide * 0.5f, 1}, {wide, high * 0.35f}, {wide * 0.7f, high * 0.7f}, {0, high}}, colour,
            {.round = 1.5f, .turn = turn, .relief = scales});
}
void Blaze(Clay& c, Vec foot, float wide, float high, float lean = 0) {  // a flame with its bright heart
    c.Tube({foot, foot + Vec{wide * 0.3f, high * 0.4f, 0}, foot + Vec{lean, high, 0}}, wide, 0.5f, Ember,
           {.glow = 0.3f});
    c.Tube({foot + Vec{0, 0, wide * 0.4f}, foot + Vec{wide * 0.2f, high * 0.3f, wide * 0.4f},
            foot + Vec{lean * 0.5f, high * 0.65f, wide * 0.2f}},
           wide * 0.7f, 0.4f, Flame, {.line = false, .glow = 0.5f});
}
void FoxHead(Clay& c, Vec at, Eye eye = Eye::Round) {
    c.Ball(at, {14, 11, 11}, Fur);
    c.Sheet(at + Vec{4, 7, -2}, at + Vec{13, 4, -2}, at + Vec{14, 20, -3}, 4, Fur, {.twin = true, .melt = 1});
    c.Sheet(at + Vec{6, 7, 0}, at + Vec{12, 6, 0}, at + Vec{13, 16, 0}, 2.5f, Sock, {.twin = true, .line = false});
    c.Ball(at + Vec{9, -5, 10}, {9, 6, 8}, Snow, {.twin = true, .mark = true, .glow = 0.35f});
    c.Tube({at + Vec{0, -3, 9}, at + Vec{0, -4, 14}}, 4, 2, Snow, {.line = false, .glow = 0.35f, .melt = 2})
        .Ball(at + Vec{0, -2, 15.5f}, {1.8f, 1.4f, 1.4f}, Dark);
    c.Eyes(at + Vec{6.5f, 1, 10}, eye).Mouth(at + Vec{0, -7, 11});
}
void Leg(Clay& c, Vec top, float radius, float swing) {  // a paw in a dark sock, and its twin
    c.Tube({top, {top.x, 3, top.z}}, radius, radius, Fur, {.twin = true, .swing = swing})
        .Ball({top.x, 2.5f, top.z + 1}, {radius + 0.6f, 3, radius + 1.4f}, Sock, {.twin = true, .swing = swing});
}
void Conetail(Clay& c) {
    Leg(c, {6, 10, 6}, 2.5f, 3), Leg(c, {7, 10, -7}, 2.5f, -3);
    c.Ball({0, 14, 0}, {9, 8, 12}, Fur).Ball({0, 13, 11}, {6, 7, 5}, Snow, {.mark = true, .glow = 0.2f});
    PineCone(c, {6, 17, -12}, 8, 22, {-0.4f, 0, -0.7f});
    c.Tube({{21, 34, -19}, {19, 40, -19}, {24, 45, -19}, {21, 53, -19}}, 1.5f, 0.8f, Fog);
    FoxHead(c, {0, 29, 7});
}
void Flametail(Clay& c) {
    Leg(c, {7, 14, 6}, 3, 4), Leg(c, {8, 14, -9}, 3, -4);
    c.Ball({0, 18, -1}, {10, 9, 15}, Fur).Ball({0, 18, 12}, {7, 8, 6}, Snow, {.mark = true, .glow = 0.2f});
    c.Tube({{2, 20, -12}, {13, 18, -18}}, 4, 4, Fur);
    PineCone(c, {16, 16, -18}, 8, 20, {0, 0, -0.15f});
    Blaze(c, {19, 34, -18}, 7, 22, 3);
    FoxHead(c, {0, 33, 9}, Eye::Keen);
}
void BonfireFox(Clay& c) {
    const Colour dusk = Hex(0x8A62B4);
    for (float side : {-1.f, 0.f, 1.f}) {
        float high = side ? 14 : 24;
        c.Tube({{side * 3, 18, -10}, {side * 15, high, -17}}, 4, 4, Fur);
        PineCone(c, {side * 16, high, -17}, 7, 17, {0, 0, -side * 0.3f});
        Blaze(c, {side * 21, high + 15, -17}, 7, 20 - (side == 0) * 3.f, side * 4);
    }
    Leg(c, {7, 14, 7}, 3.3f, 4), Leg(c, {8, 14, -8}, 3.3f, -4);
    c.Ball({0, 18, 0}, {10, 9, 14}, Fur);
    for (int i = 0; i < 11; ++i) {
        float a = i * 0.57f;
        c.Tube({{9 * std::sin(a), 27 + 8 * std::cos(a), 5}, {18 * std::sin(a), 26 + 15 * std::cos(a), 2}}, 5, 0.8f,
               dusk);
    }
    c.Ball({0, 19, 11}, {8, 9, 6}, dusk);
    FoxHead(c, {0, 31, 11}, Eye::Keen);
}

// ---- 8 Dew hook: blue, white belly ----
const Colour Sea = Hex(0x4F9FD6), Foam = Hex(0x9ADCF0), Pearl = Hex(0xF8F0FF);

void Dewhook(Clay& c) {
    c.Ball({8, 4, 4}, {6, 4, 7}, Sea, {.twin = true, .swing = 3});
    c.Ball({0, 16, 0}, {16, 14, 14}, Sea)
        .Tube({{0, 20, 0}, {0, 36, 0}, {3, 48, 0}, {13, 50, 0}, {15, 42, 0}}, 12, 2, Sea, {.melt = 6});
    c.Ball({0, 13, 12}, {10, 9, 8}, Snow, {.mark = true, .glow = 0.2f});
    c.Ball({15, 37, 0}, {3, 3.5f, 3}, Foam, {.glow = 0.3f})
        .Ball({16, 17, 2}, {3, 5, 4}, Sea, {.twin = true, .turn = {0, 0, 0.5f}});
    c.Eyes({6, 22, 12}).Mouth({0, 16, 14}).Cheeks({10, 17, 11});
}
void Pearlhook(Clay& c) {
    c.Ball({8, 4, 4}, {6, 4, 7}, Sea, {.twin = true, .swing = 3});
    c.Tube({{4, 12, -10}, {12, 9, -16}, {20, 15, -18}}, 6, 2, Sea)
        .Ball({22, 19, -18}, {3, 6, 3}, Foam, {.turn = {0, 0, -0.5f}});
    c.Ball({0, 16, 0}, {16, 14, 14}, Sea);
    c.Tube({{0, 20, 0}, {0, 36, -2}, {-2, 50, -2}, {11, 56, 0}, {19, 48, 2}, {14, 40, 3}, {10, 42, 4}}, 12, 1.5f, Sea,
           {.melt = 6});
    c.Ball({0, 12, 12}, {10, 10, 8}, Snow, {.mark = true, .glow = 0.2f})
        .Ball({10, 36, 9}, {4.5f, 4.5f, 4.5f}, Pearl, {.glow = 0.25f, .shine = true});
    c.Sheet({14, 22, 1}, {14, 13, 1}, {28, 12, 4}, 3.5f, Foam, {.twin = true});
    c.Eyes({6, 23, 12}).Mouth({0, 17, 14}).Cheeks({10, 18, 11});
}
void Tidecrown(Clay& c) {
    const Colour dream = Hex(0xF09AC4);
    c.Ball({9, 4, 4}, {7, 4, 8}, Sea, {.twin = true, .swing = 3});
    c.Tube({{4, 10, -10}, {18, 8, -16}, {27, 20, -16}, {21, 33, -16}, {13, 28, -16}}, 7, 2, Sea)
        .Ball({14, 27, -15}, {4, 3, 3}, Snow);
    c.Ball({0, 17, 0}, {17, 15, 15}, Sea).Ball({0, 28, 0}, {13, 10, 12}, Sea, {.melt = 6});
    for (float side : {-1.f, 1.f})
        c.Tube({{side * 6, 33, 0}, {side * 11, 46, -1}, {side * 21, 47, 0}, {side * 21, 41, 1}}, 5, 1.5f, Sea,
               {.melt = 2})
            .Ball({side * 21, 37, 2}, {3.8f, 3.8f, 3.8f}, Pearl, {.glow = 0.25f, .shine = true});
    c.Tube({{0, 35, -2}, {-3, 49, -3}, {4, 57, -2}, {10, 50, 0}}, 5.5f, 1.5f, Sea, {.melt = 2})
        .Ball({9, 46, 3}, {4.2f, 4.2f, 4.2f}, Pearl, {.glow = 0.25f, .shine = true});
    c.Ball({0, 12, 13}, {11, 11, 8}, Snow, {.mark = true, .glow = 0.2f});
    c.Sheet({14, 25, 1}, {15, 14, 1}, {29, 11, 4}, 3.5f, dream, {.twin = true});
    c.Eyes({6, 27, 12}).Mouth({0, 21, 14}).Cheeks({10, 22, 11});
}

// ---- 9 Crystal turtle: earth, teal skin, pink crystal ----
const Colour Earth = Hex(0xB98A4E), Teal = Hex(0x4FB0A0), Rose = Hex(0xFF9CD0);

void TurtleLimbs(Clay& c, float wide, Vec head) {
    c.Ball({wide, 5, 8}, {5, 5, 6}, Teal, {.twin = true, .swing = 3})
        .Ball({wide, 5, -9}, {5, 5, 5}, Teal, {.twin = true, .swing = -3});
    c.Ball(head, {11, 10, 10}, Teal).Ball(head + Vec{0, -4, 7}, {7, 4.5f, 5}, Cream, {.mark = true, .glow = 0.2f});
    c.Eyes(head + Vec{5, 2, 10}).Mouth(head + Vec{0, -4, 11}).Cheeks(head + Vec{8, -3, 8});
}
auto Plates() {
    return [](Vec p) {
        float around = std::atan2(p.x, p.z) * 1.3f;
        return std::abs(around - std::round(around)) < 0.08f || std::abs(p.y - 8) < 0.6f ? -0.28f : 0.f;
    };
}
void ShellOn(Clay& c, float radius, float high) {
    c.Lathe({0, 6, -3}, {{radius + 2, 0}, {radius + 2, 2}}, Cream, {.round = 1.5f});
    c.Lathe({0, 9, -3}, Dome(radius, high), Earth, {.round = 1, .relief = Plates()});
}
void Crystalbud(Clay& c) {
    TurtleLimbs(c, 13, {0, 14, 17}), ShellOn(c, 17, 15);
    Crystal(c, {0, 22, -3}, 5.5f, 20, Rose, {0, 0.3f, -0.15f});
}
void Crystalback(Clay& c) {
    TurtleLimbs(c, 15, {0, 16, 19}), ShellOn(c, 20, 17);
    for (Vec lump : {Vec{12, 19, 5}, {-12, 19, 5}, {14, 18, -11}, {-14, 18, -11}, {0, 24, 7}})
        c.Ball(lump, {6, 5, 6}, Earth, {.melt = 3});
    Crystal(c, {0, 25, -4}, 6, 26, Rose, {0, 0.3f, -0.1f}), Crystal(c, {10, 22, -4}, 4.5f, 19, Rose, {0, 0.8f, -0.55f}),
        Crystal(c, {-10, 22, -4}, 4.5f, 17, Rose, {0, 0.1f, 0.5f});
}
void GeodeDome(Clay& c) {
    const Colour lamp = Hex(0xFFE08A);
    ShellOn(c, 24, 34);
    c.Ball({0, 44, -3}, {12, 27, 40}, lamp, {.cut = true, .glow = 0.2f})
        .Ball({0, 24, -3}, {14, 12, 19}, lamp, {.glow = 0.5f});
    Crystal(c, {0, 24, -3}, 6, 30, Rose, {0, 0.3f, 0}, 0.3f),
        Crystal(c, {-5, 25, 5}, 4, 18, Rose, {0.2f, 0.3f, 0.2f}, 0.3f),
        Crystal(c, {6, 24, 5}, 4, 15, Rose, {0.2f, 0.3f, -0.25f}, 0.3f);
    TurtleLimbs(c, 17, {0, 14, 22});
}

// ---- 10 Paper umbrella: yellow, pink rim ----
const Colour Paper = Hex(0xF4CC4C), Rim = Hex(0xF28AB0);

void Foldbrella(Clay& c) {
    c.Tube({{0, 12, 0}, {0, 2, 0}, {5, 0, 0}, {8, 4, 0}}, 1.7f, 1.4f, Wood);
    c.Lathe({0, 9, 0}, {{13, 4}, {12, 12}, {8, 28}, {3, 41}, {0, 42}}, Paper, {.round = 1, .sides = 7, .ribs = 0.16f});
    c.Lathe({0, 9, 0}, {{13, 3}, {15.5f, 2}, {15, 5.5f}, {12.5f, 6}}, Rim, {.glow = 0.1f, .sides = 7, .ribs = 0.16f})
        .Ball({0, 42, 0}, {20, 1.2f, 20}, Rim, {.mark = true});
    c.Lathe({0, 49, 0}, {{2.5f, 0}, {2, 4}, {0, 8}}, Wood);
    for (float side : {-1.f, 1.f})
        c.Tube({{side * 10, 27, 1}, {side * 18, 31, 2}, {side * 21, 21, 3}, {side * 27, 17, 3}}, 2.2f, 1.4f, Rim);
    c.Eyes({5, 27, 12}).Mouth({0, 21, 13}).Cheeks({9, 22, 10});
}
void Umbrella(Clay& c, float y, float wide, float high) {
    c.Lathe({0, y, 0}, Dome(wide, high), Paper, {.round = 1, .sides = 10, .ribs = 0.05f, .relief = Staves(10, 0.2f)});
    c.Lathe({0, y, 0}, {{wide - 1, -1}, {wide + 1, 0}, {wide + 0.5f, 2.5f}, {wide - 2, 2}}, Rim,
            {.round = 0.8f, .sides = 10, .ribs = 0.05f});
}
void Openbrella(Clay& c) {
    for (int i = 0; i < 5; ++i) {
        float x = (i - 2) * 8.f, sway = i % 2 ? 3 : -3, end = 3 + std::abs(i - 2) * 2.f;
        c.Tube({{x, 28, 2}, {x + sway, 17, 3}, {x - sway * 0.7f, end, 3}}, 3, 1.2f, i % 2 ? Foam : Rim,
               {.swing = i % 2 ? 1.5f : -1.5f});
    }
    c.Ball({0, 25, 0}, {14, 8, 12}, Foam), Umbrella(c, 28, 25, 22);
    c.Lathe({0, 50, 0}, {{2, 0}, {2, 4}, {0, 8}}, Wood).Eyes({7, 36, 22}).Mouth({0, 31, 24}).Cheeks({12, 32, 20});
}
void RainPavilion(Clay& c) {
    for (int i = 0; i < 10; ++i) {
        Vec at{24 * std::sin(i * Pi / 5), 19, 24 * std::cos(i * Pi / 5)};
        c.Tube({at, at + Vec{0, -9, 0}}, 0.8f, 1.8f, Rim).Ball(at + Vec{0, -3, 0}, {1.8f, 1.8f, 1.8f}, Gold);
    }
    for (float x : {-9.f, 0.f, 9.f})
        c.Tube({{x, 20, 0}, {x * 1.2f + 2, 10, 2}, {x, 1, 2}}, 3.2f, 1.2f, Foam, {.swing = x ? 1.5f : -1.5f});
    c.Ball({0, 18, 0}, {14, 7, 12}, Foam), Umbrella(c, 20, 26, 18), Umbrella(c, 39, 16, 11);
    c.Lathe({0, 50, 0}, {{2, 0}, {2, 3}, {0, 6}}, Gold)
        .Eyes({7, 28, 23}, Eye::Sleepy)
        .Mouth({0, 23, 25})
        .Cheeks({12, 24, 21});
}

// ---- 11 Lamp beetle: night blue, gold ----
const Colour Night = Hex(0x625FA4), Deep = Hex(0x46446E), Lamp = Hex(0xFFD860);
const Rgba Glint = Rgb(0xFFE070);

void BeetleLegs(Clay& c, float y, float wide) {
    for (float z : {-8.f, 0.f, 8.f})
        c.Tube({{wide, y, z}, {wide + 7, y + 1, z * 1.3f}, {wide + 8, 1, z * 1.5f}}, 2, 1.3f, Deep,
               {.twin = true, .swing = z ? 2.f : -2.f});
}
void Dimbowl(Clay& c) {
    BeetleLegs(c, 9, 12);
    c.Ball({0, 15, -4}, {17, 14, 16}, Night, {.relief = [](Vec p) { return std::abs(p.x) < 0.6f ? -0.4f : 0.f; }});
    c.Ball({0, 18, 10}, {12, 11, 9}, Deep, {.glow = 0.1f})
        .Ball({0, 13, 18}, {6, 4, 4}, Cream, {.mark = true, .glow = 0.1f});
    c.Lathe({0, 28, 6}, {{5, 0}, {12, 8}, {13, 9}, {12, 9}, {4, 3}, {0, 2}}, Gold,
            {.round = 0.7f, .turn = {0.1f, 0, 0}});
    c.Tube({{0, 31, 6}, {1, 39, 6}}, 1, 0.8f, Deep).Tube({{1, 40, 6}, {3, 45, 6}, {1, 49, 6}}, 0.9f, 0.6f, Fog);
    c.Eyes({5.5f, 20, 18}, Eye::Glowing, Glint).Mouth({0, 13, 20});
}
void LampOn(Clay& c, Vec at, float size) {  // a lit paper lamp hanging from `at`
    c.Ball(at - Vec{0, size * 1.3f, 0}, {size, size * 1.1f, size}, Lamp, {.glow = 0.5f, .relief = Rings(3, 0.3f)});
    c.Lathe(at - Vec{0, size * 0.5f, 0}, {{size * 0.6f, 0}, {size * 0.5f, 2}}, Gold)
        .Lathe(at - Vec{0, size * 2.6f, 0}, {{size * 0.5f, 0}, {size * 0.6f, 2}}, Gold);
}
void Lampbearer(Clay& c) {
    BeetleLegs(c, 10, 14);
    c.Ball({0, 18, -4}, {19, 17, 17}, Night, {.relief = [](Vec p) { return std::abs(p.x) < 0.6f ? -0.4f : 0.f; }});
    c.Ball({11, 25, 2}, {4.5f, 6, 12}, Gold, {.twin = true, .mark = true, .glow = 0.2f});
    c.Ball({0, 20, 12}, {12, 11, 9}, Deep, {.glow = 0.1f})
        .Ball({0, 15, 20}, {6, 4, 4}, Cream, {.mark = true, .glow = 0.1f});
    c.Tube({{0, 29, 10}, {-2, 46, 6}, {-10, 55, 10}, {-18, 52, 16}}, 1.8f, 1.3f, Deep, {.glow = 0.2f}),
        LampOn(c, {-18, 52, 16}, 6);
    c.Eyes({5.5f, 22, 20}, Eye::Glowing, Glint).Mouth({0, 15, 22});
}
void Watchman(Clay& c) {
    c.Tube({{7, 10, 0}, {8, 4, 2}}, 5, 4.5f, Deep, {.twin = true, .swing = 3});
    c.Ball({0, 20, -5}, {16, 17, 10}, Night, {.relief = [](Vec p) { return std::abs(p.x) < 0.6f ? -0.4f : 0.f; }})
        .Ball({0, 18, 2}, {12, 13, 9}, Deep, {.glow = 0.15f, .relief = Rings(6)});
    c.Ball({0, 34, 3}, {12, 10, 10}, Deep, {.glow = 0.1f})
        .Ball({0, 29, 12}, {6, 4, 4}, Cream, {.mark = true, .glow = 0.1f});
    auto rings = [](Vec p) { return std::abs(std::hypot(p.x, p.z) - 8) < 0.6f ? -0.3f : 0.f; };
    c.Tube({{13, 25, 2}, {20, 19, 8}}, 3.5f, 3.5f, Night, {.twin = true});
    c.Lathe({-18, 17, 10}, {{11, 0}, {11, 2}, {5, 2.5f}, {4, 4}}, Gold,
            {.glow = 0.15f, .shine = true, .round = 1, .turn = {Pi / 2, 0, 0}, .relief = rings})
        .Tube({{22, 4, 12}, {19, 46, 6}}, 1.6f, 1.6f, Wood);
    c.Tube({{0, 41, -5}, {3, 53, -8}, {0, 57, 0}, {0, 56, 4}}, 1.6f, 1.2f, Night, {.glow = 0.2f}),
        LampOn(c, {0, 56, 4}, 4.5f);
    c.Eyes({5.5f, 35, 12}, Eye::Glowing, Glint).Mouth({0, 28, 14});
}

// ---- 12 Eaves lizard: ice, deep teal ----
const Colour Ice = Hex(0x9CDEEC), Slate = Hex(0x2F7E88), Frost = Hex(0xDCF6FF);

void Icicle(Clay& c, Vec from, Vec to, float wide) { c.Tube({from, to}, wide, 0.3f, Frost, {.glow = 0.2f}); }
void RoofTile(Clay& c, Vec at, float wide, float deep) {
    c.Ball(at, {wide, 4.5f, deep}, Slate, {.relief = [](Vec p) { return std::fmod(p.x + 60, 6.f) < 1 ? -0.3f : 0.f; }});
}
void Eavesling(Clay& c) {
    RoofTile(c, {0, 53, -2}, 17, 7);
    c.Tube({{3, 42, 0}, {13, 47, -3}, {18, 40, -3}}, 4, 3, Ice), Icicle(c, {18, 41, -3}, {19, 18, -3}, 3.4f);
    c.Tube({{0, 44, 4}, {0, 32, 3}, {0, 18, 4}}, 7, 8, Ice, {.glow = 0.1f})
        .Ball({0, 32, 12}, {5, 14, 5}, Frost, {.mark = true, .glow = 0.3f});
    c.Tube({{5, 42, 4}, {10, 50, 6}}, 3, 3, Ice, {.twin = true})
        .Tube({{6, 26, 6}, {13, 22, 9}}, 2.8f, 2.8f, Ice, {.twin = true});
    c.Ball({0, 14, 6}, {13, 11, 11}, Ice, {.glow = 0.15f})
        .Ball({0, 19, 15}, {9, 5, 5}, Frost, {.mark = true, .glow = 0.35f});
    Icicle(c, {9, 7, 3}, {15, -2, 0}, 3.2f), Icicle(c, {-9, 7, 3}, {-15, -2, 0}, 3.2f);
    c.Eyes({6, 12, 16}).Mouth({0, 19, 17}, {" mm ", "m  m"}).Cheeks({10, 18, 13});
}
void Icecurtain(Clay& c) {
    RoofTile(c, {0, 54, 0}, 7, 24);
    for (float z : {11.f, -12.f}) c.Tube({{3, 37, z}, {7, 43, z}, {4, 51, z}}, 3, 3, Ice, {.twin = true, .glow = 0.1f});
    c.Tube({{0, 32, 16}, {0, 30, 4}, {0, 31, -10}, {0, 36, -20}, {0, 42, -26}}, 8.5f, 3, Ice, {.glow = 0.15f});
    for (float z : {11.f, 3.5f, -4.f, -11.f, -18.f})
        Icicle(c, {0, 26 + (z < -10) * 4.f, z}, {0, 4 + std::abs(z + 3) * 0.8f, z - 1}, 4.2f);
    c.Ball({0, 27, 22}, {13, 11, 11}, Ice, {.glow = 0.15f})
        .Ball({0, 32, 31}, {9, 5, 5}, Frost, {.mark = true, .glow = 0.35f});
    Icicle(c, {9, 20, 19}, {16, 10, 16}, 3.2f), Icicle(c, {-9, 20, 19}, {-16, 10, 16}, 3.2f);
    c.Eyes({6, 25, 32}, Eye::Sleepy).Mouth({0, 32, 33}, {" mm ", "m  m"}).Cheeks({10, 31, 29});
}
void Skyfrost(Clay& c) {
    c.Tube({{0, 42, 14},
            {0, 36, 0},
            {0, 28, 2},
            {0, 20, 14},
            {0, 10, 10},
            {0, 9, -8},
            {0, 18, -20},
            {0, 32, -20},
            {0, 40, -14}},
           8, 2, Ice, {.glow = 0.1f});
    c.Ball({0, 24, 16}, {5, 12, 8}, Frost, {.mark = true, .glow = 0.2f}), Icicle(c, {0, 38, -15}, {0, 50, -12}, 3.5f);
    for (Vec paw : {Vec{9, 19, 15}, {8, 4, -2}}) {
        float swing = paw.z > 0 ? 2 : -2;
        c.Ball(paw, {6, 4.5f, 5}, Snow, {.twin = true, .glow = 0.2f, .swing = swing})
            .Ball(paw + Vec{2, -1, 5}, {4, 3.5f, 4}, Snow, {.twin = true, .line = false, .glow = 0.2f, .swing = swing});
    }
    for (float a = -2; a < 2.1f; a += 0.5f)
        Icicle(c, {7 * std::sin(a), 44 + 7 * std::cos(a), 8}, {19 * std::sin(a), 42 + 16 * std::cos(a), 0}, 4);
    for (Vec tuft : {Vec{0, 34, -5}, {0, 26, -4}}) Icicle(c, tuft + Vec{0, -2, 5}, tuft + Vec{0, 4, -7}, 4);
    c.Ball({0, 44, 15}, {12, 10, 11}, Ice, {.glow = 0.15f}).Ball({0, 39, 24}, {8, 5, 7}, Frost, {.glow = 0.25f});
    c.Tube({{6, 52, 12}, {9, 58, 5}}, 2.2f, 0.8f, Slate, {.twin = true})
        .Tube({{6, 39, 29}, {14, 36, 30}, {17, 41, 28}}, 1.1f, 0.7f, Slate, {.twin = true});
    c.Eyes({6.5f, 46, 24}, Eye::Keen).Mouth({0, 38, 31}, {"mmmm"});
}

// ---- 13 The bell whale ----
const Colour Dream = Hex(0xE88AB5), Brass = Hex(0xF4C95A);

void Bellwhale(Clay& c) {
    c.Tube({{0, 14, 0}, {0, 8, 0}}, 2, 2, Brass).Ball({0, 6, 0}, {5, 5, 5}, Brass, {.glow = 0.1f, .shine = true});
    c.Lathe({0, 13, 0}, Dome(20, 30), Dream, {.shine = true, .round = 1.5f});
    c.Ball({0, 14, 19}, {13, 11, 14}, Cream,
           {.mark = true, .glow = 0.2f, .relief = [](Vec p) { return std::fmod(p.x + 60, 4.f) < 1 ? -0.25f : 0.f; }});
    c.Lathe({0, 13, 0}, {{24, 0}}, Brass, {.glow = 0.1f, .shine = true, .round = 3})
        .Lathe({0, 37, 0}, {{13, 0}}, Brass, {.round = 1.3f});
    c.Tube({{0, 42, 0}, {0, 49, 0}}, 4.5f, 3, Dream, {.melt = 4});
    c.Ball({8, 53, 0}, {9, 4, 3}, Dream, {.twin = true, .melt = 2, .turn = {0, 0, 0.35f}})
        .Ball({22, 19, 4}, {3, 4, 6}, Dream, {.twin = true});
    c.Eyes({11, 29, 14}, Eye::Small).Mouth({0, 26, 20}, {"m      m", " mmmmmm "}).Cheeks({14, 25, 12}, Rgb(0xFFC0A0));
}
// ---- Stand-ins ----
void StrawDummy(Clay& c) {
    c.Tube({{0, 0, 0}, {0, 50, 0}}, 2, 2, Wood)
        .Tube({{-21, 27, 0}, {21, 27, 0}}, 3.5f, 3.5f, Straw,
              {.relief = [](Vec p) { return std::fmod(p.x + 60, 3.f) < 0.8f ? -0.2f : 0.f; }});
    for (int i = 0; i < 9; ++i)
        c.Tube({{6 * std::sin(i * 0.7f), 14, 6 * std::cos(i * 0.7f)},
                {10 * std::sin(i * 0.7f), 5, 10 * std::cos(i * 0.7f)}},
               3, 0.8f, Straw);
    c.Ball({0, 22, 0}, {10, 11, 9}, Straw, {.relief = Staves(16)})
        .Ball({0, 41, 0}, {12, 11, 11}, Straw, {.glow = 0.1f, .relief = Staves(18, 0.15f)});
    c.Lathe({0, 31, 0}, {{7, 0}}, String, {.round = 2}).Lathe({0, 16, 0}, {{9.5f, 0}}, String, {.round = 1.5f});
    c.Mouth({0, 38, 12}, {"m m m", " m m "})
        .Mouth({5, 44, 11}, {"m m", " m ", "m m"})
        .Mouth({-5, 44, 11}, {"m m", " m ", "m m"});
}
void Bundle(Clay& c) {  // nobody knows what is in it
    const Colour cloth = Hex(0x7E8CC8);
    c.Ball({7, 3, 4}, {5, 3.5f, 6}, Wood, {.twin = true, .swing = 3});
    c.Ball({0, 20, 0}, {18, 16, 16}, cloth, {.relief = Staves(9, 0.15f)})
        .Ball({0, 36, 0}, {5, 4, 5}, cloth)
        .Sheet({1, 37, 0}, {17, 46, 2}, {13, 35, 2}, 4, cloth, {.twin = true});
    c.Mouth({0, 21, 17}, {" mmmm ", "mm  mm", "    mm", "   mm ", "  mm  ", "      ", "  mm  "}, Rgb(0xFFF0D0));
}

struct Creature {
    std::string model;  // as the game's tables name it
    void (*shape)(Clay&);
    float turn = 0.35f;
};

const Creature creatures[] = {
    {"VNP_Monster_1011_00", Leafwrap},
    {"VNP_Monster_1012_00", Reedhat},
    {"VNP_Monster_1013_00", Greencloak},
    {"VNP_Monster_1021_00", SailEar},
    {"VNP_Monster_1022_00", Twinsail},
    {"VNP_Monster_1023_00", OldCloudsail},
    {"VNP_Monster_1031_00", Ringstone},
    {"VNP_Monster_1032_00", Millcollar},
    {"VNP_Monster_1033_00", Rampart},
    {"VNP_Monster_1041_00", Burrball},
    {"VNP_Monster_1042_00", Ironburr},
    {"VNP_Monster_1043_00", BurrKing},
    {"VNP_Monster_1051_00", Yarnling},
    {"VNP_Monster_1052_00", Needlewalk},
    {"VNP_Monster_1053_00", VeilEye},
    {"VNP_Monster_1061_00", Scarflet},
    {"VNP_Monster_1062_00", ScarfSparrer},
    {"VNP_Monster_1063_00", GreatScarf},
    {"VNP_Monster_1071_00", Conetail},
    {"VNP_Monster_1072_00", Flametail},
    {"VNP_Monster_1073_00", BonfireFox, 0.15f},
    {"VNP_Monster_1081_00", Dewhook},
    {"VNP_Monster_1082_00", Pearlhook},
    {"VNP_Monster_1083_00", Tidecrown},
    {"VNP_Monster_1091_00", Crystalbud},
    {"VNP_Monster_1092_00", Crystalback},
    {"VNP_Monster_1093_00", GeodeDome},
    {"VNP_Monster_1101_00", Foldbrella},
    {"VNP_Monster_1102_00", Openbrella},
    {"VNP_Monster_1103_00", RainPavilion},
    {"VNP_Monster_1111_00", Dimbowl},
    {"VNP_Monster_1112_00", Lampbearer},
    {"VNP_Monster_1113_00", Watchman},
    {"VNP_Monster_1121_00", Eavesling},
    {"VNP_Monster_1122_00", Icecurtain, 0.9f},
    {"VNP_Monster_1123_00", Skyfrost, 0.8f},
    {"VNP_Monster_1131_00", Bellwhale, 0.2f},
    {"vnp_monster_8880_00", Bundle},
    {"VNP_COMMON_PET", StrawDummy},
};

Picture Walk(const Clay& clay) {  // rows: down, left, right, up; columns: step, stand, other step, stand
    constexpr float Turns[] = {0, 1.15f, -1.15f, Pi}, Strides[] = {1, 0, -1, 0};
    Picture sheet(128);
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            sheet.Draw(clay.Draw({.turn = Turns[row],
                                  .tilt = 0.3f,
                                  .scale = 0.5f,
                                  .size = 32,
                                  .foot = 3,
                                  .stride = Strides[column]}),
                       column * 32, row * 32);
    return sheet;
}

Picture Bust(const Clay& clay, float turn) {  // head and shoulders, rounded off below
    Picture pic =
        clay.Draw({.turn = std::min(turn, 0.5f), .scale = 0.74f, .size = 32, .focus = clay.Gaze() + Vec{2, 3, 0}});
    for (int y = 0; y < 32; ++y)
        for (int x = 0; x < 32; ++x) {
            float across = std::abs(x - 15.5f) / 15, down = std::abs(y - 15.5f) / 15;
            if (std::pow(across, 4.f) + std::pow(down, 4.f) > 1.05f) pic.Put(x, y, Clear, Clear);
        }
    return pic.Outline().Scaled(2);
}

Set set("Creatures", [](Set& set) {
    for (const Creature& creature : creatures) {
        Clay clay;
        creature.shape(clay);
        const std::string& name = creature.model;
        set.Add(name + "_front", [=] { return clay.Draw({.turn = creature.turn}); });
        set.Add(name + "_back", [=] { return clay.Draw({.turn = creature.turn + Pi}); });
        set.AddTo("Portraits", name, [=] { return Bust(clay, creature.turn); });
        set.Add(name + "_follow", [=] { return Walk(clay); });
    }
});

}  // namespace
