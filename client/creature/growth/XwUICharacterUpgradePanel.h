// A page of the creature window: raises the creature's quality step by step.
#pragma once
#include "XwCharacterPage.h"

class KitLabel;
class XwGrowthStep;
class XwUICharacterBaseSlot;

class XwUICharacterUpgradePanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;

private:
    void OnStep();
    void OnUpgraded();

    CardPtr m_card;
    int m_oldPowerValue = 0;
    Ref<XwUICharacterBaseSlot> m_beforeSlot, m_afterSlot;
    Ref<KitLabel> m_beforeLabel, m_afterLabel;
    Ref<Object> m_afterNode;
    Ref<XwGrowthStep> m_step;
    XW_TEMPLATE(XwUICharacterUpgradePanel, XwCharacterPage, m_beforeSlot, m_afterSlot, m_beforeLabel, m_afterLabel,
                m_afterNode, m_step, OnStep)
};
