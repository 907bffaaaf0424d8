// The places of the world, the NPCs and creatures in them, and where the player is.
//
// Static functions read the config tables. They return null, 0 or "" if there is no such row. An area is a place with a
// map of its own; rooms (type 13) are loaded together with the area that they belong to. The instance contains what the
// server has sent:
//
//     XwSceneDataMgr::Instance->m_CurrentSceneId  // the area on the screen
#pragma once
#include <map>
#include <string>
#include <vector>

#include "Enum.h"
#include "Maths.h"
#include "RowPtr.h"
#include "SceneType.h"
#include "XwSingleton.h"
#include "area_tables.h"
#include "player_titles.h"
#include "scene_players.h"
#include "treasure_hunt_tables.h"

class XwSceneDataMgr : public XwSingleton<XwSceneDataMgr> {
public:
    using enum SceneType;
    // clang-format off
    XW_ENUM(BarrierUnlockCondType, E_NEED_LV = 1, E_NEED_PASS_QUEST, E_NEED_VN_SKILL, E_NEED_BADGE, E_NEED_POWER);
    XW_ENUM(TargetType, None, Npc, Player, OtherPlayer);  // what a name bar or a mark on a map belongs to
    // clang-format on
    static const int CST_FIRST_SCENE_ID;
    static constexpr int CST_CROSS_SERVER_SCENE_ID = -1;  // where players of several servers meet

    XwSceneDataMgr();

    // ---- Areas and worlds. Functions that ask for an area's type accept 0 for the current area.
    static RowPtr<XwLocalVNAreaInfo> GetAreaInfo(int areaId);
    static RowPtr<XwLocalVNAreaInfo> GetAreaInfo(const std::string& areaId);
    static RowPtr<XwLocalVNAreaInfo> GetCheckPointInfo(const std::string& areaName);
    static RowPtr<XwLocalVNAreaInfo> GetCurrentAreaInfo();  // of the place within the map where the player is
    static bool IsCurAreaType(int type);
    static bool IsCurScene(int sceneId);
    static int GetAreaType(int areaId);  // -1 if unknown
    static bool CheckAreaTypeIfTown(int areaId);
    static bool CheckAreaTypeIfSociaty(int areaId);
    static const rec::List<XwLocalVNAreaInfo>& GetAllCheckPointInfo();
    static std::vector<const XwLocalVNAreaInfo*> GetVnAreaList(int worldId);
    // The area and its rooms, whose maps are loaded together.
    static std::vector<std::string> GetAllAreasByMainAreaId(int mainAreaId);
    static RowPtr<XwLocalVNAreaInfo> GetSceneManCheckPoint(int sceneId);  // its area on the world map

    // ---- Conditions for areas
    static RowPtr<XwLocalUnLockCondition> GetUnLockCondition(int conditionId);
    static RowPtr<XwLocalUnLockCondition> IsContentCondition(int conditionId);  // null if the condition is met
    static bool ContentConditionForCheckPointId(int checkPointId, RowPtr<XwLocalVNAreaInfo> area = nullptr);
    static bool GetLockPoint(int checkPointId, RowPtr<XwLocalVNAreaInfo> area = nullptr);  // true if the area is open

    // ---- NPCs
    static const rec::List<XwLocalNpc>& GetAllLocalNpcInfo();
    static RowPtr<XwLocalNpc> GetNpcInfo(int npcId);
    static std::vector<const XwLocalNpc*> GetSceneNpcInfo(int sceneId);
    static std::vector<const XwLocalNpc*> GetChapterNpcList(int areaId);  // NPCs of the area who fight, by id
    static void SortNpc(std::vector<const XwLocalNpc*>& npcs);
    static const rec::List<int32_t>* GetNpcPetList(int petListId);

    // ---- Ways between areas
    static RowPtr<XwLocalAreaPortal::AreaPortal> GetAreaPortalInfo(const std::string& portalName);
    static const rec::List<XwLocalAreaPortal::AreaPortal>* GetAreaPortalList(int sceneId);
    static RowPtr<XwLocalAreaPortal::AreaPortal> GetPortalByName(int areaId, const std::string& portalName);
    static std::string GetTargetPortalNameByEnterPortal(int areaId, const std::string& enterPortalName);

    // ---- Rewards
    static RowPtr<XwLocalVNAreaRewardInfo> GetAreaRewardInfo(int rewardId);

    // ---- Wild creatures and their grass
    static const rec::List<XwLocalAppearPet>& GetAllAppearPetList();
    static std::vector<const XwLocalAppearPet*> GetPetAppearData(int areaId);
    static std::vector<const XwLocalAppearPet*> GetAreaAppearPetList();  // of the current area
    static RowPtr<XwLocalAppearPet> GetAppearSpecialPet(int enemyId);
    static RowPtr<XwLocalVNAreaInfo> GetEnemyAppearArea(int enemyId);
    static int GetEnemyGrassId(int enemyId);  // -1 if it lives in no grass
    static std::vector<int> GetSafariAllMythical();
    static RowPtr<XwLocalWeatherAppearWeight> GetAppearWeightById(int weightId);
    static RowPtr<XwLocalVnGrassInfo> GetGrassInfo(int grassId);

