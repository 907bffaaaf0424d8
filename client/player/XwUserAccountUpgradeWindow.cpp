#include "XwUserAccountUpgradeWindow.h"

#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwPlayer.h"
#include "XwSoundMgr.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwUIGetBadgeAnimationPanel.h"
#include "XwUserDataMgr.h"
#include "personality_badges_system_activation.h"

XW_COMPONENT(XwUserAccountUpgradeWindow)

void XwUserAccountUpgradeWindow::Create() {
    if (XwAppManager::IsApCheck() || m_self || !Make("Windows/TeamUpgrade_UI Root")) return;
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VNP_CharacterLvUp);
}

void XwUserAccountUpgradeWindow::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CST_UPDATE_TIRED, this, &XwUserAccountUpgradeWindow::ShowTired);
    Show();
}

void XwUserAccountUpgradeWindow::ShowTired() {
    constexpr int A_LEVEL_GIVES = 5;
    const int stamina = XwPlayer::Instance->m_tired;
    m_oldTriedLabel->SetText(std::to_string(stamina - A_LEVEL_GIVES));
    m_newTriedLabel->SetText(std::to_string(stamina));
}

void XwUserAccountUpgradeWindow::Show() {
    const int level = XwPlayer::Instance->m_lv;
    m_oldPlayerLvLabel->SetText(std::to_string(level - 1));
    m_currPlayerLvLabel->SetText(std::to_string(level));
    m_oldMaxApLabel->SetText(std::to_string(XwUserDataMgr::GetCurrLvMaxAp(level - 1)));
    m_newMaxApLabel->SetText(std::to_string(XwUserDataMgr::GetCurrLvMaxAp(level)));
    ShowTired();

    const auto showIcons = [](const Ref<KitGrid>& grid, const std::vector<int>& types) {
        grid->Fill<Object>("Buildings/FunctionOpen/UnlockIcon", types, [](Object& icon, int type) {
            icon.Find("Icon")->Get<KitSprite>()->SetSpriteName("function_open_" + std::to_string(type));
            icon.Find("Name")->Get<KitLabel>()->SetText(XwFunctionOpenDataMgr::GetOpenBuildingName(type));
        });
    };
    const std::vector<int> now = XwFunctionOpenDataMgr::GetFunctionOpenTypeList(level);
    SetActive(m_nowNode, !now.empty());
    showIcons(m_currGird, now);
    const XwLocalSystemActiveInfo* next = XwFunctionOpenDataMgr::GetNextLvFunctionOpenTypeList(level);
    SetActive(m_nextLockNode, next);
    if (!next) return;
    m_nextUnLockLabel->SetText(Text("UNLOCK_NEXT", next->m_activeAccountLv));
    showIcons(m_nextGrid, {next->m_systemType});
}

void XwUserAccountUpgradeWindow::HideWindow() {
    Destroy(GetObject());
    if (XwTaskBadgeDataMgr::HaveBadgeToShow()) XwUIGetBadgeAnimationPanel::Create();
}
