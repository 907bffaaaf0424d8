// Another player: who he is, his creatures, and what one can do about him.
//
//     PlayerInfoPanel::Look(playerId);                       // asks the server and shows the answer
//     PlayerInfoPanel::CreatePlayerInfoWin(challengeTarget);  // who is known already
#pragma once
#include "Component.h"
#include "arena_rankings_gyms.h"

class PlayerInfoPanel : public Component {
public:
    static void Look(int playerId, int serverId = 0);  // 0: the player's own server
    // Over the present window. Players of other servers can't be met: `hidePrivateBtn` shows their server instead.
    static Ref<PlayerInfoPanel> CreatePlayerInfoWin(const ChallengeTarget& player, bool hidePrivateBtn = false);
    static void CreatePetInfoWin(const ChallengeTarget& player);
};
