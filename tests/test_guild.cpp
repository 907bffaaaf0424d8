#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "Days.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "Limits.h"
#include "LoginData.h"
#include "PlayTime.h"
#include "ProtocolId.h"
#include "RequestTest.h"
#include "SampleCreatures.h"
#include "Shops.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "Touch.h"
#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "UnionWindow.h"
#include "Utf.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwChatPanel.h"
#include "XwComeResourceWindow.h"
#include "XwGuild.h"
#include "XwGulidWarHall.h"
#include "XwPlayer.h"
#include "XwTaskDataMgr.h"
#include "XwUserDataMgr.h"
#include "chat.h"
#include "elf_center_root.h"
#include "game_session.h"
#include "guild.h"
#include "guild_boss.h"
#include "guild_guardians.h"
#include "guild_prayer.h"
#include "guild_shop.h"
#include "guild_skills.h"
#include "guild_tree.h"
#include "guild_war.h"
#include "masters.h"
#include "mounts.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_people.h"
#include "named_places.h"

namespace {

constexpr int BOT_MEMBER = 900004;

// A player of level 30 with some money; in a guild of bots unless `post` is negative.
struct GuildGame : Game {
    explicit GuildGame(int post = -1) {
        server.player.info.level = 30;
        for (const int item : {Named::JAM, MERIT, int(Player::GOLD), int(Player::CRYSTAL)})
            server.player.AddItem({.itemId = item, .itemCount = 5000});
        if (post >= 0) JoinGuild(server, Own(), server.player.info.id, post);
        LogIn();
        Settle();
    }
    Guild& Own() { return GetGuilds(server).front(); }
    void OpenRoom(const char* tab) {
        Open("XwGuild");
        TapText(tab);
    }
};

}  // namespace

TEST("A player applies to a guild, becomes a member and leaves") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));  // between two wars: members can't leave during a war
    GuildGame game;
    UnionWindow::OpenUnionWindow();
    game.Settle();
    CHECK_EQ(game.Count("GuildRow(Clone)"), 3);
    game.Tap("铃响三声");
    game.ExpectShown("一声开门，两声上茶，三声散会。");

    game.Type("InputField", "晚饭");
    for (int i = 0; i < 2; ++i) {  // the second one sends no request
        Keys::Press("Enter");
        game.Settle();
        game.Wait(1);
    }
    CHECK_EQ(game.Count("GuildRow(Clone)"), 1);
    const Strings row = game.Texts("GuildRow(Clone)/*");
    game.TapText("GUILD_APPLY");
    CHECK_EQ(game.server.Last<ApplyForAllianceCS>().allianceId, game.Own().id);
    game.Poll();
    CHECK(UnionDataLogic::IsJoinUnion() && XwPlayer::Instance->m_guildName == "晚饭会");
    CHECK_EQ(game.Count("MemberRow(Clone)"), 4);
    CHECK(std::ranges::count(row, "3/" + std::to_string(UnionDataLogic::GetGuildMaxNum(game.Own().level))), row);

    game.TapText("GUILD_LEAVE");
    game.TapText("CONFIRM");
    CHECK(!UnionDataLogic::IsJoinUnion());
    CHECK_EQ(game.Count("GuildRow(Clone)"), 3);
    Clock::Release();
}

TEST("After leaving a guild that accepted them during a look at the ranking, players see all guilds again") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));  // between two wars: members can't leave during a war
    GuildGame game;
    game.Open("XwGuild");
    game.Type("InputField", "晚饭");
    game.TapText("GUILD_SEARCH");
    game.TapText("GUILD_RANKING");
    JoinGuild(game.server, game.Own(), game.server.player.info.id);
    game.Poll();
    CHECK(UnionDataLogic::IsJoinUnion());
    game.TapAt("XwGuildRank/CloseButton");
    game.TapText("GUILD_LEAVE");
    game.TapText("CONFIRM");
    CHECK_EQ(game.Count("GuildRow(Clone)"), 3);
    Clock::Release();
}

TEST("Before players leave their guild, they are told which rewards and merit they would lose") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));
    GuildGame game(Guild::MEMBER);
    game.Own().lanterns = 0;
    game.Open("XwGuild");
    game.TapText("GUILD_LEAVE");
    game.ExpectShown(Text("GUILD_LEAVE_ASK"));  // nothing else
    game.TapText("CANCEL");

    game.Own().lanterns = 100;
    game.Own().Find(game.server.player.info.id)->merit = 7;
    HttpMgr::HttpCmdRequest(AllianceInfoCS{});
    game.Poll();
    game.TapText("GUILD_LEAVE");
    game.ExpectShown(Text("GUILD_LEAVE_BASKET") + "\n" + Text("GUILD_LEAVE_MERIT", 7) + "\n" + Text("GUILD_LEAVE_ASK"));
    game.TapText("CONFIRM");
    CHECK(!UnionDataLogic::IsJoinUnion());
    Clock::Release();
}

TEST("Searching a guild by name finds all matches, also more than fit on a page") {
    GuildGame game;
    for (int i = 0; i < 7; ++i) GetGuilds(game.server).push_back({.id = 500 + i, .name = "茶会" + std::to_string(i)});
    game.Open("XwGuild");
    game.Type("InputField", "茶会");
    game.TapText("GUILD_SEARCH");
    CHECK_EQ(game.Count("GuildRow(Clone)"), 7);
    game.Tap("茶会3");
    game.TapText("GUILD_RANKING");
    game.TapAt("XwGuildRank/CloseButton");
    CHECK_EQ(game.Count("GuildRow(Clone)"), 7);  // the player has only looked elsewhere
    CHECK_EQ(game.Texts("Joining/Node/Text").at(0), "茶会3");
}

TEST("The list of guilds shows a member limit even if the server doesn't send one") {
    GuildGame game;
    game.server.NextReply(AllianceJoinListSC{.alliances = {{.id = 1, .level = 1, .currnetPop = 3}}}, 9003);
    game.Open("XwGuild");
    game.ExpectShown("3/" + std::to_string(UnionDataLogic::GetGuildMaxNum(1)));
}

