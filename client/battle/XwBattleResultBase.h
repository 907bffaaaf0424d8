// What all results of a battle share: the word slides in, the content fades in, then the way out appears. They only
// show.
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
    virtual void Revealed();  // the content is there
    void ShowPlayer();
    void ShowCreature(int cardId);
    void Celebrate(int cardId, bool isWin);  // it hops for joy, or sleeps it off
    void ShowTeam(const std::vector<CardPtr>& cards);

    bool m_isGrowing = false;  // who has grown is told first, alone; a touch goes on
    Ref<Object> m_newLevel;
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
