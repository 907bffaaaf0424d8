// The map of the whole valley, 640 x 760 pixels, shown at twice its size. The positions of the areas must match `point`
// in places.txt, which is in screen units from the centre of the picture.
#include "Sets.h"

namespace {

constexpr int Wide = 640, High = 760;
constexpr Point Town{320, 700}, Slope{320, 620}, Barley{300, 535}, Ferry{320, 450}, Flats{150, 460}, Cave{130, 365},
    Mill{250, 315}, Wood{485, 410}, Lake{520, 555}, Tea{200, 238}, Cellar{125, 150}, Ovens{270, 112}, Ridge{430, 165},
    Clouds{455, 56};
const Look Soft{.line = false}, Lit{.line = false, .glow = 0.2f};

struct Dice {  // pseudo-random numbers, the same on every machine
    uint32_t state;
    float operator()(float from, float to) {
        state = state * 1664525u + 1013904223u;
        return from + float(state >> 8) / float(1 << 24) * (to - from);
    }
};

float Distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }
float Distance(Point p, const std::vector<Point>& way) {
    float nearest = 1e9f;
    for (size_t i = 1; i < way.size(); ++i) {
        const Point a = way[i - 1], b = way[i];
        const float length = Distance(a, b);
        const float along =
            std::clamp(((p.x - a.x) * (b.x - a.x) + (p.y - a.y) * (b.y - a.y)) / (length * length), 0.f, 1.f);
        nearest = std::min(nearest, Distance(p, {a.x + (b.x - a.x) * along, a.y + (b.y - a.y) * along}));
    }
    return nearest;
}
// Shifts a point by some pixels, so that borders look irregular.
Point Wander(float x, float y) {
    return {x + 7 * std::sin(y * 0.055f) + 4 * std::sin(x * 0.11f + y * 0.07f),
            y + 6 * std::sin(x * 0.06f) + 3 * std::sin(x * 0.13f)};
}

const std::vector<Point> River{{345, 205}, {392, 250}, {400, 320}, {350, 390},
                               {322, 450}, {380, 500}, {450, 530}, {520, 560}};
const std::vector<Point> Roads[] = {
    {Town, Slope, Barley, Ferry, {235, 465}, Flats, {120, 410}, Cave, {185, 320}, Mill},
    {Wood, {400, 440}, Ferry},
    {Wood, {545, 475}, {560, 522}},
    {Slope, {420, 610}, {480, 590}},
    {Mill, {232, 280}, Tea, {142, 205}, Cellar, {180, 108}, Ovens, {350, 150}, Ridge, {486, 120}, Clouds}};

float ToRoad(Point p) {
    float nearest = 1e9f;
    for (const auto& road : Roads) nearest = std::min(nearest, Distance(p, road));
    return nearest;
}
// Depth of the water; negative on land.
float Depth(Point p) {
    return std::max(7 - Distance(p, River), 1 - std::hypot((p.x - Lake.x) / 72, (p.y - Lake.y) / 44) > 0
                                                ? 72 * (1 - std::hypot((p.x - Lake.x) / 72, (p.y - Lake.y) / 44))
                                                : -99.f);
}
// Distance from the centres of the valley. Above 1 are the mountains around it.
float Edge(Point p) {
    return std::min(std::hypot((p.x - 325) / 290, (p.y - 505) / 240), std::hypot((p.x - 300) / 250, (p.y - 160) / 138));
}

struct Region {
    Point at;
    float reach;
    Rgba ground, speck;
};
const Region regions[] = {{Barley, 62, Rgb(0xE4C068), Rgb(0xC89C48)}, {Flats, 66, Rgb(0xDCC8A0), Rgb(0xB8A080)},
                          {Cave, 52, Rgb(0xA8A0A0), Rgb(0x88808C)},   {Wood, 84, Rgb(0x58A068), Rgb(0x448858)},
                          {Mill, 56, Rgb(0x98D080), Rgb(0x78B868)},   {Town, 50, Rgb(0x88CC68), Rgb(0x68B058)},
                          {Tea, 54, Rgb(0x8CCC70), Rgb(0x78B860)},    {Cellar, 46, Rgb(0xC09878), Rgb(0xA47C60)},
                          {Ovens, 52, Rgb(0xE0C8A0), Rgb(0xC8A880)},  {Ridge, 76, Rgb(0xD8C878), Rgb(0xBCA85C)}};