TEST("Founding a guild costs dew; a president can't leave while there are members") {
    GuildGame game;
    const int money = int(game.server.player.CountItem(Player::CRYSTAL));
    game.Open("XwGuild");
    game.TapText("GUILD_FOUND");
    game.TapText("GUILD_FOUND_IT");
    game.ExpectTextShown("GUILD_NAME_EMPTY");
    game.Type("GuildName", "一二三四五六七八九");  // the field cuts it at 16 units, which is still too long
    game.TapText("GUILD_FOUND_IT");
    game.ExpectTextShown("NAME_TOO_LONG");
    game.Type("GuildName", "[门槛会]");
    game.TapText("GUILD_FOUND_IT");
    game.ExpectShown("这个名字不行，换一个吧。");
    game.Type("Panel/InputField", "一\n二\n三\n四");
    game.TapText("GUILD_FOUND_IT");
    game.ExpectTextShown("GUILD_NOTICE_MANY_LINES");
    game.Type("Panel/InputField", "");
    game.Type("GuildName", "门槛会");
    for (int i = 0; i < 2; ++i) {
        Keys::Press("Enter");
        game.Settle();
    }
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), money);  // Enter only moves on to the notice
    game.Own().applicants = {game.server.player.info.id};            // an application of the player to another guild
    game.TapText("GUILD_FOUND_IT");
    CHECK(game.Own().applicants.empty());
    CHECK_EQ(game.server.player.CountItem(Player::CRYSTAL), money - 100);
    CHECK(UnionDataLogic::IsPresident());

    Guild* own = EditGuild(game.server, game.server.player.info.id);
    if (!own) return;
    Guild& guild = *own;
    CHECK_EQ(guild.notice, "");
    game.TapAt("Notice");
    game.Type("InputField", "灯亮着就进来。");
    game.TapText("CONFIRM");
    game.ExpectTextShown("GUILD_NOTICE_WRITTEN");
    CHECK_EQ(guild.notice, "灯亮着就进来。");
    const PlayerId late = guild.applicants.back();
    guild.applicants.pop_back();
    game.TapText("GUILD_APPLICATIONS");
    guild.applicants.push_back(late);
    game.Poll();
    game.ExpectShown(FindBot(late)->name);  // applications that arrive while the list is open are added
    const PlayerId unseen = Bots().front().id;
    guild.applicants.push_back(unseen);
    game.TapText("GUILD_ACCEPT_ALL");
    CHECK_EQ(int(guild.members.size()), 4);
    CHECK_EQ(std::exchange(guild.applicants, {}), std::vector{unseen});
    const int needs = guild.minLevel;
    game.server.NextError("等一下", ApplyRequireSetCS::MESSAGE);
    for (int i = 0; i < 2; ++i) {
        game.TapAt("MoreButton");
        game.Settle();
    }
    CHECK_EQ(guild.minLevel, needs + 1);  // the first request was refused
    game.TapText("GUILD_BACK");
    game.TapText("GUILD_LEAVE");
    game.ExpectTextShown("GUILD_HAND_OVER_FIRST");

    const Guild::Member leaving = *guild.Find(BOT_MEMBER);
    game.Tap("别踩麦子");
    game.server.WithLock([&] { std::erase_if(guild.members, [](const auto& one) { return one.id == BOT_MEMBER; }); });
    game.TapText("GUILD_PROMOTE");
    game.TapText("CONFIRM");
    game.ExpectShown("人已经走了。");
    Keys::Press("Escape");
    guild.members.push_back(leaving);

    game.Tap("别踩麦子");
    game.TapText("GUILD_PROMOTE");
    game.TapText("CONFIRM");
    CHECK_EQ(guild.Find(BOT_MEMBER)->post, int(Guild::DEPUTY));
    game.Tap("别踩麦子");
    game.TapText("GUILD_HAND_OVER");
    game.TapText("CONFIRM");
    CHECK(UnionDataLogic::GetPost() == UnionDataLogic::MEMBER);
    game.TapText("GUILD_APPLICATIONS");
    game.ExpectTextShown("GUILD_LEADERS_ONLY");
}

TEST("A guild's notice can't be longer or have more lines than its window allows") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    JoinGuild(server, GetGuilds(server).front(), server.player.info.id, Guild::PRESIDENT);
    for (const auto& [notice, fits] : {std::pair<std::string, bool>{"六点\n开饭\n", true},
                                       {std::string(100, 'x'), true},
                                       {std::string(101, 'x'), false},
                                       {"\n\n\n", false}}) {
        asker.Ask(SetAllianceNoticeCS{.notice = notice});
        CHECK(asker.Refusal().empty() == fits, notice);
    }
}

TEST("The longest notice of a guild can be read to its end, by members and by players who look for a guild") {
    const std::string line = "今晚八点在大院里集合，别迟到啊。", notice = line + "\n" + line + "\n" + line;
    CHECK(Utf::Weight(notice) <= Limits::GUILD_NOTICE);
    for (const int post : {-1, int(Guild::MEMBER)}) {
        GuildGame game(post);
        game.Own().notice = notice;
        game.Open("XwGuild");
        game.Settle();
        int shown = 0;
        for (const auto& label : Engine::FindAll<KitLabel>(false)) {
            if (label->GetText() != notice) continue;
            ++shown;
            CHECK_EQ(label->GetLetterCount(), int(Utf::Decode(notice).size()), post);
        }
        CHECK_EQ(shown, 1, post);
    }
}

TEST("Other clients are told by two messages in which guild the player is, and about a new post") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));
    TestServer server;
    server.player.info.level = 30;
    server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 5000});
    Guild& guild = GetGuilds(server).front();
    TestClient client{server, server.player};
    // Returns the guild and the post that the messages after the reply name.
    const auto getMembership = [&](const std::vector<Frames::Record>& replies, int request) {
        int fromNotice = -1;
        bool isAnswered = false;
        AllianceInfo own;
        for (const Frames::Record& record : replies) {
            isAnswered |= record.msgId == request;
            if (isAnswered && record.msgId == 9000) own = rec::Decode<AllianceInfo>(record.body);
            if (!isAnswered || record.msgId != 9016) continue;
            const auto notice = rec::Decode<AllianceNoticeSC>(record.body);
            if (notice.noticeType == 2) fromNotice = notice.targetId;
        }
        CHECK_EQ(own.allianceId, fromNotice);
        return std::pair(own.allianceId, own.postion);
    };
    client.LogIn();
    const auto ask = [&](const AnyRequest& request) { return getMembership(client.Ask(request), request.msgId); };
    const auto joined = client.Ask(ApplyForAllianceCS{.allianceId = guild.id});
    CHECK_EQ(getMembership(joined, 9005), std::pair(guild.id, 0));
    // Until then, they show one of their two lists of guilds.
    CHECK_EQ(Read<AllianceInfoSC>(joined, 9002).id, guild.id);
    CHECK_EQ(Read<AllianceInfo>(joined, 9001).allianceId, guild.id);
    guild.Find(server.player.info.id)->post = Guild::PRESIDENT;
    const PlayerId successor = guild.members.at(1).id;
    CHECK_EQ(ask(AllianceOperationCS{.operType = 1, .targetId = successor}), std::pair(guild.id, 0));
    // They repeat a request after a lost reply. It is refused, but tells them again.
    for (int i = 0; i < 2; ++i) CHECK_EQ(ask(AllianceOperationCS{.operType = 3}), std::pair(0, 0));
    for (int i = 0; i < 2; ++i) CHECK(ask(CreateAllianceCS{.name = "门槛会"}).first > 0);
    CHECK(ask(ApplyForAllianceCS{.allianceId = guild.id}).first > 0);
    // When their guild window opens, it asks for the rankings, but not for the player's post.
    CHECK_EQ(Read<AllianceInfo>(client.Ask(AllianceRankingCS{}), 9001).postion, int(Guild::PRESIDENT));
    Clock::Release();
}

