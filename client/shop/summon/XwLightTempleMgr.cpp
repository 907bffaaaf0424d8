#include "XwLightTempleMgr.h"

#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "OpenUIStyle.h"
#include "Texts.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwServerTime.h"
#include "XwSetRedPoint.h"
#include "XwStoreRoomWindow.h"
#include "XwUISystem.h"

XW_UI_MANAGER(XwLightTempleMgr)

static const XwUISystem::Gate s_gate("XwLightTemple",
                                     [] { return XwFunctionOpenDataMgr::GetLevelHintById(OpenUIStyle::OPENUI_EGG); });

using Self = XwLightTempleMgr;
using Style = LotteryResultStyle;
using enum LotteryResultStyle;

namespace {

// In the server's messages, "money" stands for summons that cost gold, and "gold" for those that cost dew.
struct Kind {
    int mode;  // of the request
    int currency;
    int32_t SummonActivityInfoSC::*discount = nullptr;
    int32_t SummonActivityInfoSC::*score = nullptr;
};
const Kind KINDS[] = {
    {2, XwItem::ID::E_GOLD, &SummonActivityInfoSC::moneyOnceDiscount, &SummonActivityInfoSC::moneyOnceScore},
    {2, XwItem::ID::E_GOLD, &SummonActivityInfoSC::moneyTenTimesDiscount, &SummonActivityInfoSC::moneyTenScore},
    {1, XwItem::ID::E_CRYSTAL, &SummonActivityInfoSC::goldOnceDiscount, &SummonActivityInfoSC::goldOnceScore},
    {1, XwItem::ID::E_CRYSTAL, &SummonActivityInfoSC::goldTenTimesDiscount, &SummonActivityInfoSC::goldTenScore},
    {3, XwItem::ID::E_CRYSTAL},
    {3, XwItem::ID::E_CRYSTAL},
    {2, XwItem::ID::E_GOLD},
    {2, XwItem::ID::E_GOLD},
    {1, XwItem::ID::E_CRYSTAL},
    {1, XwItem::ID::E_CRYSTAL},
    {3, XwItem::ID::E_CRYSTAL},
    {3, XwItem::ID::E_CRYSTAL},  // never offered: ten at once
};

const MallExpendModel* GetRow(Style style) {
    const auto& prices = XwUISystem::Mgr<Self>().m_prices;
    return size_t(style) < prices.size() ? &prices[size_t(style)] : nullptr;
}

}  // namespace

Self::XwLightTempleMgr() : XwBaseUIMgr("XwLightTemple") {
    OnReply(&Self::OnActivity);
    OnReply(&Self::OnOne);
    OnReply(&Self::OnTen);
    OnReply(ItemLotteryCS::MESSAGE, &Self::OnThing);
    OnReply(ItemLotteryTenCS::MESSAGE, &Self::OnTenThings);
}
void Self::OnActivity(const SummonActivityInfoSC& info) {
    m_EggsData = info;
    m_hasEggsData = true;
}

// ---- Prices

int Self::GetWait(Style style) {
    const MallExpendModel* row = GetRow(style);
    if (!row || row->freeCount < 1) return 0;
    return int(std::max<int64_t>(0, row->cooldownTime - XwServerTime::GetSecondsSince(row->prevTime)));
}

bool Self::IsOffered(Style style) { return GetRow(style) != nullptr; }
bool Self::IsFree(Style style) {
    const MallExpendModel* row = GetRow(style);
    return row && !IsTen(style) && row->freeCount > 0 && GetWait(style) == 0;
}

RED_POINT(FreeBell) { return Self::IsFree(SHOW_GOLD_ONE) || Self::IsFree(SHOW_DIAMOND_ONE); }
RED_POINT(FreeThing) { return Self::IsFree(THING_GOLD_ONE); }
RED_POINT(EgeBtn) {
    if (!XwFunctionOpen::Instance->IsFunctionOpen(XwFunctionOpen::E_VN_CAPSULE_EGG)) return 0;
    const bool hasRoom = XwStoreRoomWindow::GetFullWarning().empty();
    return (hasRoom ? Self::IsFree(SHOW_GOLD_ONE) + Self::IsFree(SHOW_DIAMOND_ONE) : 0) + Self::IsFree(THING_GOLD_ONE);
}

int Self::GetDiscount(Style style) const {
    const auto discount = KINDS[style].discount;
    return discount && m_hasEggsData ? std::clamp(int(m_EggsData.*discount), 0, FULL_PRICE) : FULL_PRICE;
}

