// The page of the creature window that shows which stones the creature wears, and their bonuses.
#pragma once
#include "XwCharacterPage.h"
#include "XwUIItemBaseSlot.h"

class KitGrid;

// A slot for a stone. Place 0 is for a waking stone: its abilities become active if the other stones match them.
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
    // Describes the abilities of a waking stone at that level, one per line. If `card` isn't null, abilities that are
    // active on that creature are highlighted. With `next`, each line also says what the next level adds.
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
