// Tiles: all kinds of ground on one sheet, 16 pixels each, 32 per row. Tiles/world.txt has one line for each tile: name
// column row kind value. Kind: 1 ground, 2 water, 3 grass. Value: 0 blocked, 1 land, 2 water, 3 to 6 a ledge to jump
// up, down, left, right.
//
// Ground with a border comes in 47 shapes, which are named after their neighbours of the same kind: path_31 has more
// path where the bits of 31 are set. 1 is above, 2 above right, 4 right, and so on clockwise. A corner counts only if
// both sides next to it are set. Outside its border the tile is transparent, so it can lie on any other ground.
#include "Sets.h"

namespace {

constexpr int Size = 16, Columns = 32;
const std::array<Rgba, 5> Grass{Rgb(0x4A904E), Rgb(0x5CA854), Rgb(0x6CBA5C), Rgb(0x7ECC68), Rgb(0x9EDE7A)};
const std::array<Rgba, 5> Heath{Rgb(0x98884C), Rgb(0xB0A058), Rgb(0xC4B468), Rgb(0xD4C67C), Rgb(0xEADE9C)};
const std::array<Rgba, 4> Earth{Rgb(0xAC8A5E), Rgb(0xC8A874), Rgb(0xDABE88), Rgb(0xE6CE9A)};
const std::array<Rgba, 4> Wood{Rgb(0x5C3A34), Rgb(0x966444), Rgb(0xBA8658), Rgb(0xDEB078)};

// Pseudo-random number from 0 to 1 that depends only on the position.
float Noise(int x, int y, int seed = 0) {
    uint32_t n = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u + uint32_t(seed) * 2246822519u;
    n = (n ^ (n >> 13)) * 1274126177u;
    return float((n ^ (n >> 16)) & 0xFFFF) / 0xFFFF;
}

// ---- Ground with a border ----

enum Side { Up = 1, UpRight = 2, Right = 4, DownRight = 8, Down = 16, DownLeft = 32, Left = 64, UpLeft = 128 };

int Reduced(int mask) {
    auto corner = [&](int bit, int a, int b) {
        if (!(mask & a) || !(mask & b)) mask &= ~bit;
    };
    corner(UpRight, Up, Right);
    corner(DownRight, Down, Right);
    corner(DownLeft, Down, Left);
    corner(UpLeft, Up, Left);
    return mask;
}

// Distance of a point from the border of an area that fills the middle tile and the neighbours in `mask`; negative
// outside the area. Valid up to one tile's width beyond the middle tile.
class Shape {
public:
    static constexpr float Slanting = 12;  // larger corners are cut off straight, so that steps become a slope
    explicit Shape(int mask, float inset = 2, float round = 7) : m_mask(mask), m_inset(inset), m_round(round) {}

    float operator()(float x, float y) const {
        int column = x < 0 ? -1 : x >= Size, row = y < 0 ? -1 : y >= Size;
        if (!Is(column, row)) return -1;
        x -= column * Size;
        y -= row * Size;
        float depth = Size;
        for (int right : {0, 1})
            for (int below : {0, 1}) {
                float across = right ? Size - x : x, down = below ? Size - y : y;
                int side = right ? 1 : -1, foot = below ? 1 : -1;
                bool beside = Is(column + side, row), above = Is(column, row + foot);
                float dx = beside ? Size : across - m_inset, dy = above ? Size : down - m_inset;
                float here = std::min(dx, dy);
                if (!beside && !above && m_round >= Slanting) here = std::min(here, (dx + dy - m_round + 2) * 0.7071f);
                else if (!beside && !above && dx < m_round && dy < m_round)
                    here = m_round - std::hypot(m_round - dx, m_round - dy);
                if (beside && above && !Is(column + side, row + foot)) here = std::hypot(across, down) - m_inset;
                depth = std::min(depth, here);
            }
        return depth;
    }

private:
    bool Is(int column, int row) const {
        static constexpr int bits[3][3] = {{UpLeft, Up, UpRight}, {Left, 0, Right}, {DownLeft, Down, DownRight}};
        if (std::abs(column) > 1 || std::abs(row) > 1 || (!column && !row)) return true;
        return m_mask & bits[row + 1][column + 1];
    }
    int m_mask;
    float m_inset, m_round;
};

// Returns the colour of a pixel. `depth`: distance from the border. `shade`: 1 below an upper or left border, -1 at the
// opposite ones.
using Painter = std::function<Rgba(int x, int y, float depth, float shade)>;

Picture Bordered(int mask, const Painter& paint, float inset = 2, float round = 7) {
    Picture pic(Size);
    Shape shape(mask, inset, round);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            float px = x + 0.5f, py = y + 0.5f, depth = shape(px, py);
            if (depth <= 0) continue;
            float shade = shape(px + 1, py) - shape(px - 1, py) + shape(px, py + 1) - shape(px, py - 1);
            pic.Put(x, y, paint(x, y, depth, std::clamp(shade, -1.f, 1.f)), Clear);
        }
    return pic;
}

