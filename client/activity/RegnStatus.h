// The state of today's sign-in. NO: not done yet, YES: done, but the VIP bonus is still available, OVER: nothing left.
// NOVIP, YESVIP: a day without or with a VIP bonus.
#pragma once
#include "Enum.h"

XW_ENUM(RegnStatus, REGN_NO_NOVIP, REGN_NO_YESVIP, REGN_YES_YESVIP, REGN_OVER_NOVIP, REGN_OVER_YESVIP, MAX);
