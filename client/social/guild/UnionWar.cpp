#include "UnionWar.h"

#include "HttpMgr.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwConfig.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamsData.h"

static UnionDataLogic& Guild() { return *UnionDataLogic::Instance; }

const GuildWarPointInfo* UnionWar::GetPoint(int pointId) {
    return FindRow(Guild().m_war.info, &GuildWarPointInfo::checkPointId, pointId);
}
const Enemy* UnionWar::GetDefender(int pointId) {
    const GuildWarPointInfo* point = GetPoint(pointId);
    return point && !point->enemy.empty() ? &point->enemy.front() : nullptr;
}
const GuildWarRankInfoList* UnionWar::GetRanks(int pointId) {
    return FindRow(Guild().m_warRanks.list, &GuildWarRankInfoList::checkPointId, pointId);
}
int UnionWar::GetMyRank(int pointId) {
    const GuildWarRankInfoList* ranks = GetRanks(pointId);
    if (!UnionDataLogic::IsJoinUnion() || !ranks || ranks->info.empty()) return 0;
    const GuildWarRankInfo& own = ranks->info.front();
    for (size_t rank = 1; rank < ranks->info.size(); ++rank)
        if (ranks->info[rank].serverId == own.serverId && ranks->info[rank].allianceName == own.allianceName)
            return int(rank);
    return 0;
}
std::string UnionWar::GetPlaceName(int pointId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(pointId);
    return area ? area->m_areaName : std::to_string(pointId);
}
Card UnionWar::MakeDefender(const Enemy& defender) {
    return XwCharacterDataMgr::CreateAniamlTrialCardInfo(defender,
                                                         XwCharacterDataMgr::GetLocalEnemyInfo(defender.enemyId));
}
CheckPoint4GetRewardStateInfo UnionWar::GetReward(int pointId) {
    const auto* reward = FindRow(Guild().m_warRewards, &CheckPoint4GetRewardStateInfo::checkPointId, pointId);
    return reward ? *reward : CheckPoint4GetRewardStateInfo();
}

std::string UnionWar::GetTimeLeft() {
    const int seconds = UnionDataLogic::Instance->GetWarSeconds();
    if (seconds <= 0) return "";
    return Text(UnionDataLogic::IsWarOpen() ? "GUILD_WAR_ENDS_IN" : "GUILD_WAR_BEGINS_IN", seconds / 3600,
                seconds % 3600 / 60, seconds % 60);
}
std::string UnionWar::GetChances() {
    return UnionDataLogic::IsWarOpen() ? Text("GUILD_WAR_FIGHTS_LEFT", Guild().m_warFightsLeft)
                                       : Text("GUILD_WAR_OVER");
}

void UnionWar::Request() {
    HttpMgr::HttpCmdRequest(GuildWarPointInfoCS{});
    HttpMgr::HttpCmdRequest(GuildWarRankInfoCS{});
}

bool UnionWar::MayFight() {
    const auto refuse = [](const char* reason) {
        XwPopupWindow::ShowPopupWindow(Text(reason));
        return false;
    };
    if (!UnionDataLogic::IsJoinUnion()) return refuse("GUILD_WAR_NEEDS_GUILD");
    if (!UnionDataLogic::IsWarOpen()) return refuse("GUILD_WAR_NOT_BEGUN");
    if (Guild().m_warFightsLeft < 1) return refuse("GUILD_TRIES_USED_UP");
    const bool hasTeam = !XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_GULIDWAR).GetCards().empty();
    return hasTeam || refuse("GUILD_WAR_TEAM_FIRST");
}
void UnionWar::Ask(int pointId, const std::string& question, const Callback<>& yes) {
    const bool isTaken = GetReward(pointId).canGetReward == TAKEN;
    if (MayFight()) XwCommon::Ask((isTaken ? Text("GUILD_WAR_TAKEN") : "") + question, yes);
}
bool UnionWar::Fight(int pointId) {
    const Enemy* defender = GetDefender(pointId);
    if (!defender || !MayFight()) return false;
    OnGuildBattle(*defender, pointId);
    return true;
}
