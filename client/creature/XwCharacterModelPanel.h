// A creature in a landscape that suits its element, with name, level, rarity, elements and stars. 440 x 440 units.
//
//     <Use template="Characters/CharacterModelPanel" ref="m_model"/>      m_model->Show(card);
#pragma once
#include <string>

#include "Component.h"

class KitLabel;
class KitSprite;
class KitTexture;
class PropertyItem;

class XwCharacterModelPanel : public Component {
public:
    void Show(const Card& card);
    static std::string GetGround(int element);  // name of the landscape picture for an element
    const Ref<Object>& GetAvatar() const { return m_currAvatarGo; }

private:
    struct Stars {
        CreatureId id = -1;  // of the creature; 0 if only a species is shown
        int count = 0;
        bool awakenAgain = false;
        bool operator==(const Stars&) const = default;
    };
    void ShowStars(const Card& card);

    Stars m_stars;
    Ref<Object> m_currAvatarGo;  // null before the first Show
    SpeciesId m_shownPetId;
    Ref<Object> m_avatarRootTrans, m_starGrid;
    Ref<KitLabel> m_nameLb, m_lvLb, m_rareLb;
    Ref<KitSprite> m_rareSpr, m_sexIcon;
    Ref<KitTexture> m_ground;
    Refs<PropertyItem> m_elements;
    XW_TEMPLATE(XwCharacterModelPanel, Component, m_avatarRootTrans, m_starGrid, m_nameLb, m_lvLb, m_rareLb, m_rareSpr,
                m_sexIcon, m_ground, m_elements)
};
