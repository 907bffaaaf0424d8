// The valley itself: steps, doors, grass, and the weather behind the music.
#include "Sets.h"

namespace {

Sound Puff(float pitch, float seconds, float width = 0.8f, int seed = 1) {
    return Shape(Wind({{0, pitch}}, seconds, width, seed), {{0, 0}, {seconds * 0.12f, 1}, {seconds, 0}});
}
Sound Leaves(float seconds, int seed) {  // many short rustles
    Sound sound;
    for (int i = 0; float(i) * 0.018f < seconds; ++i)
        sound.Add(0.018f * float(i), Puff(2600 + 350 * float((i * 7 + seed) % 6), 0.035f, 0.6f, i + seed),
                  0.4f + 0.1f * float(i * 5 % 6));
    return Shape(sound, {{0, 0.3f}, {seconds * 0.4f, 1}, {seconds, 0}});
}
Sound Drop(float pitch) {
    return Shape(Glide({{0, pitch}, {0.03f, pitch * 0.8f}, {0.09f, pitch * 1.7f}}, 0.11f),
                 {{0, 1}, {0.03f, 0.5f}, {0.05f, 0.8f}, {0.11f, 0}});
}
Sound Splash(float seconds) {
    Sound sound = Shape(Wind({{0, 1800}, {seconds, 700}}, seconds, 1.2f), {{0, 0}, {0.02f, 1}, {seconds, 0}});
    for (int i = 0; i < 4; ++i) sound.Add(0.05f + 0.06f * float(i), Drop(500 + 130 * float(i * 3 % 4)), 0.35f);
    return sound;
}
// Little sounds strewn over a loop by chance, the same at every build.
Sound Strewn(float seconds, int count, const std::function<Sound(float)>& make) {
    Sound sound;
    uint32_t chance = 7;
    const auto next = [&] { return float((chance = chance * 1664525 + 1013904223) >> 8) / float(1 << 24); };
    for (int i = 0; i < count; ++i) {
        const float at = next() * seconds, what = next();
        sound.Add(at, make(what), 0.3f + 0.7f * next());
    }
    return sound.Wrap(seconds);
}

Set world("SoundEffect/base", [](Set& set) {
    const auto step = [&](const char* name, std::function<Sound()> make) {
        set.Add(name, std::move(make), Kind::Quiet);
    };
    step("vn_se_step_earth", [] { return Puff(320, 0.09f).Add(0, Drum(85), 0.3f); });
    step("vn_se_step_grass", [] { return Leaves(0.12f, 2); });
    step("vn_se_step_stone", [] { return Wood(430).Volume(0.6f).Add(0, Puff(1500, 0.05f), 0.6f); });
    step("vn_se_step_wood", [] { return Wood(240).Add(0.01f, Puff(500, 0.06f), 0.4f); });
    step("vn_se_step_sand", [] { return Puff(2200, 0.13f, 1.5f); });
    step("vn_se_step_water", [] { return Splash(0.16f); });
    step("vn_se_bump", [] { return Drum(120).Volume(0.7f).Add(0, Wood(260), 0.5f); });
    step("vnp_se_trig_grass", [] { return Leaves(0.32f, 9); });
    set.Add("vnp_se_jump", [] {
        return Shape(Glide({{0, 330}, {0.16f, 760}}, 0.18f, Tone::Hollow), {{0, 0}, {0.02f, 1}, {0.18f, 0}})
            .Add(0.26f, Puff(300, 0.1f), 0.7f);
    });
    set.Add("vnp_se_clear_barrier", [] {
        return Wood(300)
            .Add(0.05f, Wood(220))
            .Add(0.08f, Shape(Hiss(0.5f, 3).Low(900), {{0, 1}, {0.5f, 0}}), 1.5f)
            .Add(0.25f, Wood(180), 0.7f)
            .Add(0.33f, Wood(260), 0.5f);
    });
    set.Add("vn_se_splash", [] { return Splash(0.6f); });
    set.Add("vn_se_door", [] {
        return Shape(Glide({{0, 190}, {0.12f, 240}, {0.3f, 170}}, 0.32f, Tone::Sharp).Ring(900, 0.5f),
                     {{0, 0}, {0.1f, 1}, {0.3f, 0}})
            .Add(0.3f, Wood(190), 2);
    });
    set.Add("vn_se_chest", [] {
        return Wood(350)
            .Add(0.09f, Shape(Glide({{0, 260}, {0.2f, 420}}, 0.2f, Tone::Sharp).Ring(1100, 0.5f),
                              {{0, 0}, {0.1f, 1}, {0.2f, 0}}))
            .Add(0.3f, Run([](float p) { return Bell(p, 1, 0.3f); }, "358", 0.07f));
    });
    set.Add("vn_se_ring",
            [] { return Bell(Note(28), 2.2f, 0.4f).Add(0.16f, Bell(Note(28), 2.2f, 0.3f), 0.7f).Room(0.5f, 0.5f); });
});

Set weather("SoundEffect/UI", [](Set& set) {
    set.Add(
        "VN_Weather_Sun",
        [] {  // cicadas in two trees, a bird now and then
            const auto cicada = [](float pitch, float pulse) {
                return Shape(Wind({{0, pitch}}, 13, 0.08f, int(pitch)).Tremble(pulse, 0.9f),
                             {{0, 0.6f}, {4, 1}, {8, 0.4f}, {13, 0.6f}})
                    .Blend(12);
            };
            const auto bird = [](float what) {
                const float pitch = 2200 + 900 * what;
                return Shape(
                    Glide({{0, pitch}, {0.06f, pitch * 1.3f}, {0.12f, pitch * 0.9f}, {0.18f, pitch * 1.2f}}, 0.2f),
                    {{0, 0}, {0.03f, 1}, {0.1f, 0.3f}, {0.14f, 1}, {0.2f, 0}});
            };
            return cicada(4100, 21).Volume(0.35f).Add(0, cicada(3500, 17), 0.25f).Add(0, Strewn(12, 6, bird), 0.8f);
        },
        Kind::Air);
    set.Add(
        "VN_Weather_Rain",
        [] {
            return Hiss(13, 2).High(900).Low(5200).Blend(12).Volume(0.5f).Add(
                0, Strewn(12, 260, [](float what) { return Drop(900 + 1600 * what); }), 0.22f);
        },
        Kind::Air);
    set.Add(
        "VN_Weather_Sand",
        [] {
            return Wind({{0, 420}, {3, 900}, {5, 520}, {8, 1150}, {10, 500}, {13, 420}}, 13, 0.5f)
                .Blend(12)
                .Add(0, Hiss(13, 4).High(5000).Tremble(0.25f, 0.7f).Blend(12), 0.12f);
        },
        Kind::Air);
    set.Add(
        "VN_Weather_Hail",
        [] {
            return Hiss(13, 6).High(1500).Low(4200).Blend(12).Volume(0.15f).Add(
                0, Strewn(12, 240, [](float what) { return Wood(1400 + 1500 * what); }), 0.5f);
        },
        Kind::Air);
    set.Add(
        "VN_Weather_Fog",
        [] {  // hardly anything: damp air and a drop from a branch
            return Wind({{0, 240}, {6, 330}, {13, 240}}, 13, 0.6f)
                .Blend(12)
                .Add(0, Strewn(12, 5, [](float what) { return Drop(700 + 500 * what).Room(0.8f, 1); }), 0.7f);
        },
        Kind::Air);
});

}  // namespace
