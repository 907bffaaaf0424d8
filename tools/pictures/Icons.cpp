// Small icons of windows: 20 frame pixels, most of them beside texts or on buttons.
#include "Interface.h"

namespace {

// Draws small pictures from balls, boxes, tubes, spikes and hand-set pixels, and registers them by
// name in several widths. A drawing routine uses the fixed coordinates of its own design square,
// whose side stands in the icons table, and adds its parts from back to front. At registration
// WidthsOf gives the widths for a name; a new Picture of the wanted width is then scaled to the
// design square, handed to the entry's routine and outlined. The routines share the colours and
// looks below and keep nothing between calls.
const Colour Gold = Hex(0xF2BC3C), Wood = Hex(0xB07A50), Snow = Hex(0xF4F6FF), Crimson = Hex(0xE0503E),
             Sky = Hex(0x6AA6EC), Leaf = Hex(0x62BE5C), Iron = Hex(0x9AAABA), Pink = Hex(0xF08CB0),
             Teal = Hex(0x4CB0A8), Orange = Hex(0xF0904A);
constexpr Look Soft{.line = false}, Glow{.glow = 0.2f}, SoftGlow{.line = false, .glow = 0.25f};
const Rgba Faint = Rgb(0xC8B498);

// Five points with shaded facets; `part` is the filled part, 0 to 1, from the left.
void Star(Picture& p, Rgba colour, float part = 1, int size = 16) {
    // Twelve is the smallest width that WidthsOf returns. There TinyStar replaces the facets,
    // which the loop's second condition skips, but the recolouring at the end still applies.
    if (p.Width() == 12) p.Draw(TinyStar(colour), 0, 0);
    // Size 16 gives a radius of 7 around (8, 8.5), size 32 a radius of 15 around (16, 16.5). It
    // must match the size in the icons table, or the star is off centre.
    float r = size / 2.f - 1, x = size / 2.f, y = x + 0.5f;
    for (int i = 0; i < 10 && p.Width() > 12; ++i) {
        // Corners are a tenth of a turn apart. Corner 0 points straight up, as y grows downwards,
        // odd corners lie at half the radius, and corner 10 falls on corner 0 again and closes the
        // star.
        auto corner = [&](int k) {
            float angle = k * 0.6283f - 1.5708f, far = k % 2 ? r * 0.5f : r;
            return Point{x + far * std::cos(angle), y + far * std::sin(angle)};
        };
        // The cosine varies the light around the star, and the lift for odd facets gives the arms
        // a ridge. The factor stays between about 0.82 and 1.24: facet 0 gets 1.08, facet 4 gets
        // 0.83.
        float facing = std::cos((i + 0.5f) * 0.6283f - 1.5708f + 2.2f) + (i % 2 ? 0.5f : -0.1f);
        p.Shape({{x, y}, corner(i), corner(i + 1)}, Shade(colour, 1 + 0.16f * facing));
    }
    // Has to run after the star is drawn, as it repaints covered pixels right of the cut. At width
    // 16 a part of 0.5 starts at column 8; a part of 1 starts past the last column and changes
    // nothing; 0 repaints the whole star.
    for (int row = 0; row < p.Height(); ++row)
        for (int column = int(part * p.Width()); column < p.Width(); ++column)
            if (p.At(column, row).a) p.Put(column, row, Faint, Mix(Faint, Ink, 0.75f));
}

void Arrow(Picture& p, Rgba colour, int turn) {  // turn: in quarters, clockwise from pointing right
    auto at = [&](float x, float y) {
        constexpr float s = 10;
        x -= s;
        y -= s;
        // The pair copies both old values before tie assigns them. The tip (17, 10) is (7, 0) from
        // the centre, becomes (0, 7) after one quarter and ends at (10, 17), pointing down.
        for (int i = 0; i < turn; ++i) std::tie(x, y) = std::pair(-y, x);
        return Point{x + s, y + s};
    };
    p.Shape({at(4, 2), at(9, 2), at(17, 10), at(9, 18), at(4, 18), at(11, 10)}, colour);
    // This facet is the upper half of an arrow pointing right. Three quarters bring it to the left
    // half, where it is darkened instead of lightened.
    p.Shape({at(5, 3), at(9, 3), at(16, 10), at(12, 10)}, Shade(colour, turn == 3 ? 0.85f : 1.2f));
}

void Letters(Picture& p, int x, int y, std::initializer_list<std::string_view> rows, Rgba colour) {
    p.Pixels(x, y, rows, {{'w', colour}});
}

// Closed, the bow spans x 5 to 15 with a leg on both sides. Open, it moves 3 to the right, so the
// left leg comes down at x 8 and the right end hangs free.
void Lock(Picture& p, bool open) {
    p.Arc(open ? 13 : 10, 8, 5, 2.6f, 3.14f, 6.28f, Iron)
        .Tube({{open ? 8.f : 5.f, 8}, {open ? 8.f : 5.f, 11}}, 1.3f, 1.3f, Iron, Soft);
    if (!open) p.Tube({{15, 8}, {15, 11}}, 1.3f, 1.3f, Iron, Soft);
    p.Box(2, 9, 16, 10, 2, Gold).Fill(9, 12, 2, 4, Ink);
}
void Check(Picture& p) {
    // Four copies, one unit lower each time, make the thickness; the topmost is the lighter one.
    // Both lines share the corner (8, 13 + i).
    for (int i = 0; i < 4; ++i)
        p.Line(3, 8 + i, 8, 13 + i, i ? Green : Shade(Green, 1.3f))
            .Line(8, 13 + i, 16, 4 + i, i ? Green : Shade(Green, 1.3f));
}
void Cross(Picture& p) {
    for (int i = 0; i < 4; ++i)
        p.Line(3 + i, 4, 13 + i, 15, i < 1 ? Shade(Red, 1.25f) : Red)
            .Line(13 + i, 4, 3 + i, 15, i < 1 ? Shade(Red, 1.25f) : Red);
}
void Plus(Picture& p, bool minus, Rgba colour) {
    if (!minus) p.Fill(8, 3, 5, 14, colour);
    p.Fill(3, 8, 15, 5, colour).Fill(3, 8, 15, 1, Shade(colour, 1.3f));
    // The light edge of the level bar would cut across the upright one, so the five units where
    // they cross are painted back in the plain colour.
    if (!minus) p.Fill(8, 3, 5, 1, Shade(colour, 1.3f)).Fill(8, 8, 5, 1, colour);
}
void Button(Picture& p, Colour colour) { p.Ball(10, 10, 9, 9, colour); }
void Back(Picture& p) {
    p.Arc(10, 12, 5, 3.4f, -1.6f, 1.4f, Gold)
        .Tube({{10, 7}, {7, 7}}, 1.7f, 1.7f, Gold, Soft)
        .Tube({{10, 17}, {6, 17}}, 1.7f, 1.7f, Gold, Soft)
        .Spike({8, 1}, {2, 7}, {8, 13}, Gold, Soft);
}
void Fold(Picture& p) {
    // Adding 0.f or 3.f makes x a float, because braces refuse to narrow an int variable.
    for (int x : {2, 9})
        p.Shape({{x + 0.f, 3}, {x + 3.f, 3}, {x + 9.f, 10}, {x + 3.f, 17}, {x + 0.f, 17}, {x + 6.f, 10}},
                x == 2 ? Paper : Amber);
}
void Refresh(Picture& p) {
    // The second arc is the first turned by half a circle, 3.14. The spikes below mirror each
    // other through (10, 10) too, such as (0.5, 15) and (19.5, 5), so a change to one half needs
    // its match in the other.
    p.Arc(10, 10, 6, 2.6f, 0.5f, 2.5f, Leaf).Arc(10, 10, 6, 2.6f, 3.64f, 5.64f, Leaf);
    p.Spike({0.5f, 15}, {2, 8}, {8, 11}, Leaf, Soft).Spike({19.5f, 5}, {18, 12}, {12, 9}, Leaf, Soft);
}
void Search(Picture& p) {
    p.Tube({{13, 13}, {17, 17}}, 1.6f, 2, Wood)
        .Arc(8, 8, 5.5f, 2.6f, 0, 6.28f, Gold)
        .Ball(8, 8, 4.4f, 4.4f, Hex(0xB4E4F4), 0, SoftGlow);
}
void Pencil(Picture& p) {
    p.Tube({{15, 5}, {6, 14}}, 2.4f, 2.4f, Gold)
        .Ball(15.5f, 4.5f, 2.6f, 2.6f, Pink)
        .Spike({3, 12}, {2, 18}, {8, 17}, Hex(0xF4D8B0), Soft)
        .Fill(2, 16, 2, 2, Ink);
}
void Bin(Picture& p) {
    p.Box(4, 7, 12, 12, 1.5f, Iron).Box(2, 4, 16, 4, 1.5f, Iron).Box(8, 2, 4, 3, 1, Iron);
    for (int x : {7, 10, 13}) p.Fill(x, 10, 1, 6, Rgb(0x5A6880));
}
void Eye(Picture& p) {
    p.Ball(10, 10, 9, 5.5f, Snow, 0, Glow).Ball(10, 10, 4, 4, Sky).Fill(9, 9, 2, 2, Ink).Dot(8, 8, White);
}
void Sort(Picture& p) {
    for (int i = 0; i < 3; ++i)
        p.Fill(3, 4 + i * 5, 14 - i * 4, 3, Blue).Fill(3, 4 + i * 5, 14 - i * 4, 1, Shade(Blue, 1.3f));
}
void Filter(Picture& p) { p.Spike({1, 3}, {10, 15}, {19, 3}, Sky).Box(8, 10, 4, 8, 1, Sky, Soft); }
void Info(Picture& p) {
    Button(p, Sky);
    p.Fill(9, 5, 3, 2, White).Fill(9, 9, 3, 6, White);
}
void Ask(Picture& p) {
    Button(p, Sky);
    Letters(p, 7, 4, {" wwww ", "ww  ww", "    ww", "   ww ", "  ww  ", "  ww  ", "      ", "  ww  ", "  ww  "}, White);
}
void Alert(Picture& p) {
    Button(p, Gold);
    Letters(p, 9, 4, {"www", "www", "www", "www", " w ", " w ", "   ", "www", "www"}, Rgb(0x9A3A34));
}
void Danger(Picture& p) {
    p.Shape({{10, 0}, {20, 18}, {0, 18}}, Rgb(0xE0503E)).Fill(9, 6, 2, 6, White).Fill(9, 14, 2, 2, White);
}
// Centred at 7 because its table entry has a design size of 14, not 20.
void RedDot(Picture& p) { p.Ball(7, 7, 5.4f, 5.4f, Hex(0xF04838), 0, Glow).Fill(5, 4, 2, 2, White); }
// The ring moves to make room for the sign: down and left for the arrow, up for the cross. Both
// signs start on the ring, so they have to move with it.
void Sex(Picture& p, bool male) {
    Colour c = male ? Sky : Pink;
    p.Arc(male ? 8 : 10, male ? 12 : 7.5f, 4.4f, 2.8f, 0, 6.28f, c);
    if (male) p.Tube({{11, 9}, {15, 5}}, 1.3f, 1.3f, c, Soft).Spike({11, 2}, {18, 2}, {18, 9}, c, Soft);
    else p.Tube({{10, 12}, {10, 18}}, 1.4f, 1.4f, c, Soft).Tube({{7, 15}, {13, 15}}, 1.4f, 1.4f, c, Soft);
}
void Coin(Picture& p) {  // with an ear of barley
    p.Ball(10, 10, 8.5f, 8.5f, Hex(0xFFCC50), 0, Glow).Ball(10, 10, 6.6f, 6.6f, Hex(0xFFE07C), 0, SoftGlow);
    p.Pixels(7, 6, {"  o  ", "o o o", " ooo ", "o o o", " ooo ", "  o  ", "  o  "}, {{'o', Rgb(0xD8832C)}});
}
void Dew(Picture& p) {
    p.Tube({{10, 2}, {10, 12}}, 0.8f, 6.6f, Hex(0x74C8F4)).Ball(7.6f, 11.5f, 1.6f, 2.4f, Snow, 0.4f, SoftGlow);
}
void Heart(Picture& p) {
    // Two balls and a spike overlap to make one shape. The later two use Soft, so they ask for no
    // line where they join.
    p.Ball(6.4f, 7, 4.6f, 4.6f, Crimson, 0, Glow)
        .Ball(13.6f, 7, 4.6f, 4.6f, Crimson, 0, Soft)
        .Spike({2, 9}, {10, 18}, {18, 9}, Crimson, Soft)
        .Fill(4, 5, 2, 2, White);
}
void Fist(Picture& p) {
    p.Box(3, 5, 14, 10, 3.5f, Hex(0xF4B890))
        .Fill(7, 5, 1, 5, Rgb(0xB07058))
        .Fill(10, 5, 1, 5, Rgb(0xB07058))
        .Fill(13, 5, 1, 5, Rgb(0xB07058))
        .Tube({{4, 11}, {11, 11}}, 1.7f, 1.6f, Hex(0xF4B890))
        .Box(5, 14, 10, 4, 1, Crimson);
}
void Shield(Picture& p, Colour c) {
    p.Box(3, 2, 14, 9, 2, c).Spike({3, 10}, {10, 19}, {17, 10}, c, Soft).Ball(10, 9, 3.6f, 3.6f, Snow, 0, Glow);
}
void Spark(Picture& p) {
    p.Shape({{10, 1}, {12.5f, 7.5f}, {19, 10}, {12.5f, 12.5f}, {10, 19}, {7.5f, 12.5f}, {1, 10}, {7.5f, 7.5f}},
            Rgb(0xB888F0))
        .Shape({{10, 5}, {12, 10}, {10, 15}, {8, 10}}, Rgb(0xE8D0FF))
        .Fill(9, 9, 2, 2, White);
}
void Boot(Picture& p) {  // with a small wing
    p.Box(9, 2, 7, 13, 1.5f, Wood).Ball(11, 16, 7, 3, Wood).Box(9, 2, 7, 4, 1, Gold);
    p.Tube({{12, 11}, {5, 8}}, 1.8f, 1, Snow, Glow).Tube({{12, 8}, {4, 4}}, 1.8f, 1, Snow, Glow);
}
void Medal(Picture& p, int rank) {  // 22 high: a ribbon and a disc
    // Rank must be 1, 2 or 3: digits below has just those three patterns and is indexed with rank
    // - 1.
    Colour metal = rank == 1 ? Gold : rank == 2 ? Hex(0xC0CCDC) : Hex(0xD08850);
    p.Spike({3, 1}, {10, 16}, {9, 1}, Crimson).Spike({17, 1}, {10, 16}, {11, 1}, Sky).Ball(10, 14, 8, 8, metal);
    p.Ball(10, 14, 5.6f, 5.6f, metal, 0, SoftGlow);
    const std::initializer_list<std::string_view> digits[] = {{" ww ", "www ", " ww ", " ww ", " ww ", "wwww"},
                                                              {"www ", "  ww", "  ww", " ww ", "ww  ", "wwww"},
                                                              {"www ", "  ww", " ww ", "  ww", "  ww", "www "}};
    Letters(p, 8, 11, digits[rank - 1], Rgb(0x5A3A3C));
}
void Crown(Picture& p) {
    p.Spike({2, 15}, {3, 4}, {9, 15}, Gold)
        .Spike({11, 15}, {17, 4}, {18, 15}, Gold, Soft)
        .Spike({4, 15}, {10, 2}, {16, 15}, Gold, Soft)
        .Box(2, 13, 16, 5, 1, Gold);
    p.Fill(9, 14, 2, 2, Red).Fill(5, 14, 2, 2, Blue).Fill(13, 14, 2, 2, Blue);
}
void Clock(Picture& p) {
    p.Ball(10, 10, 9, 9, Wood).Ball(10, 10, 6.8f, 6.8f, Snow, 0, SoftGlow).Fill(9, 5, 2, 6, Ink).Fill(10, 9, 4, 2, Ink);
}
void Sound(Picture& p, bool on) {
    p.Box(2, 7, 5, 6, 1, Iron).Spike({3, 10}, {13, 1}, {13, 19}, Iron, Soft);
    if (on) p.Arc(11, 10, 4, 1.6f, -0.9f, 0.9f, Gold).Arc(11, 10, 7.4f, 1.6f, -0.8f, 0.8f, Gold);
    else
        for (int i = 0; i < 2; ++i) p.Line(14 + i, 7, 18 + i, 12, Red).Line(18 + i, 7, 14 + i, 12, Red);
}
void Sun(Picture& p) {
    for (int i = 0; i < 8; ++i)
        p.Tube({{10, 10}, {10 + 7.6f * std::cos(i * 0.785f), 10 + 7.6f * std::sin(i * 0.785f)}}, 2, 0.9f, Orange, Soft);
    p.Ball(10, 10, 5, 5, Hex(0xFFD050), 0, Glow);
}
void Moon(Picture& p) {
    // The crescent is what lies within 8 of (9.5, 9.5) but farther than 6.6 from (13, 7). (4, 10)
    // passes, at 5.5 and 9.5, and is light because 4 + 10 is below 16; (12, 8) is 1.4 from the
    // second centre and stays empty.
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 20; ++x)
            if (std::hypot(x - 9.5f, y - 9.5f) < 8 && std::hypot(x - 13.f, y - 7.f) > 6.6f)
                p.Dot(x, y, x + y < 16 ? Rgb(0xFFEBA8) : Rgb(0xE8C070));
}
void BellMark(Picture& p, bool full) {  // a place in the team
    Colour c = full ? Gold : Hex(0xB8A890);
    // The clapper goes first, so that the rim over y 12 to 16 hides its upper half.
    p.Ball(10, 16, 2.4f, 2, full ? Crimson : c)
        .Ball(10, 8, 5.5f, 5.5f, c)
        .Box(4.5f, 8, 11, 6, 0.5f, c, Soft)
        .Box(2, 12, 16, 4, 1.5f, c)
        .Ball(10, 2.6f, 1.6f, 1.6f, c);
}
void Speed(Picture& p, int arrows) {
    for (int i = 0; i < arrows; ++i) {
        // Centres the arrowheads, which are 7 wide and 6 apart. One starts at x 7, two at 4 and
        // 10, three at 1, 7 and 13; three end at 20 and have a design size of 22 in the table.
        float x = 10 + (i - arrows / 2.f) * 6;
        p.Shape({{x, 3}, {x + 7, 10}, {x, 17}}, Amber).Shape({{x, 3}, {x + 7, 10}, {x, 10}}, Rgb(0xFFE69A));
    }
}
void Auto(Picture& p) {
    p.Arc(10, 10, 6.6f, 3, -0.9f, 4.2f, Sky)
        .Spike({9, 1}, {17, 2}, {12, 9}, Sky, Soft)
        .Shape({{8, 7}, {13, 10}, {8, 13}}, Paper);
}
void Swap(Picture& p) {
    p.Box(3, 5, 10, 3, 1, Leaf)
        .Spike({12, 2}, {19, 6.5f}, {12, 11}, Leaf, Soft)
        .Box(7, 12, 10, 3, 1, Orange)
        .Spike({8, 9}, {1, 13.5f}, {8, 18}, Orange, Soft);
}
void Flag(Picture& p) { p.Box(4, 2, 2, 17, 0.5f, Wood).Box(6, 3, 11, 8, 1, Crimson, Glow).Fill(9, 6, 4, 2, Paper); }
void Pin(Picture& p) {
    p.Ball(10, 8, 7, 7, Crimson).Spike({4, 11}, {10, 20}, {16, 11}, Crimson, Soft).Ball(10, 8, 3, 3, Snow, 0, Glow);
}
void Person(Picture& p) {
    p.Ball(10, 18, 8, 6, Sky)
        .Ball(10, 8, 6, 6, Wood)
        .Ball(10, 9.5f, 4.8f, 4, Hex(0xFFD8B0), 0, SoftGlow)
        .Fill(7, 9, 1, 2, Ink)
        .Fill(12, 9, 1, 2, Ink);
}
void Send(Picture& p) {
    p.Shape({{1, 9}, {19, 2}, {13, 18}, {9, 12}}, Rgb(0xE8F4FF)).Shape({{19, 2}, {9, 12}, {10, 18}}, Rgb(0x90B8E8));
}
void Book(Picture& p) {
    p.Box(3, 2, 14, 16, 1.5f, Teal).Box(3, 2, 3, 16, 1, Hex(0x2C8078)).Fill(8, 6, 7, 2, Paper).Fill(8, 10, 5, 1, Paper);
}

