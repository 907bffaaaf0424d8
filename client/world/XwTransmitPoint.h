// An area on a map: a touch brings the player there, once it is open, and one of its name tells more about it. Where
// the player is, it bobs.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitLabel;
class KitSprite;

class XwTransmitPoint : public Component {
public:
    static Ref<XwTransmitPoint> Create(const XwLocalVNAreaInfo& area, Vec3 place, const Ref<Object>& parent);
    static bool MayGo(const XwLocalVNAreaInfo& area);  // else the player is told why not
    int GetPointId() const;                            // the area
    // During a guild war: who holds the place. A touch of that shows the fight.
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
