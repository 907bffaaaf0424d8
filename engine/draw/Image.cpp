/*
 * Images are created cheaply, and take space on a texture page only when GetRegion is first called
 * for them. GetRegion gets the pixels from Unpack, or from MakeLook for a recoloured version, and
 * hands them to Graphics::Place. The space is held in Source::spot; once Update, ReleaseSpace or
 * MakeLook has emptied it, the next GetRegion fills it again. Parts have no space of their own and
 * compute their region from the image that contains them. Images that can't be decoded borrow the
 * region of the placeholder.
 */
#include "Image.h"

#include <filesystem>
#include <fstream>

#include "Canvas.h"
#include "Graphics.h"
#include "Log.h"

// The fields tell what kind of image it is: `whole` is set for a part, `origin` for a look,
// `isTarget` for a target. Otherwise Unpack takes the content from `pixels`, then `bytes`, then
// the file called `name`.
struct Image::Source {
    std::string name;  // for the log; the path of a file
    bool isFile = false, isTarget = false, isMissing = false;
    std::string bytes;  // compressed; those of a file only until first drawn
    Pixels pixels;      // set by Update
    Graphics::PageSpace spot;

    ImagePtr whole;  // only for a part: the image that contains it
    int x = 0, y = 0;

    Image* origin = nullptr;  // only for a look: the original image, which owns it
    Look look = Plain;
    int degrees = 0;
    uint64_t drawn = 0;  // larger for looks that were drawn more recently
    std::vector<std::unique_ptr<Image>> looks;
};

Image::Image(Secret) : m_source(new Source) {}
Image::~Image() = default;

