#include "PropertyItem.h"

#include "KitWidgets.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"

XW_COMPONENT(PropertyItem)

Ref<PropertyItem> PropertyItem::Create(const Ref<Object>& parent, int elementType, float itemScale) {
    const Ref<Object> made = Make("Characters/PropertyItem", parent);
    if (!made) return {};
    made->SetLocalScale(itemScale);
    const auto item = made->Get<PropertyItem>();
    item->Init(elementType);
    return item;
}
void PropertyItem::Init(int elementType) {
    XwCharacterDataMgr::SetElementSet(ElementSprite, ElementLabel, elementType);
}
