#include "Fade.h"

#include "Graphics.h"

namespace {

using Corners = std::vector<SDL_Vertex>;

struct Side {
    float SDL_FPoint::*axis;
    float end, inwards, width;
    // 0 or less where everything is transparent, 1 or more where nothing is faded.
    float GetShare(const SDL_Vertex& v) const { return (v.position.*axis - end) * inwards / width; }
};
std::vector<Side> s_sides;

SDL_Vertex Mix(const SDL_Vertex& a, const SDL_Vertex& b, float f) {
    const auto mix = [f](auto from, auto to) { return from + (to - from) * f; };
    const auto channel = [&](uint8_t from, uint8_t to) { return uint8_t(mix(float(from), float(to)) + 0.5f); };
    return {{mix(a.position.x, b.position.x), mix(a.position.y, b.position.y)},
            {channel(a.color.r, b.color.r), channel(a.color.g, b.color.g), channel(a.color.b, b.color.b),
             channel(a.color.a, b.color.a)},
            {mix(a.tex_coord.x, b.tex_coord.x), mix(a.tex_coord.y, b.tex_coord.y)}};
}

// The part of a polygon where GetShare returns at least `share`, or at most `share` if `above` is false.
Corners Cut(const Corners& shape, const Side& side, float share, bool above) {
    Corners part;
    for (size_t i = 0; i < shape.size(); ++i) {
        const SDL_Vertex &a = shape[i], &b = shape[(i + 1) % shape.size()];
        const float from = side.GetShare(a) - share, to = side.GetShare(b) - share;
        if (above ? from >= 0 : from <= 0) part.push_back(a);
        if (from * to < 0) part.push_back(Mix(a, b, from / (from - to)));
    }
    return part;
}

void Dim(SDL_Vertex& v, float share) {
    const auto dim = [share](uint8_t& channel) { channel = uint8_t(float(channel) * Clamp01(share) + 0.5f); };
    if (Graphics::device.premultiplied) {
        dim(v.color.r);
        dim(v.color.g);
        dim(v.color.b);
    }
    dim(v.color.a);
}

}  // namespace

void SetFade(Rect r, const Fade& fade) {
    s_sides.clear();
    const float height = float(Graphics::device.size.height);
    const auto add = [](float SDL_FPoint::*axis, float end, float inwards, float width) {
        if (width > 0) s_sides.push_back({axis, end, inwards, width});
    };
    add(&SDL_FPoint::x, r.x, 1, fade.left);
    add(&SDL_FPoint::x, r.x + r.width, -1, fade.right);
    add(&SDL_FPoint::y, height - r.y, -1, fade.low);
    add(&SDL_FPoint::y, height - r.y - r.height, 1, fade.high);
}

// Triangles are split where the fade begins, so that it has the same width in triangles of any size.
bool Graphics::ApplyFade(std::span<const SDL_Vertex> corners, std::span<const int> indices, Corners& out) {
    const auto isDim = [&](const Side& side) {
        return std::ranges::any_of(corners, [&](const SDL_Vertex& v) { return side.GetShare(v) < 1; });
    };
    if (std::ranges::none_of(s_sides, isDim)) return false;
    out.clear();
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        std::vector<Corners> parts{{corners[indices[i]], corners[indices[i + 1]], corners[indices[i + 2]]}};
        for (const Side& side : s_sides) {
            std::vector<Corners> next;
            for (const Corners& part : parts) {
                next.push_back(Cut(part, side, 1, true));
                next.push_back(Cut(Cut(part, side, 1, false), side, 0, true));
                for (SDL_Vertex& v : next.back()) Dim(v, side.GetShare(v));
            }
            parts.swap(next);
        }
        for (const Corners& part : parts)
            for (size_t k = 2; k < part.size(); ++k) out.insert(out.end(), {part[0], part[k - 1], part[k]});
    }
    return true;
}
