// Asks which creature of the full team makes room for another one.
#pragma once
#include <vector>

#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class XwUICharacterBaseSlot;

class XwTeamPlaceWindow : public Component {
public:
    static void Create(const std::vector<CardPtr>& team, const CardPtr& coming, Callback<const CardPtr&> chosen);

private:
    void OnSlot(const CardPtr& leaving, XwUICharacterBaseSlot& slot);
    void CloseWindow();

    Callback<const CardPtr&> m_chosen;
    Ref<KitGrid> m_team;
    Ref<KitLabel> m_question;
    XW_TEMPLATE(XwTeamPlaceWindow, Component, m_team, m_question, CloseWindow)
};
