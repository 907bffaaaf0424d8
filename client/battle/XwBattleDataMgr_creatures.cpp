#include "XwBattleDataMgr.h"
#include "XwCommonRangeEntity.h"

XwCharacterEntity& XwBattleDataMgr::CreateCharacter(int standPos, const std::string& modelName, int campType,
                                                    const Ref<Object>& parent, int64_t /*cardId*/, int /*posIndex*/) {
    Object& object = Object::Create(modelName, parent);
    auto& who = object.Add<XwCommonRangeEntity>();
    who.m_standPos = standPos;
    who.m_eCamp = campType;
    object.SetActive(false);
    return who;
}
