// The precompiled header: what every source uses and nobody edits.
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

#include "rec.h"
#if __has_include("record_names.h")  // some tools know no records
#include "record_names.h"            // declares all of them, so that no header has to
#endif
