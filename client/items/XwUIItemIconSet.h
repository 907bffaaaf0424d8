// The face of an item slot: picture, amount and marks.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
struct XwUIItemBaseItem;

class XwUIItemIconSet : public Component {
public:
    void SetInfo(const XwUIItemBaseItem& item);
    void StartEffect(const XwUIItemBaseItem& item);  // a golden shine and the rank of the item

    Ref<KitSprite> m_bgSprite, m_iconSprite, m_maskSprite, m_isNewSprite, m_itemFlagSprite, m_rankIcon;
    Ref<KitLabel> m_amountLabel, m_strengthenLabel, m_nameLabel;
    Ref<Object> m_petEffects;

private:
    XW_TEMPLATE(XwUIItemIconSet, Component, m_bgSprite, m_iconSprite, m_maskSprite, m_isNewSprite, m_itemFlagSprite,
                m_rankIcon, m_amountLabel, m_strengthenLabel, m_nameLabel, m_petEffects)
};
