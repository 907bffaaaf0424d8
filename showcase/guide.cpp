// The signposts and the study books.
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "named_creatures.h"
#include "named_items.h"

static void Open(Show& show) {
    for (const SpeciesId species : {Named::LEAFWRAP, Named::BURRBALL, Named::FINCH, Named::CONE_FOX})
        show.player.cards.push_back(SampleCreature(species, 20));
    for (size_t i = 0; i < show.player.cards.size(); ++i) show.player.cards[i].id = CreatureId(900 + int(i));
    show.player.info.level = 20;
    show.player.AddItem({.itemId = Named::BOOK_OF_SUNBATHING, .itemCount = 2});
    show.LogIn();
    show.Open("XwLearningMachine");
}

SHOWCASE("guide", "the signposts for a problem, one of them unfolded") {
    Open(show);
    show.Tap("打不过");
    show.TapAt("Fold");
}
SHOWCASE("guide-subject", "the signposts for a subject") {
    Open(show);
    show.Tap("变强");
}
SHOWCASE("guide-study", "the moves that study books teach") {
    Open(show);
    show.TapText("STUDY_BOX");
}
