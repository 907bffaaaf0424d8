#include "PetHomeLandWorkShop.h"

#include "PetHomeLandDataMgr.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCardTicks.h"
#include "XwCharacterDataMgr.h"
#include "XwMoney.h"
#include "XwServerTime.h"
#include "XwVipLocalDataMgr.h"
#include "home_land_tables.h"
#include "vip_tables.h"

XW_COMPONENT(PetHomeLandWorkShop)

using Self = PetHomeLandWorkShop;
using Mgr = XwCharacterDataMgr;
using Effect = HomeLandWorkShopEffect;

static const rec::List<Effect>& GetEffects() { return PetHomeLandDataMgr::m_data->m_WorkShopEffectList; }

constexpr auto CHANGE_PRICE = &XwLocalVipTimeToPriceData::m_workshopResetPrice;  // for replacing the job

void Self::PetWorkShopCreat(int areaId, int houseId) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("PetWorkShopWindow");
    if (!made) return;
    const auto window = made->Get<Self>();
    window->m_areaId = areaId;
    window->m_houseId = houseId;
    window->m_ticks->Show({});
    window->Ask();
}
void Self::closeWindow() { Destroy(GetObject()); }
void Self::RuleWindow() { XwTeamRuleWin::CreateWin("WORKSHOP_RULE"); }

void Self::Created() {
    OnReply(&Self::SetLocalinfo);
    OnReply(WorkShopRefreshCS::MESSAGE, &Self::Ask);
    OnReply(WorkShopHandleCS::MESSAGE, &Self::Ask);
    OnReply(WorkShopGetRewardSC::MESSAGE, &Self::Ask);
    OnNextDay(&Self::Ask);  // free changes of the job are renewed
    m_ticks->onChange = [this] { UpdateInteamPet(); };
    m_ticks->mayTick = [this](const Card&) { return workshopinfo.state == 0; };
    // The server only sends the species of the workers, so all creatures of these species are marked. The default marks
    // don't apply: creatures that are busy elsewhere, such as in a team, may work here, too.
    m_ticks->getMark = [this](const Card& card) {
        return std::ranges::count(workshopinfo.cardIds, card.cardId) ? "WORKSHOP_KIND_BUSY" : nullptr;
    };
    InvokeReal(&Self::CountTime, 1, 1);
}
void Self::Ask() { HttpMgr::HttpHomaLandWaitRequest(WorkShopInfoCS{.areaId = m_areaId, .houseId = m_houseId}); }

// ---- The job

void Self::SetLocalinfo(const WorkShopInfoSC& reply) {
    if (!reply.info) return;
    workshopinfo = *reply.info;
    m_endsAt = XwServerTime::GetServerTime() + int64_t(workshopinfo.time) * 1000;
    const auto job =
        FindRow(PetHomeLandDataMgr::m_data->m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId, workshopinfo.stoneId);
    if (job) {
        m_stoneName->SetText(job->m_stoneName);
        m_stoneSprite->SetSpriteName(job->m_stoneRes);
        if (!workshopinfo.state) m_needTime->SetText(Text("TIME_HOUR", job->m_needTime));
    }
    for (size_t i = 0; i < m_specialCondition.size(); ++i) {
        const auto effect = i < workshopinfo.effectIds.size()
                                ? FindRow(GetEffects(), &Effect::m_effectID, workshopinfo.effectIds[i])
                                : nullptr;
        m_specialCondition[i]->SetText(effect ? effect->m_effectDescribe : "");
    }
    const int free = XwVipLocalDataMgr::GetFreeTimes(CHANGE_PRICE) - workshopinfo.refreshNum;
    m_refreshTime->SetText(
        free > 0 ? Text("FREE_REFRESHES_LEFT", free)
                 : Text("WORKSHOP_PRICE", XwVipLocalDataMgr::GetPrice(workshopinfo.refreshNum + 1, CHANGE_PRICE)));
    XwCommon::ShowRewards(m_rewards, {workshopinfo.rewards.begin(), workshopinfo.rewards.end()}, 0.8f);
    m_ticks->SetTicked(workshopinfo.state ? std::vector<CreatureId>() : m_ticks->GetTicked());
    CountTime();
}

