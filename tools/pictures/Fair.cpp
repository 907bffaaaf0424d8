// Events and the mine: prize wheels, gift boxes, pennants, and the rock in which ore lies.
#include "Interface.h"

namespace {

const Colour Gold = Hex(0xF2BC3C), Wood = Hex(0xA4724C), Snow = Hex(0xF8F4F0), Crimson = Hex(0xE0503E),
             Sky = Hex(0x6AA6EC), Leaf = Hex(0x62BE5C), Plum = Hex(0x9A6AC8), Stone = Hex(0x8C8494),
             Pink = Hex(0xF59CC4);
constexpr Look Soft{.line = false}, Glow{.line = false, .glow = 0.3f};
constexpr float Pi = 3.14159f;

// ---- Wheels: light and dark sectors, a wooden rim with nails
Picture Wheel(int sectors) {
    constexpr int SIZE = 240;
    constexpr float MIDDLE = SIZE / 2.f;
    const Rgba fields[] = {Rgb(0xFFF0CC), Rgb(0xF6C878), Rgb(0xFCE0D0), Rgb(0xF0A890)};
    Picture p(SIZE);
    p.Ball(MIDDLE, MIDDLE, MIDDLE - 2, MIDDLE - 2, Wood);
    for (int y = 0; y < SIZE; ++y)
        for (int x = 0; x < SIZE; ++x) {
            const float dx = float(x) + 0.5f - MIDDLE, dy = float(y) + 0.5f - MIDDLE, away = std::hypot(dx, dy);
            if (away > MIDDLE - 14) continue;
            const float turn = std::atan2(dx, -dy) / (2 * Pi) + 1 + 0.5f / float(sectors);  // 0 at the top, clockwise
            const float at = std::fmod(turn, 1.f) * float(sectors);
            const float edge = std::min(at - std::floor(at), std::ceil(at) - at) * away * 2 * Pi / float(sectors);
            p.Dot(x, y, edge < 1 || away > MIDDLE - 16 ? Rgb(0xA86848) : fields[int(at) % (sectors % 4 ? 2 : 4)]);
        }
    for (int i = 0; i < sectors * 2; ++i) {
        const float turn = Pi * float(i) / float(sectors);
        p.Ball(MIDDLE + (MIDDLE - 8) * std::sin(turn), MIDDLE - (MIDDLE - 8) * std::cos(turn), 2.6f, 2.6f,
               i % 2 ? Gold : Snow, 0, Glow);
    }
    return p.Outline();
}

Picture GiftBox(Colour box, Colour ribbon, bool isClosed) {
    Picture p(48);
    p.Box(7, 20, 34, 24, 2, box).Box(4, 13, 40, 10, 2, box, {.glow = 0.15f}).Box(21, 13, 6, 31, 0, ribbon, Soft);
    p.Ball(17, 9, 7, 4, ribbon, 0.4f).Ball(31, 9, 7, 4, ribbon, -0.4f).Ball(24, 11, 3, 3, ribbon);
    if (isClosed)
        p.Pixels(21, 26, {" wwww ", "ww  ww", "    ww", "  www ", "  ww  ", "      ", "  ww  "},
                 {{'w', Rgb(0x6A4A90)}});
    return p.Outline();
}

// ---- The mine: its wall, with ore in it
Picture Mine(Colour ore) {
    constexpr int WIDE = 176, HIGH = 76;
    Picture p(WIDE, HIGH);
    p.Fill(0, 0, WIDE, HIGH, Rgb(0x4A4258));
    for (int i = 0; i < 26; ++i)
        p.Ball(float(i * 53 % WIDE), float(i * 31 % HIGH), 14 + float(i % 4) * 3, 9 + float(i % 3) * 2,
               Darker(Stone, 0.62f + 0.05f * float(i % 5)), 0, Soft);
    for (int i = 0; i < 9; ++i) {
        const float x = 12 + float(i * 41 % 152), y = 12 + float(i * 29 % 50);
        p.Spike({x - 4, y + 5}, {x, y - 6}, {x + 3, y + 5}, ore, Glow)
            .Spike({x + 1, y + 5}, {x + 6, y - 2}, {x + 7, y + 5}, Darker(ore, 0.85f), Glow);
    }
    p.Box(0, 0, 8, HIGH, 0, Wood, Soft)
        .Box(WIDE - 8, 0, 8, HIGH, 0, Wood, Soft)
        .Box(0, 0, WIDE, 7, 0, Wood, Soft);  // props
    p.Ball(88, 14, 5, 6, Gold, 0, Glow).Fill(87, 6, 2, 3, Rgb(0x5A4660));
    return p;
}

Picture Sector(Colour ground) {
    Picture p(46);
    return p.Ball(23, 23, 21, 21, ground).Ball(23, 23, 16, 16, ground, 0, {.line = false, .glow = 0.25f}).Outline();
}

Picture Pennant(Colour cloth, int what) {  // marks of the activities in their list
    Picture p(24);
    p.Box(3, 2, 18, 16, 2, cloth)
        .Spike({3, 16}, {7, 22}, {11, 16}, cloth, Soft)
        .Spike({13, 16}, {17, 22}, {21, 16}, cloth, Soft);
    if (what == 0) p.Ball(12, 9, 4, 4, Gold, 0, Glow);
    if (what == 1) p.Fill(11, 5, 2, 6, Rgb(0xFFF6E0)).Fill(11, 12, 2, 2, Rgb(0xFFF6E0));
    if (what == 2) p.Ball(12, 9, 5, 3, Snow, 0.5f, Glow);
    if (what == 3) p.Fill(7, 8, 10, 2, Rgb(0xFFF6E0)).Fill(7, 12, 7, 2, Rgb(0xFFF6E0));
    return p.Outline();
}

}  // namespace

static Set fair("Fair", [](Set& set) {
    const auto add = [&](std::string folder, std::string name, std::function<Picture()> draw) {
        set.AddTo(std::move(folder), std::move(name), [=] { return draw().Scaled(2); });
    };
    for (const int sectors : {8, 10, 12})
        add("Textures", "luckWheel_" + std::to_string(sectors), [=] { return Wheel(sectors); });
    add("Textures", "mine_1", [] { return Mine(Hex(0xD89860)); });
    add("Textures", "mine_2", [] { return Mine(Hex(0x8CD8F8)); });
    add("Common", "GiftBox1", [] { return GiftBox(Sky, Gold, false); });
    add("Common", "GiftBox2", [] { return GiftBox(Crimson, Gold, false); });
    add("Common", "GiftBox3", [] { return GiftBox(Plum, Snow, true); });
    const Colour sectors[] = {Sky, Leaf, Gold, Crimson}, cloths[] = {Crimson, Plum, Leaf, Sky};
    for (int i = 0; i < 4; ++i) {
        add("Common", "recharge_bg0" + std::to_string(i + 1), [=] { return Sector(sectors[i]); });
        add("Common", "activity_prepose_0" + std::to_string(i + 1), [=] { return Pennant(cloths[i], i); });
    }
});
