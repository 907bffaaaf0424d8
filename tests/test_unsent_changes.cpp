// Other servers leave simple changes to the client, and don't send the creature or team again.
#include "Awakening.h"
#include "Game.h"
#include "HttpMgr.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "XwCharacterDataMgr.h"
#include "XwItem.h"
#include "XwSkillDataMgr.h"
#include "XwTeamsData.h"
#include "creature_awakening.h"
#include "creature_growth.h"
#include "creature_moves.h"
#include "formations.h"
#include "game_session.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"

namespace {

struct QuietServer : Game {
    QuietServer(Card card, const rec::List<ItemMsg>& items) {
        card.id = 1;
        Card other = SampleCreature(Named::SESAME, 20);  // strengthens others
        other.id = 2;
        server.player.info.level = 60;
        server.player.cards = {card, other};
        server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,0,0,0,0,0"}};
        server.player.items = items;
        LogIn();
        server.edit = [](Frames::Record& record) {
            for (const int id : {int(ProtocolId::E_GET_CHARACTER_LIST_1401), int(GetFormationsSC::MESSAGE),
                                 int(ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108)})
                if (record.msgId == id) record = {HeartBeatCS::MESSAGE};
        };
        skipsSyncCheck = true;  // bonuses change, too, which only the server knows
    }
    template <class T>
    void Ask(const T& request) {
        HttpMgr::HttpCmdRequest(request);
        Settle();
    }
};

// What players do to a creature.
Card Pick(const Card& card) {
    Card state{.exp = card.exp,
               .level = card.level,
               .strengthenExp = card.strengthenExp,
               .strengthenLevel = card.strengthenLevel,
               .skills = card.skills};
    state.awakenLevel = card.awakenLevel;
    state.awakenExp = card.awakenExp;
    return state;
}

}  // namespace

static void Grow(const std::function<void(QuietServer&)>& disturb) {  // called before each request
    const Card card = SampleCreature(Named::LEAFWRAP, 20);
    const int breakfast = Awakening::GetBreakfasts(card).at(0)->m_id;
    rec::List<ItemMsg> items = {{.itemId = Player::GOLD, .itemCount = 90'000}};
    for (const int id : {int(Named::BEAN_BUN), int(Named::ORE), int(XwItem::ID::E_SKILL_BOOK), breakfast})
        items.push_back({.itemId = id, .itemCount = 30});
    QuietServer game(card, items);
    Card before = Pick(card);
    const auto check = [&](const auto& request) {
        disturb(game);
        game.Ask(request);
        game.Poll();  // gets a lost reply
        const Card after = Pick(*game.server.player.FindCard(1));
        CHECK(!(after == before), request.MESSAGE);
        CHECK_EQ(Pick(*XwCharacterDataMgr::GetPbCard(1)), after);
        before = after;
    };
    CardUpgradeData meal{.cardId = 1};
    meal.usingItems.push_back({.itemId = Named::BEAN_BUN, .num = 3});
    check(CardUpgradeCS{.datalist = {meal}});
    check(CardStrengthenCS{.cardId = 1, .usingCardIds = {2}});
    check(CardAwakenCS{.awakenCardId = 1, .items = {{breakfast, 7}}});
    const auto move = std::ranges::find_if(
        card.skills, [](const Skill& skill) { return XwSkillDataMgr::GetActiveSkillInfo(skill.skillId)->m_power > 0; });
    check(CardUpSkillsCS{.cardId = 1, .skillIds = {move->skillId}});
    SwapSkillOrderCS order{.cardId = 1};
    for (const Skill& skill : card.skills)
        if (skill.using_) order.skillId.insert(order.skillId.begin(), skill.skillId);
    check(order);
}

TEST("Creatures grow as the player has paid for, even if the server doesn't send them again") {
    Grow([](QuietServer&) {});
}

TEST("Creatures that the server sends again grow only once, even if the reply comes late or in another order") {
    for (const auto fault : {TestServer::VANISHED, TestServer::CUT_OFF, TestServer::REFUSED})
        for (const bool moves : {false, true})
            Grow([=](QuietServer& game) {
                game.server.edit = {};
                game.skipsSyncCheck = false;
                game.server.movesReplies = moves;
                game.server.Next(fault);
            });
}

TEST("A saved team is ready to fight, even if the server doesn't send it again") {
    QuietServer game(SampleCreature(Named::LEAFWRAP, 20), {});
    const auto count = [](Formationtype type) { return XwTeamsData::GetFormation(type).GetCards().size(); };
    XwTeamsData::Save(TeamType::E_TYPE_RoYAL, "2,1,0,0,0,0");
    XwTeamsData::Save(TeamType::E_TYPE_SAFARI_TYPE, "2,1,0,0,0,0");
    XwTeamsData::SavePveTeam({XwCharacterDataMgr::GetPbCard(1), XwCharacterDataMgr::GetPbCard(2)});
    game.Settle();
    CHECK_EQ(count(Formationtype::FORMATION_PVP_ROYAL), 2u);
    CHECK_EQ(count(Formationtype::FORMATION_PVE), 2u);
    CHECK_EQ(XwTeamsData::GetSafariCardList().at(0)->id, 2);
    const Card& second = *XwCharacterDataMgr::GetPbCard(2);
    CHECK(XwCharacterDataMgr::IsAllFormationing(second));
    game.server.edit = {};  // all servers send the teams that a creature has left
    game.Ask(EasyShuttleOfExitFormationCS{.petId = 2});
    CHECK(!XwCharacterDataMgr::IsAllFormationing(second));
    CHECK_EQ(XwTeamsData::GetPveTeamCardList().size(), 1u);
}
