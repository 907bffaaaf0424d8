#include "XwUIResearchStudy.h"

#include "HasRoom.h"
#include "StudyPopups.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwUIResearch.h"
#include "items_root.h"
#include "treasure_box_tables.h"

XW_COMPONENT(XwUIResearchStudy)
XW_COMPONENT(UIBoxPanelControl)

using Self = XwUIResearchStudy;

static constexpr size_t WISHES = 3;

void Self::Created() {
    OnReply(&Self::OnPledges);
    OnReply(&Self::OnBought);
    OnReply(SetPledgeMinCS::MESSAGE, &Self::OnSet);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::UpdateInterface);
    for (const auto& tab : m_Btns)
        tab->onChange = [this](bool on) {
            if (on) UpdateInterface();
        };
}
// If the page is opened for an item, selects the tab of a box that can contain it. If the item can be had by exchange,
// also opens the exchange.
void Self::F_Open() {
    XwUIResearchBase::F_Open();
    const auto& table = *XwItemDataMgr::m_data;
    const int asked = int(XwUIResearch::TakeAskedId());
    const auto inside = FindRow(table.m_TreasureCtrl, &XwLocalTreasureCtrl::m_itemId, asked);
    const auto box =
        inside ? FindRow(table.m_TreasureSys, &XwLocalTreasureSys::m_treasureStudyCtrlId, inside->m_treasureStudyCtrlId)
               : nullptr;
    if (box) m_Btns[size_t(box->m_treasureType - 1)]->SetValue(true);
    if (FindRow(table.m_TreasureExchange, &XwLocalTreasureExchange::m_exchangeItemId, asked))
        UIStudyExchangePopup::F_Create(asked);
    OnSet();
}
void Self::OnSet() { HttpMgr::HttpCmdWaitingRequest(GetPledgeMinCS{}); }

void Self::OnPledges(const GetPledgeMinSC& reply) {
    for (const TreasurePledgeMin& pledge : reply.list)
        if (HasRoom(m_SetData) || m_SetData.contains(pledge.treasureId)) m_SetData[pledge.treasureId] = pledge;
    UpdateInterface();
}
const TreasurePledgeMin* Self::GetTreasurePledgeMin(int boxId) const {
    const auto found = m_SetData.find(boxId);
    return found == m_SetData.end() ? nullptr : &found->second;
}

void Self::UpdateInterface() {
    if (!GetObject().IsActive()) return;
    int type = 1;
    for (size_t i = 0; i < m_Btns.size(); ++i)
        if (m_Btns[i]->GetValue()) type = int(i) + 1;
    const auto boxes = FindRows(XwItemDataMgr::m_data->m_TreasureSys,
                                [=](const XwLocalTreasureSys& box) { return box.m_treasureType == type; });
    m_Grid->Fill<UIBoxPanelControl>(
        "Research/StudyBox", boxes,
        [this](UIBoxPanelControl& panel, const XwLocalTreasureSys* box) { panel.F_SetMode(*this, *box); });
}

void UIBoxPanelControl::F_SetMode(XwUIResearchStudy& page, const XwLocalTreasureSys& box) {
    m_page = &page;
    m_box = &box;
    const auto* pledge = page.GetTreasurePledgeMin(box.m_treasureId);
    for (const auto& icon : m_CostIcon) XwCommon::ShowItem(icon, box.m_itemId);
    XwCommon::ShowItem(m_BoxIcon, box.m_treasureName);
    m_TitleLabel->SetText(box.m_treasureTitle);
    const int owned = XwItemDataMgr::GetBackpackItemAmount(box.m_itemId);
    m_HostLabel->SetText(std::to_string(owned));
    XwCommon::ShowPrice(m_one, box.m_itemCost_1, owned);
    XwCommon::ShowPrice(m_ten, box.itemCost_10, owned);
    m_ExtractLabel->SetText(Text("Chest_Host_Tips", pledge ? pledge->buyCount : 0, box.m_studyTime));
}

// ---- Opening

static bool CanPay(const XwLocalTreasureSys& box, int count) {
    return XwMoney::OpenRecharge(box.m_itemId, count > 1 ? box.itemCost_10 : box.m_itemCost_1);
}
void Self::Open(const XwLocalTreasureSys& box, int count) {
    if (!CanPay(box, count)) return;
    m_CurrentBuyData = {.treasureId = box.m_treasureId, .count = count};
    m_LocalData = &box;
    const auto* pledge = GetTreasurePledgeMin(box.m_treasureId);
    if (pledge && pledge->itemIds.size() == WISHES) OnClickBuyAgain();
    else
        UIStudyTipPopup::F_Create(Text("Study_Hope_Nothing_Ask"), Callback(this, [this, &box] { OnClickSet(box); }),
                                  {this, &Self::OnClickBuyAgain});
}
void Self::OnClickBuyAgain() {
    if (CanPay(*m_LocalData, m_CurrentBuyData.count)) HttpMgr::HttpCmdWaitingRequest(m_CurrentBuyData);
}
void Self::OnBought(const BuyTreasureSC& reply) {
    if (!m_LocalData) return;
    UIStudyBuyResultPopup::F_Create(*m_LocalData, m_CurrentBuyData.count, reply, {this, &Self::OnClickBuyAgain});
    OnSet();  // updates the number of opened boxes
}

void Self::OnClickSet(const XwLocalTreasureSys& box) {
    const auto* pledge = GetTreasurePledgeMin(box.m_treasureId);
    UIStudySetPopup::F_Create(box, pledge ? pledge->itemIds : rec::List<int32_t>());
}
void Self::OnClickDecomposeBtn() { UIStudyDecomposePopup::F_Create(); }
void Self::OnClickExchangeBtn() { UIStudyExchangePopup::F_Create(); }
