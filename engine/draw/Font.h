// Typefaces and bitmap fonts by name. A missing font is one line in the log, and boxes in place of letters.
#pragma once
#include <map>

#include "Image.h"

namespace Font {

// A typeface file. The empty name is the game's own: a Chinese one of this system, unless set here; "bold" is its bold
// cut.
void Add(const std::string& name, const std::string& path);

// Letters cut out of a picture. Their height is the font size at which one pixel is one unit.
struct Letter {
    Rect place;       // in the picture, x and y from its top left
    int advance = 0;  // to the next letter; 0 is the letter's width
    Vec2 offset;      // moves it right and up
};
void AddBitmap(const std::string& name, const ImagePtr& picture, int size, const std::map<char32_t, Letter>& letters);

}  // namespace Font
