#include "XwTianziPanel.h"

#include "BonusType.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "knack_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwTianziPanel)

void XwTianziPanel::Created() {
    OnReply(&XwTianziPanel::OnInfo);
    OnReply(PetTalentUnlockCS::MESSAGE, &XwTianziPanel::OnGrown);
    OnReply(PetTalentReplaceCS::MESSAGE, &XwTianziPanel::OnGrown);
}
void XwTianziPanel::Show(const CardPtr& card) {
    if (!m_card || m_card->id != card->id) {
        m_lockPos.clear();
        m_nowSelectTianZi = 0;
    }
    m_card = card;
    HttpMgr::HttpCmdWaitingRequest(PetTalentInfoCS{.cardId = card->id});
}
void XwTianziPanel::OnInfo(const PetTalentInfoSC& reply) {
    m_info = reply;
    if (const auto chosen = FindTalent(m_nowSelectTianZi); chosen && chosen->locked) m_nowSelectTianZi = 0;
    if (!m_nowSelectTianZi && !CountOpened() && !m_info.petTalent.empty())  // none to exchange yet: offer to learn one
        m_nowSelectTianZi = m_info.petTalent[0].pos;
    ShowAllTianZiData();
}
void XwTianziPanel::OnGrown() {
    constexpr float EFFECT_TIME = 1.2f;
    if (const Ref<Object> row = m_rows->GetObject().Find(std::exchange(m_taught, 0))) {
        const Ref<Object> sparks = Make("Effects/UI/Better", GetObject());  // not in the row, which will be replaced
        sparks->SetPosition(row->GetPosition());
        Destroy(sparks, EFFECT_TIME);
    }
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPower);
}

RowPtr<PetTalent> XwTianziPanel::FindTalent(int pos) const { return FindRow(m_info.petTalent, &PetTalent::pos, pos); }
int XwTianziPanel::CountOpened() const { return int(std::ranges::count(m_info.petTalent, true, &PetTalent::locked)); }

std::string XwTianziPanel::GetValueShow(const PetTalent& talent) {
    using enum BonusType;
    using enum BonusValue;
    // If `value2` isn't 0, it is the amount, and `value` is an element.
    const float amount = talent.value2 != 0 ? talent.value2 : talent.value;
    const std::string element = Text("FETTER_TYPE_EX_" + std::to_string(talent.value2 != 0 ? int(talent.value) : 0));
    const auto percent = [&](const std::string& what) {
        return amount == 1 ? std::string() : what + Format(" [3C8C2C]+{0:f2}%[-]", amount * 100 - 100);
    };
    const auto points = [&](const std::string& what) { return what + Format(" [3C8C2C]+{0}[-]", amount); };
    if (IsStat(talent.addType)) {
        const std::string stat = Text("EQUIPMENT_STYLE_" + std::to_string(talent.addType));
        if (talent.valueType == FACTOR) return percent(stat);
        return talent.valueType == POINTS && amount != 0 ? points(stat) : "";
    }
    if (talent.addType == POWER_FIXED && talent.valueType == POINTS) return points(Text("TALENT_MOVE_POWER"));
    if (talent.valueType != FACTOR) return "";
    switch (talent.addType) {
        case POWER: return percent(Text("ACTIVITY_TITLE_1178", element));
        case TAKEN_FROM: return percent(Text("ACTIVITY_TITLE_1179", element));
        case DEALT_TO: return percent(Text("ACTIVITY_TITLE_1180", element));
        case DEALT_WITH: return percent(Text("TALENT_ELEMENT_HURTS_MORE", element));
        case TAKEN_WITH: return percent(Text("TALENT_ELEMENT_HURTS_LESS", element));
        case CRITICAL: return percent(Text("TALENT_CRITICAL"));
        default: return "";
    }
}

void XwTianziPanel::ShowAllTianZiData() {
    m_rows->Fill<KitSprite>("Talent/Row", m_info.petTalent, [this](KitSprite& row, const PetTalent& talent) {
        Object& object = row.GetObject();
        object.SetId(talent.pos);
        row.SetSpriteName(talent.pos == m_nowSelectTianZi ? "row_chosen" : "row");
        object.Find("Now")->Get<KitLabel>()->SetText(talent.locked ? GetValueShow(talent) : Text("NO_KNACK_YET"));
        const PetTalent next{.addType = talent.refineAddType,
                             .value = talent.refineValue,
                             .valueType = talent.refineValueType,
                             .value2 = talent.refineValue2};
        const bool isNew = talent.locked && !m_info.replaced && (next.value != 0 || next.value2 != 0);
        const bool isReady = XwPlayer::Instance->m_lv >= talent.unlockLv;
        std::string offer;
        if (!talent.locked) offer = isReady ? Text("TALENT_READY") : Text("TALENT_FROM_LEVEL", talent.unlockLv);
        else if (isNew) offer = GetValueShow(next);
        object.Find("Next")->Get<KitLabel>()->SetText(offer);
        SetActive(object.Find("Arrow"), isNew);
        const Ref<Object> stays = object.Find("Stays");
        SetActive(stays, talent.locked);
        stays->Get<KitSprite>()->SetSpriteName(std::ranges::count(m_lockPos, talent.pos) ? "lock" : "unlock");
    });
    ShowCosts();
}

