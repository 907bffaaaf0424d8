// The loading window: the one way from scene to scene. It clears the old scene, shows how far the new one is, waits for
// the tile map of the world, and tells CST_SWITCH_SCENE_FINISH.
#pragma once
#include <memory>

#include "Component.h"
#include "Scenes.h"

class KitLabel;
class KitProgress;
class KitTexture;

class AsyncLoadingScene : public Component {
public:
    static Ref<Object> LoadingScene(const std::string& name, bool isLoadTileMap);  // none while another load runs
    static inline bool mStaIsLoadingNow = false;

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Disabled() override;

private:
    Routine Load();
    bool IsMapLoaded() const;

    static inline std::string m_staSceneName;
    std::shared_ptr<Scenes::Loading> m_async;
    float m_shown = 0;  // runs after the real progress, so that the bar never jumps

    Ref<KitLabel> mTipLabel, m_percentLabel;
    Ref<KitProgress> m_loadingPercent;
    Ref<KitTexture> m_bgTex;
    XW_TEMPLATE(AsyncLoadingScene, Component, mTipLabel, m_percentLabel, m_loadingPercent, m_bgTex)
};
