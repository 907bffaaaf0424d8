#include "XwBuyPropWindow.h"

#include "SharedTables.h"
#include "Texts.h"
#include "XwAmountWindow.h"
#include "named_currencies.h"
#include "property_root.h"

constexpr int MAX_TICKETS = 99;

void XwBuyPropWindow::CreateWin(int itemId, const Callback<int>& buy) {
    const auto& hunt = SharedTables::Property->m_XwSldhData;
    XwAmountWindow::Create({.title = Text("BUY_ITEM"),
                            .itemId = itemId,
                            .most = MAX_TICKETS,
                            .price = hunt ? hunt->m_ticketCost : 0,
                            .priceItem = Named::DEW},
                           buy);
}
