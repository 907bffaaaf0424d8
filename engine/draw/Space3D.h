// Draws textured quads in space as seen by a camera. They are collected first, then drawn from far to near. Quads in
// perspective are split into cells, because the texture would be distorted along the diagonal. What is behind the
// camera is cut off.
#pragma once
#include "Canvas.h"

class Space3D {
public:
    struct Camera {
        Frame frame;             // position and orientation; looks along `forward`, the scale is ignored
        float fieldOfView = 60;  // vertical, in degrees
        float orthoSize = 0;     // half the height of the view in units; 0 means perspective
        Rect pixels;             // viewport on the canvas
        float nearest = 0.05f;   // near clipping distance in units
    };
    explicit Space3D(const Camera& camera);

    // Corners as in Canvas::Quad. Lower orders are drawn first; within an order, quads are drawn from far to near.
    void Quad(const ImagePtr& image, const Vec3 (&corners)[4], Rect uv = {0, 0, 1, 1}, Color color = {}, int order = 0,
              Canvas::Blend blend = Canvas::Normal);
    // `frame` transforms the rectangle's units to world units.
    void Quad(const ImagePtr& image, const Frame& frame, Rect rect, Rect uv = {0, 0, 1, 1}, Color color = {},
              int order = 0, Canvas::Blend blend = Canvas::Normal);
    void Draw();  // draws the collected quads and discards them

    Vec3 ToPixels(Vec3 point) const;  // z is the distance; 0 or less is behind the camera

private:
    struct Piece {
        ImagePtr image;
        Corner corners[5];
        int count;
        int order;
        float distance;
        Canvas::Blend blend;
    };
    Camera m_camera;
    float m_scale;  // pixels per unit; in perspective at distance 1
    std::vector<Piece> m_pieces;
};