Rgba PathAt(int x, int y, float depth, float shade) {
    if (depth < 1) return Earth[0];
    if (depth < 2) return shade > 0 ? Earth[1] : Rgb(0xF0DCAC);
    return Noise(x, y, 5) < 0.009f ? Earth[2] : Earth[3];
}
Rgba SandAt(int x, int y, float depth, float) {
    if (depth < 1) return Rgb(0xE0CC94);
    float wave = std::sin((x + std::sin(y * 0.785f) * 1.5f) * 0.3927f + y * 0.785f);
    return Noise(x, y, 9) < 0.03f ? Rgb(0xD8C288) : wave > 0.93f ? Rgb(0xEBD9A4) : Rgb(0xF4E6B6);
}
Rgba MeadowAt(int x, int y, float depth, float) {  // darker grass, below plants
    return depth < 1 ? Mix(Grass[1], Grass[2], 0.45f) : Noise(x, y, 12) < 0.05f ? Rgb(0x4C964E) : Grass[1];
}
Rgba LeaAt(int x, int y, float depth, float) {  // lighter patches of meadow without a visible border
    if (depth < 4 && Noise(x, y, 31) > depth / 5) return Clear;
    return Noise(x, y, 14) < 0.03f ? Rgb(0x82CC6C) : Rgb(0x74C062);
}
Rgba PlazaAt(int x, int y, float depth, float shade) {  // small stones in rows, with a kerb
    if (depth < 1) return Rgb(0x9C8088);
    if (depth < 4) return depth > 3 ? Rgb(0xAC9490) : shade > 0 ? Rgb(0xD0BCB0) : Rgb(0xE8DACC);
    const int row = y / 4, along = (x + row % 2 * 4) % 8;
    if (y % 4 == 3 || along == 7) return Rgb(0xD0B89C);
    const float tone = Noise((x + row % 2 * 4) / 8 % 2, row, 17);
    if (y % 4 == 0 && along < 4) return Rgb(0xF4E6CC);
    return Rgb(tone < 0.3f ? 0xE0CCB0 : tone < 0.7f ? 0xE8D6BA : 0xECDCC2);
}
Rgba ShallowsAt(int x, int y, float depth, float) {  // beach with stranded things
    if (depth < 1.4f) return Rgb(0xD0B484);
    if (depth < 2.4f) return Rgb(0xF2FAFC);
    return depth < 4.5f ? Rgb(0xB8E6F4) : Noise(x, y, 27) < 0.04f ? Rgb(0xD8C490) : Rgb(0x90D0EC);
}
Rgba SnowAt(int x, int y, float depth, float shade) {
    if (depth < 1) return Rgb(0xA4BCDC);
    if (depth < 3) return shade > 0 ? White : Rgb(0xD4E4F4);
    return Noise(x, y, 3) < 0.04f ? Rgb(0xDCE8F6) : Rgb(0xF4F9FF);
}
Rgba SoilAt(int x, int y, float depth, float shade) {
    if (depth < 1) return Rgb(0x6C4838);
    if (depth < 2 && shade > 0) return Rgb(0x7C543E);
    int furrow = y % 4;
    if (Noise(x, y, 4) < 0.06f) return Rgb(0xB8855A);
    return Rgb(furrow == 0 ? 0x84593F : furrow == 1 ? 0xA87850 : 0x976A48);
}
Rgba QuiltAt(int x, int y, float depth, float shade) {  // patchwork with a hem
    const Rgba patches[] = {Rgb(0xF0B4C0), Rgb(0xB8CCF0), Rgb(0xF8E0A8), Rgb(0xC4E0B8)};
    if (depth < 1) return Rgb(0xA890B8);
    if (depth < 2.4f) return shade > 0 ? Rgb(0xFFF8EC) : Rgb(0xE4D4E0);
    const Rgba patch = patches[(x / 8 + y / 8 * 2) % 4];
    const bool isSeam = x % 8 == 7 || y % 8 == 7, isStitch = isSeam && (x + y) % 3 == 0;
    return isStitch ? White : isSeam ? Shade(patch, 0.84f) : x % 8 == 0 || y % 8 == 0 ? Shade(patch, 1.06f) : patch;
}
Rgba ThinCloudAt(int x, int y, float depth, float) {  // the valley shines through
    if (depth < 1) return Rgb(0xC4CCEC);
    if (depth < 2.2f) return Rgb(0xE4ECFC);
    if (depth < 4) return Rgb(0xBCD8F8);
    const float wave = std::sin((x + std::sin(y * 0.785f) * 2) * 0.3927f + y * 0.3927f);
    return wave > 0.9f ? Rgb(0xC8E0FA) : Noise(x, y, 21) < 0.02f ? Rgb(0x88C0A8) : Rgb(0x9CC8F4);
}
Rgba StoneAt(int x, int y, float depth, float) {  // flagstones
    static constexpr std::string_view plan[] = {
        "aaaaaaaaa.bbbbb.", "aaaaaaaaa.bbbbb.", "aaaaaaaaa.bbbbb.", "aaaaaaaaa.bbbbb.",
        "aaaaaaaaa.bbbbb.", "aaaaaaaaa.bbbbb.", "aaaaaaaaa.bbbbb.", "................",
        "ccccc.ddddddddd.", "ccccc.ddddddddd.", "ccccc.ddddddddd.", "ccccc.ddddddddd.",
        "ccccc.ddddddddd.", "ccccc.ddddddddd.", "ccccc.ddddddddd.", "................"};
    if (depth < 1) return Rgb(0x9488A0);
    char stone = plan[y][x];
    if (stone == '.') return Rgb(0xBCB2BA);
    static constexpr uint32_t tones[] = {0xD4CCCC, 0xCEC6CA, 0xD0C8CA, 0xD6CECE};
    return y % 8 == 0 ? Rgb(0xE0DAD8) : Noise(x, y, 2) < 0.02f ? Rgb(0xC4BAC0) : Rgb(tones[stone - 'a']);
}

// Water: the bank above it shows its earth; foam along the shore, then shallows.
Picture Water(int mask) {
    Picture pic(Size);
    Shape shape(mask, 2, 14);
    const Rgba rings[] = {Rgb(0xE8F6FC), Rgb(0xB4DEF8), Rgb(0x88C4F4), Rgb(0x6EB0EC)};
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            float px = x + 0.5f, py = y + 0.5f, land = shape(px, py), depth = std::min(land, shape(px, py - 4));
            if (land <= 0) continue;
            const Rgba earth = Rgb(land < 1 ? 0xA88460 : land < 2.2f ? 0x8E6A50 : 0x745444);
            const Rgba water = depth > 0 && depth < 4 ? rings[int(depth)] : Rgb(0x5A9EE4);
            pic.Put(x, y, depth > 0 ? water : earth, Clear);
        }
    return pic;
}

