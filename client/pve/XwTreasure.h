// The treasure hunt: a bean leads to a place where something is buried. After five finds, the player gets a box.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class HaveNumItem;
class XwPages;
class XwTreasureItemShow;
class XwUIItemBaseSlot;

class XwTreasure : public Component {
public:
    static void CreatWindow();
    static bool IsBoxFull();  // the box can be opened

protected:
    void Created() override;

private:
    static bool MustOpenBoxFirst();  // the same, with a message: the box must be opened first
    void Ask();
    void Show();
    void OnBean(XwUIItemBaseSlot& slot);
    void OnBegin();
    void OnPlace(const UseTreasureInfoSC& place);
    void OnGivenUp(const TreasureGiveUpSC& state);
    void GoOut(bool isQuick);
    void OnGo();
    void OnQuick();
    void PayForQuick();
    void GoQuickly();
    void OnGiveUp();
    void GiveUp();
    void OnBox();
    void OpenBox();
    void OnBoxOpened(const TreasureRewardBoxSC& box);
    void OnUpgrade();
    void OnUpgradeAll();
    void Upgrade(bool all);
    void CloseWindow();

    int m_bean = 0;  // item ID of the selected bean
    Ref<KitGrid> m_beans;
    Ref<KitLabel> m_where;
    Ref<HaveNumItem> m_left, m_needed, m_price;
    Ref<XwPages> m_finds;
    Ref<XwTreasureItemShow> m_chosen;
    Ref<Object> m_choice, m_hunt, m_boxDot, m_isBest, m_upgrade;
    Refs<Object> m_marks, m_upgradeBtns;
    XW_TEMPLATE(XwTreasure, Component, m_beans, m_where, m_left, m_needed, m_price, m_finds, m_chosen, m_choice, m_hunt,
                m_boxDot, m_isBest, m_upgrade, m_marks, m_upgradeBtns, OnBegin, OnGo, OnQuick, OnGiveUp, OnBox,
                OnUpgrade, OnUpgradeAll, CloseWindow)
};
