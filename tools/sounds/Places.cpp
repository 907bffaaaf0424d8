// Music of the places. Nearly every tune quotes the valley's own one somewhere: 5, 1 2 3 5.
#include "Band.h"
#include "Sets.h"

namespace {

// ---- Towns
Sound Acornbell() {
    const char* const chords = "1 6 2 5 1 6 2 1  1 6 4 2 1 5 6 5  1 6 2 5 1 6 5 1";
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
        .Break(Thumb, chords, "a.bcb.c.", 0.5f, -1)
        .Break(Thumb, chords, "a...a...", 0.5f, -2)
        .Hold(Reed, chords, 0.1f, -2)
        .Beat(Wood(900), "..o...o.", 16, 0.25f, 8)
        .Loop();
}

Sound Ferry() {  // a boat that rocks on its rope
    const char* const song =
        "5, - 1 2 - 3 | 5 - - 3 - - | 6 - 5 3 - 2 | 3 - - - - 0 | "
        "5, - 1 2 - 3 | 6 - - 5 - - | 3 - 5 2 - 3 | 1 - - - - 0";
    return Score(140, 2, 6)
        .Play(Bow, song, 0.42f)
        .Play(Pipe,
              "6 - 1' 6 - 5 | 6 - - 3 - - | 5 - 6 5 - 3 | 2 - - - - 0 | "
              "6 - 1' 2' - 1' | 6 - - 5 - - | 3 - 5 6 - 5 | 2 - - - - 0",
              0.42f, 0, 8)
        .Play(Zither, song, 0.75f, 0, 16)
        .Play(Bow,
              "0 0 0 0 0 0 | 0 0 0 0 0 0 | 1 - - - - - | 5 - - 3 - - | 1 - - - - - | 1 - - - - - | 5 - - - - - | 3 - - "
              "- - -",
              0.22f, 0, 16)
        .Break(Thumb, "1 1 6 3 1 4 5 1", "a.bc.b", 0.5f, -1)
        .Break(Thumb, "6 6 1 5 2 4 6 5", "abcecb", 0.42f, -1, 8)
        .Break(Thumb, "1 1 6 3 1 4 5 1", "abcbcb", 0.45f, -1, 16)
        .Play(Bells, "0 0 0 5' - 3' | 0 0 0 0 0 0 | 0 0 0 0 0 0 | 0 0 0 5' - 2'", 0.22f, 0, 11)
        .Beat(Wood(420), "...o..", 16, 0.12f, 8)
        .Loop();
}

Sound Mill() {  // the wheel turns, a little out of true
    const char* const song = "5 - 3 | 2 - 1 | 2 3 5 | 3 - - | 5 - 3 | 2 - 1 | 6, 1 2 | 1 - - ";
    return Score(96, 7, 3)
        .Play(Pipe, song, 0.45f)
        .Play(Zither, "5, 1 2 | 3 5 - | 3 - 6 | 5 - - | 6 - 5 | 3 2 1 | 2 3 6, | 5, - -", 0.85f, 0, 8)
        .Play(Pipe, "1' - 6 | 5 6 1' | 6 - 5 | 3 - - | 2' - 1' | 6 5 6 | 5 3 2 | 3 - -", 0.42f, 0, 16)
        .Play(Zither, song, 0.8f, 0, 24)
        .Play(Pipe, "0 0 0 | 0 0 0 | 0 0 0 | 5 6 1' | 5 - - | 6 - - | 6 - - | 5 - -", 0.28f, 0, 24)
        .Break(Tiles, "1 5 5 6 1 2 4 1  1 1 6 1 4 6 2 5  4 1 6 3 2 4 5 6  1 5 5 6 1 2 4 1", "cecfce", 0.3f, -1)
        .Break(Thumb, "1 5 5 6 1 2 4 1  1 1 6 1 4 6 2 5  4 1 6 3 2 4 5 6  1 5 5 6 1 2 4 1", "a.b", 0.5f, -1)
        .Beat(Wood(330), "x..o..", 32, 0.16f)
        .Beat(Wood(520), "....o.", 16, 0.1f, 8)
        .Loop();
}

Sound Ovens() {  // hammers, and workers who sing to them
    const char* const song =
        "6, 1 2 3 | 3_ 2_ 1 2 - | 5 3 2 1 | 6, - - 0 | "
        "6, 1 2 3 | 5_ 6_ 5 3 - | 2 3_ 2_ 1 5, | 6, - - 0";
    return Score(104, 0)
        .Play(Zither, song, 0.95f)
        .Play(Reed, "0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 3_ 5_ 6 - | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 3_ 2_ 3 -", 0.5f)
        .Play(Bow,
              "6 - 5 3 | 5 - - 3 | 2 3 5 3 | 2 - - - | "
              "3 - 5 6 | 1' - 6 - | 5 6 3 2 | 3 - - -",
              0.42f, 0, 8)
        .Play(Zither, "5, 1 2 3 | 5 - 3 - | 5, 1 2 3 | 6 - - -", 0.9f, 0, 16)
        .Play(Bow, song, 0.4f, 0, 20)
        .Play(Zither, song, 0.6f, 0, 20)
        .Break(Thumb, "6 5 1 6 6 1 2 6", "a.a.b.a.", 0.6f, -2)
        .Break(Thumb, "6 1 5 2 1 4 1 3  1 1 5 6", "a.bcb.cb", 0.5f, -1, 8)
        .Break(Thumb, "6 5 1 6 6 1 2 6", "a.abc.ab", 0.55f, -1, 20)
        .Beat(Drum(85), "x...x...", 28, 0.4f)
        .Beat(Bell(1870, 0.5f, 0.8f), "..o...xo", 12, 0.09f)
        .Beat(Bell(1870, 0.5f, 0.8f), "..o...xo", 8, 0.09f, 20)
        .Loop(0.35f, 0.3f);
}

// ---- Fields and heights
Sound Slope() {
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
              0.45f, 0, 24)
        .Play(Zither,
              "0 0 0 0 | 0 3_ 5_ 1' 0 | 0 0 0 0 | 0 2_ 5_ 6 5 | "
              "0 0 0 0 | 0 3_ 5_ 1' 0 | 0 0 0 0 | 0 5_ 3_ 1 0",
              0.5f, 0, 24)
        .Play(Bow,
              "3 5 6 1' | 6 - 5 - | 3 2 3 5 | 2 - - - | "
              "5, 1 2 3 | 6 5 3 2 | 1 2 6, 5, | 1 - - -",
              0.42f, 0, 16)
        .Break(Thumb, "1 1 6 5 1 6 5 1  4 6 5 6 1 2 1 5", "abcbdbcb", 0.4f, -1)
        .Break(Thumb, "6 4 1 5 1 6 4 1", "a.b.c.b.", 0.5f, -1, 16)
        .Break(Thumb, "1 1 6 5 1 6 5 1", "abcbdbcb", 0.4f, -1, 24)
        .Beat(Shaker(), "x.oox.oo", 32, 0.1f)
        .Beat(Drum(90), "x.....o.", 32, 0.3f)
        .Loop(0.35f, 0.3f);
}

