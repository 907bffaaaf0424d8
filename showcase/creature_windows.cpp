// The windows of the player's creatures.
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
#include "named_creatures.h"
#include "named_items.h"

namespace {

void Come(Show& show, const Card& card, int playerLv) {
    XwPlayer::Instance->m_lv = playerLv;
    XwGetCharacterWindow::Create(card, "", {});
    show.Wait(3.5f);
    show.TapAt("Story");
}

}  // namespace

SHOWCASE("got-creature", "a new creature, which the player can keep or release") {
    Come(show, SampleCreature(Named::BONFIRE_FOX, 48, 5, 9), 20);
}
SHOWCASE("got-creature-first", "a new player's creature, which can't be released") {
    Come(show, SampleCreature(Named::LEAFWRAP, 5), 1);
}
SHOWCASE("got-creature-story", "the animation that introduces a new creature") {
    XwCharacterGetPetEffWindow::Create(Named::BONFIRE_FOX, {}, false);
    show.Wait(3.5f);
}
SHOWCASE("creature-rest", "the question after the whole team has fainted: rest here or return to town") {
    XwQuickRecoveryWindow::Create();
}
SHOWCASE("creature-name", "naming a creature") { XwUIPetNameFixed::F_Create(1, "饭团"); }
SHOWCASE("power-up", "the combat power rises") {
    XwCombatPowerUpdateWindow::Create(1200, 1236);
    show.Wait(0.1f);
}

SHOWCASE("creature-window", "the creature window with the team and its first creature") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
}
SHOWCASE("creature-window-more", "the creature window with all buttons unfolded") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
    show.TapText("CREATURE_MORE");
    show.Settle();
}
SHOWCASE("creature-window-nobody", "the creature window of a player without creatures") { XwCharacterWindow::Create(); }
SHOWCASE("creature-window-beginner", "the creature window of a player with one creature") {
    OwnCreatures(1);
    XwCharacterWindow::Create();
}
SHOWCASE("creature-storage", "the storage; some creatures are ticked") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
    for (const size_t i : {2, 17, 30})
        show.TapAt(std::to_string(XwCharacterDataMgr::Instance->m_pbCharacterList[i]->id));
}
SHOWCASE("creature-storage-room", "buying more room in the storage") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
    show.TapAt("More");
}
SHOWCASE("creature-storage-full-team", "choosing the creature that makes room in the team for another one") {
    OwnCreatures(40);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
    show.TapAt(std::to_string(XwCharacterDataMgr::Instance->m_pbCharacterList[17]->id));
    show.TapText("STORAGE_TO_TEAM");
}
SHOWCASE("creature-storage-empty", "the storage while all creatures are in the team") {
    OwnCreatures(3);
    XwCharacterWindow::Create();
    show.TapText("COMPUTER");
}

SHOWCASE("creature-show", "another player's creature") {
    Card card = SampleCreature(Named::BONFIRE_FOX, 48, 5, 9);
    card.equipments = {{.itemId = Named::MULBERRY, .pos = 1}};
    XwShowElfRun::ShowElf(card, "沈渡");
}
SHOWCASE("creature-show-values", "individual and trained values of another player's creature") {
    Card card = SampleCreature(Named::BONFIRE_FOX, 48, 5, 9);
    card.equipments = {{.itemId = Named::MULBERRY, .pos = 1}};
    XwShowElfRun::ShowElf(card, "沈渡");
    show.Frames();
    show.TapText("CREATURE_PAGE_RESET");
}
SHOWCASE("creature-leaves-teams", "the question before creatures are taken out of their teams") {
    OwnCreatures(5);
    const auto& owned = XwCharacterDataMgr::Instance->m_pbCharacterList;
    XwDownFormationWindow::F_Create({owned[0], owned[1], owned[2]});
}
SHOWCASE("bonds", "the bonds: one is active, one lacks a member") {
    show.player.info.level = 20;
    for (const SpeciesId species : {Named::LEAFWRAP, Named::BURRBALL, Named::CONE_FOX, Named::PARASOL_JELLY})
        show.player.cards.push_back(SampleCreature(species, 24));
    show.LogIn();
    XwFetterWin::CreateWin();
}
SHOWCASE("bonds-sum", "the total bonus of all bonds") {
    XwFetterAddWin::CreateWin({.vorldexFettersAttr = {{.addType = 1, .vorlElement = 99, .addValue = 2},
                                                      {.addType = 13, .vorlElement = 10, .addValue = 3}},
                               .FightingCapacity = 120});
}
SHOWCASE("creature-collection", "the collection: the player's creatures") {
    OwnCreatures(9);
    XwHeroesWindow::Create();
}
SHOWCASE("creature-callable", "the collection: two creatures that can be called with fragments") {
    for (const SpeciesId species : {Named::FINCH, Named::EAVES_LIZARD})
        show.player.AddItem(
            {.itemId = XwCharacterDataMgr::GetLocalCharacter(species)->m_summonItemId, .itemCount = 60});
    show.player.cards = {SampleCreature(Named::BONFIRE_FOX, 24)};
    show.LogIn();
    XwHeroesWindow::CreateAndShowSummonWindow();
}
SHOWCASE("creature-handbook", "the collection: the handbook of all species") {
    OwnCreatures(12);
    XwHeroesWindow::Create();
    show.TapText("HEROES_HANDBOOK");
}
SHOWCASE("creature-called", "a creature that was called with fragments") {
    XwCharacterDropWindow::Create(Named::BONFIRE_FOX);
}
SHOWCASE("creature-in-short", "a short summary of how far a creature has been raised") {
    XwCharacterInfoShortcutShowWindow::Create(SampleCreature(Named::BONFIRE_FOX, 48, 5, 9));
}
SHOWCASE("creature-strength", "the base stats of a creature") {
    XwCharacterShowAbilityWindow::Create(std::make_shared<Card>(SampleCreature(Named::BONFIRE_FOX, 48)), true);
}
SHOWCASE("creature-personalities", "all personalities, with the creature's own and those that suit its species") {
    XwCharacterSetShowWindow::Create(SampleCreature(Named::BONFIRE_FOX, 48));
}
SHOWCASE("creature-elements", "how effective each element is against a creature") {
    XwPropetyShowWindow::Create(SampleCreature(Named::BONFIRE_FOX, 48));
}
