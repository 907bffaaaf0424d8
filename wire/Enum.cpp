/*
 * Rebuilds the values of an enumeration from its source text, counting up from 0 or from the last
 * explicit number.
 */
#include "Enum.h"

#include <cstdlib>
#include <cstring>

// `list` contains the arguments of XW_ENUM as text: "NONE, USE_SKILL, DO_NOTHING = 999".
EnumNames ReadEnumNames(const char* list) {
    EnumNames names;
    int next = 0;
    for (const char* at = list; *at;) {
        const size_t length = std::strcspn(at, " ,=");
        const std::string name(at, length);
        at += length;
        const size_t toValue = std::strspn(at, " =");
        if (std::memchr(at, '=', toValue)) next = int(std::strtol(at + toValue, nullptr, 10));
        // emplace keeps an existing entry, so the first of several names for a value wins.
        names.emplace(next++, name);
        at += std::strcspn(at, ",");
        at += std::strspn(at, ", ");
    }
    return names;
}
