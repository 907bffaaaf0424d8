#include "Template.h"
#include "XwBattleDataMgr.h"
#include "XwBattleHudText.h"
#include "XwCommonRangeEntity.h"
#include "XwMainCameraController.h"

// The creature is placed where it waits for its entrance. Without a camera, as in tests, it gets neither a figure nor
// the numbers over its head.
XwCharacterEntity& XwBattleDataMgr::CreateCharacter(int standPos, const std::string& modelName, int campType,
                                                    const Ref<Object>& parent) {
    const bool isOwn = campType == XwCharacterEntity::CampType::E_PLAYER;
    Object& object = Object::Create(modelName, parent);
    object.SetLocalPosition(isOwn ? Vec3(-3.8f, -0.12f, -0.1f) : Vec3(4, 0, 0));
    auto& who = object.Add<XwCommonRangeEntity>();
    who.m_prepareCombatPos = object.GetLocalPosition();
    who.m_standPos = standPos;
    who.m_eCamp = campType;
    if (XwMainCameraController::self) {
        who.m_avatar = who.MakeAvatar(modelName);
        const Ref<Object> head = Make("HUD/HUDText", object);
        head->SetLocalPosition({0, isOwn ? 0.9f : 0.75f, 0});
        who.CurHudText = head->Get<XwBattleHudText>();
        if (!isOwn) who.CurHudText->SetFontSize(30);
    }
    object.SetActive(false);
    return who;
}
