// Sounds of battles: bells that catch creatures, hits, elements. They are friendly, like those of a busy kitchen.
#include "Sets.h"

namespace {

Sound Ding(float pitch) { return Bell(pitch, 1.2f, 0.3f); }
Sound Clink(float pitch) { return Bell(pitch, 0.6f, 0.9f); }
Sound Air(float from, float to, float seconds, float width = 0.8f, int seed = 1) {
    return Shape(Wind({{0, from}, {seconds, to}}, seconds, width, seed), {{0, 0}, {seconds * 0.3f, 1}, {seconds, 0}});
}
Sound Slide(float from, float to, float seconds, Tone tone = Tone::Hollow) {
    return Shape(Glide({{0, from}, {seconds, to}}, seconds, tone), {{0, 0}, {0.01f, 1}, {seconds, 0}});
}
Sound Thump(float pitch, float snap) {
    return Drum(pitch).Volume(0.6f).Add(
        0, Shape(Hiss(0.12f, 8).High(500).Low(2600), {{0, 1}, {0.03f, 0.6f}, {0.12f, 0}}), snap * 1.6f);
}
// Repeats a small sound, each time a little different and softer.
Sound Many(int count, float gap, const std::function<Sound(int)>& make) {
    Sound sound;
    for (int i = 0; i < count; ++i) sound.Add(gap * float(i), make(i), 1 - 0.5f * float(i) / float(count));
    return sound;
}

Set bells("SoundEffect/base", [](Set& set) {
    set.Add("VN_SE_Vorlball_Throw",
            [] { return Air(500, 1900, 0.35f).Add(0.1f, Clink(Note(26)), 0.4f).Add(0.3f, Run(Ding, "58", 0.05f)); });
    set.Add("VN_SE_Vorlball_Catch_Throw", [] { return Air(450, 1700, 0.4f).Add(0.12f, Clink(Note(24)), 0.5f); });
    set.Add("VN_SE_Vorlball_Shake", [] { return Clink(Note(24)).Add(0.11f, Clink(Note(21)), 0.8f); });
    set.Add("VN_SE_Vorlball_Catch_Succ",
            [] { return Ding(Note(24)).Add(0.2f, Run(Ding, "3589", 0.09f)).Room(0.4f, 0.5f); });
    set.Add("VN_SE_Vorlball_Catch_Fail",
            [] { return Clink(Note(23)).Add(0.06f, Slide(520, 260, 0.22f)).Add(0.1f, Air(1400, 400, 0.25f), 0.6f); });
});

Set moves("SoundEffect/base", [](Set& set) {
    set.Add("vn_se_hit_weak", [] { return Thump(190, 0.4f).Volume(0.5f).Add(0, Wood(500), 0.4f); });
    set.Add("vn_se_hit", [] { return Thump(140, 0.9f).Add(0, Wood(340), 0.6f); });
    set.Add("vn_se_hit_strong",
            [] { return Thump(95, 1.2f).Add(0.015f, Thump(130, 1)).Add(0, Clink(Note(14)), 0.4f).Room(0.2f, 0.4f); });
    // By the animation that the creature plays
    set.Add("vn_se_attack", [] { return Air(600, 2000, 0.2f); });
    set.Add("vn_se_crash", [] { return Air(300, 900, 0.25f).Add(0.2f, Thump(100, 1)); });
    set.Add("vn_se_tail", [] { return Air(1800, 500, 0.22f, 0.5f).Add(0.14f, Wood(420), 0.8f); });
    set.Add("vn_se_wing", [] { return Many(3, 0.11f, [](int) { return Air(350, 1100, 0.13f, 1.1f); }); });
    set.Add("vn_se_gush", [] { return Air(700, 1500, 0.5f, 0.6f).Add(0, Slide(260, 520, 0.4f), 0.25f); });
    set.Add("vn_se_snarl", [] { return Slide(180, 120, 0.55f, Tone::Sharp).Tremble(31, 0.8f).Ring(700, 0.9f); });
    set.Add("vn_se_buff", [] { return Run(Ding, "1358", 0.05f).Add(0, Air(300, 1800, 0.4f), 0.4f); });
    set.Add("vn_se_debuff", [] {
        return Run([](float p) { return Pluck(p, 0.6f, 0.2f); }, "8531", 0.06f, 0).Add(0, Air(1500, 300, 0.4f), 0.4f);
    });
    set.Add("vn_se_heal", [] { return Run(Ding, "58689", 0.08f).Room(0.4f, 0.5f); });
});

// vn_se_element_<id>, in the order of the elements.
Set elements("SoundEffect/base", [](Set& set) {
    const std::function<Sound()> all[] = {
        // plain
        [] { return Thump(160, 1).Add(0, Wood(420), 0.5f); },
        // fist
        [] { return Thump(105, 1.1f).Add(0.1f, Thump(125, 1.1f), 0.9f); },
        // wind
        [] { return Air(400, 2400, 0.35f, 0.4f).Add(0.2f, Air(2200, 700, 0.35f, 0.4f)); },
        // venom
        [] { return Many(7, 0.06f, [](int i) { return Slide(360 + 70 * float(i * 3 % 5), 840, 0.08f, Tone::Soft); }); },
        // soil
        [] {
            return Shape(Hiss(0.8f, 3).High(120).Low(800), {{0, 0}, {0.1f, 1}, {0.8f, 0}}).Add(0.05f, Drum(60), 0.7f);
        },
        // stone
        [] { return Many(6, 0.075f, [](int i) { return Wood(210 + 60 * float(i * 2 % 5)); }).Add(0, Drum(80), 0.7f); },
        // thread
        [] { return Many(9, 0.035f, [](int i) { return Pluck(Note(7 + 2 * (i * 2 % 5)), 0.25f, 0.8f); }); },
        // shade
        [] {
            return Shape(Glide({{0, 390}, {0.8f, 276}}, 0.8f, Tone::Hollow).Tremble(13, 0.8f),
                         {{0, 0}, {0.6f, 1}, {0.8f, 0}})
                .Add(0, Air(900, 200, 0.8f, 0.3f), 0.6f);
        },
        // iron
        [] { return Bell(Note(5), 1.1f, 1).Add(0, Wood(520), 0.7f).Add(0.09f, Bell(Note(11), 0.8f, 1), 0.5f); },
        // fire
        [] {
            return Air(300, 900, 0.7f, 1.3f)
                .Add(0, Many(14, 0.045f, [](int i) { return Wood(1500 + 420 * float(i * 5 % 7)); }), 0.3f);
        },
        // water
        [] {
            return Air(1800, 500, 0.55f, 1)
                .Add(0.03f,
                     Many(7, 0.055f, [](int i) { return Slide(380 + 90 * float(i * 3 % 5), 900, 0.07f, Tone::Soft); }),
                     0.6f);
        },
        // leaf
        [] {
            return Many(12, 0.035f, [](int i) { return Air(2400 + 300 * float(i * 5 % 6), 3400, 0.06f, 0.5f, i + 1); })
                .Add(0, Pluck(Note(7), 0.5f, 0.6f), 0.4f);
        },
        // spark
        [] {
            return Many(11, 0.04f, [](int i) { return Slide(900 + 310 * float(i * 4 % 7), 300, 0.035f, Tone::Sharp); })
                .Add(0.1f, Clink(Note(30)), 0.3f);
        },
        // dream
        [] {
            return Run(Ding, "7 4 6 3", 0.07f)
                .Tremble(6, 0.6f)
                .Add(0, Slide(700, 480, 0.8f, Tone::Soft).Tremble(6, 0.6f), 0.3f)
                .Room(0.6f, 0.7f);
        },
        // frost
        [] {
            return Run(Clink, "985", 0.05f, 2)
                .Add(0.12f, Many(5, 0.03f, [](int i) { return Wood(2100 + 300 * float(i % 3)); }), 0.4f)
                .Room(0.3f, 0.5f);
        },
        // scale
        [] { return Slide(140, 85, 0.8f, Tone::Sharp).Tremble(23, 0.5f).Ring(420, 1.2f).Volume(2).Add(0, Drum(65)); },
        // night
        [] { return Reed(Note(9), 0.9f).Add(0, Reed(Note(12), 0.9f)).Add(0.1f, Air(300, 1300, 0.6f, 0.3f), 0.8f); },
        // glow
        [] { return Run(Ding, "135 89", 0.045f).Add(0.1f, Reed(Note(12), 0.7f), 0.4f).Room(0.4f, 0.5f); },
    };
    for (size_t i = 0; i < std::size(all); ++i) set.Add("vn_se_element_" + std::to_string(i), all[i]);
});

}  // namespace
