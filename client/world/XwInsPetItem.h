// A creature that the incense has lured. Tapping it starts a fight.
#pragma once
#include "Component.h"
#include "battle_common.h"

class KitSprite;
class XwUICharacterBaseSlot;

class XwInsPetItem : public Component {
public:
    enum State : int { THERE, BEATEN, CAUGHT };  // Enemy::state
    void InitPetItem(const Enemy& enemy);
    void UpdatePetItem(const Enemy& enemy, float delay);  // shows the new state after `delay` seconds
    const Enemy& GetEnemy() const { return mEnemy; }
    bool IsThere() const { return mEnemy.state == THERE; }
    bool isXiyouUp() const { return m_isRare; }
    static bool IsComing(const Enemy& enemy);  // whether it follows when all are called

private:
    void ShowState(float delay);
    void OnTap();

    Enemy mEnemy;
    bool m_isRare = false;
    Ref<XwUICharacterBaseSlot> m_BaseSlot;
    Ref<KitSprite> m_State;
    Ref<Object> m_alone;
    XW_TEMPLATE(XwInsPetItem, Component, m_BaseSlot, m_State, m_alone)
};
