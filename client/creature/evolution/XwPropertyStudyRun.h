// The workbench, where rough stones become ability stones after some hours. A place is locked, free, has a stone that
// the player can start, is working, or is done.
#pragma once
#include <map>

#include "Component.h"
#include "abilities.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class XwPropertyStudySan : public Component {
public:
    void Show(const RoughTrainingColumn& column, int placedStone);
    void ShowTime();  // updates the remaining time
    int GetColumnId() const { return m_column.itemId; }
    int GetPlaced() const { return m_placed; }
    int GetSecondsLeft() const;

private:
    RoughTrainingColumn m_column;
    int m_placed = 0;  // stone that isn't started yet; 0: none
    Ref<XwUIItemBaseSlot> m_stone;
    Ref<KitLabel> m_name, m_time;
    Ref<Object> LockBtn, StartBtn, CloseBtn, OverBtn, OpenBtn;
    XW_TEMPLATE(XwPropertyStudySan, Component, m_stone, m_name, m_time, LockBtn, StartBtn, CloseBtn, OverBtn, OpenBtn)
};

class XwPropertyStudyRun : public Component {
protected:
    void Created() override;

private:
    void OnColumns(const RoughTrainingColumnListSC& reply);
    void Ask();
    void SetLocalUIData();  // updates the stones
    void SetUIData();       // updates the places
    void ShowTimes();
    int GetTimesLeft() const;
    int CountPlaced(int stoneId) const;

    void OnClickAdddBtn(XwUIItemBaseSlot& stone);
    void OnClickDownStoneBtn(Object& button);
    void OnClickLockBtn(Object& button);
    void OnClickStartBtn(Object& button);
    void OnClickOverBtn(Object& button);
    void OnClickOpenBtn(Object& button);
    void OnOver();
    void OnStone(const GetFeatureStoneSC& reply);
    void OnClickOpenRuleBtn();
    void CloseWindow();

    RoughTrainingColumnListSC m_RoughData;
    std::map<int, int> m_placed;  // stones that aren't started yet, by place
    int m_StarLan = 0;            // the place of the last request
    Ref<KitGrid> m_columns, m_stones;
    Ref<KitLabel> m_times;
    XW_TEMPLATE(XwPropertyStudyRun, Component, m_columns, m_stones, m_times, OnClickDownStoneBtn, OnClickLockBtn,
                OnClickStartBtn, OnClickOverBtn, OnClickOpenBtn, OnClickOpenRuleBtn, CloseWindow)
};
