// Replies that change the player's data, whatever window is open.
#include "Game.h"
#include "GameTimeMgr.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "ProtocolId.h"
#include "UnionDataLogic.h"
#include "XwCharacterDataMgr.h"
#include "XwChatPanel.h"
#include "XwFetterDataMgr.h"
#include "XwInteractionDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwTaskController.h"
#include "backpack.h"
#include "benches.h"
#include "chests.h"
#include "combat_platform.h"
#include "combined_moves.h"
#include "friend_fights.h"
#include "guild_war.h"
#include "home_land_houses.h"
#include "incense_lures.h"
#include "live_fight.h"
#include "month_card.h"
#include "road_museum.h"
#include "task.h"
#include "weather.h"

namespace {

void Ask(Game& game, const AnyRequest& request = GetSettingInfoCS{}) {
    HttpMgr::HttpCmdWaitingRequest(request);
    game.Settle();
}

class ReplyWindow : public Component {
public:
    rec::List<int32_t> m_seen;
    void Created() override { OnReply(DisappearSC::MESSAGE, &ReplyWindow::Look); }
    void Look() { m_seen = XwSceneDataMgr::UnCatchPetList; }
    XW_TEMPLATE(ReplyWindow, Component)
};
XW_COMPONENT(ReplyWindow)

}  // namespace

TEST("Stores handle a reply before windows do") {
    Game game;
    ReplyWindow& window = Object::Create("window").Add<ReplyWindow>();
    game.server.player.Push(DisappearSC{.petIds = {7, 8}});
    Ask(game);
    CHECK_EQ(window.m_seen, (rec::List<int32_t>{7, 8}));
}

TEST("A dialog reports purchases and fights that were broken off") {
    Game game;
    const auto push = [&](const auto& record) {
        game.server.player.Push(record);
        Ask(game);
    };
    push(BugMonthCardCS{.type = 3});
    CHECK(!game.ShowsText("CONFIRM"));
    push(BugMonthCardCS{.type = 1});
    CHECK(game.ShowsText("CHARGING_MONTH_CARD_TIP_2"));
    push(FightError{.content = "the other one left"});
    CHECK(game.Shows("the other one left"));
}

TEST("Replies announce the start, the end and the rewards of the guild war") {
    static std::string s_heard;
    struct Listener {
        static void Ends(int) { s_heard += "ended "; }
        static void Left(int seconds) { s_heard += std::to_string(seconds) + " "; }
    };
    Game game;
    Messenger::AddListener(XwMacro::E_GULID_WAR_OPEN, &Listener::Ends);
    Messenger::AddListener(XwMacro::E_GULID_WAR_TIME, &Listener::Left);
    const auto ask = [&](const GuildWarPointInfoSC& war) {
        game.server.NextReply(war, GuildWarPointInfoCS::MESSAGE);
        game.server.NextReply(GetGuildWarRemainSC{.remain = 2, .infos = {{.canGetReward = 2}, {.canGetReward = 1}}},
                              GetGuildWarRemainCS::MESSAGE);
        Ask(game, GuildWarPointInfoCS{});
    };
    ask({.surplusTime = 60, .isOpen = 1});
    CHECK_EQ(std::exchange(s_heard, {}), "60 ");
    CHECK(UnionDataLogic::Instance->m_warFightsLeft == 2 && UnionDataLogic::Instance->m_isWarRed);
    ask({});
    CHECK_EQ(std::exchange(s_heard, {}), "ended 0 ");
    Messenger::Cleanup();
}

TEST("The ring's server is asked up to seven times whether it is ready, and then for the room") {
    constexpr int READY = PVPRingLoadSC::MESSAGE;
    Game game;
    const auto logIn = [&] {
        HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingLoginCS{});
        for (int i = 0; i < 10; ++i) {
            game.Settle();
            game.Wait(0.5f);
        }
        game.Settle();
    };
    for (int i = 0; i < 7; ++i) game.server.NextReply(PVPRingLoadSC{.isServerReady = false}, READY);
    logIn();
    CHECK_EQ(game.server.Count(READY), 7);

    XwChatPanel::Create()->m_JoinInfo.ringId = 5;
    game.server.NextReply(PVPRingLoadSC{.isServerReady = false}, READY);
    game.server.NextReply(PVPRingJoinSC{.rs = 1, .msg = "full"}, PVPRingJoinCS::MESSAGE);
    logIn();
    CHECK_EQ(game.server.Count(READY), 9);
    CHECK_EQ(game.server.Count(PVPRingJoinCS::MESSAGE), 1);
}

