/*
 * Lays out text in lines and draws it with pictures of its letters. Make parses the markup into
 * letters, breaks them into lines, shrinks or cuts the text to fit its box and then sets the
 * positions. GetPosition, FindLetter and WrapText work on that result. Draw keeps the pictures in
 * Glyphs and makes them again when the scale, the outline's width or the generation of the texture
 * pages changes. Letters are referred to by index, and their `at` leads back to the byte in the
 * source text.
 */
#include "TextLayout.h"

#include <charconv>

#include "Glyphs.h"
#include "Screen.h"
#include "Utf.h"

using Letter = TextLayout::Letter;

namespace {

// ---- Markup ----

std::optional<Color> ParseColor(std::string_view tag) {
    // Takes 6 or 8 hexadecimal digits. The last two of 8 are the opacity, so FF000080 is red at
    // 128 / 255. from_chars stops at the first character that isn't a digit, so the tag is a
    // number only if it reaches the end.
    if (tag.size() != 6 && tag.size() != 8) return {};
    uint32_t value = 0;
    const char* end = tag.data() + tag.size();
    if (std::from_chars(tag.data(), end, value, 16).ptr != end) return {};
    return tag.size() == 6 ? Color::Rgb(value) : Color::Rgb(value >> 8, float(value & 255) / 255);
}

// Turns text into letters that have no positions yet. Known tags set the colour or underline of
// the letters after them, unknown ones stay in the text. A closed colour remains in layout.colors,
// because letters refer to it by index.
void Parse(const std::string& text, bool markup, TextLayout& layout) {
    // Limits the number of letters, because each takes half a kilobyte.
    constexpr size_t MAX_LETTERS = 10'000, MAX_TAG_LENGTH = 10;
    std::vector<int> open;  // stack of colours, as indices into layout.colors
    bool underline = false;
    for (size_t at = 0; at < text.size() && layout.letters.size() < MAX_LETTERS;) {
        // The longest tag, a colour with opacity, takes 10 characters with its brackets, so a lone
        // bracket doesn't cause a search through the whole text.
        const std::string_view start = std::string_view(text).substr(at, MAX_TAG_LENGTH);
        if (const size_t end = markup && text[at] == '[' ? start.find(']') : start.npos; end != start.npos) {
            const std::string_view tag = start.substr(1, end - 1);
            const std::optional<Color> color = ParseColor(tag);
            if (color) {
                open.push_back(int(layout.colors.size()));
                layout.colors.push_back(*color);
            } else if (tag == "-" && !open.empty()) open.pop_back();
            else if (tag == "u") underline = true;
            else if (tag == "/u") underline = false;
            // A "[-]" is removed even if no colour is open.
            if (color || tag == "-" || tag == "u" || tag == "/u") {
                at += end + 1;
                continue;
            }
        }
        std::string_view rest = std::string_view(text).substr(at);
        const char32_t c = Utf::Next(rest);
        // Without carriage returns, a carriage return and line feed make a single break. The
        // offset counts bytes of the source, tags included.
        if (c != '\r') layout.letters.push_back({c, int(at), 0, 0, 0, open.empty() ? -1 : open.back(), underline});
        at = text.size() - rest.size();
    }
}

// ---- Lines ----

bool IsWide(char32_t c) {
    // Covers Chinese characters, kana and hangul syllables, among others. CanBreak allows breaks
    // next to them without a blank.
    return (c >= 0x2E80 && c < 0xD7A4) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFE30 && c < 0xFE50) ||
           (c >= 0xFF00 && c < 0xFFE7) || c >= 0x20000;
}
// No line begins with a closing character or ends with an opening one.
bool IsClosing(char32_t c) {
    return std::u32string_view(U"!%),.:;?]}¢°’”›»…‥、。〉》」』】〕〗〞！％），．：；？］｝～·—々ー").find(c) !=
           std::u32string_view::npos;
}
bool IsOpening(char32_t c) {
    return std::u32string_view(U"([{‘“‹«〈《「『【〔〖〝（［｛￥$").find(c) != std::u32string_view::npos;
}

// The prohibitions come first, so a closing bracket stays on its line even after a blank. No break
// is allowed before a blank either: "a b" can break before the b, but not after the a.
bool CanBreak(char32_t before, char32_t after) {
    if (after == ' ' || IsClosing(after) || IsOpening(before)) return false;
    return before == ' ' || IsWide(before) || IsWide(after);
}

