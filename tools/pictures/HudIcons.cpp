// Icons of the main screen's buttons: 36 frame pixels, with a paper-coloured rim that keeps them readable on any
// background.
#include "Interface.h"

namespace {

// These are Colour values for Ball, Box, Spike, Tube and Arc, while Fill, Line, Dot and Shape take
// Rgba values made with Rgb. Many icons share the palette, so a change here recolours them
// together. A shade used once is written where it is drawn.
const Colour Gold = Hex(0xF2BC3C), Wood = Hex(0xB07A50), DarkWood = Hex(0x80523E), Cream = Hex(0xFFF2D4),
             Snow = Hex(0xF4F6FF), Crimson = Hex(0xE0503E), Sky = Hex(0x6AA6EC), Leaf = Hex(0x62BE5C),
             Iron = Hex(0x9AAABA), Plum = Hex(0x9A6CC0), Pink = Hex(0xF08CB0), Straw = Hex(0xE4BE78),
             Teal = Hex(0x4CB0A8), Skin = Hex(0xFFD8B0), Orange = Hex(0xF0904A);
// Designated initialisers must follow the order of the fields in Look, so .line comes before
// .glow.
constexpr Look Glow{.glow = 0.2f}, Soft{.line = false}, SoftGlow{.line = false, .glow = 0.25f};

// Each measure is multiplied by size, but the knob is centred on y and rises 2 * size above it.
// The clapper ends 19.6 * size below: with y = 6 and size = 1.35 the bell covers rows 3.3 to 32.5.
void Bell(Picture& p, float x, float y, float size, Colour colour = Gold) {  // y: top of the bell
    // The clapper comes first so that the bell's lower band, drawn last, hides its upper part.
    p.Ball(x, y + 17 * size, 3 * size, 2.6f * size, DarkWood);
    p.Ball(x, y + 7 * size, 7 * size, 7 * size, colour)
        .Box(x - 7 * size, y + 7 * size, 14 * size, 6 * size, 1, colour, Soft);
    p.Box(x - 9 * size, y + 12 * size, 18 * size, 4 * size, 1.5f * size, colour).Ball(x, y, 2 * size, 2 * size, colour);
}
void Coin(Picture& p, float x, float y, float r) {
    p.Ball(x, y, r, r, Gold).Ball(x, y, r * 0.66f, r * 0.66f, Hex(0xFFD868), 0, SoftGlow);
    p.Tube({{x, y - r * 0.4f}, {x, y + r * 0.4f}}, r * 0.16f, r * 0.16f, Hex(0xB07A28), Soft);
}
// (x, y) is the centre of the round end, not of the whole drop. The tip reaches 1.7 * r above it
// and the bottom r below, so a drop with r = 6 at y = 11 spans 0.8 to 17.
void Drop(Picture& p, float x, float y, float r, Colour colour = Hex(0x74C8F4)) {
    p.Tube({{x, y - r * 1.5f}, {x, y}}, r * 0.2f, r, colour)
        .Ball(x - r * 0.3f, y - r * 0.1f, r * 0.3f, r * 0.4f, Snow, 0.4f, SoftGlow);
}
// The ribbon starts at row 11 and is 20 high, so it crosses both lid and box and must follow them.
// The knot goes last, over the inner ends of the two loops.
void Gift(Picture& p, Colour box, Colour bow) {
    p.Box(6, 15, 24, 16, 2, box).Box(4, 11, 28, 7, 2, box).Box(15, 11, 6, 20, 0.5f, bow, Soft);
    p.Ball(13, 8, 5, 3, bow, 0.5f).Ball(23, 8, 5, 3, bow, -0.5f).Ball(18, 10, 2.5f, 2.5f, bow);
}
// The tie covers the joint between the belly and the flared neck. Callers add their emblem
// afterwards, near (18, 23), below the tie.
void Sack(Picture& p, Colour cloth) {
    p.Ball(18, 22, 12, 10, cloth)
        .Spike({10, 5}, {18, 15}, {26, 5}, cloth)
        .Tube({{11, 12}, {18, 14}, {25, 12}}, 1.6f, 1.6f, Crimson);
}
// The middle step is drawn last because it overlaps both side steps. Its top is at row 17, which
// is where the prizes of the ranking icons have to end.
void Podium(Picture& p) { p.Box(3, 23, 11, 9, 1, Sky).Box(23, 25, 10, 7, 1, Leaf).Box(12, 17, 12, 15, 1, Orange); }
// The chimney precedes the roof, which hides its foot, and the roof in turn covers the top edge of
// the walls.
void House(Picture& p, Colour roof) {
    p.Box(23, 5, 4, 9, 1, DarkWood)
        .Box(7, 16, 22, 15, 1, Cream, Glow)
        .Spike({2, 19}, {18, 3}, {34, 19}, roof)
        .Box(15, 21, 7, 10, 1, Wood);
}
// The face is smaller than the hair and sits 1.5 pixels lower, so 3.5 pixels of hair stay visible
// on top. In a group, draw the people at the back first, since each one paints over those before.
void Person(Picture& p, float x, float y, Colour coat, Colour hair) {  // head and shoulders
    p.Ball(x, y + 12, 7.5f, 6, coat).Ball(x, y + 1, 6, 6, hair).Ball(x, y + 2.5f, 4.6f, 4, Skin, 0, SoftGlow);
    // Columns x - 3 and x + 2 are mirror images about x, because a column covers the pixel to the
    // right of its number.
    p.Fill(int(x) - 3, int(y) + 2, 1, 2, Ink).Fill(int(x) + 2, int(y) + 2, 1, 2, Ink);
}

void Creature(Picture& p) {
    p.Ears({13, 3}, {12, 17}, {3, 9}, Leaf).Ball(18, 18, 14, 12, Leaf).Ball(18, 22, 8, 5, Cream, 0, SoftGlow);
    // The glint sits in the left column of both eyes, not mirrored, as if lit from one side.
    for (int x : {11, 22}) p.Fill(x, 15, 3, 5, Ink).Dot(x, 16, White);
    p.Dots({{16, 23}, {17, 24}, {18, 24}, {19, 23}}, ::Mouth);
    Bell(p, 18, 27, 0.35f);
}
void Bag(Picture& p) {
    // Angles are in radians and grow clockwise on the screen, as y points down. So 3.14 to 6.28 is
    // the upper half of the ring, here the handle.
    p.Arc(18, 8, 5, 2.5f, 3.14f, 6.28f, DarkWood).Box(3, 18, 7, 12, 2.5f, Wood).Box(26, 18, 7, 12, 2.5f, Wood);
    p.Box(7, 7, 22, 26, 5, Hex(0xC88A50))
        .Box(7, 7, 22, 13, 5, Hex(0xE0A868))
        .Box(11, 22, 14, 8, 2, Wood)
        .Box(15, 16, 6, 6, 1.5f, Gold);
}
void Signpost(Picture& p) {
    p.Box(16, 3, 4, 30, 1, DarkWood).Box(5, 6, 20, 8, 1, Straw).Spike({25, 5}, {32, 10}, {25, 15}, Straw, Soft);
    p.Box(11, 17, 20, 8, 1, Wood)
        .Spike({11, 16}, {4, 21}, {11, 26}, Wood, Soft)
        .Fill(9, 9, 12, 1, Rgb(0x8A5A34))
        .Fill(15, 20, 12, 1, Rgb(0x6A4030));
}
void Spoons(Picture& p) {
    // The bowl is turned by 0.78, about 45 degrees, to line up with its handle. The second spoon
    // uses -0.78 and lies on top where the handles cross.
    p.Tube({{29, 29}, {12, 12}}, 2, 1.8f, Wood)
        .Ball(9, 9, 6.5f, 5, Wood, 0.78f)
        .Ball(9, 9, 4, 2.6f, DarkWood, 0.78f, Soft);
    p.Tube({{7, 29}, {24, 12}}, 2, 1.8f, Iron)
        .Ball(27, 9, 6.5f, 5, Iron, -0.78f)
        .Ball(27, 9, 4, 2.6f, Hex(0x6A7A8E), -0.78f, Soft);
}
void Ringing(Picture& p) {
    Bell(p, 18, 6, 1.35f);
    p.Line(3, 10, 5, 14, Paper).Line(32, 10, 30, 14, Paper);
}
void Rings(Picture& p) {
    // The circles cross at x = 18, at angles of about -0.9 and 0.9 seen from the crimson centre.
    // Redrawing the crimson from -1.1 to 0.2 puts it on top at the upper crossing only; the gold
    // stays on top at the lower one, so the rings look linked.
    p.Arc(13, 19, 8, 4, 0, 6.28f, Crimson).Arc(23, 19, 8, 4, 0, 6.28f, Gold).Arc(13, 19, 8, 4, -1.1f, 0.2f, Crimson);
}
void Banner(Picture& p) {
    p.Box(4, 4, 28, 4, 1.5f, Wood)
        .Box(8, 7, 20, 19, 0.5f, Teal)
        .Spike({8, 25}, {13, 32}, {18, 25}, Teal, Soft)
        .Spike({18, 25}, {23, 32}, {28, 25}, Teal, Soft);
    p.Ball(18, 16, 6, 6, Cream).Ball(18, 16, 2.5f, 4.5f, Leaf, 0.5f, Soft);
}
void Stall(Picture& p) {
    p.Box(6, 14, 3, 18, 1, DarkWood).Box(27, 14, 3, 18, 1, DarkWood).Box(5, 22, 26, 10, 1, Wood);
    // The fruit reaches down to 23.5. Drawing the counter again from row 23 covers the lower edge,
    // so the fruit seems to lie behind the board.
    p.Ball(12, 20, 3.5f, 3.5f, Crimson)
        .Ball(18, 20, 3.5f, 3.5f, Gold)
        .Ball(24, 20, 3.5f, 3.5f, Leaf)
        .Box(5, 23, 26, 9, 1, Wood);
    // Five stripes of 6 pixels fill columns 3 to 32. An odd number makes both ends crimson, and
    // the awning overlaps the tops of the posts by a pixel.
    for (int i = 0; i < 5; ++i) p.Box(3 + i * 6, 4, 6, 11, 2, i % 2 ? Cream : Crimson);
}
void Study(Picture& p) {
    p.Box(3, 9, 15, 20, 1, Sky)
        .Box(18, 9, 15, 20, 1, Sky)
        .Box(5, 7, 13, 19, 1, Cream, Glow)
        .Box(18, 7, 13, 19, 1, Cream, Glow);
    for (int y : {11, 14, 17}) p.Fill(7, y, 8, 1, Rgb(0xB8A084));
    p.Arc(23, 15, 5, 2, 0, 6.28f, DarkWood)
        .Ball(23, 15, 4, 4, Hex(0xA8E0F0), 0, SoftGlow)
        .Tube({{27, 19}, {32, 27}}, 1.6f, 2.2f, DarkWood);
}
void Scroll(Picture& p) {
    p.Box(7, 5, 22, 26, 1, Cream, Glow).Box(4, 3, 28, 6, 2.5f, Straw).Box(4, 27, 28, 6, 2.5f, Straw);
    // The last line of text is cut to 8 pixels and ends at x = 19, because the seal begins at 20.5
    // on the same rows.
    for (int y : {13, 17, 21}) p.Fill(11, y, y == 21 ? 8 : 14, 1, Rgb(0xA08468));
    p.Ball(24, 23, 3.5f, 3.5f, Crimson);
}
void Chat(Picture& p) {
    // The tail goes under the bubble, so that no seam shows where they join.
    p.Spike({9, 20}, {7, 33}, {18, 24}, Cream).Box(3, 5, 30, 21, 7, Cream, SoftGlow);
    for (int x : {10, 17, 24}) p.Fill(x, 14, 3, 3, Rgb(0x568EE0));
}
void Friends(Picture& p) {
    // The friend at the back is drawn first and stands 2 pixels higher.
    Person(p, 24, 11, Leaf, DarkWood);
    Person(p, 12, 13, Sky, Orange);
}
void Mail(Picture& p) {
    p.Box(3, 8, 30, 21, 2, Cream, Glow).Line(4, 27, 14, 18, Rgb(0xD0B490)).Line(31, 27, 21, 18, Rgb(0xD0B490));
    p.Spike({3, 9}, {18, 22}, {33, 9}, Hex(0xFFE2B0)).Ball(18, 19, 4.5f, 4.5f, Crimson);
}
void Ranks(Picture& p) {
    Podium(p);
    p.Shape({{18, 2}, {20, 7}, {25, 7}, {21, 10}, {23, 15}, {18, 12}, {13, 15}, {15, 10}, {11, 7}, {16, 7}}, Amber);
}
void Slate(Picture& p) {
    p.Box(3, 5, 30, 23, 1.5f, Wood).Fill(6, 8, 24, 17, Rgb(0x3E6A5C)).Fill(6, 8, 24, 1, Rgb(0x2E5048));
    p.Line(9, 13, 15, 13, Paper)
        .Line(12, 10, 12, 21, Paper)
        .Line(18, 12, 26, 12, Paper)
        .Line(18, 16, 24, 16, Paper)
        .Line(18, 20, 26, 20, Paper);
    p.Tube({{22, 30}, {30, 29}}, 1.6f, 1.6f, Snow);
}
void Horseshoe(Picture& p) {
    // The arc passes a full turn: 7.22 is 0.94 after one round, which leaves a gap from 0.94 to
    // 2.2, centred on straight down. The two tubes lengthen the ends on either side of the gap.
    p.Arc(18, 17, 10, 6, 2.2f, 7.22f, Iron)
        .Tube({{12, 25}, {10, 30}}, 3, 3, Iron, Soft)
        .Tube({{24, 25}, {26, 30}}, 3, 3, Iron, Soft);
    // The first element spells out std::pair so that the element type can be deduced; the braced
    // ones after it then convert to it.
    for (auto [x, y] : {std::pair(8, 20), {8, 13}, {13, 8}, {22, 8}, {27, 13}, {27, 20}})
        p.Fill(x, y, 2, 2, Rgb(0x44506A));
}
void Home(Picture& p) {
    House(p, Crimson);
    p.Ball(6, 29, 4, 4, Leaf).Ball(30, 29, 4, 4, Leaf);
}
void Mall(Picture& p) {
    // The handle and the goods come before the basket, which hides their lower parts.
    p.Arc(18, 17, 11, 2.5f, 3.14f, 6.28f, DarkWood);
    Coin(p, 11, 16, 5);
    Drop(p, 19, 15, 4.5f);
    Coin(p, 26, 16, 5);
    // The tip lies far below the picture, at y = 60, so the sides slope gently. Clearing rows 32
    // to 35 then cuts the basket off flat, about 21 pixels wide at the bottom. Anything meant for
    // those rows has to be drawn after the Clear.
    p.Spike({2, 18}, {18, 60}, {34, 18}, Straw).Fill(0, 32, 36, 4, Clear);
    // The lower band is shorter because the basket narrows: about 29 pixels wide at row 22 and 25
    // at row 27.
    for (int y : {22, 27}) p.Fill(y == 22 ? 5 : 7, y, y == 22 ? 26 : 22, 1, Rgb(0xA87C44));
}
void Map(Picture& p) {
    // The three panels share their corners at x = 13 and x = 23 and slope by turns up and down,
    // which gives the folds. Move a shared corner in both panels or a gap opens.
    p.Shape({{3, 8}, {13, 5}, {13, 28}, {3, 31}}, Rgb(0xF4E0B0))
        .Shape({{13, 5}, {23, 8}, {23, 31}, {13, 28}}, Rgb(0xE0C48C));
    p.Shape({{23, 8}, {33, 5}, {33, 28}, {23, 31}}, Rgb(0xF4E0B0))
        .Shape({{5, 20}, {9, 15}, {13, 18}, {13, 26}, {5, 28}}, Rgb(0x8CC870));
    p.Shape({{26, 9}, {33, 7}, {33, 16}, {27, 17}}, Rgb(0x78B8EC));
    for (auto [x, y] : {std::pair(8, 12), {11, 13}, {14, 16}, {17, 18}, {20, 19}}) p.Fill(x, y, 2, 1, Rgb(0xC05040));
    // The cross is drawn twice, one pixel apart, to double the thickness of its strokes.
    p.Line(23, 18, 27, 22, Red).Line(27, 18, 23, 22, Red).Line(24, 18, 28, 22, Red).Line(28, 18, 24, 22, Red);
}
void Calendar(Picture& p, bool isTicked) {
    p.Box(4, 6, 28, 26, 2, Cream, Glow)
        .Box(4, 6, 28, 8, 2, Crimson)
        .Box(10, 3, 3, 7, 1, Iron)
        .Box(23, 3, 3, 7, 1, Iron);
    // The flag is part of the loop condition, so an unticked calendar skips the loop entirely.
    // Otherwise three copies, each one pixel lower, make a tick 3 pixels thick.
    for (int i = 0; isTicked && i < 3; ++i) p.Line(11, 21 + i, 16, 26 + i, Green).Line(16, 26 + i, 25, 17 + i, Green);
}
void Lantern(Picture& p) {
    p.Tube({{18, 2}, {18, 6}}, 1, 1, DarkWood)
        .Box(13, 5, 10, 4, 1, Gold)
        .Ball(18, 17, 13, 10, Crimson, 0, Glow)
        .Ball(18, 17, 6, 10, Hex(0xF87850), 0, Glow);
    p.Box(13, 25, 10, 4, 1, Gold).Tube({{18, 29}, {18, 33}}, 1.6f, 1, Gold);
}
void Steamer(Picture& p) {
    // The buns end at 19.5 at the lowest and the basket starts at 17, so the basket must come
    // later to hold them.
    for (auto [x, y] : {std::pair(11, 14), {25, 14}, {18, 12}}) p.Ball(x, y, 6, 5.5f, Snow, 0, Glow);
    p.Box(3, 17, 30, 8, 2, Straw).Box(3, 24, 30, 8, 2, Wood).Fill(4, 20, 28, 1, Rgb(0xA87C44));
}
void Present(Picture& p) { Gift(p, Crimson, Gold); }
void FirstGift(Picture& p) {
    p.Ball(18, 28, 14, 4.5f, Leaf);
    Drop(p, 18, 19, 9.5f);
}
void Tent(Picture& p) {
    p.Spike({2, 32}, {18, 4}, {34, 32}, Plum)
        .Spike({12, 32}, {18, 14}, {24, 32}, Hex(0x40305C))
        .Line(18, 1, 18, 5, Rgb(0x805040));
    p.Pixels(26, 4, {" yy ", "yy  ", "yy  ", " yyy"}, {{'y', Amber}}).Ball(18, 27, 2.5f, 3, Gold, 0, Glow);
}
void VipGift(Picture& p) { Gift(p, Plum, Hex(0xFFE08A)); }
void Regular(Picture& p) {  // the VIP badge: a cup of tea on an enamel button
    p.Ball(18, 18, 15, 15, Gold).Ball(18, 18, 12, 12, Hex(0x4C7CD0), 0, Soft).Arc(26, 20, 3, 1.8f, -1.5f, 1.6f, Snow);
    // The cup is a full ball whose top is painted over with blue down to row 15; the tea then
    // covers the cut at row 16. The leaves lie within the blue patch, so they have to follow it.
    p.Ball(18, 20, 7.5f, 6.5f, Snow, 0, Glow).Fill(9, 9, 18, 7, Rgb(0x5C8CDC)).Box(10, 16, 16, 3, 1.5f, Hex(0xB87848));
    p.Ball(16, 11, 4, 2, Leaf, -0.5f).Ball(21, 12, 3, 1.6f, Leaf, 0.5f);
}
void Whale(Picture& p) {  // a floating bell
    p.Spike({10, 2}, {18, 11}, {17, 4}, Pink).Spike({26, 2}, {18, 11}, {19, 4}, Pink).Ball(18, 30, 3, 2.5f, Gold);
    p.Ball(18, 18, 12, 11, Pink).Box(6, 17, 24, 8, 1, Pink, Soft).Box(3, 23, 30, 6, 2.5f, Gold);
    p.Fill(12, 18, 2, 3, Ink).Fill(22, 18, 2, 3, Ink).Fill(16, 21, 4, 1, ::Mouth);
}
void Hourglass(Picture& p) {
    // The tips overlap, one reaching down to 21 and the other up to 15, which makes a neck instead
    // of a single point. The wooden caps are drawn last and hide the wide ends of glass and sand.
    p.Spike({8, 5}, {18, 21}, {28, 5}, Hex(0xBCE4F4), Glow).Spike({8, 31}, {18, 15}, {28, 31}, Hex(0xBCE4F4), Glow);
    p.Spike({12, 10}, {18, 19}, {24, 10}, Gold, Soft)
        .Spike({10, 30}, {18, 22}, {26, 30}, Gold, Soft)
        .Box(5, 2, 26, 5, 1.5f, Wood)
        .Box(5, 29, 26, 5, 1.5f, Wood);
}
void Wheel(Picture& p) {
    const Rgba colours[] = {Red, Paper, Blue, Amber, Green, Paper, Rgb(0xA884C8), Amber};
    p.Ball(18, 19, 14.5f, 14.5f, Wood);
    for (int y = 0; y < 36; ++y)
        for (int x = 0; x < 36; ++x) {
            // Offsets are taken from pixel centres: x + 0.5 - 18 is x - 17.5, which matches the
            // disc centred on (18, 19).
            float dx = x - 17.5f, dy = y - 18.5f;
            // The angle is shifted to start from 0 and divided by an eighth of a turn. Pixel (29,
            // 19) gives (0.043 + 3.1416) / 0.7854 = 4.05, so sector 4, green. The mask keeps the
            // index below 8 and relies on the table having eight entries. Wood stays visible from
            // radius 12 to 14.5.
            if (std::hypot(dx, dy) < 12) p.Dot(x, y, colours[int((std::atan2(dy, dx) + 3.1416f) / 0.7854f) & 7]);
        }
    p.Ball(18, 19, 3.5f, 3.5f, Gold).Spike({14, 2}, {18, 10}, {22, 2}, Crimson);
}
void Fan(Picture& p) {
    for (int i = 0; i <= 8; ++i) {
        // Ribs are 0.32 apart but 0.34 wide, so neighbours overlap and no gaps show. Nine of them
        // run from 3.27 to 6.17, evenly about 4.72, which is straight up.
        float a = 3.27f + i * 0.32f, b = a + 0.34f;
        p.Shape(
            {{18, 30}, {18 + 25 * std::cos(a), 30 + 25 * std::sin(a)}, {18 + 25 * std::cos(b), 30 + 25 * std::sin(b)}},
            i % 2 ? Rgb(0xF49AB8) : Rgb(0xFFD8E0));
    }
    p.Ball(18, 29, 6, 5, Wood).Ball(18, 29, 1.6f, 1.6f, Gold);
}
void Sparkle(Picture& p, int x, int y, int r) {
    // Each ray is a triangle from the centre to a tip r away. Since dx or dy is zero, swapping
    // them gives the direction across the ray, for a base of half r. The right and lower rays are
    // darker.
    for (auto [dx, dy] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}})
        p.Shape({{x + 0.5f + dx * r, y + 0.5f + dy * r},
                 {x + 0.5f + dy * r * 0.25f, y + 0.5f + dx * r * 0.25f},
                 {x + 0.5f - dy * r * 0.25f, y + 0.5f - dx * r * 0.25f}},
                dx + dy > 0 ? Amber : Rgb(0xFFE69A));
    // r / 5 is an integer division, so the white core has an odd width and stays centred: 5 pixels
    // for r = 13, 3 for r = 6 and 1 for r below 5.
    p.Fill(x - r / 5, y - r / 5, r / 5 * 2 + 1, r / 5 * 2 + 1, White);
}
void Sparkles(Picture& p) {
    Sparkle(p, 15, 19, 13);
    Sparkle(p, 28, 8, 6);
    Sparkle(p, 28, 28, 5);
}
void Clock(Picture& p) {
    p.Ball(9, 6, 5, 4, Gold, -0.6f)
        .Ball(27, 6, 5, 4, Gold, 0.6f)
        .Tube({{10, 28}, {7, 33}}, 2, 2, Wood)
        .Tube({{26, 28}, {29, 33}}, 2, 2, Wood);
    // The long hand points up and the short one right, so the clock shows three. They overlap at
    // the centre of the face.
    p.Ball(18, 19, 14, 13.5f, Crimson)
        .Ball(18, 19, 10.5f, 10.5f, Cream, 0, SoftGlow)
        .Fill(17, 11, 2, 9, Ink)
        .Fill(18, 19, 7, 2, Ink);
}
void DayBag(Picture& p) {
    Sack(p, Straw);
    p.Ball(18, 23, 4.5f, 4.5f, Orange, 0, Glow);
    // Eight dots, an eighth of a turn apart (0.785), circle the sun at radius 7, clear of its own
    // 4.5.
    for (int i = 0; i < 8; ++i)
        p.Dot(int(18 + 7 * std::cos(i * 0.785f)), int(23 + 7 * std::sin(i * 0.785f)), Rgb(0xD07830));
}
void Cart(Picture& p) {
    p.Tube({{2, 8}, {7, 9}, {11, 24}}, 1.4f, 1.4f, DarkWood);
    // The goods go in before the cart's body, which starts at row 14 and hides their lower halves.
    Drop(p, 16, 12, 5);
    Drop(p, 26, 13, 4, Pink);
    p.Box(8, 14, 25, 11, 2, Wood)
        .Fill(9, 18, 23, 1, Rgb(0x80523E))
        .Ball(13, 29, 3.8f, 3.8f, Iron)
        .Ball(27, 29, 3.8f, 3.8f, Iron);
}
void RankCoin(Picture& p) {
    Podium(p);
    // The coin ends at 10 + 7.5 = 17.5, so it rests on the middle step, whose top is at 17. Change
    // radius and height together, here and in the other two ranking icons.
    Coin(p, 18, 10, 7.5f);
}
void RankDrop(Picture& p) {
    Podium(p);
    Drop(p, 18, 11, 6);
}
void RankAll(Picture& p) {
    Podium(p);
    Coin(p, 12, 10, 6.5f);
    Drop(p, 23, 11, 5.5f);
}
void Mystery(Picture& p) {
    p.Box(5, 14, 26, 18, 2, Plum).Box(3, 8, 30, 8, 2, Hex(0xB488D8));
    // Each string is a row and each character a pixel, looked up in the table that follows. The
    // space has no entry.
    p.Pixels(14, 16,
             {" yyyyy ", "yyy yyy", "    yyy", "   yyy ", "  yyy  ", "  yyy  ", "       ", "  yyy  ", "  yyy  "},
             {{'y', Rgb(0xFFE08A)}});
}
void Target(Picture& p) {
    p.Tube({{10, 28}, {6, 34}}, 1.8f, 1.8f, Wood)
        .Tube({{26, 28}, {30, 34}}, 1.8f, 1.8f, Wood)
        .Ball(18, 18, 14, 14, Crimson);
    p.Ball(18, 18, 10.5f, 10.5f, Cream, 0, SoftGlow)
        .Ball(18, 18, 7, 7, Crimson, 0, Soft)
        .Ball(18, 18, 3.4f, 3.4f, Cream, 0, SoftGlow);
    p.Tube({{19, 17}, {31, 5}}, 1, 1, DarkWood).Spike({28, 2}, {27, 9}, {34, 8}, Sky);
}
void Stairs(Picture& p) {
    // Steps rise by 6, overlap by one pixel and all end at row 33. The foot of the flagpole sinks
    // one pixel into the top step.
    p.Box(3, 26, 9, 7, 1, Sky)
        .Box(11, 20, 9, 13, 1, Sky)
        .Box(19, 14, 14, 19, 1, Sky)
        .Box(26, 1, 2, 14, 0.5f, DarkWood)
        .Spike({26, 2}, {15, 6}, {26, 10}, Crimson);
}
void Chest(Picture& p) {
    p.Box(4, 17, 28, 15, 2, Wood).Box(4, 6, 28, 13, 5.5f, Hex(0xC88A50));
    // The straps run over lid and body alike, so they follow both, and the lock goes on last.
    for (int x : {7, 25}) p.Box(x, 6, 4, 26, 1, Gold);
    p.Box(14, 14, 8, 9, 2, Gold).Fill(17, 17, 2, 3, Ink);
}
void Ticket(Picture& p) {
    p.Shape({{4, 14}, {28, 5}, {33, 19}, {9, 29}}, Amber).Shape({{7, 16}, {20, 11}, {24, 21}, {11, 26}}, Rgb(0xFFE8A0));
    // One pixel right for three down follows the slant of the ticket's right edge.
    for (int i = 0; i < 6; ++i) p.Fill(23 + i, 8 + i * 3, 1, 2, Rgb(0xB87E34));
    p.Ball(15, 18, 4, 4, Crimson);
}
void Pie(Picture& p) {  // one piece is pulled out
    // The first pass draws the pie without the piece, the second only the piece, with its centre
    // moved 5 pixels right and 5 up.
    for (bool piece : {false, true})
        for (int y = 0; y < 36; ++y)
            for (int x = 0; x < 36; ++x) {
                float dx = x - (piece ? 20.5f : 15.5f), dy = y - (piece ? 14.5f : 19.5f), far = std::hypot(dx, dy);
                // The piece is a wedge in the upper right quarter. The two 0.2 slopes trim about
                // 11 degrees from each side, leaving roughly 11 to 79 degrees.
                bool inside = dx > 0 && dy < 0 && -dy > dx * 0.2f && dx > -dy * 0.2f;
                if (far > 13 || inside != piece) continue;
                // Lattice strips repeat every 6 pixels along both diagonals. Within radius 13 the
                // sums stay above -19, so adding 60 keeps them positive for %, and as a multiple
                // of 6 it doesn't shift the pattern.
                bool lattice = (int(dx + dy + 60) % 6 == 0 || int(dx - dy + 60) % 6 == 0);
                // The crust is the outer ring from 10 to 13, darker towards the lower right.
                const Rgba crust = Rgb(dx + dy > 6 ? 0xC07838 : 0xE8A858), top = Rgb(lattice ? 0xF4CC80 : 0xC84858);
                p.Dot(x, y, far > 10 ? crust : top);
            }
}
void Horn(Picture& p) {
    // The cone runs past the right edge to x = 40 and is cut at column 30. The mouth, 24 pixels
    // high, then covers the cut, which is about 22 high, so it must come after the Clear.
    p.Spike({4, 18}, {40, 2}, {40, 32}, Orange)
        .Fill(30, 0, 6, 36, Clear)
        .Ball(29, 17, 4, 12, Hex(0xFFC070))
        .Ball(29, 17, 2, 8, DarkWood, 0, Soft);
    p.Box(3, 13, 9, 9, 2.5f, Crimson).Tube({{13, 22}, {15, 30}}, 2.4f, 2.2f, Crimson);
}
void Lamp(Picture& p) {
    p.Ball(18, 11, 4, 8, Orange, 0, Glow)
        .Ball(18, 13, 2, 4.5f, Hex(0xFFF0A0), 0, SoftGlow)
        .Ball(17, 23, 12, 6.5f, Teal)
        .Tube({{26, 22}, {33, 17}}, 2.6f, 1.6f, Teal);
    p.Arc(6, 22, 4, 2.2f, 1.2f, 5.2f, Teal).Box(11, 28, 13, 4, 1.5f, Teal).Box(13, 17, 10, 3, 1, Gold);
}
void GiftBag(Picture& p) {
    Sack(p, Pink);
    p.Ball(18, 23, 4, 4, Cream, 0, Glow);
}
void Loupe(Picture& p) {
    p.Tube({{23, 23}, {31, 31}}, 2.6f, 3, DarkWood)
        .Arc(15, 15, 10.5f, 4, 0, 6.28f, Gold)
        .Ball(15, 15, 9, 9, Hex(0xB4E4F4), 0, SoftGlow);
    p.Fill(10, 14, 10, 2, Ink).Fill(14, 10, 2, 10, Ink);
}
void Smile(Picture& p) {
    p.Ball(18, 18, 15, 15, Hex(0xFFD050), 0, Glow).Fill(11, 12, 3, 6, Ink).Fill(22, 12, 3, 6, Ink);
    // The first row is 14 wide and starts at 11, so the mouth is centred on x = 18 like the face.
    p.Pixels(
        11, 20,
        {"m            m", "mm          mm", " mmwwwwwwwwmm ", "  mmmmmmmmmm  ", "   mmrrrrmm   ", "     mmmm     "},
        {{'m', ::Mouth}, {'w', White}, {'r', Red}});
}
void Handbook(Picture& p) {
    // The pages are as large as the cover but shifted 2 right and 1 down, so they show only along
    // those two edges.
    p.Box(6, 4, 25, 28, 2, Cream, Glow)
        .Box(4, 3, 25, 28, 2, Crimson)
        .Box(4, 3, 5, 28, 1.5f, Hex(0xA03838))
        .Ball(19, 19, 6, 5.5f, Gold);
    for (auto [x, y] : {std::pair(13, 13), {17, 10}, {21, 10}, {25, 13}}) p.Ball(x, y, 2, 2.4f, Gold);
}
void Gear(Picture& p) {
    // The teeth are eight balls at radius 12. The hub of 11.5 covers their inner halves, so they
    // stick out by 3.9.
    for (int i = 0; i < 8; ++i)
        p.Ball(18 + 12 * std::cos(i * 0.785f), 18 + 12 * std::sin(i * 0.785f), 3.4f, 3.4f, Iron, 0, Soft);
    p.Ball(18, 18, 11.5f, 11.5f, Iron, 0, Soft).Ball(18, 18, 5, 5, Hex(0x54607A));
}
void Team(Picture& p) {
    Person(p, 10, 8, Crimson, DarkWood);
    Person(p, 26, 8, Leaf, Straw);
    Person(p, 18, 14, Sky, Wood);
}
void Hand(Picture& p) {
    // The first finger reaches up to row 6 and the others stop at 14 and 15, as if folded, which
    // makes the hand point.
    p.Box(10, 16, 17, 13, 5, Skin)
        .Tube({{13, 18}, {13, 6}}, 2.8f, 2.6f, Skin)
        .Tube({{18, 17}, {18, 14}}, 2.5f, 2.5f, Skin)
        .Tube({{22, 18}, {22, 15}}, 2.4f, 2.4f, Skin);
    p.Tube({{9, 24}, {6, 19}}, 2.4f, 2.2f, Skin).Box(10, 27, 17, 6, 1.5f, Sky);
}
void Boots(Picture& p) {
    p.Box(5, 5, 10, 20, 2, Wood)
        .Ball(13, 27, 9, 5, Wood)
        .Box(5, 4, 10, 5, 1.5f, Cream, Glow)
        .Box(19, 8, 10, 20, 2, Wood)
        .Ball(26, 29, 8, 4, Wood)
        .Box(19, 7, 10, 5, 1.5f, Cream, Glow);
}
void Question(Picture& p) {
    p.Ball(18, 18, 15, 15, Sky)
        .Pixels(12, 9,
                {"  wwwwwwww  ", " wwwwwwwwww ", "wwww    wwww", "wwww    wwww", "        wwww", "      wwwww ",
                 "    wwwww   ", "    wwww    ", "    wwww    ", "            ", "    wwww    ", "    wwww    ",
                 "    wwww    "},
                {{'w', White}});
}
void FoldBag(Picture& p) {  // opens and closes the row of buttons
    // Tiles of 11 with a gap of 2 fill 6 to 30, an equal margin on both sides. The sum is 25 only
    // for the two tiles off the main diagonal, which become gold; (6, 6) is crimson and (19, 19)
    // blue.
    for (int x : {6, 19})
        for (int y : {6, 19}) p.Box(x, y, 11, 11, 3, x + y == 25 ? Gold : x == y && x == 6 ? Crimson : Sky);
}

