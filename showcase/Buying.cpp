#include "Buying.h"

#include "Till.h"
#include "XwQueryWindow.h"

void Buy(Driver& game, int goodsId) {
    const int64_t order = game.server.NewId();
    game.server.Get<Till>().orders[order] = {game.server.player.info.id, goodsId};
    HearTill(game.server, "paid " + std::to_string(order));
    game.Poll();
    XwQueryWindow::HideWindowProc();  // the thanks
}
