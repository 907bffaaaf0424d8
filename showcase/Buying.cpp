#include "Buying.h"

#include "Payments.h"
#include "XwQueryWindow.h"

void OpenPayments(Driver& game) { RunPaymentCommand(game.server, "payments on"); }

void Buy(Driver& game, int goodsId) {
    const int64_t order = game.server.NewId();
    game.server.Get<Payments>().orders[order] = {game.server.player.info.id, goodsId};
    RunPaymentCommand(game.server, "paid " + std::to_string(order));
    game.Poll();
    XwQueryWindow::HideWindowProc();  // closes the dialog that thanks the player
}
