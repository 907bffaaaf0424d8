// The list of the player's creatures, and below them the species that can be called with enough fragments.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitDropDown;
class KitLabel;
class KitProgress;
class XwCharacterEquipmentSlot;
class XwEndlessScrollView;
class XwUICharacterBaseSlot;

// A row with a creature, or with a species to call.
class XwUICharacterSummonItem : public Component {
public:
    void Show(const CardPtr& card);
    void Show(const XwLocalCharacterInfo& species);
    static float GetShare(const XwLocalCharacterInfo& species);  // owned fragments / required ones

private:
    void Open();
    void DoSummonEvent();

    SpeciesId m_petId;
    Ref<XwUICharacterBaseSlot> m_slotCS;
    Ref<KitLabel> m_nameLabel, m_rareLabel, m_pieceLabel, m_powerLabel;
    Ref<KitProgress> m_slider;
    Ref<Object> m_summonBtn, m_pieces, m_power;
    Refs<XwCharacterEquipmentSlot> m_equipmentItemList;
    XW_TEMPLATE(XwUICharacterSummonItem, Component, m_slotCS, m_nameLabel, m_rareLabel, m_pieceLabel, m_slider,
                m_summonBtn, m_pieces, m_powerLabel, m_power, m_equipmentItemList, Open, DoSummonEvent)
};

class XwUICharacterListPanel : public Component {
public:
    void ShowUnsummoned();

protected:
    void Created() override;
    void Enabled() override { Show(); }

private:
    void Show();
    void SetSortType(int type);
    void DoSummonSuccProc();
    int GetTitleLine() const;  // line of the title above the species to call
    int GetSlots() const;
    Ref<Object> MakeItem(Object& row, int index);

    int m_sortType = 0;
    std::vector<CardPtr> m_summoned;
    std::vector<const XwLocalCharacterInfo*> m_unsummoned;
    Ref<XwEndlessScrollView> m_list;
    Ref<KitLabel> m_amountLabel;
    Ref<Object> m_listRoot;
    XW_TEMPLATE(XwUICharacterListPanel, Component, m_amountLabel, m_listRoot)
};

// The handbook of all species. Those that the player has never owned are covered.
class XwUICharacterHandbookPanel : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    void OnKnownSpecies();
    void Show(int startLine = -1);  // -1 keeps the scroll position
    Ref<Object> MakeSlot(Object& row, int index);

    std::vector<const XwLocalCharacterInfo*> m_shown;
    Ref<XwEndlessScrollView> m_list;
    Ref<Object> m_listRoot;
    Ref<KitLabel> m_amountLabel;
    Ref<KitDropDown> m_filter;
    XW_TEMPLATE(XwUICharacterHandbookPanel, Component, m_listRoot, m_amountLabel, m_filter)
};