void Ground(Picture& pic) {
    for (int y = 0; y < High; ++y)
        for (int x = 0; x < Wide; ++x) {
            const Point p = Wander(float(x), float(y));
            const bool speck = (x * 7 + y * 13) % 31 == 0 && (x / 3 + y / 5) % 3 == 0;
            Rgba colour = speck ? Rgb(0x5CA850) : Rgb(0x70BC5C);
            for (const Region& region : regions)
                if (const float from = Distance(p, region.at) / region.reach; from < 1)
                    colour = from > 0.95f ? Mix(region.speck, colour, 0.4f) : speck ? region.speck : region.ground;
            if (const float road = ToRoad(p); road < 4) colour = road > 3 ? Rgb(0xB08860) : Rgb(0xE8CC98);
            if (const float depth = Depth(p); depth > -2)
                colour = depth < 0 ? Rgb(0x907050) : depth < 1.6f ? Rgb(0xC8E8F8) : Rgb(0x58A0E8);
            pic.Dot(x, y, colour);
        }
    for (int x = 308; x < 336; ++x)  // the bridge
        for (int y = 446; y < 455; ++y)
            pic.Dot(x, y, y == 446 || y == 454 ? Rgb(0x7C5438) : Rgb(x % 4 ? 0xC09060 : 0xA07448));
}

void Tree(Picture& p, float x, float foot, Colour leaves) {
    p.Box(x - 1, foot - 4, 2, 4, 0.5f, Hex(0x8C5C48), Soft).Ball(x, foot - 7, 5, 4.6f, leaves);
}
void Fir(Picture& p, float x, float foot) {
    p.Spike({x - 5, foot - 2}, {x, foot - 11}, {x + 5, foot - 2}, Hex(0x3C8C78))
        .Spike({x - 3.5f, foot - 7}, {x, foot - 16}, {x + 3.5f, foot - 7}, Hex(0x489C84), Soft);
}
void Mountain(Picture& p, float x, float foot, float size) {
    p.Spike({x - size, foot}, {x, foot - size * 1.3f}, {x + size, foot}, Hex(0x9890A8))
        .Shape({{x - size * 0.24f, foot - size * 0.95f},
                {x, foot - size * 1.26f},
                {x + size * 0.24f, foot - size * 0.95f},
                {x, foot - size * 0.85f}},
               White);
}
void House(Picture& p, float x, float foot, Colour roof) {
    p.Box(x - 7, foot - 8, 14, 8, 0.5f, Hex(0xF0E0C0), Lit)
        .Box(x - 9, foot - 15, 18, 8, 2, roof)
        .Fill(int(x) - 1, int(foot) - 5, 3, 5, Rgb(0x8C5C48))
        .Fill(int(x) - 5, int(foot) - 6, 2, 3, Rgb(0x78B8E8))
        .Fill(int(x) + 4, int(foot) - 6, 2, 3, Rgb(0x78B8E8));
}
void Windmill(Picture& p, float x, float foot) {
    p.Box(x - 4, foot - 18, 8, 18, 2, Hex(0xF0E0C0), Lit).Ball(x, foot - 19, 5.5f, 4, Hex(0x6C8CD0));
    for (const float turn : {0.5f, 2.07f, 3.64f, 5.21f})
        p.Tube({{x, foot - 17}, {x + 11 * std::cos(turn), foot - 17 + 11 * std::sin(turn)}}, 0.8f, 1.8f, Hex(0xF8F0E0),
               Lit);
}

