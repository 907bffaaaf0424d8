// Effects: small pictures for projectiles, impacts and particles in battles and in the world. They have the same pixel
// size as the creatures (they aren't doubled). The frames of a series are numbered from 1.
#include "Crafts.h"
#include "Elements.h"
#include "Sets.h"

namespace {

const Colour Leaf = Hex(0x6CCC5C);
const Look Soft{.line = false, .glow = 0.2f};

// ---- One particle for each element: 16 pixels ----
void Plain(Picture& p) { p.Ball(8, 8, 5, 5, Hex(0xE8CDA8), 0, Soft).Ball(8, 8, 2, 2, Hex(0xC9A27A), 0, Soft); }
void Fist(Picture& p) {
    p.Box(3, 4, 10, 9, 3, Hex(0xE87850))
        .Fill(5, 4, 1, 4, Rgb(0x8C3428))
        .Fill(8, 4, 1, 4, Rgb(0x8C3428))
        .Fill(11, 4, 1, 4, Rgb(0x8C3428))
        .Box(2, 8, 7, 3, 1.4f, Hex(0xF89068));
}
void Wind(Picture& p) {
    p.Arc(8, 8, 5, 2.4f, 0.6f, 5.2f, Hex(0xD0E4FF), Soft).Arc(8.5f, 8, 1.8f, 1.8f, -1, 3, Hex(0x9CB7E8), Soft);
}
void Venom(Picture& p) {
    p.Ball(7, 9, 5, 5, Hex(0xB46CD0)).Ball(12, 4, 2.3f, 2.3f, Hex(0xC888E0)).Ball(5.5f, 7, 1.2f, 1.2f, Snow, 0, Soft);
}
void Soil(Picture& p) {
    p.Ball(7, 10, 5.5f, 4, Hex(0xB98A4E)).Ball(11, 6, 3, 2.6f, Hex(0xD0A468)).Ball(4, 4, 1.6f, 1.4f, Hex(0xB98A4E));
}
void Stone(Picture& p) {
    p.Spike({2, 11}, {6, 2}, {13, 9}, Hex(0xA89888))
        .Spike({2, 11}, {8, 14}, {13, 9}, Hex(0x8C7B6B))
        .Spike({6, 2}, {12, 3}, {13, 9}, Hex(0xC0B4A8));
}
void Thread(Picture& p) {
    p.Ball(8, 9, 5.5f, 5.5f, Hex(0xB4CC4C))
        .Arc(8, 9, 3.5f, 1, 2.5f, 5, Hex(0x6C8428), Soft)
        .Arc(8, 9, 1.5f, 1, 2, 5.5f, Hex(0x6C8428), Soft)
        .Tube({{12, 5}, {14, 3}, {12, 1}}, 0.8f, 0.8f, Hex(0xB4CC4C));
}
void Shade(Picture& p) {
    p.Ball(8, 8, 5.5f, 6, Hex(0x6B5A93))
        .Spike({3, 9}, {4, 15}, {7, 11}, Hex(0x6B5A93), Soft)
        .Spike({9, 11}, {12, 15}, {13, 9}, Hex(0x6B5A93), Soft)
        .Fill(5, 6, 2, 3, Rgb(0xFFE8FF))
        .Fill(9, 6, 2, 3, Rgb(0xFFE8FF));
}
void Iron(Picture& p) {
    p.Spike({3, 6}, {8, 1}, {13, 6}, Hex(0xC4D4E0))
        .Spike({3, 6}, {8, 15}, {13, 6}, Hex(0x8FA3B0))
        .Line(6, 5, 8, 3, White);
}
void Fire(Picture& p) {
    p.Tube({{8, 11}, {6, 6}, {9, 1}}, 4.8f, 0.5f, Hex(0xF05828), {.line = false, .glow = 0.25f})
        .Tube({{8, 12}, {8, 8}, {8, 5}}, 3, 0.4f, Hex(0xFFC840), {.line = false, .glow = 0.5f});
}
void Water(Picture& p) {
    p.Tube({{8, 10}, {8, 2}}, 4.8f, 0.4f, Hex(0x58B0F0), {.line = false, .glow = 0.1f}).Fill(5, 9, 1, 3, White);
}
void LeafBit(Picture& p) {
    p.Shape({{3, 13}, {3, 7}, {7, 3}, {14, 2}, {13, 9}, {9, 13}}, Rgb(0x90E070))
        .Shape({{3, 13}, {14, 2}, {13, 9}, {9, 13}}, Rgb(0x5CBC54))
        .Line(2, 14, 10, 6, Rgb(0x347C3C));
}
void Spark(Picture& p) {
    p.Shape({{10, 1}, {3, 9}, {7, 9}, {5, 15}, {13, 6}, {8, 6}}, Rgb(0xFFD848)).Line(9, 2, 5, 7, Rgb(0xFFF8C0));
}
void Dream(Picture& p) {
    p.Ball(6, 10, 4, 3.5f, Pink, 0, Soft)
        .Ball(10.5f, 10.5f, 3.5f, 3, Pink, 0, Soft)
        .Ball(8.5f, 7, 4, 4, Hex(0xFFB0D0), 0, Soft)
        .Fill(7, 7, 1, 1, Rgb(0xA04878))
        .Fill(10, 7, 1, 1, Rgb(0xA04878));
}
void Frost(Picture& p) {
    for (int i = 0; i < 3; ++i) {
        float cos = std::cos(i * Pi / 3 + Pi / 2), sin = std::sin(i * Pi / 3 + Pi / 2);
        p.Tube({{8 - 6 * cos, 8 - 6 * sin}, {8 + 6 * cos, 8 + 6 * sin}}, 1, 1, Hex(0xA8ECFC),
               {.line = false, .glow = 0.3f});
    }
    p.Ball(8, 8, 2, 2, Snow, 0, Soft);
}
void Scale(Picture& p) {
    p.Box(3, 2, 10, 6, 2, Hex(0x54B0A8), Soft)
        .Spike({3, 7}, {8, 14}, {13, 7}, Hex(0x3F8F8A), Soft)
        .Arc(8, 5, 3, 1, 0.3f, 2.8f, Hex(0xB8F0E4), Soft);
}
void Night(Picture& p) {
    p.Ball(8, 8, 6, 6, Hex(0x565488))
        .Ball(10, 6.5f, 4, 4, Hex(0x2C2A48), 0, {.line = false})
        .Fill(3, 3, 1, 1, Rgb(0xFFE890))
        .Fill(12, 12, 1, 1, Rgb(0xFFE890));
}
void Star(Picture& p, float size, Colour colour) {  // with four points
    float c = p.Width() / 2.f, thin = size * 0.22f;
    for (int i = 0; i < 4; ++i) {
        float x = std::round(std::cos(i * Pi / 2)), y = std::round(std::sin(i * Pi / 2));
        p.Spike({c - y * thin, c + x * thin}, {c + x * size, c + y * size}, {c + y * thin, c - x * thin}, colour,
                {.line = false, .glow = 0.35f});
    }
    p.Ball(c, c, thin * 1.3f, thin * 1.3f, Snow, 0, {.line = false, .glow = 0.5f});
}
void Glow(Picture& p) { Star(p, 7, Hex(0xFFE4B8)); }
void (*const particles[])(Picture&) = {Plain, Fist,  Wind,    Venom, Soil,  Stone, Thread, Shade, Iron,
                                       Fire,  Water, LeafBit, Spark, Dream, Frost, Scale,  Night, Glow};

// ---- Impacts and signs ----
void Hit(Picture& p, int frame) {  // 32 pixels, three frames
    const float reach[] = {8, 14, 15}, heart[] = {5, 6, 0};
    for (int i = 0; i < 8; ++i) {
        float a = i * Pi / 4 + 0.2f, far = reach[frame - 1] * (i % 2 ? 0.75f : 1), near = frame == 3 ? far * 0.65f : 2,
              cos = std::cos(a), sin = std::sin(a);
        p.Spike({16 + near * cos - 3 * sin, 16 + near * sin + 3 * cos}, {16 + far * cos, 16 + far * sin},
                {16 + near * cos + 3 * sin, 16 + near * sin - 3 * cos}, i % 2 ? Hex(0xFF9C40) : Gold,
                {.line = false, .glow = 0.3f});
    }
    if (frame < 3) p.Ball(16, 16, heart[frame - 1], heart[frame - 1], Snow, 0, {.line = false, .glow = 0.5f});
}
void Smoke(Picture& p, int frame) {  // 24 pixels, four frames
    float size = 2.5f + frame * 1.1f, spread = frame * 1.6f;
    for (int i = 0; i < 5; ++i) {
        float a = i * 1.257f + frame * 0.3f, thin = frame == 4 ? 0.55f : 1;
        p.Ball(12 + spread * std::cos(a), 12 + spread * std::sin(a), size * thin, size * thin, Hex(0xE4E4F0), 0, Soft);
    }
}
void Heart(Picture& p) {
    p.Ball(5.5f, 6, 3.8f, 3.8f, Pink, 0, Soft)
        .Ball(10.5f, 6, 3.8f, 3.8f, Pink, 0, Soft)
        .Spike({1.8f, 7.3f}, {8, 14.5f}, {14.2f, 7.3f}, Pink, Soft)
        .Fill(4, 4, 2, 1, White);
}
void Note(Picture& p) {
    p.Ball(5, 12, 2.8f, 2.3f, Gold)
        .Fill(7, 3, 1, 9, Rgb(0xE0A030))
        .Tube({{8, 3}, {12, 5}, {12, 8}}, 1.1f, 0.8f, Gold, Soft);
}
void Sleep(Picture& p) {
    p.Pixels(3, 3,
             {"#########", "#########", "     ### ", "    ###  ", "   ###   ", "  ###    ", " ###     ", "#########",
              "#########"},
             {{'#', Rgb(0xC8D4FF)}});
}
void Dizzy(Picture& p) { Star(p, 6.5f, Gold); }
void Arrow(Picture& p, bool up) {
    Picture arrow(16);
    Colour colour = up ? Hex(0x70D860) : Hex(0x7C90F0);
    arrow.Spike({2, 9}, {8, 1}, {14, 9}, colour, Soft).Box(5.5f, 8, 5, 6, 1, colour, Soft);
    if (up) p.Draw(arrow, 0, 0);
    else
        for (int y = 0; y < 16; ++y) p.Draw(arrow.Cut(0, y, 16, 1), 0, 15 - y);
}
void Sweat(Picture& p) { p.Tube({{8, 10}, {11, 3}}, 3.5f, 0.5f, Hex(0x90D0FF), Soft); }
void Puff(Picture& p) {
    p.Ball(5, 10, 3.5f, 3, Hex(0xE0C898), 0, Soft)
        .Ball(10.5f, 10, 3.8f, 3.3f, Hex(0xE0C898), 0, Soft)
        .Ball(8, 7.5f, 3.5f, 3, Hex(0xF0DCB0), 0, Soft);
}
template <uint32_t Tone>
void Blades(Picture& p) {
    for (float x : {3.f, 6.f, 10.f, 13.f})
        p.Spike({x - 1.5f, 14}, {x + (x - 8) * 0.35f, 3 + std::abs(x - 8) * 0.5f}, {x + 1.5f, 14}, Hex(Tone), Soft);
}
void Splash(Picture& p) {
    for (float x : {-6.f, -3.f, 0.f, 3.f, 6.f})
        p.Tube({{8 + x * 0.5f, 13}, {8 + x, 5 + std::abs(x) * 0.7f}}, 1.6f, 0.9f, Hex(0x8CCCF8), Soft);
}
void Sparkle(Picture& p) { Star(p, 7, Snow); }

struct Sign {
    const char* name;
    int size;
    void (*draw)(Picture&);
};
const Sign signs[] = {{"heart", 16, Heart},
                      {"note", 16, Note},
                      {"sleep", 16, Sleep},
                      {"dizzy", 16, Dizzy},
                      {"stage_up", 16, [](Picture& p) { Arrow(p, true); }},
                      {"stage_down", 16, [](Picture& p) { Arrow(p, false); }},
                      {"sweat", 16, Sweat},
                      {"dust", 16, Puff},
                      {"rustle", 16, Blades<0x6CCC5C>},
                      {"rustle_straw", 16, Blades<0xF0C050>},
                      {"rustle_moss", 16, Blades<0x8088B8>},
                      {"splash", 16, Splash},
                      {"sparkle", 16, Sparkle}};

// Light without an outline, brightest in the middle or, if `ring` isn't 0, in a ring, which gets thinner the higher
// `ring` is. It fades in a few visible steps.
Picture Light(int size, Rgba colour, float ring = 0) {
    Picture pic(size);
    float half = size / 2.f;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            float out = std::hypot(x + 0.5f - half, y + 0.5f - half) / half;
            float strength = ring ? 1 - std::abs(out - 0.82f) * ring : 1 - out;
            if (int step = int(std::ceil(strength * 5)); step > 0)
                pic.Put(x, y, {colour.r, colour.g, colour.b, uint8_t(std::min(step, 5) * 44)}, Clear);
        }
    return pic;
}

