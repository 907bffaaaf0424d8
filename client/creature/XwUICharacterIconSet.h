// The face of a creature slot: portrait, name, level, stars and marks. Widgets that a template leaves out are skipped.
#pragma once
#include <string>

#include "Component.h"
#include "Enum.h"

class KitLabel;
class KitSprite;
class XwUICharacterBaseItem;

class XwUICharacterIconSet : public Component {
public:
    // clang-format off
    // What a slot is for.
    XW_ENUM(SlotType,
        E_TYPE_NONE, E_TYPE_STORAGE, E_TYPE_TEAM, E_TYPE_COLLECTED, E_TYPE_MERCENARY, E_TYPE_HANDBOOK, E_TYPE_REVIEW,
        E_TYPE_BATTLE, E_TYPE_SHINNING_EXC, E_TYPE_FETTER, E_TYPE_MOUNT, E_T_TYPE_MAX);
    // clang-format on
    void SetData(const XwUICharacterBaseItem& item, SlotType slotType);

    void SetLvLabel(int lv);
    void SetStar(int total, bool isReborn);
    void SetQuality(int qualityLv);
    void SetAwakenAgain(const Card& card);
    void SetStatusSprite(const std::string& spriteName);
    void GrayIcon(bool isGray);

    Ref<KitSprite> m_bgSprite, m_iconSprite, m_maskSprite, m_isNewSprite, m_imprSprite, m_attrTypeSprite,
        m_statusSprite, m_rankIcon, m_qualityFrame, m_qualityArrow, m_starSpt;
    Ref<KitLabel> m_lvLabel, m_starLabel, m_nameLabel, m_awakeLabel, m_qualityLvLabel;
    Ref<Object> m_starNode;

    XW_TEMPLATE(XwUICharacterIconSet, Component, m_bgSprite, m_iconSprite, m_maskSprite, m_isNewSprite, m_imprSprite,
                m_attrTypeSprite, m_statusSprite, m_rankIcon, m_qualityFrame, m_qualityArrow, m_starSpt, m_lvLabel,
                m_starLabel, m_nameLabel, m_awakeLabel, m_qualityLvLabel, m_starNode)
};
