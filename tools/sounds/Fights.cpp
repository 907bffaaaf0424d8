// Music of battles, by the kind of opponent, and of their results.
#include "Band.h"
#include "Sets.h"

namespace {

// A plucked string, audible below a melody without covering it.
Sound Bass(float pitch, float seconds) { return Pluck(pitch, seconds + 0.3f, 0.4f).Volume(0.6f); }

Sound Appear() {
    return Score(152, 0)
        .Play(
            Zither,
            "6,_ 1_ 2_ 3_ 6,_ 1_ 2_ 3_ | 1_ 2_ 3_ 5_ 1_ 2_ 3_ 5_ | 2_ 3_ 5_ 6_ 2_ 3_ 5_ 6_ | 3_ 5_ 6_ 1'_ 6_ 5_ 3_ 2_",
            0.7f)
        .Break(Bass, "6 1 2 3", "a.a.a.a.", 0.6f, -2)
        .Beat(Drum(80), "x.oox.oo", 4, 0.6f)
        .Beat(Shaker(), "xxxxxxxx", 4, 0.16f)
        .Loop(0.2f, 0.25f);
}

Sound Wild() {
    const char* const song =
        "6_ 6_ 1'_ 6_ 5 3 | 5_ 5_ 6_ 5_ 3 2 | 3_ 3_ 5_ 3_ 2 1 | 2 - 3 - | "
        "6_ 6_ 1'_ 6_ 2' 1' | 6_ 1'_ 6_ 5_ 3 5 | 6 - 5_ 3_ 2 | 3 - - 0";
    const char* const answer =
        "1' - 6 - | 2' - 1' - | 3' 2'_ 1'_ 6 5 | 6 - - 0 | "
        "1' - 6 - | 5 - 3 - | 2 3_ 5_ 3 2 | 6 - - 0";
    const char* const below =
        "6 0_ 6_ 5 0 | 5 0_ 5_ 3 0 | 3 0_ 3_ 2 0 | 2_ 3_ 5_ 6_ 3 0 | "
        "6 0_ 6_ 1' 0 | 6 0_ 6_ 5 0 | 6 0_ 3_ 2 0 | 3_ 2_ 1_ 2_ 3 0";
    return Score(146, 0)
        .Play(Pipe, song, 0.34f, 1)
        .Play(Zither, song, 0.6f)
        .Play(Zither, below, 0.4f, -1)
        .Play(Zither, answer, 1.1f, 0, 8)
        .Play(Bow, answer, 0.25f, 0, 8)
        .Play(Bow,
              "6 - - 5 | 3 - - - | 2 - 3 5 | 3 - - - | "
              "6 - - 1' | 2' - 1' 6 | 5 - 6 3 | 6 - - -",
              0.42f, 0, 16)
        .Play(Zither,
              "5,_ 1_ 2_ 3_ 5 3 | 5,_ 1_ 2_ 3_ 6 5 | 3 5_ 6_ 1' 6 | 5 - 3 - | "
              "5,_ 1_ 2_ 3_ 5 3 | 6_ 1'_ 6_ 5_ 6 - | 5 3 2 5, | 6, - 3 -",
              0.9f, 0, 24)
        .Play(Pipe, answer, 0.45f, 0, 32)
        .Play(Zither, below, 0.4f, -1, 32)
        .Break(Bass, "6 5 1 5 6 6 4 6  6 2 1 6 6 1 5 6", "aabaabab", 0.55f, -2)
        .Break(Bass, "4 1 5 3 4 2 5 6", "a..ba...", 0.6f, -2, 16)
        .Break(Bass, "1 1 6 3 1 4 5 6  6 2 1 6 6 1 5 6", "aabaabab", 0.55f, -2, 24)
        .Beat(Drum(82), "x..ox.o.", 16, 0.55f)
        .Beat(Drum(82), "x.......", 8, 0.5f, 16)
        .Beat(Drum(82), "x..ox.o.", 16, 0.55f, 24)
        .Beat(Drum(140), "....xoxx", 1, 0.45f, 23)  // leads into the repetition
        .Beat(Drum(140), "....xoxx", 1, 0.45f, 39)
        .Beat(Clapper(), "..x...xo", 40, 0.5f)
        .Beat(Shaker(), "xoxoxoxo", 16, 0.16f)
        .Beat(Shaker(), "xoxoxoxo", 16, 0.16f, 24)
        .Loop(0.25f, 0.25f);
}

Sound Trainer() {
    const char* const song =
        "5,_ 1_ 1 2 3 | 5 5_ 6_ 5 3 | 2 2_ 3_ 5 3 | 2 - - 0 | "
        "5,_ 1_ 1 2 3 | 6 6_ 1'_ 6 5 | 3 5_ 3_ 2 6, | 1 - - 0";
    const char* const answer =
        "1' - 6 5 | 6 - 3 - | 5 6_ 5_ 3 2 | 3 - - 0 | "
        "1' - 2' 1' | 6 - 5 - | 3_ 5_ 3_ 2_ 1 2 | 5, - - 0";
    return Score(138, 2)
        .Play(Zither, song, 0.9f)
        .Play(Pipe, answer, 0.5f, 0, 8)
        .Play(Bow,
              "3 - 5 - | 6 5 3 - | 2 - 3 5 | 6 - - - | "
              "1' - 6 - | 5 6 5 3 | 2 3 5 6 | 5 - - -",
              0.42f, 0, 16)
        .Play(Zither, song, 0.85f, 0, 24)
        .Play(Bow, "5 - - - | 3 - - - | 5 - - - | 5 - - - | 5 - - - | 6 - - - | 5 - - - | 5 - - -", 0.22f, 0, 24)
        .Play(Pipe, answer, 0.45f, 0, 32)
        .Play(Zither, answer, 0.5f, -1, 32)
        .Break(Bass, "1 1 5 5 1 4 5 1  6 6 1 6 6 4 1 5", "a.abac.b", 0.55f, -2)
        .Break(Bass, "1 6 5 4 6 3 5 5", "a.b.c.b.", 0.6f, -2, 16)
        .Break(Bass, "1 1 5 5 1 4 5 1  6 6 1 6 6 4 1 5", "a.abac.b", 0.55f, -2, 24)
        .Beat(Drum(88), "x.o.xxo.", 16, 0.55f)
        .Beat(Drum(88), "x...x...", 8, 0.5f, 16)
        .Beat(Drum(88), "x.o.xxo.", 16, 0.55f, 24)
        .Beat(Clapper(), "..x...x.", 40, 0.5f)
        .Beat(Shaker(), "oxoxoxox", 40, 0.16f)
        .Loop(0.25f, 0.25f);
}

Sound Keeper() {  // a bell-keeper
    const char* const song =
        "6, 3 2_ 3_ 5 | 3 - - 6, | 1 5 3_ 2_ 1 | 2 - - - | "
        "6, 3 2_ 3_ 5 | 6 - 5_ 6_ 1' | 6 5 3_ 2_ 5 | 3 - - -";
    const char* const answer =
        "1' - 6_ 1'_ 2' | 1' 6 5 - | 6 - 5_ 6_ 1' | 6 5 3 - | "
        "5,_ 1_ 2_ 3_ 5 - | 6,_ 2_ 3_ 5_ 6 - | 1'_ 2'_ 1'_ 6_ 5 3 | 6 - - -";
    const char* const firstChords = "6 6 1 5 6 4 6 5";
    const char* const thenChords = "4 1 4 6 1 2 1 6";
    return Score(132, 4)
        .Play(Bow, song, 0.45f)
        .Play(Zither, answer, 0.9f, 0, 8)
        .Play(Bow,
              "3 - - - | 5 - - 6 | 6 - - - | 5 - 3 2 | "
              "3 - - - | 5 - - 6 | 1' - 2' - | 3' - - -",
              0.42f, 0, 16)
        .Play(Zither,
              "6,_ 1_ 3_ 1_ 6,_ 1_ 3_ 1_ | 5,_ 1_ 3_ 1_ 5,_ 1_ 3_ 1_ | 6,_ 1_ 4_ 1_ 6,_ 1_ 4_ 1_ | 5,_ 2_ 5_ 2_ 5,_ 2_ "
              "5_ 2_ | "
              "6,_ 1_ 3_ 1_ 6,_ 1_ 3_ 1_ | 5,_ 1_ 3_ 1_ 5,_ 1_ 3_ 1_ | 6,_ 1_ 4_ 1_ 6,_ 1_ 4_ 1_ | 3_ 5_ 6_ 1'_ 6_ 5_ "
              "3_ 2_",
              0.5f, 0, 16)
        .Play(Bow, song, 0.42f, 0, 24)
        .Play(Zither, song, 0.6f, 0, 24)
        .Play(Pipe, answer, 0.45f, 0, 32)
        .Play(Zither, answer, 0.6f, -1, 32)
        .Break(Bass, firstChords, "a.abab.b", 0.55f, -2)
        .Break(Bass, thenChords, "aabaabab", 0.5f, -2, 8)
        .Break(Bass, "6 1 4 5 6 1 4 3", "a...a.b.", 0.6f, -2, 16)
        .Break(Bass, firstChords, "a.abab.b", 0.55f, -2, 24)
        .Break(Bass, thenChords, "aabaabab", 0.5f, -2, 32)
        .Beat(Drum(72), "x..x..x.", 16, 0.6f)
        .Beat(Drum(72), "x...x.oo", 8, 0.55f, 16)
        .Beat(Drum(72), "x..x..x.", 16, 0.6f, 24)
        .Beat(Bell(1480, 0.6f, 0.7f), "......x.", 40, 0.07f)
        .Beat(Shaker(), "xoxxxoxx", 40, 0.16f)
        .Loop(0.35f, 0.3f);
}

Sound Rare() {  // a rare creature
    const char* const song =
        "6, - 3 2 - 3 | 1 - - 6, - - | 2 - 5 3 - 2 | 3 - - - - - | "
        "6, - 3 5 - 6 | 1' - - 6 - - | 5 - 3 2 - 5 | 6 - - - - -";
    return Score(190, 2, 6)
        .Play(Pipe, song, 0.45f)
        .Play(Bells,
              "0 0 0 0 0 0 | 0 0 0 0 0 6 | 0 0 0 0 0 0 | 0 0 0 6 - 3 | 0 0 0 0 0 0 | 0 0 0 0 0 3' | 0 0 0 0 0 0 | 0 0 "
              "0 3' - 1'",
              0.3f, 1)
        .Play(Bow,
              "1' - 2' 1' - 6 | 5 - - 6 - - | 3 - 5 6 - 5 | 3 - - - - - | "
              "2 - 3 5 - 3 | 6 - - 5 - - | 3 - 2 1 - 2 | 6, - - - - -",
              0.42f, 0, 8)
        .Play(Bells,
              "5, - - 1 - - | 2 - - 3 - - | 5 - - - - - | 3 - - - - - | "
              "6 - - 5 - - | 3 - - 2 - - | 3 - - - - - | 5 - - 6 - -",
              0.5f, 1, 16)
        .Play(Bow, song, 0.42f, 0, 24)
        .Play(Zither, song, 0.6f, 0, 24)
        .Hold(Reed, "1 5 3 6 4 6 3 3", 0.1f, -1, 16)
        .Break(Bass, "6 4 5 3 6 4 5 6  4 1 6 3 5 4 6 6", "abcabc", 0.5f, -2)
        .Break(Bass, "1 5 3 6 4 6 3 3", "a..b..", 0.6f, -2, 16)
        .Break(Bass, "6 4 5 3 6 4 5 6", "abcabc", 0.5f, -2, 24)
        .Beat(Drum(68), "x..x.o", 16, 0.55f)
        .Beat(Drum(68), "x.....", 8, 0.5f, 16)
        .Beat(Drum(68), "x.ox.o", 8, 0.6f, 24)
        .Beat(Shaker(), "xooxoo", 16, 0.16f)
        .Beat(Shaker(), "xooxoo", 8, 0.16f, 24)
        .Loop(0.6f, 0.5f);
}

Sound Players() {  // other players
    const char* const song =
        "6_ 1'_ 6_ 5_ 6 3 | 5_ 6_ 5_ 3_ 5 2 | 3_ 5_ 3_ 2_ 3 1 | 2_ 3_ 5 3 - | "
        "6_ 1'_ 6_ 5_ 6 1' | 2'_ 3'_ 2'_ 1'_ 2' 6 | 1'_ 6_ 5_ 3_ 5 2 | 3 - - 0";
    const char* const answer =
        "3' - 2' 1' | 2' - 6 - | 1' - 6 5 | 6 - - 0 | "
        "3' - 2' 1' | 2' - 3' - | 1'_ 2'_ 1'_ 6_ 5 3 | 6 - - 0";
    return Score(154, -3)
        .Play(Zither, song, 0.9f)
        .Play(Pipe, answer, 0.45f, 0, 8)
        .Play(Bow,
              "5,_ 1_ 2_ 3_ 5_ 3_ 5 | 6 - 5 - | 5,_ 1_ 2_ 3_ 6_ 5_ 6 | 1' - 2' - | "
              "3' 2'_ 1'_ 6 1' | 2' - 6 - | 5_ 6_ 5_ 3_ 2 5 | 6 - - -",
              0.42f, 0, 16)
        .Play(Zither, song, 0.9f, 0, 24)
        .Play(Pipe, answer, 0.42f, 0, 32)
        .Play(Bow, answer, 0.3f, -1, 32)
        .Break(Bass, "6 5 1 3 6 2 4 3  6 2 4 6 6 5 1 6", "aaabaaab", 0.55f, -1)
        .Break(Bass, "1 4 1 4 6 2 5 6", "a..ba..b", 0.6f, -1, 16)
        .Break(Bass, "6 5 1 3 6 2 4 3  6 2 4 6 6 5 1 6", "aaabaaab", 0.55f, -1, 24)
        .Beat(Drum(76), "x.xox.xx", 16, 0.6f)
        .Beat(Drum(76), "x..xx..x", 8, 0.5f, 16)
        .Beat(Drum(76), "x.xox.xx", 16, 0.6f, 24)
        .Beat(Clapper(), "..x...x.", 40, 0.5f)
        .Beat(Shaker(), "xxxxxxxx", 40, 0.16f)
        .Loop(0.25f, 0.25f);
}

Sound LastRounds() {  // the opponent has only one creature left
    const char* const song =
        "6 6_ 5_ 6 1' | 6 - 3 - | 5 5_ 3_ 5 6 | 3 - - - | "
        "6 6_ 5_ 6 1' | 2' - 3' - | 2'_ 1'_ 6_ 5_ 6 3 | 6 - - -";
    const char* const valley =
        "5, 1 2 3 | 5 - 3 - | 6 5 3 2 | 3 - - - | "
        "5, 1 2 3 | 5 - 6 - | 1' 6 5 3 | 2 - - -";
    return Score(160, 2)
        .Play(Bow, song, 0.45f)
        .Play(Zither, valley, 0.95f, 0, 8)
        .Play(Pipe, valley, 0.35f, 1, 8)
        .Play(Pipe,
              "3' - 2' 1' | 2' - 1' 6 | 1' - 6 5 | 6 - - - | "
              "5 - 3 5 | 6 - 5 6 | 1' - 2' - | 3' - - -",
              0.45f, 0, 16)
        .Play(Bow, song, 0.42f, 0, 24)
        .Play(Zither, song, 0.6f, 0, 24)
        .Play(Pipe, valley, 0.42f, 1, 32)
        .Play(Zither, valley, 0.8f, 0, 32)
        .Break(Bass, "6 6 1 3 6 5 2 6  1 1 6 3 1 6 4 5  1 2 6 4 1 6 4 3", "aabababc", 0.55f, -2)
        .Break(Bass, "6 6 1 3 6 5 2 6  1 1 6 3 1 6 4 5", "aabababc", 0.55f, -2, 24)
        .Beat(Drum(80), "x.ox.xo.", 40, 0.6f)
        .Beat(Drum(160), "....x..x", 40, 0.25f)
        .Beat(Shaker(), "xoxoxoxo", 40, 0.16f)
        .Loop(0.3f, 0.25f);
}

// ---- Results
Sound WildWon() {  // a short fanfare, then a quiet tune while the rewards are shown
    return Score(126, 5)
        .Play(Zither, "5,_ 1_ 2_ 3_ 5 3_ 5_ | 6_ 5_ 6_ 1'_ 5 - | 1' - - -", 0.9f)
        .Play(Bells, "0 0 0 0 | 0 0 1' 5' | 1' - - -", 0.45f)
        .Play(Zither,
              "5, 1 2 3 | 5 - 3 - | 6 5 3 2 | 3 - - - | "
              "5, 1 2 3 | 6 5 3 2 | 1 2 6, 5, | 1 - - -",
              0.55f, 0, 3)
        .Break(Thumb, "1 4 1  1 1 6 1 1 6 4 1", "a.bcb.c.", 0.5f, -1)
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

Sound KeeperWon() {  // festive: all instruments join in
    return Score(112, 5)
        .Play(Zither, "5, 1 2 3 | 5 - 3 - | 6 5 3 2 | 3 - - - | 3 5 6 1' | 6 - 5 - | 1_ 2_ 3_ 5_ 6 2' | 1' - - -", 0.9f)
        .Play(Bow, "0 0 0 0 | 0 0 0 0 | 1' - - - | 5 - - - | 1' - - - | 1' - - - | 3 - 5 - | 5 - - -", 0.3f)
        .Play(Pipe, "0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 3 5 6 1' | 6 - 5 - | 1_ 2_ 3_ 5_ 6 2' | 1' - - -", 0.35f,
              1)
        .Play(Bells, "0 0 0 0 | 0 0 0 5 | 0 0 0 0 | 0 5 3 5 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 1 3 5 1'", 0.35f, 1)
        .Break(Thumb, "1 1 6 5 6 4 5 1", "a.bcb.cb", 0.5f, -1)
        .Beat(Drum(90), "x...x.oo", 8, 0.35f)
        .End();
}

Sound Lost() {  // slow and descending, but not sad
    return Score(88, 5)
        .Play(Zither, "5 3 2 1 | 2 6, 5, - | 1, - - -", 0.8f)
        .Play(Pipe, "0 0 0 0 | 0 0 0 0 | 0 3_ 2_ 1 -", 0.35f)
        .Break(Thumb, "6 4 1", "a..b..c.", 0.45f, -1)
        .End();
}

Set fights("SoundEffect/UI", [](Set& set) {
    set.Add("VNP_Music_EnemyAppear", Appear, Kind::Loop);
    set.Add("VNP_Music_Battle_Field battle_bg", Wild, Kind::Loop);
    set.Add("VNP_Music_Battle_Npc", Trainer, Kind::Loop);
    set.Add("VNP_Music_Battle_Keeper", Keeper, Kind::Loop);
    set.Add("VNP_Music_Battle_Rare", Rare, Kind::Loop);
    set.Add("VNP_Music_Battle_Event", Players, Kind::Loop);
    set.Add("VNP_Music_Battle_Last", LastRounds, Kind::Loop);
    set.Add("VNP_Music_Battle_FieldWin field_victory", WildWon, Kind::Jingle);
    set.Add("VNP_Music_Battle_NpcWin npc_victory", TrainerWon, Kind::Jingle);
    set.Add("VNP_Music_Battle_KeeperWin", KeeperWon, Kind::Jingle);
    set.Add("VNP_Music_Battle_Defeat", Lost, Kind::Jingle);
});

}  // namespace
