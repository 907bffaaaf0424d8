#include "XwLastEvolutionPanel.h"

#include <numeric>

#include "BonusType.h"
#include "FeatureStones.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEvolutionWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwTaskDataMgr.h"
#include "XwTeamsData.h"
#include "XwUIItemBaseSlot.h"
#include "XwVNElementType.h"
#include "ability_tables.h"
#include "item_tables.h"

XW_COMPONENT(XwLastEvolutionPanel)
XW_COMPONENT(XwLastEvoNodeLvPanel)
XW_COMPONENT(XwLastEvoAttributes)

using Self = XwLastEvolutionPanel;
using Mgr = XwCharacterDataMgr;

namespace {

// A permanent bonus: a stat, more damage dealt or less taken, or an ability.
struct Bonus {
    int kind = 0, element = 0;  // kind is a BonusType or ABILITY
    bool isFactor = false;
    float value = 0;
    int abilityId = 0;
};
constexpr int ABILITY = 16;  // here in place of BonusType::POWER_FIXED

// Returns the position in the order of bonuses, 0 if it has no effect.
int GetSortKey(const Bonus& bonus) {
    const bool counts = bonus.value != (bonus.isFactor ? 1.0f : 0.0f);
    if (IsStat(bonus.kind) && counts)
        return bonus.kind + (bonus.isFactor ? 6 : 0) + (bonus.element == XwVNElementType::E_ALL ? 0 : 12);
    if (bonus.kind >= BonusType::POWER && bonus.kind <= BonusType::DEALT_TO && bonus.isFactor && counts)
        return bonus.kind + 12;
    return bonus.kind == ABILITY && FeatureStones::GetAbility(bonus.abilityId) ? 28 : 0;
}

std::string Describe(const Bonus& bonus) {
    if (bonus.kind == ABILITY) {
        const auto ability = FeatureStones::GetAbility(bonus.abilityId);
        return Text("LAST_EVOLUTION_LEARNS", ability->m_vnAbilityName) + "\n" +
               Format("({0})", ability->m_vnAbilityDescribe);
    }
    const std::string element = Text("FETTER_TYPE_EX_" + std::to_string(bonus.element));
    const std::string what =
        IsStat(bonus.kind) ? element + " " + Text("EQUIPMENT_STYLE_" + std::to_string(bonus.kind))
                           : Text("ACTIVITY_TITLE_" + std::to_string(1178 + bonus.kind - BonusType::POWER), element);
    return what + (bonus.isFactor ? Format("+{0:f2}%", bonus.value * 100 - 100) : Format("+{0}", bonus.value));
}

// Whether all tasks of a chapter are done. A full bell doesn't imply this: after a reset, the creature has to do them
// again.
bool IsDone(const NodeInfos& node) {
    return std::ranges::all_of(node.taskList, [](const TaskData& deed) { return deed.progress >= deed.target; });
}

// Returns a line for each bonus, in a fixed order, green if they are reached.
std::string GetNodeAbilityDes(std::vector<Bonus> bonuses, bool isReached) {
    std::erase_if(bonuses, [](const Bonus& bonus) { return !GetSortKey(bonus); });
    std::ranges::stable_sort(bonuses, {}, GetSortKey);
    std::string text;
    for (size_t i = 0; i < bonuses.size(); ++i)
        text += Format(isReached ? "[347830]{0}. {1}[-]\n" : "{0}. {1}\n", i + 1, Describe(bonuses[i]));
    return text;
}

}  // namespace

// ---- The window

void Self::Create(const CardPtr& card, bool isMega2) {
    const auto condition = card ? Mgr::GetEvolutionConditionInfo(card->cardId) : nullptr;
    const Ref<Object> made = condition ? Make("Characters/LastEvolutionPanel") : nullptr;
    if (!made) return;
    const auto panel = made->Get<Self>();
    panel->m_CurrentCard = card;
    panel->m_isMega2Pet = isMega2;
    panel->m_lastEvolutionNodeId = condition->m_conditionId;
    panel->m_nodeNum = condition->m_nodeNum;
    std::vector<int> nodes(size_t(std::max(0, condition->m_nodeNum)));
    std::iota(nodes.begin(), nodes.end(), 1);
    panel->m_nodeBtnList->Fill<KitToggle>("Characters/NodeButton", nodes, [](KitToggle& button, int node) {
        button.GetObject().SetId(node);
        button.GetObject().GetBelow<KitLabel>()->SetText(Text("LAST_EVOLUTION_NODE", node));
        button.SetValue(node == 1);
    });
    // Chapters need a second awakening. A creature that was reset has lost it, even in its last form.
    SetActive(panel->m_cannotLastEvolutionTip, !card->awakenAgain);
    SetActive(panel->m_chapters, card->awakenAgain);
    if (!card->awakenAgain) return;
    if (!isMega2) panel->AskNodes();
    panel->SetNodeData();
    panel->SetAllProgress();
}
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::Created() {
    OnReply(&Self::OnNodes);
    OnReply(&Self::OnNodeUpgrade);
    OnReply(EvolutionNodeCS::MESSAGE, &Self::OnEvolved);
    OnReply(&Self::OnAttributes);
    SetActive(m_nodeLvBtn, false);
    SetActive(m_evolutionBtn, false);
}
void Self::AskNodes() { HttpMgr::HttpCmdWaitingRequest(EvolutionNodeInfoCS{.cardId = m_CurrentCard->id}); }

