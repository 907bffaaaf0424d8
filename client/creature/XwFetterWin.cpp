#include "XwFetterWin.h"

#include "BonusType.h"
#include "ResourceMgr.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpen.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "XwVNElementType.h"
#include "bond_tables.h"
#include "property_root.h"

XW_COMPONENT(XwFetterItem)
XW_COMPONENT(XwFetterWin)
XW_COMPONENT(XwFetterAddWin)

namespace {

using BondLevel = XwPetdexFettersSysData;

RowPtr<BondLevel> FindLevel(const FettersInfo& bond, int level) {
    for (const BondLevel& row : SharedTables::Property->m_PetdexFettersSysList)
        if (row.m_fettersId == bond.fettersId && row.m_fettersLv == level) return &row;
    return nullptr;
}

// Describes a bonus, such as "水 力气+3%": the element that gets it, and how much.
std::string GetEffect(int type, int element, int value) {
    const bool isAll = element == XwVNElementType::E_ALL;
    const std::string effect = Text("FETTER_EFFECT_" + std::to_string(type), value), number = std::to_string(element);
    if (IsStat(type)) return isAll ? effect : Text("FETTER_TYPE_EX_" + number) + " " + effect;
    const std::string name = Text((isAll ? "FETTER_TYPE_EX_" : "ELEMENT_TYPE_EX_") + number);
    const char* what = type == BonusType::POWER        ? "FETTER_ADD_POWER"
                       : type == BonusType::TAKEN_FROM ? "FETTER_REDUCE_HURT"
                                                       : "FETTER_ADD_HURT";
    return Text(what, name) + " " + effect;
}
std::string GetEffect(const BondLevel& row) {
    const float number = row.m_fettersEffectNumber;
    const float share = number * XwUtils::ParseFloat(Text("MONEY_TYPE_FACTOR")) - 1;
    const bool isShare = row.m_fettersEffectCondition < 1;
    return GetEffect(row.m_fettersEffectType, row.m_petElement,
                     isShare ? int(std::abs(std::nearbyint(share * 100))) : int(number));
}

std::string GetCondition(const BondLevel& row) {
    enum { QUALITY = 1, STARS, LEVEL };
    const int number = row.m_fettersNumber;
    switch (row.m_fettersType) {
        case QUALITY: return Text("FETTER_CONDITION_QUALITY") + XwCharacterDataMgr::GetQualityName(number);
        case STARS: return Text("FETTER_CONDITION_QUALITY") + Text("FETTER_CONDITION_STAR", number);
        case LEVEL: return Text("FETTER_CONDITION_QUALITY") + Text("FETTER_CONDITION_LV", number);
        default: return Text("FETTER_CONDITION_ANY");
    }
}

RowPtr<XwPetdexFettersData> FindSeries(int id) {
    return FindRow(SharedTables::Property->m_PetdexFettersList, &XwPetdexFettersData::m_petdexFettersId, id);
}

}  // namespace

void XwFetterItem::Init(const FettersInfo& bond) {
    const auto row =
        FindRow(SharedTables::Property->m_PetdexFettersList, &XwPetdexFettersData::m_fettersId, bond.fettersId);
    if (!row) return;
    XwCommon::ShowItem(SpBg, row->m_picId);
    LbName->SetText(row->m_fettersName);
    LbLv->SetText(Text("FETTER_LV_TIP", bond.fettersLv));
    std::vector<SpeciesId> members{row->m_fettersPet_1, row->m_fettersPet_2, row->m_fettersPet_3, row->m_fettersPet_4,
                                   row->m_fettersPet_5};
    std::erase_if(members, [](SpeciesId species) { return species <= 0; });
    IconGrid->Fill<XwUICharacterBaseSlot>(
        "Characters/UICharacterBaseSlot", members, [&](XwUICharacterBaseSlot& slot, SpeciesId species, int place) {
            const CreatureId id = size_t(place) < bond.cardIds.size() ? bond.cardIds[size_t(place)] : CreatureId();
            const CardPtr card = XwCharacterDataMgr::GetPbCard(id);
            slot.m_eSlotType = XwUICharacterBaseSlot::SlotType::E_TYPE_FETTER;
            if (card) slot.Create(card);
            else slot.Create(species);
            slot.HideMaskSprite(card != nullptr);
        });

    const auto now = FindLevel(bond, bond.fettersLv), next = FindLevel(bond, bond.fettersLv + 1);
    SetActive(TopTip, !next);
    SetActive(LbTitle, next != nullptr);
    SetActive(LbConditionTip, next != nullptr);
    SetActive(m_arrow, now && next);
    if (next) {
        LbTitle->SetText(Text(now ? "FETTER_UPGRADE_CONDITION" : "FETTER_ACTIVE_CONDITION"));
        LbConditionTip->SetText(GetCondition(*next));
    }
    SetActive(CurState, now != nullptr);
    SetActive(NextState, next != nullptr);
    CurState->SetText(now ? GetEffect(*now) : "");
    NextState->SetText(next ? GetEffect(*next) : "");
}

