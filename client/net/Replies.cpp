#include "Replies.h"

static std::map<std::string, void (*)(Object&)>& Features() {
    static std::map<std::string, void (*)(Object&)> features;
    return features;
}

Replies::Feature::Feature(const char* name, void (*add)(Object&)) {
    if (!Features().emplace(name, add).second)
        throw std::logic_error("two files have REPLIES for " + std::string(name));
}

void Replies::AddFeatures(Object& game) {
    for (const auto& [name, add] : Features()) add(game);
}
