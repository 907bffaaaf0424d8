// Houses of the world, seen from the front and above. Their lowest 16 pixels stand on the last row of tiles they block.
#include "Sets.h"

namespace {

const Rgba Line = Rgb(0x3A2638), Cream = Rgb(0xF4E6C8), Glass = Rgb(0x84C4E8);
const std::array<Rgba, 4> Wood{Rgb(0x5C3A34), Rgb(0x966444), Rgb(0xBA8658), Rgb(0xDEB078)};

Rgba Shade(Rgba c, float factor) {
    auto part = [&](uint8_t v) { return uint8_t(std::min(255.f, v * factor)); };
    return {part(c.r), part(c.g), part(c.b), c.a};
}

void Framed(Picture& p, int x, int y, int width, int height, Rgba fill) {
    p.Fill(x, y, width, height, Line).Fill(x + 1, y + 1, width - 2, height - 2, fill);
}

void Beam(Picture& p, int x, int y, int width, int height, Rgba tone = Wood[2]) {
    Framed(p, x, y, width, height, tone);
    if (width > 3) p.Fill(x + 1, y + 1, 1, height - 2, Shade(tone, 1.2f));
    p.Fill(x + 1, y + 1, width - 2, 1, Shade(tone, 1.2f));
}

// Rows of tiles between a ridge and the eaves; the sides lean out by `lean`.
void Roof(Picture& p, int left, int top, int right, int eaves, int lean, Rgba tone) {
    Rgba dark = Shade(tone, 0.74f), light = Shade(tone, 1.2f), deep = Shade(tone, 0.56f);
    int high = eaves - top;
    for (int y = top; y <= eaves; ++y) {
        int out = (y - top) * lean / high, x0 = left + lean - out, x1 = right - lean + out, row = (y - top) / 6,
            down = (y - top) % 6;
        for (int x = x0; x <= x1; ++x) {
            int along = (x + row % 2 * 4) & 7;
            Rgba colour = down == 5 ? dark : along == 0 ? dark : down == 0 && along > 1 ? light : tone;
            if (x > x1 - 5 && down != 5) colour = Mix(colour, dark, 0.5f);
            p.Dot(x, y, colour);
        }
        p.Dot(x0, y, Line).Dot(x1, y, Line);
        if (y == eaves - 1) p.Fill(x0 + 1, y, x1 - x0 - 1, 1, deep);
        if (y == top || y == eaves) p.Fill(x0, y, x1 - x0 + 1, 1, Line);
    }
    p.Fill(left + lean + 1, top + 1, right - left - 2 * lean - 1, 2, light);  // ridge
    for (int x = left + lean + 4; x < right - lean; x += 6) p.Fill(x, top + 1, 1, 2, dark);
}

void Walls(Picture& p, int x, int y, int width, int height, Rgba paint = Cream) {
    Framed(p, x, y, width, height, paint);
    p.Fill(x + 1, y + 1, width - 2, 5, Shade(paint, 0.78f))
        .Fill(x + width - 4, y + 1, 3, height - 2, Shade(paint, 0.9f));
    p.Fill(x + 1, y + height - 9, width - 2, 8, Rgb(0xB4A8AC))
        .Fill(x + 1, y + height - 9, width - 2, 1, Rgb(0xD4CACA));  // stone foot
    for (int i = x + 1; i < x + width - 1; ++i)
        if (i % 7 == 0) p.Fill(i, y + height - 8, 1, 3, Rgb(0x8E8290)).Fill(i + 3, y + height - 4, 1, 3, Rgb(0x8E8290));
    p.Fill(x + 1, y + height - 5, width - 2, 1, Rgb(0x8E8290));
}

void Door(Picture& p, int x, int foot, Rgba tone = Wood[1], int high = 22) {
    p.Fill(x + 1, foot - high - 1, 12, 1, Line);
    Framed(p, x, foot - high, 14, high, tone);
    p.Fill(x + 1, foot - high + 1, 12, 1, Shade(tone, 1.3f))
        .Fill(x + 4, foot - high + 2, 1, high - 3, Shade(tone, 0.75f))
        .Fill(x + 9, foot - high + 2, 1, high - 3, Shade(tone, 0.75f));
    p.Fill(x + 10, foot - 11, 2, 2, Rgb(0xFADC78));
    p.Fill(x - 1, foot - 1, 16, 2, Rgb(0xC8BEC2));
}

void Window(Picture& p, int x, int y, Rgba flowers, Rgba shutters = Clear, bool lit = false) {
    if (shutters.a)
        for (int side : {-4, 13}) {
            Framed(p, x + side, y, 5, 12, shutters);
            for (int i = 2; i < 10; i += 2) p.Fill(x + side + 1, y + i, 3, 1, Shade(shutters, 0.75f));
        }
    Framed(p, x, y, 14, 12, lit ? Rgb(0xFFDC84) : Glass);
    p.Fill(x + 1, y + 1, 12, 2, lit ? Rgb(0xFFF0B8) : Rgb(0xC4E8F8))
        .Fill(x + 6, y + 1, 2, 10, Rgb(0xF8F4EC))
        .Fill(x + 1, y + 6, 12, 1, Rgb(0xF8F4EC));
    if (!flowers.a) return;
    p.Fill(x - 1, y + 11, 16, 2, Rgb(0x5CA854));
    for (int i = 0; i < 5; ++i) p.Fill(x + i * 3, y + 10 + i % 2, 2, 2, i % 2 ? Mix(flowers, White, 0.5f) : flowers);
    Beam(p, x - 2, y + 13, 18, 4, Wood[1]);
}

void Chimney(Picture& p, int x, int y) {
    Framed(p, x, y, 9, 14, Rgb(0xC07C68));
    Framed(p, x - 1, y, 11, 4, Rgb(0xD89880));
    for (int i : {6, 9, 12}) p.Fill(x + 1, y + i, 7, 1, Rgb(0x9A5C54));
}

Picture House(Rgba roof, Rgba flowers, int width = 80) {
    Picture p(width, 76);
    Chimney(p, width - 26, 0);
    Walls(p, 5, 38, width - 10, 37);
    Roof(p, 0, 6, width - 1, 42, 9, roof);
    Door(p, width / 2 - 7, 75);
    Window(p, 13, 49, flowers);
    Window(p, width - 27, 49, flowers);
    if (width > 100) Window(p, 33, 49, flowers), Window(p, width - 47, 49, flowers);
    return p;
}

void Bell(Picture& p, float x, float y, float size) {
    const Colour gold = Hex(0xF2BC3C);
    p.Ball(x, y + 16 * size, 2.6f * size, 2.4f * size, Hex(0x80523E))
        .Ball(x, y + 7 * size, 7 * size, 7 * size, gold)
        .Box(x - 7 * size, y + 7 * size, 14 * size, 6 * size, 0.5f, gold, {.line = false});
    p.Box(x - 9 * size, y + 12 * size, 18 * size, 3.6f * size, 1.4f * size, gold).Ball(x, y, 2 * size, 2 * size, gold);
}

Picture ListenersShop() {  // bells under the eaves, a round window, a big bell over the door
    Picture p(112, 88);
    Chimney(p, 84, 2);
    Walls(p, 6, 46, 100, 41, Rgb(0xF8E8C4));
    Roof(p, 0, 10, 111, 50, 11, Rgb(0x4C9C94));
    for (int x : {14, 24, 34, 78, 88, 98}) p.Fill(x, 51, 1, 3, Line), Bell(p, x + 0.5f, 55, 0.34f);
    Door(p, 49, 87, Rgb(0xB4584C), 25);

    p.Shape({{56, 18}, {78, 40}, {34, 40}}, Rgb(0x5CB4A8))
        .Shape({{56, 23}, {72, 39}, {40, 39}}, Rgb(0xFAEED0))
        .Line(56, 18, 34, 40, Line)
        .Line(56, 18, 78, 40, Line)
        .Line(34, 40, 78, 40, Line);
    Bell(p, 56, 26, 0.62f);
    Window(p, 16, 59, Rgb(0xFA9696), Rgb(0x4C9C94));
    Window(p, 82, 59, Rgb(0xFA9696), Rgb(0x4C9C94));
    return p;
}

Picture NapPavilion() {  // open at the front, pillows inside; the roof is a quilt
    Picture p(96, 76);
    Walls(p, 8, 34, 80, 41, Rgb(0xE0D4F0));
    p.Fill(20, 46, 56, 28, Rgb(0x6C5C84)).Fill(20, 46, 56, 2, Rgb(0x4C4064)).Fill(20, 66, 56, 9, Rgb(0xD8B488));
    for (int x : {28, 48, 68})
        p.Ball(x, 65, 8, 5, Hex(x == 48 ? 0xF8B8CC : 0xB8D8F8), 0, {.glow = 0.2f})
            .Ball(x - 2, 61, 5, 3, Hex(0xFFFAF0), 0, {.glow = 0.2f});
    for (int x : {16, 76}) Beam(p, x, 40, 5, 35);
    const Rgba patches[] = {Rgb(0x8C9CE0), Rgb(0xF4B4CC), Rgb(0xB8C4F4), Rgb(0xFADC9C)};
    for (int y = 4; y < 42; ++y) {
        int out = int(std::sqrt(std::max(0.f, 1 - std::pow((41.f - y) / 38, 2.f))) * 47);
        for (int x = 48 - out; x < 48 + out; ++x) {
            int patch = ((x + 4) / 12 + (y + 4) / 12 * 3) & 3, ax = (x + 4) % 12, ay = (y + 4) % 12;
            Rgba tone = patches[patch];
            bool edge = x == 48 - out || x == 48 + out - 1;
            p.Dot(x, y,
                  edge                  ? Line
                  : ax == 0 || ay == 0  ? Shade(tone, 0.8f)
                  : ax == 1 || ay == 1  ? Shade(tone, 1.12f)
                  : x > 48 + out * 0.7f ? Shade(tone, 0.88f)
                                        : tone);
        }
    }
    p.Fill(1, 42, 94, 1, Line);
    for (int x = 2; x < 94; ++x) {
        int top = 0;
        while (top < 42 && !p.At(x, top).a) ++top;
        p.Dot(x, top, Line);
    }
    for (int x = 2; x < 94; x += 8) p.Ball(x + 4, 43, 4, 3, Hex(0xFFF4E4));
    p.Pixels(78, 2, {"zzzzz", "   z ", "  z  ", " z   ", "zzzzz"}, {{'z', Rgb(0x6C78C0)}});
    return p;
}

Picture Shop() {
    Picture p(96, 78);
    Walls(p, 5, 38, 86, 39, Rgb(0xF4E0BC));
    Roof(p, 0, 6, 95, 36, 9, Rgb(0xE0944C));
    for (int i = 0; i < 11; ++i)  // awning
        for (int y = 0; y < 10; ++y)
            p.Fill(4 + i * 8, 38 + y, 8, 1,
                   y == 9  ? Line
                   : i % 2 ? Shade(Cream, y > 6 ? 0.85f : 1)
                           : Shade(Rgb(0xD8584C), y > 6 ? 0.85f : 1));
    p.Fill(4, 37, 88, 1, Line).Fill(3, 38, 1, 9, Line).Fill(92, 38, 1, 9, Line);
    Door(p, 68, 77);
    Framed(p, 12, 51, 48, 16, Rgb(0x5C4858));
    const Colour goods[] = {Hex(0xE0503E), Hex(0xF2BC3C), Hex(0x62BE5C), Hex(0x6AA6EC), Hex(0xF08CB0)};
    for (int i = 0; i < 5; ++i) p.Ball(18 + i * 9, 62, 4, 4, goods[i]);
    Beam(p, 9, 65, 54, 5);
    Beam(p, 34, 10, 28, 17, Rgb(0xE8C88C));  // a pair of scales on the sign
    return p.Line(40, 15, 56, 15, Line)
        .Line(48, 13, 48, 23, Line)
        .Fill(38, 19, 6, 2, Rgb(0x8A5A34))
        .Fill(53, 19, 6, 2, Rgb(0x8A5A34))
        .Line(41, 15, 41, 19, Line)
        .Line(55, 15, 55, 19, Line)
        .Fill(45, 23, 7, 1, Line);
}

// The tower; its sails are pictures of their own, so that they can turn.
Picture Windmill() {
    Picture p(64, 96);
    for (int y = 20; y < 95; ++y) {
        int half = 15 + (y - 20) * 12 / 75;
        for (int x = 32 - half; x <= 32 + half; ++x) {
            float side = (x - 32.f) / half;
            Rgba tone = side < -0.5f   ? Rgb(0xFFF8E8)
                        : side < 0.35f ? Rgb(0xF4E8D0)
                        : side < 0.75f ? Rgb(0xDCCCB4)
                                       : Rgb(0xBCA898);
            if (y > 84) tone = Mix(tone, Rgb(0x9C90A0), 0.6f);
            if ((y * 3 + x) % 29 == 0 && y < 84) tone = Shade(tone, 0.92f);
            p.Dot(x, y, std::abs(x - 32) == half || y == 94 ? Line : tone);
        }
    }
    for (int y = 2; y < 24; ++y) {
        int half = (y - 1) * 20 / 22;
        for (int x = 32 - half; x <= 32 + half; ++x)
            p.Dot(x, y,
                  std::abs(x - 32) == half || y == 23 ? Line
                  : x < 30 - half / 3                 ? Rgb(0x84B0E4)
                  : x > 32 + half / 2                 ? Rgb(0x4C6CA4)
                                                      : (y % 5 == 0 ? Rgb(0x54789C) : Rgb(0x6890C8)));
    }
    Door(p, 25, 95);
    Window(p, 25, 46, Clear);
    return p;
}

Picture Sails(int step) {  // three pictures make a twelfth of a turn each; four arms
    Picture p(80);
    for (int arm = 0; arm < 4; ++arm) {
        float a = arm * 1.5708f + step * 0.5236f + 0.26f, cos = std::cos(a), sin = std::sin(a);
        auto at = [&](float along, float aside) {
            return Point{40 + cos * along - sin * aside, 40 + sin * along + cos * aside};
        };
        p.Shape({at(9, 1), at(36, 1), at(36, 11), at(9, 11)}, Line)
            .Shape({at(10, 2), at(35, 2), at(35, 10), at(10, 10)}, Rgb(0xFFF6E4));
        for (int i = 14; i < 34; i += 6) p.Shape({at(i, 2), at(i + 1, 2), at(i + 1, 10), at(i, 10)}, Rgb(0xD8C4A8));
        p.Shape({at(0, -1.5f), at(37, -1.5f), at(37, 1.5f), at(0, 1.5f)}, Wood[1]);
    }
    return p.Ball(40, 40, 4, 4, Hex(0xF2BC3C));
}

Picture TrialHall() {  // an arch of stone under the bridge
    Picture p(112, 80);
    for (int y = 6; y < 79; ++y)
        for (int x = 2; x < 110; ++x) {
            int row = y / 9, column = (x + row % 2 * 8) / 16, ax = (x + row % 2 * 8) % 16, ay = y % 9;
            Rgba tone = (row * 5 + column * 3) % 4 ? Rgb(0xB8AEBC) : Rgb(0xC8BEC6);
            float arch = std::hypot((x - 56) / 26.f, (y - 52) / 26.f);
            bool open = (arch < 1 && y < 52) || (y >= 52 && std::abs(x - 56) < 26);
            if (x == 2 || x == 109 || y == 6 || y == 78) tone = Line;
            else if (open) tone = arch > 0.93f && y < 52 ? Line : y < 40 ? Rgb(0x3C3050) : Rgb(0x4C3E64);
            else if (arch < 1.28f && y < 54)
                tone = int(std::atan2(52 - y, x - 56) * 5 + 20) % 2 ? Rgb(0xE0C890) : Rgb(0xD0B478);
            else if (ay == 8 || ax == 15) tone = Rgb(0x8E8298);
            else if (ay == 0) tone = Rgb(0xDCD4D8);
            p.Dot(x, y, tone);
        }
    p.Fill(0, 2, 112, 6, Line).Fill(1, 3, 110, 4, Rgb(0xD8CED4)).Fill(1, 3, 110, 1, Rgb(0xF0E8EA));
    p.Fill(30, 74, 52, 4, Rgb(0xC85850)).Fill(30, 74, 52, 1, Rgb(0xE88070));
    for (int x : {20, 92})
        p.Ball(x, 34, 5, 6, Hex(0xE8503C), 0, {.glow = 0.2f})
            .Fill(x - 2, 27, 4, 2, Rgb(0xF2BC3C))
            .Fill(x - 2, 40, 4, 2, Rgb(0xF2BC3C))
            .Fill(x, 42, 1, 5, Rgb(0xF2BC3C));
    Bell(p, 56, 34, 0.8f);
    return p;
}

Picture Hut() {  // the watchman's: logs, a lit window, moss on the roof
    Picture p(72, 70);
    for (int y = 34; y < 69; ++y)
        for (int x = 6; x < 66; ++x)
            p.Dot(x, y, x == 6 || x == 65 || y == 68 ? Line : y % 6 == 0 ? Wood[0] : y % 6 == 1 ? Wood[2] : Wood[1]);
    Roof(p, 0, 6, 71, 38, 14, Rgb(0x5C7C74));
    for (int i = 0; i < 9; ++i) p.Fill(12 + i * 5, 12 + (i * 7) % 20, 4, 2, Rgb(0x7CA868));
    Door(p, 40, 69, Rgb(0x6C5078));
    Window(p, 16, 45, Clear, Clear, true);
    return p;
}

Picture BoatHouse() {
    Picture p = House(Rgb(0x5C88C0), Rgb(0xFFF0D8), 88);
    return p.Ball(44, 30, 9, 9, Hex(0xF8F0E4))
        .Ball(44, 30, 5, 5, Hex(0x44649C))
        .Fill(42, 21, 5, 4, Rgb(0xE05848))
        .Fill(42, 35, 5, 4, Rgb(0xE05848))
        .Fill(35, 28, 4, 5, Rgb(0xE05848))
        .Fill(49, 28, 4, 5, Rgb(0xE05848));
}

// With an oval shadow at its foot that reaches out to the right.
Picture Stand(const Picture& house) {
    Picture p(house.Width() + 14, house.Height() + 5);
    p.Draw(house, 0, 0);
    return p.Shadow(house.Width() / 2.f + 7, house.Height() - 4, house.Width() / 2.f + 5, 8);
}

Set set("Houses", [](Set& set) {
    const std::tuple<const char*, uint32_t, uint32_t> roofs[] = {
        {"red", 0xD86E52, 0xFA9696},   {"blue", 0x6484CC, 0xFFC05C}, {"purple", 0x8A7CC0, 0xFAA0C0},
        {"green", 0x5CA068, 0xFFF0D8}, {"gold", 0xE0AC4C, 0xF07878}, {"teal", 0x4C9C9C, 0xFFC8A0},
        {"brown", 0xA87458, 0xF8E078}};
    for (auto [name, roof, flowers] : roofs) {
        set.AddTo("World", std::string("house_") + name,
                  [=, roof = roof, flowers = flowers] { return Stand(House(Rgb(roof), Rgb(flowers))); });
        set.AddTo("World", std::string("house_big_") + name,
                  [=, roof = roof, flowers = flowers] { return Stand(House(Rgb(roof), Rgb(flowers), 112)); });
    }
    const std::pair<const char*, Picture (*)()> houses[] = {{"listeners_shop", ListenersShop},
                                                            {"nap_pavilion", NapPavilion},
                                                            {"shop", Shop},
                                                            {"windmill", Windmill},
                                                            {"trial_hall", TrialHall},
                                                            {"watch_hut", Hut},
                                                            {"boat_house", BoatHouse}};
    for (auto [name, draw] : houses) set.AddTo("World", name, [draw = draw] { return Stand(draw()); });
    for (int step = 0; step < 3; ++step)
        set.AddTo("World", "windmill_sails_" + std::to_string(step), [=] { return Sails(step); });
});

}  // namespace
