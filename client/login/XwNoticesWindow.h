// The pictures of XwNoticeWindowData, one after the other; then comes what else wants to be seen.
#pragma once
#include "Component.h"
#include "rec.h"

class KitCamera;
class KitTexture;

class XwNoticesWindow : public Component {
public:
    static void Create();  // without notices the next one in the queue of activities opens
    static void CloseNitoceWindow();
    static inline Ref<XwNoticesWindow> m_self;  // the open one

    void CloseItem();
    void BuyItem();

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

private:
    void ShowNoticeItem();
    void CloseNotice();
    void HideForBattle();
    void ShowAfterBattle();

    rec::List<Advertisement> m_noticeList;
    Ref<Object> m_noticeItem;
    Ref<KitTexture> m_noticeTexture;
    Ref<KitCamera> m_camera;
    XW_TEMPLATE(XwNoticesWindow, Component, m_noticeItem, m_noticeTexture, m_camera, CloseItem, BuyItem)
};
