// The mark of a place on a map: a touch brings the player there.
#pragma once
#include <optional>

#include "Component.h"
#include "XwTransmitInfo.h"

class KitLabel;
class KitSprite;

class XwTransmitPoint : public Component {
public:
    static Ref<XwTransmitPoint> Create(const XwTransmitInfo& transmitInfo, const Ref<Object>& parent, int index);
    static Ref<XwTransmitPoint> CreateWorld(const XwTransmitInfo& transmitInfo, const Ref<Object>& parent, int index);
    int GetPointId() const;  // the area
    void SetGulidWarName(const std::string& gulidName, const std::string& gulidIconName);

private:
    void Init(const XwTransmitInfo& transmitInfo);
    void OnClickItem();
    void OnClickGulidWar();
    void TransmitCurrentArea();
    void TransmitWorld();

    std::optional<XwTransmitInfo> m_transmitInfo;
    Ref<KitSprite> m_pointSprite, m_spriteBg, m_gulidWarIcon;
    Ref<KitLabel> m_pointNameLabel, m_gulidWarName;
    Ref<Object> m_gulidWarShow;

    XW_TEMPLATE(XwTransmitPoint, Component, m_pointSprite, m_spriteBg, m_gulidWarIcon, m_pointNameLabel, m_gulidWarName,
                m_gulidWarShow, OnClickItem, OnClickGulidWar)
};
