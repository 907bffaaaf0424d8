// The mall and the welfare, opened from the main screen.
#include "Texts.h"
#include "Tour.h"

STATION("the mall: gold") {
    game.TapText("HUD_MALL");
    game.Wait(0.3f);
    game.ExpectShown(Text("SHOP_GOLD", 1000));
}
STATION("the mall: dew, which can only be earned") {
    game.TapText("SHOP_TAB_DEW");
    game.Wait(0.3f);
    game.ExpectTextShown("SHOP_NO_DEW");
}
STATION("the welfare window: the daily sign-in") {
    game.TapAt("CloseButton");
    game.Wait(0.3f);
    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.5f);
    game.TapText("HUD_WELFARE");
    game.Wait(0.3f);
    if (!game.Visible("SignIn")) Driver::fail("the daily sign-in isn't visible");
}
STATION("back on the map") {
    game.TapAt("CloseButton");
    game.Wait(0.3f);
    game.TapAt("Beside");
    game.ExpectTextShown("HUD_MALL");
}