TEST("Other clients get empty replies instead of refusals when they ask for what a player doesn't have in a guild") {
    TestServer server;
    TestClient client{server, server.player};
    for (const Frames::Record& record : client.LogIn())
        CHECK(record.msgId != 9016 || rec::Decode<AllianceNoticeSC>(record.body).noticeType != 1);  // no red dot
    CHECK(Read<AllianceInfoSC>(client.Ask(AllianceInfoCS{}), 9002).name.absent());
    Guild& guild = GetGuilds(server).front();
    guild.applicants = {BOT_MEMBER};
    JoinGuild(server, guild, server.player.info.id);
    CHECK(Read<ApplyForAllianceListSC>(client.Ask(ApplyForAllianceListCS{}), 9007).items.empty());
}

TEST("Other clients get a result for each fight with a guild's boss, since they can't leave it after a refusal") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    JoinGuild(server, GetGuilds(server).front(), server.player.info.id);
    // Returns whether the player is told of a reward, and whether they get one.
    const auto fight = [&](int damage) {
        const int merit = server.player.CountItem(MERIT);
        const auto replies = client.Ask(endAllianceFightCS{.dungeonId = 1, .dmgCount = damage});
        CHECK_EQ(FindRow(replies, &Frames::Record::msgId, 9046)->code, 0);
        const bool isTold = !Read<endAllianceFightSC>(replies, 9046).itemsList.empty();
        return std::pair(isTold, server.player.CountItem(MERIT) > merit);
    };
    for (const int damage : {1, 2, 3}) CHECK_EQ(fight(damage), std::pair(true, true));
    CHECK_EQ(fight(3), std::pair(true, false));   // the reply to the day's last fight was lost
    CHECK_EQ(fight(4), std::pair(false, false));  // begun before the client knew that there are none left
}

TEST("The members of a guild see for how many days another one has been away") {
    GuildGame game;
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    other.Get<PlayTime>().seen = Clock::UnixMs() - 3 * Days::LENGTH * 1000;
    for (const Player* who : {&other, &game.server.player}) JoinGuild(game.server, game.Own(), who->info.id);
    game.Poll();
    game.Open("XwGuild");
    game.ExpectShown(Text("GUILD_DAYS_AWAY", 3));
}

TEST("Guild lanterns: three a day for each member, with merit for them and rewards for all") {
    GuildGame game(Guild::MEMBER);
    game.Own().lanterns = 4;
    game.OpenRoom("GUILD_LANTERNS");
    for (int i = 0; i < 3; ++i) {
        game.TapText("GUILD_LIGHT");
        game.TapText("CONFIRM");
    }
    HttpMgr::HttpCmdWaitingRequest(AllianceBlessOnceCS{.type = 1});  // the button is disabled now
    game.Settle();
    CHECK_EQ(game.Own().lanterns, 7);
    CHECK_EQ(game.server.player.CountItem(MERIT), 5030);
    game.ExpectShown(Text("GUILD_LANTERNS_LEFT", 0));
    game.TapAt("Rays");
    CHECK_EQ(game.server.Last<AllianceBlessGetAwardCS>().awardId, 1);
    game.ExpectTextShown("REWARD_RECEIVED");
}

