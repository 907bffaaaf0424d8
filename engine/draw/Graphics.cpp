#include "Graphics.h"

#include "Log.h"

namespace Graphics {

bool Shelves::Take(Size size, int& x, int& y) {
    // Prefers a shelf of about the right height, then an empty one, then any that is high enough.
    Shelf *close = nullptr, *empty = nullptr, *high = nullptr;
    const auto hasRoom = [&](const Shelf& s) {
        return std::any_of(s.free.begin(), s.free.end(), [&](Span span) { return span.width >= size.width; });
    };
    for (Shelf& s : m_shelves) {
        if (s.height < size.height || !hasRoom(s)) continue;
        Shelf*& best = s.IsFree(m_width) ? empty : s.height <= size.height * 5 / 4 + 4 ? close : high;
        if (!best || s.height < best->height) best = &s;
    }
    Shelf* shelf = close ? close : empty ? empty : high;
    if (!shelf) return false;
    if (shelf == empty) {
        const int height = std::min((size.height + 3) / 4 * 4, shelf->height), rest = shelf->height - height;
        shelf->height = height;
        if (rest > 0) {
            const size_t at = size_t(shelf - m_shelves.data());
            m_shelves.insert(m_shelves.begin() + long(at) + 1, {shelf->y + height, rest, {{0, m_width}}});
            shelf = &m_shelves[at];
        }
    }
    const auto span =
        std::find_if(shelf->free.begin(), shelf->free.end(), [&](Span s) { return s.width >= size.width; });
    x = span->x;
    y = shelf->y;
    span->x += size.width;
    span->width -= size.width;
    if (span->width == 0) shelf->free.erase(span);
    return true;
}

void Shelves::Give(int x, int y, int width) {
    const auto shelf = std::find_if(m_shelves.begin(), m_shelves.end(), [&](const Shelf& s) { return s.y == y; });
    auto& free = shelf->free;
    auto at = std::find_if(free.begin(), free.end(), [&](Span s) { return s.x > x; });
    at = free.insert(at, {x, width});
    if (at + 1 != free.end() && at->x + at->width == (at + 1)->x) {
        at->width += (at + 1)->width;
        free.erase(at + 1);
    }
    if (at != free.begin() && (at - 1)->x + (at - 1)->width == at->x) {
        (at - 1)->width += at->width;
        free.erase(at);
    }
    if (!shelf->IsFree(m_width)) return;
    const auto join = [&](auto upper) {
        if (upper < m_shelves.begin() || upper + 1 >= m_shelves.end()) return;
        if (!upper->IsFree(m_width) || !(upper + 1)->IsFree(m_width)) return;
        upper->height += (upper + 1)->height;
        m_shelves.erase(upper + 1);
    };
    join(shelf);
    if (shelf != m_shelves.begin()) join(shelf - 1);
}

Page::Page(Size size, Image::Filter filter, bool shared, int access)
    : size(size), filter(filter), shelves(size), shared(shared) {
    device.pages.push_back(this);
    device.isStale = true;  // the new texture may get the address of a deleted one
    texture = SDL_CreateTexture(device.renderer, SDL_PIXELFORMAT_ABGR8888, access, size.width, size.height);
    if (!texture) {
        Log::Error("Can't create a texture of " + std::to_string(size.width) + " x " + std::to_string(size.height) +
                   ": " + SDL_GetError());
        return;
    }
    SDL_SetTextureScaleMode(texture, filter == Image::Nearest ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
    SDL_SetTextureBlendMode(texture, device.blend);
}

Page::~Page() {
    Close();
    std::erase(device.pages, this);
}

void Page::Close() {
    if (!texture) return;
    DrawNow();
    if (texture == device.texture) device.texture = nullptr;
    SDL_DestroyTexture(texture);
    texture = nullptr;
}

PageSpace::~PageSpace() {
    if (!page || !page->shared) return;
    page->shelves.Give(x - 1, y - 1, size.width + 2);
    page->hasFreedSpace = true;
    // Keep one empty page for the next window.
    const auto isSpare = [](const auto& p) { return p->shelves.IsEmpty(); };
    if (isSpare(page) && std::count_if(device.shared.begin(), device.shared.end(), isSpare) > 1)
        std::erase(device.shared, page);
}

// Writes an image to its page. On shared pages it gets a border of one pixel, so that its neighbours don't bleed in.
void Replace(const PageSpace& spot, const Pixels& pixels, Image::Edge edge) {
    Page& page = *spot.page;
    const int border = page.shared, width = pixels.size.width, height = pixels.size.height;
    if (page.hasFreedSpace || !page.shared) {
        DrawNow();
        page.hasFreedSpace = false;
    }
    device.isStale = true;
    std::vector<uint32_t> out(size_t(width + 2 * border) * size_t(height + 2 * border));
    uint32_t* to = out.data();
    const auto inside = [edge](int i, int n) { return edge == Image::Repeat ? (i + n) % n : std::clamp(i, 0, n - 1); };
    for (int y = -border; y < height + border; ++y) {
        const uint8_t* row = pixels.At(0, inside(y, height));
        for (int x = -border; x < width + border; ++x) {
            const uint8_t* p = row + 4 * inside(x, width);
            const uint32_t a = p[3], by = device.premultiplied ? a : 255;
            const auto times = [by](uint32_t c) { return (c * by + 127) / 255; };
            *to++ = times(p[0]) | times(p[1]) << 8 | times(p[2]) << 16 | a << 24;
        }
    }
    const SDL_Rect place{spot.x - border, spot.y - border, width + 2 * border, height + 2 * border};
    SDL_UpdateTexture(page.texture, &place, out.data(), place.w * 4);
}

static PageSpace TakeSpot(Size size, Image::Filter filter) {
    // Images up to the usual size of an atlas share pages with the letters. Larger ones, such as backgrounds, don't.
    constexpr int LARGEST_SHARED = 1026;
    const Size outer{size.width + 2, size.height + 2};
    PageSpace spot;
    if (std::max(size.width, size.height) > LARGEST_SHARED) {
        spot.page = std::make_shared<Page>(size, filter, false, SDL_TEXTUREACCESS_STATIC);
    } else {
        for (const auto& page : device.shared)
            if (page->filter == filter && page->shelves.Take(outer, spot.x, spot.y)) {
                spot.page = page;
                break;
            }
        if (!spot.page) {
            spot.page = std::make_shared<Page>(Size{Page::SIZE, Page::SIZE}, filter, true, SDL_TEXTUREACCESS_STATIC);
            spot.page->shelves.Take(outer, spot.x, spot.y);
            device.shared.push_back(spot.page);
        }
        ++spot.x;
        ++spot.y;
    }
    spot.size = size;
    return spot;
}

PageSpace Place(const Pixels& pixels, Image::Filter filter, Image::Edge edge) {
    PageSpace spot = TakeSpot(pixels.size, filter);
    if (spot) Replace(spot, pixels, edge);
    return spot;
}

PageSpace PlaceTarget(Size size, Image::Filter filter) {
    PageSpace spot;
    spot.page = std::make_shared<Page>(size, filter, false, SDL_TEXTUREACCESS_TARGET);
    spot.size = size;
    return spot;
}

Pixels Read(const Page& page, int x, int y, Size size) {
    DrawNow();
    Pixels pixels{size, std::vector<uint8_t>(4 * size_t(size.width) * size_t(size.height))};
    // SDL can only read render targets, so the texture is copied to one.
    SDL_Texture* const before = SDL_GetRenderTarget(device.renderer);
    const Page copy(size, Image::Nearest, false, SDL_TEXTUREACCESS_TARGET);
    const SDL_Rect from{x, y, size.width, size.height};
    SDL_SetRenderTarget(device.renderer, copy.texture);
    SDL_SetTextureBlendMode(page.texture, SDL_BLENDMODE_NONE);
    SDL_RenderCopy(device.renderer, page.texture, &from, nullptr);
    SDL_SetTextureBlendMode(page.texture, device.blend);
    SDL_RenderReadPixels(device.renderer, nullptr, SDL_PIXELFORMAT_ABGR8888, pixels.rgba.data(), size.width * 4);
    SDL_SetRenderTarget(device.renderer, before);
    if (device.premultiplied)
        for (size_t i = 0; i < pixels.rgba.size(); i += 4) {
            const int a = pixels.rgba[i + 3];
            for (size_t c = i; a > 0 && a < 255 && c < i + 3; ++c)
                pixels.rgba[c] = uint8_t(std::min(255, (pixels.rgba[c] * 255 + a / 2) / a));
        }
    return pixels;
}

// ---- Quads ----

namespace {
// Returns false if the quad is completely outside the clip area.
bool IsSeen(std::span<const SDL_Vertex> corners) {
    const SDL_Rect& clip = device.clip;
    float left = corners[0].position.x, right = left, top = corners[0].position.y, low = top;
    for (const SDL_Vertex& c : corners.subspan(1)) {
        left = std::min(left, c.position.x);
        right = std::max(right, c.position.x);
        top = std::min(top, c.position.y);
        low = std::max(low, c.position.y);
    }
    return right > float(clip.x) && low > float(clip.y) && left < float(clip.x + clip.w) &&
           top < float(clip.y + clip.h);
}

void SetTexture(const Page& page, Canvas::Blend blend) {
    if (device.premultiplied) blend = Canvas::Normal;
    if (page.texture == device.texture && blend == device.mode) return;
    Flush();
    device.texture = page.texture;
    device.mode = blend;
}
}  // namespace

SDL_Color Pack(Color color, Canvas::Blend blend) {
    const float a = Clamp01(color.a), by = 255 * (device.premultiplied ? a : 1);
    const auto channel = [by](float c) { return uint8_t(Clamp01(c) * by + 0.5f); };
    return {channel(color.r), channel(color.g), channel(color.b),
            device.premultiplied && blend == Canvas::Additive ? uint8_t(0) : uint8_t(a * 255 + 0.5f)};
}

void Add(const Page& page, std::span<const SDL_Vertex> corners, std::span<const int> indices, Canvas::Blend blend) {
    if (corners.empty() || !IsSeen(corners)) return;
    SetTexture(page, blend);
    const int first = int(device.vertices.size());
    static std::vector<SDL_Vertex> soft;
    if (ApplyFade(corners, indices, soft)) {
        device.vertices.insert(device.vertices.end(), soft.begin(), soft.end());
        for (int i = first; i < int(device.vertices.size()); ++i) device.indices.push_back(i);
    } else {
        device.vertices.insert(device.vertices.end(), corners.begin(), corners.end());
        for (int i : indices) device.indices.push_back(first + i);
    }
    device.counts.quads += int(indices.size()) / 6;
}

bool Step::operator==(const Step& o) const {
    const auto same = [](const auto& a, const auto& b) {
        return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof a[0]) == 0);
    };
    return target == o.target && SDL_RectEquals(&clip, &o.clip) && texture == o.texture && mode == o.mode &&
           std::memcmp(&color, &o.color, sizeof color) == 0 && same(vertices, o.vertices) && same(indices, o.indices);
}

