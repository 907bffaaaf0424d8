// The chosen creature of a research page, with all that it wears: put on all, strengthen all, and the ways to what
// else can be done for it.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class ConditionPanel;
class XwCharacterModelPanel;

class XwCharacterShowPanelReset : public Component {
public:
    void Show(const CardPtr& card);

protected:
    void Created() override;

private:
    void DoEquipAll();
    void DoImproveAll();
    void DoImproveAllNow();
    void OnStronger();
    void OpenSuperTrainingWindow();
    void SharePetListen();
    void OnClickPropertyBtn();

    CardPtr m_card;
    int m_power = 0;  // before the last request
    Ref<XwCharacterModelPanel> m_model;
    Ref<ConditionPanel> m_condition;
    XW_TEMPLATE(XwCharacterShowPanelReset, Component, m_model, m_condition, DoEquipAll, DoImproveAll,
                OpenSuperTrainingWindow, SharePetListen, OnClickPropertyBtn)
};