Self::Price Self::GetPrice(Style style) const {
    const MallExpendModel* row = GetRow(style);
    const int tickets = IsTen(style) ? 10 : 1;
    Price price{.itemId = KINDS[style].currency};
    if (!row) return price;
    price.isFree = IsFree(style);
    if (price.itemId == XwItem::ID::E_CRYSTAL && style < SHOW_VIP_ONE &&
        XwItemDataMgr::GetBackpackItemAmount(XwItem::ID::E_NIUDAN_QUAN) >= tickets) {
        price.itemId = XwItem::ID::E_NIUDAN_QUAN;
        price.count = tickets;
    } else price.count = int(float(row->expendCount) * float(GetDiscount(style)) * 0.01f + 0.5f);
    return price;
}

int Self::GetScore() const {
    const auto score = KINDS[m_style].score;
    return score ? m_EggsData.*score : 0;
}

// ---- Who comes

std::string Self::GetVisit(const ShowItemListModel& shown) {
    constexpr int64_t DAY = 24 * 3600 * 1000;  // ms
    if (!shown.guestDay) return "";
    const DateTime day = DateTime::FromUnixMs(shown.guestDay * DAY);
    if (day <= XwServerTime::GetServerDateTime()) return Text("SUMMON_GUEST_NOW");
    return Text("SUMMON_GUEST_DAY", day.Month(), day.Day());
}
std::string Self::GetLimit(SpeciesId species) const {
    constexpr int FOR_VIPS = 6;
    const int itemId = XwItemDataMgr::GetLocalItemIdByCardId(species);
    const auto shown = FindRow(m_ShowItemListModel, &ShowItemListModel::itemId, itemId);
    if (!shown) return "";
    if (shown->guestDay) return Text("SUMMON_RARE_GUEST", GetVisit(*shown));
    return shown->lotteryType == FOR_VIPS ? Text("SUMMON_ONLY_VIP") : "";
}

// ---- Summoning

void Self::Summon(Style style) {
    const Price price = GetPrice(style);
    const Callback<> ring(this, [this, style] { Ring(style); });
    if (IsTen(style) && style < THING_GOLD_ONE) {
        const int creatures = style == SHOW_DIAMOND_TEN ? 11 : 10;
        if (const std::string full = XwStoreRoomWindow::GetFullWarning(creatures); !full.empty())
            return XwMoney::ShowMissing(XwItem::ID::E_CHARACTER_CAPACITY, full);
    }
    if (IsTen(style) && price.itemId == XwItem::ID::E_CRYSTAL)
        return XwMoney::AskForDiamond(price.count, Text("SUMMON_TEN_ASK", price.count), ring);
    if (price.isFree || XwMoney::OpenRecharge(price.itemId, price.count)) ring();
}
void Self::Ring(Style style) {
    m_style = style;
    const int mode = KINDS[style].mode;
    if (style >= THING_GOLD_ONE && IsTen(style)) HttpMgr::HttpCmdWaitingRequest(ItemLotteryTenCS{.mode = mode});
    else if (style >= THING_GOLD_ONE) HttpMgr::HttpCmdWaitingRequest(ItemLotteryCS{.mode = mode});
    else if (IsTen(style)) HttpMgr::HttpCmdWaitingRequest(SummonHeroTenCS{.mode = mode});
    else HttpMgr::HttpCmdWaitingRequest(SummonHeroCS{.mode = mode});
}

void Self::KeepFreeTimes(int operationId, int freeCount, int64_t prevTime, int lastCount) {
    for (MallExpendModel& row : m_prices)
        if (row.operationId == operationId) {
            row.freeCount = freeCount;
            row.prevTime = prevTime;
            row.lastCount = lastCount;
        }
}
void Self::OnOne(const SummonHeroSC& reply) {
    KeepFreeTimes(reply.operationId, reply.freeCount, reply.prevTime, reply.lastCount);
    m_results.clear();
    if (reply.lottery) m_results.push_back(*reply.lottery);
    ShowResults();
}
void Self::OnTen(const SummonHeroTenSC& reply) {
    m_results = reply.lotterys;
    ShowResults();
}
void Self::OnThing(const ItemLotterySC& reply) {
    KeepFreeTimes(reply.operationId, reply.freeCount, reply.prevTime, reply.lastCount);
    m_results = {{.itemId = reply.itemId, .count = reply.itemCount}};
    ShowResults();
}
void Self::OnTenThings(const ItemLotteryTenSC& reply) {
    m_results.clear();
    for (const ItemMsg& item : reply.itemList) m_results.push_back({.itemId = item.itemId, .count = item.itemCount});
    ShowResults();
}
void Self::ShowResults() {
    XwUISystem::Instance->DelUI("XwLotteryResult");
    XwUISystem::Instance->ShowUI("XwLotteryResult");
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL, true);  // until the results are shown
}
