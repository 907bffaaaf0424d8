// Pages of the creature window: closeness, patches, knacks and comments.
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterWindow.h"
#include "XwPlayer.h"
#include "XwRecommendSkill.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_patches.h"

namespace {

constexpr int THREAD = Named::COLOURED_THREAD;

void OpenPage(Show& show, const char* page) {
    show.player.info.level = 60;
    for (const SpeciesId species : {Named::BONFIRE_FOX, Named::LEAFWRAP, Named::BURRBALL, Named::CONE_FOX}) {
        show.player.cards.push_back(SampleCreature(species, 45, 4, 6));
        show.player.cards.back().id = CreatureId(int(show.player.cards.size()));
    }
    show.player.items = {{.itemId = Named::KEEPSAKE, .itemCount = 95},
                         {.itemId = THREAD, .itemCount = 60},
                         {.itemId = Named::KNACK, .itemCount = 80},
                         {.itemId = Named::GOLD, .itemCount = 90000}};
    show.LogIn();
    XwCharacterWindow::Create(show.player.cards[0].id);
    XwCharacterWindow::GetInstance()->OpenPage(page);
    show.Settle();
}
void TapMany(Show& show, const char* text, int times) {
    for (int i = 0; i < times; ++i) {
        show.TapText(text);
        show.Settle();
        show.Wait(3);
    }
}

}  // namespace

SHOWCASE("creature-closeness", "the closeness page; the first step is reached") {
    OpenPage(show, "Intimacy");
    show.TapText("INTIMACY_OPEN");
    show.Settle();
    show.Wait(3);
}
SHOWCASE("creature-goes-home", "choosing creatures to release for closeness") {
    OpenPage(show, "Intimacy");
    show.TapText("INTIMACY_CONVERT");
}

SHOWCASE("creature-patches", "the scarf page: three places, one of them with a patch") {
    OpenPage(show, "Emblem");
    TapMany(show, "EMBLEM_OPEN", 4);
    show.TapAt("Places/1");
    show.TapAt("List/*");
    show.TapText("EMBLEM_SEW_ON");
    show.Settle();
    show.Wait(3);
}
SHOWCASE("creature-patches-choice", "choosing a patch for the scarf") {
    OpenPage(show, "Emblem");
    TapMany(show, "EMBLEM_OPEN", 1);
    show.TapAt("Places/1");
}
SHOWCASE("creature-patches-unpicked", "choosing patches to unpick; all are chosen") {
    OpenPage(show, "Emblem");
    show.TapText("EMBLEM_UNPICK");
    show.TapText("CHOOSE_ALL");
}

SHOWCASE("creature-knacks", "the knacks page with three knacks") {
    OpenPage(show, "Talent");
    for (const char* row : {"Rows/1", "Rows/2", "Rows/3"}) {
        show.TapAt(row);
        TapMany(show, "TALENT_OPEN", 1);
    }
    show.TapAt("Rows/2/Stays");
    TapMany(show, "TALENT_THINK", 1);
}

SHOWCASE("creature-comments", "players' comments on a species") { OpenPage(show, "Comments"); }
SHOWCASE("creature-comments-own", "writing a comment on a species") {
    OpenPage(show, "Comments");
    show.TapText("COMMENT_WRITE");
}
SHOWCASE("creature-moves-that-suit", "the recommended moves of a species, and how it learns them") {
    XwRecommendSkill::CreatWindow(Named::BONFIRE_FOX, {});
}
