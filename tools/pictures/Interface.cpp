// The parts that windows are built from: frames, buttons, bars and slots. Common.txt has the border of each picture
// that can be stretched: name left right top bottom, in screen units.
#include "Interface.h"

// Builds the stretchable frames and the fixed pieces of the interface as small pictures and
// registers them at double size. Most frames are stacks of plates with stepped corners, drawn from
// the outside in, so that an earlier plate stays visible as a rim around the next. In the function
// at the end, plain registers a picture, while sliced also notes its border, and the notes go out
// as Common.txt after the last piece. A border has to cover the corners and edge details of its
// picture, so a change to a drawing can call for a change to its border.
Rgba Outlined(Rgba colour) { return Mix(Shade(colour, 0.4f), Ink, 0.55f); }

Picture& Plate(Picture& pic, int x, int y, int width, int height, int cut, Rgba colour) {
    // A plate is cut + 1 overlapping rectangles, from the widest to the tallest, which leaves
    // steps at the corners. A cut of 2 on 20 by 20 fills 20 by 16 at (0, 2), 18 by 18 at (1, 1)
    // and 16 by 20 at (2, 0). A cut of 0 is a plain rectangle, and a negative one draws nothing.
    for (int step = 0; step <= cut; ++step)
        pic.Fill(x + step, y + cut - step, width - 2 * step, height - 2 * (cut - step), colour);
    return pic;
}

Picture Rimmed(const Picture& pic, Rgba colour) {
    Picture rimmed(pic.Width() + 2, pic.Height() + 2);
    // Goes one pixel past the picture on each side, and the neighbour test one further, so At must
    // accept coordinates from -2 on and report no alpha there. Diagonal neighbours don't count, so
    // outer corners stay open. Pixels inside are marked too, but the picture is drawn over them at
    // the end.
    for (int y = -1; y <= pic.Height(); ++y)
        for (int x = -1; x <= pic.Width(); ++x)
            for (auto [across, down] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}})
                if (pic.At(x + across, y + down).a) rimmed.Dot(x + 1, y + 1, colour);
    return rimmed.Draw(pic, 1, 1);
}

