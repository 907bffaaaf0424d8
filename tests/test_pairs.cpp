#include "CombinedMoves.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitScroll.h"
#include "SampleCreatures.h"
#include "Tables.h"
#include "XwCharacterDataMgr.h"
#include "XwHeroesWindow.h"
#include "XwNewFetterComingWindow.h"
#include "XwSkillDataMgr.h"
#include "combined_move_tables.h"
#include "combined_moves.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "pets_root.h"
#include "skill_root.h"
#include "stamina.h"

TEST("A pair grows closer with every fight together, and can upgrade its combined move for gold") {
    constexpr int FIRE = 9;
    Game game;
    Player& me = game.server.player;
    me.info.level = 30;
    me.cards = {SampleCreature(Named::SAILEAR, 12)};
    me.cards[0].id = 1;
    me.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,2,0,0,0,0"}};
    me.items = {{.itemId = Player::GOLD, .itemCount = 2500}, {.itemId = Named::THICK_BOOKLET, .itemCount = 1}};
    game.LogIn();
    CHECK(XwCharacterDataMgr::Instance->m_fetterIntimacyList.empty());
    me.cards.push_back(SampleCreature(Named::FLAMETAIL, 20));
    me.cards[1].id = 2;
    const auto beat = [&] {
        HttpMgr::HttpCmdRequest(GetBuyFatigueInfoCS{});
        game.Settle();
    };
    game.LogIn();
    beat();
    for (int fight = 0; fight < 40; ++fight) RaisePairFriendship(me);
    beat();
    CHECK_EQ(XwCharacterDataMgr::Instance->m_fetterIntimacyList.at(0).value, 40);
    const auto& more = XwCharacterDataMgr::GetPbCard(2)->fettersbattleAttributeAdd;
    CHECK(more.size() == 1 && more[0].vorlElement == FIRE && std::abs(more[0].value - 1.02f) < 0.001f);

    XwHeroesWindow::CreateAndShowFetterWindow();
    game.Settle();
    game.server.edit = [](Frames::Record& record) {  // other servers may not send the new level
        if (record.msgId == CombineSkillInfosSC::MESSAGE) record.body.clear();
    };
    KitBox::On(game.Find("Upgrade").at(0)).Click();
    game.Settle();
    CHECK_EQ(XwCharacterDataMgr::GetFetterSkillLv(2), 2);
    CHECK_EQ(me.CountItem(Player::GOLD), 500);
    KitBox::On(game.Find("Upgrade").at(0)).Click();
    game.Settle();
    game.ExpectTextShown("BUY_GOLD_TITLE");
}

TEST("Creatures keep their combined moves when they evolve, whichever way") {
    const auto& pets = GetTable<XwLocalCharacterList>("pets");
    for (const auto& pair : GetTable<XwLocalSkillList>("skill").m_combineSkillList)
        for (const auto& forms : {pair.m_firstCharacterInfoList, pair.m_secondCharacterInfoList})
            for (const auto& form : forms)
                for (const auto& next : pets.m_characterList)
                    if (next.m_prePetId == form.m_id || next.m_id == FindSpecies(form.m_id)->m_superiorId)
                        CHECK(FindRow(forms, &XwLocalCombineSkillInfo::CharacterInfo::m_id, next.m_id), pair.m_name,
                              next.m_name);
}

TEST("The list of combined moves scrolls to the new one that the player wants to see") {
    Game game;
    const auto& pairs = XwSkillDataMgr::m_data->m_combineSkillList;
    for (const XwLocalCombineSkillInfo& pair : pairs)
        for (const auto& family : {pair.m_firstCharacterInfoList, pair.m_secondCharacterInfoList}) {
            game.server.player.cards.push_back(SampleCreature(family[0].m_id, 20));
            game.server.player.cards.back().id = CreatureId(int64_t(game.server.player.cards.size()));
        }
    game.LogIn();
    const auto see = [&](const XwLocalCombineSkillInfo& pair) {
        const auto first = XwCharacterDataMgr::GetLocalCharacter(pair.m_firstCharacterInfoList[0].m_id);
        XwNewFetterComingWindow::Create({{&pair, first, first}});
        game.TapText("NEW_FETTER_VIEW");
        return game.Find("Fetter/Scroll").at(0)->Get<KitScroll>()->GetProgress();
    };
    CHECK_EQ(see(pairs.front()), 0.0f);
    CHECK_EQ(see(pairs.back()), 1.0f);
}
