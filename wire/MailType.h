// Mails that the mailbox treats specially (MailMsg::mailType): UNLISTED ones aren't shown, CREATURE ones contain a
// creature. All other values, including the 0 of SendMail, mean text and items.
#pragma once
#include "Enum.h"

XW_ENUM(MailType, UNLISTED = 8, CREATURE);

// Why the contents of a mail can't be taken: GetMailExtSC::error.
XW_ENUM(MailRefusal, NO_ROOM = 1, GONE);