TEST("A guild stays at the highest level, with a full bar") {
    GuildGame game(Guild::MEMBER);
    game.Own().level = 19;
    game.Own().exp = 500 * 19 - 10;
    game.OpenRoom("GUILD_LANTERNS");
    for (const int exp : {0, 10'000}) {
        game.TapText("GUILD_LIGHT");
        game.TapText("CONFIRM");
        CHECK_EQ(game.Own().level, 20);
        CHECK_EQ(game.Own().exp, exp);
        game.Own().exp = 10'000;
    }
}

TEST("A guild skill can be raised as far as the guild's level allows") {
    GuildGame game(Guild::MEMBER);
    game.skipsSyncCheck = true;
    game.Own().level = 2;
    game.server.player.cards = {SampleCreature(Named::LEAFWRAP, 80)};
    game.server.player.formations = {
        {.type = TeamType::E_TYPE_PVE, .info = std::to_string(game.server.player.cards[0].id)}};
    game.OpenRoom("GUILD_SKILLS");
    constexpr int ALLOWED = 4;
    for (int i = 0; i < ALLOWED; ++i) game.TapText("GUILD_SKILL_RAISE");
    CHECK_EQ(Today(game.server.player).skills[1], ALLOWED);
    game.ExpectShown(Text("GUILD_SKILL_NEXT_AT_LEVEL", 3));
    CHECK(!game.ShowsText("GUILD_SKILL_RAISE"));

    CHECK_EQ(game.server.player.cards[0].hpMaxAdd, 1.04f);  // the skill makes creatures stronger
    Card without = game.server.player.cards[0];
    without.hpMaxAdd = 0;
    game.TapText("GUILD_SKILL_SUM");
    CHECK_EQ(game.Text("Row/Power"), std::to_string(GetPower(game.server.player.cards[0]) - GetPower(without)));
    game.TapText("GUILD_BACK");

    game.Own().level = 1;  // skills above the guild's level have no effect
    game.TapText("GUILD_SHOP");
    game.TapText("GUILD_SKILLS");
    game.ExpectShown(Text("GUILD_SKILL_BACK_AT_LEVEL", 2));
}

TEST("Expelling a member from a guild closes its windows and clears its red dots and chat for them") {
    GuildGame game(Guild::MEMBER);
    Player& own = game.server.player;
    own.cards = {SampleCreature(Named::LEAFWRAP, 20)};
    game.StartAgain(Game::IN_THE_GAME);
    CHECK(UnionDataLogic::Instance->m_unionSkillRed);  // there is enough jam for a skill
    own.Push(GetChatSC{.guidChatList = {{.chatTime = uint64_t(Clock::UnixMs()), .chatStr = "晚饭见"}}});
    game.OpenRoom("GUILD_BOSSES");
    game.TapText("GUILD_BOSS_GO");
    game.Open("XwGuildFruittree");
    game.server.WithLock([&] {
        std::erase_if(game.Own().members, [&](const Guild::Member& member) { return member.id == own.info.id; });
        own.info.allianceName = "";
        own.Push(AllianceNoticeSC{.noticeType = 2});  // other servers may send nothing else
    });
    HttpMgr::HttpCmdRequest(SubmitGuardianCardCS{.guardianId = own.cards.front().id});  // before the client knows
    game.Settle();
    CHECK_EQ(Today(own).guardian, 0);
    CHECK(!UnionDataLogic::IsJoinUnion() && !UnionDataLogic::Instance->m_unionSkillRed);
    for (const char* place : {"XwGuildFruittree", "UnionPveInstanceWindow"})
        CHECK(!game.Visible(place), place);  // closed, as its actions would be refused
    XwChatPanel::Create();
    game.TapText("CHAT_GUILD");
    game.ExpectTextShown("NOT_JOIN_GUILD");
    JoinGuild(game.server, game.Own(), own.info.id);
    game.Poll();
    CHECK(!game.ShowsText("NOT_JOIN_GUILD") && !game.Shows("晚饭见"));
    CHECK(UnionDataLogic::Instance->m_unionSkillRed);  // there is still enough jam
}

TEST("If a server only tells the number of a player's new guild, the client asks for its name and the player's post") {
    GuildGame game;
    const PlayerId own = game.server.player.info.id;
    game.server.WithLock([&] {
        game.Own().members.push_back({own});
        game.server.player.info.allianceName = game.Own().name;
        game.server.player.Push(AllianceNoticeSC{.noticeType = 2, .targetId = game.Own().id});
    });
    game.Poll();
    game.Settle();
    CHECK_EQ(XwPlayer::Instance->m_guildName, game.Own().name);  // without it, the player can't write to the guild
    game.server.WithLock([&] { game.Own().Find(own)->post = Guild::DEPUTY; });
    game.Open("XwGuild");
    game.TapText("GUILD_APPLICATIONS");
    game.ExpectTextShown("GUILD_ACCEPT_ALL");
}

TEST("Each level of a guild's science brings more than the one before") {
    const auto& levels = GetTable<XwElfCenterInfo>("ElfCenter").m_GuildScienceList;
    using Level = XwGuildScienceData;
    for (const auto brings : {&Level::m_guildHall, &Level::m_fruitTreeNumber, &Level::m_fatigue, &Level::m_spirit})
        CHECK(std::ranges::adjacent_find(levels, std::greater_equal(), brings) == levels.end());
}

TEST("A guild's science raises its members' stamina, until they leave") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));
    GuildGame game(Guild::PRESIDENT);
    constexpr int BASE_STAMINA = 120;
    game.Own().sciences = {};
    game.Poll();
    CHECK_EQ(XwUserDataMgr::GetMaxTired(), BASE_STAMINA);
    game.Own().level = 1;
    game.Open("XwGuild");
    game.Own().level = 2;  // opens the next row of sciences
    game.TapText("GUILD_SCIENCE");
    game.Tap("好鞋垫");
    game.TapText("GUILD_SCIENCE_BEGIN");
    CHECK_EQ(XwUserDataMgr::GetMaxTired(), BASE_STAMINA + 5);
    game.TapText("GUILD_SCIENCE_GO_ON");
    CHECK_EQ(XwUserDataMgr::GetMaxTired(), BASE_STAMINA + 10);
    std::erase_if(game.Own().members, [&](const auto& one) { return one.id == game.server.player.info.id; });
    game.Poll();
    CHECK_EQ(XwUserDataMgr::GetMaxTired(), BASE_STAMINA);
    Clock::Release();
}

TEST("The guild's fruit tree ripens sooner when watered, stays ripe, and starts over once all have picked") {
    Clock::Set(DateTime(2026, 5, 1, 9));
    GuildGame game(Guild::MEMBER);
    game.Open("XwGuildFruittree");
    const auto isSooner = [&] { return game.Shows("00:20:00") || game.Shows("00:19:59"); };
    game.ExpectShown("00:30:00");
    game.TapText("GUILD_TREE_WATER");
    game.TapText("CONFIRM");
    CHECK(isSooner());
    Clock::Set(DateTime(2026, 5, 1, 21));
    game.Wait(6);
    game.Settle();
    game.TapText("GUILD_TREE_WATER");
    game.ExpectTextShown("GUILD_TREE_LET_IT_BE");
    game.TapText("GUILD_TREE_PICK");
    game.ExpectShown("00:30:00");
    game.TapText("GUILD_TREE_WATER");
    game.TapText("CONFIRM");
    CHECK(isSooner());
    Clock::Release();
}

TEST("The guild's list of activities shows that the fruit tree rests, like its own window") {
    GuildGame game(Guild::MEMBER);
    game.Own().ripenedToday = 100;
    game.OpenRoom("GUILD_ACTIVITIES");
    game.ExpectShown(Text("GUILD_TREE_IS") + Text("ACTIVITY_TITLE_385"));
}

TEST("The red dots of the guild's tabs appear and disappear while the window is open") {
    GuildGame game(Guild::PRESIDENT);
    game.OpenRoom("GUILD_ACTIVITIES");
    const auto countDots = [&] {
        game.Poll();
        game.Wait(0.2f);
        return game.Count("Tab/RedPoint");
    };
    const int before = countDots();
    game.Own().treeStage = 3;
    game.Own().fruit = 1;  // ripe
    CHECK_EQ(countDots(), before + 1);
    CHECK(game.Visible("Activities/*/RedPoint"));
    game.Own().applicants = {BOT_MEMBER};
    CHECK_EQ(countDots(), before + 2);
    HttpMgr::HttpCmdRequest(AllianceTreePickCS{});  // picks the fruit
    CHECK_EQ(countDots(), before + 1);
    CHECK(!game.Visible("Activities/*/RedPoint"));

    game.Own().applicants = {};
    CHECK_EQ(countDots(), before);
    game.server.player.Push(AllianceNoticeSC{.noticeType = 1});  // other servers send it for each new application only
    CHECK_EQ(countDots(), before + 1);
    HttpMgr::HttpCmdRequest(ApplyForAllianceListCS{});  // there are no others to answer
    CHECK_EQ(countDots(), before);
}

