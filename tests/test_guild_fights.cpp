// Guild fights, from the guild's window to the result and back.
#include "Battles.h"
#include "Clock.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "Formationtype.h"
#include "Guilds.h"
#include "KitCamera.h"
#include "RequestTest.h"
#include "Tasks.h"
#include "TestClient.h"
#include "Touch.h"
#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwInstanceType.h"
#include "guild_boss.h"
#include "guild_war.h"
#include "mail.h"
#include "named_places.h"

namespace {

struct GuildFighter : Fighter {
    explicit GuildFighter(Formationtype formation) : Fighter({int(formation)}, 70) {  // strong enough to do some damage
        JoinGuild(server, Own(), player.info.id);
        Poll();
        Open("XwGuild");
    }
    Guild& Own() { return GetGuilds(server).front(); }
    void FightAndReturn() {
        WaitFor([] { return InBattle(); });
        FightUntil([this] { return ShowsText("BATTLE_RS_BACK"); });
        ExpectTextShown(XwBattleDataMgr::now.m_battleIsWin ? "BATTLE_RS_WIN" : "BATTLE_RS_LOSE");
        if (ShowsText("CONFIRM")) {  // the guild war first shows the damage
            TapText("CONFIRM");
            Frames(5);
        }
        TapText("BATTLE_RS_BACK");
        WaitFor([] { return !InBattle(); });
        Wait(1);
        Settle();
    }
};

}  // namespace

TEST("Guild war: a place is chosen on the map, and fights there count") {
    Clock::Set(DateTime(2026, 5, 1, 9, 10));
    GuildFighter game(Formationtype::FORMATION_PVP_GULIDWAR);
    game.TapText("GUILD_WAR_MAP");
    game.TapAt("GuildWar");
    game.ExpectShown(Text("GUILD_WAR_FIGHTS_LEFT", 5));
    game.TapText("GUILD_WAR_FIGHT");
    game.TapText("CONFIRM");
    game.FightAndReturn();
    CHECK(game.server.Last<AddGuildWarRankInfoCS>().hurtNum > 0);
    CHECK_EQ(CountDone(game.player, TaskKind::HELP_GUILD), 1);
    game.ExpectShown(Text("GUILD_WAR_FIGHTS_LEFT", 4));
    Clock::Set(DateTime(2026, 5, 1, 10, 1));  // the next round: an unclaimed reward comes by mail
    game.Poll();
    CHECK_EQ(std::ranges::count(game.player.mails, "行会战的份", &MailMsg::title), 1);
    UnionWar::Request();
    game.Settle();
    game.TapText("GUILD_WAR_FIGHT");
    game.ExpectShown(Text("GUILD_WAR_TAKEN") + Text("GUILD_WAR_FIGHT_AT_ASK", "软草坡"));
    Clock::Release();
}