int Self::GetSecondsLeft() const {
    return int(std::max<int64_t>(0, (m_endsAt - XwServerTime::GetServerTime() + 999) / 1000));
}
void Self::CountTime() {
    const int left = GetSecondsLeft();
    const bool works = workshopinfo.state != 0;
    SetActive(m_StartBtn, !works && workshopinfo.stoneId);
    SetActive(m_refreshBtn, !works && workshopinfo.stoneId);
    SetActive(m_BreakBtn, works && left > 0);
    SetActive(m_GetrewardBtn, works && left == 0);
    if (works)
        m_needTime->SetText(left ? Text("HOMELAND_WORKSHOP_TIME", left / 3600, left % 3600 / 60, left % 60)
                                 : Text("WORKSHOP_DONE"));
}

// ---- Workers

std::vector<SpeciesId> Self::GetWorkers() const {
    std::vector<SpeciesId> species(workshopinfo.cardIds.begin(), workshopinfo.cardIds.end());
    for (const CreatureId id : m_ticks->GetTicked())
        if (const CardPtr card = Mgr::GetPbCard(id)) species.push_back(card->cardId);
    return species;
}
void Self::UpdateInteamPet() {
    m_TeamGrid->Fill<KitSprite>("HomeLand/Worker", GetWorkers(),
                                [](KitSprite& face, SpeciesId species) { XwCommon::ShowCreature(&face, species); });
    SetConditionColor();
}

// Special conditions that one of the workers meets are shown in green.
void Self::SetConditionColor() {
    enum { RARITY = 1, ELEMENT };
    const Color met = Color::Rgb(0x347830), unmet = Color::Rgb(0x2e2242);
    const std::vector<SpeciesId> workers = GetWorkers();
    for (size_t i = 0; i < m_specialCondition.size() && i < workshopinfo.effectIds.size(); ++i) {
        const auto effect = FindRow(GetEffects(), &Effect::m_effectID, workshopinfo.effectIds[i]);
        const bool isMet =
            effect && std::ranges::any_of(workers, [effect](SpeciesId id) {
                const auto species = Mgr::GetLocalCharacter(id);
                const int wanted = effect->m_typeValue;
                return species && ((effect->m_effectType == RARITY && species->m_rare == wanted) ||
                                   (effect->m_effectType == ELEMENT &&
                                    (species->m_elementType1 == wanted || species->m_elementType2 == wanted)));
            });
        m_specialCondition[i]->SetColor(isMet ? met : unmet);
    }
}

// ---- Buttons

void Self::OnClickRefreshbtn() {
    const int free = XwVipLocalDataMgr::GetFreeTimes(CHANGE_PRICE) - workshopinfo.refreshNum;
    const int price = XwVipLocalDataMgr::GetPrice(workshopinfo.refreshNum + 1, CHANGE_PRICE);
    XwMoney::AskForDiamond(
        price,
        free > 0 ? Text("HOMELAND_WORKSHOP_FREEFRESH_TIPS", free) : Text("HOMELAND_WORKSHOP_COSTFRESH_TIPS", price),
        Callback<>(this, [this] { HttpMgr::HttpHomaLandWaitRequest(WorkShopRefreshCS{.id = workshopinfo.id}); }));
}
void Self::Handle(bool isBreak) {
    const auto& team = m_ticks->GetTicked();
    HttpMgr::HttpHomaLandWaitRequest(
        WorkShopHandleCS{.id = workshopinfo.id, .isBreak = isBreak, .petIds = {team.begin(), team.end()}});
}
void Self::StartProcess() { Handle(false); }
void Self::Onclickbreak() {
    XwCommon::Ask(Text("HOMELAND_WORKSHOP_BREAKTIP"), Callback<>(this, [this] { Handle(true); }));
}
void Self::GetReward() { HttpMgr::HttpHomaLandWaitRequest(WorkShopGetRewardCS{.id = workshopinfo.id}); }
