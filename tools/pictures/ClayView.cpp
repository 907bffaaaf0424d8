// Draws a figure: follows a ray for each pixel to the nearest surface, then adds lines and eyes.
#include "Clay.h"

namespace {

constexpr Vec Light{-0.4486f, 0.6480f, 0.6181f};  // direction of the light, as in Paint
// Lies halfway between Light and the direction to the viewer, at length 1, so it has to be worked
// out again if Light changes.
constexpr Vec Gleam{-0.2494f, 0.3602f, 0.8989f};  // normal of a surface that reflects the light towards the viewer
// Four limits separate five tones: less than 0.10 is tone 0, and 0.88 or more is tone 4.
constexpr float ToneLimits[] = {0.10f, 0.34f, 0.61f, 0.88f};
constexpr std::pair<int, int> Sides[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

}  // namespace

// A figure in one view. Points are in the figure's units, either relative to the figure or turned towards the viewer.
struct Clay::Scene {
    struct Bound {  // enough to rule out most shapes quickly
        Vec middle;
        float reach, melt;
        bool mark, cut;
    };
    struct Hit {
        float distance = 1e9f;
        int shape = -1;
    };
    struct Cell {  // a pixel. `colour` is the shape, or the mark on it, whose colour it has
        int shape = -1, colour = -1, tone = 0;
        float depth = -1e9f;
    };
    const View view;
    // A copy, because the constructor moves the parts for the stride. `bounds` and `places` use
    // the same indices.
    std::vector<Shape> shapes;
    std::vector<Bound> bounds;
    std::vector<Vec> places;      // centres of the shapes, turned towards the viewer
    float sin, cos, down, level;  // sine and cosine of turn and tilt
    float middle, ground;         // position of the figure's foot in the picture
    Vec light, gleam, lamp;       // lamp: direction of the light relative to the figure
    std::vector<Cell> cells;