void Pennants(Picture& p) {
    p.Spike({3, 9}, {7, 26}, {13, 12}, Crimson)
        .Spike({12, 12}, {18, 31}, {24, 12}, Gold)
        .Spike({23, 12}, {29, 26}, {33, 9}, Sky);
    // The rope is drawn last, so it hides the upper edges of the pennants.
    p.Tube({{2, 7}, {10, 11}, {18, 12}, {26, 11}, {34, 7}}, 1.6f, 1.6f, Wood);
}

void TitledPerson(Picture& p) {
    // The hair begins at row 12 and the plate ends at 13, so the plate is drawn second and
    // overlaps the head slightly.
    Person(p, 18, 17, Plum, Wood);
    p.Box(3, 2, 30, 11, 2, Gold).Fill(9, 6, 18, 1, Rgb(0xB07A28)).Fill(12, 8, 12, 1, Rgb(0xB07A28));
}
void StrawMan(Picture& p) {
    p.Tube({{18, 12}, {18, 33}}, 1.6f, 1.6f, DarkWood)
        .Tube({{4, 17}, {32, 17}}, 2, 2, Wood)
        .Ball(18, 21, 7, 7, Straw)
        .Box(11, 15, 14, 4, 1.5f, Crimson)
        .Ball(18, 9, 7.5f, 7, Straw, 0, Glow);
    p.Line(13, 7, 15, 9, Ink).Line(15, 7, 13, 9, Ink).Line(20, 7, 22, 9, Ink).Line(22, 7, 20, 9, Ink);
    // Each sleeve end gets two straws, the right-hand one of each pair shorter by a pixel at both
    // ends.
    for (int x : {3, 30}) p.Line(x, 13, x, 21, Rgb(0xC89A50)).Line(x + 2, 14, x + 2, 20, Rgb(0xC89A50));
}
void Teapot(Picture& p) {
    p.Arc(28, 20, 5, 2.2f, -1.6f, 1.6f, Teal)
        .Tube({{10, 24}, {5, 19}, {3, 12}}, 2.8f, 1.6f, Teal)
        .Ball(18, 21, 11, 10, Teal)
        .Box(11, 9, 14, 5, 2, Hex(0x62C8C0))
        .Ball(18, 8, 2.5f, 2.5f, Gold)
        .Ball(18, 22, 4.5f, 3.5f, Cream, 0, SoftGlow);
}
void Talker(Picture& p) {
    Person(p, 12, 15, Crimson, DarkWood);
    // The tail points at the speaker's head and is drawn before the bubble, which covers the
    // joint.
    p.Spike({21, 11}, {17, 20}, {26, 13}, Cream).Box(17, 3, 17, 12, 4, Cream, SoftGlow);
    p.Fill(24, 5, 3, 5, Rgb(0xE0503E)).Fill(24, 11, 3, 2, Rgb(0xE0503E));
}
void Spade(Picture& p) {
    p.Tube({{27, 7}, {15, 20}}, 1.8f, 1.8f, Wood)
        .Tube({{23, 3}, {31, 11}}, 1.8f, 1.8f, Wood)
        .Shape({{10, 14}, {21, 25}, {13, 32}, {4, 32}, {3, 22}}, Rgb(0x9AAABA))
        .Line(13, 20, 6, 28, Rgb(0xD0DCE8));
}
void HouseForSale(Picture& p) {
    House(p, Sky);
    Coin(p, 27, 26, 7);
}

