// State of the interface that is kept between windows: line-ups, red dots, links to windows, data from replies.
#include <malloc.h>

#include <ctime>

#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Template.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "XwCharacterDataMgr.h"
#include "XwChattingDataMgr.h"
#include "XwCountdown.h"
#include "XwEnterGameUI.h"
#include "XwFetterDataMgr.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGuildStudyRun.h"
#include "XwLightTempleMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSetRedPoint.h"
#include "XwShopMgr.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "XwluckWheel.h"
#include "activity.h"
#include "benches.h"
#include "chat.h"
#include "friends.h"
#include "items.h"
#include "mail.h"
#include "mines.h"
#include "mounts.h"
#include "vip.h"

using enum OpenUIStyle;

namespace {

template <rec::Message T>
void Receive(const T& record) {
    RspMsgCntx reply;
    reply.msgType = T::MESSAGE;
    reply.cmd = rec::Encode(record);
    Messenger::Broadcast(XwMacro::CST_NETWORK_CMD_GLOBAL, reply);
    Messenger::Broadcast(XwMacro::CST_NETWORK_CMD, reply);
}

void SetCreatures(std::initializer_list<std::pair<CreatureId, int>> idsAndLevels) {
    auto& cards = XwCharacterDataMgr::Instance->m_pbCharacterList;
    cards.clear();
    for (const auto& [id, level] : idsAndLevels)
        cards.push_back(std::make_shared<Card>(Card{.id = id, .level = level}));
}

}  // namespace

TEST("Line-ups list their creatures, without those that the player no longer owns") {
    SetCreatures({{12, 9}, {34, 10}, {56, 40}});
    Formationinfo& team = XwTeamsData::GetFormation(Formationtype::FORMATION_PVE);
    CHECK(team.GetIds().empty() && !team.IsContain(0));
    team.m_FormationInfo = "56,0,12,99,34,0";
    CHECK_EQ(team.GetIds(), (std::vector<CreatureId>{56, 12, 99, 34}));
    CHECK_EQ(team.GetCards().size(), size_t(3));
    CHECK(team.IsContain(12) && !team.IsContain(0) && !team.IsContain(2));
    CHECK_EQ(XwTeamsData::GetCardsPVEWar().size(), size_t(2));
    Singletons::DestroyAll();
}

TEST("Remaining time has two digits per part, and as many for hours as needed") {
    CHECK_EQ(XwCountdown::ToClock(3725), "01:02:05");
    CHECK_EQ(XwCountdown::ToClock(360000), "100:00:00");
}

TEST("Links to windows check the required level and guild before they open the right one") {
    Game game;
    game.skipsSyncCheck = true;
    Templates::Add("Windows/XwFourkings", "<Node/>");
    const auto jump = [&](OpenUIStyle style, const std::string& refusal) {
        XwUIDataMgr::OpenUI(style);
        CHECK(game.Shows(refusal), style);
        game.Wait(3);
    };
    const int needed = XwFunctionOpenDataMgr::GetRequiredLevelById(OPENUI_FOURKINGS);
    XwPlayer::Instance->m_lv = needed - 1;
    jump(OPENUI_FOURKINGS, XwFunctionOpenDataMgr::GetLevelHintById(OPENUI_FOURKINGS));
    jump(OPENUI_GULID_YJ, Text("GUILD_JOIN_FIRST"));
    CHECK(!XwUISystem::Instance->IsOpen("XwGuild") && !XwUISystem::Instance->IsOpen("XwFourkings"));

    XwPlayer::Instance->m_lv = needed;
    UnionDataLogic::Instance->m_AllianceInfo.allianceId = 7;
    XwUIDataMgr::OpenUI(OPENUI_FOURKINGS);
    XwUIDataMgr::OpenUI(OPENUI_GULID_YJ);
    CHECK(XwUISystem::Instance->IsOpen("XwFourkings"));
    CHECK(XwUISystem::Instance->GetUI("XwGuild")->GetBelow<XwGuildStudyRun>());  // the guild window is on its page
}

