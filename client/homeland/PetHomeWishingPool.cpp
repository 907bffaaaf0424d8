#include "PetHomeWishingPool.h"

#include "PetHomeLandSysMgr.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCardTicks.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwFetterDataMgr.h"
#include "XwShowBoxReward.h"

XW_COMPONENT(PetHomeWishingPool)

using Self = PetHomeWishingPool;
using Mgr = XwCharacterDataMgr;

void Self::CreatWindow(int areaId, int houseId, int poolId) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwPetHomeWishingPool");
    if (!made) return;
    const auto window = made->Get<Self>();
    window->m_areaId = areaId;
    window->m_houseId = houseId;
    window->m_type = poolId;
    window->m_ticks->Show([training = PetHomeLandSysMgr::GetTrainingCards()](const Card& card) {
        return !card.locked && !XwCardTicks::GetBusyText(card) && !std::ranges::count(training, card.id);
    });
    window->Ask();
}
void Self::Ask() { HttpMgr::HttpHomaLandWaitRequest(WishingWellInfoCS{.areaId = m_areaId, .houseId = m_houseId}); }
void Self::OnClickCloseButton() { Destroy(GetObject()); }
void Self::OnClickOpenRuleButton() { XwTeamRuleWin::CreateWin("WISHING_RULE"); }

void Self::Created() {
    OnReply(&Self::OnWell);
    OnReply(&Self::OnGiven);
    OnReply(&Self::OnDrawn);
}

void Self::OnWell(const WishingWellInfoSC& reply) {
    const auto well = FindRow(reply.infos, &WishingWellInfo::type, m_type);
    m_wishingInfo = well ? *well : WishingWellInfo();
    XwCommon::ShowRewards(m_rewards, {m_wishingInfo.rewards.begin(), m_wishingInfo.rewards.end()}, 0.8f);
    SetWebData();
}
void Self::SetWebData() {
    const int progress = m_wishingInfo.progress, target = m_wishingInfo.target;
    m_expShow->SetText(Format("{0}/{1}", progress, target));
    m_progressBar->SetValue(target > 0 ? float(progress * 100 / target) / 100 : 0);
    m_nowTimes->SetText(Text("WISHING_BUCKETS", m_wishingInfo.lotteryNum));
    KitButton::SetUIButtonUsable(m_getRewardBtn, m_wishingInfo.lotteryNum > 0);
}

// ---- Giving creatures to the well

void Self::OnClickAllSelecButton() {
    std::vector<CreatureId> all;
    for (const CardPtr& card : m_ticks->GetCards()) all.push_back(card->id);
    m_ticks->SetTicked(std::move(all));
}
void Self::OnClickUpPetButton() {
    const auto& going = m_ticks->GetTicked();
    if (going.empty()) return XwPopupWindow::ShowPopupWindow(Text("GUILD_PICK_FIRST"));
    XwCommon::AskWithTouch(XwFetterDataMgr::GetLossWarning(going) + Text("WISHING_ASK", going.size()),
                           Callback(this, &Self::GoUpPet));
}
void Self::GoUpPet() {
    if (!m_wishingInfo.type) return;
    const auto& going = m_ticks->GetTicked();
    HttpMgr::HttpHomaLandWaitRequest(WishingWellDonateCS{.id = m_wishingInfo.id,
                                                         .ownerId = m_wishingInfo.ownerId,
                                                         .type = m_type,
                                                         .petIds = {going.begin(), going.end()}});
}
void Self::OnGiven(const WishingWellDonateSC& reply) {
    for (const CreatureId id : reply.petIds) Mgr::RemovePbCard(id);
    m_ticks->SetTicked({});
    m_ticks->Refresh();
    XwPopupWindow::ShowPopupWindow(Text("WISHING_THANKS"));
    if (!reply.rewards.empty()) XwShowBoxReward::CreatWindow({reply.rewards.begin(), reply.rewards.end()});
    Ask();  // other servers don't send the progress by themselves
}

// ---- Drawing a prize

void Self::OnClickGetRewatdButton() {
    if (m_wishingInfo.lotteryNum < 1) return XwPopupWindow::ShowPopupWindow(Text("WISHING_TOO_QUIET"));
    HttpMgr::HttpHomaLandWaitRequest(
        WishingWellLotteryCS{.id = m_wishingInfo.id, .ownerId = m_wishingInfo.ownerId, .type = m_type});
}
void Self::OnDrawn(const WishingWellLotterySC& reply) {
    if (reply.reward) XwShowBoxReward::CreatWindow({*reply.reward});
    Ask();
}
void Self::OnClickPetShowButton() { m_petShowUI->SetActive(!m_petShowUI->IsActive()); }
