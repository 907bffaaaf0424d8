// Music. The valley's own tune is the one of the login (`TUNE`); others quote it.
#include "Score.h"
#include "Sets.h"

namespace {

thread_local bool s_isAnew = false;  // the same tune, played by others

Sound Bells(float pitch, float) { return Bell(pitch, 2.2f, 0.25f); }
Sound Zither(float pitch, float seconds) {
    return s_isAnew ? Flute(pitch, seconds * 0.94f) : Pluck(pitch, seconds + 1.2f, 0.55f);
}
Sound Thumb(float pitch, float seconds) {
    return s_isAnew ? Pluck(pitch, seconds + 1.2f, 0.55f) : Pluck(pitch, seconds + 0.8f, 0.15f);
}
Sound Pipe(float pitch, float seconds) { return s_isAnew ? Bells(pitch, seconds) : Flute(pitch, seconds * 0.94f); }

const char* const TUNE =
    "5, 1 2 3 | 5 - 3 - | 6 5 3 2 | 3 - - - | 5, 1 2 3 | 5 - 6 - | 1' 6 5 3 | 2 - - - | "
    "3 5 6 1' | 6 - 5 - | 3 2 3 5 | 2 - - - | 5, 1 2 3 | 6 5 3 2 | 1 2 6, 5, | 1 - - -";
const char* const TUNE_CHORDS = "1 1 6 3 1 6 4 5 6 4 1 5 1 6 4 1";

Sound Login() {
    return Score(80, 5)
        .Play(Bells, TUNE, 0.7f, 1)
        .Hold(Reed, TUNE_CHORDS, 0.11f, -1)
        .Break(Thumb, TUNE_CHORDS, "a.b.c.b.", 0.5f, -1)
        .Play(Pipe,
              "0 0 0 0 | 0 0 0 0 | 1' - 6 5 | 6 - - - | "
              "0 0 0 0 | 0 0 0 0 | 1' - 2' 3' | 2' - - -",
              0.3f, 0, 8)
        .Loop(0.6f, 0.5f);
}

Sound Town() {
    return Score(92, 5)
        .Play(Zither,
              "3_ 5_ 6 1' 6_ 5_ | 3 - 5 - | 2_ 3_ 5 6 5_ 3_ | 2 - - 0 | "
              "3_ 5_ 6 1' 6_ 5_ | 3 - 1 - | 2 3_ 2_ 1 6, | 1 - - 0",
              0.9f)
        .Play(Pipe,
              "1' 1'_ 2'_ 3' 2' | 1' 6 5 - | 6 6_ 1'_ 2' 1' | 6 - - 0 | "
              "5 5_ 6_ 1' 6 | 5 3 2 - | 3 5_ 3_ 2 1 | 2 - - 0",
              0.5f, 0, 8)
        .Play(Zither,
              "3_ 5_ 6 1' 6_ 5_ | 3 - 5 - | 2_ 3_ 5 6 5_ 3_ | 2 - - 0 | "
              "3_ 5_ 6 1' 2'_ 1'_ | 6 - 5 - | 2 3_ 5_ 3 2 | 1 - - 0",
              0.8f, 0, 16)
        .Play(Bells,
              "0 0 0 0 | 0 0 1' 5 | 0 0 0 0 | 0 5' 3' 2' | "
              "0 0 0 0 | 0 0 3' 1' | 0 0 0 0 | 0 5 1' 3'",
              0.3f, 1, 16)
        .Break(Thumb, "1 6 2 5 1 6 2 1  1 6 4 2 1 5 6 5  1 6 2 5 1 6 5 1", "a.bcb.c.", 0.5f, -1)
        .Beat(Wood(900), "..o...o.", 16, 0.12f, 8)
        .Loop();
}

Sound Fields() {
    return Score(112, 7)
        .Play(Pipe,
              "5_ 6_ 5 3 2 | 3 - 5 - | 6 1'_ 6_ 5 3 | 2 - - 0 | "
              "5_ 6_ 1' 2' 1' | 6 - 5 - | 3 2_ 3_ 5 2 | 1 - - 0",
              0.5f)
        .Play(Zither,
              "1' - 6 5 | 6_ 1'_ 6_ 5_ 3 - | 2 - 3 5 | 6 - - - | "
              "1' - 2' 3' | 2'_ 3'_ 2'_ 1'_ 6 - | 5 6 3 2 | 5 - - -",
              0.8f, 0, 8)
        .Play(Pipe,
              "5_ 6_ 5 3 2 | 3 - 5 - | 6 1'_ 6_ 5 3 | 2 - - 0 | "
              "5_ 6_ 1' 2' 1' | 6 - 3' - | 2' 1'_ 6_ 5 2 | 1 - - 0",
              0.45f, 0, 16)
        .Play(Zither,
              "0 0 0 0 | 0 3_ 5_ 1' 0 | 0 0 0 0 | 0 2_ 5_ 6 5 | "
              "0 0 0 0 | 0 3_ 5_ 1' 0 | 0 0 0 0 | 0 5_ 3_ 1 0",
              0.5f, 0, 16)
        .Break(Thumb, "1 1 6 5 1 6 5 1  4 6 5 6 1 2 1 5  1 1 6 5 1 6 5 1", "abcbdbcb", 0.4f, -1)
        .Beat(Shaker(), "x.oox.oo", 24, 0.1f)
        .Beat(Drum(90), "x.....o.", 24, 0.3f)
        .Loop(0.35f, 0.3f);
}

Sound Woods() {
    return Score(69, 2)
        .Play(Pipe,
              "6, - 3 - | 2 - - 1 | 2 - 3 - | 6, - - 0 | "
              "1 - 2 3 | 5 - 3 - | 2 - 1 2 | 6, - - 0",
              0.45f)
        .Play(Zither,
              "6 0 3 0 | 0 5 3 0 | 2 0 1 2 | 3 - - 0 | "
              "6 0 1' 0 | 0 6 5 0 | 3 0 2 1 | 6, - - 0",
              0.7f, 0, 8)
        .Play(Bells,
              "0 0 0 6' | 0 0 3'_ 0_ 0 | 0 0 0 0 | 0 2' 0 0 | "
              "0 0 0 0 | 0 0 0 5'_ 0_ | 0 1' 0 0 | 0 0 0 3'",
              0.22f, 0)
        .Play(Bells,
              "0 0 0_ 3'_ 0 | 0 0 0 0 | 0 6'_ 0_ 0 0 | 0 0 0 2' | "
              "0 0 0 0 | 0 5' 0 0 | 0 0 0 0 | 0 0 1'_ 0_ 0",
              0.22f, 0, 8)
        .Hold(Reed, "6 5 1 6 1 3 2 6  6 3 4 6 6 1 3 6", 0.09f, -2)
        .Break(Thumb, "6 5 1 6 1 3 2 6  6 3 4 6 6 1 3 6", "a...b.c.", 0.45f, -2)
        .Loop(0.9f, 0.8f);
}

Sound Dojo() {
    return Score(104, 2)
        .Play(Zither,
              "6, 6,_ 1_ 2 3 | 5_ 3_ 2 1 - | 2 2_ 3_ 5 3 | 2_ 1_ 6, 6, - | "
              "6, 6,_ 1_ 2 3 | 5_ 6_ 5 3 - | 5_ 3_ 2 1 2 | 6, - - 0",
              0.9f)
        .Play(Pipe,
              "6 - 5_ 6_ 1' | 6 5 3 - | 5 - 3_ 5_ 6 | 3 - - 0 | "
              "6 - 5_ 6_ 1' | 2' 1' 6 - | 5_ 6_ 5_ 3_ 2 3 | 6, - - 0",
              0.45f, 0, 8)
        .Break(Thumb, "6 1 2 6 6 3 2 6  6 1 3 6 6 2 5 6", "a.a.b.a.", 0.55f, -2)
        .Beat(Drum(75), "x...o.x.", 16, 0.5f)
        .Beat(Wood(700), "..x.....", 16, 0.25f)
        .Loop(0.45f, 0.4f);
}

Sound Creation() {
    return Score(116, 9, 3)
        .Play(Zither,
              "3 5 6 | 1' - 6 | 5 3 5 | 2 - - | 3 5 6 | 1' - 2' | 6 5 3 | 5 - - | "
              "6 1' 6 | 5 - 3 | 2 3 5 | 6 - - | 5 6 5 | 3 - 2 | 1 2 6, | 1 - -",
              0.8f)
        .Play(Bells,
              "0 0 0 | 0 3' 5' | 0 0 0 | 0 6' 5' | 0 0 0 | 0 3' 5' | 0 0 0 | 0 2' 3' | "
              "0 0 0 | 0 5' 3' | 0 0 0 | 0 1' 6' | 0 0 0 | 0 5' 2' | 0 0 0 | 0 5 1'",
              0.25f)
        .Break(Thumb, "1 6 1 5 1 4 6 5 4 1 2 6 1 5 2 1", "abc", 0.5f, -1)
        .Loop();
}

Sound Appear() {
    return Score(152, 0)
        .Play(
            Zither,
            "6,_ 1_ 2_ 3_ 6,_ 1_ 2_ 3_ | 1_ 2_ 3_ 5_ 1_ 2_ 3_ 5_ | 2_ 3_ 5_ 6_ 2_ 3_ 5_ 6_ | 3_ 5_ 6_ 1'_ 6_ 5_ 3_ 2_",
            0.7f)
        .Break(Thumb, "6 1 2 3", "a.a.a.a.", 0.6f, -2)
        .Beat(Drum(80), "x.oox.oo", 4, 0.6f)
        .Beat(Shaker(), "xxxxxxxx", 4, 0.1f)
        .Loop(0.2f, 0.25f);
}

Sound WildBattle() {
    return Score(146, 0)
        .Play(Pipe,
              "6_ 6_ 1'_ 6_ 5 3 | 5_ 5_ 6_ 5_ 3 2 | 3_ 3_ 5_ 3_ 2 1 | 2 - 3 - | "
              "6_ 6_ 1'_ 6_ 2' 1' | 6_ 1'_ 6_ 5_ 3 5 | 6 - 5_ 3_ 2 | 3 - - 0",
              0.5f)
        .Play(Zither,
              "1' - 6 - | 2' - 1' - | 3' 2'_ 1'_ 6 5 | 6 - - 0 | "
              "1' - 6 - | 5 - 3 - | 2 3_ 5_ 3 2 | 6 - - 0",
              0.9f, 0, 8)
        .Play(Zither,
              "6 0_ 6_ 5 0 | 5 0_ 5_ 3 0 | 3 0_ 3_ 2 0 | 2_ 3_ 5_ 6_ 3 0 | "
              "6 0_ 6_ 1' 0 | 6 0_ 6_ 5 0 | 6 0_ 3_ 2 0 | 3_ 2_ 1_ 2_ 3 0",
              0.4f, -1)
        .Break(Thumb, "6 5 1 5 6 6 4 3  6 2 1 6 6 1 5 6", "aabaabab", 0.55f, -2)
        .Beat(Drum(82), "x..ox.o.", 16, 0.55f)
        .Beat(Wood(820), "..x...xo", 16, 0.22f)
        .Beat(Shaker(), "xoxoxoxo", 16, 0.09f)
        .Loop(0.25f, 0.25f);
}

Sound TrainerBattle() {
    return Score(138, 2)
        .Play(Zither,
              "5,_ 1_ 1 2 3 | 5 5_ 6_ 5 3 | 2 2_ 3_ 5 3 | 2 - - 0 | "
              "5,_ 1_ 1 2 3 | 6 6_ 1'_ 6 5 | 3 5_ 3_ 2 6, | 1 - - 0",
              0.9f)
        .Play(Pipe,
              "1' - 6 5 | 6 - 3 - | 5 6_ 5_ 3 2 | 3 - - 0 | "
              "1' - 2' 1' | 6 - 5 - | 3_ 5_ 3_ 2_ 1 2 | 5, - - 0",
              0.5f, 0, 8)
        .Break(Thumb, "1 1 5 5 1 4 5 1  6 6 1 6 6 4 1 5", "a.abac.b", 0.55f, -2)
        .Beat(Drum(88), "x.o.xxo.", 16, 0.55f)
        .Beat(Wood(760), "..x...x.", 16, 0.22f)
        .Beat(Shaker(), "oxoxoxox", 16, 0.09f)
        .Loop(0.25f, 0.25f);
}

Sound Contest() {
    return Score(154, -3)
        .Play(Zither,
              "6_ 1'_ 6_ 5_ 6 3 | 5_ 6_ 5_ 3_ 5 2 | 3_ 5_ 3_ 2_ 3 1 | 2_ 3_ 5 3 - | "
              "6_ 1'_ 6_ 5_ 6 1' | 2'_ 3'_ 2'_ 1'_ 2' 6 | 1'_ 6_ 5_ 3_ 5 2 | 3 - - 0",
              0.9f)
        .Play(Pipe,
              "3' - 2' 1' | 2' - 6 - | 1' - 6 5 | 6 - - 0 | "
              "3' - 2' 1' | 2' - 3' - | 1'_ 2'_ 1'_ 6_ 5 3 | 6 - - 0",
              0.45f, 0, 8)
        .Break(Thumb, "6 5 1 3 6 2 4 3  6 2 4 6 6 5 1 6", "aaabaaab", 0.55f, -1)
        .Beat(Drum(76), "x.xox.xx", 16, 0.6f)
        .Beat(Wood(640), "..x...x.", 16, 0.25f)
        .Beat(Shaker(), "xxxxxxxx", 16, 0.08f)
        .Loop(0.25f, 0.25f);
}

Sound WildWon() {
    return Score(126, 5)
        .Play(Zither, "5,_ 1_ 2_ 3_ 5 3_ 5_ | 6_ 5_ 6_ 1'_ 5 - | 1' - - -", 0.9f)
        .Play(Bells, "0 0 0 0 | 0 0 1' 5' | 1' - - -", 0.45f)
        .Break(Thumb, "1 4 1", "a.bcb.c.", 0.5f, -1)
        .End();
}

Sound TrainerWon() {
    return Score(120, 5)
        .Play(Zither, "5,_ 1_ 2_ 3_ 5 - | 6_ 5_ 3_ 2_ 3 - | 5,_ 1_ 2_ 3_ 5 6 | 2' - 2'_ 3'_ 5' | 1' - - -", 0.9f)
        .Play(Pipe, "0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 5 - 2' - | 1' - - -", 0.4f)
        .Play(Bells, "0 0 0 5' | 0 0 0 3' | 0 0 0 0 | 0 0 0 0 | 1' 3' 5' -", 0.4f)
        .Break(Thumb, "1 6 1 5 1", "a.bcb.c.", 0.5f, -1)
        .Beat(Drum(90), "x...x...", 5, 0.35f)
        .End();
}

Sound Lost() {  // nobody is hurt: a yawn and a look at the shoes
    return Score(88, 5)
        .Play(Zither, "5 3 2 1 | 2 6, 5, - | 1, - - -", 0.8f)
        .Play(Pipe, "0 0 0 0 | 0 0 0 0 | 0 3_ 2_ 1 -", 0.35f)
        .Break(Thumb, "6 4 1", "a..b..c.", 0.45f, -1)
        .End();
}

Sound Evolving() {  // goes on until the new form is there
    return Score(132, 4)
        .Play(Bells,
              "1_ 2_ 3_ 5_ 1_ 2_ 3_ 5_ | 2_ 3_ 5_ 6_ 2_ 3_ 5_ 6_ | 3_ 5_ 6_ 1'_ 3_ 5_ 6_ 1'_ | 5_ 6_ 1'_ 2'_ 5_ 6_ 1'_ "
              "2'_",
              0.4f)
        .Hold(Reed, "1 2 3 5", 0.2f, -1)
        .Beat(Drum(70), "x...x.x.", 4, 0.4f)
        .End(0.6f, 0.5f);
}

Set music("SoundEffect/UI", [](Set& set) {
    set.Add("VNP_Music_Login", Login, Kind::Loop);
    set.Add("VNP_Music_CharacterCreate", Creation, Kind::Loop);
    set.Add("VN_Music_TownMusic", Town, Kind::Loop);
    set.Add("VN_Music_Wild_01", Fields, Kind::Loop);
    set.Add("VN_Music_Wild_02", Woods, Kind::Loop);
    set.Add("VN_Music_Dojo", Dojo, Kind::Loop);
    for (const auto& [name, tune] : {std::pair<const char*, Sound (*)()>("VN_Music_TownMusic_New", Town),
                                     {"VN_Music_Wild_01_New", Fields},
                                     {"VN_Music_Wild_02_New", Woods},
                                     {"VN_Music_Dojo_New", Dojo}})
        set.Add(
            name,
            [tune] {
                s_isAnew = true;
                Sound sound = tune();
                s_isAnew = false;
                return sound;
            },
            Kind::Loop);
    set.Add("VNP_Music_EnemyAppear", Appear, Kind::Loop);
    set.Add("VNP_Music_Battle_Field battle_bg", WildBattle, Kind::Loop);
    set.Add("VNP_Music_Battle_Npc", TrainerBattle, Kind::Loop);
    set.Add("VNP_Music_Battle_Event", Contest, Kind::Loop);
    set.Add("VNP_Music_Battle_FieldWin field_victory", WildWon, Kind::Jingle);
    set.Add("VNP_Music_Battle_NpcWin npc_victory", TrainerWon, Kind::Jingle);
    set.Add("VNP_Music_Battle_Defeat", Lost, Kind::Jingle);
    set.Add("VNP_Audio_EvolutionProcess VN_Music_EveloutionProgress", Evolving, Kind::Jingle);
});

}  // namespace
