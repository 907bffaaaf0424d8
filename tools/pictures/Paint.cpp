#include "Paint.h"

#include <png.h>

namespace {

constexpr Normal Light{-0.4486f, -0.6480f, 0.6181f};          // from the left, from above, from the viewer
constexpr float ToneLimits[] = {0.12f, 0.42f, 0.72f, 0.93f};  // brightness at which each next tone starts
constexpr float ShadowHue = 0.68f, SunHue = 0.16f;
constexpr std::pair<int, int> Sides[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

float Lean(float hue, float goal, float share) {  // interpolates between hues the short way round the colour circle
    float way = goal - hue + 0.5f;
    hue += (way - std::floor(way) - 0.5f) * share;
    return hue - std::floor(hue);
}

Rgba ToRgb(float hue, float saturation, float value) {
    auto part = [&](float shift) {
        float k = std::fmod(shift + hue * 6, 6.f);
        return uint8_t(255 * (value - value * saturation * std::clamp(std::min(k, 4 - k), 0.f, 1.f)));
    };
    return {part(5), part(3), part(1)};
}

Normal Unit(float x, float y, float z) {
    float length = std::sqrt(x * x + y * y + z * z) + 1e-9f;
    return {x / length, y / length, z / length};
}

}  // namespace

Rgba Rgb(uint32_t rgb, uint8_t alpha) { return {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb), alpha}; }

Colour Hex(uint32_t rgb) {
    auto [r, g, b, a] = Rgb(rgb);
    float high = std::max({r, g, b}), range = high - std::min({r, g, b});
    if (range == 0) return {0, 0, high / 255};
    float hue = high == r ? (g - b) / range : high == g ? 2 + (b - r) / range : 4 + (r - g) / range;
    return {(hue < 0 ? hue + 6 : hue) / 6, range / high, high / 255};
}

Colour Hex(Rgba colour) { return Hex(uint32_t(colour.r) << 16 | uint32_t(colour.g) << 8 | colour.b); }

Rgba Shade(Rgba colour, float factor) {
    auto part = [&](uint8_t value) { return uint8_t(std::min(255.f, value * factor)); };
    return {part(colour.r), part(colour.g), part(colour.b), colour.a};
}

Rgba Mix(Rgba from, Rgba to, float share) {
    auto part = [&](uint8_t a, uint8_t b) { return uint8_t(std::lround(a + (b - a) * share)); };
    return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), part(from.a, to.a)};
}

Colour Darker(Colour colour, float factor) { return {colour.hue, colour.saturation, colour.value * factor}; }

std::array<Rgba, 5> Tones(Colour colour) {
    std::array<Rgba, 5> tones;
    for (int i = 0; i < 5; ++i) {
        float light = i / 4.f;
        float hue = Lean(Lean(colour.hue, ShadowHue, 0.11f * std::pow(1 - light, 1.5f)), SunHue, 0.08f * light);
        float saturation = std::max(colour.saturation * (1.15f - 0.45f * light), 0.17f * (1 - light));  // avoids gray
        tones[i] = ToRgb(hue, std::min(1.f, saturation), std::min(1.f, colour.value * (0.44f + 0.73f * light)));
    }
    return tones;
}

Picture::Picture(int width, int height, bool back)
    : m_width(width), m_height(height ? height : width), m_back(back), m_pixels(m_width * m_height) {}

Picture& Picture::From(int x, int y) {
    m_left = x;
    m_top = y;
    return *this;
}

Picture& Picture::Shrink(float share) {
    m_share = share;
    return *this;
}

Picture& Picture::Paint(float left, float top, float right, float bottom, const Surface& surface, Colour colour,
                        Look look) {
    if (look.front && m_back) return *this;
    auto tones = Tones(colour);
    Rgba edge = Tones(Darker(colour, 0.45f))[0];
    const int endX = m_width - m_left, endY = m_height - m_top;
    int x0 = std::max(-m_left, int(std::floor(left * m_share))), x1 = std::min(endX, int(std::ceil(right * m_share)));
    int y0 = std::max(-m_top, int(std::floor(top * m_share))), y1 = std::min(endY, int(std::ceil(bottom * m_share)));
    if (x0 >= x1 || y0 >= y1) return *this;
    int width = x1 - x0, height = y1 - y0;
    std::vector<int8_t> part(width * height, -1);  // tone of each pixel that the part covers, otherwise -1
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (auto normal = surface((x0 + x + 0.5f) / m_share, (y0 + y + 0.5f) / m_share)) {
                float light = normal->x * Light.x + normal->y * Light.y + normal->z * Light.z + look.glow;
                part[y * width + x] =
                    int8_t(std::upper_bound(std::begin(ToneLimits), std::end(ToneLimits), light) - ToneLimits);
            }
    auto covers = [&](int x, int y) {  // beyond the picture's border, its outermost pixels are repeated
        x = std::clamp(x + x0, -m_left, endX - 1) - x0;
        y = std::clamp(y + y0, -m_top, endY - 1) - y0;
        return x >= 0 && y >= 0 && x < width && y < height && part[y * width + x] >= 0;
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            if (part[y * width + x] < 0) continue;
            Pixel& pixel = m_pixels[Index(x0 + x, y0 + y)];
            bool rim = look.line && pixel.colour.a &&
                       std::ranges::any_of(Sides, [&](auto side) { return !covers(x + side.first, y + side.second); });
            pixel = {tones[rim ? 0 : part[y * width + x]], edge};
        }
    return *this;
}

