#include "XwEnterGameUI.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUIRun.h"
#include "XwFetterDataMgr.h"
#include "XwLineUpPlace.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "XwVNElementType.h"
#include "combat_platform.h"

XW_COMPONENT(XwEnterGameUI)

using enum Formationtype;
using Mgr = XwCharacterDataMgr;
using Place = XwLineUpPlace;

namespace {

XwEnterGameUI::Parameters& GetParameters() { return *XwEnterGameUI::Parameters::Instance; }
bool IsDefending() { return GetParameters().m_GoGameStyle == GoGameStyle::GOGAME_DEFEND; }

// Teams whose creatures keep their injuries from earlier fights. Their health is shown, and fainted ones can't be
// chosen.
bool HasHealth(Formationtype type) { return type == FORMATION_PVP3 || type == FORMATION_SAFARI; }
Place::Extra GetExtra(Formationtype type) {
    return HasHealth(type) ? Place::HEALTH : type == FORMATION_SEND_TASK ? Place::POWER : Place::NOTHING;
}
bool IsRoyal(Formationtype type) { return type == FORMATION_PVP_ROYAL || type == FORMATION_PVP_ROYAL_SD; }

// Returns -1 unless the team is for a room of the museum. Each room except FORMATION_PVP_ROAD_MUSEUM only admits the
// returned element.
int GetElement(Formationtype type) {
    switch (type) {
        case FORMATION_PVP_ROAD_MUSEUM:
        case FORMATION_PVP_FIRE: return XwVNElementType::E_FIRE;
        case FORMATION_PVP_WATER: return XwVNElementType::E_WATER;
        case FORMATION_PVP_GRASS: return XwVNElementType::E_GRASS;
        case FORMATION_PVP_POISON: return XwVNElementType::E_POISON;
        case FORMATION_PVP_INSECT: return XwVNElementType::E_BUG;
        case FORMATION_PVP_ROCK: return XwVNElementType::E_ROCK;
        default: return -1;
    }
}

std::vector<int> GetWantedElements(Formationtype type) {
    // Elements that the open yard admits.
    if (type == FORMATION_PVP_ROAD_MUSEUM) return GetParameters().m_gymTypeElement;
    const int element = GetElement(type);
    return element < 0 ? std::vector<int>() : std::vector{element};
}

int CountPlaces(Formationtype type) {
    switch (type) {
        case FORMATION_PVP_ROYAL:
        case FORMATION_PVP_ROYAL_SD:
        case FORMATION_MINE:
        case FORMATION_PREAK: return 3;
        case FORMATION_PVP_TEAM_PVP: return 4;
        case FORMATION_COMBATPLATFORM: return std::clamp(GetParameters().m_ringPlaces, 1, XwEnterGameUI::PLACES);
        default: return XwEnterGameUI::PLACES;
    }
}

std::string GetSavedTeam(Formationtype type) {
    if (HasHealth(type) || type == FORMATION_PREAK || type == FORMATION_COMBATPLATFORM)
        return GetParameters().m_formation;
    if (type == FORMATION_FOURKINGS) type = FORMATION_PVE;
    if (GetElement(type) >= 0) type = FORMATION_PVP_ROAD_MUSEUM;
    return XwTeamsData::GetFormation(type).m_FormationInfo;
}

}  // namespace

bool XwEnterGameUI::HasOneOf(const Card& card, const std::vector<int>& elements) {
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    return species && std::ranges::any_of(elements, [&](int element) {
               return species->m_elementType1 == element || species->m_elementType2 == element;
           });
}

// ---- Opening the window

void XwEnterGameUI::OpenGoGameUI(GoGameStyle style, GoGameOpenStyle openStyle, Formationtype type,
                                 const std::string& title) {
    GetParameters().m_GoGameStyle = style;
    GetParameters().m_GoGameOpenStyle = openStyle;
    GetParameters().m_GoGametype = type;
    if (!title.empty()) GetParameters().m_GoGameTitleName = title;
    else if (style == GoGameStyle::GOGAME_ATTACK) GetParameters().m_GoGameTitleName = Text("LINE_UP_ATTACKERS");
    else if (style == GoGameStyle::GOGAME_DEFEND) GetParameters().m_GoGameTitleName = Text("LINE_UP_DEFENDERS");
    XwUISystem::Instance->ShowUI("XwEnterGameUI");
}
void XwEnterGameUI::OpenGoGameUI(GoGameStyle style, GoGameOpenStyle openStyle, Formationtype type,
                                 const std::string& title, std::vector<int> gymType, const std::string& battleStr) {
    GetParameters().m_BattleStr = battleStr;
    GetParameters().m_gymTypeElement = std::move(gymType);
    OpenGoGameUI(style, openStyle, type, title);
}
void XwEnterGameUI::OpenAttackUI(Formationtype type, const std::vector<CardPtr>& cards, const std::string& formation) {
    GetParameters().m_GoGameCard = cards;
    GetParameters().m_formation = formation;
    OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES, type);
}
void XwEnterGameUI::OpenPreakUI(const std::string& formation, std::set<CreatureId> others) {
    GetParameters().m_preakNoSelectPet = std::move(others);
    GetParameters().m_formation = formation;
    OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES, FORMATION_PREAK);
}
void XwEnterGameUI::OpenRingUI(const std::string& formation, int places) {
    GetParameters().m_ringPlaces = places;
    GetParameters().m_formation = formation;
    OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES, FORMATION_COMBATPLATFORM);
}
void XwEnterGameUI::OpenErrandUI(int errandId) {
    GetParameters().m_errandId = errandId;
    OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_NO, FORMATION_SEND_TASK,
                 Text("SEND_TASK_WHO"));
}

