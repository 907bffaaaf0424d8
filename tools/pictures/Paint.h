// Paint: pictures out of shaded parts, laid over each other, the farthest first.
//
// Every part is lit as if it were round, from above left, and cut into the five tones of its colour. Where it covers
// another part, a thin dark line parts them. Outline() closes the picture with a line one pixel wide. Positions are
// pixels, x to the right and y down, pixel centres at .5; angles are radians, clockwise.
#pragma once
#include "../../wire/Standard.h"

struct Colour {  // of shaded parts; each 0..1
    float hue, saturation, value;
};
struct Rgba {  // of flat pixels
    uint8_t r = 0, g = 0, b = 0, a = 255;
    bool operator==(const Rgba&) const = default;
};
struct Point {
    float x, y;
};
struct Normal {  // where a surface faces; z comes out of the picture
    float x, y, z;
};

Rgba Rgb(uint32_t rgb, uint8_t alpha = 255);  // Rgb(0x2E2242)
Colour Hex(uint32_t rgb);                     // the same for a shaded part
Colour Hex(Rgba);
Rgba Mix(Rgba from, Rgba to, float share);
Rgba Shade(Rgba, float factor);       // brighter above 1
Colour Darker(Colour, float factor);  // scales the value only
std::array<Rgba, 5> Tones(Colour);    // dark to light; shadows lean to blue, lights to yellow and pale

inline constexpr Rgba Ink{46, 34, 66}, Blush{250, 150, 150}, Mouth{90, 45, 55}, White{255, 255, 255}, Clear{0, 0, 0, 0};

struct Look {            // how a part is painted; give only what differs: {.glow = 0.2f}
    bool line = true;    // a dark line where it covers another part
    float glow = 0;      // brightens all tones; 0.2 for a belly, 0.9 for a face
    bool front = false;  // left out when the picture is seen from behind
};

class Picture {
public:
    explicit Picture(int width, int height = 0, bool back = false);  // height 0: square
    // The pixel from which positions count, in place of the top left one: so pictures can be widened on all sides.
    Picture& From(int x, int y);
    // What follows is painted so much smaller than told, with lines as fine as ever.
    Picture& Shrink(float share);

    // Shaded parts. All of them return the picture, so that calls can be chained.
    Picture& Ball(float x, float y, float halfWidth, float halfHeight, Colour, float turn = 0, Look = {});
    Picture& Pair(float offset, float y, float halfWidth, float halfHeight, Colour, float turn = 0,
                  Look = {});                                                                       // mirrored
    Picture& Patch(float x, float y, float halfWidth, float halfHeight, Colour = {.11f, .22f, 1});  // belly, muzzle
    Picture& Tube(const std::vector<Point>& bend, float startRadius, float endRadius, Colour, Look = {});
    Picture& Spike(Point left, Point tip, Point right, Colour, Look = {});
    Picture& Ears(Point outer, Point tip, Point inner, Colour, Look = {});  // two spikes; x counts from the middle
    Picture& Box(float x, float y, float width, float height, float corner, Colour,
                 Look = {});  // bevelled, x y is top left
    Picture& Arc(float x, float y, float radius, float thickness, float from, float to, Colour,
                 Look = {});  // 0 is right

    // Flat pixels
    Picture& Put(int x, int y, Rgba colour, Rgba edge);  // edge: the outline it gives its empty neighbours
    Picture& Dot(int x, int y, Rgba);
    Picture& Dots(std::initializer_list<std::pair<int, int>>, Rgba);  // skipped when seen from behind
    Picture& Line(int x0, int y0, int x1, int y1, Rgba);
    Picture& Fill(int x, int y, int width, int height, Rgba);
    Picture& Shape(const std::vector<Point>& corners, Rgba);  // a flat polygon
    Picture& Pixels(int x, int y, std::initializer_list<std::string_view> rows,
                    std::initializer_list<std::pair<char, Rgba>> colours);  // a letter a pixel, others stay as they are
    // Upright eyes, four wide and six high; a smile four wide; two-pixel cheeks.
    Picture& Face(std::initializer_list<int> eyes, int eyeY, std::optional<std::pair<int, int>> smile = {},
                  std::initializer_list<int> cheeks = {});

    // The whole picture
    Picture& Outline();  // parts need a free pixel at the border for it
    Picture& Shadow(float x, float y, float halfWidth, float halfHeight,
                    Rgba = {40, 30, 60, 90});  // below all that is there
    Picture& Draw(const Picture&, int x, int y);
    Picture Flipped() const;  // left and right change places
    Picture Scaled(int factor) const;
    Picture Cut(int x, int y, int width, int height) const;
    std::string Png() const;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    bool Back() const { return m_back; }
    bool Has(int x, int y) const { return x >= -m_left && y >= -m_top && x < m_width - m_left && y < m_height - m_top; }
    Rgba At(int x, int y) const { return Has(x, y) ? m_pixels[Index(x, y)].colour : Clear; }

    // Paints what `surface` covers: it gets a pixel's centre and answers where the surface faces, or nothing. The four
    // numbers bound the area that is asked.
    using Surface = std::function<std::optional<Normal>(float x, float y)>;
    Picture& Paint(float left, float top, float right, float bottom, const Surface& surface, Colour, Look = {});

private:
    struct Pixel {
        Rgba colour = Clear;
        Rgba edge = Clear;  // the outline it gives its empty neighbours
    };
    void Set(int x, int y, Rgba);
    int Index(int x, int y) const { return (y + m_top) * m_width + x + m_left; }

    int m_width, m_height, m_left = 0, m_top = 0;
    bool m_back;
    float m_share = 1;
    std::vector<Pixel> m_pixels;
};