// Draws everything that stands on the ground, the farthest first.
void Things(Picture& pic) {
    struct Thing {
        float x, foot;
        std::function<void()> draw;
    };
    std::vector<Thing> things;
    const auto add = [&](float x, float foot, auto draw) {
        things.push_back({x, foot, [&pic, x, foot, draw] { draw(pic, x, foot); }});
    };
    Dice dice{7};
    for (int i = 0; i < 4000; ++i) {
        const float x = dice(0, Wide), y = dice(6, High + 12);
        const Point p = Wander(x, y);
        const float edge = Edge(p);
        const auto free = [&](float gap) {
            return ToRoad(p) > gap + 4 && Distance({x, y}, Town) > 48 && Distance({x, y}, Cave) > 36 &&
                   Distance({x, y}, Cellar) > 30 && Distance({x, y}, Ovens) > 46 && Distance({x, y}, Ferry) > 40 &&
                   Distance({x, y}, Clouds) > 84 && Depth(p) < -gap &&
                   std::ranges::none_of(things, [&](const Thing& t) {
                       return std::abs(t.x - x) < gap && std::abs(t.foot - y) < gap * 0.6f;
                   });
        };
        if (edge > 1.04f && free(15))
            add(x, y, [size = dice(15, 26)](Picture& q, float a, float b) { Mountain(q, a, b, size); });
        else if (edge <= 1.04f && edge > 0.9f && free(8)) add(x, y, Fir);
        else if (Distance(p, Wood) < 82 && free(9)) add(x, y, Fir);
        else if (edge <= 0.9f && i % 5 == 0 && free(11) &&
                 std::ranges::none_of(regions, [&](const Region& r) { return Distance(p, r.at) < r.reach + 4; }))
            add(x, y, [](Picture& q, float a, float b) { Tree(q, a, b, Hex(0x50A050)); });
        else if (Distance(p, Flats) < 58 && i % 3 == 0 && free(12))
            add(x, y, [](Picture& q, float a, float b) { q.Ball(a, b - 3, 6, 4, Hex(0xC0B0A8)); });
        else if (Distance(p, Tea) < 48 && free(5))
            add(x, std::floor(y / 9) * 9,
                [](Picture& q, float a, float b) { q.Ball(a, b - 2, 4, 2.6f, Hex(0x3C8450), 0, Soft); });
        else if (Distance(p, Barley) < 56 && free(6))
            add(x, y, [](Picture& q, float a, float b) {
                q.Line(int(a), int(b) - 5, int(a), int(b), Rgb(0xB08838))
                    .Line(int(a) - 1, int(b) - 6, int(a) + 1, int(b) - 6, Rgb(0xF8E090));
            });
    }
    const auto house = [&](Point at, float x, float y, uint32_t roof) {
        add(at.x + x, at.y + y, [=](Picture& q, float a, float b) { House(q, a, b, Hex(roof)); });
    };
    house(Town, -26, -8, 0x8068B8);
    house(Town, 26, -6, 0xE07850);
    house(Town, -30, 16, 0x5078D0);
    house(Town, 30, 18, 0xE07850);
    house(Ferry, -30, -14, 0xE07850);
    house(Ferry, 30, -12, 0x5078D0);
    house(Ferry, -26, 22, 0x8068B8);
    house(Mill, -24, 20, 0xE07850);
    house(Ovens, -30, -4, 0xB86C54);
    house(Ovens, 32, 0, 0xE0A050);
    house(Ovens, -24, 22, 0x5078D0);
    add(Ovens.x, Ovens.y + 6, [](Picture& q, float a, float b) {  // the great oven
        q.Box(a + 6, b - 30, 6, 14, 1, Hex(0xB86C54))
            .Ball(a, b - 9, 17, 14, Hex(0xC88064))
            .Ball(a, b - 3, 6, 6, Hex(0xF8A040), 0, Lit)
            .Fill(int(a) - 17, int(b) + 1, 35, 4, Rgb(0x9C5C4C));
        for (auto [x, y, r] : {std::tuple(11.f, 34.f, 3.f), {15.f, 40.f, 4.f}, {13.f, 48.f, 5.f}})
            q.Ball(a + x, b - y, r, r * 0.8f, Hex(0xF4F0F4), 0, Soft);
    });
    add(Cellar.x, Cellar.y + 4, [](Picture& q, float a, float b) {  // a door in the hill, a jar beside it
        q.Ball(a, b - 8, 27, 17, Hex(0xA87858))
            .Ball(a, b - 2, 10, 10, Hex(0x3C241C))
            .Ball(a + 22, b, 7, 8, Hex(0x7C4838))
            .Ball(a + 22, b - 8, 5, 2.4f, Hex(0xD84C40))
            .Ball(a - 20, b + 2, 5, 6, Hex(0xA8684C))
            .Ball(a - 20, b - 4, 3.6f, 2, Hex(0x6C94C4));
    });
    for (auto [x, y] : {std::pair(-38.f, -12.f), {6.f, -24.f}, {-10.f, 14.f}, {36.f, 8.f}})
        add(Ridge.x + x, Ridge.y + y, [](Picture& q, float a, float b) {  // quilts on a line
            const uint32_t quilts[] = {0xE87468, 0xFFF0DC, 0x7CA4E0, 0x98C878};
            q.Fill(int(a) - 15, int(b) - 13, 31, 1, Rgb(0xFFF8E8));
            for (int post : {-15, 15}) q.Fill(int(a) + post, int(b) - 14, 1, 15, Rgb(0x7A5040));
            for (int i = 0; i < 4; ++i)
                q.Fill(int(a) - 13 + i * 7, int(b) - 13, 6, 8, Rgb(quilts[(i + int(a)) % 4]))
                    .Fill(int(a) - 13 + i * 7, int(b) - 6, 6, 1, Rgb(0x8C6C60));
        });
    for (int i = 0; i < 15; ++i) {  // clouds on the ground
        const float x = Clouds.x - 74 + i * 37 % 150, y = Clouds.y - 14 + i * 23 % 44;
        add(x, y, [size = 13.f + i % 3 * 3](Picture& q, float a, float b) {
            q.Ball(a - size * 0.6f, b, size * 0.8f, size * 0.5f, Hex(0xE0E0F8), 0, Soft)
                .Ball(a + size * 0.6f, b, size * 0.8f, size * 0.5f, Hex(0xE8E8FC), 0, Soft)
                .Ball(a, b - size * 0.36f, size, size * 0.6f, Hex(0xFAFAFF), 0, Soft);
        });
    }
    add(Mill.x + 26, Mill.y + 6, Windmill);
    add(Mill.x - 4, Mill.y - 8, Windmill);
    add(Mill.x + 42, Mill.y + 26, Windmill);
    add(Cave.x - 6, Cave.y - 4, [](Picture& q, float a, float b) {
        q.Ball(a, b - 8, 26, 17, Hex(0x908898))
            .Ball(a, b - 2, 10, 9, Hex(0x403850))
            .Fill(int(a) - 10, int(b) + 6, 20, 3, Rgb(0x706878));
    });
    add(Town.x, Town.y + 8, [](Picture& q, float a, float b) {  // the great bell
        q.Box(a - 10, b - 22, 20, 4, 1, Hex(0x4C8C88))
            .Box(a - 9, b - 19, 2, 19, 0.5f, Hex(0xB84840))
            .Box(a + 7, b - 19, 2, 19, 0.5f, Hex(0xB84840));
        q.Ball(a, b - 10, 5, 7, Hex(0xF0B840)).Box(a - 7, b - 6, 14, 3, 1, Hex(0xF0B840));
    });
    std::ranges::sort(things, {}, &Thing::foot);
    for (const Thing& thing : things) thing.draw();
    for (float x = Mill.x + 46; x < Wood.x - 20; ++x) {  // the cableway from the mills to the wood
        const float along = (x - Mill.x - 46) / (Wood.x - Mill.x - 66);
        const int y = int(Mill.y + 10 + 70 * along + 14 * std::sin(along * 3.14f));
        pic.Dot(int(x), y, Rgb(0x5C4450));
        if (std::abs(along - 0.42f) < 0.0025f)
            pic.Line(int(x), y, int(x), y + 5, Rgb(0x5C4450)).Box(x - 5, float(y) + 5, 10, 7, 2, Hex(0xD09850));
    }
    pic.Ball(Lake.x - 6, Lake.y + 4, 13, 5, Hex(0x88CC68));  // the whale's island
    Tree(pic, Lake.x - 8, Lake.y + 3, Hex(0xF0A0B8));
}

Set valley("Valley", [](Set& set) {
    set.AddTo("Textures", "world_map", [] {
        Picture pic(Wide, High);
        Ground(pic);
        Things(pic);
        return pic.Scaled(2);
    });
});

}  // namespace
