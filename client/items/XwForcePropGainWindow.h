// Opens sacks of training rice. The player chooses some, and sees what is inside before opening them.
#pragma once
#include "Component.h"
#include "items.h"

class KitGrid;
class XwUIItemBaseItem;

class XwForcePropGainWindow : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void OnClickSlot(const XwUIItemBaseItem& sack);
    void OnConfirm();
    void OnOpened();
    void ShowIfEmpty();
    void CloseWindow();

    rec::List<ItemMsg> m_OpenItems, m_gains;
    Ref<KitGrid> selectGrid, gainGrid;
    Ref<Object> m_emptyTips;
    XW_TEMPLATE(XwForcePropGainWindow, Component, selectGrid, gainGrid, m_emptyTips, OnConfirm, CloseWindow)
};
