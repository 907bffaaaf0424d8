// The guilds of the valley: a few of strangers, and those that players found. Everybody is in one at most.
//
//     if (Guild* guild = GuildOf(session)) guild->Earn(session, 10, "点了一盏灯");       // none: the player has been
//     told
#pragma once
#include "Named.h"
#include "Scheduler.h"
#include "Session.h"
#include "guild_prayer_tree.h"
#include "guild_task_guardian_pet.h"
#include "guild_war.h"

class Server;

struct Guild {
    enum Post : int { MEMBER, DEPUTY, PRESIDENT };
    struct Member {
        int id = 0;                              // of a stranger or a player
        int post = MEMBER, merit = 0, week = 0;  // merit of this week, too
        template <class V>
        void Each(V& v) {
            v(id, post, merit, week);
        }
    };
    int id = 0, icon = 1, level = 1, exp = 0, needs = 1;
    int active = 60;        // how lively it is; waking a big one again costs some
    int lanterns = 0;       // lit today
    bool opens = true;      // its president answers the door
    int64_t treeSince = 0;  // when the tree's stage began, milliseconds
    int treeStage = 1, fruit = 0;
    std::string name, notice;
    std::vector<Member> members;
    std::vector<int> applicants;
    std::vector<int> stores = {400, 160, 0, 80};  // wood, manure, what isn't there yet, jam
    rec::List<Alliancelog> log;
    AllianceTecInfoSC sciences;
    AllianceResearchInfoSC studies;
    GetAllianceTaskInfoSC task;
    std::map<int, int> left;                  // permille of the big ones
    std::map<int, std::map<int, int>> hurts;  // by the big one and who has hurt it
    int ripenedToday = 0;
    std::vector<int> pickers;  // of the fruit that hangs there now
    template <class V>
    void Each(V& v) {
        v(id, icon, level, exp, needs, active, lanterns, opens, treeSince, treeStage, gone, fruit, name, notice,
          members, applicants, stores, log, sciences, studies, task, left, hurts, ripenedToday, pickers);
    }

    Member* Find(int memberId);
    void Say(const std::string& who, const std::string& what);  // in the log
    // The player has done something for it: merit for him, experience for the guild, as much unless told otherwise.
    void Earn(Session& session, int merit, const std::string& what, int experience = -1);
};

struct Guilds {
    std::vector<Guild> all;
    static constexpr const char* NAME = "guilds";
    template <class V>
    void Each(V& v) {
        v(all);
    }
};

// What a player has done today, and what lasts.
struct GuildDay {
    int lanterns = 0, watered = 0, fed = 0, refreshed = 0, given = 0, fights = 0;
    std::vector<int> baskets;  // taken
    std::map<int, int> bossFights, bossBought;
    std::vector<int> sold;      // goods of the shop
    std::map<int, int> skills;  // lasts, as the next
    int64_t guardian = 0;
    int turned = 0;  // how often he has had other goods laid out
    int former = 0;  // the guild that he has left today
    template <class V>
    void Each(V& v) {
        v(gone, lanterns, watered, fed, gone, refreshed, given, fights, baskets, bossFights, bossBought, sold, skills,
          guardian, former, turned);
    }
    static constexpr const char* NAME = "guildDay";
};

// What strangers among the members have done while nobody looked: called for each of them and each of the last days.
void ForStrangers(const Guild& guild, int days, const std::function<void(int who, int64_t day)>& what);

std::vector<Guild>& GetGuilds(Server& server);  // made when first asked for
void JoinGuild(Server& server, Guild& guild, int who,
               int post = Guild::MEMBER);        // a player hears with his next request
Guild* FindGuild(Server& server, int playerId);  // whose member he is; or none
Guild* GuildOf(Session& session);                // the same, or a refusal
GuildDay& Today(Player& player);
// What the guild has found out makes calls for creatures surer, and lets them learn faster: factors, 1 without one.
enum GuildHelp : int { CALLING = 1, LEARNING };
float GetHelp(Session& session, GuildHelp what);
// What a science of the guild adds now: a row of zeros without guild or science.
enum class GuildScience : int { HALL = 500200001, MANURE, INSOLES, NOTES, TEA };
const XwGuildScienceData& GetScience(const Guild* guild, GuildScience science);
bool IsGuildWar();                                                 // goes on right now
void CountGuildFights(Server& server, int playerId, int won = 1);  // the errand of his guild may ask for some
AllianceInfoSC Describe(Server& server, const Guild& guild);
int PowerOf(Server& server, const Guild& guild);
std::string NameOf(Server& server, int memberId);

constexpr int MERIT = Named::GUILD_MERIT;
