// What happens by date: new days, weeks and seasons, mails, and data that the server pushes.
#include "Bots.h"
#include "Buying.h"
#include "Clock.h"
#include "Drops.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "KitScroll.h"
#include "Letters.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "PetCenterBuffMgr.h"
#include "Pvp.h"
#include "RequestTest.h"
#include "SampleHouse.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "World.h"
#include "XwComeResourceWindow.h"
#include "XwCountdown.h"
#include "XwFetterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwProtocol.h"
#include "XwRechargeRankRun.h"
#include "XwSetRedPoint.h"
#include "XwTaskController.h"
#include "XwTaskItem.h"
#include "XwTaskWindow.h"
#include "XwUIDataMgr.h"
#include "XwUIResearch.h"
#include "arena.h"
#include "battle_pass.h"
#include "daily_sign_in.h"
#include "deposit_treasure_lottery.h"
#include "errand.h"
#include "game_session.h"
#include "guild_science_tables.h"
#include "guild_tree.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "home_land_training.h"
#include "home_land_workshop.h"
#include "invitations.h"
#include "item_shops.h"
#include "light_tower.h"
#include "mail.h"
#include "mall_catalogue.h"
#include "mines.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "nap_pavilions.h"
#include "payment_rewards.h"
#include "pets_root.h"
#include "player_account.h"
#include "prize_wheels.h"
#include "seven_day_targets.h"
#include "stamina.h"

namespace {

constexpr int SPECIES = 170100000;

struct Heard {  // counts how often the client receives a message
    int msgId, count = 0;
    explicit Heard(int id) : msgId(id) { Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &Heard::Hear); }
    ~Heard() { Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &Heard::Hear); }
    void Hear(const RspMsgCntx& reply) { count += reply.msgType == msgId; }
};

// As in games that were saved before the server used its machine's time zone.
struct OldCalendar {
    int64_t hour = 0;  // of the last request, since 1970 in UTC+8
    SAVED("calendar", hour)
};

int CountIn(const MailMsg& mail, int itemId) {
    int count = 0;
    for (const ItemMsg& item : mail.award_list) count += item.itemId == itemId ? int(item.itemCount) : 0;
    return count;
}

}  // namespace

TEST("The first request after midnight counts for the new day") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 59));
    Game game;
    Player& player = game.server.player;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    const auto rest = [&] {
        const int before = player.CountItem(Player::TIRED);
        HttpMgr::HttpCmdRequest(BugFatigueCS{});
        game.Settle();
        return player.CountItem(Player::TIRED) > before;
    };
    int bought = 0;
    while (rest()) ++bought;
    CHECK_EQ(bought, 5);
    for (player.vipLv = 2; rest();) ++bought;
    CHECK_EQ(bought, 7);  // as the VIP offer says
    game.Open("XwRegn");
    game.Tap(Text("SIGN_IN_DAY", 1));
    game.TapText("CONFIRM");

    FakeClock::Set(DateTime(2026, 3, 4, 0, 0, 5));
    CHECK(rest());  // the first request counts for the new day
    game.Tap(Text("SIGN_IN_DAY", 2));
    game.TapText("CONFIRM");
    CHECK_EQ(XwLocalActivityDataMgr::Instance->m_signIn.loginCount, 2);
    CHECK_EQ(game.server.Count(GetLoginAwardCS::MESSAGE), 2);
}

TEST("While the server handles a request, its clock stands still, even at midnight") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 59, 59));
    TestServer server;
    const int64_t today = Days::Today();
    server.WithLock([&] {  // which requests take, too
        FakeClock::Set(DateTime(2026, 3, 4));
        server.GetPlayer("player");  // takes the lock again and releases it
        CHECK_EQ(Days::Today(), today);
    });
    CHECK_EQ(Days::Today(), today + 1);
}

TEST("A reply that is delayed past midnight uses up nothing of the new day") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 59, 55));
    Game game;
    game.server.Next(TestServer::VANISHED);
    HttpMgr::HttpCmdRequest(ReceiveVorlCenterRewardCS{});
    game.Settle();
    FakeClock::Set(DateTime(2026, 3, 4, 0, 0, 5));
    game.Poll();
    CHECK_EQ(PetCenterBuffMgr::Instance->GetPetCenterInfo()->receiveNum, 3);
}

