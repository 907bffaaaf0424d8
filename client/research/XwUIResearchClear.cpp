#include "XwUIResearchClear.h"

#include "CostList.h"
#include "UIPetSelectPopup.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterSetShowWindow.h"
#include "XwFetterDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwMoney.h"
#include "XwTeamsData.h"
#include "XwUIResearch.h"
#include "XwUIVNItem.h"
#include "XwUtils.h"
#include "creature_personality.h"
#include "creature_personality_tables.h"

XW_COMPONENT(XwUIResearchClear)

using Self = XwUIResearchClear;
using Mgr = XwCharacterDataMgr;

namespace {

constexpr size_t MAX_EXCLUDED = 2;

std::string GetName(int type) { return Text("ELFPETINDEX_TYPE_" + std::to_string(type)); }
std::string Describe(int type) {
    const std::string changes = XwCharacterSetShowWindow::GetChanges(type);
    return changes.empty() ? Text("Clear_DontHave") : changes;
}
RowPtr<XwLocalPetCharacterClear> GetPrice(const Card& card) {
    return FindRow(Mgr::m_data->m_petCharacterClearList, &XwLocalPetCharacterClear::m_petCharacterClearId, card.cardId);
}

// The price includes other creatures. Returns the rarity that each of them must have; 0 means any.
std::vector<int> GetRequiredRarities(const Card& card) {
    using Row = XwLocalPetCharacterVnCost;
    const auto price = GetPrice(card);
    const auto row =
        price ? FindRow(Mgr::m_data->m_PetCharacterVnCostList, &Row::costVnId, price->m_costVnId) : nullptr;
    std::vector<int> rarities;
    int rarity = 0;
    if (row)
        for (const auto count : {&Row::QualityCount_1, &Row::QualityCount_2, &Row::QualityCount_3, &Row::QualityCount_4,
                                 &Row::QualityCount_5, &Row::QualityCount_6})
            rarities.insert(rarities.end(), size_t(std::max(0, row->*count)), rarity++);
    return rarities;
}

CostList GetItems(const Card& card, size_t givenUp) {
    using Row = XwLocalPetCharacterItemCost;
    const auto price = GetPrice(card);
    if (!price) return {};
    const int id = givenUp == 0 ? price->m_costItemId_0 : givenUp == 1 ? price->m_costItemId_1 : price->m_costItemId_2;
    const auto row = FindRow(Mgr::m_data->m_petCharacterItemCostList, &Row::m_costItemId, id);
    CostList items;
    if (row)
        items = {
            {row->itemId_1, row->itemCount_1}, {row->itemId_2, row->itemCount_2}, {row->itemId_3, row->itemCount_3}};
    std::erase_if(items, [](const auto& item) { return item.first <= 0; });
    return items;
}

}  // namespace

void Self::Created() {
    OnReply(&Self::OnRolled);
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &Self::OnCardUpdated);
    MakeRing();
}

// If the player hasn't decided yet about a creature's new personality, the page opens with that creature.
void Self::F_Open() {
    XwUIResearchBase::F_Open();
    const auto& owned = Mgr::Instance->m_pbCharacterList;
    const auto waiting = std::ranges::find_if(owned, [](const CardPtr& card) { return card->personalityFlushId != 0; });
    const CardPtr asked = Mgr::GetPbCard(CreatureId(XwUIResearch::TakeAskedId()));
    if (waiting != owned.end()) m_ClearCard = *waiting;
    else if (asked || !std::ranges::count(owned, m_ClearCard)) m_ClearCard = asked;
    Refresh();
}

// ---- The creature and the price

void Self::OnClickNullCardIcon() {
    UIPetSelectPopup::Create(Mgr::Instance->m_pbCharacterList, {this, &Self::OnClickSelectCard});
}
void Self::OnClickSelectCard(const CardPtr& card) {
    m_ClearCard = card;
    Refresh();
}
void Self::OnClickDown() {
    if (!m_ClearCard->personalityFlushId) return OnClickSelectCard({});
    XwCommon::Ask(Text("Clear_Down"), Callback(this, [this] {
                      OnClickCanvel();
                      OnClickSelectCard({});
                  }));
}
void Self::OnCardUpdated(const Card& card) {
    if (!m_ClearCard || card.id != m_ClearCard->id) return;
    if (m_isTurning) ShowCosts();  // the rest is refreshed when the marker stops
    else Refresh(true);
}

