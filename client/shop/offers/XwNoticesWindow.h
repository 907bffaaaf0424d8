// Shows the pictures of XwNoticeWindowData one after the other, then the next offer that opens by itself.
#pragma once
#include "Component.h"
#include "advertisements.h"

class KitCamera;
class KitTexture;

class XwNoticesWindow : public Component {
public:
    static void Create();
    static void CloseNitoceWindow();  // without opening the next offer
    static void CloseNotice();        // opens the next offer

    void CloseItem();

protected:
    void Created() override;
    void Destroyed() override;

private:
    void ShowNoticeItem();
    void HideForBattle();
    void ShowAfterBattle();

    static inline Ref<XwNoticesWindow> m_self;
    rec::List<Advertisement> m_noticeList;  // not shown yet
    Ref<Object> m_noticeItem;
    Ref<KitTexture> m_noticeTexture;
    Ref<class KitLabel> m_caption;  // text with the picture's name as its key, if there is one
    Ref<KitCamera> m_camera;
    XW_TEMPLATE(XwNoticesWindow, Component, m_noticeItem, m_noticeTexture, m_caption, m_camera, CloseItem)
};
