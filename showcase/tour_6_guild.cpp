// Some weeks later: joining a guild, and the places of the guild war.
#include "Guilds.h"
#include "Texts.h"
#include "Tour.h"
#include "Walks.h"

STATION("some weeks later") {
    for (Player* player : game.server.GetPlayers()) {
        player->info.level = std::max(player->info.level, 40);
        player->AddItem({.itemId = Player::GOLD, .itemCount = 5000});
    }
    game.StartAgain();
    game.TapText("START_GAME");
    game.Wait(6);
}
STATION("the list of guilds") {
    Unfold(game);
    game.TapText("HUD_GUILD");
    game.Wait(0.3f);
    game.ExpectTextShown("GUILD_APPLY");
}
STATION("the player has joined a guild") {
    game.TapText("GUILD_APPLY");
    game.Poll();
    game.ExpectTextShown("GUILD_LEAVE");
}
STATION("lighting a lantern of the guild") {
    game.TapText("GUILD_LANTERNS");
    game.Wait(0.3f);
    game.TapText("GUILD_LIGHT");
    game.TapText("CONFIRM");
}
STATION("the map of the guild war") {
    game.TapText("GUILD_HOME");
    game.TapText("GUILD_WAR_MAP");
}
STATION("a place of the guild war and its defender") {
    game.TapAt("GuildWar");
    game.ExpectTextShown("GUILD_WAR_FIGHT");
}
STATION("back on the map") {
    game.TapText("GUILD_BACK");
    game.TapAt("CloseButton");
    game.Wait(0.3f);
    game.ExpectTextShown("HUD_GUILD");
}
