#include "Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H

#include <filesystem>

#include "Glyphs.h"
#include "Log.h"
#include "PixelLetter.h"

namespace Font {
namespace {

// Cache of the letters on the texture pages. When they fill more than a page, all are dropped and drawn again on
// demand.
struct GlyphCache {
    struct Entry {
        Graphics::PageSpace spot;
        Rect place;
    };
    std::unordered_map<uint64_t, Entry> entries;
    uint64_t generation = 0;
    int64_t area = 0;

    Glyph Show(const Entry& e) const {
        if (!e.spot) return {{}, e.place};
        const float unit = 1 / float(Graphics::Page::SIZE), x = float(e.spot.x), y = float(e.spot.y);
        return {{e.spot.page.get(), x * unit, y * unit, (x + e.place.width) * unit, (y + e.place.height) * unit},
                e.place};
    }
    const Entry* Find(uint64_t key) {
        if (generation != Graphics::device.generation) Clear();
        const auto found = entries.find(key);
        return found == entries.end() ? nullptr : &found->second;
    }
    const Entry& Keep(uint64_t key, const Pixels& pixels, Rect place) {
        constexpr int64_t MAX_AREA = int64_t(Graphics::Page::SIZE) * Graphics::Page::SIZE * 5 / 4;
        if (area > MAX_AREA) {
            ++Graphics::device.generation;
            Clear();
        }
        Entry& entry = entries[key];
        entry.place = place;
        area += pixels.size.width * pixels.size.height;
        if (pixels.size.width > 0) entry.spot = Graphics::Place(pixels, Image::Linear, Image::Clamp);
        return entry;
    }
    void Clear() {
        entries.clear();
        area = 0;
        generation = Graphics::device.generation;
    }
};
GlyphCache& TheShelf() {
    static GlyphCache& shelf = *new GlyphCache;
    return shelf;
}

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library l = nullptr;
        FT_Init_FreeType(&l);
        return l;
    }();
    return library;
}

// Creates a white image from alpha values, with a transparent border so that it can be scaled up.
Pixels ToWhite(int width, int height, const std::function<uint8_t(int x, int y)>& cover) {
    if (width == 0 || height == 0) return {};
    Pixels pixels{{width + 2, height + 2}, std::vector<uint8_t>(4 * size_t(width + 2) * size_t(height + 2), 255)};
    for (int y = 0; y < height + 2; ++y)
        for (int x = 0; x < width + 2; ++x) {
            const bool inside = x > 0 && y > 0 && x <= width && y <= height;
            pixels.At(x, y)[3] = inside ? cover(x - 1, y - 1) : 0;
        }
    return pixels;
}

uint64_t NewFaceId() {
    static uint64_t s_count = 0;
    return ++s_count;
}

class Typeface : public Face {
public:
    explicit Typeface(FT_Face face) : m_face(face), m_id(NewFaceId()) {
        const auto* os2 = static_cast<TT_OS2*>(face ? FT_Get_Sfnt_Table(face, FT_SFNT_OS2) : nullptr);
        if (os2 && os2->sTypoAscender - os2->sTypoDescender > 0)
            m_descent = float(-os2->sTypoDescender) / float(os2->sTypoAscender - os2->sTypoDescender);
        else if (face && face->height > 0)
            m_descent = float(-face->descender) / float(face->ascender - face->descender);
    }

    int GetAdvance(char32_t c, int size) override {
        const auto known = m_advances.find(c);
        const float part = known != m_advances.end() ? known->second : m_advances[c] = Measure(c);
        return int(part * float(size) + 0.5f);
    }
    float GetDescent() const override { return m_descent; }

    Glyph GetGlyph(char32_t c, int size, float scale, Vec2 outline) override {
        const int pixels = ToPixels(size, scale);
        const auto quarters = [](float f) { return uint64_t(std::clamp(f, 0.0f, 31.0f) * 4 + 0.5f); };
        const uint64_t key =
            uint64_t(c) | uint64_t(pixels) << 21 | quarters(outline.x) << 30 | quarters(outline.y) << 37 | m_id << 44;
        GlyphCache& shelf = TheShelf();
        if (const GlyphCache::Entry* entry = shelf.Find(key)) return shelf.Show(*entry);
        Rect place;
        const Pixels picture = m_face ? Paint(c, pixels, outline, place) : PaintBox(c, pixels, place);
        return shelf.Show(shelf.Keep(key, picture, place));
    }

private:
    float Measure(char32_t c) const {
        if (c < ' ') return 0;
        FT_Fixed advance = 0;
        if (!m_face || FT_Get_Advance(m_face, FT_Get_Char_Index(m_face, c), FT_LOAD_NO_SCALE, &advance) != 0)
            return c < 0x2E80 ? 0.5f : 1;
        return float(advance) / float(m_face->units_per_EM);
    }