RowPtr<NodeInfos> Self::GetNode() const { return FindRow(m_allNodeData, &NodeInfos::nodeId, m_nowNodeNum); }
int Self::GetNodeLvMaxExp(int node) const {
    const auto row = Mgr::GetCharacterEvoNode(m_lastEvolutionNodeId, node);
    return row ? Mgr::GetCharacterEvoNodeStrengthen(row->m_nodeStrengthenConditionId) : 0;
}

void Self::OnClickNodeButton(int node) {
    m_nowNodeNum = node;
    for (const auto& button : m_nodeBtnList->GetObject().GetOfChildren<KitToggle>())
        button->SetValue(button->GetObject().GetId() == node);
    SetNodeData();
}

void Self::SetNodeData() {
    SetActive(m_nodeLvBtn, false);
    m_taskShow->SetText("");
    m_abilityShow->SetText("");
    const auto row = Mgr::GetCharacterEvoNode(m_lastEvolutionNodeId, m_nowNodeNum);
    if (!row) return;
    const auto node = GetNode();
    std::string deeds;
    bool isDone = m_isMega2Pet;
    if (node && !node->taskList.empty() && !m_isMega2Pet) {
        isDone = true;
        for (size_t i = 0; i < node->taskList.size(); ++i) {
            const TaskData& task = node->taskList[i];
            const auto quest = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
            if (!quest) continue;
            const bool isFinished = task.progress >= task.target;
            isDone = isDone && isFinished;
            deeds += Format(isFinished ? "[347830]{0}. {1} ({2}/{3})[-]\n" : "{0}. {1} ({2}/{3})\n", i + 1,
                            quest->questTarget, task.progress, task.target);
        }
        SetActive(m_nodeLvBtn, isDone && node->progress < GetNodeLvMaxExp(m_nowNodeNum));
    } else {
        int number = 0;
        for (const int id : {row->m_questNode_1, row->m_questNode_2, row->m_questNode_3}) {
            ++number;
            if (const auto quest = XwTaskDataMgr::GetTaskItemInfo(id))
                deeds += Format(isDone ? "[347830]{0}. {1}[-]\n" : "{0}. {1}\n", number, quest->questTarget);
        }
    }
    m_taskShow->SetText(deeds);
    std::vector<Bonus> bonuses;
    for (const auto* gain : Mgr::GetCharacterEvoNodeAbility(row->m_nodeUnlockConditionId))
        bonuses.push_back({gain->m_elementType, gain->m_vnElement, gain->m_valueType == BonusValue::FACTOR,
                           gain->m_elementValue, gain->m_vnAbilityId});
    m_abilityShow->SetText(GetNodeAbilityDes(std::move(bonuses), isDone));
}

// The first bell that isn't full determines the progress.
void Self::SetAllProgress() {
    if (m_isMega2Pet) return m_proShow->SetValue(1);
    SetActive(m_evolutionBtn, false);
    for (const NodeInfos& node : m_allNodeData) {
        const int most = GetNodeLvMaxExp(node.nodeId);
        if (node.progress >= most) continue;
        const float share = 1 / float(std::max(1, m_nodeNum));
        return m_proShow->SetValue(share * (float(node.nodeId - 1) + float(node.progress) / float(most)));
    }
    const bool isAll = m_nodeNum > 0 && int(m_allNodeData.size()) == m_nodeNum;
    m_proShow->SetValue(isAll ? 1 : 0);
    SetActive(m_evolutionBtn, isAll && std::ranges::all_of(m_allNodeData, &IsDone));
}

// ---- Replies

void Self::OnNodes(const EvolutionNodeInfoSC& reply) {
    m_allNodeData.assign(reply.nodeInfos.begin(), reply.nodeInfos.end());
    SetNodeData();
    SetAllProgress();
}

void Self::OnNodeUpgrade(const EvolutionNodeUpgradeSC& reply) {
    if (!reply.nodeInfos) return;
    const auto known = std::ranges::find(m_allNodeData, reply.nodeInfos->nodeId, &NodeInfos::nodeId);
    if (known == m_allNodeData.end()) return;
    known->progress = reply.nodeInfos->progress;
    const int most = GetNodeLvMaxExp(known->nodeId);
    if (m_nodeLv) m_nodeLv->SetWebData(*known, most, m_CurrentCard->id);
    SetNodeData();
    SetAllProgress();
    if (known->progress >= most) AskNodes();  // gets the next chapter
}

void Self::OnAttributes(const EvolutionAttrSC& reply) { XwLastEvoAttributes::Create(reply); }