static std::string ReadAll(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

ImagePtr Image::Load(const std::string& path, Filter filter) {
    // Images in use are shared, unless their file has changed.
    struct Known {
        std::weak_ptr<Image> image;
        std::filesystem::file_time_type time;
    };
    static auto& known = *new std::map<std::pair<std::string, Filter>, Known>;
    std::error_code error;
    const auto time = std::filesystem::last_write_time(path, error);
    // Otherwise a server could fill the memory with one picture under many names, such as "a//b" and "a/./b".
    Known& entry = known[{std::filesystem::path(path).lexically_normal(), filter}];
    // last_write_time returns the same minimum value for each failure, so a missing file that is
    // still in use is found here too and isn't logged again. Once the file appears, its time
    // differs and it is loaded.
    if (ImagePtr image = entry.image.lock(); image && entry.time == time) return image;
    const ImagePtr image = error ? std::make_shared<Image>(Secret()) : FromBytes(ReadAll(path), path, filter);
    if (error) {
        Log::Error("Picture not found: " + path);
        image->m_source->isMissing = true;
        image->m_size = Placeholder()->GetSize();
    }
    image->m_source->isFile = !error;
    entry = {image, time};
    // Without drawing, only the size is needed.
    if (!Canvas::Get().IsDrawing()) image->m_source->bytes = {};
    return image;
}

ImagePtr Image::FromBytes(std::string bytes, const std::string& name, Filter filter) {
    const auto image = std::make_shared<Image>(Secret());
    image->m_filter = filter;
    image->m_size = Pixels::DecodeSize(bytes);
    Source& s = *image->m_source;
    s.name = name;
    if (image->m_size.width > 0) s.bytes = std::move(bytes);
    else {
        Log::Error("Not a picture, or too large: " + name);
        s.isMissing = true;
        image->m_size = Placeholder()->GetSize();
    }
    return image;
}

ImagePtr Image::FromPixels(Pixels pixels, Filter filter) {
    const auto image = std::make_shared<Image>(Secret());
    image->m_filter = filter;
    image->Update(std::move(pixels));
    return image;
}

ImagePtr Image::Target(Size size, Filter filter) {
    const auto image = std::make_shared<Image>(Secret());
    image->m_filter = filter;
    image->m_size = {std::clamp(size.width, 1, Pixels::LIMIT), std::clamp(size.height, 1, Pixels::LIMIT)};
    image->m_source->isTarget = true;
    return image;
}

const ImagePtr& Image::WhitePixel() {
    // 4 x 4 pixels, so that the centre is white with any filter.
    static const ImagePtr& white = *new ImagePtr(FromPixels({{4, 4}, std::vector<uint8_t>(4 * 4 * 4, 255)}));
    return white;
}

const ImagePtr& Image::Placeholder() {
    static const ImagePtr& placeholder = *new ImagePtr([] {
        constexpr int SIZE = 32, CHECK = 8;
        constexpr uint8_t PLUM[] = {0x2E, 0x22, 0x42, 255}, PINK[] = {0xE8, 0x54, 0xC0, 255};
        Pixels pixels{{SIZE, SIZE}, std::vector<uint8_t>(4 * SIZE * SIZE)};
        for (int y = 0; y < SIZE; ++y)
            for (int x = 0; x < SIZE; ++x) std::copy_n((x / CHECK + y / CHECK) % 2 ? PLUM : PINK, 4, pixels.At(x, y));
        return FromPixels(std::move(pixels), Nearest);
    }());
    return placeholder;
}

bool Image::IsMissing() const { return m_source->whole ? m_source->whole->IsMissing() : m_source->isMissing; }

// A look is owned by a unique_ptr, so shared_from_this would throw. The returned pointer points to
// the look but shares the ownership of its origin, which keeps both alive. For a look of a look,
// the recursion goes up to the first image.
ImagePtr Image::Self() { return m_source->origin ? ImagePtr(m_source->origin->Self(), this) : shared_from_this(); }

ImagePtr Image::Part(int x, int y, int width, int height) {
    const auto part = std::make_shared<Image>(Secret());
    x = std::clamp(x, 0, m_size.width);
    y = std::clamp(y, 0, m_size.height);
    part->m_size = {std::clamp(width, 0, m_size.width - x), std::clamp(height, 0, m_size.height - y)};
    part->m_filter = m_filter;
    part->m_edge = m_edge;
    Source& s = *part->m_source;
    // A part of a part refers directly to the outermost image, so the offsets add up: 5 within a
    // part at 10 is 15.
    const bool isPart = bool(m_source->whole);
    s.whole = isPart ? m_source->whole : Self();
    s.x = x + (isPart ? m_source->x : 0);
    s.y = y + (isPart ? m_source->y : 0);
    return part;
}

ImagePtr Image::With(Look look, int degrees) {
    constexpr int HUE_STEP = 5;  // smallest visible difference in degrees; limits an animated hue to 72 images
    // Negative angles are brought into 0 to 359, then rounded to the nearest step: -10 gives 350,
    // 7 gives 5, and 358 gives 360, which the last % turns into 0, so that the image itself is
    // returned.
    degrees = look == Hue ? ((degrees % 360 + 360) % 360 + HUE_STEP / 2) / HUE_STEP * HUE_STEP % 360 : 0;
    if (look == Plain || (look == Hue && degrees == 0)) return Self();
    for (const auto& l : m_source->looks)
        if (l->m_source->look == look && l->m_source->degrees == degrees) return ImagePtr(Self(), l.get());
    m_source->looks.push_back(std::make_unique<Image>(Secret()));
    Image& made = *m_source->looks.back();
    made.m_size = m_size;
    made.m_filter = m_filter;
    made.m_edge = m_edge;
    made.m_source->origin = this;
    made.m_source->look = look;
    made.m_source->degrees = degrees;
    return ImagePtr(Self(), &made);
}

void Image::Update(Pixels pixels) {
    Source& s = *m_source;
    const bool isSound = pixels.size.width > 0 && pixels.size.height > 0 &&
                         std::max(pixels.size.width, pixels.size.height) <= Pixels::LIMIT &&
                         pixels.rgba.size() == 4 * size_t(pixels.size.width) * size_t(pixels.size.height);
    if (!isSound) {
        Log::Error("An image of " + std::to_string(pixels.size.width) + " x " + std::to_string(pixels.size.height) +
                   " has an invalid size or the wrong number of pixels");
        pixels = {{1, 1}, std::vector<uint8_t>(4)};
    }
    // m_size still has the old value here. With the same size the space is kept and overwritten;
    // otherwise GetRegion places the new pixels later.
    if (s.spot && pixels.size == m_size) {
        Graphics::DrawNow();  // queued quads need the old content
        Graphics::Replace(s.spot, pixels, m_edge);
    } else {
        s.spot = {};
    }
    m_size = pixels.size;
    s.pixels = std::move(pixels);
    s.bytes = {};
    s.isFile = s.isMissing = false;
    // Looks were computed from the old content. Without a space, MakeLook computes them again when
    // they are next drawn.
    for (const auto& look : s.looks) {
        look->m_source->spot = {};
        look->m_size = m_size;
    }
}

// Returns the original pixels without reading from the graphics card; nothing for targets, parts and looks.
Pixels Image::Unpack() {
    Source& s = *m_source;
    if (!s.pixels.rgba.empty()) return s.pixels;
    if (s.isMissing || (s.bytes.empty() && !s.isFile)) return {};
    Pixels pixels = Pixels::Decode(s.bytes.empty() ? ReadAll(s.name) : s.bytes, s.name);
    if (s.isFile) s.bytes = {};
    s.isMissing = pixels.rgba.empty();
    return pixels;
}

Pixels Image::Read() {
    // The sizes differ if Unpack returned nothing, or if the file now contains a picture of
    // another size.
    if (Pixels pixels = Unpack(); pixels.size == m_size) return pixels;
    const Graphics::Region region = GetRegion();
    if (!region.page) return {m_size, std::vector<uint8_t>(4 * size_t(m_size.width) * size_t(m_size.height))};
    const Size page = region.page->size;
    return Graphics::Read(*region.page, int(std::lround(region.left * float(page.width))),
                          int(std::lround(region.top * float(page.height))), m_size);
}

void Image::SetFilter(Filter filter) {
    if (filter != m_filter) {
        m_filter = filter;
        ReleaseSpace();
    }
}

void Image::SetEdge(Edge edge) {
    if (edge != m_edge) {
        m_edge = edge;
        ReleaseSpace();
    }
}

// The content stays in the pixels, bytes or file, so that GetRegion can place it again with the
// new filter and edge. What was drawn into a target exists only in the freed space.
void Image::ReleaseSpace() {
    m_source->spot = {};
    for (const auto& look : m_source->looks) {
        look->m_filter = m_filter;
        look->m_edge = m_edge;
        look->ReleaseSpace();
    }
}

void Image::MakeLook() {
    static uint64_t clock = 0;
    Source& s = *m_source;
    // Set before the early return, since looks that already have space must count as recently
    // drawn too.
    s.drawn = ++clock;
    if (s.spot) return;
    Pixels pixels = s.origin->Read();
    if (s.look == Gray) pixels.Gray();
    else if (s.look == White) pixels.Whiten();
    else if (s.look == Stone) pixels.TurnToStone();
    else pixels.ShiftHue(s.degrees);
    s.spot = Graphics::Place(pixels, m_filter, m_edge);
    // An animated hue on a large image would fill the graphics card, so the least recently drawn looks are dropped.
    constexpr int MAX_LOOK_PIXELS = 1 << 20;
    const auto& looks = s.origin->m_source->looks;
    // Looks of 256 x 256 have 65536 pixels each, so 16 of them may have space at the same time.
    const int pixelsEach = m_size.width * m_size.height;
    while (std::count_if(looks.begin(), looks.end(), [](const auto& l) { return bool(l->m_source->spot); }) *
               pixelsEach >
           MAX_LOOK_PIXELS) {
        // This look has the highest number, so any other one with space is older. If there is
        // none, the loop ends and the look stays, even if it is larger than the limit.
        Source* oldest = &s;
        for (const auto& l : looks)
            if (l->m_source->spot && l->m_source->drawn < oldest->drawn) oldest = l->m_source.get();
        if (oldest == &s) break;
        oldest->spot = {};
    }
}

Graphics::Region Image::GetRegion() {
    Source& s = *m_source;
    if (!Canvas::Get().IsDrawing() || m_size.width <= 0 || m_size.height <= 0) return {};
    if (s.whole) {
        Graphics::Region r = s.whole->GetRegion();
        // IsMissing is asked after GetRegion, which may only now have found the image broken. The
        // whole placeholder is shown then, not a part of it.
        if (!r.page || s.whole->IsMissing()) return r;
        const float u = (r.right - r.left) / float(s.whole->m_size.width),
                    v = (r.bottom - r.top) / float(s.whole->m_size.height);
        // A part at x = 16, 32 wide, of an image 64 wide that spans 0.25 to 0.5 of the page gets
        // 0.3125 to 0.4375.
        return {r.page, r.left + u * float(s.x), r.top + v * float(s.y), r.left + u * float(s.x + m_size.width),
                r.top + v * float(s.y + m_size.height)};
    }
    // The check for the placeholder itself prevents endless recursion.
    if (s.isMissing) return this == Placeholder().get() ? Graphics::Region() : Placeholder()->GetRegion();
    if (s.origin) {
        if (s.origin->IsMissing()) return s.origin->GetRegion();
        MakeLook();
    } else if (!s.spot && s.isTarget) {
        s.spot = Graphics::PlaceTarget(m_size, m_filter);
    } else if (!s.spot) {
        const Pixels pixels = Unpack();
        if (!pixels.rgba.empty()) s.spot = Graphics::Place(pixels, m_filter, m_edge);
        if (!s.spot) {  // broken, or no memory on the graphics card; already logged
            s.isMissing = true;
            return GetRegion();
        }
    }
    // A target or look without space isn't marked as missing, so the next call tries again.
    if (!s.spot) return {};
    const Graphics::PageSpace& spot = s.spot;
    const float width = 1 / float(spot.page->size.width), height = 1 / float(spot.page->size.height);
    return {spot.page.get(), float(spot.x) * width, float(spot.y) * height, float(spot.x + spot.size.width) * width,
            float(spot.y + spot.size.height) * height};
}
