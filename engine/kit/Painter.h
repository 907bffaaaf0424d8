// Passed to the Draw hooks. Positions are in the object's own units.
#pragma once
#include "Canvas.h"
#include "Shape.h"
#include "Space3D.h"

class Painter {
public:
    Affine frame;              // transforms own units to pixels; not for cameras with perspective
    Frame place;               // transforms own units to those of the view
    float alpha = 1;           // of all enclosing panels together
    Space3D* space = nullptr;  // only for cameras with perspective
    int order = 0;

    Frame view;  // the camera's axes, of length 1

    void FaceCamera();                // turns the object towards the camera; keeps its scale
    void Move(Vec3 to, float angle);  // moves and rotates what is drawn next, in own units

    // Draws a textured rectangle with any kind of camera. `part` is a part of the image: 0 to 1 from its bottom left.
    void Quad(const ImagePtr& image, Rect rect, Rect part = {0, 0, 1, 1}, Color color = {},
              Canvas::Blend blend = Canvas::Normal) const;
    void Draw(Shape shape, const ImagePtr& image) const;  // applies the panels' alpha
};

// Draws what all cameras show. The engine calls it every frame.
void DrawScene();
