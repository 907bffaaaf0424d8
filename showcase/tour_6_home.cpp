// Getting a house: the street, the bidding, and the fields in front of the house.
#include "Homes.h"
#include "Tour.h"
#include "Walks.h"
#include "XwMainPlayerController.h"

static void WalkTo(Driver& game, int row, int column) {
    Hero().MoveToTarget(row, column);
    UntilHeStands(game);
}

STATION("a street to live in") {
    game.TapAt("TopBtnsHideBtn"), game.Wait(0.5f);
    game.TapText("HUD_HOME");
    game.Wait(0.5f);
    game.SeeText("HOMELAND_GO");
}
STATION("whose house, and which is for sale") {
    game.TapText("HOMELAND_GO");
    game.Wait(4), game.Settle();
    game.SeeText("HOMELAND_HUD_RETURN");
}
STATION("a price is called") {
    WalkTo(game, 18, 32);
    game.TapAt("InteractionBtn"), game.Settle();
    game.TapAt("More");
    game.TapText("TENDER_BID");
    game.TapText("CONFIRM");
}
STATION("nobody called a higher one") {
    game.TapAt("CloseButton");
    for (House& house : AdvanceHouses(game.server))
        house.price = 700, house.biddingEnds = 1;  // more than the neighbours bid
    WalkTo(game, 17, 32);
    game.Wait(4), game.Settle();
}
STATION("the first field") {
    WalkTo(game, 18, 10);
    game.TapAt("InteractionBtn"), game.Settle();
}
STATION("back from home") {
    game.TapAt("CloseButton");
    game.TapText("HOMELAND_HUD_RETURN");
    game.Wait(4), game.Settle();
    game.SeeText("HUD_MALL");
}