TEST("A nap's bonus lasts for half an hour, also for a player who logs in again") {
    const DateTime noon(2026, 3, 3, 12);
    const FakeClock clock(noon);
    Game game;
    Player& player = game.server.player;
    const auto isRested = [&](DateTime time) {
        FakeClock::Set(time);
        game.LogIn();
        return PetCenterBuffMgr::Instance->HavePetCenterInfo();
    };
    DateTime woken = noon;
    for (int days = 0; days < 9 && !isRested(woken); ++days) {  // some naps only bring an item
        woken = noon.AddSeconds(days * 86400);
        FakeClock::Set(woken);
        TestClient client{game.server, player};
        client.LogIn();
        client.Ask(ReceiveVorlCenterRewardCS{});
    }
    CHECK(isRested(woken.AddSeconds(29 * 60)));
    CHECK(!isRested(woken.AddSeconds(31 * 60)));
}

TEST("An item that a nap has brought is shown once, in the nap's window") {
    Game game;
    int lucky = 1;
    while (!RandomStream(lucky).Chance(0.3f)) ++lucky;
    GetDice(game.server).Seed(lucky);
    HttpMgr::HttpCmdRequest(ReceiveVorlCenterRewardCS{});
    game.Settle();
    CHECK_EQ(game.Count("PetCenterRewardWindow(Clone)/*/Panel/Grid/*"), 1);
    CHECK(!IsActive(Engine::FindOne<XwComeResourceWindow>()), "the reward is shown twice");
}

TEST("After a week away, one login is counted, and unclaimed rewards come by mail") {
    const FakeClock sunday(DateTime(2026, 3, 8, 12));
    Game game;
    Player& player = game.server.player;
    player.info.level = 9;  // too low for the valley's common goals
    OpenPayments(game);
    game.Poll();
    player.Get<AccPaGetEventSC>().accpay.at(0) = 0;  // reached, but not claimed
    player.mails.clear();
    SendMail(game.server, player, "慢慢看", "不急。");

    FakeClock::Set(DateTime(2026, 3, 17, 12));
    game.LogIn();
    HttpMgr::HttpCmdRequest(GetLoginCountCS{});  // as the main screen does
    game.Settle();
    CHECK_EQ(XwLocalActivityDataMgr::Instance->m_signIn.loginCount, 2);
    CHECK_EQ(player.Get<TargetActivityInfoSC>().date, 10);
    game.Open("XwMailbox");
    CHECK_EQ(game.Texts("Grid/*/Tip/Name"), (Strings{"慢慢看", "上周落下的"}));
    CHECK_EQ(game.Texts("Title/Date"), (Strings{Text("MAILBOX_DAYS_LEFT", 21), Text("MAILBOX_DAYS_LEFT", 30)}));
    game.TapText("TAKE_IT");
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::COPPER_BELL), 3);
    std::set<int64_t> busy;  // days on which bots did something for their guilds
    for (const Guild& guild : GetGuilds(game.server))
        for (const AllianceTaskLog& line : guild.task.log) busy.insert(line.logTime / Days::LENGTH);
    CHECK(busy.size() > 2, busy.size());

    FakeClock::Set(DateTime(2026, 4, 10, 12));
    game.Poll();
    CHECK(player.mails.empty());
    FakeClock::Set(DateTime(2026, 4, 11, 12));  // the server runs while the player is away
    SendMail(game.server, player, "屋子没喊到", "瓦片还你。");
    for (const int month : {6, 8}) {
        FakeClock::Set(DateTime(2026, month, 1, 12));
        game.Poll();
        CHECK_EQ(std::ranges::count(player.mails, "屋子没喊到", &MailMsg::title), month == 6);
    }
}