TEST("A player can pick one fruit in each guild, but no second one after coming back") {
    GuildGame game(Guild::MEMBER);
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    std::vector<Guild>& guilds = GetGuilds(game.server);
    for (Guild& guild : guilds) {
        guild.treeStage = 3;
        guild.fruit = 3;                           // ripe
        guild.members.push_back({other.info.id});  // has yet to pick, so the tree stays ripe
    }
    for (const auto& [place, left] : {std::pair{0, 2}, {1, 2}, {0, 2}}) {
        const PlayerId own = game.server.player.info.id;
        for (Guild& guild : guilds) std::erase_if(guild.members, [&](const auto& member) { return member.id == own; });
        JoinGuild(game.server, guilds.at(size_t(place)), own);
        HttpMgr::HttpCmdRequest(AllianceTreePickCS{});
        game.Settle();
        CHECK_EQ(guilds[size_t(place)].fruit, left);
    }
}

TEST("Only idle creatures can be given for the guild's task; the next day brings a new one") {
    Clock::Set(DateTime(2026, 5, 1, 9));
    GuildGame game(Guild::MEMBER);
    game.skipsSyncCheck = true;
    auto& cards = game.server.player.cards;
    cards.clear();
    for (int i = 0; i < 4; ++i)
        cards.push_back({.id = CreatureId(7000 + i), .cardId = Named::BURRBALL, .level = 5, .star = 1});
    cards[3].locked = true;
    game.server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "7000,0,0,0,0,0"}};
    game.LogIn();
    game.Settle();
    game.Own().task = {};  // resets the progress of the bots

    game.Open("XwGuildTask");  // the task asks for this species
    game.TapText("GUILD_TASK_BRING");
    Keys::Press("Escape");
    game.TapText("GUILD_TASK_BRING");
    CHECK_EQ(game.Count("UICharacterReviewSlot(Clone)"), 2);
    game.TapAt("UICharacterReviewSlot(Clone)");
    game.TapText("GUILD_GIFT_GIVE");
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Last<SubmitAllianceTaskCS>().usingIds.size(), 1U);
    CHECK_EQ(int(XwCharacterDataMgr::Instance->m_pbCharacterList.size()), 3);
    CHECK_EQ(CountDone(game.server.player, TaskKind::GIVE_GUILD), 1);
    game.ExpectShown("1/3");

    for (const int id : {7004, 7005})
        cards.push_back({.id = CreatureId(id), .cardId = Named::BURRBALL, .level = 5, .star = 1});
    game.server.player.mails.clear();
    HttpMgr::HttpCmdRequest(SubmitAllianceTaskCS{.usingIds = {7004, 7005}});
    game.Settle();
    CHECK_EQ(game.server.player.mails.size(), 1u);  // the reward of each member
    game.server.player.cards.clear();
    const int errand = game.Own().task.taskId;
    Clock::Set(DateTime(2026, 5, 2, 9));
    game.Poll();
    CHECK(game.Own().task.taskId != errand);
    game.ExpectShown(XwTaskDataMgr::GetTaskItemInfo(game.Own().task.taskId)->questTarget);
    Clock::Release();
}

TEST("A creature in a team can be given for the guild's task once it has been taken out of the team") {
    GuildGame game(Guild::MEMBER);
    auto& cards = game.server.player.cards;
    cards = {{.id = 7000, .cardId = Named::FINCH, .level = 5, .star = 1},
             {.id = 7001, .cardId = Named::BURRBALL, .level = 5, .star = 1}};
    game.server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "7000,0,0,0,0,0"},
                                     {.type = TeamType::E_TYPE_CHAMPION, .info = "7001,0,0,0,0,0"}};
    game.LogIn();
    game.Settle();
    game.Own().task = {};
    game.Open("XwGuildTask");
    game.TapText("GUILD_TASK_BRING");
    game.TapText("DOWN_FORMATION_YES");
    game.TapAt("UICharacterReviewSlot(Clone)");
    game.TapText("GUILD_GIFT_GIVE");
    game.TapText("CONFIRM");
    CHECK(!game.server.player.FindCard(7001));
}

TEST("The guild's task leads to where its creatures live by day, or says that the way isn't open yet") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    constexpr int FROM_THE_FLATS = 200500008, FOR_A_DARK_CORRIDOR = 200500005;
    for (const auto& [errand, isOpen, told] :
         {std::tuple{FROM_THE_FLATS, false, "去晒石滩的路还没通。"}, {FOR_A_DARK_CORRIDOR, true, "滴答洞"}}) {
        GuildGame game(Guild::MEMBER);
        game.Own().task = {.id = errand, .taskId = errand, .target = 2};
        if (isOpen) EndStory(game.server.player);
        game.server.player.Get<World>() = {.area = Named::TOWN};
        game.LogIn();
        game.Wait(3);
        game.Settle();
        game.Open("XwGuildTask");
        game.TapText("GUILD_TASK_GO");
        game.ExpectShown(told);
    }
}

TEST("Selecting all gifts for the guild takes common, untrained creatures first and respects the daily limit") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    GuildGame game(Guild::MEMBER);
    auto& cards = game.server.player.cards;
    cards.clear();
    for (int i = 0; i < 30; ++i)
        cards.push_back({.id = CreatureId(7000 + i), .cardId = Named::BURRBALL, .level = 30 - i, .star = 1 + i % 2});
    cards.push_back({.id = 7030, .cardId = Named::IRON_CHESTNUT, .level = 1, .star = 1});  // rare, but untrained
    game.LogIn();
    game.Settle();
    game.OpenRoom("GUILD_GIFTS");
    game.TapText("GUILD_GIFT_ALL");
    game.ExpectShown(Text("GUILD_GIFT_ROOM", 20, 20));
    game.TapText("GUILD_GIFT_GIVE");
    // The question says how many, as most are hidden.
    game.ExpectShown(Text("RAISED_PET_LEAVES") + Text("GUILD_GIFT_ASK", 20));
    game.TapText("CONFIRM");
    CHECK(!game.server.player.FindCard(7000));
    CHECK(!game.server.player.FindCard(7029));
    CHECK(game.server.player.FindCard(7001));
    CHECK(game.server.player.FindCard(7030));
    FakeClock::Set(DateTime(2026, 5, 2, 0, 1));
    game.Poll();
    game.ExpectShown(Text("GUILD_GIFT_ROOM", 0, 20));
}

