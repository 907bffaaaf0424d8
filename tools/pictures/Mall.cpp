// The mall and the offers: heaps of dewdrops and coins, cards for a month, and banners. Banners are Textures, drawn in
// pixels of 2 x 2 units.
#include "Interface.h"

namespace {

const Colour Dew = Hex(0x74C8F4), Snow = Hex(0xF8F4F0), Gold = Hex(0xF2BC3C), Barley = Hex(0xA87024);
constexpr Look Soft{.line = false}, Glow{.glow = 0.3f};

void Drop(Picture& p, float x, float y, float r) {
    p.Tube({{x, y - r * 1.5f}, {x, y}}, r * 0.2f, r, Dew).Ball(x - r * 0.3f, y - r * 0.1f, r * 0.3f, r * 0.4f, Snow, 0.4f, Soft);
}
void Coin(Picture& p, float x, float y, float r) {
    p.Ball(x, y, r, r * 0.8f, Gold).Ball(x, y, r * 0.6f, r * 0.45f, Hex(0xFFD868), 0, Soft);
    p.Fill(int(x), int(y - r * 0.3f), 1, int(r * 0.6f) + 1, Rgb(0xA87024));
}

// So many of them, the farthest first.
Picture Heap(int step, void (*draw)(Picture&, float, float, float)) {
    static const std::vector<Point> PLACES[] = {{{24, 30}},
                                                {{17, 30}, {32, 32}},
                                                {{24, 20}, {15, 33}, {33, 33}},
                                                {{18, 18}, {31, 19}, {11, 33}, {24, 36}, {37, 33}},
                                                {{24, 12}, {15, 22}, {33, 22}, {9, 35}, {24, 33}, {39, 35}, {17, 41}, {32, 41}}};
    static constexpr float SIZES[] = {13, 10, 9, 7.5f, 6.5f};
    Picture p(48);
    for (const Point& at : PLACES[step]) draw(p, at.x, at.y, SIZES[step]);
    return p.Outline().Scaled(2);
}

// A card to be shown every morning: the sun over the counter, stars for better guests.
Picture Card(Colour colour, int stars, bool forLife) {
    Picture p(48);
    p.Box(5, 8, 38, 32, 3, colour).Box(9, 12, 30, 18, 2, Snow, Glow);
    p.Ball(24, 24, 7, 7, Gold, 0, Soft).Fill(9, 25, 30, 5, Rgb(0xF0DCB4));
    for (int i = 0; i < 5; ++i) p.Fill(15 + i * 4, 14 + (i % 2), 2, 2, Rgb(0xFAC454));
    for (int i = 0; i < stars; ++i) p.Ball(18 + float(i) * 6, 35, 2, 2, Gold, 0, Soft);
    if (forLife) p.Arc(20, 35, 3, 1.6f, 0, 6.28f, Snow, Soft).Arc(27, 35, 3, 1.6f, 0, 6.28f, Snow, Soft);
    return p.Outline().Scaled(2);
}

// ---- Banners: a sky, two rows of hills, and whatever stands on them

struct View {
    uint32_t sky, horizon, far, near;
};
Picture Land(int width, int height, const View& view) {
    Picture p(width, height);
    for (int y = 0; y < height; ++y)
        p.Fill(0, y, width, 1, Mix(Rgb(view.sky), Rgb(view.horizon), std::floor(float(y) / float(height) * 6) / 6));
    for (int x = 0; x < width; ++x) {
        const float a = float(x) * 0.045f, b = float(x) * 0.031f;
        const int far = int(float(height) * 0.62f + 5 * std::sin(a) + 3 * std::sin(a * 2.3f));
        const int near = int(float(height) * 0.78f + 4 * std::sin(b + 2) + 2 * std::sin(b * 3.1f));
        p.Fill(x, far, 1, height - far, Rgb(view.far));
        p.Fill(x, near, 1, height - near, Rgb(view.near)).Dot(x, near, Shade(Rgb(view.near), 1.15f));
    }
    return p;
}
void Cloud(Picture& p, float x, float y) {
    p.Ball(x, y, 9, 4, Snow, 0, {.line = false, .glow = 0.5f}).Ball(x + 7, y + 1, 7, 3, Snow, 0, {.line = false, .glow = 0.5f});
}
void Bell(Picture& p, float x, float y, float r, Colour colour) {
    p.Ball(x, y + r * 1.05f, r * 0.22f, r * 0.24f, Barley)
        .Tube({{x, y - r * 0.6f}, {x, y + r * 0.5f}}, r * 0.5f, r * 0.85f, colour)
        .Box(x - r, y + r * 0.6f, r * 2, r * 0.35f, 1, colour)
        .Arc(x, y - r * 1.15f, r * 0.3f, r * 0.14f, 0, 6.28f, colour);
}
void Note(Picture& p, float x, float y, Rgba colour) {
    p.Fill(int(x) + 3, int(y) - 8, 2, 9, colour).Fill(int(x), int(y), 5, 3, colour).Fill(int(x) + 4, int(y) - 8, 4, 2, colour);
}

Picture Summon(bool dear) {
    Picture p = dear ? Land(270, 70, {0x3C3A6E, 0x9C7CB8, 0x5A5490, 0x3E5C74}) : Land(270, 70, {0x8CC8EC, 0xF6E6B8, 0x88B874, 0x68A050});
    if (dear) {
        for (int i = 0; i < 40; ++i) p.Dot(i * 67 % 270, i * 31 % 34, Rgb(0xFFF6C0));
        p.Ball(226, 16, 8, 8, Hex(0xFFF0B0), 0, Glow);
    } else Cloud(p, 40, 16), Cloud(p, 206, 12);
    Bell(p, 135, 32, 17, dear ? Hex(0x8CD0F0) : Gold);
    for (const Point at : {Point{92, 30}, {170, 26}, {74, 46}, {192, 44}}) Note(p, at.x, at.y, dear ? Rgb(0xFAC454) : Rgb(0x2E2242));
    return p;
}

// ---- Scenes of the fair, put together from what the valley has anyway

Picture Drawn(const std::string& folder, const std::string& name) {
    for (const Set* set : Set::All())
        for (const Set::Entry& entry : set->entries)
            if (entry.folder == folder && entry.name == name) return entry.draw();
    throw std::runtime_error("Mall.cpp: there is no " + folder + "/" + name);
}
void Stand(Picture& p, const Picture& what, int x, int foot) { p.Draw(what, x - what.Width() / 2, foot - what.Height()); }
void Thing(Picture& p, const char* name, int x, int foot) { Stand(p, Drawn("World", name), x, foot); }
void Person(Picture& p, const char* name, int x, int foot) {  // his sheet has steps of 32 x 32, the first row from the front
    Stand(p, Drawn("People", name).Cut(32, 0, 32, 32), x, foot);
}
void Creature(Picture& p, const char* number, int x, int foot) {
    p.Shadow(float(x), float(foot) - 4, 24, 5);
    Stand(p, Drawn("Creatures", "VNP_Monster_" + std::string(number) + "_00_front"), x, foot);
}
Picture Ground(const char* name, int top, int width, int height) {  // wider than it is, it goes on mirrored
    const Picture ground = Drawn("Textures", std::string("vnp_battleMap_") + name), other = ground.Flipped();
    const int left = (width - ground.Width()) / 2;
    Picture p(width, height);
    p.Draw(other, left - ground.Width(), -top).Draw(other, left + ground.Width(), -top);
    return p.Draw(ground, left, -top);
}

Picture Fair(int width, int height) {
    const int mid = width / 2;
    Picture p = Ground("town", 130 - height, width, height);
    Thing(p, "shop", mid - 83, height - 14), Thing(p, "tea_house", mid + 87, height - 14);
    Thing(p, "lamp_lit", mid + 33, height - 18);
    Person(p, "Npc_Berry", mid + 13, height - 12);
    Creature(p, "1071", mid - 21, height);
    return p;
}
Picture Shore(int width, int height) {
    const int mid = width / 2;
    Picture p = Ground("lake", 126 - height, width, height);
    for (int i = 0; i < width / 32; ++i) Drop(p, 20 + float(i * 61 % (width - 40)), 10 + float(i * 23 % 26), 3.4f);
    Thing(p, "counter_shop", mid - 85, height - 10), Thing(p, "cart", mid + 91, height - 12);
    Person(p, "Npc_Luo", mid - 33, height - 8);
    Creature(p, "1101", mid + 27, height);
    return p;
}
Picture Dusk(int width, int height) {
    const int mid = width / 2;
    Picture p = Ground("town", 130 - height, width, height);
    Thing(p, "tea_house", mid - 85, height - 14), Thing(p, "shop", mid + 85, height - 14);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) p.Dot(x, y, Mix(p.At(x, y), Rgb(0x4C3470), 0.45f));
    Thing(p, "lamp_lit", mid - 21, height - 16), Thing(p, "lamp_lit", mid + 21, height - 16);
    Creature(p, "1011", mid, height);
    return p;
}

