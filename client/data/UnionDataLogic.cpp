#include "UnionDataLogic.h"

#include "GuildNotice.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "SharedTables.h"
#include "Texts.h"
#include "XwPlayer.h"
#include "XwTimerMgr.h"
#include "elf_center_root.h"
#include "guild_boss_tables.h"
#include "guild_science_tables.h"
#include "guild_tables.h"

namespace {

AllianceInfo& Own() { return UnionDataLogic::Instance->m_AllianceInfo; }

RowPtr<XwGuildData> GetGrade(int level) {
    return FindRow(SharedTables::ElfCenter->m_Guildist, &XwGuildData::m_guildGrade, level);
}
int GetSeats(int level) {  // without the bonus from the guild's science
    const auto grade = GetGrade(level);
    return grade ? grade->m_guildNumber : 20;
}

}  // namespace

XW_EARLY(UnionDataLogic)
UnionDataLogic::UnionDataLogic() {
    using enum ProtocolId;
    OnReply(E_RECHARGE_GUILD_MSG_9000, &SetPlayerAllianceInfo);
    OnReply(CreateAllianceCS::MESSAGE, &SetPlayerAllianceInfo);
    OnReply(AllianceInfoCS::MESSAGE, &UnionDataLogic::SetGuild);
    OnReply(&UnionDataLogic::OnMembers);
    OnReply(AllianceOperationCS::MESSAGE, &UnionDataLogic::OnHandled);
    OnReply(ChangeAllianceIconCS::MESSAGE, [](const AllianceInfoSC& news) { Instance->m_guild.iconId = news.iconId; });
    OnReply(SetAllianceNoticeCS::MESSAGE,
            [](const AllianceInfoSC& news) { Instance->m_guild.annoucement = news.annoucement; });
    OnReply(E_RECHARGE_GUILD_MSG_9011,
            [](const AllianceInfoSC& news) { Instance->m_guild.requireLevel = news.applyLimit; });
    OnReply(&UnionDataLogic::OnNotice);
    OnReply([](const ApplyForAllianceListSC& list) { Instance->m_isShowUnionRedPoint = !list.items.empty(); });
    OnReply([](const AllianceTecInfoSC& sciences) {
        Instance->m_sciences = sciences;
        Messenger::Broadcast(XwMacro::CST_UPDATE_TIRED);
    });
    OnReply([](const GuildWarRankInfoSC& ranks) { Instance->m_warRanks = ranks; });
    Messenger::AddListener(XwMacro::E_GULID_WAR_TIME, Callback<int>(this, &UnionDataLogic::OnWarTime));
}

void UnionDataLogic::SetPlayerAllianceInfo(const AllianceInfo& info) {
    const bool wasMember = IsJoinUnion();
    Own() = info;
    XwPlayer::Instance->SetGuildInfo(info);
    if (wasMember && !IsJoinUnion()) Instance->ClearGuildData();
}
void UnionDataLogic::OnNotice(const AllianceNoticeSC& notice) {
    if (notice.noticeType == GuildNotice::APPLICATION) m_isShowUnionRedPoint = true;
    if (notice.noticeType == GuildNotice::NO_APPLICATION) m_isShowUnionRedPoint = false;
    if (notice.noticeType != GuildNotice::MEMBERSHIP || notice.targetId == GetUnionId()) return;
    SetPlayerAllianceInfo({.allianceId = notice.targetId});
    if (IsJoinUnion()) HttpMgr::HttpCmdRequest(AllianceInfoCS{});  // for the guild's name
}
void UnionDataLogic::OnWarTime(int seconds) {
    m_warStateEnds = Time::Real() + float(seconds);
    if (seconds <= 0) return;                // some servers don't tell when the next war begins
    const float delay = float(seconds) + 1;  // the reply to the request may start the timer again
    XwTimerMgr::StartTimer(XwTimerID::E_GUILD_WAR, delay,
                           Callback<>(this, [] { HttpMgr::HttpCmdRequest(GuildWarPointInfoCS{}); }));
}