TEST("A malicious server can't fill the client's lists without end by sending ever new ids") {
    Game game;
    game.skipsSyncCheck = true;
    constexpr int MANY = 30'000, FIRST = 1'000'000, LAST = FIRST + MANY - 1;
    const auto send = [](int message, const auto& record) {
        const RspMsgCntx reply{message, 0, rec::Encode(record)};
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD_GLOBAL, reply);
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD, reply);
    };
    for (int id = FIRST; id <= LAST;) {  // two messages of each, since their lists are limited, too
        GetCardsSC creatures;
        UpdataItemMsgSC items;
        GetTaskListSC tasks;
        CombineSkillInfosSC bonds;
        GroupsInfoSC benches;
        GetWeatherSC weather;
        FriendFightStatusSC fights;
        ChestListSC chests;
        rec::List<HomelandArea> streets;
        for (const int end = id + MANY / 2; id < end; ++id) {
            creatures.cards.push_back({.id = CreatureId(id)});
            items.itemList.push_back({.itemId = id, .itemCount = 1});
            tasks.taskList.push_back({.id = id});
            bonds.csinfos.push_back({.groupId = id});
            benches.groups.push_back({.groupId = id});
            weather.weathers.push_back({.checkPointId = id, .weatherId = 1});
            streets.push_back({.areaId = id});
            chests.chest.push_back({.id = id});
            fights.askMsg.push_back({.attackeId = PlayerId(id),
                                     .status = XwInteractionDataMgr::ReplyType::WaittingReply,
                                     .lastTime = 60,
                                     .indexId = id,
                                     .pvpInfo = PVPPlayer()});
        }
        send(ProtocolId::E_GET_CHARACTER_LIST_1401, creatures);
        send(UpdataItemMsgSC::MESSAGE, items);
        send(ProtocolId::E_UPDATE_TASKLIST_8003, tasks);
        send(CombineSkillInfosSC::MESSAGE, bonds);
        send(GroupsInfoSC::MESSAGE, benches);
        send(GetWeatherSC::MESSAGE, weather);
        send(ChestListSC::MESSAGE, chests);
        send(FriendFightStatusSC::MESSAGE, fights);
        PetHomeLandDataMgr::UpdateSeverHomeLandAreaInfo(streets);
    }
    XwPVPRoadMuseumDataMgr& yards = *XwPVPRoadMuseumDataMgr::Instance;
    for (int yard = 0; yard < MANY; ++yard) send(GymRankingsSC::MESSAGE, GymRankingsSC{.gymId = yard});
    const size_t sizes[] = {XwCharacterDataMgr::Instance->m_pbCharacterList.size(),
                            XwItemDataMgr::GetPbItemList().size(),
                            XwTaskController::GetTaskDataByType(0).size(),
                            XwCharacterDataMgr::Instance->m_fetterIntimacyList.size(),
                            XwFetterDataMgr::Instance->m_FettersData.size(),
                            PetHomeLandDataMgr::m_allServerHomeLandAreasInfos.size(),
                            yards.m_AllRankingDict.size(),
                            XwInteractionDataMgr::GetInvitations().size()};
    for (size_t i = 0; i < std::size(sizes); ++i) CHECK(sizes[i] < MANY, i, sizes[i]);
    CHECK(!XwItemDataMgr::GetDynamicChestInfo(LAST));
    CHECK(!XwInteractionDataMgr::GetInvitations().back().fight.pvpInfo);
    CHECK_EQ(GameTimeMgr::Instance->GetWeatherIdInArea(LAST), 0);
}
