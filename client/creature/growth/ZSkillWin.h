// The window for a creature's great move. It is upgraded by grades, and at some of them the player chooses an
// additional effect.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class KitToggle;
class PropertyItem;

class ZSkillWin : public Component {
public:
    static void CreatWindow(const CardPtr& card);
    void NodeClick(int grade);

protected:
    void Created() override;

private:
    using Grades = std::vector<const XwLocalZMoveInfo*>;
    int GetTarget() const;  // the next grade; the last one if all are reached
    bool IsMax() const;
    void ShowWin();
    void ShowSkillAbility(const XwLocalZMoveInfo& row);
    void ShowCosts(const rec::List<CostMet>& costs);
    void UpBtnClick();
    void OnUpgraded();
    void CloseWin();

    CardPtr m_card;
    Grades m_curZMoveList;
    int m_shown = 0;           // the grade that is shown
    std::vector<int> m_buffs;  // effects to choose from at that grade
    Ref<KitLabel> SkillName, SkillLv, PowerValue, HitRateValue, LbDesc, NormalNodeDes, m_class;
    Ref<KitLabel> m_notYet;  // says that the shown grade isn't reached
    Ref<PropertyItem> SkillProperty;
    Ref<KitGrid> NodeGrid, ToggleGrid, MetItemGrid;
    Ref<KitProgress> NodeSlider;
    Ref<KitSprite> UpBtn;
    XW_TEMPLATE(ZSkillWin, Component, SkillName, SkillLv, PowerValue, HitRateValue, LbDesc, NormalNodeDes, m_class,
                SkillProperty, NodeGrid, ToggleGrid, MetItemGrid, NodeSlider, UpBtn, m_notYet, UpBtnClick, CloseWin)
};

// A grade on the progress bar.
class ZSkillNode : public Component {
public:
    void Show(const XwLocalZMoveInfo& row, int target, bool isMax, bool isShown);

private:
    void HandleClick();
    int mIndex = 0;
    Ref<KitSprite> mBgSpt;
    Ref<KitLabel> mLvLbl;
    Ref<Object> m_arrow;
    XW_TEMPLATE(ZSkillNode, Component, mBgSpt, mLvLbl, m_arrow, HandleClick)
};
