// The raids on the four masters: one of them is at home, and can be fought in five ways.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwFourkingsMgr {
public:
    static inline bool m_fourKingFight = false;  // the battle under way is one
    static void UpdateCountLabel();              // the open window tells what XwActivityMgr knows now
};

class XwFourkings : public Component {
public:
    static inline Ref<XwFourkings> m_self;
    void Show();

protected:
    void Created() override;
    void Enabled() override;

private:
    const XwLocalFourKingInfo* GetMaster() const;  // none before the server has told who is at home
    void OnBoss(Object& row);
    void ShowLevel();
    void OnFight();
    void Fight();
    void OnOther();
    void AskForOther();
    void OnRule();
    void OnClickCloseButton();

    int m_npcId = 0;
    bool m_isNew = false;  // he wasn't beaten yet when he was chosen
    Ref<KitLabel> m_words, m_count;
    Refs<KitSprite> m_buffIcons;
    Refs<KitLabel> m_buffs;
    Ref<KitGrid> m_npcs, m_enemies, m_drops;
    XW_TEMPLATE(XwFourkings, Component, m_words, m_count, m_buffIcons, m_buffs, m_npcs, m_enemies, m_drops, OnBoss,
                OnFight, OnOther, OnRule, OnClickCloseButton)
};
