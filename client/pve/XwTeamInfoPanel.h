// The player's team: both of them, where they want to go, and what each can do about it.
#pragma once
#include "XwUIWindow.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwTeamInfoPanel : public XwUIWindow {
public:
    static void CreateWin();
    static void SetOut();  // as its captain; else the player is told why not

protected:
    void Created() override;

private:
    void Init();
    void SetTarget(int checkPointId, int diff);
    void ShowReady();
    void OnChanging(const TeamMasterChangeStatusSC& changing);
    void OnChanged(const TeamMasterChangeSC& change);
    void OnDissolved();

    void AdvenBtnClick();
    void ChangeBtnClick();
    void KickOutBtnClick();
    void InviteBtnClick();
    void ApplyForBtnClick();
    void LeaveBtnClick();
    void RuleBtnClick();

    Ref<KitLabel> LbTip, LbPattaren;
    Refs<KitLabel> m_names, m_levels, m_powers, m_escapes;  // the captain, the other one
    Refs<KitSprite> m_icons;
    Ref<KitSprite> SpReady, AdvenBtn;
    Ref<Object> OthPlaInfo, NullPlaTip, CaptainIsChangeTip, ChangeBtn, KickOutBtn, InviteBtn, ApplyForBtn;
    XW_TEMPLATE(XwTeamInfoPanel, XwUIWindow, LbTip, LbPattaren, m_names, m_levels, m_powers, m_escapes, m_icons,
                SpReady, AdvenBtn, OthPlaInfo, NullPlaTip, CaptainIsChangeTip, ChangeBtn, KickOutBtn, InviteBtn,
                ApplyForBtn, AdvenBtnClick, ChangeBtnClick, KickOutBtnClick, InviteBtnClick, ApplyForBtnClick,
                LeaveBtnClick, RuleBtnClick)
};
