#include "XwUITeamBaseSlot.h"

#include "KitWidgets.h"

XW_COMPONENT(XwUITeamBaseSlot)

void XwUITeamBaseSlot::SetAmountLabelText(const std::string& text) { m_amountLabel->SetText(text); }
