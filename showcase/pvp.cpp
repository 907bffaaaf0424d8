// Fights among players.
#include <thread>

#include "Creatures.h"
#include "Fights.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwPVPRewardWindow.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPeakPvpWindow.h"
#include "XwPvpExplain.h"
#include "XwRealPvpWindow.h"
#include "XwRoadMuseumChartWindow.h"
#include "XwUITeamPvpWindow.h"

namespace {

constexpr int LEAFWRAP = 170101011;

// Some creatures, in all the line-ups given.
void LineUp(Show& show, std::initializer_list<int> formations, int level = 30, int count = 6) {
    Player& player = show.player;
    player.info.level = level;
    player.cards.clear();
    std::string ids;
    constexpr int FAMILIES[] = {0, 10, 20, 31, 61, 81, 40, 50, 90};
    for (int i = 0; i < count; ++i) {
        const int species = FAMILIES[i];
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
SHOWCASE("pve", "the challenges against the game") {
    LineUp(show, {1}, 24);
    show.Open("XwEnterWinPVE");
}
SHOWCASE("royal", "the hall of four") {
    LineUp(show, {6}, 30, 3);
    show.Open("XwRoyalMatch");
}
SHOWCASE("royal-before", "four step forward") {
    LineUp(show, {6}, 30, 3);
    show.Open("XwRoyalMatch");
    show.TapText("PVP_SEARCH");
    show.Poll();
    show.Until([&] { return !show.ShowsText("PVP_NOBODY_YET"); });
    show.Wait(3.2f);
    std::this_thread::sleep_for(std::chrono::milliseconds(2000));
    show.Frames(20);
}
SHOWCASE("team-fight-hall", "the captain and his friend") {
    LineUp(show, {7}, 30, 4);
    XwUITeamPvpWindow::OpenWindowReq();
    show.Settle();
    show.TapText("TEAM_PVP_INVITE");
    show.TapText("TEAM_PVP_CALL");
}
SHOWCASE("team-fight-invite", "whom one can call") {
    LineUp(show, {7}, 30, 4);
    XwUITeamPvpWindow::OpenWindowReq();
    show.Settle();
    show.TapText("TEAM_PVP_INVITE");
}
SHOWCASE("peak", "three teams") {
    LineUp(show, {27}, 60, 9);
    XwPeakPvpWindow::CreatWindow();
    show.Settle();
}
