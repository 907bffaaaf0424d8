// A text set in lines: made once for a text and its format, cheap to draw each frame.
//
// [rrggbb] or [rrggbbaa] opens a colour, [-] closes the last one, [u] and [/u] underline. Any other bracket is plain
// text. Lines break at real line feeds, between Chinese characters and after blanks.
#pragma once
#include "Canvas.h"

namespace Font {
class Face;
}

struct TextFormat {
    enum Align : int { Left, Center, Right };
    enum Overflow : int { Shrink, Free, Height, Clamp };  // into the box; grows; wraps and grows in height; cut off
    std::string font;                                     // as told to Font; empty is the game's own
    int size = 24;                                        // of the letters, in units
    int spacing = 0;                                      // added between lines
    Align align = Left;                                   // of short lines beside the longest
    Overflow overflow = Free;
    Size box;            // 0 is no limit
    bool markup = true;  // off shows brackets as they are
    bool dots = false;   // end what is cut off
    bool operator==(const TextFormat&) const = default;
};

struct TextLook {
    enum Effect : int { None, Shadow, Outline, Outline8 };
    Color color;  // its alpha fades the markup's colours too, not the effect's
    Effect effect = None;
    Color effectColor{0, 0, 0, 1};
    Vec2 distance{1, 1};  // units; a shadow falls right and down
    bool gradient = false;
    Color top, bottom;  // multiplied with the colour
    int visible = -1;   // so many letters; below 0 all

    // What a colour of the markup becomes. Dark letters lie on light ground, where bright ones couldn't be read.
    Color Mark(Color markup) const;
};

struct TextLayout {
    struct Letter {
        char32_t character;
        int at;          // byte of the text
        float x, width;  // from the left edge
        int line;
        int color = -1;  // of `colors`; below 0 the label's own
        bool underline = false;
    };
    Size size;  // of the whole text; the box takes no part in it
    int lineCount = 0;
    int lineHeight = 0;           // from one line to the next
    int fontSize = 0;             // after shrinking
    bool fits = true;             // false when something was cut off without dots
    std::vector<Letter> letters;  // without markup; line feeds count
    std::vector<Color> colors;    // of the markup

    static std::shared_ptr<const TextLayout> Make(const std::string& text, const TextFormat& format);

    // Positions count from the lower left corner of the text.
    Vec2 GetPosition(int letter) const;   // lower left corner of the letter's place; the end for one past the last
    int FindLetter(Vec2 position) const;  // the letter before which a caret put there would stand
    void Draw(const Affine& frame, Vec2 lowerLeft, const TextLook& look) const;

    TextLayout();
    ~TextLayout();

private:
    struct Glyphs;  // where the letters lie on the texture pages
    mutable std::unique_ptr<Glyphs> m_glyphs;
    Font::Face* m_face = nullptr;
    int m_endX = 0;
};

// The text with line feeds where it breaks, markup untouched. Lines below the height are cut off, and it does not fit.
// 0 is no limit.
struct Wrapped {
    std::string text;
    bool fits = true;
};
Wrapped WrapText(const std::string& text, const std::string& font, int size, int width, int height = 0);
