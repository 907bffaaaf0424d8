// The raids on the four masters. One of them is at home, and offers five fights.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwFourkingsMgr {
public:
    static void UpdateCountLabel();  // updates the window, if it is open, from XwActivityMgr
};

class XwFourkings : public Component {
public:
    static inline Ref<XwFourkings> m_self;
    void Show();

protected:
    void Created() override;
    void Enabled() override;

private:
    RowPtr<XwLocalFourKingInfo> GetMaster() const;  // null until the server has sent who is at home
    void OnBoss(int npcId);
    void ShowLevel();
    void OnFight();
    void Fight();
    void OnOther();
    void AskForOther();
    void OnRule();
    void OnClickCloseButton();

    int m_npcId = 0;
    bool m_isNew = false;  // the selected fight hadn't been won when it was selected
    Ref<KitLabel> m_words, m_count;
    Refs<KitSprite> m_buffIcons;
    Refs<KitLabel> m_buffs;
    Ref<KitGrid> m_npcs, m_enemies, m_drops;
    XW_TEMPLATE(XwFourkings, Component, m_words, m_count, m_buffIcons, m_buffs, m_npcs, m_enemies, m_drops, OnBoss,
                OnFight, OnOther, OnRule, OnClickCloseButton)
};
