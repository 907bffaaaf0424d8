// A short summary of how far a creature has been raised, shown over the current screen. Closed by a tap or at the end
// of the battle.
#pragma once
#include "Component.h"

class KitLabel;

class XwCharacterInfoShortcutShowWindow : public Component {
public:
    static void Create(const Card& cardInfo);

private:
    void Close();

    Ref<KitLabel> m_nameLabel, m_awakeLvLbl, m_qualityLvLabel, m_hardValLabel;
    Ref<Object> m_starGrid, m_rebornSpt;
    XW_TEMPLATE(XwCharacterInfoShortcutShowWindow, Component, m_nameLabel, m_awakeLvLbl, m_qualityLvLabel,
                m_hardValLabel, m_starGrid, m_rebornSpt, Close)
};