void Self::Refresh(bool keepsChoice) {
    const bool hasResult = m_ClearCard && m_ClearCard->personalityFlushId;
    if (!keepsChoice || hasResult) {
        m_giveUp.clear();
        m_costCards.clear();
    }
    SetActive(m_NullPanel, !m_ClearCard);
    SetActive(m_ShowCardPanel, m_ClearCard != nullptr);
    SetActive(m_browse, !hasResult);
    SetActive(m_result, hasResult);
    if (m_ClearCard) {
        const auto species = Mgr::GetLocalCharacter(m_ClearCard->cardId);
        const int own = m_ClearCard->personalityId,
                  suits = species ? XwUtils::ParseInt(species->m_recommendPersonality.substr(
                                        0, species->m_recommendPersonality.find(';')))
                                  : 0;
        m_model->Show(*m_ClearCard);
        m_current->SetText(Text("Clear_Current", GetName(own), Describe(own)));
        m_suits->SetText(suits ? Text("Clear_Suits", GetName(suits), Describe(suits)) : "");
        ShowCosts();
    }
    ShowSelectProperty(hasResult ? m_ClearCard->personalityFlushId : m_CurrentType);
}

void Self::ShowCosts() {
    const std::vector<int> rarities = GetRequiredRarities(*m_ClearCard);
    m_costCards.resize(rarities.size());
    m_CardCostPanel->Fill<XwUIVNItem>(
        "Research/CompanyPlace", rarities, [this](XwUIVNItem& place, int rarity, int index) {
            const CardPtr& card = m_costCards[size_t(index)];
            place.F_SetItem(card, card ? XwUIVNItem::VN : XwUIVNItem::Null);
            place.m_slotIndex = index;
            place.m_OnClickVN = {this, &Self::OnClickCostCardBtn};
            place.GetObject().GetParent()->Find("Rarity")->Get<KitLabel>()->SetText(
                Text("Clear_Company", rarity ? Mgr::SetPetRareLabel(rarity) : Text("Clear_AnyRarity")));
        });
    ::ShowCosts(m_PropCostPanel, GetItems(*m_ClearCard, m_giveUp.size()));
}

void Self::OnClickCostCardBtn(XwUIVNItem& place) {
    if (m_ClearCard->personalityFlushId) return XwPopupWindow::ShowPopupWindow(Text("Clear_DontCandClear"));
    const auto index = size_t(place.m_slotIndex);
    const int rarity = GetRequiredRarities(*m_ClearCard)[index];
    auto cards = Mgr::Instance->m_pbCharacterList;
    std::erase_if(cards, [&](const CardPtr& card) {
        const auto species = Mgr::GetLocalCharacter(card->cardId);
        return card->locked || card == m_ClearCard || std::ranges::count(m_costCards, card) || !species ||
               (rarity && species->m_rare != rarity);
    });
    UIPetSelectPopup::Create(cards, Callback<const CardPtr&>(this, [this, index](const CardPtr& card) {
                                 if (index < m_costCards.size()) m_costCards[index] = card;
                                 ShowCosts();
                             }));
}

// ---- The ring

// Places are along the edge of a rectangle, clockwise from the upper left corner.
static Vec2 GetPlace(int i) {
    constexpr int COLUMNS = 4, ROWS = 8;  // steps along the edges
    constexpr float WIDTH = 100, HEIGHT = 60;
    const int column = std::clamp(std::min(i, 2 * COLUMNS + ROWS - i), 0, COLUMNS),
              row = std::clamp(std::min(i - COLUMNS, 2 * (COLUMNS + ROWS) - i), 0, ROWS);
    return {WIDTH * (float(column) - COLUMNS / 2.0f), HEIGHT * (ROWS / 2.0f - float(row))};
}
void Self::MakeRing() {
    const auto& minds = Mgr::m_data->m_personalityList;
    for (size_t i = 0; i < minds.size(); ++i) {
        const int type = minds[i].m_personalityId;
        const Ref<Object> item = Make("Research/Mind", m_ring);
        item->SetLocalPosition(GetPlace(int(i)));
        item->SetId(type);
        item->GetBelow<KitLabel>()->SetText(GetName(type));
        KitBox::On(item).onClick = [this, type](Object&) {
            if (m_isTurning) return;
            if (m_ClearCard && m_ClearCard->personalityFlushId)
                return XwPopupWindow::ShowPopupWindow(Text("Clear_DontCandClear"));
            ShowSelectProperty(type);
        };
    }
}

void Self::ShowSelectProperty(int type) {
    m_CurrentType = type;
    for (Object* item : m_ring->GetChildren()) {
        const int own = item->GetId();
        item->Get<KitSprite>()->SetSpriteName(own == type ? "tab_on" : "tab_off");
        item->Find("GiveUp")->SetActive(m_giveUp.contains(own));
    }
    m_name->SetText(GetName(type));
    m_changes->SetText(Describe(type));
    m_GiveUpLabel->SetText(Text(m_giveUp.contains(type) ? "Clear_This_Again" : "Clear_Not_This"));
}

