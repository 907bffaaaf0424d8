// Shows the species that an item stands for, with its base stats and a button for its moves.
#pragma once
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class XwCharacterModelPanel;

class XwPetShow : public Component {
public:
    static void Create(int itemId);
    static void ShowSpecies(SpeciesId petId);

private:
    void OnSkillBtn();
    void OnClickCloseBtn();

    Card m_card;
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitGrid> m_stats;
    Ref<KitLabel> m_powerLabel, m_text;
    XW_TEMPLATE(XwPetShow, Component, m_model, m_stats, m_powerLabel, m_text, OnSkillBtn, OnClickCloseBtn)
};
