// Getting a house: the street, the bidding, and the fields in front of the house.
#include "Homes.h"
#include "Tour.h"
#include "Walks.h"
#include "XwMainPlayerController.h"

static void WalkTo(Driver& game, int row, int column) {
    Hero().MoveToTarget(row, column);
    WaitUntilIdle(game);
}

STATION("the districts of the home land, where players have houses") {
    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.5f);
    game.TapText("HUD_HOME");
    game.Wait(0.5f);
    game.ExpectTextShown("HOMELAND_GO");
}
STATION("a street with houses for sale") {
    game.TapText("HOMELAND_GO");
    game.Wait(4);
    game.Settle();
    WalkTo(game, 18, 32);  // to the door of a house
    game.ExpectTextShown("HUD_DO_6");
}
STATION("bidding for a house") {
    game.TapAt("InteractionBtn");
    game.Settle();
    game.TapAt("More");
    game.TapText("TENDER_BID");
    game.TapText("CONFIRM");
}
STATION("the player has won the auction") {
    game.TapAt("CloseButton");
    for (House& house : AdvanceHouses(game.server)) {
        house.price = 700;  // more than the neighbours bid
        house.biddingEnds = 1;
    }
    WalkTo(game, 17, 32);  // through the gate
    game.Wait(4);
    game.Settle();
    WalkTo(game, 13, 22);
}
STATION("the fields of the player's house") {
    WalkTo(game, 18, 10);
    game.TapAt("InteractionBtn");
    game.Settle();
}
STATION("back on the map") {
    game.TapAt("CloseButton");
    game.TapText("HOMELAND_HUD_RETURN");
    game.Wait(4);
    game.Settle();
    game.ExpectTextShown("HUD_MALL");
}
