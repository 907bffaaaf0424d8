// A row of the incense window: a creature that lives in the grass around, when it appears, and a button to go there.
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "encounter_tables.h"

class KitLabel;
class XwUICharacterBaseSlot;

class XwInsMeetItem : public Component {
public:
    void Init(const XwLocalAppearPet& appear);
    void ShowTips();  // marks the conditions that are met now

private:
    void OnClick();

    RowPtr<XwLocalAppearPet> m_appear;
    Ref<XwUICharacterBaseSlot> IconItem;
    Ref<KitLabel> LbName, m_Tip0, m_Tip1;
    Ref<Object> m_elements, m_TipsState0, m_TipsState1;  // the last two mark the time and the weather
    XW_TEMPLATE(XwInsMeetItem, Component, IconItem, LbName, m_Tip0, m_Tip1, m_elements, m_TipsState0, m_TipsState1,
                OnClick)
};
