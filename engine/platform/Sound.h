// Sources that play clips. There is one each for music, weather, effects and interface sounds. Main thread only.
// Without a sound device everything is silent, but otherwise works the same: positions advance and clips end.
#pragma once
#include <memory>
#include <string_view>
#include <vector>

class SoundClip {
public:
    // Loads a WAV file by its path (see Files.h) or from bytes. If it is missing or broken, returns null and logs that.
    static std::shared_ptr<const SoundClip> Load(std::string_view path);
    static std::shared_ptr<const SoundClip> Decode(std::string_view bytes, std::string_view name);
    float Length() const;  // seconds

private:
    friend class SoundMixer;
    friend class SoundSource;
    std::shared_ptr<int16_t[]> m_samples;  // mono, at Sound::RATE
    size_t m_count = 0;
};
using Clip = std::shared_ptr<const SoundClip>;  // null is silent

class SoundSource {
public:
    SoundSource();
    ~SoundSource();
    SoundSource(const SoundSource&) = delete;

    void SetClip(Clip clip);  // if the source is playing, it continues with the start of the new clip
    Clip GetClip() const;
    void Play();               // from the current position; does nothing if it is already playing
    void Stop();               // stops PlayOnce clips, too, and returns to the start
    bool IsPlaying() const;    // doesn't include PlayOnce clips
    void PlayOnce(Clip clip);  // in addition to everything that is playing

    void SetVolume(float volume);  // 0 to 1
    void SetMute(bool mute);       // silent, but continues
    void SetPitch(float pitch);    // 1 is the original, 2 an octave higher and twice as fast
    void SetLoop(bool loop);
    void SetTime(float seconds);  // position in the clip
    float GetTime() const;

private:
    struct Voice;
    friend class SoundMixer;
    std::shared_ptr<Voice> m_voice;
};

namespace Sound {

constexpr int RATE = 22050;  // samples per second

void Open();  // opens the sound device, if there is one; everything is silent before
void Close();
// Advances the sources if there is no sound device. Called by Platform::Pump. Returns the samples that a device would
// have played. Silence may be left out unless `needsSamples`.
std::vector<float> Step(float seconds, bool needsSamples = true);

}  // namespace Sound
