// Marks in the corners of creature slots. They have the same names as the larger signs, but are 12 pixels wide.
#include "Interface.h"

namespace {

using Rows = std::vector<std::string_view>;
constexpr int SIZE = 12;

// A white symbol on a small plate; every # is a pixel.
Picture Plaque(Rgba colour, const Rows& sign) {
    Picture pic(SIZE);
    // The first plate fills the whole canvas and the second lies one pixel further in, so the
    // first stays visible as a rim. That rim stands in for an Outline call, for which no free
    // pixels are left.
    Plate(pic, 0, 0, SIZE, SIZE, 2, Outlined(colour));
    Plate(pic, 1, 1, SIZE - 2, SIZE - 2, 1, colour);
    // A light line in row 1 and a dark one in row 10 make the plate look raised. The signs have at
    // most eight rows, which fill rows 2 to 9 when centred and so cover neither line.
    pic.Fill(2, 1, SIZE - 4, 1, Shade(colour, 1.3f)).Fill(2, SIZE - 2, SIZE - 4, 1, Shade(colour, 0.8f));
    // The sign is centred by its number of rows and the length of its first row, so it needs at
    // least one row. An 8 by 6 sign starts at column 2, row 3. One 7 wide also starts at column 2,
    // as the division rounds down, and has the spare column on its right.
    const int left = (SIZE - int(sign[0].size())) / 2, top = (SIZE - int(sign.size())) / 2;
    for (size_t y = 0; y < sign.size(); ++y)
        for (size_t x = 0; x < sign[y].size(); ++x)
            if (sign[y][x] == '#') pic.Dot(left + int(x), top + int(y), Rgb(0xFFFCF0));
    return pic.Scaled(2);
}

Picture Gem(Rgba colour) {
    Picture pic(SIZE);
    // The first shape is the whole stone, and the facets are laid over it: a bright top, a
    // slightly lighter left side and a dark right side. The middle facet is what remains of the
    // first shape, so that shape must come first.
    pic.Shape({{3, 2}, {9, 2}, {11, 5}, {6, 11}, {1, 5}}, colour)
        .Shape({{3, 2}, {9, 2}, {7.5f, 5}, {4.5f, 5}}, Shade(colour, 1.35f))
        .Shape({{1, 5}, {4.5f, 5}, {6, 11}}, Shade(colour, 1.12f))
        .Shape({{11, 5}, {7.5f, 5}, {6, 11}}, Shade(colour, 0.8f));
    return pic.Outline().Scaled(2);
}

Picture Arrow(Rgba colour) {
    // Light falls from the left: l is the lit edge, c the body and d the shaded edge.
    return Picture(SIZE)
        .Pixels(2, 1, {"...ll...", "..llcc..", ".llcccd.", "llcccccd", "..lccd..", "..lccd..", "..lccd.."},
                {{'l', Shade(colour, 1.25f)}, {'c', colour}, {'d', Shade(colour, 0.8f)}})
        .Outline()
        .Scaled(2);
}

// clang-format off
const struct { const char* name; uint32_t rgb; Rows sign; } plaques[] = {
    {"type_physical", 0xD8683C, {"#.#.#.#.", "########", "########", "########", ".######.", ".######."}},
    {"type_magical", 0x7A7CE0, {"...##...", "...##...", ".######.", "########", "########", ".######.", "...##...", "...##..."}},
    {"type_defence", 0x5C9CC8, {"########", "########", "########", "########", ".######.", "..####..", "...##..."}},
    {"type_special", 0xC878B8, {".##..##.", "########", "########", "########", ".######.", "..####..", "...##..."}},
    {"spe_status_3001", 0xE9743B, {"...#....", "...##...", ".#.###..", ".######.", "########", "###..###", "##....##", ".##..##."}},
    {"spe_status_3002", 0x4CB0D4, {"#..##..#", ".#.##.#.", "..####..", "########", "########", "..####..", ".#.##.#.", "#..##..#"}},
    {"spe_status_3003", 0xE0A820, {"....###.", "...###..", "..###...", ".######.", "...###..", "..###...", "..##....", ".#......"}},
    {"spe_status_3004", 0x9A5BB0, {".###....", "#####.#.", "#####...", ".###.##.", "....####", ".##.####", ".##..##."}},
    {"spe_status_3005", 0x6B78C0, {"#######", "....##.", "...##..", "..##...", ".##....", "#######"}},
    {"spe_status_battle", 0xE26054, {"#......#", "##....##", ".##..##.", "..####..", "..####..", "#.#..#.#", ".#....#.", "#.#..#.#"}},
    {"piece_flag", 0x4FA07C, {".##..##.", ".##..##.", "........", "#.####.#", ".######.", ".######.", "..####.."}},
    {"book_flag", 0x4C78C8, {"###..###", "####.###", "########", "###.####", "########", "########", ".##..##."}},
    {"contract_flag", 0xC89040, {".######.", ".#....#.", ".######.", ".#....#.", ".######.", ".####...", ".######."}},
    {"rein_flag", 0xA86848, {"..####..", ".##..##.", ".#....#.", ".##..##.", "..####..", "...##...", "...##..."}},
    {"Forge_Drawing", 0x4C78C8, {"########", "#..#...#", "#.####.#", "#..#...#", "#..###.#", "########"}},
    {"awaken", 0x8A5CC8, {""}},  // a number is shown on it
    {"dead_icon", 0x6A6078, {"........", ".##..##.", "#..##..#", "#......#", ".#....#.", "..#..#..", "...##..."}},
    {"improve_lv_1", 0xD89A28, {".....#.", ".#..##.", "###..#.", ".#...#.", "....###"}},
    {"improve_lv_2", 0xD89A28, {"....##.", ".#....#", "###..#.", ".#..#..", "....###"}},
    {"improve_lv_3", 0xD89A28, {"....##.", ".#....#", "###..#.", ".#....#", "....##."}},
    {"improve_lv_4", 0xD89A28, {"....#.#", ".#..#.#", "###.###", ".#....#", "......#"}},
    {"improve_lv_5", 0xD89A28, {"....###", ".#..#..", "###.##.", ".#....#", "....##."}},
};
// clang-format on

}  // namespace