Sound Barley() {  // a harvest dance
    const char* const song =
        "5_ 3_ 5 6 5 | 1' - 6 5 | 3_ 2_ 3 5 3 | 2 - - 0 | "
        "5_ 3_ 5 6 5 | 1' - 2' 1' | 6_ 5_ 3 2 3 | 1 - - 0";
    return Score(120, 0)
        .Play(Bow, song, 0.42f)
        .Play(Pipe,
              "2' - 1' 6 | 1' - - 5 | 6 1' 6 5 | 3 - - - | "
              "2' - 1' 6 | 5 6 1' 3' | 2' 1' 6 1' | 5 - - -",
              0.45f, 0, 8)
        .Play(Zither,
              "5, 1 2 3 | 5 - 3 - | 6 5 3 2 | 3 - - - | "
              "5, 1 2 3 | 5 - 6 - | 1' 6 5 3 | 2 - - -",
              0.9f, 0, 16)
        .Play(Pipe, "0 0 0 0 | 0 0 1'_ 6_ 5 | 0 0 0 0 | 0 5_ 6_ 5 - | 0 0 0 0 | 0 0 1'_ 2'_ 1' | 0 0 0 0 | 0 5_ 6_ 5 -",
              0.3f, 0, 16)
        .Play(Bow, song, 0.42f, 0, 24)
        .Play(Zither, song, 0.45f, 1, 24)
        .Break(Thumb, "1 6 1 5 1 4 5 1", "a.cbacb.", 0.5f, -1)
        .Break(Thumb, "2 1 4 6 2 1 5 5  1 1 6 3 1 6 4 5", "a.bcb.c.", 0.5f, -1, 8)
        .Break(Thumb, "1 6 1 5 1 4 5 1", "abcbacbc", 0.5f, -1, 24)
        .Beat(Drum(95), "x..x..x.", 16, 0.3f)
        .Beat(Drum(95), "x..x..x.", 8, 0.35f, 24)
        .Beat(Wood(1500), "..x...xx", 32, 0.07f)
        .Loop(0.35f, 0.3f);
}

