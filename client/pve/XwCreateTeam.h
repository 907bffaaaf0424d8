// Asks for the settings of a team: destination, difficulty, minimum level, and whether other players can ask to join.
#pragma once
#include "Component.h"

class KitDropDown;
class KitLabel;
class KitToggle;

class XwCreateTeam : public Component {
public:
    static void CreateWin(int areaId, int diff, bool isChange);  // isChange: for the present team, not a new one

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