    Scene(const Clay& clay, const View& view)
        : view(view),
          shapes(clay.m_shapes),
          sin(std::sin(view.turn)),
          cos(std::cos(view.turn)),
          down(std::sin(view.tilt)),
          level(std::cos(view.tilt)),
          middle(view.size / 2.f + view.shift.x),
          ground(view.size - view.foot + view.shift.y) {
        for (Shape& shape : shapes) {
            // With stride 1, a part with swing 3 goes 3 forwards and is lifted by 1.5, while its
            // mirrored twin goes 3 backwards and isn't lifted. A negative swing exchanges the two
            // sides.
            float side = (shape.mirrored ? -1 : 1) * view.stride * (shape.finish.swing < 0 ? -1 : 1);
            // Parts without a swing sink by the stride instead. Paint() lowers eyes and mouth by
            // the same amount, so that they stay on the face.
            if (shape.finish.swing)
                shape.middle = shape.middle + Vec{0, std::max(0.f, side) * 1.5f, side * std::abs(shape.finish.swing)};
            else shape.middle.y -= std::abs(view.stride);
            Vec at = shape.middle;
            // Only the bound gets the mirrored centre. `shape.middle` stays on the unmirrored
            // side, which is why Seen() flips the direction instead.
            if (shape.mirrored) at.x = -at.x;
            bounds.push_back({at, shape.reach, shape.finish.melt, shape.finish.mark, shape.finish.cut});
            places.push_back(ToView(at));
        }
        if (view.focus) {
            // Brings the focus to the middle of the picture. `ground` is set anew, so `foot` and
            // the vertical shift don't count in a close-up.
            Vec at = ToView(*view.focus);
            middle -= at.x * view.scale;
            ground = view.size / 2.f + at.y * view.scale;
        }
        // The light comes from the left, or from the right if the figure looks to the right, so that the face is always
        // lit.
        float side = view.turn < 0 ? -1 : 1;
        light = {Light.x * side, Light.y, Light.z};
        gleam = {Gleam.x * side, Gleam.y, Gleam.z};
        // Normals are measured in the viewer's coordinates and are compared with `light`. Shaded()
        // moves through the figure's own coordinates and needs `lamp`.
        lamp = ToFigure(light);
    }
    // Turns about y, then tilts about x. With a turn of pi / 2 and no tilt, a nose at z = 10 comes
    // to x = -10 and so points to the left.
    Vec ToView(Vec p) const {
        float x = p.x * cos - p.z * sin, z = p.x * sin + p.z * cos;
        return {x, p.y * level - z * down, p.y * down + z * level};
    }
    // The inverse of ToView(): it takes back the tilt first, then the turn. The two must be
    // changed together.
    Vec ToFigure(Vec p) const {
        float y = p.y * level + p.z * down, z = p.z * level - p.y * down;
        return {p.x * cos + z * sin, y, z * cos - p.x * sin};
    }
    // Joins the parts one by one. `among` must be in ascending order, because a cut removes only
    // from parts added before it, and a melting part blends into what is already there.
    Hit Nearest(Vec point, const std::vector<int>& among) const {
        Hit hit;
        for (int i : among) {
            const Bound& bound = bounds[i];
            // A part whose sphere is further away than the best distance so far plus its melt
            // can't change the result. A cut matters only within its own reach.
            float melt = bound.melt, far = bound.reach + (bound.cut ? 0 : hit.distance + melt);
            Vec away = point - bound.middle;
            // Deep inside another part, `far` can be negative. The product keeps that sign, so the
            // part is skipped; a plain square would lose it.
            if (bound.mark || away.Dot(away) > far * std::abs(far)) continue;
            float distance = shapes[i].Distance(shapes[i].Local(point));
            if (bound.cut) {
                // Inside the cut, the negated distance is positive, which puts the point outside
                // the figure. The hit takes the index of the cut and thus its colour.
                if (-distance > hit.distance) hit = {-distance, i};
                continue;
            }
            float both = std::min(hit.distance, distance);
            if (melt > 0) {
                // Blends most where both surfaces are equally far away: with melt 4 and both
                // distances 1, `near` is 1 and the result is 1 - 4 / 4 = 0, so the gap is filled
                // there. If the distances differ by `melt` or more, nothing changes.
                float near = std::max(0.f, melt - std::abs(hit.distance - distance)) / melt;
                both -= near * near * melt / 4;
            }
            // Must come before the next line, because the blended distance can be smaller than
            // both.
            if (distance < hit.distance) hit.shape = i;
            hit.distance = both;
        }
        return hit;
    }
    // Whether another part nearby blocks the light.
    bool Shaded(Vec point) const {
        constexpr float Far = 15;
        std::vector<int> between;
        for (size_t i = 0; i < bounds.size(); ++i) {
            // `beside` leads from the nearest point on the stretch towards the light to the centre
            // of the part, so only parts whose sphere touches that stretch are kept.
            Vec away = bounds[i].middle - point, beside = away - lamp * std::clamp(away.Dot(lamp), 0.f, Far);
            if (!bounds[i].mark && beside.Dot(beside) < bounds[i].reach * bounds[i].reach) between.push_back(int(i));
        }
        // Starts 2 away, so that the surface around the point doesn't easily shade itself.
        for (float far = 2; far < Far && !between.empty(); far += 1.5f)
            if (Nearest(point + lamp * far, between).distance < 0) return true;
        return false;
    }