// Colours of raised ground with a face towards the viewer.
struct RockTones {
    Rgba top, lip, light, face, dark, foot;
    float grains = 0;     // density of grains on the top, 0 to 1
    bool isCast = false;  // cast metal: rings in place of boulders
};
const RockTones Cliff{Clear, Rgb(0xA8E284), Rgb(0xD8B488), Rgb(0xB48C68), Rgb(0x8E6A54), Rgb(0x6A4C48)};
const RockTones Mesa{Rgb(0xE0C698), Rgb(0xFAEECC), Rgb(0xD8B488), Rgb(0xB48C68), Rgb(0x8E6A54), Rgb(0x6A4C48), 0.05f};
const RockTones DryCliff{Clear, Heath[4], Rgb(0xD8B488), Rgb(0xB48C68), Rgb(0x8E6A54), Rgb(0x6A4C48)};
const RockTones Loam{Rgb(0x34221C), Rgb(0xB07C58), Rgb(0xA87050), Rgb(0x8C5A42), Rgb(0x6C4434), Rgb(0x4A2E28)};
const RockTones Bronze{Rgb(0x5C4024), Rgb(0xF8D880), Rgb(0xE0B054), Rgb(0xC48C3C), Rgb(0x9C6C34), Rgb(0x6C4830), 0,
                       true};
const RockTones Cave{Rgb(0x2C2438), Rgb(0x8C7C98), Rgb(0x7C6C8A), Rgb(0x64567A), Rgb(0x4C4062), Rgb(0x342A48)};

// Boulders that repeat every `size` pixels, lit from above left. Returns 0 for a gap, 1 to 3 from dark to light.
int Boulder(int x, int y, int size) {
    static constexpr std::pair<float, float> few[] = {{2.5f, 2.5f}, {9, 3}, {14, 4}, {5.5f, 9.5f}, {12, 10.5f}};
    static constexpr std::pair<float, float> many[] = {{3, 3},      {11, 2},  {17.5f, 4}, {25, 3.5f},  {30, 8},
                                                       {7, 9},      {14, 10}, {22, 11},   {2, 14},     {10, 16.5f},
                                                       {18, 18},    {27, 16}, {5, 21.5f}, {13, 23.5f}, {22, 24.5f},
                                                       {30, 22.5f}, {2, 28},  {9, 29.5f}, {17, 30},    {26, 30.5f}};
    float near = 99, next = 99, across = 0, down = 0;
    for (auto [mx, my] : size == Size ? std::span<const std::pair<float, float>>(few) : many)
        for (int turn : {-size, 0, size}) {
            float dx = x + 0.5f - mx - turn, dy = (y + 0.5f - my) * 1.1f, far = std::hypot(dx, dy);
            if (far < near) {
                next = near;
                near = far;
                across = dx;
                down = dy;
            } else next = std::min(next, far);
        }
    if (next - near < 1) return 0;
    return across + down * 1.5f < -2.6f ? 3 : across + down < 2.4f ? 2 : 1;
}

int Stone(int x, int y, const RockTones& tones, int size = Size) {
    return !tones.isCast ? Boulder(x, y, size) : y % 6 == 0 ? 3 : y % 6 == 5 ? 0 : 2;
}

Picture Rock(int mask, const RockTones& tones) {
    Picture pic(Size);
    bool face = !(mask & Down);
    Shape shape(face ? mask | Down : mask, 1, 5);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            float depth = shape(x + 0.5f, y + 0.5f);
            if (depth <= 0) continue;
            Rgba colour = Noise(x, y, 6) < tones.grains ? tones.light : tones.top;
            if (depth < 2) colour = depth < 1 ? tones.dark : tones.lip;
            if (face && y >= 3) {
                const Rgba stone[] = {tones.dark, Mix(tones.dark, tones.face, 0.55f), tones.face, tones.light};
                colour = y == 15 || depth < 1 ? tones.foot : stone[Stone(x, y - 3, tones)];
            } else if (face) colour = y == 2 ? tones.dark : depth < 1 ? tones.dark : tones.lip;
            if (colour.a) pic.Put(x, y, colour, Clear);
        }
    return pic;
}

// A face that is two tiles high: the upper tile, with grass hanging over its edge, or the lower one with its foot. Bits
// of `open`: 1: ends at the left, 2: ends at the right, 4: the other half of the boulders' pattern.
Picture HighFace(bool isFoot, int open, const RockTones& tones) {
    static constexpr int turf[] = {2, 3, 4, 3, 2, 2, 3, 2, 1, 2, 3, 5, 4, 3, 2, 2};
    static constexpr int grass[] = {0, 0, 1, 2, 1, 0, 0, 1, 0, 0, 2, 3, 2, 1, 0, 0};  // covers the foot
    Picture pic(Size);
    const Rgba stone[] = {tones.dark, Mix(tones.dark, tones.face, 0.55f), tones.face, tones.light};
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            const int left = open & 1 ? x : Size, right = open & 2 ? Size - 1 - x : Size, aside = std::min(left, right);
            const int edge = std::max(0, isFoot ? y - 12 : 4 - y);  // rounds the corners
            const int under = isFoot ? Size : y - (tones.isCast ? 2 : turf[x]), over = Size - 1 - y - grass[x];
            if (aside < edge || (isFoot && over < 0)) continue;
            Rgba face = stone[Stone(x + (open & 4 ? Size : 0), isFoot ? y + 13 : y - 3, tones, 2 * Size)];
            if (right < 4) face = Mix(face, tones.foot, 0.5f);
            else if (left < 3) face = Mix(face, tones.light, 0.45f);
            if (isFoot) face = Mix(face, tones.foot, y > 11 ? 0.4f : y > 6 ? 0.2f : 0.08f);
            if (aside == edge || (isFoot && !over)) face = tones.foot;
            else if (under < 0) face = tones.lip;
            else if (!under) face = Mix(tones.lip, tones.foot, 0.6f);
            else if (under < 3) face = Mix(face, tones.foot, 0.45f);
            pic.Put(x, y, face, Clear);
        }
    return pic;
}

// ---- Plain ground ----

