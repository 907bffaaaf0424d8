// The player's own guild: what the server told of it last, and what the player may do there. Windows ask for news with
// Request() and redraw on the same reply:
//
//     OnReply(ProtocolId::E_RECHARGE_GUILD_MSG_9002, &UnionHallWindow::Show);    // m_guild is up to date by then
#pragma once
#include "XwSingleton.h"
#include "guild_membership.h"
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
    static std::string GetPostName(int post);
    static bool IsWarOpen();  // nobody comes or goes then

    enum Science : int { HALL = 500200001, INSOLES = 500200003 };
    static const XwGuildScienceData& GetScience(Science science);  // what it adds now; zeros without one
    static int GetGuildMaxNum(int level);                          // members of the player's own
    static int GetGuildMaxExp(int level);                          // up to the next level

    void Request();  // the details of the guild
    void Handle(UnionHandleType type, int memberId = 0);
    void SetGuild(AllianceInfoSC guild);
    void ForgetApplications();                       // nobody waits any more, or the player may not answer
    void SetUnionPveBattleMaxTurnCount(int bossId);  // an unknown one changes nothing

    int GetWarSeconds() const;  // until the guild war ends, or begins

    AllianceInfo m_AllianceInfo;  // the player's membership; id 0: none
    AllianceInfoSC m_guild;       // its members by post
    AllianceResearchInfoSC m_AllianceResearchInfoSC;
    AllianceTecInfoSC m_sciences;

    // ---- The guild war
    GuildWarPointInfoSC m_war;
    GuildWarRankInfoSC m_warRanks;  // a list for each place
    std::vector<CheckPoint4GetRewardStateInfo> m_warRewards;
    int m_warFightsLeft = 0;

    // ---- What waits there for the player
    bool m_isWarRed = false, m_unionSkillRed = false;
    bool m_isShowUnionRedPoint = false;    // somebody wants to join, and the player may let him in
    int m_unionPveBattleMaxTurnCount = 0;  // turns that a fight against its boss may take; 0: as many as it needs

private:
    static void SetPlayerAllianceInfo(const AllianceInfo& info);
    void OnNotice(const AllianceNoticeSC& notice);
    void OnWarTime(int seconds);  // until it begins or ends
    void OnMembers(const AllianceMemberSC& members);
    void OnHandled();
    void ForgetGuild();  // he has left it, or was shown out
    void SortMembers();

    double m_warEnds = 0;  // real time; or when it begins
    int m_handled = 0;     // the last UnionHandleType: its reply doesn't say
};
