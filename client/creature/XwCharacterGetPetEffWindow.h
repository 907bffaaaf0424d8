// The big moment in which a creature comes along: the screen darkens, its shadow appears and takes on colour, and a
// line tells its name. A touch ends it. The light has the colour of its rarity.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "creature.h"

class KitLabel;
class KitSprite;

class XwCharacterGetPetEffWindow : public Component {
public:
    static void Create(int cardId, Callback<> closed,
                       bool isAwakenAgainAction);  // `closed` comes once, whatever ends it

protected:
    void Destroyed() override;

private:
    Routine FadeIn();
    void ClosePanel();

    Callback<> m_functionCb;
    int m_voice = 0;
    Ref<Object> m_avtarRoot, m_getPetNode, m_storyPanel;
    Ref<KitSprite> m_rays;
    Ref<KitLabel> m_storyLabel;
    XW_TEMPLATE(XwCharacterGetPetEffWindow, Component, m_avtarRoot, m_getPetNode, m_storyPanel, m_rays, m_storyLabel,
                ClosePanel)
};

// Beside a window that hands out gifts: shows who comes while the window is seen.
class XwNewCreatures : public Component {
protected:
    void Created() override;

private:
    void OnNewCreatures(const GetCardsSC& reply);
    XW_TEMPLATE(XwNewCreatures, Component)
};
