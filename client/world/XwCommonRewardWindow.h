// The rewards of something that the player collects: to look at, to take, or taken already.
//
//     XwCommonRewardWindow::Create(dropId, Text("MAP_ALL_MET"), Text("MAP_ALL_MET_REWARD"),
//     XwCommonRewardWindow::CanReceive,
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
    // In place of the one before. Taking closes it.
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
