#include "XwGreatBell.h"

#include "CameraMgr.h"
#include "Engine.h"
#include "KitMotion.h"
#include "XwCharacterControllerBase.h"
#include "XwSceneMgr.h"
#include "XwSoundMgr.h"
#include "XwStatueController.h"

XW_COMPONENT(XwGreatBell)

static PXDirection Towards(Vec3 way) {
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? PXDirection::E_RIGHT : PXDirection::E_LEFT;
    return way.y > 0 ? PXDirection::E_UP : PXDirection::E_DOWN;
}

void XwGreatBell::Started() {
    constexpr Vec3 AMOUNT{0.12f, 0.2f};  // tiles
    constexpr float SECONDS = 2.5f;
    XwSoundMgr::StopBgMusic();
    XwSoundMgr::PlaySeByAbName("base/vn_se_great_bell");
    KitMotion::Shake(&CameraMgr::SharedInstance()->GetObject(), AMOUNT, SECONDS);
    for (const auto& figure : Engine::FindAll<XwCharacterControllerBase>(false)) {
        if (figure->Get<XwStatueController>()) continue;
        figure->SetCurrDirection(Towards(GetObject().GetPosition() - figure->GetObject().GetPosition()));
        figure->PlayIdleAnimation();
    }
}
void XwGreatBell::Destroyed() {
    KitMotion::Stop(&CameraMgr::SharedInstance()->GetObject());
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->PlayCurrentSceneBgmRes(true, true);
}
