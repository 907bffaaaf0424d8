#include "Pending.h"

#include "Log.h"

Neutral Pending(const char* operation) {
    static std::set<const char*> told;
    if (told.insert(operation).second) Log::Info(std::string("not there yet: ") + operation);
    return {};
}
