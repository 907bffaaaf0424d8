// What a figure wears and holds: one part of each kind, hung on the child that is called like its binding point.
#pragma once
#include <map>
#include <string>

#include "Component.h"

class XwEntityAppearence : public Component {
public:
    enum EquipMentPart : int { EquipMent_Base, EquipMent_Body, EquipMent_Eye, EquipMent_Fish };
    // A part is a template of VnMaps/Parts. Another one takes the place of the old; the same one only moves.
    void UpdatePart(EquipMentPart kind, const std::string& modleName, const std::string& bindingPoint = {});
    void RemovePart(EquipMentPart kind);
    Ref<Object> GetPart(EquipMentPart kind) const;  // or none

private:
    struct AppearencePartInfo {
        std::string ModleName;
        Ref<Object> PartGo;
    };
    std::map<EquipMentPart, AppearencePartInfo> m_allPartsInfo;
    XW_TEMPLATE(XwEntityAppearence, Component)
};
