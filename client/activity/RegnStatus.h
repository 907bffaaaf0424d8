// Today's sign-in: claimed or not, with or without an extra for VIPs.
#pragma once
#include "Enum.h"

XW_ENUM(RegnStatus, REGN_NO_NOVIP, REGN_NO_YESVIP, REGN_YES_YESVIP, REGN_OVER_NOVIP, REGN_OVER_YESVIP, MAX);
