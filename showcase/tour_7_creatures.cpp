// The player's creatures, opened from the main screen.
#include "KitBox.h"
#include "Tour.h"
#include "Walks.h"

STATION("what a creature could wear") {
    Unfold(game);
    game.TapText("HUD_CREATURE");
    game.Wait(0.5f);
    game.TapAt("Piece0");
    game.SeeText("EQUIP_GET");
}
STATION("what it is made of, and where that comes from") {
    game.TapText("EQUIP_GET");
    game.Wait(0.3f);
    game.SeeText("ITEM_SOURCES");
    // A tap beside a window closes it.
    for (const char* window : {"GainAndComposeWindow(Clone)", "UIEquipmentPanel(Clone)"})
        KitBox::On(game.Find(window + std::string("/*/*/Cover")).at(0)).Click();
    game.TapAt("CloseButton");
    game.Wait(0.3f);
}
