#include "Replies.h"

#include "ProtocolId.h"
#include "SafariWin.h"
#include "TreasureHunt.h"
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
    OnReply(ProtocolId::E_SAFARI_BUY_TICKET_251201, [] { SafariWin::Create(); });  // on to the gate
    OnReply(ProtocolId::E_TREASURE_MSG_252050, [](const GetTreasureInfoSC& reply) {
        TreasureHunt::Instance->m_treasureInfoData = reply.info ? *reply.info : TreasureInfo();
    });
}
// clang-format on