Picture& Picture::Ball(float x, float y, float halfWidth, float halfHeight, Colour colour, float turn, Look look) {
    float cos = std::cos(turn), sin = std::sin(turn), flat = std::min(halfWidth, halfHeight);
    float wide = std::hypot(halfWidth * cos, halfHeight * sin), high = std::hypot(halfWidth * sin, halfHeight * cos);
    return Paint(
        x - wide, y - high, x + wide, y + high,
        [=](float px, float py) -> std::optional<Normal> {
            float along = ((px - x) * cos + (py - y) * sin) / halfWidth;
            float across = ((py - y) * cos - (px - x) * sin) / halfHeight;
            float out = 1 - along * along - across * across;
            if (out < 0) return {};
            return Unit((along * cos / halfWidth - across * sin / halfHeight) * flat,  // flatter along its long axis
                        (along * sin / halfWidth + across * cos / halfHeight) * flat, std::sqrt(out));
        },
        colour, look);
}

Picture& Picture::Pair(float offset, float y, float halfWidth, float halfHeight, Colour colour, float turn, Look look) {
    Ball(m_width / 2.f - offset, y, halfWidth, halfHeight, colour, -turn, look);
    return Ball(m_width / 2.f + offset, y, halfWidth, halfHeight, colour, turn, look);
}

Picture& Picture::Patch(float x, float y, float halfWidth, float halfHeight, Colour colour) {
    return Ball(x, y, halfWidth, halfHeight, colour, 0, {.line = false, .glow = 0.2f, .front = true});
}

Picture& Picture::Tube(const std::vector<Point>& bend, float startRadius, float endRadius, Colour colour, Look look) {
    int steps = 24 * std::max(1, int(bend.size()) - 1);
    std::vector<Point> line(steps + 1);
    for (int i = 0; i <= steps; ++i) {
        size_t from = std::min(size_t(i / 24), bend.size() - 1), to = std::min(from + 1, bend.size() - 1);
        float share = (i - int(from) * 24) / 24.f;
        line[i] = {std::lerp(bend[from].x, bend[to].x, share), std::lerp(bend[from].y, bend[to].y, share)};
    }
    for (int round = 0; round < 30; ++round) {
        auto old = line;
        for (int i = 1; i < steps; ++i)
            line[i] = {(old[i - 1].x + 2 * old[i].x + old[i + 1].x) / 4,
                       (old[i - 1].y + 2 * old[i].y + old[i + 1].y) / 4};
    }
    float radius = std::max(startRadius, endRadius), left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    for (Point at : line) {
        left = std::min(left, at.x - radius);
        right = std::max(right, at.x + radius);
        top = std::min(top, at.y - radius);
        bottom = std::max(bottom, at.y + radius);
    }
    return Paint(
        left, top, right, bottom,
        [&](float x, float y) -> std::optional<Normal> {
            float nearest = 1;
            Normal normal{};
            for (int i = 0; i <= steps; ++i) {
                float r = std::lerp(startRadius, endRadius, i / float(steps));
                float across = (x - line[i].x) / r, down = (y - line[i].y) / r,
                      distance = across * across + down * down;
                if (distance < nearest) {
                    nearest = distance;
                    normal = {across, down, std::sqrt(1 - distance)};
                }
            }
            if (nearest >= 1) return {};
            return normal;
        },
        colour, look);
}

