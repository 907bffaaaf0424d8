// Makes an item from others. A touched material shows where it comes from.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class ComposePanel : public Component {
public:
    bool Show(int itemId);  // of a piece what is made from it; false when there is no recipe
    int GetTarget() const;
    int GetFirstMaterial() const;

protected:
    void Created() override;
    void HandleComposeItem();

private:
    void ShowMaterials();
    void OnForged();
    void OnRefused();
    void ShowGains(XwUIItemBaseSlot& material);

    RowPtr<XwLocalEquipmentForging> ForgingInfo;
    int m_compoundid = 0;  // to be made as soon as its materials are
    Ref<Object> m_makeBtn;
    Ref<XwUIItemBaseSlot> TargetSlot;
    Ref<KitGrid> m_materials;
    Ref<KitLabel> m_name, CostLabel;
    XW_TEMPLATE(ComposePanel, Component, TargetSlot, m_materials, m_name, CostLabel, m_makeBtn, HandleComposeItem)
};
