#include "XwShop.h"

#include <ranges>

#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPages.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSdkMgr.h"
#include "XwSetRedPoint.h"
#include "XwShopMgr.h"
#include "XwStringUtils.h"
#include "XwUIDataMgr.h"
#include "XwVipLocalDataMgr.h"
#include "action_points.h"
#include "activity.h"
#include "drop_tables.h"
#include "gold.h"
#include "month_card.h"
#include "payment_orders.h"
#include "vip.h"
#include "vip_tables.h"

XW_COMPONENT(XwShop)
XW_COMPONENT(XwShopSubkey)
XW_COMPONENT(XwShopVipSub)
XW_UI_MANAGER(XwShopMgr)

namespace {

enum Display { HIDDEN_GOODS, DIAMOND_GOODS = 2, GOLD_GOODS = 3, CARD_GOODS = 5 };
enum CardKind { USUAL_CARD = 1, VIP_CARD, LIFE_CARD };  // isMonthCard
constexpr int FOR_LIFE = XwShopMgr::MonthCard::FOR_LIFE;
constexpr int MAX_DAYS_SHOWN = 34;

XwUISystem& Ui() { return *XwUISystem::Instance; }
XwShopMgr& Mall() { return XwUISystem::Mgr<XwShopMgr>(); }

// The amount that the player gets, from the drop list of the goods.
int AmountOf(const MallPageModel& goods) {
    const auto drop = XwItemDataMgr::GetDropInfo(goods.dropId);
    return drop && !drop->m_dropInfoList.empty() ? drop->m_dropInfoList.back().m_amount : 0;
}

std::string Money(int price) {
    return Text("CURRENCY_SYMBOL") + Format("{0}", XwStringUtils::GetRealCurrencyVal(price));
}

bool IsDewSold() { return FindRow(Mall().m_goods, &MallPageModel::displayPage, int(DIAMOND_GOODS)) != nullptr; }

bool IsVipCard(int goodsId) { return goodsId == Mall().m_vipMonthCard.goodsId; }
const XwShopMgr::MonthCard& CardOf(int goodsId) {
    return IsVipCard(goodsId) ? Mall().m_vipMonthCard : Mall().m_monthCard;
}
bool IsRunning(const MallPageModel& card) {
    const int days = CardOf(card.mallGoodsId).days;
    return card.mallGoodsId == Mall().m_lifeMonthCardId ? days > FOR_LIFE : days > 0;
}

}  // namespace

static const XwUISystem::Gate s_gate("XwShop", [] {
    if (XwFunctionOpen::Instance->m_isOpenShop) return Text("FUNCTION_NOTOPEN");
    return XwAppManager::IsApCheck() && !XwPlatformDataMgr::IsShowRechargeBtn() ? Text("SHOP_CLOSED_TODAY") : "";
});

// ---- The manager

void XwShopMgr::Init() { XwSdkMgr::SubmitEvent(XwSdkMgr::CST_EVENT_NAME_BROWSE_MALL); }
void XwShopMgr::SetMall(MallInfoSC mall) {
    for (const MallPageModel& page : mall.pageList) {
        if (page.isMonthCard == USUAL_CARD) m_monthCard.goodsId = page.mallGoodsId;
        if (page.isMonthCard == VIP_CARD) m_vipMonthCard.goodsId = page.mallGoodsId;
        if (page.isMonthCard == LIFE_CARD) m_lifeMonthCardId = page.mallGoodsId;
    }
    if (!mall.pageList.empty()) m_goods = std::move(mall.pageList);
    m_monthCard.days = mall.monthcard;
    m_monthCard.number = mall.monthcardnum;
    m_vipMonthCard.days = mall.vipmonthcard;
    m_vipMonthCard.number = mall.vipmonthcardnum;
    m_MallVipGiftModel = std::move(mall.vipGift);
}