struct Line {
    size_t first, end;
    int width;
    bool breaksWord = false;  // broken inside a word
};

// Fills one line after the other and sets the letters' widths for this size, so it must run again
// when the size changes. The lines cover the letters without gaps. With a limit of 0, lines end
// just at line feeds. The result has at least one line, which is empty if there are no letters or
// if the text ends with a line feed.
std::vector<Line> BreakLines(std::vector<Letter>& letters, Font::Face& face, int size, int limit) {
    constexpr size_t LONGEST_WORD = 30;  // longer ones, such as links or "hahaha...", may be broken
    std::vector<Line> lines;
    size_t first = 0, breakAt = 0;  // start of the line; last possible break
    // x is the width so far, inked is the same without blanks at the end, and widthAtBreak is
    // inked at the last possible break. Wrapped lines are thus measured without their trailing
    // blanks.
    int x = 0, inked = 0, widthAtBreak = 0;
    const auto finish = [&](size_t end, int width, bool breaksWord = false) {
        lines.push_back({first, end, width, breaksWord});
        first = breakAt = end;
    };
    for (size_t i = 0; i < letters.size(); ++i) {
        Letter& l = letters[i];
        l.width = float(face.GetAdvance(l.character, size));
        if (l.character == '\n') {
            finish(i + 1, x);
            x = inked = 0;
            continue;
        }
        if (i > first && CanBreak(letters[i - 1].character, l.character)) {
            breakAt = i;
            widthAtBreak = inked;
        }
        // Blanks may exceed the limit.
        if (limit > 0 && x + int(l.width) > limit && l.character != ' ' && i > first) {
            // Without a possible break, the line ends inside the word. This is marked for shorter
            // words, so that Shrink tries a smaller size.
            if (breakAt > first) finish(breakAt, widthAtBreak);
            else finish(i, inked, i - first < LONGEST_WORD);
            x = 0;
            for (size_t k = first; k < i; ++k) x += int(letters[k].width);
        }
        x += int(l.width);
        if (l.character != ' ') inked = x;
    }
    finish(letters.size(), x);
    return lines;
}

// Ends a truncated text with three dots. They replace punctuation at its end, and as many letters as are needed to make
// room.
void AddDots(std::vector<Letter>& letters, Line& line, Font::Face& face, int size, int limit) {
    constexpr char32_t DOTS = U'…';
    const int width = face.GetAdvance(DOTS, size);
    // The dots take colour, underline and text offset from the last letter that is removed, or
    // from the end of the text if none is.
    Letter dots = letters.back();
    for (; letters.size() > line.first; letters.pop_back()) {
        const char32_t last = letters.back().character;
        // With a limit of 100, a width of 95 and dots of 12, a last letter of 9 has to go, because
        // 86 + 12 = 98 fits. If the whole line is used up, the dots stand alone.
        if (last != ' ' && last != '\n' && !IsClosing(last) && (limit <= 0 || line.width + width <= limit)) break;
        dots = letters.back();
        if (last != '\n') line.width -= int(letters.back().width);
    }
    dots.character = DOTS;
    dots.width = float(width);
    letters.push_back(dots);
    line.end = letters.size();
    line.width += width;
}

// There is no spacing below the last line: three lines of size 20 with spacing 4 are 3 * 24 - 4 =
// 68 high.
int HeightOf(size_t lines, int size, int spacing) { return int(lines) * (size + spacing) - spacing; }

}  // namespace

TextLayout::TextLayout() = default;
TextLayout::~TextLayout() = default;

