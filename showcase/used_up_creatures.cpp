// Creatures that become stronger by taking in others, and moves that two families share.
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterWindow.h"
#include "XwHeroesWindow.h"
#include "XwUICharacterTransferSuccPanel.h"
#include "combined_moves.h"
#include "named_creatures.h"
#include "named_currencies.h"

namespace {

void Open(Show& show, const char* page) {
    for (int i = 0; i < 14; ++i) {
        Card card = SampleCreature(i % 2   ? Named::BURRBALL
                                   : i % 4 ? Named::SUGARHEART
                                           : Named::SESAME,
                                   10 + i, 1 + i / 12, 1 + i / 6);
        card.id = CreatureId(i + 1);
        if (i == 1) {
            card.strengthenLevel = 1;
            card.strengthenExp = 40;
            card.awakenLevel = 1;
            card.star = 3;
        }
        show.player.cards.push_back(card);
    }
    show.player.info.level = 40;
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "2,0,0,0,0,0"}};
    show.LogIn();
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage(page);
    show.Settle();
}

}  // namespace

SHOWCASE("creature-company", "the page that improves a creature by giving it others for company") {
    Open(show, "Improve");
    show.TapText("MEAL_WHITE");
}
SHOWCASE("creature-company-none", "the same page without other creatures") {
    show.player.info.level = 40;
    show.LogIn();
    OwnCreatures(1);
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage("Improve");
}
SHOWCASE("creature-roommates", "awakening a creature by giving away others") {
    Open(show, "Awake");
    show.TapText("AWAKE_EAT");
    show.TapText("MEAL_ALL");
}
SHOWCASE("creature-grown", "a creature's stats before and after it has become stronger") {
    const Card before = SampleCreature(Named::BURRBALL, 12);
    XwUICharacterTransferSuccPanel::Create(before, SampleCreature(Named::BURRBALL + 1, 12));
}
SHOWCASE("creature-pairs", "the combined moves of two families") {
    constexpr SpeciesId OWN[] = {Named::LEAFWRAP,    Named::DEWHOOK,  Named::SAILEAR,
                                 Named::BONFIRE_FOX, Named::BURRBALL, Named::NIGHTCUP};
    for (const SpeciesId species : OWN) {
        show.player.cards.push_back(SampleCreature(species, 20));
        show.player.cards.back().id = CreatureId(std::ssize(show.player.cards));
    }
    show.player.Get<CombineSkillInfosSC>().csinfos = {{.groupId = 1, .value = 64, .level = 3},
                                                      {.groupId = 2, .value = 100, .level = 10}};
    show.player.items = {{.itemId = Named::GOLD, .itemCount = 9000}, {.itemId = Named::THICK_BOOKLET, .itemCount = 3}};
    show.player.info.level = 30;
    show.LogIn();
    XwHeroesWindow::CreateAndShowFetterWindow();
}
