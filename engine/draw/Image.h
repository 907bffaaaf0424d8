// Images. Small ones share texture pages with the letters of all texts, so that many can be drawn in one batch. An
// image is decoded and uploaded to the graphics card when it is first drawn: loading is cheap, and sizes are known
// without drawing. Its space is freed with the last ImagePtr.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Maths.h"

namespace Graphics {
struct Region;
}

struct Pixels {
    Size size;
    std::vector<uint8_t> rgba;  // rows from top to bottom, 4 bytes per pixel, not premultiplied with alpha
    uint8_t* At(int x, int y) { return &rgba[4 * (size_t(y) * size_t(size.width) + size_t(x))]; }
    const uint8_t* At(int x, int y) const { return const_cast<Pixels*>(this)->At(x, y); }

    static constexpr int LIMIT = 4096;  // maximum width and height; larger images are rejected
    // Decodes a PNG or JPEG, which may come from an untrusted source. If it is broken, this logs `name` and returns
    // nothing.
    static Pixels Decode(std::string_view bytes, const std::string& name);
    static Size DecodeSize(std::string_view bytes);  // reads only the header; 0 if it isn't an image
    bool SavePng(const std::string& path) const;

    void Gray();
    void TurnToStone();  // in five shades of warm grey
    void Whiten();       // leaves a white silhouette
    void ShiftHue(int degrees);
};

class Image;
using ImagePtr = std::shared_ptr<Image>;

class Image : public std::enable_shared_from_this<Image> {
public:
    enum Filter : int { Linear, Nearest };  // for the interface; for the tile world
    enum Edge : int { Clamp, Repeat };      // for texture coordinates outside 0 to 1
    // Recoloured versions of an image, computed when first drawn.
    enum Look : int { Plain, Gray, White, Stone, Hue };  // White is the silhouette; Hue rotates the colours by an angle

    // Loads a file by its full path. While an image is in use, loading the same file returns the same image. A missing
    // or broken file is logged once and replaced by a visible placeholder.
    static ImagePtr Load(const std::string& path, Filter filter = Linear);
    static ImagePtr FromBytes(std::string bytes, const std::string& name, Filter filter = Linear);
    static ImagePtr FromPixels(Pixels pixels, Filter filter = Linear);
    static ImagePtr Target(Size size, Filter filter = Linear);  // for Canvas::SetTarget; transparent at first
    static const ImagePtr& WhitePixel();                        // to fill areas with a colour
    static const ImagePtr& Placeholder();

    Size GetSize() const { return m_size; }
    bool IsMissing() const;                              // the placeholder is shown instead
    ImagePtr Part(int x, int y, int width, int height);  // x and y from the top left
    ImagePtr With(Look look, int degrees = 0);           // cached, so it can be called every frame

    void Update(Pixels pixels);  // replaces the content; the size may change; not for parts
    Pixels Read();               // slow: decodes the file again, or reads from the graphics card
    Filter GetFilter() const { return m_filter; }
    void SetFilter(Filter filter);
    Edge GetEdge() const { return m_edge; }
    void SetEdge(Edge edge);

    ~Image();
    Graphics::Region GetRegion();  // its position on a texture page; only for engine/draw

private:
    struct Secret {};
    struct Source;

    ImagePtr Self();
    Pixels Unpack();
    void ReleaseSpace();
    void MakeLook();

    Size m_size;
    Filter m_filter = Linear;
    Edge m_edge = Clamp;
    std::unique_ptr<Source> m_source;

public:
    explicit Image(Secret);
};
