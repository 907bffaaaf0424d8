// A reward, with a check mark where the player may choose (CST_BACKPACK_REWARD_ITEM_ON_CHECK).
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIItemRewardSlot : public XwUIItemBaseSlot {
public:
    using XwUIItemBaseSlot::Create;
    static Ref<XwUIItemRewardSlot> Create(int id, int amount, const Ref<Object>& parent, bool isCheckBox = false,
                                          int index = 0, bool hideAmountTxt = false, bool showName = false);
    void Show(int id, int amount, bool isCheckBox = false, int index = 0, bool hideAmountTxt = false,
              bool showName = false);

    void SetAmount(int num);
    void AddAmount(int num) { SetAmount(GetCurrNum() + num); }
    int GetCurrNum() const { return GetItemAmount(); }
    bool IsOnCheck() const { return m_isOnCheck; }
    void ResetCheckBox();  // tells nobody

protected:
    void ClickHandler() override;

private:
    bool m_isCheckBox = false, m_isOnCheck = false;
    Ref<Object> m_checkBoxGo;
    XW_TEMPLATE(XwUIItemRewardSlot, XwUIItemBaseSlot, m_isCheckBox, m_checkBoxGo)
};
