#include "XwGreatBell.h"

#include "CameraMgr.h"
#include "KitMotion.h"
#include "XwSoundMgr.h"

XW_COMPONENT(XwGreatBell)

void XwGreatBell::Created() {
    constexpr Vec3 AMOUNT{0.12f, 0.2f};  // tiles
    constexpr float SECONDS = 2;
    XwSoundMgr::PlaySeByAbName("base/vn_se_great_bell");
    KitMotion::Shake(&CameraMgr::SharedInstance()->GetObject(), AMOUNT, SECONDS);
}
void XwGreatBell::Destroyed() { KitMotion::Stop(&CameraMgr::SharedInstance()->GetObject()); }
