// Which of the creatures that incense has attracted follow all at once. The player has to win over the others one by
// one.
#pragma once
#include <algorithm>

#include "battle_common.h"
#include "encounter_tables.h"

inline bool ComesWhenCalled(const rec::List<XwLocalAppearPet>& all, int area, const Enemy& enemy) {
    return std::ranges::none_of(all, [&](const XwLocalAppearPet& wild) {
        return wild.m_id == enemy.enemyId && wild.m_areaId == area && wild.m_appearType == "alone";
    });
}
