#include "Scenes.h"

#include "EngineState.h"
#include "Template.h"

static std::string s_active = "main";

const std::string& Scenes::GetActiveName() { return s_active; }

void Scenes::Load(const std::string& name) {
    const std::vector<Object*> roots = Engine::GetRoots();
    for (Object* root : roots)
        if (root->IsAlive() && !root->SurvivesSceneLoads()) Destroy(root);
    s_active = name;
    Make("Scenes/" + name);
}

std::shared_ptr<Scenes::Loading> Scenes::LoadAsync(const std::string& name) {
    // Reads the template in one frame and replaces the scene in a later one, so that the loading window keeps moving.
    const auto loading = std::make_shared<Loading>(Loading{name});
    static const auto run = [](std::shared_ptr<Loading> l) -> Routine {
        co_await NextFrame();
        l->progress = 0.3f;
        co_await NextFrame();
        Templates::Find("Scenes/" + l->name);
        l->progress = 0.9f;
        co_await Until([&load = *l] { return load.allowed; });
        Load(l->name);
        l->progress = 1;
    };
    Engine::Host().StartRoutine(run(loading));
    return loading;
}
