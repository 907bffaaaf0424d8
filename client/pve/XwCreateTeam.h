// What kind of team it shall be: where to, how hard, from which level on, and whether strangers may ask to come along.
#pragma once
#include "Component.h"

class KitDropDown;
class KitLabel;
class KitToggle;

class XwCreateTeam : public Component {
public:
    static void CreateWin(int areaId, int diff, bool isChange);  // of the own team, or a new one

protected:
    void Created() override;

private:
    void AddLevel(int step);
    void ReduceBtnClick() { AddLevel(-1); }
    void AddBtnClick() { AddLevel(1); }
    void CreateBtnClick();
    void CloseWindow();
    void GiveUp();

    int m_areaId = 0, m_curDiff = 1;
    int m_curLeave = 0, m_limitLowLeave = 0;  // levels
    bool m_isBackChangeState = false;
    Ref<KitLabel> LbCurName, LbLevel;
    Ref<KitDropDown> m_pattern;
    Ref<KitToggle> PrivateToggle;
    XW_TEMPLATE(XwCreateTeam, Component, LbCurName, LbLevel, m_pattern, PrivateToggle, ReduceBtnClick, AddBtnClick,
                CreateBtnClick, GiveUp)
};
