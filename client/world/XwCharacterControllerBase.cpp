#include "XwCharacterControllerBase.h"

#include "JoystickCross.h"
#include "KitQuad.h"
#include "Log.h"
#include "PixelSceneMgr.h"
#include "PixelSceneUtils.h"
#include "Texts.h"
#include "XwFollowerController.h"
#include "XwShowNameController.h"
#include "XwUserDataMgr.h"
#include "player_tables.h"
#include "user_data_root.h"

XW_COMPONENT(XwCharacterControllerBase)

using Base = XwCharacterControllerBase;
using Map = PixelSceneDataMgr;

const State<Base> Base::s_states[] = {
    {&Base::IdleStateEnter, &Base::FinishStep},
    {&Base::JoystickRunStateEnter, &Base::JoystickRunStateExecute, &Base::JoystickRunStateExit},
    {},
    {nullptr, &Base::FinishStep},
    {&Base::DialogStateEnter, &Base::FinishStep, &Base::DialogStateExit},
    {},
    {},
    {nullptr, &Base::FinishStep},
    {},
    {&Base::TeamStateEnter, &Base::TeamStateExecute, &Base::TeamStateExit},
    {&Base::AStarPathFindingStateEnter, &Base::AStarPathFindingStateExecute, &Base::AStarPathFindingStateExit},
    {nullptr, &Base::FollowStateExecute},
};

// ---- Life cycle

void Base::Created() {
    SetId();
    const auto& speed = XwUserDataMgr::m_data->m_characterMoveSpeedInfo;
    if (speed && speed->m_normalSpeed > 0) m_defaultSpeed = m_moveSpeed = speed->m_normalSpeed;
    FindQuads();
    m_topShowPoint = GetObject().FindDeep("ShowPoint");
    m_characterMoveTargetPos = GetObject().GetPosition();
    OnAwake();
}

void Base::Enabled() {
    if (m_isJumping) {  // the figure was hidden meanwhile, which has stopped the jump
        InitPos(m_currRow, m_currCol, m_currDirection);
        DoAppear();
    }
    OnChatacterEnable();
}

void Base::Started() {
    OnStart();
    if (!m_stateMachine.F_GetCurrenState()) SwitchState(CharacterState::IDLE);
}

void Base::Update() {
    m_stateMachine.SMUpdate();
    if (!m_characterMeshR) return;
    // Figures lower on the screen are drawn in front of the others, and the local player in front of figures in the
    // same row. On the way to the next row, the order changes gradually, because a figure passes the grass in between.
    const float row = m_isStepping ? -0.5f - GetObject().GetPosition().y : float(m_currRow);
    m_characterMeshR->SetOrder(Map::CST_CHARACTER_ORDER_MIN + int(std::lround(row * 10)) +
                               (m_characterType == CharacterType::E_MAIN_PLAYER));
}

void Base::Destroyed() {
    Destroy(m_petController);
    OnDestroyObj();
}

// ---- Position

void Base::InitPos(int bornRow, int bornCol, PXDirection direction) {
    SetCurrRow(m_currRow = bornRow);
    SetCurrCol(m_currCol = bornCol);
    m_currDirection = direction;
    m_characterMoveTargetPos = Map::GetTilePosition(bornRow, bornCol, GetObject().GetPosition().z);
    GetObject().SetPosition(m_characterMoveTargetPos);
    if (m_surfingMeshR)  // an interrupted jump has left the surfboard where the figure would have landed
        m_surfingMeshR->GetObject().GetParent()->SetLocalPosition({});
    StopRoutine(&Base::Jump);
    m_isStepping = m_isJumping = false;
}

void Base::InitData(int bornRow, int bornCol, PXDirection direction, const std::string& modelName,
                    ResFrameType frames) {
    InitPos(bornRow, bornCol, direction);
    CreateAvatar(modelName, frames);
}

void Base::SetCurrRow(int row) {
    m_lastRow = m_currRow;
    m_currRow = row;
}

void Base::SetCurrCol(int col) {
    m_lastCol = m_currCol;
    m_currCol = col;
}

void Base::ReverseDirection() {
    if (m_currDirection >= PXDirection::E_DOWN) m_currDirection = PXDirection((m_currDirection + 2) % 4);
}

void Base::SetCurrPosType() {
    const int value = Map::Instance->GetCurrMapWalkableTileInfo(m_currRow, m_currCol).m_value;
    if (value == Map::WalkableType::E_GROUND_WALKABLE) m_currPosType = PosType::E_GROUND;
    else if (value == Map::WalkableType::E_WATER_WALKABLE) m_currPosType = PosType::E_WATER;
    else Log::Error(Format("当前瓦片的可行走类型有误: info.m_value={0}", value));
}

void Base::DoAppear() {
    SetCurrPosType();
    ResetFollowerBornPos();
    m_isSurfing = m_currPosType == PosType::E_WATER;
    ActiveSurfingModel(m_isSurfing);
    ActiveFollower(!m_isSurfing);
}

