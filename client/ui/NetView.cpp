#include "NetView.h"

#include "Texts.h"
#include "XwLockScreenWindow.h"
#include "XwPopupWindow.h"
#include "XwQueryWindow.h"
#include "XwWaitingWindow.h"

static void ShowMessage(const std::string& text, const std::string& button, Callback<> pressed) {
    XwLockScreenWindow::Hide();  // the reply that it waits for won't come
    XwQueryWindow::ShowNews(text, button, std::move(pressed));
}

// Sets the members one by one, since a feature sets `lack`.
[[maybe_unused]] static const bool s_shown = [] {
    NetView::current.popup = &XwPopupWindow::ShowPopupWindow;
    NetView::current.showMessage = &ShowMessage;
    NetView::current.wait = &XwWaitingWindow::ShowWaitingWindow;
    NetView::current.endWait = &XwWaitingWindow::HideWaitingWindow;
    return true;
}();
