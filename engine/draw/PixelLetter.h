// A letter of a pixel font. The font lacks many letters with diacritics, so these are composed from plain ones. Other
// European letters are as wide as a Chinese character in it, and are trimmed.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

struct PixelLetter {
    int left = 0, top = 0;  // first column, to the right of the pen; number of rows above the base line
    int width = 0, height = 0;
    int advance = 0;            // distance to the next letter
    std::vector<uint8_t> dots;  // row by row from the top

    bool Has(int x, int y) const {
        return x >= 0 && y >= 0 && x < width && y < height && dots[size_t(y * width + x)] != 0;
    }

    // Latin letters beyond ASCII, Greek and Cyrillic
    static bool IsEuropean(char32_t c) {
        return (c >= 0xC0 && c < 0x250 && c != U'×' && c != U'÷') || (c >= 0x370 && c < 0x530) ||
               (c >= 0x1E00 && c < 0x1F00);
    }
    using Loader = std::function<std::optional<PixelLetter>(char32_t)>;
    // Returns nothing for characters that aren't composed, and if `load` returns no plain letter.
    static std::optional<PixelLetter> Compose(char32_t c, const Loader& load);
    // Removes the empty space around the dots, so that the next letter is close.
    PixelLetter Trim() const;
};
