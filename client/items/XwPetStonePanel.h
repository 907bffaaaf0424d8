// The page of the creature window about stones: what the creature wears, and what that gives.
#pragma once
#include "XwCharacterPage.h"
#include "XwUIItemBaseSlot.h"

class KitGrid;

// A place for a stone; 0 is for the one that wakes when the others suit it.
class XwPetStoneGrooveItemSlot : public XwUIItemBaseSlot {
public:
    void ShowStone(const Card& card, int place);

protected:
    void Init() override;
    void ClickHandler() override;
    XW_TEMPLATE(XwPetStoneGrooveItemSlot, XwUIItemBaseSlot)
};

class XwPetStonePanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;
    void PStoneGrooveClick(int place);
    // What a waking stone of that level does, a line an ability. With a creature those that are awake stand out, with
    // `next` each tells what the next level adds.
    static std::string GetEffects(int itemId, int level, const Card* card, bool next);

protected:
    void OpenSmelt();
    void OpenStrengthen();
    void OnRule();

private:
    CardPtr m_card;
    Refs<XwPetStoneGrooveItemSlot> m_pStoneGrooveList;
    Refs<KitLabel> m_propertyItemList;
    Ref<KitLabel> m_superPStoneConditionEffect;
    XW_TEMPLATE(XwPetStonePanel, XwCharacterPage, m_pStoneGrooveList, m_propertyItemList, m_superPStoneConditionEffect,
                OpenSmelt, OpenStrengthen, OnRule)
};