namespace {

const Rgba Walnut = Rgb(0x7A4E42), Mint = Rgb(0x5CB8B0), Night = Rgb(0x3A3050), Violet = Rgb(0xA884C8);

// ---- Panels ----

// A wooden frame around paper, with darker wood at the corners.
Picture Window() {
    constexpr int Size = 40;
    Picture pic(Size);
    Plate(pic, 0, 0, Size, Size, 3, Ink);
    // The dark plate is 38 wide, the light one 37, and the plain one starts at 2. This leaves a
    // light pixel along the top and left and a dark one along the right and bottom.
    Plate(pic, 1, 1, Size - 2, Size - 2, 2, Shade(Edge, 0.74f));
    Plate(pic, 1, 1, Size - 3, Size - 3, 2, Shade(Edge, 1.3f));
    Plate(pic, 2, 2, Size - 4, Size - 4, 2, Edge);
    Plate(pic, 4, 4, Size - 8, Size - 8, 2, Walnut);
    Plate(pic, 5, 5, Size - 10, Size - 10, 1, Paper);
    pic.Fill(6, 5, Size - 12, 1, Rgb(0xE4CCA6)).Fill(6, Size - 6, Size - 12, 1, White);
    Picture cap(9);
    Plate(cap, 0, 0, 9, 9, 3, Ink);
    Plate(cap, 1, 1, 7, 7, 2, Rgb(0x9C6450));
    cap.Fill(3, 1, 3, 1, Rgb(0xD09A74)).Fill(1, 3, 1, 3, Rgb(0xD09A74));
    cap.Fill(3, 3, 3, 3, Rgb(0xB87E34)).Fill(3, 3, 2, 2, Rgb(0xFFDC84)).Dot(3, 3, White);
    // The cap isn't flipped, so its light stays at the upper left in all four corners.
    for (int x : {0, Size - 9})
        for (int y : {0, Size - 9}) pic.Draw(cap, x, y);
    return pic;
}

// ink line, edge in three tones, filling with a light top and a shaded foot
Picture Framed(Rgba fill, Rgba edge, int size = 24) {
    Picture pic(size);
    Plate(pic, 0, 0, size, size, 2, Outlined(edge));
    Plate(pic, 1, 1, size - 2, size - 2, 1, edge);
    Plate(pic, 2, 2, size - 4, size - 4, 1, Shade(edge, 0.76f));
    Plate(pic, 3, 3, size - 6, size - 6, 1, fill);
    pic.Fill(3, 1, size - 6, 1, Shade(edge, 1.3f));
    // The filling ends at row size - 4, so the shaded foot is its last two rows, 19 and 20 at size
    // 24. They lie within the border of 6 and keep their height when the frame is stretched.
    pic.Fill(4, 3, size - 8, 1, Mix(fill, White, 0.7f)).Fill(4, size - 5, size - 8, 2, Shade(fill, 0.93f));
    return pic;
}

Picture Flat(Rgba fill, Rgba edge, int cut = 2, int size = 20) {  // a flat plate with an outline
    Picture pic(size);
    Plate(pic, 0, 0, size, size, cut, edge);
    // A cut one smaller keeps the outline even at the steps. So cut must be at least 1: with 0 the
    // inner plate would get -1 and not be drawn.
    return Plate(pic, 1, 1, size - 2, size - 2, cut - 1, fill);
}

Picture Sunk(Rgba fill, int cut = 2, int size = 20) {  // recessed into the paper: dark at the top, light at the bottom
    Picture pic(size);
    // Sits one row lower than the outline, which leaves a light row at the bottom. At size 10 the
    // white shows in row 9, the outline ends at 8 and the filling covers 1 to 7.
    Plate(pic, 0, 1, size, size - 1, cut, White);
    Plate(pic, 0, 0, size, size - 1, cut, Outlined(fill));
    Plate(pic, 1, 1, size - 2, size - 3, cut - 1, fill);
    pic.Fill(cut, 1, size - 2 * cut, 2, Shade(fill, 0.82f));
    return pic;
}

Picture Bubble() {
    Picture pic(24);
    Plate(pic, 0, 0, 24, 24, 4, Ink);
    Plate(pic, 1, 1, 22, 22, 3, Rgb(0xD8C4A8));
    Plate(pic, 1, 1, 22, 21, 3, Paper);
    return pic.Fill(5, 1, 14, 1, White);
}

Picture BubbleTail() {  // drawn over the lower edge of the bubble
    // The top row has ink just at its sides, so the paper between them covers the bubble's edge
    // line and the two run together.
    return Picture(12, 9).Pixels(0, 0,
                                 {"ipppppppppi ", "ippppppppdi ", " ipppppppdi ", " ippppppdi  ", "  ipppppdi  ",
                                  "  ippppdi   ", "   ippddi   ", "   ipdii    ", "    ii      "},
                                 {{'i', Ink}, {'p', Paper}, {'d', Rgb(0xD8C4A8)}});
}

// A band with folded ends. Only its middle is stretched.
Picture Ribbon(Rgba rgb, int height, int tail) {
    constexpr int Width = 60;
    Picture pic(Width, height + 6);
    Rgba line = Outlined(rgb), dark = Shade(rgb, 0.62f), back = Shade(rgb, 0.78f);
    Picture end(tail + 6, height);
    for (int y = 0; y < height; ++y) {
        // Cuts a notch into the outer end, deepest in the middle. The division is in whole
        // numbers: at height 28, row 0 gives 6 - 168 / 28 = 0, row 7 gives 6 - 84 / 28 = 3 and row
        // 14 the full 6.
        int notch = std::max(0, 6 - std::abs(y - height / 2) * 12 / height);
        end.Fill(notch, y, tail + 6 - notch, 1, y == 0 || y == height - 1 ? line : y < 3 ? Shade(back, 1.12f) : back);
        end.Fill(notch, y, 2, 1, line);
    }
    // The ends hang 6 lower than the band and reach 6 under it, so they must be drawn before it.
    pic.Draw(end, 0, 6).Draw(end.Flipped(), Width - tail - 6, 6);
    // Triangles that narrow from 6 to 1 on the way down. Adding y on the left keeps the side at
    // tail + 6 upright; on the right the upright side is at Width - tail - 6. With a tail of 12
    // these are x 18 and 42.
    for (int x : {tail, Width - tail - 6})  // the fold behind the band
        for (int y = 0; y < 6; ++y) pic.Fill(x == tail ? x + y : x, height + y - 1, 6 - y, 1, y < 5 ? line : line);
    Plate(pic, tail, 0, Width - 2 * tail, height, 1, line);
    Plate(pic, tail + 1, 1, Width - 2 * tail - 2, height - 2, 0, dark);
    // Three rows shorter than the dark plate, which stays visible as a foot: at height 28 the
    // colour fills rows 1 to 23 and the foot 24 to 26.
    Plate(pic, tail + 1, 1, Width - 2 * tail - 2, height - 5, 0, rgb);
    pic.Fill(tail + 1, 1, Width - 2 * tail - 2, height / 2 - 2, Shade(rgb, 1.1f));
    pic.Fill(tail + 1, 1, Width - 2 * tail - 2, 1, Shade(rgb, 1.4f));
    return pic.Fill(tail + 1, height - 5, Width - 2 * tail - 2, 1, Shade(rgb, 0.8f));
}

// ---- Buttons ----

Picture Close() {
    Picture pic = Key(Red, 30, 30);
    for (int shadow : {1, 0})
        for (int i = 0; i < 10; ++i)
            for (int x : {10 + i, 19 - i}) pic.Fill(x - 1, 8 + i + shadow, 3, 1, shadow ? Rgb(0xA03C48) : White);
    return pic;
}

Picture Tab(bool on) {  // the chosen tab merges with the paper below it
    const Rgba fill = on ? Paper : Rgb(0xDCBC8C);
    Picture pic(28, 27);
    Plate(pic, 0, 0, 28, 27, 3, Outlined(Edge));
    Plate(pic, 1, 1, 26, 26, 2, on ? Amber : Edge);
    Plate(pic, 2, on ? 3 : 2, 24, 25, 1, fill);
    pic.Fill(3, on ? 3 : 2, 22, 1, Mix(fill, White, 0.7f));
    // The chosen tab is filled down to its last row, so no line closes it at the bottom. The other
    // gets a shaded foot and a line in rows 23 to 26, exactly the bottom border of 4 given at
    // registration.
    return on ? pic.Fill(2, 20, 24, 7, fill)
              : pic.Fill(1, 23, 26, 3, Shade(fill, 0.84f)).Fill(1, 26, 26, 1, Outlined(Edge));
}

Picture Disc(int size, Rgba fill, Rgba line) {
    Picture pic(size);
    float middle = size / 2.f;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Measured from the middle of the pixel, hence the 0.5. At size 20, pixel (0, 9) is
            // 9.5 away, beyond 8.8, and belongs to the line; (1, 9) at 8.5 is filling; (0, 0) at
            // 13.4 is left clear.
            float far = std::hypot(x + 0.5f - middle, y + 0.5f - middle);
            if (far <= middle) pic.Dot(x, y, far > middle - 1.2f ? line : fill);
        }
    return pic;
}

