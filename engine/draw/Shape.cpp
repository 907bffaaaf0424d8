/*
 * Divides a rectangle with an image into quads or triangles and hands them to the canvas. Draw
 * builds a Painting, which mirrors the image coordinates once if the shape is flipped, and the
 * kind decides how the rectangle is divided. Sliced and tiled shapes take their cuts from GetCuts,
 * linear fills go through Part, and radial fills build a fan of triangles. Corners pass through
 * At, so pieces that touch are placed on the same pixels. Coordinates run upwards from the lower
 * left.
 */
#include "Shape.h"

#include "Graphics.h"

namespace {

// Transforms a rectangle's units to pixels. Rounds them unless the frame is rotated or scaled, because the image would
// blur.
class Placer {
public:
    explicit Placer(const Affine& frame) : m_frame(frame) {
        const auto isOne = [](float a, float b) {
            return std::abs(std::abs(a) - 1) < 0.0005f && std::abs(b) < 0.0005f;
        };
        // A mirroring frame still snaps, because the absolute values are compared. A scale of
        // 1.001 is off by more than 0.0005 and doesn't.
        m_snaps = isOne(frame.right.x, frame.right.y) && isOne(frame.up.y, frame.up.x);
    }
    Vec2 operator()(float x, float y) const {
        const Vec2 p = m_frame * Vec2{x, y};
        return m_snaps ? Vec2{std::floor(p.x + 0.5f), std::floor(p.y + 0.5f)} : p;
    }

private:
    // Kept by reference, so the frame must outlive the placer.
    const Affine& m_frame;
    bool m_snaps;
};

// Draws one shape in pieces.
struct Painting {
    const Shape& shape;
    const ImagePtr& image;
    Placer place;
    Rect uv;  // the shape's uv, mirrored if flipX or flipY is set

    Painting(const Shape& s, const Affine& frame, const ImagePtr& image)
        : shape(s), image(image), place(frame), uv(s.uv) {
        // The width turns negative, so that uv.x plus a fraction of the width runs backwards
        // through the image: x 0.2 and width 0.5 become 0.7 and -0.5. Code that needs the true
        // size must use shape.uv or an absolute value.
        if (s.flipX) {
            uv.x += uv.width;
            uv.width = -uv.width;
        }
        if (s.flipY) {
            uv.y += uv.height;
            uv.height = -uv.height;
        }
    }

    Corner At(float x, float y, float u, float v) const { return {place(x, y), {u, v}, shape.color}; }

    void DrawPiece(float x0, float y0, float x1, float y1, float u0, float v0, float u1, float v1) const {
        // Drops empty pieces, such as the slice of a border that is 0 or a middle that the borders
        // leave no room for.
        if (x1 <= x0 || y1 <= y0) return;
        Canvas::Get().Quad(image, {At(x0, y0, u0, v0), At(x1, y0, u1, v0), At(x1, y1, u1, v1), At(x0, y1, u0, v1)},
                           shape.blend);
    }

    // Positions of the four cuts in one direction, in units and in the image.
    struct Cuts {
        float at[4], uv[4];
    };
    // With start 0, length 100, borders 20 and 30 and pixel 1, the cuts are at 0, 20, 70 and 100.
    // With length 40 the borders are squeezed by 40 / 50 = 0.8 to 16 and 24, so both inner cuts
    // meet at 16. The cuts in the image aren't squeezed, so a border is shown whole, but smaller.
    // A negative uvLength makes the step negative too, which covers mirrored images.
    static Cuts Cut(float start, float length, float uv, float uvLength, int first, int last, int pixels, float pixel) {
        const float a = float(first) * pixel, b = float(last) * pixel;
        const float squeeze = a + b > length && a + b > 0 ? length / (a + b) : 1;  // if the borders don't fit
        const float step = pixels > 0 ? uvLength / float(pixels) : 0;
        return {{start, start + a * squeeze, start + length - b * squeeze, start + length},
                {uv, uv + step * float(first), uv + uvLength - step * float(last), uv + uvLength}};
    }
    void Sliced() const {
        Cuts x, y;
        GetCuts(x, y);
        for (int j = 0; j < 3; ++j)
            for (int i = 0; i < 3; ++i)
                DrawPiece(x.at[i], y.at[j], x.at[i + 1], y.at[j + 1], x.uv[i], y.uv[j], x.uv[i + 1], y.uv[j + 1]);
    }
    void GetCuts(Cuts& x, Cuts& y) const {
        const Size size = image->GetSize();
        const Shape::Border& b = shape.border;
        const Rect& r = shape.rect;
        // Uses the unmirrored uv, because a pixel count must not be negative.
        const int width = int(std::lround(float(size.width) * shape.uv.width)),
                  height = int(std::lround(float(size.height) * shape.uv.height));
        // A mirrored image shows its right border on the left, so the borders trade places along
        // with the uv.
        x = Cut(r.x, r.width, uv.x, uv.width, shape.flipX ? b.right : b.left, shape.flipX ? b.left : b.right, width,
                shape.pixel);
        y = Cut(r.y, r.height, uv.y, uv.height, shape.flipY ? b.top : b.bottom, shape.flipY ? b.bottom : b.top, height,
                shape.pixel);
    }

