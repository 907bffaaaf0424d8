#include "XwEmblemChooser.h"

#include "SharedTables.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwUIItemRewardSlot.h"
#include "item_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwEmblemChooser)
XW_COMPONENT(XwChangeEmblemPanel)
XW_COMPONENT(XwEmblemMothPanel)

static int GetQuality(const Emblem& emblem) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(emblem.itemId);
    return item ? item->m_qulity : 0;
}

RowPtr<XwPetEmblemData> XwEmblemChooser::GetEmbleInfo(int itemId) {
    return FindRow(SharedTables::SendTask->m_petEmblemList, &XwPetEmblemData::m_emblemToItemId, itemId);
}
std::string XwEmblemChooser::Describe(int stat, float value) {
    return Text("PERSON_" + std::to_string(stat)) + Format(" +{0}", value);
}

void XwEmblemChooser::Created() {
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &XwEmblemChooser::CloseWindow);
}
void XwEmblemChooser::CloseWindow() { Destroy(GetObject()); }

void XwEmblemChooser::Show(const rec::List<Emblem>& bag, int colour) {
    m_allEmblemItem = bag;
    m_embleStyle = colour;
    m_colours.at(size_t(colour))->SetValue(true);
    SetEmbleData();
}
void XwEmblemChooser::SetBag(const rec::List<Emblem>& bag) {
    m_allEmblemItem = bag;
    std::erase_if(m_chosen, [&](const Emblem& one) { return !std::ranges::count(bag, one.id, &Emblem::id); });
    SetEmbleData();
}
void XwEmblemChooser::OnClickEmbleButton(int colour) {
    m_embleStyle = colour;
    m_chosen.clear();
    SetEmbleData();
    m_scroll->ResetPosition();
}

void XwEmblemChooser::SetEmbleData() {
    m_needEmblemItem.clear();
    for (const Emblem& emblem : m_allEmblemItem) {
        const auto info = GetEmbleInfo(emblem.itemId);
        if (!m_embleStyle || (info && info->m_emblemType == m_embleStyle)) m_needEmblemItem.push_back(emblem);
    }
    std::ranges::stable_sort(m_needEmblemItem, {}, [this](const Emblem& emblem) {
        return m_allowsSeveral ? GetQuality(emblem) : -GetQuality(emblem);
    });
    // Players with hundreds of creatures have thousands of patches: too many objects. The rest can't be chosen, either,
    // as the player wouldn't see which fine patches are unpicked.
    constexpr size_t MAX_SLOTS = 1000;
    m_needEmblemItem.resize(std::min(m_needEmblemItem.size(), MAX_SLOTS));
    SetActive(m_noEmblemTip, m_needEmblemItem.empty());
    m_list->Fill<XwUIItemRewardSlot>(
        "Backpack/UIItemRewardSlot", m_needEmblemItem, [this](XwUIItemRewardSlot& slot, const Emblem& emblem) {
            slot.Create(emblem.itemId);
            slot.SetAmountLabelText(Describe(emblem.vorlElement, emblem.value));
            slot.ResetCheckBox(std::ranges::count(m_chosen, emblem.id, &Emblem::id) > 0);
            slot.m_OnClickCallback = [this, &slot, emblem](XwUIItemBaseSlot&) { OnClickItemButton(slot, emblem); };
        });
    ShowChosen();
}

void XwEmblemChooser::OnClickItemButton(XwUIItemRewardSlot& slot, const Emblem& emblem) {
    const bool wasChosen = std::erase_if(m_chosen, [&](const Emblem& other) { return other.id == emblem.id; }) > 0;
    if (!m_allowsSeveral) {
        m_chosen.clear();
        for (const auto& other : m_list->GetObject().GetOfChildren<XwUIItemRewardSlot>())
            if (&*other != &slot) other->ResetCheckBox();
    }
    if (!wasChosen) m_chosen.push_back(emblem);
    ShowChosen();
}
void XwEmblemChooser::ChooseAll() {
    m_chosen = m_needEmblemItem;
    for (const auto& slot : m_list->GetObject().GetOfChildren<XwUIItemRewardSlot>()) slot->ResetCheckBox(true);
    ShowChosen();
}

