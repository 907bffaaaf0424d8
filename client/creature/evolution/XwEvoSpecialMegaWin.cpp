#include "XwEvoSpecialMegaWin.h"

#include "FeatureStones.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterSkillItem.h"
#include "ability_tables.h"
#include "creature.h"

XW_COMPONENT(XwEvoSpecialMegaWin)

void XwEvoSpecialMegaWin::Create(SpeciesId petId) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    const Ref<Object> made = species ? Make("Characters/EvoSpecialMegaWin") : nullptr;
    if (!made) return;
    const auto window = made->Get<XwEvoSpecialMegaWin>();
    const bool hasMove = species->m_exclusiveSkill > 0, hasAbility = species->m_exclusiveAbility > 0;
    SetActive(window->SkillNoneTip, !hasMove);
    SetActive(window->SkillContect, hasMove);
    if (hasMove) window->SkillContect->Init(Skill{.skillId = species->m_exclusiveSkill});
    SetActive(window->SpecialNoneTip, !hasAbility);
    const auto ability = FeatureStones::GetAbility(species->m_exclusiveAbility);
    window->LbSpeName->SetText(ability ? ability->m_vnAbilityName : "");
    window->LbSpeDesc->SetText(ability ? ability->m_vnAbilityDescribe : "");
}
void XwEvoSpecialMegaWin::CloseBtnClick() { Destroy(GetObject()); }