// The fair of the week. Shown four times as large.
Picture Notice() {
    constexpr float PI = 3.14159265f;
    constexpr uint32_t CLOTH[] = {0xE26054, 0xFAC454, 0x568EE0, 0xB080E0};
    Picture p = Ground("town", 0, 250, 150);
    Thing(p, "shop", 58, 114), Thing(p, "tea_house", 194, 114);
    for (const int x : {5, 242}) p.Fill(x, 26, 3, 96, Rgb(0x7A5034));
    const auto rope = [&](int i) { return Point{7 + float(i) * 14.75f, 28 + 12 * std::sin(PI * float(i) / 16)}; };
    for (int i = 0; i < 16; ++i) {
        const Point from = rope(i), to = rope(i + 1);
        p.Shape({{from.x + 2, from.y}, {to.x - 2, to.y}, {(from.x + to.x) / 2, (from.y + to.y) / 2 + 11}}, Rgb(CLOTH[i % 4]));
        p.Line(int(from.x), int(from.y), int(to.x), int(to.y), Rgb(0x5A4660));
    }
    Thing(p, "lamp_lit", 126, 102), Thing(p, "cart", 216, 134), Thing(p, "tea_baskets", 34, 132);
    Person(p, "Npc_Berry", 80, 126), Person(p, "Npc_Luo", 172, 124);
    Creature(p, "1071", 126, 148);
    return p;
}

}  // namespace

