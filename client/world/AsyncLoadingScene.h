// The loading window: the one way from scene to scene. It clears the old scene, shows how far the new one is, waits for
// the tile map of the world, and tells CST_SWITCH_SCENE_FINISH.
#pragma once
#include <string>
#include <vector>

#include "Component.h"

class KitLabel;
class KitPanel;
class KitProgress;
class KitQuad;
class KitTexture;

class AsyncLoadingScene : public Component {
public:
    // None while another load runs. The way back to the login isn't lost then: it follows, and no map is waited for.
    static Ref<Object> LoadingScene(const std::string& name, bool isLoadTileMap);
    static inline bool mStaIsLoadingNow = false;

protected:
    void Created() override;
    void Enabled() override { mStaIsLoadingNow = true; }
    void Started() override;
    void Disabled() override { mStaIsLoadingNow = false; }

private:
    static void Begin(const std::string& name, bool isLoadTileMap);
    Routine Load();
    void ShowProgress(float share);

    static inline std::string m_staSceneName;
    static inline bool m_isLoadingTileMapScene = false, m_isLoginNext = false;
    std::vector<std::string> places, walkers;  // pictures and creatures, one of each is shown
    Ref<KitLabel> mTipLabel, m_percentLabel;
    Ref<KitProgress> m_loadingPercent;
    Ref<KitTexture> m_bgTex;
    Ref<KitQuad> m_walker;
    Ref<KitPanel> m_panel;
    XW_TEMPLATE(AsyncLoadingScene, Component, places, walkers, mTipLabel, m_percentLabel, m_loadingPercent, m_bgTex,
                m_walker, m_panel)
};
