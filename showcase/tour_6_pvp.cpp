// The windows for fights between players.
#include "Tour.h"
#include "Walks.h"

STATION("ways to measure oneself") {
    Unfold(game);
    game.TapText("HUD_BATTLE");
    game.Wait(0.5f);
    game.SeeText("PVP_TITLE");
}
STATION("three who stand on the stage") {
    game.TapText("ARENA_TITLE");
    game.Wait(0.5f);
    game.SeeText("ARENA_CHALLENGE");
}
STATION("back from the fights") {
    game.TapAway("CloseButton");
    game.SeeText("HUD_BATTLE");
}