bool XwShopMgr::GetVipGiftIsOver() {
    for (const auto& [level, reward] : Mall().m_VipReward)
        if (!reward.state) return false;
    return std::ranges::none_of(Mall().m_MallVipGiftModel, [](const auto& gift) { return gift.lastBuyTimes > 0; });
}
static bool HasReward(int vipLevel) {
    const auto reward = Mall().m_VipReward.find(vipLevel);
    return vipLevel > 0 && reward != Mall().m_VipReward.end() && vipLevel <= XwPlayer::Instance->GetVipLv() &&
           !reward->second.state;
}
static bool HasVipReward() {
    return std::ranges::any_of(Mall().m_VipReward, [](const auto& reward) { return HasReward(reward.first); });
}
bool XwShopMgr::VipGiftIsGet() {
    return HasVipReward() || std::ranges::any_of(Mall().m_MallVipGiftModel, [](const auto& gift) {
               return gift.lastBuyTimes > 0 && XwPlayer::Instance->GetVipLv() >= gift.vipLvRequire;
           });
}
RED_POINT(VipGifts) { return XwShopMgr::VipGiftIsGet(); }
RED_POINT(VipGiftBtn) { return HasVipReward(); }  // ignores the gifts that cost dew
void XwShopMgr::SetMonthCard(int type, int days) { (type == VIP_CARD ? m_vipMonthCard : m_monthCard).days = days; }

int XwShopMgr::GetShopDiamond(int money) {
    // While payments are closed, the server hides the offers. Turns of the rebate wheel still refer to them.
    for (const int page : {DIAMOND_GOODS, HIDDEN_GOODS}) {
        const auto offer = FindRow(Mall().m_goods, [=](const MallPageModel& goods) {
            return goods.displayPage == page && !goods.isMonthCard && goods.costCount == money;
        });
        if (offer) return AmountOf(*offer);
    }
    return 0;
}

// ---- Goods

void XwShopSubkey::Show(const MallPageModel& goods, const std::string& title, const std::string& picture) {
    m_goods = goods;
    m_title->SetText(title);
    m_picture->SetSpriteName(picture);
    m_explanation->SetText("");
    m_tip->SetText("");
    SetActive(m_double, false);
    SetActive(m_diamond, false);
    m_price->SetText(Money(goods.costCount));
}
void XwShopSubkey::ShowDew(const MallPageModel& goods, int step) {
    const int amount = AmountOf(goods);
    Show(goods, Text("SHOP_DIAMONDS", amount), "mall_dew_" + std::to_string(std::min(step, 5)));
    SetActive(m_double, goods.isdouble);
    if (goods.isdouble) m_explanation->SetText(Text("SHOP_DOUBLE", amount));
}
void XwShopSubkey::ShowGold(const MallPageModel& goods, int step) {
    Show(goods, Text("SHOP_GOLD", AmountOf(goods)), "mall_coin_" + std::to_string(std::min(step, 4)));
    SetActive(m_diamond, true);
    m_price->SetText(std::to_string(goods.costCount));
}
void XwShopSubkey::ShowMonthCard(const MallPageModel& card) {
    const int id = card.mallGoodsId, days = CardOf(id).days;
    Show(card, card.titleContent,
         IsVipCard(id)                    ? "mall_card_2"
         : id == Mall().m_lifeMonthCardId ? "mall_card_3"
                                          : "mall_card_1");
    m_explanation->SetText(Text("CARD_DAILY_DEW", CardOf(id).number));
    if (days > FOR_LIFE) m_tip->SetText(IsVipCard(id) ? "" : Text("CARD_FOR_LIFE"));
    else if (id == Mall().m_lifeMonthCardId) return;
    else if (days == 1) m_tip->SetText(Text("CARD_ENDS_TODAY"));
    else if (days > 1 && days <= MAX_DAYS_SHOWN) m_tip->SetText(Text("CARD_DAYS_LEFT", days));
}