Sound Stones() {  // slow, as in the heat
    const char* const song =
        "3_ 5 3_ 2 1 | 2_ 3 2_ 6, - | 1_ 2_ 3 5 3 | 2 - - 0 | "
        "3_ 5 3_ 2 1 | 2_ 3 5_ 6 - | 6_ 5 3_ 2 3 | 1 - - 0";
    return Score(84, -2)
        .Play(Tiles, song, 0.9f, 1)
        .Play(Jars,
              "6 - 5 3 | 5 - - - | 3 - 2 1 | 2 - - - | "
              "6 - 1' 6 | 5 - 3 - | 2 - 3 5 | 2 - - -",
              0.45f, 0, 8)
        .Play(Tiles, "0 0 0 0 | 0 3_ 5_ 1' 0 | 0 0 0 0 | 0 6_ 5_ 2 0 | 0 0 0 0 | 0 5_ 1'_ 3' 0 | 0 0 0 0 | 0 5_ 3_ 2 0",
              0.5f, 1, 8)
        .Play(Tiles, song, 0.8f, 1, 16)
        .Play(Zither, "5, 1 2 3 | 5 - - - | 5, 1 3 5 | 5 - - - | 5, 1 2 3 | 6 - - - | 5 - 2 - | 1 - - -", 0.45f, 0, 16)
        .Break(Thumb, "1 2 1 5 1 2 5 1", "a..ba.c.", 0.6f, -1)
        .Break(Thumb, "4 1 6 2 4 1 5 5", "a..bc.b.", 0.5f, -1, 8)
        .Break(Thumb, "1 2 1 5 1 2 5 1", "a..ba.cb", 0.6f, -1, 16)
        .Beat(Shaker(0.12f), "..o..ox.", 24, 0.07f)
        .Beat(Drum(130), "...o....", 24, 0.2f)
        .Loop(0.3f, 0.3f);
}

Sound Terraces() {  // every phrase begins a step higher, like terraces
    const char* const song =
        "1_ 2_ 3 2 1 | 2 - - 0 | 2_ 3_ 5 3 2 | 3 - - 0 | "
        "3_ 5_ 6 5 3 | 5 - 6 - | 1' 6 5_ 3_ 2 | 1 - - 0";
    return Score(100, 7)
        .Play(Zither, song, 0.9f)
        .Play(Pipe,
              "5 - 6 1' | 2' - 1' - | 6 1' 6 5 | 6 - - 0 | "
              "3 - 5 6 | 1' - 6 - | 5 3 2 3 | 5 - - 0",
              0.45f, 0, 8)
        .Play(Bow, "5, 1 2 3 | 5 - 3 - | 6, 2 3 5 | 6 - 5 -", 0.4f, 0, 16)
        .Play(Zither, song, 0.85f, 0, 20)
        .Play(Pipe, "0 0 0 0 | 0 5_ 6_ 5 - | 0 0 0 0 | 0 5_ 6_ 1' - | 0 0 0 0 | 0 0 0 0 | 6 - - - | 5 - - 0", 0.32f, 0,
              20)
        .Break(Thumb, "1 5 5 6 1 1 4 1", "a.b.c.b.", 0.5f, -1)
        .Break(Thumb, "1 2 4 6 1 4 5 5  1 1 6 5", "abcecbcb", 0.4f, -1, 8)
        .Break(Thumb, "1 5 5 6 1 1 4 1", "a.bcb.cb", 0.5f, -1, 20)
        .Beat(Wood(1100), "...o..o.", 20, 0.09f, 8)
        .Loop(0.45f, 0.35f);
}

