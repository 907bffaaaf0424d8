// An area on a map: a touch brings the player there, once it is open. Where the player is, it bobs.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwTransmitPoint : public Component {
public:
    static Ref<XwTransmitPoint> Create(const XwLocalVNAreaInfo& area, Vec3 place, const Ref<Object>& parent);
    int GetPointId() const;  // the area
    // During a guild war: who holds the place. A touch of that shows the fight.
    void SetGulidWarName(const std::string& gulidName, const std::string& gulidIconName);

private:
    void OnClickItem();
    void OnClickGulidWar();

    const XwLocalVNAreaInfo* m_area = nullptr;
    Ref<KitSprite> m_pointSprite, m_spriteBg, m_gulidWarIcon;
    Ref<KitLabel> m_pointNameLabel, m_gulidWarName;
    Ref<Object> m_gulidWarShow;

    XW_TEMPLATE(XwTransmitPoint, Component, m_pointSprite, m_spriteBg, m_gulidWarIcon, m_pointNameLabel, m_gulidWarName,
                m_gulidWarShow, OnClickItem, OnClickGulidWar)
};
