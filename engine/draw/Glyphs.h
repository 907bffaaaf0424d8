// Internal to engine/draw: the sizes of a font's letters, and their pictures on the texture pages.
#pragma once
#include "Font.h"
#include "Graphics.h"

namespace Font {

constexpr int MAX_PIXELS = 400;  // maximum height of a letter's picture; larger letters are scaled up

// A letter's picture, and its position relative to the pen on the base line, in pixels, y up.
struct Glyph {
    Graphics::Region region;
    Rect place;
};

class Face {
public:
    virtual ~Face() = default;
    virtual int GetAdvance(char32_t character, int size) = 0;  // in whole units, the same on every screen
    virtual float GetDescent() const { return 0; }  // depth below the base line, as a fraction of the font size
    // `scale` is in pixels per unit. `outline` widens the letter by so many pixels, unless HasOutlines is false.
    virtual Glyph GetGlyph(char32_t character, int size, float scale, Vec2 outline) = 0;
    virtual bool HasOutlines() const { return true; }
};
Face& Find(const std::string& name);

inline int ToPixels(int size, float scale) { return std::clamp(int(float(size) * scale + 0.5f), 1, MAX_PIXELS); }

}  // namespace Font
