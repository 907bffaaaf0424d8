// Friendly fights, the rooms of the rings, and the balance battle with borrowed creatures.
#include "Bots.h"
#include "CombatPlatformRoomWindow.h"
#include "CombatPlatformWindow.h"
#include "Creatures.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitInput.h"
#include "LiveFights.h"
#include "Messenger.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "RequestTest.h"
#include "SampleCreatures.h"
#include "SecondClient.h"
#include "TestClient.h"
#include "XwBattleResultPvpPanels.h"
#include "XwFriendFightWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwJdlsChangeSkill.h"
#include "XwJdlsWindow.h"
#include "XwRealPvpDataMgr.h"
#include "XwRealPvpWindow.h"
#include "XwRingPvpWindow.h"
#include "XwSkillDataMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwWaitingWindow.h"
#include "chat.h"
#include "combat_platform.h"
#include "creature.h"
#include "formations.h"
#include "friend_fight_rings.h"
#include "friend_fights.h"
#include "game_session.h"
#include "named_creatures.h"

constexpr int FRIEND = 900003, STRONG_ONE = 900010;

TEST("Friends accept a friendly fight unless they are much stronger, and it changes no score") {
    Fighter game({3}, 8);
    XwInteractionDataMgr::SendFriendFightMessage(STRONG_ONE);
    game.Settle();
    game.ExpectTextShown("INVITE_REFUSE_TIPS");
    XwInteractionDataMgr::SendFriendFightMessage(FRIEND);
    CHECK(XwInteractionDataMgr::GetIsRequest());
    game.Settle();
    CHECK(!XwInteractionDataMgr::GetIsRequest());
    game.ExpectTextShown("PRIVATE_TITLE");
    game.ExpectShown("风很大");
    const std::string first = std::to_string(game.player.cards[0].id);
    HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{TeamType::E_TYPE_REAL_PVP, first + ",0,0,0,0,0"}}});
    game.Settle();
    const auto slots = Engine::FindOne<XwRealPvpWindow>()->GetObject().GetAllBelow<XwUICharacterBaseSlot>();
    CHECK_EQ(std::ranges::count_if(slots, [](const auto& slot) { return bool(slot->GetCardInfo()); }), 1 + 1);
    game.TapText("TEAM_PVP_READY");
    game.Poll();
    game.WaitFor([&] { return Fighter::InBattle(); });
    CHECK(XwBattleDataMgr::m_currInstanceInfo.m_isPrivatePvp);
    game.FightToTheEnd();
    for (const auto& [kind, season] : game.player.Get<PvpSeasons>().kinds) CHECK_EQ(season.fights, 0);

    // Refusing all invitations lasts until midnight, even after a restart.
    game.server.edit = [](Frames::Record& record) {  // other servers only confirm the request
        if (record.msgId == FriendFightShieldCS::MESSAGE) record.body.clear();
    };
    XwInteractionDataMgr::SetShielded(true);
    game.Settle();
    CHECK(XwInteractionDataMgr::IsShielded());
    game.server.edit = {};
    game.StartAgain(Game::IN_THE_GAME);
    CHECK(XwInteractionDataMgr::IsShielded());
    Clock::Set(Clock::UtcNow().AddDays(1));
    game.Poll();
    CHECK(!XwInteractionDataMgr::IsShielded());
    Clock::Release();
}

TEST("An invitation to a friendly fight waits for the answer, even if the server doesn't say how long") {
    Fighter game({3});
    game.player.Push(FriendFightStatusSC{.askMsg = {{.attackeId = game.player.info.id, .defendId = FRIEND}}});
    game.Poll();
    game.Wait(3);
    game.ExpectTextShown("FIGHT_CALLING");
    CHECK_EQ(game.server.Count(FriendFightReplyCS::MESSAGE), 0);
}

TEST("A player whose invitation was missed stays in the list until they can be called back") {
    Fighter game({3}, 8);
    game.player.Push(FriendFightStatusSC{.askMsg = {{.attackeId = STRONG_ONE, .name = "石榴", .indexId = 7}}});
    game.Poll();
    XwFriendFightWindow::Create();
    game.server.NextError("人不在");
    game.TapText("FIGHT_BACK");
    game.TapText("FIGHT_BACK");
    game.ExpectTextShown("INVITE_REFUSE_TIPS");
    CHECK(!game.ShowsText("FIGHT_BACK"));
}

