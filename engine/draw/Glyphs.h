// Inside the drawing layer: the letters of a font, measured and as pictures on the texture pages.
#pragma once
#include "Font.h"
#include "Graphics.h"

namespace Font {

constexpr int MOST_PIXELS = 400;  // of a letter's height; larger ones are enlarged pictures

// The picture of a letter, and where it lies around the pen on the base line, in pixels, y up.
struct Glyph {
    Graphics::Region region;
    Rect place;
};

class Face {
public:
    virtual ~Face() = default;
    virtual int GetAdvance(char32_t character, int size) = 0;  // whole units, the same on every screen
    virtual float GetDescent() const { return 0; }  // what lies below the base line, as a part of the font size
    // At so many pixels a unit. An outline widens the letter by some more; fonts of pictures have none.
    virtual Glyph GetGlyph(char32_t character, int size, float scale, Vec2 outline) = 0;
    virtual bool HasOutlines() const { return true; }
};
Face& Find(const std::string& name);

inline int ToPixels(int size, float scale) { return std::clamp(int(float(size) * scale + 0.5f), 1, MOST_PIXELS); }

}  // namespace Font
