// The player's own guild: its state as last sent by the server, and what the player may do there. Windows request an
// update with Request() and redraw on the same reply:
//
//     OnReply(AllianceInfoCS::MESSAGE, &UnionHallWindow::Show);  // m_guild is already up to date
#pragma once
#include "GuildScience.h"
#include "XwSingleton.h"
#include "guild.h"
#include "guild_science.h"
#include "guild_war.h"

class UnionDataLogic : public XwSingleton<UnionDataLogic> {
public:
    enum Post : int { MEMBER, DEPUTY, PRESIDENT };
    enum UnionHandleType : int {
        E_change_president = 1,
        E_promote_vice_chairman,
        E_exit_union,
        E_relieve_vice_chairman,
        E_kick_out
    };

    UnionDataLogic();
    static bool IsJoinUnion();
    static int GetUnionId();
    static Post GetPost();
    static bool IsPresident() { return GetPost() == PRESIDENT; }
    static bool HasApplications();  // that the player may answer
    static std::string GetPostName(int post);
    static bool IsWarOpen();  // members can't join or leave during the war

    static const XwGuildScienceData& GetScience(GuildScience science);  // its current bonuses, all 0 if not researched
    static int GetGuildMaxNum(int level);                               // member limit of the player's guild at a level
    static int GetGuildMaxExp(int level);                               // experience needed for the next level
    static std::string GetMemberCount(const AllianceRanking& guild);    // of any guild, with its limit: "12/20"

    void Request();  // requests the details of the guild
    void Handle(UnionHandleType type, PlayerId memberId = 0);
    void SetGuild(AllianceInfoSC guild);
    void SetUnionPveBattleMaxTurnCount(int bossId);  // no-op if unknown

    int GetWarSeconds() const;  // until the guild war begins or ends

    AllianceInfo m_AllianceInfo;  // the player's membership; allianceId is 0 without a guild
    AllianceInfoSC m_guild;       // members are sorted by post, the president first
    AllianceResearchInfoSC m_AllianceResearchInfoSC;
    AllianceTecInfoSC m_sciences;

    // ---- The guild war
    GuildWarPointInfoSC m_war;
    GuildWarRankInfoSC m_warRanks;  // one list for each place
    std::vector<CheckPoint4GetRewardStateInfo> m_warRewards;
    int m_warFightsLeft = 0;

    // ---- Red dots and fights
    bool m_isWarRed = false, m_unionSkillRed = false;
    bool m_isShowUnionRedPoint = false;    // there are applications to the guild
    int m_unionPveBattleMaxTurnCount = 0;  // turn limit for the fight against its boss; 0 means no limit

private:
    static void SetPlayerAllianceInfo(const AllianceInfo& info);
    void OnNotice(const AllianceNoticeSC& notice);
    void OnWarTime(int seconds);  // until the war begins or ends
    void OnMembers(const AllianceMemberSC& members);
    void OnHandled();
    void ClearGuildData();  // when the player has left the guild or was removed
    void SortMembers();

    double m_warStateEnds = 0;  // when the war ends, or begins, in Time::Real()
    int m_handled = 0;          // the last UnionHandleType, since the reply doesn't contain it
};
