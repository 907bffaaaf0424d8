// A slot with a check mark, for rewards that the player can choose. A click toggles the mark and broadcasts
// CST_BACKPACK_REWARD_ITEM_ON_CHECK; the window limits how many can be checked. To only show rewards, use
// XwCommon::ShowRewards.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIItemRewardSlot : public XwUIItemBaseSlot {
public:
    static Ref<XwUIItemRewardSlot> Create(const ItemMsg& item, int index, const Ref<Object>& parent);
    using XwUIItemBaseSlot::Create;

    bool IsOnCheck() const;
    void ResetCheckBox(bool isChecked = false);  // without a broadcast

protected:
    void ClickHandler() override;

private:
    Ref<Object> m_checkBoxGo;
    XW_TEMPLATE(XwUIItemRewardSlot, XwUIItemBaseSlot, m_checkBoxGo)
};
