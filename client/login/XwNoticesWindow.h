// The pictures of XwNoticeWindowData, one after the other; then comes what else wants to be seen.
#pragma once
#include "Component.h"
#include "sign_in_online_gifts_notices.h"

class KitCamera;
class KitTexture;

class XwNoticesWindow : public Component {
public:
    static void Create();
    static void CloseNitoceWindow();  // and nothing else opens
    static void CloseNotice();        // the next offer opens

    void CloseItem();

protected:
    void Created() override;
    void Destroyed() override;

private:
    void ShowNoticeItem();
    void HideForBattle();
    void ShowAfterBattle();

    static inline Ref<XwNoticesWindow> m_self;
    rec::List<Advertisement> m_noticeList;  // still to come
    Ref<Object> m_noticeItem;
    Ref<KitTexture> m_noticeTexture;
    Ref<class KitLabel> m_caption;  // the text of the picture's name, if there is one
    Ref<KitCamera> m_camera;
    XW_TEMPLATE(XwNoticesWindow, Component, m_noticeItem, m_noticeTexture, m_caption, m_camera, CloseItem)
};
