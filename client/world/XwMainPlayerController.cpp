#include "XwMainPlayerController.h"

#include "CameraMgr.h"
#include "JoystickCross.h"
#include "KitArea.h"
#include "KitCamera.h"
#include "KitQuad.h"
#include "KitTween.h"
#include "Log.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PixelSceneUtils.h"
#include "Template.h"
#include "Texts.h"
#include "XwCommon.h"
#include "XwFollowerController.h"
#include "XwLockScreenWindow.h"
#include "XwNavMeshTipPanel.h"
#include "XwOtherPlayerController.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwSingleton.h"
#include "XwStatueController.h"
#include "XwTagLayer.h"
#include "XwTeamDataMgr.h"
#include "areas.h"
#include "named_people.h"

static const Singletons::ResetAtLogin s_reset(XwMainPlayerController::m_finishTransmit);

XW_COMPONENT(XwMainPlayerController)

using Main = XwMainPlayerController;
using Map = PixelSceneDataMgr;

const int Main::CST_WANTED_TASK_NPC_ID = Named::OLD_NAIL;

// ---- Life cycle

Ref<Main> Main::Create(const PlayerSceneInfo& info) {
    if (m_self) return m_self;
    const Ref<Object> object = Make("Prefabs/Player/MainPlayerEntity");
    if (!object) return {};
    object->SurviveSceneLoads();
    XwPlayer::Instance->m_avatarName = info.modelName;
    XwPlayer::Instance->m_petId = info.followingPetId;
    XwPlayer::Instance->m_mountPetId = info.mountingPetId;
    m_self->Init(info);
    Log::Info("创建玩家 name = " + info.name);
    return m_self;
}

void Main::OnAwake() {
    XwPlayerControllerBase::OnAwake();
    m_self = this;
    m_characterType = CharacterType::E_MAIN_PLAYER;
    CameraMgr::SharedInstance();
    JoystickCross::On_JoystickHolding.Add(Callback(this, &Main::Joystick_On_JoystickHolding));
    JoystickCross::On_JoystickMoveEnd.Add(Callback<JoystickCross&>(this, &Main::Joystick_On_JoystickMoveEnd));
    Messenger::AddListener(XwMacro::CST_PLAYER_ON_TOUCH_SCREEN, this, &Main::MouseOrTouchClickHandler);
    Messenger::AddListener(XwMacro::CST_BACK_DIR, this, &Main::OnHandleBack);
    Messenger::AddListener(XwMacro::CST_RESET_CAMERA, Callback<bool>(this, [this](bool) { PlaceCamera(); }));
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CREATE_STOP, this, &Main::UiWindowCreate);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, this, &Main::OnHandleSwitchScene);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE,
                           Callback<>(this, [this] { SwitchState(CharacterState::IDLE); }));
    Messenger::AddListener(XwMacro::CST_MAP_CLOSE_TREASURE_BTN, this, &Main::HideDigButton);
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, this, &Main::OnTalk);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &Main::LoadMapPrefabFin);
    OnReplyFirst(VisitNPCCS::MESSAGE, &Main::OnVisited);
    Invoke(&Main::UpLoadPosTimer, 1, 1);
}

// Figures are taller than a tile. During a talk, the player's name is hidden, and a player who looks up steps back a
// little, so that their head doesn't cover the face and the name of the NPC above.
void Main::OnTalk(bool isTalk) {
    constexpr float PLACE = -0.5625f, BACK = 0.5f, TIME = 0.15f;
    if (isTalk) UiWindowCreate(XwWindowID::E_WINDOW_ID_MAX);  // the player may have walked on before the first line
    SetActive(m_titleController, !isTalk);
    const Vec3 place{0, isTalk && m_currDirection == PXDirection::E_UP ? PLACE - BACK : PLACE};
    for (const auto& quad : {m_characterMeshR, m_shadowMeshR})
        if (quad) KitTweenPosition::Start(quad->GetObject(), quad->GetObject().GetLocalPosition(), place, TIME);
}

void Main::Init(const PlayerSceneInfo& info) {
    XwPlayerControllerBase::Init(info);
    m_finishTransmit = true;
    if (!m_petController) XwFollowerController::Create(info.followingPetId, this);
}

void Main::OnDestroyObj() {
    if (const auto eye = Engine::FindOne<CameraMgr>()) Destroy(eye);
}