// ---- States

void Base::SwitchState(CharacterState state) {
    m_currentState = state;
    if (state == CharacterState::DIALOG && JoystickCross::m_self) JoystickCross::m_self->StopHolding();
    if (state < CharacterState::IDLE || state > CharacterState::FOLLOW) return;
    m_stateMachine.ChangeState(&s_states[state]);
}

void Base::FinishStep() {
    if (!m_isStepping) return;
    DoMovingUpdate();
    if (!m_isStepping && !m_isJumping) PlayIdleAnimation();
}

void Base::AStarPathFindingStateEnter() {
    if (!m_nextPath.empty()) m_AStarPathList = std::exchange(m_nextPath, {});
    m_AStarFinishCallback = std::exchange(m_nextFinish, {});
    m_canDoAStarMoving = false;
    m_currAStarIndex = 0;
}

void Base::AStarPathFindingStateExecute() {
    if (m_isStepping) DoMovingUpdate();
    if (m_isStepping || m_isJumping) return;
    if (m_canDoAStarMoving) ++m_currAStarIndex;
    // The path may have been found while the figure was still jumping to its first tile.
    if (m_currAStarIndex == 0 && !m_AStarPathList.empty() && m_AStarPathList[0] == NodeItem{m_currRow, m_currCol})
        ++m_currAStarIndex;
    if (m_currAStarIndex < m_AStarPathList.size()) {
        const NodeItem node = m_AStarPathList[m_currAStarIndex];
        if (TakePathStep(node)) {
            m_canDoAStarMoving = true;
            return;
        }
        Log::Info("寻路报错......222");  // the path has been blocked
    }
    SwitchState(CharacterState::IDLE);
}

void Base::AStarPathFindingStateExit() {
    m_canDoAStarMoving = false;
    std::exchange(m_AStarFinishCallback, {})();
}

void Base::FollowStateExecute() {
    if (!IsMovedToCurrTargetPos()) return DoMovingUpdate();
    const Ref<Base>& master = static_cast<XwFollowerController&>(*this).GetMaster();
    if (!master ||
        (!master->CheckState(CharacterState::JOYSTICKRUN) && !master->CheckState(CharacterState::ASTAR_PATH_FINDING)))
        SwitchState(CharacterState::IDLE);
}

// ---- One step

bool Base::SetMovingTargetPosition(PXDirection direction, int row, int col, Ignore ignore) {
    const bool swims = m_currPosType == PosType::E_WATER;
    if (swims ? Map::Instance->IsSurfingPointTile(row, col) : Map::Instance->IsWaterTile(row, col)) return false;
    return SetCharcterMovingTargetPos(
        direction, row, col, ignore,
        swims ? Map::WalkableType::E_WATER_WALKABLE : Map::WalkableType::E_GROUND_WALKABLE);
}

bool Base::SetCharcterMovingTargetPos(PXDirection direction, int row, int col, Ignore ignore, Map::WalkableType kind) {
    if (!Map::Instance->IsCurrTileWalkable(row, col, ignore, this, kind, false)) return false;
    m_currDirection = direction;
    StartStepTo(row, col);
    return true;
}

void Base::StartStepTo(int row, int col) {
    SetCurrRow(row);
    SetCurrCol(col);
    m_characterMoveTargetPos = Map::GetTilePosition(row, col, GetObject().GetPosition().z);
    m_isStepping = true;
}

void Base::DoMovingUpdate() {
    const Vec3 from = GetObject().GetPosition(), to = m_characterMoveTargetPos;
    // Machines that are too slow for the chosen frame rate draw fewer frames, so each one has to count for several.
    const float frames = std::max(1.0f, Time::Delta() * float(Time::GetTargetRate()));
    const float way = Distance(from, to), most = PixelSceneMgr::GetStep() * GetMoveSpeed() * frames;
    // Divides the rest of the way into equal steps. Otherwise the last one would be shorter, and figures would halt at
    // each tile.
    const Vec3 at = MoveTowards(from, to, way / std::max(1.0f, std::ceil(way / most - 0.001f)));
    GetObject().SetPosition(at);
    m_isStepping = at != to;
    if (m_isSurfing && m_isJumping && m_surfingMeshR)  // the surfboard is already where the figure will land
        m_surfingMeshR->GetObject().GetParent()->SetPosition(to);
}

bool Base::TakePathStep(const NodeItem& node) {
    const PXDirection direction = PixelSceneUtils::GetMoveDirection({m_currRow, m_currCol}, {node.XIndex, node.YIndex});
    if (direction == PXDirection::E_NULL ||
        !SetMovingTargetPosition(direction, node.XIndex, node.YIndex, Ignore::E_NONE))
        return false;
    DoFollowerJoystickRun();
    PlayMoveAnimation(m_currDirection);
    return true;
}

// ---- Walking

