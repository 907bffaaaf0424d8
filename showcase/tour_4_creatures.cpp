// The player's creatures, opened from the main screen.
#include "Tour.h"

STATION("what a creature could wear") {
    game.TapText("HUD_CREATURE");
    game.Wait(0.5f);
    game.TapAt("Piece0");
    game.SeeText("EQUIP_GET");
}
STATION("what it is made of, and where that comes from") {
    game.TapText("EQUIP_GET");
    game.Wait(0.3f);
    game.SeeText("ITEM_SOURCES");
    game.TapAt("GainAndComposeWindow(Clone)/*/*/Cover");
    game.TapAt("UIEquipmentPanel(Clone)/*/*/Cover");
    game.TapAt("CloseButton");
    game.Wait(0.3f);
}
