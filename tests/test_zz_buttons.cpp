#include "Creatures.h"
#include "Canvas.h"
#include "Game.h"
#include "KitWidgets.h"
#include "XwCityMainUICtrl.h"
#include "XwHudButton.h"
#include "named_creatures.h"
TEST("zz buttons") {
    for (int level : {1, 5, 10, 15, 20, 30}) {
        Game game(Driver::AT_THE_START);
        game.skipsSyncCheck = true;
        game.server.player.info.level = level;
        if (level > 1) game.server.player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 5)};
        game.LogIn();
        game.Wait(5);
        game.Settle();
        game.Poll(); game.Wait(2);
        std::string names; int count = 0;
        for (const auto& b : XwCityMainUICtrl::m_self->GetObject().GetAllBelow<XwHudButton>(true)) {
            const Object& o = b->GetObject();
            if (o.GetParent()->GetParent() && o.GetParent()->GetParent()->GetName() == "Fair" && o.IsSelfActive()) {
                ++count; names += " " + o.GetName();
                if (const auto l = o.GetBelow<KitLabel>(true)) names += ":" + l->GetText();
            }
        }
        std::printf("level %d: %d%s\n", level, count, names.c_str());
        if (const char* dir = std::getenv("SHOTS")) {
            Canvas::Get().SetResolution({1280, 720}, false);
            game.Wait(1);
            Canvas::Get().SavePicture(std::string(dir) + "/level" + std::to_string(level) + ".png");
            game.TapAt("TopBtnsHideBtn"); game.Wait(1);
            Canvas::Get().SavePicture(std::string(dir) + "/level" + std::to_string(level) + "_more.png");
        }
    }
}
