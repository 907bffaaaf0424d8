#include "XwBuyPropWindow.h"

#include "SharedTables.h"
#include "Texts.h"
#include "XwAmountWindow.h"
#include "property_characteristics.h"

constexpr int MOST = 99, DIAMONDS = 100000002;

void XwBuyPropWindow::CreateWin(int itemId, const Callback<int>& buy) {
    const auto& hunt = SharedTables::Property->m_XwSldhData;
    XwAmountWindow::Create({.title = Text("BUY_ITEM"),
                            .itemId = itemId,
                            .most = MOST,
                            .price = hunt ? hunt->m_ticketCost : 0,
                            .priceItem = DIAMONDS},
                           buy);
}
