#include "Clay.h"

namespace {

constexpr Vec Light{-0.4486f, 0.6480f, 0.6181f};  // towards the lamp, as in Paint
constexpr Vec Gleam{-0.2494f, 0.3602f, 0.8989f};  // a face that mirrors the lamp
constexpr float ToneLimits[] = {0.10f, 0.34f, 0.61f, 0.88f};
constexpr std::pair<int, int> Sides[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

float Segment(Vec point, Vec a, Vec b, float& share) {
    Vec way = b - a;
    share = std::clamp((point - a).Dot(way) / (way.Dot(way) + 1e-9f), 0.f, 1.f);
    return (point - a - way * share).Length();
}

Vec Cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

float Triangle(Vec p, Vec a, Vec b, Vec c) {
    Vec normal = Cross(b - a, c - a);
    auto inside = [&](Vec from, Vec to) { return Cross(normal, to - from).Dot(p - from) >= 0; };
    if (inside(a, b) && inside(b, c) && inside(c, a)) return std::abs(normal.Dot(p - a)) / (normal.Length() + 1e-9f);
    float share;
    return std::min({Segment(p, a, b, share), Segment(p, b, c, share), Segment(p, c, a, share)});
}

// Distance to an outline that is closed along the axis; negative inside.
float Outline(const std::vector<Point>& line, float x, float y) {
    float nearest = 1e9f;
    bool inside = false;
    for (size_t i = 0, j = line.size() - 1; i < line.size(); j = i++) {
        Point a = line[j], b = line[i];
        float wayX = b.x - a.x, wayY = b.y - a.y;
        bool axis = a.x <= 0.01f && b.x <= 0.01f;  // not a wall
        float share = std::clamp(((x - a.x) * wayX + (y - a.y) * wayY) / (wayX * wayX + wayY * wayY + 1e-9f), 0.f, 1.f);
        if (!axis) {
            float across = x - a.x - wayX * share, up = y - a.y - wayY * share;
            nearest = std::min(nearest, across * across + up * up);
        }
        if ((a.y > y) != (b.y > y) && x < (b.x - a.x) * (y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    nearest = std::sqrt(nearest);
    return inside ? -nearest : nearest;
}

std::array<Vec, 3> Axes(Vec turn) {
    std::array<Vec, 3> axes{Vec{1, 0, 0}, Vec{0, 1, 0}, Vec{0, 0, 1}};
    for (Vec& v : axes) {
        auto rotate = [](float& a, float& b, float angle) {
            float cos = std::cos(angle), sin = std::sin(angle), old = a;
            a = old * cos - b * sin, b = old * sin + b * cos;
        };
        rotate(v.y, v.z, turn.x), rotate(v.z, v.x, turn.y), rotate(v.x, v.y, turn.z);
    }
    return axes;
}

}  // namespace

Vec Clay::Shape::Local(Vec point) const {
    if (mirrored) point.x = -point.x;
    Vec away = point - middle;
    return {away.Dot(axes[0]), away.Dot(axes[1]), away.Dot(axes[2])};
}

float Clay::Shape::Distance(Vec p) const {
    switch (kind) {
        case Kind::Ball: {
            Vec near{p.x / half.x, p.y / half.y, p.z / half.z}, far{near.x / half.x, near.y / half.y, near.z / half.z};
            float length = near.Length();
            if (length < 1e-4f) return -std::min({half.x, half.y, half.z});
            return length * (length - 1) / far.Length();
        }
        case Kind::Box: {
            Vec out{std::abs(p.x) - half.x, std::abs(p.y) - half.y, std::abs(p.z) - half.z};
            float inside = std::min(0.f, std::max({out.x, out.y, out.z}));
            return Vec{std::max(0.f, out.x), std::max(0.f, out.y), std::max(0.f, out.z)}.Length() + inside -
                   finish.round;
        }
        case Kind::Tube: {
            float nearest = 1e9f, share;
            size_t pieces = line.size() - 1;
            for (size_t i = 0; i < pieces; ++i) {
                float distance = Segment(p, line[i], line[i + 1], share);
                nearest = std::min(nearest, distance - std::lerp(start, end, (i + share) / pieces));
            }
            return nearest;
        }
        case Kind::Sheet: return Triangle(p, line[0], line[1], line[2]) - start;
        case Kind::Lathe: {
            float out = std::sqrt(p.x * p.x + p.z * p.z);
            if (finish.sides) {
                float part = 6.2831853f / finish.sides, angle = std::atan2(p.x, p.z) / part;
                angle = (angle - std::floor(angle) - 0.5f) * part;  // from the middle of a face
                out *= finish.ribs ? 1 + finish.ribs * std::cos(angle * finish.sides / 2) : std::cos(angle);
            }
            return (Outline(outline, out, p.y) - finish.round) * (finish.sides ? 0.8f : 1);
        }
    }
    return 1e9f;
}

Clay& Clay::Add(Shape shape) {
    shape.axes = Axes(shape.finish.turn);
    m_shapes.push_back(shape);
    if (shape.finish.twin) shape.mirrored = true, m_shapes.push_back(shape);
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
    const int Pieces = bend.size() > 2 ? 6 : 1;
    std::vector<Vec> line;
    for (size_t i = 0; i + 1 < bend.size(); ++i)
        for (int j = 0; j < Pieces; ++j) line.push_back(bend[i] + (bend[i + 1] - bend[i]) * (j / float(Pieces)));
    line.push_back(bend.back());
    for (int round = 0; round < 4 && bend.size() > 2; ++round) {
        auto old = line;
        for (size_t i = 1; i + 1 < line.size(); ++i) line[i] = (old[i - 1] + old[i] * 2 + old[i + 1]) * 0.25f;
    }
    Vec middle;
    for (Vec point : line) middle = middle + point * (1.f / line.size());
    float reach = 0;
    for (Vec& point : line) point = point - middle, reach = std::max(reach, point.Length());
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

Clay& Clay::Lathe(Vec foot, const std::vector<Point>& points, Colour colour, Finish finish) {
    auto outline = points;
    bool footIn = points.front().x < 0.01f, topIn = points.back().x < 0.01f;
    if (topIn && !footIn) outline.insert(outline.begin(), {0, points.front().y});
    if (footIn && !topIn) outline.push_back({0, points.back().y});
    float reach = 0;
    for (Point point : outline) reach = std::max(reach, std::hypot(point.x, point.y));
    if (finish.sides) reach /= finish.ribs ? 1 - finish.ribs : std::cos(3.1416f / finish.sides);
    return Add({.kind = Kind::Lathe,
                .middle = foot,
                .outline = outline,
                .reach = reach + finish.round,
                .colour = colour,
                .finish = finish});
}

Clay& Clay::Eyes(Vec at, Eye eye, Rgba colour) {
    // Rows of the eye on the viewer's left; those of the other one differ only where the brow slants.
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
    const auto& [left, right, small] = looks.at(eye);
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

Clay& Clay::PinTwin(Pin left, Pin right) {
    m_pins.push_back(std::move(left)), m_pins.push_back(std::move(right));
    return *this;
}

Clay& Clay::Move(Vec way) {
    for (Shape& shape : m_shapes) shape.middle = shape.middle + (shape.mirrored ? Vec{-way.x, way.y, way.z} : way);
    for (Pin& pin : m_pins) pin.at = pin.at + way;
    return *this;
}

Vec Clay::Gaze() const {
    if (m_pins.size() < 2) return {0, 30, 0};
    return (m_pins[0].at + m_pins[1].at) * 0.5f;
}

// The shapes as they stand in one view: steps taken, distances in the figure's own units.
struct Clay::Scene {
    std::vector<Shape> shapes;
    struct Bound {  // what most questions can be answered from
        Vec middle;
        float reach, melt;
        bool mark, cut;
    };
    std::vector<Bound> bounds;
    float sin, cos, down, level;  // of turn and tilt

    Scene(const Clay& clay, const View& view)
        : shapes(clay.m_shapes),
          sin(std::sin(view.turn)),
          cos(std::cos(view.turn)),
          down(std::sin(view.tilt)),
          level(std::cos(view.tilt)) {
        for (Shape& shape : shapes) {
            float side = (shape.mirrored ? -1 : 1) * view.stride * (shape.finish.swing < 0 ? -1 : 1);
            if (shape.finish.swing)
                shape.middle = shape.middle + Vec{0, std::max(0.f, side) * 1.5f, side * std::abs(shape.finish.swing)};
            else shape.middle.y -= std::abs(view.stride);
            Vec middle = shape.middle;
            if (shape.mirrored) middle.x = -middle.x;
            bounds.push_back({middle, shape.reach, shape.finish.melt, shape.finish.mark, shape.finish.cut});
        }
    }
    Vec ToView(Vec p) const {
        float x = p.x * cos - p.z * sin, z = p.x * sin + p.z * cos;
        return {x, p.y * level - z * down, p.y * down + z * level};
    }
    Vec ToFigure(Vec p) const {
        float y = p.y * level + p.z * down, z = p.z * level - p.y * down;
        return {p.x * cos + z * sin, y, z * cos - p.x * sin};
    }
    struct Hit {
        float distance = 1e9f;
        int shape = -1;
    };
    Hit Nearest(Vec point, const std::vector<int>& among) const {
        Hit hit;
        for (int i : among) {
            const Bound& bound = bounds[i];
            float melt = bound.melt, far = bound.reach + (bound.cut ? 0 : hit.distance + melt);
            Vec away = point - bound.middle;
            if (bound.mark || away.Dot(away) > far * std::abs(far)) continue;
            float distance = shapes[i].Distance(shapes[i].Local(point));
            if (bound.cut) {
                if (-distance > hit.distance) hit = {-distance, i};
                continue;
            }
            float both = std::min(hit.distance, distance);
            if (melt > 0) {
                float near = std::max(0.f, melt - std::abs(hit.distance - distance)) / melt;
                both -= near * near * melt / 4;
            }
            if (distance < hit.distance) hit.shape = i;
            hit.distance = both;
        }
        return hit;
    }
    // Whether another part stands close before the lamp.
    bool Shaded(Vec point, Vec lamp) const {
        constexpr float Far = 15;
        std::vector<int> between;
        for (size_t i = 0; i < bounds.size(); ++i) {
            Vec away = bounds[i].middle - point, beside = away - lamp * std::clamp(away.Dot(lamp), 0.f, Far);
            if (!bounds[i].mark && beside.Dot(beside) < bounds[i].reach * bounds[i].reach) between.push_back(int(i));
        }
        for (float far = 2; far < Far && !between.empty(); far += 1.5f)
            if (Nearest(point + lamp * far, between).distance < 0) return true;
        return false;
    }
};

Clay::Extent Clay::Seen(const View& view) const {
    Scene scene(*this, view);
    // How far a shape reaches towards a direction, both in the figure's own axes.
    auto reach = [](const Shape& shape, Vec way) {
        if (shape.mirrored) way.x = -way.x;
        Vec own{way.Dot(shape.axes[0]), way.Dot(shape.axes[1]), way.Dot(shape.axes[2])};
        float far = -1e9f, round = shape.finish.round;
        switch (shape.kind) {
            case Kind::Ball:
                far = Vec{own.x * shape.half.x, own.y * shape.half.y, own.z * shape.half.z}.Length();
                break;
            case Kind::Box:
                far = std::abs(own.x) * shape.half.x + std::abs(own.y) * shape.half.y + std::abs(own.z) * shape.half.z +
                      round;
                break;
            case Kind::Tube:
                for (size_t i = 0; i < shape.line.size(); ++i)
                    far = std::max(far, own.Dot(shape.line[i]) +
                                            std::lerp(shape.start, shape.end, i / float(shape.line.size() - 1)));
                break;
            case Kind::Sheet:
                for (Vec corner : shape.line) far = std::max(far, own.Dot(corner) + shape.start);
                break;
            case Kind::Lathe:
                for (Point point : shape.outline)
                    far = std::max(far, own.y * point.y + std::hypot(own.x, own.z) * point.x + round);
        }
        return shape.middle.Dot(way) + far;
    };
    Extent all;
    for (const Shape& shape : scene.shapes) {
        if (shape.finish.mark || shape.finish.cut) continue;
        all.right = std::max(all.right, reach(shape, scene.ToFigure({1, 0, 0}))),
        all.left = std::min(all.left, -reach(shape, scene.ToFigure({-1, 0, 0})));
        all.top = std::max(all.top, reach(shape, scene.ToFigure({0, 1, 0}))),
        all.foot = std::min(all.foot, -reach(shape, scene.ToFigure({0, -1, 0})));
    }
    return all;
}

View Clay::Standing(View view) const {
    Extent seen = Seen(view);
    float room = view.size - 2.f, half = view.size / 2.f - 1;  // the outline needs a pixel on each side
    view.scale = std::min({view.scale, room / (seen.right - seen.left), room / (seen.top - seen.foot)});
    view.shift.x = std::max(0.f, -half - seen.left * view.scale) - std::max(0.f, seen.right * view.scale - half);
    float below = -seen.foot * view.scale - (view.foot - 1),
          above = seen.top * view.scale - (view.size - 1 - view.foot);
    view.shift.y = std::max(0.f, above) - std::max(0.f, below);
    return view;
}

View Clay::Filling(View view) const {
    Extent seen = Seen(view);
    float room = view.size - 2.f;
    view.scale = std::min({view.scale, room / (seen.right - seen.left), room / (seen.top - seen.foot)});
    view.shift = {-(seen.left + seen.right) / 2 * view.scale,
                  (seen.foot + seen.top) / 2 * view.scale + view.foot - view.size / 2.f};
    return view;
}

Picture Clay::Draw(const View& view) const {
    Scene scene(*this, view);
    int size = view.size;
    float middle = size / 2.f + view.shift.x, ground = size - view.foot + view.shift.y;
    if (view.focus) {
        Vec at = scene.ToView(*view.focus);
        middle -= at.x * view.scale, ground = size / 2.f + at.y * view.scale;
    }
    struct Cell {
        int shape = -1, colour = -1, tone = 0;
        float depth = -1e9f;
    };
    std::vector<Cell> cells(size * size);
    std::vector<std::array<Rgba, 6>> tones;  // the last is a gleam
    std::vector<Rgba> edges;
    std::vector<Vec> places;
    std::vector<int> all;
    for (const Shape& shape : scene.shapes) {
        auto ramp = Tones(shape.colour);
        tones.push_back({ramp[0], ramp[1], ramp[2], ramp[3], ramp[4], Mix(ramp[4], White, 0.75f)});
        edges.push_back(Tones(Darker(shape.colour, 0.45f))[0]);
        places.push_back(scene.ToView(scene.bounds[all.size()].middle));
        all.push_back(int(all.size()));
    }
    const Vec lamp = scene.ToFigure(Light);
    for (int row = 0; row < size; ++row)
        for (int column = 0; column < size; ++column) {
            Vec eye{(column + 0.5f - middle) / view.scale, (ground - row - 0.5f) / view.scale, 0};
            std::vector<int> near;
            float front = -1e9f, end = 1e9f;
            for (int i : all) {
                float reach = scene.shapes[i].reach + scene.shapes[i].finish.melt + 0.5f;
                float across = places[i].x - eye.x, up = places[i].y - eye.y;
                if (across * across + up * up > reach * reach) continue;
                near.push_back(i);
                front = std::max(front, places[i].z + reach), end = std::min(end, places[i].z - reach);
            }
            Scene::Hit hit;
            for (eye.z = front; eye.z > end; eye.z -= std::max(hit.distance * 0.85f, 0.05f)) {
                hit = scene.Nearest(scene.ToFigure(eye), near);
                if (hit.distance < 0.05f) break;
            }
            if (hit.shape < 0 || hit.distance >= 0.05f) continue;

            constexpr float Step = 0.4f;
            auto at = [&](float x, float y, float z) {
                return scene.Nearest(scene.ToFigure(eye + Vec{x, y, z}), near).distance;
            };
            Vec normal{at(Step, 0, 0) - at(-Step, 0, 0), at(0, Step, 0) - at(0, -Step, 0),
                       at(0, 0, Step) - at(0, 0, -Step)};
            normal = normal * (1 / (normal.Length() + 1e-9f));
            Vec point = scene.ToFigure(eye);
            Cell& cell = cells[row * size + column];
            cell = {hit.shape, hit.shape, 0, eye.z};
            for (int i : near)
                if (scene.shapes[i].finish.mark && i > hit.shape) {
                    Vec local = scene.shapes[i].Local(point);
                    if (scene.shapes[i].Distance(local) < 0) cell.colour = i;
                }
            const Shape& shape = scene.shapes[cell.colour];
            float light = normal.Dot(Light) + shape.finish.glow;
            light += 0.18f * std::max(0.f, normal.Dot({0.6f, -0.6f, 0.3f}));  // thrown back by the ground
            if (shape.finish.relief) light += shape.finish.relief(shape.Local(point));
            if (light > 0.3f && scene.Shaded(scene.ToFigure(eye + normal), lamp)) light -= 0.3f;
            cell.tone = int(std::upper_bound(std::begin(ToneLimits), std::end(ToneLimits), light) - ToneLimits);
            if (shape.finish.shine && normal.Dot(Gleam) > 0.965f) cell.tone = 5;
        }

    auto cellAt = [&](int x, int y) -> const Cell& {
        static const Cell none;
        return x < 0 || y < 0 || x >= size || y >= size ? none : cells[y * size + x];
    };
    auto smooth = cells;  // a lone pixel takes the tone of those round it
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            Cell& cell = smooth[y * size + x];
            std::map<int, int> count;
            for (auto [across, down] : Sides) {
                const Cell& other = cellAt(x + across, y + down);
                if (other.colour == cell.colour) ++count[other.tone];
            }
            if (cell.shape < 0 || count.empty() || count[cell.tone]) continue;
            cell.tone = std::ranges::max_element(count, {}, &std::pair<const int, int>::second)->first;
        }
    Picture picture(size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            Cell& cell = smooth[y * size + x];
            if (cell.shape < 0) continue;
            int darker = 0;
            for (auto [across, down] : Sides) {  // the line lies on the part behind, so small parts keep their size
                const Cell& other = cellAt(x + across, y + down);
                if (other.shape < 0 || other.shape == cell.shape || !scene.shapes[other.shape].finish.line) continue;
                float before = (other.depth - cell.depth) * view.scale;
                if (before > 1.5f) darker = 2;
                else if (scene.shapes[std::max(cell.shape, other.shape)].finish.melt == 0 && other.shape > cell.shape)
                    darker = std::max(darker, 1);
            }
            const auto& ramp = tones[cell.colour];
            Rgba edge = edges[cell.colour];
            picture.Put(x, y, darker == 2 ? Mix(ramp[0], edge, 0.4f) : ramp[std::max(0, cell.tone - darker)], edge);
        }
    for (const Pin& pin : m_pins) {
        const auto& rows = view.scale > 0.6f ? pin.rows : pin.small;
        if (rows.empty()) continue;
        Vec at = pin.at;
        at.y -= std::abs(view.stride);
        Vec seen = scene.ToView(at);
        int high = int(rows.size()), wide = int(rows[0].size());
        int left = int(std::lround(middle + seen.x * view.scale - wide / 2.f));
        int top = int(std::lround(ground - seen.y * view.scale - high / 2.f));
        auto open = [&](int x) {  // not seen from behind, and not covered
            const Cell& below = cellAt(x, top + high / 2);
            return below.shape >= 0 && below.depth <= seen.z + 4;
        };
        if (!open(left + wide / 2) && !open(left + (wide - 1) / 2)) continue;
        auto on = [&](int x, int y) { return cellAt(x, y).shape >= 0; };
        for (int push = 0; push < 3; ++push) {  // keep it off the figure's edge
            bool offLeft = !on(left - 1, top + high / 2), offRight = !on(left + wide, top + high / 2);
            bool offTop = !on(left + wide / 2, top - 1), offFoot = !on(left + wide / 2, top + high);
            if (offLeft != offRight) left += offLeft ? 1 : -1;
            if (offTop != offFoot) top += offTop ? 1 : -1;
        }
        for (int row = 0; row < high; ++row)
            for (int column = 0; column < wide; ++column)
                if (auto colour = pin.colours.find(rows[row][column]);
                    colour != pin.colours.end() && cellAt(left + column, top + row).shape >= 0)
                    picture.Dot(left + column, top + row, colour->second);
    }
    return view.focus ? picture : picture.Outline();
}
