#include "XwQueryWindow.h"

#include "Engine.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitScroll.h"
#include "KitToggle.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwBigQueryWindow.h"
#include "XwWindowID.h"

XW_COMPONENT(XwQueryWindow)
XW_COMPONENT(XwBigQueryWindow)

constexpr float START_SCALE = 0.2f, TOP_SCALE = 1.05f;               // it grows beyond its size, then settles
constexpr float GROW_SPEED = 8, SETTLE_SPEED = 1, CLOSE_SPEED = 10;  // per second

static void SetButtonText(const Ref<Object>& button, const std::string& text) {
    button->GetBelow<KitLabel>(true)->SetText(text);
}

// Enter doesn't confirm a question that needs a touch, and Escape doesn't decline it if that has an effect: players may
// press these keys repeatedly to get on or out.
static void SetKeys(const Ref<Object>& yes, const Ref<Object>& no, const XwQueryWindow::UserData& question) {
    yes->SetTag(question.m_needsTouch ? "NoKey" : "");
    no->SetTag(question.m_needsTouch && question.m_cancelCallback ? "NoKey" : "Escape");
}

void XwQueryWindow::Created() {
    if (GetType().name == TypeName()) m_self = this;
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(m_camera->Get<KitCamera>());
}
void XwQueryWindow::Destroyed() { m_state = CLOSED; }
void XwQueryWindow::Enabled() { m_state = GROWING; }

void XwQueryWindow::Create(Ref<XwQueryWindow>& self, const char* path, UserData request) {
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, XwWindowID::E_WINDOW_ID_MAX);
    if (!self) {
        const Ref<Object> made = Make(path);
        if (!made) return;
        made->SetLocalPosition({0, 99, -1003});
    }
    SetActive(self, true);
    self->SetInfo(std::move(request));
}

void XwQueryWindow::ShowQueryWindow(const std::string& title, const std::string& content,
                                    const std::string& confirmBtnText, const std::string& cancelBtnText,
                                    Callback<> confirmCallback, Callback<> cancelCallback, bool isOneBtn) {
    ShowQueryWindow(title, content, confirmBtnText, cancelBtnText, "", confirmCallback, cancelCallback, {}, false,
                    isOneBtn);
}

void XwQueryWindow::ShowQueryWindow(const std::string& title, const std::string& content,
                                    const std::string& confirmBtnText, const std::string& cancelBtnText,
                                    const std::string& checkText, Callback<> confirmCallback, Callback<> cancelCallback,
                                    Callback<bool> checkCallback, bool isCheck, bool isOneBtn) {
    UserData question{title,           content,        confirmBtnText, cancelBtnText, checkText,
                      confirmCallback, cancelCallback, checkCallback,  isOneBtn,      isCheck};
    if (m_self && IsActive(m_self)) {  // keeps unread news, even if the previous question already covered them
        const UserData& now = m_self->m_userData;
        if (!now.m_isNews) question.m_below = now.m_below;
        else if (m_self->m_state != CLOSING) {
            question.m_below = std::make_shared<UserData>(now);
            question.m_below->m_below.reset();
        }
    }
    Create(m_self, "Windows/QueryWindow_UI_Root", std::move(question));
}

void XwQueryWindow::ShowNews(const std::string& content, const std::string& button, Callback<> pressed) {
    UserData news{.m_content = content,
                  .m_confirmBtnText = button,
                  .m_confirmCallback = std::move(pressed),
                  .m_isOneBtn = true,
                  .m_isNews = true};
    if (IsOpen()) {
        const UserData& now = m_self->m_userData;
        const bool isSame = now.m_isNews && now.m_content == content;  // the same news again
        constexpr int MAX_NEWS = 100;                                  // more wouldn't be read
        const bool takesPlace = isSame || now.m_depth == MAX_NEWS;
        news.m_below = takesPlace ? now.m_below : std::make_shared<UserData>(now);
        news.m_depth = now.m_depth + !takesPlace;
    }
    Create(m_self, "Windows/QueryWindow_UI_Root", std::move(news));
}

void XwQueryWindow::SetInfo(UserData request) {
    m_userData = {};  // so that resetting the check box calls no listener
    m_Toggle->SetValue(false);
    m_userData = std::move(request);
    const UserData& r = m_userData;
    const std::string confirm = r.m_confirmBtnText.empty() ? Text("CONFIRM") : r.m_confirmBtnText;
    m_content->SetText(r.m_content);
    m_checkBoxLabel->SetText(r.m_checkText);
    SetActive(m_oneBtnGo, r.m_isOneBtn);
    SetActive(m_twoBtnLeftGo, !r.m_isOneBtn);
    SetActive(m_twoBtnRightGo, !r.m_isOneBtn);
    SetButtonText(m_oneBtnGo, confirm);
    SetButtonText(m_twoBtnRightGo, confirm);
    SetKeys(m_twoBtnRightGo, m_twoBtnLeftGo, r);
    SetButtonText(m_twoBtnLeftGo, r.m_cancelBtnText.empty() ? Text("CANCEL") : r.m_cancelBtnText);
    SetActive(m_CheckBoxGo, r.m_isCheck);
    m_state = GROWING;
    SetScale(START_SCALE);
}

