// Everything the player hears: music that fades from one piece to the next, effects, interface sounds and the weather.
// Clips lie below /AssetBundles; a missing one is silence, and what played goes on. Without the manager nothing sounds.
#pragma once
#include <map>
#include <string>

#include "BgMusicType.h"
#include "Component.h"
#include "Sound.h"
#include "UISoundEffectType.h"

class XwSoundMgr : public Component {
public:
    static void PlayBgMsc(BgMusicType type, bool loop = true);
    static void PlayBgMsc(const std::string& name, bool loop = true);  // without `loop` it plays once
    static void StopBgMusic();
    static void PlayWeatherBgMsc(const std::string& name);
    static void StopWeatherBgMusic();

    static void PlayUiSeByAb(UISoundEffectType type, bool loop = false);
    static void PlaySeByAb(const std::string& path, bool loop = false);  // "Sounds/SoundEffect/UI/VNP_Audio_GoldGet"
    static void PlaySeByAbName(const std::string& name);                 // the same below Sounds/SoundEffect
    static void PlaySeByBigPackage(const std::string& name, const std::string& package);  // "vnp_se_jump" of "base"
    static void StopSoundEffect();
    static void StopUiSoundEffect();  // dialogue voices too

    static void SetMusicMute(bool isMute);  // with the weather
    static void SetSoundMute(bool isMute);
    static void SetMusicVolume(float volume);
    static void SetSoundVolume(float volume);
    static void SetAudioPitch(float pitch);  // of effects: the battle speed

    static inline Ref<XwSoundMgr> m_self;

    XW_TEMPLATE(XwSoundMgr, Component)
};
