// A view of the scene. Under a window's root it draws and touches that window alone, elsewhere what its layer mask
// names.
#pragma once
#include "Component.h"
#include "Image.h"

class KitCamera : public Component {
public:
    int GetDepth() const { return depth; }  // higher ones on top; among equals the one set last
    void SetDepth(int newDepth);
    float GetOrthoSize() const { return ortho; }  // half the height that it asks for; 0 is a camera with perspective
    void SetOrthoSize(float size) { ortho = size; }
    float GetFieldOfView() const { return fieldOfView; }
    // What it is asked to see has this shape. Other screens show more above and below or on both sides, up to bars.
    void SetAspect(float newAspect) { aspect = newAspect; }
    Vec2 GetHalfView() const;  // from the middle to the edges, in units; not with perspective
    void SetTint(Color color) { tint = color; }
    uint32_t GetMask() const { return uint32_t(mask); }
    void SetMask(uint32_t layers) { mask = int(layers); }
    bool IsAlone() const { return alone; }  // sees nothing but the tree that it stands in
    bool IsInWindow() const { return bool(GetWindowRoot()); }
    Ref<Object> GetWindowRoot() const;

    // Points: world units; screen pixels from the bottom left; viewport 0 to 1.
    Vec3 WorldToScreen(Vec3 point) const;  // z is the distance from the camera
    Vec3 ScreenToWorld(Vec3 point) const;
    Vec3 WorldToViewport(Vec3 point) const;
    // A pixel of the screen in the units of an object that stands in a window.
    static Vec2 ScreenToObject(Vec2 pixel, const Object& object);
    struct Ray {
        Vec3 from, direction;
    };
    Ray GetRay(Vec2 screenPoint) const;

    static Refs<KitCamera> All();  // enabled ones, the lowest first
    const ImagePtr& GetTarget() const { return m_target; }
    void SetTarget(ImagePtr target);  // draws into a picture made by Image::Target; none is the screen
    Rect GetPixels() const;           // of the target, from the bottom left

protected:
    void Created() override;

private:
    friend class SceneView;
    friend class SceneDrawing;

    int depth = 0;
    float GetScale() const;  // pixels of the screen a unit, at distance 1 with perspective

    float ortho = 4, fieldOfView = 60, aspect = 0;
    // Pixels a unit, for worlds of pixel art: all with an order below 0 is drawn that small and enlarged by a whole
    // number, which makes the view a little larger or smaller than it was asked to be. 0: no such world.
    int pixels = 0;
    Color tint;  // over that small world: the hour of the day
    Rect viewport{0, 0, 1, 1};
    int mask = -1;
    bool alone = false;
    uint64_t m_setAt = 0;
    ImagePtr m_target, m_small;

    XW_TEMPLATE(KitCamera, Component, depth, ortho, fieldOfView, aspect, pixels, tint, viewport, mask, alone)
};
