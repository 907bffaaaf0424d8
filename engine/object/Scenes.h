// Scenes are templates below Scenes/. A load replaces all objects but those that survive it.
#pragma once
#include <memory>
#include <string>

class Scenes {
public:
    static const std::string& GetActiveName();
    static void Load(const std::string& name);

    // A load in the background: `progress` rises to exactly 1, at which the new scene stands.
    struct Loading {
        std::string name;
        float progress = 0;
        bool allowed = true;  // false keeps it waiting at 0.9
        bool IsDone() const { return progress >= 1; }
    };
    static std::shared_ptr<Loading> LoadAsync(const std::string& name);
};
