// What one creature has gained in a battle: the experience bar fills level by level, with the gained closeness beside
// it.
//
//     grid->Fill<XwBattleResultCharacterItem>("Battle/BattleResultCharacterItem", cards, ...);
#pragma once
#include "Component.h"
#include "creature.h"

class KitLabel;
class KitProgress;
class XwUICharacterReviewSlot;

class XwBattleResultCharacterItem : public Component {
public:
    static constexpr int INTIMACY_IS_FULL = -1;  // value of `intimacy` when closeness is at its maximum
    void SetInfo(const Card& before, const Card& now, int exp, int intimacy);

private:
    Routine Run(float from, float to);

    Ref<KitProgress> m_expSlider;
    Ref<KitLabel> m_expLabel, m_intimacyLabel;
    Ref<Object> m_place, m_spark, m_levelUp;
    Ref<XwUICharacterReviewSlot> m_currSlot;
    int m_oldLv = 0;  // level shown while the bar fills
    XW_TEMPLATE(XwBattleResultCharacterItem, Component, m_expSlider, m_expLabel, m_intimacyLabel, m_place, m_spark,
                m_levelUp)
};