    void Tiled() const {
        Cuts x, y;
        GetCuts(x, y);
        const Size size = image->GetSize();
        const float u = x.uv[2] - x.uv[1], v = y.uv[2] - y.uv[1];
        const float width = std::abs(u) * float(size.width) * shape.pixel,
                    height = std::abs(v) * float(size.height) * shape.pixel;
        const Rect& r = shape.rect;
        constexpr float MAX_TILES = 200;  // tiles per direction
        // Draws the image once, stretched, if tiles would be tiny or too many. This also keeps the
        // loops below from running forever on a tile size of 0, as when the borders take up the
        // whole image.
        if (width < 0.5f || height < 0.5f || r.width / width > MAX_TILES || r.height / height > MAX_TILES)
            return DrawPiece(r.x, r.y, r.x + r.width, r.y + r.height, uv.x, uv.y, uv.x + uv.width, uv.y + uv.height);
        // Tiles start at the upper left corner.
        for (float top = r.y + r.height; top > r.y; top -= height)
            for (float left = r.x; left < r.x + r.width; left += width) {
                // The last row and column are cut, not squeezed. In a height of 100, tiles of 40
                // give rows of 40, 40 and 20, and the last one shows the upper half of the tile.
                const float w = std::min(width, r.x + r.width - left), h = std::min(height, top - r.y);
                DrawPiece(left, top - h, left + w, top, x.uv[1], y.uv[2] - v * h / height, x.uv[1] + u * w / width,
                          y.uv[2]);
            }
    }

    void Filled() const {
        const float amount = Clamp01(shape.amount);
        if (amount <= 0) return;
        const bool across = shape.fill == Shape::Horizontal;
        if (!across && shape.fill != Shape::Vertical) return Radial(amount);
        // An amount of 0.25 fills from 0 to 0.25, or from 0.75 to 1 if inverted.
        const float from = shape.invert ? 1 - amount : 0, to = shape.invert ? 1 : amount;
        if (across) Part(from, 0, to, 1);
        else Part(0, from, 1, to);
    }
    void Part(float x0, float y0, float x1, float y1) const {  // 0 to 1 of the rectangle
        const Rect& r = shape.rect;
        DrawPiece(r.x + r.width * x0, r.y + r.height * y0, r.x + r.width * x1, r.y + r.height * y1,
                  uv.x + uv.width * x0, uv.y + uv.height * y0, uv.x + uv.width * x1, uv.y + uv.height * y1);
    }

