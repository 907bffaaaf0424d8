// A view of the scene. Inside a window, it shows that window and receives its touches. Elsewhere it shows the layers in
// its mask.
#pragma once
#include "Component.h"
#include "Image.h"

class KitCamera : public Component {
public:
    // Cameras with a higher depth are drawn on top; if it is equal, the one on which SetDepth was called last.
    int GetDepth() const { return depth; }
    void SetDepth(int newDepth);
    float GetOrthoSize() const { return ortho; }  // requested half height in units; 0 means perspective
    void SetOrthoSize(float size) { ortho = size; }
    float GetFieldOfView() const { return fieldOfView; }
    // Width / height of the requested view. Screens of another shape show more at two sides. If they differ too much,
    // there are bars at the edges.
    void SetAspect(float newAspect) { aspect = newAspect; }
    Vec2 GetHalfView() const;  // half the visible size in units; not for cameras with perspective
    void SetTint(Color color) { tint = color; }
    uint32_t GetMask() const { return uint32_t(mask); }
    void SetMask(uint32_t layers) { mask = int(layers); }
    bool IsAlone() const { return alone; }  // shows only the object tree that it belongs to
    bool IsInWindow() const { return bool(GetWindowRoot()); }
    Ref<Object> GetWindowRoot() const;

    // World points are in world units, screen points in pixels from the bottom left, viewport points from 0 to 1.
    Vec3 WorldToScreen(Vec3 point) const;  // z is the distance from the camera
    Vec3 ScreenToWorld(Vec3 point) const;
    Vec3 WorldToViewport(Vec3 point) const;
    // Converts a screen position to the units of an object in a window.
    static Vec2 ScreenToObject(Vec2 pixel, const Object& object);
    struct Ray {
        Vec3 from, direction;
    };
    Ray GetRay(Vec2 screenPoint) const;

    static Refs<KitCamera> All();  // all enabled cameras, from bottom to top
    const ImagePtr& GetTarget() const { return m_target; }
    void SetTarget(ImagePtr target);  // draws into an image made by Image::Target; null: the screen
    Rect GetPixels() const;           // the viewport on the screen or target, from the bottom left

protected:
    void Created() override;

private:
    friend class SceneView;
    friend class SceneDrawing;

    int depth = 0;
    float GetScale() const;  // screen pixels per unit; in perspective at distance 1

    float ortho = 4, fieldOfView = 60, aspect = 0;
    // Pixels per unit of a pixel-art world; 0 for other cameras. Everything with an order below 0 is drawn at this low
    // resolution and enlarged by a whole number, so the view is slightly larger or smaller than requested.
    int pixels = 0;
    Color tint;  // of that world, for the time of day
    Rect viewport{0, 0, 1, 1};
    int mask = -1;
    bool alone = false;
    uint64_t m_setAt = 0;
    ImagePtr m_target, m_small;

    XW_TEMPLATE(KitCamera, Component, depth, ortho, fieldOfView, aspect, pixels, tint, viewport, mask, alone)
};
