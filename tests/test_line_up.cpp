// The window in which the player arranges a team.
#include "Creatures.h"
#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitGrid.h"
#include "Messenger.h"
#include "PositionInfo.h"
#include "SampleCreatures.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwLineUpPlace.h"
#include "XwTeamsData.h"
#include "XwUICharacterSlots.h"
#include "XwVNElementType.h"
#include "formations.h"
#include "named_creatures.h"

namespace {

struct LineUp : Game {
    LineUp() {
        const int levels[] = {12, 9, 30, 10, 11, 15};
        std::vector<Card> cards;
        for (int i = 0; i < 6; ++i) {
            Card card = SampleCreature(i % 2    ? Named::RINGSTONE
                                       : i == 2 ? Named::DEWHOOK
                                                : Named::LEAFWRAP,
                                       levels[i], 1, 1 + i);
            card.id = CreatureId(1 + i);
            cards.push_back(card);
        }
        XwCharacterDataMgr::SetPbCharacterList(cards);
        skipsSyncCheck = true;
    }
    void Open(Formationtype type, const std::string& team, GoGameStyle style = GoGameStyle::GOGAME_DEFEND) {
        XwTeamsData::SetFormation(type, team);
        XwEnterGameUI::OpenGoGameUI(style, GoGameOpenStyle::GOGAMEOPEN_YES, type);
        Frames(2);
    }
    Refs<XwLineUpPlace> Shown(bool inList) {
        Refs<XwLineUpPlace> shown = Engine::FindAll<XwLineUpPlace>(false);
        std::erase_if(
            shown, [&](const auto& place) { return bool(place->GetObject().template GetAbove<KitGrid>()) != inList; });
        return shown;
    }
    std::vector<CreatureId> Ids(bool inList) {
        std::vector<CreatureId> ids;
        for (const auto& place : Shown(inList)) ids.push_back(place->GetCard() ? place->GetCard()->id : CreatureId());
        return ids;
    }
    std::vector<CreatureId> Team() { return Ids(false); }
    std::vector<CreatureId> List() { return Ids(true); }
    void Click(bool inList, CreatureId id) {
        for (const auto& place : Shown(inList))
            if (place->GetCard() && place->GetCard()->id == id) {
                place->GetObject().GetBelow<XwUICharacterReviewSlot>()->Get<KitBox>()->Click();
                return Frames(2);
            }
        CHECK(false, id);
    }
    void Choose(CreatureId id) { Click(true, id); }
};

}  // namespace

TEST("A saved line-up is shown without gaps; its list starts with the best and omits low levels") {
    LineUp game;
    game.Open(Formationtype::FORMATION_PVP, "0,1,0,3,99,2");
    CHECK_EQ(game.Team(), (std::vector<CreatureId>{1, 3, 0, 0, 0, 0}));
    CHECK_EQ(game.List(), (std::vector<CreatureId>{6, 5, 4, 3, 1}));
    game.Click(false, 1);
    CHECK_EQ(game.Team(), (std::vector<CreatureId>{0, 3, 0, 0, 0, 0}));
    game.Choose(5);
    CHECK_EQ(game.Team(), (std::vector<CreatureId>{5, 3, 0, 0, 0, 0}));
    game.Choose(5);
    game.Choose(3);  // refused, as the team would be empty
    CHECK_EQ(game.Team(), (std::vector<CreatureId>{0, 3, 0, 0, 0, 0}));
    game.ExpectTextShown("LINE_UP_EMPTY");
}

TEST("Of equally good creatures, the list shows those of the highest level first") {
    LineUp game;
    for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList) card->quality = 1;
    game.Open(Formationtype::FORMATION_PVP, "");
    CHECK_EQ(game.List(), (std::vector<CreatureId>{3, 6, 1, 5, 4}));
}

TEST("All creatures for a yard share one of its elements, which the first choice decides") {
    LineUp game;
    const auto seeWanted = [&](const std::string& elements) {
        std::string text = Text("LINE_UP_ONLY");
        game.ExpectShown(text.replace(text.find('&'), 1, elements));
    };
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_ROAD_MUSEUM, "",
                                {XwVNElementType::E_GRASS, XwVNElementType::E_ROCK}, "");
    game.Frames(2);
    seeWanted("草、岩");
    game.Choose(4);
    seeWanted("岩");
    CHECK_EQ(game.List(), (std::vector<CreatureId>{6, 4}));
}

