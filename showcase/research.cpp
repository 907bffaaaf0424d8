// The research window, page by page.
#include "Creatures.h"
#include "Show.h"
#include "Showcase.h"
#include "UIVNBGFrame.h"
#include "XwCharacterDataMgr.h"
#include "XwExChange.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwUIGetFromFrame.h"
#include "XwUIResearch.h"
#include "XwUIVNItem.h"
#include "equipment.h"
#include "items.h"

namespace {

constexpr int LEAFWRAP = 170101011;

// A player who has come far, with a full house, something of everything, and three of each carried thing.
void Prosper(Show& show) {
    Player& player = show.player;
    player.info.level = 60;
    int count = 0;
    std::string team;
    for (const auto& species : XwCharacterDataMgr::GetLocalCharacterList()) {
        Card card = MakeCreature(show.server, species.m_id, 4 + count * 7 % 50);
        card.quality = 1 + count * 5 % 12;
        card.star = 1 + count % 5;
        card.personalityId = 1 + count % 10;
        card.locked = count % 9 == 7;
        if (count < 6) team += (team.empty() ? "" : ",") + std::to_string(card.id);
        player.cards.push_back(card);
        if (++count == 45) break;
    }
    player.formations = {{.type = 1, .info = team}};
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList()) {
        const bool isSingle = item.m_type == XwItem::ItemType::E_BATTLE_EQUIPMENT;
        for (int i = 0; i < 3; ++i)
            if (isSingle) player.AddItem({.itemId = item.m_id, .itemCount = 1, .id = show.server.NewId()});
            else if (item.m_id != Player::EXPERIENCE)
                player.AddItem({.itemId = item.m_id, .itemCount = 7 + item.m_id % 61});
    }
    player.AddItem({.itemId = Player::GOLD, .itemCount = 1'000'000});
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 20'000});
    XwItemDataMgr::ClearPbItemList();
    show.LogIn();
}
void Open(Show& show, int page, int64_t id = 0) {
    Prosper(show);
    XwUIResearch::OpenPage(page, id);
    show.Settle();
}
// Touches creatures of the page's list, by their place.
void Pick(Show& show, std::initializer_list<size_t> places) {
    const Refs<Object> creatures = show.Find("VNItem");
    for (const size_t place : places) KitBox::On(*creatures.at(place)).Click();
    show.Settle();
}

}  // namespace

SHOWCASE("research-pieces", "species and their pieces") { Open(show, XwUIResearch::SYNTHESIS, LEAFWRAP); }
SHOWCASE("research-found", "where a species is found") {
    Open(show, XwUIResearch::SYNTHESIS, LEAFWRAP);
    show.TapText("Synthesis_Sources");
}
SHOWCASE("research-piece-exchange", "pieces of one species for those of another") {
    Open(show, XwUIResearch::SYNTHESIS, LEAFWRAP);
    show.TapText("Synthesis_Exchange");
}
SHOWCASE("research-collections", "sets of species and their chests") {
    Open(show, XwUIResearch::SYNTHESIS);
    show.TapText("Synthesis_Collections");
}
SHOWCASE("research-reset", "what a creature gives back when it starts over") {
    Open(show, XwUIResearch::RESET);
    Pick(show, {3});
}
SHOWCASE("research-release", "three creatures are to go") {
    Open(show, XwUIResearch::RELEASE);
    Pick(show, {8, 10, 11});
}
SHOWCASE("research-release-asked", "the last question before they go") {
    Open(show, XwUIResearch::RELEASE);
    Pick(show, {8, 10, 11});
    show.TapText("STORAGE_RELEASE");
}
SHOWCASE("research-mind", "a creature about to change its mind") {
    Prosper(show);
    XwUIResearch::OpenPage(XwUIResearch::PERSONALITY, show.player.cards[9].id);
}
SHOWCASE("research-mind-empty", "nobody is to change its mind yet") { Open(show, XwUIResearch::PERSONALITY); }
SHOWCASE("research-melt", "one creature from several") { Open(show, XwUIResearch::ULTRA_SYNTHESIS); }
SHOWCASE("research-forge", "the smith makes something new") { Open(show, XwUIResearch::TAKE_ITEM); }
SHOWCASE("research-strengthen", "the smith feeds one thing to another") {
    Open(show, XwUIResearch::TAKE_ITEM);
    show.TapText("Smith_Better");
}
SHOWCASE("research-resolve", "the smith takes things apart") {
    Open(show, XwUIResearch::TAKE_ITEM);
    show.TapText("Smith_Apart");
}
SHOWCASE("research-study", "chests in the back room") { Open(show, XwUIResearch::STUDY); }
SHOWCASE("research-study-hopes", "what the player hopes for") {
    Open(show, XwUIResearch::STUDY);
    show.TapText("Study_Hope");
}
SHOWCASE("research-study-books", "books taken apart") {
    Open(show, XwUIResearch::STUDY);
    show.TapText("Study_Apart");
}
SHOWCASE("research-study-exchange", "one thing for others, at fixed rates") {
    Open(show, XwUIResearch::STUDY);
    show.TapText("Study_Exchange");
}
SHOWCASE("research-worn", "what the player wears") { Open(show, XwUIResearch::EQUIPMENT); }
SHOWCASE("research-knacks", "what the player learns") { Open(show, XwUIResearch::TALENTS); }
SHOWCASE("research-roof", "beyond the last level") { Open(show, XwUIResearch::PEAK); }
SHOWCASE("research-figures", "how the player may be seen") { Open(show, XwUIResearch::FIGURES); }
SHOWCASE("exchange", "things of one quality for things of another") {
    Prosper(show);
    XwExChange::CreatWindow();
}
SHOWCASE("research-worn-melt", "three pieces for a new one") {
    Open(show, XwUIResearch::EQUIPMENT);
    show.TapText("Wear_Melt");
}
SHOWCASE("research-roof-food", "what helps the player up") {
    Open(show, XwUIResearch::PEAK);
    show.TapText("Peak_Eat");
}