Picture& Picture::Spike(Point a, Point b, Point c, Colour colour, Look look) {
    auto [left, right] = std::minmax({a.x, b.x, c.x});
    auto [top, bottom] = std::minmax({a.y, b.y, c.y});
    float middle = (a.x + b.x + c.x) / 3, width = std::max(right - left, 4.f);
    auto side = [](Point from, Point to, float x, float y) {
        return (to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x);
    };
    return Paint(
        left, top, right, bottom,
        [&](float x, float y) -> std::optional<Normal> {
            auto [low, high] = std::minmax({side(a, b, x, y), side(b, c, x, y), side(c, a, x, y)});
            if (low < 0 && high > 0) return {};
            float bend = std::clamp((x - middle) / width, -0.7f, 0.7f);
            return Normal{bend, -0.2f, std::sqrt(0.96f - bend * bend)};
        },
        colour, look);
}

Picture& Picture::Ears(Point outer, Point tip, Point inner, Colour colour, Look look) {
    float middle = m_width / 2.f;
    for (int side : {-1, 1})
        Spike({middle + side * outer.x, outer.y}, {middle + side * tip.x, tip.y}, {middle + side * inner.x, inner.y},
              colour, look);
    return *this;
}

Picture& Picture::Box(float left, float top, float width, float height, float corner, Colour colour, Look look) {
    float bevel = std::max(corner, 1.5f);
    return Paint(
        left, top, left + width, top + height,
        [=](float x, float y) -> std::optional<Normal> {
            auto beyond = [](float at, float start, float size, float inset) {  // distance from the inner box
                return at < start + inset ? at - start - inset : std::max(0.f, at - start - size + inset);
            };
            float across = beyond(x, left, width, corner), down = beyond(y, top, height, corner);
            if (across * across + down * down > corner * corner) return {};
            return Unit(beyond(x, left, width, bevel) / bevel * 0.8f,
                        beyond(y, top, height, bevel) / bevel * 0.8f - 0.1f, 0.8f);
        },
        colour, look);
}

Picture& Picture::Arc(float x, float y, float radius, float thickness, float from, float to, Colour colour, Look look) {
    std::vector<Point> bend;
    int steps = std::max(3, int(std::abs(to - from) * 4));
    for (int i = 0; i <= steps; ++i) {
        float angle = std::lerp(from, to, i / float(steps));
        bend.push_back({x + radius * std::cos(angle), y + radius * std::sin(angle)});
    }
    return Tube(bend, thickness / 2, thickness / 2, colour, look);
}

Picture& Picture::Put(int x, int y, Rgba colour, Rgba edge) {
    if (Has(x, y)) m_pixels[Index(x, y)] = {colour, edge};
    return *this;
}

void Picture::Set(int x, int y, Rgba colour) {
    if (!Has(x, y)) return;
    Pixel& pixel = m_pixels[Index(x, y)];
    pixel = {colour, pixel.edge.a ? pixel.edge : Mix(colour, Ink, 0.75f)};
}

Picture& Picture::Dot(int x, int y, Rgba colour) { return Fill(x, y, 1, 1, colour); }

Picture& Picture::Dots(std::initializer_list<std::pair<int, int>> dots, Rgba colour) {
    for (auto [x, y] : dots)
        if (!m_back) Dot(x, y, colour);
    return *this;
}

Picture& Picture::Line(int x0, int y0, int x1, int y1, Rgba colour) {
    int steps = std::max({std::abs(x1 - x0), std::abs(y1 - y0), 1});
    for (int i = 0; i <= steps; ++i)
        Dot(int(std::lround(std::lerp(x0, x1, i / float(steps)))),
            int(std::lround(std::lerp(y0, y1, i / float(steps)))), colour);
    return *this;
}

Picture& Picture::Fill(int x, int y, int width, int height, Rgba colour) {
    auto near = [&](int at) { return int(std::lround(at * m_share)); };
    for (int row = near(y); row < std::max(near(y + height), near(y) + (height > 0)); ++row)
        for (int column = near(x); column < std::max(near(x + width), near(x) + (width > 0)); ++column)
            Set(column, row, colour);
    return *this;
}

Picture& Picture::Shape(const std::vector<Point>& corners, Rgba colour) {
    for (int y = -m_top; y < m_height - m_top; ++y)
        for (int x = -m_left; x < m_width - m_left; ++x) {
            const float right = (x + 0.5f) / m_share, down = (y + 0.5f) / m_share;
            bool inside = false;
            for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
                Point a = corners[i], b = corners[j];
                if ((a.y > down) != (b.y > down) && right < (b.x - a.x) * (down - a.y) / (b.y - a.y) + a.x)
                    inside = !inside;
            }
            if (inside) Set(x, y, colour);
        }
    return *this;
}