TEST("The line-up window shows the given title, that of the occasion, or else the last one") {
    Game game;
    Templates::Add("Windows/XwEnterGameUI", "<Node/>");
    const auto title = [](GoGameStyle style, const char* given) {
        XwEnterGameUI::OpenGoGameUI(style, GoGameOpenStyle::GOGAMEOPEN_NO, Formationtype::FORMATION_PVP, given);
        return XwEnterGameUI::Parameters::Instance->m_GoGameTitleName;
    };
    CHECK_EQ(title(GoGameStyle::GOGAME_ATTACK, ""), Text("LINE_UP_ATTACKERS"));
    CHECK_EQ(title(GoGameStyle::GOGAME_DEFEND, "塔"), "塔");
    CHECK_EQ(title(GoGameStyle::MAX, ""), "塔");
}

TEST("Mails and activities show a red dot on the main screen while something can be collected") {
    Game game;
    const auto lit = [](const char* button) { return XwSetRedPoint::IsOn(button); };
    MailMsg mail{.mailType = 8};
    mail.award_list.emplace_back();
    Receive(GetMailSC{.mailList = {mail}});
    CHECK(!lit("MailboxBtn"));
    mail.mailType = 1;
    Receive(NewMailSC{.mail = mail});
    CHECK(lit("MailboxBtn"));
    Receive(GetMailSC{});
    CHECK(!lit("MailboxBtn"));

    const auto state = [](int id, int award) {
        return GetActivityStateSC{
            .activityState = {{.activityId = id, .isOpen = true, .awardState = {0, award}, .awardTimesLimit = {3, 3}}}};
    };
    GetActivityListSC list;
    list.activityList = {{.activityId = 5, .activityType = 1},
                         {.activityId = 6, .activityType = 12, .activityClass = 1},
                         {.activityId = 7, .activityType = 14}};
    Receive(list);
    Receive(GetLoginCountSC{.loginCount = 1, .getState = 2});
    for (const auto& [id, award] : {std::pair(5, 2), {7, 1}, {888881, 1}, {99, 1}}) {
        Receive(state(id, award));
        CHECK(!lit("ActivityBtn") && !lit("WearBtn"), id);
    }
    Receive(state(6, 2));
    CHECK(!lit("ActivityBtn") && lit("WearBtn"));
    Receive(state(5, 1));
    CHECK(lit("ActivityBtn") && !lit("WearBtn"));
}

TEST("Line-ups, bonds and the mall are kept from replies; an empty guild war team is filled once") {
    Game game;
    SetCreatures({{12, 30}, {34, 5}});
    const auto formations = [](int type, const char* info) {
        return GetFormationsSC{.formations = {{.type = type, .info = info}}};
    };
    Receive(formations(8, "34,0,0,0,0,0"));
    Receive(formations(4, "12,0,0,0,0,0"));
    CHECK(XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).IsContain(34));
    CHECK(!XwTeamsData::GetFormation(Formationtype::FORMATION_PVP3).IsContain(12));

    Receive(formations(1, "34,12,0,0,0,0"));
    Receive(formations(11, "0,0,0,0,0,0"));
    Receive(formations(11, "0,0,0,0,0,0"));
    game.Settle();
    CHECK_EQ(game.server.Count(UpdateFormationCS::MESSAGE), 1);
    CHECK_EQ(game.server.Last<UpdateFormationCS>().formations[0].info, "12,0,0,0,0,0");

    Receive(GroupsInfoSC{.groups = {{.groupId = 1, .info = "0,34,0"}, {.groupId = 2, .info = "0,0,0"}}});
    CHECK(XwFetterDataMgr::GetPetIsFetters(34) && !XwFetterDataMgr::GetPetIsFetters(12));

    MallInfoSC mall;
    mall.pageList = {{.mallGoodsId = 9, .isMonthCard = 2}};
    mall.expendList = {{.operationId = 40, .expendCount = 300}, {.operationId = 50}};
    Receive(mall);
    mall.pageList.clear();  // an empty list doesn't replace the old one
    mall.expendList.pop_back();
    Receive(mall);
    CHECK_EQ(XwUISystem::Mgr<XwShopMgr>().m_goods.size(), size_t(1));
    const auto& summons = XwUISystem::Mgr<XwLightTempleMgr>();
    CHECK_EQ(summons.GetPrice(LotteryResultStyle::SHOW_GOLD_ONE).count, 300);
    CHECK(!summons.IsOffered(LotteryResultStyle::SHOW_GOLD_TEN));

    XwChattingDataMgr::LastReadForServe = 5;
    Singletons::Begin();
    XwUISystem::Instance->ResetData();  // the next player must not get any of this data
    CHECK(!XwFetterDataMgr::GetPetIsFetters(34) && XwUISystem::Mgr<XwShopMgr>().m_goods.empty());
    CHECK(XwTeamsData::GetFormation(Formationtype::FORMATION_PVE).GetIds().empty());
    CHECK_EQ(XwChattingDataMgr::LastReadForServe, 0);
}

