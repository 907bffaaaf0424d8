#include "XwPetEmblem.h"

#include <numeric>

#include "BonusType.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwEmblemChooser.h"
#include "XwItemDataMgr.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "item_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwPetEmblem)

void XwPetEmblem::Created() {
    OnReply(&XwPetEmblem::OnBoard);
    OnReply(PetEmblemSmeltCS::MESSAGE, &XwPetEmblem::OnSmelted);
    OnReply(&XwPetEmblem::OnUpgraded);
    OnReply(PetEmblemInlayCS::MESSAGE, &XwPetEmblem::OnInlaid);
    OnReply(&XwPetEmblem::OnBag);
}

void XwPetEmblem::Show(const CardPtr& card) {
    m_card = card;
    HttpMgr::HttpCmdWaitingRequest(EmblemListCS{});
    HttpMgr::HttpCmdWaitingRequest(PetEmblemInfoCS{.cardId = card->id});
}
void XwPetEmblem::OnBag(const EmblemListSC& reply) {
    m_bag = reply;
    if (m_chooser) m_chooser->SetBag(m_bag.emblems);
}
void XwPetEmblem::OnBoard(const PetEmblemInfoSC& reply) {
    m_board = reply;
    SetEmblemData();
    SetHoleData();
    ShowNextPlace();
}

void XwPetEmblem::OnInlaid() {
    XwPopupWindow::ShowPopupWindow(Text("EMBLEM_SEWN"));
    if (m_chooser) m_chooser->CloseWindow();
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPower);
}
// Plays the effect first, then shows the text.
void XwPetEmblem::ShowResult(const char* text, const char* effect, const Ref<Object>& place) {
    constexpr float EFFECT_TIME = 1.2f;
    if (place) Destroy(Make(effect, place), EFFECT_TIME);
    m_resultText = text;
    CancelInvoke(&XwPetEmblem::ShowResultText);
    Invoke(&XwPetEmblem::ShowResultText, EFFECT_TIME);
}
void XwPetEmblem::ShowResultText() { XwPopupWindow::ShowPopupWindow(Text(m_resultText)); }

void XwPetEmblem::OnSmelted() {
    ShowResult("EMBLEM_UNPICKED", "Effects/UI/Breakthrough", m_chooser ? &m_chooser->GetObject() : nullptr);
    HttpMgr::HttpCmdWaitingRequest(EmblemListCS{});
}
void XwPetEmblem::OnUpgraded(const PetEmblemUpgradeSC& reply) {
    const Ref<Object> place = m_holes->GetObject().Find(int(m_board.petEmblem.size()) + 1);
    if (reply.success) ShowResult("EMBLEM_OPENED", "Effects/UI/Better", place);
    else ShowResult("EMBLEM_OPEN_FAILED", "Effects/UI/Smoke", place);
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPower);
}

void XwPetEmblem::SetEmblemData() {
    constexpr int STATS[] = {1, 2, 3, 4, 5, 6};
    m_sxShow->Fill<KitLabel>("Emblem/Line", STATS, [this](KitLabel& line, int stat) {
        const auto total = std::ranges::find_if(m_board.petEmblemAttr, [stat](const PetEmblemAttr& attr) {
            return attr.addType == stat && attr.valueType == BonusValue::POINTS;
        });
        line.SetText(XwEmblemChooser::Describe(stat, total == m_board.petEmblemAttr.end() ? 0 : total->addValue));
    });
}

PetEmblem XwPetEmblem::GetPatch(int position) const {
    const auto found = std::ranges::find(m_board.petEmblem, position, &PetEmblem::position);
    return found == m_board.petEmblem.end() ? PetEmblem{} : *found;
}

