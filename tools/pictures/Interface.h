// Interface: what the pictures of windows and of the main screen have in common. They are drawn in frame pixels and
// saved at twice the size: a frame pixel covers 2 x 2 screen units.
#pragma once
#include "Sets.h"

// Not inline, since other recipes have colours with the same names.
const Rgba Paper = Rgb(0xFFF6E0), Sand = Rgb(0xF0DCB4), Edge = Rgb(0xB0805C), Drab = Rgb(0xB8A08C);
const std::array<Rgba, 6> Qualities{Rgb(0xE6DCCC), Rgb(0x84CC74), Rgb(0x78B0F0),
                                    Rgb(0xB88CE8), Rgb(0xF8A850), Rgb(0xF07868)};  // white to red
const Rgba Blue = Rgb(0x568EE0), Green = Rgb(0x68B85C), Amber = Rgb(0xFAC454), Red = Rgb(0xE26054);

Rgba Outlined(Rgba);  // the colour of the outline around something of this colour

// A filled box whose corners are cut off in `cut` steps.
Picture& Plate(Picture&, int x, int y, int width, int height, int cut, Rgba);

Picture TinyStar(Rgba);                            // 12 wide
std::vector<int> WidthsOf(std::string_view icon);  // in frame pixels, the original first; empty for other pictures

Picture Rimmed(const Picture&, Rgba = Paper);  // adds one pixel on each side for a rim

struct Border {  // the part that isn't stretched, in frame pixels
    int left, right, top, bottom;
};
// A raised button: a light top line, a lighter upper half, a dark foot.
Picture Key(Rgba, int width = 24, int height = 28, int foot = 3);
inline constexpr Border KeyBorder{5, 5, 13, 7};
std::string BorderLine(const std::string& name, Border);  // a line of the text file <atlas>.txt beside the pictures