TEST("A guild that is offered too many creatures takes the least valuable ones") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    GuildGame game(Guild::MEMBER);
    auto& cards = game.server.player.cards;
    cards = {{.id = 7000, .cardId = Named::IRON_CHESTNUT, .level = 1}};
    for (int i = 1; i <= 30; ++i)
        cards.push_back({.id = CreatureId(7000 + i), .cardId = Named::BURRBALL, .level = i == 1 ? 9 : 1});
    game.LogIn();
    game.Settle();
    GuildPetDonateCS all;
    for (int i = 0; i < 2; ++i)  // a creature that is named twice counts once
        for (const Card& card : cards) all.pIds.push_back(card.id);
    HttpMgr::HttpCmdRequest(all);
    game.Settle();
    CHECK_EQ(cards.size(), 11u);
    CHECK(game.server.player.FindCard(7000) && game.server.player.FindCard(7001));
    HttpMgr::HttpCmdRequest(GuildPetDonateCS{.pIds = {7000}});
    game.Settle();
    CHECK_EQ(cards.size(), 11u);
}  // ~Game compares the client's creatures with the server's

TEST("The guild's task counts a fight that is repeated three times as three wins, and shows other members' wins") {
    constexpr int TWENTY_WINS = 200500001;
    GuildGame game(Guild::MEMBER);
    game.Own().task = {.taskId = TWENTY_WINS, .target = 20};
    game.server.player.Get<Battles>().wins[Named::XIAO_MAN] = 1;
    HttpMgr::HttpCmdRequest(StartWipeCS{.levelId = Named::XIAO_MAN, .n = 3});
    game.Settle();
    game.Open("XwGuildTask");
    game.ExpectShown("3/20");
    game.server.WithLock([&] { game.Own().task.progress = 5; });  // by another member
    game.Poll();
    game.ExpectShown("5/20");
}

TEST("A player without enough jam for a guild skill is led to the lanterns, which bring some") {
    GuildGame game(Guild::MEMBER);
    game.OpenRoom("GUILD_SKILLS");
    game.TapAt("Skills/Grid/*/UIItemIconSet");
    game.TapAt("CompoundStageShortcutItem(Clone)");
    game.ExpectTextShown("UNION_TIP45");
}

TEST("A creature given to the guild disappears even if the reply comes late; a newer selection stays") {
    GuildGame game(Guild::MEMBER);
    game.server.player.cards.clear();
    for (const int level : {11, 12, 13})
        game.server.player.cards.push_back(
            {.id = CreatureId(level), .cardId = Named::IRON_CHESTNUT, .level = level, .star = 1});
    game.LogIn();
    game.Settle();
    game.OpenRoom("GUILD_STUDY");
    game.TapText("GUILD_STUDY_OPEN");
    game.Tap(Text("LEVEL", 11));
    game.TapText("GUILD_STUDY_GIVE");
    game.server.Next(TestServer::CUT_OFF, UpgradeAllianceResearchAttrCS::MESSAGE);
    game.server.Next(TestServer::CUT_OFF, HeartBeatCS::MESSAGE);  // the repeated reply is lost, too
    game.TapText("CONFIRM");
    for (const int level : {11, 12}) game.Tap(Text("LEVEL", level));
    game.Poll();
    CHECK(!XwCharacterDataMgr::GetPbCard(11));
    CHECK(XwCharacterDataMgr::GetPbCard(12));
}

TEST("A full study book of the guild offers no notes for another creature") {
    GuildGame game(Guild::MEMBER);
    game.Own().studies.attrs = {{.attrId = 500400001, .level = 4}};  // unlocks the last chapter
    game.server.player.cards = {{.id = 11, .cardId = Named::IRON_CHESTNUT, .level = 11, .star = 1}};
    game.LogIn();
    game.Settle();
    game.OpenRoom("GUILD_STUDY");
    game.TapText("GUILD_STUDY_OPEN");
    game.Tap(Text("LEVEL", 11));
    game.ExpectShown(Text("GUILD_STUDY_WORTH", 0, 10));
}

TEST("Guild boss: needs a team of its own, pays fights that end after its defeat, can be awakened again") {
    GuildGame game(Guild::DEPUTY);
    game.OpenRoom("GUILD_BOSSES");
    game.ExpectShown(Text("GUILD_BOSS_FROM_LEVEL", 6));
    game.TapText("GUILD_BOSS_GO");
    CHECK(game.server.Last<AllianceDungeonBossCS>().hpMax > 100);
    game.TapText("GUILD_BOSS_FIGHT");
    game.ExpectTextShown("LINE_UP_FIRST");
    game.TapText("GUILD_BOSS_WAKE");
    game.ExpectTextShown("GUILD_BOSS_HALF_AWAKE");

    game.Own().bossHealth[1] = 0;
    const int merit = game.server.player.CountItem(MERIT);
    HttpMgr::HttpCmdRequest(endAllianceFightCS{.dungeonId = 1, .isWin = true});  // fought while others beat the boss
    game.Settle();
    CHECK(game.server.player.CountItem(MERIT) > merit);
    game.TapText("GUILD_BACK");
    game.TapText("GUILD_BOSS_GO");
    game.TapText("GUILD_BOSS_WAKE");
    game.TapText("CONFIRM");
    CHECK(game.Own().bossHealth[1] > 0);
    game.Own().active = 1000;
    game.Own().bossDamage[1] = {{BOT_MEMBER, 7}};
    // A second request, as if the president had sent one as well.
    HttpMgr::HttpCmdRequest(AllianceDungeonProRefreshCS{.dungeonId = 1});
    game.Settle();
    CHECK(game.Own().active == 1000 && game.Own().bossDamage[1].size() == 1);

    const auto isBeaten = [&](int left) {  // beaten or awakened again by other members
        game.Own().bossHealth[1] = left;
        HttpMgr::HttpCmdRequest(RefreshAllianceDungeonProCS{.dungeonId = 1});
        game.Settle();
        return game.Visible("Beaten");
    };
    CHECK(isBeaten(0) && !isBeaten(1000));
}

TEST("A pack from the guild's shop contains all of its items") {
    GuildGame game(Guild::MEMBER);
    Player& player = game.server.player;
    for (int goods = 0; goods < 5 && !player.CountItem(Named::TIMBER); ++goods) {
        Today(player).shopRenewals = goods;  // changes the goods until the pack is among them
        HttpMgr::HttpCmdRequest(AllianceShopCS{});
        game.Settle();
        HttpMgr::HttpCmdRequest(AllianceShopBuyItemCS{.itemId = Named::TIMBER});
        game.Settle();
    }
    CHECK_EQ(player.CountItem(Named::TIMBER), 5);
}

