#include "Replies.h"

#include "HttpMgr.h"
#include "Messenger.h"
#include "TreasureHunt.h"
#include "XwAdvenConfirmWin.h"
#include "XwBattleDataMgr.h"
#include "XwChampionLoadMgr.h"
#include "XwInstanceDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwProtocol.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "masters.h"
#include "team_party.h"
#include "treasure_hunt.h"

// clang-format off
REPLIES(pve) {
    OnReplyFirst([](GetChaptersSC chapters) {
        XwInstanceDataMgr::m_pbChapterList = std::move(chapters);
    }, QUIET);
    OnReplyFirst([](const ReceiveChapterRewardSC& reply) {
        XwItemDataMgr::Instance->UpdatePbItemList(reply.reward);
    });
    // Our server sends GetChaptersSC after each change. Others expect the client to change it by itself.
    OnReplyFirst([](const PassLevelSC& fight) {
        Level* level = XwInstanceDataMgr::GetLevel(XwBattleDataMgr::m_currInstanceInfo.m_id);
        if (!level || fight.score <= 0) return;
        level->passed = true;
        ++level->attackTimes;
    }, QUIET);
    OnReplyFirst(BuyLevelAttackTimesCS::MESSAGE, [](const RspMsgCntx& reply) {
        const auto asked = GetAccepted<BuyLevelAttackTimesCS>(reply);
        if (Level* level = asked ? XwInstanceDataMgr::GetLevel(asked->levelId) : nullptr) ++level->boughtTimes;
    }, QUIET);
    OnReplyFirst(StartWipeCS::MESSAGE, [](const RspMsgCntx& reply) {
        const auto asked = GetAccepted<StartWipeCS>(reply);
        if (Level* level = asked ? XwInstanceDataMgr::GetLevel(asked->levelId) : nullptr)
            level->attackTimes += int(reply.Read<StartWipeSC>().wipeResults.size());
    }, QUIET);
    OnReplyFirst(ReceiveChapterRewardCS::MESSAGE, [](const RspMsgCntx& reply) {
        const auto asked = GetAccepted<ReceiveChapterRewardCS>(reply);
        if (Chapter* chapter = asked ? XwInstanceDataMgr::GetChapter(asked->chapterId) : nullptr)
            (asked->step == 1   ? chapter->receivedReward1
             : asked->step == 2 ? chapter->receivedReward2
                                : chapter->receivedReward3) = true;
    }, QUIET);
    for (const int id : {GetChampionInfoCS::MESSAGE, ResetChampionCS::MESSAGE})
        OnReplyFirst(id, &XwChampionLoadMgr::SetInfo, QUIET);
    OnReplyFirst(EndChampionBattleCS::MESSAGE, &XwChampionLoadMgr::UpdateInfo, QUIET);
    OnReplyFirst(&XwChampionLoadMgr::SetTeam, QUIET);
    OnNextDay([] {  // the player can start over again; in a fight, its end updates this
        if (XwChampionLoadMgr::m_info.tartgets && !XwBattleDataMgr::IsInBattleScene())
            HttpMgr::HttpCmdRequest(GetChampionInfoCS{});
    });
    OnReplyFirst([](const GetChampionChestsSC& reply) {
        if (!reply.rewardStatus.empty()) XwChampionLoadMgr::m_info.rewardStatus = reply.rewardStatus;
    }, QUIET);
    OnReplyFirst([](const ChampionOpenBoxSC& reply) {
        XwChampionLoadMgr::m_info.boxes = reply.boxes;
    }, QUIET);
    OnReplyFirst([](const ChampionSweepSC& sweep) {
        if (sweep.info) XwChampionLoadMgr::UpdateInfo(*sweep.info);
    }, QUIET);
    OnReplyFirst([](const TeamInfoSC& team) {
        XwTeamDataMgr::Instance->InitTeamData(team);
    }, QUIET);
    OnReplyFirst([](const TeamMateReadySC& ready) {
        XwTeamDataMgr::Instance->SetReady(ready);
    });
    OnReply([](const TeamAcceptInvitedSC& accepted) {
        if (accepted.doubleZone) XwTeamInfoPanel::CreateWin();  // the captain waits until the player is ready
    });
    OnReply(TeamProposeStartCS::MESSAGE, &XwAdvenConfirmWin::OnAdventure);
    OnReply(&XwAdvenConfirmWin::OnAnswer);
    OnReply([](const GetTreasureInfoSC& reply) {
        const int before = TreasureHunt::GetCurrTreasurePointId();
        TreasureHunt::Instance->m_treasureInfoData = reply.info ? *reply.info : TreasureInfo();
        if (TreasureHunt::GetCurrTreasurePointId() != before)  // the player may be at the new place
            Messenger::Broadcast(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER);
    });
}
// clang-format on