std::shared_ptr<const TextLayout> TextLayout::Make(const std::string& text, const TextFormat& format) {
    const auto layout = std::make_shared<TextLayout>();
    Parse(text, format.markup, *layout);
    Font::Face& face = Font::Find(format.font);
    std::vector<Letter>& letters = layout->letters;
    int size = std::clamp(format.size, 1, 1000);
    // 0 means no limit, here and for the height.
    const int limit = format.overflow == TextFormat::Free ? 0 : format.box.width;
    const int height =
        format.overflow == TextFormat::Free || format.overflow == TextFormat::Height ? 0 : format.box.height;
    std::vector<Line> lines = BreakLines(letters, face, size, limit);
    const auto fits = [&] {
        const bool isTorn = std::any_of(lines.begin(), lines.end(), [](const Line& l) { return l.breaksWord; });
        const bool isWide =
            limit > 0 && std::any_of(lines.begin(), lines.end(), [&](const Line& l) { return l.width > limit; });
        return !isTorn && !isWide && (height <= 0 || HeightOf(lines.size(), size, format.spacing) <= height);
    };
    // The lines are broken again at each size, because smaller letters change the breaks too. Size
    // 1 is the end, whether the text fits or not.
    if (format.overflow == TextFormat::Shrink)
        while (size > 1 && !fits()) lines = BreakLines(letters, face, --size, limit);
    if (format.overflow == TextFormat::Clamp && height > 0) {
        // The first line stays even if it is higher than the box.
        while (lines.size() > 1 && HeightOf(lines.size(), size, format.spacing) > height) {
            lines.pop_back();
            layout->fits = false;
        }
        // The letters must end with the last line, because the loop below positions just those
        // that belong to a line.
        letters.resize(lines.back().end);
        if (!layout->fits && format.dots) {
            // With dots, a cut text counts as fitting.
            AddDots(letters, lines.back(), face, size, limit);
            layout->fits = true;
        }
    }

    layout->fontSize = size;
    layout->lineHeight = size + format.spacing;
    layout->lineCount = int(lines.size());
    layout->size.height = HeightOf(lines.size(), size, format.spacing);
    for (const Line& l : lines) layout->size.width = std::max(layout->size.width, l.width);
    for (size_t n = 0; n < lines.size(); ++n) {
        // Aligns within the widest line, not within the box. In a width of 100, a line of 60
        // starts at 0, 20 or 40 for an align of 0, 1 or 2.
        int x = (layout->size.width - lines[n].width) * format.align / 2;
        // Needed for an empty last line, where the loop below doesn't run.
        if (n + 1 == lines.size()) layout->m_endX = x;
        for (size_t i = lines[n].first; i < lines[n].end; ++i) {
            letters[i].x = float(x);
            letters[i].line = int(n);
            x += int(letters[i].width);
            layout->m_endX = x;
        }
    }
    // A plain pointer, so the face must outlive the layout.
    layout->m_face = &face;
    return layout;
}

// Returns the lower left corner of a letter's place in its line, measured from the text's lower
// edge. With three lines of size 20 and spacing 4, the first is at 68 - 20 = 48 and the last at 68
// - 48 - 20 = 0. An index past the end gives the point after the last letter, as a text cursor
// needs it.
Vec2 TextLayout::GetPosition(int letter) const {
    const bool isLast = letter >= int(letters.size());
    const int line = isLast ? lineCount - 1 : letters[size_t(std::max(0, letter))].line;
    return {isLast ? float(m_endX) : letters[size_t(std::max(0, letter))].x,
            float(size.height - line * lineHeight - fontSize)};
}

// Points above or below the text count for the first or last line. Within the line, the right half
// of a letter leads to the index after it.
int TextLayout::FindLetter(Vec2 p) const {
    const int line = std::clamp(int(std::floor((float(size.height) - p.y) / float(std::max(1, lineHeight)))), 0,
                                std::max(0, lineCount - 1));
    int last = -1;
    for (size_t i = 0; i < letters.size(); ++i) {
        if (letters[i].line != line) continue;
        last = int(i);
        // Stopping at the line feed keeps a point beyond the line's end from leading to the next
        // line.
        if (letters[i].character == '\n' || p.x < letters[i].x + letters[i].width / 2) return last;
    }
    return last + 1;
}

