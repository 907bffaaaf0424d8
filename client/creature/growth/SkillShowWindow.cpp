#include "SkillShowWindow.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwSkillShowWindow.h"
#include "XwUICharacterSkillItem.h"

XW_COMPONENT(SkillShowWindow)

namespace {

void ChooseFirst(const Ref<KitGrid>& grid) {
    const auto rows = grid->GetObject().GetOfChildren<XwUICharacterSkillItem>();
    if (!rows.empty()) rows[0]->CurItemClick();
    grid->GetObject().GetAbove<KitScroll>()->ResetPosition();
}

void ShowMoves(const Ref<KitGrid>& grid, const auto& moves) {
    grid->Fill<XwUICharacterSkillItem>(
        "Characters/SkillItem", moves, [](XwUICharacterSkillItem& item, const auto* move) {
            const auto row = XwSkillDataMgr::GetActiveSkillInfo(move->m_skillId);
            item.Create({.skillId = move->m_skillId, .pp = row ? row->m_ppVal : 0}, move->m_demandLevel, false);
        });
}

}  // namespace

void XwSkillShowWindow::ShowSkill(SpeciesId petId) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    const Ref<Object> window = species ? Make("Windows/SkillShowWindow") : nullptr;
    if (!window) return;
    XwCommon::F_SetCameraDepthToMax(window);
    window->Get<SkillShowWindow>()->Show(*species);
}

void SkillShowWindow::Show(const XwLocalCharacterInfo& species) {
    ShowMoves(m_SelfSkillGrid, XwCharacterDataMgr::GetGrowSkillList(species.m_growSkillReference));
    ShowMoves(m_StutySkillGrid, XwCharacterDataMgr::GetStudySkillList(species.m_studySkillReference));
    OnClickSelfBtn();
}

void SkillShowWindow::OnClickSelfBtn() { ChooseFirst(m_SelfSkillGrid); }
void SkillShowWindow::OnClickStutyBtn() { ChooseFirst(m_StutySkillGrid); }

void SkillShowWindow::CloseListen() { Destroy(GetObject()); }
