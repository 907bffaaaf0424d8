// The research window, opened from the main screen.
#include "Tour.h"
#include "Walks.h"

STATION("the research window") {
    Push(game, {-1, 0}, 0.1f);  // ends the walk to the last task
    Unfold(game);
    game.TapText("HUD_RESEARCH");
    game.Wait(0.3f);
    game.ExpectTextShown("RESEARCH_PAGE_RELEASE");
}
STATION("back on the map") {
    game.TapAt("CloseButton");
    game.Wait(0.3f);
}
