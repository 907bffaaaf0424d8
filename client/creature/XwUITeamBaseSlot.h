// A place in a row of a team: a portrait, with an amount if one was set. Creatures can be dropped on it.
#pragma once
#include "XwUICharacterBaseSlot.h"

class XwUITeamBaseSlot : public XwUICharacterBaseSlot {
public:
    void SetAmountLabelText(const std::string& text);

private:
    Ref<KitLabel> m_amountLabel;
    XW_TEMPLATE(XwUITeamBaseSlot, XwUICharacterBaseSlot, m_amountLabel)
};