Sound Quilts() {  // wind, and cloth that flaps in it
    const char* const song =
        "5. 6_ 1' - | 6. 5_ 3 - | 2. 3_ 5 3 | 2 - - - | "
        "5. 6_ 1' - | 2'. 1'_ 6 - | 5. 3_ 2 3 | 1 - - -";
    return Score(126, 2)
        .Play(Pipe, song, 0.48f)
        .Play(Bow,
              "3 5 6 1' | 3' - 2' 1' | 2' - 6 - | 1' - - - | "
              "6 1' 2' 3' | 5' - 3' - | 2' 1' 6 1' | 2' - - -",
              0.38f, 0, 8)
        .Play(Zither,
              "3 5 6 1' | 6 - 5 - | 3 2 3 5 | 2 - - - | "
              "5, 1 2 3 | 6 5 3 2 | 1 2 6, 5, | 1 - - -",
              0.85f, 0, 16)
        .Play(Pipe, song, 0.45f, 0, 24)
        .Play(Bow, "3 - - - | 3 - - - | 2 - - - | 2 - - - | 3 - - - | 2 - - - | 2 - - - | 1 - - -", 0.22f, 0, 24)
        .Break(Thumb, "1 6 5 2 1 2 5 1  6 1 2 4 2 1 2 5", "abcbcbcb", 0.42f, -1)
        .Break(Thumb, "6 4 1 5 1 6 4 1", "a..b..c.", 0.5f, -1, 16)
        .Break(Thumb, "1 6 5 2 1 2 5 1", "abcbcbcb", 0.42f, -1, 24)
        .Beat(Drum(110), "x.......", 16, 0.3f)
        .Beat(Drum(110), "x.....oo", 8, 0.3f, 24)
        .Beat(Shaker(0.2f), "..o...x.", 32, 0.08f)
        .Loop(0.5f, 0.4f);
}

Sound Clouds() {  // a lullaby
    const char* const song = "5 - 3 | 5 - 3 | 6 5 3 | 2 - - | 3 - 2 | 3 - 2 | 1 2 6, | 1 - -";
    return Score(69, 5, 3)
        .Play(Bells, song, 0.5f, 1)
        .Play(Jars, "1' - 6 | 5 - - | 6 - 5 | 3 - - | 5, 1 2 | 3 - 5 | 2 3 6, | 5, - -", 0.5f, 0, 8)
        .Play(Bells, song, 0.4f, 1, 16)
        .Play(Jars, "1 - - | 5 - - | 1 - - | 5 - - | 1 - - | 1 - - | 6, - - | 5, - -", 0.3f, 0, 16)
        .Hold(Reed, "1 3 4 5 6 1 4 1  4 1 2 6 1 6 2 5  1 3 4 5 6 1 4 1", 0.07f, -1)
        .Break(Thumb, "1 3 4 5 6 1 4 1", "a.b.c.", 0.4f, -1)
        .Break(Thumb, "4 1 2 6 1 6 2 5  1 3 4 5 6 1 4 1", "a.bcb.", 0.4f, -1, 8)
        .Loop(0.8f, 0.7f);
}

// ---- Woods, water, caves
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

