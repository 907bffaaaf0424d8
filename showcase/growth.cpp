// Pages of the creature window on which creatures grow: food, quality, stars, values, moves and training.
#include "HttpMgr.h"
#include "KitBox.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterLevelUpWindow.h"
#include "XwCharacterWindow.h"
#include "XwLegendWin.h"
#include "XwSkillShowWindow.h"
#include "XwWastageWindow.h"
#include "XwZCrystalPanel.h"
#include "ZSkillWin.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_growth.h"
#include "named_items.h"
#include "set_dew.h"

namespace {

constexpr int CHIPS = Named::DEW_SPLINTERS;

// Gives the player this creature only, and opens its window at this page.
CardPtr Open(Show& show, Card card, const char* page) {
    card.id = 1;
    card.exp = 5 * card.level;
    show.player.info.level = 60;
    show.player.cards = {card};
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,0,0,0,0,0"}};
    for (const int item : {Named::CRYSTAL_GRAIN, Named::BELL_CHIPS, CHIPS, Named::MIXED_RICE})
        show.player.AddItem({.itemId = item, .itemCount = 120});
    for (const int food : {Named::BEAN_BUN, Named::MEAT_BUN, Named::EIGHT_TREASURE_RICE})
        show.player.AddItem({.itemId = food, .itemCount = 30});
    for (const int book : {Named::BOOK_OF_HIDING, Named::BOOK_OF_WALLS})
        show.player.AddItem({.itemId = book, .itemCount = 2});
    show.player.AddItem({.itemId = Player::GOLD, .itemCount = 50000});
    show.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 500});
    show.LogIn();
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage(page);
    show.Wait(1);
    return XwCharacterDataMgr::GetPbCard(1);
}
Card Fox(int star = 2, int quality = 4) { return SampleCreature(Named::BONFIRE_FOX, 38, star, quality); }

}  // namespace

