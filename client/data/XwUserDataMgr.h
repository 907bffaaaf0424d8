// The table of player levels: experience, energy, the constants of formulas, ranks of live matches. Lists that have no
// function here are read from m_data.
#pragma once
#include <string>

#include "XwConfig.h"

class XwUserDataMgr {
public:
    static constexpr int CST_MAX_USER_ACCOUNT_LV = 100;
    static const XwConfig<XwLocalUserData> m_data;

    // ---- By player level; -1 when there is no such level
    static int GetLvNeedExp(int lv);  // from there to the next one
    static int GetCurrLvMaxAp(int lv);
    static int GetMaxMaxAp(int lv);
    static int GetAddingApPerLv(int lv);
    static int GetApRecoverTime(int lv);  // seconds; those of level 1 for others

    // ---- Stamina
    static int GetMaxTired();
    static int GetMinTiredTrigVN();  // what a wild encounter takes
    static bool IsEnoughTiredTrigVN(int tired) { return tired >= GetMinTiredTrigVN(); }

    // ---- Rows by id; none when there is no such row
    static const XwGameDataValue* GetGameDataValueInfo(int id);
    static const XwlocalTitleInfo* GetTitleInfoById(int titleId);
    static const XwLocalRoyalDataInfo* GetRoyalInfoById(int level);
    static const XwLocalRoyalDataInfo* GetRoyalSDInfoById(int level);  // of fights with own rules
    static const XwPetCenterBuff* GetPetCenterBuff(int buffId);
    static int GetBillboardCondQestId();                     // the task that opens the notice board
    static bool IsGuildWarNotSupportItemAndAbility(int id);  // in the battle under way

    // ---- Accounts that agreed to the privacy terms on this device
    static bool IsConfirmPrivacy();  // the one that has logged in
    static bool IsConfirmPrivacy(const std::string& userId);
    static void SavePrivacyConfirm();
};
