// The window stack: full-screen windows above each other, of which only the top one is visible. Dialogs, tips and
// popups aren't part of it. It is below /UIWindowRoot, the root of the interface, which always exists.
//
//     XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_TASK, Make("Windows/TaskWindow"));
#pragma once
#include <vector>

#include "XwUIWindow.h"

class KitCamera;

class XwUIWindowMgr : public Component {
public:
    static void Create();  // creates the root, if there is none

    // Puts a window on top. A window with the same id is closed first. Returns false if `window` is null.
    static bool CreateWindow(XwWindowID wndID, const Ref<Object>& window);
    static void CloseWindow(XwWindowID wndID);
    static Ref<XwUIWindowMgr> SharedInstance() { return m_self; }

    bool IsEmpty() const { return m_wndStack.empty(); }
    bool IsExist(XwWindowID wndID) const;
    void CloseAll();
    void SetVisable(bool visable);  // the whole interface below the root
    void HideTopWindow(bool hide);
    void OnClickCloseButton(Object& button);  // for windows without a handler of their own
    // Whether these are hidden while this window is on top.
    static bool IsHideCurrencyBar(XwWindowID wndID);
    static bool IsHideSceneCamera(XwWindowID wndID);

    Ref<Object> m_wndRoot;  // parent for objects that features show next to the windows
    static inline Ref<XwUIWindowMgr> m_self;
    // The top one; E_WINDOW_ID_MAX if none. No window outlives the session.
    static inline XwWindowID m_staCurrWindowId = XwWindowID::E_WINDOW_ID_START;

    // Unused: never called, but part of the game's design.
    static void DestroyWindowOnly(XwWindowID wndID);  // doesn't show the window below, and sends no events

protected:
    void Created() override;
    void Started() override;
    void LateUpdate() override;

private:
    using Stack = std::vector<Ref<XwUIWindow>>;
    Stack::iterator Find(XwWindowID wndID);
    void Close(XwWindowID wndID);
    void Announce();  // broadcasts whether currency bar and scene camera are needed now
    void DelayToSendTutorialMsg();

    Ref<KitCamera> m_camera;
    Stack m_wndStack;  // the last one is on top
    XW_TEMPLATE(XwUIWindowMgr, Component, m_wndRoot, m_camera, OnClickCloseButton)
};
