// The keys of the player's four moves, and of the Z-move: what each would do to the opponent, and why one can't be
// chosen. They follow the creature that is to be commanded.
#pragma once
#include "XwCharacterEntity.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwBattleSkillBtn : public Component {
public:
    void Show(int index);                      // of the creature's moves
    void SetZSkillBtn(const SkillPtr& zMove);  // it shows this one from now on
    void UpdateElementInfo(XwCharacterEntity& target);

protected:
    void Created() override;
    void OnClickEvent();
    void OpenSkillInfoShowWindow();

private:
    void UpdateOwner(XwCharacterEntity& who);
    void ShowMove();
    void ShowHpBarProc(XwCharacterEntity& who, bool isShow);
    void UpdatePPValue(int64_t);
    void IonDelugeChange(bool isChange);
    int GetElement() const;
    std::string WhyNot(const XwSkillInfo& move) const;  // empty: it can be chosen

    int m_index = 0;
    bool m_isZSkillBtn = false, m_isIonDeluge = false;
    Ref<XwCharacterEntity> m_owner;  // none between a choice and the next turn
    SkillPtr m_skillInfo;            // none: an empty place
    Ref<KitLabel> m_nameLabel, m_ppValLabel, m_eleTypeLabel, m_stabTipLabel;
    Ref<KitSprite> m_bgSprite, m_eleTypeSprite, m_upDownSprite;
    Ref<Object> m_descBtn;

    XW_TEMPLATE(XwBattleSkillBtn, Component, m_nameLabel, m_ppValLabel, m_eleTypeLabel, m_stabTipLabel, m_bgSprite,
                m_eleTypeSprite, m_upDownSprite, m_descBtn, OnClickEvent, OpenSkillInfoShowWindow)
};

class XwBattleSkillPanel : public Component {
public:
    void Show();
    void UpdateSkillsSTAB();  // in real-time fights the opponent changes unseen

private:
    Ref<KitGrid> m_gridCS;
    XW_TEMPLATE(XwBattleSkillPanel, Component, m_gridCS)
};