Picture Switch(bool on) {
    Picture pic(38, 20);
    Rgba rgb = on ? Green : Drab;
    Plate(pic, 0, 2, 38, 16, 5, Outlined(rgb));
    Plate(pic, 1, 3, 36, 14, 4, rgb);
    pic.Fill(6, 3, 26, 2, Shade(rgb, 0.75f)).Fill(6, 16, 26, 1, Shade(rgb, 1.2f));
    Picture knob = Disc(20, Rgb(0xD8BC98), Ink);
    // The paper disc is 17 wide at (1, 1) in a knob of 20, so the darker rim is thicker at the
    // lower right.
    knob.Draw(Disc(17, Paper, Paper), 1, 1).Fill(8, 7, 1, 6, Rgb(0xD8BC98)).Fill(11, 7, 1, 6, Rgb(0xD8BC98));
    return pic.Draw(knob, on ? 18 : 0, 0);
}

Picture CheckBox(bool on) {
    Picture pic = Sunk(Sand, 2, 20);
    if (on)
        pic.Pixels(
            3, 1,
            {"            ii", "           igg", "          iggi", "         iggi ", " ii     iggi  ", "iggi   iggi   ",
             "igggi iggi    ", " igggiggi     ", "  igggggi     ", "   igggi      ", "    iii       "},
            {{'g', Green}, {'i', Outlined(Green)}});
    return pic;
}

