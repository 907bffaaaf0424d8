// A creature in a few words, over the present screen: how far it has come. A touch ends it, or the end of the fight.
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
