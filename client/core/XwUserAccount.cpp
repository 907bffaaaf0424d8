#include "XwUserAccount.h"

#include "Secrets.h"
#include "Settings.h"

static constexpr const char *ACCOUNT = "UserAccountId", *PASSWORD = "UserAccountPw";

std::string XwUserAccount::GetAccountId() { return Settings::GetText(ACCOUNT); }
void XwUserAccount::SetAccountId(const std::string& id) {
    if (!id.empty() && id != GetAccountId()) Settings::SetText(ACCOUNT, id);
}

std::string XwUserAccount::GetPassword() { return Secrets::Get(PASSWORD); }
void XwUserAccount::SetPassword(const std::string& password) {
    if (!password.empty() && password != GetPassword()) Secrets::Set(PASSWORD, password);
}