static Step& AddStep() {
    if (device.count == device.steps.size()) device.steps.emplace_back();
    Step& step = device.steps[device.count++];
    step.target = device.target;
    step.vertices.clear();
    step.indices.clear();
    return step;
}

void Flush() {
    if (device.vertices.empty()) return;
    Step& step = AddStep();
    const SDL_Rect& clip = device.clip;
    const bool isWhole =
        clip.x <= 0 && clip.y <= 0 && clip.x + clip.w >= device.size.width && clip.y + clip.h >= device.size.height;
    step.clip = isWhole ? SDL_Rect{0, 0, -1, -1} : clip;
    step.texture = device.texture;
    step.mode = device.mode;
    step.color = {};
    step.vertices.swap(device.vertices);
    step.indices.swap(device.indices);
    ++device.counts.batches;
}

void Clear(SDL_Color color) {
    Flush();
    Step& step = AddStep();
    step.clip = {0, 0, -1, -1};
    step.texture = nullptr;
    step.mode = Canvas::Normal;
    step.color = color;
}

// Splits large triangles, in which SDL's software renderer would show the wrong parts of the texture.
static void SplitTriangle(std::vector<SDL_Vertex>& vertices, std::vector<int>& indices, int a, int b, int c,
                          int most = 10) {
    constexpr float MAX_AREA_TWICE = 1 << 18;  // twice the maximum area in square pixels
    const auto way = [&](int from, int to) {
        const SDL_FPoint p = vertices[size_t(from)].position, q = vertices[size_t(to)].position;
        return Vec2{q.x - p.x, q.y - p.y};
    };
    const Vec2 ab = way(a, b), bc = way(b, c), ca = way(c, a);
    if (most == 0 || std::fabs(ab.x * ca.y - ab.y * ca.x) <= MAX_AREA_TWICE)
        return void(indices.insert(indices.end(), {a, b, c}));
    if (ab.Length() < std::max(bc.Length(), ca.Length())) return SplitTriangle(vertices, indices, b, c, a, most);
    const SDL_Vertex p = vertices[size_t(a)], q = vertices[size_t(b)];
    const auto mean = [](int x, int y) { return uint8_t((x + y) / 2); };
    const int middle = int(vertices.size());
    vertices.push_back({{(p.position.x + q.position.x) / 2, (p.position.y + q.position.y) / 2},
                        {mean(p.color.r, q.color.r), mean(p.color.g, q.color.g), mean(p.color.b, q.color.b),
                         mean(p.color.a, q.color.a)},
                        {(p.tex_coord.x + q.tex_coord.x) / 2, (p.tex_coord.y + q.tex_coord.y) / 2}});
    SplitTriangle(vertices, indices, a, middle, c, most - 1);
    SplitTriangle(vertices, indices, middle, b, c, most - 1);
}

