// The things that a figure wears and holds, one of each kind. They are attached to the child with the name of their
// binding point.
#pragma once
#include <map>
#include <string>

#include "Component.h"

class XwEntityAppearence : public Component {
public:
    enum EquipMentPart : int { EquipMent_Base, EquipMent_Body, EquipMent_Eye, EquipMent_Fish };
    // `modleName` is a template in VnMaps/Parts. It replaces the previous part. If that is the same, it is only
    // attached to the new binding point.
    void UpdatePart(EquipMentPart kind, const std::string& modleName, const std::string& bindingPoint = {});
    void RemovePart(EquipMentPart kind);
    Ref<Object> GetPart(EquipMentPart kind) const;  // or null

private:
    struct AppearencePartInfo {
        std::string ModleName;
        Ref<Object> PartGo;
    };
    std::map<EquipMentPart, AppearencePartInfo> m_allPartsInfo;
    XW_TEMPLATE(XwEntityAppearence, Component)
};