TEST("Closing the windows leaves a room of the rings, and every way into it works again") {
    constexpr int SUNNING_GROUND = 1;
    Fighter game({3}, 20);
    const std::function<void()> doors[] = {
        [&] {
            CombatPlatformWindow::CreateCombatPlatformHallWin();
            game.Settle();
            game.Tap("晒谷场");
        },
        [&] {
            XwFriendFightWindow::CtrateRingWindow();
            game.Settle();
            KitBox::On(*game.Find("FriendFightItem(Clone)/GreenButton").back()).Click();
        },
        [] {  // a link in the chat
            HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingJoinCS{.ringId = SUNNING_GROUND});
        }};
    for (const auto& enter : doors)
        for (int times = 0; times < 2; ++times) {
            enter();
            game.Settle();
            game.ExpectTextShown("TEAM_PVP_READY");
            CHECK(!game.Shows(Text("REAL_PVP_SURPLUS_TIMES_EX", 10)));  // fights there don't count
            Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);      // like a link in the bag
            game.Settle();
        }
    doors[2]();
    game.Settle();
    game.player.Push(ProtocolId::E_COMBATPLATFORM_SESSION_OUT_3101000);
    game.Poll();
    game.ExpectTextShown("COMBATPLATFORM_SESSIONOUT");
}

TEST("Joining a ring without its password shows why that is refused") {
    Fighter game({3}, 20);
    XwFriendFightWindow::CtrateRingWindow();
    game.Settle();
    KitBox::On(*game.Find("FriendFightItem(Clone)/GreenButton").at(1)).Click();  // the only ring with a password
    game.TapText("CONFIRM");
    game.ExpectShown("暗号不对。");
}

TEST("What was typed to find a ring, to change one or to invite a guest can be corrected after a refusal") {
    Fighter game({3}, 20);
    const auto check = [&](const char* button, const std::string& wrong, const std::string& right) {
        game.Settle();
        game.TapText(button);
        game.Type("Words", wrong);
        game.TapText("CONFIRM");
        CHECK_EQ(game.Find("Words").at(0)->Get<KitInput>()->GetText(), wrong, button);
        game.Type("Words", right);
        game.TapText("CONFIRM");
        CHECK(!game.Visible("Words"), button);
    };
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    check("RING_SEARCH", "晒麦场", "晒谷场");
    game.TapText("RING_CREATE");
    game.Type("RoomName", "树下");
    game.Type("RoomCode", "麦子");  // or a bot would take the place
    game.TapText("CONFIRM");
    game.Settle();
    game.TapText("RING_SETTINGS");
    game.server.NextError("这个名字不行", PVPRingModifyCS::MESSAGE);
    game.TapText("CONFIRM");
    CHECK(game.Visible("RoomName"));
    game.TapText("CONFIRM");
    CHECK(!game.Visible("RoomName"));
    check("RING_SHARE", "风不大", "风很大");
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    XwFriendFightWindow::CtrateRingWindow();
    check("RING_SEARCH", "999", "1");
}

TEST("Nothing covers a ring that has opened before the reply to the request") {
    Fighter game({3});
    XwFriendFightWindow::CtrateRingWindow();
    game.Settle();
    game.player.Push(RingFightMsg{.ringId = 7, .ringName = "树下"});
    game.Poll();
    game.server.NextReply(ChallengeRingSC{}, ChallengeRingCS::MESSAGE);
    HttpMgr::HttpCmdWaitingRequest(ChallengeRingCS{.ringId = 7});
    game.Settle();
    CHECK(!IsActive(Engine::FindOne<XwWaitingWindow>()));
    game.TapText("TEAM_PVP_READY");
}

