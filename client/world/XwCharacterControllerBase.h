// What every figure on the tile map is: it stands on a tile, looks somewhere, and walks from tile to tile or along a
// way. Its kinds override the hooks of the states.
//
//     figure->MoveToTarget(row, col, Callback(this, &XwTrip::Arrived));
#pragma once
#include <vector>

#include "BaseGameEntity.h"
#include "Callback.h"
#include "GridManager.h"
#include "StateMachine.h"

class KitQuad;
class XwFollowerController;
class XwShowNameController;

class XwCharacterControllerBase : public BaseGameEntity {
public:
    // clang-format off
    XW_ENUM(CharacterState, IDLE, JOYSTICKRUN, WALK, BATTLE, DIALOG, PATHFINDING, BACKING, TRANSMIT, CRUISE, TEAM,
        ASTAR_PATH_FINDING, FOLLOW);  // WALK, PATHFINDING, BACKING and CRUISE are never entered
    XW_ENUM(CharacterType, E_MAIN_PLAYER, E_OTHER_PLAYER, E_FOLLOWER, E_NPC, NONE);
    // clang-format on
    enum class JumpingType { E_GROUND_TO_GROUND, E_GROUND_TO_WATER, E_WATER_TO_GROUND };
    enum class PosType { E_GROUND, E_WATER };
    enum class ResFrameType { E_3_FPS, E_4_FPS };  // picture sheets of players, and of creatures
    using Ignore = PixelSceneDataMgr::AStarIgnoreType;
    using Range = PixelSceneDataMgr::BlockRangeType;

    // ---- Its place
    void InitPos(int bornRow, int bornCol, PXDirection direction);
    void InitData(int bornRow, int bornCol, PXDirection direction, const std::string& modelName, ResFrameType frames);
    void DoAppear();  // it stands on the map from now on: it swims in water, its follower comes to its side
    int GetCurrRow() const { return m_currRow; }  // the tile it stands on or is stepping onto
    int GetCurrCol() const { return m_currCol; }
    int GetLastRow() const { return m_lastRow; }  // the one before
    int GetLastCol() const { return m_lastCol; }
    void SetCurrRow(int row);
    void SetCurrCol(int col);
    bool IsOnTheWayTo(const Object& who) const { return m_followTarget == &who; }
    PXDirection GetCurrDirection() const { return m_currDirection; }
    void SetCurrDirection(PXDirection direction) { m_currDirection = direction; }
    void ReverseDirection();
    void ResetCurrDirection() { m_currDirection = m_bornDirection; }
    PosType GetCurrPosType() const { return m_currPosType; }
    bool IsSurfing() const { return m_isSurfing; }

    // ---- Walking. `finish` comes once, whatever ends the walk, and at once when there is no way
    virtual bool MoveToTarget(int row, int col, Callback<> finish = {}, Ignore ignore = Ignore::E_NONE);
    virtual bool MoveToTarget(Vec3 position, Range range, Callback<> finish = {}, Ignore ignore = Ignore::E_NONE);
    virtual bool MoveToTarget(const Ref<Object>& target, Callback<> finish = {},
                              Range range = Range::E_NONE);  // from IDLE
    bool StartAutoNavigate(Vec3 position, Callback<> finish);
    void StopMove() { SwitchState(CharacterState::IDLE); }
    bool IsMovedToCurrTargetPos() const { return !m_isStepping; }  // stands in the middle of its tile
    float CheckTargetDistance(const Ref<Object>& target) const;    // tiles; 0 without a target
    virtual float CheckTargetDistance(Vec3 position) const;
    virtual float GetMoveSpeed() const { return m_moveSpeed; }  // just now

    // ---- States
    virtual void SwitchState(CharacterState state);  // anew, when it is in that state already
    CharacterState GetState() const { return m_currentState; }
    bool CheckState(CharacterState state) const { return m_currentState == state; }

    // ---- Its look
    void CreateAvatar(const std::string& modelName, ResFrameType frames);  // a missing picture leaves the old one
    void UpdateAvatar(const std::string& modelName) { CreateAvatar(modelName, m_frameType); }
    virtual bool ChangeAvatar(const std::string& /*modelName*/) { return true; }
    virtual void ChangeName(const std::string& name);
    virtual bool ResetPosition() { return true; }
    void LookAtTarget(const Ref<Object>& target);
    void LookAtTarget(PXDirection faceDir);  // for a moment, at somebody who looks that way
    void PlayIdleAnimation() { PlayIdleAnimation(m_currDirection); }
    void PlayIdleAnimation(PXDirection direction);
    void PlayMoveAnimation(PXDirection direction);
    void PlayJumpingAnimation(PXDirection direction, JumpingType type);
    void SetMeshColor(Color color);  // what the hour does to the picture
    void ActiveShadow(bool active);
    const Ref<XwShowNameController>& GetNameController() const { return m_titleController; }

