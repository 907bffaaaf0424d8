// Text layout. It needs no canvas: sizes are the same with and without drawing.
#include "Font.h"
#include "Test.h"
#include "TestLog.h"
#include "TextLayout.h"

namespace {

// The visible lines, without markup but with trailing blanks. Letters beyond ASCII become '#'.
Strings Lines(const TextLayout& layout) {
    Strings lines(size_t(layout.lineCount));
    for (const auto& l : layout.letters)
        if (l.character != '\n') lines[size_t(l.line)] += l.character < 128 ? std::string(1, char(l.character)) : "#";
    return lines;
}

}  // namespace

TEST("Markup colours and underlines text; any other bracket is shown as text") {
    const auto layout = TextLayout::Make("[ff0000]a[00FF0080]b[-]c[u]d[-]e[/u]f[x][-]", {.size = 20});
    std::string seen, underlined;
    std::vector<int> colors;
    for (const auto& l : layout->letters) {
        seen += char(l.character);
        colors.push_back(l.color);
        if (l.underline) underlined += char(l.character);
    }
    CHECK_EQ(seen, "abcdef[x]");
    CHECK_EQ(underlined, "de");
    CHECK_EQ(colors, (std::vector<int>{0, 1, 0, 0, -1, -1, -1, -1, -1}));
    CHECK_EQ(layout->colors[1].a, 128 / 255.0f);
    // Players may type any of these.
    for (const std::string text : {"[", "[]", "[ff00", "[gggggg]", "]", "[u", "[ffffffffff]", "\xff\xfe[", "[中文]"})
        CHECK_EQ(TextLayout::Make(text, {})->letters.empty(), false, text);
    CHECK_EQ(TextLayout::Make("", {.size = 20})->size.width, 0);
}

TEST("Texts wrap at line feeds, between Chinese characters and after blanks") {
    struct Row {
        const char* text;
        int width;
        Strings lines;
    };
    // Chinese characters are as wide as the font size, 20.
    const Row rows[] = {
        {"中文中文中", 40, {"##", "##", "#"}},
        {"中文，中文", 40, {"#", "##", "##"}},  // a comma can't start a line
        {"中（文）中", 60, {"#", "###", "#"}},  // an opening bracket can't end a line
        {"one two three", 75, {"one two ", "three"}},
        {"中文 word", 60, {"## ", "word"}},
        {"a\n\nb\\n", 500, {"a", "", "b\\n"}},   // a backslash is an ordinary character
        {"[ff0000]中文[-]中", 40, {"##", "#"}},  // markup has no width
    };
    for (const Row& row : rows)
        CHECK_EQ(
            Lines(*TextLayout::Make(row.text, {.size = 20, .overflow = TextFormat::Height, .box = {row.width, 0}})),
            row.lines, row.text);
}

TEST("Labels that are too long grow, wrap, shrink or are cut off, depending on their overflow mode") {
    const std::string text = "中文中文中文";
    const auto make = [&](TextFormat::Overflow how, Size box) {
        return TextLayout::Make(text, {.size = 20, .overflow = how, .box = box});
    };
    CHECK(make(TextFormat::Free, {40, 20})->size == Size{120, 20});
    const auto grown = make(TextFormat::Height, {40, 20});
    CHECK(grown->size == Size{40, 60});
    CHECK_EQ(grown->size.height / 20, grown->lineCount);
    const auto shrunk = make(TextFormat::Shrink, {60, 15});
    CHECK(shrunk->fontSize == 10 && shrunk->size == Size{60, 10});
    CHECK_EQ(TextLayout::Make("Word", {.size = 40, .overflow = TextFormat::Shrink, .box = {40, 200}})->lineCount,
             1);  // words aren't broken
    CHECK_EQ(TextLayout::Make(std::string(80, '6'), {.size = 20, .overflow = TextFormat::Shrink, .box = {400, 60}})
                 ->fontSize,
             20);  // unless they are endless
    const auto cut = make(TextFormat::Clamp, {40, 45});
    CHECK(!cut->fits && cut->lineCount == 2 && cut->letters.size() == 4);
    const auto dotted =
        TextLayout::Make(text, {.size = 20, .overflow = TextFormat::Clamp, .box = {50, 20}, .dots = true});
    CHECK(dotted->letters.size() == 2 && dotted->letters.back().character == U'…' && dotted->size == Size{40, 20});
    CHECK_EQ(TextLayout::Make("a\nb", {.size = 20, .spacing = 6})->size.height, 46);
}

TEST("A font size halfway between two pixel fonts uses the one with smaller pixels") {
    CHECK_EQ(TextLayout::Make("级", {.size = 34})->size.width, 32);  // 2 × 16 instead of 3 × 12
    CHECK_EQ(TextLayout::Make("级", {.size = 31})->size.width, 30);  // 2 × 15, since 2 × 16 has the same pixels
}

TEST("Caret positions map to letters and back") {
    const auto layout = TextLayout::Make("中文\n中", {.size = 20, .align = TextFormat::Right});
    struct Row {
        int letter;
        Vec2 at;
    };
    for (const Row& row : {Row{0, {0, 20}}, {1, {20, 20}}, {3, {20, 0}}, {4, {40, 0}}, {99, {40, 0}}})
        CHECK_EQ(layout->GetPosition(row.letter) == row.at, true, row.letter);
    CHECK_EQ(layout->FindLetter({12, 30}), 1);
    CHECK_EQ(layout->FindLetter({500, 30}), 2);   // before the line feed
    CHECK_EQ(layout->FindLetter({500, -50}), 4);  // after the last letter
    CHECK(TextLayout::Make("", {.size = 20})->GetPosition(0) == Vec2{0, 0});
}

TEST("WrapText keeps markup and tells whether the whole text fits") {
    struct Row {
        const char* text;
        int width, height;
        const char* expected;
        bool fits;
    };
    for (const Row& row : {Row{"中文中文", 40, 0, "中文\n中文", true},
                           {"中文中文中", 40, 40, "中文\n中文", false},
                           {"中文中文", 40, 40, "中文\n中文", true},
                           {"one two three", 75, 0, "one two\nthree", true},
                           {"[ff0000]中文[-]中文", 40, 0, "[ff0000]中文[-]\n中文", true},
                           {"中\n文", 40, 20, "中", false},
                           {"中文", 0, 0, "中文", true},
                           {"中文", 100, 10, "中文", false}}) {
        const Wrapped wrapped = WrapText(row.text, "", 20, row.width, row.height);
        CHECK_EQ(wrapped.text, row.expected, row.text);
        CHECK_EQ(wrapped.fits, row.fits, row.text);
    }
}

TEST("Bitmap fonts fall back to the default font for other letters; a missing font is logged once") {
    const ImagePtr picture = Image::FromPixels({{30, 10}, std::vector<uint8_t>(1200, 255)});
    Font::AddBitmap("markers", picture, 10, {{'f', {{0, 0, 8, 10}}}, {'g', {{10, 0, 10, 10}, 12}}});
    CHECK_EQ(TextLayout::Make("fg", {.font = "markers", .size = 20})->size.width, 16 + 24);
    CHECK_EQ(TextLayout::Make("f中", {.font = "markers", .size = 20})->size.width, 16 + 20);
    TestLog log;
    for (int i = 0; i < 3; ++i) CHECK_EQ(TextLayout::Make("中", {.font = "no such font", .size = 20})->size.width, 20);
    CHECK_EQ(log.Take().size(), 1u);
}
