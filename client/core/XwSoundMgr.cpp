#include "XwSoundMgr.h"

#include "Engine.h"
#include "Files.h"
#include "KitButton.h"
#include "Log.h"
#include "Messenger.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"

XW_COMPONENT(XwSoundMgr)

namespace {

constexpr float FADE = 2.5f;  // change of volume per second
const std::string UI = "Sounds/SoundEffect/UI/";

constexpr const char* UI_SOUNDS[] = {
#define SOUND(name, file) file,
#include "UISoundEffectType.inc"
#undef SOUND
};

struct Music {
    const char *name, *fakeName;
};
constexpr Music MUSIC_NAMES[] = {
#define MUSIC(name, piece, fakePiece) {piece, fakePiece},
#include "BgMusicType.inc"
#undef MUSIC
};

std::string FileOf(const std::string& path) { return "/AssetBundles/" + path + ".assetbundle"; }

// Replaces clips that don't exist. Not every clip has a version for the night, and until the first download is
// complete, some pieces of music replace others.
std::string GetAvailableClip(const std::string& name) {
    if (Files::Exists(FileOf(UI + name))) return name;
    if (name.ends_with(XwSoundMgr::NIGHT_SUFFIX))
        return GetAvailableClip(name.substr(0, name.size() - XwSoundMgr::NIGHT_SUFFIX.size()));
    if (name == "field_victory") return "npc_victory";
    return name.starts_with("VN_Music_") ? "VN_Music_TownMusic" : name;
}

void PlayOn(SoundSource& source, const Clip& clip, bool loop) {
    if (!clip) return;
    if (!loop) return source.PlayOnce(clip);
    source.Stop();
    source.SetClip(clip);
    source.SetLoop(true);
    source.Play();
}

bool IsMusicOn() { return !XwAppManager::IsApCheck() && XwAppManager::m_musicSwitch == 0; }
bool AreEffectsOn() { return XwAppManager::m_soundSwitch == 0; }

}  // namespace

void XwSoundMgr::Created() {
    m_self = this;
    SetMusicVolume(XwAppManager::m_musicVolumeSize);
    SetSoundVolume(XwAppManager::m_soundVolumeSize);
    SetMusicMute(XwAppManager::m_musicSwitch != 0);
    SetSoundMute(XwAppManager::m_soundSwitch != 0);
    Messenger::AddListener(XwMacro::CST_CLEAR_AUDIO_AB, this, &XwSoundMgr::ClearSeAbDict);
    Messenger::AddListener(XwMacro::DISABLE_GAME_SOUND, this, &XwSoundMgr::DisableGameSound);
    KitButton::playSound = [](const std::string& name) {
        if (name == "click") PlayUiSeByAb(UISoundEffectType::E_COMMON_BUTTON_CLICK);
        else PlaySeByAb(UI + name);
    };
}

void XwSoundMgr::Disabled() {
    for (SoundSource* source : {&m_seAudioSource, &m_bgAudioSource, &m_uiAudioSource, &m_weatherBgSource})
        source->Stop();
}
void XwSoundMgr::Destroyed() { KitButton::playSound = {}; }

XwSoundMgr* XwSoundMgr::Active() { return IsActive(m_self) ? m_self.get() : nullptr; }

Clip XwSoundMgr::Load(const std::string& path) {
    const auto known = m_seAbDict.find(path);
    if (known != m_seAbDict.end()) return known->second;
    if (!Files::Exists(path)) return {};
    return m_seAbDict[path] = SoundClip::Load(path);
}

// ---- Music ----
void XwSoundMgr::PlayBgMsc(BgMusicType type, bool loop) {
    if (!Active() || XwAppManager::IsApCheck()) return;
    Messenger::Broadcast(XwMacro::CST_SCENE_CLEAR_BGM_RES);
    const Music& music = MUSIC_NAMES[size_t(type)];
    PlayBgMsc(std::string(XwPlatformDataMgr::IsFakeModel() ? music.fakeName : music.name), loop);
}

void XwSoundMgr::PlayBgMsc(const std::string& name, bool loop) {
    XwSoundMgr* const self = Active();
    if (!self || name.empty()) return;
    self->m_musicWhenUnmuted = IsMusicOn() ? "" : name;
    self->m_isSilentMusicLooped = loop;
    const Clip clip = IsMusicOn() ? self->Load(FileOf(UI + GetAvailableClip(name))) : Clip();
    if (!clip || (clip == self->m_currBgMscClip && self->m_bgAudioSource.IsPlaying())) return;
    self->m_currBgMscClip = clip;
    self->StopRoutine(&XwSoundMgr::SwitchMusic);
    self->StartRoutine(&XwSoundMgr::SwitchMusic, clip, loop);
}

