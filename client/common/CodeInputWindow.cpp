#include "CodeInputWindow.h"

#include "Texts.h"
#include "XwInputWindow.h"

void CodeInputWindow::CreateCodeInputWindow(Callback<int, const std::string&> onCode, int ringId) {
    constexpr int LENGTH = 6;
    static Ref<XwInputWindow> s_window;
    s_window =
        XwInputWindow::Create({.title = Text("RING_CODE"), .limit = LENGTH}, [onCode, ringId](const std::string& code) {
            s_window->CloseWindow();
            onCode(ringId, code);
        });
}