    Pixels Paint(char32_t c, int pixels, Vec2 outline, Rect& place) const {
        FT_Set_Pixel_Sizes(m_face, 0, FT_UInt(pixels));
        FT_Glyph glyph = nullptr;
        if (FT_Load_Char(m_face, c, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0 ||
            FT_Get_Glyph(m_face->glyph, &glyph) != 0)
            return {};
        if (outline.x > 0 && outline.y > 0 && glyph->format == FT_GLYPH_FORMAT_OUTLINE) Widen(glyph, outline);
        Pixels picture;
        if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
            const auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(glyph);
            const FT_Bitmap& b = bitmap->bitmap;
            picture = ToWhite(int(b.width), int(b.rows), [&](int x, int y) { return b.buffer[y * b.pitch + x]; });
            place = {float(bitmap->left - 1), float(bitmap->top + 1 - picture.size.height), float(picture.size.width),
                     float(picture.size.height)};
        }
        FT_Done_Glyph(glyph);
        return picture;
    }

    // FreeType's stroker has only one radius, so if x and y differ, the letter is stretched before and shrunk
    // afterwards.
    static void Widen(FT_Glyph& glyph, Vec2 by) {
        const auto fixed = [](float f) { return FT_Fixed(f * 65536); };
        FT_Matrix stretch{fixed(by.y / by.x), 0, 0, fixed(1)}, back{fixed(by.x / by.y), 0, 0, fixed(1)};
        FT_Stroker stroker = nullptr;
        if (FT_Stroker_New(Library(), &stroker) != 0) return;
        FT_Stroker_Set(stroker, FT_Fixed(by.y * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        if (by.x != by.y) FT_Glyph_Transform(glyph, &stretch, nullptr);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        if (by.x != by.y) FT_Glyph_Transform(glyph, &back, nullptr);
        FT_Stroker_Done(stroker);
    }

    // Replaces a letter if there is no font at all.
    static Pixels PaintBox(char32_t c, int pixels, Rect& place) {
        if (c <= ' ') return {};
        const int width = std::max(3, pixels * (c < 0x2E80 ? 4 : 8) / 10), height = std::max(3, pixels * 7 / 10);
        Pixels box{{width, height}, std::vector<uint8_t>(4 * size_t(width) * size_t(height), 255)};
        for (int y = 1; y + 1 < height; ++y)
            for (int x = 1; x + 1 < width; ++x) box.At(x, y)[3] = 0;
        place = {float(pixels / 20), 0, float(width), float(height)};
        return box;
    }

    const FT_Face m_face;
    const uint64_t m_id;
    float m_descent = 0.2f;
    std::unordered_map<char32_t, float> m_advances;  // as fractions of the font size
};

// A pixel font, which suits the pixel art of the interface. It exists in several sizes ("cuts"). At any window size, a
// pixel of the font covers a whole number of screen pixels: the cut and its scale are chosen for each letter. Letters
// that are missing in the font are drawn with a typeface.
class PixelFace : public Face {
public:
    PixelFace(const std::vector<FT_Face>& cuts, std::unique_ptr<Face> rest) : m_rest(std::move(rest)) {
        for (const FT_Face face : cuts)
            m_cuts.push_back({face, int(face->available_sizes[0].y_ppem >> 6), Middle(face), NewFaceId(), {}});
    }
    int GetAdvance(char32_t c, int size) override {
        const auto [cut, units] = Measure(c, size);
        return cut ? int(float(cut->GetAdvance(c)) * units + 0.5f) : m_rest->GetAdvance(c, size);
    }

    Glyph GetGlyph(char32_t c, int size, float scale, Vec2 outline) override {
        const auto [measure, units] = Measure(c, size);
        const auto [cut, times] = measure ? Fit(c, float(measure->height) * units * scale, scale) : Choice<int>();
        if (!cut) {
            Glyph glyph = m_rest->GetGlyph(c, size, scale, outline);
            glyph.place.y += std::floor(m_rest->GetDescent() * float(ToPixels(size, scale)) + 0.5f);
            return glyph;
        }
        // Rounds with a small tolerance: in a window that is 960 pixels wide, strokes end at half a pixel, and rounding
        // errors would make them differ from text to text.
        const auto whole = [](float f, int most) { return std::clamp(int(f + 0.51f), 0, most); };
        // A Chinese full stop is a small ring, which bolder strokes would fill.
        const int bolder = c == U'。' ? 0 : whole(UNITS_PER_PIXEL * scale - float(times), std::min(times, 31));
        const Stroke stroke{times, bolder, whole(outline.x, 63), whole(outline.y, 63)};
        const uint64_t key = uint64_t(c) | uint64_t(times) << 21 | uint64_t(stroke.bolder) << 27 |
                             uint64_t(stroke.wide) << 32 | uint64_t(stroke.high) << 38 | cut->id << 44;
        GlyphCache& shelf = TheShelf();
        const GlyphCache::Entry* entry = shelf.Find(key);
        if (!entry) {
            Rect place;
            const Pixels picture = Paint(*cut, c, stroke, place);
            entry = &shelf.Keep(key, picture, place);
        }
        // Centres the letter in the space that the layout has reserved. European ones are centred by their visible
        // width: digits and dashes are off-centre in their own cells and would touch their neighbours.
        Glyph glyph = shelf.Show(*entry);
        const float room = float(measure->GetAdvance(c)) * units * scale;
        if (c < 0x80 || PixelLetter::IsEuropean(c))
            glyph.place.x = std::floor((room + float(stroke.bolder) - glyph.place.width) / 2 + 0.5f);
        else glyph.place.x += std::floor((room - float(cut->GetAdvance(c) * times)) / 2 + 0.5f);
        glyph.place.y +=
            std::floor((float(size) * scale + float(stroke.bolder)) / 2 - cut->middle * float(times) + 0.5f);
        return glyph;
    }

private:
    // Units per pixel of the interface's pictures, and per stroke of a letter.
    static constexpr float UNITS_PER_PIXEL = 2;

    struct Cut {
        FT_Face face;
        int height;    // pixels
        float middle;  // centre of the letters in pixels above the base line
        uint64_t id;
        std::unordered_map<char32_t, int> advances;  // 0 if the letter is missing

        int GetAdvance(char32_t c) {
            const auto [at, isNew] = advances.try_emplace(c, 0);
            if (!isNew) return at->second;
            int advance = 0;
            if (PixelLetter::IsEuropean(c)) advance = Load(c).value_or(PixelLetter()).advance;
            else if (FT_Get_Char_Index(face, c) && FT_Load_Char(face, c, FT_LOAD_BITMAP_METRICS_ONLY) == 0)
                advance = int(face->glyph->advance.x >> 6);
            return advances[c] = advance;
        }
        // Returns nothing if the letter is missing.
        std::optional<PixelLetter> Load(char32_t c) const {
            const bool isExtended = PixelLetter::IsEuropean(c);
            if (isExtended)
                if (auto letter = PixelLetter::Compose(c, [this](char32_t plain) { return Load(plain); }))
                    return letter;
            if (!FT_Get_Char_Index(face, c) || FT_Load_Char(face, c, FT_LOAD_RENDER | FT_LOAD_MONOCHROME) != 0)
                return {};
            const FT_GlyphSlot slot = face->glyph;
            const FT_Bitmap& b = slot->bitmap;
            PixelLetter letter{slot->bitmap_left, slot->bitmap_top,          int(b.width),
                               int(b.rows),       int(slot->advance.x >> 6), {}};
            for (int y = 0; y < letter.height; ++y)
                for (int x = 0; x < letter.width; ++x)
                    letter.dots.push_back(b.buffer[y * b.pitch + x / 8] >> (7 - x % 8) & 1);
            return isExtended ? letter.Trim() : letter;
        }
    };
    template <typename T>
    using Choice = std::pair<Cut*, T>;  // a cut (null: use the typeface) and the size of its pixels

    // All in screen pixels: the size of a font pixel, the extra width of strokes, and the outline in x and y.
    struct Stroke {
        int times, bolder, wide, high;
    };

    static float Middle(FT_Face face) {
        if (FT_Load_Char(face, U'中', FT_LOAD_RENDER | FT_LOAD_MONOCHROME) != 0) return 0;
        return float(face->glyph->bitmap_top) - float(face->glyph->bitmap.rows) / 2;
    }

    // The cut that determines the letter's width in units, which is the same on every screen.
    Choice<float> Measure(char32_t c, int size) {
        constexpr int MIN_PIXEL_FONT_SIZE = 22;  // smaller letters are scaled to exactly the requested size
        // Left to the typeface: symbols such as arrows and stars, which are tiny in the pixel font, and blanks between
        // small letters, which are too wide in it.
        if ((c >= 0x2190 && c < 0x2E80) || (c == ' ' && size < MIN_PIXEL_FONT_SIZE)) return {};
        Choice<float> best;
        int off = size;
        for (Cut& cut : m_cuts) {
            if (cut.GetAdvance(c) == 0) continue;
            const int times = std::max(2, (size + cut.height / 2) / cut.height),
                      away = std::abs(cut.height * times - size);
            if (size < MIN_PIXEL_FONT_SIZE) best = {&cut, float(size) / float(cut.height)};
            else if (away < off || (away == off && float(times) < best.second)) {  // finer pixels if equally close
                best = {&cut, float(times)};
                off = away;
            }
        }
        return best;
    }
    // The cut that fills a height of `room` screen pixels best.
    Choice<int> Fit(char32_t c, float room, float scale) {
        Choice<int> best;
        float off = room;
        for (Cut& cut : m_cuts) {
            const int times = int(room + 0.01f) / cut.height;
            if (times == 0 || cut.GetAdvance(c) == 0) continue;
            const float left = room - float(cut.height * times),
                        away = left + std::abs(float(times) - UNITS_PER_PIXEL * scale) / 4;
            if (away < off) {
                best = {&cut, times};
                off = away;
            }
        }
        return best;
    }

    // Bolder strokes grow to the right and down, but never into each other. The rightmost one grows to the left,
    // because the next letter may be close, except in narrow letters such as i, which have room.
    static Pixels Paint(const Cut& cut, char32_t c, Stroke stroke, Rect& place) {
        const auto letter = cut.Load(c);
        if (!letter) return {};
        const auto dot = [&](int x, int y) { return letter->Has(x, y); };
        const int times = stroke.times, bolder = stroke.bolder, wide = stroke.wide, high = stroke.high;
        const int last = letter->width - 1;
        const auto across = [&](int x, int row) {
            const int column = x / times;
            const bool fromLeft = x % times < bolder && dot(column - 1, row) && !dot(column + 1, row),
                       fromRight = x % times >= times - bolder && dot(column + 1, row) && !dot(column - 1, row);
            return dot(column, row) || (fromLeft && (column <= last || last < 2)) || (fromRight && column == last - 1);
        };
        const int width = letter->width * times + bolder, height = letter->height * times + bolder;
        std::vector<uint8_t> ink(size_t(width * height));
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const int row = y / times;
                ink[size_t(y * width + x)] =
                    across(x, row) || (y % times < bolder && across(x, row - 1) && !across(x, row + 1));
            }
        const Pixels picture = ToWhite(width + 2 * wide, height + 2 * high, [&](int x, int y) -> uint8_t {
            for (int v = std::max(0, y - 2 * high); v <= std::min(height - 1, y); ++v)
                for (int u = std::max(0, x - 2 * wide); u <= std::min(width - 1, x); ++u)
                    if (ink[size_t(v * width + u)]) return 255;
            return 0;
        });
        place = {float(letter->left * times - wide - 1), float(letter->top * times + high + 1 - picture.size.height),
                 float(picture.size.width), float(picture.size.height)};
        return picture;
    }

    const std::unique_ptr<Face> m_rest;
    std::vector<Cut> m_cuts;
};

// A font whose letters are parts of a picture. Missing letters are drawn with the default font.
class PictureFace : public Face {
public:
    PictureFace(const ImagePtr& picture, int size, const std::map<char32_t, Letter>& letters)
        : m_size(float(std::max(1, size))) {
        for (const auto& [c, l] : letters)
            m_letters[c] = {l, picture->Part(int(l.place.x), int(l.place.y), int(l.place.width), int(l.place.height))};
    }
    int GetAdvance(char32_t c, int size) override {
        const auto found = m_letters.find(c);
        if (found == m_letters.end()) return Font::Find("").GetAdvance(c, size);
        const Letter& l = found->second.letter;
        return int((l.advance > 0 ? float(l.advance) : l.place.width) * float(size) / m_size + 0.5f);
    }
    Glyph GetGlyph(char32_t c, int size, float scale, Vec2 outline) override {
        const auto found = m_letters.find(c);
        if (found == m_letters.end()) return Font::Find("").GetGlyph(c, size, scale, outline);
        const float by = float(ToPixels(size, scale)) / m_size;
        const Letter& l = found->second.letter;
        return {found->second.picture->GetRegion(),
                {l.offset.x * by, l.offset.y * by, l.place.width * by, l.place.height * by}};
    }
    bool HasOutlines() const override { return false; }

private:
    struct Entry {
        Letter letter;
        ImagePtr picture;
    };
    float m_size;
    std::unordered_map<char32_t, Entry> m_letters;
};

FT_Face OpenFace(const std::string& path) {
    FT_Face face = nullptr;
    if (FT_New_Face(Library(), path.c_str(), 0, &face) != 0) return nullptr;
    // A font collection has one face per region. The game needs simplified Chinese (SC).
    for (long i = 1;
         i < face->num_faces && !std::string_view(face->family_name ? face->family_name : "").ends_with(" SC"); ++i) {
        FT_Face next = nullptr;
        if (FT_New_Face(Library(), path.c_str(), i, &next) != 0) break;
        if (std::string_view(next->family_name ? next->family_name : "").ends_with(" SC")) std::swap(face, next);
        FT_Done_Face(next);
    }
    if (FT_IS_SCALABLE(face)) return face;
    FT_Done_Face(face);
    return nullptr;
}

FT_Face FindSystemFace(bool bold) {
    constexpr char32_t CHINESE = U'中';
    const std::string cut = bold ? "Bold" : "Regular";
    const std::string usual[] = {
        "/usr/share/fonts/opentype/noto/NotoSansCJK-" + cut + ".ttc",
        "/usr/share/fonts/noto-cjk/NotoSansCJK-" + cut + ".ttc",
        "/usr/share/fonts/google-noto-cjk/NotoSansCJK-" + cut + ".ttc",
        "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
        "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc",
        "/usr/share/fonts/truetype/wqy/wqy-zenhei.ttc",
        "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf",
    };
    for (const std::string& path : usual)
        if (const FT_Face face = OpenFace(path)) return face;
    FT_Face best = nullptr;
    std::error_code error;
    for (auto at = std::filesystem::recursive_directory_iterator("/usr/share/fonts", error);
         !error && at != std::filesystem::recursive_directory_iterator(); at.increment(error)) {
        const FT_Face face = at->is_regular_file(error) ? OpenFace(at->path().string()) : nullptr;
        if (!face) continue;
        const bool isChinese = FT_Get_Char_Index(face, CHINESE) != 0;
        if (best && !isChinese) FT_Done_Face(face);
        else best = face;
        if (isChinese) return face;
    }
    if (best)
        Log::Warning("No font with Chinese letters was found. Install one (on Debian: apt install fonts-noto-cjk).");
    else
        Log::Error(
            "No font was found, so texts are rows of boxes. Install one (on Debian: apt install fonts-noto-cjk).");
    return best;
}

// The pixel font in all its sizes; empty if it isn't installed.
std::vector<FT_Face> FindPixelCuts() {
    std::vector<FT_Face> cuts;
    for (const char* name : {"9pt", "10pt", "13px", "11pt", "12pt"}) {
        FT_Face face = nullptr;
        const std::string path = std::string("/usr/share/fonts/X11/misc/wenquanyi_") + name + ".pcf";
        if (FT_New_Face(Library(), path.c_str(), 0, &face) == 0 && FT_Select_Size(face, 0) == 0) cuts.push_back(face);
    }
    return cuts;
}

std::map<std::string, std::unique_ptr<Face>>& Faces() {
    static auto& faces = *new std::map<std::string, std::unique_ptr<Face>>;
    return faces;
}

void Set(const std::string& name, std::unique_ptr<Face> face) {
    static auto& replaced = *new std::vector<std::unique_ptr<Face>>;  // existing texts still use them
    std::unique_ptr<Face>& place = Faces()[name];
    if (place) replaced.push_back(std::move(place));
    place = std::move(face);
    ++Graphics::device.generation;
}

}  // namespace

void Add(const std::string& name, const std::string& path) {
    if (const FT_Face face = OpenFace(path)) Set(name, std::make_unique<Typeface>(face));
    else Log::Error("The font " + path + " is missing or broken");
}

void AddBitmap(const std::string& name, const ImagePtr& picture, int size, const std::map<char32_t, Letter>& letters) {
    Set(name, std::make_unique<PictureFace>(picture, size, letters));
}

Face& Find(const std::string& name) {
    std::unique_ptr<Face>& face = Faces()[name];
    if (face) return *face;
    if (name.empty())
        return *(face =
                     std::make_unique<PixelFace>(FindPixelCuts(), std::make_unique<Typeface>(FindSystemFace(false))));
    if (name == "bold") return *(face = std::make_unique<Typeface>(FindSystemFace(true)));
    static std::set<std::string> missing;
    if (missing.insert(name).second) Log::Error("There is no font called " + name);
    return Find("");
}

}  // namespace Font
