#include "XwCharacterShowAbilityWindow.h"

#include "ResourceMgr.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwMoney.h"
#include "XwTeamsData.h"
#include "creature_growth.h"
#include "creature_growth_tables.h"
#include "property_root.h"

XW_COMPONENT(XwAttrNode)
XW_COMPONENT(XwCharacterShowAbilityWindow)

namespace {

struct Stat {
    const char* name;
    int XwLocalAbilityInfo::*value;
    int XwLocalAbilityInfo::*limit;
};
using Base = XwLocalAbilityInfo;
constexpr Stat STATS[] = {{"HP_EX", &Base::m_hp, &Base::m_hpLimit},
                          {"PHYSICAL_DMG_EX", &Base::m_physicalDmg, &Base::m_physicalDamageLimit},
                          {"PHYSICAL_DEF_EX", &Base::m_physicalDef, &Base::m_physicalDefenceLimit},
                          {"MAGICAL_DMG_EX", &Base::m_magicalDmg, &Base::m_specialDamageLimit},
                          {"MAGICAL_DEF_EX", &Base::m_magicalDef, &Base::m_specialDefenceLimit},
                          {"SPEED_EX", &Base::m_speed, &Base::m_speedLimit}};

int GetTeamPower() { return XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE); }

}  // namespace

void XwAttrNode::Init(int type, int value, bool canAdd) {
    constexpr float FULL = 255;
    m_style = type;
    m_name->SetText(Text(STATS[type - 1].name));
    ProgressLabel->SetText(std::to_string(value));
    AttrSlider->SetValue(float(value) / FULL);
    SetActive(AddBtn, canAdd);
}

void XwCharacterShowAbilityWindow::Create(const CardPtr& card, bool canOperate) {
    const Ref<Object> made = card ? ResourceMgr::CreateUiPrefab("AbilitWindow_UI_Root") : nullptr;
    if (!made) return;
    const auto window = made->Get<XwCharacterShowAbilityWindow>();
    window->m_card = card;
    window->m_canOperate = canOperate && window->IsLegend();
    window->Show();
}

void XwCharacterShowAbilityWindow::Created() {
    OnReply(&XwCharacterShowAbilityWindow::OnAdded);
    OnReply(resetAbilityCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("STRENGTH_RESET_DONE")); });
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &XwCharacterShowAbilityWindow::OnCardUpdated);
}

bool XwCharacterShowAbilityWindow::IsLegend() const {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(m_card->cardId);
    return species && species->m_legendQuestList > 0;
}

void XwCharacterShowAbilityWindow::Show() {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(m_card->cardId);
    if (!species || !species->m_abilityInfo) return;
    const XwLocalAbilityInfo own = XwCharacterDataMgr::CombinBaseAbilityInfo(*m_card, *species->m_abilityInfo);
    const int left = m_card->remainAbilityNum;
    m_nodes->Fill<XwAttrNode>("Characters/AttrNode", STATS, [&](XwAttrNode& node, const Stat& stat, int index) {
        node.Init(index + 1, own.*stat.value,
                  m_canOperate && left > 0 && own.*stat.value < (*species->m_abilityInfo).*stat.limit);
    });
    m_powerLabel->SetText(Text("TOTAL_ABILITY", XwCharacterDataMgr::GetLocalAbilityTotal(*m_card)));
    SetActive(ResetBtn, m_canOperate);
    SetActive(m_canAllotLabel, m_canOperate);
    m_canAllotLabel->SetText(Text("STRENGTH_POINTS", left));
}

// ---- Points of legendary creatures

void XwCharacterShowAbilityWindow::AddBtn(Object& button) {
    oldPvePower = GetTeamPower();
    m_pointsAfter = m_card->remainAbilityNum - 1;
    HttpMgr::HttpCmdWaitingRequest(
        requestAbilityCS{.cardId = m_card->id, .type = button.GetAbove<XwAttrNode>()->GetStyle()});
}
void XwCharacterShowAbilityWindow::OnAdded(const requestAbilitySC& reply) {
    m_card->ability = reply.ability;
    m_card->remainAbilityNum = m_pointsAfter;  // the server needn't send the creature again
    Changed();
}

void XwCharacterShowAbilityWindow::ResetBtnClick() {
    using Mgr = XwCharacterDataMgr;
    const int born =
        m_card->awakenAgain ? Mgr::GetAwakenAgainAbilityTotal(*m_card) : Mgr::GetOldLocalAbilityTotal(*m_card);
    const int added = Mgr::GetLocalAbilityTotal(*m_card) - born;
    if (added <= 0) return XwPopupWindow::ShowPopupWindow(Text("STRENGTH_RESET_NOTHING"));
    const auto price =
        FindRow(SharedTables::Property->m_AbilityCostDataList, &XwAbilityCostData::m_abilityCount, added);
    if (price)
        XwMoney::AskForDiamond(price->m_abilityCountCost, Text("STRENGTH_RESET_ASK", price->m_abilityCountCost, added),
                               Callback(this, &XwCharacterShowAbilityWindow::ComfirmReset));
}
void XwCharacterShowAbilityWindow::ComfirmReset() {
    oldPvePower = GetTeamPower();
    HttpMgr::HttpCmdWaitingRequest(resetAbilityCS{.cardId = m_card->id});
}
void XwCharacterShowAbilityWindow::OnCardUpdated(const Card& card) {
    if (card.id == m_card->id) Changed();
}

void XwCharacterShowAbilityWindow::Changed() {
    Show();
    if (!oldPvePower) return;
    Messenger::Broadcast(XwMacro::E_LEGEND_UPDATA_POWER, std::exchange(oldPvePower, 0));
}
void XwCharacterShowAbilityWindow::Close() { Destroy(GetObject()); }
