// Fights among players.
#include "Creatures.h"
#include "Fights.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwPVPRewardWindow.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPvpExplain.h"
#include "XwRealPvpWindow.h"
#include "XwRoadMuseumChartWindow.h"

namespace {

constexpr int LEAFWRAP = 170101011;

// Six creatures, in all the line-ups given.
void LineUp(Show& show, std::initializer_list<int> formations, int level = 30) {
    Player& player = show.player;
    player.info.level = level;
    player.cards.clear();
    std::string ids;
    for (const int species : {0, 10, 20, 31, 61, 81}) {
        player.cards.push_back(MakeCreature(show.server, LEAFWRAP + species, level));
        ids += (ids.empty() ? "" : ",") + std::to_string(player.cards.back().id);
    }
    player.formations.clear();
    for (const int type : formations) player.formations.push_back({.type = type, .info = ids});
    show.LogIn();
    show.Wait(3), show.Settle();
}

}  // namespace

SHOWCASE("pvp", "the kinds of fights, some of them closed") {
    LineUp(show, {2, 3}, 22);
    show.Open("XwEnterWinPVP");
}
SHOWCASE("pvp-real", "ready to look for somebody") {
    LineUp(show, {3});
    XwRealPvpWindow::Create();
    show.Settle();
}
SHOWCASE("pvp-real-search", "nobody yet") {
    LineUp(show, {3});
    XwRealPvpWindow::Create();
    show.Settle();
    show.TapText("PVP_SEARCH");
    show.Frames(5);
}
SHOWCASE("pvp-real-found", "somebody has come") {
    LineUp(show, {3});
    XwRealPvpWindow::Create();
    show.Settle();
    show.TapText("PVP_SEARCH");
    show.Poll();
    show.Until([&] { return !show.ShowsText("PVP_NOBODY_YET"); });
    show.Wait(1);
}
SHOWCASE("pvp-ranks", "what a rank takes and brings") {
    LineUp(show, {3});
    XwPvpExplain::Create(XwPvpExplain::REAL);
}
SHOWCASE("arena", "three rivals and the own team") {
    LineUp(show, {1, 2});
    show.Open("XwArena");
}
SHOWCASE("rankings", "all boards") {
    LineUp(show, {1}, 40);
    show.Open("XwArenaChart");
}
SHOWCASE("yards", "today's yard, and who is best there") {
    LineUp(show, {5});
    XwPVPRoadMuseumWindow::Create();
    show.Settle();
}
SHOWCASE("yards-rewards", "what the places bring") { XwPVPRewardWindow::Create(2); }
SHOWCASE("yards-ranking", "the list of a yard") {
    XwRoadMuseumChartWindow::Create(1);
    show.Settle();
}
SHOWCASE("yards-match", "waiting in the yard") {
    LineUp(show, {5});
    XwPVPRoadMuseumWindow::Create();
    show.Settle();
    show.TapText("ROAD_MUSEUM_JOIN");
}
