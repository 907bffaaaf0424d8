#include "NetView.h"

#include "Texts.h"
#include "XwLockScreenWindow.h"
#include "XwPopupWindow.h"
#include "XwQueryWindow.h"
#include "XwWaitingWindow.h"

static void Tell(const std::string& text, const std::string& button, Callback<> pressed) {
    XwLockScreenWindow::Hide();  // what it waits for doesn't come
    XwQueryWindow::ShowNews(text, button, std::move(pressed));
}

// One by one: a feature fills in the rest.
[[maybe_unused]] static const bool s_shown = [] {
    NetView::shown.popup = &XwPopupWindow::ShowPopupWindow;
    NetView::shown.tell = &Tell;
    NetView::shown.wait = &XwWaitingWindow::ShowWaitingWindow;
    NetView::shown.endWait = &XwWaitingWindow::HideWaitingWindow;
    return true;
}();
