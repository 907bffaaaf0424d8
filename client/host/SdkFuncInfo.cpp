#include "SdkFuncInfo.h"

#include <nlohmann/json.hpp>

#include "Format.h"
#include "LoginServer.h"
#include "XwAppManager.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"

namespace {

// The host expects members in this order, and numbers as strings.
using Json = nlohmann::ordered_json;

template <class T>
std::string Digits(T number) {
    return std::to_string(number);
}

// The values that several of the records contain. Write() selects the members of each record.
Json GetValues() {
    const XwPlayer& player = *XwPlayer::Instance;
    const auto& server = LoginServer::m_currSelectedServerInfo;
    return {{"userId", Digits(LoginServer::accountId)},
            {"userName", LoginServer::accountName},
            {"roleId", Digits(player.GetId())},
            {"roleName", player.m_name},
            {"roleLv", Digits(player.m_lv)},
            {"vipLv", Digits(player.GetVipLv())},
            {"vipExpPercent", Format("{0}", player.m_vipInfo.vipRate)},
            {"vipExpVal", Digits(player.m_currExp)},
            {"guildName", player.m_guildName},
            {"goldLeft", Digits(player.m_gold)},
            {"crystalLeft", Digits(player.m_crystal)},
            {"balance", Digits(player.m_gold)},
            {"roleCreateTime", Digits(player.m_createTime)},
            {"zoneId", server ? Digits(server->section) : "1"},
            {"zoneName", server ? std::string(server->srvName) : "z1"},
            {"serverId", server ? Digits(server->srvId) : "1"},
            {"serverName", server ? std::string(server->srvName) : "s1"}};
}

std::string Write(Json facts, std::initializer_list<const char*> members) {
    Json record;
    for (const char* member : members) record[member] = facts[member];
    return record.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace

std::string SdkFuncCreateRoleInfo::Create(int gender) {
    Json facts = GetValues();
    facts["gender"] = Digits(gender);
    return Write(facts, {"userId", "userName", "roleId", "roleName", "zoneId", "zoneName", "serverId", "serverName",
                         "roleCreateTime", "gender"});
}

std::string SdkFuncPurchaseParamInfo::Create(const std::string& goodId, const std::string& orderId,
                                             const std::string& price, const std::string& extraData,
                                             const std::string& goodName, bool isFirstPay) {
    Json facts = GetValues();
    if (LoginServer::m_currSelectedServerInfo) facts["zoneName"] = "";
    const bool isHostPay = XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_ABP);
    facts.update(Json{{"orderId", orderId},
                      {"goodId", goodId},
                      {"price", price},
                      {"gameVer", XwPlatformDataMgr::GetGameVersion()},
                      {"extraData", extraData},
                      {"goodName", goodName},
                      {"isAppstore", isHostPay ? "false" : "true"},
                      {"isFirstPay", isFirstPay}});
    return Write(facts,
                 {"orderId",    "goodId",      "price",     "balance",       "userId",    "userName",       "roleId",
                  "roleName",   "roleLv",      "vipLv",     "vipExpPercent", "vipExpVal", "zoneId",         "zoneName",
                  "serverId",   "serverName",  "guildName", "gameVer",       "extraData", "roleCreateTime", "goodName",
                  "isAppstore", "crystalLeft", "goldLeft",  "isFirstPay"});
}

std::string SdkFuncRoleLvUpInfo::Create() {
    return Write(GetValues(),
                 {"userId", "userName", "roleId", "roleName", "zoneId", "zoneName", "serverId", "serverName", "roleLv",
                  "guildName", "goldLeft", "crystalLeft", "roleCreateTime", "vipLv"});
}

std::string SdkFuncSubmitDataInfo::Create(const std::string& extVal) {
    Json facts = GetValues();
    facts["powerVal"] = Digits(XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE));
    facts["playTime"] = Digits(XwAppManager::GetPlayGameTime());
    facts["chargingCrystal"] = facts["extVal"] = extVal;
    return Write(facts, {"userId",         "userName",      "roleId",          "roleName", "roleLv",
                         "vipLv",          "vipExpPercent", "vipExpVal",       "zoneId",   "zoneName",
                         "serverId",       "serverName",    "guildName",       "goldLeft", "crystalLeft",
                         "roleCreateTime", "powerVal",      "chargingCrystal", "playTime", "extVal"});
}

std::string SdkFuncSubmitEvent::Create(const std::string& eventName, const std::string& eventParam,
                                       const std::string& eventType, const std::string& eventLevel) {
    return Write(
        {{"eventName", eventName}, {"eventType", eventType}, {"eventLevel", eventLevel}, {"eventParam", eventParam}},
        {"eventName", "eventType", "eventLevel", "eventParam"});
}