TEST("The list of rings shows the power of the owner's line-up, not of all their creatures") {
    Fighter game({3});
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    GiveTeam(game.server, other, 30);
    for (Formation& team : other.formations)
        if (team.type == TeamType::E_TYPE_REAL_PVP) team.info = std::to_string(other.cards[0].id);
    TestClient client{game.server, other};
    client.LogIn();
    client.Ask(SetupRingCS{.levelLimitMin = 1, .levelLimitMax = 100, .ringName = "树下"});
    XwFriendFightWindow::CtrateRingWindow();
    game.Settle();
    game.ExpectShown(std::to_string(GetPower(other.cards[0])));
}

TEST("A bot joins a player's room of the rings, and the player can start the fight") {
    Fighter game({3});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    game.Settle();
    game.ExpectShown("晒谷场");
    game.TapText("RING_CREATE");
    game.TapText("CONFIRM");
    game.ExpectTextShown("COMBATPLATFORM_HOUSENAME_CANTEMPTY");
    game.Type("RoomName", "树下");
    const Bot strongest = std::ranges::max(Bots(), {}, &Bot::level);
    game.Type("Least", std::to_string(strongest.level));
    game.TapText("CONFIRM");
    game.ExpectShown("树下");
    game.ExpectTextShown("PVP_NOBODY_YET");
    HttpMgr::HttpCmdRequest(PVPRingModifyCS{.name = "树下", .levelLimit = strongest.level, .petsNumLimit = 1});
    game.Settle();
    game.Poll();
    game.Poll();
    game.Poll();
    game.ExpectShown(strongest.name);  // the only bot with the required level
    rec::List<CreatureId> team;
    for (const Card* card : game.player.GetTeam(TeamType::E_TYPE_REAL_PVP)) team.push_back(card->id);
    const auto bring = [&](const rec::List<CreatureId>& who) {
        HttpMgr::HttpCmdRequest(PVPRingUpdateFormationCS{.cardPIds = who});
        game.Settle();
    };
    bring({});
    XwTeamsData::Save(TeamType::E_TYPE_REAL_PVP, std::to_string(team[1]));  // only for other fights
    HttpMgr::HttpCmdRequest(PVPRingReadyCS{});                              // can't begin without creatures
    game.Poll();
    CHECK(!IsFighting(game.server, game.player.info.id));
    HttpMgr::HttpCmdRequest(PVPRingCancelReadyCS{});
    bring(team);
    game.server.edit = [](Frames::Record& record) {  // on other servers, the players stay ready during the fight
        if (record.msgId != PVPRingUpdateSC::MESSAGE) return;
        auto update = rec::Decode<PVPRingUpdateSC>(record.body);
        for (PVPRing& ring : update.rings)
            for (PVPRingPlayer& player : ring.players) player.isReady = true;
        record.body = rec::Encode(update);
    };
    game.TapText("TEAM_PVP_READY");
    game.Poll();
    game.Poll();
    game.WaitFor([&] { return Fighter::InBattle(); });
    CHECK_EQ(XwBattleDataMgr::m_currInstanceInfo.m_playerCardList.size(), 1u);  // the room allows only one
    CHECK_EQ(XwBattleDataMgr::m_currInstanceInfo.m_enemyList.size(), 1u);
    game.FightUntil([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    const auto& result = Engine::FindOne<XwBattleResultRealPvpPanel>()->GetObject();
    CHECK_EQ(result.GetBelow<XwUICharacterBaseSlot>()->GetCardInfo()->id, team[0]);  // the creature that has fought
    game.TapText("BATTLE_RS_BACK");
    game.WaitFor([&] { return !Fighter::InBattle(); });
    game.Poll();
    CHECK_EQ(game.server.Count(PVPRingStartCS::MESSAGE), 1);  // no second fight until the owner is ready again
    CHECK_EQ(game.server.Count(PVPRingCancelReadyCS::MESSAGE), 1 + 1);
    game.server.NextError("擂台拆了。", PVPRingExitCS::MESSAGE);
    game.TapAt("CloseButton");
    CHECK(!Engine::FindOne<CombatPlatformRoomWindow>());
}

// Creates a room of the rings, and waits until a bot has joined it.
static void WaitInRoom(Fighter& game) {
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    game.Settle();
    game.TapText("RING_CREATE");
    game.Type("RoomName", "树下");
    game.TapText("CONFIRM");
    game.Poll();
    game.Poll();
    game.Poll();
}

TEST("Bots on the owner's blacklist don't join a ring") {
    Fighter game({3});
    const auto bots = Bots();
    for (const Bot& bot : bots.subspan(1)) {
        HttpMgr::HttpCmdRequest(SetBlacklistCS{.playerId = bot.id, .enable = 1});
        game.Settle();
    }
    WaitInRoom(game);
    game.ExpectShown(bots[0].name);
}

TEST("When a ring allows more creatures again, those that were left out come back") {
    Fighter game({3});
    WaitInRoom(game);
    for (const int each : {3, 1, 3}) {
        HttpMgr::HttpCmdRequest(PVPRingModifyCS{.name = "树下", .petsNumLimit = each});
        game.Settle();
        game.Poll();
        const auto slots =
            Engine::FindOne<CombatPlatformRoomWindow>()->GetObject().GetAllBelow<XwUICharacterBaseSlot>();
        CHECK_EQ(std::ranges::count_if(slots, [](const auto& slot) { return bool(slot->GetCardInfo()); }), 2 * each);
        if (each > 1) continue;  // with room for one, the player brings another creature
        HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingUpdateFormationCS{.cardPIds = {game.player.cards.back().id}});
        game.Settle();
    }
}

TEST("A player in a ring stays ready when a server confirms it, and reads why if the rules change") {
    enum { READY = 7, NOT_READY };
    Fighter game({3});
    XwRingPvpWindow::Create(7, "树下", nullptr, false);
    game.Settle();
    game.server.NextReply(ReadyToRingSC{.ready = true}, ReadyToRingCS::MESSAGE);
    game.TapText("TEAM_PVP_READY");
    for (const int status : {READY, NOT_READY}) {
        game.player.Push(RingFightReadyStatus{.playerId = game.player.info.id, .ringId = 7, .status = status});
        game.Poll();
        CHECK_EQ(game.ShowsText("RING_OTHER_RULES"), status == NOT_READY);
    }
}

TEST("Opening and closing the line-up for a ring doesn't change it") {
    Fighter game({3}, 8);
    WaitInRoom(game);
    const std::string team = CombatPlatformRoomWindow::GetCombatPlatformFormation();
    game.TapText("PVP_TEAM");
    game.TapAt("XwEnterGameUI/CloseButton");
    game.Settle();
    game.Poll();
    CHECK_EQ(CombatPlatformRoomWindow::GetCombatPlatformFormation(), team);
}

TEST("In the chat of the ring hall, the player's own lines begin with 我") {
    Fighter game({3});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    game.Settle();
    game.TapText("RING_CHAT");
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingTalkCS{.content = "有人吗", .type = 1});
    game.Settle();
    game.Poll();
    game.ExpectShown("我: 有人吗");
}

