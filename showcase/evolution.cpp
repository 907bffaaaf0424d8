// Awakening, evolution, abilities, ability stones, and the benches.
#include "Creatures.h"
#include "KitBox.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Tables.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEvolutionWindow.h"
#include "XwCharacterWindow.h"
#include "XwComputerResolvePanel.h"
#include "XwEvoSpecialMegaWin.h"
#include "XwUISystem.h"
#include "benches.h"
#include "item_tables.h"
#include "items_root.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"

namespace {

constexpr CreatureId ITS_ID = 5001;

// Opens the window of this creature at this page. The player also has many other creatures, and `things` pieces of each
// item that might be needed.
void OpenPage(Show& show, Card card, const char* page, int things = 40) {
    card.id = ITS_ID;
    card.exp = 5 * card.level;
    SetAddedStats(card, {3, 1, 4, 1, 5, 9});
    show.player.info.level = 60;
    show.player.cards = {card};
    for (const SpeciesId species :
         {Named::SAILEAR, Named::RINGSTONE, Named::BURRBALL, Named::GAUZEBALL, Named::FINCH, Named::CONE_FOX,
          Named::DEWHOOK, Named::REEDHAT, Named::TWINSAIL, Named::BONFIRE_FOX, Named::SPROUT_TURTLE,
          Named::PARASOL_JELLY, Named::NIGHTCUP, Named::EAVES_LIZARD})
        show.player.cards.push_back(SampleCreature(species, 30, 3, 5));
    int64_t id = ITS_ID;
    for (Card& owned : show.player.cards) owned.id = CreatureId(id++);
    for (const XwLocalItemInfo& item : GetTable<XwLocalItemList>("items").m_itemList)
        if (things && item.m_id > 100300000 && item.m_id < 100460000)
            show.player.AddItem({.itemId = item.m_id, .itemCount = things});
    show.player.AddItem({.itemId = Named::NEW_CLAPPER, .itemCount = things});
    show.LogIn();
    XwCharacterWindow::Create(ITS_ID);
    if (*page) XwCharacterWindow::GetInstance()->OpenPage(page);
    show.Settle();
    show.Wait(0.5f);
}

}  // namespace

SHOWCASE("creature-awake", "the awakening page with enough breakfasts") {
    OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 30, 4), "Awake");
}
SHOWCASE("creature-awake-none", "the awakening page without breakfasts") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 10), "Awake", 0);
}
SHOWCASE("creature-awake-again", "the awakening page; the creature can awaken a second time") {
    Card card = SampleCreature(Named::GREENCLOAK, 80, 8);
    card.awakenLevel = 6;
    show.player.AddItem({.itemId = Named::BELL_CHIPS, .itemCount = 200});
    OpenPage(show, card, "Awake");
}
SHOWCASE("creature-breakfast", "exchanging breakfasts for those that a creature likes") {
    OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 30, 4), "Awake");
    show.TapText("AWAKE_REPLACE");
}
SHOWCASE("creature-go-home", "choosing creatures to release for items") {
    OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 30, 4), "");
    XwComputerResolvePanel::Create({});
    show.Wait(0.2f);
}
SHOWCASE("creature-evolution", "the evolution page; the creature can evolve") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "Evolution");
}
SHOWCASE("creature-evolution-look", "a preview of the next form") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "Evolution");
    show.TapText("EVOLUTION_PREVIEW");
}
SHOWCASE("creature-evolution-branch", "the evolution page of a species with several next forms") {
    OpenPage(show, SampleCreature(Named::SPOUTLING, 30, 4), "Evolution");
}
SHOWCASE("creature-evolution-choose", "choosing one of several next forms") {
    OpenPage(show, SampleCreature(Named::SPOUTLING, 30, 4), "Evolution");
    show.TapAt("Choose");
}
SHOWCASE("creature-evolution-top", "the evolution page of a species in its final form") {
    OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 48, 5), "Evolution");
}
static void OpenChapters(Show& show) {
    Card card = SampleCreature(Named::GREENCLOAK + 1, 80, 8);
    card.awakenAgain = true;
    card.awakenLevel = 3;
    OpenPage(show, card, "Evolution");
    show.TapText("LAST_EVOLUTION");
}
SHOWCASE("creature-last-evolution", "the last evolution: the first chapter") { OpenChapters(show); }
SHOWCASE("creature-last-evolution-bell", "the last evolution: filling the chapter's bell") {
    OpenChapters(show);
    show.TapText("LAST_EVOLUTION_FILL");
}
SHOWCASE("creature-last-evolution-sum", "the last evolution: the bonuses of the first chapter") {
    OpenChapters(show);
    show.TapText("LAST_EVOLUTION_SUM");
}
SHOWCASE("creature-last-form", "the move and the ability that only this form has") {
    XwEvoSpecialMegaWin::Create(Named::GREENCLOAK + 2);
}
SHOWCASE("creature-grows-up", "the animation of an evolution") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "");
    const CardPtr card = XwCharacterDataMgr::GetPbCard(ITS_ID);
    XwCharacterEvolutionWindow::Create(card, *card, Named::LEAFWRAP + 1, 0);
    show.Wait(3);
}
SHOWCASE("creature-traits", "the abilities page; the species has two abilities") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
}
SHOWCASE("creature-traits-inborn", "the abilities page of a species with an innate ability") {
    OpenPage(show, SampleCreature(Named::CASTLE_BADGER, 60, 6), "Trait");
}
SHOWCASE("creature-home", "the areas where a species lives") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 10), "Ability");
    show.TapAt("Home");
}
SHOWCASE("stone-study", "the workbench, where rough stones become ability stones") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_STUDY");
}
SHOWCASE("stone-make", "making a missing ability stone") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_MAKE");
}
SHOWCASE("stone-break", "breaking unneeded ability stones") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_BREAK");
}
SHOWCASE("stone-extract", "exchanging a rough stone and unneeded ability stones for a reward") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_EXTRACT");
    for (int stones = 0; stones < 5; ++stones) KitBox::On(*show.Find("HeapSlot(Clone)").at(size_t(2 * stones))).Click();
}
SHOWCASE("benches", "the benches: their creatures, and the bonuses for the team; the second one has level 2") {
    show.player.Get<GroupsInfoSC>().groups = {{.groupId = 1}, {.groupId = 2, .info = "5006,5004,5007"}};
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "");
    show.Open("XwFetters");
    show.Tap("先动手的");
}
SHOWCASE("bench-who", "choosing a creature for a bench") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "");
    show.Open("XwFetters");
    show.TapAt("Places/*");
}
