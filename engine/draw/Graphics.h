// Internal to engine/draw: texture pages, the allocation of space on them, and the queue of quads to draw.
#pragma once
#include <SDL.h>

#include <memory>
#include <vector>

#include "Canvas.h"
#include "Image.h"

namespace Graphics {

// Allocates space on a page in rows ("shelves") of similar height. Freed space is reused.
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
        std::vector<Span> free;  // from left to right; adjacent spans are merged
        bool IsFree(int width) const { return free.size() == 1 && free[0].width == width; }
    };
    int m_width;
    std::vector<Shelf> m_shelves;  // from top to bottom
};

struct Page {
    static constexpr int SIZE = 2048;
    SDL_Texture* texture = nullptr;  // null if there was no memory for it, and after the canvas was closed
    Size size;
    Image::Filter filter;
    Shelves shelves;
    bool shared;
    bool hasFreedSpace = false;  // queued quads may still use space that was freed
    Page(Size size, Image::Filter filter, bool shared, int access);
    ~Page();
    void Close();
};

// The space of an image on a page, freed by the destructor.
struct PageSpace {
    std::shared_ptr<Page> page;
    int x = 0, y = 0;  // from the top left
    Size size;
    PageSpace() = default;
    PageSpace(PageSpace&& o) noexcept : page(std::move(o.page)), x(o.x), y(o.y), size(o.size) {}
    PageSpace& operator=(PageSpace&& o) noexcept {
        std::swap(page, o.page);
        std::swap(x, o.x);
        std::swap(y, o.y);
        std::swap(size, o.size);
        return *this;
    }
    ~PageSpace();
    explicit operator bool() const { return page && page->texture; }
};

// A part of a texture: 0 to 1 from its top left.
struct Region {
    Page* page = nullptr;  // null if there is nothing to draw
    float left = 0, top = 0, right = 0, bottom = 0;
};

PageSpace Place(const Pixels& pixels, Image::Filter filter, Image::Edge edge);
PageSpace PlaceTarget(Size size, Image::Filter filter);
void Replace(const PageSpace& spot, const Pixels& pixels, Image::Edge edge);  // the size must be the same
Pixels Read(const Page& page, int x, int y, Size size);

// Draws quads with the same texture, or clears the target.
struct Step {
    SDL_Texture* target = nullptr;   // null: the window
    SDL_Rect clip{};                 // a negative width disables clipping
    SDL_Texture* texture = nullptr;  // null: clear the target
    SDL_Color color{};               // to clear with
    Canvas::Blend mode = Canvas::Normal;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    bool operator==(const Step& other) const;
};

// The renderer, its target, and everything that waits to be drawn.
struct Device {
    SDL_Renderer* renderer = nullptr;
    // Colours are premultiplied with alpha. One blend mode then works for normal and additive quads, render targets get
    // correct colours, and scaled edges keep theirs. SDL's software renderer doesn't support it.
    bool premultiplied = true;
    SDL_BlendMode blend = SDL_BLENDMODE_BLEND;
    Size size;                  // of the current target
    SDL_Rect clip{0, 0, 0, 0};  // from the top left
    Canvas::Counts counts;
    uint64_t generation = 1;  // incremented when the content of the pages was dropped
    std::vector<std::shared_ptr<Page>> shared;
    std::vector<Page*> pages;  // all that exist
    // The current batch.
    SDL_Texture* texture = nullptr;
    Canvas::Blend mode = Canvas::Normal;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    // A frame is drawn when it is complete, and only if it differs from the last one.
    SDL_Texture* target = nullptr;
    std::vector<Step> steps, lastSteps;
    size_t count = 0;     // of steps; the remaining elements keep their memory for later frames
    bool isStale = true;  // draw the next frame even if its steps are the same
};
inline Device& device = *new Device;  // never destroyed, since static images still use it at exit

SDL_Color Pack(Color color, Canvas::Blend blend);
inline SDL_Vertex Vertex(Vec2 at, float u, float v, SDL_Color color) {
    return {{at.x, float(device.size.height) - at.y}, color, {u, v}};  // u and v in the texture, from its top left
}
inline constexpr int QUAD[] = {0, 1, 2, 0, 2, 3};
void Add(const Page& page, std::span<const SDL_Vertex> corners, std::span<const int> indices = QUAD,
         Canvas::Blend blend = Canvas::Normal);
// Applies SetFade: `out` receives the faded triangles. Returns false if the fade doesn't affect them.
bool ApplyFade(std::span<const SDL_Vertex> corners, std::span<const int> indices, std::vector<SDL_Vertex>& out);
void Flush();  // ends the current batch
void Clear(SDL_Color color);
// Executes all steps, apart from those that draw into `except`. Required before textures are changed or read.
void DrawNow(const SDL_Texture* except = nullptr);
bool DrawIfChanged();  // at the end of a frame; returns false if it is the same as the last one
void SetTarget(SDL_Texture* texture, Size size);
void SetClip(const SDL_Rect& clip);

}  // namespace Graphics