    // Moves from the front to the back in the viewer's coordinates, each time by a little less
    // than the distance to the nearest surface. Only x and y of `eye` count. A ray that hits
    // nothing gives an empty cell.
    Cell Look(Vec eye) const {
        std::vector<int> near;
        float front = -1e9f, end = 1e9f;
        for (size_t i = 0; i < shapes.size(); ++i) {
            // The extra half leaves room for the normal, which is measured 0.4 to each side of the
            // ray.
            float reach = bounds[i].reach + bounds[i].melt + 0.5f;
            float across = places[i].x - eye.x, up = places[i].y - eye.y;
            if (across * across + up * up > reach * reach) continue;
            // Marks are kept here too, for the colour below. If the list stays empty, `front` is
            // less than `end` and the loop doesn't run.
            near.push_back(int(i));
            front = std::max(front, places[i].z + reach);
            end = std::min(end, places[i].z - reach);
        }
        constexpr float Close = 0.05f, Step = 0.4f;
        Hit hit;
        // Each step is at least `Close`, so the loop ends even if the ray only grazes a surface.
        for (eye.z = front; eye.z > end; eye.z -= std::max(hit.distance * 0.85f, Close))
            if (hit = Nearest(ToFigure(eye), near); hit.distance < Close) break;
        if (hit.shape < 0 || hit.distance >= Close) return {};

        auto at = [&](float x, float y, float z) { return Nearest(ToFigure(eye + Vec{x, y, z}), near).distance; };
        // The distance grows fastest straight away from the surface, so its differences along the
        // three axes give the normal.
        Vec normal{at(Step, 0, 0) - at(-Step, 0, 0), at(0, Step, 0) - at(0, -Step, 0),
                   at(0, 0, Step) - at(0, 0, -Step)};
        normal = normal * (1 / (normal.Length() + 1e-9f));
        Vec point = ToFigure(eye);
        Cell cell{hit.shape, hit.shape, 0, eye.z};
        // A mark colours only parts added before it, and the last of several wins. Its glow,
        // relief and shine then replace those of the part, but `cell.shape` stays the part, so no
        // line is drawn around a mark.
        for (int i : near)
            if (bounds[i].mark && i > hit.shape && shapes[i].Distance(shapes[i].Local(point)) < 0) cell.colour = i;
        const Shape& shape = shapes[cell.colour];
        float bright = normal.Dot(light) + shape.finish.glow;
        bright += 0.18f * std::max(0.f, normal.Dot({-light.x * 1.34f, -0.6f, 0.3f}));  // reflected by the ground
        if (shape.finish.relief) bright += shape.finish.relief(shape.Local(point));
        // Testing only above 0.3 keeps the shadow from going below 0 and saves the search for dark
        // pixels. A brightness of 0.9 is tone 4; in the shade it becomes 0.6, which is tone 2.
        if (bright > 0.3f && Shaded(ToFigure(eye + normal))) bright -= 0.3f;
        cell.tone = int(std::upper_bound(std::begin(ToneLimits), std::end(ToneLimits), bright) - ToneLimits);
        // 0.965 is the cosine of about 15 degrees. Tone 5 is the highlight in the table that
        // Paint() makes.
        if (shape.finish.shine && normal.Dot(gleam) > 0.965f) cell.tone = 5;
        return cell;
    }
    // Appends the cells row by row, in the order that At() expects, so it must run exactly once.
    // With size 32, foot 3, scale 0.5 and no shift, column 16 of row 28 looks at x = 1, y = 1.
    void Look() {
        for (int row = 0; row < view.size; ++row)
            for (int column = 0; column < view.size; ++column)
                cells.push_back(Look({(column + 0.5f - middle) / view.scale, (ground - row - 0.5f) / view.scale, 0}));
    }
    const Cell& At(int x, int y) const {
        // Stands for everything outside the picture, so neighbours can be read at the edge as
        // well.
        static const Cell none;
        return x < 0 || y < 0 || x >= view.size || y >= view.size ? none : cells[y * view.size + x];
    }

