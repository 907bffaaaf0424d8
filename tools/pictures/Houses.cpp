// Houses of the world, seen from the front and above. Their lowest 16 pixels are on the last row of tiles that they
// block.
#include "Sets.h"

namespace {

const Rgba Line = Rgb(0x3A2638), Cream = Rgb(0xF4E6C8), Glass = Rgb(0x84C4E8);
const std::array<Rgba, 4> Wood{Rgb(0x5C3A34), Rgb(0x966444), Rgb(0xBA8658), Rgb(0xDEB078)};

void Framed(Picture& p, int x, int y, int width, int height, Rgba fill) {
    p.Fill(x, y, width, height, Line).Fill(x + 1, y + 1, width - 2, height - 2, fill);
}

void Beam(Picture& p, int x, int y, int width, int height, Rgba tone = Wood[2]) {
    Framed(p, x, y, width, height, tone);
    if (width > 3) p.Fill(x + 1, y + 1, 1, height - 2, Shade(tone, 1.2f));
    p.Fill(x + 1, y + 1, width - 2, 1, Shade(tone, 1.2f));
}

// Rows of tiles between the ridge and the eaves. The sides slope outwards by `lean`.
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
    if (width > 100) {
        Window(p, 33, 49, flowers);
        Window(p, width - 47, 49, flowers);
    }
    return p;
}

void Bell(Picture& p, float x, float y, float size) {
    const Colour gold = Hex(0xF2BC3C);
    p.Ball(x, y + 16 * size, 2.6f * size, 2.4f * size, Hex(0x80523E))
        .Ball(x, y + 7 * size, 7 * size, 7 * size, gold)
        .Box(x - 7 * size, y + 7 * size, 14 * size, 6 * size, 0.5f, gold, {.line = false});
    p.Box(x - 9 * size, y + 12 * size, 18 * size, 3.6f * size, 1.4f * size, gold).Ball(x, y, 2 * size, 2 * size, gold);
}

Picture ListenersShop() {  // bells under the eaves, a big one on the gable
    Picture p(112, 84);
    Chimney(p, 84, 0);
    Walls(p, 6, 42, 100, 41, Rgb(0xF8E8C4));
    Roof(p, 0, 8, 111, 46, 11, Rgb(0x4C9C94));
    for (int x : {14, 24, 34, 78, 88, 98}) {
        p.Fill(x, 47, 1, 3, Line);
        Bell(p, x + 0.5f, 51, 0.34f);
    }
    Door(p, 49, 83, Rgb(0xB4584C), 25);
    p.Shape({{56, 14}, {78, 36}, {34, 36}}, Rgb(0x5CB4A8)).Shape({{56, 19}, {72, 35}, {40, 35}}, Rgb(0xFAEED0));
    p.Line(56, 14, 34, 36, Line).Line(56, 14, 78, 36, Line).Line(34, 36, 78, 36, Line);
    Bell(p, 56, 22, 0.62f);
    for (int x : {16, 82}) Window(p, x, 55, Rgb(0xFA9696), Rgb(0x4C9C94));
    return p;
}