// ---- The guild

void UnionDataLogic::Request() { HttpMgr::HttpCmdWaitingRequest(AllianceInfoCS{}); }
void UnionDataLogic::SetGuild(AllianceInfoSC guild) {
    m_guild = std::move(guild);
    SortMembers();
    if (!IsJoinUnion() || m_guild.name.empty()) return;
    Own().allianceName = m_guild.name;
    XwPlayer::Instance->SetGuildInfo(Own());
}
void UnionDataLogic::OnMembers(const AllianceMemberSC& members) {
    m_guild.memberList = members.memberList;
    SortMembers();
}
void UnionDataLogic::SortMembers() {
    std::ranges::stable_sort(m_guild.memberList, std::greater(), &AllianceMember::postion);
    // Other servers may tell a player's new post only here.
    const auto* own = FindRow(m_guild.memberList, &AllianceMember::id, XwPlayer::Instance->GetId());
    if (own && IsJoinUnion()) Own().postion = own->postion;
}

bool UnionDataLogic::IsJoinUnion() { return Own().allianceId > 0; }
int UnionDataLogic::GetUnionId() { return Own().allianceId; }
UnionDataLogic::Post UnionDataLogic::GetPost() {
    const int post = IsJoinUnion() ? Own().postion : MEMBER;
    return post == PRESIDENT || post == DEPUTY ? Post(post) : MEMBER;
}
bool UnionDataLogic::HasApplications() { return Instance->m_isShowUnionRedPoint && GetPost() != MEMBER; }
std::string UnionDataLogic::GetPostName(int post) { return Text("ACTIVITY_TITLE_" + std::to_string(269 + post)); }
int UnionDataLogic::GetWarSeconds() const { return std::max(0, int(m_warStateEnds - Time::Real())); }
bool UnionDataLogic::IsWarOpen() { return Instance->m_war.isOpen == 1; }

const XwGuildScienceData& UnionDataLogic::GetScience(GuildScience science) {
    static const XwGuildScienceData s_none;
    const auto* known = FindRow(Instance->m_sciences.tecs, &AllianceTecItem::tecId, int(science));
    const auto row = known ? FindRow(SharedTables::ElfCenter->m_GuildScienceList, &XwGuildScienceData::m_scienceLv,
                                     int(known->level))
                           : nullptr;
    return row ? *row : s_none;
}
int UnionDataLogic::GetGuildMaxNum(int level) { return GetSeats(level) + GetScience(GuildScience::HALL).m_guildHall; }
std::string UnionDataLogic::GetMemberCount(const AllianceRanking& guild) {
    const int seats = guild.seats ? guild.seats : GetSeats(guild.level);  // other servers don't send them
    return Format("{0}/{1}", guild.currnetPop, seats);
}
int UnionDataLogic::GetGuildMaxExp(int level) {
    const auto grade = GetGrade(level);
    return grade ? grade->m_nextGradeLv : 100000;
}

// ---- Membership

void UnionDataLogic::Handle(UnionHandleType type, PlayerId memberId) {
    m_handled = type;
    HttpMgr::HttpCmdWaitingRequest(AllianceOperationCS{.operType = type, .targetId = memberId});
}
void UnionDataLogic::OnHandled() {
    if (m_handled == E_exit_union) return SetPlayerAllianceInfo({});
    if (m_handled == E_change_president) Own().postion = MEMBER;
    Request();
}
void UnionDataLogic::ClearGuildData() {
    m_guild = {};
    m_unionSkillRed = m_isWarRed = m_isShowUnionRedPoint = false;
    Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);  // the team is weaker without the guild's bonuses
}

void UnionDataLogic::SetUnionPveBattleMaxTurnCount(int bossId) {
    const auto boss = FindRow(SharedTables::ElfCenter->m_guildPveDataList, &XwLocalGuildPveData::m_guildBossId, bossId);
    if (boss) m_unionPveBattleMaxTurnCount = boss->m_bossBattleTime;
}