TEST("Rewards that weren't claimed in time aren't lost") {
    const FakeClock monday(DateTime(2026, 3, 2, 12));
    Game game;
    Player& player = game.server.player;
    player.info.level = 16;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    game.LogIn();
    const auto ask = [&](const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    };
    // 36 yuan pay for one draw of the ring and a fifth of the next
    Buy(game, 200100012);
    Buy(game, 200100011);
    ask(DepTreasureCS{});
    ask(DepTreasureLotteryCS{.type = 1});
    for (TargetActivityReward& step : player.Get<TargetActivityInfoSC>().topRewardInfo->rewards) step.state = 1;
    for (const int day : {9, 16, 23}) {  // one of the weeks has the activity for spent dew
        for (int i = 0; i < 12; ++i) ask(TurntableCS{});
        FakeClock::Set(DateTime(2026, 3, day, 12));
        ask(DepTreasureCS{});
        const DepTreasureSC& ring = player.Get<DepTreasureSC>();
        CHECK(ring.leftNum == 3 + 1 && ring.curRecharge == 6, ring.leftNum, ring.curRecharge);
    }
    const auto count = [&](const char* title) { return std::ranges::count(player.mails, title, &MailMsg::title); };
    CHECK_EQ(count("露水钱"), 1);
    CHECK_EQ(count("头七天落下的"), 1);
    const auto letter = std::ranges::find(player.mails, "头七天落下的", &MailMsg::title);
    CHECK(CountIn(*letter, 101101111) == 1 && CountIn(*letter, Named::HEART_BELL) == 1);
    CountTask(player, TaskKind::FIGHT, 0, 50);  // too late for the targets of the first week
    game.Poll();
    FakeClock::Set(DateTime(2026, 3, 24, 12));
    game.Poll();
    CHECK_EQ(count("头七天落下的"), 1);
}

TEST("An invited friend who passes two rewarded levels at once brings both rewards") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    Game game;
    Player& player = game.server.player;
    auto& friends = player.Get<InvCodeSC>().info1;
    friends.push_back({.name = "阿禾", .lv = 14});
    for (const int hour : {13, 14}) {
        FakeClock::Set(DateTime(2026, 5, 1, hour));
        game.Poll();
        friends[0].lv = 30;
    }
    const auto letter = std::ranges::find(player.mails, "你带来的人长大了", &MailMsg::title);
    CHECK(letter != player.mails.end() && CountIn(*letter, Named::COPPER_BELL) == 2 + 4);
}

TEST("Unclaimed rewards for daily logins come by mail when their calendar restarts") {
    const FakeClock noon(DateTime(2026, 3, 3, 12));
    Game game;
    Player& player = game.server.player;
    game.LogIn();
    player.Get<GetLoginCountSC>().loginCount = 28;  // without claiming anything
    game.Poll();
    FakeClock::Set(DateTime(2026, 3, 4, 12));
    game.Poll();
    const auto letter = std::ranges::find(player.mails, "天天来坐坐", &MailMsg::title);
    CHECK(letter != player.mails.end() && CountIn(*letter, 101101161) == 1);
}

TEST("The mailbox keeps 50 mails, preferably those with items, and has a red dot for new ones") {
    Game game;
    Player& player = game.server.player;
    player.mails.clear();
    HttpMgr::HttpCmdRequest(GetMailCS{});
    game.Settle();
    CHECK(!XwSetRedPoint::IsOn("MailboxBtn"));
    SendMail(game.server, player, "gift", "", {{.itemId = Player::GOLD, .itemCount = 1}});
    for (int i = 0; i < 50; ++i) SendMail(game.server, player, std::to_string(i), "");
    CHECK(player.mails.size() == 50 && player.mails[0].title == "gift" && player.mails[1].title == "1");
    game.Poll();
    CHECK(XwSetRedPoint::IsOn("MailboxBtn"));
}

TEST("Changed data is pushed once, whatever has changed it") {
    Game game;
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    const Heard titles(TitleInfoSyncS::MESSAGE);
    game.Poll();
    const size_t before = XwPersonalityDataMgr::Instance->m_titles.titleInfo.size();
    CHECK(titles.count == 0 && XwFetterDataMgr::Instance->m_FettersData.empty());
    for (const int species : {1011, 1021, 1041})
        player.cards.push_back({.id = CreatureId(species), .cardId = SpeciesId(SPECIES + species)});
    player.info.level = 20;
    player.AddItem({.itemId = Named::TIMBER, .itemCount = 20});  // for a mount
    for (int i = 0; i < 3; ++i) game.Poll();
    CHECK_EQ(titles.count, 1);
    CHECK_EQ(XwPersonalityDataMgr::Instance->m_titles.titleInfo.size(), before + 1);
    CHECK(!XwFetterDataMgr::Instance->m_FettersData.empty());
    CHECK(XwPersonalityDataMgr::MountRedContainId(2));
}

