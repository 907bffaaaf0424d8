// Alpha, depth and a clip area for all widgets of its object and descendants.
#pragma once
#include "Component.h"

class KitPanel : public Component {
public:
    static constexpr uint8_t TRAITS = IS_PANEL;
    float GetAlpha() const { return alpha; }
    void SetAlpha(float newAlpha) { alpha = newAlpha; }
    int GetDepth() const { return depth; }  // among all panels of a camera
    void SetDepth(int newDepth) { depth = newDepth; }
    int GetOrder() const { return order; }  // compared with KitVisual::GetOrder
    void SetOrder(int newOrder) { order = newOrder; }
    bool IsClipping() const { return clipping && clip.width > 0; }
    Rect GetClip() const { return clip; }  // x and y are the centre
    void SetClip(Rect region) { clip = region; }
    Vec2 GetClipOffset() const { return offset; }
    Rect GetClipRect() const;  // lower left corner and size, in this object's units
    // Moves the object, and the clip offset in the other direction, so that the clip area stays in place on the screen.
    void ScrollTo(Vec3 localPosition);

protected:
    float alpha = 1;
    int depth = 0, order = 0;
    bool clipping = true;
    Rect clip;  // a width of 0 disables clipping
    Vec2 offset;

    XW_TEMPLATE(KitPanel, Component, alpha, depth, order, clipping, clip, offset)
};
