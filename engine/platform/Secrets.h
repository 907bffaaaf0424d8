// Stores secrets, such as a remembered password, in the desktop's secret service. Without that service, they are only
// kept until the program ends.
#pragma once
#include <string>
#include <string_view>

namespace Secrets {

std::string Get(const std::string& name);  // empty if there is none
// Returns a random secret that is created by the first call. Empty if it can't be stored permanently.
std::string GetOrCreate(const std::string& name);
void Set(const std::string& name, const std::string& secret);  // an empty one deletes it

bool ArePersistent();  // whether secrets are stored permanently

// For tests and the tour: replaces the store by an empty one in memory.
void KeepInMemory();

}  // namespace Secrets
