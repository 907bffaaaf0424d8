#include "Replies.h"

#include "ChatType.h"
#include "GameTimeMgr.h"
#include "HttpMgr.h"
#include "PetCenterBuffMgr.h"
#include "PetCenterRewardWindow.h"
#include "PixelSceneMgr.h"
#include "XwChatTextItem.h"
#include "XwEmoticonPanel.h"
#include "XwInscenseWin.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwShowPlayerInfo.h"
#include "XwUtils.h"
#include "catching_zone.h"
#include "chat.h"
#include "incense_lures.h"
#include "scene_players.h"
#include "weather.h"

static void OnLure(const IncenseInfoSC& lure) {
    if (XwInscenseWin::instance) return;
    rec::List<GrassInfo> grass;
    for (const int id : lure.grassIds) grass.push_back({.grassId = id});
    XwInscenseWin::Create(grass);
}

// ---- What players say and show appears above their heads

static void ShowLines(const GetChatSC& come) {
    for (const ChatMsg& line : come.worldChatList)
        if (line.chatTime > come.prevChatTime && !XwChatTextItem::IsLink(line, XwChattingDataMgr::E_WORLD))
            XwShowPlayerInfo::ShowPlayerDialog(line.sendID, line.chatStr);
}
// The reply contains the text if the server has changed it.
static void ShowOwnLine(const RspMsgCntx& reply) {
    const auto line = GetAccepted<SendChatCS>(reply);
    if (!line || line->chatType != ChatType::TO_WORLD) return;
    const std::string changed = reply.Read<SendChatSC>().chatStr;
    XwShowPlayerInfo::ShowPlayerDialog(XwPlayer::Instance->GetId(), changed.empty() ? line->chatStr : changed);
}
static void ShowFace(const BubblingSC& bubble) {
    const std::string face = XwEmoticonPanel::GetSprite(XwUtils::ParseInt(bubble.bubblingStr));
    if (!face.empty()) XwShowPlayerInfo::ShowTargetEmoticon(bubble.playerId, face);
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
        // All players on this machine share the limit, so the server may not know the latest.
        HttpMgr::HttpCmdRequest(SetSceneVisiblePlayersCS{.n = XwSceneDataMgr::playerDisplayCount,
                                                         .alwaySeeGuild = reply.alwaySeeGuild});
    });

    OnReply(&ShowLines, QUIET);
    OnReply(SendChatSC::MESSAGE, &ShowOwnLine, QUIET);
    OnReply(&ShowFace, QUIET);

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