void XwQueryWindow::SetScale(float scale) {
    m_scale = scale;
    m_camera->SetLocalScale({scale, scale, 1});
}

void XwQueryWindow::Update() {
    if (!m_userData.m_isOneBtn && m_userData.m_confirmCallback.IsGone()) Answer({});
    const float passed = Time::UnscaledDelta();
    switch (m_state) {
        case GROWING:
            SetScale(std::min(TOP_SCALE, m_scale + GROW_SPEED * passed));
            if (m_scale >= TOP_SCALE) m_state = SETTLING;
            break;
        case SETTLING:
            SetScale(std::max(1.0f, m_scale - SETTLE_SPEED * passed));
            if (m_scale <= 1) m_state = OPEN;
            break;
        case CLOSING:
            SetScale(std::max(0.0f, m_scale - CLOSE_SPEED * passed));
            if (m_scale <= 0) GetObject().SetActive(false);
            break;
        default: break;
    }
}

// The callback may ask another question. Then the window shows that instead of closing.
void XwQueryWindow::Answer(const Callback<>& callback) {
    if (m_state != OPEN) return;
    m_state = CLOSING;
    const Callback<> answer = callback;
    const auto covered = m_userData.m_below;
    answer();
    if (covered && m_state == CLOSING && m_userData.m_below) SetInfo(*covered);
}

void XwQueryWindow::OnConfirm() { Answer(m_userData.m_confirmCallback); }
void XwQueryWindow::OnCancel() { Answer(m_userData.m_cancelCallback); }
void XwQueryWindow::OnValueChange() { m_userData.m_checkCallback(m_Toggle->GetValue()); }

void XwQueryWindow::NeedsTouch() {
    if (!m_self) return;
    m_self->m_userData.m_needsTouch = true;
    SetKeys(m_self->m_twoBtnRightGo, m_self->m_twoBtnLeftGo, m_self->m_userData);
}

void XwQueryWindow::HideWindowProc() {
    // Also releases failed requests that the retry button would send again. The next request then asks for their
    // replies.
    if (m_self) m_self->m_userData = {};
    SetActive(m_self, false);
}
void XwQueryWindow::Withdraw(const Callback<>& confirmCallback) {
    if (!m_self) return;
    auto& covered = m_self->m_userData.m_below;
    if (m_self->m_userData.m_confirmCallback == confirmCallback)
        covered ? m_self->SetInfo(UserData(*covered)) : HideWindowProc();
    else if (covered && covered->m_confirmCallback == confirmCallback) covered.reset();
}
bool XwQueryWindow::IsOpen() { return m_self && IsActive(m_self) && m_self->m_state != CLOSING; }
bool XwQueryWindow::IsAsking(const Callback<>& confirmCallback) {
    if (!IsOpen()) return false;
    const UserData& now = m_self->m_userData;
    return now.m_confirmCallback == confirmCallback ||
           (now.m_below && now.m_below->m_confirmCallback == confirmCallback);
}
void XwQueryWindow::ResetContentPos() {
    if (m_self) m_self->m_scroll->ResetPosition();
}

void XwBigQueryWindow::Created() {
    XwQueryWindow::Created();
    m_self = this;
}
void XwBigQueryWindow::ShowQueryWindow(const std::string& title, const std::string& content,
                                       const std::string& confirmBtnText, const std::string& cancelBtnText,
                                       Callback<> confirmCallback, Callback<> cancelCallback, bool isOneBtn) {
    Create(m_self, "Windows/BigQueryWindow_UI_Root",
           {title, content, confirmBtnText, cancelBtnText, "", confirmCallback, cancelCallback, {}, isOneBtn, false});
}
void XwBigQueryWindow::HideWindowProc() { SetActive(m_self, false); }
void XwBigQueryWindow::SetContentCenterAlign() {
    if (m_self) static_cast<XwBigQueryWindow&>(*m_self).m_content->SetAlign(KitLabel::AlignCenter);
}
void XwBigQueryWindow::SetContentLeftAlign() {
    if (m_self) static_cast<XwBigQueryWindow&>(*m_self).m_content->SetAlign(KitLabel::AlignLeft);
}
