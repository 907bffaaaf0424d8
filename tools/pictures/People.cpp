// The players' avatars and the people of the valley.
#include "Crafts.h"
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
    p.Lathe({0, 51, -1}, {{16, 1}, {13.5f, 0}, {9, 6}, {3, 9.5f}, {0, 10}}, Hex(0x7E8EA8),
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

Folk Cha(bool big) {  // with a cup of tea
    Folk p({.hair = Hex(0x4A3A50), .coat = Hex(0x4E9C84), .trousers = Hex(0x3A5A60), .skirt = true}, big);
    p.Bun({0, 59, -3}, 6.5f).Scarf(Cream).Belt(Gold).Buttons(Gold);
    p.Tube({{-6, 60, 2}, {7, 63, 1}}, 0.8f, 0.8f, Gold)
        .Lathe({-14, 9, 5}, {{2.4f, 0}, {4, 3}, {4.6f, 6}, {3.8f, 6}}, Snow, {.round = 0.5f, .swing = -4});
    return p;
}
Folk Yuan(bool big) {  // a traveller with rolled blankets, a stick and a hat
    Folk p({.hair = Hex(0x94603C), .coat = Hex(0xC8784C), .trousers = Hex(0x6C7C54), .part = 5}, big);
    p.Scarf(Sky).Strap(Brown).Brim(Hex(0xB89058), Crimson, 21, 7);
    p.Tube({{-10, 27, -13}, {10, 27, -13}}, 5, 5, Hex(0x7CA0C8))
        .Tube({{-14, 4, 4}, {-14, 36, 4}}, 1, 1.2f, Wood, {.swing = -4});
    return p;
}
Folk Tang(bool big) {  // sells candied haws, which stick in a bundle of straw
    Folk p(
        {.hair = Hex(0x5A3A34), .coat = Hex(0xF08CA4), .trousers = Hex(0xB85C6C), .skirt = true, .mood = Mood::Smiling},
        big);
    p.Bob().Apron(Cream).Belt(Crimson).Ball({12, 56, 4}, {3, 3, 3}, Crimson, {.twin = true, .glow = 0.15f});
    p.Tube({{15, 4, -6}, {16, 36, -8}}, 1.1f, 1.1f, Wood).Tube({{16, 36, -8}, {17, 54, -9}}, 5, 4.4f, Straw);
    for (auto [x, y, z] : {Vec{11, 40, -5}, {21, 42, -6}, {12, 47, -4}, {22, 50, -7}, {14, 54, -4}, {18, 37, -2}})
        p.Tube({{x, y, z}, {x, y + 5, z}}, 2.2f, 1.7f, Crimson, {.glow = 0.1f, .shine = true});
    return p;
}
Folk Deng(bool big) {  // a lamplighter
    Folk p({.hair = Hex(0x34405C), .coat = Hex(0x3C5C8C), .trousers = Hex(0x2C3C5C), .part = -5}, big);
    p.Tail(Gold).Scarf(Gold).Buttons(Gold).Strap(Brown);
    p.Tube({{-15, 2, 4}, {-19, 60, 3}, {-26, 62, 4}}, 1, 0.9f, Wood, {.swing = -3})
        .Ball({-25, 53, 4}, {4.6f, 5.2f, 4.6f}, Hex(0xFCD468), {.glow = 0.5f, .swing = -3})
        .Box({-25, 59, 4}, {2.6f, 0.8f, 2.6f}, Brown, {.swing = -3});
    return p;
}
Folk Xi(bool big) {  // with a fan
    Folk p({.hair = Hex(0x2C2838),
            .coat = Hex(0xD8443C),
            .trousers = Hex(0xF0C458),
            .skin = Hex(0xFFF0E4),
            .skirt = true,
            .combed = true},
           big);
    p.Belt(Gold).Scarf(Cream).Bun({0, 60, -1}, 5);
    for (float x : {-10.f, 0.f, 10.f})
        p.Ball({x, 57 - std::abs(x) * 0.35f, 7}, {2.6f, 2.6f, 2}, x ? Sky : Gold, {.glow = 0.25f, .shine = true});
    for (int i = 0; i < 5; ++i) {
        const float a = 0.5f + i * 0.42f;
        p.Sheet({15, 12, 5}, {15 + 13 * std::cos(a), 12 + 13 * std::sin(a), 5},
                {15 + 13 * std::cos(a + 0.4f), 12 + 13 * std::sin(a + 0.4f), 5}, 1, i % 2 ? Cream : Gold,
                {.glow = 0.1f, .swing = -4});
    }
    return p;
}
Folk Mu(bool big) {  // a carpenter
    Folk p({.hair = Hex(0xA87848), .coat = Hex(0x7CA05C), .trousers = Hex(0x8C6C4C), .wide = 1.06f}, big);
    p.Cap(Hex(0x5C8048), Hex(0x4A6838)).Apron(Hex(0xD8A868)).Strap(Brown);
    p.Tube({{15, 47, 3}, {13, 46, 12}}, 0.9f, 0.7f, Gold);
    p.Box({-17, 22, 2}, {1, 13, 4}, Hex(0xE8C080), {.round = 0.4f, .swing = -4});
    return p;
}

// ---- Town: bells, naps, scales, kitchens ----

void Pillow(Folk& p, Colour colour) {
    p.Ball({0, 15, 12}, {9, 6.5f, 4}, colour, {.glow = 0.15f})
        .Ball({6, 13, 12}, {4, 3.6f, 4.4f}, Hex(0xFFDEBC), {.twin = true, .glow = 0.25f});
}

Folk Ji(bool big) {  // with an ear trumpet
    Folk p({.hair = Hex(0xF0EEEA),
            .coat = Hex(0x8C6A9C),
            .trousers = Hex(0x5C4A6A),
            .skirt = true,
            .bald = true,
            .mood = Mood::Smiling},
           big);
    p.Beard(17, Hex(0xF4F2EE)).Moustache(Hex(0xF4F2EE)).Brows(Hex(0xF4F2EE)).Belt(Gold);
    p.Lathe({-15.5f, 38, 0}, {{1.6f, 0}, {2.2f, 4}, {6, 9}, {5, 9}, {1, 4}}, Gold, {.round = 0.6f, .turn = {0, 0, 1}});
    return p;
}
Folk Dou(bool big) {  // with a cap like a sprout
    Folk p({.hair = Hex(0x7A4E36), .coat = Hex(0xF4D05C), .trousers = Hex(0x6A9A58), .part = 6, .mood = Mood::Sleepy},
           big);
    p.Cap(Leaf, Hex(0x4A8C4A))
        .Ball({3, 63, 0}, {3.4f, 1.8f, 2}, Hex(0x8CD864), {.turn = {0, 0, 0.5f}})
        .Ball({-3, 62, 0}, {3, 1.6f, 2}, Hex(0x8CD864), {.turn = {0, 0, -0.5f}});
    p.Scarf(Leaf);
    return p;
}
Folk Xu(bool big) {  // with a ladle
    Folk p({.hair = Grey,
            .coat = Hex(0xA85C78),
            .trousers = Hex(0x6A4A5C),
            .wide = 1.08f,
            .skirt = true,
            .combed = true,
            .mood = Mood::Smiling},
           big);
    p.Bun({0, 59, -4}, 6).Apron(Cream).Scarf(Hex(0x7A4460)).Ball({0, 60, 2.6f}, {1.2f, 1.2f, 1.2f}, Crimson);
    p.Tube({{-15, 10, 2}, {-16, 26, 3}}, 1, 1, Iron, {.swing = -4})
        .Ball({-16, 28, 4}, {3.6f, 3.2f, 2.6f}, Iron, {.shine = true, .swing = -4});
    return p;
}
Folk Napkeeper(bool big, Colour cap, Colour coat, Colour hair) {
    Folk p({.hair = hair, .coat = coat, .trousers = coat, .shoes = Cream, .skirt = true, .mood = Mood::Sleepy}, big);
    p.Nightcap(cap, Snow);
    Pillow(p, Snow);
    return p;
}
Folk Mianmian(bool big) { return Napkeeper(big, Hex(0xF08CB0), Hex(0xF8C4D4), Hex(0x8A5A4C)); }
Folk Cotton(bool big) { return Napkeeper(big, Hex(0x5C9CDC), Hex(0xB4D8F4), Hex(0xE8D8B8)); }
Folk Floss(bool big) {
    Folk p = Napkeeper(big, Hex(0xB090E0), Hex(0xE0D0F8), Hex(0xF4F0FF));
    for (float x : {-10.f, 0.f, 10.f})
        p.Ball({x, 7, 5 - std::abs(x) * 0.3f}, {7, 4.5f, 7}, Snow, {.glow = 0.1f});  // a small cloud around the feet
    return p;
}
Folk Scales(bool big) {  // with a steelyard
    Folk p({.hair = Hex(0x3C3434), .coat = Hex(0x3F9C8C), .trousers = Hex(0x4A5A6A), .wide = 1.22f, .combed = true},
           big);
    p.Moustache(Hex(0x3C3434)).Apron(Hex(0xE8D8B0)).Brim(Hex(0x2F7468), Gold, 15.5f, 5);
    p.Tube({{-19, 21, 6}, {0, 23, 12}, {12, 25, 11}}, 0.8f, 0.8f, Wood)
        .Ball({-18, 15, 6}, {4.4f, 1.6f, 4.4f}, Gold)
        .Tube({{-18, 21, 6}, {-18, 16, 6}}, 0.5f, 0.5f, Wood);
    p.Ball({6, 18.5f, 12}, {2.4f, 3, 2.4f}, Iron, {.shine = true});
    return p;
}
Folk Ding(bool big) {  // nails notices to the board
    Folk p({.hair = Hex(0x8C7058), .coat = Hex(0xC06848), .trousers = Hex(0x5A5A78), .part = -8}, big);
    p.Cap(Hex(0x5A6A98), Hex(0x44507C)).Moustache(Hex(0x8C7058)).Apron(Hex(0xA87850));
    p.Box({15, 17, 8}, {5.5f, 7, 0.5f}, Snow, {.round = 0.4f, .swing = -4, .turn = {0, 0.2f, 0.1f}});
    Mallet(p, {-15, 12, 2}, Iron);
    return p;
}

// ---- Fields ----

Folk Xiaoman(bool big) {  // with a magnifying glass
    Folk p({.hair = Hex(0xC47840), .coat = Hex(0xB0905C), .trousers = Hex(0x7C8450), .part = -6}, big);
    p.Bob().Scarf(Leaf).Brim(Hex(0x9C8C58), Hex(0x6C7844), 19, 6).Strap(Brown);
    p.Tube({{-14, 10, 5}, {-14, 19, 7}}, 1.2f, 1.2f, Wood, {.swing = -4})
        .Ball({-14, 24, 8}, {5.4f, 5.4f, 1.6f}, Gold, {.swing = -4})
        .Ball({-14, 24, 9}, {4, 4, 1.4f}, Hex(0xB8E8F8), {.glow = 0.3f, .shine = true, .swing = -4});
    return p;
}
Folk Ruler(bool big) {  // with a ruler
    Folk p(
        {.hair = Hex(0xD8D4CC), .coat = Hex(0x7C9C6C), .trousers = Hex(0x5C6850), .combed = true, .mood = Mood::Stern},
        big);
    p.Beard(12, Hex(0xE4E0D8)).Moustache(Hex(0xE4E0D8)).Glasses(Hex(0x6A5848)).Brim(Hex(0x5C7C54), Straw, 16, 7);
    auto marks = [](Vec q) { return std::fmod(q.y + 40, 4.f) < 1 ? -0.4f : 0.f; };
    p.Box({-16, 24, 3}, {2, 21, 0.6f}, Hex(0xF4D468), {.round = 0.4f, .swing = -4, .relief = marks});
    return p;
}
void Ears(Folk& p, Vec at, float lean) {  // barley
    p.Tube({at, at + Vec{lean * 3, 6, 0}}, 0.6f, 0.6f, Hex(0xC8A040), {.line = false})
        .Ball(at + Vec{lean * 4, 8.5f, 0}, {1.7f, 3.8f, 1.7f}, Hex(0xF4CC58), {.turn = {0, 0, -lean * 0.5f}});
}
Folk Suizi(bool big) {  // with ears of barley on her hat
    Folk p({.hair = Hex(0xD89C48), .coat = Hex(0xF0B848), .trousers = Hex(0xA87848), .skirt = true, .part = 4}, big);
    p.Braids(Leaf).Brim(Straw, Crimson, 20, 6).Belt(Crimson);
    for (float lean : {-1.f, 0.f, 1.f}) Ears(p, {9 + lean, 49, 8}, lean * 0.7f + 0.4f);
    return p;
}
Folk Flour(bool big) {  // the miller's daughter, covered in flour
    Folk p({.hair = Hex(0xFFF4E8), .coat = Hex(0xF4E8DC), .trousers = Hex(0xC8B4A4), .part = -4}, big);
    p.Bun({11, 51, -5}, 5.5f).Bun({-11, 51, -5}, 5.5f).Apron(Hex(0x9CC8E4));
    p.Ball({-14, 15, 6}, {6, 7, 5}, Hex(0xE8D4B0), {.swing = -4})
        .Ball({-14, 22, 6}, {3.4f, 2, 3}, Hex(0xE8D4B0), {.swing = -4})
        .Ball({-14, 20.5f, 6}, {3, 0.9f, 2.6f}, Crimson, {.swing = -4});
    return p;
}

// ---- River ----

Folk Shen(bool big) {  // with a lamp and a hook
    Folk p({.hair = Hex(0x34405C),
            .coat = Hex(0x3E6CA8),
            .trousers = Hex(0x2E4468),
            .skirt = true,
            .combed = true,
            .mood = Mood::Stern},
           big);
    p.Bun({0, 58, -3}, 4.6f).Scarf(Snow).Belt(Gold).Buttons(Gold).Ball({0, 58, 1.5f}, {1.6f, 1.6f, 1.6f}, Gold);
    Lantern(p, {-14, 10, 3});
    p.Tube({{14, 4, 3}, {14.5f, 32, 3}, {14.5f, 38, 3}, {19, 38, 3}, {19, 34, 3}}, 1.2f, 0.9f, Wood, {.swing = -4});
    return p;
}
Folk Dajiang(bool big) {  // the ferryman
    Folk p({.hair = Hex(0x4A4040),
            .coat = Hex(0x5C90A0),
            .trousers = Hex(0x7C6A54),
            .skin = Hex(0xE8B088),
            .wide = 1.25f,
            .combed = true},
           big);
    p.Beard(5, Hex(0x4A4040)).Cone(Straw, 21).Belt(Brown);
    p.Tube({{-19, 2, -1}, {-17, 44, 0}}, 1.3f, 1.3f, Wood, {.swing = -4})
        .Ball({-16.5f, 50, 0}, {3.4f, 9, 1.2f}, Wood, {.swing = -4});
    return p;
}
Folk Luo(bool big) {  // the postman
    Folk p({.hair = Hex(0x6A4A3A), .coat = Hex(0x4A9468), .trousers = Hex(0x3C5C54), .part = 8}, big);
    p.Cap(Hex(0x3C7C58), Gold).Strap(Brown).Buttons(Gold);
    p.Box({13.5f, 11, -1}, {3.6f, 5, 5}, Hex(0xB07848), {.round = 1})
        .Box({-14, 17, 6}, {5, 3.4f, 0.4f}, Snow, {.round = 0.4f, .swing = -4})
        .Ball({-14, 17, 7}, {1.3f, 1.3f, 0.8f}, Crimson, {.swing = -4});
    return p;
}

// ---- Stones, cave, mill ----

Folk Fangfang(bool big) {  // a mason with a stone
    Folk p({.hair = Hex(0x5A4A48),
            .coat = Hex(0xD8A070),
            .trousers = Hex(0x807C88),
            .wide = 1.1f,
            .kerchief = Hex(0xE86850)},
           big);
    p.Glasses(Hex(0x4A4450)).Apron(Hex(0x9890A0));
    p.Box({0, 14, 13}, {6, 5, 4}, Hex(0xB8B4BC), {.round = 1})
        .Ball({7, 13, 13}, {3.4f, 3.2f, 3.4f}, Hex(0xFFDEBC), {.twin = true, .glow = 0.25f});
    return p;
}
Folk Lou(bool big) {  // counts drops: an umbrella hat and an abacus
    Folk p({.hair = Hex(0x50707C),
            .coat = Hex(0x4C8C9C),
            .trousers = Hex(0x34545C),
            .skirt = true,
            .mood = Mood::Sleepy,
            .hood = Hex(0x5CA4B4)},
           big);
    p.Tube({{0, 58, 0}, {0, 62, 0}}, 1, 1, Wood)
        .Ball({0, 60, 0}, {4, 5, 4}, Hex(0xA8E8FC), {.glow = 0.2f, .shine = true});
    for (float y : {14.f, 18.f}) {  // an abacus
        p.Tube({{-7, y, 12}, {7, y, 12}}, 0.6f, 0.6f, Brown);
        for (float x : {-5.f, -2.f, 4.f}) p.Ball({x + (y - 14) * 0.5f, y, 12}, {1.5f, 1.5f, 1.5f}, Crimson);
    }
    p.Box({-8, 16, 12}, {0.8f, 4, 1}, Wood).Box({8, 16, 12}, {0.8f, 4, 1}, Wood);
    return p;
}
void Pinwheel(Folk& p, Vec at) {
    const Colour sails[] = {Crimson, Gold, Sky, Leaf};
    p.Tube({at, at + Vec{0, -16, 0}}, 0.8f, 0.8f, Wood, {.swing = -4});
    for (int i = 0; i < 4; ++i) {
        float a = i * 1.5708f;
        p.Ball(at + Vec{4 * std::cos(a), 4 * std::sin(a), 1}, {4, 2, 0.9f}, sails[i],
               {.glow = 0.15f, .swing = -4, .turn = {0, 0, a + 0.4f}});
    }
}
Folk AuntCloud(bool big) {  // with hair like a cloud and a pinwheel
    Folk p({.hair = Hex(0xFAF6FF),
            .coat = Hex(0x84B4E8),
            .trousers = Hex(0xF4F4FF),
            .wide = 1.1f,
            .skirt = true,
            .combed = true,
            .mood = Mood::Smiling},
           big);
    p.Bun({0, 57, -1}, 8)
        .Bun({9, 53, -2}, 7)
        .Bun({-9, 53, -2}, 7)
        .Bun({14, 45, -4}, 5)
        .Bun({-14, 45, -4}, 5)
        .Scarf(Gold)
        .Belt(Snow);
    Pinwheel(p, {-15, 30, 3});
    return p;
}

// ---- Forest, lake ----

Folk OldGeng(bool big) {  // the watchman, with a lamp and a gong
    Folk p({.hair = Hex(0x9C98A8), .coat = Hex(0x4C4670), .trousers = Hex(0x34304C), .skirt = true, .combed = true},
           big);
    p.Beard(12, Hex(0xB8B4C4)).Moustache(Hex(0xB8B4C4)).Cone(Hex(0x6A5C70), 19).Scarf(Hex(0x7C6AA8));
    Lantern(p, {-14, 10, 3});
    p.Ball({14, 16, 6}, {6, 6, 1.6f}, Gold, {.swing = -4})
        .Ball({14, 16, 7.6f}, {2, 2, 0.8f}, Hex(0xFFE8A0), {.swing = -4});
    return p;
}
Folk Berry(bool big) {  // with a basket of berries
    Folk p({.hair = Hex(0x7A3C44),
            .coat = Hex(0xF4E4D0),
            .trousers = Hex(0xB04858),
            .wide = 1.08f,
            .skirt = true,
            .kerchief = Crimson},
           big);
    p.Apron(Hex(0xC84C5C)).Lathe({0, 8, 13}, {{5, 0}, {7, 7}}, Straw, {.round = 0.8f});
    for (auto [x, z] : {std::pair(-4.f, 13.f), {0.f, 15.f}, {4.f, 13.f}, {2.f, 10.f}, {-2.f, 10.f}})
        p.Ball({x, 16, z}, {2.6f, 2.4f, 2.6f}, Hex(0xD83C58), {.shine = true});
    return p;
}
Folk Upside(bool big) {  // an angler with his hat upside down
    Folk p(
        {.hair = Hex(0xB0A898), .coat = Hex(0x5C9484), .trousers = Hex(0x6C6450), .bald = true, .mood = Mood::Sleepy},
        big);
    p.Beard(13, Hex(0xC8C0B0)).Moustache(Hex(0xC8C0B0)).Strap(Brown);
    p.Lathe({0, 51, -0.5f}, {{0, 0}, {9, 0.5f}, {13, 5}, {19, 7}, {19, 8}, {12, 7}}, Straw, {.round = 0.7f})
        .Lathe({0, 55, -0.5f}, {{13.4f, 0}}, Hex(0x4C7C9C), {.round = 1.1f});
    p.Tube({{-14, 8, 4}, {-17, 30, 8}, {-22, 48, 14}}, 1.1f, 0.5f, Wood, {.swing = -4});
    return p;
}

// ---- Halls: the hosts of the seven days and the doorkeepers of the four seasons ----

Folk Host(bool big, int day) {
    const Colour sash[] = {Crimson, Hex(0xF0904A), Gold, Leaf, Hex(0x3F9C9C), Hex(0x5C84D8), Hex(0x9A6CC0)};
    const Colour hair[] = {Hex(0x4A3430), Hex(0x8A5A38), Hex(0x2E3048), Hex(0xB0703C),
                           Hex(0x5C4844), Hex(0x3C3434), Hex(0xD8C8A0)};
    Folk p({.hair = hair[day],
            .coat = Hex(0xFFF4E4),
            .trousers = sash[day],
            .wide = 1 + (day % 3) * 0.06f,
            .combed = day % 3 == 2,
            .part = day * 3.f - 9,
            .mood = day == 6 ? Mood::Stern : Mood::Open},
           big);
    p.Belt(sash[day]);
    const Colour deep = Darker(sash[day], 0.7f);
    const bool isBare = day == 0 || day == 1 || day == 4;  // the others wear hats
    if (isBare) p.Lathe({0, 48, -1}, {{16, 0}, {15.6f, 2}}, sash[day], {.round = 1.1f, .turn = {-0.12f, 0, 0}});
    switch (day) {
        case 0:  // a gong
            p.Ball({15, 17, 6}, {7, 7, 1.6f}, Gold, {.swing = -4})
                .Ball({15, 17, 7.6f}, {2.4f, 2.4f, 0.8f}, Hex(0xFFE8A0), {.swing = -4});
            break;
        case 1:  // two spoons
            for (float side : {-1.f, 1.f})
                p.Tube({{side * 14, 8, 4}, {side * 17, 25, 7}}, 1, 1, Wood, {.swing = -4})
                    .Ball({side * 18, 30, 8}, {4, 5.4f, 1.8f}, side < 0 ? Wood : Hex(0xB4B0B8), {.swing = -4});
            p.Tail(sash[day]);
            break;
        case 2:  // a drum
            p.Brim(Straw, Crimson, 22, 7).Lathe({0, 8, 14}, {{7, 0}, {8.4f, 5}, {7, 10}}, Crimson, {.round = 0.8f});
            p.Lathe({0, 18, 14}, {{6.6f, 0}, {0, 0.4f}}, Snow, {.round = 0.6f});
            break;
        case 3:  // a nightcap and a lantern
            p.Nightcap(sash[day], Snow);
            Lantern(p, {-14, 10, 3});
            break;
        case 4:  // a flag
            p.Tube({{15, 8, 4}, {18, 52, 4}}, 0.9f, 0.9f, Wood, {.swing = -4});
            p.Sheet({18, 52, 4}, {17, 40, 4}, {32, 45, 4}, 1.4f, sash[day]);
            break;
        case 5: p.Cap(sash[day], deep).Moustache(hair[day]).Strap(deep); break;
        default: p.Cone(deep, 19).Beard(10, hair[day]).Brows(hair[day]).Scarf(sash[day]);
    }
    return p;
}
Folk Season(bool big, int season) {
    const Colour robe[] = {Hex(0x8CD07C), Hex(0xF4C84C), Hex(0xE08048), Hex(0xB8D4F0)},
                 hair[] = {Hex(0x5C4A34), Hex(0x3C3048), Hex(0x7A3C2C), Hex(0xE4ECF8)};
    Folk p({.hair = hair[season],
            .coat = robe[season],
            .trousers = Darker(robe[season], 0.7f),
            .skirt = true,
            .part = 6 - season * 4.f},
           big);
    p.Scarf(Snow).Belt(Darker(robe[season], 0.6f));
    if (season == 0)
        for (float x : {-10.f, 0.f, 10.f})
            p.Ball({x, 55 - std::abs(x) * 0.3f, 9}, {3, 3, 2}, Hex(0xF8A8C4), {.glow = 0.2f});
    if (season == 1) p.Brim(Straw, Gold, 22, 6);
    if (season == 2)
        for (float x : {-9.f, -1.f, 8.f})
            p.Ball({x, 56, 5}, {5, 2, 3}, Hex(x < -2 ? 0xE85838 : 0xF0A040), {.turn = {0.4f, 0, x * 0.08f}});
    if (season == 3) p.Ball({0, 53, -1}, {17, 9.5f, 16}, Snow).Ball({0, 63, -1}, {3.4f, 3, 3.4f}, Hex(0x8CB8F0));
    return p;
}

std::vector<Person> People() {
    std::vector<Person> people{
        {"VN2_Hero_Mai", Mai},      {"VN2_Hero_Du", Du},
        {"VN2_Hero_He", He},        {"VN2_Hero_Shi", Shi},
        {"VN2_Hero_Yan", Yan},      {"VN2_Hero_Geng", Geng},
        {"VN2_Hero_Yun", Yun},      {"Npc_Ji", Ji},
        {"Npc_Dou", Dou},           {"Npc_Xu", Xu},
        {"Npc_Mianmian", Mianmian}, {"Npc_Scales", Scales},
        {"Npc_Ding", Ding},         {"Npc_Xiaoman", Xiaoman},
        {"Npc_Ruler", Ruler},       {"Npc_Suizi", Suizi},
        {"Npc_Flour", Flour},       {"Npc_Shen", Shen},
        {"Npc_Dajiang", Dajiang},   {"Npc_Luo", Luo},
        {"Npc_Cotton", Cotton},     {"Npc_Fangfang", Fangfang},
        {"Npc_Lou", Lou},           {"Npc_AuntCloud", AuntCloud},
        {"Npc_Floss", Floss},       {"Npc_OldGeng", OldGeng},
        {"Npc_Berry", Berry},       {"Npc_Upside", Upside},
        {"VN2_Hero_Cha", Cha},      {"VN2_Hero_Yuan", Yuan},  // the portraits are numbered in this order
        {"VN2_Hero_Tang", Tang},    {"VN2_Hero_Deng", Deng},
        {"VN2_Hero_Xi", Xi},        {"VN2_Hero_Mu", Mu},
    };
    for (int day = 0; day < 7; ++day)
        people.push_back({"Npc_Host_" + std::to_string(day + 1), [=](bool big) { return Host(big, day); }});
    for (int season = 0; season < 4; ++season)
        people.push_back({"Npc_Season_" + std::to_string(season + 1), [=](bool big) { return Season(big, season); }});
    std::ranges::move(PeopleOfTheUplands(), std::back_inserter(people));
    return people;
}

// A sheet of four rows and columns. Rows: up, right, down, left for players; down, left, right, up for others. Columns:
// step, standing, other step, breathing out.
Picture Walk(const Clay& clay, bool player, float scale = 0.46f, float tilt = 0.2f, int foot = 2) {
    constexpr float Up = 3.1416f, Right = -1.57f, Front = 0, Left = 1.57f;
    constexpr float Turns[2][4] = {{Front, Left, Right, Up}, {Up, Right, Front, Left}}, Strides[] = {1, 0, -1, 0};
    Picture sheet(128);
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column) {
            const Picture pose = clay.Draw({.turn = Turns[player][row],
                                            .tilt = tilt,
                                            .scale = scale,
                                            .size = 32,
                                            .foot = foot,
                                            .stride = Strides[column]});
            sheet.Draw(column == 3 ? BreathingOut(pose) : pose, column * 32, row * 32);
        }
    return sheet;
}

