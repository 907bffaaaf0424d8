#include "XwGift.h"

#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "item_tables.h"

XW_COMPONENT(XwGift)

void XwGift::Show(const Gift& gift) {
    constexpr const char* TEXTS[] = {"NO_REACH", "PROMPTLY_GET", "HAD_RECEIVED"};
    m_gift = gift;
    if (m_title) m_title->SetText(gift.title);
    if (m_note) m_note->SetText(gift.note);
    XwCommon::ShowRewards(m_items, gift.items, itemScale);
    const bool isReady = gift.state == enBtnState::CanGet;
    XwCommon::SetButtonState(m_button,
                             isReady       ? XwCommon::BTN_STATE_CONFIRM
                             : gift.isLink ? XwCommon::BTN_STATE_CANCEL
                                           : XwCommon::BTN_STATE_GRAY,
                             gift.button.empty() ? Text(TEXTS[gift.state]) : gift.button, isReady);
}

void XwGift::OnClick() {
    if (m_gift.state == enBtnState::CanGet || m_gift.isLink) return m_gift.onClick();
    XwPopupWindow::ShowPopupWindow(Text(m_gift.state == enBtnState::HaveGet ? "ALREADY_TAKEN" : "ACTIVITY_NOT_YET"));
}

SpeciesId XwGift::FindCreature(const rec::List<ItemMsg>& items) {
    for (const ItemMsg& item : items)
        if (const auto row = XwItemDataMgr::GetLocalItemInfo(item.itemId); row && row->m_characterId > 0)
            return row->m_characterId;
    return 0;
}
