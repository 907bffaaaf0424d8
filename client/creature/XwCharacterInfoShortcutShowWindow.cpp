#include "XwCharacterInfoShortcutShowWindow.h"

#include "KitWidgets.h"
#include "ResourceMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"

XW_COMPONENT(XwCharacterInfoShortcutShowWindow)

void XwCharacterInfoShortcutShowWindow::Create(const Card& cardInfo) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("CharacterInfoShortcutShowWindow");
    if (!made) return;
    const auto window = made->Get<XwCharacterInfoShortcutShowWindow>();
    XwCommon::CloseAfterFight(*window);
    const int awake = cardInfo.awakenLevel;
    window->m_nameLabel->SetText(XwCharacterDataMgr::GetNameByCard(cardInfo));
    window->m_awakeLvLbl->SetText((awake > 0 ? "+" : "") + std::to_string(awake));
    XwCharacterDataMgr::SetNameByQuality("", cardInfo.quality, window->m_qualityLvLabel);
    int trained = 0;
    for (const Ability& points : cardInfo.hardAbility) trained += points.value;
    window->m_hardValLabel->SetText(std::to_string(trained));
    SetActive(window->m_rebornSpt, cardInfo.awakenAgain);
    XwCommon::SetStarIcons(cardInfo.star, window->m_starGrid, cardInfo.awakenAgain);
}
void XwCharacterInfoShortcutShowWindow::Close() { Destroy(GetObject()); }
