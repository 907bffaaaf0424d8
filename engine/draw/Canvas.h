// The drawing surface: a window, an offscreen picture, or nothing. Positions are pixels from the bottom left, y up,
// like all screen positions. Everything is drawn as textured quads, which are batched by texture page.
#pragma once
#include <span>
#include <string>

#include "Image.h"
#include "Maths.h"

struct Corner {
    Vec2 at;      // pixels
    Vec2 uv;      // 0 to 1 from the image's bottom left; Quad also accepts values outside, see Image::Edge
    Color color;  // values above 1 brighten the image: (20, 20, 20) draws it white
};

class Canvas {
public:
    static Canvas& Get();

    // Nothing is the state before Open: drawing is a cheap no-op, but the sizes of images and texts are correct.
    enum Kind : int { Window, Hidden, Nothing };
    struct Options {
        Kind kind = Window;
        std::string title;
        Size size{1280, 720};
        int fullScreen = 0;  // on this display, counted from 1; 0 opens a window
        bool resizable = true;
        bool onlyWhenRead = false;  // a hidden canvas then draws only the frames whose pixels are read
    };
    // Returns false and logs the reason if no window can be opened, for example because there is no display.
    bool Open(const Options& options);
    void Close();
    Kind GetKind() const;
    bool IsDrawing() const { return GetKind() != Nothing; }
    std::string GetRendererName() const;

    Size GetSize() const;        // of the current target, or of the screen if there is none
    Size GetScreenSize() const;  // in pixels; that of the window unless SetResolution has set another one
    Size GetWindowSize() const;  // in the desktop's units, which may be larger than pixels
    bool IsMinimized() const;
    // Resizes a window. In full screen, frames are drawn at this size and scaled.
    void SetResolution(Size size, bool fullScreen);
    int ToggleFullScreen();               // returns the new value of Options::fullScreen
    Vec2 FromWindow(int x, int y) const;  // converts a mouse or touch position (y down) to screen pixels

    void Begin(Color background = {0, 0, 0, 1});  // starts a frame
    void Present();                               // ends the frame and shows it
    // Returns the content of the screen. Call it between Begin and Present; with a hidden canvas also after Present.
    Pixels ReadPixels();
    bool SavePicture(const std::string& path);

    // Redirects drawing to an image made by Image::Target; null means the screen.
    void SetTarget(const ImagePtr& target);
    void Clear(Color color);
    // Clips drawing at whole pixels; a negative width disables clipping. Each change starts a new batch.
    void SetClip(Rect pixels);

    enum Blend : int { Normal, Additive };
    // Order of the corners: bottom left, bottom right, top right, top left. A null image draws nothing.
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
    bool m_onlyWhenRead = false;
    Size m_screen{1280, 720};
    Size m_resolution;           // 0: that of the window
    ImagePtr m_frame, m_target;  // m_frame is null if frames are drawn directly to the window
    Counts m_counts;
};
