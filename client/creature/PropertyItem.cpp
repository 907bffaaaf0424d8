#include "PropertyItem.h"

#include "KitWidgets.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"
#include "species_tables.h"

XW_COMPONENT(PropertyItem)

Ref<PropertyItem> PropertyItem::Create(const Ref<Object>& parent, int elementType, float itemScale) {
    const Ref<Object> made = Make("Characters/PropertyItem", parent);
    if (!made) return {};
    made->SetLocalScale(itemScale);
    const auto item = made->Get<PropertyItem>();
    item->Init(elementType);
    return item;
}
void PropertyItem::CreateBoth(const Ref<Object>& parent, const XwLocalCharacterInfo& species, float itemScale) {
    parent->DestroyChildren();
    for (const int element : {species.m_elementType1, species.m_elementType2})
        if (element >= 0) Create(parent, element, itemScale);
}
void PropertyItem::Init(int elementType) {
    XwCharacterDataMgr::SetElementSet(ElementSprite, ElementLabel, elementType);
}