// ---- The window

void XwFetterWin::CreateWin() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_FETTER_WIN, ResourceMgr::CreateUiPrefab("XwFetterWin"));
}

void XwFetterWin::Created() {
    OnReply(&XwFetterWin::OnInfo);
    OnReply([](const VorldexFettersAttrSC& sum) {
        if (sum.vorldexFettersAttr.empty()) XwPopupWindow::ShowPopupWindow(Text("FETTER_ADD_EFFECT_NONE"));
        else XwFetterAddWin::CreateWin(sum);
    });
}
void XwFetterWin::Enabled() { HttpMgr::HttpCmdRequest(VorldexFettersInfoCS{}, true); }

void XwFetterWin::OnInfo(VorldexFettersInfoSC info) {
    m_info = std::move(info);
    const auto& groups = m_info.vorldexFettersInfoList;
    FetterListGrid->Fill<Object>("Windows/XwFetterListItem", groups, [](Object& tab, const auto& group) {
        const auto row = FindSeries(group.vorldexFettersId);
        const bool isOpen = group.lock > 0;
        tab.SetId(group.vorldexFettersId);
        std::string name;
        if (row && isOpen) name = row->m_petdexFettersName;
        else if (row) name = Text("FETTER_LIST_LOCK_SHOW", row->m_uclockLv, row->m_uclockVipLv);
        tab.GetBelow<KitLabel>()->SetText(name);
        tab.Get<KitSprite>()->SetGray(!isOpen);
    });
    const auto open = std::ranges::find_if(groups, [](const auto& group) { return group.lock > 0; });
    SetActive(m_nothing, open == groups.end());
    if (!m_shown && open != groups.end()) m_shown = open->vorldexFettersId;
    if (m_shown) ShowSeries(m_shown);
}

void XwFetterWin::OnSeries(int id) {
    const auto* series = FindRow(m_info.vorldexFettersInfoList, &VorldexFettersInfoList::vorldexFettersId, id);
    if (!series || series->lock < 1) return XwPopupWindow::ShowPopupWindow(Text("FETTER_LIST_LOCK_TIP"));
    if (id == m_shown) return;
    ShowSeries(id);
    m_scroll->ResetPosition();
}

void XwFetterWin::ShowSeries(int id) {
    m_shown = id;
    for (const auto& tab : FetterListGrid->GetObject().GetOfChildren<KitSprite>())
        tab->SetSpriteName(tab->GetObject().GetId() == id ? "row_chosen" : "row");
    const auto* series = FindRow(m_info.vorldexFettersInfoList, &VorldexFettersInfoList::vorldexFettersId, id);
    if (!series) return;
    FetterItemGrid->Fill<XwFetterItem>("Windows/XwFetterItem", series->FettersInfos,
                                       [](XwFetterItem& item, const FettersInfo& bond) { item.Init(bond); });
}

void XwFetterWin::OnSum() { HttpMgr::HttpCmdRequest(VorldexFettersAttrCS{}, true); }

void XwFetterWin::OnBench() { XwUISystem::Instance->ShowUI("XwFetters"); }

// ---- The sum of all bonuses

void XwFetterAddWin::CreateWin(const VorldexFettersAttrSC& sum) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("FetterAddWin");
    if (!made) return;
    const auto window = made->Get<XwFetterAddWin>();
    window->ItemGrid->Fill<KitLabel>("Common/Text", sum.vorldexFettersAttr, [](KitLabel& line, const auto& gain) {
        line.SetText(GetEffect(gain.addType, gain.vorlElement, int(gain.addValue)));
    });
    window->LbPower->SetText(std::to_string(int(sum.FightingCapacity)));
}
void XwFetterAddWin::Close() { Destroy(GetObject()); }

UI_ROUTE(OPENUI_ELF_FETTER) {
    if (XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_FETTER_NEW, true)) XwFetterWin::CreateWin();
}
