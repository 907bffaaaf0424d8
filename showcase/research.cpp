// The research window, page by page.
#include "Roof.h"
#include "SampleHousehold.h"
#include "Show.h"
#include "Showcase.h"
#include "XwExChange.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIResearch.h"
#include "XwUIVNItem.h"
#include "named_creatures.h"
#include "player_equipment.h"
#include "player_talents.h"
#include "treasure_boxes.h"

namespace {

constexpr int HAT = 103000001, CAPTAINS_HAT = 103000011;

void Open(Show& show, int page, int64_t id = 0) {
    show.player.Get<TalentsSC>().talents = {{1, 4}, {2, 3}, {3, 1}, {4, 2}};
    Roof& roof = show.player.Get<Roof>();
    roof.level = 12;
    roof.exp = 430;
    roof.points = {{1, 3}, {2, 5}};
    roof.rewards = {0};
    MakeAdvancedPlayer(show);
    XwUIResearch::OpenPage(page, id);
    show.Frames(2);
    show.Settle();
}
void OpenAndTap(Show& show, int page, const char* textKey) {
    Open(show, page);
    show.TapText(textKey);
}
// Taps creatures in the page's list, by their index.
void Pick(Show& show, std::initializer_list<size_t> places) {
    for (const size_t place : places) {
        const auto creatures = XwUIResearch::GetInstance()->GetObject().GetAllBelow<XwUIVNItem>();
        KitBox::On(creatures.at(place)->GetObject()).Click();
    }
    show.Settle();
}
// Opens the equipment page. The player already wears a hat.
void Wear(Show& show) {
    show.player.Get<EquipmentSC>().equipments = {{.pos = 1, .equipmentId = HAT, .posGrade = 3}};
    Open(show, XwUIResearch::EQUIPMENT);
}
void Tap(Show& show, int itemId) {
    for (const auto& slot : Engine::FindAll<XwUIItemBaseSlot>(false))
        if (slot->GetItemSerId() == itemId) {
            KitBox::On(slot->GetObject()).Click();
            return show.Frames(2);
        }
}

}  // namespace