void Self::OnEvolved() {
    const auto species = Mgr::GetLocalCharacter(m_before.cardId);
    const CardPtr card = m_CurrentCard;
    const Card before = m_before;
    const int power = m_oldPowerValue;
    CloseWindow();
    if (species) XwCharacterEvolutionWindow::Create(card, before, species->m_superiorId, power);
}

// ---- Buttons

void Self::OnClickNodeLvButton() {
    const auto node = GetNode();
    const Ref<Object> made = node ? Make("Characters/LastEvoNodeLv") : nullptr;
    if (!made) return;
    m_nodeLv = made->Get<XwLastEvoNodeLvPanel>();
    m_nodeLv->SetWebData(*node, GetNodeLvMaxExp(m_nowNodeNum), m_CurrentCard->id);
}
void Self::OnClickEcolutionButton() {
    m_before = *m_CurrentCard;
    m_oldPowerValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(EvolutionNodeCS{.cardId = m_CurrentCard->id});
}
void Self::OnClickOpenAllShowButton() { HttpMgr::HttpCmdWaitingRequest(EvolutionAttrCS{.cardId = m_CurrentCard->id}); }
void Self::OnClickOpenRuleButton() { XwTeamRuleWin::CreateWin("LAST_EVOLUTION_RULE"); }

// ---- The bell of a chapter

void XwLastEvoNodeLvPanel::Created() {
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &XwLastEvoNodeLvPanel::CloseWindow);
    m_lvItemTran->Fill<XwUIItemBaseSlot>(
        "Windows/XwItemIcon", XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_LASTEVO_LV),
        [this](XwUIItemBaseSlot& slot, const XwLocalItemInfo* item) {
            slot.Create(ItemMsg{.itemId = item->m_id});
            slot.HideNameLabel(false);
            slot.GetIconSetCS()->m_strengthenLabel->SetText(Format("+{0}", item->m_crystalPower));
            slot.m_OnClickCallback =
                Callback<XwUIItemBaseSlot&>(this, [this](XwUIItemBaseSlot& clicked) { Use(clicked.GetItemSerId()); });
        });
}
void XwLastEvoNodeLvPanel::CloseWindow() { Destroy(GetObject()); }

void XwLastEvoNodeLvPanel::SetWebData(const NodeInfos& node, int maxExp, CreatureId cardId) {
    m_nowNode = node.nodeId;
    m_cardId = cardId;
    const bool isFull = node.progress >= maxExp;
    m_proBar->SetValue(maxExp > 0 ? float(node.progress) / float(maxExp) : 1);
    m_nodeLvProShow->SetText(Format("{0}/{1}", node.progress, maxExp));
    SetActive(m_nodeLvBtn, !isFull);
    SetActive(m_maxNodeLvTip, isFull);
    for (const auto& slot : m_lvItemTran->GetObject().GetOfChildren<XwUIItemBaseSlot>())
        slot->SetAmountLabelText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(slot->GetItemSerId())));
}

void XwLastEvoNodeLvPanel::Use(int itemId) {
    if (IsActive(m_maxNodeLvTip)) return;
    if (!XwItemDataMgr::IsBackpackItemExist(itemId))
        return XwMoney::ShowMissing(itemId, Text("LAST_EVOLUTION_USED_UP"));
    HttpMgr::HttpCmdWaitingRequest(EvolutionNodeUpgradeCS{.cardId = m_cardId, .nodeId = m_nowNode, .itemId = itemId});
}
void XwLastEvoNodeLvPanel::OnClickNodeLvButton() {
    const auto cores = XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_LASTEVO_LV);
    const bool hasAny = std::ranges::any_of(
        cores, [](const XwLocalItemInfo* item) { return XwItemDataMgr::IsBackpackItemExist(item->m_id); });
    if (!hasAny) return XwMoney::ShowMissing(cores.at(0)->m_id, Text("LAST_EVOLUTION_NO_CORE"));
    HttpMgr::HttpCmdWaitingRequest(EvolutionNodeUpgradeCS{.cardId = m_cardId, .nodeId = m_nowNode});
}

// ---- The sum of all bonuses

void XwLastEvoAttributes::Create(const EvolutionAttrSC& sum) {
    const Ref<Object> made = Make("Characters/LastEvoAttributes");
    if (!made) return;
    std::vector<Bonus> bonuses;
    for (const EvolutionAttr& gain : sum.evolutionAttr)
        bonuses.push_back({gain.addType, gain.vorlElement, gain.valueType == BonusValue::FACTOR, gain.addValue});
    const auto window = made->Get<XwLastEvoAttributes>();
    const std::string text = GetNodeAbilityDes(std::move(bonuses), true);
    window->m_allShowTip->SetText(text.empty() ? Text("LAST_EVOLUTION_NOTHING") : text);
    window->m_fight_Num->SetText(ToText(sum.FightingCapacity));
}
void XwLastEvoAttributes::CloseWindow() { Destroy(GetObject()); }
