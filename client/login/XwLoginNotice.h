// What the login server has to say, with pictures; a second page tells how to reach somebody.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitTexture;
class KitToggle;

class XwLoginNotice : public Component {
public:
    static void Create(const LoginWSC& reply, Callback<> closeCB);  // runs when the player closes it
    static inline Ref<XwLoginNotice> m_self;                        // the open one

    void ClosebtnListen();

private:
    void Show(const LoginWSC& reply);

    Callback<> m_closeCallback;
    Ref<KitTexture> NoticeTexture;
    Ref<KitLabel> m_noticeLabel;
    Ref<KitGrid> TexGrid;
    Ref<Object> TexModel;
    XW_TEMPLATE(XwLoginNotice, Component, NoticeTexture, m_noticeLabel, TexGrid, TexModel, ClosebtnListen)
};
