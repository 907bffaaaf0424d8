// The contents of a creature slot: portrait, name, level, stars and other marks. Marks that don't apply to a creature
// are empty. To hide a mark for all creatures, deactivate its object.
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
    // What a slot is used for.
    XW_ENUM(SlotType,
        E_TYPE_NONE, E_TYPE_STORAGE, E_TYPE_TEAM, E_TYPE_COLLECTED, E_TYPE_MERCENARY, E_TYPE_HANDBOOK, E_TYPE_REVIEW,
        E_TYPE_BATTLE, E_TYPE_SHINNING_EXC, E_TYPE_FETTER, E_TYPE_MOUNT, E_T_TYPE_MAX);
    // clang-format on
    void SetData(const XwUICharacterBaseItem& item, SlotType slotType);

    void SetLvLabel(int lv);
    void SetStar(int total, bool isReborn);
    void SetQuality(int qualityLv);
    void SetAwaken(int awakenLevel, bool isAgain);
    void SetStatusSprite(const std::string& spriteName);  // "" for none

    Ref<KitSprite> m_iconSprite, m_maskSprite, m_isNewSprite, m_imprSprite, m_attrTypeSprite, m_statusSprite,
        m_rankIcon, m_qualityArrow, m_starSpt, m_awakeSprite;
    Ref<KitLabel> m_lvLabel, m_starLabel, m_nameLabel, m_awakeLabel, m_qualityLvLabel;

    XW_TEMPLATE(XwUICharacterIconSet, Component, m_iconSprite, m_maskSprite, m_isNewSprite, m_imprSprite,
                m_attrTypeSprite, m_statusSprite, m_rankIcon, m_qualityArrow, m_starSpt, m_awakeSprite, m_lvLabel,
                m_starLabel, m_nameLabel, m_awakeLabel, m_qualityLvLabel)
};
