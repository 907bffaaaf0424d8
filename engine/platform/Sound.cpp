#include "Sound.h"

#include <SDL.h>

#include <mutex>

#include "Files.h"
#include "Log.h"

namespace {

constexpr float FADE = 1.0f / 110;  // per sample: sounds fade out in 5 ms, to avoid a click
constexpr float KNEE = 0.8f;        // louder samples are compressed instead of clipped

struct Tone {
    Clip clip;
    double at = 0;  // position in samples
    float level = 1, pitch = 1;
    bool ending = false;
};

// Varies the pitch of short clips slightly, because players hear clicks and footsteps very often.
float PitchOf(const SoundClip& clip) {
    constexpr float SHORT = 0.4f, MOST = 0.03f;
    static uint32_t chance = 1;
    chance = chance * 1664525 + 1013904223;
    return clip.Length() < SHORT ? 1 + MOST * float(int32_t(chance)) / 2147483648.0f : 1;
}

// Gives looping sounds, which are music and ambience, a stereo width. The result is added to the left channel and
// subtracted from the right one, so their sum stays the same.
class Width {
public:
    float operator()(float sample) {
        constexpr float SHARE = 0.5f, DEEP = 0.08f;  // low frequencies stay in the centre
        for (std::vector<float>& line : m_lines) {
            float& past = line[m_at % line.size()];
            const float in = sample + past * 0.6f;
            sample = past - in * 0.6f;
            past = in;
        }
        ++m_at;
        m_deep += (sample - m_deep) * DEEP;
        return (sample - m_deep) * SHARE;
    }

private:
    std::vector<float> m_lines[3] = {std::vector<float>(271), std::vector<float>(113), std::vector<float>(41)};
    size_t m_at = 0;
    float m_deep = 0;
};

float Press(float sum) {
    const float loud = std::fabs(sum);
    return loud <= KNEE ? sum : std::copysign(KNEE + (1 - KNEE) * std::tanh((loud - KNEE) / (1 - KNEE)), sum);
}

}  // namespace

struct SoundSource::Voice {
    Tone own;
    std::vector<Tone> once;
    bool playing = false, mute = false, loop = false;
    float volume = 1, pitch = 1;
    float currentVolume = 1;  // current volume, which follows `volume` gradually
    float GetAim() const { return mute ? 0 : volume; }
    bool IsSilent() const { return !playing && once.empty(); }
};

class SoundMixer {
public:
    static SoundMixer& The() {
        static auto* const mixer = new SoundMixer;  // never destroyed, because sources may be static
        return *mixer;
    }

    void Add(const std::shared_ptr<SoundSource::Voice>& voice) {
        std::lock_guard guard(lock);
        m_voices.push_back(voice);
    }
    void Remove(const std::shared_ptr<SoundSource::Voice>& voice) {
        std::lock_guard guard(lock);
        std::erase(m_voices, voice);
    }