TEST("The guild's shop has sold goods again after each restock, also on the same day") {
    constexpr int GUILD_SHOP = 11;
    FakeClock at(DateTime(2026, 5, 1, 9));
    GuildGame game(Guild::MEMBER);
    const Shop& shop = GetShop(GUILD_SHOP);
    const auto buyAll = [&] {
        int bought = 0;
        HttpMgr::HttpCmdRequest(AllianceShopCS{});
        game.Settle();
        for (const Shop::Ware& ware : shop.wares) {
            const int before = game.server.player.CountItem(MERIT);
            HttpMgr::HttpCmdRequest(AllianceShopBuyItemCS{.itemId = ware.itemId});
            game.Settle();
            bought += game.server.player.CountItem(MERIT) < before;
        }
        return bought;
    };
    CHECK_EQ(buyAll(), shop.shown);
    CHECK_EQ(buyAll(), 0);
    FakeClock::Set(DateTime(2026, 5, 1, 15));
    CHECK_EQ(buyAll(), shop.shown);
}

TEST("Goods from a paid refresh stay in the guild's shop over midnight") {
    FakeClock at(DateTime(2026, 5, 1, 23, 59));
    GuildGame game(Guild::MEMBER);
    game.OpenRoom("GUILD_SHOP");
    const auto look = [&] { return game.Texts("Goods(Clone)/Name"); };
    const Strings first = look();
    game.TapText("GUILD_SHOP_REFRESH");
    game.TapText("CONFIRM");
    const Strings paid = look();
    CHECK(paid != first, first);
    FakeClock::Set(DateTime(2026, 5, 2, 0, 1));
    game.Poll();
    game.Settle();
    CHECK_EQ(look(), paid);
}

