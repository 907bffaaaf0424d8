// What a Draw hook draws with: the object's own units on the camera's picture.
#pragma once
#include "Canvas.h"
#include "Shape.h"
#include "Space3D.h"

class Painter {
public:
    Affine frame;              // own units to pixels; flat cameras only
    Frame place;               // own units to those of the view
    float alpha = 1;           // of all panels above
    Space3D* space = nullptr;  // cameras with perspective
    int order = 0;

    Frame view;  // the camera's axes, of length 1

    void FaceCamera();                // turns the object's place towards the camera; its sizes stay
    void Move(Vec3 to, float angle);  // goes on at a place and angle in own units

    // A textured rectangle in own units, whatever the camera. The image's part counts from its bottom left.
    void Quad(const ImagePtr& image, Rect rect, Rect part = {0, 0, 1, 1}, Color color = {},
              Canvas::Blend blend = Canvas::Normal) const;
    void Draw(Shape shape, const ImagePtr& image) const;  // with the panels' alpha
};

// Draws what all cameras see; the engine does it every frame.
void DrawScene();
