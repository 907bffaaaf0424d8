// The window to release creatures in exchange for items that raise the closeness of others.
#pragma once
#include <set>

#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class KitToggle;
class XwEndlessScrollView;

class PetIntimacyZH : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void SetPetData(int line = 0);  // scrolls to `line`; -1 keeps the scroll position
    Ref<Object> MakeSlot(Object& row, int index);
    void ShowAmount();
    void OnClickRarity(int rarity);
    void OnClickAllSelecButton();
    void OnClickDHBtn();
    void GoUpPet();
    void OnConverted();
    void CloseWindow();

    int m_rarity = 1, m_itemsEach = 1;
    std::vector<CardPtr> m_cardList;
    std::set<CreatureId> m_chosen;
    Ref<XwEndlessScrollView> m_endlessView;
    Refs<KitToggle> m_tabs;  // one for each rarity
    Ref<Object> m_listRoot, m_noPetTip;
    Ref<KitLabel> m_RateTips, m_NumTips;
    XW_TEMPLATE(PetIntimacyZH, Component, m_tabs, m_listRoot, m_noPetTip, m_RateTips, m_NumTips, OnClickRarity,
                OnClickAllSelecButton, OnClickDHBtn, CloseWindow)
};
