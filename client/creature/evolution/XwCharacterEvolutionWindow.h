// The animation of an evolution: a white silhouette that changes faster and faster between the old and the new form. At
// the end, a tap closes the window and shows how the creature's stats have grown.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "creature.h"

class KitLabel;
class KitTexture;

class XwCharacterEvolutionWindow : public Component {
public:
    static void Create(const CardPtr& card, const Card& before, SpeciesId to, int oldPowerValue);

protected:
    void Destroyed() override;

private:
    Routine Evolve();
    void ShowText(const std::string& text);
    void StatEvolutionListen();

    CardPtr m_card;
    Card m_before;
    SpeciesId m_from, m_to;
    int m_oldPowerValue = 0;
    bool m_isOver = false;
    Ref<KitTexture> m_avatarTexture;
    Ref<KitLabel> m_storyLabel;
    Ref<Object> m_evolutionEff;
    XW_TEMPLATE(XwCharacterEvolutionWindow, Component, m_avatarTexture, m_storyLabel, m_evolutionEff,
                StatEvolutionListen)
};
