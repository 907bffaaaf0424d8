// Base class of all figures on the tile map. A figure stands on a tile, faces a direction, and walks from tile to tile
// or along a path. Derived classes override the hooks of the states.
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
    enum class ResFrameType { E_3_FPS, E_4_FPS };  // sprite sheets of people, and of creatures
    using Ignore = PixelSceneDataMgr::AStarIgnoreType;
    using Range = PixelSceneDataMgr::BlockRangeType;

    // ---- Position
    void InitPos(int bornRow, int bornCol, PXDirection direction);
    void InitData(int bornRow, int bornCol, PXDirection direction, const std::string& modelName, ResFrameType frames);
    // Call this when the figure has been placed on the map. On water it shows the surfboard, on land the follower.
    void DoAppear();
    int GetCurrRow() const { return m_currRow; }  // the tile that it stands on or is stepping onto
    int GetCurrCol() const { return m_currCol; }
    int GetLastRow() const { return m_lastRow; }  // the previous one
    int GetLastCol() const { return m_lastCol; }
    void SetCurrRow(int row);
    void SetCurrCol(int col);
    bool IsOnTheWayTo(const Object& who) const { return m_followTarget == &who; }
    PXDirection GetCurrDirection() const { return m_currDirection; }
    void SetCurrDirection(PXDirection direction) { m_currDirection = direction; }
    void ReverseDirection();
    void ResetCurrDirection() { m_currDirection = m_bornDirection; }
    bool IsSurfing() const { return m_isSurfing; }

    // ---- Walking. `finish` is called once, whatever ends the walk, and at once if there is no path
    virtual bool MoveToTarget(int row, int col, Callback<> finish = {}, Ignore ignore = Ignore::E_NONE);
    virtual bool MoveToTarget(Vec3 position, Range range, Callback<> finish = {}, Ignore ignore = Ignore::E_NONE);
    // Requires a target and the state IDLE. Otherwise it returns false and never calls `finish`.
    virtual bool MoveToTarget(const Ref<Object>& target, Callback<> finish = {}, Range range = Range::E_NONE);
    bool StartAutoNavigate(Vec3 position, Callback<> finish);
    void StopMove() { SwitchState(CharacterState::IDLE); }
    bool IsMovedToCurrTargetPos() const { return !m_isStepping; }  // stands in the middle of its tile
    float CheckTargetDistance(const Ref<Object>& target) const;    // in tiles; 0 without a target
    virtual float CheckTargetDistance(Vec3 position) const;
    virtual float GetMoveSpeed() const { return m_moveSpeed; }

    // ---- States
    virtual void SwitchState(CharacterState state);  // restarts the state if it is the current one
    CharacterState GetState() const { return m_currentState; }
    bool CheckState(CharacterState state) const { return m_currentState == state; }

    // ---- Appearance
    void CreateAvatar(const std::string& modelName, ResFrameType frames);  // keeps the old picture if it is missing
    virtual bool ChangeAvatar(const std::string& /*modelName*/) { return true; }
    virtual void ChangeName(const std::string& name);
    virtual bool ResetPosition() { return true; }
    void LookAtTarget(const Ref<Object>& target);
    // Faces a figure that looks in that direction. GetCurrDirection() doesn't change.
    void LookAtTarget(PXDirection faceDir);
    void PlayIdleAnimation() { PlayIdleAnimation(m_currDirection); }
    void PlayIdleAnimation(PXDirection direction);
    void PlayMoveAnimation(PXDirection direction);
    void PlayJumpingAnimation(PXDirection direction, JumpingType type);
    void ActiveShadow(bool active);
    const Ref<XwShowNameController>& GetNameController() const { return m_titleController; }

    // ---- The creature that walks one tile behind
    void SetFollower(const Ref<XwFollowerController>& follower);  // destroys the previous one
    const Ref<XwFollowerController>& GetFollower() const { return m_petController; }
    void ActiveFollower(bool active);

    // Unused: never called, but part of the game's design.
    PosType GetCurrPosType() const { return m_currPosType; }
    void UpdateAvatar(const std::string& modelName) { CreateAvatar(modelName, m_frameType); }
    void SetMeshColor(Color color);

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Disabled() override { OnCharacterDisable(); }
    void Destroyed() override;
    virtual void OnAwake() {}
    virtual void OnStart() {}
    virtual void OnChatacterEnable() {}
    virtual void OnCharacterDisable() {}
    virtual void OnDestroyObj() {}
    virtual void OnMoveToTarget() {}  // called by MoveToTarget if the figure is already near the target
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
    // Walks along the path, even if NPCs stand on it by now.
    bool EnterAStarState(std::vector<NodeItem> path, Callback<> finish);

    // One step. If these return true, the tile is the figure's current one from then on, and DoMovingUpdate moves the
    // figure there frame by frame.
    bool SetMovingTargetPosition(PXDirection direction, int row, int col, Ignore ignore);  // on land or on water
    bool SetCharcterMovingTargetPos(PXDirection direction, int row, int col, Ignore ignore,
                                    PixelSceneDataMgr::WalkableType kind);
    void StartStepTo(int row, int col);               // doesn't check the tile
    virtual bool TakePathStep(const NodeItem& node);  // false if the path is blocked by now
    virtual void DoMovingUpdate();
    void SetCurrPosType();  // updates m_currPosType
    void DoFollowerJoystickRun();
    void ResetFollowerBornPos();

    int m_currRow = 0, m_currCol = 0, m_lastRow = 0, m_lastCol = 0, m_bornRow = 0, m_bornCol = 0;
    PXDirection m_currDirection = PXDirection::E_DOWN, m_bornDirection = PXDirection::E_DOWN;
    PosType m_currPosType = PosType::E_GROUND;
    CharacterState m_currentState = CharacterState::IDLE;
    CharacterType m_characterType = CharacterType::NONE;
    ResFrameType m_frameType = ResFrameType::E_3_FPS;
    float m_defaultSpeed = 6, m_moveSpeed = 6;  // distance per frame, as a multiple of PixelSceneMgr::GetStep()
    bool m_isJumping = false, m_isSurfing = false;
    Vec3 m_characterMoveTargetPos;
    std::vector<NodeItem> m_AStarPathList;
    size_t m_currAStarIndex = 0;      // index of the tile that the figure is stepping onto
    bool m_canDoAStarMoving = false;  // whether the first step has begun
    Callback<> m_AStarFinishCallback;
    Ref<Object> m_followTarget;  // object that the figure is walking to
    Ref<Object> m_topShowPoint;  // point above the head
    Ref<XwShowNameController> m_titleController;
    Ref<XwFollowerController> m_petController;
    Ref<KitQuad> m_characterMeshR, m_shadowMeshR, m_surfingMeshR;

private:
    void FindQuads();
    std::vector<NodeItem> AStarPathFinding(int row, int col, Ignore ignore) const;
    std::vector<NodeItem> FindWayTo(Vec3 position, Range range, Ignore ignore) const;
    void AStarPathFindingStateExecute();
    void FollowStateExecute();
    void FinishStep();  // completes the step, so that a figure always stops in the middle of a tile
    Routine Jump(PXDirection direction, JumpingType type);
    void Animate(PXDirection direction, bool walks);
    void ResetDoubleSizeAvatarPos(PXDirection direction);
    static const State<XwCharacterControllerBase> s_states[];  // indexed by CharacterState

    StateMachine<XwCharacterControllerBase> m_stateMachine{*this};
    bool m_isStepping = false;
    std::vector<NodeItem> m_nextPath;
    Callback<> m_nextFinish;
    int m_currUvAnimationType = -1;  // current animation; -1 if none
    bool m_isDoubleSize = false;

    XW_TEMPLATE(XwCharacterControllerBase, BaseGameEntity)
};
