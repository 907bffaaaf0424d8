// The window in which the player chooses the creature that gets an item: medicine, food, or something to carry. If the
// item restores the uses of one move, the player then chooses the move.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "ItemPtr.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwSkillInfo;
class XwUIItemBaseSlot;

class XwUIBackUseItemWindow : public Component {
public:
    static void Create(const ItemPtr& item);
    void UseOn(const CardPtr& card);

protected:
    void Created() override;
    void CloseWindow();
    void ShowTeam();

private:
    void ShowMoves(const CardPtr& card);
    ItemPtr GetItem() const;  // null if it is used up
    void Use(const CardPtr& card);
    void PutOn(const CardPtr& card);
    void OnPutOn();
    void UseOnMove(const CheckedPtr<XwSkillInfo>& move);
    void Eat(int amount);
    void OnItemsUpdate();
    void OnCreaturesUpdate(const GetCardsSC& changed);

    int m_itemId = 0;
    int64_t m_pieceId = 0;            // serial id; 0 for items that stack
    CardPtr m_card;                   // the creature that the player has chosen
    std::vector<CreatureId> m_order;  // ids of the creatures, as listed
    bool m_isPutOn = false;           // the creature will wear the item instead of consuming it
    Ref<Object> m_back, m_nobody;
    Ref<KitGrid> m_cardNode, m_skillNode;
    Ref<KitLabel> m_title;
    Ref<XwUIItemBaseSlot> m_slot;
    XW_TEMPLATE(XwUIBackUseItemWindow, Component, m_back, m_nobody, m_cardNode, m_skillNode, m_title, m_slot,
                CloseWindow, ShowTeam)
};

class XwBackCardUseItem : public Component {
public:
    void Show(const CardPtr& card, int place);  // also shows what it wears there, unless `place` is 0
    void ShowExperience();                      // instead of its health

protected:
    void OnClick();

private:
    CardPtr m_cardInfo;
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_nameLabel, m_lvLabel, m_hpLabel, m_statusLabel;
    Ref<KitProgress> m_hpProgress;
    XW_TEMPLATE(XwBackCardUseItem, Component, m_portrait, m_nameLabel, m_lvLabel, m_hpLabel, m_statusLabel,
                m_hpProgress, OnClick)
};
