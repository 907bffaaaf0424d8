// The window for inviting friends: the player's own code, a panel to enter a friend's code, a list of the players who
// have entered this player's code, and the rewards for inviting them.
#pragma once
#include "XwUIWindow.h"
#include "invitations.h"

class KitGrid;
class KitInput;
class KitLabel;
class KitSprite;

class XwInviteRewardItem : public Component {
public:
    void Init(const InvReward& reward);
    const InvReward& GetData() const { return m_data; }

private:
    void LinquBtnClick();
    InvReward m_data;
    Ref<KitSprite> LinquBtn;
    Ref<KitLabel> TitleLb;
    Ref<KitGrid> ItemGrid;
    XW_TEMPLATE(XwInviteRewardItem, Component, LinquBtn, TitleLb, ItemGrid, LinquBtnClick)
};

class XwBeInvitePlayer : public Component {  // a player who has entered the code
public:
    void Init(const Invs& player);

private:
    Ref<KitSprite> Icon;
    Ref<KitLabel> Name, Leave, Vip;
    XW_TEMPLATE(XwBeInvitePlayer, Component, Icon, Name, Leave, Vip)
};

class XwInviteRewardWin : public XwUIWindow {
public:
    static void CreatWindow();

protected:
    void Created() override;

private:
    void Init(InvCodeSC data);
    void UpdateItem(const GetInvRewardSC& reply);
    void UpdateInputBack();
    void OnNewCreatures(const GetCardsSC& reply);
    void ShowRedPoint();

    void RuleBtnClick();
    void CopyBtnClick();
    void InviteListBtnClick();
    void InviteNumBtnClick();
    void SendCode();
    void ClosePanels();

    InvCodeSC m_data;
    Ref<KitLabel> MyNumLb;
    Ref<KitInput> m_input;
    Ref<KitGrid> ItemRrid, BoundRrid, m_codeItems;
    Ref<Object> InviteListPanel, InputPanel, NullTipObj, RedPoint;
    XW_TEMPLATE(XwInviteRewardWin, XwUIWindow, MyNumLb, m_input, ItemRrid, BoundRrid, m_codeItems, InviteListPanel,
                InputPanel, NullTipObj, RedPoint, RuleBtnClick, CopyBtnClick, InviteListBtnClick, InviteNumBtnClick,
                SendCode, ClosePanels)
};