Sound Fog() {  // a call from far away
    return Score(66, 0)
        .Play(Jars,
              "2 - - 5 | 6 - 5 - | 3 5 3 2 | 1 - - - | "
              "2 - - 5 | 6 - 1' - | 6 5 3 5 | 2 - - -",
              0.5f)
        .Play(Bow,
              "6, - 1 - | 2 - - 3 | 5 - 3 - | 2 - - - | "
              "6 - 5 3 | 5 - - 2 | 3 - 2 1 | 2 - - -",
              0.3f, 0, 8)
        .Play(Bells, "5, 1 2 3 | 5 - 3 - | 5, 1 2 3 | 2 - - 0", 0.3f, 1, 16)
        .Play(Jars, "0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 0 6, -", 0.3f, 0, 16)
        .Hold(Reed, "2 4 6 4 2 4 6 2  6 5 1 5 4 1 6 2  1 1 1 2", 0.07f, -1)
        .Break(Thumb, "2 4 6 4 2 4 6 2", "a...b...", 0.45f, -1)
        .Break(Thumb, "6 5 1 5 4 1 6 2  1 1 1 2", "a..b..c.", 0.45f, -1, 8)
        .Loop(0.9f, 0.9f);
}

Sound Lake() {  // the melody is repeated a bar later, like a reflection
    const char* const song =
        "5, 1 2 | 3 - - | 5 3 2 | 1 - - | 6, 1 3 | 2 - - | 5 3 5 | 6 - - | "
        "5, 1 2 | 3 - - | 6 5 3 | 5 - - | 3 2 1 | 2 - - | 3 2 6, | 1 - -";
    const char* const chords = "1 1 1 6 6 2 1 6  1 1 6 3 6 5 5 1";
    return Score(76, 3, 3)
        .Play(Pipe, song, 0.33f)
        .Play(Bells, song, 0.24f, 1, 1)
        .Play(Zither, "1' - - | 6 5 3 | 5 - - | 3 2 1 | 2 - - | 3 5 6 | 1' - 6 | 5 - -", 1, 0, 16)
        .Play(Pipe, "5, 1 2 | 3 - - | 6 5 3 | 5 - - | 3 2 1 | 2 - - | 3 2 6, | 1 - -", 0.32f, 0, 24)
        .Break(Thumb, chords, "a.b.c.", 0.45f, -1)
        .Break(Thumb, "4 4 1 6 2 1 4 5  1 1 6 3 6 5 5 1", "abcbcb", 0.38f, -1, 16)
        .Loop(0.7f, 0.6f);
}

Sound Drips() {  // dripping water
    return Score(60, 2)
        .Play(Jars,
              "6, - - 3 | 2 - - - | 1 - 2 3 | 6, - - - | "
              "6, - - 3 | 5 - 3 - | 2 - 1 2 | 6, - - -",
              0.36f)
        .Play(Zither,
              "3 - - 5 | 6 - - - | 5 - 3 2 | 3 - - - | "
              "1 - - 2 | 3 - 5 - | 3 2 1 2 | 6, - - -",
              0.95f, 0, 8)
        .Play(Bells, "5, 1 2 3 | 5 - - -", 0.35f, 1, 16)
        .Play(Tiles,
              "0 6'_ 0_ 0 0 | 0 0 0_ 2'_ 0 | 0 0 0 5'_ 0_ | 0 0_ 3'_ 0 0 | "
              "0 6'_ 0_ 0 0 | 0 0 0_ 3'_ 0 | 0 0 0 6'_ 0_ | 0 0_ 3'_ 0 6' | "
              "0 0 0_ 5'_ 0 | 0 1'_ 0_ 0 0 | 0 0 0 0 | 0_ 5'_ 0 0 3' | "
              "0 1'_ 0_ 0 0 | 0 0 0_ 5'_ 0 | 0 0 0 0 | 0 3'_ 0_ 0_ 6'_ 0 | "
              "0 0 0 0 | 0 5'_ 0_ 0 3'",
              0.35f)
        .Break(Thumb, "6 2 4 6 6 1 2 6  1 4 1 3 4 1 6 6  1 1", "a...b...", 0.45f, -1)
        .Loop(0.9f, 0.9f);
}

