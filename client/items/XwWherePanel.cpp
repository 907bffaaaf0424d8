#include "XwWherePanel.h"

#include "KitWidgets.h"
#include "XwItemDataMgr.h"
#include "XwShowInfoItem.h"
#include "item_tables.h"

XW_COMPONENT(XwWherePanel)

void XwWherePanel::SetWherePanel(int itemId) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
    const rec::List<int32_t> sources = item ? item->m_droppingLevelList : rec::List<int32_t>();
    SetActive(NullTip, sources.empty());
    ItemsGrid->Fill<XwShowInfoItem>("EquimentCompound/CompoundStageShortcutItem", sources,
                                    [&](XwShowInfoItem& row, int source) { row.Create(source, itemId); });
    m_scroll->ResetPosition();
}
