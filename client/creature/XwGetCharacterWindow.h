// Introduces a creature that has joined the player, and asks whether to keep it.
//
//     XwGetCharacterWindow::Create(card, "", Callback(this, &XwFirstRechargeData::DelayShowCard));
//
// XwCharacterGetPetEffWindow plays in front of it first. Several may be open at once, the last one on top.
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
    // `name` isn't used. `cancelGet` is called once the server has released the creature. With `isSendToEmail`, it can
    // only be kept. If a fight closes the window, the creature is kept, too, but neither callback is called.
    static void Create(const Card& card, const std::string& name, Callback<> confirmGet, Callback<> cancelGet,
                       bool isSendToEmail = false);
    // For creatures that weren't caught. If one arrives during a fight, it is introduced after it.
    static void Create(const Card& card, const std::string& name, Callback<> closed);  // whether it's kept or not
    // The same, but the creature can only be kept.
    static void CreateAndHideFreeBtn(const Card& card, const std::string& name, Callback<> confirmGet);

protected:
    void Created() override;

private:
    static void Open(const Card& card, Callback<> confirmGet, Callback<> cancelGet, bool stays);
    static void OpenAfterFight(const Card& card, Callback<> confirmGet, Callback<> cancelGet, bool stays);
    void Show(const Card& come, bool stays);
    void CloseListen();
    void ConfirmLitsen();
    void CancelLitsen();
    void FreeReq();
    void OnFreed();

    Card m_cardInfo;
    Callback<> m_confirmCallback, m_cancelCallback;
    bool m_isFreeing = false;  // this window has requested the release

    Ref<Object> m_closeBtn, m_cancelGetBtn, m_confirmGetBtn;
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitGrid> m_attrGrid, m_skillNode;
    Ref<KitLabel> m_tujianLabel, m_xinggeLabel, m_texingLabel, m_zhongzhuzhi, m_shanguang;
    XW_TEMPLATE(XwGetCharacterWindow, Component, m_closeBtn, m_cancelGetBtn, m_confirmGetBtn, m_model, m_attrGrid,
                m_skillNode, m_tujianLabel, m_xinggeLabel, m_texingLabel, m_zhongzhuzhi, m_shanguang, CloseListen,
                ConfirmLitsen, CancelLitsen)
};