TEST("The guild war rewards each place once a day after it ends, and mails what wasn't claimed") {
    Clock::Set(DateTime(2026, 5, 1, 9));
    GuildGame game(Guild::MEMBER);
    Player& player = game.server.player;
    const auto fight = [&](int place, int64_t hurt) {
        HttpMgr::HttpCmdRequest(StartGuildWarCS{.checkPointId = place});
        game.Settle();
        HttpMgr::HttpCmdRequest(AddGuildWarRankInfoCS{.hurtNum = hurt});
        game.Settle();
    };
    auto gain = [&, gold = player.CountItem(Player::GOLD)]() mutable {
        return player.CountItem(Player::GOLD) - std::exchange(gold, player.CountItem(Player::GOLD));
    };
    fight(Named::SOFT_SLOPE, 5'900);
    fight(Named::SUNNING_STONES, 0);
    fight(Named::MIST_FIRS, 5'000);
    Clock::Set(DateTime(2026, 5, 1, 9, 50));  // the ten minutes between two rounds
    HttpMgr::HttpCmdRequest(StartGuildWarCS{.checkPointId = Named::SOFT_SLOPE});
    game.Settle();
    game.ExpectShown("刚收场，下一场再来。");        // for players who still had the question on screen
    game.server.edit = [](Frames::Record& record) {  // other servers don't send the rank for which the reward is
        if (record.msgId != 251111) return;
        auto reply = rec::Decode<GetGuildWarRemainSC>(record.body);
        for (CheckPoint4GetRewardStateInfo& place : reply.infos) place.rank = 0;
        record.body = rec::Encode(reply);
    };
    XwGulidWarHall::CreatWindow();
    game.Settle();
    game.TapText("GUILD_WAR_FIGHT");
    game.ExpectTextShown("GUILD_WAR_NOT_BEGUN");
    game.Tap("晒石滩");
    CHECK(!game.ShowsText("RECEIVE_REWARD"));
    game.Tap("软草坡");
    game.ExpectShown("3000");
    game.server.Next(TestServer::CUT_OFF, GetGuildWarRewardCS::MESSAGE);
    game.server.Next(TestServer::CUT_OFF, HeartBeatCS::MESSAGE);  // the repeated reply is lost, too
    game.TapText("RECEIVE_REWARD");
    game.Tap("雾杉林");  // before the reply arrives
    game.Poll();
    CHECK_EQ(gain(), 3000);
    CHECK(!IsActive(Engine::FindOne<XwComeResourceWindow>()), "the reward is shown twice");
    game.TapText("CONFIRM");
    game.ExpectTextShown("RECEIVE_REWARD");
    game.TapText("GUILD_WAR_DEEDS");
    CHECK_EQ(game.Texts("WarPersonRow(Clone)/Total")[0], "109");  // one reward is taken, the other still waits

    player.mails.clear();
    Clock::Set(DateTime(2026, 5, 1, 10));
    game.Poll();
    CHECK_EQ(player.mails.size(), 1u);
    fight(Named::SOFT_SLOPE, 5'900);
    fight(Named::SUNNING_STONES, 1'000);
    CHECK_EQ(CountDone(player, TaskKind::HELP_GUILD), 4);  // also where the reward is taken
    UnionWar::Request();                                   // as the hall does while there is war
    game.Settle();
    game.ExpectShown("119");  // the open list of members is updated, too
    Clock::Set(DateTime(2026, 5, 1, 10, 50));
    HttpMgr::HttpCmdRequest(GetGuildWarRewardCS{.checkPointId = Named::SOFT_SLOPE});
    game.Settle();
    CHECK_EQ(gain(), 0);
    Clock::Release();
}

TEST("The description of a reward in the guild war stays while it is held, although the ranks are requested again") {
    const FakeClock at(DateTime(2026, 5, 1, 9, 10));
    GuildGame game(Guild::MEMBER);
    XwGulidWarHall::CreatWindow();
    game.Settle();
    const Object& reward = *game.Find("UIItemIconSet").at(0);
    const Vec2 finger = reward.GetAbove<KitCamera>()->WorldToScreen(reward.GetPosition()).Flat();
    Touch::Down(finger);
    game.Wait(11);
    CHECK(game.server.Count(GuildWarRankInfoCS::MESSAGE) > 1);
    CHECK(game.Visible("ItemShortcutShowWindow(Clone)"));
    Touch::Up(finger);
    game.Frames(2);
}

TEST("Rankings of the guild war show other clients a member's damage at all places, and each guild's server") {
    const FakeClock at(DateTime(2026, 5, 1, 9));
    TestServer server;
    TestClient client{server, server.player};
    JoinGuild(server, GetGuilds(server).front(), server.player.info.id);
    client.LogIn();
    for (const int place : {Named::SOFT_SLOPE, Named::MIST_FIRS}) {
        client.Ask(StartGuildWarCS{.checkPointId = place});
        client.Ask(AddGuildWarRankInfoCS{.hurtNum = 300});
    }
    const auto ranking = Read<GuildWarPersonRankInfoSC>(client.Ask(GuildWarPersonRankInfoCS{}), 251113);
    CHECK_EQ(ranking.personInfoList.at(0).personInfo.at(0).hurtNum, 600);
    const auto guilds = Read<GuildWarRankInfoSC>(client.Ask(GuildWarRankInfoCS{}), 251112);
    CHECK_EQ(guilds.list.at(0).info.at(1).serverId, GameServer::FIRST);
}

TEST("Other clients are told that the guild war has ended; ours doesn't keep asking when the next one begins") {
    FakeClock at(DateTime(2026, 5, 1, 9, 39));
    GuildGame game;
    TestClient client{game.server, game.server.GetPlayer("other")};
    game.server.CreateAvatar(client.player, "阿禾", "VN2_Hero_Du");
    client.LogIn();
    client.Ask(GuildWarPointInfoCS{});  // only once
    UnionWar::Request();                // as windows do that show the ranks
    game.Settle();
    FakeClock::Set(DateTime(2026, 5, 1, 9, 41));
    CHECK_EQ(Read<GuildWarPointInfoSC>(client.Ask(HeartBeatCS{}), 251110).isOpen, 0);
    const int ranked = game.server.Count(251112);
    game.Poll();
    game.Settle();
    CHECK_EQ(game.server.Count(251112), ranked + 1);  // ours updates the ranks then

    game.server.player.Push(GuildWarPointInfoSC{});  // from servers that don't tell the time while the war is closed
    game.Poll();
    const int asked = game.server.Count(251110);
    game.Wait(5);
    game.Settle();
    CHECK_EQ(game.server.Count(251110), asked);
}

TEST("A player with little damage in the guild war gets only credit, by mail") {
    Clock::Set(DateTime(2026, 5, 1, 9));
    GuildGame game(Guild::MEMBER);
    HttpMgr::HttpCmdRequest(StartGuildWarCS{.checkPointId = Named::SOFT_SLOPE});
    game.Settle();
    HttpMgr::HttpCmdRequest(AddGuildWarRankInfoCS{.hurtNum = 300});
    game.Settle();
    Clock::Set(DateTime(2026, 5, 1, 9, 50));
    XwGulidWarHall::CreatWindow();
    game.Settle();
    CHECK(!game.Shows("3000") && !game.ShowsText("RECEIVE_REWARD"));
    Clock::Set(DateTime(2026, 5, 1, 10));
    game.Poll();
    const rec::List<ItemMsg>& items = game.server.player.mails.back().award_list;
    CHECK(items.size() == 1 && items[0].itemId == MERIT && items[0].itemCount == 3);
    Clock::Release();
}

TEST("A guild led by a bot accepts applications the next day") {
    Clock::Set(DateTime(2026, 5, 1, 9));
    GuildGame game;
    Guild& closed = *std::ranges::find(GetGuilds(game.server), false, &Guild::admitsAll);
    HttpMgr::HttpCmdRequest(ApplyForAllianceCS{.allianceId = closed.id});
    game.Settle();
    CHECK(!UnionDataLogic::IsJoinUnion());
    Clock::Set(DateTime(2026, 5, 2, 9));
    game.Poll();
    CHECK(UnionDataLogic::IsJoinUnion() && closed.applicants.empty());
    Clock::Release();
}

TEST("The guild's merit ranking shows portraits, and each of its lists starts at the top") {
    GuildGame game(Guild::MEMBER);
    for (const Bot& bot : Bots())
        if (!game.Own().Find(bot.id)) game.Own().members.push_back({bot.id});
    game.Open("XwGuildGxRank");
    const std::string face = game.Find("MeritRow(Clone)/Portrait").at(0)->Get<KitSprite>()->GetSpriteName();
    CHECK(face.starts_with("VN2_Hero_"), face);
    const auto list = game.Find("XwGuildGxRank/Scroll").at(0)->Get<KitScroll>();
    list->SetProgress(1);
    game.Wait(1);
    game.TapText("GUILD_MERIT_ALL");
    game.Wait(1);
    CHECK_EQ(list->GetProgress(), 0.f);
}

TEST("The ranking of guilds on all servers stays chosen while a kind without such a list is shown") {
    GuildGame game;
    const auto list = [](int type, int scope, const char* guild) {
        return AllianceRankingInfo{.rankings = {{.sort = 1, .name = guild}}, .getType = type, .scope = scope};
    };
    enum { LIVE = 1, POWER = 3, HERE = 0, EVERYWHERE };
    game.server.NextReply(AllianceRankingSC{.items = {list(POWER, HERE, "近处"), list(LIVE, HERE, "近处"),
                                                      list(LIVE, EVERYWHERE, "远处")}},
                          9012);
    game.Open("XwGuildRank");
    for (const char* tab : {"GUILD_RANK_LIVE", "GUILD_RANK_ALL", "GUILD_RANK_POWER", "GUILD_RANK_LIVE"})
        game.TapText(tab);
    game.ExpectShown("远处");
}

TEST("After replacing their creature on the guild's shelf, the player sees the new one") {
    GuildGame game(Guild::MEMBER);
    game.server.player.cards = {SampleCreature(Named::LEAFWRAP, 3), SampleCreature(Named::BURRBALL, 2, 2)};
    game.server.player.cards[1].id = 7001;
    Today(game.server.player).guardian = game.server.player.cards[0].id;
    game.LogIn();
    game.Settle();
    game.Open("XwGuildPutPet");
    game.Tap(XwPlayer::Instance->m_name);
    const auto level = [&] { return game.Text("CharacterModelPanel/Note"); };
    CHECK_EQ(level(), Text("LEVEL", 3));
    game.TapText("GUILD_SHELF_PUT");
    game.Tap(Text("LEVEL", 2));
    game.TapText("CONFIRM");
    game.ExpectTextShown("GUILD_SHELF_DONE");
    CHECK_EQ(level(), Text("LEVEL", 2));

    game.TapText("GUILD_SHELF_PUT");
    game.TapText("SORT_BY_LEVEL");
    game.TapText("SORT_BY_STARS");
    game.TapAt("PopupButton");  // closes the list of orders
    game.TapText("GUILD_BACK");
    game.TapText("GUILD_SHELF_PUT");
    CHECK_EQ(game.Texts("Rows/*/*/UICharacterIconSet/LvLabel"), (Strings{Text("LEVEL", 2), Text("LEVEL", 3)}));
}

TEST("The members of a guild see another player's mount") {
    GuildGame game(Guild::MEMBER);
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "石榴", "VN2_Hero_Du");
    other.Get<MountListSC>().mounts = {{.mountId = 7, .mounting = true}};
    JoinGuild(game.server, game.Own(), other.info.id);
    game.Open("XwGuild");
    CHECK_EQ(UnionDataLogic::Instance->m_guild.memberList.back().mountingId, 7);
}
