#include "XwNewFetterComingWindow.h"

#include "KitWidgets.h"
#include "Template.h"
#include "XwHeroesWindow.h"
#include "XwSkillDataMgr.h"
#include "XwUICharacterSlots.h"
#include "combined_move_tables.h"

XW_COMPONENT(XwNewFetterComingWindow)

void XwNewFetterComingWindow::Create(const std::vector<XwNewFetterComingInfo>& bonds) {
    const Ref<Object> made = bonds.empty() ? nullptr : Make("CommonWindows/NewFetterWindow_UI Root");
    if (!made) return;
    const auto window = made->Get<XwNewFetterComingWindow>();
    window->m_fetterInfoList.assign(bonds.rbegin(), bonds.rend());
    window->ShowNextFetter();
}

void XwNewFetterComingWindow::ShowNextFetter() {
    const XwNewFetterComingInfo bond = m_fetterInfoList.back();
    m_fetterInfoList.pop_back();
    m_shown = bond.m_skillInfo->m_groupId;
    SetActive(m_nextBtn, !m_fetterInfoList.empty());
    SetActive(m_viewBtn, m_fetterInfoList.empty());
    const auto move = XwSkillDataMgr::GetActiveSkillInfo(bond.m_skillInfo->m_skillId);
    m_skillNameLabel->SetText(move ? move->m_name : bond.m_skillInfo->m_name);
    m_slotsRoot->DestroyChildren();
    for (const auto species : {bond.m_firstCharacter, bond.m_secondCharacter}) {
        const auto slot = XwUICharacterReviewSlot::CreateByCardInfo(species->m_id, false, m_slotsRoot->GetObject());
        slot->HideLvLabel(true);
        slot->HideStars(true);
    }
    m_slotsRoot->Layout();
}
void XwNewFetterComingWindow::GoFetterWindow() {
    CloseWindow();
    XwHeroesWindow::CreateAndShowFetterWindow(m_shown);
}
void XwNewFetterComingWindow::CloseWindow() { Destroy(GetObject()); }
