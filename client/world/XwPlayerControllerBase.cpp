#include "XwPlayerControllerBase.h"

#include "JoystickCross.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "PixelSceneUtils.h"
#include "Texts.h"
#include "XwAvatarMgr.h"
#include "XwCommon.h"
#include "XwFollowerController.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwShowNameController.h"
#include "XwTagLayer.h"
#include "XwUtils.h"
#include "creature_growth_tables.h"
#include "mount_tables.h"

XW_COMPONENT(XwPlayerControllerBase)

using Base = XwPlayerControllerBase;
using Map = PixelSceneDataMgr;

void Base::OnAwake() {
    Messenger::AddListener(XwMacro::Update_ScenePlayer_HeadTitle, this, &Base::UpdateScenePlayerHeadTitle);
}

void Base::Init(const PlayerSceneInfo& info) {
    m_playerInfo = info;
    const bool isMainPlayer = info.id == XwPlayer::Instance->GetId();
    m_playerType = isMainPlayer ? PlayerType::MianPlayer : PlayerType::OtherPlayer;
    ChangeAvatar(info.modelName);
    ActiveShadow(true);
    ChangeFollowPet(info.followingPetId);
    ShowName(isMainPlayer, info.badgeId);
    Ride(info.mountingPetId);
    ChangeLayer();

    if (!m_titleController) return;
    const auto& servers = XwSceneDataMgr::Instance->m_serverOfPlayer;
    const auto server = servers.find(info.id);
    if (XwSceneDataMgr::Instance->m_CurrentSceneId != XwSceneDataMgr::CST_CROSS_SERVER_SCENE_ID)
        m_titleController->SetXOSeverName(false, 0);
    else if (server != servers.end()) m_titleController->SetXOSeverName(true, server->second);
}

void Base::SetBornPos(int row, int col, PXDirection direction) {
    const int value = Map::Instance->GetCurrMapWalkableTileInfo(row, col).m_value;
    if (value != Map::WalkableType::E_GROUND_WALKABLE && value != Map::WalkableType::E_WATER_WALKABLE) {
        const auto born = Map::Instance->GetBornPoint();
        row = born ? born->m_row : m_currRow;
        col = born ? born->m_col : m_currCol;
        direction = born ? PXDirection(born->m_id) : m_currDirection;
    }
    InitPos(row, col, direction);
}

// ---- Appearance

bool Base::ChangeAvatar(const std::string& modelName) {
    if (modelName.empty()) return false;
    m_modelName = modelName;
    if (const int order = XwAvatarMgr::GetSkinOrder(modelName)) m_skinOrder = order;
    UpdatePicture();
    return true;
}

void Base::UpdatePicture() {
    constexpr float ABOVE = 1.7f, ABOVE_RIDER = 1.95f;  // height of the name above the avatar, in tiles
    const auto mount = m_isRide && !m_isSurfing ? XwPersonalityDataMgr::GetLocalMountInfo(m_ridePetId) : nullptr;
    m_moveSpeed = m_defaultSpeed * (mount ? mount->m_moveArgs : 1);
    if (m_topShowPoint) m_topShowPoint->SetLocalPosition({0, mount ? ABOVE_RIDER : ABOVE});
    CreateAvatar(mount ? mount->m_mountResource + "_" + std::to_string(m_skinOrder) : m_modelName,
                 ResFrameType::E_3_FPS);
}

void Base::Ride(int mountId) {
    if (mountId == m_ridePetId) return;
    m_ridePetId = mountId;
    if (mountId && !XwPersonalityDataMgr::GetLocalMountInfo(mountId)) return;  // unknown mount
    m_isRide = mountId;
    UpdatePicture();
}

void Base::ActiveSurfingModel(bool active) {
    if (m_isRide) UpdatePicture();  // the mount stays ashore
    XwCharacterControllerBase::ActiveSurfingModel(active);
}

