// The mark of an area on a map. A tap teleports the player there if the area is open, a tap on its name shows the
// description. The mark of the current area moves up and down.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitLabel;
class KitSprite;

class XwTransmitPoint : public Component {
public:
    static Ref<XwTransmitPoint> Create(const XwLocalVNAreaInfo& area, Vec3 place, const Ref<Object>& parent);
    int GetPointId() const;  // id of the area
    // Shows which guild holds the place during a guild war. A tap on that leads to the fight.
    void SetGuildWarName(const std::string& guildName, const std::string& guildIconName);

private:
    void OnClickItem();
    void OnClickName();
    void OnClickGuildWar();

    RowPtr<XwLocalVNAreaInfo> m_area;
    Ref<KitSprite> m_pointSprite, m_spriteBg, m_guildWarIcon;
    Ref<KitLabel> m_pointNameLabel, m_guildWarName;
    Ref<Object> m_guildWarShow;

    XW_TEMPLATE(XwTransmitPoint, Component, m_pointSprite, m_spriteBg, m_guildWarIcon, m_pointNameLabel, m_guildWarName,
                m_guildWarShow, OnClickItem, OnClickName, OnClickGuildWar)
};
