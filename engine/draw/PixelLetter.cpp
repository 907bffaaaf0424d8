/*
 * Builds letters from the dots of plainer ones. Compose looks the character up first among the
 * ligatures, then among the accents, and gets the plain letters from the caller's `load`. It edits
 * them as a set of dots, whose rows count upwards from the base line, and ToLetter turns the
 * result back into a bitmap. The set is sorted by row, so its first element gives the lowest row
 * and its last one the top; RemoveDot, Add and ToLetter rely on this.
 */
#include "PixelLetter.h"

#include <algorithm>
#include <set>
#include <string_view>

namespace {

// ABOVE and BELOW must stay first: Add uses `place <= BELOW` to recognize the pictures that may
// get a doubled column.
enum Place {
    ABOVE,      // centred, with a gap of one dot
    BELOW,      // the same below the base line
    TOP,        // centred, without a gap
    TOP_RIGHT,  // above the right end, without a gap
    HANGING,    // touches the base line in the middle
    CORNER,     // touches the base line at the right
    BESIDE,     // at the upper right
    LEFT_STEM,  // crosses the left stem in the middle
    LEFT_TOP,   // crosses the left stem near its top
    RIGHT_TOP,
    CENTER,
};

struct Accent {
    Place place;
    std::string_view picture;  // rows from the top, separated by '/'
    // The letter at an index of `letters` is made from the one at the same index of `plain`, so
    // both need the same length and order.
    std::u32string_view letters, plain;
};

// Symmetrical pictures have an odd width. Above letters of an even width, their middle column is doubled.
constexpr std::string_view ACUTE = ".#/#.", GRAVE = "#./.#", CARON = "#.#/.#.", CIRCUMFLEX = ".#./#.#", LINE = "###",
                           BREVE = "#...#/.###.", TILDE = ".#..#/#.##.", DOT = "#", DOTS = "#.#", RING = ".#./#.#/.#.";

// A plain letter may have a diacritic itself, such as Â for Ấ, so `load` has to return those as
// well. An empty picture adds nothing: it copies a similar letter, or makes ı from i, as Compose
// removes the dot for ABOVE.
const Accent ACCENTS[] = {
    {ABOVE, GRAVE, U"ÀÈÌÒÙàèìòùǛǜǸǹẀẁẦầẰằỀềỒồỜờỪừỲỳЀѐЍѝ", U"AEIOUaeiouÜüNnWwÂâĂăÊêÔôƠơƯưYyЕеИи"},
    {ABOVE, ACUTE, U"ÁÉÍÓÚÝáéíóúýĆćĹĺŃńŔŕŚśŹźǗǘģẂẃẤấẮắẾếỐốỚớỨứΆΈΉΊΌΎΏάέήίόύώЃѓЌќ",
     U"AEIOUYaeiouyCcLlNnRrSsZzÜügWwÂâĂăÊêÔôƠơƯưΑΕΗΙΟΥΩαεηιουωГгКк"},
    {ABOVE, CIRCUMFLEX, U"ÂÊÎÔÛâêîôûĈĉĜĝĤĥĴĵŜŝŴŵŶŷẬậỆệỘộ", U"AEIOUaeiouCcGgHhJjSsWwYyẠạẸẹỌọ"},
    {ABOVE, TILDE, U"ÃÑÕãñõĨĩŨũẪẫẴẵẼẽỄễỖỗỠỡỮữỸỹ", U"ANOanoIiUuÂâĂăEeÊêÔôƠơƯưYy"},
    {ABOVE, LINE, U"ĀāĒēĪīŌōŪūǕǖ", U"AaEeIiOoUuÜü"},
    {ABOVE, BREVE, U"ĂăĔĕĞğĬĭŎŏŬŭẶặЎў", U"AaEeGgIiOoUuẠạУу"},
    {ABOVE, DOT, U"ĊċĖėĠġİŻż", U"CcEeGgIZz"},
    {ABOVE, DOTS, U"ÄËÏÖÜäëïöüÿŸẄẅϊϋЇї", U"AEIOUaeiouyYWwιυIi"},
    {ABOVE, "##./..#/.#.", U"ẢảẨẩẲẳẺẻỂểỈỉỎỏỔổỞởỦủỬửỶỷ", U"AaÂâĂăEeÊêIiOoÔôƠơUuƯưYy"},
    {ABOVE, RING, U"ÅåŮů", U"AaUu"},
    {ABOVE, ".#.#/#.#.", U"ŐőŰű", U"OoUu"},
    {ABOVE, CARON, U"ČčĎĚěŇňŘřŠšŤŽžǍǎǏǐǑǒǓǔǙǚ", U"CcDEeNnRrSsTZzAaIiOoUuÜü"},
    {ABOVE, "", U"ı", U"i"},
    {BELOW, "", U"ẞІіЈјЅѕћ", U"ßIiJjSsħ"},
    {BESIDE, "..#/.#.", U"ďĽľť", U"dLlt"},
    {BESIDE, "#/#", U"ƠơƯư", U"OoUu"},
    {BELOW, DOT, U"ẠạẸẹỊịỌọỢợỤụỰựỴỵ", U"AaEeIiOoƠơUuƯưYy"},
    {BELOW, ACUTE, U"ȘșȚțĢĶķĻļŅņŖŗ", U"SsTtGKkLlNnRr"},
    {HANGING, "..#/##.", U"ÇçŞşŢţ", U"CcSsTt"},
    {HANGING, DOT, U"Џџ", U"Uu"},
    {CORNER, "#./##", U"ĄąĘęĮįŲų", U"AaEeIiUu"},
    {CORNER, ".#/#.", U"Ђђ", U"Ћћ"},
    {LEFT_STEM, "..#/.#./#..", U"Łł", U"Ll"},
    {LEFT_STEM, LINE, U"ÐĐ", U"DD"},
    {LEFT_TOP, LINE, U"Ħħ", U"Hh"},
    {RIGHT_TOP, LINE, U"đ", U"d"},
    {CENTER, LINE, U"Ŧŧ", U"Tt"},
    {CENTER, "####.", U"Єє", U"Сс"},
    {CENTER, "....#/...#./..#../.#.../#....", U"Øø", U"Oo"},
    {TOP, ".#.#./..#../.#.#./....#", U"ð", U"o"},
    {TOP, "#####", U"Ћ", U"h"},
    {TOP_RIGHT, DOT, U"Ґґ", U"Гг"},
};

// The second letter replaces the right part of the first one.
struct Ligature {
    char32_t letter, first, second;
    float share;  // of the first letter's width that stays visible
};
constexpr Ligature LIGATURES[] = {{U'æ', U'a', U'e', 0.8f}, {U'œ', U'o', U'e', 0.8f}, {U'Æ', U'A', U'E', 0.5f},
                                  {U'Œ', U'O', U'E', 0.6f}, {U'љ', U'л', U'ь', 0.9f}, {U'њ', U'н', U'ь', 0.9f},
                                  {U'Љ', U'Л', U'Ь', 0.9f}, {U'Њ', U'Н', U'Ь', 0.9f}};

using Dots = std::set<std::pair<int, int>>;  // row above the base line, column

// Row 1 is the lowest one above the base line: a letter with top 5 and height 5 fills rows 5 to 1.
// `left` isn't kept.
Dots ToDots(const PixelLetter& letter) {
    Dots dots;
    for (int y = 0; y < letter.height; ++y)
        for (int x = 0; x < letter.width; ++x)
            if (letter.Has(x, y)) dots.insert({letter.top - y, x});
    return dots;
}

// The columns that contain dots
std::pair<int, int> GetColumns(const Dots& dots) {
    // The set must not be empty, since the results are dereferenced.
    const auto [first, last] = std::ranges::minmax_element(dots, {}, &std::pair<int, int>::second);
    return {first->second, last->second};
}

PixelLetter ToLetter(const Dots& dots, int advance) {
    if (dots.empty()) return {.advance = advance};
    const auto [left, right] = GetColumns(dots);
    const int low = dots.begin()->first, top = dots.rbegin()->first;
    PixelLetter letter{.top = top, .width = right - left + 1, .height = top - low + 1};
    // Leaves at least one empty column before the next letter. An advance of 0, as passed by Trim,
    // gives the width plus one.
    letter.advance = std::max(advance, letter.width + 1);
    letter.dots.resize(size_t(letter.width * letter.height));
    for (const auto& [row, column] : dots) letter.dots[size_t((top - row) * letter.width + column - left)] = 1;
    return letter;
}

// The dot of i and j makes room for a diacritic.
void RemoveDot(Dots& dots) {
    // Searches downwards from the top for the first empty row and erases what is above it: with a
    // stem in rows 1 to 5 and a dot in row 7, it stops at 6. The letter must have such a gap.
    int row = dots.rbegin()->first;
    const auto has = [&](int at) { return std::ranges::count(dots, at, &std::pair<int, int>::first) > 0; };
    while (has(row)) --row;
    std::erase_if(dots, [&](const auto& dot) { return dot.first > row; });
}

void Add(Dots& dots, const Accent& accent) {
    const int rows = int(std::ranges::count(accent.picture, '/')) + 1;
    const auto [left, right] = GetColumns(dots);
    const int top = dots.rbegin()->first, low = dots.begin()->first, height = top - low + 1;
    int columns = int(std::min(accent.picture.find('/'), accent.picture.size()));
    const bool isCentered = accent.place <= BELOW;
    // The index of the column to draw twice, or -1. Above a letter 6 columns wide, a picture of 3
    // columns gets the index 1 and becomes 4 wide, which leaves one free column on both sides.
    const int doubled = isCentered && columns > 1 && columns % 2 == 1 && (right - left) % 2 == 1 ? columns / 2 : -1;
    if (doubled >= 0) ++columns;
    const int middle = left + (right - left + 1 - columns) / 2;
    // y is the top row of the picture, as the loop below goes down. With a top of 5 and two rows,
    // ABOVE starts at 8, fills 8 and 7 and leaves 6 empty.
    const auto [x, y] = [&]() -> std::pair<int, int> {
        switch (accent.place) {
            case ABOVE: return {middle, top + rows + 1};
            case TOP: return {middle, top + rows};
            case TOP_RIGHT: return {right + 1 - columns, top + rows};
            case BELOW: return {middle, std::min(low, 1) - 2};
            case HANGING: return {middle, low - 1};
            case CORNER: return {right + 1 - columns, low - 1};
            case BESIDE: return {right + 1, top};
            case LEFT_STEM: return {left - columns / 2, top - (height - rows) / 2};
            case LEFT_TOP: return {left - columns / 2, top - 1};
            case RIGHT_TOP: return {right - columns / 2, top - 1};
            case CENTER: return {middle, top - (height - rows) / 2};
        }
        return {};
    }();
    int row = y, column = x, index = 0;
    for (const char dot : accent.picture) {
        if (dot == '/') {
            --row;
            column = x;
            index = 0;
            continue;
        }
        for (int times = index++ == doubled ? 2 : 1; times > 0; --times, ++column)
            if (dot == '#') dots.insert({row, column});
    }
}

}  // namespace

