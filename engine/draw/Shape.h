// A rectangle filled with an image: stretched, sliced, tiled or partly filled. Unturned ones at scale 1 snap to
// whole pixels.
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
    Border border;  // pixels of the image that Sliced never stretches; Tiled repeats what lies inside
    Fill fill = Horizontal;
    float amount = 1;     // 0 to 1, for Filled
    bool invert = false;  // fills from the other end
    bool flipX = false, flipY = false;
    float pixel = 1;  // units of one image pixel, for borders and tiles
    Canvas::Blend blend = Canvas::Normal;

    // The frame leads from the rectangle's units to pixels.
    void Draw(const Affine& frame, const ImagePtr& image) const;
    // A band of light across the image, at 0 to 1 from its left edge, over what Draw drew.
    void DrawShine(const Affine& frame, const ImagePtr& image, float location) const;
};

// A plain coloured area.
void FillRect(const Affine& frame, Rect rect, Color color);
