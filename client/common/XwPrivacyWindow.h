// The user agreement and the privacy policy, to read and to agree to.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitScroll;
class KitToggle;

class XwPrivacyWindow : public Component {
public:
    enum ShowType { BOTH, AGREEMENT, POLICY };
    static void Create(Callback<> onAgree, int showType);

    void OnAgree();
    void OnQuit();
    void OnClose();

private:
    void ShowPage(bool policy);

    Callback<> m_onAgreeCb;
    int m_showType = BOTH;
    bool m_isLastPage = false;
    Ref<KitToggle> m_agreeTgl;
    Ref<KitLabel> m_tipsLb, m_titleLb;
    Ref<KitScroll> m_scroll;
    Ref<Object> m_quitBtn, m_closeBtn;
    XW_TEMPLATE(XwPrivacyWindow, Component, m_agreeTgl, m_tipsLb, m_titleLb, m_scroll, m_quitBtn, m_closeBtn, OnAgree,
                OnQuit, OnClose)
};
