// How hard a dungeon shall be: its name, and the choice between all of them.
//
//     Difficulties::Offer(m_pattern, m_diff, [this](int diff) { m_diff = diff; });
#pragma once
#include <functional>
#include <string>

#include "Ref.h"

class KitDropDown;

namespace Difficulties {
std::string GetName(int difficulty);  // a DiffucultyType
void Offer(const Ref<KitDropDown>& choice, int chosen, std::function<void(int)> choose);
}  // namespace Difficulties
