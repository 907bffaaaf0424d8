#include "Replies.h"

#include "GameTimeMgr.h"
#include "PetCenterBuffMgr.h"
#include "PetCenterRewardWindow.h"
#include "PixelSceneMgr.h"
#include "XwInscenseWin.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "beast_trial_catching_zone.h"
#include "incense_lures.h"
#include "team_party.h"
#include "world_clock_weather.h"

static void OnLure(const IncenseInfoSC& lure) {
    if (XwInscenseWin::instance) return;
    rec::List<GrassInfo> grass;
    for (const int id : lure.grassIds) grass.push_back({.grassId = id});
    XwInscenseWin::Create(grass);
}

// clang-format off
REPLIES(world) {
    OnReplyFirst([](const GetGameTimeSC& time) {
        GameTimeMgr::Instance->SetGameTime(time);
    }, QUIET);
    OnReplyFirst([](const GetWeatherSC& reply) {
        GameTimeMgr::Instance->SetCurrentWeather(reply.weathers, reply.secondsLeft);
    }, QUIET);
    OnReply([](const GetSceneVisiblePlayersSC& reply) {
        XwSceneDataMgr::Instance->m_alwaySeeGuild = reply.alwaySeeGuild;
    });

    OnReplyFirst(&OnLure);
    OnReplyFirst([](const DisappearSC& reply) {
        XwSceneDataMgr::UnCatchPetList = reply.petIds;
    });
    OnReplyFirst([](const MythicalAppearSC& reply) {
        XwSceneDataMgr::MythicalAppearList = reply.enemyIdList;
    });

    OnReplyFirst(&PetCenterBuffMgr::SetPetCenterInfo, QUIET);
    OnReplyFirst(&PetCenterRewardWindow::ShowReward, [] {
        if (PixelSceneMgr::Instance) PixelSceneMgr::Instance->ClearPetCenterBall();
    });
}
// clang-format on
