#include "XwVipLocalDataMgr.h"

#include "XwPlayer.h"
#include "vip_tables.h"

const XwConfig<XwlocalVipdataInfo> XwVipLocalDataMgr::m_data("/Xml/RC2/vipPrivilege.pb", [](XwlocalVipdataInfo& table) {
    for (XwLocalVipExpInfo& level : table.m_vipExpInfoList)
        for (size_t at; (at = level.m_vipDescription.find("\\n")) != std::string::npos;)
            level.m_vipDescription.replace(at, 2, "\n");
});

namespace {

using Mgr = XwVipLocalDataMgr;
using Privilege = XwLocalVipPrivilegeData;
using Price = XwLocalVipTimeToPriceData;

constexpr int NO_ROW = -1;

// The columns that a kind uses. Some kinds use the count of another one.
struct Kind {
    int32_t Privilege::*count = nullptr;
    int32_t Price::*price = nullptr;
    int32_t Price::*item = nullptr;
};
// clang-format off
const Kind KINDS[] = {
    {},
    /* AP           */ {&Privilege::m_apBuyTimes},
    /* ARENA        */ {&Privilege::m_arenaExtendChallenge},
    /* ZODIAC       */ {&Privilege::m_zodiacShopRefreshTimes, &Price::m_riskerShopPrice, &Price::m_riskerShopId},
    /* PLUNDER      */ {&Privilege::m_riskerShopRefreshTimes, &Price::m_riskerShopPrice, &Price::m_riskerShopId},
    /* DRAGIN       */ {&Privilege::m_riskerShopRefreshTimes, &Price::m_riskerShopPrice, &Price::m_riskerShopId},
    /* RISKER       */ {&Privilege::m_riskerShopRefreshTimes, &Price::m_riskerShopPrice, &Price::m_riskerShopId},
    /* ZODIACSHOP   */ {&Privilege::m_zodiacShopRefreshTimes, &Price::m_zodiacShopPrice, &Price::m_zodiacShopId},
    /* ARENASHOP    */ {&Privilege::m_arenaShopRefrsshTimes, &Price::m_arenaShopPrice, &Price::m_arenaShopId},
    /* TRADE        */ {&Privilege::m_wipeTimes},
    /* WIPE         */ {&Privilege::m_wipeTimes},
    /* ORE          */ {&Privilege::m_vipShopTimes},
    /* VIPSHOP      */ {&Privilege::m_vipShopTimes, &Price::m_vipShopPrice},
    /* VN_RECOVER   */ {&Privilege::m_vnExtraRecoveryTimes, &Price::m_vnExtendRecoveryPrice},
    /* VN_BUYGOLD   */ {&Privilege::m_vnGoldBuyTimes},
    /* HARD_NPC     */ {&Privilege::m_vnHardNpcTimes, &Price::m_hardNpcPrice},
    /* REAL_PVP     */ {&Privilege::m_allianceShopRefreshTimes, &Price::m_realTimeArenaChallengePrice, &Price::m_realTimeArenaChallengeId},
    /* REWARD_TASKS */ {nullptr, nullptr, &Price::m_rewardQuestPrice},
    /* FAST_FINISH  */ {nullptr, nullptr, &Price::m_fastfFinishStarPrice},
    /* GULID_GX     */ {&Privilege::m_homeLandShopTime, &Price::m_homeLandResetPrice, &Price::m_gulidWarGXId},
    /* SAFARI_SHOP  */ {&Privilege::m_huntShopRefreshTimes, &Price::m_huntShopPrice},
    /* GUILD_BOSS   */ {nullptr, &Price::m_guildBossPrice},
    /* UNION_SHOP   */ {&Privilege::mGuildShopRefreshTimes, &Price::m_guildPathPrice},
    /* MINE         */ {&Privilege::m_mineResetTime, &Price::m_mineResetPrice},
    /* MINEITEM     */ {&Privilege::m_mineItemResetTime, &Price::m_mineItemResetPrice},
};
// clang-format on
static_assert(std::size(KINDS) == Mgr::E_MAX);

const Kind& GetKind(int vipType) { return KINDS[vipType > 0 && vipType < Mgr::E_MAX ? vipType : 0]; }

template <class Row>
int Read(RowPtr<Row> row, int32_t Row::*column) {
    return row && column ? row->*column : NO_ROW;
}
int GetPrivilege(int vipLv, int32_t Privilege::*column) {
    const auto privilege = Mgr::GetVipPrivilegeInfo(vipLv);
    return privilege ? privilege->*column : 0;
}
RowPtr<Price> GetPrices(int num) { return FindRow(Mgr::m_data->m_vipTimeToPriceList, &Price::m_actionTimes, num); }
RowPtr<XwLocalGoldToPriceData> GetGold(int buyTimes) {
    return FindRow(Mgr::m_data->m_goldToPriceList, &XwLocalGoldToPriceData::m_goldBuyTimes, buyTimes);
}

}  // namespace