Clay Raft() {  // below figures on water
    Clay c;
    for (float x : {-12.f, -4.f, 4.f, 12.f})
        c.Tube({{x, 3, -15 - std::abs(x) * -0.3f}, {x, 3, 15 - std::abs(x) * 0.3f}}, 4, 4, Hex(0xC08850));
    for (float z : {-8.f, 8.f}) c.Tube({{-15, 6.4f, z}, {15, 6.4f, z}}, 1.2f, 1.2f, Cream);
    return c;
}

Clay SleepyMillstone() {  // the boss that a guild fights together
    const Colour stone = Hex(0xB8B0BC);
    auto grooves = [](Vec p) { return std::fmod(std::atan2(p.x, p.z) * 4 + 30, 1.57f) < 0.25f ? -0.2f : 0.f; };
    Clay c;
    c.Lathe({0, 0, 0}, {{30, 0}, {30, 12}, {0, 12}}, Darker(stone, 0.9f), {.round = 1.5f, .relief = grooves})
        .Lathe({0, 14, 0}, {{25, 0}, {25, 17}, {0, 17}}, stone, {.round = 2, .relief = grooves});
    c.Tube({{24, 24, 4}, {38, 26, 8}, {38, 34, 8}}, 2.2f, 2.2f, Wood)
        .Ball({0, 33, 0}, {8, 3, 8}, Hex(0xF0D080))
        .Ball({0, 22, 25}, {14, 7, 4}, Cream, {.mark = true, .glow = 0.15f});
    return std::move(c.Eyes({6, 24, 26}, Eye::Shut).Mouth({0, 19, 27}).Cheeks({11, 20, 25}));
}