void Self::OnClickGiveUp() {
    if (!m_ClearCard) return XwPopupWindow::ShowPopupWindow(Text("Clear_ClearTips"));
    if (m_CurrentType == m_ClearCard->personalityId) return XwPopupWindow::ShowPopupWindow(Text("Clear_Own"));
    if (!m_giveUp.erase(m_CurrentType)) {
        if (m_giveUp.size() >= MAX_EXCLUDED) return XwPopupWindow::ShowPopupWindow(Text("Clear_GiveUpTips"));
        m_giveUp.insert(m_CurrentType);
    }
    ShowCosts();
    ShowSelectProperty(m_CurrentType);
}

void Self::OnClickClear() {
    if (!m_ClearCard) return XwPopupWindow::ShowPopupWindow(Text("Clear_ClearTips"));
    for (const auto& [itemId, amount] : GetItems(*m_ClearCard, m_giveUp.size()))
        if (!XwMoney::OpenRecharge(itemId, amount)) return;
    VorlCharachterCS request{.petId = m_ClearCard->id};
    request.blockPersonalityIds.assign(m_giveUp.rbegin(), m_giveUp.rend());
    bool isBusy = false;
    for (const CardPtr& card : m_costCards) {
        if (!card) continue;
        if (const std::string work = Mgr::GetWork(card->id); !work.empty()) return XwPopupWindow::ShowPopupWindow(work);
        request.vnCostIds.push_back(card->id);
        isBusy |= Mgr::IsAllFormationing(*card);
    }
    if (XwTeamsData::IsWholePveTeam(m_costCards)) return XwPopupWindow::ShowPopupWindow(Text("KEEP_ONE_AT_HOME"));
    const auto send = [request] { HttpMgr::HttpCmdWaitingRequest(request); };
    const std::string warning =
        (isBusy ? Text("RESOLVE_SOME_BUSY") : "") + XwFetterDataMgr::GetLossWarning(request.vnCostIds);
    if (warning.empty()) send();
    else XwCommon::AskWithTouch(warning + Text("CharacterSophistication"), Callback(this, send));
}

void Self::OnRolled(const VorlCharachterSC& reply) {
    for (const CreatureId id : reply.vnCostIds) {
        Mgr::RemovePbCard(id);
        auto& team = XwTeamsData::Instance->m_pveTeamInfo;
        for (size_t i = 0; i < team.m_cacheList.size(); ++i)
            if (team.m_cacheList[i] == id) team.UpdateCacheData(int(i) + 1, 0);
    }
    XwTeamsData::CheckAndSendUpdateFormationReq();
    if (!m_ClearCard) return;
    m_ClearCard->personalityFlushId = reply.personalityId;
    m_isTurning = true;
    if (GetObject().IsActive())
        StartRoutine(&Self::StartTurnTable, reply.personalityId, 3.5f + float(std::rand() % 11) / 10);
}

// Animation: the marker runs around the ring, becomes slower, and stops at the new personality.
Routine Self::StartTurnTable(int type, float time) {
    SetActive(m_result, false);  // until the marker stops
    XwLockScreenWindow::Create(time);
    const auto& minds = Mgr::m_data->m_personalityList;
    const auto place = std::ranges::find(minds, type, &XwLocalPersonality::m_personalityId) - minds.begin();
    const auto steps = float(std::ssize(minds) * (1 + std::rand() % 2) + place);
    for (float run = 0; run < time;) {
        co_await NextFrame();
        run += Time::Delta();
        const auto step = size_t(std::lround(steps * std::pow(std::min(run / time, 1.0f), 0.45f)));
        ShowSelectProperty(minds[step % minds.size()].m_personalityId);
    }
    XwLockScreenWindow::Hide();
    m_isTurning = false;
    Refresh();
}
void Self::Enabled() {  // another window may have interrupted the animation
    if (std::exchange(m_isTurning, false)) Refresh();
}

void Self::OnClickReplace() {
    const int own = m_ClearCard->personalityId, next = m_ClearCard->personalityFlushId;
    XwCommon::Ask(
        Text("Clear_Replace", GetName(own), Describe(own), GetName(next), Describe(next)),
        Callback(this, [this] { HttpMgr::HttpCmdWaitingRequest(VorlCharachterClearCS{.petId = m_ClearCard->id}); }));
}
void Self::OnClickCanvel() { HttpMgr::HttpCmdWaitingRequest(VorlLaidUpCS{.petId = m_ClearCard->id}); }
