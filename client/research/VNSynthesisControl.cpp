#include "VNSynthesisControl.h"

#include "KitWidgets.h"
#include "KnownSpecies.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwItemDataMgr.h"

XW_COMPONENT(VNSynthesisControl)

using Self = VNSynthesisControl;

int Self::CountFragments(const XwLocalCharacterInfo& species) {
    return XwItemDataMgr::GetBackpackItemAmount(species.m_synthesisPropId);
}
float Self::GetRate(const XwLocalCharacterInfo& species) {
    return float(CountFragments(species)) / float(std::max(1, species.m_synthesisPropNumber));
}

void Self::F_SetInfo(const XwLocalCharacterInfo& species) {
    m_VNInfo = &species;
    const int held = CountFragments(species), need = species.m_synthesisPropNumber;
    m_Number->SetText(std::to_string(1000 + species.m_petIndexId).substr(1));
    m_Progress->SetText(Format(held < need ? "{0}/{1}" : "[e8ffc0]{0}/{1}[-]", held, need));
    m_Slider->SetValue(GetRate(species));
    XwCommon::ShowCreature(m_Icon, species.m_id);
    XwCharacterDataMgr::SetPetRareLabel(species.m_rare, m_RareLabel);
    m_RareBG->SetSpriteName(XwCharacterDataMgr::GetPetBGByRare(species.m_rare));
    SetActive(m_hasGet, KnownSpecies::Instance->ids.contains(species.m_id));
}
void Self::F_SetSelect(bool on) { SetActive(m_Select, on); }
void Self::F_SetProgressVisible(bool on) { SetActive(m_Slider, on); }