Routine XwSoundMgr::SwitchMusic(Clip clip, bool loop) {
    const float& volume = XwAppManager::m_musicVolumeSize;
    for (float v = volume; (v -= FADE * Time::UnscaledDelta()) > 0;) {
        m_bgAudioSource.SetVolume(v);
        co_await NextFrame();
    }
    m_bgAudioSource.Stop();
    m_bgAudioSource.SetClip(clip);
    m_bgAudioSource.SetLoop(loop);
    m_bgAudioSource.SetVolume(0);
    m_bgAudioSource.Play();
    // Music that is played once, like a fanfare, starts at full volume: its first notes matter most.
    for (float v = loop ? 0 : volume; (v += FADE * Time::UnscaledDelta()) < volume;) {
        m_bgAudioSource.SetVolume(v);
        co_await NextFrame();
    }
    m_bgAudioSource.SetVolume(volume);
}

void XwSoundMgr::StopBgMusic() {
    XwSoundMgr* const self = Active();
    if (!self) return;
    Messenger::Broadcast(XwMacro::CST_SCENE_CLEAR_BGM_RES);
    self->m_musicWhenUnmuted.clear();
    self->StopRoutine(&XwSoundMgr::SwitchMusic);
    self->m_bgAudioSource.Stop();
}

void XwSoundMgr::PlayWeatherBgMsc(const std::string& name) {
    XwSoundMgr* const self = Active();
    if (!self || name.empty()) return;
    self->m_weatherWhenUnmuted = IsMusicOn() ? "" : name;
    if (!IsMusicOn()) return self->m_weatherBgSource.Stop();
    const Clip clip = self->Load(FileOf(UI + GetAvailableClip(name)));
    if (clip && clip == self->m_weatherBgSource.GetClip() && self->m_weatherBgSource.IsPlaying()) return;
    self->m_weatherBgSource.Stop();
    PlayOn(self->m_weatherBgSource, clip, true);
}
void XwSoundMgr::StopWeatherBgMusic() {
    XwSoundMgr* const self = Active();
    if (!self) return;
    self->m_weatherWhenUnmuted.clear();
    self->m_weatherBgSource.Stop();
}

// ---- Effects ----
void XwSoundMgr::PlayUiSeByAb(UISoundEffectType type, bool loop) {
    if (size_t(type) >= std::size(UI_SOUNDS))
        return Log::Error("PlayUiSeByAb, type is not exist, type=" + std::to_string(int(type)));
    const bool fake = type == UISoundEffectType::E_VN_EVOLUTIONING && XwPlatformDataMgr::IsFakeModel();
    PlaySeByAb(UI + (fake ? "VN_Music_EveloutionProgress" : UI_SOUNDS[size_t(type)]), loop);
}

void XwSoundMgr::PlaySeByAb(const std::string& path, bool loop) {
    XwSoundMgr* const self = Active();
    if (!self || path.empty() || (!loop && !AreEffectsOn())) return;
    const bool spoken = path.find("/UI/") != path.npos || path.find("/Dialog/") != path.npos;
    PlayOn(spoken ? self->m_uiAudioSource : self->m_seAudioSource, self->Load(FileOf(path)), loop);
}
void XwSoundMgr::PlaySeByAbName(const std::string& name) { PlaySeByAb("Sounds/SoundEffect/" + name); }

void XwSoundMgr::PlaySeByBigPackage(const std::string& shoutName, const std::string& abName) {
    XwSoundMgr* const self = Active();
    if (!self || shoutName.empty() || !AreEffectsOn()) return;
    PlayOn(self->m_seAudioSource, self->Load("/AssetBundles/AllBundles/" + abName + "/" + shoutName + ".wav"), false);
}

void XwSoundMgr::StopSoundEffect() {
    if (XwSoundMgr* const self = Active()) self->m_seAudioSource.Stop();
}
void XwSoundMgr::StopUiSoundEffect() {
    if (XwSoundMgr* const self = Active()) self->m_uiAudioSource.Stop();
}

// ---- Settings ----
void XwSoundMgr::SetMusicMute(bool isMute) {
    if (!m_self) return;
    m_self->m_bgAudioSource.SetMute(isMute);
    m_self->m_weatherBgSource.SetMute(isMute);
    if (isMute) return;
    PlayBgMsc(std::exchange(m_self->m_musicWhenUnmuted, {}), m_self->m_isSilentMusicLooped);
    PlayWeatherBgMsc(std::exchange(m_self->m_weatherWhenUnmuted, {}));
}
void XwSoundMgr::SetSoundMute(bool isMute) {
    if (!m_self) return;
    m_self->m_seAudioSource.SetMute(isMute);
    m_self->m_uiAudioSource.SetMute(isMute);
}
void XwSoundMgr::SetMusicVolume(float volume) {
    if (!m_self) return;
    m_self->m_bgAudioSource.SetVolume(volume);
    m_self->m_weatherBgSource.SetVolume(volume);
}
void XwSoundMgr::SetSoundVolume(float volume) {
    if (!m_self) return;
    m_self->m_seAudioSource.SetVolume(volume);
    m_self->m_uiAudioSource.SetVolume(volume);
}
void XwSoundMgr::SetAudioPitch(float val) {
    if (m_self) m_self->m_seAudioSource.SetPitch(val);
}

void XwSoundMgr::ClearSeAbDict() { m_seAbDict.clear(); }
void XwSoundMgr::DisableGameSound() { GetObject().SetActive(false); }