// Part of a large picture, centred horizontally, with its lower edge `foot` above the ground (in the figure's units).
Picture Part(const Folk& folk, float scale, int width, int height, float foot, float turn = 0.3f) {
    constexpr int Size = 216, Ground = 5;
    return folk.Draw({.turn = turn, .tilt = 0.08f, .scale = scale, .size = Size, .foot = Ground})
        .Cut((Size - width) / 2, Size - Ground - height - int(foot * scale), width, height);
}

// Things that players can talk to like people. They look the same from all sides.
void FruitTree(Clay& c) {
    c.Tube({{0, 0, 0}, {0, 22, 0}}, 4.6f, 3.4f, Wood)
        .Ball({-9, 30, 0}, {12, 10, 10}, Leaf)
        .Ball({9, 30, 0}, {12, 10, 10}, Leaf)
        .Ball({0, 40, 0}, {14, 12, 12}, Hex(0x7CC864));
    for (auto [x, y] : {std::pair(-12.f, 28.f), {-2.f, 40.f}, {9.f, 36.f}, {13.f, 26.f}, {2.f, 27.f}})
        c.Ball({x, y, 11}, {3, 3, 2.6f}, Crimson, {.glow = 0.15f});
}
void RedList(Clay& c) {  // the ranking
    for (float x : {-15.f, 15.f}) c.Box({x, 18, 0}, {2, 18, 2}, Wood, {.round = 0.5f});
    c.Box({0, 24, 0}, {15, 13, 1.4f}, Crimson, {.round = 0.6f}).Box({0, 40, 0}, {20, 2, 5}, Gold, {.round = 1});
    for (float y : {31.f, 25.f, 19.f}) c.Box({0, y, 2}, {9 + (y - 25) * 0.4f, 1, 0.4f}, Cream, {.glow = 0.2f});
}
void Shelf(Clay& c) {
    c.Box({0, 18, 0}, {17, 18, 6}, Wood, {.round = 0.8f})
        .Box({0, 27, 5}, {14, 6, 4}, Brown, {.cut = true})
        .Box({0, 11, 5}, {14, 6, 4}, Brown, {.cut = true});
    const Colour goods[] = {Crimson, Gold, Sky, Leaf};
    for (int i = 0; i < 8; ++i)
        c.Ball({i % 4 * 7.f - 10.5f, i < 4 ? 24.f : 8.f, 4}, {2.8f, 3.4f, 2.4f}, goods[(i * 3 + i / 4) % 4]);
}
void ErrandBook(Clay& c) {
    c.Lathe({0, 0, 0}, {{7, 0}, {2, 4}, {2, 18}, {0, 18}}, Wood, {.round = 0.6f})
        .Box({0, 21, 1}, {14, 1.6f, 9}, Crimson, {.round = 0.6f, .turn = {0.5f, 0, 0}});
    c.Box({6.6f, 23, 1.4f}, {6, 1, 7.6f}, Snow,
          {.twin = true, .glow = 0.1f, .turn = {0.5f, 0, 0.06f}, .relief = [](Vec p) {
               return std::fmod(p.z + 40, 3.4f) < 0.9f ? -0.3f : 0.f;
           }});
}

