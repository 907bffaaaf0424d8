// Awakening, evolution, abilities, ability stones, and the benches.
#include "KitBox.h"
#include "Named.h"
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
#include "items.h"

namespace {

constexpr int64_t ITS_ID = 5001;

// Opens the window of this creature at this page. The player also has many other creatures, and `things` pieces of each
// item that might be needed.
void OpenPage(Show& show, Card card, const char* page, int things = 40) {
    card.id = ITS_ID;
    show.player.info.level = 60;
    show.player.cards = {card};
    for (const int species : {Named::SAILEAR, Named::RINGSTONE, Named::BURRBALL, Named::GAUZEBALL, Named::FINCH,
                              Named::CONE_FOX, Named::DEWHOOK, Named::REEDHAT, Named::TWINSAIL, Named::BONFIRE_FOX,
                              Named::SPROUT_TURTLE, Named::PARASOL_JELLY, Named::NIGHTCUP, Named::EAVES_LIZARD})
        show.player.cards.push_back(SampleCreature(species, 30, 3));
    int64_t id = ITS_ID;
    for (Card& owned : show.player.cards) owned.id = id++;
    for (const XwLocalItemInfo& item : GetTable<XwLocalItemList>("items").m_itemList)
        if (things && item.m_id > 100300000 && item.m_id < 100460000)
            show.player.AddItem({.itemId = item.m_id, .itemCount = things});
    show.LogIn();
    XwCharacterWindow::Create(ITS_ID);
    if (*page) XwCharacterWindow::GetInstance()->OpenPage(page);
    show.Settle();
    show.Wait(0.5f);
}

}  // namespace

SHOWCASE("creature-awake", "breakfast is ready") { OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 30, 4), "Awake"); }
SHOWCASE("creature-awake-none", "nothing to eat") { OpenPage(show, SampleCreature(Named::LEAFWRAP, 10), "Awake", 0); }
SHOWCASE("creature-awake-again", "it may sleep and wake once more") {
    Card card = SampleCreature(Named::GREENCLOAK, 80, 8);
    card.awakenLevel = 6;
    OpenPage(show, card, "Awake");
}
SHOWCASE("creature-breakfast", "somebody else's taste") {
    OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 30, 4), "Awake");
    show.TapText("AWAKE_REPLACE");
}
SHOWCASE("creature-go-home", "who may go, and what they leave") {
    OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 30, 4), "");
    XwComputerResolvePanel::Create({});
    show.Wait(0.2f);
}
SHOWCASE("creature-evolution", "old enough") { OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "Evolution"); }
SHOWCASE("creature-evolution-look", "how it will look") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "Evolution");
    show.TapText("EVOLUTION_PREVIEW");
}
SHOWCASE("creature-evolution-branch", "it may become one or the other") {
    OpenPage(show, SampleCreature(Named::SPOUTLING, 30, 4), "Evolution");
}
SHOWCASE("creature-evolution-choose", "what it could become") {
    OpenPage(show, SampleCreature(Named::SPOUTLING, 30, 4), "Evolution");
    show.TapAt("Choose");
}
SHOWCASE("creature-evolution-top", "it has grown up") {
    OpenPage(show, SampleCreature(Named::BONFIRE_FOX, 48, 5), "Evolution");
}
static void OpenChapters(Show& show) {
    Card card = SampleCreature(Named::GREENCLOAK + 1, 80, 8);
    card.awakenAgain = true, card.awakenLevel = 3;
    OpenPage(show, card, "Evolution");
    show.TapText("LAST_EVOLUTION");
}
SHOWCASE("creature-last-evolution", "the first chapter") { OpenChapters(show); }
SHOWCASE("creature-last-evolution-bell", "its bell is being filled") {
    OpenChapters(show);
    show.TapText("LAST_EVOLUTION_FILL");
}
SHOWCASE("creature-last-evolution-sum", "what the first chapter has given") {
    OpenChapters(show);
    show.TapText("LAST_EVOLUTION_SUM");
}
SHOWCASE("creature-last-form", "what only that one can do") { XwEvoSpecialMegaWin::Create(Named::GREENCLOAK + 2); }
SHOWCASE("creature-grows-up", "don't blink") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "");
    const CardPtr card = XwCharacterDataMgr::GetPbCard(ITS_ID);
    XwCharacterEvolutionWindow::Create(card, *card, Named::LEAFWRAP + 1, 0);
    show.Wait(3);
}
SHOWCASE("creature-traits", "two abilities of its kind") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
}
SHOWCASE("creature-traits-inborn", "what it can without learning it") {
    OpenPage(show, SampleCreature(Named::CASTLE_BADGER, 60, 6), "Trait");
}
SHOWCASE("creature-home", "where it lives") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 10), "Ability");
    show.TapAt("Home");
}
SHOWCASE("stone-study", "the workbench") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_STUDY");
}
SHOWCASE("stone-make", "one that is missing") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_MAKE");
}
SHOWCASE("stone-break", "one that nobody needs") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_BREAK");
}
SHOWCASE("stone-extract", "it eats stones") {
    OpenPage(show, SampleCreature(Named::GREENCLOAK, 60, 6), "Trait");
    show.TapText("STONE_EXTRACT");
    for (int stones = 0; stones < 5; ++stones) KitBox::On(*show.Find("HeapSlot(Clone)").at(size_t(2 * stones))).Click();
}
SHOWCASE("benches", "who sits there, and what it gives") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "");
    show.Open("XwFetters");
}
SHOWCASE("bench-who", "who fits there") {
    OpenPage(show, SampleCreature(Named::LEAFWRAP, 30, 4), "");
    show.Open("XwFetters");
    show.TapAt("Places/*");
}
