// News without words: posters of what the valley has, made of its own pictures.
#include "Interface.h"

namespace {

constexpr int WIDE = 240, HIGH = 150, FRAME = 6;
const Colour Wood = Hex(0xA4724C), Gold = Hex(0xF2BC3C), Moon = Hex(0xF8F0C8);

Picture Drawn(std::string_view folder, std::string_view name) {
    for (const Set* set : Set::All())
        for (const Set::Entry& entry : set->entries)
            if (entry.folder == folder && entry.name == name) return entry.draw();
    throw std::runtime_error("no picture " + std::string(folder) + "/" + std::string(name));
}

// A part of a battle's ground in the light of some hour.
Picture Ground(const char* name, Rgba light, float share) {
    Picture p = Drawn("Textures", name).Cut(40, 20, WIDE, HIGH);
    for (int y = 0; y < HIGH; ++y)
        for (int x = 0; x < WIDE; ++x) p.Dot(x, y, Mix(p.At(x, y), light, share));
    return p;
}

// Wooden laths, and a nail in each corner.
Picture Framed(Picture p) {
    for (const int y : {0, HIGH - FRAME}) p.Box(0, float(y), WIDE, FRAME, 0, Wood);
    for (const int x : {0, WIDE - FRAME}) p.Box(float(x), 0, FRAME, HIGH, 0, Wood);
    for (const int x : {FRAME / 2, WIDE - FRAME / 2})
        for (const int y : {FRAME / 2, HIGH - FRAME / 2}) p.Ball(float(x), float(y), 2, 2, Gold);
    return p;
}

// By night, when fog lies on the lake, somebody large comes up.
Picture Whale() {
    Picture p = Ground("vnp_battleMap_lake", Rgb(0x24285C), 0.62f);
    p.Ball(196, 26, 12, 12, Moon, 0, {.line = false, .glow = 0.8f});
    p.Draw(Drawn("Creatures", "VNP_Monster_1131_00_front").Scaled(2), 56, 8);
    for (int y = 62; y < HIGH; ++y)  // thicker towards the shore
        for (int x = 0; x < WIDE; ++x) {
            const float wave = std::sin(float(x) * 0.05f + float(y / 5) * 1.7f);
            if (const float fog = (float(y - 62) / 60 + wave * 0.25f) * 0.7f; fog > 0)
                p.Dot(x, y, Mix(p.At(x, y), Rgb(0xC8D0E8), std::min(0.8f, std::floor(fog * 6) / 6)));
        }
    return Framed(p);
}

// Two who go through the wood together.
Picture Two() {
    Picture p = Ground("vnp_battleMap_wood", Rgb(0xFFD890), 0.15f);
    int x = 6;
    for (const auto& [folder, who, up] : {std::tuple{"Creatures", "VNP_Monster_1011_00_follow", 96},
                                          {"People", "VN2_Hero_Mai", 0},
                                          {"People", "VN2_Hero_Du", 0},
                                          {"Creatures", "VNP_Monster_1051_00_follow", 96}}) {
        p.Draw(Drawn(folder, who).Cut(0, up, 32, 32).Scaled(2), x, 74);  // all from behind
        x += 55;
    }
    p.Draw(Drawn("Effects", "heart").Scaled(2), 104, 34);
    return Framed(p);
}

}  // namespace

static Set news("News", [](Set& set) {
    set.AddTo("Textures", "news_whale", [] { return Whale(); });
    set.AddTo("Textures", "news_two", [] { return Two(); });
});
