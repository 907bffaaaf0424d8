// Sounds of the world: grass, the great bell, weather and ambient sounds.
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
// Repeats a small sound at random times within a loop. The times are the same in every build.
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

constexpr float LONG = 31;  // length of a loop in seconds, long enough that its sounds don't seem to repeat

Sound Bird(float what) {
    const float pitch = 2200 + 900 * what;
    return Shape(Glide({{0, pitch}, {0.06f, pitch * 1.3f}, {0.12f, pitch * 0.9f}, {0.18f, pitch * 1.2f}}, 0.2f),
                 {{0, 0}, {0.03f, 1}, {0.1f, 0.3f}, {0.14f, 1}, {0.2f, 0}});
}
Sound Cricket(float what) {
    return Shape(
        Glide({{0, 3000 + 400 * what}}, 0.15f),
        {{0, 0}, {0.015f, 1}, {0.03f, 0}, {0.05f, 0}, {0.065f, 1}, {0.08f, 0}, {0.1f, 0}, {0.115f, 1}, {0.15f, 0}});
}
Sound Frog(float what) {
    const float pitch = 150 + 90 * what;
    return Shape(Glide({{0, pitch}, {0.2f, pitch * 1.4f}}, 0.22f, Tone::Sharp).Tremble(38, 0.9f).Ring(800, 0.4f),
                 {{0, 0}, {0.05f, 1}, {0.15f, 1}, {0.22f, 0}});
}
Sound Owl(float what) {
    const float pitch = 300 + 40 * what;
    return Flute(pitch, 0.3f).Add(0.55f, Flute(pitch, 0.18f)).Add(0.8f, Flute(pitch * 0.94f, 0.7f)).Room(0.8f, 0.8f);
}

Set world("SoundEffect/base", [](Set& set) {
    set.Add(
        "vnp_se_trig_grass", [] { return Leaves(0.32f, 9); }, Kind::Quiet);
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
    set.Add("vn_se_great_bell", [] {  // as heard from inside
        return Bell(98, 9, 0.4f)
            .Add(0, Bell(196, 8, 0.6f), 0.9f)
            .Add(0, Bell(196.9f, 8, 0.6f), 0.6f)  // slightly out of tune, so that the sound pulsates
            .Add(0, Bell(235, 6, 0.5f), 0.4f)
            .Add(0, Bell(392, 4, 0.5f), 0.3f)
            .Add(0, Drum(70))
            .Room(0.9f, 0.5f);
    });
});

