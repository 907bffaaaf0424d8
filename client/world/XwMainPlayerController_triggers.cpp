// Handles the areas that the avatar enters and leaves: grass with creatures, portals, NPCs who block the way, and
// everything for which the interaction button appears.
#include "CameraMgr.h"
#include "DialogueMgr.h"
#include "KitCamera.h"
#include "Log.h"
#include "Messenger.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PixelSceneMgr.h"
#include "RandomStream.h"
#include "Texts.h"
#include "TreasureHunt.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBlockNpcController.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPickUpItemMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwSoundMgr.h"
#include "XwTagLayer.h"
#include "XwTeamsData.h"
#include "XwUnasked.h"
#include "mount_tables.h"

using Main = XwMainPlayerController;
using Offer = SceneObjInteractType;

static void BroadcastOffer(Offer kind, bool enter, const SceneObjInteractTarget& target) {
    Messenger::Broadcast(XwMacro::Main_Interaction_Btn, kind, enter, target);
}

void Main::HandleTrigger(Object& area, bool enter) {
    using namespace XwTagLayer;
    constexpr float NAME_OFFSET = 0.24f;  // in tiles; moves the player's name above that of the NPC
    const std::string& tag = area.GetTag();
    if (tag == NpcInteractionTag && m_titleController)
        m_titleController->GetObject().SetLocalPosition({0, enter ? NAME_OFFSET : 0});
    if (IsTeamMember() || CheckState(CharacterState::TRANSMIT)) return;
    const int id = area.GetId();
    const Ref<Object> parent = area.GetParent();
    // False if a login or a portal has just placed the player here. Then they haven't walked into anything.
    const bool hasStepped = TilePos{m_lastRow, m_lastCol} != TilePos{m_currRow, m_currCol};
    if (tag == GrassTag || tag == GrassGroundTag) {
        if (!enter) return;
        m_appearAreaId = id;
        const bool rustles = tag == GrassTag;
        if (rustles) XwSoundMgr::PlaySeByBigPackage("vnp_se_trig_grass", "base");
        const bool passes = CheckState(CharacterState::BATTLE) || CheckState(CharacterState::ASTAR_PATH_FINDING);
        if (!hasStepped || (passes && !m_absolute)) return;
        StopRoutine(&Main::DoTriggerGrassProc);
        StartRoutine(&Main::DoTriggerGrassProc, rustles);
    } else if (tag == GrassArea) {
        m_appearAreaId = enter ? id : 0;
        Messenger::Broadcast(XwMacro::EnterOrLeave_GrassAear, id, enter);
    } else if (tag == EmenyTag) {
        // Automatic walks pass by enemies. If the enemy is their target, the fight begins on arrival.
        const bool passes = CheckState(CharacterState::BATTLE) || CheckState(CharacterState::ASTAR_PATH_FINDING);
        if (enter && hasStepped && !passes && XwUnasked::IsPlayerFree())
            Messenger::Broadcast(XwMacro::ON_CLICK_TARGET, area);
    } else if (tag == PortalTag) {
        if (enter) TriggerTransmit(area.GetName());
    } else if (tag == NpcEvent) {
        if (!m_finishTransmit) return;
        if (enter) SendTile({m_lastRow, m_lastCol});  // the last position that others see
        m_isInNpcBlock = enter;  // must be set before the next line, since the NPC may send the player back at once
        if (enter) TriggerBlockNpc(id);
    } else if (tag == NpcInteractionTag) {
        BroadcastOffer(Offer::E_NPC, enter, parent);
    } else if (tag == InteractiveObject) {
        BroadcastOffer(Offer::E_GATHER_ITEM, enter, Ref<Object>(&area));
    } else if (tag == PickUpTag) {
        if (const auto item = area.Get<XwPickItemInfo>())
            BroadcastOffer(Offer::E_PICKUP_ITEM, enter, &item->GetItemInfo());
    } else if (tag == TreeTag) {
        BroadcastOffer(Offer::E_BARRIER, enter, XwSceneDataMgr::GetBarrierInfo(id));
    } else if (tag == TreasureArea) {
        if (!enter) return HideDigButton();
        if (id != TreasureHunt::GetCurrTreasureAreaId()) return;
        m_currTreasureAreaId = id;
        BroadcastOffer(Offer::E_TREASURE, true, parent);
    } else if (tag == HomelandBoss) {
        BroadcastOffer(Offer::E_HOMELAND_BOSS, enter, parent);
    } else if (tag == Dialogue) {
        if (!enter) return;
        StopRoutine(&Main::DoScene);
        StartRoutine(&Main::DoScene, id);
    } else if (tag == OtherPlayerTag) {
        const auto player = area.Get<XwOtherPlayerController>();
        if (player && !enter) player->HideInteraction();
    }
    if (PetHomeLandSysMgr::m_inHomeLandSys) HandleHomeLandTrigger(area, enter);
}

