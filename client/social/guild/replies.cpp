#include "Replies.h"

#include "GuildNotice.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "ProtocolId.h"
#include "RedPointKind.h"
#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwChattingDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwUISystem.h"
#include "guild.h"
#include "guild_science.h"
#include "guild_war.h"

namespace {

UnionDataLogic& Guild() { return *UnionDataLogic::Instance; }

void OnGuildWar(GuildWarPointInfoSC war) {
    const bool hasChanged = Guild().m_war.isOpen != war.isOpen;  // the war has begun or ended
    Guild().m_war = std::move(war);
    if (hasChanged && !UnionDataLogic::IsWarOpen()) Messenger::Broadcast(XwMacro::E_GULID_WAR_OPEN, 0);
    Messenger::Broadcast(XwMacro::E_GULID_WAR_TIME, Guild().m_war.surplusTime);
    HttpMgr::HttpCmdRequest(GetGuildWarRemainCS{});
    const bool areRanksKnown = !Guild().m_warRanks.list.empty();  // a window may show them
    if (hasChanged && areRanksKnown) HttpMgr::HttpCmdRequest(GuildWarRankInfoCS{});
}

void OnGuildWarRewards(const GetGuildWarRemainSC& reply) {
    Guild().m_warFightsLeft = reply.remain;
    Guild().m_warRewards = reply.infos;
    Guild().m_isWarRed =
        std::ranges::any_of(reply.infos, [](const auto& info) { return info.canGetReward == UnionWar::READY; });
}

void OnMembership(int guildId) {  // 0 if the player has left or was removed
    if (guildId > 0) return;
    XwChattingDataMgr::Instance->ForgetGuild();
    for (const char* place : {"XwGuildFruittree", "XwGuildGxRank", "XwGuildPutPet", "XwGuildTask"})
        XwUISystem::Instance->DelUI(place);
    for (const char* popup : {"UnionPveInstanceWindow", "XwGuildStudyUpElf"})
        XwUISystem::Instance->ClosePopUpWindow(popup);
}

}  // namespace

RED_POINT(GuildApplications) { return UnionDataLogic::HasApplications(); }
RED_POINT(GuildWar) { return Guild().m_isWarRed; }
RED_POINT(GuildSkills) { return Guild().m_unionSkillRed; }
RED_POINT(GuildHome) { return UnionDataLogic::HasApplications() || Guild().m_isWarRed; }
RED_POINT(GuildBtn) {  // full baskets are lost at midnight; fruit isn't, so it only marks its tab
    return Guild().m_isWarRed + XwSetRedPoint::IsSetByServer(WAITS_BASKET);
}
RED_POINT_UNTIL_SEEN(GuildBtn) { return UnionDataLogic::HasApplications(); }

REPLIES(guild) {
    OnReplyFirst(&OnGuildWar);
    OnReplyFirst(&OnGuildWarRewards);

    OnReply(ProtocolId::E_RECHARGE_GUILD_MSG_9000, [](const AllianceInfo& own) { OnMembership(own.allianceId); });
    OnReply([](const AllianceNoticeSC& notice) {
        if (notice.noticeType == GuildNotice::MEMBERSHIP) OnMembership(notice.targetId);
    });
    OnReply([](const AllianceResearchInfoSC& reply) { Guild().m_AllianceResearchInfoSC = reply; });
    OnReply(ProtocolId::E_UNION_SKILL_9049, [] { Guild().m_unionSkillRed = true; });
}
