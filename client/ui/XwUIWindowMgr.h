// The window stack: full-screen feature windows one above the other, of which only the top one is visible. Dialogs,
// tips and popups stand beside it.
#pragma once
#include <vector>

#include "KitCamera.h"
#include "XwUIWindow.h"

class XwUIWindowMgr : public Component {
public:
    // Puts an object made from a window's template on top; a window of the same id is closed first. False when there is
    // nothing to show: the caller then destroys what it has made.
    static bool CreateWindow(XwWindowID wndID, const Ref<Object>& window);
    static void CloseWindow(XwWindowID wndID);
    static void DestroyWindowOnly(XwWindowID wndID);  // without showing what lies below and without events
    static Ref<XwUIWindowMgr> SharedInstance() { return m_self; }

    bool IsEmpty() const { return m_wndStack.empty(); }
    bool IsExist(XwWindowID wndID) const;
    void CloseAll();
    void SetVisable(bool visable);
    void HideTopWindow(bool hide);
    static bool IsHideCurrencyBar(XwWindowID wndID);  // under this top window
    static bool IsHideSceneCamera(XwWindowID wndID);
    void SetUICameraSize(int size);  // 4 is the usual one; larger ones show models smaller
    void ResetUICameraSize() { SetUICameraSize(4); }

    Ref<Object> m_wndRoot;  // for free-standing objects of features
    Ref<KitCamera> m_camera;
    static inline Ref<XwUIWindowMgr> m_self;
    static inline XwWindowID m_staCurrWindowId =
        XwWindowID::E_WINDOW_ID_START;  // the top one; E_WINDOW_ID_MAX for none

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;
    void FocusChanged(bool focused) override;

private:
    using Stack = std::vector<Ref<XwUIWindow>>;
    Stack::iterator Find(XwWindowID wndID);
    void Close(XwWindowID wndID);
    void Announce();  // whether currency bar and scene camera are wanted now
    void DelayToSendTutorialMsg();

    Stack m_wndStack;  // the last is on top
    XW_TEMPLATE(XwUIWindowMgr, Component, m_wndRoot, m_camera)
};
