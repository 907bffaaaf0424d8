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
    // For windows that hand out gifts: OnReply(E_GET_CHARACTER_LIST_1401, &XwCharacterGetPetEffWindow::OnNewCreatures).
    static void OnNewCreatures(const GetCardsSC& reply);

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
