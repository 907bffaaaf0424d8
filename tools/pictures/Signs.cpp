// Signs: badges of elements, ailments and move classes, the weather, the badges that players earn, and arena ranks.
// Most are 20 or 24 pixels wide and shown at twice the size.
#include "Elements.h"
#include "Interface.h"

namespace {

using Rows = std::vector<std::string_view>;

// A white symbol on a plate; every # is a pixel.
Picture Badge(Colour colour, const Rows& sign, int size) {
    Picture pic(size);
    // Plate and symbol share one centre. The plate runs from 1 to size - 1, so one pixel stays
    // free on every side: 18 of 20, or 14 of 16.
    pic.Box(1, 1, size - 2, size - 2, size / 4, colour, {.glow = 0.15f});
    auto tones = Tones(colour);
    // The width comes from the first row, so a sign needs at least one row, and rows of equal
    // length to stay centred. A sign 10 wide starts at x 5 on a plate of 20 and at x 3 on one of
    // 16.
    int left = (size - int(sign[0].size())) / 2, top = (size - int(sign.size())) / 2;
    // pass is also the offset downwards: 1 paints the sign a pixel lower in tones[0], 0 paints it
    // in place. The other way round, the shadow of one row would cover white pixels of the row
    // below.
    for (int pass : {1, 0})  // the shadow first
        for (size_t y = 0; y < sign.size(); ++y)
            for (size_t x = 0; x < sign[y].size(); ++x)
                if (sign[y][x] == '#') pic.Dot(left + int(x), top + int(y) + pass, pass ? tones[0] : Rgb(0xFFFCF0));
    return pic.Outline();
}

// clang-format off
const Rows elementSigns[] = {
    {"   ####   ", " ##    ## ", " #      # ", "#   ##   #", "#  ####  #", "#  ####  #", "#   ##   #", " #      # ", " ##    ## ", "   ####   "},
    {" ## ## ##   ", " ## ## ## ##", " ## ## ## ##", " ## ## ## ##", "            ", " ######## ##", " ######## ##", " ###########", "  ######### ", "   #######  "},
    {"     ###   ", "    #   #  ", "        #  ", "########   ", "           ", "########## ", "          #", "       #  #", "######  ## ", "     #     ", "   ##      "},
    {"      ##   ", "  ##  ##   ", " ####      ", " ####  ### ", "  ##  #####", "      #####", "   #  #####", "  ###  ### ", "   #       "},
    {"     ##     ", "    ####    ", "  ########  ", "############", "            ", "### #### ###", "            ", "# #### #### "},
    {"    ####   ", "   ### ##  ", "  ### #### ", " #### #####", " ### ######", "##### #####", "#######  ##", " ######### "},
    {"   ####    ", " ## ## ##  ", " # ## ## # ", "# ## ## ## ", "## ## ## # ", "# ## ## ## ", " ## ## ##  ", "  #####    ", "      ###  ", "         ##"},
    {"   #####   ", "  #######  ", " ######### ", " ##  #  ## ", " ##  #  ## ", " ######### ", " ######### ", " ######### ", " ## ### ## ", " #   #   # "},
    {"   #####   ", "  #######  ", " ###   ### ", "###     ###", "###     ###", "###     ###", " ###   ### ", "  #######  ", "   #####   "},
    {"     #     ", "     ##    ", "    ####   ", "  # ####   ", " ######### ", " ####  ### ", " ###    ## ", " ###    ## ", "  ##   ##  ", "   #####   "},
    {"     #     ", "    ###    ", "    ###    ", "   #####   ", "  #######  ", " ######### ", " ## ###### ", " ## ###### ", "  ## ####  ", "   #####   "},
    {"       ####", "    #######", "   #### ###", "  #### ####", " #### #### ", " ### ##### ", " ## #####  ", "  # ####   ", " #         ", "#          "},
    {"      ###  ", "     ###   ", "    ###    ", "   ####### ", "  ######   ", "     ###   ", "    ###    ", "    ##     ", "   ##      ", "   #       "},
    {"       ####", "         # ", "        #  ", "       ####", "#        # ", "##      ## ", " ########  ", "  # ## #   ", " #  ##  #  "},
    {"     #     ", "  #  #  #  ", "   # # #   ", "    ###    ", "#### # ####", "    ###    ", "   # # #   ", "  #  #  #  ", "     #     "},
    {" #### #### ", " #### #### ", " #### #### ", "  ##   ##  ", "    ###    ", "   #####   ", "   #####   ", "    ###    ", "     #     "},
    {"    ###    ", "   ###   # ", "  ###   ###", "  ###    # ", "  ###      ", "  ####     ", "   ####  # ", "    ###### ", "     ###   "},
    {"     #     ", " #   #   # ", "  # ### #  ", "   #####   ", "## ##### ##", "   #####   ", "  # ### #  ", " #   #   # ", "     #     "},
};
// Several entries copy their rows from elementSigns, which must therefore stay defined above:
// objects in one source file are initialised in the order of their definition.
const struct { const char* name; uint32_t rgb; Rows sign; } others[] = {
    {"spe_status_3001", 0xE9743B, elementSigns[9]}, {"spe_status_3002", 0x6CC8E4, elementSigns[14]}, {"spe_status_3003", 0xF0C43A, elementSigns[12]},
    {"spe_status_3004", 0x9A5BB0, elementSigns[3]},
    {"spe_status_3005", 0x6B78C0, {"######     ", "    ##     ", "   ##      ", "  ##       ", "######     ", "      #####", "         # ", "       ##  ", "      #####"}},
    {"spe_status_4001", 0xE88AB5, {"   #####   ", "  #     #  ", " #  ###  # ", " # #   # # ", " # # ### # ", " # #    #  ", " #  ####   ", "  #      # ", "   ######  "}},
    {"spe_status_4005", 0x8FA3B0, {"  #  #  #  ", "  #  #  #  ", "  #  #  #  ", "  #  #  #  ", "  #  #  #  ", "           ", "  #  #  #  ", "  #  #  #  "}},
    {"spe_status_4014", 0x4FB85C, {" ##     ## ", "####   ####", " #### #### ", "  ### ###  ", "     #     ", "     #     ", "   #####   ", "  #######  ", "   #####   "}},
    {"spe_status_battle", 0xE26054, {"##       ##", "###     ###", " ###   ### ", "  ### ###  ", "   #####   ", "    ###    ", "   #####   ", "#### # ####", " ##     ## ", "# #     # #"}},
    {"type_physical", 0xD8683C, elementSigns[1]}, {"type_magical", 0x7A7CE0, elementSigns[17]},
    {"type_defence", 0x5C9CC8, {"###########", "###########", "##### #####", "##### #####", "##       ##", "##### #####", " #### #### ", "  ### ###  ", "   #####   ", "     #     "}},
    {"type_special", 0xC878B8, {"     #     ", "    ###    ", "    ###    ", "########## ", " ######### ", "  #######  ", "  #######  ", " #### #### ", " ##     ## "}},
    {"skill_class_1", 0xD8683C, elementSigns[1]},
    {"skill_class_2", 0x7A7CE0, {"     #     ", "     #     ", "    ###    ", "    ###    ", "  #######  ", "###########", "  #######  ", "    ###    ", "    ###    ", "     #     "}},
    {"skill_class_3", 0x9C8F86, {"    ####   ", "  ##    #  ", "         # ", " #       ##", "###     ###", " #       # ", " #         ", "  #    ##  ", "   ####    "}},
};
// clang-format on

// ---- The weather ----
const Colour Sun = Hex(0xFFC840), Cloud = Hex(0xF4F8FF), Gray = Hex(0xB4BCD4), Drop = Hex(0x58A8F0);

// Eight rays, an eighth of a turn apart. Sine goes to x and cosine to y, so the first one points
// down: around (12, 12), from 8 to 11, it runs from (12, 20) to (12, 23), and the third from (20,
// 12) to (23, 12).
void Rays(Picture& p, float x, float y, float from, float to) {
    for (int i = 0; i < 8; ++i) {
        float sin = std::sin(i * 0.7854f), cos = std::cos(i * 0.7854f);
        p.Tube({{x + from * sin, y + from * cos}, {x + to * sin, y + to * cos}}, 1.3f, 0.8f, Sun, {.glow = 0.2f});
    }
}
void CloudAt(Picture& p, float x, float y, Colour colour) {
    // The three balls overlap, so they are drawn without a line to read as one cloud. It reaches
    // 10 to either side of x, and from y - 7 down to y + 5.
    const Look soft{.line = false, .glow = 0.12f};
    p.Ball(x - 5, y + 1, 5, 4, colour, 0, soft)
        .Ball(x + 5, y + 1.5f, 5, 3.5f, colour, 0, soft)
        .Ball(x, y - 1.5f, 6, 5.5f, colour, 0, soft);
}
void Calm(Picture& p) { CloudAt(p, 12, 14, Cloud); }  // by day and by night
void Sunny(Picture& p) {
    // The rays start at 8 while the disc ends at 6.5, which leaves a gap between them. They end at
    // 11 of 12, so the tips keep clear of the edge.
    Rays(p, 12, 12, 8, 11);
    p.Ball(12, 12, 6.5f, 6.5f, Sun, 0, {.glow = 0.2f});
}
void Rain(Picture& p) {
    // A drop leans to the left and swells towards its lower end, from 0.8 to 1.4. The first runs
    // from (7, 15) to (5, 21), below the cloud, which ends at y 14.
    for (float x : {6.f, 11.f, 16.f}) p.Tube({{x + 1, 15}, {x - 1, 21}}, 0.8f, 1.4f, Drop, {.glow = 0.2f});
    CloudAt(p, 12, 9, Gray);
}
void Sand(Picture& p) {
    const Colour sand = Hex(0xE8C078);
    float y = 4;
    // Point holds no position here, but the middle and half the width of a bar: {12, 9} spans x 3
    // to 21. The bars are 4.2 thick and 3.8 apart, so they overlap slightly and close up into a
    // funnel.
    for (auto [x, width] : {Point{12, 9}, {13, 7}, {11, 5}, {12, 3}, {14, 1}}) {
        p.Tube({{x - width, y}, {x + width, y}}, 2.1f, 2.1f, sand, {.glow = 0.1f});
        y += 3.8f;
    }
    p.Ball(3, 14, 1.3f, 1.3f, sand).Ball(21, 16, 1.3f, 1.3f, sand).Ball(6, 19, 1, 1, sand);
}
void Hail(Picture& p) {
    // The middle stone hangs lowest and ends at y 22.4, still inside the 24 pixels.
    for (Point at : {Point{6, 17}, {12, 20}, {18, 17}})
        p.Ball(at.x, at.y, 2.4f, 2.4f, Hex(0xA8E4F8), 0, {.glow = 0.2f});
    CloudAt(p, 12, 9, Gray);
}
void Fog(Picture& p) {
    CloudAt(p, 12, 8, Cloud);
    // The two banks are shifted against each other, x 3 to 20 and 6 to 22. A gap of 1.5 keeps them
    // apart, as the first ends at y 18 and the second starts at 19.5.
    p.Box(3, 15, 17, 3, 1.5f, Cloud, {.line = false}).Box(6, 19.5f, 16, 3, 1.5f, Gray, {.line = false, .glow = 0.2f});
}

// ---- Badges that players earn: cloth-covered buttons with stitches ----
void Button(Picture& p, Colour rim, Colour face) {
    // The coordinates are fixed for a picture of 32 pixels. The rim has radius 14 and the face 11,
    // so a ring of 3 stays visible. The face covers the middle, so a badge calls Button before it
    // draws its own sign.
    p.Ball(16, 16, 14, 14, rim).Ball(16, 16, 11, 11, face, 0, {.glow = 0.1f});
    // The stitches sit at 12.5, halfway between face and rim. The 0.39 is half a step, which puts
    // them beside the axes and not on them: the first is near (27.6, 20.8).
    for (int i = 0; i < 8; ++i)
        p.Ball(16 + 12.5f * std::cos(i * 0.7854f + 0.39f), 16 + 12.5f * std::sin(i * 0.7854f + 0.39f), 0.9f, 0.9f,
               Hex(0xFFF6E0), 0, {.line = false, .glow = 0.3f});
}
const Colour Gold = Hex(0xF4C040), Crimson = Hex(0xE0504C), White = Hex(0xFFF6E8), Wood = Hex(0xA8744C),
             Wave = Hex(0x4C98E0), Air = Hex(0x8CC4F0);
void Ferry(Picture& p) {
    Button(p, Gold, Wave);
    p.Tube({{16, 17}, {16, 7}}, 1, 0.8f, Wood).Spike({17, 7}, {23, 15}, {17, 15}, White, {.glow = 0.2f});
    // The hull sags by 2 in the middle, and the water below it alternates between y 24 and 23 to
    // look like waves.
    p.Tube({{9, 19}, {16, 21}, {23, 19}}, 2.2f, 2.2f, Wood)
        .Tube({{7, 24}, {12, 23}, {16, 24}, {20, 23}, {25, 24}}, 0.9f, 0.9f, White, {.line = false, .glow = 0.3f});
}
void SailBlades(Picture& p) {
    Button(p, Gold, Air);
    for (int i = 0; i < 4; ++i) {
        // Four blades at quarter turns; the 0.4 tilts the whole wheel so that it doesn't stand as
        // an upright cross.
        float a = i * 1.5708f + 0.4f, cos = std::cos(a), sin = std::sin(a);
        // The third point is moved 5 sideways, to the same side for every blade, which makes the
        // wheel seem to turn. Without the tilt, the first blade would be (18, 16), (26, 16), (24,
        // 21).
        p.Spike({16 + 2 * cos, 16 + 2 * sin}, {16 + 10 * cos, 16 + 10 * sin},
                {16 + 8 * cos - 5 * sin, 16 + 8 * sin + 5 * cos}, White, {.line = false, .glow = 0.3f});
    }
    // The hub comes last and covers the inner ends of the blades, which start 2 from the centre.
    p.Ball(16, 16, 2, 2, Wood);
}
void Leaf(Picture& p) {
    Button(p, Wood, Hex(0x5CBC60));
    // The second shape shares the diagonal from (9, 22) to (24, 8) with the first and darkens the
    // half below it. The line starts outside the leaf at (7, 24), so its first part is the stalk.
    p.Shape({{9, 22}, {9, 14}, {14, 9}, {24, 8}, {23, 17}, {18, 22}}, Rgb(0xC4F088))
        .Shape({{9, 22}, {24, 8}, {23, 17}, {18, 22}}, Rgb(0x98D868))
        .Line(7, 24, 20, 12, Rgb(0x3C8440));
}
void StoneMark(Picture& p) {
    Button(p, Hex(0x8C8494), Hex(0xD8A878));
    // The upper stone is drawn last and reaches down to y 15.5, over the top of the left one at
    // 14, so it seems to rest on it.
    p.Ball(13, 18, 5, 4, Hex(0xA8A4B4)).Ball(20, 19, 4, 3.5f, Hex(0xC4C0CC)).Ball(16, 12, 4, 3.5f, Hex(0xD4D0DC));
}
void LampMark(Picture& p) {
    Button(p, Hex(0x544E88), Hex(0x343058));
    // The glowing body spans y 10 to 22. The caps take rows 9 and 10, and 22 and 23, so they join
    // it without a gap.
    p.Ball(16, 16, 5, 6, Hex(0xFFD860), 0, {.glow = 0.4f})
        .Fill(14, 9, 4, 2, Rgb(0xC88838))
        .Fill(14, 22, 4, 2, Rgb(0xC88838));
}
void Barley(Picture& p) {
    Button(p, Hex(0xD88838), Hex(0xFFF0C0));
    p.Tube({{16, 25}, {16, 10}}, 0.8f, 0.8f, Wood);
    // The grains come in mirrored pairs, leaning outwards by 0.6. They are 6 long but only 4
    // apart, so the pairs overlap into one ear.
    for (float y : {9.f, 13.f, 17.f}) p.Ball(13, y + 1, 1.6f, 3, Gold, -0.6f).Ball(19, y + 1, 1.6f, 3, Gold, 0.6f);
}
void BellMark(Picture& p) {
    Button(p, Hex(0xE26054), White);
    // The clapper goes first: it spans y 20 to 24, and the bell and its rim then hide it down to
    // 21.
    p.Ball(16, 22, 2, 2, Wood).Ball(16, 15, 5, 6, Gold).Box(9, 18, 14, 3, 1, Gold).Ball(16, 8, 1.6f, 1.6f, Gold);
}
void Frost(Picture& p) {
    Button(p, Wave, Hex(0xD8F4FF));
    // Each tube passes through the centre, so three of them, a sixth of a turn apart, make six
    // arms. The first runs from (24, 16) to (8, 16).
    for (int i = 0; i < 3; ++i)
        p.Tube({{16 + 8 * std::cos(i * 1.047f), 16 + 8 * std::sin(i * 1.047f)},
                {16 - 8 * std::cos(i * 1.047f), 16 - 8 * std::sin(i * 1.047f)}},
               1.3f, 1.3f, Wave, {.line = false, .glow = 0.2f});
}

void Book(Picture& p) {
    Button(p, Hex(0x9C6848), Hex(0xFFE8C0));
    // The covers must come before the pages. The pages are smaller and sit higher, so one pixel of
    // cover shows at either side and two below.
    p.Box(8, 11, 8, 12, 1, Crimson)
        .Box(16, 11, 8, 12, 1, Crimson)
        .Box(9, 10, 7, 11, 1, White)
        .Box(16, 10, 7, 11, 1, White);
    // The lines of text are centred on their pages: 3 pixels from x 11 on a page from 9 to 16, and
    // from x 18 on one from 16 to 23.
    for (int y : {13, 15, 17}) p.Fill(11, y, 3, 1, Rgb(0xB89880)).Fill(18, y, 3, 1, Rgb(0xB89880));
}
void Ladle(Picture& p) {
    Button(p, Hex(0xE0905C), Hex(0xFFF0D8));
    p.Tube({{23, 8}, {16, 17}}, 1.2f, 1.4f, Wood).Ball(13.5f, 19.5f, 5.5f, 4.5f, Wood, -0.5f);
    // The soup has the tilt of the bowl but is smaller and 1.1 higher, so the rim of the bowl
    // stays visible around it.
    p.Ball(13, 18.4f, 3.6f, 2.2f, Gold, -0.5f, {.glow = 0.2f});
}
void Sole(Picture& p) {  // with a hole at the heel
    Button(p, Hex(0x6C8C58), Hex(0xDCECC0));
    // The box has no line and is drawn over both balls, so it hides the seam where they meet,
    // between y 16.1 and 17.4.
    p.Ball(16, 12, 4.6f, 5.4f, Wood)
        .Ball(16, 20.5f, 3.6f, 4.4f, Wood)
        .Box(13.4f, 13, 5.2f, 7, 1, Wood, {.line = false});
    // The hole is painted on, not cut out. Its colour and glow repeat those of the face in Button,
    // so change them together.
    p.Ball(16, 21, 1.4f, 1.6f, Hex(0xDCECC0), 0, {.glow = 0.1f})
        .Dots({{14, 10}, {17, 10}, {14, 13}, {17, 13}}, Rgb(0xF4D8A8));
}
void Notice(Picture& p) {
    Button(p, Hex(0xA8744C), Hex(0xE8C890));
    p.Box(10, 9, 12, 15, 0.5f, White, {.glow = 0.1f}).Ball(16, 10, 1.6f, 1.6f, Crimson);
    // The last line is 5 pixels long instead of 8, like the end of a paragraph.
    for (int y : {14, 17, 20}) p.Fill(12, y, y == 20 ? 5 : 8, 1, Rgb(0x9C8878));
}
void Sweat(Picture& p) {
    Button(p, Hex(0xD8604C), Hex(0xFFD8C8));
    // x and y are the middle of the round end and r its radius. The tip lies 2 * r higher: the
    // large drop goes from y 9.8 to 19.
    for (auto [x, y, r] : {std::tuple(16.f, 19.f, 4.6f), {10.5f, 14.f, 2.2f}, {21.5f, 13.f, 2.2f}})
        p.Tube({{x, y - 2 * r}, {x, y}}, 0.5f, r, Hex(0x64BCF4), {.glow = 0.15f});
}
void Seasons(Picture& p) {  // one petal each
    Button(p, Gold, White);
    const uint32_t colours[] = {0x8CD07C, 0xF4C84C, 0xE08048, 0xA0CCF4};
    for (int i = 0; i < 4; ++i) {
        // Starting an eighth of a turn back puts the petals on the diagonals. They follow the
        // order of colours clockwise from the upper right, and the same angle turns each petal to
        // point away from the centre.
        const float a = i * 1.5708f - 0.785f;
        p.Ball(16 + 4.6f * std::cos(a), 16 + 4.6f * std::sin(a), 4.4f, 3, Hex(colours[i]), a);
    }
    p.Ball(16, 16, 1.8f, 1.8f, Gold);
}
void Coin(Picture& p) {
    Button(p, Hex(0x6C5C9C), Hex(0xD8CCF0));
    p.Ball(16, 16, 7, 7, Hex(0xE0984C)).Ball(16, 16, 5, 5, Hex(0xF0B060), 0, {.line = false, .glow = 0.15f});
    // The square hole takes the colour of the rim, not of the face, so it stands out darker than
    // the coin.
    p.Box(14, 14, 4, 4, 0, Hex(0x6C5C9C));
}
void YardLamp(Picture& p) {
    Button(p, Hex(0x4C7C94), Hex(0xC8E4EC));
    p.Tube({{16, 7}, {16, 10}}, 0.7f, 0.7f, Wood).Ball(16, 16, 6, 5.4f, Crimson, 0, {.glow = 0.2f});
    // The gold bands cover the upper and lower ends of the lamp, which spans y 10.6 to 21.4. That
    // is why they follow it.
    p.Box(13, 10, 6, 2, 0.5f, Gold).Box(13, 20.4f, 6, 2, 0.5f, Gold).Tube({{16, 22}, {16, 26}}, 0.8f, 1.1f, Gold);
}
void Rope(Picture& p) {
    Button(p, Hex(0x8C8494), Hex(0xF8E0C0));
    const Colour hemp = Hex(0xD8A868);
    // The two strands mirror each other and cross near (16, 16.5). The knot is drawn after them,
    // to cover the crossing.
    p.Tube({{7, 12}, {14, 13}, {18, 20}, {25, 20}}, 1.7f, 1.7f, hemp)
        .Tube({{7, 20}, {14, 20}, {18, 13}, {25, 12}}, 1.7f, 1.7f, hemp);
    p.Ball(16, 16.4f, 2.8f, 3.2f, Crimson);
}
void FullShelf(Picture& p) {
    Button(p, Gold, Hex(0xFFE8C8));
    const uint32_t backs[] = {0xE05C4C, 0x5C98E0, 0x68B85C, 0xF0B848, 0x9C70C8};
    // Odd books start a pixel lower and are a pixel shorter, so all five stand on the shelf at y
    // 21: 11 + 10 and 12 + 9.
    for (int i = 0; i < 5; ++i) p.Box(8.5f + 3 * i, 11 + i % 2, 3, 10 - i % 2, 0.4f, Hex(backs[i]));
    p.Box(7, 21, 18, 2.6f, 0.6f, Wood);
}

// ---- Arena ranks: a shield that gains leaves, a gem and a crown ----
Picture Grade(int grade) {
    // One metal for each grade. The grade must be from 1 to 8, since grade - 1 is used as the
    // index without a check.
    const uint32_t metals[] = {0xB08058, 0xD88850, 0xA8B4C4, 0xF4C850, 0x68C890, 0x68B0F0, 0xB888F0, 0xF07060};
    Colour metal = Hex(metals[grade - 1]), leaf = grade < 4 ? Hex(0x78B860) : Hex(0xF8D468);
    Picture p(40);
    // A grade adds a pair of leaves, up to six; grades 7 and 8 get the crown instead. The wreath
    // bulges in the middle: the lowest pair is 12.25 from the centre line, the third 14.05. The
    // shield is drawn later and covers the inner ends.
    for (int i = 0; i < std::min(grade, 6); ++i)
        for (int side : {-1, 1})
            p.Ball(20 + side * (14.5f - std::abs(i - 2.5f) * 0.9f), 31 - i * 4.2f, 4, 2, leaf,
                   side * (0.9f + i * 0.1f) * -1);
    // The dark shield is the largest. The metal and then the pale field go on top, each smaller,
    // so that the earlier ones remain as borders. The metal box starts at x 10 and the pale one at
    // 13.
    p.Shape({{9, 10}, {31, 10}, {31, 22}, {20, 36}, {9, 22}}, Tones(metal)[0]);
    p.Spike({10, 20}, {20, 34}, {30, 20}, metal, {.line = false})
        .Box(10, 11, 20, 11, 2, metal, {.line = false})
        .Box(13, 13.5f, 14, 9, 2, Hex(0xFFF6E0), {.line = false})
        .Spike({13, 21}, {20, 30}, {27, 21}, Hex(0xFFF6E0), {.line = false, .glow = 0.1f});
    p.Ball(20, 25, 1.6f, 1.6f, Wood)
        .Ball(20, 19, 4, 5, metal)
        .Box(14.5f, 21, 11, 2.6f, 1, metal)
        .Ball(20, 13.8f, 1.3f, 1.3f, metal);
    // The crown stands on the upper edge of the shield at y 10, and its highest point is at y 1.
    // The jewel tells the top two grades apart: blue for 7, red for 8.
    if (grade > 6)
        p.Shape({{12, 10}, {11, 2}, {16, 6}, {20, 1}, {24, 6}, {29, 2}, {28, 10}}, Rgb(0xFFD048))
            .Fill(12, 8, 16, 2, Rgb(0xE09830))
            .Ball(20, 7, 1.6f, 1.6f, Hex(grade == 8 ? 0xF05060 : 0x60B0F0));
    // The outline is made before scaling, so it is doubled with the rest. The 40 pixels become 80.
    return p.Outline().Scaled(2);
}

// size is the side before doubling. The functions use fixed coordinates, so a drawing made for 32
// doesn't fit an entry with 24.
const struct {
    const char* name;
    int size;
    void (*draw)(Picture&);
} drawn[] = {
    {"weather_0", 24, Calm},         {"weather_900100001", 24, Sunny}, {"weather_900100002", 24, Rain},
    {"weather_900100003", 24, Sand}, {"weather_900100004", 24, Hail},  {"weather_900100005", 24, Fog},
    {"Badge_1", 32, Ferry},          {"Badge_2", 32, SailBlades},      {"Badge_3", 32, Leaf},
    {"Badge_4", 32, StoneMark},      {"Badge_5", 32, LampMark},        {"Badge_6", 32, Barley},
    {"Badge_7", 32, BellMark},       {"Badge_8", 32, Frost},           {"Badge_9", 32, Book},
    {"Badge_10", 32, Ladle},         {"Badge_11", 32, Sole},           {"Badge_12", 32, Notice},
    {"Badge_13", 32, Sweat},         {"Badge_14", 32, Seasons},        {"Badge_15", 32, Coin},
    {"Badge_16", 32, YardLamp},      {"Badge_17", 32, Rope},           {"Badge_18", 32, FullShelf},
};

// The constructor only stores this function. The draws added here run later still, so what they
// use must be copied into them or be static.
Set set("Signs", [](Set& set) {
    const auto badge = [&](const std::string& name, uint32_t rgb, const Rows& sign) {
        // The inner lambda copies colour and rows because it outlives this call. Width 20 keeps
        // the plain name, and 16 gives "element_type_0@32"; after doubling they are 40 and 32
        // pixels wide.
        set.AddSizes("Signs", name, {20, 16}, [=](int width) { return Badge(Hex(rgb), sign, width); });
    };
    // The index links Elements and elementSigns, so both need the same order and at least 18
    // entries.
    for (int i = 0; i < 18; ++i) badge("element_type_" + std::to_string(i), Elements[i].rgb, elementSigns[i]);
    for (const auto& other : others) badge(other.name, other.rgb, other.sign);
    // The draws keep a reference to their entry, which works because the table is static and not a
    // local of this function.
    for (const auto& sign : drawn)
        set.Add(sign.name, [&] {
            Picture pic(sign.size);
            // The sign functions add no outline themselves; it is added once below, when the sign
            // is complete.
            sign.draw(pic);
            return pic.Outline().Scaled(2);
        });
    for (int grade = 1; grade <= 8; ++grade) set.Add("DW_" + std::to_string(grade), [=] { return Grade(grade); });

    std::string borders;  // of the backgrounds for words
    // A key is a picture and its border entry in one step, so that the text can't miss a picture.
    // Height 28 gives 48 x 56 pixels after doubling.
    auto key = [&](const std::string& name, uint32_t rgb, int height) {
        set.Add(name, [=] { return Key(Rgb(rgb), 24, height).Scaled(2); });
        borders += BorderLine(name, KeyBorder);
    };
    for (int i = 0; i < 18; ++i) key("skill_ele_type_" + std::to_string(i), Elements[i].rgb, 28);
    const uint32_t rarities[] = {0x68B85C, 0x4C9CE8, 0xA868D8, 0xF0A030, 0xE25040};
    // The names run from rare_01 to rare_05. The fixed zero fits single digits only, so a tenth
    // rarity would need another format.
    for (int i = 0; i < 5; ++i) key("rare_0" + std::to_string(i + 1), rarities[i], 22);
    // This comes after both loops, because AddText gets the text as it stands now: the borders of
    // 18 + 5 keys.
    set.AddText("Signs.txt", borders);
});

}  // namespace
