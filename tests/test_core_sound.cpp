#include "Engine.h"
#include "KitButton.h"
#include "Messenger.h"
#include "Test.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "TestSound.h"
#include "XwAppManager.h"
#include "XwSoundMgr.h"

namespace {

constexpr float FRAME = 0.05f;

// A sound manager, and clips with different constant levels.
struct Ears {
    TestFolder folder;
    Ears() {
        Object::Create("sound").Add<XwSoundMgr>();
        const std::string sounds = "/AssetBundles/Sounds/SoundEffect/";
        Files::Write(sounds + "UI/VNP_Music_Login.assetbundle", FlatWav(60, 0.4f));
        Files::Write(sounds + "UI/VN_Music_Wild_01.assetbundle", FlatWav(60, 0.2f));
        Files::Write(sounds + "UI/rain.assetbundle", FlatWav(1, 0.1f));
        Files::Write(sounds + "UI/VNP_Audio_ButtonClick.assetbundle", FlatWav(0.5f, 0.3f));
        Files::Write(sounds + "Dialog/hello.assetbundle", FlatWav(5, 0.3f));
        Files::Write("/AssetBundles/AllBundles/base/vnp_se_jump.wav", FlatWav(5, 0.5f));
    }
    ~Ears() {
        Engine::Reset();
        XwAppManager::m_musicSwitch = 0;
        XwAppManager::m_musicVolumeSize = 1;
    }
    static float After(float seconds) {
        float heard = 0;
        for (float t = 0; t < seconds - FRAME / 2; t += FRAME) {
            Engine::Frame(FRAME);
            heard = GetLevelAfter(FRAME);
        }
        return heard;
    }
};

}  // namespace

TEST("Music fades to the next piece and loops; if that has no file, the old one goes on") {
    const Ears ears;
    XwSoundMgr::PlayBgMsc(BgMusicType::E_LOGIN);
    CHECK_EQ(ears.After(1), 0.4f);
    XwSoundMgr::PlayBgMsc("VN_Music_Wild_01");
    CHECK(ears.After(0.2f) < 0.25f);
    CHECK_EQ(ears.After(0.8f), 0.2f);
    XwSoundMgr::PlayBgMsc("no such piece");
    CHECK_EQ(ears.After(70), 0.2f);
    XwSoundMgr::PlayBgMsc("VN_Music_Wild_01_Night");  // has no file of its own, so the day version goes on
    CHECK_EQ(ears.After(0.3f), 0.2f);
    XwSoundMgr::PlayBgMsc("VN_Music_Dojo");  // neither this piece nor its substitute is downloaded
    CHECK_EQ(ears.After(1), 0.2f);

    XwSoundMgr::PlayWeatherBgMsc("rain");
    CHECK_EQ(ears.After(2), 0.3f);
    XwAppManager::m_musicVolumeSize = 0.5f;
    XwSoundMgr::SetMusicVolume(0.5f);
    CHECK_EQ(ears.After(0.1f), 0.15f);  // the rain, too
    XwSoundMgr::StopWeatherBgMusic();
    CHECK_EQ(ears.After(0.1f), 0.1f);
    XwSoundMgr::SetMusicMute(true);
    CHECK_EQ(ears.After(0.1f), 0.f);
    XwSoundMgr::SetMusicMute(false);
    XwSoundMgr::StopBgMusic();
    CHECK_EQ(ears.After(0.1f), 0.f);

    XwAppManager::m_musicSwitch = 1;
    XwSoundMgr::PlayBgMsc(BgMusicType::E_LOGIN);
    XwSoundMgr::PlayWeatherBgMsc("rain");
    CHECK_EQ(ears.After(1), 0.f);
    XwAppManager::m_musicSwitch = 0;
    XwSoundMgr::SetMusicMute(false);  // plays what was requested in the meantime
    CHECK_EQ(ears.After(1), 0.25f);
}

TEST("Effects and interface sounds have their own channels; a disabled manager is silent") {
    const Ears ears;
    KitButton::playSound("click");
    CHECK_EQ(ears.After(0.1f), 0.3f);
    CHECK_EQ(ears.After(0.6f), 0.f);

    XwSoundMgr::PlaySeByAbName("Dialog/hello");
    XwSoundMgr::PlaySeByBigPackage("vnp_se_jump", "base");
    CHECK_EQ(ears.After(0.1f), 0.8f);
    XwSoundMgr::StopUiSoundEffect();
    CHECK_EQ(ears.After(0.1f), 0.5f);
    XwSoundMgr::StopSoundEffect();
    CHECK_EQ(ears.After(0.1f), 0.f);

    TestLog log;
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_MAX);
    XwSoundMgr::PlaySeByAb("nothing");
    CHECK_EQ(log.Take(), Strings{"PlayUiSeByAb, type is not exist, type=52"});

    XwSoundMgr::PlaySeByAbName("Dialog/hello");
    Messenger::Broadcast(XwMacro::DISABLE_GAME_SOUND);
    XwSoundMgr::PlaySeByAbName("Dialog/hello");
    CHECK_EQ(ears.After(0.1f), 0.f);
    Engine::Reset();
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_BUY_GOLD);
}