// ---- Sewing on

Ref<XwChangeEmblemPanel> XwChangeEmblemPanel::Create(int holePos, const rec::List<Emblem>& bag,
                                                     const PetEmblem& current, CreatureId cardId) {
    const auto panel = Make("Emblem/Sewing")->Get<XwChangeEmblemPanel>();
    panel->m_nowHolePos = holePos;
    panel->m_cardId = cardId;
    panel->m_isFilled = current.id;
    panel->m_oldSxNum->SetText(current.id ? Describe(current.vorlElement, current.value) : Text("EMBLEM_BARE"));
    const auto& places = SharedTables::SendTask->m_petEmblemIntensifyList;
    const auto place = std::ranges::find(places, holePos, &XwPetEmblemIntensifyData::m_emblemIntensifyLeve);
    panel->Show(bag, place == places.end() ? 0 : place->m_emblemType);
    return panel;
}

void XwChangeEmblemPanel::ShowChosen() {
    const bool isChosen = !m_chosen.empty();
    m_selectItemName->SetText(isChosen ? XwItemDataMgr::GetItemNameByQuality(m_chosen[0].itemId) : "");
    m_sxNum->SetText(isChosen ? Describe(m_chosen[0].vorlElement, m_chosen[0].value) : Text("EMBLEM_CHOOSE"));
}

void XwChangeEmblemPanel::OnClickSelectButton() {
    if (m_chosen.empty()) return XwPopupWindow::ShowPopupWindow(Text("EMBLEM_CHOOSE_FIRST"));
    const auto inlay = [this, id = m_chosen[0].id] {  // fixed now: the choice may change before the player confirms
        HttpMgr::HttpCmdWaitingRequest(PetEmblemInlayCS{.id = id, .position = m_nowHolePos, .cardId = m_cardId});
    };
    if (m_isFilled) XwCommon::Ask(Text("EMBLEM_REPLACE_ASK"), Callback(this, inlay));
    else inlay();
}

// ---- Unpicking

Ref<XwEmblemMothPanel> XwEmblemMothPanel::Create(const rec::List<Emblem>& bag) {
    const auto panel = Make("Emblem/Unpicking")->Get<XwEmblemMothPanel>();
    panel->m_allowsSeveral = true;
    panel->Show(bag, 0);
    return panel;
}

void XwEmblemMothPanel::ShowChosen() {
    std::map<int, int> thread;
    for (const Emblem& emblem : m_chosen)
        if (const auto info = GetEmbleInfo(emblem.itemId)) thread[info->m_emblemMeltItemId] += info->m_emblemMeltNum;
    m_itemShow->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", thread, [](XwUIItemBaseSlot& slot, const auto& item) {
        slot.Create({.itemId = item.first, .itemCount = item.second});
    });
}

void XwEmblemMothPanel::OnClickAllSelectButton() { ChooseAll(); }
void XwEmblemMothPanel::OnClickYesButton() {
    constexpr int MIN_QUALITY_TO_ASK = 4;
    if (m_chosen.empty()) return XwPopupWindow::ShowPopupWindow(Text("EMBLEM_NONE_CHOSEN"));
    PetEmblemSmeltCS request;  // filled now: the choice may change before the player confirms
    for (const Emblem& emblem : m_chosen) request.items.push_back({.itemCount = 1, .id = emblem.id});
    const auto smelt = [request] { HttpMgr::HttpCmdWaitingRequest(request); };
    if (std::ranges::none_of(m_chosen, [](const Emblem& emblem) { return GetQuality(emblem) >= MIN_QUALITY_TO_ASK; }))
        smelt();
    else XwCommon::Ask(Text("EMBLEM_UNPICK_FINE_ASK"), Callback(this, smelt));
}
