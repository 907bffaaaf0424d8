// The difficulties of the valley for two: their names, and a drop-down list to choose from.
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
