#include "Canvas.h"

#include "Graphics.h"
#include "Log.h"
#include "Screen.h"

using Graphics::device;

static SDL_Window* s_window = nullptr;
static bool s_isMaximized = false;  // while in full screen: whether to maximize the window afterwards

// A window that was covered, hidden or resized may have lost its content. The next frame is then drawn even if it is
// the same as the last one.
static int OnWindowEvent(void*, SDL_Event* event) {
    if (event->type == SDL_WINDOWEVENT) device.isStale = true;
    return 0;
}

Canvas& Canvas::Get() {
    static Canvas& canvas = *new Canvas;
    return canvas;
}

bool Canvas::Open(const Options& options) {
    Close();
    m_screen = options.size;
    if (options.kind != Nothing && !OpenWindow(options)) return false;
    m_kind = options.kind;
    m_onlyWhenRead = m_kind == Hidden && options.onlyWhenRead;
    PrepareScreen();
    return true;
}

bool Canvas::OpenWindow(const Options& options) {
    const bool hidden = options.kind == Hidden;
    if (hidden) {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    } else {
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    }
    const bool isReady = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    // Without a display, SDL silently chooses a driver that shows nothing.
    const std::string driver = isReady && SDL_GetCurrentVideoDriver() ? SDL_GetCurrentVideoDriver() : "";
    if (!isReady || (!hidden && !SDL_getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy"))) {
        Log::Error(
            "There is no display to open a window on. Start the game from a desktop session, or set DISPLAY or "
            "WAYLAND_DISPLAY to one that this terminal may use.");
        if (isReady) SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    SDL_AddEventWatch(OnWindowEvent, nullptr);
    Uint32 flags = hidden ? 0 : SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN;  // shown with the first frame
    if (options.resizable) flags |= SDL_WINDOW_RESIZABLE;
    if (options.fullScreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    Size size = hidden ? Size{16, 16} : options.size;  // hidden canvases draw into an image instead
    int display = std::max(0, options.fullScreen - 1);
    if (display >= SDL_GetNumVideoDisplays()) display = 0;  // it was disconnected
    // Scales the window by 2, 3 ... if the desktop is large enough. If it is too small for the window and its frame,
    // the window is maximized.
    if (SDL_Rect room; !hidden && SDL_GetDisplayUsableBounds(display, &room) == 0) {
        constexpr float WITHOUT_FRAME = 0.95f;
        float share = std::min(float(room.w) / float(size.width), float(room.h) / float(size.height));
        s_isMaximized = share * WITHOUT_FRAME < 1;
        if (s_isMaximized) flags |= SDL_WINDOW_MAXIMIZED;
        if (share > 1) share = std::max(1.0f, std::floor(share * WITHOUT_FRAME));
        size = {int(float(size.width) * share), int(float(size.height) * share)};
    }
    const int position = SDL_WINDOWPOS_CENTERED_DISPLAY(Uint32(display));
    s_window = SDL_CreateWindow(options.title.c_str(), position, position, size.width, size.height, flags);
    // Always OpenGL, because OpenGL ES draws rotated translucent quads differently.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    if (s_window)
        device.renderer =
            SDL_CreateRenderer(s_window, -1, SDL_RENDERER_TARGETTEXTURE | (hidden ? 0 : SDL_RENDERER_PRESENTVSYNC));
    if (GetRendererName() != "opengl") {
        if (device.renderer) SDL_DestroyRenderer(device.renderer);
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
        if (s_window)
            device.renderer = SDL_CreateRenderer(s_window, -1, SDL_RENDERER_SOFTWARE | SDL_RENDERER_TARGETTEXTURE);
        if (!device.renderer) {
            Log::Error(std::string("Can't open a window: ") + SDL_GetError());
            Close();
            return false;
        }
        Log::Warning(
            "There is no OpenGL, so drawing is slow and less exact. Install the driver of the graphics card, or Mesa's "
            "(on Debian: apt install libgl1-mesa-dri libegl1).");
    }
    device.premultiplied = GetRendererName() == "opengl";
    device.blend = device.premultiplied
                       ? SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                                    SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                                    SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD)
                       : SDL_BLENDMODE_BLEND;
    return true;
}

void Canvas::Close() {
    m_frame = m_target = {};
    m_resolution = {};
    if (m_kind != Nothing || s_window) {
        device.vertices.clear();
        device.indices.clear();
        device.count = 0;
        for (Graphics::Page* page : device.pages) page->Close();
        device.shared.clear();
        ++device.generation;
        if (device.renderer) SDL_DestroyRenderer(device.renderer);
        if (s_window) SDL_DestroyWindow(s_window);
        SDL_DelEventWatch(OnWindowEvent, nullptr);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    device.renderer = nullptr;
    s_window = nullptr;
    m_kind = Nothing;
    m_onlyWhenRead = false;
    Screen::SetSize(m_screen = Options().size);
}

Canvas::Kind Canvas::GetKind() const { return m_kind; }

std::string Canvas::GetRendererName() const {
    SDL_RendererInfo info{};
    return device.renderer && SDL_GetRendererInfo(device.renderer, &info) == 0 ? info.name : "";
}

bool Canvas::IsMinimized() const { return s_window && SDL_GetWindowFlags(s_window) & SDL_WINDOW_MINIMIZED; }

Size Canvas::GetSize() const { return m_target ? m_target->GetSize() : m_screen; }
Size Canvas::GetScreenSize() const { return m_screen; }

Size Canvas::GetWindowSize() const {
    Size size = m_screen;
    if (m_kind == Window) SDL_GetWindowSize(s_window, &size.width, &size.height);
    return size;
}

void Canvas::SetResolution(Size size, bool fullScreen) {
    if (size.width <= 0 || size.height <= 0) return;
    if (m_kind == Window) {
        SDL_SetWindowFullscreen(s_window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
        if (!fullScreen) SDL_SetWindowSize(s_window, size.width, size.height);
    }
    m_resolution = fullScreen || m_kind != Window ? size : Size();
    PrepareScreen();
}

int Canvas::ToggleFullScreen() {
    const Uint32 flags = SDL_GetWindowFlags(s_window);
    if (flags & SDL_WINDOW_FULLSCREEN) {
        SDL_SetWindowFullscreen(s_window, 0);
        if (s_isMaximized) SDL_MaximizeWindow(s_window);
        return 0;
    }
    s_isMaximized = flags & SDL_WINDOW_MAXIMIZED;
    SDL_SetWindowFullscreen(s_window, SDL_WINDOW_FULLSCREEN_DESKTOP);
    return SDL_GetWindowDisplayIndex(s_window) + 1;
}

// Updates the size of the screen, and creates the image for the frame unless it is drawn directly to the window.
void Canvas::PrepareScreen() {
    if (m_resolution.width > 0) m_screen = m_resolution;
    else if (m_kind == Window) {
        Size size;
        SDL_GetRendererOutputSize(device.renderer, &size.width, &size.height);
        if (size.width > 0 && size.height > 0) m_screen = size;  // 0 while the window is minimized
    }
    Screen::SetSize(m_screen);
    if (m_kind == Nothing) return;
    if (m_kind == Window && m_resolution.width == 0) m_frame.reset();
    else if (!m_frame || m_frame->GetSize() != m_screen) m_frame = Image::Target(m_screen);
    SetTarget({});
}

// The area of the window in which a frame with its own resolution is shown, from the top left.
static SDL_Rect FrameInWindow(Size frame) {
    Size out;
    SDL_GetRendererOutputSize(device.renderer, &out.width, &out.height);
    const float scale = std::min(float(out.width) / float(frame.width), float(out.height) / float(frame.height));
    const int width = int(float(frame.width) * scale + 0.5f), height = int(float(frame.height) * scale + 0.5f);
    return {(out.width - width) / 2, (out.height - height) / 2, width, height};
}

Vec2 Canvas::FromWindow(int x, int y) const {
    Vec2 point{float(x), float(y)};
    if (m_kind == Window) {
        Size out;
        SDL_GetRendererOutputSize(device.renderer, &out.width, &out.height);
        const Size window = GetWindowSize();
        point = point * Vec2{float(out.width) / float(window.width), float(out.height) / float(window.height)};
        if (m_frame) {
            const SDL_Rect place = FrameInWindow(m_screen);
            point = (point - Vec2{float(place.x), float(place.y)}) * (float(m_screen.width) / float(place.w));
        }
    }
    return {point.x, float(m_screen.height) - point.y};
}

void Canvas::Begin(Color background) {
    if (m_kind == Window) SDL_ShowWindow(s_window);
    // Later frames may show what the last one has drawn into other targets.
    if (m_onlyWhenRead) Graphics::DrawNow(m_frame->GetRegion().page->texture);
    PrepareScreen();
    if (m_kind == Nothing) return;
    device.counts = {};
    Clear(background);
}

void Canvas::Present() {
    if (m_kind == Nothing) return;
    SetTarget({});
    m_counts = device.counts;
    m_counts.pages = int(device.shared.size());
    if (m_onlyWhenRead || !Graphics::DrawIfChanged()) return;
    if (m_kind == Window) {
        if (m_frame) {
            const SDL_Rect place = FrameInWindow(m_screen);
            SDL_SetRenderTarget(device.renderer, nullptr);
            SDL_RenderSetClipRect(device.renderer, nullptr);
            SDL_SetRenderDrawColor(device.renderer, 0, 0, 0, 255);
            SDL_RenderClear(device.renderer);
            SDL_RenderCopy(device.renderer, m_frame->GetRegion().page->texture, nullptr, &place);
        }
        SDL_RenderPresent(device.renderer);
    } else {
        SDL_RenderFlush(device.renderer);
    }
}

Pixels Canvas::ReadPixels() {
    if (m_kind == Nothing) return {};
    if (m_frame) return m_frame->Read();
    const ImagePtr target = m_target;
    SetTarget({});
    Graphics::DrawNow();
    SDL_SetRenderTarget(device.renderer, nullptr);
    Pixels pixels{m_screen, std::vector<uint8_t>(4 * size_t(m_screen.width) * size_t(m_screen.height))};
    SDL_RenderReadPixels(device.renderer, nullptr, SDL_PIXELFORMAT_ABGR8888, pixels.rgba.data(), m_screen.width * 4);
    SetTarget(target);
    return pixels;
}

bool Canvas::SavePicture(const std::string& path) {
    if (m_kind == Nothing) Log::Warning("Can't save a picture, because the canvas draws nothing: " + path);
    return m_kind != Nothing && ReadPixels().SavePng(path);
}

void Canvas::SetTarget(const ImagePtr& target) {
    m_target = target;
    if (m_kind == Nothing) return;
    const ImagePtr& on = target ? target : m_frame;
    Graphics::SetTarget(on ? on->GetRegion().page->texture : nullptr, GetSize());
}

void Canvas::Clear(Color color) {
    if (m_kind == Nothing) return;
    Graphics::Clear(Graphics::Pack(color, Normal));
}

void Canvas::SetClip(Rect r) {
    if (m_kind == Nothing) return;
    const Size size = device.size;
    if (r.width < 0) return Graphics::SetClip({0, 0, size.width, size.height});
    const int left = int(std::lround(r.x)), right = int(std::lround(r.x + r.width));
    const int low = int(std::lround(r.y)), high = int(std::lround(r.y + std::max(0.0f, r.height)));
    Graphics::SetClip({left, size.height - high, right - left, high - low});
}

Canvas::Counts Canvas::GetCounts() const { return m_counts; }

// ---- Quads ----

static void Emit(const Graphics::Region& r, std::span<const Corner> corners, std::span<const int> indices,
                 Canvas::Blend blend) {
    static std::vector<SDL_Vertex> vertices;
    vertices.clear();
    for (const Corner& c : corners)
        vertices.push_back(Graphics::Vertex(c.at, r.left + Clamp01(c.uv.x) * (r.right - r.left),
                                            r.bottom + Clamp01(c.uv.y) * (r.top - r.bottom),
                                            Graphics::Pack(c.color, blend)));
    Graphics::Add(*r.page, vertices, indices, blend);
}

// Draws the part of the colours that exceeds 1 as additional light: first with the image, then with its silhouette.
static void EmitLight(const ImagePtr& image, std::span<const Corner> corners, std::span<const int> indices) {
    std::vector<Corner> light(corners.begin(), corners.end());
    const auto setLight = [&](auto change) {
        bool any = false;
        for (size_t i = 0; i < light.size(); ++i) {
            const Color c = corners[i].color;
            light[i].color = {Clamp01(change(c.r)), Clamp01(change(c.g)), Clamp01(change(c.b)), c.a};
            any = any || light[i].color.r > 0 || light[i].color.g > 0 || light[i].color.b > 0;
        }
        return any;
    };
    if (setLight([](float c) { return c - 1; })) Emit(image->GetRegion(), light, indices, Canvas::Additive);
    if (!setLight([](float c) { return (c - 2) / 6; })) return;
    const Graphics::Region white = image->With(Image::White)->GetRegion();
    if (white.page) Emit(white, light, indices, Canvas::Additive);
}

void Canvas::Triangles(const ImagePtr& image, std::span<const Corner> corners, std::span<const int> indices,
                       Blend blend) {
    if (m_kind == Nothing || !image) return;
    const Graphics::Region region = image->GetRegion();
    if (!region.page) return;
    Emit(region, corners, indices, blend);
    if (std::any_of(corners.begin(), corners.end(), [](const Corner& c) {
            return std::max({c.color.r, c.color.g, c.color.b}) > 1;
        }))
        EmitLight(image, corners, indices);
}

static Corner Mix(const Corner& a, const Corner& b, float f) {
    return {a.at + (b.at - a.at) * f, a.uv + (b.uv - a.uv) * f, Lerp(a.color, b.color, f)};
}

void Canvas::Quad(const ImagePtr& image, const Corner (&c)[4], Blend blend) {
    if (m_kind == Nothing || !image) return;
    constexpr float TOLERANCE = 0.0001f;
    const auto beyond = [](const Corner& o) {
        return std::min(o.uv.x, o.uv.y) < -TOLERANCE || std::max(o.uv.x, o.uv.y) > 1 + TOLERANCE;
    };
    if (std::none_of(c, c + 4, beyond)) return Triangles(image, c, Graphics::QUAD, blend);

    // The quad shows more than the image: split it where u and v are whole numbers.
    constexpr int MAX_CUTS = 256;  // cuts per direction
    const auto cuts = [](float from, float to) {
        std::vector<float> list{0};
        const float way = to - from;
        const int first = int(std::floor(std::min(from, to))) + 1, last = int(std::ceil(std::max(from, to))) - 1;
        for (int i = first; way != 0 && i <= last && i < first + MAX_CUTS; ++i) list.push_back((float(i) - from) / way);
        list.push_back(1);
        std::sort(list.begin(), list.end());
        return list;
    };
    const bool repeats = image->GetEdge() == Image::Repeat;
    const std::vector<float> across = cuts(c[0].uv.x, c[1].uv.x), up = cuts(c[0].uv.y, c[3].uv.y);
    const auto at = [&](float x, float y) { return Mix(Mix(c[0], c[1], x), Mix(c[3], c[2], x), y); };
    for (size_t j = 0; j + 1 < up.size(); ++j)
        for (size_t i = 0; i + 1 < across.size(); ++i) {
            Corner cell[4] = {at(across[i], up[j]), at(across[i + 1], up[j]), at(across[i + 1], up[j + 1]),
                              at(across[i], up[j + 1])};
            const Vec2 middle = (cell[0].uv + cell[2].uv) * 0.5f, whole{std::floor(middle.x), std::floor(middle.y)};
            // Stops at the centre of the outermost pixels. Beyond that, neighbours on the texture page would bleed in.
            const auto stopAtEdge = [](float uv, float way, int pixels) {
                const float half = 0.5f / float(std::max(1, pixels));
                return way == 0 ? uv : std::clamp(uv, half, 1 - half);
            };
            const Size size = image->GetSize();
            for (Corner& k : cell)
                k.uv = repeats
                           ? k.uv - whole
                           : Vec2{stopAtEdge(k.uv.x, whole.x, size.width), stopAtEdge(k.uv.y, whole.y, size.height)};
            Triangles(image, cell, Graphics::QUAD, blend);
        }
}