// Returns the text with line feeds where the layout wraps it. It copies stretches of the source by
// byte offset instead of joining letters, because the parser leaves out some characters.
Wrapped WrapText(const std::string& text, const std::string& font, int size, int width, int height) {
    const auto layout = TextLayout::Make(text, {.font = font,
                                                .size = size,
                                                .overflow = height > 0 ? TextFormat::Clamp : TextFormat::Height,
                                                .box = {width, height}});
    Wrapped out{"", layout->fits && (height <= 0 || layout->size.height <= height)};
    size_t from = 0;
    const auto& letters = layout->letters;
    for (size_t i = 1; i < letters.size(); ++i) {
        if (letters[i].line == letters[i - 1].line || letters[i - 1].character == '\n') continue;
        // The line feed replaces a blank before it.
        const size_t at = size_t(letters[i].at),
                     blank = letters[i - 1].character == ' ' ? size_t(letters[i - 1].at) : at;
        // For "ab cd" wrapped before the c, at is 3 and blank is 2, so this adds "ab" and a line
        // feed and continues at 3. The last append keeps what stands between the blank and the
        // next letter, such as a carriage return.
        out.text.append(text, from, blank - from)
            .append("\n")
            .append(text, std::min(at, blank + 1), blank == at ? 0 : at - blank - 1);
        from = at;
    }
    std::string_view rest = std::string_view(text).substr(from);
    if (!layout->fits && !letters.empty()) {  // remove what was cut off
        // Both views reach to the end of the text, so the bytes that follow the last kept letter
        // can be taken off the end of rest.
        std::string_view last = std::string_view(text).substr(size_t(letters.back().at));
        Utf::Next(last);
        rest.remove_suffix(last.size());
    }
    if (!layout->fits && rest.ends_with('\n')) rest.remove_suffix(1);
    out.text += rest;
    return out;
}

// ---- Drawing ----

struct TextLayout::Glyphs {
    struct Piece {
        Graphics::Region region;
        Rect place;  // in pixels, from the text's lower left corner
        int letter;
    };
    std::vector<Piece> letters, outlines;
    float scale = 0;  // pixels per unit; 0 before the first draw
    Vec2 outline;     // pixels
    uint64_t generation = 0;
    float lastScale = 0;  // scale of the last draw
    int times = 0;        // number of repeated draws at that scale

    float Choose(float shown);  // returns the scale for the letters' pictures
    void Make(const TextLayout& layout, TextLook::Effect effect);
};

static bool IsSame(float a, float b) { return std::abs(a - b) < 0.0005f * b; }

// Letters are painted at exactly the size at which they are shown, unless it is changing. While a window pops up, the
// letters for its final size are scaled, because new ones for every frame would fill the texture pages.
float TextLayout::Glyphs::Choose(float shown) {
    constexpr int STABLE_FRAMES = 3;  // frames at the same scale
    // The fourth draw in a row at the same scale reaches a count of 3.
    times = IsSame(lastScale, shown) ? times + 1 : 0;
    lastScale = shown;
    if (times >= STABLE_FRAMES && !IsSame(scale, shown)) return shown;
    if (scale != 0) return scale;
    const float rest = Screen::GetUnit();
    // Applies to the first draw. With a unit of 2, a text shown at 1 gets pictures for 2, which
    // are then scaled down, while one shown at 3 gets them for 3.
    return shown < rest * 1.25f && !IsSame(rest, shown) ? rest : shown;
}