void Main::DelayShowPopupTips(const std::string& chat, float delay) {
    if (chat.empty()) return;
    StartRoutine([](std::string text, float seconds) -> Routine {
        co_await Seconds(seconds);
        XwPopupWindow::ShowPopupWindow(text);
    }(chat, delay));
}

static bool IsDoor(TilePos tile) {
    const auto map = Map::Instance->GetCurrMapContext();
    return map && std::ranges::any_of(map->m_portalInfoList, [=](const PixelMapObjectInfo& portal) {
               return TilePos{portal.m_row, portal.m_col} == tile;
           });
}

// ---- The joystick

void Main::Joystick_On_JoystickHolding(JoystickCross& joystick) {
    constexpr float DEAD_ZONE = 0.2f;  // dead zone; 1 is the edge
    if (CheckState(CharacterState::BATTLE) || CheckState(CharacterState::TRANSMIT) || IsTeamMember()) return;
    m_isJoystickMoving = joystick.GetJoystickAxis().Length() > DEAD_ZONE;
    if (!m_isJoystickMoving || m_isJumping) return;
    if (!IsMovedToCurrTargetPos()) {  // finish a step before choosing the next one
        if (!CheckState(CharacterState::JOYSTICKRUN)) SwitchState(CharacterState::JOYSTICKRUN);
        return;
    }
    const float angle = joystick.Axis2Angle(true) + 180;
    PXDirection direction = PXDirection::E_DOWN;
    if (angle >= 45 && angle < 135) direction = PXDirection::E_LEFT;
    else if (angle >= 135 && angle < 225) direction = PXDirection::E_UP;
    else if (angle >= 225 && angle < 315) direction = PXDirection::E_RIGHT;
    // If the stick points between two directions, the player slides along what blocks the first one.
    constexpr float DIAGONAL = 0.4f;  // minimum of both coordinates, relative to the length
    const Vec2 axis = joystick.GetJoystickAxis();
    PXDirection aside = PXDirection::E_NULL;
    if (std::min(std::abs(axis.x), std::abs(axis.y)) > DIAGONAL * axis.Length()) {
        const bool isUpright = direction == PXDirection::E_UP || direction == PXDirection::E_DOWN;
        if (isUpright) aside = axis.x < 0 ? PXDirection::E_LEFT : PXDirection::E_RIGHT;
        else aside = axis.y < 0 ? PXDirection::E_DOWN : PXDirection::E_UP;
    }
    if (!StepTo(direction, aside)) return;
    DoFollowerJoystickRun();
    WithdrawSurfing();
    if (!CheckState(CharacterState::JOYSTICKRUN)) SwitchState(CharacterState::JOYSTICKRUN);
}

// Takes a step, jumps down a ledge, or jumps ashore. If none of these is possible, takes a step aside, unless that is
// E_NULL. If that isn't possible either, the figure only turns.
bool Main::StepTo(PXDirection direction, PXDirection aside) {
    const auto walk = [this](PXDirection way) {
        const TilePos next = Map::GetNextRowColByDirection(m_currRow, m_currCol, way);
        if (m_holdsKeyAtDoor && IsDoor(next)) return false;
        if (!SetMovingTargetPosition(way, next.row, next.col, Ignore::E_MAIN_PLAYER)) return false;
        m_holdsKeyAtDoor = false;
        PlayMoveAnimation(way);
        return true;
    };
    if (walk(direction)) return true;
    m_currDirection = direction;
    if (SetJumpingGtgPos(direction, Ignore::E_MAIN_PLAYER)) {
        PlayJumpingAnimation(direction, JumpingType::E_GROUND_TO_GROUND);
        return true;
    }
    if (const auto water = SetJumpingGtwPos(direction, Ignore::E_MAIN_PLAYER)) {
        PlayIdleAnimation();
        OfferSurfing(*water);
        return false;
    }
    if (SetJumpingWtgPos(direction, Ignore::E_MAIN_PLAYER)) {
        PlayJumpingAnimation(direction, JumpingType::E_WATER_TO_GROUND);
        return true;
    }
    if (aside != PXDirection::E_NULL && walk(aside)) return true;
    PlayIdleAnimation();
    return false;
}

void Main::JoystickRunStateEnter() {
    isMove = true;
    ExitNavMesh();
    HideDigTreasureShadow();
}

void Main::JoystickRunStateExecute() {
    if (!IsMovedToCurrTargetPos()) DoMovingUpdate();
    if (!IsMovedToCurrTargetPos()) return;
    if (!m_isJoystickMoving && !m_isJumping) SwitchState(CharacterState::IDLE);
}

