// The config table of player levels: experience, action points, the constants of formulas, ranks of live fights. Lists
// without a function of their own are read directly from m_data.
#pragma once
#include <string>

#include "XwConfig.h"

class XwUserDataMgr {
public:
    static constexpr int CST_MAX_USER_ACCOUNT_LV = 100;
    static const XwConfig<XwLocalUserData> m_data;

    // ---- By player level; -1 if there is no such level
    static int GetLvNeedExp(int lv);  // experience from this level to the next
    static int GetCurrLvMaxAp(int lv);
    static int GetApRecoverTime(int lv);  // seconds; for unknown levels as for level 1

    // ---- Stamina
    static int GetMaxTired();
    static int GetMinTiredTrigVN();  // cost of a wild encounter
    static bool IsEnoughTiredTrigVN(int tired) { return tired >= GetMinTiredTrigVN(); }

    // ---- Rows by id; null if unknown
    static RowPtr<XwGameDataValue> GetGameDataValueInfo(int id);
    static RowPtr<XwlocalTitleInfo> GetTitleInfoById(int titleId);
    static RowPtr<XwPetCenterBuff> GetPetCenterBuff(int buffId);
    static int GetBillboardCondQestId();  // the task that opens the notice board

    // ---- Whether an account has agreed to the privacy terms on this device
    static bool IsConfirmPrivacy();  // the account that is logged in
    static bool IsConfirmPrivacy(const std::string& userId);
    static void SavePrivacyConfirm();

    // Unused: never called, but part of the game's design.
    static int GetMaxMaxAp(int lv);  // -1 if there is no such level, also in the next one
    static int GetAddingApPerLv(int lv);
    static RowPtr<XwLocalRoyalDataInfo> GetRoyalInfoById(int level);
    static RowPtr<XwLocalRoyalDataInfo> GetRoyalSDInfoById(int level);  // for fights with rules of their own
};