Picture& Picture::Pixels(int x, int y, std::initializer_list<std::string_view> rows,
                         std::initializer_list<std::pair<char, Rgba>> colours) {
    const auto place = [&](int at, size_t length) {  // stays centred, since these pixels aren't scaled
        return int(std::lround((float(at) + float(length) / 2) * m_share - float(length) / 2));
    };
    const int left = place(x, rows.begin()->size());
    int row = place(y, rows.size());
    for (std::string_view line : rows) {
        for (size_t i = 0; i < line.size(); ++i)
            for (auto [letter, colour] : colours)
                if (line[i] == letter) Set(left + int(i), row, colour);
        ++row;
    }
    return *this;
}

Picture& Picture::Face(std::initializer_list<int> eyes, int eyeY, std::optional<std::pair<int, int>> smile,
                       std::initializer_list<int> cheeks) {
    if (m_back) return *this;
    for (int x : eyes)
        Pixels(x, eyeY, {" ii ", "iwii", "iiii", "iiii", "iibi", " ii "},
               {{'i', Ink}, {'w', White}, {'b', {90, 110, 190}}});
    if (smile) Pixels(smile->first, smile->second, {"m  m", " mm "}, {{'m', Mouth}});
    for (int x : cheeks) Fill(x, eyeY + 8, 2, 1, Blush);
    return *this;
}

Picture& Picture::Outline() {
    auto old = m_pixels;
    auto filled = [&](int x, int y) {
        return x > 0 && y > 0 && x < m_width - 1 && y < m_height - 1 && old[y * m_width + x].colour.a;
    };
    for (int y = 0; y < m_height; ++y)
        for (int x = 0; x < m_width; ++x) {
            if (filled(x, y)) continue;
            Pixel& pixel = m_pixels[y * m_width + x] = {};
            for (auto [across, down] : Sides)
                if (filled(x - across, y - down)) {
                    pixel.colour = pixel.edge = old[(y - down) * m_width + x - across].edge;
                    break;
                }
        }
    return *this;
}

Picture& Picture::Shadow(float x, float y, float halfWidth, float halfHeight, Rgba colour) {
    for (int row = 0; row < m_height; ++row)
        for (int column = 0; column < m_width; ++column) {
            float across = (column + 0.5f - x) / halfWidth, down = (row + 0.5f - y) / halfHeight;
            Pixel& pixel = m_pixels[row * m_width + column];
            if (!pixel.colour.a && across * across + down * down <= 1) pixel.colour = colour;
        }
    return *this;
}

Picture& Picture::Draw(const Picture& other, int x, int y) {
    for (int row = 0; row < other.m_height; ++row)
        for (int column = 0; column < other.m_width; ++column) {
            const Pixel& from = other.m_pixels[row * other.m_width + column];
            if (!from.colour.a || !Has(x + column, y + row)) continue;
            Pixel& to = m_pixels[Index(x + column, y + row)];
            if (from.colour.a == 255 || !to.colour.a) {
                to = from;
            } else {
                uint8_t alpha = to.colour.a;
                to.colour = Mix(to.colour, from.colour, from.colour.a / 255.f);
                to.colour.a = std::max(alpha, from.colour.a);
            }
        }
    return *this;
}

Picture Picture::Flipped() const {
    Picture result = *this;
    for (int y = 0; y < m_height; ++y)
        std::reverse(result.m_pixels.begin() + y * m_width, result.m_pixels.begin() + (y + 1) * m_width);
    return result;
}

Picture Picture::Scaled(int factor) const {
    Picture result(m_width * factor, m_height * factor, m_back);
    for (int y = 0; y < result.m_height; ++y)
        for (int x = 0; x < result.m_width; ++x)
            result.m_pixels[y * result.m_width + x] = m_pixels[y / factor * m_width + x / factor];
    return result;
}

Picture Picture::Cut(int x, int y, int width, int height) const {
    Picture result(width, height, m_back);
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column)
            if (Has(x + column, y + row)) result.m_pixels[row * width + column] = m_pixels[Index(x + column, y + row)];
    return result;
}

std::string Picture::Png() const {
    std::vector<Rgba> pixels;
    pixels.reserve(m_pixels.size());
    for (const Pixel& pixel : m_pixels) pixels.push_back(pixel.colour);
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = png_uint_32(m_width),
                    .height = png_uint_32(m_height),
                    .format = PNG_FORMAT_RGBA,
                    .flags = PNG_IMAGE_FLAG_FAST};
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, 0);
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data(), 0, nullptr))
        throw std::runtime_error(std::string("png: ") + image.message);
    bytes.resize(size);
    return bytes;
}
