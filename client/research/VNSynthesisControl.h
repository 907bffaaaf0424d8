// Shows a species: number, picture, rarity, the player's fragments of it, and whether the player has ever owned one.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "RowPtr.h"

class KitLabel;
class KitProgress;
class KitSprite;

class VNSynthesisControl : public Component {
public:
    void F_SetInfo(const XwLocalCharacterInfo& species);
    void F_SetSelect(bool on);
    void F_SetProgressVisible(bool on);
    RowPtr<XwLocalCharacterInfo> GetSpecies() const { return m_VNInfo; }

    static int CountFragments(const XwLocalCharacterInfo& species);  // fragments that the player has
    static float GetRate(const XwLocalCharacterInfo& species);       // their share of those needed; 1 or more is enough

    Callback<const XwLocalCharacterInfo&> m_OnClick;

private:
    void Click() { m_OnClick(*m_VNInfo); }

    RowPtr<XwLocalCharacterInfo> m_VNInfo;
    Ref<KitLabel> m_Number, m_Progress, m_RareLabel;
    Ref<KitProgress> m_Slider;
    Ref<KitSprite> m_Icon, m_RareBG;
    Ref<Object> m_Select, m_hasGet;
    XW_TEMPLATE(VNSynthesisControl, Component, m_Number, m_Progress, m_RareLabel, m_Slider, m_Icon, m_RareBG, m_Select,
                m_hasGet, Click)
};
