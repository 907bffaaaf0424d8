// A creature to look forward to, as it comes: figure, name, rarity and elements; its moves and values are a tap away.
//     <Use template="Windows/XwComePetShow" ref="m_pet"/>      m_pet->InitPetData(petId);
#pragma once
#include "Component.h"
#include "creature.h"

class XwCharacterModelPanel;

class XwComePetShow : public Component {
public:
    void InitPetData(int petId);  // an unknown one changes nothing

private:
    void OnClickRaceBtn();
    void OnClickSkillBtn();

    Card m_showCard;
    Ref<XwCharacterModelPanel> m_model;
    XW_TEMPLATE(XwComePetShow, Component, m_model, OnClickRaceBtn, OnClickSkillBtn)
};
