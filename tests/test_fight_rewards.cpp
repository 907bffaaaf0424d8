// The server's part in fights against opponents that the computer plays: whether they can begin, what they cost, and
// what they bring.
#include "Battles.h"
#include "Days.h"
#include "FakeClock.h"
#include "GuildScience.h"
#include "Guilds.h"
#include "ItemType.h"
#include "Lures.h"
#include "Pvp.h"
#include "RequestTest.h"
#include "Tables.h"
#include "Tasks.h"
#include "Trips.h"
#include "World.h"
#include "XwInstanceType.h"
#include "XwProtocol.h"
#include "catching_zone.h"
#include "guild_war.h"
#include "home_land_boss.h"
#include "incense_lures.h"
#include "item_tables.h"
#include "items_root.h"
#include "long_stairs.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "old_door.h"
#include "personality_root.h"
#include "rec_table.h"
#include "treasure_hunt.h"
#include "valley_for_two.h"
#include "wild_encounters.h"

namespace {

constexpr int CHAMPION = 110390015;

// All requests that can report the end of a fight, each reporting a win.
std::vector<AnyRequest> GetWinReports(const TestServer& server) {
    std::vector<AnyRequest> reports{PassLevelCS{}, AddGuildWarRankInfoCS{.hurtNum = 9},
                                    EndHomelandBossFightCS{.damageCount = 9}};
    for (const auto& [id, type] : server.GetRequests())
        for (int i = 1; i <= type->last; ++i) {
            const rec::Field& field = type->fields[i];
            if (field.kind != rec::Kind::Bool || !std::set<std::string>{"isWin", "win"}.contains(field.name)) continue;
            AnyRequest& report = reports.emplace_back(PassLevelCS{});
            report.msgId = id;
            report.body = {char(field.tag), 1};
        }
    return reports;
}

}  // namespace

TEST("A fight pays once, only if it has begun, and only by the report for its kind") {
    constexpr int HOME_LAND_BOSS = 119900051;
    FightRequestTest fighter;
    const auto reports = GetWinReports(fighter.game.server);
    CHECK(reports.size() > 10);
    const auto paysNothing = [&](const AnyRequest& report) {
        const rec::List<ItemMsg> before = fighter.player.items;
        fighter.Ask(report);
        // Other clients can't leave these two without an answer. They begin them even if the server refuses.
        const bool isAnswered =
            report.msgId == AddGuildWarRankInfoCS::MESSAGE || report.msgId == EndHomelandBossFightCS::MESSAGE;
        return fighter.Refusal().empty() == isAnswered && fighter.player.items == before;
    };
    for (const AnyRequest& report : reports) CHECK(paysNothing(report), report.msgId);
    for (const int bossWithOwnRequest : {CHAMPION, HOME_LAND_BOSS})
        CHECK(fighter.IsRefused(StartLevelCS{.levelId = bossWithOwnRequest}), bossWithOwnRequest);
    fighter.Ask(StartLevelCS{.levelId = Named::A_DOU});
    for (const AnyRequest& report : reports)
        CHECK(report.msgId == PassLevelCS::MESSAGE || paysNothing(report), report.msgId);
    CHECK(!fighter.IsRefused(PassLevelCS{}));
    CHECK(fighter.IsRefused(PassLevelCS{}));
}

TEST("A fight that the player can't pay for can't be won") {
    constexpr int GRASS = 301;
    const struct {
        AnyRequest begin;
        int price;
        AnyRequest win;
    } fights[] = {
        {EnemyAppearedCS{.grassId = GRASS}, Player::TIRED, PassLevelCS{}},
        {StartLevelCS{.levelId = Named::A_DOU}, Player::ACTION_POINTS, PassLevelCS{}},
        {DogzTrialStartBattleCS{.itemId = Named::OLD_KEY}, Named::OLD_KEY, DogzTrialEndBattleCS{.isWin = true}},
    };
    FightRequestTest fighter;
    fighter.player.Get<Battles>().wins[Named::A_DOU] = 1;  // the first time is free
    for (const auto& fight : fights) {
        fighter.player.items.clear();
        CHECK(fighter.IsRefused(fight.begin), fight.begin.msgId);
        CHECK(fighter.IsRefused(fight.win), fight.win.msgId);
        fighter.player.items = {{.itemId = fight.price, .itemCount = 50}};
        fighter.Ask(fight.begin);
        CHECK(fighter.player.CountItem(fight.price) < 50, fight.begin.msgId);
        fighter.Ask(fight.win);
        CHECK_EQ(fighter.Refusal(), "");
    }
}

