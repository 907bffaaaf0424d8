#include "Replies.h"

#include "XwCityMainUICtrl.h"
#include "team_party.h"

REPLIES(town) {
    OnReplyFirst([](const TeamHasInvitedSC& reply) {
        XwCityMainUICtrl::m_isHaveTeamInvite = reply.hasInvited;
        if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->ShowTeamInviteFlag();
    });
}
