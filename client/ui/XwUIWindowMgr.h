// The window stack: full-screen feature windows one above the other, of which only the top one is visible. Dialogs,
// tips and popups stand beside it. The interface's own root, /UIWindowRoot, carries it from the start to the end.
//
//     XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_TASK, Make("Windows/TaskWindow"));
#pragma once
#include <vector>

#include "XwUIWindow.h"

class KitCamera;

class XwUIWindowMgr : public Component {
public:
    static void Create();  // makes the root, once

    // Puts a window on top; one of the same id is closed first. False when there is nothing to show.
    static bool CreateWindow(XwWindowID wndID, const Ref<Object>& window);
    static void CloseWindow(XwWindowID wndID);
    static void DestroyWindowOnly(XwWindowID wndID);  // without showing what lies below and without events
    static Ref<XwUIWindowMgr> SharedInstance() { return m_self; }

    bool IsEmpty() const { return m_wndStack.empty(); }
    bool IsExist(XwWindowID wndID) const;
    void CloseAll();
    void SetVisable(bool visable);  // all of the interface below the root
    void HideTopWindow(bool hide);
    void OnClickCloseButton(Object& button);  // of windows without such a handler of their own
    // Under this top window:
    static bool IsHideCurrencyBar(XwWindowID wndID);
    static bool IsHideSceneCamera(XwWindowID wndID);
    static inline bool (*isBarKept)() = [] {
        return false;
    };  // the place where the player is wants it above all windows

    Ref<Object> m_wndRoot;  // for what features place beside the windows
    static inline Ref<XwUIWindowMgr> m_self;
    static inline XwWindowID m_staCurrWindowId =
        XwWindowID::E_WINDOW_ID_START;  // the top one; E_WINDOW_ID_MAX for none

protected:
    void Created() override;
    void Started() override;
    void LateUpdate() override;

private:
    using Stack = std::vector<Ref<XwUIWindow>>;
    Stack::iterator Find(XwWindowID wndID);
    void Close(XwWindowID wndID);
    void Announce();  // whether currency bar and scene camera are wanted now
    void DelayToSendTutorialMsg();

    Ref<KitCamera> m_camera;
    Stack m_wndStack;  // the last is on top
    XW_TEMPLATE(XwUIWindowMgr, Component, m_wndRoot, m_camera, OnClickCloseButton)
};
