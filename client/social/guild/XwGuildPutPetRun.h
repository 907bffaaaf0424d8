// The window of the guild's shelf, on which each member can put one creature as a guardian.
#pragma once
#include "Component.h"
#include "guild_guardians.h"

class KitGrid;
class KitLabel;
class XwCharacterModelPanel;
class XwGuildPicker;

class XwGuildPutPetRun : public Component {
protected:
    void Created() override;

private:
    void Request();
    void Show(ListGuardianCardSC list);
    void OnSubmitted();
    void OnGuardian(int playerId);
    void OnLook();
    void OnPut();
    void OnPutYes();
    void OnPutNo();

    rec::List<GuardianCardInfo> m_guardians;
    int m_chosen = 0;        // owner of the selected guardian
    CreatureId m_submitted;  // guardian in the last request; 0 for none
    Ref<KitGrid> m_cells;
    Ref<Object> m_nothing, m_details, m_putting;
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitLabel> m_owner, m_power;
    Ref<XwGuildPicker> m_picker;
    XW_TEMPLATE(XwGuildPutPetRun, Component, m_cells, m_nothing, m_details, m_putting, m_model, m_owner, m_power,
                m_picker, OnGuardian, OnLook, OnPut, OnPutYes, OnPutNo)
};