// This stands outside the unnamed namespace, so it has external linkage. Unlike Gem and Arrow it
// returns the 12-pixel picture unscaled, and star_07 and star_08 below double it themselves.
Picture TinyStar(Rgba colour) {
    const Rgba light = Shade(colour, 1.2f), dark = Shade(colour, 0.82f);
    return Picture(SIZE)
        .Pixels(1, 1,
                {"....l.....", "....lc....", "...llcc...", "lllllcccdd", ".llllccdd.", "..lllcdd..", "..lllccd..",
                 ".lll..ccd.", ".l......d."},
                {{'l', light}, {'c', colour}, {'d', dark}})
        .Outline();
}

static Set marks("Marks", [](Set& set) {
    // The draw function keeps a reference to its row instead of a copy. This holds because plaques
    // lives as long as the program; a local table would be gone by the time the picture is drawn.
    for (const auto& plaque : plaques) set.Add(plaque.name, [&plaque] { return Plaque(Rgb(plaque.rgb), plaque.sign); });
    const char* rare[] = {"pet_familiar", "pet_common", "pet_rare", "pet_epic", "pet_legend", "pet_extreme"};
    // The lowest creature quality of each colour, as in Names.cpp. The arrows start with the
    // second step, so the first is quality__arrow2 and there is no quality__arrow1 in this set.
    const int steps[] = {1, 2, 4, 7, 11, 16};
    for (int i = 0; i < 6; ++i) {
        // The colour is copied into the function, since i changes with each round and is gone
        // after the loop.
        set.Add(rare[i], [colour = Qualities[i]] { return Gem(colour); });
        if (i) set.Add("quality__arrow" + std::to_string(steps[i]), [colour = Qualities[i]] { return Arrow(colour); });
    }
    set.Add("pet_000", [] { return Gem(Rgb(0xA8A0A0)); });
    set.Add("star_07", [] { return TinyStar(Amber).Scaled(2); });
    set.Add("star_08", [] { return TinyStar(Red).Scaled(2); });
});
