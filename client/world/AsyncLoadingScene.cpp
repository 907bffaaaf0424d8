#include "AsyncLoadingScene.h"

#include "Host.h"
#include "KitQuad.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "RandomStream.h"
#include "Scenes.h"
#include "Template.h"
#include "Texts.h"
#include "VnMapDataMgr.h"
#include "XwAppManager.h"
#include "XwFileUtils.h"
#include "XwPlatformDataMgr.h"
#include "XwSceneMgr.h"
#include "XwTagLayer.h"

XW_COMPONENT(AsyncLoadingScene)

constexpr int TIP_COUNT = 4;
constexpr float FILL_TIME = 0.8f;  // seconds; minimum, so that the progress bar can be seen
constexpr float FADE_TIME = 0.2f;

static RandomStream& Dice() {
    static RandomStream dice(int(Time::Real() * 1000));
    return dice;
}

Ref<Object> AsyncLoadingScene::LoadingScene(const std::string& name, bool isLoadTileMap) {
    if (mStaIsLoadingNow) {
        if (name == XwAppManager::GetLoginWindowSceneName() && name != m_staSceneName) m_isLoginNext = true;
        return {};
    }
    Begin(name, isLoadTileMap);
    const Ref<Object> window = Make("Windows/LoadingSceneWindow");
    if (window) window->SetLocalPosition({-999, -999, -999});
    return window;
}

void AsyncLoadingScene::Begin(const std::string& name, bool isLoadTileMap) {
    XwSceneMgr::ClearAllObjects();
    m_staSceneName = name;
    m_isLoadingTileMapScene = isLoadTileMap;
    m_isLoginNext = false;
}

void AsyncLoadingScene::Created() {
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(GetObject().GetBelow<KitCamera>(true));
    for (std::string picture : {Host::Call<std::string>("GetLoadingFileName"), XwPlatformDataMgr::GetInnerLoginBgName(),
                                places.empty() ? "" : places[size_t(Dice().Range(0, int(places.size())))]})
        if (!picture.empty() && XwFileUtils::IsTextureFileExist(picture)) {
            m_bgTex->SetMainTexture(XwFileUtils::CreateTextureFromFile(picture));
            break;
        }
    if (!walkers.empty()) m_walker->Load(walkers[size_t(Dice().Range(0, int(walkers.size())))] + "_follow");
    if (XwPlatformDataMgr::IsFakeModel()) SetActive(m_walker, false);
    if (!XwAppManager::m_staIsApCheck) return;
    SetActive(m_bgTex, false);
    SetActive(m_loadingPercent, false);
    m_percentLabel->SetEnabled(false);
}

void AsyncLoadingScene::Started() {
    mTipLabel->SetText(Text("LOADING_SCENE_TIP_" + std::to_string(Dice().Range(1, TIP_COUNT + 1))));
    StartRoutine(&AsyncLoadingScene::Load);
}

void AsyncLoadingScene::ShowProgress(float share) {
    m_loadingPercent->SetValue(share);
    m_percentLabel->SetText(Format("{0}%", int(share * 100)));
}

Routine AsyncLoadingScene::Load() {
    float shown = 0.01f;
    ShowProgress(shown);
    co_await NextFrame();  // show the window before the work begins
    XwAppManager::ReleaseUnusedMem();
    co_await NextFrame();
    const auto load = Scenes::LoadAsync(m_staSceneName);
    while (shown < 1) {
        co_await NextFrame();
        shown = std::max(shown, std::min(load->progress, shown + Time::UnscaledDelta() / FILL_TIME));
        ShowProgress(shown);
    }
    XwAppManager::ReleaseUnusedMem();
    if (m_isLoadingTileMapScene) co_await Until([] { return VnMapDataMgr::m_mapLoadComplete || m_isLoginNext; });
    if (!m_isLoginNext) {
        Messenger::Broadcast(XwMacro::CST_SWITCH_SCENE_FINISH);
        // Without a player, the new scene may need a moment longer until it is visible.
        co_await RealSeconds(Engine::FindByTag(XwTagLayer::PlayerTag).empty() ? 1 - FADE_TIME : 0.1f);
        KitTweenAlpha::Start(m_panel, 1, 0, FADE_TIME);
        co_await RealSeconds(FADE_TIME);
    }
    if (!m_isLoginNext) {
        Destroy(GetObject());
        co_return;
    }
    KitTweenAlpha::Start(m_panel, 1, 1, FADE_TIME);  // it may have been faded out already
    Begin(XwAppManager::GetLoginWindowSceneName(), false);
    StartRoutine(&AsyncLoadingScene::Load);
}
