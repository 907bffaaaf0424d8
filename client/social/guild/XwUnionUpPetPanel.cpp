#include "XwUnionUpPetPanel.h"

#include "PetHomeLandSysMgr.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwFetterDataMgr.h"
#include "XwGuildPicker.h"
#include "guild_skill_tables.h"
#include "send_task_root.h"
#include "species_tables.h"

XW_COMPONENT(XwUnionUpPetPanel)

namespace {

void Popup(const char* key) { XwPopupWindow::ShowPopupWindow(Text(key)); }

int GetValue(const Card& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    const auto row = species ? FindRow(SharedTables::SendTask->m_GuildPetDonateThemeList,
                                       &XwGuildPetDonateThemeData::m_petRankShow, species->m_rare)
                             : nullptr;
    return row ? row->m_petValue : 0;
}
bool IsTrainingAtHome(CreatureId id) {
    for (const TrainingInfo& house : PetHomeLandSysMgr::m_TrainingInfoData)
        if (std::ranges::count(house.fosterInfos, id, &FosterInfo::cardId)) return true;
    return false;
}

}  // namespace

void XwUnionUpPetPanel::Created() {
    OnReply(&XwUnionUpPetPanel::SetWebData);
    OnReply(GuildPetDonateCS::MESSAGE, &XwUnionUpPetPanel::OnGiven);
    OnNextDay(&XwUnionUpPetPanel::Enabled);  // other elements are wanted then
    m_picker->onChange = [this] { ShowWorth(); };
    m_picker->mayPick = [this](const Card&) { return HasRoom(); };
}
void XwUnionUpPetPanel::Enabled() { HttpMgr::HttpCmdWaitingRequest(GuildPetElementCS{}); }

void XwUnionUpPetPanel::SetWebData(const GuildPetElementSC& terms) {
    m_terms = terms;
    std::string wanted = Text("GUILD_GIFT_WANTED");
    for (const int element : terms.petElement) wanted += "  " + Text("FETTER_TYPE_EX_" + std::to_string(element));
    m_nowSxShow->SetText(wanted);
    const auto fits = [&](const Card& card, const XwLocalCharacterInfo& species) {
        return (std::ranges::count(terms.petElement, species.m_elementType1) ||
                std::ranges::count(terms.petElement, species.m_elementType2)) &&
               !XwFetterDataMgr::PetInAllFetterList(card.id) && !IsTrainingAtHome(card.id);
    };
    using Mgr = XwCharacterDataMgr;
    m_picker->Show(Mgr::SortCardListBySortType(Mgr::BY_RARITY + Mgr::REVERSED, XwGuildPicker::GetConsumable(fits)));
}

int XwUnionUpPetPanel::GetWorth() const {
    int worth = m_terms.donateValue;
    for (const CreatureId id : m_picker->GetPicked())
        if (const CardPtr card = XwCharacterDataMgr::GetPbCard(id)) worth += GetValue(*card);
    return worth;
}
void XwUnionUpPetPanel::ShowWorth() {
    m_allAyShow->SetText(Text("GUILD_GIFT_ROOM", GetWorth(), m_terms.donateMaxValue));
}
// The last creature may exceed the limit.
bool XwUnionUpPetPanel::HasRoom() const {
    if (GetWorth() < m_terms.donateMaxValue) return true;
    Popup("GUILD_GIFT_FULL");
    return false;
}

void XwUnionUpPetPanel::OnAll() {
    if (m_terms.donateValue >= m_terms.donateMaxValue) return Popup("GUILD_GIFT_FULL");
    // Selects just enough to reach the limit.
    const auto cards = XwCharacterDataMgr::SortByValue(m_picker->GetCards());
    std::vector<CreatureId> picked;
    int worth = m_terms.donateValue;
    for (size_t i = 0; i < cards.size() && worth < m_terms.donateMaxValue; ++i) {
        picked.push_back(cards[i]->id);
        worth += GetValue(*cards[i]);
    }
    m_picker->Pick(std::move(picked));
}
void XwUnionUpPetPanel::OnGive() {
    if (m_terms.donateValue >= m_terms.donateMaxValue) return Popup("GUILD_GIFT_FULL");
    const auto& picked = m_picker->GetPicked();
    if (picked.empty()) return Popup("GUILD_PICK_FIRST");
    XwCommon::AskWithTouch(XwFetterDataMgr::GetLossWarning(picked) + Text("GUILD_GIFT_ASK", picked.size()),
                           Callback<>(this, [this] {
                               HttpMgr::HttpCmdWaitingRequest(GuildPetDonateCS{.pIds = m_picker->GetForRequest()});
                           }));
}
void XwUnionUpPetPanel::OnGiven() {
    m_picker->RemoveAccepted();
    Popup("GUILD_GIFT_ARRIVED");
    Enabled();  // updates the value that was given
}
void XwUnionUpPetPanel::OnRule() { XwTeamRuleWin::CreateWin("GUILD_GIFT_RULE"); }