void XwEnterGameUI::Created() {
    m_type = GetParameters().m_GoGametype;
    m_TeamArray.assign(size_t(CountPlaces(m_type)), 0);
    m_cards = Sort(GetOffered());
    if (GetParameters().m_GoGameOpenStyle == GoGameOpenStyle::GOGAMEOPEN_YES) PlaceSaved();
    m_found = m_TeamArray;

    const bool hasRule = m_type == FORMATION_PVP_ROAD_MUSEUM && !GetParameters().m_BattleStr.empty();
    m_RuleLabel->SetText(hasRule ? GetParameters().m_BattleStr : Text("REAL_PVP_NO_FORMATION"));
    m_TitleLabel->SetText(GetParameters().m_GoGameTitleName);
    SetActive(m_ChallengeBtn, !IsDefending() || m_type == FORMATION_SEND_TASK);
    SetActive(m_sendInfo, m_type == FORMATION_SEND_TASK && GetParameters().m_errandId);
    SetActive(m_RuleLabel, !IsActive(m_sendInfo));

    m_grid->Fill<Place>("Battle/LineUpCreature", m_cards, [&](Place& place, const CardPtr& card) {
        place.Show(card, GetExtra(m_type), {this, &XwEnterGameUI::OnClickPvpList});
    });
    m_scroll->ResetPosition();
    Show();
}

// ---- Creatures to choose from

XwEnterGameUI::Ids XwEnterGameUI::ReadTeam() const {
    Ids ids;
    for (const std::string& word : SplitText(GetSavedTeam(m_type), ",")) ids.emplace_back(XwUtils::ParseLong(word));
    return ids;
}

std::vector<CardPtr> XwEnterGameUI::GetOffered() const {
    std::vector<CardPtr> cards = HasHealth(m_type) ? GetParameters().m_GoGameCard : Mgr::Instance->m_pbCharacterList;
    const Ids saved = ReadTeam();
    // By default, the main team fights. New players must be able to change its order, although its levels are low.
    const auto isInTeam = [&](const Card& card) {
        return m_type != FORMATION_SEND_TASK && XwTeamsData::GetFormation(FORMATION_PVE).IsContain(card.id);
    };
    std::erase_if(cards, [&](const CardPtr& card) {
        if ((card->level < MIN_LEVEL && !isInTeam(*card)) ||
            (m_type == FORMATION_PREAK && GetParameters().m_preakNoSelectPet.contains(card->id)))
            return true;
        return m_type == FORMATION_SEND_TASK && Mgr::IsAway(card->id) && !std::ranges::count(saved, card->id);
    });
    std::ranges::stable_sort(cards, std::greater(), [](const CardPtr& card) { return card->level; });
    return cards;
}

// Best quality first, then the highest level. If health counts, the highest percentage comes first, and fainted
// creatures last.
std::vector<CardPtr> XwEnterGameUI::Sort(const std::vector<CardPtr>& cards) const {
    std::vector<CardPtr> sorted;
    const int element = m_type == FORMATION_PVP_ROAD_MUSEUM ? -1 : GetElement(m_type);
    std::ranges::copy_if(cards, std::back_inserter(sorted), [&](const CardPtr& card) {
        if (Mgr::IsImprMat(*card) || XwFetterDataMgr::GetPetIsFetters(card->id)) return false;
        if (HasHealth(m_type)) return true;
        return card->quality >= 1 && card->quality <= Mgr::CST_MAX_QUALITY_LV &&
               (element < 0 || HasOneOf(*card, {element}));
    });
    const auto rank = [&](const CardPtr& card) {
        if (!HasHealth(m_type)) return std::pair(0.0f, card->quality);
        if (card->hp == 0) return std::pair(-1.0f, 0);
        return std::pair(float(card->hp) / float(std::max(1, Mgr::GetCharacterAbility(*card).m_hp)), card->quality);
    };
    std::ranges::stable_sort(sorted, std::greater(), rank);
    return sorted;
}

