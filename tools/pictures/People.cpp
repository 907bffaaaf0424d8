// People: what each one wears and lives for.
#include "Folk.h"
#include "Sets.h"

namespace {

const Colour Snow = Hex(0xFFFAF0), Cream = Hex(0xFFEFD0), Wood = Hex(0xA87248), Straw = Hex(0xEBC878),
             Gold = Hex(0xF2BC3C), Iron = Hex(0x98A6B4), Crimson = Hex(0xD84C40), Navy = Hex(0x44589C),
             Sky = Hex(0x7CB4EC), Leaf = Hex(0x62B058), Brown = Hex(0x8A5638), Grey = Hex(0xC4C4CC);

void Lantern(Folk& p, Vec at, Colour frame = Hex(0x6A5648)) {
    p.Tube({at + Vec{0, 2, 0}, at + Vec{0, -2, 0}}, 0.8f, 0.8f, frame, {.swing = -4});
    p.Ball(at + Vec{0, -5, 0}, {3.6f, 4, 3.6f}, Hex(0xFFD45C), {.glow = 0.5f, .swing = -4})
        .Ball(at + Vec{0, -2, 0}, {2.6f, 1.2f, 2.6f}, frame, {.swing = -4});
}
void Mallet(Folk& p, Vec at, Colour head) {
    p.Tube({at + Vec{0, -3, 1}, at + Vec{0, 11, 3}}, 1.2f, 1.2f, Wood, {.swing = -4})
        .Box(at + Vec{0, 13, 3.4f}, {2.4f, 2.4f, 4.6f}, head, {.round = 0.8f, .swing = -4});
}

Folk Mai(bool big) {
    Folk p({.hair = Hex(0xB0703C), .coat = Hex(0xE88C58), .trousers = Hex(0x9A6A5C)}, big);
    p.Bob().Apron(Snow).Scarf(Crimson);
    p.Lathe({0, 50, -1}, {{14.5f, 0}, {14, 3}}, Snow, {.round = 1})
        .Ball({0, 56, -1}, {13.5f, 5.5f, 13}, Snow, {.glow = 0.1f});
    return p;
}
Folk Du(bool big) {
    Folk p({.hair = Hex(0x5A4A58), .coat = Snow, .trousers = Navy}, big);
    p.Scarf(Navy);
    for (float y : {13.f, 18.f}) p.Ball({0, y, 0}, {30, 1.1f, 30}, Navy, {.mark = true});
    p.Lathe({0, 50, -1}, {{14, 0}, {13.6f, 2}}, Navy, {.round = 0.8f, .turn = {-0.1f, 0, 0.1f}});
    p.Lathe({0, 52, -1}, {{13, 0}, {15.5f, 4}, {14, 6}, {0, 6.5f}}, Snow, {.round = 1, .turn = {-0.1f, 0, 0.1f}});
    return p;
}
Folk He(bool big) {
    Folk p({.hair = Hex(0x8A5A38), .coat = Leaf, .trousers = Hex(0x4E7A50)}, big);
    p.Braids(Crimson).Apron(Hex(0x9AD878)).Brim(Straw, Leaf, 22, 7);
    return p;
}
Folk Shi(bool big) {
    Folk p(
        {.hair = Hex(0x5C4844), .coat = Hex(0xE0A04C), .trousers = Hex(0x6E6A78), .skin = Hex(0xF2C49C), .wide = 1.12f},
        big);
    p.Belt(Brown).Lathe({0, 48, -1}, {{16, 0}, {15.4f, 3}}, Hex(0xB4C0D0), {.round = 1.2f, .turn = {-0.12f, 0, 0}});
    Mallet(p, {-15, 12, 2}, Iron);
    return p;
}
Folk Yan(bool big) {
    Folk p({.hair = Hex(0x3C3E60), .coat = Hex(0x6C94C4), .trousers = Hex(0x46507A)}, big);
    p.Tail(Crimson).Scarf(Crimson).Belt(Wood);
    auto tiles = [](Vec q) { return std::fmod(q.y + 20, 3.f) < 0.8f ? -0.25f : 0.f; };
    p.Lathe({0, 49, -1}, {{15.5f, 1}, {13, 0}, {7, 5}, {2.5f, 9}, {0, 10}}, Hex(0x7E8EA8),
            {.round = 0.8f, .turn = {0, 0.785f, 0}, .sides = 4, .relief = tiles});
    p.Ball({0, 60, -1}, {2, 1.6f, 2}, Gold);
    return p;
}
Folk Geng(bool big) {
    Folk p({.hair = Hex(0xB0A6D8),
            .coat = Hex(0x6A5CA0),
            .trousers = Hex(0x4A4070),
            .skin = Hex(0xFCE4D8),
            .hood = Hex(0x5C4E92)},
           big);
    p.Ball({0, 58.5f, -3}, {2.6f, 2.6f, 2.6f}, Gold, {.glow = 0.2f});
    Lantern(p, {-14, 9, 3});
    return p;
}
Folk Yun(bool big) {
    Folk p({.hair = Hex(0xF4ECE8), .coat = Hex(0x8CC4E8), .trousers = Snow, .skirt = true}, big);
    p.Bun({12, 53, -2}, 6.5f).Bun({-12, 53, -2}, 6.5f).Apron(Snow).Scarf(Hex(0xF8C860));
    return p;
}

struct Person {
    const char* name;
    Folk (*recipe)(bool big);
};
const Person people[] = {
    {"VN2_Hero_Mai", Mai}, {"VN2_Hero_Du", Du},     {"VN2_Hero_He", He},   {"VN2_Hero_Shi", Shi},
    {"VN2_Hero_Yan", Yan}, {"VN2_Hero_Geng", Geng}, {"VN2_Hero_Yun", Yun},
};

Picture Walk(const Clay& clay) {
    constexpr float Turns[] = {3.1416f, -1.57f, 0, 1.57f}, Strides[] = {1, 0, -1, 0};
    Picture sheet(128);
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            sheet.Draw(clay.Draw({.turn = Turns[row],
                                  .tilt = 0.2f,
                                  .scale = 0.46f,
                                  .size = 32,
                                  .foot = 2,
                                  .stride = Strides[column]}),
                       column * 32, row * 32);
    return sheet;
}

Set set("People", [](Set& set) {
    for (const Person& person : people) {
        set.Add(person.name, [&] { return Walk(person.recipe(false).Face()); });
        set.Add(std::string(person.name) + "_full", [&] {
            return person.recipe(true)
                .Face()
                .Draw({.turn = 0.3f, .tilt = 0.08f, .scale = 3, .size = 208})
                .Cut(24, 4, 160, 204);
        });
    }
});

}  // namespace
