// Butterflies: World/butterfly_0 to _2, each with open and with folded wings.
#include "Sets.h"

namespace {

Picture Butterfly(Rgba wing, Rgba tip) {
    // Two frames of 7 columns lie side by side: open wings start at x 0, folded ones at x 7.
    Picture sheet(14, 6);
    const std::initializer_list<std::pair<char, Rgba>> colours{{'a', wing}, {'b', tip}, {'k', Ink}};
    sheet.Pixels(0, 0, {"aa   aa", "aaakaaa", "aaakaaa", " bakab ", " bb bb "}, colours);
    return sheet.Pixels(7, 0, {"  a a  ", "  aka  ", "  aka  ", "  bkb  "}, colours);
}

Set set("Small", [](Set& set) {
    const std::pair<uint32_t, uint32_t> wings[] = {{0xFFF0A0, 0xF2A83C}, {0xA8D8FA, 0x5C88D8}, {0xFAC0D0, 0xE07898}};
    // The draws copy wings and i, because both are gone by the time a draw runs.
    for (size_t i = 0; i < std::size(wings); ++i)
        set.AddTo("World", "butterfly_" + std::to_string(i),
                  [=] { return Butterfly(Rgb(wings[i].first), Rgb(wings[i].second)); });
});

}  // namespace