    // ---- The creature that walks one tile behind
    void SetFollower(const Ref<XwFollowerController>& follower);  // instead of the last one
    const Ref<XwFollowerController>& GetFollower() const { return m_petController; }
    void ActiveFollower(bool active);

protected:
    void Created() override;
    void Enabled() override { OnChatacterEnable(); }
    void Started() override;
    void Update() override;
    void Disabled() override { OnCharacterDisable(); }
    void Destroyed() override;
    virtual void OnAwake() {}
    virtual void OnStart() {}
    virtual void OnChatacterEnable() {}
    virtual void OnCharacterDisable() {}
    virtual void OnDestroyObj() {}
    virtual void OnMoveToTarget() {}  // it has walked up to somebody
    virtual void ActiveSurfingModel(bool active);

    virtual void IdleStateEnter() {
        if (!m_isStepping) PlayIdleAnimation();
    }
    virtual void JoystickRunStateEnter() {}
    virtual void JoystickRunStateExecute() {}
    virtual void JoystickRunStateExit() {}
    virtual void DialogStateEnter() {}
    virtual void DialogStateExit() {}
    virtual void TeamStateEnter() {}
    virtual void TeamStateExecute() {}
    virtual void TeamStateExit() {}
    virtual void AStarPathFindingStateEnter();
    virtual void AStarPathFindingStateExit();
    bool EnterAStarState(std::vector<NodeItem> path, Callback<> finish);  // walks it; people don't bar it any more

    // One step. Whoever accepts it has made the tile the figure's own; DoMovingUpdate goes there, frame by frame.
    bool SetMovingTargetPosition(PXDirection direction, int row, int col, Ignore ignore);  // by land, or by water
    bool SetCharcterMovingTargetPos(PXDirection direction, int row, int col, Ignore ignore,
                                    PixelSceneDataMgr::WalkableType kind);
    void AimAt(int row, int col);                     // whatever is on that tile
    virtual bool TakePathStep(const NodeItem& node);  // false: the way is barred now
    virtual void DoMovingUpdate();
    void SetCurrPosType();  // from the tile
    void DoFollowerJoystickRun();
    void ResetFollowerBornPos();

    int m_currRow = 0, m_currCol = 0, m_lastRow = 0, m_lastCol = 0, m_bornRow = 0, m_bornCol = 0;
    PXDirection m_currDirection = PXDirection::E_DOWN, m_bornDirection = PXDirection::E_DOWN;
    PosType m_currPosType = PosType::E_GROUND;
    CharacterState m_currentState = CharacterState::IDLE;
    CharacterType m_characterType = CharacterType::NONE;
    ResFrameType m_frameType = ResFrameType::E_3_FPS;
    float m_defaultSpeed = 6, m_moveSpeed = 6;  // times PixelSceneMgr::GetStep()
    bool m_isJumping = false, m_isSurfing = false;
    Vec3 m_characterMoveTargetPos;
    std::vector<NodeItem> m_AStarPathList;
    size_t m_currAStarIndex = 0;      // of the tile it is stepping onto
    bool m_canDoAStarMoving = false;  // the first step is taken
    Callback<> m_AStarFinishCallback;
    Ref<Object> m_followTarget;  // whom it walks up to
    Ref<Object> m_topShowPoint;  // above the head
    Ref<XwShowNameController> m_titleController;
    Ref<XwFollowerController> m_petController;
    Ref<KitQuad> m_characterMeshR, m_shadowMeshR, m_surfingMeshR;

private:
    void FindQuads();
    std::vector<NodeItem> AStarPathFinding(int row, int col, Ignore ignore) const;
    std::vector<NodeItem> FindWayTo(Vec3 position, Range range, Ignore ignore) const;
    void AStarPathFindingStateExecute();
    void FollowStateExecute();
    void FinishStep();  // whoever is told to stop stops in the middle of a tile
    Routine Jump(PXDirection direction, JumpingType type);
    void Animate(PXDirection direction, bool walks);
    void ResetDoubleSizeAvatarPos(PXDirection direction);
    static const State<XwCharacterControllerBase> s_states[];  // by CharacterState

    StateMachine<XwCharacterControllerBase> m_stateMachine{*this};
    bool m_isStepping = false;
    float m_stepLength = 0;  // a frame's share of the present step
    std::vector<NodeItem> m_nextPath;
    Callback<> m_nextFinish;
    int m_currUvAnimationType = -1;  // what the sprite plays
    bool m_isDoubleSize = false;

    XW_TEMPLATE(XwCharacterControllerBase, BaseGameEntity)
};
