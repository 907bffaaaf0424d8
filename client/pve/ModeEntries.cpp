// Modes that begin where the player steps into them: a question, and he is there.
#include "HttpMgr.h"
#include "SafariWin.h"
#include "SharedTables.h"
#include "Texts.h"
#include "XwBuyPropWindow.h"
#include "XwChampionLoadMgr.h"
#include "XwCommon.h"
#include "XwItemDataMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwSceneDataMgr.h"
#include "item_shops.h"
#include "property_characteristics.h"
#include "property_peak_safari_exchange.h"

static constexpr int CATCHING_ZONE = 110600096;

void SafariWin::Create() {
    const auto& hunt = SharedTables::Property->m_XwSldhData;
    const int ticket = hunt ? hunt->m_huntItem : 0, needed = hunt ? hunt->m_huntItemNum : 0;
    if (XwItemDataMgr::GetBackpackItemAmount(ticket) < needed)
        return XwBuyPropWindow::CreateWin(ticket, Callback<int>([ticket](int count) {
                                              HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_SAFARI_BUY_TICKET_251201,
                                                                             BuyItemCS{.id = ticket, .num = count});
                                          }));
    XwCommon::Ask(Text("SAFARI_GO", needed), Callback<>([] { XwSceneDataMgr::TransmitToArea(CATCHING_ZONE); }));
}
void XwPhantomTowerWindow::Create() { XwCommon::Ask(Text("STAIRS_GO"), Callback<>(&XwChampionLoadMgr::EnterScene)); }