struct Icon {
    const char* name;
    // Side of the design square, and also the first width that WidthsOf returns.
    int size;
    std::function<void(Picture&)> draw;
};
// clang-format off
const Icon icons[] = {
    {"lock", 20, [](Picture& p) { Lock(p, false); }}, {"unlock", 20, [](Picture& p) { Lock(p, true); }},
    {"star", 16, [](Picture& p) { Star(p, Amber); }}, {"star_half", 16, [](Picture& p) { Star(p, Amber, 0.5f); }},
    {"star_empty", 16, [](Picture& p) { Star(p, Amber, 0); }},
    {"star_red", 16, [](Picture& p) { Star(p, Rgb(0xF07058)); }},
    {"star_big", 32, [](Picture& p) { Star(p, Amber, 1, 32); }},
    {"star_big_empty", 32, [](Picture& p) { Star(p, Amber, 0, 32); }},
    {"star_bg_1", 32, [](Picture& p) { Star(p, Amber, 1, 32); }}, {"star_bg_2", 32, [](Picture& p) { Star(p, Qualities[1], 1, 32); }},
    {"star_bg_3", 32, [](Picture& p) { Star(p, Qualities[2], 1, 32); }},
    {"star_bg_4", 32, [](Picture& p) { Star(p, Qualities[3], 1, 32); }},
    {"star_bg_5", 32, [](Picture& p) { Star(p, Qualities[4], 1, 32); }},
    {"star_bg_6", 32, [](Picture& p) { Star(p, Qualities[5], 1, 32); }}, {"check", 20, Check}, {"cross", 20, Cross},
    {"plus", 20, [](Picture& p) { Plus(p, false, Green); }}, {"minus", 20, [](Picture& p) { Plus(p, true, Red); }},
    {"more", 20, [](Picture& p) { Plus(p, false, White); }}, {"less", 20, [](Picture& p) { Plus(p, true, White); }},
    {"question", 20, Ask}, {"info", 20, Info}, {"alert", 20, Alert}, {"danger", 20, Danger},
    {"red_dot", 14, RedDot},
    {"arrow_right", 20, [](Picture& p) { Arrow(p, Amber, 0); }},
    {"arrow_down", 20, [](Picture& p) { Arrow(p, Red, 1); }},
    {"arrow_left", 20, [](Picture& p) { Arrow(p, Amber, 2); }},
    {"arrow_up", 20, [](Picture& p) { Arrow(p, Green, 3); }}, {"back", 20, Back}, {"fold", 20, Fold},
    {"refresh", 20, Refresh}, {"search", 20, Search}, {"edit", 20, Pencil}, {"bin", 20, Bin}, {"eye", 20, Eye},
    {"sort", 20, Sort}, {"filter", 20, Filter}, {"male", 20, [](Picture& p) { Sex(p, true); }},
    {"female", 20, [](Picture& p) { Sex(p, false); }}, {"coin", 20, Coin}, {"dew", 20, Dew}, {"health", 20, Heart},
    {"strength", 20, Fist}, {"guard", 20, [](Picture& p) { Shield(p, Sky); }}, {"spirit", 20, Spark},
    {"spirit_guard", 20, [](Picture& p) { Shield(p, Hex(0xB888F0)); }}, {"speed", 20, Boot},
    {"medal_1", 24, [](Picture& p) { Medal(p, 1); }}, {"medal_2", 24, [](Picture& p) { Medal(p, 2); }},
    {"medal_3", 24, [](Picture& p) { Medal(p, 3); }}, {"crown", 20, Crown}, {"clock", 20, Clock},
    {"sound_on", 20, [](Picture& p) { Sound(p, true); }}, {"sound_off", 20, [](Picture& p) { Sound(p, false); }},
    {"sun", 20, Sun}, {"moon", 20, Moon}, {"bell", 20, [](Picture& p) { BellMark(p, true); }},
    {"bell_empty", 20, [](Picture& p) { BellMark(p, false); }}, {"speed_1", 20, [](Picture& p) { Speed(p, 1); }},
    {"speed_2", 20, [](Picture& p) { Speed(p, 2); }}, {"speed_3", 22, [](Picture& p) { Speed(p, 3); }},
    {"auto", 20, Auto}, {"swap", 20, Swap}, {"flag", 20, Flag}, {"pin", 20, Pin}, {"person", 20, Person},
    {"send", 20, Send}, {"book", 20, Book},
};
// clang-format on

}  // namespace

