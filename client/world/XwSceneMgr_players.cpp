// The figures that the player meets: other players and their teams, NPCs, statues, enemies.
#include "Engine.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "PetHomeLandSysMgr.h"
#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwAppManager.h"
#include "XwCharacterControllerMgr.h"
#include "XwEnemyController.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwStatueController.h"
#include "home_land_scene.h"
#include "mounts.h"
#include "player_account.h"
#include "scene_players.h"
#include "statues.h"
#include "team_party.h"
#include "wild_encounters.h"

namespace {

// Limit for players, statues and enemies each, since each of them takes time. Far more than fit on a map.
constexpr size_t MAX_FIGURES = 300;

using PlayerRef = Ref<XwOtherPlayerController>;
using Players = std::map<PlayerId, PlayerRef>;

PlayerRef Find(const Players& players, PlayerId id) {
    const auto found = players.find(id);
    return found == players.end() ? PlayerRef() : found->second;
}
void Remove(Players& players, PlayerId id) {
    if (const auto found = players.extract(id)) Destroy(found.mapped());
}

bool IsAtHome() { return PetHomeLandSysMgr::m_inHomeLandSys; }
bool IsMe(PlayerId playerId) {
    return playerId == (IsAtHome() ? PetHomeLandSysMgr::m_homeLandPlayerId : XwPlayer::Instance->GetId());
}

// Returns another player's avatar or the local player's.
Ref<XwPlayerControllerBase> FindFigure(PlayerId playerId) {
    if (playerId == XwPlayer::Instance->GetId()) return XwMainPlayerController::m_self;
    return XwSceneMgr::Instance->GetOtherPlayer(playerId);
}

}  // namespace

// ---- Polling: first all positions, then the data of players who are new
void XwSceneMgr::UpdatePlayer() {
    if (!XwAppManager::m_staHadLogined || !XwSceneDataMgr::isShowAll) return;
    // Otherwise the server would think that a player who is leaving the home land has returned there.
    if (!XwMainPlayerController::m_finishTransmit) return;
    if (IsAtHome()) HttpMgr::HttpHomaLandNoWaitRequest(HomelandPosInfoCS{});
    else HttpMgr::HttpCmdRequest(ScenePosInfoCS{});
}

void XwSceneMgr::UpdateOtherPlayerInfo(const rec::List<PlayerPosInfo>& positions) {
    if (positions.empty() && m_isFirstLoadPlayer) ReqTeamInfoMsg();
    ClearPlayer(positions);
    if (!XwSceneDataMgr::isShowAll) return;
    GetScenePlayerInfoCS question;
    const bool asksAll = std::exchange(m_mustUpdateMarks, false);
    for (const PlayerPosInfo& position : positions) {
        if (const PlayerRef player = Find(m_ScenePlayerDict, position.id)) {
            player->UpdatePosition(position);
            if (asksAll) question.playerId.push_back(position.id);
        } else if (const PlayerRef member = Find(m_SceneTeamMemberDict, position.id)) {
            if (!member->GetPlayerInfo()) question.playerId.push_back(position.id);  // was on another map before
        } else if (!IsMe(position.id) && m_ScenePlayerDict.size() < MAX_FIGURES) {
            CreateCharacter(position, question.playerId);
        }
    }
    if (question.playerId.empty()) return;
    if (IsAtHome()) HttpMgr::HttpHomaLandNoWaitRequest(GetHomelandScenePlayerInfoCS{.playerId = question.playerId});
    else HttpMgr::HttpCmdRequest(question);
}

void XwSceneMgr::CreateCharacter(const PlayerPosInfo& position, rec::List<PlayerId>& unknown) {
    const PlayerRef player = XwCharacterControllerMgr::CreateOtherPlayerEntity(position);
    if (!player) return;  // the next poll tries again
    m_ScenePlayerDict[position.id] = player;
    unknown.push_back(position.id);
    if (!IsAtHome()) XwSceneDataMgr::Instance->m_serverOfPlayer[position.id] = position.serverid;
}

// Removes the players who are gone. Team members go with their captain.
void XwSceneMgr::ClearPlayer(const rec::List<PlayerPosInfo>& positions) {
    std::vector<PlayerId> gone;
    for (const auto& [id, player] : m_ScenePlayerDict)
        if (!player || std::ranges::none_of(positions, [&](const PlayerPosInfo& p) { return p.id == id; }))
            gone.push_back(id);
    for (const PlayerId id : gone) Remove(m_ScenePlayerDict, id);
    std::erase_if(m_SceneTeamMemberDict, [](const auto& entry) {
        const PlayerRef& member = entry.second;
        const bool isLeft = !member || !member->GetCurCaptain();
        if (isLeft) Destroy(member);
        return isLeft;
    });
}

