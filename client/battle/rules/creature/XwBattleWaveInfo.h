// Describes the creatures for one place in a team. The sides of a battle are built from these.
#pragma once
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Maths.h"
#include "RowPtr.h"
#include "XwCharacterAbility.h"

struct XwBattleWaveInfo {
    struct Property {  // one creature
        int m_standPos = 0;
        std::string m_modelName, m_characterName, m_iconName;
        Vec2 m_bodyHeight;  // width and height
        XwCharacterAbility m_ability;
        CardPtr m_cardInfo;
        RowPtr<XwLocalCharacterInfo> m_localCharacter;

        static Property CreateFromMem(const XwLocalCharacterInfo& species);
        void SetAbilityInfo(const CardPtr& card, const XwLocalEnemyInfo& enemy);  // also restores full health
        void SetAbilityInfo(const CardPtr& card, const XwLocalCharacterInfo& species);
    };

    int m_id = 0, m_index = 0;
    std::string v_PlayerName;  // name of the player who owns it
    std::vector<Property> m_characterList;
};
