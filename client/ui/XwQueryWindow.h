// A question with one or two buttons. A new question replaces the current one. Callbacks report the player's choice.
// The player stops walking, since something else could begin below the question. A question closes by itself if the
// component that asked it is destroyed.
// The animation uses real time, so the window also opens while game time stands still.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitScroll;
class KitToggle;

class XwQueryWindow : public Component {
public:
    struct UserData {
        std::string m_title, m_content, m_confirmBtnText, m_cancelBtnText, m_checkText;  // the title is not shown
        Callback<> m_confirmCallback, m_cancelCallback;
        Callback<bool> m_checkCallback;
        bool m_isOneBtn = false, m_isCheck = false, m_needsTouch = false, m_isNews = false;
        std::shared_ptr<UserData> m_below;  // shown again after this: a question, or unread news
        int m_depth = 0;                    // number of questions and news below it
    };
    // Empty button texts become "CONFIRM" and "CANCEL".
    static void ShowQueryWindow(const std::string& title, const std::string& content, const std::string& confirmBtnText,
                                const std::string& cancelBtnText, Callback<> confirmCallback, Callback<> cancelCallback,
                                bool isOneBtn = false);
    // With a check box. Note the order of the last two parameters.
    static void ShowQueryWindow(const std::string& title, const std::string& content, const std::string& confirmBtnText,
                                const std::string& cancelBtnText, const std::string& checkText,
                                Callback<> confirmCallback, Callback<> cancelCallback, Callback<bool> checkCallback,
                                bool isCheck, bool isOneBtn);
    // Shows news above the current question, which is asked again once the player has read them.
    static void ShowNews(const std::string& content, const std::string& button, Callback<> pressed);
    static void HideWindowProc();                             // closes it immediately, without a callback
    static void Withdraw(const Callback<>& confirmCallback);  // the same, but only for this question
    static bool IsAsking(const Callback<>& confirmCallback);  // also if news cover the question
    static bool IsOpen();                                     // whether it shows anything, even news
    // Enter doesn't confirm the current question, and Escape doesn't decline it if that has an effect.
    static void NeedsTouch();

    void OnConfirm();
    void OnCancel();
    void OnValueChange();

    // Unused: never called, but part of the game's design.
    static void ResetContentPos();

protected:
    void Created() override;
    void Destroyed() override;
    void Enabled() override;
    void Update() override;
    // The normal and the large window share this code. There is one instance of each.
    static void Create(Ref<XwQueryWindow>& self, const char* path, UserData request);
    static inline Ref<XwQueryWindow> m_self;
    Ref<KitLabel> m_content;

private:
    enum State { CLOSED, GROWING, SETTLING, OPEN, CLOSING };
    void SetInfo(UserData request);
    void Answer(const Callback<>& callback);
    void SetScale(float scale);

    Ref<KitLabel> m_checkBoxLabel;
    Ref<Object> m_oneBtnGo, m_twoBtnLeftGo, m_twoBtnRightGo, m_CheckBoxGo, m_camera;
    Ref<KitToggle> m_Toggle;
    Ref<KitScroll> m_scroll;
    State m_state = CLOSED;
    float m_scale = 1;
    UserData m_userData;

    XW_TEMPLATE(XwQueryWindow, Component, m_content, m_checkBoxLabel, m_oneBtnGo, m_twoBtnLeftGo, m_twoBtnRightGo,
                m_CheckBoxGo, m_camera, m_Toggle, m_scroll, OnConfirm, OnCancel, OnValueChange)
};
