#include "Replies.h"

#include "Messenger.h"
#include "WaitsFor.h"
#include "XwCityMainUICtrl.h"
#include "XwFunctionOpen.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSetRedPoint.h"
#include "XwUIResearch.h"
#include "collection_titles_skins_badges.h"
#include "feature_opening.h"
#include "game_session.h"
#include "mounts.h"

// clang-format off
REPLIES(player) {
    OnReplyFirst([](const GetVipInfoSC& info) {
        XwPlayer::Instance->SetVipInfo(info);
    }, QUIET);
    OnReplyFirst([](ZCrystallistSC crystals) {
        XwPlayer::Instance->m_zCrystalInfoList = std::move(crystals);
    }, QUIET);
    OnReplyFirst([](const TitleInfoSyncS& titles) {
        XwPersonalityDataMgr::Instance->m_titles = titles;
    });
    OnReplyFirst([](const MountListSC& reply) {
        XwPersonalityDataMgr::UpdateMountServerData(reply.mounts);
    }, QUIET);
    OnReplyFirst([](const MountRedPointSC& reply) {
        XwPersonalityDataMgr::AddMountRedPoint(reply.mountId);
    }, QUIET);

    OnReplyFirst([](const GetModuleInfoSC& info) {
        XwFunctionOpen::Instance->GetIsOpenParam(info);
    });
    OnReplyFirst([](const OpenModuleSC& opened) {
        XwFunctionOpen::Instance->StartFunctionOpen(opened);
    });

    // The figure's own studies
    OnReply([](const CommonRedPointSC& reply) {
        XwCityMainUICtrl::m_waiting = reply.typeList;
        Messenger::Broadcast(XwMacro::Msg_Update_RedPoint);
        XwUIResearch::Waiting& waiting = *XwUIResearch::Waiting::Instance;
        for (const int type : reply.typeList) {
            if (type == WAITS_KNACK) waiting.m_talents = true;
            else if (type == WAITS_CLOTHES) waiting.m_equipment = true;
            else continue;
            XwSetRedPoint::ShowCityRedPoint(RenPointStyle::E_REDPOINT_CITYPLAYER);
        }
    });
}
// clang-format on
