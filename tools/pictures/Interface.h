// Interface: what the pictures of windows and of the main screen share. They are drawn in frame pixels and written
// twice as large: a frame pixel covers 2 x 2 units of the screen.
#pragma once
#include "Sets.h"

// Not inline: other recipes have colours of the same names.
const Rgba Paper = Rgb(0xFFF6E0), Sand = Rgb(0xF0DCB4), Edge = Rgb(0xB0805C), Drab = Rgb(0xB8A08C);
const std::array<Rgba, 6> Qualities{Rgb(0xE6DCCC), Rgb(0x84CC74), Rgb(0x78B0F0),
                                    Rgb(0xB88CE8), Rgb(0xF8A850), Rgb(0xF07868)};  // white to red
const Rgba Blue = Rgb(0x568EE0), Green = Rgb(0x68B85C), Amber = Rgb(0xFAC454), Red = Rgb(0xE26054);

Rgba Outlined(Rgba);  // the line round something of this colour

// A filled box whose corners are cut in `cut` steps.
Picture& Plate(Picture&, int x, int y, int width, int height, int cut, Rgba);

Picture TinyStar(Rgba);                            // 12 wide
std::vector<int> WidthsOf(std::string_view icon);  // its own first, in frame pixels; none when it is no icon

Picture Rimmed(const Picture&, Rgba = Paper);  // one pixel more on every side, for a rim

struct Border {  // what keeps its size when a picture is stretched, in frame pixels
    int left, right, top, bottom;
};
// A raised key, for a button: light top line, lighter upper half, dark foot.
Picture Key(Rgba, int width = 24, int height = 28, int foot = 3);
inline constexpr Border KeyBorder{5, 5, 13, 7};
std::string BorderLine(const std::string& name, Border);  // for the text file beside the pictures: <atlas>.txt
