// The question with room for a long text.
#pragma once
#include "XwQueryWindow.h"

class XwBigQueryWindow : public XwQueryWindow {
public:
    static void ShowQueryWindow(const std::string& title, const std::string& content, const std::string& confirmBtnText,
                                const std::string& cancelBtnText, Callback<> confirmCallback, Callback<> cancelCallback,
                                bool isOneBtn = false);
    static void HideWindowProc();
    // Right after the call that shows a text; the next question starts as the last one ended.
    static void SetContentCenterAlign();
    static void SetContentLeftAlign();

protected:
    void Created() override;

private:
    static inline Ref<XwQueryWindow> m_self;
    XW_TEMPLATE(XwBigQueryWindow, XwQueryWindow)
};
