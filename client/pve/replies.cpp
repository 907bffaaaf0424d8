#include "Replies.h"

#include "ProtocolId.h"
#include "TreasureHunt.h"
#include "XwChampionLoadMgr.h"
#include "XwCityMainUICtrl.h"
#include "XwInstanceDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwTeamDataMgr.h"
#include "team_party.h"
#include "treasure_exploration.h"

// clang-format off
REPLIES(pve) {
    OnReplyFirst(ProtocolId::E_GET_CHAPTERS_1201, [](GetChaptersSC chapters) {
        XwInstanceDataMgr::m_pbChapterList = std::move(chapters);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_RECEIVE_CHAPTER_REWARD_1211, [](const ReceiveChapterRewardSC& reply) {
        XwItemDataMgr::Instance->UpdatePbItemList(reply.reward);
    });
    for (const ProtocolId id : {ProtocolId::E_CHAMPION_INFO_2501, ProtocolId::E_CHAMPION_RESET_2506})
        OnReplyFirst(id, &XwChampionLoadMgr::Take, QUIET);
    OnReplyFirst(ProtocolId::E_CHAMPION_BATTLE_END_2503, &XwChampionLoadMgr::TakeSome, QUIET);
    OnReplyFirst(ProtocolId::E_CHAMPION_RESET_FORMATION_2507, &XwChampionLoadMgr::TakeTeam, QUIET);
    OnReplyFirst(ProtocolId::E_CHAMPION_REWARD_GET_2504, [](const GetChampionChestsSC& reply) {
        if (!reply.rewardStatus.empty()) XwChampionLoadMgr::m_info.rewardStatus = reply.rewardStatus;
    }, QUIET);
    OnReplyFirst(ProtocolId::E_CHAMPION_GET_BOX_REWARD_2509, [](const ChampionOpenBoxSC& reply) {
        XwChampionLoadMgr::m_info.boxes = reply.boxes;
    }, QUIET);
    OnReplyFirst(ProtocolId::E_CHAMPION_LOAD_2510, [](const ChampionSweepSC& sweep) {
        if (sweep.info) XwChampionLoadMgr::TakeSome(*sweep.info);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_TEAM_BE_INVITE_251019, [](const TeamHasInvitedSC& reply) {
        XwCityMainUICtrl::m_isHaveTeamInvite = reply.hasInvited;
        if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->ShowTeamInviteFlag();
    });
    OnReplyFirst(ProtocolId::E_TEAM_INFO_251012, [](const TeamInfoSC& team) {
        XwTeamDataMgr::Instance->InitTeamData(team);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_TEAM_MEMBER_READY_251058, [](const TeamMateReadySC& ready) {
        XwTeamDataMgr::Instance->SetReady(ready);
    });
    OnReply(ProtocolId::E_TREASURE_MSG_252050, [](const GetTreasureInfoSC& reply) {
        TreasureHunt::Instance->m_treasureInfoData = reply.info ? *reply.info : TreasureInfo();
    });
}
// clang-format on
