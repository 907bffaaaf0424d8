#include "XwMainCameraController.h"

#include "Engine.h"
#include "FightKind.h"
#include "KitCamera.h"
#include "KitClips.h"
#include "KitQuad.h"
#include "Log.h"
#include "Messenger.h"
#include "Template.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwFadeInOutWindow.h"
#include "XwGOKillSelf.h"
#include "XwItem.h"
#include "XwLockScreenWindow.h"
#include "XwMacro.h"
#include "XwMoveTowards.h"
#include "XwUtils.h"

XW_COMPONENT(XwMainCameraController)

namespace {

constexpr const char* EFFECTS = "Effects/Common/VNP_Eff_BattleEff_";
constexpr const char* BELL_CLASSES[] = {"", "_gj", "_sb", "_ms"};

size_t ClassOfBell(int itemId) {
    switch (itemId) {
        case XwItem::PetBallId::GreatBall: return 1;
        case XwItem::PetBallId::UltraBall: return 2;
        case XwItem::PetBallId::MasterBall: return 3;
        default: return 0;
    }
}

}  // namespace

void XwMainCameraController::Created() {
    self = this;
    XwAppManager::SetCameraViewportRect(m_mainCamera);
    XwAppManager::SetCameraViewportRect(m_npcFailCameraRoot, true);
    SetActive(m_blackShader, true);
    Invoke(&XwMainCameraController::OpenScreen, 1);
    Messenger::AddListener(XwMacro::BATTLE_DO_CAMERA_ANIM, this, &XwMainCameraController::PlayCameraAnim);
    Messenger::AddListener(XwMacro::BATTLE_CAMERA_SWITCH_POSITION_MODE, this,
                           &XwMainCameraController::SwitchPositionMode);

    const auto hidden = [&](const std::string& effect, const Ref<Object>& parent) {
        const Ref<Object> made = MakeBelow(effect, parent);
        SetActive(made, false);
        return made;
    };
    m_playerThrowBallGroup = hidden("DropBallSelf", GetObject());
    m_enemyThrowBallGroup = hidden("DropBallEnemy", GetObject());
    for (size_t i = 0; i < m_catchSuccEffList.size(); ++i) {
        m_catchSuccEffList[i] = hidden(std::string("CatchSuccess") + BELL_CLASSES[i], m_mainCamera);
        m_catchFailEffList[i] = hidden(std::string("CatchFaield") + BELL_CLASSES[i], m_mainCamera);
    }
}

void XwMainCameraController::Destroyed() { m_staCurrPositionMode = PositionMode::E_NORMAL; }

Ref<Object> XwMainCameraController::MakeBelow(const std::string& effect, const Ref<Object>& parent) const {
    return Make(EFFECTS + effect, parent);
}

void XwMainCameraController::OpenScreen() {
    SetActive(m_blackShader, false);
    m_TvOpenEffect = MakeBelow("SmallScreenOpen", m_mainCamera);
}

// ---- Animations in front of the camera

void XwMainCameraController::PlayCameraAnim(int type, int userData) {
    const auto showOnly = [&](Effects& effects, size_t which) {
        for (size_t i = 0; i < effects.size(); ++i) SetActive(effects[i], i == which);
    };
    constexpr size_t NONE = 99;
    const auto showBell = [&](Effects& effects) {
        if (XwAppManager::IsApCheck()) return;
        const size_t kind = ClassOfBell(userData);
        showOnly(effects, kind);
        effects[kind]->GetBelow<KitQuad>()->Load("Effects/bell_" + std::to_string(userData));
    };
    switch (type) {
        case AnimationType::E_VICTORY:
            if (!XwBattleDataMgr::GetKind().isTrainer) {
                Play(m_victoryAnimator, "victory");
                break;
            }
            m_mainCamera->SetEnabled(false);
            SetActive(m_npcFailCameraRoot, true);
            break;
        case AnimationType::E_PLAYER_THROW_BALL_START:
            if (XwAppManager::IsApCheck()) break;
            if (!XwBattleDataMgr::IsTeamPvp()) ThrowBall(Copy(m_playerThrowBallGroup, GetObject()));
            else if (userData == 1 || userData == 2)
                ThrowBall(MakeBelow("DropBallSelf" + std::to_string(userData), GetObject()));
            break;
        case AnimationType::E_ENEMY_THROW_BALL_START:
            if (!XwAppManager::IsApCheck() && !XwBattleEntityManager::IsOpponentCreature())
                ThrowBall(Copy(unsigned(userData) > 1 ? m_enemyThrowBallGroup_1 : m_enemyThrowBallGroup, GetObject()));
            break;
        case AnimationType::E_PLAYER_THROW_BALL_FIN:
        case AnimationType::E_ENEMY_THROW_BALL_FIN: Destroy(m_tempPlayerThrowBallGroup); break;
        case AnimationType::E_FIELD_APPEAR_START: BeginFieldAppear(); break;
        case AnimationType::E_FIELD_APPEAR_END:
            if (m_fieldAppearEff) {
                m_mainCamera->SetEnabled(true);
                XwLockScreenWindow::Hide();
            }
            Destroy(m_fieldAppearEff);
            ShowOnce("FieldAppear", {});
            break;
        case AnimationType::E_CATCH_VN_SUCC_START: showBell(m_catchSuccEffList); break;
        case AnimationType::E_CATCH_VN_FAIL_START: showBell(m_catchFailEffList); break;
        case AnimationType::E_CATCH_VN_SUCC_END: showOnly(m_catchSuccEffList, NONE); break;
        case AnimationType::E_CATCH_VN_FAIL_END: showOnly(m_catchFailEffList, NONE); break;
        case AnimationType::E_PLAYER_PET_DEAD: ShowOnce("DeadSelf", userData == 1 ? Vec3(0.75f, 0.15f) : Vec3()); break;
        case AnimationType::E_ENEMY_PET_DEAD: ShowOnce("DeadEnemy", userData == 1 ? Vec3(-2.5f, 0) : Vec3()); break;
        default: break;
    }
}

