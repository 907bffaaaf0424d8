#include "PlayerInfoPanel.h"

#include "LoginServer.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwChatPanel.h"
#include "XwFriendDataManager.h"
#include "XwPlayer.h"
#include "XwShowElfRun.h"
#include "XwUICharacterSlots.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "chat.h"
#include "friends.h"

XW_COMPONENT(PlayerInfoPanel)

static Ref<PlayerInfoPanel> MakePanel() {
    const Ref<Object> made = Make("Windows/XwArenaRoleDetailed");
    return made ? made->Get<PlayerInfoPanel>() : Ref<PlayerInfoPanel>();
}

void PlayerInfoPanel::Look(PlayerId playerId, int serverId, int gymId) {
    const Ref<PlayerInfoPanel> panel = MakePanel();
    if (!panel) return;
    panel->m_isAsked = true;
    panel->m_player.playerId = playerId;
    const auto& own = LoginServer::m_currSelectedServerInfo;
    const int ownId = own ? own->srvId : 0;
    if (serverId != ownId) panel->m_serverId = serverId;
    HttpMgr::HttpCmdWaitingRequest(
        SeeOtherPlayerInfoCS{.playerId = playerId, .serverId = serverId ? serverId : ownId, .gymId = gymId});
}

void PlayerInfoPanel::CreatePlayerInfoWin(const ChallengeTarget& player) {
    const Ref<PlayerInfoPanel> panel = MakePanel();
    if (!panel) return;
    panel->Show(player);
    HttpMgr::HttpCmdRequest(SeeOtherPlayerInfoCS{.playerId = player.playerId});  // for the current number of likes
}

void PlayerInfoPanel::CreatePetInfoWin(const ChallengeTarget& player) { CreatePlayerInfoWin(player); }

void PlayerInfoPanel::Created() { OnReply(&PlayerInfoPanel::OnInfo, &PlayerInfoPanel::OnRefused, QUIET); }
void PlayerInfoPanel::OnInfo(const HPSeeOtherPlayerInfoSC& info) {
    if (!info.playerInfo) return m_isAsked ? CloseWindow() : void();
    if (info.playerInfo->playerId != m_player.playerId) return;  // a late reply about another player
    if (std::exchange(m_isAsked, false)) return Show(*info.playerInfo);
    m_likes->SetText(std::to_string(info.playerInfo->loveNum));
}
void PlayerInfoPanel::OnRefused() {
    if (m_isAsked) CloseWindow();
}

void PlayerInfoPanel::Show(const ChallengeTarget& player) {
    m_player = player;
    SetActive(m_body, true);
    XwAvatarMgr::CreateHeroUiWithMount(player.modelName, player.mountingId, m_playerTexture);
    XwCommon::ShowPortrait(m_portrait, player.iconUrl);
    m_name->SetMarkup(false);
    m_name->SetText(player.name);
    m_level->SetText(Text("LEVEL", player.level) + (player.vipLevel ? "  " + Text("VIP_LV", player.vipLevel) : ""));
    m_likes->SetText(std::to_string(player.loveNum));
    // The rank is only known for opponents.
    const std::string place = player.ranking > 0 ? "  " + Text("ARENA_PLACE", player.ranking) : "";
    const std::string figures[] = {std::to_string(player.fightingCapacity), std::to_string(player.arenaScore) + place,
                                   std::to_string(player.pvpScore), std::to_string(player.petsGetCount),
                                   player.allianceId ? player.allianceName : Text("NONE")};
    for (size_t i = 0; i < m_figures.size(); ++i) m_figures[i]->SetText(figures[i]);
    m_pets->Fill<XwUICharacterReviewSlot>(
        "Characters/UICharacterReviewSlot", player.defCards, [this](XwUICharacterReviewSlot& slot, const Card& card) {
            slot.Create(card);
            slot.HideNameLabel(true);
            KitBox::On(&slot.GetObject()).onClick = [this](Object& o) { OnClickPetBtn(o); };
        });
    const bool isSelf = player.playerId == XwPlayer::Instance->GetId();
    const bool isFriend = !m_serverId && XwFriendDataManager::Instance->m_friends.contains(player.playerId);
    SetActive(m_friendBtn, !isFriend && !isSelf && !m_serverId);
    SetActive(m_blackListBtn, !isFriend && !isSelf && !m_serverId);
    SetActive(m_removeFriendBtn, isFriend);
    SetActive(m_privateChatBtn, !isSelf && !m_serverId);
    if (m_serverId) m_server->SetText(LoginServer::GetShortServerName(m_serverId));
}

// ---- Buttons

void PlayerInfoPanel::CloseWindow() { Destroy(GetObject()); }

void PlayerInfoPanel::OnClickFriendBtn() {
    HttpMgr::HttpCmdWaitingRequest(ApplyFriendCS{.friendId = m_player.playerId});
}
void PlayerInfoPanel::OnClickRemoveFriendBtn() {
    const PlayerId id = m_player.playerId;
    XwCommon::Ask(Text("ASK_DELETE_FRIEND", m_player.name),
                  [id] { HttpMgr::HttpCmdWaitingRequest(RemoveFriendCS{.friendId = id}); });
    CloseWindow();
}
void PlayerInfoPanel::BlackListBtnListen() {
    const PlayerId id = m_player.playerId;
    XwCommon::Ask(Text("YESORNO_BLACK_LIST"),
                  [id] { HttpMgr::HttpCmdWaitingRequest(SetBlacklistCS{.playerId = id, .enable = 1}); });
}
void PlayerInfoPanel::OnClickPrivateChatBtn() {
    const PlayerInfo partner{.id = m_player.playerId,
                             .name = m_player.name,
                             .lv = m_player.level,
                             .vipLv = m_player.vipLevel,
                             .iconUrl = m_player.iconUrl};
    CloseWindow();
    if (const auto chat = XwChatPanel::Create()) chat->PrivateChatting(partner);
}
void PlayerInfoPanel::OnClickPetBtn(Object& slot) {
    const CreatureId id = slot.GetBelow<XwUICharacterReviewSlot>()->GetItemSerId();
    const auto card = std::ranges::find(m_player.defCards, id, &Card::id);
    if (card == m_player.defCards.end()) return;
    GetObject().SetActive(false);  // it would cover the creature
    XwShowElfRun::ShowElf(*card, m_player.name, {this, [this] { GetObject().SetActive(true); }});
}

UI_ROUTE(OPENUI_PLAYER, playerId) { PlayerInfoPanel::Look(PlayerId(playerId)); }
