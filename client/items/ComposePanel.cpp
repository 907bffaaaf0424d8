#include "ComposePanel.h"

#include "WindowKit.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwSoundMgr.h"
#include "XwUIBreakMatSlot.h"
#include "equipment.h"
#include "equipment_tables.h"
#include "item_tables.h"

XW_COMPONENT(ComposePanel)

void ComposePanel::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &ComposePanel::ShowMaterials);
    OnReply(StartForgingCS::MESSAGE, &ComposePanel::OnForged, &ComposePanel::OnRefused);
}

bool ComposePanel::Show(int itemId) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
    const bool isPiece = item && item->m_isPiece;
    ForgingInfo =
        XwItemDataMgr::GetEquipmentForgingInfo(isPiece ? XwItemDataMgr::GetForgingequipmentId(itemId) : itemId);
    if (ForgingInfo && ForgingInfo->m_matItemList.empty()) ForgingInfo = nullptr;  // a price, not a recipe
    ShowMaterials();
    return bool(ForgingInfo);
}
int ComposePanel::GetTarget() const { return ForgingInfo->m_equipmentId; }
int ComposePanel::GetFirstMaterial() const { return ForgingInfo->m_matItemList[0].m_id; }

void ComposePanel::ShowMaterials() {
    if (!ForgingInfo) return;
    TargetSlot->Create(ForgingInfo->m_equipmentId);
    m_name->SetText(XwItemDataMgr::GetItemNameByQuality(ForgingInfo->m_equipmentId));
    m_materials->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", ForgingInfo->m_matItemList,
        [this](XwUIBreakMatSlot& slot, const XwLocalEquipmentForging::MaterialItem& material) {
            slot.Create(material.m_id, material.m_amount);
            slot.m_OnClickCallback = {this, &ComposePanel::ShowGains};
        });
    std::vector<int> forgeFirst;
    const bool makesMore = XwItemDataMgr::IsCompoundEquipment(ForgingInfo->m_equipmentId, &forgeFirst) ==
                               XwItemDataMgr::CompoundEquiType::E_COMPOUND_SUCCEED &&
                           !forgeFirst.empty();
    XwCommon::ShowPrice(CostLabel,
                        makesMore ? XwItemDataMgr::GetForgingGold(*ForgingInfo) : ForgingInfo->m_forgingNeedGold,
                        XwPlayer::Instance->m_gold);
    m_makeBtn->GetBelow<KitLabel>()->SetText(Text(makesMore ? "COMPOUND_ALL" : "COMPOUND_SPACE"));
}

void ComposePanel::ShowGains(XwUIItemBaseSlot& material) {
    if (const auto window = GetObject().GetAbove<XwGainAndComposeWindow>())
        window->ShowMaterial(material.GetItemSerId());
}

void ComposePanel::HandleComposeItem() {
    std::vector<int> forgeFirst;
    switch (XwItemDataMgr::IsCompoundEquipment(ForgingInfo->m_equipmentId, &forgeFirst)) {
        case XwItemDataMgr::CompoundEquiType::E_GOLD_NOT_ENOUGH:
            return void(XwMoney::OpenRechargeGold(XwItemDataMgr::GetForgingGold(*ForgingInfo)));
        case XwItemDataMgr::CompoundEquiType::E_ORE_NOT_ENOUGH:
            return XwPopupWindow::ShowPopupWindow(Text("ORE_NUM_INSUFFICIENT"));
        case XwItemDataMgr::CompoundEquiType::E_COMPOUND_SUCCEED: break;
        default: return XwPopupWindow::ShowPopupWindow(Text("MATERIAL_NUM_INSUFFICIENT"));
    }
    // Missing materials are forged first, one per request. OnForged() then returns to this item.
    m_compoundid = forgeFirst.empty() ? 0 : ForgingInfo->m_equipmentId;
    if (m_compoundid) Show(forgeFirst[0]);
    m_owned = XwItemDataMgr::GetBackpackItemAmount(ForgingInfo->m_equipmentId);
    HttpMgr::HttpCmdWaitingRequest(StartForgingCS{.itemId = ForgingInfo->m_equipmentId});
}
void ComposePanel::OnForged() {
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_EQUIPMENT_FORGING);
    if (!m_compoundid) return;
    const bool hasArrived = XwItemDataMgr::GetBackpackItemAmount(ForgingInfo->m_equipmentId) > m_owned;
    Show(std::exchange(m_compoundid, 0));
    if (hasArrived) HandleComposeItem();  // otherwise the same material would be forged again and again
}
void ComposePanel::OnRefused() {
    if (m_compoundid) Show(std::exchange(m_compoundid, 0));
}
