// The windows of the player's creatures.
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwCharacterWindow.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwGetCharacterWindow.h"
#include "XwPlayer.h"
#include "XwUIPetNameFixed.h"

namespace {

constexpr int LEAFWRAP = 170101011, BONFIRE_FOX = 170101073;

void Come(Show& show, const Card& card, int playerLv) {
    XwPlayer::Instance->m_lv = playerLv;
    XwGetCharacterWindow::Create(card, "", {});
    show.Wait(3.5f);
    show.TapAt("Story");
}

}  // namespace

SHOWCASE("got-creature", "it may stay or go") { Come(show, SampleCreature(BONFIRE_FOX, 48, 5, 9), 20); }
SHOWCASE("got-creature-first", "a beginner's, which stays") { Come(show, SampleCreature(LEAFWRAP, 5), 1); }
SHOWCASE("got-creature-story", "it is there") {
    XwCharacterGetPetEffWindow::Create(BONFIRE_FOX, {}, false);
    show.Wait(3.5f);
}
SHOWCASE("creature-name", "what it is called") { XwUIPetNameFixed::F_Create(1, "饭团"); }
SHOWCASE("power-up", "stronger than before") {
    XwCombatPowerUpdateWindow::Create(1200, 1236);
    show.Wait(0.1f);
}

SHOWCASE("creature-window", "the team and its first creature") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
}
SHOWCASE("creature-window-beginner", "one creature") {
    OwnCreatures(1);
    XwCharacterWindow::Create();
}
SHOWCASE("creature-storage", "some are ticked") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
    for (const size_t i : {2, 17, 30})
        show.TapAt(std::to_string(XwCharacterDataMgr::Instance->m_pbCharacterList[i]->id));
}
SHOWCASE("creature-storage-empty", "all are in the team") {
    OwnCreatures(3);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
}
