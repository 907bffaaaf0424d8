// Which creature of the team gets an item: medicine, a fruit, something to eat. Where one move gets its uses back,
// which one that is.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwSkillInfo;
class XwUIItemBaseSlot;

class XwUIBackUseItemWindow : public Component {
public:
    static void Create(int itemId);
    void UseOn(const CardPtr& card);

protected:
    void Created() override;
    void CloseWindow();
    void ShowTeam();

private:
    void ShowMoves(const CardPtr& card);
    void UseOnMove(const std::shared_ptr<XwSkillInfo>& move);
    void Eat(int amount);
    void OnItemsUpdate();

    int m_itemId = 0;
    CardPtr m_card;  // whose moves are shown, or who eats
    Ref<Object> m_back;
    Ref<KitGrid> m_cardNode, m_skillNode;
    Ref<KitLabel> m_title;
    Ref<XwUIItemBaseSlot> m_slot;
    XW_TEMPLATE(XwUIBackUseItemWindow, Component, m_back, m_cardNode, m_skillNode, m_title, m_slot, CloseWindow,
                ShowTeam)
};

class XwBackCardUseItem : public Component {
public:
    void Show(const CardPtr& card);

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
