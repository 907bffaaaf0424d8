/*
 * Builds a figure out of simple solids and small pixel pictures, and measures how far a point lies
 * from a solid's surface. The solid builders store geometry relative to a middle, with a reach
 * that bounds it, and hand it to Add, which derives the axes and may store a mirrored twin. To
 * measure, a point first passes through Local into the solid's own frame and then into Distance,
 * which is negative inside. Pictures go into a separate list whose order matters, because Gaze
 * reads the first two entries.
 */
#include "Clay.h"

namespace {

// Also reports in share where the nearest spot lies, from 0 at a to 1 at b. The tiny addend keeps
// a zero-length segment from dividing by zero, so it acts as the point a.
float Segment(Vec point, Vec a, Vec b, float& share) {
    Vec way = b - a;
    share = std::clamp((point - a).Dot(way) / (way.Dot(way) + 1e-9f), 0.f, 1.f);
    return (point - a - way * share).Length();
}

Vec Cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

// Unsigned distance: to the plane where p projects into the triangle, otherwise to the nearest
// edge. The corners must span an area, since a zero normal passes all three tests and yields 0.
float Triangle(Vec p, Vec a, Vec b, Vec c) {
    Vec normal = Cross(b - a, c - a);
    auto inside = [&](Vec from, Vec to) { return Cross(normal, to - from).Dot(p - from) >= 0; };
    if (inside(a, b) && inside(b, c) && inside(c, a)) return std::abs(normal.Dot(p - a)) / (normal.Length() + 1e-9f);
    float share;
    return std::min({Segment(p, a, b, share), Segment(p, b, c, share), Segment(p, c, a, share)});
}

// Signed distance to an outline that is closed along the axis; negative inside.
float Outline(const std::vector<Point>& line, float x, float y) {
    // Holds a squared distance until the root is taken after the loop.
    float nearest = 1e9f;
    bool inside = false;
    // j trails i and starts at the last point, so the closing edge is covered too.
    for (size_t i = 0, j = line.size() - 1; i < line.size(); j = i++) {
        Point a = line[j], b = line[i];
        float wayX = b.x - a.x, wayY = b.y - a.y;
        bool axis = a.x <= 0.01f && b.x <= 0.01f;  // runs along the axis, so it isn't a surface
        float share = std::clamp(((x - a.x) * wayX + (y - a.y) * wayY) / (wayX * wayX + wayY * wayY + 1e-9f), 0.f, 1.f);
        // For corners (0,0), (10,0), (10,20), (0,20) and the point (4,5), the result is -5, from
        // the bottom edge. Counting the axis edge would give -4 and a false surface in the core.
        if (!axis) {
            float across = x - a.x - wayX * share, up = y - a.y - wayY * share;
            nearest = std::min(nearest, across * across + up * up);
        }
        // Each edge crossed towards larger x flips the state. Level edges fail the first test, so
        // the division never sees a zero height.
        if ((a.y > y) != (b.y > y) && x < (b.x - a.x) * (y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    nearest = std::sqrt(nearest);
    return inside ? -nearest : nearest;
}

// Turns the unit axes about x, then y, then z, in radians; another order gives another pose. They
// stay perpendicular and of unit length, which lets Local undo the turn with plain dot products.
std::array<Vec, 3> Axes(Vec turn) {
    std::array<Vec, 3> axes{Vec{1, 0, 0}, Vec{0, 1, 0}, Vec{0, 0, 1}};
    for (Vec& v : axes) {
        auto rotate = [](float& a, float& b, float angle) {
            float cos = std::cos(angle), sin = std::sin(angle), old = a;
            a = old * cos - b * sin;
            b = old * sin + b * cos;
        };
        rotate(v.y, v.z, turn.x);
        rotate(v.z, v.x, turn.y);
        rotate(v.x, v.y, turn.z);
    }
    return axes;
}

}  // namespace

Vec Clay::Shape::Local(Vec point) const {
    // Flipping the point instead of the solid lets a twin keep the same middle and axes. With the
    // middle at x = 10, a point at x = -12 becomes 12 and lands at 2.
    if (mirrored) point.x = -point.x;
    Vec away = point - middle;
    return {away.Dot(axes[0]), away.Dot(axes[1]), away.Dot(axes[2])};
}

float Clay::Shape::Distance(Vec p) const {
    switch (kind) {
        case Kind::Ball: {
            Vec near{p.x / half.x, p.y / half.y, p.z / half.z}, far{near.x / half.x, near.y / half.y, near.z / half.z};
            float length = near.Length();
            // At the centre the formula below would be 0 / 0, so the smallest half size stands in.
            if (length < 1e-4f) return -std::min({half.x, half.y, half.z});
            // Exact for a sphere, an estimate for other ellipsoids. With half sizes of 10 and p at
            // x = 15: 1.5 * 0.5 / 0.15 = 5.
            return length * (length - 1) / far.Length();
        }
        case Kind::Box: {
            Vec out{std::abs(p.x) - half.x, std::abs(p.y) - half.y, std::abs(p.z) - half.z};
            float inside = std::min(0.f, std::max({out.x, out.y, out.z}));
            // Rounding grows the box outwards: a half size of 10 with round 2 ends at 12, which is
            // why Box adds round to reach.
            return Vec{std::max(0.f, out.x), std::max(0.f, out.y), std::max(0.f, out.z)}.Length() + inside -
                   finish.round;
        }
        case Kind::Tube: {
            float nearest = 1e9f, share;
            size_t pieces = line.size() - 1;
            for (size_t i = 0; i < pieces; ++i) {
                float distance = Segment(p, line[i], line[i + 1], share);
                // The radius changes evenly per piece, whatever its length: halfway along the
                // second of six pieces it is 1.5 / 6 = 0.25 of the way from start to end.
                nearest = std::min(nearest, distance - std::lerp(start, end, (i + share) / pieces));
            }
            return nearest;
        }
        case Kind::Sheet: return Triangle(p, line[0], line[1], line[2]) - start;
        case Kind::Lathe: {
            float out = std::sqrt(p.x * p.x + p.z * p.z);
            if (finish.sides) {
                float part = 6.2831853f / finish.sides, angle = std::atan2(p.x, p.z) / part;
                angle = (angle - std::floor(angle) - 0.5f) * part;  // relative to the middle of the face
                // Without ribs, the outline's x is the distance to the middle of a flat face, and
                // corners stick out further. With ribs, the factor falls from 1 + ribs at mid-face
                // to 1 at the edges, so for positive ribs the surface dips between ridges.
                out *= finish.ribs ? 1 + finish.ribs * std::cos(angle * finish.sides / 2) : std::cos(angle);
            }
            // Folding distorts distances, so they are scaled down; the zero surface stays where it
            // is.
            return (Outline(outline, out, p.y) - finish.round) * (finish.sides ? 0.8f : 1);
        }
    }
    return 1e9f;
}

Clay& Clay::Add(Shape shape) {
    shape.axes = Axes(shape.finish.turn);
    m_shapes.push_back(shape);
    // The twin differs only in its flag; Local and Move do the mirroring.
    if (shape.finish.twin) {
        shape.mirrored = true;
        m_shapes.push_back(shape);
    }
    return *this;
}

Clay& Clay::Ball(Vec middle, Vec half, Colour colour, Finish finish) {
    return Add({.kind = Kind::Ball,
                .middle = middle,
                .half = half,
                .reach = std::max({half.x, half.y, half.z}),
                .colour = colour,
                .finish = finish});
}

Clay& Clay::Box(Vec middle, Vec half, Colour colour, Finish finish) {
    return Add({.kind = Kind::Box,
                .middle = middle,
                .half = half,
                .reach = half.Length() + finish.round,
                .colour = colour,
                .finish = finish});
}

Clay& Clay::Tube(const std::vector<Vec>& bend, float startRadius, float endRadius, Colour colour, Finish finish) {
    // A bend of three points becomes 2 * 6 + 1 = 13, giving the smoothing below something to
    // round. The bend must not be empty, as its last point is read.
    const int Pieces = bend.size() > 2 ? 6 : 1;
    std::vector<Vec> line;
    for (size_t i = 0; i + 1 < bend.size(); ++i)
        for (int j = 0; j < Pieces; ++j) line.push_back(bend[i] + (bend[i + 1] - bend[i]) * (j / float(Pieces)));
    line.push_back(bend.back());
    for (int round = 0; round < 4 && bend.size() > 2; ++round) {
        // Averaging needs the neighbours from before this round. The end points are left out, so
        // the tube still starts and stops where asked.
        auto old = line;
        for (size_t i = 1; i + 1 < line.size(); ++i) line[i] = (old[i - 1] + old[i] * 2 + old[i + 1]) * 0.25f;
    }
    Vec middle;
    for (Vec point : line) middle = middle + point * (1.f / line.size());
    float reach = 0;
    for (Vec& point : line) {
        // Points are kept relative to the middle, so Move need only shift the middle, and turns
        // pivot there.
        point = point - middle;
        reach = std::max(reach, point.Length());
    }
    return Add({.kind = Kind::Tube,
                .middle = middle,
                .line = line,
                .start = startRadius,
                .end = endRadius,
                .reach = reach + std::max(startRadius, endRadius),
                .colour = colour,
                .finish = finish});
}

Clay& Clay::Sheet(Vec a, Vec b, Vec c, float thickness, Colour colour, Finish finish) {
    Vec middle = (a + b + c) * (1 / 3.f);
    float reach = std::max({(a - middle).Length(), (b - middle).Length(), (c - middle).Length()});
    return Add({.kind = Kind::Sheet,
                .middle = middle,
                .line = {a - middle, b - middle, c - middle},
                .start = thickness / 2,
                .reach = reach + thickness / 2,
                .colour = colour,
                .finish = finish});
}

// Points give radius and height relative to foot, and there must be at least one. If just one end
// touches the axis, the other is capped with a point on it; if neither does, the outline closes on
// itself and makes a ring.
Clay& Clay::Lathe(Vec foot, const std::vector<Point>& points, Colour colour, Finish finish) {
    auto outline = points;
    bool footIn = points.front().x < 0.01f, topIn = points.back().x < 0.01f;
    if (topIn && !footIn) outline.insert(outline.begin(), {0, points.front().y});
    if (footIn && !topIn) outline.push_back({0, points.back().y});
    float reach = 0;
    for (Point point : outline) reach = std::max(reach, std::hypot(point.x, point.y));
    // Corners reach beyond the faces: four sides turn 10 into 10 / 0.707, about 14.1. Without ribs
    // this needs at least three sides.
    if (finish.sides) reach /= finish.ribs ? 1 - finish.ribs : std::cos(3.1416f / finish.sides);
    return Add({.kind = Kind::Lathe,
                .middle = foot,
                .outline = outline,
                .reach = reach + finish.round,
                .colour = colour,
                .finish = finish});
}

Clay& Clay::Eyes(Vec at, Eye eye, Rgba colour) {
    // Pixels of the eye on the viewer's left. The other eye differs only in the slant of the brow.
    static const std::map<Eye, std::array<std::vector<std::string>, 3>> looks{
        {Eye::Round,
         {{{" ii ", "iwii", "iiii", "iiii", "iibi", " ii "},
           {" ii ", "iwii", "iiii", "iiii", "iibi", " ii "},
           {"wi", "ii", "ii"}}}},
        {Eye::Small, {{{"ii", "wi", "ii", "ii"}, {"ii", "wi", "ii", "ii"}, {"i", "i"}}}},
        {Eye::Keen,
         {{{"i   ", "iii ", "iwii", "iiii", "iibi", " ii "},
           {"   i", " iii", "iwii", "iiii", "iibi", " ii "},
           {"wi", "ii", "ii"}}}},
        {Eye::Sleepy, {{{"iiii", "iwii", "iibi", " ii "}, {"iiii", "iwii", "iibi", " ii "}, {"ii", "ii"}}}},
        {Eye::Shut, {{{" ii ", "i  i"}, {" ii ", "i  i"}, {"ii"}}}},
        {Eye::Glowing,
         {{{" ii ", "iwii", "ippi", "ippi", "ippi", " ii "},
           {" ii ", "iwii", "ippi", "ippi", "ippi", " ii "},
           {"wi", "ip", "ii"}}}},
    };
    // Sleep overrides the requested look, so it has to be set before this call. A look without an
    // entry in the table makes at() throw.
    const auto& [left, right, small] = looks.at(m_sleeps ? Eye::Shut : eye);
    std::map<char, Rgba> colours{{'i', colour}, {'w', White}, {'b', Mix(colour, {140, 170, 255}, 0.5f)}, {'p', Ink}};
    return PinTwin({{-at.x, at.y, at.z}, left, small, colours}, {at, right, small, colours});
}

Clay& Clay::Cheeks(Vec at, Rgba colour) {
    return PinTwin({{-at.x, at.y, at.z}, {"cc"}, {"c"}, {{'c', colour}}}, {at, {"cc"}, {"c"}, {{'c', colour}}});
}

Clay& Clay::Mouth(Vec at, std::vector<std::string> rows, Rgba colour, std::vector<std::string> small) {
    m_pins.push_back({at, std::move(rows), std::move(small), {{'m', colour}}});
    return *this;
}

// Both pins get the same number, taken before either is stored: 1 in an empty list, 3 when two
// pins are there. It is never 0, and later pairs get higher ones.
Clay& Clay::PinTwin(Pin left, Pin right) {
    left.pair = right.pair = int(m_pins.size()) + 1;
    m_pins.push_back(std::move(left));
    m_pins.push_back(std::move(right));
    return *this;
}

Clay& Clay::Move(Vec way) {
    // A mirrored solid stores its middle unflipped, so x must move the opposite way: stored 10
    // shows at -10, and moving by 3 stores 7, which shows at -7.
    for (Shape& shape : m_shapes) shape.middle = shape.middle + (shape.mirrored ? Vec{-way.x, way.y, way.z} : way);
    for (Pin& pin : m_pins) pin.at = pin.at + way;
    return *this;
}

// Gives the point midway between the eyes only if Eyes ran before anything else added a pin. With
// fewer than two pins, a fixed point is used.
Vec Clay::Gaze() const {
    if (m_pins.size() < 2) return {0, 30, 0};
    return (m_pins[0].at + m_pins[1].at) * 0.5f;
}
