// Pages of the creature window: closeness, patches, knacks and comments.
#include "Named.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterWindow.h"
#include "XwPlayer.h"
#include "XwRecommendSkill.h"

namespace {

constexpr int THREAD = 101300100;

void OpenPage(Show& show, const char* page) {
    show.player.info.level = 60;
    for (const int species : {Named::BONFIRE_FOX, Named::LEAFWRAP, Named::BURRBALL, Named::CONE_FOX}) {
        show.player.cards.push_back(SampleCreature(species, 45));
        show.player.cards.back().id = int(show.player.cards.size());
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

SHOWCASE("creature-closeness", "the first step is done") {
    OpenPage(show, "Intimacy");
    show.TapText("INTIMACY_OPEN");
    show.Settle();
    show.Wait(3);
}
SHOWCASE("creature-goes-home", "who could go") {
    OpenPage(show, "Intimacy");
    show.TapText("INTIMACY_CONVERT");
}

SHOWCASE("creature-patches", "three places, one patch") {
    OpenPage(show, "Emblem");
    TapMany(show, "EMBLEM_OPEN", 4);
    show.TapAt("Places/1");
    show.TapAt("List/*");
    show.TapText("EMBLEM_SEW_ON");
    show.Settle();
    show.Wait(3);
}
SHOWCASE("creature-patches-choice", "what fits there") {
    OpenPage(show, "Emblem");
    TapMany(show, "EMBLEM_OPEN", 1);
    show.TapAt("Places/1");
}
SHOWCASE("creature-patches-unpicked", "all are chosen") {
    OpenPage(show, "Emblem");
    show.TapText("EMBLEM_UNPICK");
    show.TapText("CHOOSE_ALL");
}

SHOWCASE("creature-knacks", "three, two of them anew") {
    OpenPage(show, "Talent");
    for (const char* row : {"Rows/1", "Rows/2", "Rows/3"}) {
        show.TapAt(row);
        TapMany(show, "TALENT_OPEN", 1);
    }
    show.TapAt("Rows/2/Stays");
    TapMany(show, "TALENT_THINK", 1);
}

SHOWCASE("creature-comments", "what others say") { OpenPage(show, "Comments"); }
SHOWCASE("creature-comments-own", "the player's advice") {
    OpenPage(show, "Comments");
    show.TapText("COMMENT_WRITE");
}
SHOWCASE("creature-moves-that-suit", "and how it comes by them") {
    XwRecommendSkill::CreatWindow(Named::BONFIRE_FOX, {});
}
