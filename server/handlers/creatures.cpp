// The player's creatures and teams.
#include "Creatures.h"

#include <sstream>

#include "CreatureRemoval.h"
#include "Limits.h"
#include "ProtocolId.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "Teams.h"
#include "game_session.h"
#include "player_tables.h"
#include "species_tables.h"
#include "user_data_root.h"

namespace {

constexpr int PLACES = 6, MAX_PLACES = Limits::PEAK_CREATURES, FIRST_LEVEL = 5;

// Teams for contests, the valley for two, the trial, guild fights, the mine, the boss of the home land and the catching
// zone, and how many creatures fight in each.
constexpr std::pair<int, size_t> CONTESTS[] = {
    {TeamType::E_TYPE_REAL_PVP, 6},      {TeamType::E_TYPE_RoYAL, 3},      {TeamType::E_TYPE_TEAM_PVP, 4},
    {TeamType::E_TYPE_TEAM_PVE, 6},      {TeamType::E_TYPE_RoYAL_SD, 3},   {TeamType::E_TYPE_ANIMAT, 6},
    {TeamType::E_TYPE_GULIDWAR, 6},      {TeamType::E_TYPE_UNION_PVE, 6},  {TeamType::E_TYPE_MINE, 3},
    {TeamType::E_TYPE_HOMELAND_BOSS, 6}, {TeamType::E_TYPE_SAFARI_TYPE, 6}};

struct Teams {
    bool arenaFollows = true;  // the arena's team is the main team until the player arranges another one
    std::set<int> following;   // other team types for which the same holds
    SAVED("teams", arenaFollows, following)
};

bool IsKept(const Player& player, const Formation& team) {
    const auto known = std::ranges::find(player.formations, team.type, &Formation::type);
    return known != player.formations.end() && known->info == team.info;
}
void Keep(Player& player, const Formation& team) {
    const auto known = std::ranges::find(player.formations, team.type, &Formation::type);
    if (known == player.formations.end()) player.formations.push_back(team);
    else *known = team;
    RecountCreatures(player);  // tasks that take a creature away don't count members
}

bool IsEmpty(const std::string& team) { return team.find_first_of("123456789") == std::string::npos; }

void SendTeams(Session& session, const rec::List<Formation>& teams) {
    session.Push(GetFormationsSC{.formations = teams, .usePVEFormation = session.player.Get<Teams>().arenaFollows});
}

// Fills the teams that the player hasn't arranged with the first creatures of the main team.
void FillOtherTeams(Session& session) {
    Player& player = session.player;
    const Player& present = player;
    if (present.GetTeam().empty()) return;
    rec::List<Formation> changed;
    if (present.GetTeam(TeamType::E_TYPE_PVP).empty()) player.Get<Teams>().arenaFollows = true;
    if (player.Get<Teams>().arenaFollows) {
        const std::string main = std::ranges::find(player.formations, TeamType::E_TYPE_PVE, &Formation::type)->info;
        const auto arena = std::ranges::find(player.formations, TeamType::E_TYPE_PVP, &Formation::type);
        if (arena == player.formations.end() || arena->info != main) {
            changed.push_back({.type = TeamType::E_TYPE_PVP, .info = main});
            Keep(player, changed.back());
        }
    }
    for (const auto& [type, most] : CONTESTS) {
        std::set<int>& following = player.Get<Teams>().following;
        if (present.GetTeam(type).empty()) following.insert(type);
        if (!following.contains(type)) continue;
        std::vector<const Card*> team = present.GetTeam();
        team.resize(std::min(team.size(), most));
        std::string info;
        for (size_t i = 0; i < PLACES; ++i)
            info += (i ? "," : "") + std::to_string(i < team.size() ? team[i]->id : CreatureId());
        const Formation contest{.type = type, .info = info};
        if (IsKept(player, contest)) continue;
        changed.push_back(contest);
        Keep(player, contest);
    }
    if (!changed.empty()) SendTeams(session, changed);
}

}  // namespace

static size_t CountPlaces(int team) {
    const auto contest = std::ranges::find(CONTESTS, team, &std::pair<int, size_t>::first);
    return contest != std::end(CONTESTS) ? contest->second : team == TeamType::E_TYPE_PREAK ? MAX_PLACES : PLACES;
}

std::optional<std::string> CheckTeam(Player& player, int type, const std::string& info) {
    std::string team;
    std::set<CreatureId> members;
    std::istringstream places(info);
    int count = 0;
    for (std::string word; std::getline(places, word, ',');) {
        if (word.empty()) continue;
        const CreatureId id(std::strtoll(word.c_str(), nullptr, 10));
        if (++count > MAX_PLACES || (id && (!player.FindCard(id) || !members.insert(id).second))) return {};
        team += (team.empty() ? "" : ",") + std::to_string(id);
    }
    if (members.size() > CountPlaces(type)) return {};
    while (count++ < PLACES) team += team.empty() ? "0" : ",0";
    return team;
}

