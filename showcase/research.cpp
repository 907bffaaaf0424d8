// The research window, page by page.
#include "Named.h"
#include "SampleHousehold.h"
#include "Show.h"
#include "Showcase.h"
#include "XwExChange.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIResearch.h"
#include "XwUIVNItem.h"
#include "equipment.h"
#include "study_boxes.h"

namespace {

constexpr int HAT = 103000001, CAPTAINS_HAT = 103000011;

void Open(Show& show, int page, int64_t id = 0) {
    OwnHousehold(show);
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
        if (slot->GetItemSerId() == itemId) return KitBox::On(slot->GetObject()).Click(), show.Frames(2);
}

}  // namespace

SHOWCASE("research-pieces", "species and their pieces") { Open(show, XwUIResearch::SYNTHESIS, Named::LEAFWRAP); }
SHOWCASE("research-found", "where a species is found") {
    OpenAndTap(show, XwUIResearch::SYNTHESIS, "Synthesis_Sources");
}
SHOWCASE("research-piece-exchange", "pieces of one species for those of another") {
    OpenAndTap(show, XwUIResearch::SYNTHESIS, "Synthesis_Exchange");
}
SHOWCASE("research-collections", "sets of species and their chests") {
    OpenAndTap(show, XwUIResearch::SYNTHESIS, "Synthesis_Collections");
}
SHOWCASE("research-collection-chest", "what a full set brings") {
    Open(show, XwUIResearch::SYNTHESIS);
    show.TapText("Synthesis_Collections");
    show.Settle();
    show.TapAt("Chest");
}
SHOWCASE("research-reset", "what a creature gives back when it starts over") {
    Open(show, XwUIResearch::RESET);
    Pick(show, {3});
}
SHOWCASE("research-release", "three creatures are to go") {
    Open(show, XwUIResearch::RELEASE);
    Pick(show, {8, 11, 12});
}
SHOWCASE("research-release-asked", "the last question before they go") {
    Open(show, XwUIResearch::RELEASE);
    Pick(show, {8, 11, 13});
    show.TapAt("Release/Release");
}
SHOWCASE("research-mind", "a creature about to change its mind") {
    OwnHousehold(show);
    XwUIResearch::OpenPage(XwUIResearch::PERSONALITY, show.player.cards[9].id);
}
SHOWCASE("research-mind-empty", "nobody is to change its mind yet") { Open(show, XwUIResearch::PERSONALITY); }
SHOWCASE("research-mind-picker", "which creature?") {
    Open(show, XwUIResearch::PERSONALITY);
    show.TapAt("Nobody/Pick");
}
SHOWCASE("research-mind-new", "a new mind, not yet decided") {
    OwnHousehold(show);
    show.player.cards[9].personalityFlushId = 4;
    show.LogIn();
    XwUIResearch::OpenPage(XwUIResearch::PERSONALITY);
}
SHOWCASE("research-melt", "one creature from several") { Open(show, XwUIResearch::ULTRA_SYNTHESIS); }
SHOWCASE("research-forge", "the smith makes something new") { Open(show, XwUIResearch::TAKE_ITEM); }
SHOWCASE("research-strengthen", "the smith feeds one thing to another") {
    OpenAndTap(show, XwUIResearch::TAKE_ITEM, "Smith_Better");
}
SHOWCASE("research-recipes", "the smith puts things together") {
    OpenAndTap(show, XwUIResearch::TAKE_ITEM, "Smith_Recipe");
}
SHOWCASE("research-resolve", "the smith takes things apart") {
    OpenAndTap(show, XwUIResearch::TAKE_ITEM, "Smith_Apart");
}
SHOWCASE("research-study", "chests in the back room") { Open(show, XwUIResearch::STUDY); }
SHOWCASE("research-study-hopes", "what the player hopes for") { OpenAndTap(show, XwUIResearch::STUDY, "Study_Hope"); }
SHOWCASE("research-study-books", "books taken apart") { OpenAndTap(show, XwUIResearch::STUDY, "Study_Apart"); }
SHOWCASE("research-study-exchange", "one thing for others, at fixed rates") {
    OpenAndTap(show, XwUIResearch::STUDY, "Study_Exchange");
}
SHOWCASE("research-study-asked", "nothing is hoped for yet") { OpenAndTap(show, XwUIResearch::STUDY, "Study_Ten"); }
SHOWCASE("research-study-found", "what was in ten chests") {
    show.player.Get<GetPledgeMinSC>().list = {
        {.treasureId = 3, .itemIds = {103000002, 103000004, 103200001}, .buyCount = 95}};
    Open(show, XwUIResearch::STUDY);
    show.TapText("Study_Ten");
    show.Settle();
}
SHOWCASE("research-worn", "what the player wears") { Open(show, XwUIResearch::EQUIPMENT); }
SHOWCASE("research-worn-choice", "another hat than the one worn") {
    Wear(show);
    Tap(show, CAPTAINS_HAT);
}
SHOWCASE("research-worn-level", "a hat that can be better") {
    Wear(show);
    Tap(show, HAT);
}
SHOWCASE("research-worn-sum", "all that it gives") {
    Wear(show);
    show.TapText("Wear_Look");
}
SHOWCASE("research-knacks", "what the player learns") { Open(show, XwUIResearch::TALENTS); }
SHOWCASE("research-roof", "beyond the last level") { Open(show, XwUIResearch::PEAK); }
SHOWCASE("research-roof-rewards", "what there is on the way up") {
    OpenAndTap(show, XwUIResearch::PEAK, "Peak_Tab_Rewards");
}
SHOWCASE("research-roof-titles", "titles of the roof") { OpenAndTap(show, XwUIResearch::PEAK, "Peak_Tab_Titles"); }
SHOWCASE("research-roof-ranking", "who is up there") { OpenAndTap(show, XwUIResearch::PEAK, "Peak_Tab_Ranking"); }
SHOWCASE("research-figures", "how the player may be seen") { Open(show, XwUIResearch::FIGURES); }
SHOWCASE("exchange", "things of one quality for things of another") {
    OwnHousehold(show);
    XwExChange::CreatWindow();
}
SHOWCASE("research-worn-melt", "three pieces for a new one") { OpenAndTap(show, XwUIResearch::EQUIPMENT, "Wear_Melt"); }
SHOWCASE("research-roof-food", "what helps the player up") { OpenAndTap(show, XwUIResearch::PEAK, "Peak_Eat"); }
