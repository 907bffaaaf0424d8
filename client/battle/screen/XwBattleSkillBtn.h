// The buttons of the player's four moves and of the great move. They show how effective each move would be against the
// opponent, and a tap on one that can't be chosen tells the reason. They always show the moves of the creature that
// waits for a command.
#pragma once
#include "XwCharacterEntity.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwBattleSkillBtn : public Component {
public:
    void Show(int index);                      // index of one of the creature's moves
    void SetZSkillBtn(const SkillPtr& zMove);  // makes this the button of a great move
    void UpdateElementInfo(XwCharacterEntity& target);

protected:
    void Created() override;
    void OnClickEvent();
    void OpenSkillInfoShowWindow();

private:
    void UpdateOwner(XwCharacterEntity& who);
    void ShowMove();
    void ShowHint(XwCharacterEntity& target);
    Ref<XwCharacterEntity> GetOnlyOpponent() const;  // null if the player has to choose a target
    void ShowHpBarProc(XwCharacterEntity& who, bool isShow);
    void UpdatePPValue(int64_t);
    void IonDelugeChange(bool isChange);
    int GetElement() const;
    std::string GetRefusalReason(const XwSkillInfo& move) const;  // returns an empty text if the move can be chosen
    // Whether the creature's ability prevents the move; tells the player.
    static bool SelectSkillByManualProc(int moveId, const XwCharacterEntity& who);

    int m_index = 0;
    bool m_isZSkillBtn = false, m_isIonDeluge = false;
    Ref<XwCharacterEntity> m_owner;  // null between a choice and the next turn
    SkillPtr m_skillInfo;            // null if the creature has no move in this place
    Ref<KitLabel> m_nameLabel, m_ppValLabel, m_eleTypeLabel, m_stabTipLabel;
    Ref<KitSprite> m_bgSprite, m_eleTypeSprite, m_upDownSprite;
    Ref<Object> m_descBtn;

    XW_TEMPLATE(XwBattleSkillBtn, Component, m_nameLabel, m_ppValLabel, m_eleTypeLabel, m_stabTipLabel, m_bgSprite,
                m_eleTypeSprite, m_upDownSprite, m_descBtn, OnClickEvent, OpenSkillInfoShowWindow)
};

class XwBattleSkillPanel : public Component {
public:
    void Show();
    void UpdateSkillsSTAB();  // for live fights, where the opponent's creature may have changed meanwhile

private:
    Ref<KitGrid> m_gridCS;
    XW_TEMPLATE(XwBattleSkillPanel, Component, m_gridCS)
};
