// The panel that forges an item from materials. A click on a material shows its own recipe, or where to get it.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class ComposePanel : public Component {
public:
    bool Show(int itemId);  // for a fragment, the item that is made from it; returns false if there is no recipe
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
    int m_compoundid = 0;  // the item to forge after its missing materials; 0 if none
    int m_owned = 0;       // how many of the missing material the player had before it was forged
    Ref<Object> m_makeBtn;
    Ref<XwUIItemBaseSlot> TargetSlot;
    Ref<KitGrid> m_materials;
    Ref<KitLabel> m_name, CostLabel;
    XW_TEMPLATE(ComposePanel, Component, TargetSlot, m_materials, m_name, CostLabel, m_makeBtn, HandleComposeItem)
};
