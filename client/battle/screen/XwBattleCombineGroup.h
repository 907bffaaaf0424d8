// Two creatures with a combined move. Together they deal more damage, which a tap on them tells. Their bar starts
// higher the more they have fought together, is filled by the events below, and glows when it is full.
#pragma once
#include "RowPtr.h"
#include "XwCharacterEntity.h"

class KitLabel;
class KitProgress;
class KitSprite;

class XwBattleCombineGroupItem : public Component {
public:
    XW_ENUM(AddFuryType, E_NORMAL, E_SUPER, E_KILL, E_MAX);
    void Show(int groupId, const Refs<XwCharacterEntity>& members, bool isVisible);
    bool IsReady() const;  // for the combined move

protected:
    void Created() override;

private:
    bool Has(int64_t entityId) const;
    void UpdateFury(int64_t entityId, int type);   // CST_UPDATE_COMBINE_SKILL_FURY
    void AddFury(int64_t entityId, float amount);  // CST_SET_CURR_COMBINE_SKILL_FURY
    void MoveUsed(XwCharacterEntity& who);         // CST_COMBINATION_SKILL_ADD_ENTITY
    void MemberDied(XwCharacterEntity& who);
    void HideGlow(bool hide, bool);
    void OnClick();
    void ShowGlow();

    int m_groupId = 0;
    Refs<XwCharacterEntity> m_characterList;
    RowPtr<XwLocalCombineSkillInfo> m_groupSkillInfo;
    float m_currFury = 0;
    bool isHide = false, isDead = false;  // the battle screen is hidden; one of the creatures has fainted

    Refs<KitSprite> m_portraits;
    Ref<KitLabel> m_fetterNameLabel;
    Ref<KitProgress> m_spBarSprite;
    Ref<Object> m_spFullEff, m_itemRoot;
    XW_TEMPLATE(XwBattleCombineGroupItem, Component, m_portraits, m_fetterNameLabel, m_spBarSprite, m_spFullEff,
                m_itemRoot, OnClick)
};

// The column of bars; new ones are added at the top.
class XwBattleCombineGroupMgr : public Component {
protected:
    void Created() override;

private:
    void AddPairs(XwBattlePlayerEntity& side, int camp);  // one for each pair in the player's team
    void AddGroup(int groupId, const Refs<XwCharacterEntity>& members, bool isVisible);  // CST_UI_ADD_COMBINE_GROUP
    XW_TEMPLATE(XwBattleCombineGroupMgr, Component)
};
