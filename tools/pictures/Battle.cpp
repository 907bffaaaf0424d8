// Battle grounds. Each has a backdrop of 320 x 180 pixels with the horizon at 80, shown at four times its size, and a
// round stand below each creature. The backdrop extends beyond these 320 x 180 pixels for screens of other shapes. Its
// lower half has little detail, since text and buttons lie over it. The background of the login screen is drawn here,
// too.
#include "Sets.h"

namespace {

constexpr int Left = -56, Right = 376, Top = -30, Foot = 210, Horizon = 80;
const Look Soft{.line = false}, Lit{.line = false, .glow = 0.2f};

Picture Backdrop() { return Picture(Right - Left, Foot - Top).From(-Left, -Top); }

struct Dice {  // pseudo-random numbers, the same on every machine
    uint32_t state;
    int operator()(int from, int to) {
        state = state * 1664525u + 1013904223u;
        return from + int((state >> 8) % uint32_t(to - from + 1));
    }
};

// A vertical gradient in a few steps with dithered borders.
void Blend(Picture& p, int top, int foot, Rgba from, Rgba to, int steps) {
    constexpr float Weave[2][2] = {{0.1f, 0.6f}, {0.85f, 0.35f}};
    for (int y = top ? top : Top; y < foot; ++y)
        for (int x = Left; x < Right; ++x) {
            float at = std::max(y - top, 0) * steps / float(foot - top), part = at - std::floor(at);
            float step = std::floor(at) + (part > 0.65f && (part - 0.65f) / 0.35f > Weave[y & 1][x & 1]);
            p.Dot(x, y, Mix(from, to, std::min(1.f, step / steps)));
        }
}
void CloudAt(Picture& p, float x, float y, float size, Colour colour = Hex(0xF8FCFF)) {
    for (auto [across, up, part] :
         {std::array{-1.3f, 0.25f, 0.6f}, {1.4f, 0.3f, 0.55f}, {0.6f, -0.1f, 0.8f}, {-0.4f, -0.2f, 1.f}})
        p.Ball(x + across * size, y + up * size, part * size * 1.2f, part * size * 0.65f, colour, 0,
               {.line = false, .glow = 0.35f});
}
// A range of hills up to `height` above its foot, with a lit edge.
void Hills(Picture& p, Rgba colour, int foot, float height, float pace, float start, Rgba edge) {
    for (int x = Left; x < Right; ++x) {
        float swell = 0.55f + 0.3f * std::sin(x * pace + start) + 0.15f * std::sin(x * pace * 2.7f + start);
        int top = foot - int(height * swell);
        p.Line(x, top, x, foot, colour).Dot(x, top, edge);
    }
}
void Peaks(Picture& p, Rgba lit, Rgba dark, int foot, std::initializer_list<Point> tips, float slope) {
    for (Point tip : tips) {
        float half = (foot - tip.y) * slope;
        p.Shape({{tip.x - half, float(foot)}, tip, {tip.x + half, float(foot)}}, lit)
            .Shape({{tip.x, tip.y},
                    {tip.x + half, float(foot)},
                    {tip.x + half * 0.15f, float(foot)},
                    {tip.x - half * 0.1f, tip.y + (foot - tip.y) * 0.4f}},
                   dark);
    }
}
void RoundTree(Picture& p, float x, float foot, float size, Colour colour) {
    p.Box(x - 1, foot - size, 2.5f, size, 0.5f, Hex(0x8C5C48), Soft);
    for (auto [across, up, part] : {std::array{-0.55f, 1.1f, 0.7f}, {0.55f, 1.15f, 0.65f}, {0, 1.7f, 0.85f}})
        p.Ball(x + across * size, foot - up * size, part * size, part * size * 0.85f, colour, 0, Lit);
}
void Fir(Picture& p, float x, float foot, float high, Colour colour) {
    p.Box(x - 1, foot - high * 0.2f, 2.5f, high * 0.2f, 0.5f, Hex(0x6C5050), Soft);
    for (float part : {0.f, 0.25f, 0.5f})
        p.Spike({x - high * (0.3f - part * 0.3f), foot - high * (0.15f + part)},
                {x, foot - high * (0.55f + part * 0.9f)},
                {x + high * (0.3f - part * 0.3f), foot - high * (0.15f + part)}, colour, Soft);
}
// The ground in horizontal stripes that get wider towards the viewer.
void Ground(Picture& p, Rgba far, Rgba near) {
    const int stripes[] = {Horizon, 88, 100, 116, 136, 160, Foot};
    for (int i = 0; i < 6; ++i)
        for (int y = stripes[i]; y < stripes[i + 1]; ++y)
            for (int x = Left; x < Right; ++x) {
                bool woven = y == stripes[i] && i && (x / 3) % 2;
                p.Dot(x, y, Mix(far, near, (i - woven) / 5.f));
            }
}
// Small marks on the ground, larger and sparser towards the viewer. `draw` gets a position and how near it is, from 0
// at the horizon to about 1.
void Strew(Dice& dice, int count, const std::function<void(int x, int y, float near)>& draw) {
    for (int i = 0; i < count * 3 / 2; ++i) {
        float near = dice(0, 1150) / 1000.f;
        draw(dice(Left + 2, Right - 6), Horizon + 4 + int(near * near * 92), near);
    }
}
void Tuft(Picture& p, int x, int y, float light) {
    Rgba below = p.At(x, y), tone = Mix(below, light > 1 ? White : Rgba{20, 60, 50}, std::abs(light - 1));
    p.Dot(x, y, tone).Dot(x + 2, y, tone).Dot(x + 1, y + 1, tone);
}
void Flower(Picture& p, int x, int y, Rgba petals) {
    p.Dot(x - 1, y, petals).Dot(x + 1, y, petals).Dot(x, y - 1, petals).Dot(x, y + 1, petals).Dot(x, y, Rgb(0xFFE890));
}

void Grass(Picture& p, Dice& dice, Rgba far = Rgb(0x9AD878), Rgba near = Rgb(0x6CB05C)) {
    Ground(p, far, near);
    Strew(dice, 130, [&](int x, int y, float) { Tuft(p, x, y, dice(0, 3) ? 0.86f : 1.25f); });
}

void Sill(Picture& p, int y, Rgba colour, Rgba rim) {  // across the whole width
    p.Fill(Left, y, Right - Left, 3, colour).Fill(Left, y, Right - Left, 1, rim);
}

void Meadow(Picture& p, Dice& dice) {
    CloudAt(p, 38, 30, 11);
    CloudAt(p, 290, 20, 10);
    CloudAt(p, 168, 14, 6);
    Hills(p, Rgb(0x94C8CC), Horizon, 34, 0.021f, 3, Rgb(0xB0DCDC));
    Hills(p, Rgb(0x74B894), Horizon, 22, 0.035f, 1, Rgb(0x94D0A4));
    for (int x = Left + 4; x < Right; x += dice(9, 26))
        RoundTree(p, x, Horizon + 2, dice(4, 7), Hex(dice(0, 1) ? 0x5CAC6C : 0x74BC68));
    Grass(p, dice);
    Strew(dice, 26, [&](int x, int y, float) { Flower(p, x, y, Rgb(dice(0, 1) ? 0xFFFFFF : 0xFFB0C0)); });
}
void Grassplot(Picture& p, Dice& dice) {
    CloudAt(p, 90, 22, 9);
    CloudAt(p, 236, 30, 12);
    Hills(p, Rgb(0xA8D0B8), Horizon, 26, 0.018f, 0.5f, Rgb(0xC4E4C8));
    for (int x = Left; x < Right + 8; x += 13)
        p.Ball(x, Horizon - 3, 10, 8 + std::abs(x) % 3, Hex(0x5CA85C), 0, Lit);  // a hedge
    Grass(p, dice, Rgb(0xB0DC70), Rgb(0x74B454));
    for (int x = 6 - 3 * 26; x < Right; x += 26) p.Box(x, Horizon - 8, 4, 13, 1, Hex(0xC89468));
    for (auto [y, high] : {std::array{-4.f, 3.f}, {1, 2}})
        p.Box(Left, Horizon + y, Right - Left, high, 0.5f, Hex(0xD8A878));
    Strew(dice, 20, [&](int x, int y, float near) {
        if (near > 0.3f) Flower(p, x, y, Rgb(dice(0, 1) ? 0xFFFFFF : 0xFFD860));
    });
}
constexpr Rgba Pane{148, 196, 216}, Lamplight{255, 224, 140};  // windows by day and by night
void House(Picture& p, float x, float width, float high, Colour roof, Colour wall) {
    float top = Horizon - high;
    p.Box(x + 2, top, width - 4, high + 2, 0, wall, {.line = false, .glow = 0.15f});
    p.Shape({{x - 2, top + 4}, {x + 5, top - 12}, {x + width - 5, top - 12}, {x + width + 2, top + 4}}, Tones(roof)[3]);
    for (float row = 0; row < 16; row += 4)
        p.Line(int(x - 2 + (16 - row) * 0.44f), int(top - 12 + row), int(x + width + 1 - (16 - row) * 0.44f),
               int(top - 12 + row), Tones(roof)[row ? 2 : 4]);
    for (float at = x + 7; at < x + width - 9; at += 13)
        p.Fill(int(at), int(top + 10), 7, 8, Rgb(0x6C5050))
            .Fill(int(at) + 1, int(top + 11), 5, 6, Pane)
            .Fill(int(at), int(top + 18), 7, 2, Rgb(0xC08858));
}
void Town(Picture& p, Dice& dice) {
    CloudAt(p, 60, 16, 9);
    CloudAt(p, 250, 12, 8);
    Hills(p, Rgb(0xB0D0D0), Horizon, 40, 0.015f, 2, Rgb(0xC8E0DC));
    const uint32_t roofs[] = {0xD87058, 0x7C78BC, 0x5CA498, 0xD89850};
    int number = 0;
    for (float x = -100; x < Right; x += 46) House(p, x, 42, 30 + dice(0, 10), Hex(roofs[number++ % 4]), Hex(0xF8E8CC));
    Ground(p, Rgb(0xE0D0B4), Rgb(0xB8A488));
    for (int y = Horizon + 3, step = 5; y < Foot; y += step, step += 2)  // paving stones
        for (int x = (step % 4) * 5 - 10 - (-Left / step / 3 + 1) * step * 3; x < Right; x += step * 3) {
            Rgba joint = Mix(p.At(std::clamp(x, Left, Right - 1), y), Ink, 0.08f);
            p.Line(x, y, x + step * 3, y, joint).Line(x, y, x - step / 2, y + step, joint);
        }
}
void BarleyField(Picture& p, Dice& dice) {
    CloudAt(p, 70, 24, 12);
    CloudAt(p, 250, 18, 8);
    Hills(p, Rgb(0xC8CC90), Horizon, 30, 0.019f, 2, Rgb(0xE0E0A8));
    p.Shape({{121, 76}, {124, 48}, {132, 48}, {135, 76}}, Rgb(0xF0E4D0))
        .Shape({{122, 49}, {128, 40}, {134, 49}}, Rgb(0xC87858));  // a mill
    for (int i = 0; i < 4; ++i) {
        float a = i * 1.5708f + 0.5f, x = 128 + 17 * std::cos(a), y = 50 + 17 * std::sin(a);
        p.Line(128, 50, int(x), int(y), Rgb(0x8C6450))
            .Shape({{128 + 4 * std::cos(a), 50 + 4 * std::sin(a)}, {x, y}, {x - 5 * std::sin(a), y + 5 * std::cos(a)}},
                   Rgb(0xFFFAF0));
    }
    Ground(p, Rgb(0xF0CC70), Rgb(0xC89C50));
    for (int x = Left; x < Right; x += 2) {  // standing barley
        int top = Horizon - 10 - dice(0, 4);
        p.Line(x, top, x + dice(0, 1), Horizon + 3, Rgb(0xD8A848))
            .Line(x, top, x, top + 4, Rgb(dice(0, 2) ? 0xF8DC80 : 0xE8B850))
            .Dot(x + 1, top + 2, Rgb(0xB88838));
    }
    Strew(dice, 110, [&](int x, int y, float) {
        p.Line(x, y, x + dice(2, 4), y - dice(0, 1), Mix(p.At(x, y), Rgb(0xFFF0B0), 0.45f));
    });
}
void Stones(Picture& p, Dice& dice) {
    CloudAt(p, 230, 18, 9);
    Blend(p, 66, Horizon, Rgb(0x5CA8D8), Rgb(0x98DCE8), 3);
    for (int i = 0; i < 30; ++i) {
        int x = dice(0, 300), y = dice(68, 78);
        p.Line(x, y, x + dice(3, 9), y, Rgb(0xC8F0F4));
    }
    for (auto [x, width, top] : {std::array{14.f, 56.f, 40.f},
                                 {74, 30, 58},
                                 {286, 62, 34},
                                 {226, 30, 60},
                                 {-34, 40, 54},
                                 {358, 44, 48}}) {  // flat-topped rocks in layers
        float half = width / 2, high = Horizon - top;
        const uint32_t layers[] = {0xF0B890, 0xE0A080, 0xE8AC88, 0xD49478};
        for (int row = 0; row < high + 3; ++row) {
            float out = half * (0.72f + 0.3f * row / high) + (row / 5 % 2) * 1.5f;
            for (float at = -out; at < out; ++at)
                p.Dot(int(x + at), int(top) + row,
                      Mix(Rgb(layers[row / 5 % 4]), Rgb(0x8C5C68), at > out * 0.45f ? 0.28f : 0));
        }
        p.Line(int(x - half * 0.7f), int(top), int(x + half * 0.66f), int(top), Rgb(0xFFD8B0));
    }
    Ground(p, Rgb(0xF4D8A8), Rgb(0xD0A478));
    Strew(dice, 34, [&](int x, int y, float near) {
        float size = 2 + near * 5;
        p.Ball(x, y, size * 1.5f, size * 0.6f, Hex(dice(0, 1) ? 0xE4B890 : 0xC8B0A4), 0, {.line = false, .glow = 0.1f});
    });
}
void Cave(Picture& p, Dice& dice) {
    Blend(p, 0, Horizon, Rgb(0x1C2440), Rgb(0x3C5478), 6);
    for (int x = Left; x < Right; x += 7) {  // the back wall
        int top = 40 + dice(0, 18);
        p.Box(x - 4, top, 14, Horizon - top + 3, 4, Hex(dice(0, 1) ? 0x44587C : 0x3C4C70), Soft);
    }
    for (int i = 0; i < 30; ++i) {
        float x = dice(Left, Right), far = dice(10, 44), half = 3 + far / 9;
        p.Box(x - half, Top, 2 * half, -Top, 0, Hex(i % 3 ? 0x54688C : 0x6478A0), Soft);
        p.Spike({x - half, 0}, {x, far}, {x + half, 0}, Hex(i % 3 ? 0x54688C : 0x6478A0), Soft);
    }
    Ground(p, Rgb(0x4C6484), Rgb(0x34405C));
    for (int i = 0; i < 12; ++i) {  // glowing crystals
        float x = dice(Left + 6, Right - 6), size = dice(4, 9);
        Colour crystal = Hex(i % 2 ? 0x7CE8E0 : 0xF0A0D8);
        p.Spike({x - size * 0.4f, Horizon + 3.f}, {x + 1, Horizon + 3 - size * 1.6f}, {x + size * 0.4f, Horizon + 3.f},
                crystal, Lit)
            .Spike({x, Horizon + 3.f}, {x + size * 0.7f, Horizon + 3 - size}, {x + size * 0.8f, Horizon + 3.f}, crystal,
                   Lit);
    }
    Strew(dice, 70, [&](int x, int y, float near) {
        p.Line(x, y, x + 2 + int(near * 5), y, Mix(p.At(x, y), dice(0, 2) ? Rgb(0x182038) : Rgb(0x9CC8E8), 0.3f));
    });
}
void Wood(Picture& p, Dice& dice) {
    for (int row = 0; row < 3; ++row) {  // the farther firs fade into the fog
        const uint32_t tones[] = {0xA8C4BC, 0x7CA49C, 0x4C8074};
        for (int x = Left - 6; x < Right + 10; x += dice(13, 22))
            Fir(p, x, Horizon + row * 2, 40 + row * 12 + dice(0, 16), Hex(tones[row]));
    }
    for (int x = Left - 3; x < Right + 6; x += dice(7, 12))
        p.Ball(x, Horizon, 8, dice(5, 9), Hex(dice(0, 1) ? 0x5C9078 : 0x6CA084), 0, Lit);
    Ground(p, Rgb(0x88B088), Rgb(0x4C7C64));
    Strew(dice, 46, [&](int x, int y, float near) {
        float size = 2 + near * 4;
        for (float side : {-1.f, -0.4f, 0.4f, 1.f})
            p.Line(x, y, int(x + side * size), int(y - size * (1.2f - std::abs(side) * 0.6f)),
                   Mix(p.At(x, y), Rgb(side < 0 ? 0xA8DC98 : 0x2C5C50), 0.3f));
    });
    for (int y : {62, 70, 84})
        for (int x = Left; x < Right; ++x)
            if (((x - Left) / 40 + y) % 3)
                p.Dot(x, y, Mix(p.At(x, y), White, 0.25f)).Dot(x, y + 1, Mix(p.At(x, y + 1), White, 0.25f));
}
void Lake(Picture& p, Dice& dice) {
    CloudAt(p, 60, 16, 9);
    CloudAt(p, 226, 20, 8);
    Peaks(p, Rgb(0xB4C0E0), Rgb(0x98A4D0), 56, {{-34, 30}, {40, 22}, {120, 30}, {270, 16}, {196, 34}, {352, 26}}, 1.5f);
    Hills(p, Rgb(0x7CB49C), 56, 12, 0.04f, 1, Rgb(0x98CCAC));
    for (int y = 56; y < 92; ++y)  // the reflection, upside down and bluer
        for (int x = Left; x < Right; ++x)
            p.Dot(x, y, Mix(p.At(x, std::max(0, 111 - y - (y - 56) / 3)), Rgb(0x5C9CDC), 0.45f));
    for (int i = 0; i < 60; ++i) {
        int x = dice(Left, Right - 12), y = dice(58, 90);
        p.Line(x, y, x + dice(3, 11), y, Mix(p.At(x, y), White, 0.35f));
    }
    Picture shore = Backdrop();
    Ground(shore, Rgb(0xF0E0B4), Rgb(0xC8B080));
    for (int x = Left; x < Right; ++x) {
        int edge = 88 + int(3 * std::sin(x * 0.03f) + 1.5f * std::sin(x * 0.11f));
        for (int y = edge; y < Foot; ++y) p.Dot(x, y, y < edge + 2 ? Rgb(0xF4FCFF) : shore.At(x, y));
    }
    for (int x : {-30, -22, 8, 14, 20, 288, 296, 301, 310, 352})
        p.Line(x, 96, x + dice(-1, 2), 96 - dice(18, 30), Rgb(0x5C9464)).Fill(x, 70, 2, 6, Rgb(0x8C5C48));
    Strew(dice, 40, [&](int x, int y, float) {
        if (y > 98) p.Dot(x, y, Rgb(0xA88C68)).Dot(x + 1, y, Rgb(0xFFF4D8));
    });
}
constexpr float Arches[] = {-32, 64, 160, 256, 352};
bool IsInArch(int x, int y) {
    return std::ranges::any_of(Arches, [&](float middle) {
        return x >= middle - 27 && x < middle + 27 && y < Horizon && (y > 46 || std::hypot(x - middle, y - 46) < 27);
    });
}
void Trial(Picture& p, Dice&) {
    Blend(p, 0, Horizon, Rgb(0x5C4864), Rgb(0x8C6C78), 5);
    for (int y = 4 - 5 * 8; y < Horizon; y += 8)  // the stones of the bridge
        for (int x = ((y + 40) / 8 % 2) * 10 - 70; x < Right; x += 20) p.Box(x, y, 19, 7, 1, Hex(0x9C8494), Soft);
    for (float x : Arches)
        p.Ball(x, 46, 31, 31, Hex(0xC8B4BC), 0, Soft).Box(x - 31, 46, 62, 36, 0, Hex(0xC8B4BC), Soft);
    for (int y = 18; y < Horizon; ++y)  // the river, visible through the arch
        for (int x = Left; x < Right; ++x)
            if (IsInArch(x, y))
                p.Dot(x, y,
                      Mix(Rgb(0xA8DCF0), y < 62 ? Rgb(0xF4FCE8) : Rgb(0x5CA8D8), y < 62 ? (y - 18) / 60.f : 0.7f));
    Ground(p, Rgb(0xD8A874), Rgb(0xA87850));
    for (int i = -18; i < 19; ++i) p.Line(160 + i * 12, Horizon, 160 + i * 48, Foot, Rgb(0x9C6C4C));  // planks
    Sill(p, Horizon, Rgb(0x7C5044), Rgb(0xE8C090));
    for (float x : {-32.f, 16.f, 112.f, 208.f, 304.f, 352.f}) {
        p.Line(int(x), Top, int(x), 18, Rgb(0x4C3040))
            .Ball(x, 25, 8, 7, Hex(0xF08050), 0, {.glow = 0.3f})
            .Fill(int(x) - 4, 17, 8, 2, Rgb(0xFFD070))
            .Fill(int(x) - 4, 31, 8, 2, Rgb(0xFFD070))
            .Fill(int(x) - 1, 33, 2, 6, Rgb(0xE04848));
    }
}

// ---- Stands: a low round stage, 112 x 32 ----
struct Soil {
    uint32_t face, side, pebbles;  // pebbles 0: none
};
Picture Stand(Soil soil, void (*adorn)(Picture&, Dice&)) {
    Picture p(112, 34);
    Dice dice{soil.face};
    auto round = [&](float y, float half, Rgba colour) {
        for (int row = 0; row < 34; ++row)
            for (int x = 0; x < 112; ++x)
                if (std::hypot((x + 0.5f - 56) / half, (row + 0.5f - y) / (half * 0.24f)) < 1)
                    p.Put(x, row, colour, Clear);
    };
    Rgba face = Rgb(soil.face), side = Rgb(soil.side);
    round(19, 54, {40, 30, 60, 70});
    round(17.5f, 52, side);
    round(15.5f, 52, Mix(face, side, 0.35f));
    round(15, 50, face);
    round(14, 42, Mix(face, White, 0.14f));
    if (soil.pebbles)
        for (int i = 0; i < 26; ++i) {
            float a = i * 0.2417f;
            p.Ball(56 + 50 * std::cos(a), 15.5f + 12 * std::sin(a), 3, 2.2f, Hex(soil.pebbles));
        }
    if (adorn) adorn(p, dice);
    return p;
}
void Specks(Picture& p, Dice& dice) {
    for (int i = 0; i < 16; ++i) {
        int x = dice(20, 90), y = dice(8, 22);
        p.Dot(x, y, Mix(p.At(x, y), Ink, 0.15f));
    }
}
void Blades(Picture& p, Dice& dice) {
    for (int i = 0; i < 30; ++i) {
        float a = dice(0, 628) / 100.f;
        int x = int(56 + 50 * std::cos(a)), y = int(15.5f + 12 * std::sin(a));
        Rgba tone = Rgb(dice(0, 1) ? 0x7CC85C : 0x4C9C54);
        p.Line(x, y + 1, x - 2, y - 3, tone)
            .Line(x + 1, y + 1, x + 1, y - 4, tone)
            .Line(x + 2, y + 1, x + 4, y - 2, tone);
    }
}
void Planks(Picture& p, Dice&) {
    for (int x = 8; x < 106; x += 12)
        for (int y = 3; y < 28; ++y)
            if (p.At(x, y) == p.At(x + 1, y) && p.At(x, y).a == 255) p.Dot(x, y, Mix(p.At(x, y), Ink, 0.25f));
}
void Tiles(Picture& p, Dice&) {
    for (float half : {18.f, 34.f})
        for (int i = 0; i < 200; ++i) {
            int x = int(56 + half * std::cos(i * 0.0314f)), y = int(15 + half * 0.24f * std::sin(i * 0.0314f));
            p.Dot(x, y, Mix(Rgb(0xE0D0B4), Ink, 0.2f));
        }
    for (int i = 0; i < 12; ++i) {
        float cos = std::cos(i * 0.5236f), sin = std::sin(i * 0.5236f);
        p.Line(int(56 + 18 * cos), int(15 + 4.3f * sin), int(56 + 49 * cos), int(15 + 11.8f * sin),
               Mix(Rgb(0xE0D0B4), Ink, 0.2f));
    }
}
void Straws(Picture& p, Dice& dice) {
    for (int i = 0; i < 46; ++i) {
        int x = dice(14, 92), y = dice(7, 23);
        if (p.At(x, y).a == 255 && p.At(x + 5, y).a == 255)
            p.Line(x, y, x + dice(3, 6), y + dice(-1, 1), Rgb(dice(0, 1) ? 0xFFECA8 : 0xC89848));
    }
}

// ---- The valley, seen from the road that leads into it: the background of the login screen ----
void Hut(Picture& p, float x, float foot, uint32_t roof) {
    p.Fill(int(x), int(foot) - 7, 11, 8, Rgb(0xFFF0D8))
        .Fill(int(x) + 9, int(foot) - 7, 2, 8, Rgb(0xE8D0B8))
        .Shape({{x - 2, foot - 6}, {x + 2, foot - 12}, {x + 9, foot - 12}, {x + 13, foot - 6}}, Rgb(roof))
        .Line(int(x) + 2, int(foot) - 12, int(x) + 8, int(foot) - 12, Mix(Rgb(roof), White, 0.35f))
        .Fill(int(x) + 2, int(foot) - 4, 2, 2, Rgb(0xF8C860))
        .Fill(int(x) + 7, int(foot) - 4, 2, 4, Rgb(0x9C6C50));
}
// A slope in two tones with a bright rim. `top` returns its upper edge at x.
void Slope(Picture& p, Rgba far, Rgba near, const std::function<float(float)>& top) {
    for (int x = Left; x < Right; ++x) {
        const int edge = int(top(float(x)));
        for (int y = edge; y < Foot; ++y)
            p.Dot(x, y,
                  y == edge ? Mix(far, White, 0.35f) : Mix(far, near, std::min(1.f, std::floor((y - edge) / 9.f) / 5)));
    }
}
Picture Valley() {
    Picture p = Backdrop();
    Dice dice{7};
    Blend(p, 0, 56, Rgb(0x5CA0E8), Rgb(0xCCECF6), 7);
    Blend(p, 56, 92, Rgb(0xCCECF6), Rgb(0xFFE4C0), 5);
    p.Ball(214, 70, 15, 15, Hex(0xFFF0B0), 0, {.line = false, .glow = 0.8f});
    Peaks(p, Rgb(0xB8C0E4), Rgb(0xA0A8D8), 92,
          {{-36, 46}, {20, 50}, {78, 58}, {150, 44}, {262, 54}, {316, 40}, {372, 52}}, 1.6f);
    Hills(p, Rgb(0x9CC8C0), 94, 22, 0.03f, 2, Rgb(0xC0E0D0));
    const auto wave = [](float a, float b, float c) { return [=](float x) { return a + b * std::sin(x * c + a); }; };
    Slope(p, Rgb(0x98D0A0), Rgb(0x7CBC8C), wave(88, 5, 0.028f));
    for (int y = 94; y < 114; ++y)  // the lake between the slopes
        for (int x = 96; x < 262; ++x) {
            const float out = std::hypot((x - 178) / 78.f, (y - 105) / 9.f);
            if (out < 1) p.Dot(x, y, out > 0.94f ? Rgb(0xF4FCFF) : Mix(Rgb(0xB4E2F4), Rgb(0x64ACE0), (y - 96) / 18.f));
        }
    for (int i = 0; i < 26; ++i) {
        const int x = dice(126, 220), y = dice(98, 110);
        p.Line(x, y, x + dice(3, 10), y, Rgb(0xECFAFF));
    }
    const uint32_t roofs[] = {0xD87058, 0x7C78BC, 0x5CA498, 0xD89850, 0x6898D0};
    int number = 0;
    for (auto [x, foot] : {std::array{28.f, 93.f},
                           {46, 90},
                           {63, 95},
                           {82, 91},
                           {99, 97},
                           {38, 102},
                           {57, 106},
                           {77, 103},
                           {244, 92},
                           {262, 96}})
        Hut(p, x, foot, roofs[number++ % 5]);
    for (int x = Left + 4; x < Right; x += dice(12, 30))
        if (x < 110 || x > 240) RoundTree(p, x, dice(97, 108), dice(4, 6), Hex(dice(0, 1) ? 0x5CAC6C : 0x70B464));
    Slope(p, Rgb(0xA8DC80), Rgb(0x6CB45C),
          [](float x) { return 112 + 7 * std::sin(x * 0.02f + 2.4f) - (x < 110 ? (110 - x) * 0.12f : 0); });
    for (int x = Left; x < Right; ++x) {  // the road along the lower edge
        const float middle = 157 + 3 * std::sin(x * 0.021f);
        for (int y = int(middle - 9); y < middle + 9; ++y) {
            const float out = std::abs(y - middle);
            p.Dot(x, y, out > 7.5f ? Rgb(0xC89C6C) : Mix(Rgb(0xF0D8A8), Rgb(0xE0C08C), y > middle ? 0.8f : 0.2f));
        }
    }
    const auto strew = [&](int count, auto draw) {
        for (int i = 0; i < count; ++i)
            if (const int x = dice(Left + 3, Right - 5), y = dice(118, Foot - 3); y < 143 || y > 170) draw(x, y);
    };
    strew(270, [&](int x, int y) { Tuft(p, x, y, dice(0, 3) ? 0.86f : 1.25f); });
    strew(110, [&](int x, int y) {
        const Rgba petals = Rgb(dice(0, 2) ? 0xFFFFFF : dice(0, 1) ? 0xFFB0C0 : 0xFFD860);
        if (y < 143) Flower(p, x, y, petals);  // none below the road, where the version number is
    });
    return p;
}
Picture Cloud(float size) {
    Picture p(int(size * 5), int(size * 2));
    CloudAt(p, size * 2.4f, size * 1.1f, size);
    return p;
}

Picture Stars() {  // drawn over the sky at night
    Picture p = Backdrop();
    Dice dice{7};
    for (int i = 0; i < 110; ++i) {
        const int x = dice(Left + 2, Right - 3), y = dice(Top + 2, 60);
        const Rgba light = Rgb(dice(0, 2) ? 0xD8E4FF : 0xFFF4C8);
        p.Dot(x, y, light);
        if (i % 6 == 0) p.Dot(x - 1, y, Mix(light, Rgb(0x587098), 0.5f)).Dot(x + 1, y, Mix(light, Rgb(0x587098), 0.5f));
    }
    p.Ball(112, 18, 8, 8, Hex(0xFFF4D0), 0, Lit);
    return p;
}

// ---- The high places ----
void Terraces(Picture& p, Dice& dice) {  // rows of tea
    CloudAt(p, 244, 20, 11);
    Peaks(p, Rgb(0xA8C8D0), Rgb(0x8CB4BC), Horizon, {{-40, 22}, {30, 30}, {96, 18}, {170, 34}, {290, 24}, {366, 32}},
          1.4f);
    for (int step = 0; step < 5; ++step) {
        const int foot = 46 + step * 9;
        for (int x = Left; x < Right; ++x) {
            const int edge = foot + int(5 * std::sin(x * 0.016f + step * 0.9f));
            for (int y = edge; y < Horizon + 4; ++y) {
                Rgba tone = Rgb((x + y) % 5 == 0 ? 0x88C874 : step % 2 ? 0x5CA05C : 0x4C9054);
                if (y == edge) tone = Rgb(0xC8E8A0);
                else if (y > edge + 5) tone = Rgb(0xB08C64);
                p.Dot(x, y, tone);
            }
        }
    }
    Ground(p, Rgb(0xB4D884), Rgb(0x78A860));
    Strew(dice, 60, [&](int x, int y, float near) {
        const float size = 2 + near * 5;
        p.Ball(x, y, size * 1.4f, size * 0.7f, Hex(dice(0, 2) ? 0x5CA05C : 0x78B864), 0,
               {.line = false, .glow = 0.05f});
    });
}
void Cellar(Picture& p, Dice& dice) {  // shelves of jars
    Blend(p, 0, Horizon, Rgb(0x40241C), Rgb(0x7C4C38), 6);
    for (int shelf = -1; shelf < 3; ++shelf) {
        const int foot = 30 + shelf * 22;
        for (int x = Left + 4 + shelf * 5; x < Right; x += dice(15, 21)) {
            const Colour jar = Hex(dice(0, 1) ? 0x8C5440 : 0x6C4438), lid = Hex(dice(0, 2) ? 0xC85040 : 0x5C84B0);
            p.Ball(x, foot - 7, 7, 8, jar, 0, Soft).Ball(x, foot - 14, 4.4f, 2.4f, lid, 0, Soft);
        }
        Sill(p, foot, Rgb(0x5C3828), Rgb(0xA87450));
    }
    for (float x : {58.f, 250.f})
        p.Ball(x, 12, 6, 7, Hex(0xFFD060), 0, Lit).Line(int(x), Top, int(x), 5, Rgb(0x2C1814));
    Ground(p, Rgb(0xB4886C), Rgb(0x70503C));
    Strew(dice, 60, [&](int x, int y, float near) {
        p.Line(x, y, x + 2 + int(near * 5), y, Mix(p.At(x, y), dice(0, 2) ? Rgb(0x3C241C) : Rgb(0xF0C8A0), 0.3f));
    });
}
void Ridge(Picture& p, Dice& dice) {  // quilts on lines under an autumn sky
    CloudAt(p, 52, 18, 12);
    CloudAt(p, 262, 30, 9);
    Hills(p, Rgb(0xD8C890), Horizon, 20, 0.021f, 2, Rgb(0xF0E4B4));
    const uint32_t quilts[] = {0xE87468, 0xFFF0DC, 0x7CA4E0, 0xF0B85C, 0x98C878, 0xB898D8};
    for (auto [left, top, wide] :
         {std::array{18, 40, 112}, {190, 34, 116}, {112, 56, 96}, {-92, 50, 90}, {324, 46, 90}}) {
        p.Line(left, top, left + wide, top, Rgb(0xF8F0E0));
        for (int x : {left, left + wide}) p.Fill(x, top - 3, 2, Horizon - top + 3, Rgb(0x7A5040));
        for (int x = left + 6; x + 15 < left + wide; x += 18) {
            const Rgba tone = Rgb(quilts[dice(0, 5)]);
            for (int y = 0; y < 17; ++y)
                p.Fill(x + int(1.5f * std::sin(y * 0.3f)), top + y, 15, 1,
                       (y / 4) % 2 ? tone : Mix(tone, White, 0.28f));
        }
    }
    Ground(p, Rgb(0xDCCC84), Rgb(0xA89458));
    Strew(dice, 90, [&](int x, int y, float near) {
        const int high = 3 + int(near * 8);
        p.Line(x, y, x + 2, y - high, Mix(p.At(x, y), Rgb(0x988848), 0.5f))
            .Dot(x + 2, y - high, White)
            .Dot(x + 3, y - high + 1, White);
    });
}
void CloudBed(Picture& p, Dice& dice) {
    for (int row = 0; row < 3; ++row)
        for (int x = Left - 8; x < Right + 12; x += dice(18, 30))
            p.Ball(x, Horizon - 8 + row * 6, dice(14, 22), 12 - row * 2,
                   Hex(row == 0   ? 0xD8D4F4
                       : row == 1 ? 0xECE8FC
                                  : 0xFCFAFF),
                   0, Lit);
    Ground(p, Rgb(0xF8F6FF), Rgb(0xC8C8EC));
    Strew(dice, 40, [&](int x, int y, float near) {
        const float size = 4 + near * 9;
        p.Ball(x, y, size * 1.6f, size * 0.5f, Hex(dice(0, 1) ? 0xFFFFFF : 0xE4E4FA), 0, {.line = false, .glow = 0.2f});
    });
}
Rgba FireAt(float heat) {
    if (heat < 0.3f) return Mix(Rgb(0x4C1C20), Rgb(0x8C2C24), std::max(heat, 0.f) * 3);
    if (heat < 0.55f) return Rgb(0xE8642C);
    return heat < 0.8f ? Rgb(0xF8A83C) : Rgb(0xFFE890);
}
void InTheOven(Picture& p, Dice& dice) {  // loaves on one side of the fire, bells on the other
    Blend(p, 0, Horizon, Rgb(0x4C2430), Rgb(0x8C4434), 6);
    for (int y = 2 - 5 * 7; y < Horizon; y += 7)
        for (int x = ((y + 35) / 7 % 2) * 8 - 72; x < Right; x += 16)
            p.Box(x, y, 15, 6, 1, Hex(dice(0, 5) ? 0xB0644C : 0xC47858), Soft);
    for (float x : {-32.f, 64.f, 160.f, 256.f, 352.f}) {
        p.Ball(x, 48, 34, 33, Hex(0xE8C898), 0, Soft).Box(x - 34, 48, 68, 34, 0, Hex(0xE8C898), Soft);
        for (int y = 20; y < Horizon; ++y)
            for (int column = int(x) - 28; column < int(x) + 28; ++column)
                if (y > 48 || std::hypot(column - x, y - 48) < 28) {
                    const float lick = 9 * std::sin(column * 0.45f + x) + 5 * std::sin(column * 0.9f);
                    const float heat = (y + lick - 30) / 44;
                    p.Dot(column, y, FireAt(heat));
                }
    }
    for (float x : {112.f, 208.f})  // freshly cast ones
        p.Line(int(x), Top, int(x), 20, Rgb(0x4C3040))
            .Ball(x, 30, 9, 11, Hex(0xF0B048), 0, Lit)
            .Box(x - 11, 36, 22, 4, 1, Hex(0xE09838), Lit)
            .Ball(x, 42, 2.4f, 2.4f, Hex(0x8C5C30), 0, Soft);
    Ground(p, Rgb(0xE8B088), Rgb(0xA46850));
    for (int i = -16; i < 17; ++i) p.Line(160 + i * 14, Horizon, 160 + i * 56, Foot, Rgb(0xB87C60));
    for (int y = Horizon + 4, step = 5; y < Foot; y += step, step += 4) p.Line(Left, y, Right, y, Rgb(0xB87C60));
    Sill(p, Horizon, Rgb(0x74403C), Rgb(0xFFD098));
}
void InTheBell(Picture& p, Dice& dice) {  // the inside of the great bell, which is a sleeping creature
    Blend(p, 0, Horizon, Rgb(0x6C4420), Rgb(0xE0A850), 8);
    for (int ring = -3; ring < 5; ++ring)
        for (int x = Left; x < Right; ++x) {
            const int y = 10 + ring * 14 - int(8 * std::cos((x - 160) * 0.0125f));
            p.Dot(x, y, Mix(p.At(x, y), Rgb(0xFFE8A8), 0.5f)).Dot(x, y + 1, Mix(p.At(x, y + 1), Rgb(0x4C2C14), 0.35f));
        }
    for (float x : {120.f, 200.f})  // its two closed eyes, seen from inside
        p.Ball(x, 40, 17, 9, Hex(0xF8DC94), 0, Lit).Ball(x, 37, 18, 8, Hex(0xD09848), 0, Soft);
    Ground(p, Rgb(0xF0C878), Rgb(0xA87438));
    Strew(dice, 50, [&](int x, int y, float near) {
        p.Line(x, y, x + 3 + int(near * 6), y, Mix(p.At(x, y), dice(0, 1) ? Rgb(0x8C5C28) : White, 0.3f));
    });
}

Rgba LitWindows(int, int, Rgba ground) { return ground == Pane ? Lamplight : Clear; }
Rgba RiverByNight(int x, int y, Rgba ground) { return IsInArch(x, y) ? Mix(ground, Rgb(0x141C48), 0.82f) : Clear; }

struct Sky {
    uint32_t high = 0, low = 0;
    int steps = 0;  // 0: no sky but a ceiling
    int foot = Horizon;
};
struct Place {
    const char* name;
    void (*draw)(Picture&, Dice&);
    Soil soil;
    void (*adorn)(Picture&, Dice&);
    Sky sky{};
    Rgba (*night)(int x, int y, Rgba ground) = nullptr;  // colours that change at night: windows
    Picture OnlySky() const {
        Picture p = Backdrop();
        if (sky.steps) Blend(p, 0, sky.foot, Rgb(sky.high), Rgb(sky.low), sky.steps);
        return p;
    }
    Picture Ground() const {
        Picture p = OnlySky();
        Dice dice{soil.face};
        draw(p, dice);
        return p;
    }
    // A layer to be drawn over the ground at night.
    Picture Over(const std::function<Rgba(int x, int y, Rgba ground)>& what) const {
        const Picture ground = Ground();
        Picture p = Backdrop();
        for (int y = Top; y < Horizon; ++y)
            for (int x = Left; x < Right; ++x) p.Put(x, y, what(x, y, ground.At(x, y)), Clear);
        return p;
    }
};
const Place places[] = {
    {"map_01_01", Meadow, {0xE2CA98, 0xAC8A5E, 0xB4ACB8}, Specks, {0x6CB4F0, 0xD8F2FA, 7}},
    {"map_08_01", Trial, {0xE8B880, 0x8C5C48, 0}, Planks, {}, RiverByNight},
    {"vnp_battleMap_grassplot", Grassplot, {0xC4E088, 0x7C9C58, 0}, Blades, {0x7CC4EC, 0xFFF0D4, 7}},
    {"vnp_battleMap_town", Town, {0xE8DCC4, 0x9C8874, 0}, Tiles, {0x7CBCF0, 0xFFECD8, 7}, LitWindows},
    {"vnp_battleMap_barley", BarleyField, {0xECC878, 0xA87C40, 0}, Straws, {0x88C8F0, 0xFFE8B8, 7}},
    {"vnp_battleMap_stones", Stones, {0xF0C8A0, 0xB08068, 0xE0B898}, Specks, {0x64B8E8, 0xE4F8F4, 7}},
    {"vnp_battleMap_cave", Cave, {0x6C84A4, 0x2C3854, 0x8498BC}, Specks},
    {"vnp_battleMap_wood", Wood, {0x9CB884, 0x4C6850, 0}, Blades, {0x88ACAC, 0xD4E4D8, 6}},
    {"vnp_battleMap_lake", Lake, {0xF4E8C4, 0xB89C70, 0xF4F0F8}, Specks, {0x74B0E8, 0xF8E8F0, 6, 56}},
    {"vnp_battleMap_terraces", Terraces, {0xC8DC90, 0x8C6C48, 0}, Blades, {0x8CCCEC, 0xF0F8E0, 7}},
    {"vnp_battleMap_cellar", Cellar, {0xC49878, 0x6C4838, 0xD8B090}, Specks},
    {"vnp_battleMap_ridge", Ridge, {0xE8D890, 0xA08C54, 0}, Straws, {0x78B4EC, 0xFFF0D4, 7}},
    {"vnp_battleMap_clouds", CloudBed, {0xFCFAFF, 0xB8B8E0, 0xE8E8FC}, Specks, {0x6C7CD0, 0xFCE0E8, 9}},
    {"vnp_battleMap_oven", InTheOven, {0xE8B890, 0x94583C, 0}, Tiles},
    {"vnp_battleMap_bell", InTheBell, {0xF4D088, 0x9C6C34, 0}, Planks},
};

Set set("Battle", [](Set& set) {
    for (const Place& place : places) {
        set.AddTo("Textures", place.name, [&] { return place.Ground(); });
        if (place.sky.steps)
            set.AddTo("Textures", std::string(place.name) + "_stars", [&] {
                const Picture stars = Stars(), sky = place.OnlySky();
                return place.Over([&](int x, int y, Rgba ground) {  // only where the sky is visible
                    return ground == sky.At(x, y) ? stars.At(x, y) : Clear;
                });
            });
        if (place.night)
            set.AddTo("Textures", std::string(place.name) + "_night", [&] { return place.Over(place.night); });
        set.AddTo("Textures", std::string(place.name) + "_bottom", [&] { return Stand(place.soil, place.adorn); });
    }
    set.AddTo("Textures", "login_bg", [] { return Valley(); });
    set.AddTo("Textures", "login_cloud_1", [] { return Cloud(12); });
    set.AddTo("Textures", "login_cloud_2", [] { return Cloud(8); });
});

}  // namespace