Picture Radio(bool on) {
    Picture pic = Disc(20, Sand, Outlined(Sand));
    pic.Fill(6, 2, 8, 1, Shade(Sand, 0.82f));
    if (on) pic.Draw(Disc(12, Amber, Outlined(Amber)), 4, 4).Fill(7, 6, 3, 2, Rgb(0xFFF0B8));
    return pic;
}

// ---- Bars ----

Picture Trough(int height) {  // for a bar that is two pixels less high
    Picture pic(12, height);
    Plate(pic, 0, 0, 12, height, 1, Ink);
    return pic.Fill(1, 1, 10, height - 2, Rgb(0x5C5470)).Fill(1, 1, 10, 1, Rgb(0x463E5A));
}

Picture Bar(Rgba rgb, int height) {
    Picture pic(6, height);
    // The light part is the top third, but at least one row. Heights 6 and 10 give 2 and 3 rows,
    // the same as the top borders given at registration, so stretching leaves it alone.
    pic.Fill(0, 0, 6, height, rgb).Fill(0, 0, 6, std::max(1, height / 3), Shade(rgb, 1.28f));
    return pic.Fill(0, height - 1, 6, 1, Shade(rgb, 0.78f));
}

Picture Knob() {
    return Picture(20)
        .Ball(10, 10, 8.5f, 8.5f, Hex(0xF2BC3C))
        .Ball(10, 10, 4, 4, Hex(0xFFF0C0), 0, {.glow = 0.2f})
        .Outline();
}

Picture Thumb() {
    Picture pic(8, 20);
    Plate(pic, 0, 0, 8, 20, 2, Outlined(Edge));
    Plate(pic, 1, 1, 6, 18, 1, Shade(Edge, 0.85f));
    Plate(pic, 1, 1, 5, 18, 1, Edge);
    return pic.Fill(2, 2, 1, 16, Shade(Edge, 1.35f));
}

// ---- Slots: in the colour of their quality, sand-coloured when empty ----

Picture Slot(int quality) {
    constexpr int Size = 48;
    // Quality 0 means empty and must not reach the look-up, where it would index -1; quality 1 is
    // entry 0.
    Rgba edge = quality ? Qualities[quality - 1] : Rgb(0xC8AC84);
    Rgba fill = quality ? Mix(edge, White, 0.42f) : Rgb(0xE4D0AC);
    Picture pic(Size);
    Plate(pic, 0, 0, Size, Size, 2, Outlined(edge));
    Plate(pic, 1, 1, Size - 2, Size - 2, 1, Shade(edge, 0.8f));
    Plate(pic, 1, 1, Size - 3, Size - 3, 1, quality ? edge : Shade(edge, 0.92f));
    Plate(pic, 3, 3, Size - 6, Size - 6, 1, Shade(edge, 0.72f));
    Plate(pic, 4, 4, Size - 8, Size - 8, 0, fill);
    pic.Fill(3, 1, Size - 6, 1, quality ? Shade(edge, 1.3f) : Shade(edge, 1.1f));
    // An empty slot ends here with a dark top, which makes it look sunken; a filled one goes on to
    // a light top and a shaded foot.
    if (!quality) return pic.Fill(4, 4, Size - 8, 2, Shade(fill, 0.9f));
    pic.Fill(4, 4, Size - 8, 1, Mix(fill, White, 0.7f)).Fill(4, Size - 7, Size - 8, 3, Shade(fill, 0.92f));
    return pic;
}

Picture Chosen() {  // drawn over a slot or a row
    Picture pic(24);
    Plate(pic, 0, 0, 24, 24, 3, Outlined(Amber));
    Plate(pic, 1, 1, 22, 22, 2, Amber);
    pic.Fill(4, 1, 16, 1, Rgb(0xFFF0B0));
    Plate(pic, 3, 3, 18, 18, 1, Outlined(Amber));
    // Cuts out the middle so that the slot or row beneath shows through, which needs Fill to
    // replace pixels and not blend. A frame of 4 remains: one pixel of line, two of Amber, one of
    // line.
    return Plate(pic, 4, 4, 16, 16, 0, Clear);
}

