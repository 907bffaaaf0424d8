// A place in a team row: the portrait alone, with an amount when somebody sets one. Creatures are dropped on it.
#pragma once
#include "XwUICharacterBaseSlot.h"

class XwUITeamBaseSlot : public XwUICharacterBaseSlot {
public:
    void SetAmountLabelText(const std::string& text);

private:
    Ref<KitLabel> m_amountLabel;
    XW_TEMPLATE(XwUITeamBaseSlot, XwUICharacterBaseSlot, m_amountLabel)
};
