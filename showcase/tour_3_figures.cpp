// The first creature, and what one does with it on the maps.
#include "CameraMgr.h"
#include "KitCamera.h"
#include "PixelSceneDataMgr.h"
#include "Touch.h"
#include "Tour.h"
#include "XwCharacterDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwTopDialog.h"

namespace {

// As a finger does it.
void TapTile(Driver& game, int row, int column) {
    const Vec3 at =
        CameraMgr::SharedInstance()->Camera()->WorldToScreen(PixelSceneDataMgr::GetTilePosition(row, column));
    Touch::Down(at.Flat());
    game.Frames();
    Touch::Up(at.Flat());
    game.Frames(2);
}

XwMainPlayerController& Hero() { return *XwMainPlayerController::m_self; }

// To the end, line by line.
void Listen(Driver& game) {
    for (int i = 0; i < 30 && !XwTopDialog::IsInIdle(); ++i) {
        Touch::Down({640, 300});
        game.Frames();
        Touch::Up({640, 300});
        game.Wait(0.2f);
    }
    game.Settle();
}

void UntilHeStands(Driver& game) {
    for (int i = 0; i < 60; ++i) {
        game.Wait(0.5f);
        game.Settle();
        if (Hero().CheckState(XwCharacterControllerBase::CharacterState::IDLE)) break;
    }
}

}  // namespace

STATION("back in the town: old Ji beside the bench") {
    XwSceneDataMgr::SeekTransmitPos(110600001);
    game.Wait(4);
    Hero().MoveToTarget(8, 9);
    UntilHeStands(game);
}
STATION("a tap on him, and he talks") {
    TapTile(game, 6, 10);
    UntilHeStands(game);
    if (XwTopDialog::IsInIdle()) Driver::fail("he says nothing");
}
STATION("three bells on the bench") {
    Listen(game);
    for (int i = 0; i < 100 && game.Count("TaskSelectBall(Clone)") < 3; ++i) game.Wait(0.1f);
    if (game.Count("TaskSelectBall(Clone)") != 3) Driver::fail("the bells don't come");
}
STATION("the choice") {
    game.Wait(1);
    game.SeeText("PET_SELECT_TITLE");
    game.TapAt("Bell1");
}
STATION("old Ji knows more") {
    game.TapText("PET_SELECT_CHOOSE");
    game.Wait(3.5f);
    game.TapAt("Story");
    UntilHeStands(game);
    if (XwCharacterDataMgr::Instance->m_pbCharacterList.size() != 1) Driver::fail("no creature has come along");
}
STATION("something lies behind the well") {
    Listen(game);
    Hero().MoveToTarget(25, 31);
    UntilHeStands(game);
}
STATION("a tap takes it") {
    TapTile(game, 25, 34);
    UntilHeStands(game);
    game.Wait(1);
}