Picture Meadow(int variant, const std::array<Rgba, 5>& grass = Grass) {
    Picture pic(Size);
    pic.Fill(0, 0, Size, Size, grass[2]);
    auto blade = [&](int x, int y, Rgba tone) { pic.Dot(x, y, tone).Dot(x + 2, y, tone).Dot(x + 1, y + 1, tone); };
    if (variant == 1) blade(3, 4, grass[1]);
    if (variant == 2) {
        blade(9, 10, grass[1]);
        blade(4, 2, grass[3]);
    }
    if (variant == 3) {
        blade(11, 4, grass[3]);
        blade(5, 11, grass[1]);
        pic.Dot(12, 12, grass[1]);
    }
    return pic;
}

Picture ThickCloud(int variant) {  // to walk on
    Picture pic(Size);
    pic.Fill(0, 0, Size, Size, Rgb(0xF6F4FF));
    for (int i = 0; i < variant; ++i) {  // a lower edge of the cloud
        const int x = 2 + (i * 7 + variant * 3) % 9, y = 4 + (i * 5 + variant * 4) % 9;
        pic.Line(x + 1, y + 1, x + 3, y + 1, Rgb(0xDCDCF4)).Dot(x, y, Rgb(0xDCDCF4)).Dot(x + 4, y, Rgb(0xDCDCF4));
        pic.Line(x + 1, y - 1, x + 3, y - 1, White);
    }
    return pic;
}

Picture Floor(Rgba base, Rgba dark, Rgba light, int variant) {  // uneven rock
    Picture pic(Size);
    pic.Fill(0, 0, Size, Size, base);
    for (int i = 0; i < 2 + variant; ++i) {
        int x = int(Noise(i, variant, 7) * 11) + 1, y = int(Noise(i, variant, 8) * 12) + 1;
        pic.Line(x, y, x + 2 + i % 2, y, light).Line(x + 1, y + 1, x + 3 + i % 2, y + 1, dark);
    }
    return pic;
}

Picture Planks(bool upright) {
    Picture pic(Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            int along = upright ? y : x, across = upright ? x : y, board = across / 4;
            bool end = along == (board * 7 + 3) % 16;
            Rgba tone = board % 2 ? Rgb(0xC89868) : Rgb(0xD0A272);
            if (across % 4 == 3 || end) tone = Rgb(0x9C7050);
            else if (across % 4 == 0) tone = Rgb(0xDEB486);
            else if (Noise(along / 3, across, 6) < 0.12f) tone = Rgb(0xBC8C60);
            pic.Dot(x, y, tone);
        }
    return pic;
}

Picture Tatami() {
    Picture pic(Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x)
            pic.Dot(x, y, x == 0 || x == 15 ? Rgb(0x7C9464) : (x + y) % 2 ? Rgb(0xD8CC90) : Rgb(0xE2D69C));
    return pic;
}

// The walls of a room: wallpaper and panels where they face the viewer, dark on top.
Picture Wall(int mask) {
    const Rgba paper = Rgb(0xF6E6C6), dark = Rgb(0x4C3840);
    bool face = !(mask & Down);
    Shape shape(mask | (face ? Down : 0), 0, 0);
    Picture pic(Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            float depth = shape(x + 0.5f, y + 0.5f);
            pic.Put(x, y, depth < 1 ? Wood[0] : depth < 3 ? Wood[1] : dark, Clear);
        }
    if (!face) return pic;
    pic.Fill(0, 0, Size, 2, Wood[1])
        .Fill(0, 2, Size, 1, Wood[0])
        .Fill(0, 3, Size, 7, paper)
        .Fill(0, 3, Size, 2, Mix(paper, Ink, 0.16f));
    pic.Fill(0, 10, Size, 1, Wood[3]).Fill(0, 11, Size, 4, Wood[2]).Fill(0, 15, Size, 1, Wood[0]);
    for (int x : {0, 8}) pic.Fill(x, 11, 1, 4, Wood[1]);
    return pic;
}

// ---- Plants: three frames each, so that they can sway ----

// A tuft of 8 x 8 pixels: d dark, m middle, l light, t tip, e and f an ear. Its upper half sways.
using Tuft = std::array<std::string_view, 8>;
constexpr Tuft Blades{"   t    ", "t  l  t ", "l tl  l ", "ml lm lt", " mlmdlml", " dmmldmd", "  dmlmd ", "  ddddd "};
constexpr Tuft Corn{" ee  ee ", "efe efe ", "efeeefe ", "meemmeem", "mllmmllm", "mllmmllm", "mllmmllm", "mddmmddm"};
constexpr Tuft Fronds{"        ", "t  tt  t", "lt lm tl", " mllmlm ", "t mlmm t", "lmmmdmml", " dmmmdm ", "  ddddd "};
constexpr Tuft Moss{"        ", "        ", "  e   e ", "  l t l ", "t lm ml ", "lm mdm l", " mmdmmm ", " ddddddd"};
constexpr Tuft Hedge{"        ", "  t tt  ", " tltllt ", "tllmllmt", "lmlmmlml", "mlmmdmmm", "dmmdmmdd", " dddddd "};
constexpr Tuft Cabbage{"        ", "  tllt  ", " tlteelt", "tletelml", "lmeeeldl", "mlmlmdmm", " dmmmmd ", "  dddd  "};
constexpr Tuft Plumes{" e    e ", "efe  ee ", "ee  ee  ", " l  l  e", " l l  ee", " m l  l ", " mdm lm ", "  dd dm "};
constexpr Tuft Puffs{"        ", "   tt   ", " ttllt  ", "tlllllt ", "lllltlmt", "mlltlllm", " mmlllmm", "  mmmm  "};
constexpr Tuft Rushes{" e   e  ", " e   e  ", " l t l t", " l l m l", " m l m l", " m m m m", " dmdmdm ", "  dddd  "};

