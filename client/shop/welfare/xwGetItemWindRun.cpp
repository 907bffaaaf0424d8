#include "xwGetItemWindRun.h"

#include "SharedTables.h"
#include "WindowKit.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "property_characteristics.h"

XW_COMPONENT(xwGetItemWindRun)

void xwGetItemWindRun::Created() {
    const ItemMsg& stone = XwUIDataMgr::Instance->m_GetWindItem;
    m_slot->Create(stone);
    const auto* ability =
        FindRow(SharedTables::Property->m_VnAbilityList, &XwVnAbilityData::m_vnAbilityStoneId, stone.itemId);
    if (ability) m_ability->SetText(Text("ACTIVITY_TITLE_561") + "  " + ability->m_vnAbilityName);
}

void xwGetItemWindRun::OnClickFenBtn() {
    CloseWindow();
    XwUIDataMgr::Instance->m_PropertyFen = true;  // with this stone
    XwUISystem::Instance->ShowUI("XwPropertyBreak");
}
void xwGetItemWindRun::CloseWindow() { Destroy(GetObject()); }
