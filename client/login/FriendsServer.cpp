#include "FriendsServer.h"

#include "Platform.h"
#include "Settings.h"
#include "Transfer.h"

void MeetServer(const std::string& address) {
    if (!address.starts_with("https://")) return;
    const std::string setting = "Key of " + address;
    std::string key = Settings::GetText(setting);
    Transfer::Know(address, key);
    if (!key.empty()) return;
    const auto meeting = Transfer::Get(address + "/key");
    while (!meeting->IsFinished()) Platform::Wait(0.01f);
    const bool hasKey = !meeting->HasFailed() && meeting->Body().starts_with("sha256//");
    if (hasKey) Settings::SetText(setting, key = meeting->Body());
    Transfer::Know(hasKey ? address : "", key);  // without one an authority has to vouch for it
}
