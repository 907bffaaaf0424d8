// A reward that the player may choose: a click puts a check mark on it and tells CST_BACKPACK_REWARD_ITEM_ON_CHECK.
// How many may have one is up to the window. Rewards just to look at are plain slots: XwCommon::ShowRewards.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIItemRewardSlot : public XwUIItemBaseSlot {
public:
    static Ref<XwUIItemRewardSlot> Create(const ItemMsg& item, int index, const Ref<Object>& parent);
    using XwUIItemBaseSlot::Create;

    bool IsOnCheck() const;
    void ResetCheckBox(bool isChecked = false);  // tells nobody

protected:
    void ClickHandler() override;

private:
    Ref<Object> m_checkBoxGo;
    XW_TEMPLATE(XwUIItemRewardSlot, XwUIItemBaseSlot, m_checkBoxGo)
};
