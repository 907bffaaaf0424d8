// Base of all widgets, and by itself an empty area with a size. Lengths are in whole interface units.
#pragma once
#include "Component.h"

class Painter;

enum Pivot : int { TOP_LEFT, TOP, TOP_RIGHT, LEFT, CENTER, RIGHT, BOTTOM_LEFT, BOTTOM, BOTTOM_RIGHT };

class KitWidget : public Component {
public:
    static constexpr uint8_t TRAITS = IS_WIDGET;
    virtual int GetWidth() const { return size.width; }  // up to date immediately after a change of text or sprite
    virtual int GetHeight() const { return size.height; }
    virtual void SetSize(int newWidth, int newHeight);
    void SetWidth(int newWidth) { SetSize(newWidth, GetHeight()); }
    void SetHeight(int newHeight) { SetSize(GetWidth(), newHeight); }
    Rect GetRect() const;  // relative to the object's position, see Pivot
    Vec2 GetCenter() const;
    int GetDepth() const { return depth; }  // within its panel
    void SetDepth(int newDepth) { depth = newDepth; }
    Pivot GetPivot() const { return pivot; }
    void SetPivot(Pivot newPivot) { pivot = newPivot; }  // the object stays, its image moves
    Color GetColor() const { return color; }
    void SetColor(Color newColor) { color = {newColor.r, newColor.g, newColor.b, color.a}; }  // keeps the alpha
    float GetAlpha() const { return color.a; }
    void SetAlpha(float alpha) { color.a = alpha; }

protected:
    Size size{100, 100};
    int depth = 0;
    Pivot pivot = CENTER;
    Color color;

    XW_TEMPLATE(KitWidget, Component, size, depth, pivot, color)
};
