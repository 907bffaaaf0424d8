// Shows a reward with its condition, its items, and a button that collects it.
//
//     m_steps->Fill<XwGift>("Shop/GiftRow", steps, [&](XwGift& row, const Step& step, int i) {
//         row.Show({.title = step.name, .items = step.items, .state = enBtnState::CanGet,
//                   .onClick = Callback<>(this, [this, i] { Claim(i); })});
//     });
//
// The template "Shop/GiftRow" is horizontal, "Shop/GiftCard" is vertical. A window can also have its own.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "enBtnState.h"
#include "items.h"

class KitGrid;
class KitLabel;
class KitSprite;

struct Gift {
    std::string title, note;  // `note` is the player's progress
    rec::List<ItemMsg> items;
    enBtnState state = enBtnState::DontGet;
    std::string button;   // text of the button; by default, it depends on the state
    bool isLink = false;  // can't be collected yet, but the button leads to where the player can earn it
    Callback<> onClick;   // only called if CanGet or `isLink`; otherwise, a click shows the reason
};

class XwGift : public Component {
public:
    void Show(const Gift& gift);
    static SpeciesId FindCreature(const rec::List<ItemMsg>& items);  // the first species among them; 0 if none

private:
    void OnClick();

    Gift m_gift;
    float itemScale = 0.8f;
    Ref<KitLabel> m_title, m_note;
    Ref<KitGrid> m_items;
    Ref<KitSprite> m_button;
    XW_TEMPLATE(XwGift, Component, itemScale, m_title, m_note, m_items, m_button, OnClick)
};
