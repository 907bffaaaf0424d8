// A picture of the map that the player is on, with marks of who is there and what there is to do. It shows the player's
// surroundings, or where a finger has pulled it, and stays within the map.
#pragma once
#include "Component.h"

class KitPanel;
class KitSprite;
class KitTexture;

class XwAreaMapView : public Component {
public:
    Vec3 GetPlace(Vec3 position) const;  // of a place of the world on the picture; what lies on the map hangs on that
    void SetWidth(float width);

protected:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;

private:
    void ShowMap();
    void DrawPicture();  // of what lies around the middle
    void ShowTasks();
    void AddMark(const std::string& sprite, Vec3 position);

    float m_unitsPerTile = 6;
    bool m_touchable = false;  // it can be pulled, and a touch of a task leads there
    bool m_follows = true;     // the player; until it is pulled
    Vec2 m_middle;             // of what is shown, on the picture
    Ref<KitPanel> m_panel;
    Ref<Object> m_ground;       // the whole map, its corner at (0, 0)
    Ref<KitTexture> m_picture;  // of a part of it
    Ref<Object> m_eye;          // draws that, for a frame
    Ref<Object> m_tasks;
    Refs<KitSprite> m_marks;
    size_t m_marksShown = 0;

    XW_TEMPLATE(XwAreaMapView, Component, m_unitsPerTile, m_touchable, m_panel, m_ground, m_picture, m_tasks)
};
