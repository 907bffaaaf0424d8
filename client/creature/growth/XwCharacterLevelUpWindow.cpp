#include "XwCharacterLevelUpWindow.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterLevelUpUnlockSkill.h"
#include "XwCharacterUnLockSkillData.h"
#include "XwUICharacterAbilityItem.h"

Ref<Object> XwCharacterLevelUpWindow::Create(const Card& card, int levels) {
    const Ref<Object> window = Make("CommonWindows/CharacterLevelUpUIRoot");
    if (!window) return {};
    Card before = card;
    before.level = std::max(1, card.level - levels);
    const auto* species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    window->FindDeep("Title")->Get<KitLabel>()->SetText(Text("BATTLE_TIP_010", species ? species->m_name : ""));
    XwUICharacterAbilityChangeItem::ShowAll(window->FindDeep("Stats")->Get<KitGrid>(),
                                            XwCharacterDataMgr::GetCharacterAbility(before),
                                            XwCharacterDataMgr::GetCharacterAbility(card));
    return window;
}

void XwCharacterLevelUpUnlockSkill::CheckAndDoReplaceSkill(const std::vector<CharacterInfo>& creatures) {
    for (const CharacterInfo& creature : creatures)
        XwCharacterUnLockSkillData::IsUnLockSkill(creature.m_oldLv, *creature.m_cardInfo);
}