TEST("A rank pays by mail for a week after a fight, and on the 1st, when scores are halved") {
    const FakeClock noon(DateTime(2026, 3, 24, 12));
    Game game;
    Player& player = game.server.player;
    HttpMgr::HttpCmdRequest(StartChallengeCS{});
    game.Settle();
    HttpMgr::HttpCmdRequest(EndChallengeCS{.isWin = true});
    game.Settle();
    while (GetRank(game.server, ARENA, GetSeason(player, ARENA)) < 2)
        Score(player, ARENA, true);  // without fights, which are limited per day
    Score(player, GYM, true);
    const int score = GetSeason(player, ARENA).score;  // of the second rank
    player.mails.clear();
    FakeClock::Set(DateTime(2026, 3, 25, 12));
    game.Poll();
    CHECK_EQ(player.mails.size(), 1u);
    CHECK_EQ(CountIn(player.mails.back(), Named::SPARRING_TOKEN), 10);

    FakeClock::Set(DateTime(2026, 3, 30, 12));  // a Monday
    game.Poll();
    CHECK_EQ(player.mails.size(), 2u);  // one mail for all days
    CHECK_EQ(CountIn(player.mails.back(), Named::SPARRING_TOKEN), 5 * 10);
    CHECK(player.mails.back().msgStr.find("井台") != std::string::npos);
    FakeClock::Set(DateTime(2026, 4, 12, 12));
    game.Poll();
    CHECK_EQ(CountIn(player.mails.back(), Named::SPARRING_TOKEN), 10);
    CHECK_EQ(CountIn(player.mails.back(), Player::CRYSTAL), 40);
    CHECK_EQ(GetSeason(player, ARENA).score, score / 2);
    FakeClock::Set(DateTime(2026, 5, 2, 12));
    game.Poll();
    CHECK_EQ(std::ranges::count(player.mails, "名次的份", &MailMsg::title), 3);  // no fight since
}

TEST("Each week has an activity of its own, whose unclaimed rewards come by mail") {
    const FakeClock noon(DateTime(2026, 3, 3, 12));
    Game game;
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    for (int id = 1; id <= 6; ++id)
        player.cards.push_back({.id = CreatureId(id), .cardId = SPECIES + 1041, .level = 80});
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,2,3,4,5,6"}};
    std::set<int> seen;
    for (const int day : {3, 10, 17, 24}) {
        FakeClock::Set(DateTime(2026, 3, day, 12));
        game.Poll();
        for (const Activity& activity : player.Get<GetActivityListSC>().activityList)
            if (activity.activityId >= 121 && activity.activityId <= 123) seen.insert(activity.activityId);
        CHECK_EQ(seen.size(), size_t(day < 17 ? day / 7 + 1 : 3));
        CountTask(player, TaskKind::FIGHT, 0, 130);  // points that aren't spent by Sunday
        game.Poll();
    }
    CHECK_EQ(std::ranges::count(player.mails, "谁带得好", &MailMsg::title), 1);
    const auto letter = std::ranges::find(player.mails, "攒拳头", &MailMsg::title);
    CHECK(letter != player.mails.end() && CountIn(*letter, Named::BELL_CHIPS) == 120 + 20);  // for 100 and 20 points
}

TEST("On Monday, a ranking contest pays by mail and restarts") {
    const FakeClock noon(DateTime(2026, 3, 3, 12));
    Game game;
    Player& player = game.server.player;
    const auto countPrizes = [&] { return std::ranges::count(player.mails, "充值榜", &MailMsg::title); };
    game.LogIn();
    Buy(game, 200100013);
    FakeClock::Set(DateTime(2026, 3, 8, 23));
    game.Poll();
    CHECK_EQ(countPrizes(), 0);
    for (const int day : {9, 16}) {
        FakeClock::Set(DateTime(2026, 3, day, 0, 1));
        game.Poll();
        CHECK_EQ(countPrizes(), 1);  // no purchase since
    }
    FakeClock::Set(DateTime(2026, 4, 1));  // purchases also give points for the month
    game.Poll();
    const auto letter = std::ranges::find(player.mails, "上个月落下的", &MailMsg::title);
    CHECK_EQ(CountIn(*letter, Named::MEAT_BUN), 3);
}