// Shows the special entrance that some wild creatures have, through the cameras that belong to it.
void XwMainCameraController::BeginFieldAppear() {
    constexpr float MAX_ENTRANCE_SECONDS = 8;
    const std::string& effect = XwBattleDataMgr::m_currInstanceInfo.m_fieldAppearEffPath;
    Destroy(m_fieldAppearEff);
    m_fieldAppearEff = effect.empty() ? Ref<Object>() : Make(effect, GetObject().GetParent());
    if (!m_fieldAppearEff) return;
    XwLockScreenWindow::Create(MAX_ENTRANCE_SECONDS);
    m_mainCamera->SetEnabled(false);
    XwAppManager::SetCameraViewportRect(m_fieldAppearEff, true);
    XwFadeInOutWindow::CreateDefaultFadeOut(XwFadeInOutWindow::E_WHITE);
}

void XwMainCameraController::ThrowBall(const Ref<Object>& group) {
    m_tempPlayerThrowBallGroup = group;
    SetActive(group, true);
    XwAppManager::SetCameraViewportRect(group, true);
}

void XwMainCameraController::ShowOnce(const char* effect, Vec3 place) {
    const Ref<Object> made = MakeBelow(effect, m_mainCamera);
    if (!made) return;
    made->SetLocalPosition(place);
    XwGOKillSelf::Create(made, 1);
}
void XwMainCameraController::EndEffects() {
    for (const auto& effect : m_mainCamera->GetObject().GetAllBelow<XwGOKillSelf>()) Destroy(effect->GetObject());
}

// ---- Position

void XwMainCameraController::MoveTo(Vec3 place) { XwMoveTowards::Create(GetObject(), CST_CAMERA_MOVE_SPEED, 1, place); }

void XwMainCameraController::CameraMoveBack() { MoveTo(CST_ORG_POS); }

void XwMainCameraController::SwitchPositionMode(int mode, const std::string& userData) {
    Object& object = GetObject();
    const auto stand = [&](Vec3 place, Vec3 angles) {
        if (m_staCurrPositionMode == mode && object.GetLocalPosition() == place) return;
        m_staCurrPositionMode = mode;
        object.SetLocalAngles(angles);
        MoveTo(place);
    };
    switch (mode) {
        case PositionMode::E_NORMAL: stand(CST_ORG_POS, CST_ORG_ROTATION); break;
        case PositionMode::E_FAR: stand(FAR_POS, FAR_ROTATION); break;
        case PositionMode::E_CUSTOM: {
            m_staCurrPositionMode = mode;
            if (userData.empty()) break;
            const auto parts = SplitText(userData, ";");
            if (parts.size() < 6) {
                Log::Error("Wrong length...userData = " + userData);
                break;
            }
            const auto vector = [&](size_t at) {
                return Vec3(XwUtils::ParseFloat(parts[at]), XwUtils::ParseFloat(parts[at + 1]),
                            XwUtils::ParseFloat(parts[at + 2]));
            };
            object.SetLocalAngles(vector(3));
            MoveTo(vector(0));
            break;
        }
        default: break;
    }
}