Sound Cellar() {  // rows of jars, one after the other
    const char* const song =
        "1 0 5, 0 | 1_ 2_ 3 0 2 | 3 0 2 1 | 6, - - 0 | "
        "1 0 5, 0 | 1_ 2_ 3 0 5 | 3 2 5,_ 6,_ 2 | 1 - - 0";
    return Score(72, -3)
        .Play(Jars, song, 0.6f)
        .Play(Bow,
              "5 - 3 5 | 6 - - 0 | 5 3 2 3 | 5, - - 0 | "
              "6, - 1 2 | 3 - - 0 | 2 3_ 2_ 1 6, | 5, - - 0",
              0.32f, 0, 8)
        .Play(Tiles, "5,_ 1_ 2_ 3_ 5 0 | 0 0 0 0 | 5,_ 1_ 2_ 3_ 6 0 | 5 0 0 0", 0.5f, 1, 16)
        .Play(Jars, "0 0 0 0 | 3_ 2_ 1 0 0 | 0 0 0 0 | 0 5,_ 6,_ 2 0", 0.5f, 0, 16)
        .Break(Thumb, "1 1 6 4 1 1 5 1", "a...b...", 0.6f, -1)
        .Break(Thumb, "1 4 5 3 6 1 2 5  1 1 1 5", "a..b..c.", 0.5f, -1, 8)
        .Beat(Drum(150), "..o...o.", 20, 0.15f)
        .Beat(Wood(300), ".....o..", 12, 0.15f, 8)
        .Loop(0.7f, 0.6f);
}

// ---- Gathering places, and the player's home
Sound Hall() {
    const char* const song =
        "6, 6,_ 1_ 2 3 | 5_ 3_ 2 1 - | 2 2_ 3_ 5 3 | 2_ 1_ 6, 6, - | "
        "6, 6,_ 1_ 2 3 | 5_ 6_ 5 3 - | 5_ 3_ 2 1 2 | 6, - - 0";
    return Score(104, 2)
        .Play(Zither, song, 0.9f)
        .Play(Pipe,
              "6 - 5_ 6_ 1' | 6 5 3 - | 5 - 3_ 5_ 6 | 3 - - 0 | "
              "6 - 5_ 6_ 1' | 2' 1' 6 - | 5_ 6_ 5_ 3_ 2 3 | 6, - - 0",
              0.45f, 0, 8)
        .Play(Bow, "5, 1 2 3 | 5 - 3 - | 6, - 1 3 | 2 - - -", 0.42f, 0, 16)
        .Play(Zither, song, 0.85f, 0, 20)
        .Play(Bow, "3 - - - | 3 - - - | 2 - - - | 1 - - - | 3 - - - | 3 - - - | 5 - - - | 6 - - -", 0.25f, 0, 20)
        .Break(Thumb, "6 1 2 6 6 3 2 6  6 1 3 6 6 2 5 6  1 1 6 5  6 1 2 6 6 3 2 6", "a.a.b.a.", 0.55f, -2)
        .Beat(Drum(75), "x...o.x.", 28, 0.5f)
        .Beat(Wood(700), "..x.....", 16, 0.25f)
        .Beat(Wood(700), "..x...oo", 8, 0.25f, 20)
        .Loop(0.45f, 0.4f);
}

