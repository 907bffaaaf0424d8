// Plays all sounds: music with fades between pieces, effects, interface sounds, voices and weather. If a music file is
// missing, the previous music continues. Does nothing without an active XwSoundMgr in the scene.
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
    static void PlayBgMsc(const std::string& name, bool loop = true);  // "VN_Music_Wild_01"; no-op if already playing
    static void StopBgMusic();
    static void PlayWeatherBgMsc(const std::string& name);
    static void StopWeatherBgMusic();

    static void PlayUiSeByAb(UISoundEffectType type, bool loop = false);
    static void PlaySeByAb(const std::string& path, bool loop = false);  // "Sounds/SoundEffect/Dialog/..."
    static void PlaySeByAbName(const std::string& name);                 // "base/vnp_se_clear_barrier"
    static void PlaySeByBigPackage(const std::string& shoutName, const std::string& abName);  // "vnp_se_jump", "base"
    static void StopSoundEffect();
    static void StopUiSoundEffect();  // including voices

    static void SetMusicMute(bool isMute);  // including the weather
    static void SetSoundMute(bool isMute);
    static void SetMusicVolume(float volume);
    static void SetSoundVolume(float volume);
    static void SetAudioPitch(float val);  // of effects; higher in faster battles

    static constexpr std::string_view NIGHT_SUFFIX = "_Night";  // suffix of sounds for the night, if they exist

    static inline Ref<XwSoundMgr> m_self;

protected:
    void Created() override;
    void Disabled() override;
    void Destroyed() override;

private:
    static XwSoundMgr* Active();  // null if there is no sound
    Clip Load(const std::string& path);
    Routine SwitchMusic(Clip clip, bool loop);
    void ClearSeAbDict();
    void DisableGameSound();

    // Music to play once the player switches music on; empty if none.
    std::string m_musicWhenUnmuted, m_weatherWhenUnmuted;
    bool m_isSilentMusicLooped = false;
    Clip m_currBgMscClip;  // playing or fading in
    SoundSource m_seAudioSource, m_bgAudioSource, m_uiAudioSource, m_weatherBgSource;
    std::map<std::string, Clip> m_seAbDict;  // by path; cleared after each battle

    XW_TEMPLATE(XwSoundMgr, Component)
};
