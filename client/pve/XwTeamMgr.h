// The panel of the player's team on the main screen. It shows the members, and the captain can set out from here.
// Without a team, it has buttons to find one. The panel can be folded, and unfolds when the player gets a team.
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
    void UpdateVisibility();  // shows the panel only where teams are possible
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

// A member of the team. A tap opens the window of the team.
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
