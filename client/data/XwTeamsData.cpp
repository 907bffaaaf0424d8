#include "XwTeamsData.h"

#include "HttpMgr.h"
#include "Log.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "XwUtils.h"
#include "creature.h"
#include "formations.h"

namespace {

using TeamInfo = XwTeamsData::TeamInfo;
using Cards = XwTeamsData::Cards;
constexpr size_t TEAM_SIZE = 6, MAX_LINE_UP_SIZE = 9;  // some fights have more creatures than a team

std::string Write(const std::vector<CreatureId>& ids) {
    std::string info;
    for (const CreatureId id : ids) info += (info.empty() ? "" : ",") + std::to_string(id);
    return info;
}

void Send(const rec::List<Formation>& formations) {
    HttpMgr::HttpCmdRequest(
        UpdateFormationCS{.formations = formations, .usePVEFormation = XwTeamsData::Instance->m_isUsePveFormation},
        true);
}

}  // namespace

Formationinfo& XwTeamsData::GetFormation(Formationtype type) {
    Formationinfo& formation = Instance->m_formations[type];
    formation.m_FormationType = type;
    return formation;
}
Cards XwTeamsData::GetCardsPVEWar() {
    constexpr int MIN_LEVEL = 10;
    Cards cards = GetFormation(Formationtype::FORMATION_PVE).GetCards();
    std::erase_if(cards, [](const CardPtr& card) { return card->level < MIN_LEVEL; });
    return cards;
}

// ---- One team

Cards XwTeamsData::TeamInfo::GetCardList() const {
    Cards cards;
    for (const CreatureId id : m_heroList)
        if (CardPtr card = id > 0 ? XwCharacterDataMgr::GetPbCard(id) : nullptr) cards.push_back(std::move(card));
    return cards;
}
bool XwTeamsData::TeamInfo::Contains(CreatureId serId) const {
    return serId > 0 && std::ranges::count(m_heroList, serId) > 0;
}

int XwTeamsData::TeamInfo::GetCombatPower() const {
    int power = 0;
    for (const CreatureId id : m_cacheList)
        if (id > 0) power += XwCharacterDataMgr::GetCombatPowerValue(id);
    return power;
}

bool XwTeamsData::TeamInfo::IsChanged() const {
    const size_t places = std::min(m_heroList.size(), m_cacheList.size());
    return !std::equal(m_heroList.begin(), m_heroList.begin() + long(places), m_cacheList.begin());
}
Formation XwTeamsData::TeamInfo::PackData() const { return {.type = m_teamType, .info = Write(m_cacheList)}; }
Formation XwTeamsData::TeamInfo::PackData(const Cards& cards) const {
    std::vector<CreatureId> ids(TEAM_SIZE);
    for (size_t i = 0; i < std::min(TEAM_SIZE, cards.size()); ++i) ids[i] = cards[i]->id;
    return {.type = m_teamType, .info = Write(ids) + ","};  // the champion's fights require a trailing comma
}

void XwTeamsData::TeamInfo::UpdateCacheData(int pos, CreatureId serId) {
    if (pos < 1 || pos > int(MAX_LINE_UP_SIZE)) return Log::Error("invalid place in a team: " + std::to_string(pos));
    m_cacheList.resize(std::max(m_cacheList.size(), size_t(pos)));
    m_cacheList[size_t(pos - 1)] = serId;
}
void XwTeamsData::TeamInfo::UpdateRealData() {
    std::copy_n(m_cacheList.begin(), std::min(m_heroList.size(), m_cacheList.size()), m_heroList.begin());
    if (m_teamType == E_TYPE_PVE) Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
}

// ---- Replies

void XwTeamsData::ParseFormationInfo(TeamInfo& to, const std::string& info) {
    std::vector<std::string> words = SplitText(info, ",");
    words.resize(std::min(words.size(), MAX_LINE_UP_SIZE));
    for (std::vector<CreatureId>* team : {&to.m_heroList, &to.m_cacheList}) {
        team->resize(std::max({team->size(), words.size(), TEAM_SIZE}));
        std::ranges::transform(words, team->begin(),
                               [](const std::string& word) { return CreatureId(XwUtils::ParseLong(word)); });
    }
}

void XwTeamsData::SetTeams(const GetFormationsSC& reply) {
    for (const Formation& formation : reply.formations) {
        if (TeamInfo* team = GetTeam(formation.type)) ParseFormationInfo(*team, formation.info);
        else if (Formationinfo::FromServer(formation.type) == Formationtype::MAX)
            Log::Error("Unknow team type:" + std::to_string(formation.type));
    }
    Instance->m_isFirstInit = false;
    Instance->m_isUsePveFormation = reply.usePVEFormation;
}

void XwTeamsData::UpdateAllRealData() {
    for (const int type : {E_TYPE_PVE, E_TYPE_PVP, E_TYPE_CHAMPION, E_TYPE_SAFARI_TYPE, E_TYPE_ROAD_MUSEUM_PVP})
        GetTeam(type)->UpdateRealData();
}

