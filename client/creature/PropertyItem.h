// A coloured tag with the name of an element.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class PropertyItem : public Component {
public:
    static Ref<PropertyItem> Create(const Ref<Object>& parent, int elementType, float itemScale = 1);
    // Replaces all children of `parent` with the elements of `species`.
    static void CreateBoth(const Ref<Object>& parent, const XwLocalCharacterInfo& species, float itemScale);
    void Init(int elementType);  // XwVNElementType

private:
    Ref<KitSprite> ElementSprite;
    Ref<KitLabel> ElementLabel;
    XW_TEMPLATE(PropertyItem, Component, ElementSprite, ElementLabel)
};
