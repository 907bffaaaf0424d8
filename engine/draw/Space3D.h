// Textured quads standing in space, seen by a camera: gathered, then drawn from far to near. Large ones are split into
// cells, because a single quad seen in perspective tears along its diagonal; what lies behind the eye is cut off.
#pragma once
#include "Canvas.h"

class Space3D {
public:
    struct Camera {
        Frame frame;             // position and directions; looks along forward, its scale is ignored
        float fieldOfView = 60;  // degrees, from the lower to the upper edge
        float orthoSize = 0;     // half the height of the view, in units; 0 sees in perspective
        Rect pixels;             // on the canvas
        float nearest = 0.05f;   // units before the eye
    };
    explicit Space3D(const Camera& camera);

    // Corners as with Canvas::Quad. Lower orders are drawn first; among equals the far before the near.
    void Quad(const ImagePtr& image, const Vec3 (&corners)[4], Rect uv = {0, 0, 1, 1}, Color color = {}, int order = 0,
              Canvas::Blend blend = Canvas::Normal);
    // A rectangle in an object's own units.
    void Quad(const ImagePtr& image, const Frame& frame, Rect rect, Rect uv = {0, 0, 1, 1}, Color color = {},
              int order = 0, Canvas::Blend blend = Canvas::Normal);
    void Draw();  // and forgets them

    Vec3 ToPixels(Vec3 point) const;  // z is the distance; at 0 or less the point is behind the eye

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
    float m_scale;  // pixels a unit, at distance 1 with perspective
    std::vector<Piece> m_pieces;
};
