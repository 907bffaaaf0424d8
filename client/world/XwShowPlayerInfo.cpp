#include "XwShowPlayerInfo.h"

#include "DialogueMgr.h"
#include "Messenger.h"
#include "UIDialoguePopup.h"
#include "XwFaceText.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"

static Ref<XwPlayerControllerBase> FindFigure(PlayerId playerId) {
    if (playerId == XwPlayer::Instance->GetId()) return XwMainPlayerController::m_self;
    const auto& scene = XwSceneMgr::Instance;
    return scene ? scene->GetOtherPlayer(playerId) : Ref<XwOtherPlayerController>();
}

Ref<XwShowNameController> XwShowPlayerInfo::FindTarget(PlayerId playerId) {
    const auto figure = FindFigure(playerId);
    return figure ? figure->GetNameController() : Ref<XwShowNameController>();
}

void XwShowPlayerInfo::ShowTargetEmoticon(PlayerId playerId, const std::string& resource) {
    const auto bar = FindTarget(playerId);
    if (!bar) return;
    // The player's last words would cover it. Speech bubbles of a scene stay, because the scene waits for them.
    if (!DialogueMgr::IsPlaying()) Destroy(bar->GetObject().GetBelow<UIDialoguePopup>());
    bar->ShowEmoticon(resource);
}

void XwShowPlayerInfo::ShowPlayerDialog(PlayerId playerId, const std::string& text) {
    constexpr int SHOW_TIME = 4000;            // milliseconds
    constexpr int FONT = 22, MAX_WIDTH = 840;  // three lines; the chat has the whole text
    const auto figure = FindFigure(playerId);
    if (!figure || !figure->GetNameController()) return;
    if (figure != XwMainPlayerController::m_self && XwOtherPlayerController::MustKeepStill()) return;
    Destroy(figure->GetNameController()->GetObject().GetBelow<UIDialoguePopup>());
    UIDialoguePopup::F_Create(figure, XwFaceText::Shorten(text, FONT, MAX_WIDTH), SHOW_TIME, {});
}