void SetTeam(Session& session, const Formation& team) {
    Keep(session.player, team);
    session.player.Get<Teams>().following.erase(team.type);
    SendTeams(session, {team});
}

static const auto& GetOffered() { return GetTable<XwLocalUserData>("userData").m_selectPetData; }
bool HasStarter(Player& player) {
    return std::ranges::any_of(GetKnownSpecies(player), [](SpeciesId species) {
        return std::ranges::count(GetOffered(), species, &XwGameInitSelectPet::m_petId) > 0;
    });
}

void JoinTeam(Session& session, const Card& newcomer) {
    const auto team = std::ranges::find(session.player.formations, TeamType::E_TYPE_PVE, &Formation::type);
    if (team == session.player.formations.end() || IsNeededForStory(session.player, newcomer.cardId)) return;
    const auto getLineUp = [](const Card& card) {
        const auto species = FindSpecies(card.cardId);
        return species ? int(species->m_LineUpId) : 0;
    };
    const int lineUp = getLineUp(newcomer);  // creatures with the same ID here aren't put in one team
    for (const Card* member : session.player.GetTeam())
        if (lineUp && getLineUp(*member) == lineUp) return;
    std::string info = "," + team->info + ",";
    const size_t free = info.find(",0,");
    if (free == std::string::npos) return;
    info.replace(free + 1, 1, std::to_string(newcomer.id));
    team->info = info.substr(1, info.size() - 2);
    SendTeams(session, {*team});
}

bool LeaveTeams(Session& session, const std::set<CreatureId>& ids) {
    rec::List<Formation> changed;
    for (const Formation& team : session.player.formations) {
        std::string rest;
        std::istringstream places(team.info);
        for (std::string word; std::getline(places, word, ',');) {
            const CreatureId id(std::strtoll(word.c_str(), nullptr, 10));
            rest += (rest.empty() ? "" : ",") + std::to_string(ids.contains(id) ? CreatureId() : id);
        }
        if (rest == team.info) continue;
        if (team.type == TeamType::E_TYPE_PVE && IsEmpty(rest)) return false;
        changed.push_back({.type = team.type, .info = rest});
    }
    for (const Formation& team : changed) Keep(session.player, team);
    FillOtherTeams(session);
    // Leaves out teams that FillOtherTeams has refilled and sent.
    std::erase_if(changed, [&](const Formation& team) { return !IsKept(session.player, team); });
    if (!changed.empty()) SendTeams(session, changed);
    return true;
}

SERVER_HANDLERS(creatures) {
    router.OnEnter([](Session& session) {
        for (Card& card : session.player.cards) PrepareTraining(card);  // older saved games may lack something
        session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = session.player.cards});
        SendTeams(session, session.player.formations);
    });

    // The player chooses the first creature.
    router.On<SelectRoleCS>([](Session& session, const SelectRoleCS& request) {
        session.KeepReply();
        if (HasStarter(session.player)) return session.Error("第一只已经选好了。");
        const SpeciesId wanted =
            request.selectedFormationIds.size() == 1 ? request.selectedFormationIds[0] : SpeciesId();
        if (std::ranges::count(GetOffered(), wanted, &XwGameInitSelectPet::m_petId) == 0)
            return session.Error("它今天不在这儿。");
        const Card first = MakeCreature(session.server, wanted, FIRST_LEVEL);
        GiveCreature(session, first);
        Keep(session.player, {.type = TeamType::E_TYPE_PVE, .info = std::to_string(first.id) + ",0,0,0,0,0"});
        SendTeams(session, session.player.formations);
        session.Reply();
    });

    router.On<UpdateFormationCS>([](Session& session, const UpdateFormationCS& request) {
        constexpr size_t MAX_TEAMS = 20;  // there are fewer kinds; thousands would block the server for seconds
        if (request.formations.size() > MAX_TEAMS) return session.Error("没有这么多队伍。");
        rec::List<Formation> teams;
        for (const Formation& team : request.formations) {
            const auto info = CheckTeam(session.player, team.type, team.info);
            if (!info || !*EnumName(TeamType(team.type))) return session.Error("这支队伍站不齐。");
            if (team.type == TeamType::E_TYPE_PVE && IsEmpty(*info)) return session.Error("总得有一只跟着你。");
            teams.push_back({.type = team.type, .info = *info});
        }
        bool& arenaFollows = session.player.Get<Teams>().arenaFollows;
        for (const Formation& team : rec::List<Formation>(teams)) {
            if (!IsKept(session.player, team)) session.player.Get<Teams>().following.erase(team.type);
            Keep(session.player, team);
            if (team.type == TeamType::E_TYPE_PVP) arenaFollows = request.usePVEFormation;
            if (team.type != TeamType::E_TYPE_PVE || !arenaFollows) continue;
            teams.push_back({.type = TeamType::E_TYPE_PVP, .info = team.info});
            Keep(session.player, teams.back());
        }
        SendTeams(session, teams);
        session.Reply();
    });
    router.AfterRequest(&FillOtherTeams);
}