PixelLetter PixelLetter::Trim() const { return ToLetter(ToDots(*this), 0); }

std::optional<PixelLetter> PixelLetter::Compose(char32_t c, const Loader& load) {
    for (const Ligature& ligature : LIGATURES) {
        if (ligature.letter != c) continue;
        const auto first = load(ligature.first), second = load(ligature.second);
        if (!first || !second) return {};
        Dots dots = ToDots(first->Trim());
        // With a first letter 6 wide and a share of 0.5, columns 0 to 2 stay and the second letter
        // starts at column 3.
        const int from = int(float(first->Trim().width) * ligature.share);
        std::erase_if(dots, [&](const auto& dot) { return dot.second >= from; });
        for (const auto& [row, column] : ToDots(second->Trim())) dots.insert({row, from + column});
        return ToLetter(dots, 0);
    }
    for (const Accent& accent : ACCENTS) {
        const size_t at = accent.letters.find(c);
        if (at == accent.letters.npos) continue;
        const char32_t plain = accent.plain[at];
        const auto letter = load(plain);
        if (!letter || letter->width == 0) return {};
        Dots dots = ToDots(*letter);
        // Only for pictures above: į and ị keep their dot.
        if (accent.place == ABOVE && (plain == U'i' || plain == U'j')) RemoveDot(dots);
        Add(dots, accent);
        PixelLetter composed = ToLetter(dots, letter->advance);
        // In one size of the font, Cyrillic letters stand lower than Latin ones.
        const auto isCyrillic = [](char32_t one) { return one >= 0x400 && one < 0x530; };
        // Compares the bottom rows of n and н. With tops of 5 and 4 and heights of 5, this adds 4
        // - 5 - 5 + 5 = -1, so a letter such as І, made from the Latin I, moves down by one row.
        // Letters made from Cyrillic ones already stand at that height.
        if (isCyrillic(c) && !isCyrillic(plain))
            if (const auto latin = load(U'n'), cyrillic = load(U'н'); latin && cyrillic)
                composed.top += cyrillic->top - cyrillic->height - latin->top + latin->height;
        return composed;
    }
    return {};
}