// ---- Names, portraits, money ----

Picture PortraitFrame(Rgba wood) {  // drawn over a picture of 40 frame pixels
    Picture pic(48);
    Plate(pic, 0, 0, 48, 48, 4, Ink);
    Plate(pic, 1, 1, 46, 46, 3, Shade(wood, 0.72f));
    Plate(pic, 1, 1, 45, 45, 3, Shade(wood, 1.2f));
    Plate(pic, 2, 2, 44, 44, 3, wood);
    Plate(pic, 4, 4, 40, 40, 2, Outlined(wood));
    // The hole is 38 wide and the picture beneath 40, so the frame overlaps a centred picture by
    // one pixel on each side.
    Plate(pic, 5, 5, 38, 38, 2, Clear);
    return pic;
}
Picture StuddedFrame(Rgba wood, Rgba stud) {
    Picture pic = PortraitFrame(wood);
    for (int x : {0, 40})
        for (int y : {0, 40}) {
            Plate(pic, x, y, 8, 8, 3, Ink);
            Plate(pic, x + 1, y + 1, 6, 6, 2, stud);
            pic.Fill(x + 2, y + 2, 2, 2, Shade(stud, 1.3f));
        }
    return pic;
}

Picture Purse() {  // behind an amount of money; the icon covers the left end
    Picture pic(28, 18);
    Plate(pic, 0, 0, 28, 18, 5, Ink);
    Plate(pic, 1, 1, 26, 16, 4, Rgb(0xA8805C));
    Plate(pic, 2, 2, 24, 14, 4, Rgb(0x54405C));
    return pic.Fill(6, 2, 16, 1, Rgb(0x3A2C48));
}

Picture Board() {  // behind a speaker's name
    Picture pic = Key(Edge, 24, 22, 2);
    // The lines are in rows 7 and 14 of 22. Borders of 8 leave rows 8 to 13 to be stretched, so
    // both lines keep their thickness.
    return pic.Fill(3, 7, 18, 1, Shade(Edge, 0.9f)).Fill(3, 14, 18, 1, Shade(Edge, 0.85f));
}

// ---- Light and shadow ----

Picture Round(int size, const std::function<Rgba(float)>& colour) {  // by the distance from the centre, 0 to 1
    Picture pic(size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Gives 0 in the centre and 1 at the edge; the corners of the square come out above 1
            // and are left clear.
            float far = std::hypot(x + 0.5f - size / 2.f, y + 0.5f - size / 2.f) * 2 / size;
            if (far <= 1) pic.Put(x, y, colour(far), Clear);
        }
    return pic;
}

Picture Rays() {  // turns slowly behind a reward
    Picture pic(120);
    for (int y = 0; y < 120; ++y)
        for (int x = 0; x < 120; ++x) {
            // turn counts twelfths of a circle, from 6 to 18. Drawing where its fraction is below
            // a half gives twelve rays and twelve gaps of 15 degrees.
            float dx = x - 59.5f, dy = y - 59.5f, far = std::hypot(dx, dy) / 60,
                  turn = std::atan2(dy, dx) * 12 / 6.2832f + 12;
            // The test on far also keeps the alpha from going negative before the cast; halfway
            // out it is 100.
            if (far < 1 && turn - std::floor(turn) < 0.5f)
                pic.Put(x, y, Rgb(0xFFF0B0, uint8_t((1 - far) * 200)), Clear);
        }
    return pic;
}

Picture Spinner() {  // eight beads; turn it in steps of an eighth
    Picture pic(32);
    for (int i = 0; i < 8; ++i) {
        // The beads grow from a radius of 1.6 to 3.14 around the ring, and the last one differs in
        // colour, which gives the ring a head.
        float angle = i * 0.7854f, r = 1.6f + i * 0.22f;
        pic.Ball(16 + 11 * std::cos(angle), 16 + 11 * std::sin(angle), r, r, Hex(i == 7 ? 0xFAC454 : 0xFFF0D0), 0,
                 {.glow = 0.3f});
    }
    return pic.Outline();
}

