#include "XwLoginNotice.h"

#include "KitWidgets.h"
#include "ResourceMgr.h"
#include "login_server.h"

XW_COMPONENT(XwLoginNotice)

void XwLoginNotice::Create(const LoginWSC& reply, Callback<> closeCB) {
    const Ref<Object> window = Make("Windows/LoginNoticeWindow_UI");
    if (!window) return closeCB();
    XwLoginNotice& self = *window->GetBelow<XwLoginNotice>(true);
    self.m_closeCallback = closeCB;
    self.m_noticeLabel->SetText(reply.notice);
    self.TexGrid->Fill<KitTexture>(Ref<Object>(self.TexModel), reply.noticeImgs,
                                   [](KitTexture& picture, const std::string& name) {
                                       ResourceMgr::CreateTextureFormFile(name + ".png", &picture);
                                   });
}

void XwLoginNotice::ClosebtnListen() {
    Destroy(GetObject());
    m_closeCallback();
}