void Main::JoystickRunStateExit() { isMove = m_isJoystickMoving = m_isJumping = false; }

// ---- Surfing

void Main::OfferSurfing(const WaterTile& tile) {
    m_isInSurfingPoint = true;
    if (JoystickCross::m_self) JoystickCross::m_self->StopHolding();
    Messenger::Broadcast(XwMacro::Main_Interaction_Btn, SceneObjInteractType::E_SURFING, true, tile);
}

void Main::WithdrawSurfing() {
    if (std::exchange(m_isInSurfingPoint, false))
        Messenger::Broadcast(XwMacro::Main_Interaction_Btn, SceneObjInteractType::E_SURFING, false,
                             SceneObjInteractTarget());
}

void Main::DoSurfing(const WaterTile& tile) { StartRoutine(&Main::EnterSurfingProc, tile); }

Routine Main::EnterSurfingProc(WaterTile tile) {
    PlayIdleAnimation();
    if (JoystickCross::m_self) JoystickCross::m_self->StopHolding();
    if (!XwPlatformDataMgr::IsFakeModel()) {
        const int here = XwSceneDataMgr::Instance->m_CurrentSceneId;
        XwLockScreenWindow::CreateListening(3);
        Messenger::Broadcast(XwMacro::SHOW_SURFING_WAVES, true);
        co_await Seconds(2);
        Messenger::Broadcast(XwMacro::SHOW_SURFING_WAVES, false);
        if (!m_finishTransmit || !XwSceneDataMgr::IsCurScene(here)) {  // teleported meanwhile
            m_isJumping = false;
            co_return;
        }
    }
    XwPlayerControllerBase::DoSurfing(tile);
    if (!CheckState(CharacterState::ASTAR_PATH_FINDING)) SwitchState(CharacterState::JOYSTICKRUN);
}

// ---- Taps

// The area around a statue, in which its buttons appear, is wider than the statue itself.
static bool IsBesideStatue(const Object& target, TilePos tile) {
    const auto statue = target.Get<XwStatueController>();
    return statue && (tile.col != statue->GetCurrCol() || tile.row > statue->GetCurrRow());
}

void Main::MouseOrTouchClickHandler(Vec3 touchPos, bool isLongPress) {
    using namespace XwTagLayer;
    constexpr uint32_t TAPPED = 1u << Layer_UI | 1u << Layer_Npc | 1u << Layer_Enemy | 1u << Layer_PickUpItem |
                                1u << Layer_Statue | 1u << Layer_OtherPlayer;
    constexpr float FAR = 1000;
    const Ref<KitCamera>& camera = CameraMgr::SharedInstance()->Camera();
    if (isLongPress || !camera->IsEnabled() || IsTeamMember() || CheckState(CharacterState::JOYSTICKRUN) ||
        CheckState(CharacterState::DIALOG) || CheckState(CharacterState::BATTLE) ||
        CheckState(CharacterState::TRANSMIT))
        return;
    const KitCamera::Ray ray = camera->GetRay(touchPos.Flat());
    Ref<KitArea> hit = KitArea::Cast(ray.from, ray.direction, FAR, TAPPED);
    const TilePos tile = Map::GetTileRowCol(ray.from);
    // The areas of houses overlap their doors.
    if (hit && ((hit->GetObject().GetTag() == HouseTag && IsDoor(tile)) || IsBesideStatue(hit->GetObject(), tile)))
        hit = {};
    XwOtherPlayerController::EndInteraction();
    const bool isIdle = CheckState(CharacterState::IDLE);
    if (!isIdle) {
        ExitNavMesh();
        SwitchState(CharacterState::IDLE);
    }
    if (hit) return HandleTap(hit->GetObject());
    if (!isIdle) return;
    m_followTarget = {};
    WalkTo(ray.from);
}

// Walks to this place, or as near as possible if nobody can stand there.
void Main::WalkTo(Vec3 place) {
    const TilePos tile = Map::GetTileRowCol(place);
    if (Map::Instance->IsCurrTileWalkable(tile.row, tile.col, Ignore::E_MAIN_PLAYER, this,
                                          Map::WalkableType::E_GROUND_WATER, true))
        MoveToTarget(tile.row, tile.col);
    else MoveToTarget(place, Range::E_2_TILE);
}

