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

class XwBattleResultBase : public Component {
protected:
    void Created() override;
    void Open(bool isWin);
    void Goback();
    virtual void Revealed();  // the content is there
    void ShowPlayer();
    void ShowTeam(const std::vector<CardPtr>& cards);

    Ref<Object> m_winPanel, m_losePanel, m_backBtn;
    Ref<KitPanel> m_alphaPanel;
    Ref<KitLabel> m_playerLvLabel, m_playerNameLabel, m_curExpLb, m_playerExpLabel;
    Ref<KitSprite> m_playerPortrait;
    Ref<KitProgress> m_expSlider;
    Ref<KitGrid> m_teamPetGrid;

private:
    Routine ResuleAnimationProc(bool isWin);

    XW_TEMPLATE(XwBattleResultBase, Component, m_winPanel, m_losePanel, m_backBtn, m_alphaPanel, m_playerLvLabel,
                m_playerNameLabel, m_curExpLb, m_playerExpLabel, m_playerPortrait, m_expSlider, m_teamPetGrid, Goback)
};
