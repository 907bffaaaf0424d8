// The treasure hunt: a bean points to a place, and there something lies in the ground.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class XwTreasure : public Component {
public:
    static void CreatWindow();

protected:
    void Created() override;

private:
    void Show();
    void OnBean(XwUIItemBaseSlot& slot);
    void OnPlace(const UseTreasureInfoSC& place);
    void OnGivenUp(const TreasureGiveUpSC& state);
    void OnGo();
    void OnGiveUp();
    void GiveUp();
    void CloseWindow();

    Ref<KitGrid> m_beans;
    Ref<KitLabel> m_where;
    Ref<Object> m_choice, m_hunt;
    XW_TEMPLATE(XwTreasure, Component, m_beans, m_where, m_choice, m_hunt, OnGo, OnGiveUp, CloseWindow)
};
