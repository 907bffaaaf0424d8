#include "XwEntityAppearence.h"

#include "Engine.h"
#include "Template.h"

XW_COMPONENT(XwEntityAppearence)

void XwEntityAppearence::UpdatePart(EquipMentPart kind, const std::string& modleName, const std::string& bindingPoint) {
    Ref<Object> parent = bindingPoint.empty() ? Ref<Object>() : GetObject().FindDeep(bindingPoint);
    if (!parent) parent = &GetObject();
    AppearencePartInfo& part = m_allPartsInfo[kind];
    if (part.PartGo && part.ModleName == modleName) return part.PartGo->SetParent(parent, false);
    Destroy(part.PartGo);
    part = {modleName, Make("VnMaps/Parts/" + modleName, parent)};
    SetLayer(part.PartGo, GetObject().GetLayer());
}

void XwEntityAppearence::RemovePart(EquipMentPart kind) {
    Destroy(GetPart(kind));
    m_allPartsInfo.erase(kind);
}

Ref<Object> XwEntityAppearence::GetPart(EquipMentPart kind) const {
    const auto part = m_allPartsInfo.find(kind);
    return part == m_allPartsInfo.end() ? Ref<Object>() : part->second.PartGo;
}
