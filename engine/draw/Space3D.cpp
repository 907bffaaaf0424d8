/*
 * Projects quads in space to flat pieces on the canvas. The constructor fixes the camera's axes
 * and scale. Quad splits a quad into cells, cuts them at the near distance, projects them with
 * ToPixels and collects them in m_pieces, which Draw sorts, draws and empties. Nothing reaches the
 * canvas before Draw, so it has to follow the Quad calls.
 */
#include "Space3D.h"

Space3D::Space3D(const Camera& camera) : m_camera(camera) {
    Frame& f = m_camera.frame;
    f.right = f.right.Normalized();
    f.up = f.up.Normalized();
    f.forward = Cross(f.right, f.up);
    // Half the height of the view, in perspective at distance 1. For 60 degrees it is tan(30°) =
    // 0.577, so 1080 pixels give a scale of 540 / 0.577 = 935.
    const float half = camera.orthoSize > 0 ? camera.orthoSize : std::tan(camera.fieldOfView * 3.14159265f / 360);
    m_scale = camera.pixels.height / 2 / half;
}

Vec3 Space3D::ToPixels(Vec3 point) const {
    const Frame& f = m_camera.frame;
    const Vec3 to = point - f.origin;
    const float distance = Dot(to, f.forward);
    // The lower bound avoids dividing by 0 and mirroring points behind the camera. The distance
    // itself is returned unbounded, so callers can tell such points apart.
    const float scale = m_camera.orthoSize > 0 ? m_scale : m_scale / std::max(distance, 0.00001f);
    const Rect& p = m_camera.pixels;
    return {p.x + p.width / 2 + Dot(to, f.right) * scale, p.y + p.height / 2 + Dot(to, f.up) * scale, distance};
}

void Space3D::Quad(const ImagePtr& image, const Frame& frame, Rect r, Rect uv, Color color, int order,
                   Canvas::Blend blend) {
    Quad(image,
         {frame * Vec3(r.x, r.y), frame * Vec3(r.x + r.width, r.y), frame * Vec3(r.x + r.width, r.y + r.height),
          frame * Vec3(r.x, r.y + r.height)},
         uv, color, order, blend);
}

void Space3D::Quad(const ImagePtr& image, const Vec3 (&c)[4], Rect uv, Color color, int order, Canvas::Blend blend) {
    if (!image || color.a <= 0 || !Canvas::Get().IsDrawing()) return;
    struct Point {
        Vec3 at;
        Vec2 uv;
        float distance;
    };
    const Frame& eye = m_camera.frame;
    const float near = m_camera.orthoSize > 0 ? -1e9f : m_camera.nearest;
    const auto distance = [&](Vec3 p) { return Dot(p - eye.origin, eye.forward); };
    float closest = distance(c[0]), farthest = closest;
    for (const Vec3& p : c) {
        closest = std::min(closest, distance(p));
        farthest = std::max(farthest, distance(p));
    }
    if (farthest <= near) return;
    // A quad that faces the camera isn't distorted, so it needs no cells.
    constexpr int CELLS = 12;
    // Distances from 10 to 10.1 need one cell, those from 10 to 11 need 12 by 12.
    const int cells = m_camera.orthoSize > 0 || farthest < closest * 1.02f ? 1 : CELLS;
    const auto at = [&](int i, int j) {
        const float x = float(i) / float(cells), y = float(j) / float(cells);
        const Vec3 low = c[0] + (c[1] - c[0]) * x, high = c[3] + (c[2] - c[3]) * x, p = low + (high - low) * y;
        return Point{p, {uv.x + uv.width * x, uv.y + uv.height * y}, distance(p)};
    };
    for (int j = 0; j < cells; ++j)
        for (int i = 0; i < cells; ++i) {
            const Point cell[4] = {at(i, j), at(i + 1, j), at(i + 1, j + 1), at(i, j + 1)};
            Piece piece{image, {}, 0, order, 0, blend};
            const auto add = [&](const Point& p) {
                piece.corners[piece.count++] = {ToPixels(p.at).Flat(), p.uv, color};
                piece.distance += p.distance;
            };
            // Walks around the cell, keeps the corners beyond the near plane and adds a point
            // where an edge crosses it. With one corner behind the plane, three are kept and two
            // are added, which makes five.
            for (int k = 0; k < 4; ++k) {
                const Point &a = cell[k], &b = cell[(k + 1) % 4];
                if (a.distance > near) add(a);
                if ((a.distance > near) == (b.distance > near)) continue;
                // The ends are on different sides of the plane here, so the divisor isn't 0.
                const float f = (near - a.distance) / (b.distance - a.distance);
                add({a.at + (b.at - a.at) * f, a.uv + (b.uv - a.uv) * f, near});
            }
            if (piece.count < 3) continue;
            // Sorting uses the mean distance of a cell, not of its quad, so the cells of two quads
            // can alternate.
            piece.distance /= float(piece.count);
            m_pieces.push_back(std::move(piece));
        }
}

void Space3D::Draw() {
    // The sort is stable, so pieces with equal order and distance are drawn in the order of the
    // calls.
    std::stable_sort(m_pieces.begin(), m_pieces.end(), [](const Piece& a, const Piece& b) {
        return a.order != b.order ? a.order < b.order : a.distance > b.distance;
    });
    // The first count - 2 triangles of this list cover a piece of 3, 4 or 5 corners.
    static constexpr int FAN[] = {0, 1, 2, 0, 2, 3, 0, 3, 4};
    for (const Piece& p : m_pieces)
        Canvas::Get().Triangles(p.image, {p.corners, size_t(p.count)}, {FAN, size_t(p.count - 2) * 3}, p.blend);
    m_pieces.clear();
}
