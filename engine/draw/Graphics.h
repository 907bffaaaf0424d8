// Inside the drawing layer: texture pages, the places on them, and quads on their way to the graphics card.
#pragma once
#include <SDL.h>

#include <memory>
#include <vector>

#include "Canvas.h"
#include "Image.h"

namespace Graphics {

// Free space in rows of similar height; what is given back is used again.
class Shelves {
public:
    explicit Shelves(Size size) : m_width(size.width), m_shelves{{0, size.height, {{0, size.width}}}} {}
    bool Take(Size size, int& x, int& y);
    void Give(int x, int y, int width);
    bool IsEmpty() const { return m_shelves.size() == 1 && m_shelves[0].IsFree(m_width); }

private:
    struct Span {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Span> free;  // from left to right, never touching
        bool IsFree(int width) const { return free.size() == 1 && free[0].width == width; }
    };
    int m_width;
    std::vector<Shelf> m_shelves;  // from the top
};

struct Page {
    static constexpr int SIZE = 2048;
    SDL_Texture* texture = nullptr;  // none once the canvas is closed
    Size size;
    Image::Filter filter;
    Shelves shelves;
    bool shared;
    bool givenBack = false;  // space that waiting quads may still show
    Page(Size size, Image::Filter filter, bool shared, int access);
    ~Page();
    void Close();
};

// Pixels on a page; gives the space back at its end.
struct Spot {
    std::shared_ptr<Page> page;
    int x = 0, y = 0;  // from the top left
    Size size;
    Spot() = default;
    Spot(Spot&& o) noexcept : page(std::move(o.page)), x(o.x), y(o.y), size(o.size) {}
    Spot& operator=(Spot&& o) noexcept {
        std::swap(page, o.page), std::swap(x, o.x), std::swap(y, o.y), std::swap(size, o.size);
        return *this;
    }
    ~Spot();
    explicit operator bool() const { return page && page->texture; }
};

// Of a texture, 0 to 1 from its top left.
struct Region {
    Page* page = nullptr;  // none when there is nothing to show
    float left = 0, top = 0, right = 0, bottom = 0;
};

Spot Place(const Pixels& pixels, Image::Filter filter, Image::Edge edge);
Spot PlaceTarget(Size size, Image::Filter filter);
void Replace(const Spot& spot, const Pixels& pixels, Image::Edge edge);  // of the same size
Pixels Read(const Page& page, int x, int y, Size size);

// One thing to draw: quads of one texture, or a clearing of the target.
struct Step {
    SDL_Texture* target = nullptr;   // none is the window
    SDL_Rect clip{};                 // a negative width cuts nothing
    SDL_Texture* texture = nullptr;  // none: clears
    SDL_Color color{};               // to this
    Canvas::Blend mode = Canvas::Normal;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    bool operator==(const Step& other) const;
};

// The renderer and what is drawn on.
struct Device {
    SDL_Renderer* renderer = nullptr;
    // Colours are stored multiplied by their alpha: one way of blending then serves normal and additive quads, targets
    // come out right, and enlarged edges keep their colour. SDL's software renderer can't do it.
    bool premultiplied = true;
    SDL_BlendMode blend = SDL_BLENDMODE_BLEND;
    Size size;                  // of the present target
    SDL_Rect clip{0, 0, 0, 0};  // from the top left
    Canvas::Counts counts;
    uint64_t generation = 1;  // grows when what was placed on the pages is no longer there
    std::vector<std::shared_ptr<Page>> shared;
    std::vector<Page*> pages;  // all that are alive
    // Waiting quads.
    SDL_Texture* texture = nullptr;
    Canvas::Blend mode = Canvas::Normal;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    // A frame is drawn when it is whole, and only if it differs from the one before.
    SDL_Texture* target = nullptr;
    std::vector<Step> steps, shown;
    size_t count = 0;     // of steps; the others keep their memory for later
    bool isStale = true;  // what is on the screen tells nothing about this frame
};
inline Device& device = *new Device;  // outlives pictures in static fields

SDL_Color Pack(Color color, Canvas::Blend blend);
inline SDL_Vertex Vertex(Vec2 at, float u, float v, SDL_Color color) {
    return {{at.x, float(device.size.height) - at.y}, color, {u, v}};  // u and v in the texture, from its top left
}
inline constexpr int QUAD[] = {0, 1, 2, 0, 2, 3};
void Add(const Page& page, std::span<const SDL_Vertex> corners, std::span<const int> indices = QUAD,
         Canvas::Blend blend = Canvas::Normal);
// What SetFade leaves of them, as triangles; false when that is all.
bool Soften(std::span<const SDL_Vertex> corners, std::span<const int> indices, std::vector<SDL_Vertex>& out);
void Flush();  // ends the batch
void Clear(SDL_Color color);
void DrawNow();        // all that waits, because textures change or somebody wants to see it
bool DrawIfChanged();  // the end of a frame: false when it looks like the last one
void SetTarget(SDL_Texture* texture, Size size);
void SetClip(const SDL_Rect& clip);

}  // namespace Graphics