// Places the saved team without gaps and without creatures that are no longer allowed.
void XwEnterGameUI::PlaceSaved() {
    size_t place = 0;
    for (const CreatureId id : ReadTeam()) {
        const auto card = std::ranges::find(m_cards, id, [](const CardPtr& c) { return c->id; });
        const bool fits = card != m_cards.end() &&
                          (m_type != FORMATION_PVP_ROAD_MUSEUM || HasOneOf(**card, GetParameters().m_gymTypeElement));
        if (fits && place < m_TeamArray.size() && !std::ranges::count(m_TeamArray, id)) m_TeamArray[place++] = id;
    }
}

std::vector<int> XwEnterGameUI::GetElements() const {
    const std::vector<int> wanted = GetWantedElements(m_type);
    std::vector<int> common;
    if (m_type == FORMATION_PVP_ROAD_MUSEUM)
        std::ranges::copy_if(wanted, std::back_inserter(common), [&](int element) {
            return std::ranges::all_of(
                m_TeamArray, [&](CreatureId id) { return id == 0 || HasOneOf(*Mgr::GetPbCard(id), {element}); });
        });
    return common.empty() ? wanted : common;
}

// ---- Choosing

int XwEnterGameUI::GetUpTeamTotal() const { return int(m_TeamArray.size() - std::ranges::count(m_TeamArray, 0)); }

bool XwEnterGameUI::HaveSameLineUpIdInTeam(const Card& card) const {
    const auto group = [](SpeciesId cardId) {
        const auto species = Mgr::GetLocalCharacter(cardId);
        return species ? species->m_LineUpId : 0;
    };
    const int own = group(card.cardId);
    return own && std::ranges::any_of(m_cards, [&](const CardPtr& other) {
               return std::ranges::count(m_TeamArray, other->id) && group(other->cardId) == own;
           });
}

void XwEnterGameUI::OnClickPvpList(const CardPtr& card) {
    if (std::ranges::count(m_TeamArray, card->id)) return RemovePvpList(card->id);
    if (m_TeamArray.size() == 1) m_TeamArray[0] = 0;  // the player can't empty a single place first
    const auto free = std::ranges::find(m_TeamArray, 0);
    if (free == m_TeamArray.end()) return;
    if (HaveSameLineUpIdInTeam(*card)) return XwPopupWindow::ShowPopupWindow(Text("REPEAT_CARD"));
    if (HasHealth(m_type) && card->hp <= 0) return XwPopupWindow::ShowPopupWindow(Text("LINE_UP_IS_DOWN"));
    *free = card->id;
    Show();
}

void XwEnterGameUI::RemovePvpList(CreatureId id) {
    if (IsDefending() && GetUpTeamTotal() <= 1 && m_type != FORMATION_PVP_ROAD_MUSEUM)
        return XwPopupWindow::ShowPopupWindow(Text("LINE_UP_EMPTY"));
    std::ranges::replace(m_TeamArray, id, CreatureId());
    Show();
}

void XwEnterGameUI::Show() {
    std::vector<CardPtr> team;
    for (size_t i = 0; i < m_places.size(); ++i) {
        SetActive(m_places[i], i < m_TeamArray.size());
        const auto card = i < m_TeamArray.size() && m_TeamArray[i]
                              ? std::ranges::find(m_cards, m_TeamArray[i], [](const CardPtr& c) { return c->id; })
                              : m_cards.end();
        m_places[i]->Show(card == m_cards.end() ? nullptr : *card, GetExtra(m_type),
                          {this, [this](const CardPtr& placed) { RemovePvpList(placed->id); }});
        if (card != m_cards.end()) team.push_back(*card);
    }
    const std::vector<int> elements = GetElements();
    bool isAnybodyThere = false;
    for (const auto& row : m_grid->GetObject().GetOfChildren<Place>(true)) {
        const bool fits = m_type != FORMATION_PVP_ROAD_MUSEUM || HasOneOf(*row->GetCard(), elements);
        row->Check(std::ranges::count(m_TeamArray, row->GetCard()->id));
        SetActive(row, fits);
        isAnybodyThere |= fits;
    }
    m_Tips->SetText(isAnybodyThere ? "" : Text("LINE_UP_NOBODY_FITS"));
    std::string wanted;
    for (const int element : elements)
        wanted += (wanted.empty() ? "" : "、") + Text("ELEMENT_TYPE_EX_" + std::to_string(element));
    std::string only = wanted.empty() ? "" : Text("LINE_UP_ONLY");
    if (const size_t at = only.find('&'); at != only.npos) only.replace(at, 1, wanted);
    m_BottomLabel->SetText(only);
    m_grid->Layout();
    if (IsActive(m_sendInfo)) m_sendInfo->SetUIData(GetParameters().m_errandId, team);
}