// Returns what the player can do with an object of the home land, if anything.
static std::optional<Offer> GetHomeOffer(const Object& thing) {
    using namespace XwTagLayer;
    using Home = PetHomeLandDataMgr;
    const std::string& tag = thing.GetTag();
    if (tag == HouseTag) return Offer::E_HOUSE;
    if (tag == XwTagLayer::Farm) return Offer::E_FARM;
    if (tag == WishingWell && Home::GetHouseOwnerMainPlayerIn()) return Offer::E_WISHINGWELL;
    if (!Home::CurrentHouseIsMine()) return {};
    if (tag == Workshop) return Offer::E_WORKSHOP;
    if (tag == Trainingroom) return Offer::E_TRAININGROOM;
    if (tag == Furniture) return Offer::E_FURNITURE;
    return {};
}

void Main::HandleHomeLandTrigger(Object& area, bool enter) {
    const auto kind = GetHomeOffer(area);
    if (!kind) return;
    if (kind == Offer::E_HOUSE) PetHomeLandSysMgr::m_homeLandHouseId = area.GetId();
    // Where two objects overlap, the button stays with the one that was entered last.
    if (!enter && m_currInteractedTriCldr != &area) return;
    if (enter) m_currInteractedTriCldr = &area;
    BroadcastOffer(*kind, enter, Ref<Object>(&area));
}

bool Main::IsUsable(const Object& thing) { return GetHomeOffer(thing).has_value(); }
void Main::Use(Object& thing) {
    HandleHomeLandTrigger(thing, true);
    UiWindowCreate(XwWindowID::E_WINDOW_ID_MAX);  // the player stops
    Messenger::Broadcast(XwMacro::ON_CLICK_TARGET, thing);
}

// ---- Grass

// The encounter starts when the player has finished the step. The next step restarts this routine.
Routine Main::DoTriggerGrassProc(bool rustles) {
    while (!IsMovedToCurrTargetPos()) co_await NextFrame();
    if (rustles) PixelSceneMgr::CreateTrigGrassEff(GetObject().GetPosition());
    if (!RateEncounterEnemy()) co_return;
    if (m_appearAreaId == 0) {
        Log::Error("草丛区域ID为0");
        SwitchState(CharacterState::IDLE);
        co_return;
    }
    XwBattleManager::OnTriggerVN(m_appearAreaId, {this, &Main::CancelUnansweredEncounter});
    constexpr float ENCOUNTER_TIMEOUT = 15;  // seconds to wait for the server's reply
    CancelInvoke(&Main::CancelUnansweredEncounter);
    InvokeReal(&Main::CancelUnansweredEncounter, ENCOUNTER_TIMEOUT);
}

void Main::CancelUnansweredEncounter() {
    if (CheckState(CharacterState::BATTLE) && !XwBattleEntityManager::m_self) SwitchState(CharacterState::IDLE);
}

bool Main::RateEncounterEnemy() {
    static RandomStream dice{int(Time::Real() * 1000)};
    if (!XwTeamsData::IsPveFormationUsable()) return false;
    if (!m_absolute && !XwUnasked::IsPlayerFree()) return false;  // a window has opened during this step
    float rate = XwSceneMgr::EncounterRate;
    const auto mount = m_isRide ? XwPersonalityDataMgr::GetLocalMountInfo(m_ridePetId) : nullptr;
    if (mount) rate *= mount->m_meetArgs;
    if (dice.Range(0.0f, 1.0f) >= rate && !m_absolute) return false;
    m_absolute = false;
    if (!XwPlayer::Instance->IsEnoughTiredTrigVN() &&
        !XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari)) {
        XwPopupWindow::ShowPopupWindow(Text("Dilog_SpCondition"));
        return false;
    }
    SwitchState(CharacterState::BATTLE);
    PlayIdleAnimation();
    return true;
}

// ---- NPCs who block the way

void Main::TriggerBlockNpc(int npcId) {
    const auto controller =
        XwSceneMgr::Instance ? XwSceneMgr::Instance->GetNpcController(npcId) : Ref<XwNpcControllerBase>();
    const Ref<XwBlockNpcController> npc = dynamic_cast<XwBlockNpcController*>(controller.get());
    if (!npc || npc->CheckState(CharacterState::DIALOG) || npc->PlayerEnterBlockArea()) return;
    m_followTarget = {};
    ExitNavMesh();
    StartRoutine(&Main::DoBlockByNpc, npc);
}

Routine Main::DoBlockByNpc(Ref<XwBlockNpcController> npc) {
    SwitchState(CharacterState::BATTLE);
    while (!IsMovedToCurrTargetPos()) co_await NextFrame();
    PlayIdleAnimation();
    if (npc) npc->EnterBlockEvent();
    else SwitchState(CharacterState::IDLE);
}

// The player may have opened a window during the last step. If it hides the map, the scene waits until it is closed.
Routine Main::DoScene(int dialogueId) {
    while (!CameraMgr::SharedInstance()->Camera()->IsEnabled()) co_await NextFrame();
    DialogueMgr::F_Start(dialogueId);
}

// Sends the player back to the previous tile.
void Main::OnHandleBack() {
    if (!m_isInNpcBlock) return;
    TilePos back{m_lastRow, m_lastCol};
    if (back == TilePos{m_currRow, m_currCol})
        back =
            PixelSceneDataMgr::GetNextRowColByDirection(m_currRow, m_currCol, PXDirection((m_currDirection + 2) % 4));
    m_followTarget = {};
    XwLockScreenWindow::Create(1.5f);
    ReverseDirection();
    EnterAStarState({{back.row, back.col}}, {});  // even if an NPC stands there now
}
