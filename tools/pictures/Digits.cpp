// The numbers that rise above creatures: "0123456789+-", each character in a cell of 8 x 11 pixels.
#include "Sets.h"

namespace {

const std::vector<std::string_view> glyphs[] = {
    {" 1111 ", "111111", "11  11", "11  11", "22  22", "22  22", "22  22", "222222", " 2222 "},
    {"  11  ", " 111  ", "1111  ", "  11  ", "  22  ", "  22  ", "  22  ", "222222", "222222"},
    {" 1111 ", "111111", "11  11", "    11", "   22 ", "  22  ", " 22   ", "222222", "222222"},
    {"11111 ", "111111", "    11", " 1111 ", " 2222 ", "    22", "    22", "222222", "22222 "},
    {"11  11", "11  11", "11  11", "11  11", "222222", "222222", "    22", "    22", "    22"},
    {"111111", "111111", "11    ", "11111 ", "222222", "    22", "    22", "222222", "22222 "},
    {" 11111", "111111", "11    ", "11111 ", "222222", "22  22", "22  22", "222222", " 2222 "},
    {"111111", "111111", "    11", "   11 ", "   22 ", "  22  ", "  22  ", "  22  ", "  22  "},
    {" 1111 ", "111111", "11  11", " 1111 ", "222222", "22  22", "22  22", "222222", " 2222 "},
    {" 1111 ", "111111", "11  11", "11  11", "222222", " 22222", "    22", "222222", "22222 "},
    {"      ", "  11  ", "  11  ", "111111", "222222", "  22  ", "  22  "},
    {"      ", "      ", "      ", "111111", "222222"},
};

Picture Digits(uint32_t upper, uint32_t lower) {
    Picture pic(8 * int(std::size(glyphs)), 11);
    for (size_t i = 0; i < std::size(glyphs); ++i) {
        Picture one(8, 11);
        for (int y = 0; std::string_view row : glyphs[i]) {
            ++y;
            for (int x = 0; x < int(row.size()); ++x)
                if (row[size_t(x)] != ' ') one.Put(x + 1, y, Rgb(row[size_t(x)] == '1' ? upper : lower), Rgb(0x2E2242));
        }
        pic.Draw(one.Outline(), 8 * int(i), 0);
    }
    return pic;
}

Set set("Digits", [](Set& set) {
    set.AddTo("Textures", "digits_red", [] { return Digits(0xFFE0C0, 0xFF6848); });
    set.AddTo("Textures", "digits_green", [] { return Digits(0xE8FFC8, 0x68D850); });
});

}  // namespace
