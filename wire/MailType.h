// How the mailbox shows a letter, by its MailMsg::mailType: not at all, or with the creature that it brings. All other
// numbers, the 0 of SendMail among them, mean words and things.
#pragma once
#include "Enum.h"

XW_ENUM(MailType, UNLISTED = 8, CREATURE);

// Why a letter can't be taken: GetMailExtSC::error.
XW_ENUM(MailRefusal, NO_ROOM = 1, GONE);
