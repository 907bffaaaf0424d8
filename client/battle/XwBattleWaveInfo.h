// What the two sides of a battle are made from: waves of creatures, one place each.
#pragma once
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Maths.h"
#include "RowPtr.h"
#include "XwCharacterAbility.h"

struct XwBattleWaveInfo {
    struct Property {  // of one creature
        int m_standPos = 0;
        std::string m_modelName, m_characterName, m_iconName;
        Vec2 m_bodyHeight;  // width and height
        XwCharacterAbility m_ability;
        CardPtr m_cardInfo;
        RowPtr<XwLocalCharacterInfo> m_localCharacter;

        static Property CreateFromMem(const XwLocalCharacterInfo& species);
        void SetAbilityInfo(const CardPtr& card, const XwLocalEnemyInfo& enemy);  // its health becomes full
        void SetAbilityInfo(const CardPtr& card, const XwLocalCharacterInfo& species);
    };

    int m_id = 0, m_index = 0;
    std::string v_PlayerName;  // whose it is
    std::vector<Property> m_characterList;
};
