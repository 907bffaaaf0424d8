// The world scene: the current area, its music, and the figures that the player meets. The scene Map has one instance.
#pragma once
#include <map>

#include "Component.h"
#include "RowPtr.h"
#include "area_tables.h"
#include "scene_players.h"
#include "statues.h"
#include "wild_encounters.h"

class XwEnemyController;
class XwNpcControllerBase;
class XwOtherPlayerController;
class XwPlayerControllerBase;
class XwSceneNpcInfo;
class XwStatueController;

class XwSceneMgr : public Component {
public:
    static inline Ref<XwSceneMgr> Instance;  // null outside the world

    // ---- The area
    int GetAreaId() const { return m_AreaId; }
    RowPtr<XwLocalVNAreaInfo> GetAreaInfo();
    void SetCheckInfo(int areaId);  // call when the player is in another area
    void PlayCurrentSceneBgmRes(bool loop, bool needReplay);
    void ClearBgmRes() { m_currBgmRes.clear(); }
    // Probability for each step in grass. Only tests change it, so it may outlive the session.
    static inline float EncounterRate = 0.06f;
    static void PlayTransferEff();  // covers the screen between two places
    std::vector<Vec3> m_flags;      // places with a flag on the map

    // ---- Neighbouring areas, and the way there
    bool CheckContainCheckPoint(int areaId) const;  // whether it belongs to this world
    std::string GetTransmitName(int targetAreaId);  // portal that leads there; empty if none
    RowPtr<XwLocalAreaPortal::AreaPortal> GetAreaPortalInfo(const std::string& portalName);
    static bool SeekTransmitPos(int areaId);
    static bool SeekTransmitPos(const std::string& portalName);
    static bool SeekTransmit(const XwLocalVNAreaInfo& area);  // teleports there, after a question
    static bool SeekTransmit(int areaId);

    // ---- Other players. The client polls them; nothing is pushed. Members of a team walk behind their captain
    void UpdateOtherPlayerInfo(const rec::List<PlayerPosInfo>& positions);
    void UpdatePlayerShowInfo(const rec::List<PlayerSceneInfo>& players);
    const std::map<PlayerId, Ref<XwOtherPlayerController>>& GetOtherPlayers() const { return m_ScenePlayerDict; }
    Ref<XwOtherPlayerController> GetControllerById(PlayerId playerId) const;  // who walks alone or leads a team
    Ref<XwOtherPlayerController> GetTeamMeberById(PlayerId playerId) const;
    Ref<XwOtherPlayerController> GetOtherPlayer(PlayerId playerId) const;  // either of these
    Ref<XwOtherPlayerController> CreateAddTeamMeber(const Ref<XwPlayerControllerBase>& captain, PlayerId playerId);
    Ref<XwOtherPlayerController> MoveMemberToSceneList(PlayerId playerId);
    void ChangeOtherPlayerAvatar(PlayerId playerId, const std::string& modelName);
    void ChangePlayerShowName(const ResetNameSC& name);
    void ChangeOtherFollowPet(const ChangeFollowingPetSC& pet);
    void ChangePlayerTitle();

    // ---- NPCs on the current map
    const std::vector<std::shared_ptr<XwSceneNpcInfo>>& GetAllNpcSceneInfo() const;
    Ref<XwNpcControllerBase> GetNpcController(int npcId) const;
    XwSceneNpcInfo* GetSceneNpcInfo(const Ref<Object>& object) const;
    XwSceneNpcInfo* GetSceneNpcInfo(int npcId) const;

    // ---- Enemies and statues
    Ref<XwEnemyController> GetEnemyById(int id) const;  // id on the server or in the config table
    Ref<XwEnemyController> GetGuildEnemyById(int id) const { return GetEnemyById(id); }
    void CreateStatue(const rec::List<StatueInfo>& statues);  // replaces the old ones

    static void ClearAllObjects();  // removes the other players; call before a scene load

    // Unused: never called, but part of the game's design.
    bool CheckPointIsJoin(int areaId) const;  // whether it is next to the current one
    void DeleSceneControllById(PlayerId playerId);
    void ShowOrHideSceneNpc(int npcId, bool show);
    void FastSkillNpcData(int count);  // marks the first `count` NPCs as beaten

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;

private:
    void PollPlayers();  // the interval depends on the kind of area
    void UpdatePlayer();
    void RequestStatues();  // they exist only in the first town
    void ShowDefender();    // of this area, during the guild war
    void OnPlayers(const ScenePlayerInfoSC& reply);
    void OnFriendsOrGuildChanged() { m_mustUpdateMarks = true; }
    void OnMount(const MountSC& mount);
    void OnTeamChange(const TeamChangeFollowSC& change);
    void OnStatues(const GetStatuesSC& reply);
    void OnEnemies(const SceneEnemyUpdateSC& news);
    void CreateCharacter(const PlayerPosInfo& position, rec::List<PlayerId>& unknown);
    void ClearPlayer(const rec::List<PlayerPosInfo>& positions);
    void ReqTeamInfoMsg();
    Routine LoadMapProc();
    std::vector<const XwLocalVNAreaInfo*> GetCheckPointList() const;  // all areas of this world

    int m_AreaId = 0;
    void FollowTime(int hour, int minute);
    std::string m_currBgmRes;         // the area's music; empty while something else plays
    bool m_isFirstLoadPlayer = true;  // whether the team must still be requested
    bool m_mustUpdateMarks = false;   // whether the next poll must update the marks of friends and guild members
    std::map<PlayerId, Ref<XwOtherPlayerController>> m_ScenePlayerDict, m_SceneTeamMemberDict;
    Refs<XwStatueController> m_statueList;
    Ref<XwEnemyController> m_defender;
    Refs<XwEnemyController> m_enemies;  // wild creatures on the map

    XW_TEMPLATE(XwSceneMgr, Component)
};
