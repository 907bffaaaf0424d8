// The selected creature on a page of the research window, with its equipment. Buttons equip or strengthen all pieces,
// and open other windows about the creature.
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
    int m_power = 0;  // the creature's power before the current request; 0 if there is none
    Ref<XwCharacterModelPanel> m_model;
    Ref<ConditionPanel> m_condition;
    XW_TEMPLATE(XwCharacterShowPanelReset, Component, m_model, m_condition, DoEquipAll, DoImproveAll,
                OpenSuperTrainingWindow, SharePetListen, OnClickPropertyBtn)
};
