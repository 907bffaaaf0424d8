// What the game draws on: a window, a picture without a display, or nothing at all. Lengths are pixels from the bottom
// left, y up, like all screen points. Everything becomes textured quads, gathered by texture page.
#pragma once
#include <span>
#include <string>

#include "Image.h"
#include "Maths.h"

struct Corner {
    Vec2 at;      // pixels
    Vec2 uv;      // in the image: 0 to 1 from its bottom left; beyond these a quad does what the image's edge says
    Color color;  // values above 1 saturate: (20, 20, 20) is white
};

class Canvas {
public:
    static Canvas& Get();

    // Nothing is the state before opening: every call is a cheap no-op, sizes of pictures and texts are true.
    enum Kind : int { Window, Hidden, Nothing };
    struct Options {
        Kind kind = Window;
        std::string title;
        Size size{1280, 720};
        bool fullScreen = false, resizable = true;
    };
    // False, with a line in the log that says what to do, when there is no display to open a window on.
    bool Open(const Options& options);
    void Close();
    Kind GetKind() const;
    bool IsDrawing() const { return GetKind() != Nothing; }
    std::string GetRendererName() const;

    Size GetSize() const;        // of what is drawn on now: the screen, or the target
    Size GetScreenSize() const;  // of the screen in pixels; follows the window unless a resolution was set
    Size GetWindowSize() const;  // of the window as the desktop counts it
    bool IsMinimized() const;
    void SetResolution(Size size, bool fullScreen);  // a window takes the size; full screen is drawn at it and enlarged
    Vec2 FromWindow(int x, int y) const;  // a point of a mouse or touch event (y down) in pixels of the screen

    void Begin(Color background = {0, 0, 0, 1});  // a frame
    void Present();                               // shows it
    // The screen as it is drawn. Ask between Begin and Present; a hidden canvas answers afterwards too.
    Pixels ReadPixels();
    bool SavePicture(const std::string& path);

    // Draws into a picture made by Image::Target until the next call; none is the screen again.
    void SetTarget(const ImagePtr& target);
    void Clear(Color color);
    // Cuts off what lies outside, in whole pixels; a negative width cuts nothing. Each change costs a batch.
    void SetClip(Rect pixels);

    enum Blend : int { Normal, Additive };
    // Corners run around the quad: bottom left, bottom right, top right, top left. No image draws nothing.
    void Quad(const ImagePtr& image, const Corner (&corners)[4], Blend blend = Normal);
    void Triangles(const ImagePtr& image, std::span<const Corner> corners, std::span<const int> indices,
                   Blend blend = Normal);

    struct Counts {
        int quads = 0, batches = 0, pages = 0;
    };
    Counts GetCounts() const;  // of the last frame

private:
    Canvas() = default;
    bool OpenWindow(const Options& options);
    void PrepareScreen();
    Kind m_kind = Nothing;
    Size m_screen{1280, 720};
    Size m_resolution;           // 0 follows the window
    ImagePtr m_frame, m_target;  // the frame, where it is not drawn straight to the window
    Counts m_counts;
};
