// The windows of the player's creatures.
#include "Named.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterDropWindow.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwCharacterInfoShortcutShowWindow.h"
#include "XwCharacterSetShowWindow.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwCharacterWindow.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwDownFormationWindow.h"
#include "XwFetterWin.h"
#include "XwGetCharacterWindow.h"
#include "XwHeroesWindow.h"
#include "XwPlayer.h"
#include "XwQuickRecoveryWindow.h"
#include "XwShowElfRun.h"
#include "XwUIPetNameFixed.h"

namespace {

void Come(Show& show, const Card& card, int playerLv) {
    XwPlayer::Instance->m_lv = playerLv;
    XwGetCharacterWindow::Create(card, "", {});
    show.Wait(3.5f);
    show.TapAt("Story");
}

}  // namespace

SHOWCASE("got-creature", "it may stay or go") { Come(show, SampleCreature(Named::BONFIRE_FOX, 48, 5, 9), 20); }
SHOWCASE("got-creature-first", "a beginner's, which stays") { Come(show, SampleCreature(Named::LEAFWRAP, 5), 1); }
SHOWCASE("got-creature-story", "it is there") {
    XwCharacterGetPetEffWindow::Create(Named::BONFIRE_FOX, {}, false);
    show.Wait(3.5f);
}
SHOWCASE("creature-rest", "the whole team lies down") { XwQuickRecoveryWindow::Create(); }
SHOWCASE("creature-name", "what it is called") { XwUIPetNameFixed::F_Create(1, "饭团"); }
SHOWCASE("power-up", "stronger than before") {
    XwCombatPowerUpdateWindow::Create(1200, 1236);
    show.Wait(0.1f);
}

SHOWCASE("creature-window", "the team and its first creature") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
}
SHOWCASE("creature-window-more", "what else can be done with it") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
    show.TapText("CREATURE_MORE");
    show.Settle();
}
SHOWCASE("creature-window-nobody", "none has come yet") { XwCharacterWindow::Create(); }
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
SHOWCASE("creature-storage-room", "there could be more of it") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
    show.TapAt("More");
}
SHOWCASE("creature-storage-empty", "all are in the team") {
    OwnCreatures(3);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
}

SHOWCASE("creature-show", "somebody else's creature") {
    Card card = SampleCreature(Named::BONFIRE_FOX, 48, 5, 9);
    card.equipments = {{.itemId = Named::MULBERRY, .pos = 1}};
    XwShowElfRun::ShowElf(card, "沈渡");
}
SHOWCASE("creature-show-values", "what it was born with, and what it has trained") {
    Card card = SampleCreature(Named::BONFIRE_FOX, 48, 5, 9);
    card.equipments = {{.itemId = Named::MULBERRY, .pos = 1}};
    XwShowElfRun::ShowElf(card, "沈渡");
    show.Frames();
    show.TapText("CREATURE_PAGE_RESET");
}
SHOWCASE("creature-leaves-teams", "three are needed elsewhere") {
    OwnCreatures(5);
    const auto& owned = XwCharacterDataMgr::Instance->m_pbCharacterList;
    XwDownFormationWindow::F_Create({owned[0], owned[1], owned[2]});
}
SHOWCASE("bonds", "one that exists, one that lacks somebody") {
    show.player.info.level = 20;
    for (const int species : {Named::LEAFWRAP, Named::BURRBALL, Named::CONE_FOX, Named::PARASOL_JELLY})
        show.player.cards.push_back(SampleCreature(species, 24));
    show.LogIn();
    XwFetterWin::CreateWin();
}
SHOWCASE("bonds-sum", "what they give") {
    XwFetterAddWin::CreateWin({.vorldexFettersAttr = {{.addType = 1, .vorlElement = 99, .addValue = 2},
                                                      {.addType = 13, .vorlElement = 10, .addValue = 3}},
                               .FightingCapacity = 120});
}
SHOWCASE("creature-collection", "many who came") {
    OwnCreatures(9);
    XwHeroesWindow::Create();
}
SHOWCASE("creature-callable", "fragments would do for two of those who didn't come") {
    for (const int species : {Named::FINCH, Named::EAVES_LIZARD})
        show.player.AddItem(
            {.itemId = XwCharacterDataMgr::GetLocalCharacter(species)->m_summonItemId, .itemCount = 60});
    show.player.cards = {SampleCreature(Named::BONFIRE_FOX, 24)};
    show.LogIn();
    XwHeroesWindow::CreateAndShowSummonWindow();
}
SHOWCASE("creature-handbook", "who lives in the valley") {
    OwnCreatures(12);
    XwHeroesWindow::Create();
    show.TapText("HEROES_HANDBOOK");
}
SHOWCASE("creature-called", "fragments have called it") { XwCharacterDropWindow::Create(Named::BONFIRE_FOX); }
SHOWCASE("creature-in-short", "in a fight: how far it has come") {
    XwCharacterInfoShortcutShowWindow::Create(SampleCreature(Named::BONFIRE_FOX, 48, 5, 9));
}
SHOWCASE("creature-strength", "what its kind is born with") {
    XwCharacterShowAbilityWindow::Create(std::make_shared<Card>(SampleCreature(Named::BONFIRE_FOX, 48)), true);
}
SHOWCASE("creature-personalities", "its own, and what suits it") {
    XwCharacterSetShowWindow::Create(SampleCreature(Named::BONFIRE_FOX, 48));
}
SHOWCASE("creature-elements", "what it fears") { XwPropetyShowWindow::Create(SampleCreature(Named::BONFIRE_FOX, 48)); }
