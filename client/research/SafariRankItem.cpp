#include "SafariRankItem.h"

#include "KitWidgets.h"
#include "XwCommon.h"
#include "XwUIDataMgr.h"
#include "property_characteristics.h"
#include "property_peak_safari_exchange.h"

XW_COMPONENT(SafariRankItem)

void SafariRankItem::Init(const RankingsItem& entry, bool isPeak) {
    const char* medals[] = {"medal_1", "medal_2", "medal_3"};
    const bool hasMedal = entry.ranking >= 1 && entry.ranking <= 3;
    m_medal->SetSpriteName(hasMedal ? medals[entry.ranking - 1] : "");
    m_rank->SetText(hasMedal ? "" : std::to_string(entry.ranking));
    if (entry.pinfo) {
        XwCommon::ShowPortrait(m_icon, *entry.pinfo);
        m_name->SetText(entry.pinfo->name);
    }
    m_score->SetText(std::to_string(entry.rankScore));
    const auto& servers = XwUIDataMgr::Instance->m_ServerItem;
    const auto server = std::ranges::find(servers, entry.serverId, &ServerItem::srvId);
    m_server->SetText(server == servers.end() ? "" : server->srvName);
    const auto* title =
        FindRow(XwUIDataMgr::m_XwPropertyInfo->m_XwTopTitleItem, &XwTopTitleItem::m_id, int(entry.rankScore1));
    SetActive(m_titleObj, isPeak && title);
    if (title) m_title->SetText(title->m_title);
}
