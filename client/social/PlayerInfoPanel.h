// The profile of another player, with their creatures and buttons for friendship, chat and the blacklist.
//
//     PlayerInfoPanel::Look(playerId);                       // requests the data from the server
//     PlayerInfoPanel::CreatePlayerInfoWin(challengeTarget);  // shows data that is known already
#pragma once
#include "Component.h"
#include "arena.h"
#include "other_players.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;

class PlayerInfoPanel : public Component {
public:
    // serverId 0: the player's own server. gymId: the yard in whose ranking the player is shown; other servers may use
    // it.
    static void Look(PlayerId playerId, int serverId = 0, int gymId = 0);
    static void CreatePlayerInfoWin(const ChallengeTarget& player);  // on top of the current window
    static void CreatePetInfoWin(const ChallengeTarget& player);     // the same

protected:
    void Created() override;

private:
    void Show(const ChallengeTarget& player);
    void OnInfo(const HPSeeOtherPlayerInfoSC& info);
    void OnRefused();
    void CloseWindow();
    void OnClickFriendBtn();
    void OnClickRemoveFriendBtn();
    void BlackListBtnListen();
    void OnClickPrivateChatBtn();
    void OnClickPetBtn(Object& slot);

    ChallengeTarget m_player;
    bool m_isAsked = false;
    int m_serverId = 0;  // 0 unless the player is on another server, where they can't be contacted
    Ref<Object> m_body, m_friendBtn, m_blackListBtn, m_removeFriendBtn, m_privateChatBtn;
    Ref<KitTexture> m_playerTexture;
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_name, m_level, m_likes, m_server;
    Refs<KitLabel> m_figures;  // strength, arena, live matches, creatures, guild
    Ref<KitGrid> m_pets;
    XW_TEMPLATE(PlayerInfoPanel, Component, m_body, m_friendBtn, m_blackListBtn, m_removeFriendBtn, m_privateChatBtn,
                m_playerTexture, m_portrait, m_name, m_level, m_likes, m_server, m_figures, m_pets, CloseWindow,
                OnClickFriendBtn, OnClickRemoveFriendBtn, BlackListBtnListen, OnClickPrivateChatBtn)
};
