// Everything that a camera shows, in the order of drawing. Touches search the same list from its end, so they always
// find what is drawn on top.
#pragma once
#include <tuple>
#include <vector>

#include "Component.h"
#include "Fade.h"
#include "KitCamera.h"
#include "Space3D.h"

class KitPanel;

struct SceneItem {
    Component* component;
    Frame frame;  // transforms own units to those of the view: of the window's root, or of the world
    float alpha;  // of all enclosing panels together
    Rect clip;    // in pixels; a negative width means no clipping
    // order number, panel depth, negative distance, panel, widget depth, position in the tree
    std::tuple<int, int, float, int, int, int> key;
    Fade fade;  // at edges of the clip area beyond which a list continues
};

class SceneView {
public:
    enum What : uint8_t { Drawn = HOOK_DRAW, Touchable = IS_BOX };
    SceneView(const KitCamera& camera, What what);
    explicit SceneView(const KitCamera& camera);  // only for converting positions

    Vec3 GetOrigin() const;  // origin of the view's units in the world
    const std::vector<SceneItem>& GetItems() const { return m_items; }
    Space3D::Camera GetSpace() const;
    const Frame& GetAxes() const { return m_view; }
    Vec3 ToPixels(Vec3 point) const;  // from the view's units, y up; z is the distance
    Vec3 FromPixels(Vec2 pixel, float distance) const;
    bool HasPerspective() const { return m_camera.GetOrthoSize() <= 0; }
    // Projects a pixel onto the plane of an item. The result is in the item's units.
    Vec2 ToItem(const SceneItem& item, Vec2 pixel) const;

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
    float m_half = 1;  // pixels per unit; in perspective at distance 1
    int m_index = 0, m_panels = 0;
    std::vector<SceneItem> m_items;
};

// Base of visible components that aren't widgets. The order number comes first in the order of drawing; widgets have
// that of their panel, usually 0.
class KitVisual : public Component {
public:
    int GetOrder() const { return order; }
    void SetOrder(int newOrder) { order = newOrder; }

protected:
    int order = 0;
    XW_TEMPLATE(KitVisual, Component, order)
};