    // Fills clockwise around a corner (a quarter turn), the middle of the lower edge (half a turn) or the centre.
    void Radial(float amount) const {
        struct Fan {
            Vec2 pivot;
            float start, turn;  // degrees; start is counter-clockwise from the right, turn is clockwise
        };
        // Must keep the order of the radial values in Shape::Fill, because the index is the offset
        // from Radial90. Pivots are given in 0 to 1 of the rectangle.
        static constexpr Fan fans[] = {{{0, 0}, 90, 90}, {{0.5f, 0}, 180, 180}, {{0.5f, 0.5f}, 90, 360}};
        const Fan& fan = fans[shape.fill - Shape::Radial90];
        std::vector<Corner> corners;
        const auto add = [&](Vec2 p) {
            // Mirrors the position and the image coordinates alike, so the fill turns the other
            // way while the picture stays as it is.
            if (shape.invert) p.x = 1 - p.x;
            const Rect& r = shape.rect;
            corners.push_back(
                At(r.x + r.width * p.x, r.y + r.height * p.y, uv.x + uv.width * p.x, uv.y + uv.height * p.y));
        };
        const auto addAt = [&](float angle) {  // the point on the edge in this direction
            const float c = std::cos(angle * 3.14159265f / 180), s = std::sin(angle * 3.14159265f / 180);
            // Distances along the ray to the vertical and the horizontal edge ahead. The shorter
            // one is where the ray leaves the rectangle. The 10 stands for an edge parallel to the
            // ray; the other distance is then at most about 1 and wins.
            const float x = c > 0.00001f ? (1 - fan.pivot.x) / c : c < -0.00001f ? -fan.pivot.x / c : 10;
            const float y = s > 0.00001f ? (1 - fan.pivot.y) / s : s < -0.00001f ? -fan.pivot.y / s : 10;
            add(fan.pivot + Vec2{c, s} * std::min(x, y));
        };
        add(fan.pivot);
        addAt(fan.start);
        // Corners of the rectangle that are inside the filled angle.
        std::vector<std::pair<float, Vec2>> passed;
        for (const Vec2 p : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
            if (p == fan.pivot) continue;
            const Vec2 d = p - fan.pivot;
            // Clockwise degrees from the start to this corner. For Radial360 the upper right
            // corner gets 90 - 45 = 45, and the upper left one 90 - 135 = -45, which becomes 315.
            // The 720 keeps the value positive, because fmod keeps the sign.
            const float way = std::fmod(fan.start - std::atan2(d.y, d.x) * 180 / 3.14159265f + 720, 360.0f);
            // Leaves out corners at either end of the angle, because addAt adds those points
            // itself.
            if (way > 0.01f && way < fan.turn * amount - 0.01f) passed.push_back({way, p});
        }
        std::sort(passed.begin(), passed.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
        for (const auto& [way, p] : passed) add(p);
        addAt(fan.start - fan.turn * amount);
        std::vector<int> indices;
        // The triangles share corner 0, the pivot. Radial360 at 0.25 has the centre, the top
        // middle, the upper right corner and the right middle, which makes two triangles.
        for (int i = 2; i < int(corners.size()); ++i) indices.insert(indices.end(), {0, i - 1, i});
        Canvas::Get().Triangles(image, corners, indices, shape.blend);
    }
};

}  // namespace

void Shape::Draw(const Affine& frame, const ImagePtr& image) const {
    if (!image || color.a <= 0 || !Canvas::Get().IsDrawing()) return;
    const Painting painting(*this, frame, image);
    switch (kind) {
        case Simple: return painting.Part(0, 0, 1, 1);
        case Sliced: return painting.Sliced();
        case Tiled: return painting.Tiled();
        case Filled: return painting.Filled();
    }
}

void Shape::DrawShine(const Affine& frame, const ImagePtr& image, float location) const {
    if (!image || !Canvas::Get().IsDrawing()) return;
    constexpr float HALF = 0.15f, BRIGHT = 0.7f;
    const Painting painting(*this, frame, image->With(Image::White));
    const float middle = -HALF + location * (1 + 2 * HALF);  // from outside the left edge to outside the right edge
    const auto at = [&](float x, float y) {
        Corner c = painting.At(rect.x + rect.width * x, rect.y + rect.height * y, painting.uv.x + painting.uv.width * x,
                               painting.uv.y + painting.uv.height * y);
        // The brightness depends on the distance from the middle, so a band that is cut by the
        // rectangle's edge begins there with the value it has at that point.
        c.color = {1, 1, 1, color.a * BRIGHT * Clamp01(1 - std::abs(x - middle) / HALF)};
        return c;
    };
    // Two quads are needed, because the light rises up to the middle and falls after it. Parts
    // outside the rectangle are clamped to equal lines and skipped.
    const float lines[] = {Clamp01(middle - HALF), Clamp01(middle), Clamp01(middle + HALF)};
    for (int i = 0; i < 2; ++i)
        if (const float a = lines[i], b = lines[i + 1]; b > a)
            Canvas::Get().Quad(painting.image, {at(a, 0), at(b, 0), at(b, 1), at(a, 1)}, Canvas::Additive);
}

void FillRect(const Affine& frame, Rect rect, Color color) {
    Shape{.rect = rect, .color = color}.Draw(frame, Image::WhitePixel());
}