static void Draw(const Step& step) {
    if (SDL_GetRenderTarget(device.renderer) != step.target && SDL_SetRenderTarget(device.renderer, step.target) != 0)
        return Log::Error(std::string("Can't draw into a picture: ") + SDL_GetError());
    SDL_RenderSetClipRect(device.renderer, step.clip.w < 0 ? nullptr : &step.clip);
    if (!step.texture) {
        SDL_SetRenderDrawColor(device.renderer, step.color.r, step.color.g, step.color.b, step.color.a);
        SDL_RenderClear(device.renderer);
        return;
    }
    std::span vertices(step.vertices);
    std::span indices(step.indices);
    static std::vector<SDL_Vertex> corners;
    static std::vector<int> small;
    if (!device.premultiplied) {
        SDL_SetTextureBlendMode(step.texture, step.mode == Canvas::Additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
        corners = step.vertices;
        small.clear();
        for (size_t i = 0; i < indices.size(); i += 3)
            SplitTriangle(corners, small, indices[i], indices[i + 1], indices[i + 2]);
        vertices = corners;
        indices = small;
    }
    SDL_RenderGeometry(device.renderer, step.texture, vertices.data(), int(vertices.size()), indices.data(),
                       int(indices.size()));
}

void DrawNow(const SDL_Texture* except) {
    Flush();
    if (device.count == 0) return;
    for (size_t i = 0; i < device.count; ++i)
        if (!except || device.steps[i].target != except) Draw(device.steps[i]);
    device.count = 0;
    device.isStale = true;
}

bool DrawIfChanged() {
    Flush();
    device.steps.resize(device.count);
    const bool isSame = !device.isStale && device.steps == device.lastSteps;
    if (!isSame) {
        DrawNow();
        device.steps.swap(device.lastSteps);
    }
    device.count = 0;
    device.isStale = false;
    return !isSame;
}

void SetTarget(SDL_Texture* texture, Size size) {
    Flush();
    device.target = texture;
    device.size = size;
    device.clip = {-1, -1, -1, -1};
    SetClip({0, 0, size.width, size.height});
}

void SetClip(const SDL_Rect& clip) {
    if (SDL_RectEquals(&clip, &device.clip)) return;
    Flush();
    device.clip = clip;
}

}  // namespace Graphics