void XwShopVipSub::Show(const XwLocalVipExpInfo& level) {
    m_level = level.m_vipLv;
    m_title->SetText(Text("VIP_LV", m_level));
    m_text->SetText(level.m_vipDescription);
    const auto reward = Mall().m_VipReward.find(m_level);
    SetActive(m_present, reward != Mall().m_VipReward.end());
    if (reward == Mall().m_VipReward.end()) return;
    const bool isTaken = reward->second.state, isOpen = !isTaken && m_level <= XwPlayer::Instance->GetVipLv();
    if (reward->second.dropItem) XwCommon::ShowRewards(m_items, reward->second.dropItem->rewardItems, 0.8f);
    XwCommon::SetButtonState(m_take, isOpen ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text(isTaken  ? "HAD_RECEIVED"
                                  : isOpen ? "TAKE_IT"
                                           : "NO_REACH"),
                             isOpen);
    KitButton::SetUIButtonUsable(&m_take->GetObject(), isOpen);
}

// ---- The window

void XwShop::Open(Page page) {
    Ui().ShowUI("XwShop");
    if (const Ref<Object> mall = Ui().GetUI("XwShop")) mall->Get<XwShop>()->ShowPage(page);
}

void XwShop::Created() {
    OnReply(MallInfoSC::MESSAGE, &XwShop::OnMall);
    OnReply(OrderFinishSC::MESSAGE, &XwShop::OnPaid);
    OnReply(&XwShop::OnMonthCard);
    OnReply(GetVipInfoSC::MESSAGE, &XwShop::OnVip);
    OnReply(BuyVipGiftCS::MESSAGE, &XwShop::OnGiftBought);
    OnReply(VipGetAwardSC::MESSAGE, &XwShop::OnRewardTaken);
    for (const int bought : {BugPowerCS::MESSAGE, BuyGoldCS::MESSAGE})  // with the buttons above the window
        OnReply(
            bought, [] { HttpMgr::HttpCmdRequest(GetVipInfoCS{}); }, QUIET);
    m_levels->onTurn = [this](int page) { ShowGift(page + 2); };  // page 0 is VIP level 1, whose gift has number 2
    SetActive(m_tabs[VIP], !XwPlatformDataMgr::UseSingleGame());
    if (Mall().m_goods.empty())
        HttpMgr::HttpCmdWaitingRequest(MallInfoCS{.goodIdPlatform = XwPlatformDataMgr::GetGoodIdPlatform()});
    HttpMgr::HttpCmdRequest(GetVipInfoCS{});
    ShowVip();
    ShowPage(IsDewSold() || Mall().m_goods.empty() ? DEW : GOLD);
}

void XwShop::OnMall() {
    ShowVip();
    ShowPage(m_page);
}

void XwShop::OnTab() {
    for (const Page page : {DEW, GOLD, VIP})
        if (m_tabs[page]->GetValue() && page != GetTab()) {
            ShowPage(page);
            return m_goods->ShowFirst(0);
        }
}

void XwShop::ShowPage(Page page) {
    m_page = page;
    m_tabs[GetTab()]->SetStartsOn(true);
    SetActive(m_goods, page != VIP);
    SetActive(m_guests, page == VIP);
    SetActive(m_nothing, false);
    if (page == VIP) {
        ShowVipLevels();
        TurnToReward();
    } else ShowGoods(GetTab());
    if (page == MONTH_CARDS) ShowMonthCards();
}

void XwShop::ShowGoods(Page page) {
    const bool sellsMonthCards = XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_MONTH_CARD);
    std::vector<const MallPageModel*> shown;
    for (const MallPageModel& goods : Mall().m_goods) {
        const int display = goods.displayPage;
        if (page == GOLD ? display == GOLD_GOODS
                         : display == DIAMOND_GOODS || (display == CARD_GOODS && sellsMonthCards))
            shown.push_back(&goods);
    }
    SetActive(m_nothing, shown.empty());
    int step = 0;
    m_goods->Fill<XwShopSubkey>("Windows/XwShopSubkey", shown, [&](XwShopSubkey& cell, const MallPageModel* goods) {
        if (goods->displayPage == CARD_GOODS) cell.ShowMonthCard(*goods);
        else if (page == GOLD) cell.ShowGold(*goods, ++step);
        else cell.ShowDew(*goods, ++step);
    });
}