// Restores the teams after the server has refused the changes.
void XwTeamsData::ForgetCacheData() {
    for (const int type : {E_TYPE_PVE, E_TYPE_PVP, E_TYPE_CHAMPION, E_TYPE_SAFARI_TYPE, E_TYPE_ROAD_MUSEUM_PVP})
        GetTeam(type)->m_cacheList = GetTeam(type)->m_heroList;
    Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
}

// ---- Changing a team

XwTeamsData::TeamInfo* XwTeamsData::GetTeam(int teamType) {
    XwTeamsData& self = *Instance;
    for (TeamInfo* team : {&self.m_pveTeamInfo, &self.m_pvpTeamInfo, &self.m_realPvpTeamInfo,
                           &self.m_roadMuseumPvpTeamInfo, &self.m_championTeamInfo, &self.m_safariTeamInfo,
                           &self.m_TeamPVE_1, &self.m_Team_Mine, &self.m_homelandBossTeamInfo})
        if (team->m_teamType == teamType) return team;
    return nullptr;
}

void XwTeamsData::UpdateCacheData(int teamType, int pos, CreatureId heroSerId) {
    TeamInfo* team = GetTeam(teamType);
    if (!team) return;
    team->UpdateCacheData(pos, heroSerId);
    if (teamType == E_TYPE_PVE && Instance->m_isUsePveFormation)
        Instance->m_pvpTeamInfo.m_cacheList = team->m_cacheList;
}

bool XwTeamsData::CheckAndSendUpdateFormationReq() {
    rec::List<Formation> changed;
    for (const int type : {E_TYPE_PVE, E_TYPE_PVP, E_TYPE_ROAD_MUSEUM_PVP})
        if (const TeamInfo* team = GetTeam(type); team->IsChanged()) changed.push_back(team->PackData());
    if (!changed.empty()) Send(changed);
    return !changed.empty();
}

void XwTeamsData::Save(TeamType type, const std::string& info) {
    HttpMgr::HttpCmdWaitingRequest(UpdateFormationCS{.formations = {{.type = type, .info = info}}});
}
void XwTeamsData::SavePveTeam(const Cards& cards) {
    for (size_t i = 0; i < TEAM_SIZE; ++i)
        UpdateCacheData(E_TYPE_PVE, int(i) + 1, i < cards.size() ? cards[i]->id : CreatureId());
    CheckAndSendUpdateFormationReq();
}

XwTeamsData::RemovalResult XwTeamsData::TakeOffPveTeam(const Cards& cards) {
    const Cards team = GetPveTeamCardList();
    Cards staying = team;
    std::erase_if(staying, [&](const CardPtr& card) {
        return std::ranges::any_of(cards, [&](const CardPtr& leaving) { return leaving->id == card->id; });
    });
    if (staying.size() == team.size()) return NOT_IN_TEAM;
    if (staying.empty()) return WOULD_BE_EMPTY;
    std::vector<CreatureId> ids(std::max(TEAM_SIZE, staying.size()));
    std::ranges::transform(staying, ids.begin(), &Card::id, [](const CardPtr& card) -> const Card& { return *card; });
    Send({{.type = E_TYPE_PVE, .info = Write(ids)}});
    return SENT;
}

// ---- Queries

Cards XwTeamsData::GetCardList(const Formation& formation) {
    TeamInfo team{formation.type};
    ParseFormationInfo(team, formation.info);
    return team.GetCardList();
}
int XwTeamsData::GetTeamsCombatPower(int teamType) {
    const TeamInfo* team = GetTeam(teamType);
    return team ? team->GetCombatPower() : 0;
}
bool XwTeamsData::IsPveFormationUsable() {
    return std::ranges::any_of(GetPveTeamCardList(), [](const CardPtr& card) { return card->hp > 0; });
}
bool XwTeamsData::IsPveTeamDown() { return !GetPveTeamCardList().empty() && !IsPveFormationUsable(); }
bool XwTeamsData::IsWholePveTeam(const Cards& cards) {
    const Cards team = GetPveTeamCardList();
    return !team.empty() &&
           std::ranges::all_of(team, [&](const CardPtr& card) { return std::ranges::count(cards, card) > 0; });
}
bool XwTeamsData::IsPveFormationDataLegal() {
    return std::ranges::none_of(GetPveTeamCardList(), [](const CardPtr& card) {
        const int needed = XwCharacterDataMgr::GetCurrLvNeedExp(card->level);
        return needed > 0 && card->exp > needed;
    });
}
bool XwTeamsData::IsPveExistSkill(int skillId) {
    return std::ranges::any_of(GetPveTeamCardList(), [=](const CardPtr& card) {
        return std::ranges::count(card->skills, skillId, &Skill::skillId) > 0;
    });
}

void XwTeamsData::SetOldTeamCardList(const Cards& cards) {
    ClearOldCardList();
    for (const CardPtr& card : cards)
        Instance->m_oldCardList.push_back(
            {.id = card->id, .cardId = card->cardId, .exp = card->exp, .level = card->level});
}