void TextLayout::Glyphs::Make(const TextLayout& layout, TextLook::Effect effect) {
    // If the pages are full, all letters are dropped, including those of this text: then start again.
    for (int tries = 0; tries < 2 && generation != Graphics::device.generation; ++tries) {
        // Stored before the glyphs are requested. If the pages are emptied on the way, the numbers
        // differ afterwards and the loop starts again.
        generation = Graphics::device.generation;
        letters.clear();
        outlines.clear();
        const int pixels = Font::ToPixels(layout.fontSize, scale);
        const float descent = std::floor(layout.m_face->GetDescent() * float(pixels) + 0.5f);
        const Graphics::Region white = Image::WhitePixel()->GetRegion();
        const float u = (white.left + white.right) / 2, v = (white.top + white.bottom) / 2;
        const Vec2 d = outline;
        // Pieces are added in the order of the letters, which Draw needs in order to stop at
        // look.visible.
        const auto add = [&](std::vector<Piece>& pieces, const Font::Glyph& glyph, Vec2 pen, int letter) {
            if (glyph.region.page)
                pieces.push_back({glyph.region,
                                  {pen.x + glyph.place.x, pen.y + glyph.place.y, glyph.place.width, glyph.place.height},
                                  letter});
        };
        for (int i = 0; i < int(layout.letters.size()); ++i) {
            const Letter& l = layout.letters[size_t(i)];
            const Vec2 corner = layout.GetPosition(i) * scale;
            // The pen is on whole pixels to keep the pictures sharp, and above the line's lower
            // edge by the descent.
            const Vec2 pen{std::floor(corner.x + 0.5f), std::floor(corner.y + 0.5f) + descent};
            if (l.character != ' ' && l.character != '\n') {
                add(letters, layout.m_face->GetGlyph(l.character, layout.fontSize, scale, {}), pen, i);
                if (effect >= TextLook::Outline && layout.m_face->HasOutlines())
                    add(outlines, layout.m_face->GetGlyph(l.character, layout.fontSize, scale, d), pen, i);
                else if (effect >= TextLook::Outline) {
                    // Faces without outlines get shifted copies of the letter instead: four
                    // straight ones, or also the four diagonal ones for Outline8.
                    const Font::Glyph copy = layout.m_face->GetGlyph(l.character, layout.fontSize, scale, {});
                    for (const Vec2 way : {Vec2{-1, -1}, {-1, 1}, {1, -1}, {1, 1}, {0, 1}, {0, -1}, {1, 0}, {-1, 0}})
                        if (effect == TextLook::Outline8 || way.x == 0 || way.y == 0)
                            add(outlines, copy, pen + way * d, i);
                }
            }
            if (!l.underline) continue;
            // At 32 pixels the underline is 2 thick. It ends where the pen of the next letter
            // starts, so the pieces of a line join, and blanks have one too.
            const float thick = std::max(1.0f, std::floor(float(pixels) / 14)),
                        low = pen.y - descent + std::floor(descent / 4);
            const Rect place{pen.x, low, std::floor(corner.x + l.width * scale + 0.5f) - pen.x, thick};
            letters.push_back({{white.page, u, v, u, v}, place, i});
            if (effect >= TextLook::Outline)
                outlines.push_back({{white.page, u, v, u, v},
                                    {place.x - d.x, place.y - d.y, place.width + 2 * d.x, place.height + 2 * d.y},
                                    i});
        }
    }
    // Nothing is shown then. As the numbers still differ, the next Draw tries again.
    if (generation != Graphics::device.generation) {  // doesn't fit on the pages
        letters.clear();
        outlines.clear();
    }
}

// Darkens bright markup colours in dark text without an outline. The lightness is a sum of
// squares, so the factor is a square root: 0.68 gives sqrt(0.17 / 0.68) = 0.5, and half the colour
// has a lightness of 0.17.
Color TextLook::AdaptMarkupColor(Color markup) const {
    const auto light = [](Color c) { return 0.21f * c.r * c.r + 0.72f * c.g * c.g + 0.07f * c.b * c.b; };
    constexpr float BRIGHTEST = 0.17f, DARK = 0.25f;
    const bool isOnLight = effect < Outline && light(color) < DARK;
    if (!isOnLight || light(markup) <= BRIGHTEST) return markup;
    const float darker = std::sqrt(BRIGHTEST / light(markup));
    return {markup.r * darker, markup.g * darker, markup.b * darker, markup.a};
}

// Whether the text is completely outside the clip area, like most rows of a long list.
static bool IsClipped(const TextLayout& text, Vec2 origin, Vec2 scale) {
    // A margin of one line on each side leaves room for shadows, outlines and letters that reach
    // beyond their place.
    const float line = float(text.lineHeight);
    const float left = origin.x - line * scale.y, right = origin.x + (float(text.size.width) + line) * scale.x;
    const float low = origin.y - line * scale.y, high = origin.y + (float(text.size.height) + line) * scale.y;
    const SDL_Rect& clip = Graphics::device.clip;
    // The clip area is measured downwards, positions upwards. In a height of 1080, a clip at 100
    // that is 200 high covers 780 to 980.
    const float top = float(Graphics::device.size.height - clip.y);
    return right < float(clip.x) || left > float(clip.x + clip.w) || high < top - float(clip.h) || low > top;
}