void Base::ChangeFollowPet(SpeciesId petId) {
    // Followers are hidden while this function is open. By default, the server closes it.
    if (XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_CLOSE_FOLLOWER)) return;
    if (XwPlayer::Instance->m_lv < XwUtils::ParseInt(Text("FOLLOW_OPEN_LV"))) return;
    if (m_petController && m_petController->GetPetId() == petId) return;
    Destroy(m_petController);
    if (petId) XwFollowerController::Create(petId, this);
}

void Base::ShowName(bool isMainPlayer, int badgeId) {
    if (!m_playerInfo) return;
    if (m_titleController)
        m_titleController->InitPlayerName(m_playerInfo->name, badgeId, isMainPlayer, m_playerInfo->type);
    else
        m_titleController = XwShowNameController::ShowPlayerName(m_playerInfo->name, m_topShowPoint, badgeId,
                                                                 isMainPlayer, m_playerInfo->type);
}

void Base::SetMark(int type) {
    if (!m_playerInfo || m_playerInfo->type == type) return;
    m_playerInfo->type = type;
    if (m_titleController) m_titleController->SetMark(type);
}

void Base::ChangeTitle(int titleId) {
    if (m_titleController) m_titleController->ShowPlayerTitle(titleId);
}

void Base::UpdateScenePlayerHeadTitle(PlayerId playerId, int badgeId) {
    const PlayerId own = XwPlayer::Instance->GetId();
    if (m_titleController && GetPlayerId() == (playerId ? playerId : own))
        m_titleController->ShowPlayerHeadTitle(badgeId);
}

void Base::ChangeLayer() {
    using namespace XwTagLayer;
    const bool isOwn = m_playerType == PlayerType::MianPlayer;
    const int layer = isOwn ? Layer_Player : m_playerType == PlayerType::Statue ? Layer_Statue : Layer_OtherPlayer;
    XwCommon::ChangedAllChildrenLayer(&GetObject(), layer, isOwn ? PlayerTag : OtherPlayerTag);
    // The buttons above the head need a tag of their own, because they react to taps.
    if (m_titleController) XwCommon::ChangedAllChildrenLayer(&m_titleController->GetObject(), layer, InteractiveTitle);
}

// ---- Teams

void Base::SwitchState(CharacterState state) {
    if (!IsTeamMember()) XwCharacterControllerBase::SwitchState(state);
}

void Base::SetTeamState(bool isTeamState, bool isCaptain, const Ref<Base>& captain) {
    if (!isTeamState) {
        XwCharacterControllerBase::SwitchState(CharacterState::IDLE);
        m_captainController = {};
        m_isCaptain = isCaptain;
        const bool isOwn = m_playerType == PlayerType::MianPlayer;
        if (m_titleController) m_titleController->SetMark(m_playerInfo && !isOwn ? int(m_playerInfo->type) : 0);
        return;
    }
    m_captainController = captain;
    m_isCaptain = isCaptain;
    // Captains walk freely, and may be walking right now.
    if (!isCaptain) XwCharacterControllerBase::SwitchState(CharacterState::TEAM);
    else if (CheckState(CharacterState::TEAM)) XwCharacterControllerBase::SwitchState(CharacterState::IDLE);
    if (isCaptain && m_titleController) m_titleController->ShowTeamFlag();
}

float Base::GetMoveSpeed() const {
    return IsTeamMember() && m_captainController ? m_captainController->GetMoveSpeed() : m_moveSpeed;
}

