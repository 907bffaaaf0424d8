#include "XwTutorialOverlay.h"

#include "Keys.h"
#include "KitWidgets.h"
#include "Screen.h"
#include "Touch.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwEmoticonPanel.h"
#include "XwSoundMgr.h"
#include "XwTaskController.h"
#include "XwTutorialDataMgr.h"
#include "XwUnasked.h"
#include "XwUtils.h"
#include "tutorials.h"

XW_COMPONENT(XwTutorialOverlay)
XW_COMPONENT(XwTutorialTouch)

using Self = XwTutorialOverlay;

void Self::Created() {
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(GetObject(), true);
    Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED_IS_RECORD, this, &Self::OnBattleRecorded);
    Hide();
}

void Self::Destroyed() { Object::Remove(m_touch); }  // otherwise the Enter key would keep tapping the target

void Self::Run(const XwTutorialInfo& info) {
    if (m_isRunning) return;
    m_isRunning = true;
    Messenger::Broadcast(XwMacro::CST_START_TUTORIAL);
    StartRoutine(&Self::Play, &info);
}

void Self::ClearCurrTutorial() {
    StopRoutine(&Self::Play);
    Hide();
    m_isRunning = false;
    m_unfinished = nullptr;
}

bool Self::IsDistracted() const {
    return XwUnasked::IsOpenOrNext() || XwTaskController::m_isActive || XwEmoticonPanel::IsOpen();
}

Routine Self::Play(RowPtr<XwTutorialInfo> info) {
    m_unfinished = info;
    for (m_step = XwTutorialDataMgr::GetFirstStep(*info); m_step;) {
        if (m_step->m_recordStepId < 1 || !XwTutorialDataMgr::Instance->IsStepFinished(m_step->m_recordStepId)) {
            m_isStepDone = false;
            m_targetFoundAt = 0;
            for (bool isNew = true; !m_isStepDone;) {
                co_await NextFrame();
                if (IsDistracted() || !PointAtTarget(*m_step)) Hide();
                else if (std::exchange(isNew, false) && m_step->m_dialogSoundFile.size() > 0 &&
                         m_step->m_dialogSoundFile != "null")
                    XwSoundMgr::PlaySeByAb("Sounds/SoundEffect/Dialog/" + m_step->m_dialogSoundFile);
            }
            Hide();
        }
        if (m_step->m_recordStepId >= 1 && m_step->m_needRecord)
            HttpMgr::HttpCmdRequest(GuideStepCompleteCS{.stepId = m_step->m_recordStepId});
        if (m_step->m_id == info->m_endStepId && !info->m_isCompleteNeedBattleFinish) Report();
        m_step = m_step->m_nextStepId >= 1 ? XwTutorialDataMgr::GetStep(m_step->m_nextStepId) : nullptr;
    }
    while (info->m_isCompleteNeedBattleFinish && !m_isBattleFinished) co_await NextFrame();
    m_isBattleFinished = false;
    Report();
    XwTutorialDataMgr::Instance->AddFinishedTrlId(info->m_id);
    m_isRunning = false;
    Ended(*info);
}

void Self::Report() {
    const auto info = std::exchange(m_unfinished, nullptr);
    if (info && !XwAppManager::m_staIsFirstBattle) HttpMgr::HttpCmdRequest(GuideCompleteCS{.guideId = info->m_id});
}

void Self::Hide() {
    SetActive(m_maskRoot, false);
    if (m_touch) Object::Remove(std::exchange(m_touch, {}));
}

// Position on the screen in pixels, as seen by the target's own camera: battles have several cameras.
static Vec2 PlaceOf(const Ref<Object>& target) {
    const auto camera = target->GetAbove<KitCamera>();
    return (camera ? camera->WorldToScreen(target->GetPosition()) : XwUtils::GetScreenPos(target)).Flat();
}

// Panels that are going to slide in are beside the screen.
static bool IsOnScreen(Vec2 pixel) {
    const Size screen = Screen::GetSize();
    return Rect{0, 0, float(screen.width), float(screen.height)}.Contains(pixel);
}

// Whether something else, such as a window, would receive a touch on the target.
static bool IsCovered(const Ref<Object>& target) {
    const Ref<KitBox> above = Touch::FindAt(PlaceOf(target));
    if (!above) return false;
    return !above->GetObject().IsChildOf(*target) && !target->IsChildOf(above->GetObject());
}

