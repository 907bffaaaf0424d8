#include "Replies.h"

static std::map<std::string, void (*)(Object&)>& Features() {
    static std::map<std::string, void (*)(Object&)> features;
    return features;
}

Replies::Feature::Feature(const char* name, void (*add)(Object&)) { Features()[name] = add; }

void Replies::AddFeatures(Object& game) {
    for (const auto& [name, add] : Features()) add(game);
}
