// Gifts for staying online: the button on the main screen, and the window with today's gifts.
#pragma once
#include "XwOfferBtn.h"
#include "online_gifts.h"

class XwPages;

class XwOnLineRewardBtn : public XwOfferBtn {
public:
    static inline Ref<XwOnLineRewardBtn> Instance;
    int GetLeft() const;  // seconds until the next gift
    int GetStep() const { return m_CurrentOnlineInfo.progress; }
    bool IsReady() const;  // whether the next gift can be taken
    static void SendReceiveRewardMessage(int step);

protected:
    void Created() override;

private:
    void Ask();  // also after a refusal: if the machine was suspended, its countdown is ahead of the server's
    void OnState(const OnlineGiftInfoSC& state);
    void OnClaimed(const GetOnlineGiftSC& reply);
    void OnClick();

    OnlineGiftInfoSC m_CurrentOnlineInfo;
    XW_TEMPLATE(XwOnLineRewardBtn, XwOfferBtn, OnClick)
};

class XwOnLineRewardWindow : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void OnState(const OnlineGiftInfoSC& state);
    void OnClaimed(const GetOnlineGiftSC& reply);
    void Show();
    void CloseWindow();

    Ref<XwPages> m_steps;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwOnLineRewardWindow, Component, m_steps, m_time, CloseWindow)
};
