#include "Replies.h"

#include "Messenger.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenWindow.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSetRedPoint.h"
#include "XwUserAccount.h"
#include "feature_opening.h"
#include "game_session.h"
#include "mounts.h"
#include "player_account.h"
#include "player_titles.h"

// Other servers may leave out the name that the player has requested.
static void OnRenamed(const RspMsgCntx& reply) {
    if (reply.code) return;
    const auto renamed = reply.Read<ResetNameSC>();
    if (renamed.playerId != XwPlayer::Instance->GetId()) return;
    std::string& name = XwPlayer::Instance->m_name;
    if (!renamed.resetName.empty()) name = renamed.resetName;
    else if (const auto asked = GetAccepted<ResetNameCS>(reply)) name = asked->resetName;
    XwUserAccount::SetGuestName(name);
}

// clang-format off
REPLIES(player) {
    OnReplyFirst([](const GetVipInfoSC& info) {
        XwPlayer::Instance->SetVipInfo(info);
    }, QUIET);
    OnReplyFirst([](ZCrystallistSC crystals) {
        XwPlayer::Instance->m_zCrystalInfoList = std::move(crystals);
    }, QUIET);
    OnReplyFirst(ResetNameSC::MESSAGE, &OnRenamed);
    OnReplyFirst([](const TitleInfoSyncS& titles) {
        XwPersonalityDataMgr::Instance->m_titles = titles;
    });
    // Some servers only confirm the choice of a title or a mount, and don't send the new lists.
    OnReplyFirst(ChooseTitleIdCS::MESSAGE, [](const RspMsgCntx& reply) {
        if (const auto asked = GetAccepted<ChooseTitleIdCS>(reply))
            XwPersonalityDataMgr::Instance->m_titles.titleId = asked->titleId;
    });
    OnReplyFirst([](const MountSC& ride) {
        if (ride.playerId == XwPlayer::Instance->GetId()) XwPersonalityDataMgr::Ride(ride.mountingPetId);
    }, QUIET);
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
        XwFunctionOpenWindow::Announce(XwFunctionOpen::Instance->StartFunctionOpen(opened));
    });

    OnReply([](const CommonRedPointSC& reply) {
        XwSetRedPoint::m_setByServer = reply.typeList;
    });
}
// clang-format on