SHOWCASE("research-pieces", "the handbook page: species, and the player's fragments of them") {
    Open(show, XwUIResearch::SYNTHESIS, Named::LEAFWRAP);
}
SHOWCASE("research-found", "the ways to get a creature, and when they are open") {
    constexpr int RARE_GUEST = 170101171;
    Open(show, XwUIResearch::SYNTHESIS, RARE_GUEST);
    show.TapText("Synthesis_Sources");
}
SHOWCASE("research-piece-exchange", "exchanging fragments of one species for those of another") {
    OpenAndTap(show, XwUIResearch::SYNTHESIS, "Synthesis_Exchange");
    show.TapAt("Pieces/UIBackpackSlot(Clone)");
}
SHOWCASE("research-collections", "the collections of species, each with a chest") {
    OpenAndTap(show, XwUIResearch::SYNTHESIS, "Synthesis_Collections");
}
SHOWCASE("research-collection-chest", "the chest for a complete collection") {
    Open(show, XwUIResearch::SYNTHESIS);
    show.TapText("Synthesis_Collections");
    show.Settle();
    show.TapAt("Chest");
}
SHOWCASE("research-reset", "resetting a creature, with the items that are returned") {
    Open(show, XwUIResearch::RESET);
    Pick(show, {3});
}
SHOWCASE("research-release", "releasing creatures; three are chosen") {
    Open(show, XwUIResearch::RELEASE);
    Pick(show, {8, 11, 12});
}
SHOWCASE("research-release-asked", "the question before creatures are released") {
    Open(show, XwUIResearch::RELEASE);
    Pick(show, {8, 11, 13});
    show.TapAt("Release/Release");
}
SHOWCASE("research-mind", "changing a creature's personality") {
    MakeAdvancedPlayer(show);
    XwUIResearch::OpenPage(XwUIResearch::PERSONALITY, show.player.cards[9].id);
}
SHOWCASE("research-mind-empty", "changing a personality before a creature is chosen") {
    Open(show, XwUIResearch::PERSONALITY);
}
SHOWCASE("research-mind-picker", "choosing the creature whose personality is changed") {
    Open(show, XwUIResearch::PERSONALITY);
    show.TapAt("Nobody/Pick");
}
SHOWCASE("research-mind-new", "a new personality, to keep or to discard") {
    MakeAdvancedPlayer(show);
    show.player.cards[9].personalityFlushId = 4;
    show.LogIn();
    XwUIResearch::OpenPage(XwUIResearch::PERSONALITY);
}
SHOWCASE("research-melt", "merging several creatures into one") { Open(show, XwUIResearch::ULTRA_SYNTHESIS); }
SHOWCASE("research-forge", "the smith: making a new item") { Open(show, XwUIResearch::TAKE_ITEM); }
SHOWCASE("research-strengthen", "the smith: strengthening an item with others") {
    OpenAndTap(show, XwUIResearch::TAKE_ITEM, "Smith_Better");
}
SHOWCASE("research-recipes", "the smith: the recipes") { OpenAndTap(show, XwUIResearch::TAKE_ITEM, "Smith_Recipe"); }
SHOWCASE("research-resolve", "the smith: taking items apart") {
    OpenAndTap(show, XwUIResearch::TAKE_ITEM, "Smith_Apart");
}
SHOWCASE("research-study", "the page of treasure boxes") {
    show.player.Get<GetPledgeMinSC>().list = {{.treasureId = 1, .buyCount = 12}, {.treasureId = 3, .buyCount = 35}};
    Open(show, XwUIResearch::STUDY);
}
SHOWCASE("research-study-hopes", "treasure boxes: choosing wishes, items that are then found more often") {
    OpenAndTap(show, XwUIResearch::STUDY, "Study_Hope");
}
SHOWCASE("research-study-books", "treasure boxes: taking books apart") {
    OpenAndTap(show, XwUIResearch::STUDY, "Study_Apart");
}
SHOWCASE("research-study-exchange", "treasure boxes: exchanging items at fixed rates") {
    OpenAndTap(show, XwUIResearch::STUDY, "Study_Exchange");
}
SHOWCASE("research-study-asked", "the question before boxes are opened without wishes") {
    OpenAndTap(show, XwUIResearch::STUDY, "Study_Ten");
}
SHOWCASE("research-study-found", "the contents of ten treasure boxes") {
    show.player.Get<GetPledgeMinSC>().list = {
        {.treasureId = 3, .itemIds = {103000002, 103000004, 103200001}, .buyCount = 95}};
    Open(show, XwUIResearch::STUDY);
    show.TapText("Study_Ten");
    show.Wait(3);  // until the boxes are open
}
SHOWCASE("research-worn", "the player's clothes") { Open(show, XwUIResearch::EQUIPMENT); }
SHOWCASE("research-worn-choice", "comparing a hat with the one that the player wears") {
    Wear(show);
    Tap(show, CAPTAINS_HAT);
}
SHOWCASE("research-worn-level", "raising the level of the place where the hat is worn") {
    Wear(show);
    Tap(show, HAT);
}
SHOWCASE("research-worn-sum", "the total bonus of the player's clothes") {
    Wear(show);
    show.TapText("Wear_Look");
}
SHOWCASE("research-knacks", "the player's talents; the second one is selected") {
    Open(show, XwUIResearch::TALENTS);
    show.TapAt("Tree/2");
}
SHOWCASE("research-knacks-closed", "the player's talents; one is selected that isn't open yet") {
    Open(show, XwUIResearch::TALENTS);
    show.TapAt("Tree/8");
}
SHOWCASE("research-roof", "the roof: the levels after the last normal one") { Open(show, XwUIResearch::PEAK); }
SHOWCASE("research-roof-rewards", "the roof: rewards") { OpenAndTap(show, XwUIResearch::PEAK, "Peak_Tab_Rewards"); }
SHOWCASE("research-roof-titles", "the roof: titles") { OpenAndTap(show, XwUIResearch::PEAK, "Peak_Tab_Titles"); }
SHOWCASE("research-roof-ranking", "the roof: ranking") { OpenAndTap(show, XwUIResearch::PEAK, "Peak_Tab_Ranking"); }
SHOWCASE("research-figures", "the avatar's looks") { Open(show, XwUIResearch::FIGURES); }
SHOWCASE("exchange", "exchanging items of one quality for those of another") {
    MakeAdvancedPlayer(show);
    XwExChange::CreatWindow();
}
SHOWCASE("research-worn-melt", "melting three pieces of clothing into a new one") {
    OpenAndTap(show, XwUIResearch::EQUIPMENT, "Wear_Melt");
}
SHOWCASE("research-roof-food", "the roof: food that gives experience") {
    OpenAndTap(show, XwUIResearch::PEAK, "Peak_Eat");
}
