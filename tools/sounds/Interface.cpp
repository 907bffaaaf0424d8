// Sounds of windows, rewards and growth, made of small bells, strings and wood.
#include "Sets.h"

namespace {

Sound Ding(float pitch) { return Bell(pitch, 1.2f, 0.3f); }
Sound Clink(float pitch) { return Bell(pitch, 0.5f, 0.9f); }
Sound String(float pitch) { return Pluck(pitch, 0.9f, 0.5f); }
Sound Thumb(float pitch) { return Pluck(pitch, 0.7f, 0.15f); }
Sound Whoosh(float from, float to, float seconds) {
    return Shape(Wind({{0, from}, {seconds, to}}, seconds, 0.9f), {{0, 0}, {seconds * 0.5f, 1}, {seconds, 0}});
}
Sound Chord(std::string_view steps, float seconds, int octave = 0) {
    return Run([&](float pitch) { return Reed(pitch, seconds); }, steps, 0.02f, octave);
}
Sound Hammer(float pitch) { return Bell(pitch, 0.9f, 1).Add(0, Wood(pitch * 0.7f), 0.8f); }
// Ticks whose interval changes from `from` to `to`: a wheel that speeds up or comes to rest.
Sound Wheel(float seconds, float from, float to, float pitch) {
    Sound sound;
    for (float at = 0; at < seconds; at += from + (to - from) * at / seconds) sound.Add(at, Wood(pitch), 0.7f);
    return sound;
}

Set interface("SoundEffect/UI", [](Set& set) {
    const auto add = [&](const char* names, std::function<Sound()> make) { set.Add(names, std::move(make)); };
    const auto quiet = [&](const char* names, std::function<Sound()> make) {
        set.Add(names, std::move(make), Kind::Quiet);
    };

    // Clicks and windows
    quiet("VNP_Audio_ButtonClick", [] { return Wood(1250).Add(0, Bell(2350, 0.12f, 0.2f), 0.25f); });
    quiet("Qf_UIAudio_Common_MenuOpen", [] { return Run(String, "36", 0.05f); });
    quiet("Qf_UIAudio_Common_MenuClose", [] { return Run(String, "63", 0.05f); });
    quiet("Qf_UIAudio_Common_WindowPop",
          [] { return Whoosh(500, 1800, 0.2f).Volume(0.5f).Add(0.04f, Run(String, "158", 0.045f)); });
    quiet("Qf_UIAudio_Common_WindowClosed",
          [] { return Whoosh(1500, 450, 0.18f).Volume(0.5f).Add(0.02f, Run(Thumb, "851", 0.045f)); });
    quiet("Qf_UIAudio_Common_BuildingMenuClose", [] { return Wood(500).Add(0.05f, Run(Thumb, "51", 0.06f)); });

    // Rewards
    add("VNP_Audio_ItemGet", [] { return Run(Ding, "59", 0.07f); });
    add("VNP_Audio_GoldGet", [] {
        Sound coins;
        for (int i = 0; i < 6; ++i)
            coins.Add(0.045f * float(i), Clink(2300 + 170 * float(i * 5 % 7)), 1 - 0.1f * float(i));
        return coins;
    });
    add("VNP_Audio_SpApGet", [] { return Run([](float p) { return Flute(p, 0.16f); }, "358", 0.1f); });
    add("VNP_Audio_EquipmentGet", [] { return Hammer(Note(19)).Add(0.16f, Run(Ding, "58", 0.08f)); });
    add("VNP_Audio_TrainerEquipmentGet", [] { return Run(String, "15", 0.07f).Add(0.16f, Run(Ding, "8", 0.08f)); });
    add("VNP_Audio_StoneGet", [] { return Wood(380).Add(0.05f, Wood(520)).Add(0.12f, Run(Ding, "69", 0.08f)); });
    add("Qf_UIAudio_Battle_ItemReward", [] { return Run(Ding, "3589", 0.07f); });
    add("VNP_Audio_MissionComplete", [] { return Run(String, "1358", 0.09f, 0).Add(0.4f, Run(Ding, "58", 0.1f)); });
    add("Qf_UIAudio_Mine_MineCollect",
        [] { return Hammer(Note(22)).Add(0.2f, Wood(600)).Add(0.27f, Wood(480), 0.7f).Add(0.33f, Wood(700), 0.5f); });

    // Growth
    add("VNP_Audio_CharacterLvUp", [] { return Run(String, "1356", 0.07f).Add(0.3f, Run(Ding, "89", 0.09f)); });
    add("VNP_Audio_LevelUp Qf_UIAudio_Common_AccountLvUp",
        [] { return Run(String, "15358", 0.08f, 0).Add(0.42f, Chord("158", 0.9f), 0.5f).Add(0.42f, Ding(Note(24))); });
    add("Qf_UIAudio_Character_Upgrade VNP_Audio_RankUp",
        [] { return Whoosh(300, 2200, 0.5f).Volume(0.6f).Add(0.3f, Run(Ding, "1589", 0.08f)).Room(0.3f, 0.4f); });
    add("Qf_UIAudio_Character_Strengthen VN_UIAudio_Strengthen",
        [] { return Whoosh(250, 1400, 0.35f).Add(0.28f, Run(String, "158", 0.02f)).Add(0.28f, Drum(110), 0.7f); });
    add("Qf_UIAudio_Character_AbilityBreak", [] {
        return Whoosh(200, 2600, 0.6f).Add(0.55f, Run(Clink, "974289", 0.035f)).Add(0.6f, Chord("158", 1.0f), 0.5f);
    });
    add("VNP_Audio_AwakenUp", [] { return Chord("15", 1.4f).Add(0.25f, Run(Ding, "13589", 0.12f)).Room(0.6f, 0.6f); });
    add("VNP_Audio_StarUp", [] { return Run(Ding, "5689", 0.06f).Add(0.3f, Clink(Note(36)), 0.6f).Room(0.4f, 0.5f); });
    add("VNP_Audio_Individual", [] { return Run(String, "16", 0.09f).Add(0.2f, Ding(Note(21))); });
    add("Qf_UIAudio_Common_BuildingLvUp",
        [] { return Hammer(Note(14)).Add(0.18f, Hammer(Note(14))).Add(0.4f, Run(String, "158", 0.07f)); });
    add("Qf_UIAudio_Equipment_Forging",
        [] { return Hammer(Note(15)).Add(0.22f, Hammer(Note(17)), 0.8f).Add(0.44f, Hammer(Note(15))); });
    add("VNP_Audio_EvolutionSuccess", [] {
        return Run(Ding, "123568", 0.06f)
            .Add(0.4f, Chord("158", 1.6f), 0.7f)
            .Add(0.42f, Run(Ding, "589", 0.14f))
            .Room(0.6f, 0.6f);
    });
    add("VNP_Audio_PetCenterRecover",
        [] { return Run(Ding, "5 3 5 6 8", 0.16f).Add(0, Chord("15", 1.6f), 0.4f).Room(0.4f, 0.5f); });

    // Lotteries
    add("VNP_Audio_Lottery", [] {  // a shaken bell, then a happy run
        Sound shaken;
        for (int i = 0; i < 8; ++i)
            shaken.Add(0.085f * float(i), Clink(Note(i % 2 ? 28 : 26)), 0.5f + 0.06f * float(i));
        return shaken.Add(0.8f, Run(Ding, "58", 0.12f)).Room(0.4f, 0.4f);
    });
    add("Qf_UIAudio_Equipment_ItemLottery01", [] { return Wheel(1.1f, 0.14f, 0.04f, 900); });
    add("Qf_UIAudio_Equipment_ItemLottery02", [] { return Clink(Note(31)).Add(0.05f, Run(Ding, "358", 0.07f)); });
    add("VN_UIAudio_LuckWheel_GO", [] { return Wheel(3, 0.035f, 0.36f, 1050); });
    add("VN_UIAudio_LuckWheel_Get", [] { return Run(Ding, "1358", 0.07f).Add(0.3f, Run(Clink, "989", 0.06f)); });
    add("Qf_UIAudio_Temple_CharacterSummon01", [] {
        return Chord("16", 1.8f)
            .Tremble(7, 0.4f)
            .Add(0, Whoosh(200, 1800, 1.6f))
            .Add(1.2f, Run(Ding, "1368", 0.1f))
            .Room(0.6f, 0.5f);
    });
    add("Qf_UIAudio_Temple_CharacterSummon02", [] {
        return Drum(95).Add(0.02f, Run(Ding, "589", 0.08f)).Add(0.05f, Chord("158", 1.3f), 0.6f).Room(0.5f, 0.5f);
    });
    add("Qf_UIAudio_Temple_CrystalExchange", [] { return Run(Clink, "852 258", 0.055f); });
    add("Qf_UIAudio_Tower_Blessing",
        [] { return Chord("1358", 2.0f).Add(0.3f, Run(Ding, "8 6 5 9", 0.15f), 0.7f).Room(0.7f, 0.6f); });

    // Sounds that battle windows play
    quiet("Qf_UIAudio_Battle_ExpCount", [] {
        Sound ticks;
        for (int i = 0; i < 12; ++i) ticks.Add(0.06f * float(i), Bell(Note(19 + i / 2), 0.1f, 0.2f));
        return ticks;
    });
    add("Qf_UIAudio_Battle_Vitory", [] {
        // in F, like the victory music that starts at the same time
        return Run(String, "1468", 0.1f, 0).Add(0.4f, Run(Ding, "689", 0.09f)).Add(0.4f, Chord("48", 0.9f), 0.4f);
    });
    add("Qf_UIAudio_Battle_Failed", [] { return Run(Thumb, "5321", 0.2f, 0).Add(0.8f, Drum(70), 0.5f); });
    add("VN_Music_EnemyAppear", [] {
        return Run(String, "123 6", 0.07f, 0).Add(0, Drum(85)).Add(0.28f, Drum(105)).Add(0.28f, Clink(Note(21)), 0.6f);
    });
});

}  // namespace
