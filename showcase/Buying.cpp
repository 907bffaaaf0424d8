#include "Buying.h"

#include "Till.h"
#include "XwQueryWindow.h"

void Buy(Driver& game, int goodsId) {
    Till& till = game.server.Get<Till>();
    const int64_t order = game.server.NewId();
    till.orders[order] = {game.server.player.info.id, goodsId};
    till.paid.insert(order);
    game.Poll();
    XwQueryWindow::HideWindowProc();  // the thanks
}
