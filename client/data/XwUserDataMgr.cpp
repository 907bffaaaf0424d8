#include "XwUserDataMgr.h"

#include "Log.h"
#include "LoginServer.h"
#include "Settings.h"
#include "UnionDataLogic.h"
#include "constant_tables.h"
#include "guild_science_tables.h"
#include "live_fight_tables.h"
#include "nap_pavilion_tables.h"
#include "player_tables.h"
#include "title_tables.h"
#include "user_data_root.h"

const XwConfig<XwLocalUserData> XwUserDataMgr::m_data("/Xml/RC2/userData.pb");

namespace {

// Returns the row of a level, or null if there is none.
template <class Row>
RowPtr<Row> GetLevel(const rec::List<Row>& rows, int lv) {
    const bool isLevel = lv >= 1 && lv <= XwUserDataMgr::CST_MAX_USER_ACCOUNT_LV;
    if (!isLevel) Log::Error("there is no player level " + std::to_string(lv));
    return isLevel && lv <= int(rows.size()) ? &rows[size_t(lv - 1)] : nullptr;
}
int GetApValue(int lv, int XwLocalApInfo::*value) {
    const auto level = GetLevel(XwUserDataMgr::m_data->m_apInfoList, lv);
    return level ? level->*value : -1;
}

}  // namespace

int XwUserDataMgr::GetLvNeedExp(int lv) {
    const auto level = GetLevel(m_data->m_expInfoList, lv);
    return level ? level->m_exp : -1;
}
int XwUserDataMgr::GetCurrLvMaxAp(int lv) { return GetApValue(lv, &XwLocalApInfo::m_currLvMaxAp); }
int XwUserDataMgr::GetMaxMaxAp(int lv) { return GetApValue(lv, &XwLocalApInfo::m_maxMaxAp); }
int XwUserDataMgr::GetAddingApPerLv(int lv) { return GetApValue(lv, &XwLocalApInfo::m_apPerLvAdd); }
int XwUserDataMgr::GetApRecoverTime(int lv) {
    const int seconds = GetApValue(lv, &XwLocalApInfo::m_apRecoverTime);
    return seconds == -1 && lv != 1 ? GetApRecoverTime(1) : seconds;
}

int XwUserDataMgr::GetMaxTired() {
    const int own = m_data->m_tiredInfoList.empty() ? 0 : m_data->m_tiredInfoList[0].m_caughtPointCount;
    return own + UnionDataLogic::GetScience(GuildScience::INSOLES).m_fatigue;
}
int XwUserDataMgr::GetMinTiredTrigVN() {
    if (m_data->m_tiredInfoList.empty()) return 0;
    const XwLocalTiredInfo& costs = m_data->m_tiredInfoList[0];
    return costs.m_encountersCost + costs.m_battleCompleteCost;
}

RowPtr<XwGameDataValue> XwUserDataMgr::GetGameDataValueInfo(int id) {
    return FindRow(m_data->m_gameDataValueList, &XwGameDataValue::m_id, id);
}
RowPtr<XwlocalTitleInfo> XwUserDataMgr::GetTitleInfoById(int titleId) {
    return FindRow(m_data->m_TitleInfoList, &XwlocalTitleInfo::m_TitleId, titleId);
}
RowPtr<XwLocalRoyalDataInfo> XwUserDataMgr::GetRoyalInfoById(int level) {
    return FindRow(m_data->m_royalDataList, &XwLocalRoyalDataInfo::m_lv, level);
}
RowPtr<XwLocalRoyalDataInfo> XwUserDataMgr::GetRoyalSDInfoById(int level) {
    return FindRow(m_data->m_royalSDDataList, &XwLocalRoyalDataInfo::m_lv, level);
}
RowPtr<XwPetCenterBuff> XwUserDataMgr::GetPetCenterBuff(int buffId) {
    const auto& buffs = m_data->m_petCenterRewardbuff;
    return buffs ? FindRow(buffs->m_petCenterBuffList, &XwPetCenterBuff::m_buffId, buffId) : nullptr;
}
int XwUserDataMgr::GetBillboardCondQestId() {
    return m_data->m_billboardCondList.empty() ? 200100008 : m_data->m_billboardCondList[0].m_questFinId;
}

// ---- The privacy terms

static constexpr const char* CONFIRMED = "PrivacyVal";  // ids of the accounts that have agreed, each after a "|"

static std::string GetAccount() { return LoginServer::accountId ? std::to_string(LoginServer::accountId) : ""; }

bool XwUserDataMgr::IsConfirmPrivacy() { return IsConfirmPrivacy(GetAccount()); }
bool XwUserDataMgr::IsConfirmPrivacy(const std::string& userId) {
    return !userId.empty() && (Settings::GetText(CONFIRMED) + "|").find("|" + userId + "|") != std::string::npos;
}
void XwUserDataMgr::SavePrivacyConfirm() {
    const std::string account = GetAccount();
    if (!account.empty() && !IsConfirmPrivacy(account))
        Settings::SetText(CONFIRMED, Settings::GetText(CONFIRMED) + "|" + account);
}
