// The contents of an item slot: picture, amount and marks.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
struct XwUIItemBaseItem;

class XwUIItemIconSet : public Component {
public:
    void SetInfo(const XwUIItemBaseItem& item);
    void StartEffect(const XwUIItemBaseItem& item);  // shows a glow and the rank

    Ref<KitSprite> m_iconSprite, m_itemFlagSprite, m_starSprite, m_rankIcon, m_isNewSprite;
    Ref<KitLabel> m_amountLabel, m_starLabel, m_strengthenLabel, m_nameLabel;
    Ref<Object> m_petEffects;  // the glow

private:
    XW_TEMPLATE(XwUIItemIconSet, Component, m_iconSprite, m_itemFlagSprite, m_starSprite, m_rankIcon, m_isNewSprite,
                m_amountLabel, m_starLabel, m_strengthenLabel, m_nameLabel, m_petEffects)
};