Set weather("SoundEffect/UI", [](Set& set) {
    set.Add(
        "VN_Weather_Sun",
        [] {  // two cicadas that pause now and then, and some birds
            const auto cicada = [](float pitch, float pulse) {
                return Shape(Wind({{0, pitch}}, 7, 0.12f, int(pitch)).Tremble(pulse, 0.9f), {{0, 0}, {3, 1}, {7, 0}});
            };
            return Strewn(LONG, 11, Bird).Add(3, cicada(3000, 21), 0.2f).Add(17, cicada(2600, 17), 0.2f);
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
        [] {  // damp air, and drops from a branch
            return Wind({{0, 240}, {12, 330}, {LONG + 1, 240}}, LONG + 1, 0.6f)
                .Blend(LONG)
                .Add(0, Strewn(LONG, 11, [](float what) { return Drop(700 + 500 * what).Room(0.8f, 1); }), 0.7f);
        },
        Kind::Air);
});

// The ambient sound of each place in clear weather. The names contain the name of the place's music.
Set air("SoundEffect/UI", [](Set& set) {
    const auto add = [&](const std::string& names, std::function<Sound()> make) {
        set.Add(names, std::move(make), Kind::Air);
    };
    const auto breeze = [](float pitch, float share) {
        const Curve gusts{{0, pitch}, {4, pitch * 1.6f}, {9, pitch * 0.8f}, {14, pitch * 1.9f}, {LONG + 1, pitch}};
        return Wind(gusts, LONG + 1, 0.6f).Blend(LONG).Volume(share);
    };
    const auto stream = [](float pitch, float share) {
        return Hiss(LONG + 1, 8).High(pitch / 2).Low(pitch).Tremble(0.35f, 0.6f).Blend(LONG).Volume(share);
    };
    const auto drops = [](int count, float pitch) {
        return Strewn(LONG, count, [=](float what) { return Drop(pitch * (0.8f + what)); });
    };

    add("VN_Air_TownMusic VN_Air_Home VN_Air_Yard",
        [=] { return breeze(300, 0.1f).Add(0, Strewn(LONG, 12, Bird), 0.7f); });
    add("VN_Air_Wild_01 VN_Air_Terraces VN_Air_Hunt",
        [=] { return breeze(500, 0.25f).Add(0, Strewn(LONG, 9, Bird), 0.7f); });
    add("VN_Air_Barley", [=] {  // rustling ears of barley
        return breeze(2600, 0.35f).Add(0, Strewn(LONG, 5, Bird), 0.6f);
    });
    add("VN_Air_Stones", [=] {
        return breeze(380, 0.4f).Add(0, Strewn(LONG, 7, [](float what) { return Wood(700 + 500 * what); }), 0.12f);
    });
    add("VN_Air_Quilts", [=] {
        return breeze(650, 0.5f).Add(0, Strewn(LONG, 12, [](float what) { return Puff(220 + 150 * what, 0.25f); }),
                                     0.9f);
    });
    add("VN_Air_Clouds VN_Air_Stairs", [=] { return breeze(420, 0.5f); });
    add("VN_Air_Wild_02 VN_Air_Fog", [=] {
        return breeze(260, 0.4f)
            .Add(0, Strewn(LONG, 5, [](float what) { return Leaves(0.5f, int(what * 9)); }), 0.15f)
            .Add(0, Strewn(LONG, 4, Bird).Low(2500), 0.6f);
    });
    add("VN_Air_Ferry VN_Air_Lake", [=] { return stream(900, 0.8f).Add(0, drops(14, 420), 0.25f); });
    add("VN_Air_Mill", [=] {  // a water wheel, with a bucket every two seconds
        Sound mill = stream(1500, 0.5f);
        for (int i = 0; i < int(LONG) / 2; ++i) {
            const float at = 2 * float(i), pitch = 130 + 12 * float(i % 3);
            mill.Add(at,
                     Shape(Glide({{0, pitch}, {0.4f, pitch * 1.3f}}, 0.5f, Tone::Sharp).Ring(600, 0.4f),
                           {{0, 0}, {0.2f, 1}, {0.5f, 0}}),
                     0.35f)
                .Add(at + 0.6f, Wood(210), 0.4f);
        }
        return mill;
    });
    add("VN_Air_Ovens", [=] {
        return Hiss(LONG + 1, 3)
            .Low(160)
            .Blend(LONG)
            .Volume(3)
            .Add(0, Strewn(LONG, 110, [](float what) { return Puff(900 + 2200 * what, 0.015f, 1.2f, int(what * 50)); }),
                 0.8f)
            .Add(0, Strewn(LONG, 5, [](float what) { return Bell(1250 + 40 * what, 0.4f, 0.7f).Room(0.5f, 0.8f); }),
                 0.1f);
    });
    add("VN_Air_Drips", [=] {
        return breeze(170, 0.3f).Add(
            0, Strewn(LONG, 11, [](float what) { return Drop(600 + 600 * what).Room(0.9f, 1); }), 0.7f);
    });
    add("VN_Air_Cellar", [=] { return breeze(140, 0.3f).Add(0, drops(18, 210).Room(0.5f, 0.6f).Wrap(LONG), 0.8f); });

    const auto crickets = [=] { return Strewn(LONG, 46, Cricket); };
    add("VN_Weather_Sun_Night VN_Air_TownMusic_Night VN_Air_Home_Night VN_Air_Yard_Night VN_Air_Wild_01_Night "
        "VN_Air_Terraces_Night VN_Air_Hunt_Night VN_Air_Barley_Night VN_Air_Stones_Night",
        [=] { return breeze(250, 0.12f).Add(0, crickets(), 0.6f); });
    add("VN_Air_Ferry_Night VN_Air_Lake_Night",
        [=] { return stream(800, 0.5f).Add(0, Strewn(LONG, 16, Frog), 0.5f).Add(0, crickets(), 0.15f); });
    add("VN_Air_Wild_02_Night VN_Air_Fog_Night",
        [=] { return breeze(230, 0.4f).Add(0, Strewn(LONG, 2, Owl), 0.35f).Add(0, crickets(), 0.1f); });
});

}  // namespace