TEST("An impossible damage report in the guild war doesn't take the other members' rewards") {
    const FakeClock war(DateTime(2026, 5, 1, 9, 10));
    TestServer server;
    TestClient honest{server, server.player}, changed{server, server.GetPlayer("changed")};
    server.CreateAvatar(changed.player, "小满", "VN2_Hero_Mai");
    for (const auto& [client, hurt] : {std::pair(&honest, 1'000), {&changed, 1'000'000}}) {
        client->LogIn();
        JoinGuild(server, GetGuilds(server).front(), client->player.info.id);
        client->Ask(StartGuildWarCS{.checkPointId = Named::SOFT_SLOPE});
        client->Ask(AddGuildWarRankInfoCS{.hurtNum = hurt});
    }
    FakeClock::Set(DateTime(2026, 5, 1, 9, 50));
    const int gold = honest.player.CountItem(Player::GOLD);
    honest.Ask(GetGuildWarRewardCS{.checkPointId = Named::SOFT_SLOPE});
    CHECK(honest.player.CountItem(Player::GOLD) > gold);
}

TEST("Damage in the guild war counts for the guild that the player belonged to at that time") {
    constexpr int MANY_FIGHTS = 20;
    FightRequestTest fighter;
    TestServer& server = fighter.game.server;
    const PlayerId self = fighter.player.info.id;
    Guild &before = GetGuilds(server).front(), &now = GetGuilds(server).back();
    JoinGuild(server, before, self);
    for (int i = 0; i < MANY_FIGHTS; ++i) {
        BeginBattle(fighter.player, {.kind = XwInstanceType::E_TYPE_GUILD, .opponent = Named::SOFT_SLOPE});
        fighter.Ask(AddGuildWarRankInfoCS{.hurtNum = 5'000});
    }
    std::erase_if(before.members, [=](const Guild::Member& member) { return member.id == self; });
    JoinGuild(server, now, self);
    fighter.Ask(GuildWarRankInfoCS{});
    const auto ranks = fighter.Get<GuildWarRankInfoSC>().list.at(0).info;
    CHECK_EQ(ranks.at(0).allianceId, now.id);  // the player's own guild comes first
    CHECK_EQ(ranks.at(1).allianceId, before.id);
    CHECK(ranks.at(0).hurtNum < ranks.at(1).hurtNum);
}

TEST("A late reply about one guild boss doesn't appear in the window of another") {
    GuildFighter game(Formationtype::UNION_PVE_FORMATION);
    const auto tap = [&](const char* path) {  // also if something covers it
        const Ref<Object> button = game.Find(path).at(0);
        Touch::Tap(button->GetAbove<KitCamera>()->WorldToScreen(button->GetPosition()).Flat());
        game.Wait(1);
    };
    game.TapText("GUILD_BOSSES");
    game.TapText("GUILD_BOSS_GO");
    const auto getName = [&] { return game.Text("UnionPveInstanceWindow/Sprite/Label"); };
    const std::string wounded = getName();
    game.Own().bossHealth.begin()->second /= 2;
    game.server.Next(TestServer::HANGING, RefreshAllianceDungeonProCS::MESSAGE);
    tap("UnionPveInstanceWindow/Button");
    tap("UnionPveInstanceWindow/Row/BlueButton");
    tap("Bosses/Scroll/Grid/2/GreenButton");
    game.server.Release();
    game.Settle();
    game.ExpectShown(getName() == wounded ? "50%" : "100%");
}

TEST("A guild boss keeps its damage after a fight, and the player's damage is ranked") {
    GuildFighter game(Formationtype::UNION_PVE_FORMATION);
    game.TapText("GUILD_BOSSES");
    game.server.Next(TestServer::HANGING, AllianceDungeonBossCS::MESSAGE);
    game.TapText("GUILD_BOSS_GO");
    game.Wait(1);
    const Object& fight = *game.Find("UnionPveInstanceWindow/Row/GreenButton").at(0);
    Touch::Tap(fight.GetAbove<KitCamera>()->WorldToScreen(fight.GetPosition()).Flat());  // before its state has arrived
    game.Frames(2);
    CHECK(!game.ShowsText("GUILD_TRIES_USED_UP"));
    game.server.Release();
    game.Settle();
    game.Wait(1);
    game.ExpectShown("100%");
    game.TapText("GUILD_BOSS_FIGHT");
    game.FightAndReturn();
    const int damage = game.server.Last<endAllianceFightCS>().dmgCount;
    CHECK(damage > 0);
    game.ExpectShown(Text("GUILD_BOSS_TRIES_LEFT", 2));
    game.ExpectShown(std::to_string(damage));
    CHECK(!game.Shows("100%"));

    game.TapText("GUILD_BOSS_FIGHT");
    game.WaitFor([] { return GuildFighter::InBattle(); });
    UnionDataLogic::Instance->m_unionPveBattleMaxTurnCount = 1;  // ends the fight before the boss is beaten
    game.FightAndReturn();
    CHECK(!XwBattleDataMgr::now.m_battleIsWin);

    // No extra tries are sold once the boss is beaten.
    for (auto& [boss, left] : game.Own().bossHealth) left = 0;
    game.TapText("GUILD_BACK");
    game.TapText("GUILD_BOSS_GO");
    game.TapText("GUILD_BOSS_MORE");
    game.ExpectTextShown("GUILD_BOSS_IS_AWAKE");
}