std::vector<NodeItem> Base::AStarPathFinding(int row, int col, Ignore ignore) const {
    if (m_characterType == CharacterType::E_MAIN_PLAYER) ignore = Ignore::E_MAIN_PLAYER;
    return GridManager::FindPathByIndex(m_currRow, m_currCol, row, col, ignore, const_cast<Base*>(this));
}

bool Base::EnterAStarState(std::vector<NodeItem> path, Callback<> finish) {
    if (!path.empty()) {
        m_nextPath = std::move(path);
        m_nextFinish = finish;
        SwitchState(CharacterState::ASTAR_PATH_FINDING);
        if (CheckState(CharacterState::ASTAR_PATH_FINDING)) return true;
        m_nextPath.clear();
        m_nextFinish = {};
    }
    finish();
    return false;
}

bool Base::MoveToTarget(int row, int col, Callback<> finish, Ignore ignore) {
    return EnterAStarState(AStarPathFinding(row, col, ignore), finish);
}

std::vector<NodeItem> Base::FindWayTo(Vec3 position, Range range, Ignore ignore) const {
    using enum PXDirection_::Type;
    const TilePos target = Map::GetTileRowCol(position);
    if (range == Range::E_NONE) return AStarPathFinding(target.row, target.col, ignore);

    // The sides of the target in the order in which they are tried, beginning with the one that the figure comes from.
    std::array<PXDirection, 4> sides = {E_UP, E_RIGHT, E_DOWN, E_LEFT};
    if (m_currRow == target.row && m_currCol < target.col) sides = {E_LEFT, E_DOWN, E_UP, E_RIGHT};
    else if (m_currRow == target.row && m_currCol > target.col) sides = {E_RIGHT, E_DOWN, E_UP, E_LEFT};
    // People talk side by side. Otherwise the lower figure would hide the other, and the speech bubble the upper one.
    else if (m_currRow > target.row || m_followTarget || m_characterType == CharacterType::E_NPC)
        sides = {E_LEFT, E_RIGHT, E_DOWN, E_UP};
    else if (m_currRow < target.row && m_currCol == target.col) sides = {E_UP, E_LEFT, E_RIGHT, E_DOWN};

    for (int away = 1; away <= range; ++away)
        for (const PXDirection side : sides) {
            const TilePos next = Map::GetNextRowColByDirection(0, 0, side);
            const int row = target.row + next.row * away, col = target.col + next.col * away;
            if (!Map::Instance->IsCurrTileWalkable(row, col, ignore, const_cast<Base*>(this),
                                                   Map::WalkableType::E_GROUND_WATER, false))
                continue;
            if (auto path = AStarPathFinding(row, col, ignore); !path.empty()) return path;
        }
    return {};
}

bool Base::MoveToTarget(Vec3 position, Range range, Callback<> finish, Ignore ignore) {
    return EnterAStarState(FindWayTo(position, range, ignore), finish);
}

bool Base::MoveToTarget(const Ref<Object>& target, Callback<> finish, Range range) {
    constexpr float BESIDE = 1.1f, ACROSS_A_TABLE = 2.4f;  // tiles
    if (!target || !CheckState(CharacterState::IDLE)) return false;
    m_followTarget = target;
    const float distance = CheckTargetDistance(target);
    if (distance >= BESIDE) {
        auto path = FindWayTo(target->GetPosition(), range, Ignore::E_NONE);
        if (!path.empty() || distance >= (range == Range::E_2_TILE ? ACROSS_A_TABLE : BESIDE)) {
            if (path.empty()) m_followTarget = {};
            return EnterAStarState(std::move(path), finish);
        }
    }
    OnMoveToTarget();
    finish();
    return true;
}

bool Base::StartAutoNavigate(Vec3 position, Callback<> finish) {
    if (MoveToTarget(int(std::nearbyint(std::abs(position.y))), int(std::nearbyint(std::abs(position.x))), finish))
        return true;
    Log::Error(Format("[{0}]提示这个坐标点移动不到,targetPos:({1}, {2})", Time::FrameCount(), position.x, position.y));
    return false;
}

float Base::CheckTargetDistance(Vec3 position) const {
    return (position.Flat() - GetObject().GetPosition().Flat()).Length();
}
float Base::CheckTargetDistance(const Ref<Object>& target) const {
    return target ? CheckTargetDistance(target->GetPosition()) : 0;
}

// ---- The follower

void Base::SetFollower(const Ref<XwFollowerController>& follower) {
    Destroy(m_petController);
    m_petController = follower;
    ActiveFollower(m_currPosType != PosType::E_WATER);
}

void Base::ActiveFollower(bool active) { SetActive(m_petController, active); }

void Base::ResetFollowerBornPos() {
    if (!m_petController) return;
    ActiveFollower(true);
    m_petController->SwitchState(CharacterState::IDLE);
    m_petController->PlaceBeside();
}

void Base::DoFollowerJoystickRun() {
    if (m_petController) m_petController->EnterFollowState(m_lastRow, m_lastCol);
}
