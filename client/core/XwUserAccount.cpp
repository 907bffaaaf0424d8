#include "XwUserAccount.h"

#include "Device.h"
#include "Digest.h"
#include "Secrets.h"
#include "Settings.h"

static constexpr const char *ACCOUNT = "UserAccountId", *PASSWORD = "UserAccountPw";

static std::string GetServerKey(const char* name) { return name + XwUserAccount::friendsServer; }

std::string XwUserAccount::GetAccountId() { return Settings::GetText(GetServerKey(ACCOUNT)); }
void XwUserAccount::SetAccountId(const std::string& id) {
    if (!id.empty() && id != GetAccountId()) Settings::SetText(GetServerKey(ACCOUNT), id);
}

std::string XwUserAccount::GetPassword() { return Secrets::Get(GetServerKey(PASSWORD)); }
void XwUserAccount::SetPassword(const std::string& password) {
    if (!password.empty() && password != GetPassword()) Secrets::Set(GetServerKey(PASSWORD), password);
}

static constexpr const char* DEVICE = "Device";
std::string XwUserAccount::GetDevice() {
    // Stores the current name. The server then still finds the player's account after the machine or its system was
    // replaced.
    ChooseDeviceName(false);
    return Settings::GetText(GetServerKey(DEVICE));
}
void XwUserAccount::ChooseDeviceName(bool isNew) {
    if (Settings::Has(GetServerKey(DEVICE))) return;
    const std::string own = Device::UniqueId();
    Settings::SetText(GetServerKey(DEVICE), isNew ? Digest::Md5(own + friendsServer) : own);
}