// The light of a lamp on the ground, in two steps with dithered borders.
Picture Lamplight(int width, int height) {
    Picture pic(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const float out = std::hypot((x + 0.5f) * 2 / width - 1, (y + 0.5f) * 2 / height - 1);
            const float dither = (x + y) % 2 ? 0.1f : y % 2 ? 0.03f : 0;
            if (out + dither < 1) pic.Dot(x, y, {255, 255, 255, uint8_t(out + dither < 0.6f ? 200 : 100)});
        }
    return pic;
}

Set set("Effects", [](Set& set) {
    set.Add("lamplight", [] { return Lamplight(96, 58); });
    set.Add("halo", [] { return Lamplight(36, 36); });
    for (int i = 0; i < 18; ++i)
        set.Add("move_" + std::to_string(i), [=] {
            Picture pic(16);
            particles[i](pic);
            return pic.Outline();
        });
    for (const Sign& sign : signs)
        set.Add(sign.name, [&] {
            Picture pic(sign.size);
            sign.draw(pic);
            return pic.Outline();
        });
    for (int frame = 1; frame <= 3; ++frame)
        set.Add("hit_" + std::to_string(frame), [=] {
            Picture pic(32);
            Hit(pic, frame);
            return pic.Outline();
        });
    set.Add("puff", [] { return Picture(10).Ball(5, 5, 4.4f, 4, Snow, 0, Soft); });  // smoke of a chimney
    set.Add("petal", [] { return Picture(6).Ball(3, 3, 2.6f, 1.8f, Hex(0xF8B0D0), 0.5f, Soft); });
    for (int frame = 1; frame <= 4; ++frame)
        set.Add("smoke_" + std::to_string(frame), [=] {
            Picture pic(24);
            Smoke(pic, frame);
            return pic.Outline();
        });
    set.Add("glow", [] { return Light(48, Rgb(0xFFF0B0)); });
    set.Add("wave", [] { return Light(48, Rgb(0xFFF4C8), 7); });  // the visible sound wave of a bell
    set.Add("great_wave", [] { return Light(240, Rgb(0xFFF4C8), 16); });
    set.Add("shadow", [] { return Picture(48, 16).Shadow(24, 8, 22, 7, {40, 30, 60, 90}); });
});

}  // namespace
