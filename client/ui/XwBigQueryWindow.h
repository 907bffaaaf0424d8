// A question window for long texts.
#pragma once
#include "XwQueryWindow.h"

class XwBigQueryWindow : public XwQueryWindow {
public:
    static void ShowQueryWindow(const std::string& title, const std::string& content, const std::string& confirmBtnText,
                                const std::string& cancelBtnText, Callback<> confirmCallback, Callback<> cancelCallback,
                                bool isOneBtn = false);
    static void HideWindowProc();
    // To be called after ShowQueryWindow(). The alignment remains for later questions.
    static void SetContentCenterAlign();
    static void SetContentLeftAlign();

protected:
    void Created() override;

private:
    static inline Ref<XwQueryWindow> m_self;
    XW_TEMPLATE(XwBigQueryWindow, XwQueryWindow)
};
