#include "XwTopUpgradeExpAdd.h"

#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwTopGradeWin.h"
#include "XwUIExpPotionSlot.h"
#include "drop_tables.h"
#include "equipment_tables.h"
#include "item_tables.h"

XW_COMPONENT(XwTopUpgradeExpAdd)

using Self = XwTopUpgradeExpAdd;

static int GetExp(int itemId) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
    const auto gives = item ? XwItemDataMgr::GetDropInfo(item->m_packageReference) : nullptr;
    return gives && !gives->m_dropInfoList.empty() ? gives->m_dropInfoList[0].m_amount : 0;
}

void Self::Show(int level, int exp) {
    const Ref<Object> made = Make("Research/PeakFood");
    if (!made) return;
    const auto self = made->Get<Self>();
    self->m_curLv = level;
    self->m_curExp = exp;
    for (const auto* food : XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_TOP_GRADE_EXP)) {
        const auto slot = XwUIExpPotionSlot::CreateByInfo(
            {.itemId = food->m_id, .itemCount = XwItemDataMgr::GetBackpackItemAmount(food->m_id)}, nullptr,
            self->m_expPotionGrid->GetObject());
        slot->m_eatingCallBack = [self](XwUIExpPotionSlot& eaten) { return self->EatExpPotionProc(eaten); };
    }
    self->m_expPotionGrid->Layout();
    self->UpdateCharacterData();
}
bool Self::EatExpPotionProc(XwUIExpPotionSlot& slot) {
    if (!XwTopGradeWin::GetNeededExp(m_curLv)) {
        XwPopupWindow::ShowPopupWindow(Text("E_TOP_GRADE_TOP_TIP"));
        return false;
    }
    LevelUpAction(GetExp(slot.GetItemSerId()));
    UpdateCharacterData();
    return true;
}

// Calculates the new level as the server will.
void Self::LevelUpAction(int exp) {
    m_curExp += exp;
    for (int need; (need = XwTopGradeWin::GetNeededExp(m_curLv)) > 0 && m_curExp >= need; ++m_curLv) m_curExp -= need;
}

void Self::UpdateCharacterData() {
    m_level->SetText(Text("Peak_Level", m_curLv));
    XwTopGradeWin::ShowExp(m_curLv, m_curExp, *m_exp, *m_bar);
}

void Self::FinishedProc() {
    PeakUpCS request;
    for (const auto& slot : m_expPotionGrid->GetObject().GetOfChildren<XwUIExpPotionSlot>())
        if (slot->m_eatingCount > 0)
            request.usingItems.push_back({.itemId = slot->GetItemSerId(), .num = slot->m_eatingCount});
    if (!request.usingItems.empty()) HttpMgr::HttpCmdWaitingRequest(request);
    Destroy(GetObject());
}