    // The tone of a pixel. An isolated pixel takes the tone of its neighbours.
    int Tone(int x, int y) const {
        const Cell& cell = At(x, y);
        std::map<int, int> count;
        for (auto [across, down] : Sides)
            if (const Cell& other = At(x + across, y + down); other.colour == cell.colour) ++count[other.tone];
        // Without a neighbour of the same colour, the pixel keeps its tone. In a tie the darkest
        // tone wins, as the map is sorted by tone.
        if (count.empty() || count[cell.tone]) return cell.tone;
        return std::ranges::max_element(count, {}, &std::pair<const int, int>::second)->first;
    }
    // How much a pixel is darkened by the line between two parts: 0, 1, or 2 where one part is clearly in front of the
    // other. The line is drawn on the part behind, so small parts keep their size.
    int Line(int x, int y) const {
        const Cell& cell = At(x, y);
        int darker = 0;
        for (auto [across, down] : Sides) {
            const Cell& other = At(x + across, y + down);
            // A cut face has the index of the cut, so it counts as a part of its own.
            if (other.shape < 0 || other.shape == cell.shape || !shapes[other.shape].finish.line) continue;
            // Depth is compared in pixels: at scale 0.5, a part that is 4 in front gives 2 and a
            // full line, but one that is 2 in front gives only 1.
            if ((other.depth - cell.depth) * view.scale > 1.5f) return 2;
            // Where the depths are close, only the part added earlier gets darker, or the seam
            // would be two pixels wide. A melting part gets no seam.
            if (other.shape > cell.shape && bounds[other.shape].melt == 0) darker = 1;
        }
        return darker;
    }
    Picture Paint() const {
        Picture picture(view.size);
        std::vector<std::array<Rgba, 7>> tones;  // the five tones of each shape, its highlight and its outline
        // Marks and cuts need an entry too, because `cell.colour` is an index into this table.
        for (const Shape& shape : shapes) {
            auto ramp = Tones(shape.colour);
            tones.push_back({ramp[0], ramp[1], ramp[2], ramp[3], ramp[4], Mix(ramp[4], White, 0.75f),
                             Tones(Darker(shape.colour, 0.45f))[0]});
        }
        for (int y = 0; y < view.size; ++y)
            for (int x = 0; x < view.size; ++x)
                if (const Cell& cell = At(x, y); cell.shape >= 0) {
                    const auto& ramp = tones[cell.colour];
                    int darker = Line(x, y);
                    picture.Put(x, y,
                                darker == 2 ? Mix(ramp[0], ramp[6], 0.4f) : ramp[std::max(0, Tone(x, y) - darker)],
                                ramp[6]);
                }
        return picture;
    }
    struct Spot {
        int pair, left, top, wide, high;
        // Spots that merely touch also meet: one at left 10 with width 2 meets one at left 12, but
        // not at left 13.
        bool Meets(const Spot& o) const {
            return pair == o.pair && left <= o.left + o.wide && o.left <= left + wide && top <= o.top + o.high &&
                   o.top <= top + high;
        }
    };
    // If two eyes overlap, as they do in profile, only the nearer one is drawn.
    void Paint(Picture& picture, const Pin& pin, std::vector<Spot>& painted) const {
        const auto& rows = view.scale > 0.6f ? pin.rows : pin.small;
        if (rows.empty()) return;
        Vec seen = ToView(pin.at - Vec{0, std::abs(view.stride), 0});
        // The first row sets the width, so no other row may be shorter.
        int high = int(rows.size()), wide = int(rows[0].size());
        int left = int(std::lround(middle + seen.x * view.scale - wide / 2.f));
        int top = int(std::lround(ground - seen.y * view.scale - high / 2.f));
        auto open = [&](int x) {  // neither behind the figure nor covered
            const Cell& below = At(x, top + high / 2);
            // The surface may be up to 4 nearer than the pin, so a pin can lie slightly inside the
            // figure and still be drawn.
            return below.shape >= 0 && below.depth <= seen.z + 4;
        };
        if (!open(left + wide / 2) && !open(left + (wide - 1) / 2)) return;
        auto on = [&](int x, int y) { return At(x, y).shape >= 0; };
        for (int push = 0; push < 3; ++push) {  // keep it off the figure's edge
            bool offLeft = !on(left - 1, top + high / 2), offRight = !on(left + wide, top + high / 2);
            bool offTop = !on(left + wide / 2, top - 1), offFoot = !on(left + wide / 2, top + high);
            if (offLeft != offRight) left += offLeft ? 1 : -1;
            if (offTop != offFoot) top += offTop ? 1 : -1;
        }
        const Spot spot{pin.pair, left, top, wide, high};
        // Relies on Draw() passing the nearer pins first. Single pins are never dropped here.
        if (pin.pair && std::ranges::any_of(painted, [&](const Spot& other) { return spot.Meets(other); })) return;
        painted.push_back(spot);
        for (int row = 0; row < high; ++row)
            for (int column = 0; column < wide; ++column)
                if (auto colour = pin.colours.find(rows[row][column]);
                    colour != pin.colours.end() && on(left + column, top + row))
                    picture.Dot(left + column, top + row, colour->second);
    }
};

// Look() has to fill the cells before either Paint() reads them, and the pins go on top of the
// finished colours. Pins at equal depth keep the order in which they were added.
Picture Clay::Draw(const View& view) const {
    Scene scene(*this, view);
    scene.Look();
    Picture picture = scene.Paint();
    std::vector<const Pin*> pins;
    for (const Pin& pin : m_pins) pins.push_back(&pin);
    std::ranges::stable_sort(pins, std::greater(), [&](const Pin* pin) { return scene.ToView(pin->at).z; });
    std::vector<Scene::Spot> painted;
    for (const Pin* pin : pins) scene.Paint(picture, *pin, painted);
    return view.focus ? picture : picture.Outline();
}

// Uses only the moved parts and the directions, so Look() isn't needed. Scale and shift have no
// influence, which lets the callers change them afterwards.
Clay::Extent Clay::Seen(const View& view) const {
    Scene scene(*this, view);
    // How far a shape extends in a direction, which is relative to the figure.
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
                // The furthest point of a row of spheres whose radius changes evenly. It takes at
                // least two points, because the radius is spread over size - 1 steps.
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
        all.right = std::max(all.right, reach(shape, scene.ToFigure({1, 0, 0})));
        all.left = std::min(all.left, -reach(shape, scene.ToFigure({-1, 0, 0})));
        all.top = std::max(all.top, reach(shape, scene.ToFigure({0, 1, 0})));
        all.foot = std::min(all.foot, -reach(shape, scene.ToFigure({0, -1, 0})));
    }
    return all;
}