void XwShop::ShowMonthCards() {
    int place = 0;
    for (const MallPageModel& goods : Mall().m_goods) {
        if (goods.displayPage == CARD_GOODS) return m_goods->ShowFirst(place / 8);
        place += goods.displayPage == DIAMOND_GOODS;
    }
}

// ---- Buying

void XwShop::OnBuy(Object& button) {
    const MallPageModel& goods = button.GetAbove<XwShopSubkey>()->GetGoods();
    if (goods.displayPage == CARD_GOODS) return BuyMonthCard(goods);
    if (goods.displayPage == GOLD_GOODS) {
        if (XwMoney::OpenRechargeDiamond(goods.costCount))
            HttpMgr::HttpCmdWaitingRequest(BuyMoneyCS{.goodsId = goods.mallGoodsId});
        return;
    }
    XwSdkMgr::GetOrderId(goods.mallGoodsId, goods.costCount, Text("SHOP_DIAMONDS", AmountOf(goods)), goods.isdouble);
}
void XwShop::BuyMonthCard(const MallPageModel& card) {
    // A card for life replaces all others except the VIP card.
    if (IsRunning(card) || (!IsVipCard(card.mallGoodsId) && Mall().m_monthCard.days > FOR_LIFE))
        return XwPopupWindow::ShowPopupWindow(Text("CARD_STILL_VALID"));
    XwSdkMgr::GetOrderId(card.mallGoodsId, card.costCount, card.titleContent, false);
}

void XwShop::OnPaid() {
    if (GetTab() == DEW) ShowGoods(DEW);
    HttpMgr::HttpCmdWaitingRequest(GetActivityStateCS{});
    HttpMgr::HttpCmdRequest(GetVipInfoCS{});
}
void XwShop::OnMonthCard(const BugMonthCardSC& card) {
    if (card.monthCardDay > 0) ShowPage(MONTH_CARDS);
}

// ---- VIP levels

void XwShop::OnVip() {
    ShowVip();
    if (m_page == VIP && m_vipLvShown != XwPlayer::Instance->GetVipLv()) {  // the new level unlocks more
        ShowVipLevels();
        TurnToReward();
        ShowGift(m_VIPpackAgeId);
    }
}
void XwShop::ShowVip() {
    const GetVipInfoSC& vip = XwPlayer::Instance->m_vipInfo;
    const bool isTop = vip.vipLv >= XwVipLocalDataMgr::GetMaxVipLv() - 1;
    const int done = vip.totalNeedCrystal - vip.vipNeedCrystal;
    m_vipLv->SetText(Text("VIP_LV", vip.vipLv));
    m_vipProgress->SetValue(isTop || vip.totalNeedCrystal < 1 ? 1 : float(done) / float(vip.totalNeedCrystal));
    m_vipLabel->SetText(isTop ? "" : Format("{0}/{1}", done, vip.totalNeedCrystal));
    // Where dew isn't sold, the dew that players spend counts instead.
    m_nextVip->SetText(
        isTop ? Text("SHOP_VIP_TOP")
              : Text(IsDewSold() ? "SHOP_NEXT_VIP" : "SHOP_NEXT_VIP_SPEND", vip.vipNeedCrystal, vip.vipLv + 1));
}

