// The appearance of a figure: a sprite sheet, of which it shows one frame at a time.
#include "KitClips.h"
#include "KitQuad.h"
#include "Log.h"
#include "PixelSceneUtils.h"
#include "ResourceMgr.h"
#include "XwCharacterControllerBase.h"
#include "XwFollowerController.h"
#include "XwShowNameController.h"
#include "XwSoundMgr.h"
#include "XwUIPixelAvatarAnimation.h"

using Base = XwCharacterControllerBase;
using Sheet = XwUIPixelAvatarAnimation;

void Base::FindQuads() {
    const auto find = [&](const char* name) {
        const Ref<Object> found = GetObject().FindDeep(name);
        return found ? found->Get<KitQuad>() : Ref<KitQuad>();
    };
    m_characterMeshR = find("SpriteCube");
    m_shadowMeshR = find("CharacterShadow");
    m_surfingMeshR = find("SurfSprite");
}

void Base::CreateAvatar(const std::string& modelName, ResFrameType frames) {
    constexpr int DOUBLE_SIZE = 512;  // height in pixels
    m_frameType = frames;
    m_currUvAnimationType = -1;  // the new sheet may have other rows
    const ImagePtr picture = ResourceMgr::CreateCharacterAvatarTexture(modelName);
    if (!picture || !m_characterMeshR) return;
    m_characterMeshR->SetTexture(picture);
    m_isDoubleSize = picture->GetSize().height == DOUBLE_SIZE;
    PlayIdleAnimation();
}

void Base::ChangeName(const std::string& name) {
    if (m_titleController) m_titleController->ChangeName(name);
}

void Base::SetMeshColor(Color color) {
    if (m_characterMeshR) m_characterMeshR->SetColor(color);
}

void Base::ActiveShadow(bool active) {
    if (m_shadowMeshR) m_shadowMeshR->SetEnabled(active);
}

void Base::LookAtTarget(const Ref<Object>& target) {
    if (!target) return;
    const TilePos own = PixelSceneDataMgr::GetTileRowCol(GetObject().GetPosition()),
                  other = PixelSceneDataMgr::GetTileRowCol(target->GetPosition());
    if (own == other) return;
    m_currDirection = PixelSceneUtils::GetPointToPointDirection(own, other);
    PlayIdleAnimation();
}

void Base::LookAtTarget(PXDirection faceDir) {
    if (faceDir >= PXDirection::E_DOWN) PlayIdleAnimation(PXDirection((faceDir + 2) % 4));
}

void Base::Animate(PXDirection direction, bool walks) {
    constexpr Sheet::UvAnimationType IDLE[] = {Sheet::IDLE_DOWN, Sheet::IDLE_LEFT, Sheet::IDLE_UP, Sheet::IDLE_RIGHT};
    if (direction < PXDirection::E_DOWN || direction > PXDirection::E_RIGHT) return;
    const int kind = IDLE[direction] + (walks ? Sheet::MOVE_LEFT : 0);
    if (kind == m_currUvAnimationType || !m_characterMeshR) return;  // don't restart the running animation
    m_currUvAnimationType = kind;
    ResetDoubleSizeAvatarPos(direction);
    const auto play = [&](const Ref<KitQuad>& quad, int type, bool isPet) {
        if (quad) quad->GetObject().GetOrAdd<Sheet>().PlayAnimation(Sheet::UvAnimationType(type), isPet);
    };
    play(m_characterMeshR, kind, m_frameType == ResFrameType::E_4_FPS);
    play(m_surfingMeshR, IDLE[direction], false);
}

void Base::PlayIdleAnimation(PXDirection direction) { Animate(direction, false); }
void Base::PlayMoveAnimation(PXDirection direction) { Animate(direction, !m_isSurfing); }

void Base::ActiveSurfingModel(bool active) {
    if (m_surfingMeshR) SetActive(m_surfingMeshR->GetObject().GetParent(), active);
}

void Base::PlayJumpingAnimation(PXDirection direction, JumpingType type) {
    m_isJumping = true;
    if (m_characterType == CharacterType::E_MAIN_PLAYER || m_characterType == CharacterType::E_FOLLOWER)
        XwSoundMgr::PlaySeByBigPackage("vnp_se_jump", "base");
    StopRoutine(&Base::Jump);
    StartRoutine(&Base::Jump, direction, type);
}

Routine Base::Jump(PXDirection direction, JumpingType type) {
    Animate(direction, true);
    if (type == JumpingType::E_GROUND_TO_WATER) {
        m_isSurfing = true;
        ActiveSurfingModel(true);
        ActiveFollower(false);
    } else if (type == JumpingType::E_WATER_TO_GROUND) {
        m_isSurfing = false;
        ActiveSurfingModel(false);
    }
    if (m_characterMeshR) Play(m_characterMeshR->GetObject().GetParent(), "jump");
    while (!IsMovedToCurrTargetPos()) co_await NextFrame();

    PlayIdleAnimation(direction);
    if (type == JumpingType::E_GROUND_TO_WATER) {
        co_await Seconds(0.5f);
        m_currPosType = PosType::E_WATER;
        m_isJumping = false;
        co_return;
    }
    co_await Seconds(0.2f);
    constexpr float DUST_TIME = 0.3f;
    Destroy(ResourceMgr::CreateRes("Effects/Common/VN_Eff_sence_Dust", &GetObject()), DUST_TIME);
    co_await Seconds(DUST_TIME);
    m_isJumping = false;
    if (type == JumpingType::E_GROUND_TO_GROUND) co_return;
    m_currPosType = PosType::E_GROUND;
    ResetFollowerBornPos();
}

void Base::ResetDoubleSizeAvatarPos(PXDirection direction) {
    // Offsets of large creatures when they look down, left, up, right.
    constexpr Vec3 SPRITE[] = {{0, -0.2f}, {0.5f, -0.2f}, {0, -0.7f}, {-0.5f, -0.2f}};
    constexpr Vec3 SHADOW[] = {{0, 0}, {0.5f, -0.09f}, {0, -0.59f}, {-0.5f, -0.09f}};
    if (!m_isDoubleSize || m_characterType != CharacterType::E_FOLLOWER) return;
    m_characterMeshR->GetObject().SetLocalPosition(SPRITE[direction]);
    if (m_shadowMeshR) m_shadowMeshR->GetObject().SetLocalPosition(SHADOW[direction]);
}
