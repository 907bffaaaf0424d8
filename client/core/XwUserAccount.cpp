#include "XwUserAccount.h"

#include "Device.h"
#include "Digest.h"
#include "Secrets.h"
#include "Settings.h"

static constexpr const char *ACCOUNT = "UserAccountId", *PASSWORD = "UserAccountPw";

static std::string GetSettingsKey(const char* name) { return name + XwUserAccount::friendsServer; }

std::string XwUserAccount::GetAccountId() { return Settings::GetText(GetSettingsKey(ACCOUNT)); }
void XwUserAccount::SetAccountId(const std::string& id) {
    if (!id.empty() && id != GetAccountId()) Settings::SetText(GetSettingsKey(ACCOUNT), id, Settings::EVERYWHERE);
}

static std::string GetPasswordKey(const std::string& account) { return GetSettingsKey(PASSWORD) + " of " + account; }
std::string XwUserAccount::GetPassword(const std::string& account) {
    if (account.empty()) return "";
    const std::string own = Secrets::Get(GetPasswordKey(account));
    // Older versions only stored that of the last account, without its name.
    return own.empty() && account == GetAccountId() ? Secrets::Get(GetSettingsKey(PASSWORD)) : own;
}
void XwUserAccount::SetPassword(const std::string& password) {
    const std::string key = GetPasswordKey(GetAccountId());
    if (!password.empty() && password != Secrets::Get(key)) Secrets::Set(key, password);
}

static constexpr const char* GUEST = "UserIsGuest";
bool XwUserAccount::IsGuest() { return Settings::GetInt(GetSettingsKey(GUEST)) != 0; }
void XwUserAccount::SetGuest(bool isGuest) {
    if (isGuest != IsGuest()) Settings::SetInt(GetSettingsKey(GUEST), isGuest, Settings::EVERYWHERE);
}

static constexpr const char* GUEST_NAME = "GuestName";
std::string XwUserAccount::GetGuestName() { return Settings::GetText(GetSettingsKey(GUEST_NAME)); }
void XwUserAccount::SetGuestName(const std::string& name) {
    if (IsGuest()) Settings::SetText(GetSettingsKey(GUEST_NAME), name, Settings::EVERYWHERE);
}

static constexpr const char* DEVICE = "Device";
std::string XwUserAccount::GetDevice() {
    // Stores the current name. The server then still finds the player's account after the machine or its system was
    // replaced.
    ChooseDeviceName(false);
    return Settings::GetText(GetSettingsKey(DEVICE));
}
void XwUserAccount::ChooseDeviceName(bool isNew) {
    if (Settings::Has(GetSettingsKey(DEVICE))) return;
    const std::string own = Device::UniqueId();
    Settings::SetText(GetSettingsKey(DEVICE), isNew ? Digest::Md5(own + friendsServer) : own, Settings::EVERYWHERE);
}
