#include "XwBattlePlayerEntity.h"

#include "Format.h"
#include "XwBattleDataMgr.h"

XW_COMPONENT(XwBattlePlayerEntity)

XwBattlePlayerEntity& XwBattlePlayerEntity::Create(int campType, int battleIndex, const Ref<Object>& container,
                                                   const std::string& playerName, int posIndex) {
    if (campType == XwCharacterEntity::CampType::E_PLAYER) XwBattleDataMgr::m_SelfBattleIndex = battleIndex;
    const std::string name = Format("Player_{0}_{1}", battleIndex, EnumName(XwCharacterEntity::CampType(campType)));
    auto& side = Object::Create(name, container).Add<XwBattlePlayerEntity>();
    side.m_battleIndex = battleIndex;
    side.m_campType = campType;
    side.m_posIndex = posIndex == -1 ? battleIndex : posIndex;
    side.m_playerName = playerName;
    return side;
}

void XwBattlePlayerEntity::AddEntity(XwCharacterEntity& who) {
    if (std::find(m_currEntityList.begin(), m_currEntityList.end(), &who) == m_currEntityList.end())
        m_currEntityList.push_back(who);
}
void XwBattlePlayerEntity::RemoveEntity(const XwCharacterEntity& who) { std::erase(m_currEntityList, &who); }
