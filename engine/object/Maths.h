// Vectors, colours, rectangles and transforms. Angles are degrees, positive z turns counter-clockwise.
#pragma once
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;
    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    float Length() const { return std::sqrt(x * x + y * y); }
    bool operator==(Vec2 o) const { return (*this - o).Length() < 0.00001f; }
};

// Two vectors are equal when they are less than 0.00001 apart.
struct Vec3 {
    float x = 0, y = 0, z = 0;
    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v) : x(v.x), y(v.y) {}
    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator-() const { return {-x, -y, -z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vec3 operator*(Vec3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    Vec3 Normalized() const {
        float n = Length();
        return n > 0.00001f ? *this / n : Vec3();
    }
    Vec2 Flat() const { return {x, y}; }
    bool operator==(Vec3 o) const { return (*this - o).Length() < 0.00001f; }
};

inline float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }
inline float Clamp01(float f) { return f >= 1 ? 1.0f : f > 0 ? f : 0.0f; }  // not-a-number counts as 0
inline float Lerp(float a, float b, float f) { return a + (b - a) * Clamp01(f); }
inline Vec3 Lerp(Vec3 a, Vec3 b, float f) { return a + (b - a) * Clamp01(f); }
// A step of at most `step` from a towards b; ends exactly on b.
inline Vec3 MoveTowards(Vec3 a, Vec3 b, float step) {
    const float way = Distance(a, b);
    return way <= step || way == 0 ? b : a + (b - a) * (step / way);
}

// Channels 0 to 1; values above 1 are allowed and saturate when drawn.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    static constexpr Color Rgb(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    Color operator+(Color o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Color operator-(Color o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    bool operator==(const Color&) const = default;
};
inline Color Lerp(Color a, Color b, float f) {
    return {Lerp(a.r, b.r, f), Lerp(a.g, b.g, f), Lerp(a.b, b.b, f), Lerp(a.a, b.a, f)};
}

struct Size {
    int width = 0, height = 0;
    bool operator==(const Size&) const = default;
};

// Lower left corner and size; y up like all interface units.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    bool operator==(const Rect&) const = default;
};

// Where a flat thing's own axes and origin lie on the canvas.
struct Affine {
    Vec2 right{1, 0}, up{0, 1}, origin;
    Vec2 operator*(Vec2 point) const { return right * point.x + up * point.y + origin; }
    Affine operator*(const Affine& child) const {
        return {right * child.right.x + up * child.right.y, right * child.up.x + up * child.up.y, *this * child.origin};
    }
};

// Where an object's own axes and origin lie in another space.
struct Frame {
    Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;
    Vec3 Turn(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
    Vec3 operator*(Vec3 point) const { return Turn(point) + origin; }
    Frame operator*(const Frame& child) const {
        return {Turn(child.right), Turn(child.up), Turn(child.forward), *this * child.origin};
    }
    static Frame Make(Vec3 position, Vec3 angles, Vec3 scale);
    // The point that this frame brings to `point`. An axis of length 0 gives 0 in its direction.
    Vec3 Back(Vec3 point) const;
};
