// What the login server has to say, with pictures; a second page tells how to reach somebody.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;

class XwLoginNotice : public Component {
public:
    static void Create(const LoginWSC& reply, Callback<> closeCB);  // runs when the player closes it
    void ClosebtnListen();

private:
    Callback<> m_closeCallback;
    Ref<KitLabel> m_noticeLabel;
    Ref<KitGrid> TexGrid;  // the pictures
    Ref<Object> TexModel;  // the pattern of one
    XW_TEMPLATE(XwLoginNotice, Component, m_noticeLabel, TexGrid, TexModel, ClosebtnListen)
};