TEST("Leaving a fight uses up the items used in it, and the fight can't be won any more") {
    FightRequestTest fighter;
    fighter.player.items = {{.itemId = Named::DEWBERRY_JUICE, .itemCount = 3}};
    BeginBattle(fighter.player, {.kind = XwInstanceType::E_TREASURE_BATTLE, .opponent = 1});
    fighter.Ask(PassLevelCS{.remainCardNum = -1, .usedItem = {{.itemId = Named::DEWBERRY_JUICE, .num = 1}}});
    CHECK(fighter.Refusal().empty() && fighter.player.CountItem(Named::DEWBERRY_JUICE) == 1);
    CHECK(fighter.IsRefused(TreasureFightResultCS{.isWin = true}));
}

TEST("Lost fights cost nothing, and give experience only a few times a day") {
    FightRequestTest fighter;
    fighter.player.info.level = 100;
    const auto lose = [&](int times) {
        for (; times > 0; --times) {
            fighter.Ask(StartLevelCS{.levelId = Named::A_DOU});
            fighter.Ask(PassLevelCS{.remainCardNum = -1, .damageCount = INT_MAX});
        }
        return std::pair(int(fighter.player.cards[0].level), int(fighter.player.cards[0].exp));
    };
    const auto before = lose(0), some = lose(10);
    CHECK(some > before);
    CHECK(lose(3) == some);
}

TEST("Wins reported from the catching zone count only as far as there was time for them") {
    FightRequestTest fighter;
    EndStory(fighter.player);
    fighter.player.AddItem({.itemId = Named::ZONE_TICKET, .itemCount = 2});
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    const auto win = [&](int times) {
        for (; times > 0; --times) {
            BeginWildBattle(fighter.player, {.opponent = 1});
            fighter.Ask(EndHuntingBattleCS{.isWin = true});
        }
        return GetSeason(fighter.player, HUNT).wins;
    };
    int wins = 0;
    for (int visit = 0; visit < 2; ++visit) {  // a new ticket doesn't allow more
        fighter.Ask(EnterSceneCS{});
        fighter.Ask(EnterSceneCS{.sceneId = Named::CATCHING_ZONE});
        wins = win(20);
    }
    CHECK_EQ(fighter.player.CountItem(Named::ZONE_TICKET), 0);
    CHECK_EQ(wins, 12);
    FakeClock::Set(DateTime(2026, 5, 1, 12, 1));
    CHECK_EQ(win(20), wins + 12);
}

TEST("NPCs behind closed roads can't be fought, and the zone attracts no creatures once its time is over") {
    constexpr int ZONE_GRASS = 961;
    FightRequestTest fighter;
    Player& player = fighter.player;
    player.info.level = 1;
    const auto refuses = [&](int whom) { return fighter.IsRefused(StartLevelCS{whom}); };
    CHECK(refuses(Named::SHEN_DU));
    CHECK(!refuses(Named::SUIZIS_SCARECROW));  // an opponent for practice
    EndStory(player);
    CHECK(!refuses(Named::SHEN_DU));

    const FakeClock noon(DateTime(2026, 5, 1, 12));
    player.Get<World>().area = Named::CATCHING_ZONE;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 500});
    const auto burn = [&] {
        fighter.Ask(IncenseInfoCS{.infos = {{.grassId = ZONE_GRASS}}});
        return !fighter.IsRefused(IncenseUsingItemCS{});
    };
    CHECK(burn());
    const int met = fighter.player.Get<Lure>().enemies.at(0).id;
    FakeClock::Set(DateTime(2026, 5, 1, 12, 31));
    // Other clients begin the fight anyway, and leave the zone as soon as they are told to.
    const auto isToldToLeave = [&](const AnyRequest& request) {
        CHECK(!fighter.IsRefused(request));
        return std::ranges::count(fighter.replies, ExitHuntingSC::MESSAGE, &RspMsgCntx::msgType) > 0;
    };
    CHECK(!isToldToLeave(IncenseStartCS{.enemyPid = met}));
    CHECK(isToldToLeave(EndHuntingBattleCS{.isWin = true}));
    CHECK(!burn());
    for (int i = 0; i < 2; ++i) {  // other clients can't move after this, so they need to hear each time how to leave
        CHECK(fighter.IsRefused(EnemyAppearedCS{.grassId = ZONE_GRASS}));
        CHECK_EQ(fighter.Get<ExitHuntingSC>().exit, 0);
    }
}

TEST("Opponents of the four masters can't be fought below the level at which their window offers them") {
    FightRequestTest fighter;
    const auto& masters = GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList;
    const auto& opponents = masters.at(size_t(Days::Today()) % masters.size()).m_levelList;
    const struct {
        size_t opponent;
        int level;
    } rows[] = {{0, 25}, {4, 58}};
    for (const auto& [opponent, level] : rows)
        for (const bool isOldEnough : {false, true}) {
            fighter.player.info.level = level - !isOldEnough;
            fighter.player.AddItem({.itemId = Player::ACTION_POINTS, .itemCount = 100});
            const StartLevelCS request{.levelId = opponents.at(opponent)};
            CHECK_EQ(!fighter.IsRefused(request), isOldEnough, opponent);
        }

    fighter.player.info.level = 48;  // enough for the last fight in older versions
    fighter.player.Get<Battles>().wins[opponents.at(4)] = 1;
    fighter.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    CHECK(!fighter.IsRefused(StartLevelCS{.levelId = opponents.at(4)}));
}

