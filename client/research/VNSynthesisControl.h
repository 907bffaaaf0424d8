// A species by its number: its face, how rare it is, how many of its pieces the player has, and whether he has had one.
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
    const XwLocalCharacterInfo* GetSpecies() const { return m_VNInfo; }

    static int GetPieces(const XwLocalCharacterInfo& species);  // owned
    static float GetRate(const XwLocalCharacterInfo& species);  // of those that it takes; 1 is enough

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