Set set("People", [](Set& set) {
    set.Add("SurfBoard", [] { return Walk(Raft(), true, 0.78f, 0.7f, 10); });
    set.Add("FigureShadow", [] {
        Picture sheet(128);
        for (int i = 0; i < 16; ++i) sheet.Draw(Picture(32).Shadow(18, 29, 9, 3), i % 4 * 32, i / 4 * 32);
        return sheet;
    });
    const std::pair<const char*, void (*)(Clay&)> things[] = {
        {"FruitTree", FruitTree}, {"RedList", RedList}, {"Shelf", Shelf}, {"ErrandBook", ErrandBook}};
    for (auto [name, shape] : things)
        set.Add(std::string("Npc_") + name, [shape = shape] {
            Clay clay;
            shape(clay);
            Picture sheet(128), still = clay.Draw({.turn = 0, .tilt = 0.3f, .scale = 0.56f, .size = 32, .foot = 4});
            for (int i = 0; i < 16; ++i) sheet.Draw(still, i % 4 * 32, i / 4 * 32);
            return sheet;
        });
    for (const Mount& mount : Mounts())
        set.AddTo("Portraits", mount.name, [=] {
            Clay clay;
            mount.shape(clay);
            return clay.Draw({.turn = 0.7f, .tilt = 0.25f, .scale = 0.95f, .size = 48, .foot = 12}).Scaled(2);
        });
    set.AddTo("Textures", "guild_boss_1", [] {
        return SleepyMillstone().Draw({.turn = 0.2f, .tilt = 0.35f, .scale = 1.7f, .size = 128, .foot = 24}).Scaled(2);
    });
    int skin = 0, number = 0;
    for (const Person& person : People()) {
        bool player = person.name.starts_with("VN2_Hero_");
        set.Add(person.name, [=] { return Walk(person.recipe(false).Face(), player); });
        if (player) {
            ++skin;
            for (const Mount& mount : Mounts())
                set.Add(mount.name + ("_" + std::to_string(skin)), [=] {
                    Folk rider = person.recipe(false).Face();
                    rider.Move(mount.seat);
                    mount.shape(rider);
                    return Walk(rider, true, mount.scale);
                });
        }
        const auto portrait = [=](int width) {
            return Part(person.recipe(false).Face(), float(width) / 48, width, width, 19);
        };
        set.AddSizes("Portraits", person.name, {48, 38, 32, 28}, portrait);
        if (++number <= 15)  // the portraits that players can choose from
            set.AddSizes("Portraits", std::to_string(number), {48, 38, 32, 28}, portrait);
        set.AddTo("Textures", person.name + "_full",
                  [=] { return Part(person.recipe(true).Face(), 1.5f, 88, 102, -1.6f).Scaled(4); });
    }
});

}  // namespace
