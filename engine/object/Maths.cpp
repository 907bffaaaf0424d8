#include "Maths.h"

Frame Frame::Make(Vec3 position, Vec3 angles, Vec3 scale) {
    if (angles.x == 0 && angles.y == 0 && angles.z == 0)
        return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
    constexpr float RADIANS = 3.14159265358979f / 180;
    const float sx = std::sin(angles.x * RADIANS), cx = std::cos(angles.x * RADIANS);
    const float sy = std::sin(angles.y * RADIANS), cy = std::cos(angles.y * RADIANS);
    const float sz = std::sin(angles.z * RADIANS), cz = std::cos(angles.z * RADIANS);
    // Rotates about z first, then x, then y.
    const auto turn = [&](Vec3 v) {
        v = {cz * v.x - sz * v.y, sz * v.x + cz * v.y, v.z};
        v = {v.x, cx * v.y - sx * v.z, sx * v.y + cx * v.z};
        return Vec3(cy * v.x + sy * v.z, v.y, cy * v.z - sy * v.x);
    };
    return {turn({1, 0, 0}) * scale.x, turn({0, 1, 0}) * scale.y, turn({0, 0, 1}) * scale.z, position};
}

Vec3 Frame::Inverse(Vec3 point) const {
    // A scale may be 0, usually in z. Then there is no inverse, so the axis is replaced by the normal of the others.
    const Vec3 d = point - origin;
    Vec3 x = right, y = up, z = forward;
    const bool flatX = x.Length() == 0, flatY = y.Length() == 0, flatZ = z.Length() == 0;
    if (flatZ) z = Cross(x, y).Normalized();
    if (flatX) x = Cross(y, z).Normalized();
    if (flatY) y = Cross(z, x).Normalized();
    const float det = Dot(x, Cross(y, z));
    if (det == 0) return {};
    return {flatX ? 0 : Dot(d, Cross(y, z)) / det, flatY ? 0 : Dot(d, Cross(z, x)) / det,
            flatZ ? 0 : Dot(d, Cross(x, y)) / det};
}
