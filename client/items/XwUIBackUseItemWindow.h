// Which creature gets an item: medicine, something to eat or to carry. Where one move gets its uses back, which one
// that is.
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
    ItemPtr GetItem() const;  // or none: it is used up
    void Use(const CardPtr& card);
    void PutOn(const CardPtr& card);
    void OnPutOn();
    void UseOnMove(const std::shared_ptr<XwSkillInfo>& move);
    void Eat(int amount);
    void OnItemsUpdate();
    void OnCreaturesUpdate(const GetCardsSC& changed);

    int m_itemId = 0;
    int64_t m_pieceId = 0;         // of things that there is but one of
    CardPtr m_card;                // whose moves are shown, or who eats
    std::vector<int64_t> m_order;  // of the creatures
    bool m_isPutOn = false;        // it isn't used up: somebody is going to wear it
    Ref<Object> m_back;
    Ref<KitGrid> m_cardNode, m_skillNode;
    Ref<KitLabel> m_title;
    Ref<XwUIItemBaseSlot> m_slot;
    XW_TEMPLATE(XwUIBackUseItemWindow, Component, m_back, m_cardNode, m_skillNode, m_title, m_slot, CloseWindow,
                ShowTeam)
};

class XwBackCardUseItem : public Component {
public:
    void Show(const CardPtr& card, int place);  // with what it wears there; 0: that doesn't matter
    void ShowExperience();                      // in place of its health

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