View Clay::Standing(View view) const {
    Extent seen = Seen(view);
    float room = view.size - 2.f, half = view.size / 2.f - 1;  // leaves a pixel for the outline on each side
    view.scale = std::min({view.scale, room / (seen.right - seen.left), room / (seen.top - seen.foot)});
    // The width fits by now, so at most one of the terms is above 0. In 32 pixels `half` is 15,
    // and a figure from -17 to 10 moves right by 2.
    view.shift.x = std::max(0.f, -half - seen.left * view.scale) - std::max(0.f, seen.right * view.scale - half);
    // The outline needs one of the free pixels: with foot 3, feet that reach 4 pixels below the
    // ground are raised by 2.
    float below = -seen.foot * view.scale - (view.foot - 1),
          above = seen.top * view.scale - (view.size - 1 - view.foot);
    view.shift.y = std::max(0.f, above) - std::max(0.f, below);
    return view;
}

View Clay::Filling(View view) const {
    Extent seen = Seen(view);
    float room = view.size - 2.f;
    view.scale = std::min({view.scale, room / (seen.right - seen.left), room / (seen.top - seen.foot)});
    // `foot` cancels out in the constructor of Scene, which puts the middle of the figure at size
    // / 2.
    view.shift = {-(seen.left + seen.right) / 2 * view.scale,
                  (seen.foot + seen.top) / 2 * view.scale + view.foot - view.size / 2.f};
    return view;
}