int Mgr::GetMaxVipLv() { return int(m_data->m_vipExpInfoList.size()); }

int Mgr::VipPrivilegeId(int vipLv) {
    return Read(FindRow(m_data->m_vipExpInfoList, &XwLocalVipExpInfo::m_vipLv, vipLv),
                &XwLocalVipExpInfo::m_vipPrivilegeId);
}
RowPtr<Privilege> Mgr::GetVipPrivilegeInfo(int vipLv) {
    const int id = VipPrivilegeId(vipLv);
    return id == NO_ROW ? nullptr : FindRow(m_data->m_vipPrivilegeList, &Privilege::m_privilegeId, id);
}
int Mgr::GetVipChamResetTime(int vipLv) { return GetPrivilege(vipLv, &Privilege::m_victoryRoadTimes); }
int Mgr::GetVnRecoveryTimes(int vipLv) { return GetPrivilege(vipLv, &Privilege::m_vnRecoveryTimes); }
int Mgr::GetVnResetTimes(int vipLv) { return GetPrivilege(vipLv, &Privilege::m_arenaResetTimes); }
int Mgr::GetHomeLandWaterTime() {
    return GetPrivilege(XwPlayer::Instance->GetVipLv(), &Privilege::m_homeLandWaterTime);
}

int Mgr::GetChamFastSkillVipNeed() {
    const auto sweeps = FindRow(m_data->m_vipPrivilegeList, [](const auto& row) { return row.m_championSweepNum > 0; });
    const auto level =
        sweeps ? FindRow(m_data->m_vipExpInfoList, &XwLocalVipExpInfo::m_vipPrivilegeId, sweeps->m_privilegeId)
               : nullptr;
    return level ? level->m_vipLv : 0;
}

int Mgr::RefreshNum(int privilegeId, int vipType) {
    return Read(FindRow(m_data->m_vipPrivilegeList, &Privilege::m_privilegeId, privilegeId), GetKind(vipType).count);
}
int Mgr::GetLimit(int vipType) { return RefreshNum(VipPrivilegeId(XwPlayer::Instance->GetVipLv()), vipType); }
int Mgr::VipExpendPrice(int num, int vipType) { return Read(GetPrices(num), GetKind(vipType).price); }
int Mgr::VipExpendId(int num, int vipType) { return Read(GetPrices(num), GetKind(vipType).item); }

int Mgr::GetPrice(int num, int32_t Price::*price) {
    const auto& prices = m_data->m_vipTimeToPriceList;
    return prices.empty() ? 0 : prices[size_t(std::clamp(num, 1, int(prices.size())) - 1)].*price;
}
int Mgr::GetFreeTimes(int32_t Price::*price) { return int(std::ranges::count(m_data->m_vipTimeToPriceList, 0, price)); }

int Mgr::GetFreeCount() {
    constexpr int LAST = 20;  // later rows are never free
    const auto& prices = m_data->m_vipTimeToPriceList;
    return int(std::count_if(prices.begin(), prices.begin() + std::min(LAST, int(prices.size())),
                             [](const Price& row) { return row.m_rewardQuestPrice == 0; }));
}

int Mgr::GetCostCryStalCount(int buyTimes) {
    const auto row = GetGold(buyTimes);
    return row ? row->m_costCount : 0;
}
int Mgr::GetBuyGoldNum(int buyTimes) {
    const auto row = GetGold(buyTimes);
    return row ? row->m_goldGetCount : 0;
}