TEST("After its season, the pass restarts, and unclaimed gifts come by mail") {
    const FakeClock noon(DateTime(2026, 3, 3, 12));
    Game game;
    Player& player = game.server.player;
    auto& pass = player.Get<BattlePassInfoSC>();
    TaskData& task = pass.taskInfos.at(0).tasks.at(0);
    task.progress = task.target;
    task.item->rewardItems[0].itemCount = 300;  // two levels
    player.mails.clear();
    FakeClock::Set(DateTime(2026, 4, 7, 12));
    game.Poll();
    CHECK(pass.info->level == 0 && pass.info->exp == 0);
    CHECK_EQ(std::ranges::count(player.mails, "上一季落下的", &MailMsg::title), 1);
}

TEST("Bots gain levels, work for their guilds and raid mines") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    Game game;
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    const int young = Bots()[6].level;
    player.info.level = 30;
    player.cards.push_back({.id = 77, .cardId = SPECIES + 1041, .level = 20});
    int raids = 0;
    for (int day = 2; day < 30; ++day) {
        HttpMgr::HttpCmdRequest(BeginMinerCS{.id = 1, .mineCardsList = {77}});
        game.Settle();
        FakeClock::Set(DateTime(2026, 5, day, day % 2 ? 12 : 18));
        HttpMgr::HttpCmdRequest(StopMinerCS{.id = 1});
        game.Settle();
        const Mine mine = player.Get<GetMinesSC>().mine.at(0);
        raids += mine.defendFailTimes + mine.defendSuccessTimes;
        CHECK_EQ(mine.itemMsg.at(0).itemCount, 40 * (100 + mine.defendSuccessAdd + mine.defendFailAdd) / 100);
        HttpMgr::HttpCmdRequest(StopMinerCS{.id = 1, .isGetAward = true});
        game.Settle();
    }
    player.Get<GetMinesSC>().mine.at(0).itemIdList = {Named::ORE};  // a search for what is found there anyway
    HttpMgr::HttpCmdRequest(BeginMinerCS{.id = 1, .mineCardsList = {77}, .itemId = Named::ORE});
    game.Settle();
    FakeClock::Set(DateTime(2026, 5, 29, 18));
    HttpMgr::HttpCmdRequest(StopMinerCS{.id = 1});
    game.Settle();
    CHECK_EQ(player.Get<GetMinesSC>().mine.at(0).itemMsg.size(), 1u);
    CHECK(raids > 0 && raids < 28);
    CHECK(Bots()[6].level >= young + 14 && Bots()[6].level <= young + 51);
    const Guild& guild = GetGuilds(game.server).front();
    CHECK(guild.members[0].merit > 420 + 28 / 2);
    CHECK(!guild.bossDamage.empty() && !guild.task.log.empty() &&
          GetScience(&guild, GuildScience::HALL).m_scienceLv > 1);
    for (const House& house : AdvanceHouses(game.server))  // bots sow again after the harvest
        for (const House::Plot& plot : house.plots)
            CHECK(!plot.plantId || plot.ripeAt > Clock::UnixMs() - 4 * 3'600'000);
}

TEST("Bots at the highest level still differ, and stay within the game's limits") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    Game game;
    game.skipsSyncCheck = true;
    game.server.player.info.level = 70;
    FakeClock::Set(DateTime(2028, 5, 1, 12));
    std::set<int> known;
    for (const Bot& bot : Bots()) known.insert(DescribeAnybody(game.server, bot.id).petsGetCount);
    CHECK(known.size() > 8 && *known.rbegin() <= std::ssize(GetTable<XwLocalCharacterList>("pets").m_characterList));
    game.LogIn();
    XwUIResearch::OpenPage(XwUIResearch::PEAK);
    game.Settle();
    game.TapText("Peak_Tab_Ranking");
    const Strings climbers = game.Texts("Ranking/*/Text");  // place, name, floor
    CHECK(std::stoi(climbers.at(2)) <= std::stoi(Text("E_TOP_GRADE_TOP_LV")) && climbers.at(2) != climbers.at(5));
    XwRechargeRankRun::Open(XwRechargeRankRun::SPENT);
    game.Settle();
    const Strings spenders = game.Texts("XwRechargeRankSan1(Clone)/Text");  // place, name, dew, grade
    CHECK(spenders.at(2) != spenders.at(6));
}

