// Equipment of players and creatures, materials for smiths, and food for players beyond the last level.
#include "Crafts.h"
#include "Sets.h"

namespace {

// Models equipment, materials and food in clay, and a few symbols for slots. Common forms such as
// caps and shoes are functions with colours as parameters; the tables give each name a function
// that calls one of them or builds a shape of its own. The set's callback goes through both
// tables, fills a new Clay for each row and stores a drawing function that holds a copy. The
// symbols and the items differ in folder, view and size, so they have separate loops.
const Colour Copper = Hex(0xDC8048), Bark = Hex(0x86583C), Rose = Hex(0xF27A9C), Orange = Hex(0xF49038),
             Yellow = Hex(0xFFD850), Green = Hex(0x58B858), Sky = Hex(0x88C8F0), Blue = Hex(0x4C88DC),
             Night = Hex(0x46508C), Glass = Hex(0xD0E8F4), Paper = Hex(0xFFF4D8), Coal = Hex(0x4A4450),
             Violet = Hex(0x9A78D8);

// The points of a Lathe are pairs of radius and height, turned around the upright axis. The band
// has a single point, which becomes a ring as thick as its round value. Its radius of 9.4 lies
// just outside the wall of radius 9, and its height of 6 is the middle of the straight part from 4
// to 8.
void Cap(Clay& c, Colour cloth, Colour band) {
    c.Lathe({0, 4, 0}, {{0, 0}, {9, 0}, {9, 4}, {12, 10}, {9, 14}, {0, 15}}, cloth, {.glow = 0.1f, .round = 1})
        .Lathe({0, 6, 0}, {{9.4f, 0}}, band, {.round = 1.6f})
        .Ball({0, 5, 9}, {8, 1.4f, 5}, band);
}
void Coat(Clay& c, Colour cloth, Colour trim) {
    c.Lathe({0, 2, 0}, {{0, 0}, {10, 0}, {8, 18}, {5, 21}, {0, 21}}, cloth, {.round = 0.8f})
        .Tube({{7, 20, 0}, {13, 8, 1}}, 3.6f, 3.2f, cloth, {.twin = true})
        .Lathe({0, 22, 0}, {{4.5f, 0}}, trim, {.round = 1.6f});
    // The body gets narrower towards the top, with a radius of about 9.3 at y = 8 and 8.2 at y =
    // 18. The buttons reach from z = 5 to 13, so one depth crosses the cloth at all three heights.
    for (float y : {8.f, 13.f, 18.f}) c.Ball({0, y, 9}, {1.1f, 1.1f, 4}, trim, {.mark = true});
}
void Glove(Clay& c, Colour cloth, Colour cuff) {
    c.Ball({0, 13, 0}, {7, 8, 4}, cloth).Tube({{-6, 12, 0}, {-11, 17, 0}}, 2.6f, 2.4f, cloth);
    // The fingers start at y = 18, still inside the palm, so no gap shows. Their tips are 1.2
    // times as far from the middle, which spreads them: the outer ones go from 4.5 to 5.4.
    for (float x : {-4.5f, -1.5f, 1.5f, 4.5f}) c.Tube({{x, 18, 0}, {x * 1.2f, 24, 0}}, 2, 1.9f, cloth);
    c.Lathe({0, 3, 0}, {{6, 0}, {6.5f, 4}}, cuff, {.round = 1.4f});
}
// The strap has radius 12 and its middle at y = 12. Buckle and inner square follow at z = 12.5 and
// 13.5, so each stands out from what is behind it; a wider strap needs both moved.
void Belt(Clay& c, Colour strap, Colour buckle) {
    c.Lathe({0, 9, 0}, {{12, 0}, {12, 6}}, strap, {.round = 1.1f})
        .Box({0, 12, 12.5f}, {4.5f, 4.5f, 1}, buckle, {.shine = true, .round = 0.6f})
        .Box({0, 12, 13.5f}, {2, 2, 2}, strap, {.mark = true});
}
// `high` lengthens the leg above the ankle: with 0 it is a stump from y = 4 to 5, with 14 a boot
// that starts at y = 18. The factor 0.6 puts the left shoe at z = -4.2 and the right one at z = 3,
// so that they stand in a slanting row.
void Shoes(Clay& c, Colour upper, Colour sole, float high) {
    for (float x : {-7.f, 5.f})
        c.Tube({{x, 4 + high, x * 0.6f}, {x, 5, x * 0.6f}}, 3.8f, 4.2f, upper)
            .Tube({{x, 4.5f, x * 0.6f}, {x + 6, 4, x * 0.6f}}, 4, 3.5f, upper, {.line = false})
            .Box({x + 3, 0.8f, x * 0.6f}, {6.8f, 0.9f, 3.8f}, sole, {.round = 0.5f});
}
void Drawing(Clay& c) {
    // The ring is turned by a quarter around x, so that it faces the viewer instead of lying flat.
    // The small slanted box at its lower right makes it a magnifying glass.
    c.Box({0, 13, 0}, {11, 10, 0.6f}, Sky, {.glow = 0.1f, .turn = {0, 0, 0.12f}})
        .Tube({{-12, 2, 1}, {11, 4, 1}}, 2.6f, 2.6f, Paper)
        .Tube({{-11, 23, 1}, {11, 25, 1}}, 2.6f, 2.6f, Paper)
        .Lathe({0, 14, 1}, {{4.5f, 0}}, Paper, {.glow = 0.3f, .round = 0.9f, .turn = {Pi / 2, 0, 0}})
        .Box({6, 9, 1}, {0.7f, 4, 1}, Paper, {.glow = 0.3f, .turn = {0, 0, 0.8f}});
}

// The shape is a plain function pointer. A lambda converts to it only without captures, so colours
// and sizes must be written inside the lambda or be constants of the file.
struct Item {
    const char* name;
    void (*shape)(Clay&);
};
const Item items[] = {
    {"103000001", [](Clay& c) { Cap(c, Cream, Straw); }},
    {"103000002", [](Clay& c) { Coat(c, Straw, Bark); }},
    {"103000003", [](Clay& c) { Glove(c, Cream, Red); }},
    {"103000004", [](Clay& c) { Belt(c, Straw, Bark); }},
    {"103000005", [](Clay& c) { Shoes(c, Straw, Bark, 0); }},
    {"103000006",
     [](Clay& c) {
         // The knot and the twig are placed by hand along the slope of the log; if its ends move,
         // they must move too.
         c.Tube({{-9, 8, 0}, {9, 17, 0}}, 4.2f, 3.4f, Wood, {.relief = Rings(4)})
             .Ball({-2, 14, 4}, {2.2f, 1.8f, 3}, Bark, {.mark = true})
             .Tube({{9, 18, 0}, {12, 24, 0}, {2, 26, 0}}, 0.8f, 0.8f, Red);
     }},
    {"103000011", [](Clay& c) { Cap(c, Night, Gold); }},
    {"103000012", [](Clay& c) { Coat(c, Yellow, Orange); }},
    {"103000013", [](Clay& c) { Glove(c, Bark, Copper); }},
    {"103000014", [](Clay& c) { Belt(c, Bark, Gold); }},
    {"103000015", [](Clay& c) { Shoes(c, Green, Coal, 14); }},
    {"103000016",
     [](Clay& c) {
         // The profile starts and ends at radius 0, which closes the disc on both sides. After the
         // quarter turn its thickness lies along z, so the face and the hands are stacked towards
         // the viewer at z = 3 and 4.
         c.Lathe({0, 12, 0}, {{0, -2}, {10, -2}, {10, 2}, {0, 2}}, Gold,
                 {.shine = true, .round = 1, .turn = {Pi / 2, 0, 0}})
             .Ball({0, 12, 3}, {7.4f, 7.4f, 3}, Paper, {.mark = true, .glow = 0.2f})
             .Box({0, 14.5f, 4}, {0.7f, 3, 3}, Coal, {.mark = true})
             .Box({2, 12, 4}, {2.4f, 0.7f, 3}, Coal, {.mark = true})
             .Lathe({0, 25, 0}, {{2.4f, 0}}, Gold, {.round = 1, .turn = {Pi / 2, 0, 0}});
     }},
    {"103100001", Drawing},
    {"103200001",
     [](Clay& c) {
         // The turn around y comes from the position, -0.6, 0.6 and 0, so the three equal lumps do
         // not look alike.
         for (Vec at : {Vec{-6, 5, 0}, {6, 5, 2}, {0, 12, 0}})
             c.Box(at, {6, 4.5f, 5}, Coal, {.round = 0.8f, .turn = {0.2f, at.x * 0.1f, 0.15f}});
         c.Ball({3, 8, 6}, {2.5f, 1.6f, 3}, Orange, {.mark = true, .glow = 0.6f});
     }},
    {"103200002",
     [](Clay& c) {
         c.Box({0, 5, 0}, {12, 4.5f, 6}, Iron, {.shine = true, .round = 0.8f, .turn = {0, 0.4f, 0}})
             .Box({1, 13.5f, 0}, {9, 4, 5}, Iron, {.shine = true, .round = 0.8f, .turn = {0, -0.3f, 0}});
     }},
    {"103200003",
     [](Clay& c) {
         // The last two points lead inwards and down again, from (10, 6) over (8, 9) to (7, 7),
         // which gives the bowl a rim. The flames start at y = 9, level with its highest point.
         c.Lathe({0, 1, 0}, {{0, 0}, {7, 0}, {10, 6}, {8, 9}, {7, 7}}, Copper, {.round = 0.9f})
             .Tube({{0, 9, 0}, {-1, 17, 0}, {2, 26, 0}}, 6, 0.5f, Orange, {.glow = 0.5f})
             .Tube({{0, 9, 4}, {0, 16, 4}}, 3.6f, 0.4f, Yellow, {.glow = 0.7f});
     }},
    {"103300001",
     [](Clay& c) {
         c.Lathe({0, 2, 0}, {{0, 0}, {5, 0}, {10, 8}, {10.5f, 12}, {0, 12}}, Glass, {.glow = 0.1f, .round = 0.8f})
             .Ball({0, 14.5f, 0}, {9.5f, 1.6f, 9.5f}, Green, {.glow = 0.2f});
         for (float x : {-4.f, 3.f})
             c.Tube({{x, 18, 0}, {x + 2, 22, 0}, {x - 1, 27, 0}}, 1, 0.6f, Cream, {.glow = 0.4f});
     }},
    {"103300002",
     [](Clay& c) {
         c.Lathe({0, 13, 0}, {{0, -3}, {11, -2}, {11, 2}, {0, 3}}, Yellow,
                 {.glow = 0.2f, .round = 1.4f, .turn = {Pi / 2 - 0.2f, 0, 0}})
             .Ball({0, 12, 4}, {6, 6, 4}, Orange, {.mark = true, .glow = 0.3f});
         // Seven steps of 0.9 make 6.3, about one full circle. Another number of petals needs
         // another step, or a gap or an overlap appears.
         for (int i = 0; i < 7; ++i)
             c.Ball({8.6f * std::sin(float(i) * 0.9f), 13 + 8.6f * std::cos(float(i) * 0.9f), 4}, {1.2f, 1.2f, 3}, Rose,
                    {.mark = true});
     }},

    // ---- Equipment of creatures
    {"100700003",  // cloth
     [](Clay& c) {
         c.Box({-3, 6, 0}, {10, 1.6f, 8}, Sky, {.round = 1.2f, .turn = {0, 0.3f, 0.08f}})
             .Box({2, 10, 0}, {9, 1.6f, 7}, Rose, {.round = 1.2f, .turn = {0, -0.3f, -0.1f}})
             .Box({-1, 14, 0}, {8, 1.6f, 7}, Cream, {.round = 1.2f, .turn = {0, 0.5f, 0.05f}})
             .Tube({{7, 13, 4}, {12, 8, 5}, {10, 3, 6}, {14, 1, 7}}, 0.8f, 0.6f, Red);
     }},
    {"100610001",  // flail
     [](Clay& c) {
         // The handle ends where the link begins, at (4, 21), and the beater hangs from the other
         // end of the link at x = 11. Move these points together to keep the flail in one piece.
         c.Tube({{-12, 1, 0}, {4, 21, 0}}, 1.8f, 1.6f, Wood, {.relief = Rings(5)})
             .Tube({{4, 21, 0}, {8, 24, 0}, {11, 21, 0}}, 0.9f, 0.9f, Iron)
             .Tube({{11, 20, 0}, {14, 6, 0}}, 2.8f, 3.2f, Bark)
             .Ball({-10, 3.5f, 0}, {2.6f, 2.6f, 2.6f}, Red);
     }},
    {"100610002",  // reed hat
     [](Clay& c) {
         c.Lathe({0, 5, 0}, {{15, 0}, {15, 1}, {4, 9}, {0, 11}}, Straw,
                 {.glow = 0.1f, .round = 0.8f, .relief = Rings(3)})
             .Lathe({0, 9, 0}, {{9.4f, 0}}, Green, {.round = 1})
             .Tube({{-9, 5, 4}, {-4, -2, 6}, {4, -2, 6}, {9, 5, 4}}, 0.7f, 0.7f, Red);
     }},
    {"100610003",  // patchwork vest
     [](Clay& c) {
         // The patches have centres at z = 8 and reach 4 to both sides, so they cut through the
         // curved front although their distances from the middle differ.
         c.Lathe({0, 1, 0}, {{0, 0}, {9, 0}, {10, 12}, {8.5f, 18}, {4.5f, 21}, {0, 21}}, Orange, {.round = 0.8f})
             .Lathe({0, 22, 0}, {{4.8f, 0}}, Cream, {.round = 1.5f})
             .Ball({0, 22.5f, 0}, {3.4f, 1.4f, 3.4f}, Bark)
             .Tube({{-9.5f, 11, 0}, {-10, 18, 0}}, 3, 3.4f, Cream)
             .Tube({{9.5f, 11, 0}, {10, 18, 0}}, 3, 3.4f, Cream)
             .Box({0, 10, 10}, {0.7f, 10, 4}, Bark, {.mark = true})
             .Box({-5, 5, 8}, {2.6f, 2.6f, 4}, Sky, {.mark = true})
             .Box({4.5f, 11, 8}, {2.6f, 2.6f, 4}, Green, {.mark = true})
             .Box({-4.5f, 13, 8}, {2.2f, 2.2f, 4}, Yellow, {.mark = true})
             .Box({5, 4, 8}, {2.4f, 2.2f, 4}, Violet, {.mark = true});
     }},
    {"100610004",  // puttees
     [](Clay& c) {
         for (float x : {-6.f, 6.f})
             c.Lathe({x, 1, x * 0.4f}, {{0, 0}, {4, 0}, {5, 18}, {0, 18}}, Cream, {.round = 1, .relief = Rings(3.5f)})
                 .Lathe({x, 17, x * 0.4f}, {{5, 0}}, Blue, {.round = 1.2f})
                 .Tube({{x + 4, 16, x * 0.4f + 3}, {x + 6, 10, x * 0.4f + 4}}, 0.9f, 0.7f, Blue);
     }},
    {"100610005",  // cloth shoes
     [](Clay& c) {
         for (float x : {-7.f, 5.f})
             c.Tube({{x, 6, x * 0.6f}, {x + 7, 4, x * 0.6f}}, 4.4f, 3.8f, Blue)
                 .Ball({x - 0.5f, 9, x * 0.6f}, {3.4f, 1.6f, 3}, Cream, {.mark = true})
                 .Ball({x + 7, 7, x * 0.6f}, {1.4f, 1.4f, 1.4f}, Red)
                 .Box({x + 3, 0.8f, x * 0.6f}, {7.4f, 1, 4.4f}, Cream, {.round = 0.5f});
     }},
    {"100610006",  // collar with a bell
     [](Clay& c) {
         // The bell is as far forward as the radius of the collar, 11, and lower than its middle,
         // because the collar is tilted around x.
         c.Lathe({0, 13, 0}, {{11, 0}, {11, 4}}, Red, {.round = 1.6f, .turn = {0.3f, 0, 0}})
             .Ball({0, 7, 11}, {4.6f, 4.6f, 4.6f}, Gold, {.shine = true})
             .Box({0, 5.5f, 14}, {3, 0.7f, 3}, Bark, {.mark = true})
             .Ball({-7, 13, 9}, {1.5f, 1.5f, 1.5f}, Cream)
             .Ball({7, 13, 9}, {1.5f, 1.5f, 1.5f}, Cream);
     }},
};

// Symbols over slots: something can be made, place for a fruit, place for a carried item.
const Colour Faint = Hex(0xC8A070);
// These use the same row type as the items, but their names are words and they go to another
// folder.
const Item marks[] = {{"needle",
                       [](Clay& c) {
                           c.Tube({{-9, 0, 0}, {8, 20, 0}}, 0.8f, 1.6f, Snow, {.glow = 0.4f})
                               .Tube({{8, 19, 0}, {13, 15, 0}, {6, 8, 0}, {12, 2, 0}}, 1.1f, 1.1f, Red, {.glow = 0.2f});
                       }},
                      {"place_fruit",
                       [](Clay& c) {
                           c.Ball({0, 8, 0}, {8, 8, 8}, Faint, {.glow = 0.2f})
                               .Tube({{0, 15, 0}, {1, 20, 0}}, 1.2f, 1, Faint)
                               .Ball({5, 19, 0}, {4.5f, 2, 2}, Faint, {.glow = 0.2f});
                       }},
                      {"place_carried", [](Clay& c) {
                           c.Lathe({0, 0, 0}, {{0, 0}, {8, 0}, {10, 5}, {7, 12}, {4, 14}, {6, 18}, {0, 18}}, Faint,
                                   {.glow = 0.2f, .round = 1});
                       }}};

// Globals of one file are initialised from top to bottom, so the colours and tables must stay
// above this one in case the callback runs within the constructor.
Set set("ItemsToWear", [](Set& set) {
    for (const Item& mark : marks) {
        Clay clay;
        mark.shape(clay);
        // No turn or tilt is given here, unlike for the items below, and the size is 20 instead of
        // 32.
        set.AddTo("Common", mark.name, [=] { return clay.Draw(clay.Filling({.scale = 1.1f, .size = 20})).Scaled(2); });
    }
    for (const Item& item : items) {
        Clay clay;
        item.shape(clay);
        set.AddTo("Items", item.name, [=] {
            return clay.Draw(clay.Filling({.turn = 0.4f, .tilt = 0.4f, .scale = 1.1f, .size = 32})).Scaled(2);
        });
    }
});

}  // namespace
