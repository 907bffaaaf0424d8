#include "XwShowPlayerInfo.h"

#include "Messenger.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"

Ref<XwShowNameController> XwShowPlayerInfo::FindTarget(int playerId) {
    Ref<XwPlayerControllerBase> figure;
    if (playerId == XwPlayer::Instance->GetId()) figure = XwMainPlayerController::m_self;
    else if (const auto& scene = XwSceneMgr::Instance) {
        figure = scene->GetControllerById(playerId);
        if (!figure) figure = scene->GetTeamMeberById(playerId);
    }
    return figure ? figure->GetNameController() : Ref<XwShowNameController>();
}

void XwShowPlayerInfo::ShowTargetEmoticon(int playerId, const std::string& resource) {
    if (const auto bar = FindTarget(playerId)) bar->ShowEmoticon(resource);
}
