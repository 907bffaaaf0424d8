// The player's creatures, opened from the main screen.
#include "KitBox.h"
#include "Tour.h"
#include "Walks.h"

STATION("equipment that the creature could wear") {
    Unfold(game);
    game.TapText("HUD_CREATURE");
    game.Wait(0.5f);
    game.TapAt("Piece0");
    game.ExpectTextShown("EQUIP_GET");
}
STATION("its recipe, and the sources of its materials") {
    game.TapText("EQUIP_GET");
    game.Wait(0.3f);
    game.ExpectTextShown("ITEM_SOURCES");
}
STATION("back on the map") {
    // A tap beside a window closes it.
    for (const char* window : {"GainAndComposeWindow(Clone)", "UIEquipmentPanel(Clone)"})
        KitBox::On(game.Find(window + std::string("/*/*/Cover")).at(0)).Click();
    game.TapAt("CloseButton");
    game.Wait(0.3f);
}