// A member steps onto the tile that the captain has just left, as followers do. If the captain hasn't walked yet, the
// member stands beside them, but not on the tile of the captain's creature, so that all are visible. The member also
// steps aside if the captain is the local player, stands still, and would be hidden.
void Base::TeamStateExecute() {
    constexpr float TOO_FAR = 8;  // tiles
    if (m_isCaptain || !m_captainController) return;
    if (!IsMovedToCurrTargetPos()) return DoMovingUpdate();
    const Base& captain = *m_captainController;
    TilePos goal{captain.GetLastRow(), captain.GetLastCol()};
    const auto aside = PXDirection((std::max(PXDirection::E_DOWN, captain.GetCurrDirection()) + 1) % 4);
    if (m_captainController == XwMainPlayerController::m_self && !captain.isMove &&
        XwMainPlayerController::IsHiddenBy(goal))
        goal = XwFollowerController::FindClearPlace(captain, aside);
    else if (goal == TilePos{captain.GetCurrRow(), captain.GetCurrCol()})
        goal = XwFollowerController::FindPlace(captain, aside);
    if (goal == TilePos{m_currRow, m_currCol}) return PlayIdleAnimation();
    if (CheckTargetDistance(&m_captainController->GetObject()) > TOO_FAR) {
        InitPos(goal.row, goal.col, m_captainController->GetCurrDirection());
        ResetFollowerBornPos();
        return DoMovingUpdate();  // the local player's camera moves along
    }
    const auto way = GridManager::FindPathByIndex(m_currRow, m_currCol, goal.row, goal.col, Ignore::E_NONE, this);
    if (way.empty()) return PlayIdleAnimation();
    const TilePos next{way[0].XIndex, way[0].YIndex};
    m_currDirection = PixelSceneUtils::GetMoveDirection({m_currRow, m_currCol}, next);
    StartStepTo(next.row, next.col);
    DoFollowerJoystickRun();
    PlayMoveAnimation(m_currDirection);
}

void Base::TeamStateExit() { m_followTarget = {}; }

// ---- Steps, and jumps between shore and water

bool Base::TakePathStep(const NodeItem& node) {
    isMove = true;
    if (XwCharacterControllerBase::TakePathStep(node)) return true;
    const PXDirection direction = PixelSceneUtils::GetMoveDirection({m_currRow, m_currCol}, {node.XIndex, node.YIndex});
    const bool isMainPlayer = m_characterType == CharacterType::E_MAIN_PLAYER;
    if (const auto water = SetJumpingGtwPos(direction, isMainPlayer ? Ignore::E_MAIN_PLAYER : Ignore::E_NONE)) {
        m_isJumping = true;
        DoSurfing(*water);
        return true;
    }
    if (!SetJumpingWtgPos(direction, Ignore::E_MAIN_PLAYER)) return false;
    PlayJumpingAnimation(direction, JumpingType::E_WATER_TO_GROUND);
    return true;
}

std::optional<WaterTile> Base::SetJumpingGtwPos(PXDirection direction, Ignore ignore) const {
    if (direction == PXDirection::E_NULL || m_currPosType != PosType::E_GROUND ||
        !Map::Instance->IsSurfingPointTile(m_currRow, m_currCol))
        return {};
    const TilePos water = Map::GetNextRowColByDirection(m_currRow, m_currCol, direction);
    if (!Map::Instance->IsCurrTileWalkable(water.row, water.col, ignore, const_cast<Base*>(this),
                                           Map::WalkableType::E_WATER_WALKABLE, false))
        return {};
    return WaterTile{water.col, water.row, direction};
}

bool Base::SetJumpingWtgPos(PXDirection direction, Ignore ignore) {
    if (direction == PXDirection::E_NULL || m_currPosType != PosType::E_WATER) return false;
    const TilePos shore = Map::GetNextRowColByDirection(m_currRow, m_currCol, direction);
    return SetCharcterMovingTargetPos(direction, shore.row, shore.col, ignore, Map::WalkableType::E_GROUND_WALKABLE);
}

bool Base::SetJumpingGtgPos(PXDirection direction, Ignore ignore) {
    if (direction == PXDirection::E_NULL || m_currPosType != PosType::E_GROUND) return false;
    const TilePos ledge = Map::GetNextRowColByDirection(m_currRow, m_currCol, direction);
    if (Map::Instance->GetTileJumpingDiretion(ledge.row, ledge.col) != direction) return false;
    const TilePos below = Map::GetNextRowColByDirection(ledge.row, ledge.col, direction);
    return SetCharcterMovingTargetPos(direction, below.row, below.col, ignore, Map::WalkableType::E_GROUND_WALKABLE);
}

void Base::DoSurfing(const WaterTile& tile) {
    StartStepTo(tile.row, tile.column);
    m_currDirection = tile.facing;
    PlayJumpingAnimation(tile.facing, JumpingType::E_GROUND_TO_WATER);
}