void XwShop::ShowVipLevels() {
    // All levels from 1 to the player's next one.
    const int level = m_vipLvShown = XwPlayer::Instance->GetVipLv();
    std::vector<const XwLocalVipExpInfo*> levels =
        FindRows(XwVipLocalDataMgr::m_data->m_vipExpInfoList,
                 [&](const XwLocalVipExpInfo& row) { return row.m_vipLv > 0 && row.m_vipLv <= level + 1; });
    const int known = m_levels->GetCount();
    m_levels->Fill<XwShopVipSub>("Windows/XwShopVipSub", levels,
                                 [](XwShopVipSub& page, const XwLocalVipExpInfo* row) { page.Show(*row); });
    if (m_levels->GetCount() != known) m_levels->ShowFirst(std::max(0, level - 1));
}
// Turns to a reward that the player hasn't taken yet. There may be several, as purchases can raise the level by more
// than one.
void XwShop::TurnToReward() {
    for (const auto& [level, reward] : std::views::reverse(Mall().m_VipReward))
        if (HasReward(level)) return m_levels->Turn(level - 1);
}

const MallVipGiftModel* XwShop::GetGift() const {
    for (const MallVipGiftModel& gift : Mall().m_MallVipGiftModel)
        if (gift.vipGiftOrder == m_VIPpackAgeId) return &gift;
    return nullptr;
}

void XwShop::ShowGift(int number) {
    m_VIPpackAgeId = number;
    const MallVipGiftModel* gift = GetGift();
    SetActive(m_giftPanel, gift != nullptr);
    if (!gift) return;
    m_giftTitle->SetText(gift->vipGiftName);
    XwCommon::ShowRewards(m_giftItems, gift->dropItems ? gift->dropItems->rewardItems : rec::List<ItemMsg>());
    m_giftPrice->SetText(std::to_string(gift->giftAfterPrice));
    m_giftBefore->SetText(Text("SHOP_BEFORE", gift->giftBeforePrice));
    SetActive(m_giftBefore, gift->giftBeforePrice > gift->giftAfterPrice);
    const bool isOver = gift->lastBuyTimes < 1;
    m_giftBtn->GetBelow<KitLabel>()->SetText(Text(isOver ? "HAD_RECEIVED" : "BUY"));
    KitButton::SetUIButtonUsable(m_giftBtn, !isOver);
    if (XwPlayer::Instance->GetVipLv() < gift->vipLvRequire) m_giftBtn->GetBelow<KitSprite>()->SetGray();
}

void XwShop::OnBuyGift() {
    const MallVipGiftModel* gift = GetGift();
    if (!gift) return;
    if (XwPlayer::Instance->GetVipLv() < gift->vipLvRequire)
        return XwPopupWindow::ShowPopupWindow(Text("SHOP_VIP_LOW"));
    if (XwMoney::OpenRechargeDiamond(gift->giftAfterPrice))
        HttpMgr::HttpCmdWaitingRequest(BuyVipGiftCS{.giftId = m_VIPpackAgeId});
}
void XwShop::OnGiftBought(const RspMsgCntx& reply) {  // the purchase may have raised the level, and turned the page
    const auto asked = GetAccepted<BuyVipGiftCS>(reply);
    for (MallVipGiftModel& gift : Mall().m_MallVipGiftModel)
        if (asked && gift.vipGiftOrder == asked->giftId) --gift.lastBuyTimes;
    ShowGift(m_VIPpackAgeId);
}

// The free reward of a level.
void XwShop::OnTakeReward(Object& button) {
    m_GetNowVipLv = button.GetAbove<XwShopVipSub>()->GetLevel();
    HttpMgr::HttpCmdWaitingRequest(VipGetAwardCS{.vipId = m_GetNowVipLv});
}
void XwShop::OnRewardTaken() {
    Mall().m_VipReward[m_GetNowVipLv].state = 1;
    ShowVipLevels();
}

UI_ROUTE(OPENUI_SHOP_VIPGift) { XwShop::Open(XwShop::VIP); }
UI_ROUTE(OPENUI_MALL_DEW) { XwShop::Open(XwShop::DEW); }
UI_ROUTE(OPENUI_MALL_GOLD) { XwShop::Open(XwShop::GOLD); }
