// A popup in which the player selects one of several creatures.
//
//     UIPetSelectPopup::Create(cards, {this, &XwMind::OnChosen});      // void OnChosen(const CardPtr& card)
#pragma once
#include <vector>

#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"

class UIVNBGFrame;

class UIPetSelectPopup : public Component {
public:
    static void Create(const std::vector<CardPtr>& cards, Callback<const CardPtr&> chosen);

private:
    void OnClickConfirm();
    void CloseWindow();

    Callback<const CardPtr&> m_OnClickConfirm;
    Ref<UIVNBGFrame> m_list;
    XW_TEMPLATE(UIPetSelectPopup, Component, m_list, OnClickConfirm, CloseWindow)
};
