#include <cstring>
#include <thread>

#include "Device.h"
#include "Eventually.h"
#include "Files.h"
#include "Host.h"
#include "Platform.h"
#include "Test.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "TestSound.h"

static Clip Flat(float seconds, float level) { return SoundClip::Decode(FlatWav(seconds, level), "flat"); }

TEST("Without a sound device, a sound source still plays, loops, seeks and ends in time") {
    SoundSource source;
    source.Play();
    CHECK(!source.IsPlaying());
    source.SetClip(Flat(1, 0.5f));
    source.Play();
    CHECK_EQ(GetLevelAfter(0.25f), 0.5f);
    CHECK(std::abs(source.GetTime() - 0.25f) < 0.001f);
    source.SetPitch(2);
    Sound::Step(0.25f);
    CHECK(std::abs(source.GetTime() - 0.75f) < 0.001f);
    Sound::Step(0.2f);
    CHECK(!source.IsPlaying() && source.GetTime() == 0);
    source.SetPitch(1);
    source.SetLoop(true);
    source.SetTime(0.9f);
    source.Play();
    CHECK_EQ(GetLevelAfter(5.2f), 0.5f);
    CHECK(source.IsPlaying() && std::abs(source.GetTime() - 0.1f) < 0.001f);
    source.SetClip(Flat(0.5f, 0.25f));
    CHECK(source.IsPlaying() && source.GetTime() == 0);
    source.Stop();
    CHECK(!source.IsPlaying());
    CHECK_EQ(GetLevelAfter(0.1f), 0.f);
}

TEST("PlayOnce mixes clips, and volume and mute apply to all clips of a sound source") {
    SoundSource source, other;
    source.SetClip(Flat(1, 0.2f));
    source.Play();
    source.PlayOnce(Flat(0.5f, 0.1f));
    source.PlayOnce(Flat(0.5f, 0.1f));
    source.PlayOnce({});
    other.PlayOnce(Flat(0.2f, 0.1f));
    CHECK_EQ(GetLevelAfter(0.1f), 0.5f);
    source.SetVolume(0.5f);
    CHECK_EQ(GetLevelAfter(0.05f), 0.3f);
    source.SetMute(true);
    Sound::Step(0.05f);
    CHECK_EQ(GetLevelAfter(0.05f), 0.f);
    source.SetMute(false);
    source.SetVolume(1);
    Sound::Step(0.05f);
    CHECK_EQ(GetLevelAfter(0.1f), 0.4f);
    CHECK_EQ(GetLevelAfter(0.2f), 0.2f);
    source.PlayOnce(Flat(0.5f, 0.1f));
    source.Stop();
    CHECK_EQ(GetLevelAfter(0.1f), 0.f);
    for (int i = 0; i < 50; ++i) source.PlayOnce(Flat(0.5f, 0.5f));
    CHECK_EQ(GetLevelAfter(0.1f), 1.f);  // limited to the full level
}

TEST("A sound device receives what the sources play, on both channels") {
    TestFolder folder;
    Files::Write("/heard", "");
    setenv("SDL_AUDIODRIVER", "disk", 1);  // writes the samples to this file
    setenv("SDL_DISKAUDIOFILE", (Files::GetWritableRoot() + "/heard").c_str(), 1);
    Sound::Open();
    SoundSource source;
    source.SetClip(Flat(0.1f, 0.5f));
    source.Play();
    CHECK(Eventually([&] { return !source.IsPlaying(); }));
    Sound::Close();
    const std::string heard = Files::Read("/heard").value_or("");
    std::vector<float> samples(heard.size() / sizeof(float));
    std::memcpy(samples.data(), heard.data(), samples.size() * sizeof(float));
    const auto isLoud = [](float sample) { return sample > 0.49f; };
    CHECK_EQ(std::ranges::count_if(samples, isLoud), 2 * int(0.1f * Sound::RATE));
}

TEST("Sound files may have any sample rate; missing or broken ones are silent and logged once") {
    const TestFolder folder;
    TestLog log;
    Files::Write("/a.wav", Wav(std::vector<int16_t>(44100, 3277), 44100));
    const Clip clip = SoundClip::Load("/a.wav");
    CHECK(clip && std::abs(clip->Length() - 1) < 0.01f);
    CHECK_EQ(log.Take().size(), size_t(0));
    CHECK(!SoundClip::Load("/missing.wav"));
    CHECK_EQ(log.Take().size(), size_t(1));
    CHECK(!SoundClip::Decode("RIFF\xFF\xFF\xFF\xFFWAVEfmt ", "cut") && !SoundClip::Decode("", "empty"));
    CHECK_EQ(log.Take().size(), size_t(2));
}

TEST("Host methods are called by name and return typed values; callbacks run inside a frame") {
    struct Desktop : Host {
        Strings calls;
        Value Answer(std::string_view method, const std::vector<Value>& arguments) override {
            calls.push_back(std::string(method) + "/" + std::to_string(arguments.size()));
            if (method == "Login")
                return std::get<std::string>(arguments[0]) + (std::get<bool>(arguments[1]) ? "+" : "-") +
                       std::to_string(std::get<int>(arguments[2]));
            if (method == "GetSplashType") return 3;
            return {};
        }
    };
    CHECK_EQ(Host::Call<std::string>("Login", "me", true, 7), "");
    const auto desktop = std::make_shared<Desktop>();
    Host::Install(desktop);
    CHECK_EQ(Host::Call<std::string>("Login", "me", true, 7), "me+7");
    CHECK_EQ(Host::Call<int>("GetSplashType"), 3);
    CHECK_EQ(Host::Call<bool>("GetSplashType"), false);
    CHECK(!Host::Call<std::optional<std::string>>("GetInnerAssetFile", std::string("x")));
    Host::Call("Logout");
    CHECK_EQ(desktop->calls.back(), "Logout/0");

    Strings heard;
    TestLog log;
    Host::On("LoginNotify", [&](const std::string& text) { heard.push_back(text); });
    std::thread([] {
        Host::Notify("LoginNotify", "Successful");
        Host::Notify("Unknown", "");
    }).join();
    CHECK(heard.empty());
    Platform::Pump();
    CHECK_EQ(heard, Strings{"Successful"});
    CHECK_EQ(log.Take().size(), size_t(1));
    Host::On("LoginNotify", {});
    Host::Install({});
}

TEST("All properties of the device have a value") {
    CHECK(!Device::Model().empty() && !Device::Name().empty() && !Device::System().empty() &&
          !Device::Language().empty());
    CHECK(Device::ProcessorCount() > 0 && Device::MemoryMb() > 0 && Device::Dpi() > 0 &&
          Device::GetScreenSize().height > 0);
    CHECK_EQ(Device::UniqueId().size(), size_t(32));
    CHECK_EQ(Device::UniqueId(), Device::UniqueId());
    CHECK(Device::NewId().size() == 32 && Device::NewId() != Device::NewId());
}