void TextLayout::Draw(const Affine& frame, Vec2 lowerLeft, const TextLook& look) const {
    if (!Canvas::Get().IsDrawing() || letters.empty() || look.color.a <= 0) return;
    const float scaleX = frame.right.Length(), scale = frame.up.Length();
    if (scale <= 0 || scaleX <= 0) return;
    const Vec2 origin = frame * lowerLeft;
    const bool isUpright =
        frame.right.x > 0 && frame.up.y > 0 && std::abs(frame.right.y) + std::abs(frame.up.x) < 0.0005f * scale;
    if (isUpright && IsClipped(*this, origin, {scaleX, scale})) return;

    if (!m_glyphs) m_glyphs = std::make_unique<Glyphs>();
    Glyphs& g = *m_glyphs;
    // Text that would need letters above MAX_PIXELS is drawn with smaller pictures, scaled up.
    const float unit = std::min(g.Choose(scale), float(Font::MAX_PIXELS) / float(fontSize));
    const bool isOutlined = look.effect >= TextLook::Outline;
    const Vec2 outline = isOutlined ? Vec2{std::max(0.5f, std::abs(look.distance.x) * unit),
                                           std::max(0.5f, std::abs(look.distance.y) * unit)}
                                    : Vec2();
    // 0 marks the pictures as outdated, which works as long as the device's generation isn't 0.
    if (unit != g.scale || !(outline == g.outline)) g.generation = 0;
    g.scale = unit;
    g.outline = outline;
    if (g.generation != Graphics::device.generation) g.Make(*this, look.effect);

    const bool isSharp = isUpright && IsSame(unit, scale) && IsSame(scaleX, scale);
    const Vec2 start = isSharp ? Vec2{std::floor(origin.x + 0.5f), std::floor(origin.y + 0.5f)} : origin;
    // Converts from pixels of the pictures to pixels on the canvas. With pictures for a scale of 2
    // and a frame of scale 1, a picture's pixel covers half a pixel.
    const Vec2 right = isSharp ? Vec2{1, 0} : frame.right * (1 / unit),
               up = isSharp ? Vec2{0, 1} : frame.up * (1 / unit);
    const auto show = [&](const std::vector<Glyphs::Piece>& pieces, Vec2 from, auto colorOf) {
        for (const Glyphs::Piece& p : pieces) {
            // Blanks and line feeds count towards the limit, because it is compared with the
            // letter's index.
            if (look.visible >= 0 && p.letter >= look.visible) break;
            const auto [low, high] = colorOf(p);
            const Vec2 a = from + right * p.place.x + up * p.place.y, w = right * p.place.width,
                       h = up * p.place.height;
            const Graphics::Region& r = p.region;
            const SDL_Vertex corners[4] = {
                Graphics::Vertex(a, r.left, r.bottom, low), Graphics::Vertex(a + w, r.right, r.bottom, low),
                Graphics::Vertex(a + w + h, r.right, r.top, high), Graphics::Vertex(a + h, r.left, r.top, high)};
            Graphics::Add(*r.page, corners);
        }
    };

    if (look.effect != TextLook::None) {
        const SDL_Color packed = Graphics::Pack(look.effectColor, Canvas::Normal);
        // A positive distance.y moves the shadow down, as y points up here.
        const Vec2 fall =
            look.effect == TextLook::Shadow ? frame.right * look.distance.x - frame.up * look.distance.y : Vec2();
        const Vec2 from = isSharp ? start + Vec2{std::round(fall.x), std::round(fall.y)} : start + fall;
        show(isOutlined ? g.outlines : g.letters, from, [&](const auto&) { return std::pair(packed, packed); });
    }
    // No letter has the colour -2, so the first one packs its colour. Later ones do so when the
    // colour changes.
    int packedFor = -2;
    SDL_Color packed{};
    show(g.letters, start, [&](const Glyphs::Piece& p) {
        const Letter& l = letters[size_t(p.letter)];
        const auto color = [&] {
            // The look's opacity applies to markup colours too, so a text fades as a whole.
            return l.color < 0 ? look.color
                               : look.AdaptMarkupColor(colors[size_t(l.color)]) * Color{1, 1, 1, look.color.a};
        };
        if (look.gradient) {
            // The gradient spans the line's height, not the letter's, so a low letter shows just
            // the lower part of it.
            const float bottom = (float(size.height - l.line * lineHeight) - float(fontSize)) * unit;  // of the line
            const auto at = [&](float y) {
                return Graphics::Pack(Lerp(look.bottom, look.top, (y - bottom) / (float(fontSize) * unit)) * color(),
                                      Canvas::Normal);
            };
            return std::pair(at(p.place.y), at(p.place.y + p.place.height));
        }
        if (packedFor != l.color) {
            packed = Graphics::Pack(color(), Canvas::Normal);
            packedFor = l.color;
        }
        return std::pair(packed, packed);
    });
}