TEST("A new player's first mail is kept for 30 days") {
    TestServer server;
    TestClient newcomer{server, server.GetPlayer("newcomer")};
    newcomer.LogIn();
    newcomer.Ask(CreatePlayerCS{.name = "小禾", .modelName = "VN2_Hero_He"});
    newcomer.Ask(GetMailCS{});
    CHECK_EQ(newcomer.player.mails.at(0).liveTime, 30 * Days::LENGTH);
}

TEST("NPCs write once to players who have reached a level; the first mail's code works once") {
    Game game;
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    CHECK_EQ(player.mails.size(), 1u);
    CHECK_EQ(CountIn(player.mails[0], Named::COPPER_BELL), 3);
    CHECK_EQ(player.mails[0].playerInfo->name, "老纪");
    CHECK(player.mails[0].msgStr.find('\n') != std::string::npos, player.mails[0].msgStr);
    player.info.level = 24;
    game.Poll();
    game.Poll();
    CHECK_EQ(player.mails.size(), 7u);
    const int before = player.CountItem(Named::GRASS_BELL);
    for (const char* code : {"晚饭六点", "Wanfan liudian"}) {  // the same code
        HttpMgr::HttpCmdRequest(SendCDKeyCS{.cdkey = code});
        game.Settle();
    }
    CHECK_EQ(player.CountItem(Named::GRASS_BELL), before + 5);
}

TEST("Three of the eight daily tasks are the same every day, the others rotate") {
    constexpr int DAYS = 8, TASKS_PER_DAY = 8, FIXED_DAILY_TASKS = 3;
    FakeClock time(DateTime(2026, 3, 3, 8));
    Game game;
    game.server.player.info.level = 60;
    EndStory(game.server.player);  // tasks don't lead to places that are still closed
    game.LogIn();
    std::map<int, int> days;  // by task
    for (int day = 0; day < DAYS; ++day) {
        FakeClock::Set(DateTime(2026, 3, 3 + day, 8));
        game.Poll();
        const auto today = XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_DAY);
        CHECK_EQ(today.size(), size_t(TASKS_PER_DAY));
        for (const TaskData& task : today) ++days[task.taskId];
    }
    CHECK_EQ(std::ranges::count(days, DAYS, &std::pair<const int, int>::second), FIXED_DAILY_TASKS);
    CHECK(days.size() > 25, days.size());
}

TEST("Each day begins once, at midnight in the time zone of the server's machine") {
    const auto travel = [](const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    };
    Days::fixedZone.reset();
    travel("CET-1CEST,M3.5.0,M10.5.0/3");
    Clock::Set(DateTime(2027, 3, 26, 18, 30));
    TestServer server;
    Player& player = server.player;
    player.Get<OldCalendar>().hour = Clock::UnixMs() / 3600'000 + 8 - 24;  // the last request was a day ago
    player.Load(player.Save());
    TestClient client{server, player};
    client.LogIn();
    const auto countAt = [&](const DateTime& utc) {  // days that have begun since then
        Clock::Set(utc);
        client.Ask(HeartBeatCS{});
        return player.Get<GetLoginCountSC>().loginCount;
    };
    CHECK_EQ(countAt(DateTime(2027, 3, 26, 22, 59)), 1);  // had already begun in UTC+8 at the last request
    CHECK_EQ(countAt(DateTime(2027, 3, 26, 23, 1)), 2);
    CHECK_EQ(countAt(DateTime(2027, 3, 28, 21, 59)), 3);  // summer time has begun
    CHECK_EQ(countAt(DateTime(2027, 3, 28, 22, 1)), 4);

    travel("EST5EDT,M3.2.0,M11.1.0");
    player.Get<GuildDay>().sold = {1};
    CHECK_EQ(countAt(DateTime(2027, 3, 29, 3, 59)), 4);
    CHECK(player.Get<GuildDay>().sold.empty());         // what happens every few hours goes on
    CHECK_EQ(countAt(DateTime(2027, 3, 29, 4, 1)), 4);  // the day that had begun before the journey
    CHECK_EQ(countAt(DateTime(2027, 3, 30, 4, 1)), 5);
    Clock::Release();
}

