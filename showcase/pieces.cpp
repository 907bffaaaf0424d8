// The pieces that creatures wear, in addition to a fruit and a carried item.
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterWindow.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"

static void Open(Show& show) {
    constexpr int FIRST_PIECE = 100610001;
    Card card = SampleCreature(Named::LEAFWRAP, 4);
    card.equipments = {{.itemId = FIRST_PIECE, .strengthenLevel = 3, .pos = 1},
                       {.itemId = FIRST_PIECE + 1, .pos = 2},
                       {.itemId = Named::MULBERRY, .pos = 1}};
    show.player.cards = {card};
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(card.id) + ",0,0,0,0,0"}};
    show.player.items = {{.itemId = Named::GOLD, .itemCount = 5000},
                         {.itemId = FIRST_PIECE + 2, .itemCount = 1},
                         {.itemId = FIRST_PIECE + 5, .itemCount = 1},
                         {.itemId = Named::CLOTH_SCRAP, .itemCount = 9}};
    show.LogIn();
    XwCharacterWindow::Create();
}

SHOWCASE("creature-pieces", "the pieces that a creature wears: two worn, one to put on, others missing") { Open(show); }
SHOWCASE("creature-stats", "all twelve stats, with the share of the pieces") {
    Open(show);
    show.TapAt("Detail");
}
SHOWCASE("creature-piece", "a piece that the creature can put on") {
    Open(show);
    show.TapAt("Piece2");
}
