// The window in which the player selects the creatures to hand in for a task. It lists all creatures of the wanted
// species that aren't in a team.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "task.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwUICharacterBaseSlot;

class XwTaskSubmitWindow : public Component {
public:
    static void Create(SpeciesId cardId, int count, int taskId);
    // If the task asks for a creature, and the player has such creatures only in a team, says that those don't count.
    static void ExplainTeam(const TaskData& task);
    bool Choose(CreatureId id, bool on);  // false if enough creatures are selected already

private:
    void Show(SpeciesId cardId);
    void OnClickConfirm();
    void Submit();
    void OnClickCancel();

    int m_taskId = 0, m_needCount = 0;
    std::vector<CreatureId> m_cardSerdIdList;  // selected
    Ref<KitGrid> m_cardItemNode;
    Ref<KitLabel> m_submitNumLabel;
    Ref<Object> m_empty, m_tipsEff;

    XW_TEMPLATE(XwTaskSubmitWindow, Component, m_cardItemNode, m_submitNumLabel, m_empty, m_tipsEff, OnClickConfirm,
                OnClickCancel)
};

class XwTaskSubmitCardItem : public Component {
public:
    void Create(const CardPtr& card);

private:
    void OnClick();

    CreatureId m_cardSerdId;
    bool m_isOnclick = false;  // selected
    Ref<KitLabel> m_nameLabel, m_progressLabel, m_personality, m_stats;
    Ref<KitProgress> m_progress;
    Ref<XwUICharacterBaseSlot> m_characterSlot;
    Ref<Object> m_checkSprite;
    Ref<KitSprite> m_cardItemBg;

    XW_TEMPLATE(XwTaskSubmitCardItem, Component, m_nameLabel, m_progressLabel, m_personality, m_stats, m_progress,
                m_characterSlot, m_checkSprite, m_cardItemBg, OnClick)
};
