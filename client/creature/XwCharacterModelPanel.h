// A creature in its frame: figure, name, level, rarity, elements and stars, 440 x 440 units.
//
//     <Use template="Characters/CharacterModelPanel" ref="m_model"/>      m_model->Show(card);
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
class PropertyItem;

class XwCharacterModelPanel : public Component {
public:
    void Show(const Card& card);
    void ShowStars(const Card& card);
    const Ref<Object>& GetAvatar() const { return m_currAvatarGo; }

private:
    Ref<Object> m_currAvatarGo;  // none before the first Show
    int m_shownPetId = 0;
    Ref<Object> m_avatarRootTrans, m_starGrid;
    Ref<KitLabel> m_nameLb, m_lvLb, m_rareLb;
    Ref<KitSprite> m_rareSpr, m_sexIcon;
    Refs<PropertyItem> m_elements;
    XW_TEMPLATE(XwCharacterModelPanel, Component, m_avatarRootTrans, m_starGrid, m_nameLb, m_lvLb, m_rareLb, m_rareSpr,
                m_sexIcon, m_elements)
};
