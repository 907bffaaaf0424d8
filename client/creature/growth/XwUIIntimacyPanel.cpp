#include "XwUIIntimacyPanel.h"

#include <sstream>

#include "PetIntimacyZH.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwConfig.h"
#include "XwUIBreakMatSlot.h"
#include "XwUtils.h"
#include "closeness.h"
#include "creature.h"

XW_COMPONENT(XwUIIntimacyPanel)

namespace {

constexpr int PERCENT = 2;

const XwConfig<XwLocalIntimacyInfo> s_table("/Xml/RC2/intimacy.pb");

// Returns the position of a node. Columns count from the left, starting at 1; row 2 is in the middle.
Vec2 GetPlace(const XwLocalIntimacy& node) {
    constexpr float COLUMN = 150, ROW = 86;
    const size_t comma = node.m_position.find(',');
    const int column = XwUtils::ParseInt(node.m_position.substr(0, comma));
    const int row = comma == std::string::npos ? 2 : XwUtils::ParseInt(node.m_position.substr(comma + 1));
    return {float(column - 1) * COLUMN, float(2 - row) * ROW};
}

std::vector<int> GetBefore(const XwLocalIntimacy& node) {
    std::vector<int> ids;
    std::istringstream text(node.m_preNodeId);
    for (std::string id; std::getline(text, id, ',');)
        if (const int number = XwUtils::ParseInt(id)) ids.push_back(number);
    return ids;
}

int GetAmount(const XwLocalIntimacy& node) {  // in percent for factors: 5 for 1.05
    return node.m_valueType == PERCENT ? int(std::lround((node.m_attrValue - 1) * 100)) : int(node.m_attrValue);
}
std::string Describe(int stat, bool isPercent, int amount) {
    return Text("ZCRYSTAL_PET_ABILITY" + std::to_string(stat)) + Format(" +{0}", amount) + (isPercent ? "%" : "");
}

}  // namespace

float XwUIIntimacyPanel::GetFactor(const Card& card, int rarity, int stat) {
    float factor = 1;
    for (const XwLocalIntimacy& node : s_table->m_intimacy)
        if (node.m_petRankShow == rarity && node.m_attrType == stat && node.m_valueType == PERCENT &&
            std::ranges::count(card.intimacyNodes, node.m_nodeId))
            factor *= node.m_attrValue;
    return factor;
}

void XwUIIntimacyPanel::Created() {
    OnReply(AddIntimacyCS::MESSAGE, &XwUIIntimacyPanel::OnActivated);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE_DH, this, &XwUIIntimacyPanel::ShowNode);
}

void XwUIIntimacyPanel::Show(const CardPtr& card) {
    if (!m_card || m_card->id != card->id) m_chosenId = 1;
    m_card = card;
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    m_nodes = FindRows(s_table->m_intimacy,
                       [&](const XwLocalIntimacy& node) { return species && node.m_petRankShow == species->m_rare; });
    ShowTree();
    ShowNode();
    ShowTotals();
}

RowPtr<XwLocalIntimacy> XwUIIntimacyPanel::FindNode(int nodeId) const {
    const auto found = std::ranges::find(m_nodes, nodeId, &XwLocalIntimacy::m_nodeId);
    return found == m_nodes.end() ? nullptr : *found;
}
XwUIIntimacyPanel::State XwUIIntimacyPanel::GetState(const XwLocalIntimacy& node) const {
    const auto isOpened = [this](int id) { return std::ranges::count(m_card->intimacyNodes, id) > 0; };
    if (isOpened(node.m_nodeId)) return OPENED;
    return std::ranges::all_of(GetBefore(node), isOpened) ? READY : LOCKED;
}

