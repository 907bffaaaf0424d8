// The login server's notice, with pictures. A second page says how to reach customer service.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;

class XwLoginNotice : public Component {
public:
    static void Create(const LoginWSC& reply, Callback<> closeCB);  // closeCB runs when the player closes it
    void ClosebtnListen();

private:
    Callback<> m_closeCallback;
    Ref<KitLabel> m_noticeLabel;
    Ref<KitGrid> TexGrid;  // the pictures
    Ref<Object> TexModel;  // template for one picture
    XW_TEMPLATE(XwLoginNotice, Component, m_noticeLabel, TexGrid, TexModel, ClosebtnListen)
};