TEST("Closing the line-up window saves changes, and sends nothing if there are none") {
    LineUp game;
    const std::string saved = "1,3,0,0,0,0";
    game.Open(Formationtype::UNION_PVE_FORMATION, saved);
    game.TapAt("CloseButton");
    game.Settle();
    CHECK_EQ(game.server.Count(UpdateFormationCS::MESSAGE), 0);
    game.Open(Formationtype::UNION_PVE_FORMATION, saved);
    game.Choose(4);
    game.TapAt("CloseButton");
    game.Settle();
    const auto sent = game.server.Last<UpdateFormationCS>().formations;
    CHECK_EQ(sent.at(0).type, 25);
    CHECK_EQ(sent.at(0).info, "1,3,4,0,0,0");
    // The server has refused, as it doesn't know these creatures.
    CHECK_EQ(XwTeamsData::GetFormation(Formationtype::UNION_PVE_FORMATION).m_FormationInfo, saved);

    bool isTold = false;
    struct Listener : RefTarget {
    } listener;
    Messenger::AddListener(XwMacro::E_PREAK_FORMATION,
                           Callback<const std::string&>(&listener, [&isTold](const std::string&) { isTold = true; }));
    XwEnterGameUI::OpenPreakUI("1,2,3,0,0,0", {});  // the second creature isn't on the list
    game.Frames(2);
    game.TapAt("CloseButton");
    CHECK(!isTold);
}

TEST("A royal match takes three creatures, and fainted ones can't be chosen") {
    static std::vector<CreatureId> s_team;
    static std::string s_line;
    LineUp game;
    struct Listener : RefTarget {
    } listener;
    Messenger::AddListener(XwMacro::E_REAL_PVP_UP_TEAM,
                           Callback<const std::vector<PositionInfo>&>(&listener, [](const auto& team) {
                               s_team.clear();
                               for (const PositionInfo& place : team) s_team.push_back(place.v_Card->id);
                           }));
    Messenger::AddListener(XwMacro::CAST_GOGAME_VlANE_FORMATION,
                           Callback<const std::string&>(&listener, [](const std::string& line) { s_line = line; }));
    game.Open(Formationtype::FORMATION_PVP_ROYAL, "1,0,0,0,0,0", GoGameStyle::GOGAME_ATTACK);
    for (const int id : {3, 4, 5}) game.Choose(CreatureId(id));
    game.TapText("LINE_UP_GO");
    CHECK_EQ(s_team, (std::vector<CreatureId>{1, 3, 4}));

    auto cards = XwCharacterDataMgr::Instance->m_pbCharacterList;
    cards[0]->hp = 0;
    cards[2]->hp /= 2;
    XwEnterGameUI::OpenVictorylaneAttackUI(cards, "5,0,0,0,0,0");
    game.Frames(2);
    CHECK_EQ(game.List(), (std::vector<CreatureId>{6, 5, 4, 3, 1}));
    game.Choose(1);
    game.ExpectTextShown("LINE_UP_IS_DOWN");
    game.Choose(3);
    game.TapAt("CloseButton");
    CHECK_EQ(s_line, "5,3,0,0,0,0");
}

TEST("In a room for one creature each, a new choice replaces the last one") {
    LineUp game;
    XwEnterGameUI::OpenRingUI("", 1);
    game.Frames(2);
    for (const int id : {3, 4}) game.Choose(CreatureId(id));
    CHECK_EQ(game.Team(), (std::vector<CreatureId>{4}));
}

TEST("Low levels of the main team can be lined up for fights, but not for errands") {
    LineUp game;
    XwTeamsData::SetFormation(Formationtype::FORMATION_PVE, "1,2,0,0,0,0");
    game.Open(Formationtype::FORMATION_PVP2, "2,1,0,0,0,0");
    CHECK_EQ(game.Team(), (std::vector<CreatureId>{2, 1, 0, 0, 0, 0}));
    game.TapAt("XwEnterGameUI/CloseButton");
    game.Open(Formationtype::FORMATION_SEND_TASK, "");
    CHECK_EQ(game.List(), (std::vector<CreatureId>{6, 5, 4, 3, 1}));
}

TEST("Closing an unchanged line-up keeps it following the main team, low levels included") {
    for (const auto& [shown, type] : {std::pair(Formationtype::FORMATION_PVP, TeamType::E_TYPE_PVP),
                                      {Formationtype::FORMATION_PVP2, TeamType::E_TYPE_REAL_PVP}}) {
        Game game;
        Player& me = game.server.player;
        me.cards = {MakeCreature(game.server, Named::LEAFWRAP, 18), MakeCreature(game.server, Named::FINCH, 7)};
        game.LogIn();
        const std::string grown = std::to_string(me.cards[0].id), young = std::to_string(me.cards[1].id);
        const auto lead = [&](const std::string& team) {
            HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{TeamType::E_TYPE_PVE, team}}});
            game.Settle();
        };
        lead(grown + "," + young);
        XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES, shown);
        game.TapAt("XwEnterGameUI/CloseButton");
        CHECK_EQ(me.GetTeam(type).size(), 2u, type);
        lead(young);
        CHECK_EQ(me.GetTeam(type).size(), 1u, type);
    }
}