// ---- Saving and closing

std::string XwEnterGameUI::GetTeam() const {
    std::string team;
    for (size_t i = 0; i < PLACES; ++i)
        team += (i ? "," : "") + std::to_string(i < m_TeamArray.size() ? m_TeamArray[i] : CreatureId());
    return team;
}

void XwEnterGameUI::OnClickCloseButton() {
    XwUISystem::Instance->DelUI("XwEnterGameUI");
    if (!IsDefending() || m_type == FORMATION_SEND_TASK) return;  // creatures can't be called back from an errand
    // An unchanged team isn't saved, since it may follow the main team or contain creatures that aren't shown. The
    // museum's yard is an exception, because it only admits creatures that suit the current day.
    const bool isOfToday = m_type == FORMATION_PVP_ROAD_MUSEUM && GetUpTeamTotal() > 0;
    if (m_TeamArray != m_found || isOfToday) Save(GetTeam());
    else if (m_type == FORMATION_PVP_TEAM_PVE) Save(GetSavedTeam(m_type));  // the teammate waits for this
}

void XwEnterGameUI::Save(const std::string& team) {
    using namespace XwMacro;
    switch (m_type) {
        case FORMATION_PVP:
        case UNION_PVE_FORMATION:
        case FORMATION_HOMELAND_BOSS: return XwTeamsData::Save(TeamType(m_type), team);  // the same numbers
        case FORMATION_PVP2: return XwTeamsData::Save(TeamType::E_TYPE_REAL_PVP, team);
        case FORMATION_PVP3: return Messenger::Broadcast(CAST_GOGAME_VlANE_FORMATION, team);
        case FORMATION_PVP_ROAD_MUSEUM:
        case FORMATION_PVP_FIRE:
        case FORMATION_PVP_WATER:
        case FORMATION_PVP_GRASS:
        case FORMATION_PVP_POISON:
        case FORMATION_PVP_INSECT:
        case FORMATION_PVP_ROCK: return Messenger::Broadcast(CAST_GOGAME_MUSEUM_FORMATION, team);
        case FORMATION_PVP_ANIMAT: return Messenger::Broadcast(CAST_GOGAME_ANIMAT_FORMATION, team);
        case FORMATION_PVP_GULIDWAR: return Messenger::Broadcast(CAST_GOGAME_GULIDWAR_FORMATION, team);
        case FORMATION_PVP_TEAM_PVP: return XwTeamsData::Save(TeamType::E_TYPE_TEAM_PVP, team);
        case FORMATION_PVP_TEAM_PVE: return Messenger::Broadcast(CAST_TEAM_PVE_FORMATION, team);
        case FORMATION_SEND_TASK: return Messenger::Broadcast(CAST_GOGAME_SEND_TASK, team);
        case FORMATION_SAFARI: return Messenger::Broadcast(CAST_GOGAME_SAFARI_FORMATION, team);
        case FORMATION_MINE: return Messenger::Broadcast(CAST_GOGAME_MINE_FORMATION, team);
        case FORMATION_PREAK: return Messenger::Broadcast(E_PREAK_FORMATION, team);
        case FORMATION_COMBATPLATFORM: return SendToRing();
        default: return;
    }
}

void XwEnterGameUI::SendToRing() {
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingUpdateFormationCS{.cardPIds = m_TeamArray});
}

void XwEnterGameUI::OnClickGoGame() {
    const bool isEmpty = GetUpTeamTotal() == 0;
    if (isEmpty) XwPopupWindow::ShowPopupWindow(Text("LINE_UP_EMPTY"));
    if (isEmpty && !IsRoyal(m_type)) return;
    const std::string team = GetTeam();
    if (HasHealth(m_type)) Messenger::Broadcast(XwMacro::CAST_GOGAME_VlANE_FORMATION, team);
    if (GetElement(m_type) >= 0) Messenger::Broadcast(XwMacro::CAST_GOGAME_MUSEUM_FORMATION, team);
    OnClickCloseButton();
    if (m_type == FORMATION_SEND_TASK) return Save(team);
    if (!IsRoyal(m_type) || isEmpty) return;
    std::vector<PositionInfo> places;
    for (size_t i = 0; i < m_TeamArray.size(); ++i)
        if (m_TeamArray[i]) places.push_back({int(i), m_TeamArray[i], Mgr::GetPbCard(m_TeamArray[i])});
    Messenger::Broadcast(XwMacro::E_REAL_PVP_UP_TEAM, places);
}
