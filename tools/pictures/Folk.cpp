#include "Folk.h"

namespace {
const Colour Dark = Hex(0x33264A), Glint = Hex(0xFFFFFF), Lip = Hex(0xB05858), Rose = Hex(0xFF9C94);
}

Folk::Folk(const Dress& dress, bool big) : m_dress(dress), m_big(big) {
    const Dress& d = dress;
    // Whatever surrounds the face must be added first, because the face is cut out of it.
    Vec cap{16.8f, 15.5f, 15.5f};
    Colour over = d.kerchief.value_or(d.hair);
    if (d.hood) {
        Ball({0, 42, -1.5f}, {18.5f, 17, 17}, *d.hood).Ball({0, 36, 18}, {14.5f, 16, 16}, *d.hood, {.cut = true});
        cap = {15.6f, 14.6f, 14.6f};
    }
    if (d.bald) Ball({0, 40, -4}, {17, 9, 11}, d.hair);
    else {
        Ball({0, 42, -1}, cap, over);
        if (d.kerchief) Sheet({0, 42, -16}, {-7, 32, -18}, {7, 32, -18}, 3, over);
        bool plain = d.kerchief || d.combed;
        Ball({0, plain ? 34.f : 31.5f, 18}, {d.hood ? 13.f : 60.f, plain ? 14.f : 12.f, 17}, over, {.cut = true});
        for (float x : {-12.f, -7.f, -2.f, 3.f, 8.f, 12.5f})  // gaps between strands of hair
            if (!plain) Ball({x, 41, 18}, {2.9f, 7.4f - std::abs(x - d.part) * 0.16f, 16}, over, {.cut = true});
    }
    Ball({0, d.bald ? 40.f : 39.f, 0.5f}, {15, d.bald ? 13.5f : 12.5f, 13.5f}, d.skin, {.glow = 0.45f});
    if (!d.hood) Ball({15.3f, 37, -0.5f}, {2.4f, 3.2f, 2}, d.skin, {.twin = true, .glow = 0.2f});

    float w = d.wide;
    Ball({5 * w, 3, 1.5f}, {4.6f, 3.2f, 6}, d.shoes, {.twin = true, .swing = 7});
    Tube({{4.6f * w, 14, 0}, {4.8f * w, 6, 0}}, 4.2f, 3.8f, d.trousers, {.twin = true, .swing = 5});
    if (d.skirt) Lathe({0, 6, 0}, {{10.5f * w, 0}, {9.5f * w, 6}, {8 * w, 16}, {5, 21}, {0, 22}}, d.coat, {.round = 1});
    else Lathe({0, 10, 0}, {{8 * w, 0}, {9.5f * w, 4}, {8.5f * w, 12}, {5, 17}, {0, 18}}, d.coat, {.round = 1});
    Tube({{8.5f * w, 23.5f, 0}, {12.5f * w, 15, 1}}, 3.4f, 3.5f, d.coat, {.twin = true, .swing = -4});
    Ball({13 * w, 12.5f, 1.5f}, {3.2f, 3.2f, 3.2f}, d.skin, {.twin = true, .glow = 0.25f, .swing = -4.5f});
    if (d.hood) Lathe({0, 26, 0}, {{10, 0}, {12, -3}}, *d.hood, {.round = 2});
}

Folk& Folk::Face() {
    Mood mood = m_dress.mood;
    if (!m_big) {
        Eyes({6.8f, 37, 11.3f}, mood == Mood::Smiling ? Eye::Shut : mood == Mood::Sleepy ? Eye::Sleepy : Eye::Round);
        Cheeks({9.5f, 32, 9.5f});
        if (!m_bearded) Mouth({0, 32.6f, 13}, {"m  m", " mm "}, Rgb(0xB86458), {"mm"});
        return *this;
    }
    auto mark = [&](float x, float y, float wide, float high, Colour colour, float glow = 0) {
        Ball({x, y, 13}, {wide, high, 6}, colour, {.mark = true, .glow = glow});
    };
    for (float side : {-1.f, 1.f}) {
        float x = side * 6.2f;
        mark(side * 9.8f, 32.6f, 2.6f, 1.4f, Rose, 0.6f);
        if (mood == Mood::Smiling || mood == Mood::Sleepy) {  // arched or curved down
            float bend = mood == Mood::Smiling ? -1.1f : 1.1f;
            mark(x, 37, 3, 1.9f, Dark);
            mark(x, 37 + bend, 3.2f, 1.9f, m_dress.skin, 0.45f);
            continue;
        }
        mark(x, 37, 2.3f, 3.7f, Dark);
        mark(x + 0.3f, 34.8f, 1.5f, 1.2f, Hex(0x6A78C8), 0.3f);
        mark(x - 0.7f, 38.7f, 0.9f, 1.2f, Glint, 1);
    }
    if (m_bearded) return *this;
    mark(0, 31, 2.4f, 1.5f, Lip, 0.2f);
    mark(0, 32.1f, 2.6f, 1.5f, m_dress.skin, 0.45f);
    return *this;
}

Folk& Folk::Brows(Colour colour) {
    for (float side : {-1.f, 1.f}) {
        float slant = m_dress.mood == Mood::Stern ? 1 : -0.3f;
        Tube({{side * 3.8f, 43 - slant, 13}, {side * 8.4f, 43 + slant * 0.5f, 11.5f}}, 1, 0.6f, colour,
             {.line = false});
    }
    return *this;
}

Folk& Folk::Bob() {
    Tube({{15, 42, 1}, {15, 30, 2}}, 4, 3, m_dress.hair, {.twin = true, .melt = 3});
    Ball({0, 33, -6}, {15, 9, 9}, m_dress.hair, {.melt = 3});
    return *this;
}

