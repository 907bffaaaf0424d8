// Impacts of moves: four frames for each element, 64 x 64 pixels, which differ in shape and not only in colour. The
// creature stands on the lower edge, in the middle.
#include "Crafts.h"
#include "Elements.h"
#include "Sets.h"

namespace {

// The drawing functions take a frame f from 0 to 3 and look up sizes in tables of four, so more
// frames need longer tables.
constexpr int Size = 64, Frames = 4;
constexpr float Middle = Size / 2.f, Ground = Size - 4;
const Look Soft{.line = false}, Lit{.line = false, .glow = 0.3f}, Bright{.line = false, .glow = 0.6f};

// Angle 0 points right, and angles grow clockwise because y points down: Around(0, 10) is (42,
// 32), and a quarter turn further is (32, 42). A high below 1 flattens the circle.
Point Around(float angle, float far, float high = 1) {
    return {Middle + std::cos(angle) * far, Middle + std::sin(angle) * far * high};
}
// A blade from one point to another, widest in its first third.
void Blade(Picture& p, Point from, Point to, float wide, Colour colour, Look look = Soft) {
    // The minimum of 1 prevents a division by zero when both points are the same. It also thins
    // very short blades, such as the 0.75 long ones in the last frame of Plain.
    const float x = to.x - from.x, y = to.y - from.y, length = std::max(1.f, std::hypot(x, y));
    // side is at right angles to the blade and wide long, so the blade is twice that across. From
    // (0, 0) to (20, 0) with wide 3, the belly is at (7, 0) and its corners at (7, -3) and (7, 3).
    const Point belly{from.x + x * 0.35f, from.y + y * 0.35f}, side{-y / length * wide, x / length * wide};
    p.Spike({belly.x - side.x, belly.y - side.y}, to, {belly.x + side.x, belly.y + side.y}, colour, look);
    p.Spike({belly.x - side.x, belly.y - side.y}, from, {belly.x + side.x, belly.y + side.y}, colour, look);
}
// A curved cut with two pointed ends.
void Cut(Picture& p, Point at, float radius, float thick, float from, float to, Colour colour, Look look = Soft,
         float high = 1) {
    // A tube changes its thickness in one direction only. So the cut is made of two, which both
    // start in the middle and thin out to 0.4 at the ends.
    constexpr int Steps = 9;
    std::vector<Point> half[2];
    for (int i = 0; i <= Steps; ++i)
        for (int side = 0; side < 2; ++side) {
            // From 0 to 1.8, both halves start at 0.9 and move by 0.1 a step, one to 0 and the
            // other to 1.8.
            const float a = (from + to) / 2 + (to - from) / 2 * (side ? 1 : -1) * i / Steps;
            half[side].push_back({at.x + std::cos(a) * radius, at.y + std::sin(a) * radius * high});
        }
    for (const auto& bend : half) p.Tube(bend, thick, 0.4f, colour, look);
}
void Burst(Picture& p, int count, float near, float far, float wide, Colour colour, float turn = 0, Look look = Lit) {
    for (int i = 0; i < count; ++i) {
        // Every other blade reaches only 75% of far. Use an even count, or two long blades end up
        // side by side where the circle closes.
        const float a = turn + i * 2 * Pi / count;
        Blade(p, Around(a, near), Around(a, far * (i % 2 ? 0.75f : 1)), wide, colour, look);
    }
}

void Plain(Picture& p, int f) {
    // far stays below 32, so the tips remain in the picture. near grows in the later frames, which
    // opens the star into a ring that flies apart.
    const float far[] = {16, 26, 30, 31}, near[] = {0, 0, 14, 24};
    Burst(p, 10, near[f], far[f], 4.5f - f, Hex(0xFFD060), 0.2f);
    if (f < 2) p.Ball(Middle, Middle, 9 - f, 9 - f, Snow, 0, Bright);
}
void Fist(Picture& p, int f) {
    const float far[] = {14, 28, 31, 31}, size[] = {0.6f, 1.1f, 1, 0.9f};
    // From the third frame on, the rays start at 18 and leave room for the fist. The last frame
    // has only the rays, hence the return below.
    Burst(p, 8, f < 2 ? 0 : 18, far[f], 6 - f, Hex(0xFF9048), Pi / 8);
    if (f == 3) return;
    const float s = 11 * size[f];
    p.Box(Middle - s, Middle - s * 0.8f, s * 2, s * 1.7f, 4, Hex(0xD85038));
    // Four knuckles, half of s apart and centred: with s = 11 they are at x 23.75, 29.25, 34.75
    // and 40.25.
    for (int i = 0; i < 4; ++i)
        p.Ball(Middle - s * 0.75f + i * s * 0.5f, Middle - s * 0.75f, s * 0.3f, s * 0.4f, Hex(0xF07858));
    p.Box(Middle - s * 0.9f, Middle + s * 0.05f, s * 1.3f, s * 0.45f, 2, Hex(0xF89068));
}
void Wind(Picture& p, int f) {
    for (int i = 0; i < 4; ++i) {
        // The rings narrow from 24 at the top to 9 at the bottom, like a funnel. A frame turns
        // them by a quarter, so four frames make a full turn and can repeat.
        const float high = 12 + i * 13.f, wide = 9 + (3 - i) * 5.f, from = f * 1.57f + i * 1.2f;
        Cut(p, {Middle, high}, wide, 2.8f, from, from + 4.4f, i % 2 ? Hex(0xE4F0FF) : Hex(0x98B8F0), Lit, 0.25f);
    }
}
void Venom(Picture& p, int f) {
    const float size[] = {0.5f, 0.9f, 1, 0.9f};
    const Colour goo = Hex(0xA858C8);
    for (int i = 0; i < 7; ++i) {
        // Seven steps of 0.9 make 6.3, almost exactly a full turn, so the blobs are evenly spread.
        // In the last frame they shrink to 60% and their necks become thin threads.
        const float a = i * 0.9f + 0.3f, far = 22 * size[f], r = (i % 2 ? 4.5f : 6.5f) * (f == 3 ? 0.6f : 1);
        p.Tube({{Middle, Middle}, Around(a, far)}, f == 3 ? 0.5f : 4, r * 0.5f, goo, Soft)
            .Ball(Around(a, far).x, Around(a, far).y, r, r, goo, 0, Soft);
        p.Fill(int(Around(a, far).x) - 2, int(Around(a, far).y) - 2, 2, 2, Rgb(0xF0D0FF));
    }
    if (f < 3)
        p.Ball(Middle, Middle, 13 * size[f], 11 * size[f], goo, 0, Soft)
            .Ball(Middle - 3, Middle - 3, 5 * size[f], 4 * size[f], Hex(0xC888E0), 0, Lit);
}
void Soil(Picture& p, int f) {
    const float high[] = {14, 38, 46, 20};
    for (int i = 0; i < 5; ++i) {
        // The middle spike has the full height, its neighbours 80% and the outer ones 60%. In the
        // third frame their tops are at y 14, 23.2 and 32.4. They lean outwards, by 4 for each
        // step from the middle.
        const float x = Middle + (i - 2) * 11, top = Ground - high[f] * (1 - std::abs(i - 2) * 0.2f),
                    lean = (i - 2) * 4.f;
        p.Spike({x - 6, Ground}, {x + lean, top}, {x + 6, Ground}, i % 2 ? Hex(0xB98A4E) : Hex(0x9C7038));
    }
    // i * 37 % 11 scatters the clods by 0, 4, 8, 1, 5 and 9. It looks random but gives the same
    // picture on every run.
    if (f > 0)
        for (int i = 0; i < 6; ++i)
            p.Ball(8 + i * 9.5f, Ground - high[f] - 2 + (i * 37 % 11) - f * 2, 2.6f, 2.2f, Hex(0xD0A468));
}
void Boulder(Picture& p, float x, float y, float r) {
    // The three facets share the corner at (x + 0.6 r, y + r), and neighbours share an edge, so no
    // gap opens between them. The light one faces up and right.
    p.Spike({x - r, y + r * 0.5f}, {x - r * 0.5f, y - r}, {x + r * 0.6f, y + r}, Hex(0xA89888), Soft)
        .Spike({x - r * 0.5f, y - r}, {x + r, y - r * 0.3f}, {x + r * 0.6f, y + r}, Hex(0xC8BCB0), Soft)
        .Spike({x - r, y + r * 0.5f}, {x - r * 0.3f, y + r}, {x + r * 0.6f, y + r}, Hex(0x807060), Soft);
}
void Stones(Picture& p, int f) {
    const std::array<Point, 4> at = {Point{18, 4}, {44, -8}, {30, -22}, {50, -30}};
    for (int i = 0; i < 4; ++i) {
        // Stones fall 19 pixels a frame until they reach y 52, or 48 for odd ones. The first is at
        // 24, 43, 52 and 52; the fourth at -10, 9, 28 and 47.
        const float y = std::min(Ground - 8 - i % 2 * 4.f, at[i].y + 20 + f * 19.f);
        // Stones still above the picture are skipped. Near the ground, below y 46, they jump aside
        // by 4 or 5, as if they bounced off.
        if (y > -4) Boulder(p, at[i].x + (y > Ground - 14 ? (i % 2 ? 4 : -5) : 0), y, 8 - i * 0.8f);
    }
    if (f > 1)
        for (int i = 0; i < 5; ++i) p.Ball(8 + i * 12.f, Ground - (f == 2 ? 2 : 5), 4, 3, Hex(0xD8D0C8), 0, Lit);
}
void Threads(Picture& p, int f) {
    const float reach[] = {14, 24, 29, 29};
    const Colour silk = Hex(0xDCEC9C);
    for (int i = 0; i < 8; ++i) p.Tube({{Middle, Middle}, Around(i * Pi / 4 + 0.2f, reach[f])}, 1.1f, 0.8f, silk, Lit);
    for (int ring = 1; ring <= 3; ++ring)
        for (int i = 0; i < 8; ++i) {
            // Dividing by 3.3 and not 3 keeps the outer ring inside the ends of the spokes: at
            // reach 29 the rings are at 8.8, 17.6 and 26.4.
            const float a = i * Pi / 4 + 0.2f, far = reach[f] * ring / 3.3f;
            // The middle of a thread is pulled in to 84% of the radius, so the rings sag between
            // the spokes like a web.
            const Point from = Around(a, far), to = Around(a + Pi / 4, far), sag = Around(a + Pi / 8, far * 0.84f);
            // The last frame leaves out the pieces where i + ring is divisible by 3, 8 of 24, so
            // the web looks torn.
            if (f < 3 || (i + ring) % 3) p.Tube({from, sag, to}, 0.9f, 0.9f, silk, Lit);
        }
}
void Shade(Picture& p, int f) {
    const float open[] = {0.3f, 0.8f, 1, 0.7f}, gone = f == 3 ? 0.6f : 1;
    const Colour dark = Hex(0x5C4888);
    for (int i = 0; i < 6; ++i) {
        const float a = i * Pi / 3 + f * 0.4f;
        p.Ball(Around(a, 15).x, Around(a, 15, 0.8f).y, 12 * gone * open[f], 11 * gone * open[f], dark, 0, Soft);
    }
    if (f < 3) p.Ball(Middle, Middle, 17 * open[f], 15 * open[f], Hex(0x3C2C60), 0, Soft);
    for (int side : {-1, 1}) {  // eyes
        const float x = Middle + side * 9;
        // side tilts the upper edge so that the inner corner is 4 higher than the outer one. The
        // eyes open with the cloud: in the first frame their edges are only 1.5 from the middle
        // line, before the tilt.
        p.Shape({{x - 6, Middle - 5 * open[f] - side * 2},
                 {x + 6, Middle - 5 * open[f] + side * 2},
                 {x, Middle + 5 * open[f]}},
                Rgb(0xFF5878));
        p.Fill(int(x) - 1, int(Middle) - 2, 2, 3, Rgb(0xFFE8F0));
    }
}
void Iron(Picture& p, int f) {
    const Colour steel = Hex(0xD4E4F0);
    const float part[] = {0.5f, 1, 1, 1}, thin[] = {4, 4.5f, 3, 1.4f};
    Blade(p, {6, 6}, {6 + 52 * part[f], 6 + 52 * part[f]}, thin[f], steel, Bright);
    // The second slash starts a frame later and crosses the first. It stops at (26, 40) at first,
    // then reaches (8, 58).
    if (f > 0) Blade(p, {58, 8}, {f == 1 ? 26.f : 8, f == 1 ? 40.f : 58}, thin[f], Hex(0xA8BCD0), Lit);
    if (f > 1) Burst(p, 4, 0, 14, 2.5f, Snow, 0, Bright);
}
void Fire(Picture& p, int f) {
    const float high[] = {26, 44, 54, 40};
    // Outer flames come first and the middle one last, so that it stands in front.
    for (int i : {0, 4, 1, 3, 2}) {
        // The middle flame has the full height, its neighbours 72% and the outer ones 47%. At 54
        // the tops are at y 6, 21.1 and 34.6. sway changes sides with each frame and each
        // neighbour, which makes the fire flicker.
        const float x = Middle + (i - 2) * 10, top = Ground - high[f] * (i == 2 ? 1 : 0.72f - (i % 4 ? 0 : 0.25f)),
                    sway = (f + i) % 2 ? 4 : -4;
        p.Tube({{x, Ground - 7}, {x + sway, (Ground + top) / 2}, {x - sway * 0.7f, top}}, 8, 0.6f, Hex(0xF05020), Lit);
        p.Tube({{x, Ground - 5}, {x + sway * 0.6f, (Ground + top) / 2 + 6}, {x, top + 12}}, 4.6f, 0.5f, Hex(0xFFB030),
               Bright);
    }
    p.Tube({{Middle, Ground - 4}, {Middle, Ground - high[f] * 0.45f}}, 4, 0.5f, Hex(0xFFF0A0), Bright);
}
void Water(Picture& p, int f) {
    const float high[] = {16, 36, 46, 26}, wide[] = {10, 14, 20, 26};
    for (int i = 0; i < 7; ++i) {
        // side runs from -1 to 1. The outer jets reach 45% of the height: in the third frame y
        // 39.3, against 14 in the middle.
        const float side = (i - 3) / 3.f, x = Middle + side * wide[f],
                    top = Ground - high[f] * (1 - std::abs(side) * 0.55f);
        p.Tube({{Middle + side * 8, Ground - 3},
                {x * 0.5f + Middle * 0.5f + side * 6, (Ground + top) / 2},
                {x + side * 4, top}},
               4.5f, 2.4f, i % 2 ? Hex(0x58B0F0) : Hex(0x88D0FF), Lit);
        // i * 5 % 7 gives 0, 5, 3, 1, 6, 4, 2, so no two droplets have the same distance from
        // their jets.
        p.Ball(x + side * 7, top - 4 - (i * 5 % 7), 2.2f, 2.6f, Hex(0xC8ECFF), 0, Lit);
    }
    // The pool comes last and covers the feet of the jets.
    p.Ball(Middle, Ground - 2, wide[f] + 5, 4, Hex(0x4090D8), 0, Soft)
        .Ball(Middle, Ground - 3, wide[f], 2, Hex(0xD0F0FF), 0, Lit);
}
void Leaves(Picture& p, int f) {
    for (int i = 0; i < 6; ++i) {
        const float a = i * Pi / 3 + f * 0.55f, far[] = {14, 20, 25, 29};
        // The tip is half a radian ahead of the base and 14 further out, so the leaves lie aslant
        // and seem to whirl as the ring grows and turns.
        const Point from = Around(a, far[f] - 11), to = Around(a + 0.5f, far[f] + 3);
        Blade(p, from, to, 5 - f * 0.5f, i % 2 ? Hex(0x5CBC54) : Hex(0x90E070), Lit);
        p.Line(int(from.x), int(from.y), int((from.x + to.x) / 2), int((from.y + to.y) / 2), Rgb(0x2F7038));
    }
    if (f < 2) Cut(p, {Middle, Middle}, 12, 2.5f, f + 0.f, f + 3.4f, Hex(0xD8FFB0), Bright);
}
void Bolt(Picture& p, float x, float foot, float wide, Rgba colour) {
    // Sideways offsets of the five joints between the four pieces. The last is 0, so the bolt
    // strikes exactly at x.
    const std::array<float, 5> side = {4, -7, 5, -5, 0};
    for (size_t i = 0; i + 1 < side.size(); ++i) {
        const float top = foot * i / 4, low = foot * (i + 1) / 4, w = wide * (1 - i * 0.15f);
        // A piece ends 2 pixels below the start of the next one, which closes the joints. With
        // foot 60 the joints are at y 0, 15, 30, 45 and 60.
        p.Shape({{x + side[i] - w, top},
                 {x + side[i] + w, top},
                 {x + side[i + 1] + w * 0.8f, low + 2},
                 {x + side[i + 1] - w * 0.8f, low + 2}},
                colour);
    }
}
void Spark(Picture& p, int f) {
    const float foot[] = {30, Ground, Ground, 0};
    if (f < 3) {
        // The same path twice: a broad amber bolt, then a narrow pale one as its core. In the
        // third frame both jump 3 to the right.
        Bolt(p, Middle + (f == 2 ? 3 : 0), foot[f], 4.5f, Rgb(0xFFC828));
        Bolt(p, Middle + (f == 2 ? 3 : 0), foot[f], 1.8f, Rgb(0xFFFFE0));
    }
    if (f > 0)
        for (int i = 0; i < 6; ++i) {
            // The angles run from Pi to 2 Pi, where the sine isn't positive, so the sparks fly up
            // from the ground or along it.
            const float a = Pi + i * Pi / 5, near = f * 7.f;
            Blade(p, {Middle + std::cos(a) * near, Ground + std::sin(a) * near * 0.7f},
                  {Middle + std::cos(a) * (near + 13), Ground + std::sin(a) * (near + 13) * 0.7f}, 2.2f, Hex(0xFFE060),
                  Bright);
        }
}
void Dream(Picture& p, int f) {
    for (int arm = 0; arm < 2; ++arm) {
        std::vector<Point> bend;
        // An arm winds by 7 radians, a little more than one turn, while its radius grows from 3 to
        // 28. The arms are half a turn apart, and a frame turns both back by a quarter.
        for (float part = 0; part <= 1; part += 0.04f)
            bend.push_back(Around(arm * Pi + part * 7 - f * Pi / 2, 3 + part * 25));
        p.Tube(bend, 1, 3.4f, arm ? Hex(0xC888F0) : Hex(0xFF9CCC), Lit);
    }
}
void Frost(Picture& p, int f) {
    const float high[] = {0.4f, 0.9f, 1, 1};
    // An entry holds x, half the width, height and lean. The tallest crystal is last, so it stands
    // in front.
    const std::array<std::array<float, 4>, 5> ice = {
        {{12, 8, 26, -7}, {52, 8, 28, 7}, {22, 9, 40, -4}, {43, 9, 38, 5}, {32, 10, 52, 0}}};
    for (const auto& [x, wide, tall, lean] : ice) {
        const float top = Ground - tall * high[f];
        // The pale left facet and the darker right one share the tip and overlap at the foot, so
        // no gap shows. The middle crystal has them from x 22 to 34 and from 33 to 40.
        p.Spike({x - wide, Ground}, {x + lean, top}, {x + wide * 0.2f, Ground}, Hex(0xC8F4FF), f == 3 ? Bright : Lit);
        p.Spike({x + wide * 0.1f, Ground}, {x + lean, top}, {x + wide * 0.8f, Ground}, Hex(0x70C4E8),
                f == 3 ? Lit : Soft);
    }
    if (f > 1) Burst(p, 4, 0, 8, 2, Snow, 0, Bright);
}
void Claws(Picture& p, int f) {
    const float part[] = {0.45f, 1, 1, 1}, thin[] = {3.5f, 4.5f, 3.5f, 1.5f};
    for (int i = 0; i < 3; ++i) {
        const float x = 22 + i * 15.f;
        // The centre lies 38 to the left and the radius is 40, so the cut bulges to the right, up
        // to x + 2. The first frame stops at an angle of -0.03, about halfway down.
        Cut(p, {x - 38, 26}, 40, thin[f], -0.75f, -0.75f + 1.6f * part[f], i == 1 ? Hex(0x90F0DC) : Hex(0x3FB0A4),
            f > 1 ? Bright : Lit);
    }
}
void Night(Picture& p, int f) {
    // The dark ball shrinks from 24 to 11, then the last frame jumps out to 27 with the burst.
    const float size[] = {24, 18, 11, 27};
    if (f < 3)
        p.Ball(Middle, Middle, size[f], size[f], Hex(0x3C3A6E), 0, Soft)
            .Ball(Middle, Middle, size[f] * 0.7f, size[f] * 0.7f, Hex(0x201C3C), 0, Soft);
    // Three arcs a third of a turn apart. Each covers 1.5 of 2.09 radians, so gaps remain and the
    // turning can be seen.
    for (int i = 0; i < 3; ++i)
        Cut(p, {Middle, Middle}, size[f] + (f < 3 ? 3 : 0), f == 3 ? 3.2f : 2.4f, f * 1.1f + i * 2.09f,
            f * 1.1f + i * 2.09f + 1.5f, Hex(0x8C84D8), Lit);
    if (f == 3) Burst(p, 8, 6, 20, 2.6f, Hex(0x5C50A8), 0.3f, Soft);
}
void Glow(Picture& p, int f) {
    const float far[] = {14, 26, 31, 31}, near[] = {0, 0, 6, 20};
    // The turn of 0.39 is half the distance between two rays, so in the next frame the rays stand
    // where the gaps were.
    Burst(p, 8, near[f], far[f], 5.5f - f * 1.2f, Hex(0xFFE0C0), f * 0.39f, Bright);
    if (f < 3) p.Ball(Middle, Middle, 8 - f, 8 - f, Hex(0xFFF8E0), 0, Bright);
    for (int i = 0; i < 6; ++i) {
        const Point at = Around(i * Pi / 3 + 0.5f, far[f] * 0.8f);
        p.Fill(int(at.x) - 1, int(at.y), 3, 1, Rgb(0xFFA8D0)).Fill(int(at.x), int(at.y) - 1, 1, 3, Rgb(0xFFA8D0));
    }
}

// The index is the element, so the order must be that of Elements.
void (*const strikes[])(Picture&, int) = {Plain, Fist,  Wind,   Venom, Soil,  Stones, Threads, Shade, Iron,
                                          Fire,  Water, Leaves, Spark, Dream, Frost,  Claws,   Night, Glow};
// This checks only the count. Two functions in the wrong order would still compile and swap their
// pictures.
static_assert(std::size(strikes) == std::size(Elements));

Set set("Strikes", [](Set& set) {
    // In the names, elements count from 0 and frames from 1: 0_1 to 17_4. The draws run later, so
    // they copy both numbers.
    for (size_t element = 0; element < std::size(strikes); ++element)
        for (int frame = 0; frame < Frames; ++frame)
            set.Add(std::to_string(element) + "_" + std::to_string(frame + 1), [=] {
                Picture pic(Size);
                strikes[element](pic, frame);
                return pic.Outline();
            });
});

}  // namespace
