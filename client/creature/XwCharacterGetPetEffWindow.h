// Celebrates a new creature: the screen darkens, the creature appears as a shadow and takes on colour, and a line names
// it. The rays behind it have the colour of its rarity. A tap closes the window.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "creature.h"

class KitLabel;
class KitSprite;

class XwCharacterGetPetEffWindow : public Component {
public:
    // `closed` is called exactly once, even if the window can't be opened. With `canSkip`, a tap closes the window
    // before the line has appeared, too.
    static void Create(SpeciesId cardId, Callback<> closed, bool isAwakenAgainAction, bool canSkip = false);

protected:
    void Destroyed() override;

private:
    Routine FadeIn(float lockTime);
    void ClosePanel();

    Callback<> m_functionCb;
    int m_voice = 0;
    Ref<Object> m_avtarRoot, m_getPetNode, m_storyPanel;
    Ref<KitSprite> m_rays;
    Ref<KitLabel> m_storyLabel;
    XW_TEMPLATE(XwCharacterGetPetEffWindow, Component, m_avtarRoot, m_getPetNode, m_storyPanel, m_rays, m_storyLabel,
                ClosePanel)
};

// Added to windows that hand out rewards: celebrates a new creature that arrives while the window is visible.
class XwNewCreatures : public Component {
protected:
    void Created() override;

private:
    void OnNewCreatures(const GetCardsSC& reply);
    XW_TEMPLATE(XwNewCreatures, Component)
};
