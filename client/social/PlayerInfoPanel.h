// Another player: who he is, his creatures, and what one can do about him.
//
//     PlayerInfoPanel::Look(playerId);                       // asks the server and shows the answer
//     PlayerInfoPanel::CreatePlayerInfoWin(challengeTarget);  // who is known already
#pragma once
#include "Component.h"
#include "arena_rankings_gyms.h"
#include "other_players.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;

class PlayerInfoPanel : public Component {
public:
    static void Look(int playerId, int serverId = 0);                // 0: the player's own server
    static void CreatePlayerInfoWin(const ChallengeTarget& player);  // over the present window
    static void CreatePetInfoWin(const ChallengeTarget& player);     // as a window of its own, on the map

protected:
    void Created() override;

private:
    void Show(const ChallengeTarget& player, bool isFriend = false);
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
    int m_serverId = 0;  // other than 0: he is of another server, and can't be met
    Ref<Object> m_body, m_friendBtn, m_blackListBtn, m_removeFriendBtn, m_privateChatBtn;
    Ref<KitTexture> m_playerTexture;
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_name, m_level, m_server;
    Refs<KitLabel> m_figures;  // strength, arena, live matches, creatures, guild
    Ref<KitGrid> m_pets;
    XW_TEMPLATE(PlayerInfoPanel, Component, m_body, m_friendBtn, m_blackListBtn, m_removeFriendBtn, m_privateChatBtn,
                m_playerTexture, m_portrait, m_name, m_level, m_server, m_figures, m_pets, CloseWindow,
                OnClickFriendBtn, OnClickRemoveFriendBtn, BlackListBtnListen, OnClickPrivateChatBtn)
};
