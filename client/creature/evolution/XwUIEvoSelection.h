// Chooses the form into which a creature evolves, where there are several. Shows a large picture of one of them.
#pragma once
#include <vector>

#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class XwCharacterModelPanel;
class XwUICharacterBaseSlot;

class XwUIEvoSelection : public Component {
public:
    struct EvoSelectionMode {
        CardPtr card;
        SpeciesId forkId;  // the species that can evolve into several
        std::vector<SpeciesId> branches;
        SpeciesId chosen;  // 0: the first one
    };
    // `chosen` receives the species that the player has confirmed.
    static void F_Create(EvoSelectionMode mode, Callback<SpeciesId> chosen);
    static void SelectBranch(const CardPtr& card, SpeciesId branchId);  // stores the choice, here and on the server

private:
    void F_OnClick(SpeciesId petId);
    void OnSlot(XwUICharacterBaseSlot& slot);
    void OnSkill();
    void OnRace();
    void OnSelection();
    void OnClickClose();

    EvoSelectionMode m_Mode;
    SpeciesId m_CardId;  // the species that is shown
    Callback<SpeciesId> m_chosen;
    Ref<XwUICharacterBaseSlot> m_LeftItem;
    Ref<KitGrid> m_Grid;
    Ref<XwCharacterModelPanel> m_EvoCard;
    XW_TEMPLATE(XwUIEvoSelection, Component, m_LeftItem, m_Grid, m_EvoCard, OnSkill, OnRace, OnSelection, OnClickClose)
};