struct Half {  // which of the four rows of a tile's plants: those behind a figure, or in front of its feet
    const char* name;
    int first, last;
    bool isDense = false;
};
constexpr Half ALL{"", -1, 3}, REAR{"_rear", -1, 1}, FRONT{"_front", 2, 3, true},
    EDGE{"_edge", -1, -1, true};  // the lower end of plants that grow on the tile above

Picture Growing(const Tuft& tuft, const std::array<Rgba, 4>& tones, int sway, Rgba ear, bool isDense,
                const Half& half) {
    Picture pic(Size);
    const float gust = sway > 0 ? 0.18f : 0;  // tips get lighter in the wind
    const std::pair<char, Rgba> colours[] = {{'d', tones[0]},
                                             {'m', tones[1]},
                                             {'l', tones[2]},
                                             {'t', Mix(tones[3], White, gust)},
                                             {'e', Mix(ear, White, gust)},
                                             {'f', Mix(ear, White, 0.45f + gust)}};
    const auto stand = [&](int left, int top, bool isMirrored) {
        for (int y = 0; y < 8; ++y)
            for (int x = 0; x < 8; ++x)
                for (auto [letter, colour] : colours)
                    if (tuft[y][isMirrored ? 7 - x : x] == letter)
                        pic.Dot((left + std::clamp(x + (y < 4 ? sway : 0), 0, 7)) % Size, top + y, colour);
    };
    if (half.isDense) pic.Fill(0, half.last * 4 + 2, Size, 2, tones[1]);  // no shoes visible between the plants
    // Each row covers the feet of the row behind it, also across tiles.
    for (int row = half.first; row <= half.last; ++row) {
        const bool isOdd = row & 1, isMirrored = (row + 1) / 2 & 1;
        stand(isOdd ? isDense ? 4 : 8 : 0, row * 4, isMirrored);
        if (isDense) stand(isOdd ? 12 : 8, row * 4, isMirrored);
    }
    return pic;
}

Picture Seedlings(int kind) {  // in the furrows of a bed: lettuce, carrots, cabbage
    Picture pic(Size);
    const Rgba leaves[] = {Rgb(0x8CCC5C), Rgb(0x5CA850), Rgb(0x7CBC94)};
    for (int y : {3, 11})
        for (int x : {3, 11}) {
            const Rgba leaf = leaves[kind];
            pic.Fill(x - 2, y, 5, 2, Shade(leaf, 0.72f))
                .Fill(x - 1, y - 1, 3, 2, leaf)
                .Dot(x, y - 2, Shade(leaf, 1.2f));
            if (kind == 1) pic.Dot(x - 1, y - 3, leaf).Dot(x + 1, y - 3, leaf).Dot(x, y + 2, Rgb(0xF08C48));
            if (kind == 2) pic.Dot(x, y, Rgb(0xD8F0D0)).Dot(x - 2, y - 1, leaf).Dot(x + 2, y - 1, leaf);
        }
    return pic;
}

Picture Blossoms(Rgba petals, int seed) {
    Picture pic(Size);
    for (int i = 0; i < 3; ++i) {
        int x = 2 + (i * 5 + seed * 3) % 12, y = 3 + (i * 4 + seed * 5) % 10;
        pic.Dot(x, y + 2, Grass[0])
            .Dot(x + 1, y + 3, Grass[0])
            .Dot(x, y - 1, petals)
            .Dot(x, y + 1, Mix(petals, Ink, 0.15f))
            .Dot(x - 1, y, petals)
            .Dot(x + 1, y, Mix(petals, Ink, 0.15f))
            .Dot(x, y, Rgb(0xFFEC8C));
    }
    return pic;
}

Picture Pebbles(Rgba tone, Rgba glow) {  // warm stones
    Picture pic(Size);
    for (auto [x, y, r] : {std::tuple(4.5f, 4.5f, 4.2f), {12.6f, 3.4f, 2.6f}, {11.f, 11.f, 4.6f}, {3.4f, 12.6f, 2.8f}})
        pic.Ball(x, y, r, r * 0.8f, Hex(tone)).Dot(int(x) - 1, int(y) - 1, glow);
    return pic;
}

Picture Pool(int wave) {  // a tide pool, or a ring on the water
    Picture pic(Size);
    pic.Ball(8, 8, 6.5f, 5, Hex(0x78B8E8), 0, {.glow = 0.2f});
    return pic.Fill(5 + wave, 6, 4, 1, White).Fill(7 - wave, 10, 3, 1, Rgb(0xD0ECFC));
}

Picture Ripple(int wave) {
    return Picture(Size)
        .Fill(2 + wave, 4, 5, 1, Rgb(0x84BEF4))
        .Fill(9 - wave, 11, 4, 1, Rgb(0x84BEF4))
        .Dot(8 + wave, 4, Rgb(0xB8DEFA));
}

// ---- Steps ----

// A ledge to jump down, up, left or right; `end` is -1 or 1 at its ends.
Picture Ledge(int way, int end, const std::array<Rgba, 5>& grass) {
    const Rgba tones[] = {grass[4], grass[3], Earth[0], Earth[1], Earth[0], Wood[1], Wood[0], grass[0]};
    const int inset[] = {3, 1, 0, 0, 0, 1, 2, 3};
    Picture pic(Size);
    bool upright = way == 2 || way == 3;
    for (int row = 0; row < 8; ++row)
        for (int i = 0; i < Size; ++i) {
            if ((end < 0 && i < inset[row]) || (end > 0 && i >= Size - inset[row])) continue;
            Rgba tone = tones[row];
            if (row > 2 && row < 6 && (i + row / 4) % 8 == 5) tone = Wood[1];
            int across = 5 + (way == 0 || way == 2 ? 7 - row : row);
            if (way == 0 && row > 4) continue;  // only the lip is visible from behind
            upright ? pic.Put(across - 1, i, tone, Clear) : pic.Put(i, across, tone, Clear);
        }
    return pic;
}