void Main::HandleTap(Object& target) {
    const std::string& tag = target.GetTag();
    if (tag == XwTagLayer::EmenyTag || tag == XwTagLayer::ChestPickUpTag) {
        MoveToTarget(&target, {}, Range::E_1_TILE);
    } else if (tag == XwTagLayer::NpcTag) {
        MoveToTarget(&target, {}, Range::E_2_TILE);
    } else if (tag == XwTagLayer::PickUpTag) {
        Messenger::Broadcast(XwMacro::Finding_PickUpItem, target.GetId());
    } else if (tag == XwTagLayer::OtherPlayerTag) {
        if (const auto player = target.Get<XwOtherPlayerController>()) player->ShowInteraction();
        else MoveToTarget(&target, {}, Range::E_1_TILE);  // a statue
    } else if (tag == XwTagLayer::HouseTag) {
        Messenger::Broadcast(XwMacro::ON_CLICK_TARGET, target);
    } else if (tag == XwTagLayer::InteractiveTitle) {
        if (const auto plate = target.GetAbove<XwShowNameController>()) plate->ClickIntercationBtn(target);
        LookAtTarget(&target);
    } else if (IsUsable(target)) {
        MoveToTarget(&target, {}, Range::E_2_TILE);
    } else {  // the interaction button appears there
        WalkTo(target.GetPosition());
    }
}

void Main::UiWindowCreate(XwWindowID windowId) {
    if (windowId == XwWindowID::E_WINDOW_ID_CHATTING ||
        (!CheckState(CharacterState::JOYSTICKRUN) && !CheckState(CharacterState::ASTAR_PATH_FINDING)))
        return;
    if (JoystickCross::m_self) JoystickCross::m_self->StopHolding();  // else the joystick starts the next step
    ExitNavMesh();
    SwitchState(CharacterState::IDLE);
}

// ---- Automatic walking

void Main::AStarPathFindingStateEnter() {
    XwPlayerControllerBase::AStarPathFindingStateEnter();
    WithdrawSurfing();
    HideDigTreasureShadow();
    if (XwNavMeshTipPanel::Instance) XwNavMeshTipPanel::Instance->Show();
}

void Main::AStarPathFindingStateExit() {
    isMove = false;
    if (XwNavMeshTipPanel::Instance) XwNavMeshTipPanel::Instance->Hide();
    const bool arrived = m_currAStarIndex >= m_AStarPathList.size();
    const Ref<Object> target = std::exchange(m_followTarget, {});
    XwPlayerControllerBase::AStarPathFindingStateExit();
    if (arrived && target) OnReached(target);
}

void Main::OnMoveToTarget() {
    ExitNavMesh();
    OnReached(std::exchange(m_followTarget, {}));
}

void Main::OnReached(const Ref<Object>& target) {
    if (target && target->GetTag() == XwTagLayer::InteractiveObject) PickUpGatherItem(target);
    else if (target && IsUsable(*target)) Use(*target);
    else OnClickTarget(target);
}

void Main::ExitNavMesh() {
    if (!CheckState(CharacterState::TRANSMIT)) m_seek.ClearSeek();
    if (XwNavMeshTipPanel::Instance) XwNavMeshTipPanel::Instance->Hide();
}

// ---- In a team

void Main::TeamStateEnter() {
    ExitNavMesh();
    if (!m_isCaptain) SetActive(JoystickCross::m_self, false);
}

void Main::TeamStateExecute() {
    // The captain's avatar may be created later, and again on each map.
    const TeamPlayer* captain = m_isCaptain || GetCurCaptain() ? nullptr : XwTeamDataMgr::GetCaptain();
    if (captain && XwSceneMgr::Instance)
        if (const auto figure = XwSceneMgr::Instance->GetControllerById(captain->id))
            return SetTeamState(true, false, figure);
    XwPlayerControllerBase::TeamStateExecute();
}

void Main::TeamStateExit() {
    XwPlayerControllerBase::TeamStateExit();
    SetActive(JoystickCross::m_self, XwSceneDataMgr::Instance->GetIsJoystick());
}

// ---- The camera

void Main::DoMovingUpdate() {
    XwPlayerControllerBase::DoMovingUpdate();
    PlaceCamera();
}

void Main::PlaceCamera() {
    if (const Ref<CameraMgr> eye = CameraMgr::SharedInstance(); eye && Map::Instance->GetCurrMapContext())
        eye->LookAt(eye->GetPlaceOnMap(GetObject().GetPosition()));
}
