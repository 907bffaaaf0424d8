#include "XwUserAccount.h"

#include "Device.h"
#include "Digest.h"
#include "Secrets.h"
#include "Settings.h"

static constexpr const char *ACCOUNT = "UserAccountId", *PASSWORD = "UserAccountPw";

static std::string There(const char* name) { return name + XwUserAccount::friendsServer; }

std::string XwUserAccount::GetAccountId() { return Settings::GetText(There(ACCOUNT)); }
void XwUserAccount::SetAccountId(const std::string& id) {
    if (!id.empty() && id != GetAccountId()) Settings::SetText(There(ACCOUNT), id);
}

std::string XwUserAccount::GetPassword() { return Secrets::Get(There(PASSWORD)); }
void XwUserAccount::SetPassword(const std::string& password) {
    if (!password.empty() && password != GetPassword()) Secrets::Set(There(PASSWORD), password);
}

static constexpr const char* DEVICE = "Device";
std::string XwUserAccount::GetDevice() {
    // Stores the current name. The server then still finds the player's account after the machine or its system was
    // replaced.
    NameDevice(false);
    return Settings::GetText(There(DEVICE));
}
void XwUserAccount::NameDevice(bool isNew) {
    if (Settings::Has(There(DEVICE))) return;
    const std::string own = Device::UniqueId();
    Settings::SetText(There(DEVICE), isNew ? Digest::Md5(own + friendsServer) : own);
}
