// Limits the lists that the client keeps and extends with each message. Otherwise a malicious server could fill the
// memory.
//     if (known != owned.end()) *known = mount;
//     else if (HasRoom(owned)) owned.push_back(mount);
#pragma once

bool HasRoom(const auto& list) {
    constexpr int MAX_ROWS = 5000;  // far more than exist of anything but creatures and items
    return list.size() < MAX_ROWS;
}
