// Guilds: a few of bots, and those that players have founded. Each player is in one at most.
//
//     if (Guild* guild = EditGuildOf(session))  // null: the request was refused
//         guild->Earn(session, 10, "点了一盏灯");
#pragma once
#include "GuildScience.h"
#include "Scheduler.h"
#include "Session.h"
#include "guild.h"
#include "guild_science.h"
#include "guild_task.h"
#include "named_currencies.h"

class Server;

struct Guild {
    enum Post : int { MEMBER, DEPUTY, PRESIDENT };
    struct Member {
        PlayerId id;                             // of a bot or a player
        int post = MEMBER, merit = 0, week = 0;  // merit ever, and this week
        MEMBERS(id, post, merit, week)
    };
    int id = 0, icon = 1, level = 1, exp = 0, minLevel = 1;
    int active = 60;        // activity points; reviving a guild boss costs some
    int lanterns = 0;       // lit today
    bool admitsAll = true;  // applicants are admitted at once; else a leader decides
    int64_t treeSince = 0;  // when the tree's stage began, milliseconds; 0 while ripe fruit waits for the first picker
    int treeStage = 1, fruit = 0;
    std::string name, notice;
    std::vector<Member> members;
    std::vector<PlayerId> applicants;
    std::vector<int> stores = {400, 160, 0, 80};  // wood, manure, unused, jam
    rec::List<Alliancelog> log;
    AllianceTecInfoSC sciences;
    AllianceResearchInfoSC studies;
    GetAllianceTaskInfoSC task;
    std::map<int, int> bossHealth;                      // health of the guild bosses in permille, by boss
    std::map<int, std::map<PlayerId, int>> bossDamage;  // damage by boss and player
    int ripenedToday = 0;
    std::vector<PlayerId> pickers;  // members who have picked one of the present fruits
    MEMBERS(id, icon, level, exp, minLevel, active, lanterns, admitsAll, treeSince, treeStage, fruit, name, notice,
            members, applicants, stores, log, sciences, studies, task, bossHealth, bossDamage, ripenedToday, pickers)

    const Member* Find(PlayerId memberId) const;
    Member* Find(PlayerId memberId) { return const_cast<Member*>(std::as_const(*this).Find(memberId)); }
    void AddToLog(const std::string& who, const std::string& what);  // adds to the log
    // Rewards the player for a contribution: merit for them, experience for the guild (-1: as much as merit).
    void Earn(Session& session, int merit, const std::string& what, int experience = -1);
};

std::vector<Guild> MakeGuilds();  // of bots
struct Guilds {
    std::vector<Guild> all = MakeGuilds();
    SAVED("guilds", all)
};

// What a player has done in the guild today, and some values that last. Players who leave the guild keep all of it,
// except that their guardian is free again. They lose their merit (Guild::Member) and the baskets and fruit that they
// haven't taken. Rewards of the guild war and for beaten bosses still come by mail.
struct GuildDay {
    int lanterns = 0, watered = 0, fed = 0, refreshed = 0, given = 0, fights = 0;
    std::vector<int> baskets;  // ids of those emptied
    std::map<int, int> bossFights, bossBought;
    std::vector<int> sold;      // items bought from the present goods of the shop
    std::map<int, int> skills;  // levels by skill; lasts, like guardian and shopRenewals
    CreatureId guardian;
    int shopRenewals = 0;  // how often the player has renewed the goods of the shop
    int former = 0;        // guild that the player has left today
    SAVED("guildDay", lanterns, watered, fed, refreshed, given, fights, baskets, bossFights, bossBought, sold, skills,
          guardian, former, shopRenewals)
};

// Makes up for what bots among the members did in the last days: calls `what` for each of them and each day.
void ForEachBot(const Guild& guild, int days, const std::function<void(PlayerId who, int64_t day)>& what);

const std::vector<Guild>& GetGuilds(const Server& server);
const Guild* FindGuild(const Server& server, PlayerId playerId);  // null if the player is in none
const Guild* GuildOf(Session& session);  // the same for the sender of a request, which is refused if null
// The same, to change them:
std::vector<Guild>& EditGuilds(Server& server);
Guild* EditGuild(Server& server, PlayerId playerId);
Guild* EditGuildOf(Session& session);
// A player is notified with their next reply.
void JoinGuild(Server& server, Guild& guild, PlayerId who, int post = Guild::MEMBER);
GuildDay& Today(Player& player);
// The bonus of the guild's research for catching creatures or for their experience, as a factor; 1 without any.
enum GuildHelp : int { CALLING = 1, LEARNING };
float GetResearchBonus(Session& session, GuildHelp what);
// The bonuses of a guild science at its present level. All are 0 without the guild or the science.
const XwGuildScienceData& GetScience(const Guild* guild, GuildScience science);
bool IsGuildWar();                                                      // right now
rec::List<Enemy> ListDefenders(int area);                               // of the guild war, also between two wars
void CountGuildFights(Server& server, PlayerId playerId, int won = 1);  // for the guild's task, if it asks for wins
AllianceInfoSC Describe(Server& server, const Guild& guild);
int PowerOf(Server& server, const Guild& guild);
std::string NameOf(Server& server, PlayerId memberId);

constexpr int MERIT = Named::GUILD_MERIT;