TEST("The ring hall shows only the rooms that were searched for until it is refreshed") {
    Fighter game({3});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    game.Settle();
    const auto rooms = [&] { return game.Count("CombatPlatformItem(Clone)"); };
    const int all = rooms();
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingSearchCS{.words = "晒谷场"});
    game.Settle();
    CHECK_EQ(rooms(), 1);
    game.player.Push(PVPRingUpdateSC{.rings = {{.id = 77, .name = "树下"}}});
    game.Poll();
    CHECK_EQ(rooms(), 1);
    game.TapText("RING_REFRESH");
    CHECK_EQ(rooms(), all);
}

TEST("In the ring hall, only rooms with two players are full, whatever state other servers send") {
    enum { PREPARES = 1 };
    Fighter game({3});
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    game.Settle();
    for (const size_t players : {2, 1}) {
        const PVPRing room{.id = 77, .name = "树下", .state = PREPARES, .players = rec::List<PVPRingPlayer>(players)};
        game.player.Push(PVPRingUpdateSC{.rings = {room}});
        game.Poll();
        game.Tap("树下");
        CHECK_EQ(game.ShowsText("COMBATPLATFORM_HOUSEFULL"), players == 2);
    }
}

struct TwoClients {
    TestServer server;
    TestClient owner{server, server.GetPlayer("owner")}, other{server, server.GetPlayer("other")};
    TwoClients() {
        for (TestClient* client : {&owner, &other}) {
            server.CreateAvatar(client->player, "石榴", "VN2_Hero_Du");
            GiveTeam(server, client->player, 30);
            client->LogIn();
        }
    }
};