TEST_EACH("The day ends by the main screen's clock, which shows the server's time zone", MOMENTS,
          const Moment& moment) {
    moment.Begin();
    Days::fixedZone = 5 * 3600 + 1800;
    const DateTime time = moment.utc.AddSeconds(*Days::fixedZone);
    const FakeClock still(time);
    Game game;
    game.server.player.Get<World>() = {};
    EndStory(game.server.player);
    game.LogIn();
    game.Wait(4);
    game.Settle();
    game.ExpectShown(time.ToString("yyyy.MM.dd  HH:mm:ss"));
    XwTaskWindow::Open(XwTaskWindow::DAY_TASK_TAB);
    game.Settle();
    const std::string left = DateTime((time.Date().AddDays(1) - time).ticks).ToString("HH mm ss");
    CHECK_EQ(game.Text("Day/Note"), Text("TASK_DAY_LEFT", 0, left.substr(0, 2), left.substr(3, 2), left.substr(6)));
}

TEST("After the clock was a year ahead, shops still change, and stamina still comes back") {
    RequestTest asker;
    Player& player = asker.game.server.player;
    const auto look = [&](const DateTime& now) {
        Clock::Set(now);
        asker.Ask(BlackShopCS{});
        const int first = asker.Get<BlackShopSC>().itmes[0].id;
        asker.Ask(RecoverFatigueCS{});
        return first;
    };
    player.AddItem({.itemId = Player::TIRED, .itemCount = -50});
    const int ahead = look(DateTime(2027, 5, 1, 9));
    auto& bell = player.Get<MallInfoSC>().expendList.at(0);
    bell.prevTime = Clock::UnixMs();
    const auto errand = [&] {
        asker.Ask(requestSendTaskInfoCS{});
        return asker.Get<requestSendTaskInfoSC>().sendTaskInfos[0];
    };
    player.cards = {{.id = 2, .cardId = Named::LEAFWRAP, .level = 5}, {.id = 3, .cardId = Named::LEAFWRAP, .level = 5}};
    asker.Ask(startSendTaskCS{.sendTaskId = errand().sendTaskId, .cardIdList = {3}});
    const auto takes = errand().remainTime;
    CHECK(look(DateTime(2026, 5, 1, 9)) != ahead);
    CHECK(takes > 0 && errand().remainTime > 0 && errand().remainTime <= 2 * takes, errand().remainTime);
    const int strength = player.CountItem(Player::TIRED);
    look(DateTime(2026, 5, 1, 10));
    CHECK(player.CountItem(Player::TIRED) > strength);
    look(DateTime(2026, 5, 2, 9));
    CHECK(bell.prevTime < Clock::UnixMs());
    Clock::Release();
}