// Called each frame, since the target may move. If the step needs a mask, everything around the target is dark and
// can't be touched.
bool Self::PointAtTarget(const XwTutorialStep& step) {
    constexpr Vec2 SIDES[] = {{1, 0}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    constexpr float FAR = 3000, ARROW = 40, TEXT = 96;  // units
    const Ref<Object> target = Engine::Find(step.m_compenontPath);
    if (!IsActive(target)) return false;
    // In a battle, the buttons of the main screen are still active, but their camera is disabled.
    if (const auto camera = target->GetAbove<KitCamera>(); camera && !camera->IsActiveAndEnabled()) return false;
    if (!IsOnScreen(PlaceOf(target)) || IsCovered(target)) return false;
    if (!m_targetFoundAt) m_targetFoundAt = Time::Real();
    if (Time::Real() < m_targetFoundAt + step.m_stepDuration * 0.001) return false;
    const bool isPart = !step.m_colliderName.empty() && step.m_colliderName != "null";
    const Ref<Object> touched = isPart ? target->Find(step.m_colliderName) : target;
    // The box that receives touches may be a child, as in rows.
    if (const auto box = touched ? touched->GetBelow<KitBox>() : nullptr; box && !m_touch) {
        m_touch = &box->GetObject().Add<XwTutorialTouch>();
        m_touch->m_overlay = this;
        if (step.m_needMask) Keys::highlighted = m_touch;
    }
    const auto widget = target->Get<KitWidget>();
    Vec2 size{float(step.m_maskWidth), float(step.m_maskHeight)};
    if (!step.m_maskWidth && widget) size = {float(widget->GetWidth()), float(widget->GetHeight())};
    const bool isPlaced = step.m_offsetCollideX || step.m_offsetCollideY;
    const Vec2 at = isPlaced ? Vec2{float(step.m_offsetCollideX), float(step.m_offsetCollideY)}
                             : KitCamera::ScreenToObject(PlaceOf(target), *m_maskRoot);

    SetActive(m_maskRoot, true);
    m_hilitedCollider->SetLocalPosition({at.x, at.y});
    m_hilitedCollider->Get<KitWidget>()->SetSize(int(size.x), int(size.y));
    SetActive(m_btnsEff, step.m_isEffActive);
    const Vec2 side = SIDES[std::clamp(int(step.m_arrowRotation), 0, 8)];
    const Vec2 beside =
        at + Vec2{side.x * (size.x / 2 + ARROW), side.y * (size.y / 2 + ARROW) + float(step.m_arrowPosY)};
    const Vec2 tip = step.m_arrowPosX ? Vec2{float(step.m_arrowPosX), float(step.m_arrowPosY)} : beside;
    m_arrow->SetLocalPosition({tip.x, tip.y});
    m_arrow->SetLocalAngles({0, 0, std::atan2(side.y, side.x) * 57.29578f});
    m_desc->SetText(step.m_desc);
    const float half = float(m_desc->GetWidth()) / 2 + 24;
    m_bubble->Get<KitWidget>()->SetWidth(int(half * 2));
    const Vec2 text = tip + Vec2{side.x * (half + 16), side.y * TEXT / 2 + (side.y == 0 ? 0 : side.y * 14)};
    const Vec2 edge = KitRoot::GetCorner(*m_maskRoot) - Vec2{10, 30};
    m_bubble->SetLocalPosition({std::clamp(text.x, half - edge.x, edge.x - half), std::clamp(text.y, -edge.y, edge.y)});

    const Vec2 around[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    for (size_t i = 0; i < m_shades.size(); ++i) {
        SetActive(m_shades[i], step.m_needMask);
        const Vec2 way = around[i];
        const bool isAcross = way.y != 0;
        m_shades[i]->Get<KitWidget>()->SetSize(int(isAcross ? 2 * FAR : FAR), int(isAcross ? FAR : size.y));
        m_shades[i]->SetLocalPosition({at.x + way.x * (size.x + FAR) / 2, at.y + way.y * (size.y + FAR) / 2});
    }
    return true;
}

void Self::OnTouched(bool isClick) {
    enum OperationType { E_ON_CLICK = 1, E_ON_PRESS = 3 };
    if (!m_step || m_isStepDone || m_step->m_operationMode != (isClick ? E_ON_CLICK : E_ON_PRESS)) return;
    m_isStepDone = true;
    StepDone(*m_step);
}

void XwTutorialTouch::Pressed(bool down) {
    if (down && m_overlay) m_overlay->OnTouched(false);
}
void XwTutorialTouch::Clicked() {
    if (m_overlay) m_overlay->OnTouched(true);
}
