// The camera of a battle: its position, and the animations in front of it, such as thrown bells, attempts to catch a
// creature, and defeats. Controlled by BATTLE_DO_CAMERA_ANIM and BATTLE_CAMERA_SWITCH_POSITION_MODE.
#pragma once
#include <array>

#include "Component.h"
#include "Enum.h"

class KitCamera;
class KitClips;

class XwMainCameraController : public Component {
public:
    // clang-format off
    XW_ENUM(AnimationType,
        E_PLAYER_ATTACK_START, E_PLAYER_ATTACK_FIN, E_PLAYER_HURT, E_VICTORY, E_PLAYER_THROW_BALL_START,
        E_PLAYER_THROW_BALL_FIN, E_ENEMY_THROW_BALL_START, E_ENEMY_THROW_BALL_FIN, E_FIELD_APPEAR_START,
        E_FIELD_APPEAR_END, E_CATCH_VN_SUCC_START, E_CATCH_VN_SUCC_END, E_CATCH_VN_FAIL_START, E_CATCH_VN_FAIL_END,
        E_PLAYER_PET_DEAD, E_ENEMY_PET_DEAD);
    // clang-format on
    XW_ENUM(PositionMode, E_NORMAL = 1, E_FAR, E_CUSTOM, E_MAX);
    static constexpr Vec3 CST_ORG_POS{-7.26f, 2.01f, -3.62f}, CST_ORG_ROTATION{10, 58, 0};
    static constexpr Vec3 FAR_POS{-7.77f, 2.57f, -4.2f}, FAR_ROTATION{10, 58, 0};
    static constexpr Vec3 TO_CAMERA{3.5467f, 71.7955f, 0};  // angles of pictures that face the camera
    static constexpr float CST_CAMERA_MOVE_SPEED = 4;       // units per second at the beginning of a movement

    static inline Ref<XwMainCameraController> self;                    // null outside of battles
    static inline int m_staCurrPositionMode = PositionMode::E_NORMAL;  // never outlives the session

    void EndEffects();  // such as the smoke of a creature that has just fainted

    Ref<KitCamera> m_mainCamera;
    Ref<Object> m_texts;  // parent of the texts that rise above creatures, in the window above the stage

    // Unused: never called, but part of the game's design.
    void CameraMoveBack();

protected:
    void Created() override;
    void Destroyed() override;

private:
    using Effects = std::array<Ref<Object>, 4>;  // by class of bell

    void PlayCameraAnim(int type, int userData);
    void SwitchPositionMode(int mode, const std::string& userData);
    void ThrowBall(const Ref<Object>& group);
    void ShowOnce(const char* effect, Vec3 place);  // as a child of the camera, for a second
    void OpenScreen();
    void BeginFieldAppear();
    void MoveTo(Vec3 place);
    Ref<Object> MakeBelow(const std::string& effect, const Ref<Object>& parent) const;

    Ref<Object> m_blackShader, m_npcFailCameraRoot, m_enemyThrowBallGroup_1;
    Ref<KitClips> m_victoryAnimator;
    Ref<Object> m_playerThrowBallGroup, m_enemyThrowBallGroup, m_tempPlayerThrowBallGroup, m_TvOpenEffect,
        m_fieldAppearEff;
    Effects m_catchSuccEffList, m_catchFailEffList;

    XW_TEMPLATE(XwMainCameraController, Component, m_mainCamera, m_texts, m_blackShader, m_npcFailCameraRoot,
                m_enemyThrowBallGroup_1, m_victoryAnimator)
};