Picture Stairs(Rgba stone, bool upright, int end = 0) {  // end: -1 and 1 have a side wall there
    const Rgba shade = Mix(stone, Ink, 0.45f), light = Mix(stone, White, 0.6f);
    Picture pic(Size);
    const auto across = [&](int at, int from, int length, Rgba tone) {
        upright ? pic.Fill(from, at, length, 1, tone) : pic.Fill(at, from, 1, length, tone);
    };
    for (int step = 0; step < Size; step += 8) {  // a broad tread with a light edge, and the face below it
        for (int i = 0; i < 8; ++i)
            across(step + i, 0, Size, i == 0 ? Mix(stone, Ink, 0.14f) : i < 5 ? stone : i == 5 ? light : shade);
        across(step + 7, 0, Size, Mix(stone, Ink, 0.3f));
        across(step + 2, step + 3, 3, Mix(stone, Ink, 0.1f));  // worn spots
        across(step + 4, 11 - step, 2, Mix(stone, Ink, 0.1f));
    }
    if (!end) return pic;
    const int at = end < 0 ? 0 : Size - 4;
    pic.Fill(at, 0, 4, Size, Mix(stone, Ink, 0.6f)).Fill(at + 1, 0, 2, Size, light);
    return pic.Fill(at + 2, 0, 1, Size, stone);
}

// Planks over water; edge: -1 for the upper or left rail, 1 for the lower or right one.
Picture Bridge(bool upright, int edge) {
    Picture pic(Size);
    for (int i = 0; i < Size; ++i) {
        Rgba tone = i % 4 == 3 ? Wood[0] : i % 4 == 0 ? Wood[3] : Wood[2];
        upright ? pic.Fill(0, i, Size, 1, tone) : pic.Fill(i, 0, 1, Size, tone);
    }
    if (!edge) return pic;
    int at = edge < 0 ? 0 : Size - 5;
    auto strip = [&](int from, int wide, Rgba tone) {
        upright ? pic.Fill(at + from, 0, wide, Size, tone) : pic.Fill(0, at + from, Size, wide, tone);
    };
    strip(0, 5, Wood[0]);
    strip(1, 3, Wood[1]);
    strip(1, 1, Wood[3]);
    return upright ? pic.Fill(at, 6, 5, 4, Wood[0]).Fill(at + 1, 6, 3, 3, Wood[3])
                   : pic.Fill(6, at, 4, 5, Wood[0]).Fill(7, at, 2, 4, Wood[3]);
}

// The same of stone, with a parapet. An arch, two tiles wide, is visible below the lower edge.
Picture StoneBridge(bool upright, int edge) {
    Picture pic(Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            const int along = upright ? y : x, across = upright ? x : y, row = across / 8;
            const bool isGap = across % 8 == 7 || (along + row * 5) % 11 == 10;
            pic.Dot(x, y, isGap ? Rgb(0xA89CA4) : Noise(x / 3, y / 3, 23) < 0.12f ? Rgb(0xC4B8B8) : Rgb(0xD2C8C4));
        }
    if (!edge) return pic;
    const int at = edge < 0 ? 0 : Size - 6;
    const Rgba strip[] = {Rgb(0x6C5C6C), Rgb(0xECE4DC), Rgb(0xD8CCCC), Rgb(0xB0A2AC), Rgb(0x94869A), Rgb(0x6C5C6C)};
    for (int i = 0; i < 6; ++i)
        upright ? pic.Fill(at + i, 0, 1, Size, strip[i]) : pic.Fill(0, at + i, Size, 1, strip[i]);
    for (int i : {3, 11}) upright ? pic.Fill(at + 1, i, 4, 1, strip[4]) : pic.Fill(i, at + 1, 1, 4, strip[4]);
    return pic;
}
Picture Arch(int half) {  // half: 0 left, 1 right
    Picture pic(Size);
    for (int y = 0; y < 12; ++y)
        for (int x = 0; x < Size; ++x) {
            const float far = std::hypot((half ? x + 0.5f : 15.5f - x) / 12, (12.5f - y) / 10);
            const bool isGap = y % 5 == 4 || (x + y / 5 * 4) % 8 == 7;
            Rgba tone = Rgb(isGap ? 0x80728A : 0xA89CAC);
            if (far < 1) tone = Rgb(y < 9 ? 0x34447C : 0x4468AC);
            else if (far < 1.16f) tone = Rgb(0xDCD0C8);
            pic.Dot(x, y, tone);
        }
    return pic.Fill(0, 0, Size, 1, Rgb(0x6C5C6C));
}
Picture SteppingStones(bool isOther) {
    Picture pic(Size);
    const float aside = isOther ? 1.f : -0.5f;
    pic.Ball(8 + aside, 9, 7.4f, 6.2f, Hex(0x7C98C0), 0, {.line = false})
        .Ball(8 + aside, 8, 6.8f, 5.4f, Hex(0xC4B8BC))
        .Fill(5 + isOther, 6, 4, 1, Rgb(0xF0E8E4));
    return pic.Dot(1, 12, Rgb(0xD0ECFC)).Dot(14, 5, Rgb(0xD0ECFC));
}
Picture SteppingCloud(bool isOther) {  // wide enough for one foot
    constexpr std::string_view rows[] = {"     wwwww    ", "   wwwwwwwww  ", " wwwwwwwwwwww ", "wwwwwwwwwwwwww",
                                         "wwwwwwwwwwwwww", "wwwwwwwwwwwwww", "swwlwwwwwlwwws", " slllwwwlllls ",
                                         "  ssslllssss  ", "     sss      "};
    Picture pic(Size);
    for (int y = 0; y < 10; ++y)
        for (int x = 0; x < 14; ++x)
            if (const char tone = rows[y][size_t(isOther ? 13 - x : x)]; tone != ' ')
                pic.Dot(x + 1, y + 3, tone == 'w' ? Rgb(0xF6F4FF) : tone == 'l' ? Rgb(0xDCDCF4) : Rgb(0xA8B8E8));
    return pic;
}
// A waterfall; Foam() is its lower end.
Picture Fall(int step) {
    Picture pic(Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            const float streak = Noise(x, (y + step * 5) / 6, 41);
            Rgba tone = Rgb(streak > 0.3f ? 0x94CAF4 : 0x74B4EE);
            if (streak > 0.6f) tone = streak > 0.82f ? White : Rgb(0xC4E4FA);
            pic.Dot(x, y, tone);
        }
    return pic;
}
Picture Foam(int step) {
    Picture pic(Size);
    for (int x = 0; x < Size; ++x) {
        const int high = 3 + int(Noise(x / 3, step, 43) * 4);
        pic.Fill(x, 0, 1, high, White).Fill(x, high, 1, 2, Rgb(0xC4E4FA));
    }
    return pic;
}