Picture Stick() {
    Picture pic = Round(88, [](float far) {
        return far > 0.94f ? Rgb(0xFFF6E0, 200) : far > 0.9f ? Rgb(0x2E2242, 150) : Rgb(0x2E2242, 90);
    });
    // Four arrowheads pointing outwards, built in rows 2i + 1 wide: the upper one goes from one
    // pixel at y 8 to eleven at y 13.
    for (int i = 0; i < 6; ++i) {
        Rgba light = Rgb(0xFFF6E0, 210);
        for (int k = -i; k <= i; ++k)
            pic.Put(44 + k, 8 + i, light, Clear)
                .Put(44 + k, 79 - i, light, Clear)
                .Put(8 + i, 44 + k, light, Clear)
                .Put(79 - i, 44 + k, light, Clear);
    }
    return pic;
}

Picture Cursor() {
    return Picture(16, 20).Pixels(
        1, 1,
        {"i           ", "ii          ", "iwi         ", "iwwi        ", "iwwwi       ", "iwwwwi      ", "iwwwwwi     ",
         "iwwwwwwi    ", "iwwwwwwwi   ", "iwwwwdddii  ", "iwwdwwi     ", "iwdiiwwi    ", "idi iwwi    ", "ii   iwdi   ",
         "     idi    ", "      i     "},
        {{'i', Ink}, {'w', Paper}, {'d', Rgb(0xD8BC98)}});
}

// Shown in place of an empty list: a basket with a leaf in it.
Picture Nothing() {
    Picture pic(72, 64);
    const Colour straw = Hex(0xD8BC8C);
    pic.Arc(36, 34, 22, 4, 3.14f, 6.28f, Hex(0xB89468))
        .Ball(36, 36, 28, 9, straw)
        .Ball(36, 36, 24, 6.5f, Hex(0x8A6A50), 0, {.line = false});
    pic.Ball(40, 35, 7, 3, Hex(0xA8C880), -0.5f, {.glow = 0.2f})
        .Tube({{34, 38}, {45, 32}}, 0.5f, 0.5f, Hex(0x708C58), {.line = false});
    pic.Paint(
        0, 36, 72, 62,
        [](float x, float y) -> std::optional<Normal> {
            // side runs from -1 to 1 across a basket that narrows downwards: its half width is 28
            // at y 36 and 25.2 at y 44. rim repeats the lower curve of the straw ball, 28 by 9, so
            // the front joins it: in the middle it spans y 45 to 58.3. Beyond the sides the value
            // under the root would be negative, hence the max.
            float wide = 28 - (y - 36) * 0.35f, side = (x - 36) / wide,
                  rim = 9 * std::sqrt(std::max(0.f, 1 - side * side));
            if (std::abs(side) > 1 || y < 36 + rim || y > 52 + rim * 0.7f) return {};
            // Patches of 5 by 4 take turns in tipping their normal up and down, which gives the
            // woven look.
            bool weave = (int(x / 5) + int(y / 4)) % 2;
            // 0.64 is 0.8 squared, to match the sideways tilt; the root is never below 0.6 here.
            return Normal{side * 0.8f, weave ? -0.2f : 0.25f, std::sqrt(1 - side * side * 0.64f)};
        },
        straw);
    return pic.Outline();
}

// Behind a page. The game tiles it.
Picture Wallpaper() {
    constexpr int SIZE = 56;
    Picture pic = Picture(SIZE).Fill(0, 0, SIZE, SIZE, Rgb(0x30264A));
    // Two motifs, 14 wide and half a tile apart both ways, so they are staggered once tiled. The
    // second ends at 49 of 56; neither crosses the edge, so the tiles join without a seam.
    for (const int at : {7, 7 + SIZE / 2})
        pic.Pixels(at, at,
                   {"      oo      ", "     o  o     ", "     oooo     ", "   oooooooo   ", "  oooooooooo  ",
                    "  oooooooooo  ", "  oooooooooo  ", "  oooooooooo  ", " oooooooooooo ", "oooooooooooooo",
                    "              ", "     oooo     ", "      oo      "},
                   {{'o', Rgb(0x3A2F56)}});
    return pic;
}

