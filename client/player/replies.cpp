#include "Replies.h"

#include "ProtocolId.h"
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
    OnReplyFirst(ProtocolId::E_RECHARGE_Vip_MSG_7401, [](const GetVipInfoSC& info) {
        XwPlayer::Instance->SetVipInfo(info);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_GET_ZCRYSTAL_DATA_251143, [](ZCrystallistSC crystals) {
        XwPlayer::Instance->m_zCrystalInfoList = std::move(crystals);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_CHARACTER_TITLE_INFO, [](const TitleInfoSyncS& titles) {
        XwPersonalityDataMgr::Instance->m_titles = titles;
    });
    OnReplyFirst(ProtocolId::E_MOUNT_GET_ALL_INFO_1440, [](const MountListSC& reply) {
        XwPersonalityDataMgr::UpdateMountServerData(reply.mounts);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_MOUNT_RED_POINT_1444, [](const MountRedPointSC& reply) {
        XwPersonalityDataMgr::AddMountRedPoint(reply.mountId);
    }, QUIET);

    OnReplyFirst(ProtocolId::E_GET_MODULE_MSG_6701, [](const GetModuleInfoSC& info) {
        XwFunctionOpen::Instance->GetIsOpenParam(info);
    });
    OnReplyFirst(ProtocolId::E_OPEN_MODULE_MSG_6702, [](const OpenModuleSC& opened) {
        XwFunctionOpen::Instance->StartFunctionOpen(opened);
    });

    // The figure's own studies
    OnReply(ProtocolId::E_DEVICE_POTENTIA_22004, [](const CommonRedPointSC& reply) {
        XwUIResearch::Waiting& waiting = *XwUIResearch::Waiting::Instance;
        for (const int type : reply.typeList) {
            if (type == 1) waiting.m_talents = true;
            else if (type == 3) waiting.m_equipment = true;
            else continue;
            XwSetRedPoint::ShowCityRedPoint(RenPointStyle::E_REDPOINT_CITYPLAYER);
        }
    });
}
// clang-format on