// Planks from the shore into the water, where players step onto it.
Picture Jetty(bool upright) {
    constexpr int Long = 22, Wide = 12;
    Picture pic(upright ? Wide : Long, upright ? Long : Wide);
    const auto fill = [&](int at, int from, int length, int wide, Rgba tone) {
        upright ? pic.Fill(from, at, wide, length, tone) : pic.Fill(at, from, length, wide, tone);
    };
    fill(0, 1, Long, Wide - 2, Wood[0]);
    for (int i = 1; i < Long - 1; ++i)
        if (i % 4) fill(i, 2, 1, Wide - 4, i % 4 == 1 ? Wood[3] : Wood[2]);
    for (int at : {1, Long - 5})
        for (int side : {0, Wide - 4}) {
            fill(at, side, 4, 4, Wood[0]);
            fill(at + 1, side + 1, 2, 2, Wood[3]);
        }
    return pic;
}

struct Tile {
    std::string name;
    int kind, value;
    std::function<Picture()> draw;
};

std::vector<Tile> Tiles() {
    std::vector<Tile> tiles;
    auto add = [&](std::string name, int kind, int value, std::function<Picture()> draw) {
        tiles.push_back({std::move(name), kind, value, std::move(draw)});
    };
    auto number = [](const char* name, int i) { return std::string(name) + "_" + std::to_string(i); };

    for (int i = 0; i < 4; ++i) {
        add(number("grass", i), 1, 1, [=] { return Meadow(i); });
        add(number("cave", i), 1, 1, [=] { return Floor(Rgb(0x8C7C94), Rgb(0x786884), Rgb(0xA090A8), i); });
        add(number("cellar", i), 1, 1, [=] { return Floor(Rgb(0xA88068), Rgb(0x906C58), Rgb(0xBC967C), i); });
        add(number("belly", i), 1, 1, [=] { return Floor(Rgb(0xE8C078), Rgb(0xD4A860), Rgb(0xF4D898), i); });
        add(number("heath", i), 1, 1, [=] { return Meadow(i, Heath); });
        add(number("cloud", i), 1, 1, [=] { return ThickCloud(i); });
    }
    add("planks", 1, 1, [] { return Planks(false); });
    add("planks_upright", 1, 1, [] { return Planks(true); });
    add("tatami", 1, 1, Tatami);
    add("dark", 1, 0, [] { return Picture(Size).Fill(0, 0, Size, Size, Rgb(0x1E1828)); });

    const std::array<Rgba, 4> tall{Rgb(0x2E6E44), Rgb(0x3E8A4C), Rgb(0x52A454), Rgb(0xA0DE7C)},
        fern{Rgb(0x2E6858), Rgb(0x3C8468), Rgb(0x4C9C78), Rgb(0x84CCA0)};
    const std::array<Rgba, 4> straw{Rgb(0xA47830), Rgb(0xD4A648), Rgb(0xE4B850), Rgb(0xF8DC88)},
        moss{Rgb(0x4C4470), Rgb(0x5C5888), Rgb(0x6C70A0), Rgb(0x98B8E0)};
    const std::array<Rgba, 4> reed{Rgb(0x4C7C40), Rgb(0x68984C), Rgb(0x84B05C), Rgb(0xC8E090)};
    const std::array<Rgba, 4> tea{Rgb(0x285C40), Rgb(0x38784C), Rgb(0x509858), Rgb(0xC0E48C)},
        kale{Rgb(0x3C7848), Rgb(0x64A858), Rgb(0x98CC74), Rgb(0xD0EC9C)},
        dry{Rgb(0x988848), Rgb(0xB49C58), Rgb(0xC8B468), Rgb(0xE8DC9C)},
        puff{Rgb(0xA8ACDC), Rgb(0xC0C4EC), Rgb(0xE0E4FC), White};
    for (int i = 0; i < 3; ++i) {  // flowing
        add(number("fall", i), 1, 0, [=] { return Fall(i); });
        add(number("foam", i), 2, 2, [=] { return Foam(i); });
    }
    for (int i = 0; i < 3; ++i) {  // swaying
        int sway = i == 2 ? -1 : i;
        add(number("ripple", i), 2, 2, [=] { return Ripple(i * 2); });
        const auto grow = [&](const char* name, const Tuft& tuft, const std::array<Rgba, 4>& tones, Rgba ear = Clear,
                              bool isDense = false) {
            for (const Half& half : {ALL, REAR, FRONT, EDGE})
                add(number((name + std::string(half.name)).c_str(), i), 3, 1,
                    [=] { return Growing(tuft, tones, sway, ear, isDense || half.isDense, half); });
        };
        grow("tea", Hedge, tea);
        grow("cabbage", Cabbage, kale, Rgb(0xFCF8D8));
        grow("plumes", Plumes, dry, Rgb(0xFCF0E8));
        grow("puffs", Puffs, puff);
        grow("tall_grass", Blades, tall);
        grow("barley", Corn, straw, Rgb(0xF0C050), true);
        grow("fern", Fronds, fern);
        grow("moss", Moss, moss, Rgb(0xA8D8F0));
        grow("reed", Rushes, reed, Rgb(0x8C5C44));
        add(number("warm_stones", i), 3, 1, [=] { return Pebbles(Rgb(0xD8A480), i ? Rgb(0xFFE0B0) : Rgb(0xFFF4D0)); });
        add(number("tide_pool", i), 3, 1, [=] { return Pool(i); });
    }
    for (int i = 0; i < 3; ++i)  // scattered on paths
        add(number("specks", i), 1, 1, [=] {
            return Picture(Size)
                .Fill(3 + i * 3, 4 + i, 2, 1, Earth[1])
                .Dot(11 - i * 4, 11, Earth[1])
                .Dot(12 - i * 3, 5 + i * 4, Earth[0]);
        });
    const Rgba petals[] = {Rgb(0xFA9696), White, Rgb(0xFFC05C), Rgb(0xA8A4F4)};
    for (int i = 0; i < 4; ++i) add(number("flowers", i), 1, 1, [=] { return Blossoms(petals[i], i); });

    const char* ways[] = {"up", "down", "left", "right"};
    for (const auto& [step, grass] : {std::pair("ledge_", Grass), {"heath_step_", Heath}})
        for (int way = 0; way < 4; ++way)
            for (int end : {-1, 0, 1})
                add(step + std::string(ways[way]) +
                        (end < 0 ? "_start"
                         : end   ? "_end"
                                 : ""),
                    1, 3 + way, [=, grass = grass] { return Ledge(way, end, grass); });
    add("stairs_side", 1, 1, [] { return Stairs(Rgb(0xE0CCB4), false); });
    add("arch_left", 2, 2, [] { return Arch(0); });
    add("arch_right", 2, 2, [] { return Arch(1); });
    for (int i : {0, 1}) {
        add(number("stepping_stones", i), 1, 1, [=] { return SteppingStones(i); });
        add(number("stepping_clouds", i), 1, 1, [=] { return SteppingCloud(i); });
    }
    for (int i = 0; i < 3; ++i) add(number("seedlings", i), 1, 1, [=] { return Seedlings(i); });
    for (int edge : {-1, 0, 1}) {
        const char* end = edge < 0 ? "_start" : edge ? "_end" : "";
        add(std::string("stairs") + end, 1, 1, [=] { return Stairs(Rgb(0xE0CCB4), true, edge); });
        add(std::string("stairs_wood") + end, 1, 1, [=] { return Stairs(Rgb(0xC08C5C), true, edge); });
        add(std::string("stone_bridge_across") + end, 1, 1, [=] { return StoneBridge(false, edge); });
        add(std::string("stone_bridge_down") + end, 1, 1, [=] { return StoneBridge(true, edge); });
        add(std::string("bridge_across") + end, 1, 1, [=] { return Bridge(false, edge); });
        add(std::string("bridge_down") + end, 1, 1, [=] { return Bridge(true, edge); });
    }

    const std::tuple<const char*, int, int, std::function<Picture(int)>> bordered[] = {
        {"path", 1, 1, [](int mask) { return Bordered(mask, PathAt, 2, 13); }},
        {"plaza", 1, 1, [](int mask) { return Bordered(mask, PlazaAt, 1, 13); }},
        {"lea", 1, 1, [](int mask) { return Bordered(mask, LeaAt, 0, 16); }},
        {"meadow", 1, 1, [](int mask) { return Bordered(mask, MeadowAt); }},
        {"sand", 1, 1, [](int mask) { return Bordered(mask, SandAt, 1); }},
        {"stone", 1, 1, [](int mask) { return Bordered(mask, StoneAt, 1, 4); }},
        {"soil", 1, 1, [](int mask) { return Bordered(mask, SoilAt, 1, 4); }},
        {"snow", 1, 1, [](int mask) { return Bordered(mask, SnowAt, 1); }},
        {"shallows", 3, 1, [](int mask) { return Bordered(mask, ShallowsAt, 1, 13); }},
        {"quilt", 1, 1, [](int mask) { return Bordered(mask, QuiltAt, 1, 4); }},
        {"thin_cloud", 2, 2, [](int mask) { return Bordered(mask, ThinCloudAt, 1, 9); }},
        {"water", 2, 2, Water},
        {"wall", 1, 0, Wall},
    };
    const std::pair<std::string, RockTones> rocks[] = {{"cliff", Cliff}, {"heath_cliff", DryCliff},
                                                       {"mesa", Mesa},   {"rock", Cave},
                                                       {"loam", Loam},   {"bronze", Bronze}};
    for (const auto& [name, tones] : rocks) {
        for (int mask = 0; mask < 256; ++mask)
            if (Reduced(mask) == mask)
                add(name + '_' + std::to_string(mask), 1, 0, [=, tones = tones] { return Rock(mask, tones); });
        for (int open = 0; open < 8; ++open)
            for (bool isFoot : {false, true})
                add(name + (isFoot ? "_foot_" : "_high_") + std::to_string(open), 1, 0,
                    [=, tones = tones] { return HighFace(isFoot, open, tones); });
    }
    for (const auto& [name, kind, value, draw] : bordered)
        for (int mask = 0; mask < 256; ++mask)
            if (Reduced(mask) == mask) add(number(name, mask), kind, value, [draw = draw, mask] { return draw(mask); });
    return tiles;
}

Set set("Tiles", [](Set& set) {
    std::string index;
    int place = 0;
    for (const Tile& tile : Tiles()) {
        index += tile.name + ' ' + std::to_string(place % Columns) + ' ' + std::to_string(place / Columns) + ' ' +
                 std::to_string(tile.kind) + ' ' + std::to_string(tile.value) + '\n';
        ++place;
    }
    set.AddText("Tiles/world.txt", index);
    set.AddTo("World", "jetty", [] { return Jetty(false); });
    set.AddTo("World", "jetty_down", [] { return Jetty(true); });
    set.Add("world", [] {
        auto tiles = Tiles();
        Picture sheet(Columns * Size, (int(tiles.size()) + Columns - 1) / Columns * Size);
        for (size_t i = 0; i < tiles.size(); ++i)
            sheet.Draw(tiles[i].draw(), int(i) % Columns * Size, int(i) / Columns * Size);
        return sheet;
    });
});

}  // namespace