TEST("In the ring hall, a player can join an owner who has a bot as guest, and has to go when the owner does") {
    constexpr int ROOM_CHANGED = 3000024, ROOM_CLOSED = 3000027;
    TwoClients players;
    auto& [server, owner, other] = players;
    const auto made =
        Read<PVPRingCreateSC>(owner.Ask(PVPRingCreateCS{.name = "树下", .petsNumLimit = 6}), PVPRingCreateCS::MESSAGE);
    size_t inside = 0;
    for (int i = 0; i < 4; ++i)
        for (const Frames::Record& record : owner.Ask(HeartBeatCS{}))
            if (record.msgId == ROOM_CHANGED)
                inside = rec::Decode<PVPRingUpdateSC>(record.body).rings.at(0).players.size();
    CHECK_EQ(inside, 2u);
    const auto list = Read<PVPRingGetListSC>(other.Ask(PVPRingGetListCS{}), PVPRingGetListCS::MESSAGE);
    CHECK_EQ(FindRow(list.rings, &PVPRing::id, made.ring->id)->players.size(), 1u);
    for (int times = 0; times < 2; ++times) other.Ask(PVPRingJoinCS{.ringId = made.ring->id});  // leaves and returns
    owner.Ask(PVPRingExitCS{.op = 1});
    const auto news = other.Ask(HeartBeatCS{});
    CHECK(FindRow(news, &Frames::Record::msgId, ROOM_CLOSED));
}

TEST("A player who floods others with changes of a ring and invitations reaches them only now and then") {
    const DateTime noon(2026, 5, 1, 12);
    const FakeClock clock(noon);
    TwoClients players;
    auto& [server, noisy, other] = players;
    noisy.Ask(SetupRingCS{.levelLimitMax = 100, .password = "麦子", .ringName = "树下"});
    const auto countChanges = [&] {
        constexpr int ROUNDS = 20, CHANGES = 40;
        std::vector<int> counts;  // in each round
        other.Ask(RingListInfoCS{});
        for (int i = 0; i < ROUNDS; ++i) {
            for (int change = 0; change < CHANGES; ++change) noisy.Ask(ReadyToRingCS{.ready = change % 2 == 0});
            counts.push_back(int(std::ranges::count(other.Ask(HeartBeatCS{}), int(ProtocolId::E_RING_UPDATE_5258),
                                                    &Frames::Record::msgId)));
        }
        CHECK_EQ(counts.front(), CHANGES);
        CHECK_EQ(counts.back(), 0);
    };
    countChanges();
    countChanges();  // after opening the list once more

    const auto hearsOfHall = [&] {
        noisy.Ask(ReadyToRingCS{.ready = true});
        return std::ranges::count(other.Ask(HeartBeatCS{}), PVPRingUpdateSC::MESSAGE, &Frames::Record::msgId) > 0;
    };
    other.Ask(PVPRingGetListCS{});
    CHECK(hearsOfHall());
    other.LogIn();
    CHECK(!hearsOfHall());

    const auto isRefused = [&] {
        const auto replies = noisy.Ask(PVPRingShareCS{.type = 1});
        return FindRow(replies, &Frames::Record::msgId, int(PVPRingShareCS::MESSAGE))->code != 0;
    };
    CHECK(!isRefused());
    CHECK(isRefused());
    FakeClock::Set(noon.AddSeconds(60));
    CHECK(!isRefused());
}

