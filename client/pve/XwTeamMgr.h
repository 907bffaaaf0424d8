// The player's team on the main screen: who is in it, and for its captain the way out. Without one, how to find
// company. It folds away; a team unfolds it.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwTeamMgr : public Component {
protected:
    void Created() override;

private:
    void Init();
    void ShowPlace();  // where there are teams at all
    void Show(bool on);
    void FoldBtnClick();
    void CreateBtnClick();
    void FindBtnClick();
    void AdventureBtnClick();

    bool m_isShown = false, m_hadTeam = false;
    Ref<Object> m_all, m_panel, NullTeam, HaveTeam, AdventureBtn;
    Ref<KitGrid> TeamItemGrid;
    XW_TEMPLATE(XwTeamMgr, Component, m_all, m_panel, NullTeam, HaveTeam, AdventureBtn, TeamItemGrid, FoldBtnClick,
                CreateBtnClick, FindBtnClick, AdventureBtnClick)
};

// One of its members; a touch shows the team.
class XwTeamItem : public Component {
public:
    void Init(const TeamPlayer& player, bool isCaptain);

private:
    void OnClick();

    Ref<KitSprite> Icon;
    Ref<KitLabel> LbName, LbLevel;
    Ref<Object> CaptainFlag;
    XW_TEMPLATE(XwTeamItem, Component, Icon, LbName, LbLevel, CaptainFlag, OnClick)
};
