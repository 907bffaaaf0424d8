// Vectors, colours, rectangles and transforms. Angles are in degrees; a positive z rotates counter-clockwise.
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

// Two vectors are equal if they are less than 0.00001 apart.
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
inline float Clamp01(float f) { return f >= 1 ? 1.0f : f > 0 ? f : 0.0f; }  // NaN gives 0
inline float Lerp(float a, float b, float f) { return a + (b - a) * Clamp01(f); }
inline Vec3 Lerp(Vec3 a, Vec3 b, float f) { return a + (b - a) * Clamp01(f); }
// Moves from a towards b by at most `step`, and ends exactly at b.
inline Vec3 MoveTowards(Vec3 a, Vec3 b, float step) {
    const float way = Distance(a, b);
    return way <= step || way == 0 ? b : a + (b - a) * (step / way);
}

// Channels are 0 to 1. Values above 1 are allowed and brighten an image.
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

// Lower left corner and size; y points up.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    bool operator==(const Rect&) const = default;
};

// A 2D transform, given by the transformed axes and origin.
struct Affine {
    Vec2 right{1, 0}, up{0, 1}, origin;
    Vec2 operator*(Vec2 point) const { return right * point.x + up * point.y + origin; }
    Affine operator*(const Affine& child) const {
        return {right * child.right.x + up * child.right.y, right * child.up.x + up * child.up.y, *this * child.origin};
    }
};

// A 3D transform, given by the transformed axes and origin.
struct Frame {
    Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;
    Vec3 Turn(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
    Vec3 operator*(Vec3 point) const { return Turn(point) + origin; }
    Frame operator*(const Frame& child) const {
        return {Turn(child.right), Turn(child.up), Turn(child.forward), *this * child.origin};
    }
    static Frame Make(Vec3 position, Vec3 angles, Vec3 scale);
    // The inverse transform of `point`. For an axis of length 0, the coordinate is 0.
    Vec3 Inverse(Vec3 point) const;
};
