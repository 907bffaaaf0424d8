// Preview of a creature that the player could get, at level 1: its model, name, rarity and elements, with buttons that
// show its moves and base stats.
//     <Use template="Windows/XwComePetShow" ref="m_pet"/>      m_pet->InitPetData(petId);
#pragma once
#include "Component.h"
#include "creature.h"

class XwCharacterModelPanel;

class XwComePetShow : public Component {
public:
    void InitPetData(SpeciesId petId);  // ignores unknown ids

private:
    void OnClickRaceBtn();
    void OnClickSkillBtn();

    Card m_showCard;
    Ref<XwCharacterModelPanel> m_model;
    XW_TEMPLATE(XwComePetShow, Component, m_model, OnClickRaceBtn, OnClickSkillBtn)
};