Picture NapPavilion() {  // open at the front, with pillows inside and a quilt as its roof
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
            if (ax == 0 || ay == 0) tone = Shade(tone, 0.8f);
            else if (ax == 1 || ay == 1) tone = Shade(tone, 1.12f);
            else if (x > 48 + out * 0.7f) tone = Shade(tone, 0.88f);
            p.Dot(x, y, edge ? Line : tone);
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

void Awning(Picture& p, int x, int y, int width, Rgba tone) {
    for (int i = 0; i < width; ++i)
        for (int down = 0; down < 10; ++down) {
            Rgba stripe = i / 8 % 2 ? Cream : tone;
            p.Dot(x + i, y + down,
                  down == 9 || i == 0 || i == width - 1 || down == 0 ? Line : Shade(stripe, down > 6 ? 0.85f : 1));
        }
}

Picture Shop() {
    Picture p(96, 78);
    Walls(p, 5, 38, 86, 39, Rgb(0xF4E0BC));
    Roof(p, 0, 6, 95, 36, 9, Rgb(0xE0944C));
    for (int i = 0; i < 11; ++i)  // awning
        for (int y = 0; y < 10; ++y) {
            const Rgba stripe = Shade(i % 2 ? Cream : Rgb(0xD8584C), y > 6 ? 0.85f : 1);
            p.Fill(4 + i * 8, 38 + y, 8, 1, y == 9 ? Line : stripe);
        }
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

// A tower. Its sails are separate pictures, so that they can turn around the middle of the cap.
Picture Windmill(int width, int height) {
    Picture p(width, height);
    int middle = width / 2, cap = width * 2 / 5, foot = height - 1;
    for (int y = cap - 4; y < height; ++y) {
        int half = width / 3 - 2 + (y - cap) * (width / 6) / (height - cap);
        for (int x = middle - half; x <= middle + half; ++x) {
            float side = float(x - middle) / half;
            Rgba tone = Rgb(0xBCA898);
            if (side < -0.5f) tone = Rgb(0xFFF8E8);
            else if (side < 0.35f) tone = Rgb(0xF4E8D0);
            else if (side < 0.75f) tone = Rgb(0xDCCCB4);
            if (y > foot - 10) tone = Mix(tone, Rgb(0x9C90A0), 0.6f);
            else if ((y * 3 + x) % 29 == 0) tone = Shade(tone, 0.92f);
            p.Dot(x, y, std::abs(x - middle) == half || y == foot ? Line : tone);
        }
    }
    for (int y = 2; y < cap; ++y) {
        int half = (y - 1) * (width / 2 - 3) / (cap - 2);
        for (int x = middle - half; x <= middle + half; ++x) {
            Rgba tone = Rgb(0x6890C8);
            if (std::abs(x - middle) == half || y == cap - 1) tone = Line;
            else if (y % 5 == 0) tone = Rgb(0x54789C);
            else if (x < middle - half / 3) tone = Rgb(0x84B0E4);
            else if (x > middle + half / 2) tone = Rgb(0x4C6CA4);
            p.Dot(x, y, tone);
        }
    }
    Door(p, middle - 7, height, Wood[1], 20);
    Window(p, middle - 7, cap + (foot - cap) / 3 - 4, Clear);
    return p;
}

Picture Sails(int step) {  // one of three steps, which together make a quarter of a turn; the sails have four arms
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

// Stone blocks with an arch of width `arch` in the middle.
Picture Arch(int width, int height, int arch, bool open) {
    Picture p(width, height);
    float half = arch / 2.f, middle = width / 2.f, spring = height - half * 0.9f;
    for (int y = 5; y < height; ++y)
        for (int x = 1; x < width - 1; ++x) {
            int row = y / 8, column = (x + row % 2 * 7) / 14, ax = (x + row % 2 * 7) % 14, ay = y % 8;
            float far = std::hypot(x + 0.5f - middle, std::min(0.f, y - spring)) / half;
            Rgba tone = Rgb((row * 5 + column * 3) % 4 ? 0xB8AEBC : 0xC8BEC6);
            if (ay == 7 || ax == 13) tone = Rgb(0x8E8298);
            else if (ay == 0) tone = Rgb(0xDCD4D8);
            if (far < 1) {
                if (open) continue;
                tone = far > 0.93f ? Line : y < spring ? Rgb(0x3C3050) : Rgb(0x4C3E64);
            } else if (far < 1.3f && y < spring + 2)
                tone = int(std::atan2(spring - y, x - middle) * 5 + 20) % 2 ? Rgb(0xE0C890) : Rgb(0xD0B478);
            if (x == 1 || x == width - 2 || y == 5 || y == height - 1 || (far < 1.05f && open)) tone = Line;
            p.Dot(x, y, tone);
        }
    return p.Fill(0, 1, width, 6, Line).Fill(1, 2, width - 2, 4, Rgb(0xD8CED4)).Fill(1, 2, width - 2, 1, Rgb(0xF0E8EA));
}

void Lampion(Picture& p, int x, int y) {
    p.Fill(x, y - 9, 1, 4, Line)
        .Ball(x, y, 4.6f, 5.4f, Hex(0xE8503C), 0, {.glow = 0.2f})
        .Fill(x - 2, y - 6, 4, 2, Rgb(0xF2BC3C))
        .Fill(x - 2, y + 5, 4, 2, Rgb(0xF2BC3C))
        .Fill(x, y + 7, 1, 4, Rgb(0xF2BC3C));
}

Picture TrialHall() {  // a stone arch under the bridge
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

Picture ValleyGate() {  // players walk through below
    Picture p = Arch(80, 60, 42, true);
    Beam(p, 20, 8, 40, 11, Rgb(0xE8C88C));
    Bell(p, 40, 9, 0.42f);
    return p.Line(25, 13, 32, 13, Line).Line(48, 13, 55, 13, Line);
}

Picture StairGate() {
    Picture p(64, 50);
    for (int x : {7, 51}) Beam(p, x, 16, 6, 34, Rgb(0xA85C4C));
    Beam(p, 4, 20, 56, 6, Rgb(0xC07858));
    Roof(p, 0, 3, 63, 17, 9, Rgb(0x4C8C8C));
    Bell(p, 32, 24, 0.5f);
    return p;
}

void Logs(Picture& p, int x, int y, int width, int height, Rgba tone = Wood[1]) {
    for (int row = y; row < y + height; ++row)
        for (int i = x; i < x + width; ++i) {
            const bool isEdge = i == x || i == x + width - 1 || row == y + height - 1;
            const float light = row % 6 == 0 ? 0.65f : row % 6 == 1 ? 1.25f : 1;
            p.Dot(i, row, isEdge ? Line : Shade(tone, light));
        }
}

Picture WatchHut() {  // logs, a lit window, moss on the roof, a lamp
    Picture p(80, 70);
    Logs(p, 8, 34, 64, 36);
    Roof(p, 0, 4, 79, 38, 16, Rgb(0x5C7C74));
    for (int i = 0; i < 9; ++i) p.Fill(14 + i * 6, 10 + (i * 7) % 20, 4, 2, Rgb(0x7CA868));
    Door(p, 44, 70, Rgb(0x6C5078));
    Window(p, 17, 46, Clear, Clear, true);
    p.Fill(64, 42, 1, 5, Line).Ball(64.5f, 50, 3.4f, 4, Hex(0xFFD45C), 0, {.glow = 0.5f});
    return p;
}

Picture Barn() {
    Picture p(80, 62);
    Logs(p, 5, 28, 70, 34, Rgb(0xC05C4C));
    Roof(p, 0, 2, 79, 30, 12, Rgb(0xB08858));
    Framed(p, 25, 38, 30, 24, Rgb(0x8C4038));
    for (int x : {25, 39})
        p.Line(x + 1, 39, x + 14, 60, Cream)
            .Line(x + 14, 39, x + 1, 60, Cream)
            .Fill(x, 38, 1, 24, Line)
            .Fill(x + 1, 39, 14, 1, Cream)
            .Fill(x + 1, 60, 14, 1, Cream);
    for (int x : {14, 66}) p.Ball(x, 45, 4, 4, Hex(0xF4D070)).Fill(x - 4, 45, 8, 1, Line);
    return p;
}

Picture Shed(Rgba wall, Rgba roof) {  // three tiles wide
    Picture p(48, 54);
    Walls(p, 3, 26, 42, 28, wall);
    Roof(p, 0, 3, 47, 28, 8, roof);
    Door(p, 17, 54, Wood[1], 20);
    return p;
}

Picture StoneShed() {
    Picture p = Shed(Rgb(0xC8BEC4), Rgb(0x8C8498));
    return p.Ball(9, 49, 5, 4, Hex(0xBCB2BC)).Ball(39, 50, 4, 3.4f, Hex(0xD8A888));
}

Picture TicketBooth() {
    Picture p(48, 54);
    Walls(p, 6, 22, 36, 32, Rgb(0xF8E4A8));
    Roof(p, 2, 2, 45, 20, 10, Rgb(0x5CA868));
    Awning(p, 2, 20, 44, Rgb(0x5CA868));
    Framed(p, 13, 32, 22, 11, Rgb(0x5C4858));
    Beam(p, 10, 42, 28, 4);
    return p.Fill(17, 37, 6, 4, Rgb(0xF8D05C)).Fill(25, 36, 6, 4, Rgb(0xF49080));
}

Picture SeasonHall(int season) {
    const Rgba roofs[] = {Rgb(0x78C070), Rgb(0xF0BC48), Rgb(0xDC7840), Rgb(0x8CB8E8)},
               signs[] = {Rgb(0xF8A8C4), Rgb(0xFFE070), Rgb(0xE85838), White};
    Picture p = Shed(Rgb(0xFAF0DC), roofs[season]);
    Framed(p, 17, 8, 14, 13, Cream);
    p.Ball(24, 14.5f, 3.6f, 3.6f, Hex(signs[season]), 0, {.glow = 0.1f});
    if (season == 3)
        for (int x = 3; x < 45; x += 3) p.Fill(x, 29, 2, 2 + x % 4, White);
    return p;
}

Picture CableStation() {
    Picture p(52, 58);
    for (int x : {6, 40}) Beam(p, x, 14, 6, 44);
    Logs(p, 4, 44, 44, 14, Rgb(0xBA8658));
    Roof(p, 0, 2, 51, 16, 8, Rgb(0x6484CC));
    p.Ball(26, 26, 8, 8, Hex(0x98A6B4)).Ball(26, 26, 5, 5, Hex(0x5C6478)).Ball(26, 26, 2, 2, Hex(0xF2BC3C));
    return p.Fill(12, 18, 28, 2, Rgb(0x54485C)).Fill(12, 33, 28, 2, Rgb(0x54485C));
}

Picture HouseBoat() {
    Picture p(72, 56);
    p.Shape({{1, 38}, {71, 38}, {64, 55}, {8, 55}}, Line).Shape({{3, 39}, {69, 39}, {63, 54}, {9, 54}}, Rgb(0xA85C4C));
    p.Fill(4, 39, 64, 3, Rgb(0xDEB078)).Fill(7, 47, 58, 1, Rgb(0x8A4440));
    Walls(p, 14, 18, 44, 21, Rgb(0xF4E6C8));
    Roof(p, 9, 4, 62, 20, 6, Rgb(0x5C88C0));
    Door(p, 40, 39, Wood[1], 16);
    Window(p, 20, 22, Clear);
    for (int x : {4, 66}) p.Fill(x, 30, 2, 9, Wood[1]);
    return p.Ball(64, 44, 3.4f, 3.4f, Hex(0xF8F0E4)).Ball(64, 44, 1.6f, 1.6f, Hex(0xA85C4C));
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

Picture GuildHouse() {
    Picture p(144, 104);
    Chimney(p, 112, 2);
    Walls(p, 8, 54, 128, 50, Rgb(0xF8E8C8));
    Roof(p, 0, 10, 143, 58, 16, Rgb(0xB05C68));
    Walls(p, 50, 44, 44, 60, Rgb(0xFAF0DC));
    Roof(p, 44, 18, 99, 48, 14, Rgb(0xC87078));
    Framed(p, 65, 80, 14, 24, Wood[1]);
    Door(p, 58, 104, Rgb(0x6C4468), 26);
    Door(p, 72, 104, Rgb(0x6C4468), 26);
    Framed(p, 63, 54, 18, 16, Rgb(0x3F9C8C));
    p.Ball(72, 62, 5, 5, Hex(0xFFF0D0)).Ball(72, 62, 2, 4, Hex(0x62BE5C), 0.5f);
    for (int x : {16, 32, 98, 114}) Window(p, x, 70, Rgb(0xFFC05C));
    Lampion(p, 55, 62);
    Lampion(p, 89, 62);
    return p;
}

Picture Workshop(Rgba roof, bool training) {  // four tiles wide
    Picture p(64, 58);
    Chimney(p, 44, 0);
    Walls(p, 4, 28, 56, 30, Rgb(0xF0E0C4));
    Roof(p, 0, 5, 63, 31, 9, roof);
    Framed(p, 10, 40, 26, 18, Rgb(0x5C4858));
    Door(p, 42, 58, Wood[1], 20);
    if (training) return p.Ball(23, 48, 4, 6, Hex(0xD84C40)).Fill(22, 41, 2, 2, Line).Fill(18, 57, 10, 1, Wood[3]);
    return p.Fill(14, 50, 18, 3, Wood[2])
        .Fill(16, 53, 2, 5, Wood[1])
        .Fill(28, 53, 2, 5, Wood[1])
        .Fill(20, 46, 6, 4, Rgb(0x98A6B4))
        .Fill(27, 44, 2, 6, Wood[3]);
}

Picture Tent() {
    Picture p(48, 42);
    p.Shape({{1, 41}, {24, 2}, {47, 41}}, Line)
        .Shape({{3, 40}, {24, 5}, {45, 40}}, Rgb(0xE8B04C))
        .Shape({{24, 5}, {45, 40}, {32, 40}}, Rgb(0xC88C3C));
    p.Shape({{16, 41}, {24, 14}, {32, 41}}, Line)
        .Shape({{18, 40}, {24, 18}, {30, 40}}, Rgb(0x5C4858))
        .Line(24, 0, 24, 4, Wood[1]);
    return p.Line(9, 30, 39, 30, Rgb(0xD89C40)).Shape({{18, 40}, {24, 18}, {30, 40}}, Rgb(0x5C4858));
}

Picture TeaHouse() {
    Picture p(96, 74);
    Walls(p, 6, 34, 84, 39, Rgb(0xF0ECD0));
    Roof(p, 0, 4, 95, 38, 14, Rgb(0x6C9C5C));
    p.Fill(14, 46, 40, 18, Rgb(0x5C4858));
    for (int x : {20, 34, 48})
        p.Ball(x, 59, 4, 3, Hex(0xF8F4E8)).Fill(x - 2, 50, 1, 4, White).Fill(x + 1, 48, 1, 5, White);
    Beam(p, 11, 62, 46, 5);
    for (int x : {11, 52}) Beam(p, x, 40, 5, 33);
    Door(p, 66, 73, Rgb(0x8C6444));
    Beam(p, 36, 12, 24, 17, Rgb(0xE8C88C));  // a teapot on the sign
    return p.Ball(47, 21, 6, 4.6f, Hex(0x5C8C8C)).Line(53, 20, 56, 17, Line).Fill(46, 15, 3, 2, Line);
}

Picture GreatOven() {  // for bells and for bread; the entrance is the fire hole
    Picture p(128, 116);
    for (int y = 14; y < 46; ++y)
        for (int x = 84; x < 106; ++x)
            p.Dot(x, y,
                  x == 84 || x == 105                           ? Line
                  : y % 6 == 5 || (x + y / 6 % 2 * 5) % 10 == 0 ? Rgb(0x8C4C40)
                                                                : Rgb(0xB86C54));
    Framed(p, 81, 8, 28, 8, Rgb(0xD08868));
    for (int y = 22; y < 116; ++y) {
        const float up = std::max(0.f, (78.f - float(y)) / 56);
        const int half = int(62 * std::sqrt(1 - up * up));
        for (int x = 64 - half; x < 64 + half; ++x) {
            const int row = y / 8, along = (x + row % 2 * 8) % 16;
            const float out = std::hypot(float(x) - 64, std::min(0.f, float(y) - 88)) / 25;
            Rgba tone = Rgb((row * 5 + x / 16 * 3) % 4 ? 0xC88064 : 0xD48C6C);
            if (y % 8 == 7 || along == 15) tone = Rgb(0x9C5C4C);
            else if (y % 8 == 0) tone = Rgb(0xE0A080);
            if (x > 64 + half * 0.6f) tone = Shade(tone, 0.84f);
            if (out < 1)
                tone =
                    out > 0.93f ? Line : Mix(Rgb(0x4C2830), Rgb(0xF8A040), std::clamp((float(y) - 70) / 46, 0.f, 1.f));
            else if (out < 1.26f)
                tone = int(std::atan2(88.f - y, x - 64.f) * 5 + 20) % 2 ? Rgb(0xF0D8A8) : Rgb(0xD8B888);
            if (x == 64 - half || x == 64 + half - 1 || y == 115) tone = Line;
            p.Dot(x, y, tone);
        }
    }
    for (int x : {22, 106}) Lampion(p, x, 84);
    Beam(p, 44, 40, 40, 15, Rgb(0xE8C88C));
    Bell(p, 64, 43, 0.55f);
    return p.Ball(51, 48, 3, 2.4f, Hex(0xE8B468)).Ball(77, 48, 3, 2.4f, Hex(0xE8B468));
}

// Adds an oval shadow at the foot of a house, which extends to the right.
Picture Stand(const Picture& house) {
    Picture p(house.Width() + 14, house.Height() + 5);
    p.Draw(house, 0, 0);
    return p.Shadow(house.Width() / 2.f + 7, house.Height() - 4, house.Width() / 2.f + 5, 8);
}

// The lit windows and their glow, to be drawn over the house at night.
Picture Lit(const Picture& house) {
    static const std::pair<Rgba, Rgba> rooms[] = {{Glass, Rgb(0xFFC45C)},         {Rgb(0xC4E8F8), Rgb(0xFFE49C)},
                                                  {Rgb(0xFFDC84), Rgb(0xFFC45C)}, {Rgb(0xFFF0B8), Rgb(0xFFE49C)},
                                                  {Rgb(0x5C4858), Rgb(0xB06C3C)}, {Rgb(0x6C5C84), Rgb(0xB07050)}};
    Picture p(house.Width(), house.Height());
    for (int y = 0; y < p.Height(); ++y)
        for (int x = 0; x < p.Width(); ++x)
            for (const auto& [dark, light] : rooms)
                if (house.At(x, y) == dark) p.Dot(x, y, light);
    Picture shine(p.Width(), p.Height());
    for (int y = 0; y < p.Height(); ++y)
        for (int x = 0; x < p.Width(); ++x) {
            int far = 5;
            for (int down = -4; down <= 4; ++down)
                for (int right = -4; right <= 4; ++right)
                    if (p.At(x + right, y + down).a) far = std::min(far, int(std::hypot(right, down) + 0.5f));
            if (far < 3 || (far < 5 && (x + y) % 2)) shine.Dot(x, y, {255, 168, 80, 70});
        }
    return shine.Draw(p, 0, 0);
}

Set set("Houses", [](Set& set) {
    auto add = [&](std::string name, auto draw) { set.AddTo("World", name, [=] { return Stand(draw()); }); };
    auto addHome = [&](std::string name, auto draw) {  // a house with windows, so it also needs a lit version
        add(name, draw);
        set.AddTo("World", name + "_lit", [=] { return Lit(Stand(draw())); });
    };
    const std::tuple<const char*, uint32_t, uint32_t> roofs[] = {
        {"red", 0xD86E52, 0xFA9696},   {"blue", 0x6484CC, 0xFFC05C}, {"purple", 0x8A7CC0, 0xFAA0C0},
        {"green", 0x5CA068, 0xFFF0D8}, {"gold", 0xE0AC4C, 0xF07878}, {"teal", 0x4C9C9C, 0xFFC8A0},
        {"brown", 0xA87458, 0xF8E078}};
    for (auto [name, roof, flowers] : roofs) {
        addHome(std::string("house_") + name,
                [roof = roof, flowers = flowers] { return House(Rgb(roof), Rgb(flowers)); });
        addHome(std::string("house_big_") + name,
                [roof = roof, flowers = flowers] { return House(Rgb(roof), Rgb(flowers), 112); });
    }
    addHome("listeners_shop", ListenersShop);
    addHome("nap_pavilion", NapPavilion);
    addHome("shop", Shop);
    addHome("boat_house", BoatHouse);
    addHome("windmill", [] { return Windmill(48, 84); });
    addHome("windmill_top", [] { return Windmill(80, 112); });
    set.AddTo("World", "windmill_sails", [] {
        Picture sheet(240, 80);
        for (int step = 0; step < 3; ++step) sheet.Draw(Sails(step), step * 80, 0);
        return sheet;
    });
    add("trial_hall", TrialHall);
    add("valley_gate", ValleyGate);
    add("stair_gate", StairGate);
    addHome("watch_hut", WatchHut);
    add("barn", Barn);
    add("stone_shed", StoneShed);
    addHome("ticket_booth", TicketBooth);
    for (int season = 0; season < 4; ++season)
        add("season_hall_" + std::to_string(season + 1), [=] { return SeasonHall(season); });
    add("cable_station", CableStation);
    set.AddTo("World", "house_boat", HouseBoat);
    addHome("guild_house", GuildHouse);
    add("workshop", [] { return Workshop(Rgb(0xC87C50), false); });
    add("training", [] { return Workshop(Rgb(0x5C88C0), true); });
    addHome("tent", Tent);
    addHome("tea_house", TeaHouse);
    add("great_oven", GreatOven);
});

}  // namespace
