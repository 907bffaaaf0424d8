#include "XwItemShortcutShowWindow.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwItemDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUtils.h"
#include "item_tables.h"

XW_COMPONENT(XwItemShortcutShowWindow)

using Window = XwItemShortcutShowWindow;

constexpr float WIDTH = 388, HEIGHT = 244;

void Window::Create(int itemId, const Ref<Object>& beside) { Create(itemId, XwUtils::GetScreenPos(beside).Flat()); }
void Window::Create(int itemId, Vec2 pixel) {
    if (XwPlatformDataMgr::UseSingleGame() || !XwItemDataMgr::GetLocalItemInfo(itemId)) return;
    if (!m_self) {
        const Ref<Object> made = Make("Windows/ItemShortcutShowWindow");
        if (!made) return;
        XwCommon::F_SetCameraDepthToMax(made);
        m_self = made->Get<Window>();
    }
    m_self->Show(itemId, pixel);
}
void Window::Close() {
    if (m_self) Destroy(m_self->GetObject());
    m_self = {};
}

void Window::Show(int itemId, Vec2 pixel) {
    const XwLocalItemInfo& item = *XwItemDataMgr::GetLocalItemInfo(itemId);
    m_slotCS->Create(itemId);
    m_itemNameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(itemId));
    const bool isCreature = item.m_type == XwItem::ItemType::E_CARD;
    m_keepAmountLabel->SetText(std::to_string(isCreature ? XwCharacterDataMgr::GetPbCharacterAmount(item.m_characterId)
                                                         : XwItemDataMgr::GetBackpackItemAmount(itemId)));
    m_itemPriceLabel->SetText(std::to_string(item.m_sellPrice));
    m_itemDescLabel->SetText(item.m_desc);
    m_itemRqrLvLabel->SetText(item.m_requireLv ? Text("USABLE_FROM_LEVEL", item.m_requireLv) : "");
    SetActive(m_amountSet, item.m_type != XwItem::ItemType::E_CURRENCY);
    SetActive(m_priceSet, item.m_type != XwItem::ItemType::E_CURRENCY && item.m_sellPrice > 0);

    // Below the finger if there is room, otherwise above it.
    constexpr float MIDDLE = 40;
    const Vec2 at = KitCamera::ScreenToObject(pixel, *m_showPanelTrans->GetParent());
    const float edge = KitRoot::GetCorner(GetObject()).x - WIDTH / 2;
    m_showPanelTrans->SetLocalPosition({std::clamp(at.x, -edge, edge), at.y + (at.y > MIDDLE ? 0 : HEIGHT)});
}
