// Sources that play clips: one each for music, weather, effects and interface sounds. Main thread.
// Without a sound device all is silent and otherwise the same: positions go on, clips end.
#pragma once
#include <memory>
#include <string_view>
#include <vector>

class SoundClip {
public:
    // A WAV file, by its path (see Files.h) or its bytes. None, with one line in the log, when it is missing or broken.
    static std::shared_ptr<const SoundClip> Load(std::string_view path);
    static std::shared_ptr<const SoundClip> Decode(std::string_view bytes, std::string_view name);
    float Length() const;  // seconds

private:
    friend class SoundMixer;
    friend class SoundSource;
    std::shared_ptr<int16_t[]> m_samples;  // one channel, Sound::RATE
    size_t m_count = 0;
};
using Clip = std::shared_ptr<const SoundClip>;  // none is silent

class SoundSource {
public:
    SoundSource();
    ~SoundSource();
    SoundSource(const SoundSource&) = delete;

    void SetClip(Clip clip);  // a source that plays goes on with the new clip from its start
    Clip GetClip() const;
    void Play();               // from the present position; does nothing while it plays
    void Stop();               // also what was played once; the position returns to the start
    bool IsPlaying() const;    // its own clip, not what was played once
    void PlayOnce(Clip clip);  // over whatever plays here, as many at a time as wanted

    void SetVolume(float volume);  // 0 to 1
    void SetMute(bool mute);       // silent, but it goes on
    void SetPitch(float pitch);    // 1 is as recorded, 2 an octave higher and twice as fast
    void SetLoop(bool loop);
    void SetTime(float seconds);  // position in the clip
    float GetTime() const;

private:
    struct Voice;
    friend class SoundMixer;
    std::shared_ptr<Voice> m_voice;
};

namespace Sound {

constexpr int RATE = 22050;  // samples a second

void Open();  // takes the sound device, if there is one; without this call all stays silent
void Close();
// Moves the sources on while there is no device; Platform::Pump does it. Answers what would have been heard.
std::vector<float> Step(float seconds);

}  // namespace Sound
