// Things that stand in the world, each with an oval shadow that extends to the right. Trees and flat things are drawn;
// round and built ones are clay, seen from the front and above like the people.
#include "Crafts.h"
#include "Thing.h"

namespace {

const Colour Wood = Hex(0xA87248), DarkWood = Hex(0x7A5040), Straw = Hex(0xEBC878), Gold = Hex(0xF2BC3C),
             Iron = Hex(0x98A6B4), Stone = Hex(0xBCB2BC), Crimson = Hex(0xD84C40), Snow = Hex(0xFFFAF0),
             Leaf = Hex(0x62B058), Sky = Hex(0x6A9CE0), Clay_ = Hex(0xC87C58);

// ---- Trees ----

// Size 1 is for single trees, 0.65 for woods, where it doesn't hide players who walk behind it.
Picture Round(float hue, float value = 1, Colour fruit = {}, float size = 1) {
    Picture p(int(50 * size) + 2, int(54 * size) + 2);
    const Colour dark{hue, .6f, .62f * value}, light{hue - .03f, .58f, .78f * value}, bark{.07f, .5f, .52f};
    const Look soft{.line = false};
    auto ball = [&](float x, float y, float wide, float high, Colour colour, Look look = {}) {
        p.Ball(x * size, y * size, wide * size, high * size, colour, 0, look);
    };
    auto wood = [&](Point from, Point to, float start, float end, Look look = {}) {
        p.Tube({{from.x * size, from.y * size}, {to.x * size, to.y * size}}, start * size, end * size, bark, look);
    };
    wood({25, 51}, {25, 36}, 4.6f, 3.6f);
    wood({22, 52}, {20, 53}, 2, 1.4f, soft);
    wood({28, 52}, {31, 53}, 2, 1.4f, soft);
    ball(14, 32, 11, 9.5f, dark);
    ball(36, 32, 11, 9.5f, dark);
    ball(25, 34, 12, 8, dark);
    for (auto [x, y, wide, high] :
         {std::tuple(25, 20, 15, 13), {16, 24, 8, 7}, {34, 25, 8, 7}, {23, 14, 9, 7}, {30, 18, 6, 5}})
        ball(x, y, wide, high, light, soft);
    if (fruit.value > 0)
        for (auto [x, y] : {std::pair(13, 26), {22, 17}, {33, 22}, {27, 31}, {39, 32}, {17, 35}})
            ball(x, y, 2.2f, 2.2f, fruit);
    return p.Outline();
}
Picture Fir(float value, float size = 1) {
    Picture p(int(42 * size) + 2, int(66 * size) + 2);
    p.Tube({{21 * size, 64 * size}, {21 * size, 52 * size}}, 4 * size, 3.4f * size, {.06f, .45f, .45f});
    for (int i = 0; i < 4; ++i) {
        float foot = (58 - i * 13.f) * size, wide = (19 - i * 3.8f) * size, middle = 21 * size;
        Colour tone{.44f, .48f, (.5f + i * .05f) * value};
        for (float side : {-.66f, .66f, 0.f}) {
            float drop = foot - std::abs(side) * 3 * size, at = middle + side * wide;
            p.Spike({at - wide * .5f, drop}, {middle + side * wide * .3f, foot - 21 * size}, {at + wide * .5f, drop},
                    tone, {.line = side == 0, .glow = -std::abs(side) * .15f});
        }
    }
    return p.Outline();
}
Picture Bush(Colour tone, Colour berry = {}) {
    Picture p(30, 24);
    p.Ball(9, 15, 7.5f, 6.5f, Darker(tone, .85f))
        .Ball(20, 15, 7.5f, 6.5f, Darker(tone, .85f))
        .Ball(14.5f, 11.5f, 9, 8, tone, 0, {.line = false});
    if (berry.value > 0)
        for (auto [x, y] : {std::pair(8, 14), {14, 9}, {19, 14}, {13, 17}, {22, 18}}) p.Ball(x, y, 1.7f, 1.7f, berry);
    return p.Outline();
}
Picture FallenTree() {  // lies across a path; one tile wide and two high
    Picture p(42, 48);
    const Colour crown = Hex(0x4C9C54), light = Hex(0x64B45C);
    p.Ball(27, 9, 10, 7, crown)
        .Ball(34, 14, 7, 6, crown)
        .Ball(20, 13, 6, 5, crown)
        .Ball(29, 8, 7, 5, light, 0, {.line = false});
    p.Tube({{11, 40}, {27, 14}}, 6, 4.4f, Wood)
        .Ball(9.5f, 41, 5, 5.6f, Hex(0xE8C490), .55f)
        .Ball(9.5f, 41, 2.6f, 3, Hex(0xC89864), .55f, {.line = false});
    p.Tube({{21, 27}, {31, 28}}, 1.6f, 1, Wood)
        .Ball(32, 27, 3.4f, 2.6f, light)
        .Tube({{15, 30}, {9, 25}}, 1.4f, 1, Wood);
    return p.Outline().Shadow(22, 31, 13, 13);
}
Picture Reeds() {
    Picture p(20, 26);
    for (auto [x, high, lean] : {std::tuple(4, 15, -1), {8, 21, 0}, {11, 13, 1}, {14, 18, 1}}) {
        p.Line(x, 25, x + lean, 25 - high, Rgb(0x4C8C48)).Line(x + 1, 25, x + 2 + lean, 25 - high / 2, Rgb(0x84C068));
        if (high > 14)
            p.Fill(x + lean - 1, 24 - high, 3, 6, Rgb(0x5C3A34)).Fill(x + lean, 24 - high, 1, 5, Rgb(0x9A6444));
    }
    return p;
}
Picture LilyPad(bool flower) {
    Picture p(20, 14);
    p.Ball(9, 8, 8, 5, Leaf, 0, {.glow = .15f}).Shape({{9, 8}, {19, 3}, {19, 8}}, Clear);
    if (flower)
        p.Ball(6, 5, 2, 3, Hex(0xF8B0CC), -.5f)
            .Ball(11, 5, 2, 3, Hex(0xF8B0CC), .5f)
            .Ball(8.5f, 5, 2, 3.4f, Hex(0xFFD8E4));
    return p.Outline();
}

// ---- Small marks ----

Picture Sparkle(int step) {  // marks an item to pick up; four frames
    Picture p(16);
    const int r[] = {2, 4, 6, 4};
    for (int i = -r[step]; i <= r[step]; ++i)
        p.Put(8 + i, 8, std::abs(i) < 2 ? White : Rgb(0xFFE890), Clear)
            .Put(8, 8 + i, std::abs(i) < 2 ? White : Rgb(0xFFE890), Clear);
    if (step == 2)
        for (int i : {-2, 2}) p.Put(8 + i, 8 + i, White, Clear).Put(8 + i, 8 - i, White, Clear);
    return p;
}
Picture DigHint() {
    Picture p(18, 12);
    return p.Ball(9, 8, 7, 2.8f, Hex(0x8A5E44))
        .Ball(6, 6, 3, 2, Hex(0xB4825C))
        .Ball(12, 6.5f, 2.6f, 1.8f, Hex(0xB4825C))
        .Line(8, 1, 10, 3, Rgb(0xFFF0C0))
        .Line(10, 1, 8, 3, Rgb(0xFFF0C0))
        .Outline();
}

// ---- Clay ----

void Post(Clay& c, float x, float high, float thick = 2, Colour tone = Wood) {
    c.Box({x, high / 2, 0}, {thick, high / 2, thick}, tone, {.round = .5f});
}
void BellAt(Clay& c, Vec at, float size, Colour tone = Gold) {  // at: the top of the bell
    c.Lathe(at + Vec{0, -10 * size, 0},
            {{7.4f * size, 0}, {6 * size, 2 * size}, {5 * size, 6 * size}, {3 * size, 9 * size}, {0, 10 * size}}, tone,
            {.shine = true, .round = .5f * size});
    c.Ball(at + Vec{0, -11.5f * size, 0}, {1.8f * size, 1.8f * size, 1.8f * size}, DarkWood);
}
void FenceAcross(Clay& c) {  // repeats every 16 pixels
    for (float y : {5.f, 10.f}) c.Box({0, y, -1}, {12, 1.2f, .8f}, Wood, {.round = .4f});
    Post(c, 0, 13, 1.8f, Hex(0xC08C5C));
}
void FenceDown(Clay& c) {
    for (float y : {5.f, 10.f}) c.Box({0, y, 0}, {.8f, 1.2f, 26}, Wood, {.round = .4f});
    Post(c, 0, 13, 1.8f, Hex(0xC08C5C));
}
void Sign(Clay& c) {
    Post(c, 0, 10, 1.5f);
    c.Box({0, 13, 1.5f}, {8, 4.6f, 1}, Straw, {.round = .6f, .relief = Rings(3)});
}
void Signpost(Clay& c) {
    Post(c, 0, 26, 1.6f);
    c.Box({3, 21, 2}, {7, 2.4f, .8f}, Straw, {.round = .5f}).Sheet({10, 24, 2}, {10, 18, 2}, {14, 21, 2}, 1.6f, Straw);
    c.Box({-3, 14, 2}, {7, 2.4f, .8f}, Wood, {.round = .5f})
        .Sheet({-10, 17, 2}, {-10, 11, 2}, {-14, 14, 2}, 1.6f, Wood);
}
void Board(Clay& c, Colour roof, bool list) {  // a notice board, or a single long list
    Post(c, -12, 24);
    Post(c, 12, 24);
    c.Box({0, 16, 0}, {13, 8, 1}, Hex(0xC89868), {.round = .6f})
        .Box({0, 26, 0}, {16, 1.4f, 4}, roof, {.round = .8f, .turn = {.3f, 0, 0}});
    if (list) c.Box({0, 16, 2}, {8, 6.6f, .3f}, Snow, {.round = .2f, .relief = Rings(3, .35f)});
    else
        for (auto [x, y, tone] :
             {std::tuple(-7.f, 17.f, 0xFFFAF0), {0.f, 15.f, 0xFFE8B8}, {7.f, 18.f, 0xFFFAF0}, {6.f, 11.f, 0xD8ECFF}})
            c.Box({x, y, 2}, {2.4f, 2.6f, .3f}, Hex(tone), {.glow = .1f, .round = .2f});
}
void BenchDown(Clay& c) {  // seen from its end
    for (float z : {-17.f, 17.f}) c.Box({0, 3, z}, {5, 3, 1.4f}, DarkWood, {.round = .4f});
    c.Box({0, 7, 0}, {6, 1, 21}, Wood, {.round = .6f, .relief = Grain(4)});
}
void Bench(Clay& c) {
    for (float x : {-16.f, 16.f}) c.Box({x, 3, 0}, {1.6f, 3, 4}, DarkWood, {.round = .4f});
    c.Box({0, 7, 0}, {20, 1.2f, 5.5f}, Wood, {.round = .6f, .relief = Grain(8)});
}
void BellBench(Clay& c) {  // three tiles wide, with a bell on each
    c.Box({0, 2.5f, 0}, {23, 2.5f, 5}, DarkWood, {.round = .5f}).Box({0, 5.6f, 0}, {24, 1, 6}, Wood, {.round = .6f});
    const Colour cloth[] = {Hex(0x58C465), Hex(0x9CB7E8), Hex(0x9A8676)};
    for (int i = 0; i < 3; ++i) {
        c.Ball({i * 16.f - 16, 7.4f, 0}, {6, 1.6f, 4.6f}, cloth[i], {.glow = .2f});
        BellAt(c, {i * 16.f - 16, 17, 0}, .8f);
    }
}
void GreatBell(Clay& c, float aside) {
    c.Box({0, 2, 0}, {30, 2, 13}, Stone, {.round = 1}).Box({0, 5, 0}, {26, 1.5f, 10}, Hex(0xCCC2CC), {.round = .8f});
    for (float x : {-23.f, 23.f}) c.Box({x, 26, 0}, {2.4f, 21, 2.4f}, Crimson, {.round = .6f});
    c.Box({0, 48, 0}, {25, 2.4f, 3}, Crimson, {.round = .8f})
        .Lathe({0, 51, 0}, {{27, 1}, {24, 0}, {12, 5}, {4, 9}, {0, 10}}, Hex(0x4C8C8C),
               {.round = 1, .turn = {0, .785f, 0}, .sides = 4});
    BellAt(c, {aside, 45, 0}, 2.5f, Hex(0xD8A848));
}
void Statue(Clay& c, Colour stone) {  // a listening figure
    c.Box({0, 4, 0}, {11, 4, 8}, Darker(stone, .85f), {.round = 1})
        .Box({0, 9, 0}, {9, 1.4f, 6.5f}, stone, {.round = .8f});
    c.Lathe({0, 10, 0}, {{7, 0}, {5.5f, 8}, {3, 13}, {0, 13}}, stone, {.round = .8f})
        .Ball({0, 28, 0}, {7, 6.4f, 6.4f}, stone)
        .Tube({{5, 20, 0}, {9, 24, 2}, {7.5f, 28, 2}}, 1.8f, 1.8f, stone);
    c.Tube({{-5, 20, 0}, {-8, 15, 3}}, 1.8f, 1.8f, stone);
    BellAt(c, {-8, 15, 4}, .45f, stone);
}
void Lamp(Clay& c, bool lit) {
    c.Lathe({0, 0, 0}, {{3.4f, 0}, {1.6f, 3}, {1.2f, 22}, {0, 22}}, Hex(0x5C5470), {.round = .4f})
        .Box({0, 29, 0}, {3, 4, 3}, lit ? Hex(0xFFDC70) : Hex(0xC8DCE8), {.glow = lit ? .6f : .1f, .round = .6f});
    c.Lathe({0, 33.5f, 0}, {{5, 0}, {2, 3}, {0, 4.4f}}, Hex(0x5C5470), {.round = .5f})
        .Lathe({0, 24, 0}, {{3.6f, 0}, {3.6f, .6f}}, Hex(0x5C5470), {.round = .5f});
}
void Scarecrow(Clay& c, int hat) {
    c.Tube({{0, 0, 0}, {0, 20, 0}}, 1.4f, 1.4f, Wood)
        .Tube({{-13, 20, 0}, {13, 20, 0}}, 1.3f, 1.3f, Wood)
        .Lathe({0, 9, 0}, {{7, 0}, {5, 8}, {3, 13}, {0, 13}}, Hex(0x6C8CC4), {.round = .8f});
    c.Tube({{6, 20, 0}, {11, 20, 0}}, 2.4f, 2.8f, Hex(0x6C8CC4), {.twin = true})
        .Ball({13, 18, 0}, {2.4f, 3, 2}, Straw, {.twin = true})
        .Ball({0, 28, 0}, {7, 6.4f, 6.4f}, Straw);
    c.Lathe({0, 21.5f, 0}, {{4, 0}}, Crimson, {.round = 1.2f}).Eyes({2.8f, 28, 6}, Eye::Small);
    if (hat == 0) c.Lathe({0, 32, 0}, {{12, 0}, {11, 1}, {6, 1.6f}, {5, 7}, {0, 8}}, Hex(0xC89848), {.round = .6f});
    if (hat == 1)
        c.Lathe({0, 32, 0}, {{8.5f, 0}, {8, 1}, {5.5f, 1.4f}, {5.5f, 12}, {0, 12}}, Hex(0x4A4464), {.round = .5f})
            .Lathe({0, 34, 0}, {{6, 0}, {6, 1}}, Crimson, {.round = .4f});
    if (hat == 2)
        c.Tube({{0, 33, 0}, {4, 40, 0}, {10, 38, 0}}, 6.4f, 1.4f, Hex(0x8CB4E8))
            .Lathe({0, 32, 0}, {{6.6f, 0}}, Snow, {.round = 1.4f})
            .Ball({11, 36, 0}, {2.2f, 2.2f, 2.2f}, Snow);
    if (hat == 3) c.Lathe({0, 31, 0}, {{13, 0}, {3, 8}, {0, 9}}, Hex(0xD8B060), {.round = .6f});
    if (hat == 4)
        c.Ball({0, 36, 0}, {8, 5, 7.4f}, Snow).Lathe({0, 32, 0}, {{6.8f, 0}, {6.6f, 2}}, Snow, {.round = .8f});
}
void BellRow(Clay& c, int bells, float high) {  // bells on a beam
    float half = bells * 8.f - 2;
    for (float x : {-half, half}) Post(c, x, high, 1.6f);
    c.Box({0, high, 0}, {half + 2, 1.4f, 1.6f}, Crimson, {.round = .5f});
    for (int i = 0; i < bells; ++i)
        BellAt(c, {i * (2 * half - 12) / std::max(1, bells - 1) - half + 6, high - 2, 0}, .62f + i % 3 * .12f);
}
void BellShelf(Clay& c) {  // four tiles wide, against the wall
    c.Box({0, 14, 0}, {31, 14, 4}, Wood, {.round = .8f});
    for (float y : {21.f, 8.f}) {
        c.Box({0, y, 4}, {29, 5.4f, 3}, DarkWood, {.cut = true});
        for (int i = 0; i < 6; ++i)
            BellAt(c, {i * 9.6f - 24, y + 4.6f, 3}, .55f, i % 3 == 1 ? Hex(0xC8D0DC) : i % 3 ? Hex(0xD08850) : Gold);
    }
}
void BellBox(Clay& c) {
    c.Box({0, 5, 0}, {14, 5, 7}, Wood, {.round = .6f, .relief = Rings(3)})
        .Box({0, 10, 0}, {12, 3, 5}, DarkWood, {.cut = true});
    for (float x : {-8.f, 0.f, 8.f}) BellAt(c, {x, 15, x ? 1.f : -1.f}, .7f);
}
void WhaleBell(Clay& c) {  // a bell of stone, on the island in the lake
    c.Lathe({0, 0, 0}, {{15, 0}, {15, 3}, {0, 3}}, Stone, {.round = 1})
        .Lathe({0, 4, 0}, {{12, 0}, {10, 3}, {9, 12}, {5, 18}, {0, 20}}, Hex(0xC8A8C4), {.round = .8f});
    c.Sheet({0, 22, 0}, {-11, 32, 0}, {-4, 32, 0}, 2.4f, Hex(0xC8A8C4))
        .Sheet({0, 22, 0}, {11, 32, 0}, {4, 32, 0}, 2.4f, Hex(0xC8A8C4))
        .Lathe({0, 5, 0}, {{12, 0}}, Gold, {.round = 1.3f})
        .Eyes({4, 13, 9}, Eye::Small);
}
void CampFire(Clay& c) {
    for (int i = 0; i < 5; ++i)
        c.Ball({6.6f * std::cos(i * 1.257f), 1.6f, 5 * std::sin(i * 1.257f)}, {2.6f, 2, 2.4f}, Stone);
    c.Tube({{-5, 2, 0}, {5, 4, 0}}, 1.3f, 1.3f, DarkWood)
        .Tube({{5, 2, 1}, {-5, 4, 1}}, 1.3f, 1.3f, DarkWood)
        .Ball({0, 8, 0}, {4, 7, 3.4f}, Hex(0xF07838), {.glow = .5f})
        .Ball({0, 6.4f, 1.4f}, {2.4f, 4.6f, 3}, Hex(0xFFE070), {.glow = .6f});
}
void Cart(Clay& c) {  // with barley on it
    c.Box({0, 9, 0}, {14, 2, 7}, Wood, {.round = .6f, .relief = Grain(4)})
        .Ball({0, 13, 0}, {13, 6, 6.4f}, Hex(0xF0C860), {.relief = Rings(3, .18f)})
        .Tube({{13, 9, 5}, {20, 7, 5}}, 1, 1, Wood);
    for (float x : {-8.f, 8.f}) c.Lathe({x, 5, 8}, {{5, -1}, {5, 1}}, DarkWood, {.round = .6f, .turn = {1.57f, 0, 0}});
}
void EchoWall(Clay& c) {  // a wall shaped like an ear
    c.Box({0, 15, 0}, {28, 15, 5}, Hex(0x84749A), {.round = 2.4f});
    for (float r : {11.f, 7.f, 3.f})
        c.Lathe({0, 15, 7.4f}, {{r, 0}}, Hex(r == 7 ? 0x9C8CB0 : 0x6A5C80), {.round = 1.5f, .turn = {1.57f, 0, 0}});
}
void ErrandDesk(Clay& c) {
    c.Box({0, 6, 0}, {14, 6, 6}, Wood, {.round = .6f, .relief = Grain(7)})
        .Box({0, 13, 0}, {16, 1, 8}, Straw, {.round = .5f})
        .Box({-5, 14.6f, 2}, {4.6f, .6f, 3.6f}, Snow, {.glow = .1f, .round = .2f})
        .Lathe({8, 14, 0}, {{2.4f, 0}, {2, 3}, {0, 3}}, Hex(0x44508C), {.round = .4f})
        .Tube({{8, 16, 0}, {11, 24, 0}}, .7f, .9f, Snow);
}
void Gears(Clay& c) {  // the gears of the mill, four tiles wide
    auto wheel = [&](Vec at, float r, int teeth, Colour tone) {
        c.Lathe(at, {{r, -1.6f}, {r, 1.6f}, {r - 4, 1.6f}, {r - 4, -1.6f}}, tone,
                {.round = .6f, .turn = {1.57f, 0, 0}});
        for (int i = 0; i < teeth; ++i)
            c.Box(at + Vec{(r + 1.6f) * std::cos(i * 6.2832f / teeth), (r + 1.6f) * std::sin(i * 6.2832f / teeth), 0},
                  {1.5f, 1.5f, 1.5f}, tone, {.round = .4f, .turn = {0, 0, i * 6.2832f / teeth}});
        for (int i = 0; i < 2; ++i) c.Box(at, {r - 3, 1.2f, 1}, tone, {.round = .3f, .turn = {0, 0, i * 1.57f + .4f}});
        c.Ball(at + Vec{0, 0, 1.4f}, {2.6f, 2.6f, 1.6f}, Gold);
    };
    c.Box({0, 1, 0}, {30, 1.4f, 8}, DarkWood, {.round = .5f});
    wheel({-11, 21, 0}, 15, 14, Wood);
    wheel({16, 13, 3}, 9, 9, Hex(0xC89058));
    Post(c, 27, 34, 1.8f);
}
void Hammock(Clay& c) {
    for (float x : {-15.f, 15.f}) Post(c, x, 18, 1.5f);
    c.Tube({{-14, 16, 0}, {-7, 8, 1}, {0, 6, 1}, {7, 8, 1}, {14, 16, 0}}, 1.4f, 1.4f, Hex(0x8CC0E4))
        .Ball({0, 6.4f, 1}, {10, 3, 5}, Hex(0x8CC0E4), {.relief = Grain(3)})
        .Ball({-6, 9.4f, 1}, {3.4f, 1.8f, 2.8f}, Snow);
}
void Net(Clay& c) {
    for (float x : {-14.f, 14.f}) Post(c, x, 20, 1.2f);
    c.Box({0, 12, 0}, {13, 7, .7f}, Hex(0xD8C8A0),
          {.relief =
               [](Vec p) { return std::fmod(p.x + p.y + 60, 4) < 1 || std::fmod(p.x - p.y + 60, 4) < 1 ? .1f : -.5f; }})
        .Ball({-6, 10, 1.6f}, {3, 1.8f, 1}, Sky)
        .Ball({6, 13, 1.6f}, {2, 2, 1.4f}, Crimson);
}
void Pier(Clay& c) {
    c.Box({0, 4, 0}, {16, 1, 7}, Wood, {.round = .4f, .relief = Grain(4)});
    for (float x : {-14.f, 14.f}) c.Box({x, 4, 7}, {1.4f, 5, 1.4f}, DarkWood, {.round = .4f});
}
void Rope(Clay& c) {
    for (float y : {1.6f, 4.2f, 6.8f}) c.Lathe({0, y, 0}, {{5 - y * .16f, 0}}, Hex(0xDCC08C), {.round = 1.4f});
}
void Stones(Clay& c, int which) {
    if (which == 0)
        for (auto [x, r] : {std::pair(-9.f, 6.f), {1.f, 5.f}, {9.f, 6.6f}})
            c.Ball({x, r * .6f, r > 6 ? 0.f : 2.f}, {r, r * .72f, r * .8f}, r == 5 ? Hex(0xCCC4CC) : Stone);
    if (which == 1)  // stepping stones
        for (float x : {-8.f, 8.f}) c.Lathe({x, 0, 0}, {{6, 0}, {5.4f, 3}, {0, 3}}, Stone, {.round = .7f});
    if (which == 2)  // the mason's blocks, three tiles wide
        for (auto [x, y, z] :
             {std::tuple(-15.f, 5.f, 0.f), {0.f, 5.f, 0.f}, {15.f, 5.f, 0.f}, {-8.f, 15.f, -1.f}, {7.f, 15.f, -1.f}})
            c.Box({x, y, z}, {6.6f, 4.4f, 6}, x == 0 ? Hex(0xD8B49C) : Stone,
                  {.round = .8f, .turn = {0, x * .006f, 0}});
    if (which == 3)  // an unfinished wall
        for (auto [x, y] : {std::pair(-11.f, 3.f), {0.f, 3.f}, {11.f, 3.f}, {-6.f, 9.f}, {5.f, 9.f}, {-11.f, 15.f}})
            c.Box({x, y, 0}, {4.8f, 2.5f, 3.4f}, std::fmod(x + 22, 2) > 0 ? Hex(0xCCC4CC) : Stone, {.round = .5f});
}
void FlowerBed(Clay& c) {
    c.Box({0, 2, 0}, {7.4f, 1.6f, 5}, Hex(0x8A5E44), {.round = .8f}).Ball({0, 5, 0}, {7, 3, 4.4f}, Leaf);
    const Colour petals[] = {Hex(0xF88CA4), Hex(0xFFD860), Snow, Hex(0xB8A0F0)};
    for (int i = 0; i < 5; ++i)
        c.Ball({i * 3.f - 6, 7.6f + i % 2 * 1.6f, 3 - i % 2 * 2.f}, {1.7f, 1.7f, 1.5f}, petals[i % 4], {.glow = .2f});
}
void BigTree(Clay& c) {
    c.Tube({{0, 0, 0}, {0, 26, 0}}, 6, 4.4f, Wood)
        .Tube({{0, 18, 0}, {-12, 30, 0}}, 3, 2, Wood)
        .Tube({{0, 18, 0}, {12, 30, 0}}, 3, 2, Wood);
    for (auto [x, y, r] :
         {std::tuple(-14.f, 34.f, 11.f), {14.f, 34.f, 11.f}, {0.f, 36.f, 12.f}, {-7.f, 46.f, 12.f}, {8.f, 46.f, 12.f}})
        c.Ball({x, y, 0}, {r, r * .82f, r * .8f}, y > 40 ? Hex(0x78C864) : Leaf);
    for (auto [x, y] : {std::pair(-18.f, 32.f), {-6.f, 42.f}, {7.f, 34.f}, {13.f, 46.f}, {-10.f, 51.f}, {19.f, 36.f}})
        c.Ball({x, y, 11}, {2.6f, 2.6f, 2.4f}, Crimson, {.glow = .15f});
}
void Millstone(Clay& c) {
    auto grooves = [](Vec p) { return std::fmod(std::atan2(p.x, p.z) * 3 + 30, 1.57f) < .3f ? -.25f : 0.f; };
    c.Lathe({0, 0, 0}, {{12, 0}, {12, 5}, {2.4f, 5}, {2.4f, 0}}, Stone, {.round = .8f, .relief = grooves});
}
void MillstoneUp(Clay& c) {
    c.Lathe({0, 12, 0}, {{11, -2}, {11, 2}, {2.4f, 2}, {2.4f, -2}}, Stone, {.round = .8f, .turn = {1.4f, 0, .1f}});
}
void Boulder(Clay& c, float size, Colour tone) {
    c.Ball({-1 * size, 5 * size, 0}, {9 * size, 7 * size, 7 * size}, tone, {.melt = 3 * size})
        .Ball({5 * size, 4 * size, 2 * size}, {6 * size, 5 * size, 6 * size}, tone, {.melt = 3 * size})
        .Ball({-5 * size, 9 * size, -1}, {4 * size, 4 * size, 4 * size}, tone, {.melt = 3 * size});
}
void Basket(Clay& c) {  // hangs from a cable
    auto weave = [](Vec p) { return int(std::floor(p.y / 3) + std::floor(std::atan2(p.x, p.z) * 4)) % 2 ? -.2f : .1f; };
    c.Lathe({0, 0, 0}, {{9, 0}, {12, 11}, {10.6f, 11}, {8, 2}, {0, 2}}, Straw, {.round = .7f, .relief = weave})
        .Lathe({0, 11.5f, 0}, {{11.4f, 0}}, Wood, {.round = 1.3f});
    for (float x : {-10.f, 10.f}) c.Tube({{x, 12, 0}, {0, 34, 0}}, .8f, .8f, Hex(0x8A6A54));
    c.Lathe({0, 35, 0}, {{2.4f, -1}, {2.4f, 1}}, Iron, {.round = .8f, .turn = {1.57f, 0, 0}})
        .Tube({{-30, 38, 0}, {30, 38, 0}}, .7f, .7f, Hex(0x54485C));
}
void Boat(Clay& c) {
    // Three tiles wide, with a bench for passengers.
    c.Ball({0, 4, 0}, {22, 6.5f, 9}, Wood, {.relief = Rings(3)})
        .Ball({0, 8, 0}, {17, 5, 6.6f}, Hex(0x8A5C40), {.cut = true})
        .Box({0, 16, 0}, {40, 7.5f, 20}, Wood, {.cut = true});
    c.Box({-5, 7, 0}, {1.6f, .8f, 8}, Straw, {.round = .4f})
        .Box({7, 7, 0}, {1.6f, .8f, 8}, Straw, {.round = .4f})
        .Tube({{-2, 7, 9}, {14, 12, 12}}, .9f, .9f, DarkWood);
}
void Duck(Clay& c) {
    c.Ball({0, 4, 0}, {6.4f, 4, 4.4f}, Snow)
        .Ball({-5, 9, 0}, {3.6f, 3.4f, 3.4f}, Snow)
        .Ball({-9, 8.4f, 0}, {2, 1, 1.6f}, Hex(0xF0983C))
        .Sheet({5, 5, 0}, {10, 8, 0}, {6, 2, 0}, 2, Snow)
        .Ball({-6.4f, 10, 3}, {.7f, .9f, .8f}, Hex(0x3A2C50), {.line = false});
}
void Chest(Clay& c, float s) {
    c.Box({0, 4.5f * s, 0}, {10 * s, 4.5f * s, 6.5f * s}, Hex(0xB87848), {.round = .8f, .relief = Rings(3)})
        .Lathe({0, 9 * s, 0}, {{6.6f * s, -10 * s}, {6.6f * s, 10 * s}}, Hex(0xC88850),
               {.round = .8f, .turn = {0, 0, 1.5708f}});
    for (float x : {-7.f, 7.f}) c.Box({x * s, 8 * s, 0}, {1, 7.4f * s, 7.6f * s}, Gold, {.mark = true});
    c.Box({0, 9 * s, 7.4f * s}, {2 * s, 2.2f * s, .8f}, Gold, {.round = .4f});
}
void OpenChest(Clay& c) {  // full of gold, with the lid leaning back
    c.Box({0, 11, -5}, {10, 6.4f, 1}, Hex(0xC88850), {.round = .8f})
        .Box({0, 10.4f, -3.6f}, {8, 5, 1}, Hex(0x6C4038), {.line = false})
        .Box({0, 3.8f, 0}, {10, 3.8f, 6.5f}, Hex(0xB87848), {.round = .8f, .relief = Rings(3)});
    for (float x : {-7.f, 7.f}) c.Box({x, 4, 2}, {1, 4.4f, 6}, Gold, {.mark = true});
    for (float x : {-5.4f, 5.4f, 0.f}) c.Ball({x, x ? 8.4f : 9.6f, 0}, {4, 2.8f, 3.4f}, Gold, {.shine = true});
    c.Box({0, 6, 7.4f}, {2, 1.6f, .8f}, Gold, {.round = .4f});
}
void Barrel(Clay& c) {
    c.Lathe({0, 0, 0}, {{6, 0}, {7.6f, 8}, {6, 16}, {0, 16}}, Wood, {.round = .6f, .relief = Grain(3)});
    for (float y : {3.5f, 12.5f}) c.Lathe({0, y, 0}, {{7, 0}}, Iron, {.round = .8f});
}
void Crate(Clay& c) {
    c.Box({0, 7, 0}, {7.5f, 6.5f, 6}, Straw, {.round = .6f, .relief = Rings(4)})
        .Box({0, 7, 0}, {1.2f, 12, 8}, Wood, {.mark = true, .turn = {0, 0, .85f}});
}
void Sack(Clay& c, float x) {
    const Colour linen = Hex(0xE4CC9C);
    c.Ball({x, 7, 0}, {8, 7.5f, 7}, linen)
        .Ball({x, 15, 0}, {4, 2.4f, 3.6f}, linen)
        .Lathe({x, 13.4f, 0}, {{3, 0}}, Crimson, {.round = .9f});
}
void Well(Clay& c) {
    auto bricks = [](Vec p) {
        return std::fmod(p.y + 40, 4) < 1 ||
                       std::fmod(std::atan2(p.x, p.z) * 4 + int(p.y / 4) % 2 * .8f + 30, 1.6f) < .25f
                   ? -.22f
                   : 0.f;
    };
    c.Lathe({0, 0, 0}, {{12, 0}, {12, 11}, {9, 11}, {9, 2}, {0, 2}}, Stone, {.round = .8f, .relief = bricks})
        .Lathe({0, 4, 0}, {{9, 0}, {0, 0}}, Hex(0x4C84C4), {.round = .5f});
    for (float x : {-12.f, 12.f}) c.Box({x, 18, 0}, {1.3f, 12, 1.3f}, Wood, {.round = .4f});
    c.Tube({{-13, 24, 0}, {13, 24, 0}}, 1.4f, 1.4f, DarkWood)
        .Box({0, 32, 4.5f}, {15, 1, 7}, Crimson, {.round = .6f, .turn = {.6f, 0, 0}})
        .Box({0, 32, -4.5f}, {15, 1, 7}, Crimson, {.round = .6f, .turn = {-.6f, 0, 0}});
}
void Pot(Clay& c, Colour flower) {
    c.Lathe({0, 0, 0}, {{4, 0}, {5.6f, 7}, {0, 7}}, Clay_, {.round = .7f}).Ball({0, 11, 0}, {6, 4.4f, 5}, Leaf);
    for (auto [x, y] : {std::pair(-3.f, 14.f), {3.f, 13.f}, {0.f, 16.f}})
        c.Ball({x, y, 3}, {2, 2, 1.6f}, flower, {.glow = .2f});
}
void Hay(Clay& c) {
    c.Lathe({0, 0, 0}, {{11, 0}, {12, 5}, {8, 15}, {0, 21}}, Hex(0xF0C860),
            {.round = 1,
             .relief = [](Vec p) { return std::fmod(p.y * 1.3f + std::sin(p.x) * 2 + 40, 4) < 1 ? -.22f : 0.f; }})
        .Tube({{0, 18, 0}, {0, 25, 0}}, 1, 1, Wood);
}
void Barrow(Clay& c) {
    c.Lathe({13, 4, 0}, {{4, -1}, {4, 1}}, Iron, {.round = .6f, .turn = {1.57f, 0, 0}})
        .Box({1, 9, 0}, {10, 3.6f, 6}, Leaf, {.round = .8f})
        .Ball({0, 12, 0}, {9, 4, 5}, Hex(0x8A5E44))
        .Tube({{-8, 8, 6}, {-18, 10, 6}}, 1, 1, Wood)
        .Box({-7, 3, 0}, {1, 3, 5}, Wood);
}
void Mailbox(Clay& c) {
    Post(c, 0, 12, 1.4f);
    c.Lathe({0, 16, 0}, {{4.5f, -6}, {4.5f, 6}}, Crimson, {.round = .8f, .turn = {1.57f, 0, 0}})
        .Box({0, 13, 0}, {4.5f, 2.6f, 6}, Crimson, {.round = .6f})
        .Box({0, 16, 7}, {2.4f, .6f, .6f}, Hex(0x3A2C50));
}
void Crystals(Clay& c, Colour tone) {
    for (auto [x, high, wide] : {std::tuple(0.f, 22.f, 4.f), {-6.f, 13.f, 3.f}, {6.f, 15.f, 3.f}})
        c.Lathe({x, 0, x ? 2.f : 0.f}, {{wide * .8f, 0}, {wide, high * .6f}, {0, high}}, tone,
                {.glow = .15f, .shine = true, .round = .4f, .turn = {0, .4f, -x * .04f}, .sides = 5});
}
void Dripstone(Clay& c) {
    c.Lathe({0, 0, 0}, {{7, 0}, {4, 4}, {2.4f, 14}, {0, 20}}, Hex(0x8C7C9C), {.round = .8f, .relief = Rings(4, .2f)})
        .Lathe({7, 0, 3}, {{4, 0}, {2, 4}, {0, 10}}, Hex(0x8C7C9C), {.round = .6f});
}
void Mushroom(Clay& c) {
    c.Lathe({0, 0, 0}, {{2.4f, 0}, {2, 7}, {0, 7}}, Snow, {.round = .5f})
        .Ball({0, 9, 0}, {7, 4.6f, 6.6f}, Hex(0x6C9CE8), {.glow = .15f})
        .Ball({-3, 11, 4}, {1.6f, 1.4f, 1.6f}, Snow, {.mark = true, .glow = .4f})
        .Ball({3, 10, 5}, {1.4f, 1.2f, 1.6f}, Snow, {.mark = true, .glow = .4f});
}
void Cairn(Clay& c) {
    c.Ball({0, 3, 0}, {8, 3.4f, 6}, Stone)
        .Ball({1, 8, 0}, {6, 3, 5}, Hex(0xD0A88C))
        .Ball({-1, 13, 0}, {4, 2.6f, 3.6f}, Stone)
        .Ball({0, 17, 0}, {2.4f, 2, 2.2f}, Hex(0xD0A88C));
}
void Gong(Clay& c) {
    for (float x : {-10.f, 10.f}) Post(c, x, 26, 1.4f, Crimson);
    c.Box({0, 26, 0}, {13, 1.4f, 1.6f}, Crimson, {.round = .5f})
        .Ball({0, 14, 0}, {8, 8, 1.8f}, Gold, {.shine = true})
        .Ball({0, 14, 1.6f}, {2.6f, 2.6f, 1}, Hex(0xFFE08C));
}

void Stool(Clay& c) {
    c.Lathe({0, 6, 0}, {{6.4f, 0}, {6.4f, 1.6f}, {0, 1.6f}}, Straw, {.round = .7f})
        .Box({4, 3, 2.4f}, {1, 3, 1}, Wood, {.twin = true})
        .Box({4, 3, -2.4f}, {1, 3, 1}, Wood, {.twin = true});
}

// clang-format off
const Thing things[] = {
    {"fence", 16, 22, FenceAcross, 0, .4f, 0}, {"fence_down", 10, 22, FenceDown, 0, .4f, 0}, {"sign", 24, 26, Sign}, {"signpost", 34, 36, Signpost},
    {"notice_board", 40, 40, [](Clay& c) { Board(c, Crimson, false); }}, {"ranking_board", 40, 40, [](Clay& c) { Board(c, Gold, true); }},
    {"bench", 48, 20, Bench}, {"bench_down", 18, 60, BenchDown, 0, .75f}, {"bell_bench", 56, 30, BellBench}, {"bell_row", 104, 40, [](Clay& c) { BellRow(c, 6, 26); }}, {"bell_shelf", 70, 40, BellShelf}, {"bell_box", 34, 28, BellBox},
    {"great_bell", 76, 82, [](Clay& c) { GreatBell(c, 0); }}, {"whale_bell", 36, 46, WhaleBell}, {"plinth", 34, 20, [](Clay& c) { c.Box({0, 3, 0}, {7, 3, 5}, Stone, {.round = .8f}).Box({0, 7, 0}, {6, 1, 4}, Hex(0xCCC4CC), {.round = .6f}); }},
    {"statue", 34, 46, [](Clay& c) { Statue(c, Stone); }}, {"lamp", 18, 46, [](Clay& c) { Lamp(c, false); }}, {"lamp_lit", 18, 46, [](Clay& c) { Lamp(c, true); }},
    {"scarecrow_0", 36, 50, [](Clay& c) { Scarecrow(c, 0); }}, {"scarecrow_1", 36, 50, [](Clay& c) { Scarecrow(c, 1); }}, {"scarecrow_2", 36, 50, [](Clay& c) { Scarecrow(c, 2); }},
    {"scarecrow_3", 36, 50, [](Clay& c) { Scarecrow(c, 3); }}, {"scarecrow_4", 36, 50, [](Clay& c) { Scarecrow(c, 4); }},
    {"millstone", 32, 24, Millstone},
    {"millstone_up", 30, 32, MillstoneUp},
    {"mill_gear", 72, 50, Gears},
    {"sack", 22, 24, [](Clay& c) { Sack(c, 0); }},
    {"flour_sacks", 36, 26,
     [](Clay& c) {
         Sack(c, -8);
         Sack(c, 8);
     }},
    {"stones", 36, 18, [](Clay& c) { Stones(c, 0); }}, {"stepping_stones", 34, 16, [](Clay& c) { Stones(c, 1); }}, {"stone_blocks", 50, 34, [](Clay& c) { Stones(c, 2); }}, {"unfinished_wall", 34, 28, [](Clay& c) { Stones(c, 3); }},
    {"stone", 20, 16, [](Clay& c) { Boulder(c, .7f, Stone); }}, {"boulder", 36, 30, [](Clay& c) { Boulder(c, 1.4f, Stone); }}, {"boulder_warm", 36, 30, [](Clay& c) { Boulder(c, 1.4f, Hex(0xD8A480)); }}, {"cairn", 24, 28, Cairn}, {"echo_wall", 64, 44, EchoWall},
    {"basket", 60, 50, Basket, 0, .3f}, {"boat", 48, 30, Boat, 0, .55f, 0}, {"pier", 36, 26, Pier, 0, .6f, 0}, {"duck", 24, 20, Duck, 0, .4f, 0}, {"net", 34, 30, Net}, {"rope", 18, 18, Rope}, {"hammock", 38, 30, Hammock},
    {"chest", 30, 28, [](Clay& c) { Chest(c, 1); }}, {"chest_small", 20, 20, [](Clay& c) { Chest(c, .64f); }}, {"chest_open", 30, 28, OpenChest}, {"barrel", 22, 28, Barrel}, {"crate", 22, 24, Crate}, {"cart", 44, 32, Cart}, {"barrow", 44, 26, Barrow}, {"mailbox", 18, 32, Mailbox, .3f}, {"camp_fire", 24, 26, CampFire}, {"errand_desk", 36, 38, ErrandDesk},
    {"well", 42, 48, Well}, {"flower_bed", 20, 20, FlowerBed, 0, .5f}, {"pot_pink", 18, 26, [](Clay& c) { Pot(c, Hex(0xF490B0)); }}, {"pot_yellow", 18, 26, [](Clay& c) { Pot(c, Hex(0xF8D05C)); }}, {"hay", 34, 38, Hay}, {"guild_tree", 58, 74, BigTree},
    {"crystals_pink", 28, 32, [](Clay& c) { Crystals(c, Hex(0xF4A0D0)); }}, {"crystals_blue", 28, 32, [](Clay& c) { Crystals(c, Hex(0x8CC8F4)); }}, {"dripstone", 30, 30, Dripstone}, {"mushroom", 20, 22, Mushroom}, {"gong", 32, 36, Gong}, {"stool", 20, 16, Stool},
};
// clang-format on

// Four frames side by side: to the right, back, to the left, back.
Picture Swaying(const std::function<Picture(int)>& draw) {
    constexpr int ways[] = {1, 0, -1, 0};
    const Picture still = draw(0);
    Picture sheet(still.Width() * 4, still.Height());
    for (int i = 0; i < 4; ++i) sheet.Draw(ways[i] ? draw(ways[i]) : still, i * still.Width(), 0);
    return sheet;
}
Picture InWind(const Picture& tree, int way) {  // its upper half bends
    const int half = tree.Height() * 2 / 5;
    Picture p(tree.Width(), tree.Height());
    return p.Draw(tree.Cut(0, 0, tree.Width(), half), way, 0)
        .Draw(tree.Cut(0, half, tree.Width(), tree.Height() - half), 0, half);
}

Set set("Things", [](Set& set) {
    auto add = [&](std::string name, float shadow, auto draw) {
        set.AddTo("World", name, [=] { return Shadowed(draw(), shadow); });
    };
    auto addSwaying = [&](std::string name, float shadow, auto draw) {
        add(name, shadow, draw);
        set.AddTo("World", name + "_sway",
                  [=] { return Swaying([=](int way) { return InWind(Shadowed(draw(), shadow), way); }); });
    };
    set.AddTo("World", "great_bell_sway", [] {
        return Swaying([](int way) { return Drawn({"", 76, 82, [=](Clay& c) { GreatBell(c, float(way)); }}); });
    });
    add("tree", 15, [] { return Round(.36f); });
    add("tree_light", 15, [] { return Round(.29f, 1.1f); });
    add("tree_small", 9, [] { return Round(.36f, 1, {}, .65f); });
    add("tree_small_light", 9, [] { return Round(.3f, 1.06f, {}, .65f); });
    addSwaying("tree_great", 26, [] { return Round(.345f, 1.02f, {}, 2); });
    add("tree_autumn", 15, [] { return Round(.09f, 1.25f); });
    add("tree_small_autumn", 9, [] { return Round(.11f, 1.2f, {}, .65f); });
    addSwaying("tree_blossom", 15, [] { return Round(.94f, 1.35f); });
    addSwaying("tree_apple", 15, [] { return Round(.34f, 1, Hex(0xE8503C)); });
    addSwaying("tree_plum", 15, [] { return Round(.38f, .95f, Hex(0x9A5CC0)); });
    add("fir", 13, [] { return Fir(1); });
    add("fir_great", 24, [] { return Fir(.92f, 2); });
    add("fir_small", 8, [] { return Fir(1, .65f); });
    add("fir_small_dark", 8, [] { return Fir(.84f, .65f); });
    add("fir_dark", 13, [] { return Fir(.8f); });
    add("bush", 11, [] { return Bush(Hex(0x5CB058)); });
    add("bush_berries", 11, [] { return Bush(Hex(0x4C9C5C), Hex(0xE8405C)); });
    add("bush_gold", 11, [] { return Bush(Hex(0xB8B04C)); });
    add("fallen_tree", 0, FallenTree);
    add("reeds", 0, Reeds);
    add("lily", 0, [] { return LilyPad(false); });
    add("lily_flower", 0, [] { return LilyPad(true); });
    add("dig_hint", 0, DigHint);
    for (int step = 0; step < 4; ++step) add("sparkle_" + std::to_string(step), 0, [=] { return Sparkle(step); });
    AddThings(set, things);
});

}  // namespace