Sound Stairs() {  // climbing: one foot, then the other
    const char* const song =
        "1 - 5, - | 1 2 3 - | 2 - 6, - | 2 3 5 - | "
        "3 - 1 - | 3 5 6 - | 5 - 3 2 | 1 - - -";
    return Score(88, -3)
        .Play(Bow, song, 0.42f)
        .Play(Zither,
              "5, 1 2 3 | 5 - 3 - | 6 5 3 2 | 3 - - - | "
              "5, 1 2 3 | 5 - 6 - | 1' 6 5 3 | 2 - - -",
              0.9f, 0, 8)
        .Play(Bow, song, 0.38f, 1, 16)
        .Play(Zither, "1 3 5 3 | 3 2 1 - | 2 6 5 6 | 5 3 2 - | 1 3 5 3 | 6 5 3 - | 2 3 5 - | 1 - - -", 0.5f, 0, 16)
        .Hold(Reed, "1 6 2 5 1 6 5 1", 0.08f, -1, 16)
        .Break(Thumb, "1 6 2 5 1 6 5 1  1 1 6 3 1 6 4 5", "a.b.a.b.", 0.6f, -1)
        .Break(Thumb, "1 6 2 5 1 6 5 1", "a.bcabcb", 0.55f, -1, 16)
        .Beat(Drum(70), "x...x...", 24, 0.45f)
        .Beat(Drum(140), "......oo", 8, 0.25f, 16)
        .Loop(0.6f, 0.5f);
}

Sound Yard() {  // a round
    const char* const first = "5, 1 2 3 | 3 - 1 - | 6, - 1 6, | 2 - - 0";
    const char* const second = "5 - 5 3 | 6 - 6 5 | 6 - 1' 6 | 5 - - 0";
    const char* const third = "1' 5 1' 5 | 1'_ 6_ 3 6 - | 1'_ 6_ 1' 6 - | 2' - - 0";
    const char* const ground = "1 6 4 5";
    return Score(104, 7)
        .Play(Zither, first, 0.9f)
        .Play(Zither, second, 0.8f, 0, 4)
        .Play(Bow, first, 0.35f, 0, 4)
        .Play(Pipe, third, 0.4f, 0, 8)
        .Play(Zither, first, 0.6f, 0, 8)
        .Play(Bow, second, 0.3f, 0, 8)
        .Play(Reed, "6 - 5 3 | 5 - - - | 3 - 2 1 | 2 - - -", 0.7f, 0, 12)
        .Play(Pipe, first, 0.45f, 1, 16)
        .Play(Tiles, third, 0.6f, 0, 20)
        .Play(Pipe, second, 0.35f, 0, 20)
        .Play(Zither, first, 0.8f, 0, 24)
        .Play(Bow, second, 0.3f, 0, 24)
        .Play(Pipe, third, 0.35f, 0, 24)
        .Break(Thumb, ground, "a...b.c.", 0.5f, -1)
        .Break(Thumb, "1 6 4 5  1 6 4 5  4 1 6 5", "a.bcb.c.", 0.5f, -1, 4)
        .Break(Thumb, "1 6 4 5  1 6 4 5  1 6 4 5", "a.bcabcb", 0.5f, -1, 16)
        .Beat(Wood(760), "..o...oo", 20, 0.12f, 8)
        .Beat(Drum(100), "x...x...", 20, 0.25f, 8)
        .Loop(0.35f, 0.3f);
}

Sound Home() {  // the valley's tune, as if hummed
    const char* const song =
        "5,_ 1_ 2 3 5 | 3 - 2 - | 1_ 2_ 3 2 6, | 5, - - 0 | "
        "5,_ 1_ 2 3 5 | 6 - 5 - | 3 5_ 3_ 2 3 | 1 - - 0";
    return Score(88, 5)
        .Play(Zither, song, 0.85f)
        .Play(Jars,
              "3 - 5 6 | 5 - 3 - | 2 3 5 3 | 2 - - 0 | "
              "6 - 1' 6 | 5 - 3 - | 2_ 3_ 5 3 2 | 5 - - 0",
              0.5f, 0, 8)
        .Play(Zither, song, 0.75f, 0, 16)
        .Play(Jars, "1 - - - | 1 - - - | 1 - - - | 2 - - - | 1 - - - | 1 - - - | 2 - - - | 3 - - -", 0.25f, 0, 16)
        .Play(Bells, "0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 5 6 5 | 0 0 0 0 | 0 0 0 0 | 0 0 0 0 | 0 5 3 5", 0.2f, 1, 16)
        .Break(Thumb, "1 6 4 5 1 4 5 1", "a.b.c.b.", 0.5f, -1)
        .Break(Thumb, "1 3 5 2 4 1 5 5", "a..bc.b.", 0.5f, -1, 8)
        .Break(Thumb, "1 6 4 5 1 4 5 1", "a.bcb.c.", 0.45f, -1, 16)
        .Loop(0.3f, 0.3f);
}

