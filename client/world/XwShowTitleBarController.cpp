#include "XwShowTitleBarController.h"

#include "CameraMgr.h"
#include "KitCamera.h"
#include "KitWidgets.h"
#include "Texts.h"

XW_COMPONENT(XwShowTitleBarController)

void XwShowTitleBarController::Created() { Instance = this; }

void XwShowTitleBarController::Show(const Ref<Object>& target, Callback<> finish, const std::string& title,
                                    const std::string& finishText, bool isTargetPlayer) {
    if (m_startProgress || !target) return;
    const bool gathers = title.empty();
    m_titleLabel->SetText(gathers ? Text("TASK_GATHERS") : title);
    m_finishTitleText = gathers ? Text("TASK_GATHERED") : finishText;
    m_finishCallBack = std::move(finish);
    const Vec3 beside{0, isTargetPlayer ? -1.1f : 1.5f};
    const Vec3 pixel = CameraMgr::SharedInstance()->Camera()->WorldToScreen(target->GetPosition() + beside);
    GetObject().SetLocalPosition(KitCamera::ScreenToObject(pixel.Flat(), *GetObject().GetParent()));
    m_progressSlider->SetValue(0);
    m_tweenPlay->PlayForward();
    m_startProgress = true;
}

void XwShowTitleBarController::Update() {
    constexpr float SHARE_PER_SECOND = 0.3f;
    if (!m_startProgress) return;
    m_progressSlider->SetValue(m_progressSlider->GetValue() + Time::Delta() * SHARE_PER_SECOND);
    if (m_progressSlider->GetValue() < 1) return;
    m_startProgress = false;
    m_titleLabel->SetText(m_finishTitleText);
    m_tweenPlay->PlayReverse();
    m_finishCallBack();
}