// std::function lets the table hold plain functions as well as lambdas, which Calendar needs
// because it takes an extra flag. The name is only the part after "hud_", so "bag" is registered
// as "hud_bag".
struct Icon {
    const char* name;
    std::function<void(Picture&)> draw;
};
// clang-format off
const Icon icons[] = {
    {"creature", Creature}, {"bag", Bag}, {"adventure", Signpost}, {"battle", Spoons}, {"summon", Ringing},
    {"bond", Rings}, {"guild", Banner}, {"shop", Stall}, {"research", Study}, {"quest", Scroll}, {"chat", Chat},
    {"friends", Friends}, {"mail", Mail}, {"ranking", Ranks}, {"learn", Slate}, {"mount", Horseshoe}, {"home", Home},
    {"mall", Mall}, {"map", Map}, {"sign_in", [](Picture& p) { Calendar(p, true); }},
    {"seven_days", [](Picture& p) { Calendar(p, false); }}, {"events", Lantern}, {"welfare", Steamer},
    {"gift", Present}, {"first_gift", FirstGift}, {"mystic_shop", Tent}, {"regular_gift", VipGift},
    {"regular", Regular}, {"legend", Whale}, {"limited", Hourglass}, {"wheel", Wheel}, {"theme", Fan},
    {"sparkle", Sparkles}, {"online_gift", Clock}, {"daily_gift", DayBag}, {"dew_shop", Cart},
    {"rank_coin", RankCoin}, {"rank_dew", RankDrop}, {"rank_all", RankAll}, {"mystery", Mystery}, {"target", Target},
    {"stages", Stairs}, {"treasure", Chest}, {"pass", Ticket}, {"group_buy", Pie}, {"invite", Horn},
    {"lamp_shop", Lamp}, {"gift_bag", GiftBag}, {"zoom", Loupe}, {"smile", Smile}, {"handbook", Handbook},
    {"settings", Gear}, {"team", Team}, {"touch", Hand}, {"run", Boots}, {"help", Question}, {"fold", FoldBag},
    {"fair", Pennants}, {"title", TitledPerson}, {"practice", StrawMan}, {"teahouse", Teapot}, {"talk", Talker}, {"dig", Spade},
    {"house_sale", HouseForSale},
};
// clang-format on

}  // namespace

// Keep this below the table: variables in one file are initialised from top to bottom, so icons is
// complete before hud is constructed.
static Set hud("Hud", [](Set& set) {
    // The lambda inside refers to icon, an element of a static array, so the reference stays valid
    // after the loop has moved on.
    for (const Icon& icon : icons)
        set.AddTo("Common", std::string("hud_") + icon.name, [&] {
            // The size is repeated as a plain number in Wheel, Pie, Mall and Horn, so changing it
            // here means changing those too.
            Picture pic(36);
            icon.draw(pic);
            // Outline and rim are added at frame size and the scaling comes last, so they grow
            // along with the drawing. The draw functions therefore needn't add either one.
            return Rimmed(pic.Outline()).Scaled(2);
        });
});