// Compares names by their text and gives the design size first, then the standard widths from
// large to small. An unknown name gives an empty list.
std::vector<int> WidthsOf(std::string_view name) {
    for (const Icon& icon : icons)
        if (icon.name == name) {
            // Braces make a list holding this one value; round brackets would make icon.size
            // zeros.
            std::vector<int> widths{icon.size};
            // Skips the design size so that it isn't listed twice: 24 gives 24, 28, 22, 18, 16,
            // 14, 12. The common size 20 isn't among the standard widths, so all seven follow it.
            std::ranges::copy_if(std::array{28, 24, 22, 18, 16, 14, 12}, std::back_inserter(widths),
                                 [&](int width) { return width != icon.size; });
            return widths;
        }
    return {};
}

// Has to stand below the icons table: objects in one file are initialised in order, and the
// function passed here reads that table.
static Set small("Icons", [](Set& set) {
    for (const Icon& icon : icons)
        set.AddSizes("Common", icon.name, WidthsOf(icon.name), [&](int width) {
            Picture pic(width);
            // The factor is width over design size: 12 / 16 gives 0.75, but 28 / 20 gives 1.4, so
            // icons are enlarged too.
            icon.draw(pic.Shrink(float(width) / float(icon.size)));
            return pic.Outline();
        });
});
