// The world scene: its area and music, and whom the player meets there. One stands in the scene Map.
#pragma once
#include <map>

#include "Component.h"
#include "scene_players.h"
#include "scene_portals_places.h"
#include "world_encounters.h"

class XwEnemyController;
class XwNpcControllerBase;
class XwOtherPlayerController;
class XwPlayerControllerBase;
class XwSceneNpcInfo;
class XwStatueController;

class XwSceneMgr : public Component {
public:
    static inline Ref<XwSceneMgr> Instance;  // none outside the world

    // ---- The area
    int GetAreaId() const { return m_AreaId; }
    const XwLocalVNAreaInfo* GetAreaInfo();
    void SetCheckInfo(int areaId);  // the player is in another area of this map
    void PlayCurrentSceneBgmRes(bool loop, bool needReplay);
    void ClearBgmRes() { m_currBgmRes.clear(); }
    static inline float EncounterRate = 0.06f;  // a step in the grass
    static void PlayTransferEff();              // the curtain between two places

    // ---- Neighbours and ways
    bool CheckContainCheckPoint(int areaId) const;  // it belongs to this map
    bool CheckPointIsJoin(int areaId) const;        // it lies beside the area
    std::string GetTransmitName(int targetAreaId);  // the portal that leads there, or empty
    const XwLocalAreaPortal::AreaPortal* GetAreaPortalInfo(const std::string& portalName);
    static bool SeekTransmitPos(int areaId);
    static bool SeekTransmitPos(const std::string& portalName);
    static bool SeekTransmit(const XwLocalVNAreaInfo& area);  // teleport there, after a question
    static bool SeekTransmit(int areaId);

    // ---- Other players: polled, never pushed. A member walks behind a captain
    void UpdateOtherPlayerInfo(const rec::List<PlayerPosInfo>& positions);
    void UpdatePlayerShowInfo(const rec::List<PlayerSceneInfo>& players);
    const std::map<int, Ref<XwOtherPlayerController>>& GetOtherPlayers() const { return m_ScenePlayerDict; }
    Ref<XwOtherPlayerController> GetControllerById(int playerId) const;  // walks alone or leads a team
    Ref<XwOtherPlayerController> GetTeamMeberById(int playerId) const;
    Ref<XwOtherPlayerController> GetOtherPlayer(int playerId) const;  // either of them
    Ref<XwOtherPlayerController> CreateAddTeamMeber(const Ref<XwPlayerControllerBase>& captain, int playerId);
    Ref<XwOtherPlayerController> MoveMemberToSceneList(int playerId);
    void DeleSceneControllById(int playerId);
    void ChangeOtherPlayerAvatar(int playerId, const std::string& modelName);
    void ChangePlayerShowName(const ResetNameSC& name);
    void ChangeOtherFollowPet(const ChangeFollowingPetSC& pet);
    void ChangePlayerTitle();

    // ---- People of the map on the screen
    const std::vector<std::shared_ptr<XwSceneNpcInfo>>& GetAllNpcSceneInfo() const;
    Ref<XwNpcControllerBase> GetNpcController(int npcId) const;
    XwSceneNpcInfo* GetSceneNpcInfo(const Ref<Object>& object) const;
    XwSceneNpcInfo* GetSceneNpcInfo(int npcId) const;
    void ShowOrHideSceneNpc(int npcId, bool show);
    void FastSkillNpcData(int count);  // the first ones count as beaten

    // ---- Enemies in the field, statues
    Ref<XwEnemyController> GetEnemyById(int id) const;  // of the server or of the table
    Ref<XwEnemyController> GetGuildEnemyById(int id) const { return GetEnemyById(id); }
    void CreateStatue(const rec::List<StatueInfo>& statues);  // in place of the old ones

    static void ClearAllObjects();  // before a scene load: people, players, grass and the map

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;

private:
    void PollPlayers();  // at the pace of the place
    void UpdatePlayer();
    void AskStatues();    // they stand in the first town
    void ShowDefender();  // of this area, while guilds fight for it
    void OnPlayers(const ScenePlayerInfoSC& reply);
    void OnCompany() { m_areMarksOld = true; }
    void OnMount(const MountSC& mount);
    void OnTeamChange(const TeamChangeFollowSC& change);
    void OnStatues(const GetStatuesSC& reply);
    void OnEnemies(const SceneEnemyUpdateSC& news);
    void CreateCharacter(const PlayerPosInfo& position, rec::List<int32_t>& unknown);
    void ClearPlayer(const rec::List<PlayerPosInfo>& positions);
    void ReqTeamInfoMsg();
    Routine LoadMapProc();
    std::vector<const XwLocalVNAreaInfo*> GetCheckPointList() const;  // all areas of this map

    int m_AreaId = 0;
    void FollowTime(int hour, int minute);
    std::string m_currBgmRes;         // the area's music, while it plays
    bool m_isFirstLoadPlayer = true;  // the team is still to be asked for
    bool m_areMarksOld = false;       // the next poll asks who is a friend or of the same guild
    std::map<int, Ref<XwOtherPlayerController>> m_ScenePlayerDict, m_SceneTeamMemberDict;  // by player id
    Refs<XwStatueController> m_statueList;
    Ref<XwEnemyController> m_defender;
    Refs<XwEnemyController> m_enemies;  // wild ones that stand on the map

    XW_TEMPLATE(XwSceneMgr, Component)
};
