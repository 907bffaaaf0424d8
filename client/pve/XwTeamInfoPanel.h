// The window of the player's team, with both members, their destination, and buttons for the captain and the teammate.
#pragma once
#include "XwUIWindow.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwTeamInfoPanel : public XwUIWindow {
public:
    static void CreateWin();
    static void SetOut();  // as the captain; shows a message if that isn't possible yet

protected:
    void Created() override;

private:
    void Init();
    void SetTarget(int checkPointId, int diff);
    void ShowReady();
    void OnChanging(const TeamMasterChangeStatusSC& changing);
    void OnChanged(const TeamMasterChangeSC& change);
    void OnDissolved();
    void Leave();

    void AdvenBtnClick();
    void ChangeBtnClick();
    void KickOutBtnClick();
    void InviteBtnClick();
    void ApplyForBtnClick();
    void LeaveBtnClick();
    void RuleBtnClick();

    Ref<KitLabel> LbTip, LbPattaren;
    Refs<KitLabel> m_names, m_levels, m_powers, m_escapes;  // captain, teammate
    Refs<KitSprite> m_icons;
    Ref<KitSprite> SpReady, AdvenBtn;
    Ref<Object> OthPlaInfo, NullPlaTip, CaptainIsChangeTip, ChangeBtn, KickOutBtn, InviteBtn, ApplyForBtn;
    XW_TEMPLATE(XwTeamInfoPanel, XwUIWindow, LbTip, LbPattaren, m_names, m_levels, m_powers, m_escapes, m_icons,
                SpReady, AdvenBtn, OthPlaInfo, NullPlaTip, CaptainIsChangeTip, ChangeBtn, KickOutBtn, InviteBtn,
                ApplyForBtn, AdvenBtnClick, ChangeBtnClick, KickOutBtnClick, InviteBtnClick, ApplyForBtnClick,
                LeaveBtnClick, RuleBtnClick)
};
