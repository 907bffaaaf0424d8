// Who walks the tile maps.
#include "Engine.h"
#include "JoystickCross.h"
#include "PixelSceneMgr.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterControllerMgr.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"

namespace {

constexpr int TOWN = 110600001, SLOPE = 110600003, LEAFWRAP = 170101011;

Ref<XwMainPlayerController> Enter(Show& show, int map, Vec3 place, int mount = 0) {
    Object::Create("PixelScene").Add<PixelSceneMgr>();
    XwPlayer::Instance->m_lv = 20;
    XwPlayer::Instance->m_id = 7;
    XwSceneDataMgr::Instance->m_firstEnterScenePos = place;
    XwCharacterControllerMgr::CreateMainPlayerEntity(
        {.id = 7, .name = "阿麦", .modelName = "VN2_Hero_Mai", .followingPetId = LEAFWRAP, .mountingPetId = mount});
    PixelSceneDataMgr::Instance->SwitchMap(map, "");
    show.Frames(5);
    return XwMainPlayerController::m_self;
}

}  // namespace

SHOWCASE("walk-town", "on the way past the great bell, with a creature behind") {
    Enter(show, TOWN, {24, 24, 2})->MoveToTarget(12, 20);
    show.Frames(60);
}