void XwSceneMgr::OnPlayers(const ScenePlayerInfoSC& reply) { UpdatePlayerShowInfo(reply.playerSceneInfo); }

void XwSceneMgr::UpdatePlayerShowInfo(const rec::List<PlayerSceneInfo>& players) {
    for (const PlayerSceneInfo& info : players) {
        const PlayerRef player = Find(m_ScenePlayerDict, info.id);
        if (!player) {
            if (const PlayerRef member = Find(m_SceneTeamMemberDict, info.id)) member->Init(info);
            continue;
        }
        if (player->GetPlayerInfo()) {  // only the mark may have changed
            player->SetMark(info.type);
            continue;
        }
        player->Init(info);
        if (info.teammates.empty()) continue;
        const PlayerSceneInfo& mate = info.teammates[0];
        if (mate.id == XwPlayer::Instance->GetId()) {
            if (player->GetNameController()) player->GetNameController()->ShowTeamFlag();
            continue;
        }
        if (const PlayerRef member = Find(m_SceneTeamMemberDict, mate.id)) member->SetTeamState(true, false, player);
        else if (const PlayerRef added = CreateAddTeamMeber(player, mate.id)) added->Init(mate);
        player->SetTeamState(true, true, {});
    }
    if (m_isFirstLoadPlayer) ReqTeamInfoMsg();
    ChangePlayerTitle();
}

// ---- Teams
void XwSceneMgr::ReqTeamInfoMsg() {
    m_isFirstLoadPlayer = false;
    HttpMgr::HttpCmdRequest(TeamInfoCS{});
}

PlayerRef XwSceneMgr::CreateAddTeamMeber(const Ref<XwPlayerControllerBase>& captain, PlayerId playerId) {
    PlayerRef member = Find(m_ScenePlayerDict, playerId);
    if (member) {
        m_ScenePlayerDict.erase(playerId);
        member->SetTeamState(true, false, captain);
    } else if (!(member = Find(m_SceneTeamMemberDict, playerId))) {
        member = XwCharacterControllerMgr::CreateTeamMeberEntity(captain, playerId);
    }
    if (member) m_SceneTeamMemberDict[playerId] = member;
    return member;
}

PlayerRef XwSceneMgr::MoveMemberToSceneList(PlayerId playerId) {
    const PlayerRef member = Find(m_SceneTeamMemberDict, playerId);
    m_SceneTeamMemberDict.erase(playerId);
    if (member) m_ScenePlayerDict[playerId] = member;
    return member;
}

void XwSceneMgr::OnTeamChange(const TeamChangeFollowSC& change) {
    const PlayerRef captain = Find(m_ScenePlayerDict, change.id);
    if (change.players.empty()) {  // a member has left
        if (captain) captain->SetTeamState(false, false, {});
        if (const PlayerRef member = change.playerId.empty() ? PlayerRef() : MoveMemberToSceneList(change.playerId[0]))
            member->SetTeamState(false, false, {});
    } else if (captain) {
        const PlayerSceneInfo& joined = change.players[0];
        const bool isNew = !Find(m_ScenePlayerDict, joined.id) && !Find(m_SceneTeamMemberDict, joined.id);
        if (const PlayerRef member = CreateAddTeamMeber(captain, joined.id); member && isNew) member->Init(joined);
        captain->SetTeamState(true, true, {});
    }
}

// ---- Changes of one player
PlayerRef XwSceneMgr::GetControllerById(PlayerId playerId) const { return Find(m_ScenePlayerDict, playerId); }
PlayerRef XwSceneMgr::GetTeamMeberById(PlayerId playerId) const { return Find(m_SceneTeamMemberDict, playerId); }
PlayerRef XwSceneMgr::GetOtherPlayer(PlayerId playerId) const {
    const PlayerRef player = GetControllerById(playerId);
    return player ? player : GetTeamMeberById(playerId);
}
void XwSceneMgr::DeleSceneControllById(PlayerId playerId) { Remove(m_ScenePlayerDict, playerId); }

