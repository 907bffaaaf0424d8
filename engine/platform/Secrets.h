// The protected store for the remembered password and the like: the desktop's secret service. Where there is none,
// nothing is remembered beyond this run.
#pragma once
#include <string>
#include <string_view>

namespace Secrets {

std::string Get(const std::string& name);  // empty when there is none
// A random one, made when it is first asked for. Empty when it could not be found again on another day.
std::string GetOwn(const std::string& name);
void Set(const std::string& name, const std::string& secret);  // an empty one is forgotten

bool OutliveThisRun();  // or is there nobody to keep them?

// For tests and the tour: from now on the store lives in memory and begins empty.
void KeepInMemory();

}  // namespace Secrets
