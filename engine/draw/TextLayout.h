// A text broken into lines. It is made once for a text and its format, and is then cheap to draw every frame.
//
// Markup: [rrggbb] or [rrggbbaa] starts a colour, [-] returns to the previous one, [u] and [/u] underline. Other
// brackets are plain text. Lines break at line feeds, between Chinese characters and after blanks.
#pragma once
#include "Canvas.h"

namespace Font {
class Face;
}

struct TextFormat {
    enum Align : int { Left, Center, Right };
    // Shrink reduces the font size until the text fits into the box. Free ignores the box. Height wraps at its width.
    // Clamp also cuts off lines that exceed its height.
    enum Overflow : int { Shrink, Free, Height, Clamp };
    std::string font;    // as registered in Font; empty means the default font
    int size = 24;       // font size in units
    int spacing = 0;     // units added between lines
    Align align = Left;  // of lines that are shorter than the longest one
    Overflow overflow = Free;
    Size box;            // in units; 0 means no limit
    bool markup = true;  // false shows markup as plain text
    bool dots = false;   // Clamp puts dots at the end
    bool operator==(const TextFormat&) const = default;
};

struct TextLook {
    enum Effect : int { None, Shadow, Outline, Outline8 };
    Color color;  // its alpha also applies to colours of the markup, but not to the effect
    Effect effect = None;
    Color effectColor{0, 0, 0, 1};
    Vec2 distance{1, 1};  // in units; a shadow falls to the right and down
    bool gradient = false;
    Color top, bottom;  // multiplied with `color`
    int visible = -1;   // number of letters to draw; negative means all

    // Returns the colour in which to draw a colour of the markup. If `color` is dark, the background is light, so
    // bright markup is darkened to stay readable.
    Color AdaptMarkupColor(Color markup) const;
};

struct TextLayout {
    struct Letter {
        char32_t character;
        int at;          // index of its first byte in the text
        float x, width;  // in units; x from the left edge
        int line;
        int color = -1;  // index into `colors`; negative means TextLook::color
        bool underline = false;
    };
    Size size;  // of the text, not of the box
    int lineCount = 0;
    int lineHeight = 0;           // distance from one line to the next
    int fontSize = 0;             // after shrinking
    bool fits = true;             // false if text was cut off without dots
    std::vector<Letter> letters;  // without markup, but with line feeds
    std::vector<Color> colors;    // of the markup

    static std::shared_ptr<const TextLayout> Make(const std::string& text, const TextFormat& format);

    // Positions are relative to the lower left corner of the text.
    Vec2 GetPosition(int letter) const;   // lower left corner of the letter; letters.size() is the end of the text
    int FindLetter(Vec2 position) const;  // index of the letter before which a caret at this position belongs
    void Draw(const Affine& frame, Vec2 lowerLeft, const TextLook& look) const;

    TextLayout();
    ~TextLayout();

private:
    struct Glyphs;  // positions of the letters on the texture pages
    mutable std::unique_ptr<Glyphs> m_glyphs;
    Font::Face* m_face = nullptr;
    int m_endX = 0;
};

struct Wrapped {
    std::string text;
    bool fits = true;
};
// Inserts line feeds where the text has to break; the markup stays. If the text is higher than `height`, the last lines
// are cut off and `fits` is false. 0 means no limit.
Wrapped WrapText(const std::string& text, const std::string& font, int size, int width, int height = 0);