TEST("Fights bring more experience the stronger the opponent is, but not if they are repeated") {
    constexpr int LEVEL = 30, USUAL = 15, FLIGHTS = 7, DRAUGHT = 110380003;  // a boss of the valley for two
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    FightRequestTest fighter;
    Player& player = fighter.player;
    player.info.level = LEVEL;
    player.AddItem({.itemId = Player::ACTION_POINTS, .itemCount = 100});
    const auto begin = [&](const AnyRequest& request) {  // returns the experience that a win would bring
        fighter.Ask(request);
        CHECK_EQ(fighter.Refusal(), "");
        int experience = 0;
        for (const ItemMsg& item : player.Get<Battles>().now.reward)
            if (item.itemId == Player::EXPERIENCE) experience += item.itemCount;
        return experience;
    };
    const auto climb = [&] {
        std::vector<int> all;
        for (int flight = 1; flight <= FLIGHTS; ++flight) {
            all.push_back(begin(EnterChampionBattleCS{.enterId = flight}));
            fighter.Ask(EndChampionBattleCS{.isWin = true});
        }
        return all;
    };
    const std::vector<int> first = climb();
    CHECK(std::ranges::adjacent_find(first, std::greater_equal()) == first.end() && first.back() > 3 * USUAL);
    fighter.Ask(ResetChampionCS{});
    CHECK(climb() == std::vector<int>(FLIGHTS, USUAL));

    const auto& masters = GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList;
    const StartLevelCS master{.levelId = masters.at(size_t(Days::Today()) % masters.size()).m_levelList.at(0)};
    CHECK(begin(master) > USUAL);
    fighter.Ask(PassLevelCS{});
    CHECK_EQ(begin(master), USUAL);

    const DoubleZoneChallengeCS boss{.id = DRAUGHT, .diff = 2};
    player.Get<Valley>().maxDifficulty = boss.diff;
    CHECK(begin(boss) > 0);
    player.info.level = 2 * LEVEL;
    CHECK_EQ(begin(boss), 0);
    player.info.level = LEVEL;
    const auto win = [&] {
        fighter.Ask(DoubleZoneChallengeFinishCS{.win = true});
        fighter.Ask(DoubleZoneRefreshCS{});  // brings the boss back
    };
    CHECK(begin(boss) > 0);
    win();
    CHECK_EQ(begin(boss), 0);

    // A fight counts for the day on which it began.
    FakeClock::Set(DateTime(2026, 5, 2, 23, 59));
    CHECK(begin(boss) > 0);
    FakeClock::Set(DateTime(2026, 5, 3));
    win();
    CHECK(begin(boss) > 0);
}

TEST("A guild's notes and sciences and a carried item raise the experience of creatures") {
    constexpr int FEEDING = 500400001;  // a study book; its last chapter is about feeding
    FightRequestTest fighter;
    fighter.player.info.level = 70;
    fighter.player.cards[0].level = 60;
    Guild& guild = GetGuilds(fighter.game.server).front();
    guild.sciences.tecs = {{.tecId = int(GuildScience::NOTES)}};
    guild.studies = {};
    const auto win = [&] {
        fighter.player.cards[0].exp = 0;
        BeginWildBattle(fighter.player, {.opponent = 1, .enemies = {{.petId = Named::BONFIRE_FOX, .level = 99}}});
        fighter.Ask(PassLevelCS{});
        CHECK_EQ(fighter.Refusal(), "");
        return int(fighter.player.cards[0].exp);
    };
    const int usual = win();
    JoinGuild(fighter.game.server, guild, fighter.player.info.id, Guild::MEMBER);
    CHECK_EQ(win(), usual);
    guild.studies.attrs = {{.attrId = FEEDING, .level = 4}};
    const int withNotes = win();
    guild.sciences.tecs[0].level = 5;
    const int withBoth = win();
    CHECK(usual > 0 && withNotes > usual && withBoth > withNotes, usual, withNotes, withBoth);

    constexpr int EXPERIENCE = 9;  // a kind of carried item
    const auto& items = GetTable<XwLocalItemList>("items").m_itemList;
    const auto helps = std::ranges::find_if(items, [](const XwLocalItemInfo& item) {
        return item.m_equipEffectInfo && item.m_equipEffectInfo->m_equipmentType == EXPERIENCE;
    });
    fighter.player.cards[0].equipments = {{.itemId = helps->m_id, .pos = CarriedPlace::ITEM}};
    CHECK(win() > withBoth);
}
