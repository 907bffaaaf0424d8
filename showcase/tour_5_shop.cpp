// The mall and the welfare, opened from the main screen.
#include "Tour.h"

STATION("the mall has dewdrops") {
    game.TapText("HUD_MALL");
    game.Wait(0.3f);
    game.SeeText("SHOP_TAB_DEW");
}
STATION("and gold for them") {
    game.TapText("SHOP_TAB_GOLD");
    game.Wait(0.3f);
}
STATION("who comes every day finds something") {
    game.TapAt("CloseButton");
    game.Wait(0.3f);
    game.TapAt("TopBtnsHideBtn"), game.Wait(0.5f);
    game.TapText("HUD_WELFARE");
    game.Wait(0.3f);
    if (!game.Visible("SignIn")) Driver::fail("the calendar doesn't show");
}
STATION("back from the shops") {
    game.TapAt("CloseButton");
    game.Wait(0.3f);
    game.TapAt("Beside");
    game.SeeText("HUD_MALL");
}
