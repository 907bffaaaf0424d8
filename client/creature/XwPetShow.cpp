#include "XwPetShow.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwItemDataMgr.h"
#include "XwSkillShowWindow.h"
#include "XwUIDataMgr.h"
#include "item_tables.h"

XW_COMPONENT(XwPetShow)

void XwPetShow::Create(int itemId) {
    if (const auto item = XwItemDataMgr::GetLocalItemInfo(itemId)) ShowSpecies(item->m_characterId);
}

void XwPetShow::ShowSpecies(SpeciesId petId) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    if (!species || !species->m_abilityInfo) return;
    const Ref<Object> made = Make("CommonWindows/XwPetShow");
    if (!made) return;
    XwCommon::F_SetCameraDepthToMax(made);
    XwPetShow& window = *made->Get<XwPetShow>();
    window.m_card = {.cardId = petId, .level = 1, .star = 1, .quality = 1};
    window.m_model->Show(window.m_card);
    window.m_text->SetText(species->m_desc);
    const XwLocalAbilityInfo& born = *species->m_abilityInfo;
    const int stats[] = {born.m_hp,         born.m_physicalDmg, born.m_physicalDef,
                         born.m_magicalDmg, born.m_magicalDef,  born.m_speed};
    int type = 0;
    window.m_stats->Fill<XwAttrNode>("Characters/AttrNode", stats,
                                     [&](XwAttrNode& node, int value) { node.Init(++type, value, false); });
    window.m_powerLabel->SetText(Text("TOTAL_ABILITY", XwCharacterDataMgr::GetLocalAbilityTotal(window.m_card)));
}

void XwPetShow::OnSkillBtn() { XwSkillShowWindow::ShowSkill(m_card.cardId); }
void XwPetShow::OnClickCloseBtn() { Destroy(GetObject()); }

UI_ROUTE(OPENUI_SPECIES, itemId) { XwPetShow::Create(int(itemId)); }
