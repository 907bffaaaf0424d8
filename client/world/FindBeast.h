// The window that appears when the player has dug up a creature on a treasure hunt. They can fight it or leave it
// alone.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitTexture;

class FindBeast : public Component {
public:
    static void Create(const XwLocalEnemyInfo& enemy, Callback<> fight);
    static void OnTreasureBattle(const XwLocalEnemyInfo& enemy);

private:
    void OnClickCatch();
    void CloseWindow();

    Ref<KitTexture> m_characterTextrue;
    Ref<KitLabel> m_name, m_level;
    Callback<> m_fight;
    XW_TEMPLATE(FindBeast, Component, m_characterTextrue, m_name, m_level, OnClickCatch, CloseWindow)
};