TEST("A player who changes their ring without a pause hardly lengthens the replies to others") {
    constexpr size_t MAX_REPLY = 1 << 16;
    TestServer server;
    TestClient loud{server, server.GetPlayer("loud")}, other{server, server.player};
    server.CreateAvatar(loud.player, "小满", "VN2_Hero_Mai");
    GiveTeam(server, loud.player, 50);
    loud.player.info.level = 50;
    loud.LogIn();
    other.LogIn();
    other.Ask(RingListInfoCS{});
    loud.Ask(SetupRingCS{.levelLimitMin = 1, .levelLimitMax = 100, .ringName = "麦田"});
    for (int i = 0; i < 500; ++i) loud.Ask(ReadyToRingCS{.ready = i % 2 == 0});
    size_t size = 0, changes = 0;
    for (const Frames::Record& reply : other.Ask(HeartBeatCS{})) {
        size += reply.body.size();
        changes += reply.msgId == ProtocolId::E_RING_UPDATE_5258;
    }
    CHECK(changes > 0 && size < MAX_REPLY, changes, size);
}

TEST("A creature can't be twice in the line-up for a ring") {
    FightRequestTest fighter;
    const CreatureId who = fighter.player.cards[0].id;
    fighter.Ask(PVPRingCreateCS{.name = "树下", .petsNumLimit = 6});
    fighter.Ask(PVPRingUpdateFormationCS{.cardPIds = {who, who}});
    fighter.Ask(PVPRingSearchCS{.words = "树下"});
    const auto found = fighter.Get<PVPRingSearchSC>().rings;
    CHECK_EQ(std::ranges::count(found.at(0).players.at(0).player->defCards, who, &Card::id), 1);
}

TEST("A ring disappears from the list when its owner has closed the game") {
    DateTime now(2026, 5, 1, 12);
    const FakeClock clock(now);
    TwoClients players;
    auto& [server, owner, other] = players;
    owner.Ask(SetupRingCS{.levelLimitMax = 100, .ringName = "树下"});
    const auto isListed = [&] {
        const auto list = Read<RingListInfoSC>(other.Ask(RingListInfoCS{}), RingListInfoCS::MESSAGE);
        return std::ranges::count(list.rings, "树下", &Ring::ringName) == 1;
    };
    CHECK(isListed());
    for (int i = 0; i < 4; ++i) {  // in steps, or the server would take it for a time in which it was suspended
        FakeClock::Set(now = now.AddSeconds(10));
        other.Ask(HeartBeatCS{});
    }
    CHECK(!isListed());
    owner.Ask(HeartBeatCS{});
    CHECK(isListed());
}

TEST("A borrowed creature is only offered moves that are allowed in fights between players") {
    constexpr const char *FORBIDDEN = "交棒", *ALLOWED = "三更拳";
    Fighter game({1});
    XwJdlsChangeSkill::Create(SampleCreature(Named::FINCH, 50));
    game.Settle();
    CHECK(game.Shows(ALLOWED) && !game.Shows(FORBIDDEN));
}

