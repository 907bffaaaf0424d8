// The player's own figure: joystick and taps walk it, the camera goes with it, the server hears where it is. It
// outlives scene loads.
//
//     if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->SeekNpc(npcId);
#pragma once
#include "Named.h"
#include "SeekController.h"
#include "XwPlayerControllerBase.h"
#include "XwWindowID.h"
#include "item_shops.h"
#include "tasks.h"
#include "world_encounters.h"

class JoystickCross;
class XwBlockNpcController;
class XwChampionChest;
struct RspMsgCntx;

class XwMainPlayerController : public XwPlayerControllerBase {
public:
    static inline Ref<XwMainPlayerController> m_self;  // none outside the world
    static Ref<XwMainPlayerController> SharedInstance() { return m_self; }
    static Ref<XwMainPlayerController> Create(const PlayerSceneInfo& info);  // or the one that lives
    static inline bool m_finishTransmit = true;  // false while a scene entry is under way: no position is told

    void Init(const PlayerSceneInfo& info) override;
    void StopMove(CharacterState state) { SwitchState(state); }
    void DelayShowPopupTips(const std::string& chat, float delay);

    // ---- To targets on any map. True: on the way, or there
    bool SeekNpc(int npcId, bool isSeekPvpNpc = false);  // to an arena: remembers where the player was
    bool SeekRewardTaskNpc() { return SeekNpc(CST_WANTED_TASK_NPC_ID); }
    bool SeekArea(int areaId);
    bool SeekGrass(int grassId, int areaId = 0);               // 0: where it grows
    bool MoveToAppearGrassArea(const XwLocalAppearPet& wild);  // where that creature is met
    bool SeekCreature(int species, int grassId);               // to that grass for any, where the species doesn't live
    bool SeekTreasureArea(bool isPoint);  // of the present hunt: at once to the very point, or on foot to its field
    bool SeekTreasureArea(bool isPoint, int treasurePointId);
    bool MoveToInteractiveObject(int areaId, int id);  // something to gather
    bool MoveToGuildWarTarget(const Enemy& enemy, int areaId);
    float GetMoveSpeed() const override;         // he runs where he need not look for the way
    bool TaskPathFinding(const TaskData& task);  // to where a task goes on, or its window; false: nothing was begun
    void BackToLastPos();                        // to where the player was before SeekNpc took him away
    void ClearSeek() { m_seek.ClearSeek(); }     // gives up the way to a distant target
    void ExitNavMesh();                          // stops walking by himself
    static constexpr int CST_WANTED_TASK_NPC_ID = Named::OLD_NAIL;

    // ---- What lies and stands around
    void PickUpGatherItem(const Ref<Object>& item);
    void OnClickTarget(const Ref<Object>& target);
    void Reach(const Ref<Object>& target);  // he has come up to it
    void OnHandleChestPickUpItem(const Ref<XwChampionChest>& chest);
    void OnTreasureDigEvent();
    void DoTreasureEvent(const rec::List<ShopItem>& items);  // what was dug out
    bool IsInTreasureArea() const { return m_currTreasureAreaId > 0; }
    void AbsoluteTriggerPet() { m_absolute = true; }  // the next step in grass meets a creature
    void DoSelectPet();                               // to the three bells, where the first creature is chosen
    void DoSurfing(const WaterTile& tile) override;

    // ---- Scenes
    bool ResetPosition() override;  // has arrived
    std::string m_lastPortalName;   // being left through; empty: by a teleport
    bool m_isShowBackToLastPosBtn = false;

protected:
    void OnAwake() override;
    void OnDestroyObj() override;
    void ContactEnter(Component& other) override { HandleTrigger(other.GetObject(), true); }
    void ContactLeave(Component& other) override { HandleTrigger(other.GetObject(), false); }
    void OnMoveToTarget() override;
    void JoystickRunStateEnter() override;
    void JoystickRunStateExecute() override;
    void JoystickRunStateExit() override;
    void TeamStateEnter() override;
    void TeamStateExecute() override;
    void TeamStateExit() override;
    void AStarPathFindingStateEnter() override;
    void AStarPathFindingStateExit() override;
    void DoMovingUpdate() override;

private:
    // Input
    void Joystick_On_JoystickHolding(JoystickCross& joystick);
    void Joystick_On_JoystickMoveEnd() { m_isJoystickMoving = false; }
    bool StepTo(PXDirection direction);
    void MouseOrTouchClickHandler(Vec3 touchPos, bool isLongPress);
    void HandleTap(Object& target);
    void WalkTo(Vec3 place);
    void UiWindowCreate(XwWindowID windowId);
    void PlaceCamera();  // over the figure, within the map
    void OfferSurfing(const WaterTile& tile);
    void WithdrawSurfing();
    Routine EnterSurfingProc(WaterTile tile);

    // Scenes
    void UpLoadPosTimer();
    void UpLoadPosInfo();
    void UpLoadTile(TilePos tile);
    bool CanUploadPos() const;
    void TriggerTransmit(const std::string& portalName);
    void TriggerHomeLandTransmit(int checkPointId);
    void OnHandleSwitchScene();
    void LoadMapPrefabFin(const std::string& mapId, int switchType, int bornPointType);

    // What the figure steps on
    void HandleTrigger(Object& area, bool enter);
    void HandleHomeLandTrigger(Object& area, bool enter);
    static bool IsForUse(const Object& thing);  // of a house, its yard and its street
    void Use(Object& thing);
    Routine DoTriggerGrassProc(bool rustles);
    bool RateEncounterEnemy();
    void LeaveLostBattle();
    void TriggerBlockNpc(const std::string& triggerName);
    Routine DoBlockByNpc(Ref<XwBlockNpcController> npc);
    void OnHandleBack();
    bool HandleTask(const TaskData& task);

    // Digging, gathering, the first creature
    void OnHandleDigTreasureFinish();
    void ShowDigTreasureShadow(PXDirection direction, int distance);
    void HideDigTreasureShadow();
    void HideDigButton();
    void MakeRoom(bool isTalk);
    Routine DoTreasureBattle(int enemyId, TilePos place);
    void OnHandleProgressFinish();
    void OnVisited(const RspMsgCntx& reply);
    Routine DestroyChestPickUpItem(Ref<XwChampionChest> chest);
    void FinishMoveToBall();
    void CreateSelectBallPro();
    void CreateSelectPetWin();
    void FinishSelectPet();

    SeekController m_seek{*this};
    bool m_isJoystickMoving = false;
    bool m_finishInit = false;  // the first map stands
    TilePos m_told;             // where the server has heard him to be last
    std::string m_targetPortalName;
    TransmitSpot m_pvpTransmit;  // where the player was before SeekNpc
    bool m_absolute = false;
    int m_appearAreaId = 0;  // the grass it stands in
    bool m_isInNpcBlock = false, m_isInSurfingPoint = false;
    int m_currTreasureAreaId = 0;         // the digging field it stands in
    Ref<Object> m_currInteractedTriCldr;  // whose button is shown in the home land
    Ref<Object> m_gathered;               // goes once the server has taken it
    Ref<Object> m_digTreasureShadow, m_digTreasureArrow;

    XW_TEMPLATE(XwMainPlayerController, XwPlayerControllerBase, m_digTreasureShadow, m_digTreasureArrow)
};
