#include "LoginServer.h"
#include "Settings.h"
#include "XwUserDataMgr.h"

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
