// What a camera shows, in the order of drawing. Touches ask the same list from its end: one order for eyes and fingers.
#pragma once
#include <tuple>
#include <vector>

#include "Component.h"
#include "Fade.h"
#include "KitCamera.h"
#include "Space3D.h"

class KitPanel;

struct Seen {
    Component* component;
    Frame frame;  // the object's own units in those of the view: of the window's root, or of the world
    float alpha;  // of all panels above it
    Rect clip;    // pixels; a negative width is no clip
    // order number, panel depth, distance, panel, widget depth, place in the tree
    std::tuple<int, int, float, int, int, int> key;
    Fade fade;  // at the sides of the clip beyond which a list goes on
};

class SceneView {
public:
    enum What : uint8_t { Drawn = HOOK_DRAW, Touchable = IS_BOX };
    SceneView(const KitCamera& camera, What what);
    explicit SceneView(const KitCamera& camera);  // for points alone

    Vec3 GetOrigin() const;  // of the view's units in the world
    const std::vector<Seen>& GetItems() const { return m_items; }
    Space3D::Camera GetSpace() const;
    const Frame& GetAxes() const { return m_view; }
    Vec3 ToPixels(Vec3 point) const;  // from the view's units, y up; z is the distance
    Vec3 FromPixels(Vec2 pixel, float distance) const;
    bool HasPerspective() const { return m_camera.GetOrthoSize() <= 0; }
    // Where a pixel meets an item's own plane, in the item's units.
    Vec2 ToItem(const Seen& item, Vec2 pixel) const;

private:
    struct Panel {
        float alpha = 1;
        Rect clip{0, 0, -1, -1};
        int depth = 0, index = 0, order = 0;
        float distance = 0;
        Fade fade;
    };
    void Walk(const Object& object, const Frame& outer, const Panel& panel);
    Rect ClipPixels(const Frame& frame, Rect region, Rect outer) const;
    Fade GetFade(const Frame& frame, const KitPanel& panel) const;

    const KitCamera& m_camera;
    What m_what = Drawn;
    const bool m_window;
    Frame m_view;  // the camera in the view's units, without its scale
    Rect m_pixels;
    float m_half = 1;  // pixels a unit (at distance 1 with perspective)
    int m_index = 0, m_panels = 0;
    std::vector<Seen> m_items;
};

// Visible things that are no widgets sort by an order number first; widgets have 0.
class KitVisual : public Component {
public:
    int GetOrder() const { return order; }
    void SetOrder(int newOrder) { order = newOrder; }

protected:
    int order = 0;
    XW_TEMPLATE(KitVisual, Component, order)
};