    // ---- Barriers. Functions return what the player lacks to pass, as a text, or "".
    static RowPtr<XwLocalBarrierInfo> GetBarrierInfo(int barrierId);
    static RowPtr<XwLocalBarrierInfo> GetSurfingBarrierInfo(int areaId);
    static std::string IsBarrierCanUnlocked(int barrierId);
    static std::string IsBarrierCanUnlocked(const XwLocalBarrierInfo& barrier, bool isSurfing);
    static std::string IsSurfingUnlocked(int areaId);
    static std::string IsCurrAreaSurfingUnlocked();

    // ---- Treasure, pick-ups, clock, looks
    static RowPtr<XwLocalTreasureCntx::EventInfo> GetTreasureEventInfo(int eventId);
    static RowPtr<XwLocalTreasureCntx::AreaInfo> GetTreasureArea(int pointId);  // the area around a digging point
    static int GetMapIdByTreasurePoint(int pointId);
    static RowPtr<XwLocalPickItemInfo> GetScenePickItemInfo(int id);
    static const rec::List<XwLocalCreateRole>& GetLocalCreateRoleList();
    static const XwGameTime& GetGameTime();

    // ---- Where the player is, according to the last scene record
    int m_CurrentSceneId = CST_FIRST_SCENE_ID;  // area and map
    int m_soughtEnemyId = 0;                    // the wild creature that the player is looking for
    int m_currentCheckPointId = 0;              // the place within the map; 0 before the first record
    // Where the player appears without a portal: column, row, PXDirection.
    Vec3 m_firstEnterScenePos;
    rec::List<PlayerSceneInfo> m_PlayerInfoList;
    rec::List<PickupItem> m_PickUpList;
    rec::List<int32_t> m_barrierUnlockList;
    std::vector<int> m_AreaRewardIdList;       // areas whose reward the player has received
    std::vector<int> m_RecordSceneIdList;      // visited areas
    std::map<PlayerId, int> m_serverOfPlayer;  // server id, for all players seen so far
    rec::List<RankingTitle> rangKingList;

    void SetScene(const SceneSC& scene);  // when the player enters a scene
    void SetScene(const HomelandEnterSceneSC& scene);
    void GetAreaRewardList(const std::string& ids);  // "3_0_15_"
    void GetRecordSceneIdList(const std::string& ids);
    bool IsSought(SpeciesId petId) const;  // whether the player is looking for a creature of this species
    bool CheckReceiveAreaReward(int sceneId) const;
    bool IsBarrierUnlock(int barrierId) const;
    void AddUnlockBarrier(int barrierId);
    static bool IsInMythicalAppearList(int enemyId);
    static void SendVisitNpcMessage(int npcId, bool isGatherItem = false);

    // ---- Settings
    bool m_alwaySeeGuild = false;        // shows all guild members, regardless of the limit for players
    bool m_isCurrGatherTaskReq = false;  // the last request to visit an NPC was to gather something for a task
    bool m_isShowTransmitTips = true;    // ask before teleports
    void SetTransmitTipsShow();          // loads the player's last choice
    void CheckNoLongerDisplay(bool neverAgain);
    bool GetIsJoystick() const { return m_IsJoystick; }

    // Settings, which outlive the session.
    static inline int playerDisplayCount = 20;  // maximum number of other players on the map
    static inline bool isShowAll = true;        // whether other players are shown

    static inline rec::List<int32_t> UnCatchPetList;      // creatures of a lure that have disappeared
    static inline rec::List<int32_t> MythicalAppearList;  // rare creatures in the catching zone

    // Unused: never called, but part of the game's design.
    static int GetAreaInfoId(const std::string& areaName);
    static bool CheckCheckPointInScene(int checkPointId);
    static bool IsExistArea(int areaId) { return bool(GetAreaInfo(areaId)); }
    static SpeciesId IsExistSpePet(int areaId);
    static int GetSpePetTipsShowDir(int areaId);  // degrees; -1 if unknown
    static const rec::List<XwLocalVNWorldInfo>& GetVnWorldList();
    static std::vector<const XwLocalVNAreaInfo*> GetCurrentMapCheckPointList();
    static std::vector<std::string> GetMapResNameByMapIdList(const std::vector<std::string>& mapIds);
    static int GetAtlasRewardId();
    static bool IsCurrSceneHideGrasses();
    static std::vector<const XwLocalNpc*> GetCheckPointNpcInfo(int checkPointId);
    static bool IsInNpcList(int npcId);  // false for champions
    static int GetDexReward(int progress);
    static int GetMaxDexCount();
    static int GetMaxDexReward();
    static std::string GetPetAppearTime(const std::vector<int>& enemyIds);
    static RowPtr<XwLocalVNAreaInfo> GetCheckPointInfoByGrassId(int grassId);
    static int GetTreasureOneKeyCost(int itemId);
    bool CheckRecordScene(int checkPointId) const;
    // Invading creatures
    static std::vector<int> GetLocalPetBreakEnemyList();
    static int GetPetInBreakUnLockNeedLv(int inbreakId);
    static RowPtr<XwLocalPetBreakRewardLitInfo> GetVorlBreakChipMaxInfo();

private:
    bool m_IsJoystick = true;
};
