// Lists the areas where a species lives, and takes the player there.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitSprite;
class PropertyItem;
class XwUICharacterBaseSlot;

class XwElfCenterHomeFindRun : public Component {
public:
    static void Create(SpeciesId petId);

private:
    void InitUIData(SpeciesId petId);
    void OnClickMap(int areaId);
    void CloseWindow();

    Ref<XwUICharacterBaseSlot> m_slot;
    Ref<KitLabel> m_name, m_number;
    Refs<PropertyItem> m_elements;
    Ref<KitGrid> m_areas;
    Ref<Object> m_nowhere;
    XW_TEMPLATE(XwElfCenterHomeFindRun, Component, m_slot, m_name, m_number, m_elements, m_areas, m_nowhere, OnClickMap,
                CloseWindow)
};