void XwTianziPanel::ShowCosts() {
    std::vector<std::pair<int, int>> costs;
    const XwSendInfo& table = *SharedTables::SendTask;
    if (m_nowSelectTianZi) {
        const auto row =
            std::ranges::find(table.m_TianZiUnlockList, m_nowSelectTianZi, &XwTianZiUnlockData::m_talentPosition);
        if (row != table.m_TianZiUnlockList.end())
            costs = {{row->m_unlockItem_1, row->m_unlockItemNum_1}, {row->m_unlockItem_2, row->m_unlockItemNum_2},
                     {row->m_unlockItem_3, row->m_unlockItemNum_3}, {row->m_unlockItem_4, row->m_unlockItemNum_4},
                     {row->m_unlockItem_5, row->m_unlockItemNum_5}, {row->m_unlockItem_6, row->m_unlockItemNum_6}};
    } else {
        const auto row = std::ranges::find_if(table.m_TianZiCostList, [this](const XwTianZiCostData& cost) {
            return cost.m_talentNum == CountOpened() && cost.m_lockTalentNum == int(m_lockPos.size());
        });
        if (row != table.m_TianZiCostList.end())
            costs = {{row->m_costItem_1, row->m_costItemNum_1},
                     {row->m_costItem_2, row->m_costItemNum_2},
                     {row->m_costItem_3, row->m_costItemNum_3},
                     {row->m_costItem_4, row->m_costItemNum_4}};
    }
    std::erase_if(costs, [](const auto& cost) { return !cost.first; });
    m_costs->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", costs, [](XwUIBreakMatSlot& slot, const auto& cost) {
        slot.Create(cost.first, cost.second);
    });
    SetActive(m_openSet, m_nowSelectTianZi != 0);
    SetActive(m_thinkSet, m_nowSelectTianZi == 0);
}

void XwTianziPanel::OnClickTianZiSanButton(int pos) {
    const auto talent = FindTalent(pos);
    m_nowSelectTianZi = talent && !talent->locked ? talent->pos : 0;
    ShowAllTianZiData();
}
void XwTianziPanel::OnClickLock(int pos) {
    if (!std::erase(m_lockPos, pos)) {
        if (int(m_lockPos.size()) >= CountOpened() - 1)
            return XwPopupWindow::ShowPopupWindow(Text("TALENT_LOCK_FEWER"));  // at least one must change
        m_lockPos.push_back(pos);
    }
    m_nowSelectTianZi = 0;
    ShowAllTianZiData();
}

void XwTianziPanel::OnClickTzLockButton() {
    m_taught = m_nowSelectTianZi;
    m_oldPower = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(PetTalentUnlockCS{.cardId = m_card->id, .pos = m_nowSelectTianZi});
}
void XwTianziPanel::OnClickSlimYesButton() {
    if (!CountOpened()) return XwPopupWindow::ShowPopupWindow(Text("TALENT_NONE_YET"));
    HttpMgr::HttpCmdWaitingRequest(
        PetTalentRefineCS{.cardId = m_card->id, .posions = {m_lockPos.begin(), m_lockPos.end()}});
}
void XwTianziPanel::OnClickSlimChangeButton() {
    if (!CountOpened()) return XwPopupWindow::ShowPopupWindow(Text("TALENT_NONE_YET"));
    if (m_info.replaced) return XwPopupWindow::ShowPopupWindow(Text("TALENT_NOTHING_NEW"));
    XwCommon::Ask(Text("TALENT_TAKE_ASK"), Callback(this, &XwTianziPanel::GoTiHuan));
}
void XwTianziPanel::GoTiHuan() {
    m_taught = 0;
    m_oldPower = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(PetTalentReplaceCS{.cardId = m_card->id});
}
void XwTianziPanel::OnRule() { RuleWindow::Create(Text("TALENT_RULE")); }
