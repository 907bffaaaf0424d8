// The window with the rewards for completing a collection, whether or not they can be collected yet.
//
//     XwCommonRewardWindow::Create(dropId, Text("MAP_ALL_MET"), Text("MAP_ALL_MET_REWARD"),
//                                  XwCommonRewardWindow::CanReceive,
//                                  [=] { HttpMgr::HttpCmdWaitingRequest(ReceiveAreaRewardCS{.sceneId = area}); });
#pragma once
#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwCommonRewardWindow : public Component {
public:
    enum RewardState { NotReceive, CanReceive, AlreadyReceive };
    // Replaces the previous window. `receive` is called when the player collects the rewards, which closes the window.
    static void Create(int dropId, const std::string& title, const std::string& content, RewardState state,
                       Callback<> receive = {});
    static void DestroyWindow();

private:
    void OnConfirm();
    void OnClose();

    static inline Ref<XwCommonRewardWindow> m_self;
    Callback<> m_rewardCallBack;
    Ref<KitLabel> m_titleDesLabel, m_contentLabel;
    Ref<KitSprite> m_ConfirmBtn;
    Ref<KitGrid> m_rewardGrid;
    XW_TEMPLATE(XwCommonRewardWindow, Component, m_titleDesLabel, m_contentLabel, m_ConfirmBtn, m_rewardGrid, OnConfirm,
                OnClose)
};
