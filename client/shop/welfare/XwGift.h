// A step of an offer: what it takes, what it brings, and the button that claims it.
//
//     m_steps->Fill<XwGift>("Shop/GiftRow", steps, [&](XwGift& row, const Step& step, int i) {
//         row.Show({.title = step.name, .items = step.items, .state = enBtnState::CanGet,
//                   .onClick = Callback<>(this, [this, i] { Claim(i); })});
//     });
//
// "Shop/GiftRow" lies, "Shop/GiftCard" stands; a window may have one in a shape of its own.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "enBtnState.h"
#include "item_stacks_and_rewards.h"

class KitGrid;
class KitLabel;
class KitSprite;

struct Gift {
    std::string title, note;  // the note says how far the player is
    rec::List<ItemMsg> items;
    enBtnState state = enBtnState::DontGet;
    std::string button;    // otherwise as the state says
    bool leadsOn = false;  // not to be claimed, but the button leads there
    Callback<> onClick;    // only when there is something to do; otherwise the player reads why not
};

class XwGift : public Component {
public:
    void Show(const Gift& gift);
    static int FindCreature(const rec::List<ItemMsg>& items);  // the first species among them, or 0

private:
    void OnClick();

    Gift m_gift;
    float itemScale = 0.8f;
    Ref<KitLabel> m_title, m_note;
    Ref<KitGrid> m_items;
    Ref<KitSprite> m_button;
    XW_TEMPLATE(XwGift, Component, itemScale, m_title, m_note, m_items, m_button, OnClick)
};
