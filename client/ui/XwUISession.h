// What replies and windows leave for other windows from login to logout. Reached through XwUISystem::Instance; a new
// login starts afresh.
#pragma once
#include <array>
#include <vector>

#include "Object.h"

struct XwUISession {
    // Red dots that are wanted: the main screen shows them when it starts.
    bool m_MailBoxRed = false, m_isRedActivity = false, m_isRedActivity_1 = false, m_guildRed = false,
         m_vipGiftRed = false;
    bool m_PotentialRed = false, m_EquipMentRed = false;
    bool m_isRedTip = true;  // the next list of mails may light the mailbox's
    // Where they hang, filled by the main screen: mailbox, three of its own, guild, VIP gifts, study, sign-in.
    std::array<Ref<Object>, 8> m_PointTran;
};
