// A creature has come to the player: who it is, what it can do, and whether it stays.
//
//     XwGetCharacterWindow::Create(card, "", Callback(this, &XwCityMainUICtrl::DelayShowCard));
//
// The acquire effect plays over it first. Several may be open at once, the last one on top.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCharacterModelPanel;

class XwGetCharacterWindow : public Component {
public:
    // The name isn't shown, the species tells it. `cancelGet` comes once the server has let it go.
    static void Create(const Card& card, const std::string& name, Callback<> confirmGet, Callback<> cancelGet,
                       bool isSendToEmail = false);
    static void Create(const Card& card, const std::string& name, Callback<> closed) {  // kept or not
        Create(card, name, closed, closed);
    }
    static void CreateAndHideFreeBtn(const Card& card, const std::string& name, Callback<> confirmGet);  // it stays

protected:
    void Created() override;

private:
    static void Open(const Card& card, Callback<> confirmGet, Callback<> cancelGet, bool stays);
    void Show(const Card& come, bool stays);
    void CloseListen();
    void ConfirmLitsen();
    void CancelLitsen();
    void FreeReq();
    void OnFreed();

    Card m_cardInfo;
    Callback<> m_confirmCallback, m_cancelCallback;
    bool m_isFreeing = false;  // the reply is for this window

    Ref<Object> m_closeBtn, m_cancelGetBtn, m_confirmGetBtn;
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitGrid> m_attrGrid, m_skillNode;
    Ref<KitLabel> m_tujianLabel, m_xinggeLabel, m_texingLabel, m_zhongzhuzhi, m_shanguang;
    XW_TEMPLATE(XwGetCharacterWindow, Component, m_closeBtn, m_cancelGetBtn, m_confirmGetBtn, m_model, m_attrGrid,
                m_skillNode, m_tujianLabel, m_xinggeLabel, m_texingLabel, m_zhongzhuzhi, m_shanguang, CloseListen,
                ConfirmLitsen, CancelLitsen)
};
