#include "Show.h"

#include "XwUIWindowMgr.h"

Ref<Object> Show::Window(const std::string& path) {
    const Ref<Object> window = Make(path);
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_TEST_A, window);
    return window;
}