SHOWCASE("creature-food", "the food page; some food is chosen") {
    Open(show, SampleCreature(Named::LEAFWRAP, 12), "UseExp");
    for (int i = 0; i < 7; ++i) show.TapAt("UIExpPotionSlot(Clone)");
}
SHOWCASE("creature-quality", "the quality page") { Open(show, Fox(), "Upgrade"); }
SHOWCASE("creature-quality-top", "the quality page at the highest quality") { Open(show, Fox(2, 15), "Upgrade"); }
SHOWCASE("creature-stars", "the stars page, on the way to the fifth star") {
    Card fox = Fox(4);
    fox.starNode = 3;
    Open(show, fox, "Break");
}
SHOWCASE("creature-stars-new", "the stars page right after the second star was completed") {
    Card fox = Fox();
    fox.starNode = 4;
    Open(show, fox, "Break");
    show.TapText("GROW");
    show.Wait(0.3f);
}
SHOWCASE("creature-stars-top", "the stars page with all stars") {
    Card fox = Fox(8);
    fox.starNode = 9;
    Open(show, fox, "Break");
}
SHOWCASE("creature-values", "the page of individual values; two are locked") {
    Open(show, Fox(), "Reset");
    show.TapAt("Values/1");
    show.TapAt("Values/3");
}
SHOWCASE("creature-values-kept", "the current individual values next to a saved set") {
    Card fox = Fox();
    fox.individualAbilitiesHistory = {{.ability = fox.individualAbility}};
    fox.individualAbilitiesHistory[0].ability[0].value = 30;
    Open(show, fox, "Reset");
    show.TapText("VALUE_COPY");
    show.Wait(1);
}
SHOWCASE("creature-moves", "the moves page") { Open(show, Fox(), "Skill"); }
SHOWCASE("creature-moves-study", "the moves page: moves that books teach") {
    Open(show, Fox(), "Skill");
    show.TapText("SKILL_STUDY");
}
SHOWCASE("creature-moves-recall", "the moves page: forgotten and future moves") {
    Card fox = SampleCreature(Named::BONFIRE_FOX, 20);
    fox.skills[0].using_ = false;
    Open(show, fox, "Skill");
    show.TapText("SKILL_RECALL");
}
SHOWCASE("creature-moves-last", "the moves page: a move that only the last form can learn") {
    Open(show, SampleCreature(Named::LEAFWRAP, 40), "Skill");
    show.TapText("SKILL_RECALL");
}
SHOWCASE("creature-moves-forget", "choosing the move to forget, since a creature knows only four") {
    Open(show, Fox(), "Skill");
    show.TapText("SKILL_STUDY");
    show.TapText("SKILL_LEARN");
}
SHOWCASE("creature-training", "the training page: one stat is full, one is in its second phase") {
    Card fox = Fox();
    fox.hardAbility = {{.type = 1, .value = 50, .baseStatId = 101},
                       {.type = 2, .value = 70, .baseStatId = 202},
                       {.type = 6, .value = 12, .baseStatId = 106}};
    Open(show, fox, "Training");
}
SHOWCASE("creature-training-again", "resetting the training, with the items that are returned") {
    Card fox = Fox();
    fox.hardAbility = {{.type = 2, .value = 70, .baseStatId = 202}};
    Open(show, fox, "Training");
    show.TapText("TRAINING_RESET");
}
SHOWCASE("training-sacks", "opening sacks of training rice") {
    show.player.AddItem({.itemId = Named::SMALL_BAG, .itemCount = 3});
    show.player.AddItem({.itemId = Named::LARGE_BAG, .itemCount = 2});
    Open(show, Fox(), "Training");
    show.TapText("TRAINING_SACKS");
    show.TapAt("UIEffortValueSlot(Clone)");
}
SHOWCASE("training-where", "the elements of the wild creatures that leave each kind of training rice") {
    Open(show, Fox(), "Training");
    show.TapText("TRAINING_WHERE");
}
SHOWCASE("great-move", "the great move: the next grade") {
    Card fox = Fox();
    fox.zSkillGrade = 1;
    ZSkillWin::CreatWindow(Open(show, fox, "Skill"));
}
SHOWCASE("great-move-choice", "the great move: a grade with a choice") {
    Card fox = Fox();
    fox.zSkillGrade = 2;
    ZSkillWin::CreatWindow(Open(show, fox, "Skill"));
}
SHOWCASE("great-move-chosen", "the great move: a grade whose effect has been chosen") {
    Card fox = Fox();
    fox.zSkillGrade = 3;
    fox.zSkillBuffIds = {400400102};
    ZSkillWin::CreatWindow(Open(show, fox, "Skill"));
    show.Find("ZSkillNode(Clone)").at(2)->GetBelow<KitBox>()->Click();
}
SHOWCASE("creature-wishes", "the wishes of a legendary creature; one is fulfilled") {
    Card whale = SampleCreature(Named::BELLWHALE, 32, 3);
    whale.legendQuest = {{.questId = 1, .questStatu = 2, .process = 3}, {.questId = 2}};
    XwLegendWin::CreatWindow(Open(show, whale, "Ability"));
}
SHOWCASE("creature-rises", "new levels during a battle, with the gained stats") {
    XwCharacterLevelUpWindow::Create(SampleCreature(Named::BONFIRE_FOX, 31), 28, 31);
}
SHOWCASE("species-moves", "all moves that a species learns") { XwSkillShowWindow::ShowSkill(Named::BONFIRE_FOX); }

namespace {

void OpenDew(Show& show) {
    for (const int item : {1040000101, 1040000103, 1040000204}) show.player.AddItem({.itemId = item, .itemCount = 4});
    Open(show, Fox(), "Skill");
    for (int place = 1; place <= 3; ++place) {
        HttpMgr::HttpCmdRequest(ZCrystalPutOnCS{
            .itemId = place < 3 ? 1040000103 : 1040000204, .type = place < 3 ? 1 : 2, .index = place < 3 ? place : 1});
        show.Settle();  // otherwise replies can overtake each other
    }
    XwZCrystalPanel::Create();
    show.Wait(1);
}

}  // namespace

SHOWCASE("set-dew", "set dew in three trays") { OpenDew(show); }
SHOWCASE("set-dew-none", "an empty tray, and the sources of set dew") {
    OpenDew(show);
    show.TapAt("Tray3");
}
SHOWCASE("set-dew-mortar", "the mortar: crushing set dew to splinters, and making it from them") {
    OpenDew(show);
    show.TapText("ZCRYSTAL_MORTAR");
}
SHOWCASE("set-dew-crush", "the mortar: crushing all set dew at once") {
    OpenDew(show);
    show.TapText("ZCRYSTAL_MORTAR");
    show.TapText("ZCRYSTAL_SMELT_ALL");
}
