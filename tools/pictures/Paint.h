// Paint: pictures composed of shaded parts, the farthest first.
//
// Every part is lit from above left as if it were round, and reduced to the five tones of its colour. Where it covers
// another part, a thin dark line separates them. Outline() adds a line one pixel wide around the whole picture.
// Positions are in pixels, x to the right and y down, with the centres of pixels at .5. Angles are in radians,
// clockwise.
#pragma once
#include "../../wire/Standard.h"

struct Colour {  // of shaded parts; each value from 0 to 1
    float hue, saturation, value;
};
struct Rgba {  // of flat pixels
    uint8_t r = 0, g = 0, b = 0, a = 255;
    bool operator==(const Rgba&) const = default;
};
struct Point {
    float x, y;
};
struct Normal {  // direction of a surface; z points out of the picture
    float x, y, z;
};

Rgba Rgb(uint32_t rgb, uint8_t alpha = 255);  // Rgb(0x2E2242)
Colour Hex(uint32_t rgb);                     // for a shaded part
Colour Hex(Rgba);
Rgba Mix(Rgba from, Rgba to, float share);
Rgba Shade(Rgba, float factor);       // brighter if factor is above 1
Colour Darker(Colour, float factor);  // changes only the value
std::array<Rgba, 5> Tones(Colour);    // dark to light; shadows are bluer, lights yellower and paler

inline constexpr Rgba Ink{46, 34, 66}, Blush{250, 150, 150}, Mouth{90, 45, 55}, White{255, 255, 255}, Clear{0, 0, 0, 0};

struct Look {            // how a part is drawn. Set only what differs from the defaults: {.glow = 0.2f}
    bool line = true;    // a dark line where it covers another part
    float glow = 0;      // brightens all tones; 0.2 for a belly, 0.9 for a face
    bool front = false;  // left out when the picture shows the back
};

class Picture {
public:
    explicit Picture(int width, int height = 0, bool back = false);  // height 0: square
    // Sets the pixel from which positions count (default: top left), so that a picture can be widened on all sides.
    Picture& From(int x, int y);
    // Everything drawn from now on is scaled by `share`, except the width of lines.
    Picture& Shrink(float share);

    // Shaded parts. All of them return the picture, so that calls can be chained.
    Picture& Ball(float x, float y, float halfWidth, float halfHeight, Colour, float turn = 0, Look = {});
    Picture& Pair(float offset, float y, float halfWidth, float halfHeight, Colour, float turn = 0,
                  Look = {});                                                                       // two, mirrored
    Picture& Patch(float x, float y, float halfWidth, float halfHeight, Colour = {.11f, .22f, 1});  // belly, muzzle
    Picture& Tube(const std::vector<Point>& bend, float startRadius, float endRadius, Colour, Look = {});
    Picture& Spike(Point left, Point tip, Point right, Colour, Look = {});
    Picture& Ears(Point outer, Point tip, Point inner, Colour, Look = {});  // two spikes; x is counted from the middle
    Picture& Box(float x, float y, float width, float height, float corner, Colour,
                 Look = {});  // bevelled; x, y is the top left corner
    Picture& Arc(float x, float y, float radius, float thickness, float from, float to, Colour,
                 Look = {});  // angles: 0 is right

    // Flat pixels
    Picture& Put(int x, int y, Rgba colour, Rgba edge);  // edge: colour of the outline beside it
    Picture& Dot(int x, int y, Rgba);
    Picture& Dots(std::initializer_list<std::pair<int, int>>, Rgba);  // not drawn when the picture shows the back
    Picture& Line(int x0, int y0, int x1, int y1, Rgba);
    Picture& Fill(int x, int y, int width, int height, Rgba);
    Picture& Shape(const std::vector<Point>& corners, Rgba);  // a flat polygon
    Picture& Pixels(int x, int y, std::initializer_list<std::string_view> rows,
                    std::initializer_list<std::pair<char, Rgba>> colours);  // one letter per pixel; others are skipped
    // Eyes 4 x 6, a smile 4 wide, cheeks 2 wide.
    Picture& Face(std::initializer_list<int> eyes, int eyeY, std::optional<std::pair<int, int>> smile = {},
                  std::initializer_list<int> cheeks = {});

    // The whole picture
    Picture& Outline();  // parts need a free pixel at the border of the picture
    Picture& Shadow(float x, float y, float halfWidth, float halfHeight,
                    Rgba = {40, 30, 60, 90});  // drawn below everything else
    Picture& Draw(const Picture&, int x, int y);
    Picture Flipped() const;  // mirrored horizontally
    Picture Scaled(int factor) const;
    Picture Cut(int x, int y, int width, int height) const;
    std::string Png() const;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    bool Back() const { return m_back; }
    bool Has(int x, int y) const { return x >= -m_left && y >= -m_top && x < m_width - m_left && y < m_height - m_top; }
    Rgba At(int x, int y) const { return Has(x, y) ? m_pixels[Index(x, y)].colour : Clear; }

    // Paints the area that `surface` covers. `surface` gets the centre of a pixel and returns the surface's direction
    // there, or nothing outside. The first four arguments are the bounds within which it is called.
    using Surface = std::function<std::optional<Normal>(float x, float y)>;
    Picture& Paint(float left, float top, float right, float bottom, const Surface& surface, Colour, Look = {});

private:
    struct Pixel {
        Rgba colour = Clear;
        Rgba edge = Clear;  // colour of the outline beside it
    };
    void Set(int x, int y, Rgba);
    int Index(int x, int y) const { return (y + m_top) * m_width + x + m_left; }

    int m_width, m_height, m_left = 0, m_top = 0;
    bool m_back;
    float m_share = 1;
    std::vector<Pixel> m_pixels;
};
