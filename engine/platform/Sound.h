// Sources that play clips: one for music, weather, effects and interface sounds each. Main thread.
// Without a sound device all is silent and otherwise the same: positions go on, clips end.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class SoundClip;
using Clip = std::shared_ptr<const SoundClip>;  // none is silent

class SoundClip {
public:
    // A WAV file, by its path (see Files.h) or its bytes. None, with one line in the log, when it is missing or broken.
    static Clip Load(std::string_view path);
    static Clip Decode(std::string_view bytes, std::string_view name);
    float Length() const;  // seconds

private:
    friend class SoundMixer;
    std::vector<float> m_samples;  // one channel, at the mixer's rate
};

class SoundSource {
public:
    SoundSource();
    ~SoundSource();

    void SetClip(Clip clip);  // a source that plays goes on with the new clip from its start
    Clip GetClip() const;
    void Play();  // from the present position; does nothing while it plays
    void Stop();  // also what was played once; the position returns to the start
    bool IsPlaying() const;
    void PlayOnce(Clip clip);  // over whatever plays here, as many at a time as wanted

    void SetVolume(float volume);  // 0 to 1
    float GetVolume() const;
    void SetMute(bool mute);
    bool IsMuted() const;
    void SetPitch(float pitch);  // 1 is as recorded, 2 an octave higher and twice as fast
    float GetPitch() const;
    void SetLoop(bool loop);
    bool IsLooping() const;
    void SetTime(float seconds);  // position in the clip
    float GetTime() const;

private:
    struct Voice;
    friend class SoundMixer;
    std::shared_ptr<Voice> m_voice;
};

namespace Sound {

void Open();  // takes the sound device, if there is one; without this call all stays silent
void Close();
// Silent clocks move on by this; Platform::Pump does it. Answers what would have been heard, for tests.
std::vector<float> Step(float seconds);
constexpr int RATE = 22050;  // samples a second

}  // namespace Sound
