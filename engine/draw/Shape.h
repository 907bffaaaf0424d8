// A rectangle filled with an image: stretched, sliced, tiled or partly filled. Its edges snap to whole pixels unless it
// is rotated or scaled.
#pragma once
#include "Canvas.h"

struct Shape {
    enum Kind : int { Simple, Sliced, Tiled, Filled };
    enum Fill : int { Horizontal, Vertical, Radial90, Radial180, Radial360 };
    struct Border {
        int left = 0, bottom = 0, right = 0, top = 0;
    };

    Rect rect;            // in the frame's units
    Rect uv{0, 0, 1, 1};  // the part of the image that is shown, from its bottom left
    Color color;
    Kind kind = Simple;
    Border border;  // in image pixels; Sliced doesn't stretch it, Tiled repeats only what is inside
    Fill fill = Horizontal;
    float amount = 1;     // 0 to 1, for Filled
    bool invert = false;  // fills from the other end
    bool flipX = false, flipY = false;
    float pixel = 1;  // units per image pixel, for borders and tiles
    Canvas::Blend blend = Canvas::Normal;

    // `frame` transforms the rectangle's units to pixels.
    void Draw(const Affine& frame, const ImagePtr& image) const;
    // Draws a vertical band of light over the image. It is just outside the left edge at location 0, and just outside
    // the right edge at 1.
    void DrawShine(const Affine& frame, const ImagePtr& image, float location) const;
};

// Fills a rectangle with a colour.
void FillRect(const Affine& frame, Rect rect, Color color);