TEST("Balance battle: six borrowed creatures are picked and fight, and seven wins are rewarded") {
    const FakeClock morning(DateTime(2026, 5, 1, 9));
    Fighter game({1});
    const int dew = game.player.CountItem(Player::CRYSTAL);
    XwJdlsWindow::CreatWindow();
    game.TapText("CONFIRM");
    CHECK_EQ(game.player.CountItem(Player::CRYSTAL), dew - 10);
    game.ExpectTextShown("JDLS_PICK");
    game.TapAt("XwJdlsCandidate(Clone)/*/UICharacterBaseSlot(Clone)");
    game.ExpectTextShown("JDLS_OWNER");
    game.TapAt("XwShowElf/CloseButton");
    for (const int redraws : {0, 1}) {  // a refused redraw doesn't raise the price
        if (redraws == 0) game.server.NextError("明天再换。", RefreshRandomCardListInfoCS::MESSAGE);
        game.TapText("JDLS_REDRAW");
        game.TapText("CONFIRM");
        game.Poll();
        CHECK_EQ(XwRealPvpDataMgr::Instance->m_jdlsData.refreshNum, redraws);
        CHECK_EQ(game.player.Get<BalanceBattleInfoSC>().info->refreshNum, redraws);
    }
    game.TapText("JDLS_STOP");  // asks before it ends the run
    game.TapText("CANCEL");
    for (int i = 0; i < 6; ++i) {
        const auto offers = game.Texts("XwJdlsCandidate(Clone)/Text");
        CHECK_EQ(std::set(offers.begin(), offers.end()).size(), 3u);
        game.TapText("JDLS_TAKE");
    }
    CHECK(!game.ShowsText("JDLS_PICK"));
    const auto& cards = game.player.Get<BalanceBattleInfoSC>().info->cards;
    int own = 0, others = 0;  // power; the others are a bot's creatures at the same levels
    for (size_t i = 0; i < cards.size(); ++i) {
        own += GetPower(cards[i]);
        others += GetPower(GetBotCreature(Bots()[0], i, cards[i].level));
    }
    CHECK(own * 10 > others * 8, own, others);
    const Card& lent = cards[1];
    CHECK(!lent.select);
    game.TapAt("slot_01");
    game.TapText("JDLS_BEST_MOVES");
    game.TapText("CONFIRM");
    game.TapText("CONFIRM");
    CHECK(lent.select);
    CHECK_EQ(lent.skills.size(), 4U);
    game.ExpectShown(Text("JDLS_STANDS", 0, 7, 0, 3));
    game.TapText("PVP_SEARCH");
    game.ExpectShown("邻居们都歇了，10:00-22:00再来。");
    FakeClock::Set(DateTime(2026, 5, 1, 10));
    game.TapText("PVP_SEARCH");
    game.Poll();
    game.WaitFor([&] { return Fighter::InBattle(); });
    CHECK(XwJdlsWindow::m_iSJdlsBattle);
    game.FightUntil([&] {
        return game.player.Get<BalanceBattleInfoSC>().info->winNum +
                   game.player.Get<BalanceBattleInfoSC>().info->defeatNum ==
               1;
    });
    game.Poll();
    game.WaitFor([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    game.TapText("BATTLE_RS_BACK");
    game.WaitFor([&] { return !Fighter::InBattle(); });
    CHECK(!XwJdlsWindow::m_iSJdlsBattle);
    game.Settle();
    CHECK_EQ(game.ShowsText("PVP_NO_RANK"), game.player.Get<BalanceBattleInfoSC>().info->winNum == 0);

    game.player.Get<BalanceBattleInfoSC>().info->winNum = 6;
    CountBalanceFight(game.player, true);
    HttpMgr::HttpCmdRequest(BalanceBattleInfoCS{});
    game.Settle();
    const int gold = game.player.CountItem(Player::GOLD);
    game.TapText("JDLS_REWARD");
    CHECK_EQ(game.player.CountItem(Player::GOLD), gold + 7 * 800);
    game.ExpectShown("5600");
    CHECK_EQ(XwRealPvpDataMgr::Instance->m_jdlsData.state, 0);
}

TEST("No borrowed creature knows a move that is forbidden in fights between players") {
    TestServer server;
    TestClient borrower{server, server.player};
    server.CreateAvatar(borrower.player, "阿禾", "VN2_Hero_Du");
    borrower.LogIn();
    borrower.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100'000});
    borrower.Ask(BuyBalanceBattleCS{});
    int seen = 0;
    for (int times = 0; times < 40; ++times)
        for (const Frames::Record& reply : borrower.Ask(RefreshRandomCardListInfoCS{})) {
            if (reply.msgId != GetRandomCardListInfoSC::MESSAGE) continue;
            for (const Card& card : rec::Decode<GetRandomCardListInfoSC>(reply.body).randomCard)
                for (const Skill& move : card.skills) {
                    CHECK(!XwSkillDataMgr::IsSkillNotSupportInRealPvp(move.skillId), card.cardId);
                    ++seen;
                }
        }
    CHECK(seen > 0);
}

TEST("The offered borrowed creatures stay the same after a restart of client and server") {
    Fighter game({1});
    const auto look = [&] {
        XwJdlsWindow::CreatWindow();
        game.Settle();
        if (game.ShowsText("CONFIRM")) game.TapText("CONFIRM");  // the first time, the entry has to be paid
        return game.Texts("XwJdlsCandidate(Clone)/Text");
    };
    const Strings offered = look();
    game.player.Load(game.player.Save());  // like a restart of the server
    game.StartAgain(Game::IN_THE_GAME);
    CHECK_EQ(look(), offered);
    CHECK_EQ(offered.size(), 3u);
}
