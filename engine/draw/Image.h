// Pictures. Small ones share texture pages with the letters of all texts, so drawing many is one batch. A handle keeps
// its picture; the last one gives the space back. Pixels reach the graphics card when a picture is first drawn: loading
// is cheap, and without drawing the sizes are true all the same.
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
    std::vector<uint8_t> rgba;  // rows from the top, 4 bytes a pixel, colours not multiplied by alpha
    uint8_t* At(int x, int y) { return &rgba[4 * (size_t(y) * size_t(size.width) + size_t(x))]; }
    const uint8_t* At(int x, int y) const { return const_cast<Pixels*>(this)->At(x, y); }

    static constexpr int LIMIT = 4096;  // of width and height; larger pictures are refused
    // PNG or JPEG from any source. Empty, with a line in the log that names the picture, when it is broken.
    static Pixels Decode(std::string_view bytes, const std::string& name);
    static Size DecodeSize(std::string_view bytes);  // without unpacking; 0 when it is none
    bool SavePng(const std::string& path) const;

    void Gray();
    void TurnToStone();  // five warm greys
    void Whiten();       // the silhouette
    void ShiftHue(int degrees);
};

class Image;
using ImagePtr = std::shared_ptr<Image>;

class Image : public std::enable_shared_from_this<Image> {
public:
    enum Filter : int { Linear, Nearest };  // the interface; the tile world
    enum Edge : int { Clamp, Repeat };      // what lies beyond 0 and 1
    // Looks are pictures of their own, computed when first drawn.
    enum Look : int { Plain, Gray, White, Stone, Hue };  // White is the silhouette; Hue turns colours by some degrees

    // A file by its full path; the same file gives the same picture while somebody holds it. A missing or broken one is
    // a visible placeholder, with one line in the log.
    static ImagePtr Load(const std::string& path, Filter filter = Linear);
    static ImagePtr FromBytes(std::string bytes, const std::string& name, Filter filter = Linear);
    static ImagePtr FromPixels(Pixels pixels, Filter filter = Linear);
    static ImagePtr Target(Size size, Filter filter = Linear);  // for Canvas::SetTarget; clear at first
    static const ImagePtr& WhitePixel();                        // for plain coloured areas
    static const ImagePtr& Placeholder();

    Size GetSize() const { return m_size; }
    bool IsMissing() const;                              // the placeholder stands in for it
    ImagePtr Part(int x, int y, int width, int height);  // a piece of it, x and y from the top left as in picture tools
    ImagePtr With(Look look, int degrees = 0);           // remembered: asking each frame is cheap

    void Update(Pixels pixels);  // new content, also of another size; not for parts
    Pixels Read();               // slow: unpacked anew, or back from the graphics card
    Filter GetFilter() const { return m_filter; }
    void SetFilter(Filter filter);
    Edge GetEdge() const { return m_edge; }
    void SetEdge(Edge edge);

    ~Image();
    Graphics::Region GetRegion();  // where it lies on the graphics card; inside the drawing layer

private:
    struct Secret {};
    struct Source;

    ImagePtr Self();
    Pixels Unpack();
    void PlaceAnew();
    void MakeLook();

    Size m_size;
    Filter m_filter = Linear;
    Edge m_edge = Clamp;
    std::unique_ptr<Source> m_source;

public:
    explicit Image(Secret);
};
