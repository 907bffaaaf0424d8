// The first page of the creature window: stats, personality and moves.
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
    bool IsOwn() const;  // whether the creature belongs to the player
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
    // Personality and the stats that it changes, abilities, sum of the base stats, trained points, number in the
    // handbook, whether it's shining.
    Ref<KitLabel> m_selfdomLabel, m_characterItemNode, m_TeXingLabel, m_abilityLabel, m_effortValueLabel, m_tujianLabel,
        m_flashLabel;
    XW_TEMPLATE(XwUICharacterAbilityPanel, XwCharacterPage, m_attrGrid, m_skillNode, m_selfdomLabel,
                m_characterItemNode, m_TeXingLabel, m_abilityLabel, m_effortValueLabel, m_tujianLabel, m_flashLabel,
                OnDetail, OnStrength, OnPersonality, OnOtherMind, m_clearBtn, OnElements, OnHome)
};