static Set mall("Mall", [](Set& set) {
    for (int step = 0; step < 5; ++step) set.AddTo("Common", "mall_dew_" + std::to_string(step + 1), [=] { return Heap(step, Drop); });
    for (int step = 0; step < 4; ++step) set.AddTo("Common", "mall_coin_" + std::to_string(step + 1), [=] { return Heap(step + 1, Coin); });
    set.AddTo("Common", "mall_card_1", [] { return Card(Hex(0x6AA6EC), 1, false); });
    set.AddTo("Common", "mall_card_2", [] { return Card(Hex(0xB080E0), 3, false); });
    set.AddTo("Common", "mall_card_3", [] { return Card(Hex(0xE26054), 0, true); });
    set.AddTo("Textures", "summon_coin", [] { return Summon(false); });
    set.AddTo("Textures", "summon_dew", [] { return Summon(true); });
    set.AddTo("Textures", "offer_fair", [] { return Fair(290, 80); });
    set.AddTo("Textures", "banner_fair", [] { return Fair(430, 66); });
    set.AddTo("Textures", "offer_dew", [] { return Shore(290, 80); });
    set.AddTo("Textures", "banner_dew", [] { return Shore(430, 66); });
    set.AddTo("Textures", "offer_dusk", [] { return Dusk(290, 80); });
    set.AddTo("Textures", "banner_dusk", [] { return Dusk(430, 66); });
    set.AddTo("Textures", "notice_fair", &Notice);
});
