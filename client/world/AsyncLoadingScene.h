// The loading window. Every change of the scene goes through it: it clears the old scene, shows the progress of the new
// one, waits for the world's tile map, and broadcasts CST_SWITCH_SCENE_FINISH.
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
    // Returns null while another load is running. The request is ignored then, except for the login scene: it is loaded
    // next, and the running load no longer waits for its tile map.
    static Ref<Object> LoadingScene(const std::string& name, bool isLoadTileMap);
    static inline bool mStaIsLoadingNow = false;  // outlives the session: the login scene is loaded, too

protected:
    void Created() override;
    void Enabled() override { mStaIsLoadingNow = true; }
    void Started() override;
    void Disabled() override { mStaIsLoadingNow = false; }

private:
    static void Begin(const std::string& name, bool isLoadTileMap);
    Routine Load();
    void ShowProgress(float share);

    // The current load, which outlives the session.
    static inline std::string m_staSceneName;
    static inline bool m_isLoadingTileMapScene = false, m_isLoginNext = false;
    std::vector<std::string> places, walkers;  // pictures and creatures; one of each is chosen at random
    Ref<KitLabel> mTipLabel, m_percentLabel;
    Ref<KitProgress> m_loadingPercent;
    Ref<KitTexture> m_bgTex;
    Ref<KitQuad> m_walker;
    Ref<KitPanel> m_panel;
    XW_TEMPLATE(AsyncLoadingScene, Component, places, walkers, mTipLabel, m_percentLabel, m_loadingPercent, m_bgTex,
                m_walker, m_panel)
};
