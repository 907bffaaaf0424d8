// Typefaces and bitmap fonts by name. An unknown name is logged once, and the default font is used instead.
#pragma once
#include <map>

#include "Image.h"

namespace Font {

// Registers a typeface file. The empty name is the default font and "bold" its bold version; if they aren't registered,
// Chinese fonts of the system are used.
void Add(const std::string& name, const std::string& path);

// A letter of a bitmap font, which is part of a picture.
struct Letter {
    Rect place;       // in the picture, from its top left
    int advance = 0;  // distance to the next letter; 0 means the letter's width
    Vec2 offset;      // moves the letter right and up
};
// `size` is the font size at which a pixel of the picture is one unit.
void AddBitmap(const std::string& name, const ImagePtr& picture, int size, const std::map<char32_t, Letter>& letters);

}  // namespace Font
