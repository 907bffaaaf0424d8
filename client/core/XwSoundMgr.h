// Everything the player hears: music that fades from one piece to the next, effects, interface sounds and voices, and
// the weather. A missing clip is silence, and what played goes on. Without a manager nothing sounds.
#pragma once
#include <map>
#include <string>

#include "BgMusicType.h"
#include "Component.h"
#include "Sound.h"
#include "UISoundEffectType.h"

class XwSoundMgr : public Component {
public:
    static void PlayBgMsc(BgMusicType type, bool loop = true);         // without `loop` it plays once
    static void PlayBgMsc(const std::string& name, bool loop = true);  // "VN_Music_Wild_01"; what plays already goes on
    static void StopBgMusic();
    static void PlayWeatherBgMsc(const std::string& name);
    static void StopWeatherBgMusic();

    static void PlayUiSeByAb(UISoundEffectType type, bool loop = false);
    static void PlaySeByAb(const std::string& path, bool loop = false);  // "Sounds/SoundEffect/Dialog/..."
    static void PlaySeByAbName(const std::string& name);                 // "base/vnp_se_clear_barrier"
    static void PlaySeByBigPackage(const std::string& shoutName, const std::string& abName);  // "vnp_se_jump", "base"
    static void StopSoundEffect();
    static void StopUiSoundEffect();  // voices too

    static void SetMusicMute(bool isMute);  // the weather too
    static void SetSoundMute(bool isMute);
    static void SetMusicVolume(float volume);
    static void SetSoundVolume(float volume);
    static void SetAudioPitch(float val);  // of effects: battles play them faster

    static constexpr std::string_view BY_NIGHT = "_Night";  // after a name: as it sounds then, if it does otherwise

    static inline Ref<XwSoundMgr> m_self;

protected:
    void Created() override;
    void Disabled() override;
    void Destroyed() override;

private:
    static XwSoundMgr* Active();  // none: nothing sounds
    Clip Load(const std::string& path);
    Routine SwitchMusic(Clip clip, bool loop);
    void ClearSeAbDict();
    void DisableGameSound();

    // What was to play while music was switched off; empty: nothing.
    std::string m_silentMusic, m_silentWeather;
    bool m_isSilentMusicLooped = false;
    Clip m_currBgMscClip;  // the music that plays or is just coming in
    SoundSource m_seAudioSource, m_bgAudioSource, m_uiAudioSource, m_weatherBgSource;
    std::map<std::string, Clip> m_seAbDict;  // by path, until memory is released

    XW_TEMPLATE(XwSoundMgr, Component)
};