void XwSceneMgr::OnMount(const MountSC& mount) {
    if (const auto figure = FindFigure(mount.playerId)) figure->Ride(mount.mountingPetId);
}
void XwSceneMgr::ChangeOtherPlayerAvatar(PlayerId playerId, const std::string& modelName) {
    if (const PlayerRef player = GetOtherPlayer(playerId); player && !modelName.empty())
        player->ChangeAvatar(modelName);
}
void XwSceneMgr::ChangePlayerShowName(const ResetNameSC& name) {
    if (const PlayerRef player = GetOtherPlayer(name.playerId)) player->ChangeName(name.resetName);
}
void XwSceneMgr::ChangeOtherFollowPet(const ChangeFollowingPetSC& pet) {
    if (const PlayerRef player = GetOtherPlayer(pet.playerId)) player->ChangeFollowPet(pet.followingPetId);
}
void XwSceneMgr::ChangePlayerTitle() {
    for (const RankingTitle& title : XwSceneDataMgr::Instance->rangKingList)
        if (const auto figure = FindFigure(title.playerId)) figure->ChangeTitle(title.titleId);
}

// ---- NPCs on the map
const std::vector<std::shared_ptr<XwSceneNpcInfo>>& XwSceneMgr::GetAllNpcSceneInfo() const {
    return PixelSceneDataMgr::Instance->m_currNpcList;
}
XwSceneNpcInfo* XwSceneMgr::GetSceneNpcInfo(int npcId) const {
    return PixelSceneDataMgr::Instance->GetSceneNpcInfo(npcId);
}
XwSceneNpcInfo* XwSceneMgr::GetSceneNpcInfo(const Ref<Object>& object) const {
    for (const auto& npc : GetAllNpcSceneInfo())
        if (npc->CheckSelf(object)) return npc.get();
    return nullptr;
}
Ref<XwNpcControllerBase> XwSceneMgr::GetNpcController(int npcId) const {
    const XwSceneNpcInfo* npc = GetSceneNpcInfo(npcId);
    return npc ? npc->GetNpcController() : Ref<XwNpcControllerBase>();
}
void XwSceneMgr::ShowOrHideSceneNpc(int npcId, bool show) {
    if (XwSceneNpcInfo* npc = GetSceneNpcInfo(npcId)) npc->ShowOrHideNpc(show);
}
void XwSceneMgr::FastSkillNpcData(int count) {
    for (const auto& npc : GetAllNpcSceneInfo())
        if (count-- > 0 && npc->GetNpcController()) npc->GetNpcController()->SetBeaten(true);
}

// ---- Enemies and statues
Ref<XwEnemyController> XwSceneMgr::GetEnemyById(int id) const {
    for (const auto& enemy : Engine::FindAll<XwEnemyController>(false))
        if (enemy->GetEnemyId() == id || enemy->GetLocalEnemyId() == id) return enemy;
    return {};
}

void XwSceneMgr::ShowDefender() {
    if (IsAtHome()) OnEnemies({.refresh = true});  // removes the enemies of the map outside
    Destroy(m_defender);
    const Enemy* defender = UnionDataLogic::IsWarOpen() ? UnionWar::GetDefender(m_AreaId) : nullptr;
    if (defender) m_defender = XwCharacterControllerMgr::CreateGuildWarEnemyEntity(*defender);
}

void XwSceneMgr::OnEnemies(const SceneEnemyUpdateSC& news) {
    std::erase_if(m_enemies, [&](const Ref<XwEnemyController>& enemy) {
        const bool leaves = !enemy || news.refresh || std::ranges::count(news.removedEnemyIds, enemy->GetEnemyId());
        if (leaves) Destroy(enemy);
        return leaves;
    });
    for (const Enemy& enemy : news.enemies)
        if (enemy.state == 0 && m_enemies.size() < MAX_FIGURES &&
            !std::ranges::any_of(m_enemies, [&](const auto& known) { return known->GetEnemyId() == enemy.id; }))
            if (const auto figure = XwCharacterControllerMgr::CreateEnemyEntity(enemy)) m_enemies.push_back(figure);
}

void XwSceneMgr::RequestStatues() {
    CreateStatue({});
    if (m_AreaId == XwSceneDataMgr::CST_FIRST_SCENE_ID) HttpMgr::HttpCmdRequest(GetStatuesCS{});
}
void XwSceneMgr::OnStatues(const GetStatuesSC& reply) {
    if (m_AreaId == XwSceneDataMgr::CST_FIRST_SCENE_ID) CreateStatue(reply.infos);
}
void XwSceneMgr::CreateStatue(const rec::List<StatueInfo>& statues) {
    for (const auto& statue : m_statueList) Destroy(statue);
    m_statueList.clear();
    for (const StatueInfo& statue : statues) {
        if (m_statueList.size() == MAX_FIGURES) break;
        m_statueList.push_back(XwCharacterControllerMgr::CreateStatueEntity(statue));
        PixelSceneDataMgr::Instance->SetMapGridState({statue.x, statue.y},
                                                     PixelSceneDataMgr::WalkableType::E_UNWALKABLE);
    }
}
