// A picture of the current map, with marks for figures and tasks. It follows the player until it is dragged, and never
// shows anything beyond the map.
#pragma once
#include "Component.h"

class KitPanel;
class KitSprite;
class KitTexture;

class XwAreaMapView : public Component {
public:
    // Converts a position in the world to one in m_ground, to which everything on the map is attached.
    Vec3 GetPlace(Vec3 position) const;
    void SetWidth(float width);

protected:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;

private:
    void ShowMap();
    void DrawPicture();  // of the surroundings of m_middle
    void ShowTasks();
    void AddMark(const std::string& sprite, Vec3 position);

    float m_unitsPerTile = 6;
    bool m_touchable = false;  // can be dragged, and tapping a task leads there
    bool m_follows = true;     // whether it follows the player; false once dragged
    Vec2 m_middle;             // centre of the visible part, in m_ground
    Ref<KitPanel> m_panel;
    Ref<Object> m_ground;       // the whole map; its upper left corner is at (0, 0)
    Ref<KitTexture> m_picture;  // shows the part around m_middle
    Ref<Object> m_camera;       // camera that renders m_picture; exists for one frame
    Ref<Object> m_tasks;
    Refs<KitSprite> m_marks;
    size_t m_marksShown = 0;

    XW_TEMPLATE(XwAreaMapView, Component, m_unitsPerTile, m_touchable, m_panel, m_ground, m_picture, m_tasks)
};
