// Tasks for the player's first seven days: the days are on the left, the tasks of the selected day on the right.
// Another panel has the final reward, whose steps are reached by completing enough tasks.
#pragma once
#include "XwTaskItem.h"
#include "XwUIWindow.h"
#include "seven_day_targets.h"

class KitGrid;
class KitScroll;
class KitSprite;
class KitToggle;
class XwComePetShow;
class XwCountdown;
class XwUIItemBaseSlot;

// A row in the list of days, or in the list of task groups.
class XwSevenDayItem : public Component {
public:
    void Init(int key, const std::string& name, bool isOpen);
    void SetRedPoint(bool on);

    int m_key = 0;  // index of the day, or questLabel of the group
    Ref<KitToggle> m_toggle;

private:
    Ref<KitLabel> LbName;
    Ref<KitSprite> Bg;
    Ref<Object> RedPoint;
    XW_TEMPLATE(XwSevenDayItem, Component, m_toggle, LbName, Bg, RedPoint)
};

class XwSevenTaskItem : public XwTaskItem {
protected:
    void ChangeContext() override;

private:
    void OnClick();
    Ref<KitLabel> LbProgress;
    Ref<KitGrid> RewardGrid;
    Ref<KitSprite> m_button;
    XW_TEMPLATE(XwSevenTaskItem, XwTaskItem, LbProgress, RewardGrid, m_button, OnClick)
};

// A step of the final reward.
class XwGiftSolt : public Component {
public:
    void InitSolt(const TargetActivityReward& reward, int done);

private:
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<Object> CanGetFlag, ReadyGetFlag;
    Ref<KitLabel> LbNum;
    XW_TEMPLATE(XwGiftSolt, Component, m_slot, CanGetFlag, ReadyGetFlag, LbNum)
};

class XwSevenTargetWin : public XwUIWindow {
public:
    static void CreateWindow();
    static inline Ref<XwSevenTargetWin> instance;  // the open window
    void CloseBtnClick();

protected:
    void Created() override;

private:
    void Init(TargetActivityInfoSC info);
    void OnStepsTaken(const TargetActivityGetRewardSC& reply);
    void OnTaskTaken(const TargetActivityGetTaskRewardSC& reply);
    void OnTasksChanged(const TargetActivityTaskUpdateSC& update);

    void ShowDay(int day);
    void ShowTasks(int label);
    void ShowGift();
    void SetRedPoints();
    void SetSteps(const rec::List<TargetActivityReward>& steps);
    bool CanTakeSteps() const;
    const rec::List<TaskData>& GetTasks() const;

    void OnClickDay(Object& row);
    void OnClickTag(Object& row);
    void LinquBtnClick();

    TargetActivityInfoSC m_data;
    int m_day = 0, m_label = 0;
    Ref<XwCountdown> m_leaveTime, m_giftTime;
    Ref<KitLabel> m_descLb, m_curProgress, m_promise;
    Ref<Object> DayPanel, EndGiftPanel, RedPoint;
    Ref<KitGrid> DaysGrid, TagItemGrid, TaskItemGrid, m_rewardGrid;
    Ref<KitScroll> ScrollView;
    Ref<KitSprite> m_linquBtn, m_gift, m_guest;
    Ref<XwComePetShow> m_pet;
    XW_TEMPLATE(XwSevenTargetWin, XwUIWindow, m_leaveTime, m_giftTime, m_descLb, m_curProgress, DayPanel, EndGiftPanel,
                RedPoint, DaysGrid, TagItemGrid, TaskItemGrid, m_rewardGrid, ScrollView, m_linquBtn, m_gift, m_guest,
                m_promise, m_pet, ShowGift, OnClickDay, OnClickTag, LinquBtnClick, CloseBtnClick)
};