Folk& Folk::Braids(Colour bow) {
    for (float y : {32.f, 27.f, 22.f}) Ball({15, y, 3}, {3.4f, 3.6f, 3.4f}, m_dress.hair, {.twin = true});
    Ball({15, 18.5f, 3}, {3, 1.6f, 3}, bow, {.twin = true, .glow = 0.2f});
    Ball({15, 16, 3}, {2.4f, 2.6f, 2.4f}, m_dress.hair, {.twin = true});
    return *this;
}

Folk& Folk::Bun(Vec at, float size) {
    Ball(at, {size, size * 0.9f, size}, m_dress.hair);
    return *this;
}

Folk& Folk::Tail(Colour band) {
    Ball({0, 47, -16}, {3.6f, 3.6f, 2.4f}, band, {.glow = 0.2f});
    Tube({{0, 47, -18}, {0, 42, -23}, {0, 32, -22}}, 4, 2, m_dress.hair);
    return *this;
}

Folk& Folk::Beard(float length, Colour colour) {
    Ball({0, 27, 4}, {13.6f, 4.8f, 9}, colour, {.melt = 2});
    Ball({0, 30 - length * 0.5f, 8}, {8, length * 0.5f + 2, 4.5f}, colour, {.melt = 3});
    return *this;
}

Folk& Folk::Moustache(Colour colour) {
    m_bearded = true;
    Ball({3.6f, 32, 12.6f}, {4.2f, 1.7f, 2.2f}, colour, {.twin = true, .turn = {0, 0, -0.3f}});
    return *this;
}

Folk& Folk::Cap(Colour colour, Colour peak) {
    Ball({0, 49.5f, -0.5f}, {17.2f, 10, 16}, colour);
    Ball({0, 47, 13}, {12, 1.8f, 8}, peak, {.turn = {0.25f, 0, 0}});
    Ball({0, 59, 0}, {2, 1.4f, 2}, peak);
    return *this;
}

Folk& Folk::Brim(Colour crown, Colour band, float wide, float high) {
    Lathe({0, 48, -0.5f}, {{wide, 0}, {wide, 0.6f}, {14, 1.6f}, {13, high}, {9, high + 3}, {0, high + 3.6f}}, crown,
          {.round = 0.8f, .turn = {-0.08f, 0, 0}});
    Lathe({0, 50, -0.5f}, {{15, 0}, {14.6f, 2.6f}}, band, {.round = 0.4f, .turn = {-0.08f, 0, 0}});
    return *this;
}

Folk& Folk::Cone(Colour colour, float wide) {
    Lathe({0, 46, 0}, {{wide, 0}, {wide - 1, 1.5f}, {4, 15}, {0, 17}}, colour,
          {.round = 0.8f,
           .relief = [](Vec p) { return std::fmod(std::hypot(p.x, p.z) + 30, 4.5f) < 0.9f ? -0.2f : 0.f; }});
    return *this;
}

Folk& Folk::Nightcap(Colour colour, Colour bobble) {
    Tube({{0, 48, 0}, {7, 53, -2}, {16, 50, -2}, {20, 40, -1}}, 13, 2.5f, colour);
    Lathe({0, 46.5f, -0.5f}, {{15.5f, 0}, {15.5f, 3}}, bobble, {.round = 1.6f});
    Ball({20.5f, 38, -1}, {4, 4, 4}, bobble, {.glow = 0.1f});
    return *this;
}

Folk& Folk::Apron(Colour colour) {
    float w = m_dress.wide;
    Ball({0, 12, 9.5f * w}, {7.5f * w, 9, 5}, colour, {.mark = true, .glow = 0.1f});
    Ball({0, 20, 8 * w}, {4.6f, 6, 5}, colour, {.mark = true, .glow = 0.1f});
    return *this;
}

Folk& Folk::Scarf(Colour colour) {
    Lathe({0, 26, 0}, {{7.5f, 0}}, colour, {.round = 2.4f});
    return *this;
}

Folk& Folk::Belt(Colour colour) {
    Lathe({0, 14, 0}, {{9.9f * m_dress.wide, 0}}, colour, {.round = 1.2f});
    if (m_big) Box({0, 14, 11 * m_dress.wide}, {1.6f, 1.4f, 0.6f}, Hex(0xF2BC3C), {.round = 0.3f});
    return *this;
}

Folk& Folk::Buttons(Colour colour) {
    if (m_big)
        for (float y : {22.f, 18.f, 14.f})
            Ball({0, y, 9.6f * m_dress.wide - (y - 14) * 0.15f}, {0.9f, 0.9f, 0.9f}, colour, {.glow = 0.2f});
    return *this;
}

Folk& Folk::Glasses(Colour colour) {
    if (!m_big) return *this;
    for (float side : {-1.f, 1.f}) {
        std::vector<Vec> ring;
        for (int i = 0; i <= 12; ++i)
            ring.push_back({side * 6.2f + 4.2f * std::cos(i * 0.5236f), 37.3f + 4.6f * std::sin(i * 0.5236f), 14});
        Tube(ring, 0.5f, 0.5f, colour, {.line = false});
    }
    Tube({{-2, 38, 14.4f}, {2, 38, 14.4f}}, 0.5f, 0.5f, colour, {.line = false});
    return *this;
}

Folk& Folk::Strap(Colour colour) {
    Box({0, 18.5f, 0}, {1.2f, 11, 14}, colour, {.mark = true, .turn = {0, 0, 0.75f}});
    return *this;
}