constexpr Border Even(int all) { return {all, all, all, all}; }

}  // namespace

// Layers from dark to light, all from the same top but ending higher and higher: foot, one row of
// shade, face, lighter upper half. At height 22 with a foot of 2, the face ends at row 17, the
// shade is row 18 and the foot 19 and 20. A higher foot takes its rows from the face.
Picture Key(Rgba rgb, int width, int height, int foot) {
    Picture pic(width, height);
    Plate(pic, 0, 0, width, height, 2, Outlined(rgb));
    Plate(pic, 1, 1, width - 2, height - 2, 1, Shade(rgb, 0.6f));
    Plate(pic, 1, 1, width - 2, height - 2 - foot, 1, Shade(rgb, 0.88f));
    Plate(pic, 1, 1, width - 2, height - 3 - foot, 1, rgb);
    Plate(pic, 1, 1, width - 2, height / 2 - 2, 1, Shade(rgb, 1.1f));
    return pic.Fill(2, 1, width - 4, 1, Shade(rgb, 1.4f)).Fill(3, 3, 2, 1, Mix(rgb, White, 0.75f));
}

// Doubles the sides because the kit stores its pictures with Scaled(2), and the two factors must
// stay equal. The border {24, 24, 10, 14} of title becomes "title 48 48 20 28".
std::string BorderLine(const std::string& name, Border border) {
    std::string line = name;
    for (int side : {border.left, border.right, border.top, border.bottom}) line += ' ' + std::to_string(side * 2);
    return line + '\n';
}