void XwUIIntimacyPanel::ShowTree() {
    m_tree->DestroyChildren();
    for (const XwLocalIntimacy* node : m_nodes)  // the lines come first, so that the nodes cover them
        for (const int id : GetBefore(*node)) {
            const auto before = FindNode(id);
            if (!before) continue;
            const Vec2 from = GetPlace(*before), way = GetPlace(*node) - from;
            const Ref<Object> twig = Make("Intimacy/Twig", m_tree);
            twig->SetLocalPosition(from + way * 0.5f);
            twig->SetLocalAngles({0, 0, std::atan2(way.y, way.x) * 180 / 3.14159265f});
            twig->Get<KitSprite>()->SetWidth(int(std::hypot(way.x, way.y)));
        }
    constexpr const char* ICONS[] = {"", "health", "strength", "guard", "spirit", "spirit_guard", "speed"};
    for (const XwLocalIntimacy* node : m_nodes) {
        const State state = GetState(*node);
        const Ref<Object> made = Make("Intimacy/Node", m_tree);
        made->SetId(node->m_nodeId);
        made->SetLocalPosition(GetPlace(*node));
        made->Get<KitSprite>()->SetSpriteName(state == OPENED ? "slot_5" : state == READY ? "slot_2" : "slot_empty");
        made->Find("Icon")->Get<KitSprite>()->SetSpriteName(ICONS[std::clamp(int(node->m_attrType), 0, 6)]);
        made->Find("Icon")->Get<KitSprite>()->SetGray(state == LOCKED);
        SetActive(made->Find("Chosen"), node->m_nodeId == m_chosenId);
    }
}

void XwUIIntimacyPanel::ShowNode() {
    const auto node = FindNode(m_chosenId);
    m_lblCurNodeAttr->SetText(node ? Describe(node->m_attrType, node->m_valueType == PERCENT, GetAmount(*node)) : "");
    static const rec::List<XwLocalIntimacy::ActivateInfo> nothing;
    const State state = node ? GetState(*node) : LOCKED;
    m_gridCost->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", node && state != OPENED ? node->m_activateList : nothing,
        [](XwUIBreakMatSlot& slot, const auto& cost) { slot.Create(cost.m_itemId, cost.m_itemCount); });
    const char* texts[] = {"ALREADY_OWNED", "INTIMACY_OPEN", "INTIMACY_LATER"};
    XwCommon::SetButtonState(m_activeBtn, state == READY ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text(texts[state]));
    KitButton::SetUIButtonUsable(&m_activeBtn->GetObject(), state == READY);
}

void XwUIIntimacyPanel::ShowTotals() {
    std::map<std::pair<bool, int>, int> totals;  // sorts percentages after absolute values
    for (const XwLocalIntimacy* node : m_nodes)
        if (GetState(*node) == OPENED) totals[{node->m_valueType == PERCENT, node->m_attrType}] += GetAmount(*node);
    SetActive(m_objNoAddTip, totals.empty());
    m_gridAttr->Fill<KitLabel>("Intimacy/Total", totals, [](KitLabel& line, const auto& total) {
        line.SetText(Describe(total.first.second, total.first.first, total.second));
    });
}

void XwUIIntimacyPanel::OnClickNode(int nodeId) {
    m_chosenId = nodeId;
    ShowTree();
    ShowNode();
}

void XwUIIntimacyPanel::ClickActiveNode() {
    m_oldPower = XwCharacterDataMgr::GetPetPowerNum(*m_card);
    HttpMgr::HttpCmdWaitingRequest(AddIntimacyCS{.petId = m_card->id, .nodeId = m_chosenId});
}
void XwUIIntimacyPanel::OnActivated() {
    XwCharacterWindow::GetInstance()->ShowGrowth();
    XwCombatPowerUpdateWindow::Create(m_oldPower, XwCharacterDataMgr::GetPetPowerNum(*m_card));
}
void XwUIIntimacyPanel::OnRule() { RuleWindow::Create(Text("INTIMACY_RULE")); }
void XwUIIntimacyPanel::OnConverter() { PetIntimacyZH::Create(); }