    void Open() {
        if (m_device || SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
        SDL_AudioSpec wanted{};
        wanted.freq = Sound::RATE;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 512;
        wanted.callback = [](void*, Uint8* out, int bytes) {
            SoundMixer& mixer = The();
            std::lock_guard guard(mixer.lock);
            mixer.MixWide({reinterpret_cast<float*>(out), size_t(bytes) / sizeof(float)});
        };
        m_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (m_device) SDL_PauseAudioDevice(m_device, 0);
        else Log::Info(std::string("No sound: ") + SDL_GetError());
    }
    void Close() {
        if (m_device) SDL_CloseAudioDevice(std::exchange(m_device, 0));
    }

    std::vector<float> Step(float seconds, bool needsSamples) {
        if (m_device || !(seconds > 0)) return {};
        m_rest += double(seconds) * Sound::RATE;
        const size_t count = size_t(m_rest);
        m_rest -= double(count);
        std::lock_guard guard(lock);
        if (std::ranges::all_of(m_voices, [](const auto& voice) { return voice->IsSilent(); })) {
            for (const auto& voice : m_voices) voice->currentVolume = voice->GetAim();
            return std::vector<float>(needsSamples ? count : 0);
        }
        std::vector<float> out(count);
        Mix(out);
        std::ranges::transform(out, out.begin(), Press);
        return out;
    }

    std::mutex lock;  // the device requests samples on its own thread

private:
    void MixWide(std::span<float> out) {
        m_middle.resize(out.size() / 2);
        Mix(m_middle);
        for (size_t i = 0; i < m_middle.size(); ++i) {
            const float side = m_width(m_loops[i]);
            out[2 * i] = Press(m_middle[i] + side);
            out[2 * i + 1] = Press(m_middle[i] - side);
        }
    }

    void Mix(std::span<float> out) {
        std::ranges::fill(out, 0.0f);
        if (out.empty()) return;
        m_loops.assign(out.size(), 0);
        for (const auto& voice : m_voices) {
            const float from = voice->currentVolume;
            const float step = (voice->GetAim() - from) / float(out.size());
            const std::span<float> to = voice->loop ? m_loops : out;
            if (voice->playing) voice->playing = Play(voice->own, *voice, voice->loop, from, step, to);
            std::erase_if(voice->once, [&](Tone& tone) { return !Play(tone, *voice, false, from, step, out); });
            voice->currentVolume = voice->GetAim();
        }
        std::ranges::transform(out, m_loops, out.begin(), std::plus());
    }

    // Adds a tone to the output. Returns false when the tone has ended.
    static bool Play(Tone& tone, const SoundSource::Voice& voice, bool loop, float volume, float step,
                     std::span<float> out) {
        if (!tone.clip) return false;
        const std::span samples(tone.clip->m_samples.get(), tone.clip->m_count);
        const double length = double(samples.size());
        for (float& sum : out) {
            if (tone.at >= length) {
                if (!loop || length == 0) {
                    tone.at = 0;
                    return false;
                }
                tone.at = std::fmod(tone.at, length);
            }
            const size_t index = size_t(tone.at), next = index + 1 < samples.size() ? index + 1 : 0;
            const float before = samples[index], after = next || loop ? samples[next] : 0;
            const float part = float(tone.at - double(index));
            sum += (before + (after - before) * part) / 32768 * tone.level * volume;
            volume += step;
            tone.at += voice.pitch * tone.pitch;
            if (tone.ending && (tone.level -= FADE) <= 0) return false;
        }
        return true;
    }

    std::vector<std::shared_ptr<SoundSource::Voice>> m_voices;
    SDL_AudioDeviceID m_device = 0;
    double m_rest = 0;
    std::vector<float> m_middle, m_loops;  // everything that is heard; only the loops
    Width m_width;
};

namespace {

std::lock_guard<std::mutex> Locked() { return std::lock_guard(SoundMixer::The().lock); }

}  // namespace

Clip SoundClip::Load(std::string_view path) {
    static std::unordered_map<std::string, std::weak_ptr<const SoundClip>> known;  // shared while in use
    const std::string file = Files::Find(path).value_or("");
    if (const Clip clip = known[file].lock()) return clip;
    if (const auto bytes = Files::Read(path)) {
        const Clip clip = Decode(*bytes, path);
        known[file] = clip;
        return clip;
    }
    Log::Warning("there is no sound file " + std::string(path));
    return {};
}

Clip SoundClip::Decode(std::string_view bytes, std::string_view name) {
    SDL_AudioSpec spec;
    Uint8* data = nullptr;
    Uint32 length = 0;
    SDL_AudioCVT convert;
    SDL_SetHint(SDL_HINT_WAVE_FACT_CHUNK, "ignorezero");  // for the exact length of compressed loops
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1, &spec, &data, &length) ||
        SDL_BuildAudioCVT(&convert, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, 1, Sound::RATE) < 0) {
        Log::Warning("can't decode the sound " + std::string(name) + ": " + SDL_GetError());
        SDL_FreeWAV(data);
        return {};
    }
    if (convert.needed) {  // the game's own files already have this format
        convert.buf = data = static_cast<Uint8*>(SDL_realloc(data, size_t(length) * size_t(convert.len_mult)));
        convert.len = int(length);
        SDL_ConvertAudio(&convert);
        length = Uint32(convert.len_cvt);
    }
    const auto clip = std::make_shared<SoundClip>();
    clip->m_samples = {reinterpret_cast<int16_t*>(data), [](int16_t* samples) { SDL_free(samples); }};
    clip->m_count = length / sizeof(int16_t);
    return clip;
}

float SoundClip::Length() const { return float(m_count) / Sound::RATE; }

SoundSource::SoundSource() : m_voice(std::make_shared<Voice>()) { SoundMixer::The().Add(m_voice); }
SoundSource::~SoundSource() { SoundMixer::The().Remove(m_voice); }

void SoundSource::SetClip(Clip clip) {
    const auto guard = Locked();
    m_voice->own.clip.swap(clip);
    m_voice->own.at = 0;
}

Clip SoundSource::GetClip() const { return m_voice->own.clip; }

void SoundSource::Play() {
    const auto guard = Locked();
    m_voice->playing = m_voice->own.clip != nullptr;
}

void SoundSource::Stop() {
    const auto guard = Locked();
    if (std::exchange(m_voice->playing, false)) m_voice->once.push_back(m_voice->own);
    for (Tone& tone : m_voice->once) tone.ending = true;
    m_voice->own.at = 0;
}

bool SoundSource::IsPlaying() const {
    const auto guard = Locked();
    return m_voice->playing;
}

void SoundSource::PlayOnce(Clip clip) {
    if (!clip) return;
    const auto guard = Locked();
    const float pitch = PitchOf(*clip);
    m_voice->once.push_back({.clip = std::move(clip), .pitch = pitch});
}

void SoundSource::SetVolume(float volume) {
    const auto guard = Locked();
    m_voice->volume = std::clamp(volume, 0.0f, 1.0f);
}

void SoundSource::SetMute(bool mute) {
    const auto guard = Locked();
    m_voice->mute = mute;
}

void SoundSource::SetPitch(float pitch) {
    const auto guard = Locked();
    m_voice->pitch = std::clamp(pitch, 0.0f, 8.0f);
}

void SoundSource::SetLoop(bool loop) {
    const auto guard = Locked();
    m_voice->loop = loop;
}

void SoundSource::SetTime(float seconds) {
    const auto guard = Locked();
    const double length = m_voice->own.clip ? double(m_voice->own.clip->m_count) : 0;
    m_voice->own.at = std::clamp(double(seconds) * Sound::RATE, 0.0, length);
}
float SoundSource::GetTime() const {
    const auto guard = Locked();
    return float(m_voice->own.at / Sound::RATE);
}

namespace Sound {

void Open() { SoundMixer::The().Open(); }
void Close() { SoundMixer::The().Close(); }
std::vector<float> Step(float seconds, bool needsSamples) { return SoundMixer::The().Step(seconds, needsSamples); }

}  // namespace Sound