static Set kit("Interface", [](Set& set) {
    std::string borders;
    // The inner lambda holds its own copy of draw, so it doesn't depend on the parameter after
    // this call has ended.
    auto plain = [&](std::string name, auto draw) { set.AddTo("Common", name, [=] { return draw().Scaled(2); }); };
    auto sliced = [&](std::string name, Border border, auto draw) {
        plain(name, draw);
        borders += BorderLine(name, border);
    };
    // The corner caps are 9 wide, so a border of 11 keeps them from being stretched.
    sliced("panel_window", Even(11), Window);
    sliced("panel_inner", Even(6), [] { return Framed(Sand, Edge); });
    sliced("panel_paper", Even(6), [] { return Framed(Paper, Edge); });
    sliced("panel_tip", Even(4), [] { return Flat(Rgb(0x3A3050, 230), Amber, 3); });
    sliced("panel_dark", Even(4), [] { return Flat(Rgb(0x2E2242, 242), Rgb(0x2E2242, 250), 3); });
    sliced("panel_bubble", Even(6), Bubble);
    plain("bubble_tail", BubbleTail);
    sliced("title", {24, 24, 10, 14}, [] { return Ribbon(Blue, 28, 12); });
    sliced("ribbon_gold", {24, 24, 10, 14}, [] { return Ribbon(Amber, 28, 12); });
    sliced("ribbon_red", {24, 24, 10, 14}, [] { return Ribbon(Red, 28, 12); });

    // rgb = rgb gives the lambda its own copy of the colour. The std::string around the prefix is
    // needed because name is a character pointer, and two of those can't be added.
    for (auto [name, rgb] :
         {std::pair("blue", Blue), {"green", Green}, {"gold", Amber}, {"red", Red}, {"gray", Drab}, {"violet", Violet}})
        sliced(std::string("btn_") + name, KeyBorder, [rgb = rgb] { return Key(rgb); });
    plain("btn_close", Close);
    for (bool on : {false, true}) {
        std::string end = on ? "_on" : "_off";
        sliced("tab" + end, {5, 5, 12, 4}, [=] { return Tab(on); });
        plain("switch" + end, [=] { return Switch(on); });
        plain("check" + end, [=] { return CheckBox(on); });
        plain("radio" + end, [=] { return Radio(on); });
    }

    // The troughs of 8 and 12 belong to the bars of 6 and 10 below, which leaves one pixel of Ink
    // above and below.
    sliced("bar_frame", {3, 3, 3, 3}, [] { return Trough(8); });
    sliced("bar_frame_big", {3, 3, 4, 4}, [] { return Trough(12); });
    for (auto [name, rgb] : {std::pair("green", Green),
                             {"yellow", Amber},
                             {"red", Red},
                             {"blue", Blue},
                             {"exp", Mint},
                             {"violet", Violet}}) {
        sliced(std::string("bar_") + name, {1, 1, 2, 1}, [rgb = rgb] { return Bar(rgb, 6); });
        sliced(std::string("bar_big_") + name, {1, 1, 3, 1}, [rgb = rgb] { return Bar(rgb, 10); });
    }
    sliced("slider_track", {4, 4, 3, 3}, [] { return Sunk(Rgb(0xD8BC90), 2, 10); });
    plain("slider_knob", Knob);
    sliced("scroll_track", {3, 3, 4, 4}, [] { return Sunk(Rgb(0xE4CCA4), 2, 8); });
    sliced("scroll_thumb", {3, 3, 4, 4}, Thumb);
    sliced("input", Even(5), [] { return Sunk(Rgb(0xFFFCF0)); });

    sliced("row", Even(5), [] { return Framed(Rgb(0xFAE8C6), Rgb(0xD8B890), 20); });
    sliced("row_chosen", Even(5), [] { return Framed(Rgb(0xFFEFB4), Amber, 20); });
    sliced("row_plain", Even(4), [] { return Flat(Rgb(0xF6E6C6), Rgb(0xF6E6C6), 2); });
    sliced("slot_empty", Even(9), [] { return Slot(0); });
    for (int quality = 1; quality <= 6; ++quality)
        sliced("slot_" + std::to_string(quality), Even(9), [=] { return Slot(quality); });
    sliced("chosen", Even(5), Chosen);

    plain("portrait_frame", [] { return PortraitFrame(Amber); });
    plain("portrait_frame_2", [] { return StuddedFrame(Rgb(0x7CB85C), Rgb(0xF4C84C)); });
    plain("portrait_frame_3", [] { return StuddedFrame(Rgb(0x5C94D8), Rgb(0xF0F4FF)); });
    plain("portrait_frame_4", [] { return StuddedFrame(Rgb(0xB070C8), Rgb(0xFFB0C8)); });
    sliced("purse", {10, 10, 8, 8}, Purse);
    sliced("name_board", {5, 5, 8, 8}, Board);
    sliced("name_tag", Even(4), [] { return Flat(Rgb(0x2E2242, 150), Rgb(0x2E2242, 110), 3, 14); });
    // The white row covers x 8 to 15, just the part between the borders of 8, so it grows with the
    // line while the ends stay as they are.
    sliced("line", {8, 8, 1, 1}, [] {
        return Picture(24, 3)
            .Fill(0, 0, 24, 1, Rgb(0xD8B890))
            .Fill(8, 1, 8, 1, White)
            .Dot(0, 0, Clear)
            .Dot(23, 0, Clear);
    });
    plain("spinner", Spinner);
    plain("stick_base", Stick);
    plain("stick_knob", [] {
        return Picture(40)
            .Ball(20, 20, 18, 18, Hex(0xE8B060))
            .Ball(20, 20, 11, 11, Hex(0xFFD890), 0, {.glow = 0.15f})
            .Outline();
    });
    plain("cursor", Cursor);
    plain("empty", Nothing);
    plain("white", [] { return Picture(4).Fill(0, 0, 4, 4, White); });
    plain("wallpaper", Wallpaper);
    plain("cover", [] { return Picture(4).Fill(0, 0, 4, 4, Rgb(0x140E20, 140)); });
    plain("circle", [] { return Round(64, [](float) { return White; }); });
    plain("ring", [] { return Round(64, [](float far) { return far > 0.88f ? White : Clear; }); });
    plain("shadow", [] { return Round(32, [](float far) { return Rgb(0x281E3C, far > 0.8f ? 50 : 95); }); });
    // Squaring makes the light fall off quickly: the alpha is about 230 in the centre, 57 halfway
    // and 0 at the edge.
    plain("glow",
          [] { return Round(96, [](float far) { return Rgb(0xFFF6D0, uint8_t(230 * (1 - far) * (1 - far))); }); });
    plain("rays", Rays);
    // Must follow the last call of sliced, or the pieces added later would have no line in the
    // text.
    set.AddText("Common.txt", borders);
});
