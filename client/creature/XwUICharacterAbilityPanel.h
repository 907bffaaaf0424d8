// The first page of the creature window: stats, character and moves.
#pragma once
#include "XwCharacterPage.h"

class KitGrid;
class KitLabel;

class XwUICharacterAbilityPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;

private:
    bool IsOwn() const;  // not somebody else's
    void OnPower(int before);
    void OnDetail();
    void OnStrength();
    void OnPersonality();
    void OnOtherMind();
    void OnElements();
    void OnHome();

    CardPtr m_card;
    Ref<KitGrid> m_attrGrid, m_skillNode;
    Ref<Object> m_clearBtn;
    // Personality and what it changes, abilities, sum of the base stats, trained points, number in the handbook,
    // shining.
    Ref<KitLabel> m_selfdomLabel, m_characterItemNode, m_TeXingLabel, m_abilityLabel, m_effortValueLabel, m_tujianLabel,
        m_flashLabel;
    XW_TEMPLATE(XwUICharacterAbilityPanel, XwCharacterPage, m_attrGrid, m_skillNode, m_selfdomLabel,
                m_characterItemNode, m_TeXingLabel, m_abilityLabel, m_effortValueLabel, m_tujianLabel, m_flashLabel,
                OnDetail, OnStrength, OnPersonality, OnOtherMind, m_clearBtn, OnElements, OnHome)
};
