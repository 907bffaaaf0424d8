#include "XwCharacterLevelUpWindow.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterAbilityItem.h"

Ref<Object> XwCharacterLevelUpWindow::Create(const Card& card, int oldLevel, int newLevel) {
    const Ref<Object> window = Make("CommonWindows/CharacterLevelUpUIRoot");
    if (!window) return {};
    Card before = card, after = card;
    before.level = oldLevel;
    after.level = newLevel;
    window->FindDeep("Title")->Get<KitLabel>()->SetText(Text("CREATURE_GREW", XwCharacterDataMgr::GetNameByCard(card)));
    XwUICharacterAbilityChangeItem::ShowAll(window->FindDeep("Stats")->Get<KitGrid>(),
                                            XwCharacterDataMgr::GetCharacterAbility(before),
                                            XwCharacterDataMgr::GetCharacterAbility(after));
    return window;
}
