// The local player's avatar. The joystick and taps move it, the camera follows it, and its position is sent to the
// server. It survives scene loads.
//
//     if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->SeekNpc(npcId);
#pragma once
#include "SeekController.h"
#include "XwPlayerControllerBase.h"
#include "XwWindowID.h"
#include "item_shops.h"
#include "task.h"

class JoystickCross;
class XwBlockNpcController;
class XwChampionChest;
struct RspMsgCntx;

class XwMainPlayerController : public XwPlayerControllerBase {
public:
    static inline Ref<XwMainPlayerController> m_self;  // null outside the world
    static Ref<XwMainPlayerController> SharedInstance() { return m_self; }
    static Ref<XwMainPlayerController> Create(const PlayerSceneInfo& info);  // or returns the existing one
    static inline bool m_finishTransmit = true;  // false while the scene changes; no positions are sent then

    // Whether a figure on this tile hides the player. Figures are taller than a tile, and cover those above them.
    static bool IsHiddenBy(const TilePos& tile) {
        return m_self && tile.col == m_self->m_currCol &&
               (tile.row == m_self->m_currRow || tile.row == m_self->m_currRow + 1);
    }

    void Init(const PlayerSceneInfo& info) override;
    void StopMove(CharacterState state) { SwitchState(state); }
    void DelayShowPopupTips(const std::string& chat, float delay);

    // ---- Walking to targets on any map. These return true if the player is on the way or already there
    bool SeekNpc(int npcId, bool isSeekPvpNpc = false);  // isSeekPvpNpc: saves the place to return to
    bool SeekArea(int areaId);
    bool SeekGrass(int grassId, int areaId = 0);               // areaId 0: the area with this grass
    bool MoveToAppearGrassArea(const XwLocalAppearPet& wild);  // to the grass in which the creature lives
    bool SeekCreature(SpeciesId species, int grassId);         // if it doesn't live in that grass, just to the grass
    // A species may live in one field only by night, and in another one all day. If it can't be met in the given grass
    // now, this returns a place where it can. Returns null if it doesn't live in that grass.
    static RowPtr<XwLocalAppearPet> FindCreature(SpeciesId species, int grassId);
    // Of the current treasure hunt. `isPoint` teleports to the exact point; otherwise the player walks to its field.
    bool SeekTreasureArea(bool isPoint);
    bool SeekTreasureArea(bool isPoint, int treasurePointId);
    bool MoveToInteractiveObject(int areaId, int id);  // an item to gather
    bool MoveToGuildWarTarget(const Enemy& enemy, int areaId);
    float GetMoveSpeed() const override;  // faster while walking automatically
    // Leads the player to where the task continues, or opens its window. Returns true if the player is on the way or
    // busy, or if a team window has opened.
    bool TaskPathFinding(const TaskData& task);
    // Opens the window in which such tasks are done, or leads to the place. Returns true if the player is on the way,
    // or for team windows.
    static bool JumpToTaskTarget(const XwLocalTaskInfo& task);
    bool BackToLastPos();                     // from an arena to the place before SeekNpc; false: the player stays
    void ClearSeek() { m_seek.ClearSeek(); }  // forgets the current target
    void ExitNavMesh();                       // ends automatic walking
    static const int CST_WANTED_TASK_NPC_ID;

    // ---- Objects on the map
    void PickUpGatherItem(const Ref<Object>& item);
    void OnClickTarget(const Ref<Object>& target);
    void OnReached(const Ref<Object>& target);  // called when the player has arrived there
    void OnHandleChestPickUpItem(const Ref<XwChampionChest>& chest);
    void OnTreasureDigEvent();
    void DoTreasureEvent(const rec::List<ShopItem>& items);  // shows what was dug out
    bool IsInTreasureArea() const { return m_currTreasureAreaId > 0; }
    void AbsoluteTriggerPet() { m_absolute = true; }  // the next step in grass starts an encounter
    void DoSelectPet();                               // leads to the choice of the first creature
    void DoSurfing(const WaterTile& tile) override;

    // ---- Scenes
    bool ResetPosition() override;  // called after an arrival
    std::string m_lastPortalName;   // through which the player is leaving; empty for a teleport
    bool m_isShowBackToLastPosBtn = false;

    // Unused: never called, but part of the game's design.
    bool SeekRewardTaskNpc() { return SeekNpc(CST_WANTED_TASK_NPC_ID); }
    static bool ChechJump(const XwLocalTaskInfo& task);  // whether the task's button leads anywhere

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
    void Joystick_On_JoystickMoveEnd() { m_isJoystickMoving = m_holdsKeyAtDoor = false; }
    bool StepTo(PXDirection direction, PXDirection aside);
    void MouseOrTouchClickHandler(Vec3 touchPos, bool isLongPress);
    void HandleTap(Object& target);
    void WalkTo(Vec3 place);
    void UiWindowCreate(XwWindowID windowId);
    void PlaceCamera();  // centred on the avatar, within the map
    void OfferSurfing(const WaterTile& tile);
    void WithdrawSurfing();
    Routine EnterSurfingProc(WaterTile tile);

    // Scenes
    void UpLoadPosTimer();
    void UpLoadPosInfo();
    void SendTile(TilePos tile);
    bool CanUploadPos() const;
    void TriggerTransmit(const std::string& portalName);
    void TriggerHomeLandTransmit(int checkPointId);
    void OnHandleSwitchScene();
    void LoadMapPrefabFin(const std::string& mapId, int switchType, int bornPointType);

    // Areas that the avatar enters and leaves
    void HandleTrigger(Object& area, bool enter);
    void HandleHomeLandTrigger(Object& area, bool enter);
    static bool IsUsable(const Object& thing);  // whether it can be used in the home land
    void Use(Object& thing);
    Routine DoTriggerGrassProc(bool rustles);
    bool RateEncounterEnemy();
    void CancelUnansweredEncounter();
    void TriggerBlockNpc(int npcId);
    Routine DoBlockByNpc(Ref<XwBlockNpcController> npc);
    Routine DoScene(int dialogueId);
    void OnHandleBack();
    bool HandleTask(const TaskData& task);

    // Digging, gathering, the first creature
    void OnHandleDigTreasureFinish();
    void ShowDigTreasureShadow(PXDirection direction, int distance);
    void HideDigTreasureShadow();
    void HideDigButton();
    void OnTalk(bool isTalk);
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
    // Whether a direction key is still held from the way through a door. Some doors face the same way on both maps, so
    // that key would lead the player to and fro.
    bool m_holdsKeyAtDoor = false;
    bool m_finishInit = false;  // whether the first map has been loaded
    TilePos m_told;             // position that the server knows
    std::string m_targetPortalName;
    TransmitSpot m_pvpTransmit;  // where the player was before SeekNpc; set for arenas only
    bool m_absolute = false;
    int m_appearAreaId = 0;  // grass that the player stands in; 0 if none
    bool m_isInNpcBlock = false, m_isInSurfingPoint = false;
    int m_currTreasureAreaId = 0;         // digging field that the player stands in; 0 if none
    Ref<Object> m_currInteractedTriCldr;  // object of the home land to which the interaction button refers
    Ref<Object> m_gathered;               // destroyed once the server has agreed
    Ref<Object> m_digTreasureShadow, m_digTreasureArrow;

    XW_TEMPLATE(XwMainPlayerController, XwPlayerControllerBase, m_digTreasureShadow, m_digTreasureArrow)
};
