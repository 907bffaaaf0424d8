// Base class of all battle results: the title slides in, the content fades in, then the back button appears. Results
// only display what was decided elsewhere.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitPanel;
class KitProgress;
class KitSprite;
class KitTexture;

class XwBattleResultBase : public Component {
protected:
    void Created() override;
    void Open(bool isWin);
    void Goback();
    void GetHelp();
    virtual void Revealed();  // called when the content has faded in
    void ShowPlayer();
    void ShowCreature(SpeciesId cardId);
    void Celebrate(SpeciesId cardId, bool isWin);  // the creature hops after a victory, and is grey after a defeat
    void ShowTeam(const std::vector<CardPtr>& cards);

    Ref<Object> m_winPanel, m_losePanel, m_backBtn, m_helpBtn, m_starSetGroup;
    Refs<Object> m_starItemArr;
    Ref<KitTexture> m_avatarRoot;
    Ref<KitPanel> m_alphaPanel;
    Ref<KitLabel> m_playerLvLabel, m_playerNameLabel, m_curExpLb, m_playerExpLabel, m_tip, m_condition3;
    Ref<KitSprite> m_playerPortrait;
    Ref<KitProgress> m_expSlider;
    Ref<KitGrid> m_teamPetGrid;

private:
    Routine ResuleAnimationProc(bool isWin);

    XW_TEMPLATE(XwBattleResultBase, Component, m_winPanel, m_losePanel, m_backBtn, m_helpBtn, m_starSetGroup,
                m_starItemArr, m_avatarRoot, m_alphaPanel, m_playerLvLabel, m_playerNameLabel, m_curExpLb,
                m_playerExpLabel, m_tip, m_condition3, m_playerPortrait, m_expSlider, m_teamPetGrid, Goback, GetHelp)
};