void XwPetEmblem::SetHoleData() {
    std::vector<int> qualities;
    std::array<int, HOLES> places;
    std::iota(places.begin(), places.end(), 1);
    m_holes->Fill<KitSprite>("Emblem/Place", places, [&](KitSprite& place, int position) {
        const PetEmblem patch = GetPatch(position);
        const auto item = patch.id ? XwItemDataMgr::GetLocalItemInfo(patch.itemId) : nullptr;
        Object& object = place.GetObject();
        object.SetId(position);
        place.SetSpriteName(item ? "slot_" + std::to_string(item->m_qulity) : "slot_empty");
        SetActive(object.Find("Lock"), !patch.position);
        SetActive(object.Find("Icon"), bool(item));
        if (item) {
            XwCommon::ShowItem(object.Find("Icon")->Get<KitSprite>(), patch.itemId);
            qualities.push_back(item->m_qulity);
        }
        constexpr uint32_t COLOURS[] = {0xFFFFFF, 0xE0453C, 0x568EE0, 0xFAC454};
        const auto& rows = SharedTables::SendTask->m_petEmblemIntensifyList;
        const auto row = std::ranges::find(rows, position, &XwPetEmblemIntensifyData::m_emblemIntensifyLeve);
        if (row != rows.end())
            object.Find("Colour")->Get<KitSprite>()->SetColor(Color::Rgb(COLOURS[std::clamp(row->m_emblemType, 0, 3)]));
    });
    ShowEffects(qualities);
}

// Lists the extra effects of having enough patches of a certain quality. Each open place with such effects adds one
// line, for the highest one that is reached.
void XwPetEmblem::ShowEffects(const std::vector<int>& qualities) {
    const XwSendInfo& table = *SharedTables::SendTask;
    std::vector<std::string> lines;
    for (const XwPetEmblemIntensifyData& place : table.m_petEmblemIntensifyList) {
        if (!place.m_unlockEffectId || place.m_emblemIntensifyLeve > int(m_board.petEmblem.size())) continue;
        RowPtr<XwPetEmblemLockEffectData> best;
        for (const XwPetEmblemLockEffectData& effect : table.m_petEmblemLockEffectList)
            if (effect.m_unlockEffectId == place.m_unlockEffectId && std::ranges::count_if(qualities, [&](int quality) {
                                                                         return quality >= effect.m_needEmblemQuality;
                                                                     }) >= effect.m_needEblemNum)
                best = &effect;
        if (best) lines.push_back(best->m_effectDecribe);
    }
    SetActive(m_noTsTip, lines.empty());
    m_tsShow->Fill<KitLabel>("Emblem/Line", lines, [](KitLabel& line, const std::string& text) { line.SetText(text); });
}

void XwPetEmblem::ShowNextPlace() {
    const int level = int(m_board.petEmblem.size());
    const auto& rows = SharedTables::SendTask->m_petEmblemIntensifyList;
    const auto next = std::ranges::find(rows, level + 1, &XwPetEmblemIntensifyData::m_emblemIntensifyLeve);
    m_lv->SetText(Text("EMBLEM_PLACES", level));
    SetActive(m_hatchUI, next != rows.end());
    SetActive(m_maxHatchUI, next == rows.end());
    if (next != rows.end()) m_itemShow->Create(next->m_intensifyItemId, next->m_intensifyItemNum);
}

void XwPetEmblem::OnClickHoleButton(int position) {
    const PetEmblem patch = GetPatch(position);
    if (!patch.position) return XwPopupWindow::ShowPopupWindow(Text("EMBLEM_PLACE_CLOSED", position));
    m_oldPower = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    m_chooser = XwChangeEmblemPanel::Create(position, m_bag.emblems, patch, m_card->id);
}
void XwPetEmblem::OnClickHatchButton() {
    m_oldPower = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(PetEmblemUpgradeCS{.cardId = m_card->id});
}
void XwPetEmblem::OnClickRlButton() { m_chooser = XwEmblemMothPanel::Create(m_bag.emblems); }
void XwPetEmblem::OnRule() { RuleWindow::Create(Text("EMBLEM_RULE")); }
