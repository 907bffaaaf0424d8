#include "XwItemShortcutShowWindow.h"

#include "Canvas.h"
#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUtils.h"
#include "items.h"

XW_COMPONENT(XwItemShortcutShowWindow)

using Window = XwItemShortcutShowWindow;

constexpr float WIDTH = 388, HEIGHT = 244, SCREEN_WIDTH = 1280, SCREEN_HEIGHT = 720;

void Window::Create(int itemId, const Ref<Object>& beside) { Create(itemId, XwUtils::GetScreenPos(beside).Flat()); }
void Window::Create(int itemId, Vec2 pixel) {
    if (XwPlatformDataMgr::UseSingleGame() || !XwItemDataMgr::GetLocalItemInfo(itemId)) return;
    if (!m_self) {
        const Ref<Object> made = Make("Windows/ItemShortcutShowWindow");
        if (!made) return;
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
    m_itemRqrLvLabel->SetText(item.m_requireLv ? Text("REQUIRE_LV_1", item.m_requireLv) : "");
    SetActive(m_amountSet, item.m_type != XwItem::ItemType::E_CURRENCY);
    SetActive(m_priceSet, item.m_type != XwItem::ItemType::E_CURRENCY && item.m_sellPrice > 0);

    // Under the finger where there is room, else above it.
    const float unit = SCREEN_WIDTH / float(Canvas::Get().GetScreenSize().width);
    const float x = std::clamp(pixel.x * unit, WIDTH / 2, SCREEN_WIDTH - WIDTH / 2) - SCREEN_WIDTH / 2;
    const float y = pixel.y * unit - SCREEN_HEIGHT / 2 + (pixel.y * unit > 400 ? 0 : HEIGHT);
    m_showPanelTrans->SetLocalPosition({x, y});
}
