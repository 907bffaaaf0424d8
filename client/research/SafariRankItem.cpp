#include "SafariRankItem.h"

#include "KitWidgets.h"
#include "SharedTables.h"
#include "XwRankRows.h"
#include "peak_level_tables.h"
#include "property_root.h"

XW_COMPONENT(SafariRankItem)

void SafariRankItem::Init(const RankingsItem& entry, bool isPeak) {
    Get<XwRankRow>()->Show(entry, int(entry.rankScore));
    const auto title = FindRow(SharedTables::Property->m_XwTopTitleItem, &XwTopTitleItem::m_id, int(entry.rankScore1));
    SetActive(m_titleObj, isPeak && title);
    if (title) m_title->SetText(title->m_title);
}
