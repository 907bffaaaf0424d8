// The lists of the game's windows. After a choice, such as another tab or order, a list starts with its first row,
// however far the player has scrolled the previous one.
#include "KitBox.h"
#include "KitDropDown.h"
#include "KitPanel.h"
#include "KitScroll.h"
#include "PieceList.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Test.h"
#include "Texts.h"
#include "XwCharacterWindow.h"
#include "named_creatures.h"

namespace {

void Click(Show& show, const std::string& pattern, int index = 0) {
    KitBox::On(show.Find(pattern).at(size_t(index))).Click();
}
void ShowCreature(SpeciesId species) {
    XwCharacterWindow::GetInstance()->Show(std::make_shared<Card>(SampleCreature(species, 30)));
}

constexpr struct Choice {
    const char *name, *row, *list;  // row: of the showcase
    void (*choose)(Show& show, int index);
} CHOICES[] = {
    {"areas on the map", "world-map-window", "Pets/Scroll",
     [](Show& show, int i) { Click(show, i ? "Points/110600007" : "Points/110600006"); }},
    {"breakfasts to exchange", "creature-breakfast", "AwakeReplace(Clone)/*/*/Scroll",
     [](Show& show, int i) { Click(show, "AwakeReplace(Clone)/*/*/Grid/*", i); }},
    {"kinds of badges", "task-badges", "BadgePanel/Scroll",
     [](Show& show, int i) { Click(show, i ? "BadgePanel/Grid/4" : "BadgePanel/Grid/2"); }},
    {"mails with items", "mailbox", "Show/Rewards",
     [](Show& show, int i) { Click(show, "XwMailboxSubkey(Clone)/Toggle", i); }},
    {"abilities of a creature", "creature-traits", "Trait/Scroll",
     [](Show&, int i) { ShowCreature(i ? Named::CASTLE_BADGER : Named::GREENCLOAK); }},
    {"comments on a creature", "creature-comments", "Comments/Scroll",
     [](Show&, int i) { ShowCreature(i ? Named::CASTLE_BADGER : Named::GREENCLOAK); }},
    {"suggested friends", "friends-search", "Search/Scroll", [](Show& show, int) { show.TapText("FRIENDS_OTHERS"); }},
    {"books in another order", "research-study-books", "StudyApart(Clone)/*/*/Scroll",
     [](Show& show, int) { Click(show, "Panel/Sort"); }},
    {"equipment in another order", "research-resolve", "Pieces/EndlessScrollView(Clone)",
     [](Show& show, int i) {
         const auto& pieces = show.Find("Pieces/EndlessScrollView(Clone)").at(0)->GetAbove<PieceList>();
         pieces->GetObject().GetBelow<KitDropDown>()->SetText(Text(i ? "Pieces_By_Quality" : "Pieces_By_Grade"));
     }},
    {"game servers", "login-servers", "Body/Servers", [](Show& show, int i) { Click(show, "Tabs/Grid/*", i + 1); }},
};

}  // namespace

TEST_EACH("A list starts with its first row after the player has chosen something else", CHOICES,
          const Choice& choice) {
    Show show;
    ShowcaseRow::Find(choice.row)->open(show);
    choice.choose(show, 0);
    show.Settle();
    show.Frames(3);
    KitScroll& list = *show.Find(choice.list).at(0)->Get<KitScroll>();
    Rect clip = list.GetPanel().GetClip();
    (list.IsVertical() ? clip.height : clip.width) = 60;  // too short for all rows
    list.GetPanel().SetClip(clip);
    list.SetProgress(1);
    show.Frames(3);
    CHECK_EQ(list.GetProgress(), 1.0f);
    choice.choose(show, 1);
    show.Settle();
    show.Frames(3);
    CHECK(list.GetShare() < 1);
    CHECK(list.GetProgress() < 0.01f, list.GetProgress());
}

TEST("A scroll bar tells that a list goes on below its last whole row") {
    for (const char* row : {"rewards-many", "exchange", "activities-usual", "battle-items", "masters-raid",
                            "creature-pairs", "sweep", "rankings", "wheel-ranks"}) {
        Show show;
        ShowcaseRow::Find(row)->open(show);
        show.Wait(2);
        CHECK(show.Visible("ListBar/Sprite"), row);
    }
}