TEST("After the clock was a day ahead, nothing that takes time takes longer than usual") {
    Clock::Set(DateTime(2026, 5, 2, 9));
    RequestTest asker;
    TestServer& server = asker.game.server;
    Player& player = server.player;
    player.info.level = 60;
    player.cards = {{.id = 2, .cardId = Named::LEAFWRAP, .level = 5}, {.id = 3, .cardId = Named::LEAFWRAP, .level = 5}};
    for (const int money : {int(Player::GOLD), TILES}) player.AddItem({.itemId = money, .itemCount = 5000});
    GiveHouse(server, 1, 1, player);
    JoinGuild(server, GetGuilds(server)[0], player.info.id);
    asker.Ask(WorkShopInfoCS{1, 1});
    for (const AnyRequest& request :
         std::initializer_list<AnyRequest>{BeginPlantCS{1, 1, 1, 1}, WorkShopHandleCS{.id = 101, .petIds = {2}},
                                           HomelandHouseBidCS{.areaId = 1, .houseId = 3, .price = 900},
                                           TrainingCardFosterCS{.id = 101, .saleState = {{.seatId = 1, .cardId = 2}}},
                                           BeginMinerCS{.id = 1, .mineCardsList = {3}}, SetLightTowerCS{.buffId = 1},
                                           StartChallengeCS{.targetId = Bots()[0].id}, EndChallengeCS{}}) {
        asker.Ask(request);
        CHECK_EQ(asker.Refusal(), "");
    }
    const auto look = [&] {
        const auto get = [&]<class T>(T, const AnyRequest& request) {
            asker.Ask(request);
            return asker.Get<T>();
        };
        const auto grows = [&](int house, size_t plot) {
            return get(GetFarmInfoSC(), GetFarmInfoCS{1, house}).farm.at(plot).endTime;
        };
        return std::vector<int64_t>{
            grows(1, 0),
            grows(2, 1),  // the player's own plot, and a neighbour's
            get(WorkShopInfoSC(), WorkShopInfoCS{1, 1}).info->time,
            get(GetHomelandHouseBidInfoSC(), GetHomelandHouseBidInfoCS{1, 3}).infos.at(0).remainingTime,
            get(GetMinesSC(), GetMinesCS()).mine.at(0).startTime,
            get(ArenaInfoSC(), ArenaInfoCS()).remainingChallengeTime,
            get(PlayerAllianceTreeInfoSC(), PlayerAllianceTreeInfoCS()).nextStageTime};
    };
    const auto takes = look();
    CHECK(std::ranges::min(takes) > 0);
    const auto getBell = [&]() -> MallExpendModel& { return player.Get<MallInfoSC>().expendList.at(0); };
    getBell().prevTime = Clock::UnixMs();
    Clock::Set(DateTime(2026, 5, 1, 9));
    CHECK_EQ(look(), takes);
    asker.Ask(GetLightTowerCS{});  // the lamp's bonus has run out instead of lasting longer
    CHECK_EQ(asker.Get<VorlCenterBuff>(GetLightTowerCS::MESSAGE).buffTime, 0);
    asker.game.LogIn();
    CHECK_EQ(getBell().prevTime, 0);       // the free summon is available
    Clock::Set(DateTime(2026, 5, 1, 10));  // an hour of training at home
    asker.Ask(GetAllTrainingListInfoCS{});
    CHECK_EQ(asker.Get<GetAllTrainingListInfoSC>().infos.at(0).fosterInfos.at(0).currExp, 300);
    Clock::Release();
}

TEST("Windows that are open on Sunday night switch to the new week") {
    using enum OpenUIStyle;
    DateTime midnight(2026, 6, 22);
    FakeClock now(midnight.AddSeconds(-10));
    Game game;
    game.server.player.info.level = 60;
    game.LogIn();
    game.Open("XwActivityIng");
    game.Tap("师傅请客");
    game.TapText("TASK_GO");
    CHECK(game.Visible("Sprite_DoubleDrop"));  // masters give double rewards for a week
    CHECK(game.Find("XwEnterWinPVE/Scroll").at(0)->Get<KitScroll>()->GetProgress() > 0);  // the list scrolls to them
    FakeClock::Set(midnight);
    game.Poll();
    CHECK(!game.Visible("Sprite_DoubleDrop"));
    midnight = midnight.AddDays(7);
    FakeClock::Set(midnight.AddSeconds(-10));
    XwUIDataMgr::OpenUI(OPENUI_EGG);
    game.Settle();
    CHECK(game.Visible("Right/Banner"));  // only at weekends
    for (const OpenUIStyle event : {OPENUI_EGG, OPENUI_GROUP_BUY, OPENUI_LIMITED, OPENUI_THEME, OPENUI_STAGES,
                                    OPENUI_RANK_COIN, OPENUI_RANK_DEW}) {
        FakeClock::Set(midnight.AddSeconds(-10));
        XwUIDataMgr::OpenUI(event);
        game.Settle();
        FakeClock::Set(midnight);
        game.Wait(20);
        game.Settle();
        if (event == OPENUI_EGG) CHECK(!game.Visible("Right/Banner"));
        for (const auto& left : Engine::FindAll<XwCountdown>(false)) CHECK(!left->IsOver(), event);
        midnight = midnight.AddDays(7);
    }
}
