// Music of the login, of character creation and of evolution. The login plays the valley's own tune, which the music of
// the places quotes.
#include "Band.h"
#include "Sets.h"

namespace {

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
        .Play(Pipe,
              "5, 1 2 | 3 - 5 | 3 2 1 | 2 - - | 5, 1 2 | 3 - 6 | 5 3 2 | 3 - - | "
              "6 5 6 | 1' - 6 | 5 3 5 | 6 - - | 1' 6 5 | 3 - 5 | 2 3 2 | 1 - -",
              0.45f, 0, 16)
        .Break(Thumb, "1 6 1 5 1 4 6 5 4 1 2 6 1 5 2 1", "abc", 0.5f, -1)
        .Break(Thumb, "1 1 6 5 1 6 5 6 4 6 1 6 4 1 5 1", "a.bcb.", 0.5f, -1, 16)
        .Loop();
}

Sound Evolving() {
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
    set.Add("VNP_Audio_EvolutionProcess VN_Music_EveloutionProgress", Evolving, Kind::Jingle);
});

}  // namespace
