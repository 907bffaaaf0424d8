// Scenes are templates in Scenes/. Loading one destroys all objects except those with SurviveSceneLoads.
#pragma once
#include <memory>
#include <string>

class Scenes {
public:
    static const std::string& GetActiveName();
    static void Load(const std::string& name);

    // Loads a scene in the background. `progress` is exactly 1 when the new scene has replaced the old one.
    struct Loading {
        std::string name;
        float progress = 0;
        bool allowed = true;  // if false, loading pauses at 0.9
        bool IsDone() const { return progress >= 1; }
    };
    static std::shared_ptr<Loading> LoadAsync(const std::string& name);
};
