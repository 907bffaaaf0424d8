#include "ComposePanel.h"

#include "WindowKit.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwUIBreakMatSlot.h"
#include "backpack_and_item_use.h"
#include "items.h"

XW_COMPONENT(ComposePanel)

void ComposePanel::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &ComposePanel::ShowMaterials);
    OnReply(ProtocolId::E_FORGING_EQUIPMENT_1141, [] {});  // a refusal is shown
}

bool ComposePanel::Show(int itemId) {
    const auto* item = XwItemDataMgr::GetLocalItemInfo(itemId);
    const bool isPiece = item && item->m_isPiece;
    ForgingInfo =
        XwItemDataMgr::GetEquipmentForgingInfo(isPiece ? XwItemDataMgr::GetForgingequipmentId(itemId) : itemId);
    ShowMaterials();
    return ForgingInfo;
}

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
    XwCommon::ShowPrice(CostLabel, ForgingInfo->m_forgingNeedGold, XwPlayer::Instance->m_gold);
}

void ComposePanel::ShowGains(XwUIItemBaseSlot& material) {
    if (const auto window = GetObject().GetAbove<XwGainAndComposeWindow>()) window->ShowGains(material.GetItemSerId());
}

void ComposePanel::HandleComposeItem() {
    std::vector<int> forgeFirst;
    switch (XwItemDataMgr::IsCompoundEquipment(ForgingInfo->m_equipmentId, &forgeFirst)) {
        case XwItemDataMgr::CompoundEquiType::E_GOLD_NOT_ENOUGH:
            return XwPopupWindow::ShowPopupWindow(Text("GOLD_INSUFFICIENT"));
        case XwItemDataMgr::CompoundEquiType::E_ORE_NOT_ENOUGH:
            return XwPopupWindow::ShowPopupWindow(Text("ORE_NUM_INSUFFICIENT"));
        case XwItemDataMgr::CompoundEquiType::E_COMPOUND_SUCCEED: break;
        default: return XwPopupWindow::ShowPopupWindow(Text("MATERIAL_NUM_INSUFFICIENT"));
    }
    if (!forgeFirst.empty()) {  // the material's own recipe is next
        Show(forgeFirst[0]);
        return;
    }
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_FORGING_EQUIPMENT_1141,
                                   StartForgingCS{.itemId = ForgingInfo->m_equipmentId});
}