TEST("The lucky wheel keeps only its newest notices, with the player's name in colour") {
    Game game;
    for (int i = 0; i < 28; ++i)
        Receive(GetNoticeSC{.noticeMsgs = {{.msg = "小麦,得了" + std::to_string(i) + ",", .msgType = 100},
                                           {.msg = "x", .msgType = 1}}});
    const auto& lines = XwluckWheel::News::Instance->m_WheelMesg;
    CHECK_EQ(lines.size(), size_t(27));
    CHECK_EQ(lines.front(), "[89FC75]小麦[-]得了1");
}

TEST("News that a server keeps sending don't use more and more memory") {
    Game game;
    game.skipsSyncCheck = true;
    const rec::List<ItemMsg> items(100);
    const std::pair<const char*, std::function<void(int id)>> kinds[] = {
        {"VIP rewards",
         [&](int id) {
             Receive(VipAwardSC{.vipReward = {{.vipId = id, .dropItem = DropItems{.rewardItems = items}}}});
         }},
        {"mails", [&](int id) { Receive(NewMailSC{.mail = MailMsg{.msgId = id, .award_list = items}}); }},
        {"friend requests",
         [&](int id) { Receive(RecvFriendMsgSC{.friendMsg = FriendMsg{.friendId = PlayerId(id)}}); }},
        {"activities",
         [&](int id) {
             ActivityState state{.activityId = id};
             state.awardState.resize(1000);
             Receive(UpdateActivityStateSC{.activityState = state});
         }},
        {"shafts",
         [&](int id) {
             GetMinesSC shafts;
             for (int i = 0; i < 100; ++i) shafts.mine.push_back({.id = int64_t(id) * 100 + i});
             Receive(shafts);
         }},
        {"mounts",
         [&](int id) {
             MountListSC mounts;
             for (int i = 0; i < 100; ++i) mounts.mounts.push_back({.mountId = id * 100 + i});
             Receive(mounts);
         }},
    };
    int id = 1000;
    for (const auto& [name, sendNews] : kinds) {
        const auto sendMany = [&] {
            for (int i = 0; i < 2000; ++i) sendNews(++id);
            game.Frames();
            const auto memory = mallinfo2();
            return memory.uordblks + memory.hblkhd;
        };
        const size_t before = sendMany();
        CHECK(sendMany() < before + 100'000, name);
    }
}

TEST("Red dots of activities are checked quickly even if the server lists very many") {
    Game game;
    game.skipsSyncCheck = true;
    GetActivityListSC list;
    GetActivityStateSC states;
    for (int i = 1; i <= int(rec::MAX_ROWS); ++i) {
        list.activityList.push_back({.activityId = i, .activityClass = i % 3});
        states.activityState.push_back({.activityId = -i, .isOpen = true});
    }
    Receive(list);
    Receive(states);
    const std::clock_t start = std::clock();
    for (int i = 0; i < 10; ++i)
        for (const char* button : {"ActivityBtn", "WearBtn", "VIPCentreBtn"}) XwSetRedPoint::IsOn(button);
    const double seconds = double(std::clock() - start) / CLOCKS_PER_SEC;
    CHECK(seconds < 1, seconds);
}
