#include "Walks.h"

#include "CameraMgr.h"
#include "Clock.h"
#include "Engine.h"
#include "JoystickCross.h"
#include "KitCamera.h"
#include "PixelSceneDataMgr.h"
#include "Touch.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwSceneMgr.h"
#include "XwTaskController.h"
#include "XwTopDialog.h"
#include "XwUtils.h"

XwMainPlayerController& Hero() { return *XwMainPlayerController::m_self; }

void Unfold(Driver& game) {
    game.Wait(0.5f);  // they fold when the player starts to walk
    const Ref<Object> bag = Engine::Find("/SceneObj(Clone)/CityMainUI/Camera/Panel/FoldBtns/BagBtn");
    if (bag && bag->GetLocalPosition().y < 0) {
        game.TapAt("FoldBtn");
        game.Wait(1);
    }
}

void TapTile(Driver& game, int row, int column) {
    const auto isCovered = [&](const auto& entry) {
        if (!entry.second) return false;
        const TilePos at = PixelSceneDataMgr::GetTileRowCol(entry.second->GetObject().GetPosition());
        return at.row >= row && at.row < row + 2 && std::abs(at.col - column) < 2;
    };
    for (int i = 0; i < 20 && std::ranges::any_of(XwSceneMgr::Instance->GetOtherPlayers(), isCovered); ++i) {
        Clock::Start(Clock::UtcNow().AddSeconds(10));  // on the server, bots rest for some real seconds
        game.Wait(3);                                  // until the next positions have arrived, and the bot has left
        game.Settle();
    }
    const Vec3 at =
        CameraMgr::SharedInstance()->Camera()->WorldToScreen(PixelSceneDataMgr::GetTilePosition(row, column));
    Touch::Down(at.Flat());
    game.Frames();
    Touch::Up(at.Flat());
    game.Frames(2);
}

void Push(Driver& game, Vec2 way, float seconds) {
    const Vec2 stick = XwUtils::GetScreenPos(&JoystickCross::m_self->GetObject()).Flat();
    Touch::Down(stick);
    game.Frames();
    Touch::Move(stick + way * 60);
    game.Wait(seconds);
    Touch::Up(stick + way * 60);
    game.Wait(0.2f);
}

void WaitUntilIdle(Driver& game) {
    for (int i = 0; i < 60; ++i) {
        game.Wait(0.5f);
        game.Settle();
        if (Hero().CheckState(XwCharacterControllerBase::CharacterState::IDLE)) break;
    }
}

void TalkTo(Driver& game, int npc) {
    if (!Hero().SeekNpc(npc)) Driver::fail("no way leads to NPC " + std::to_string(npc));
    WaitForDialogue(game);
    FinishDialogue(game);
}

void WaitForDialogue(Driver& game) {
    for (int i = 0; i < 100 && XwTopDialog::IsInIdle(); ++i) {
        game.Wait(0.5f);
        game.Settle();
    }
    if (XwTopDialog::IsInIdle()) Driver::fail("no dialogue has started");
}

void ReadOn(Driver& game) {
    Touch::Down({640, 300});
    game.Frames();
    Touch::Up({640, 300});
    game.Wait(0.2f);
    game.Settle();
}

void FinishDialogue(Driver& game) {
    const auto isAsked = [&] {
        return XwTaskController::m_isActive || game.Visible("TaskDescPanel(Clone)") ||
               game.Visible("TaskListPanel(Clone)");
    };
    for (int i = 0; i < 60 && !XwTopDialog::IsInIdle() && !isAsked(); ++i) ReadOn(game);
}