Sound Hunt() {  // on tiptoe
    const char* const song =
        "6,_ 0_ 6,_ 0_ 1 0 | 2_ 0_ 1_ 0_ 6, 0 | 6,_ 0_ 1_ 2_ 3 0 | 2 - 0 0 | "
        "6,_ 0_ 6,_ 0_ 1 0 | 2_ 3_ 5_ 0_ 3 0 | 2_ 0_ 1_ 0_ 5,_ 0_ 0 | 6, - 0 0";
    return Score(108, -2)
        .Play(Tiles, song, 0.8f, 1)
        .Play(Pipe,
              "3 - 5 6 | 5_ 3_ 2 3 - | 6 - 1' 6 | 5 - - 0 | "
              "3 - 5 6 | 1'_ 6_ 5 6 - | 5 3 2 5, | 6, - - 0",
              0.42f, 0, 8)
        .Play(Zither, "5,_ 1_ 2_ 3_ 5 0 | 0 0 0 0 | 6,_ 2_ 3_ 5_ 6 0 | 0 0 0 0", 0.9f, 0, 16)
        .Play(Tiles, song, 0.8f, 1, 20)
        .Play(Pipe, "0 0 0 0 | 0 0 0 3 | 0 0 0 0 | 0 0 5_ 6_ 5 | 0 0 0 0 | 0 0 0 5 | 0 0 0 0 | 0 0 3_ 5_ 6", 0.35f, 0,
              20)
        .Break(Thumb, "6 2 6 5 6 5 5 6", "a...b...", 0.6f, -1)
        .Break(Thumb, "1 3 4 5 1 4 5 6  1 1 2 2", "a..ba.b.", 0.55f, -1, 8)
        .Break(Thumb, "6 2 6 5 6 5 5 6", "a.a.b...", 0.6f, -1, 20)
        .Beat(Wood(980), "..o..o..", 28, 0.12f)
        .Beat(Shaker(), "x...o...", 28, 0.08f)
        .Loop(0.3f, 0.3f);
}

struct Place {
    const char* name;
    Sound (*tune)();
    bool hasNights = true;  // false for places below the ground or under a roof, which sound the same at all hours
};
constexpr Place PLACES[] = {
    {"TownMusic", Acornbell}, {"Ferry", Ferry},        {"Mill", Mill},
    {"Ovens", Ovens},         {"Wild_01", Slope},      {"Barley", Barley},
    {"Stones", Stones},       {"Terraces", Terraces},  {"Quilts", Quilts},
    {"Clouds", Clouds},       {"Wild_02", Woods},      {"Fog", Fog},
    {"Lake", Lake},           {"Drips", Drips, false}, {"Cellar", Cellar, false},
    {"Dojo", Hall, false},    {"Stairs", Stairs},      {"Yard", Yard},
    {"Home", Home},           {"Hunt", Hunt},
};

Set places("SoundEffect/UI", [](Set& set) {
    const auto add = [&](const Place& place, const char* ending, Setting setting, Kind kind) {
        const auto play = [tune = place.tune, setting] {
            Score::s_setting = setting;
            Sound sound = tune();
            Score::s_setting = Setting::Written;
            return sound;
        };
        set.Add(std::string("VN_Music_") + place.name + ending, play, kind);
    };
    for (const Place& place : PLACES) {
        add(place, "", Setting::Written, Kind::Loop);
        add(place, "_New", Setting::Anew, Kind::Loop);
        if (place.hasNights) add(place, "_Night", Setting::Night, Kind::Lull);
    }
});

}  // namespace
