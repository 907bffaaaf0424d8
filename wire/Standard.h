// The precompiled header: what all sources use and what rarely changes.
#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "Ids.h"
#include "rec.h"
#if __has_include("record_names.h")  // some tools don't use records
#include "record_names.h"            // forward declarations of all records
#endif
