#include "xwGetItemWindRun.h"

#include "FeatureStones.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwPropertyStones.h"
#include "XwUIItemBaseSlot.h"
#include "ability_tables.h"

XW_COMPONENT(xwGetItemWindRun)

void xwGetItemWindRun::Create(int stoneId) {
    if (const Ref<Object> made = Make("Windows/XwPropertyStudySan2")) made->Get<xwGetItemWindRun>()->Show(stoneId);
}
void xwGetItemWindRun::Show(int stoneId) {
    m_stoneId = stoneId;
    m_slot->Create(ItemMsg{.itemId = stoneId, .itemCount = 1});
    const auto ability = FeatureStones::GetAbilityOfStone(stoneId);
    if (ability) m_ability->SetText(Text("STONE_ABILITY") + "  " + ability->m_vnAbilityName);
}

void xwGetItemWindRun::OnClickFenBtn() {
    CloseWindow();
    XwPropertyBreakRun::Open(m_stoneId);
}
void xwGetItemWindRun::CloseWindow() { Destroy(GetObject()); }
