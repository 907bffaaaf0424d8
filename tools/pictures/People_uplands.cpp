// People of the high places.
#include "Folk.h"

namespace {

// Models a group of characters, one function each. A function describes the body with the options
// given to Folk, then chains calls that add hair, clothes and the things carried, and hands the
// finished Folk back by value. The flag big goes only to the constructor; the added shapes keep
// the same coordinates whichever way it is set. PeopleOfTheUplands pairs names with the functions
// themselves, so no figure is built until somebody calls one.
const Colour Snow = Hex(0xFFFAF0), Cream = Hex(0xFFEFD0), Wood = Hex(0xA87248), Straw = Hex(0xEBC878),
             Gold = Hex(0xF2BC3C), Iron = Hex(0x98A6B4), Crimson = Hex(0xD84C40), Leaf = Hex(0x62B058),
             Brown = Hex(0x8A5638), Ember = Hex(0xF07838);

Folk Steeper(bool big) {  // with a teapot
    // Named options must stand in the order in which their struct declares them, or the code won't
    // compile. Options left out keep their defaults.
    Folk p({.hair = Hex(0x4C4438),
            .coat = Hex(0x7CA468),
            .trousers = Hex(0x4C6448),
            .skirt = true,
            .combed = true,
            .mood = Mood::Smiling},
           big);
    p.Bun({0, 58, -3}, 5).Scarf(Cream).Belt(Brown).Tube({{-7, 58, 2}, {7, 62, 1}}, 0.8f, 0.8f, Leaf);
    // The parts overlap so that no gap shows: the body reaches x 6 and the spout starts at x 5,
    // while the lid's knob at 20.5 dips below the body's top at 15 + 5 = 20.
    p.Ball({0, 15, 13}, {6, 5, 5}, Hex(0x5C8C8C), {.shine = true})
        .Tube({{5, 15, 13}, {10, 19, 13}}, 1.6f, 0.9f, Hex(0x5C8C8C))
        .Ball({0, 20.5f, 13}, {1.4f, 1.4f, 1.4f}, Gold);
    return p;
}
Folk Tips(bool big) {  // a tea picker with a basket
    Folk p({.hair = Hex(0x6C4838), .coat = Hex(0xC4DC84), .trousers = Hex(0x6C8C50), .part = 5}, big);
    p.Braids(Hex(0xF8F0A0)).Cone(Straw, 18).Scarf(Leaf);
    // Negative z is behind the back. The profile widens from 6 to 8 over a height of 14, so the
    // rim is at 12 + 14 = 26, and the heap of leaves at 27 with a radius of 7 fits inside it.
    p.Lathe({0, 12, -15}, {{6, 0}, {8, 14}, {7, 14}}, Straw, {.round = 0.8f}).Ball({0, 27, -15}, {7, 3.4f, 6}, Leaf);
    p.Strap(Brown);
    return p;
}
Folk Crock(bool big) {  // a maker of pickles with a stone as a weight
    Folk p({.hair = Hex(0x8C7C70),
            .coat = Hex(0x8C5040),
            .trousers = Hex(0x54444C),
            .wide = 1.24f,
            .bald = true,
            .combed = true},
           big);
    p.Beard(7, Hex(0xA89888)).Moustache(Hex(0xA89888)).Apron(Hex(0x6C94C4));
    // The straw ring has a profile of a single point, so its thickness comes from round alone.
    p.Ball({0, 55, 0}, {9, 3.4f, 8}, Crimson).Lathe({0, 52, 0}, {{9, 0}}, Straw, {.round = 1});  // a jar's lid as a hat
    p.Ball({0, 13, 14}, {7, 6, 4}, Hex(0xB4B0B8));
    return p;
}
Folk Hiccup(bool big) {
    Folk p({.hair = Hex(0x5C4038), .coat = Hex(0xF0B060), .trousers = Hex(0x5C7C98), .part = -7}, big);
    p.Scarf(Hex(0x6C94C4)).Ball({0, 58, 0}, {2, 4, 2}, Leaf, {.turn = {0, 0, 0.5f}});
    p.Ball({0, 55, 0}, {5, 3, 5}, Leaf);  // a cabbage leaf against dripping water
    return p;
}
Folk HalfDone(bool big) {  // a baker's apprentice
    Folk p({.hair = Hex(0xC06038), .coat = Snow, .trousers = Hex(0x9C5C48), .skin = Hex(0xF4C098), .part = 8}, big);
    p.Apron(Brown).Scarf(Ember).Lathe({0, 50, -1}, {{15, 0}, {14.6f, 2.6f}}, Ember, {.round = 1});
    // The handle ends at y 44, just where the blade begins (49 - 5). Both carry the same swing, so
    // that they move as one tool; change it on both or on neither.
    p.Tube({{-14, 4, 3}, {-16, 44, 3}}, 1, 1, Wood, {.swing = -4})
        .Box({-16.6f, 49, 3}, {5, 5, 0.8f}, Wood, {.round = 0.6f, .swing = -4});
    return p;
}
Folk Oven(bool big) {  // the bell-keeper of the oven hall
    Folk p({.hair = Hex(0x503038),
            .coat = Hex(0xC84C3C),
            .trousers = Hex(0x5C3440),
            .skin = Hex(0xF4BC94),
            .wide = 1.16f,
            .skirt = true,
            .combed = true,
            .mood = Mood::Stern},
           big);
    p.Bun({0, 58, -2}, 7).Apron(Hex(0x6C5048)).Belt(Gold).Buttons(Gold);
    // The flame starts at 65 - 4.4 = 60.6, inside the bun, so it seems to grow out of the hair.
    p.Ball({0, 65, -2}, {3, 4.4f, 3}, Ember, {.glow = 0.4f});
    p.Tube({{14, 6, 3}, {16, 38, 3}}, 1.2f, 1.2f, Iron, {.swing = -4})
        .Lathe({16, 41, 3}, {{3.4f, 0}, {2.6f, 4}, {0, 5}}, Gold, {.shine = true, .round = 0.6f, .swing = -4});
    return p;
}
Folk Register(bool big) {  // keeps the register of bells
    Folk p({.hair = Hex(0xDCD8E4), .coat = Hex(0x58607C), .trousers = Hex(0x3C4058), .skirt = true, .bald = true}, big);
    p.Beard(9, Hex(0xE8E4EC)).Glasses(Gold).Scarf(Brown);
    // Cover and pages share one tilt to stay parallel. The pages are smaller and sit one unit
    // further forward, which leaves a crimson margin around them.
    p.Box({0, 15, 13}, {9, 6.5f, 1.8f}, Crimson, {.round = 0.6f, .turn = {-0.4f, 0, 0}})
        .Box({0, 16, 14}, {8, 5.4f, 1.6f}, Snow, {.round = 0.4f, .turn = {-0.4f, 0, 0}});
    return p;
}
Folk Yeast(bool big) {  // like rising dough
    Folk p({.hair = Hex(0xF4DCB0),
            .coat = Hex(0xF8E8C8),
            .trousers = Hex(0xF8E8C8),
            .shoes = Cream,
            .wide = 1.2f,
            .skirt = true,
            .mood = Mood::Sleepy},
           big);
    p.Nightcap(Ember, Snow).Ball({0, 15, 12}, {9, 6.5f, 4}, Hex(0xFFE0A8), {.glow = 0.15f});
    return p;
}
Folk Change(bool big) {  // a merchant
    Folk p({.hair = Hex(0x34404C), .coat = Hex(0x8C6CA8), .trousers = Hex(0x4C4464), .part = 3}, big);
    p.Cap(Gold, Hex(0xC8903C)).Apron(Cream).Strap(Brown);
    // The first element names std::pair so that the list's type can be deduced; the bare braces
    // after it then convert to that type.
    for (auto [x, y] : {std::pair(-5.f, 13.f), {0.f, 11.f}, {5.f, 14.f}})
        p.Ball({x, y, 13}, {2.4f, 2.4f, 0.8f}, Gold, {.shine = true});
    return p;
}
Folk Airing(bool big) {  // airs quilts
    Folk p({.hair = Hex(0x7C4838),
            .coat = Hex(0x6CA8D8),
            .trousers = Hex(0xF0E8DC),
            .wide = 1.1f,
            .skirt = true,
            .kerchief = Hex(0xF8D868)},
           big);
    p.Apron(Hex(0xF8D0DC)).Scarf(Snow);
    for (float x : {-14.f, 15.f})  // clothes pegs and a carpet beater
        p.Tube({{x, 8, 4}, {x * 1.1f, 30, 5}}, 1, 1, Wood, {.swing = -4});
    // The quarter turn about x (1.57 radians) stands the flat rings upright, facing the front. The
    // outer one reaches down to about 37 - 5 - 1 = 31, where the stick's rounded end meets it.
    p.Lathe({-16, 37, 5}, {{5, 0}}, Straw, {.round = 1, .swing = -4, .turn = {1.57f, 0, 0}})
        .Lathe({-16, 37, 5}, {{2, 0}}, Straw, {.round = 0.9f, .swing = -4, .turn = {1.57f, 0, 0}});
    return p;
}
Folk Corner(bool big) {  // wrapped in a quilt
    const Colour patches[] = {Hex(0xF0A8B8), Hex(0xA8C4F0), Hex(0xF8E0A0), Hex(0xB8DCA8)};
    Folk p({.hair = Hex(0x4C3C34),
            .coat = Hex(0xF0A8B8),
            .trousers = Hex(0xA8C4F0),
            .wide = 1.16f,
            .skirt = true,
            .mood = Mood::Sleepy,
            .hood = Hex(0xA8C4F0)},
           big);
    // Two rows of four patches, at x -12, -4, 4 and 12. Adding i / 4 shifts the colours by one in
    // the upper row, so no patch matches the one below: i = 0 takes colour 0, and i = 4 above it
    // takes (4 + 1) % 4 = 1. The depth of 30 each way lets one box serve both front and back.
    for (int i = 0; i < 8; ++i)
        p.Box({(i % 4 - 1.5f) * 8, i < 4 ? 8.f : 18.f, 0}, {3.8f, 4.6f, 30}, patches[(i + i / 4) % 4], {.mark = true});
    return p;
}
Folk Upright(bool big) {  // the twin of the angler at the lake, with his hat the right way up
    Folk p({.hair = Hex(0xB0A898), .coat = Hex(0x94845C), .trousers = Hex(0x50647C), .bald = true}, big);
    p.Beard(13, Hex(0xC8C0B0)).Moustache(Hex(0xC8C0B0)).Strap(Brown).Brim(Straw, Hex(0x9C4C4C), 19, 7);
    p.Tube({{14, 8, 4}, {17, 26, 9}, {23, 36, 16}}, 1.1f, 0.5f, Wood, {.swing = -4});
    return p;
}
Folk TuckerIn(bool big) {  // with folded quilts
    Folk p({.hair = Hex(0xF0F0FA),
            .coat = Hex(0x9C94D0),
            .trousers = Hex(0x6C64A0),
            .skirt = true,
            .combed = true,
            .mood = Mood::Smiling},
           big);
    p.Bun({0, 58, -3}, 6).Scarf(Snow).Apron(Hex(0xF8F4FF));
    // The lower quilt fills y 12 to 16 and the upper one 16.4 to 19.6, so a change to either
    // thickness means moving the upper one.
    p.Box({0, 14, 13}, {10, 2, 5}, Hex(0xF0B4C0), {.round = 1.4f})
        .Box({0, 18, 13}, {9.4f, 1.6f, 4.6f}, Hex(0xB8CCF0), {.round = 1.4f})
        .Ball({-16, 34, 0}, {3, 3, 3}, Hex(0xFFE890), {.glow = 0.5f});  // a star
    return p;
}

}  // namespace

std::vector<Person> PeopleOfTheUplands() {
    // The functions above are local to this file, so a new person can be reached from outside only
    // through a row here.
    return {{"Npc_Steeper", Steeper},   {"Npc_Tips", Tips},     {"Npc_Crock", Crock},       {"Npc_Hiccup", Hiccup},
            {"Npc_HalfDone", HalfDone}, {"Npc_Oven", Oven},     {"Npc_Register", Register}, {"Npc_Yeast", Yeast},
            {"Npc_Change", Change},     {"Npc_Airing", Airing}, {"Npc_Corner", Corner},     {"Npc_Upright", Upright},
            {"Npc_TuckerIn", TuckerIn}};
}
