// The cries of all creatures, generated from content/world/creatures.txt, so that a new creature has one immediately.
//
// The family determines the tune, the height the pitch, the elements the timbre, and the evolution stage the length.
// Each cry ends with a bell that rings the note of the family.
#include <fstream>
#include <sstream>

#include "Sets.h"

namespace {

struct Creature {
    int no = 0;  // 1000 + family × 10 + evolution stage
    std::string elements;
    float height = 1;
    int Family() const { return (no - 1000) / 10; }
    int Form() const { return no % 10; }
};

struct Syllable {
    float from, middle, to;  // in semitones, relative to the creature's pitch
    float seconds;
};
using Tune = std::vector<Syllable>;

// clang-format off
const Tune TUNES[] = {
    {{0, 5, 3, .13f}, {3, 7, 5, .2f}},  // pu-wi
    {{5, 9, 14, .12f}, {7, 12, 17, .16f}},  // a gust of wind round a corner
    {{0, -1, -5, .2f}, {-2, -3, -7, .24f}},  // a grumble
    {{0, 3, 0, .09f}, {0, 3, 0, .09f}, {5, 4, -2, .18f}},                    // 毛栗团
    {{0, 4, 0, .05f}, {2, 6, 2, .05f}, {0, 4, 0, .05f}, {2, 6, 2, .05f}, {5, 7, 4, .12f}},  // 纱团虫: a trill
    {{12, 9, 5, .09f}, {12, 9, 5, .09f}},                                    // 红巾雏: cheep
    {{0, 9, 5, .1f}, {2, 10, 0, .2f}},                                       // 松果狐: a yip
    {{6, 0, 7, .16f}, {4, -1, 9, .2f}},  // dripping water
    {{0, 1, -1, .34f}},  // slow
    {{2, 12, 4, .08f}, {2, 14, 4, .08f}, {7, 5, 2, .2f}},                    // 油伞蜇
    {{0, -1, 0, .12f}, {0, -1, 0, .12f}, {3, 2, -2, .18f}},  // the hum of an insect in a lamp
    {{12, 14, 10, .14f}, {9, 7, 12, .16f}},                                  // 檐冰蜥
    {{0, -5, 2, .55f}, {4, 7, -3, .7f}},  // very deep
    {{0, 2, 9, .16f}, {9, 12, 14, .22f}},  // a kettle that comes to the boil
    {{2, 0, 2, .08f}, {4, 2, 0, .14f}},                                      // 芝麻团
    {{7, 9, 7, .1f}, {4, 7, 4, .16f}},                                       // 糖心团
    {{7, 10, 3, .14f}, {5, 7, 0, .24f}},  // a cat that was woken up
    {{0, 5, 0, .05f}, {0, 5, 0, .05f}, {-3, -7, -5, .2f}},                   // 小坛蟹: two clacks and a bubble
    {{0, 4, -3, .1f}, {0, 5, -4, .15f}},  // a bark
    {{5, 3, 5, .07f}, {3, 1, 3, .07f}, {1, -1, -4, .2f}},  // tiles that fall one after the other
    {{0, 1, 0, .05f}, {7, 8, 7, .05f}, {0, 1, 0, .05f}, {7, 12, 9, .14f}},  // a rattle drum
    {{2, 1, 2, .12f}, {3, 1, 0, .3f}},                                       // 冰碗羔: a bleat
    {{0, 7, 12, .11f}, {12, 10, 12, .18f}},  // blowing out a candle
    {{14, 17, 12, .06f}, {12, 17, 14, .06f}, {9, 14, 7, .16f}},  // a fan that snaps open
    {{0, 2, -2, .18f}, {-2, -4, -7, .3f}},  // a muffled growl
    {{9, 12, 7, .08f}, {7, 10, 5, .08f}, {5, 9, 2, .2f}},                    // 摇木马: a whinny
};
// clang-format on

struct Material {
    Tone tone;
    float breath, tremble;
    float body;  // resonance of the mouth, in hertz
};
Material MaterialOf(const std::string& element) {
    static const std::map<std::string, Material> materials = {
        {"常", {Tone::Hollow, .1f, 0, 900}},  {"武", {Tone::Sharp, .1f, 0, 1000}},
        {"风", {Tone::Soft, .7f, 0, 1500}},   {"毒", {Tone::Sharp, .2f, 26, 800}},
        {"土", {Tone::Hollow, .3f, 0, 500}},  {"岩", {Tone::Sharp, .2f, 19, 450}},
        {"虫", {Tone::Sharp, .1f, 42, 1700}}, {"影", {Tone::Hollow, .5f, 9, 600}},
        {"铁", {Tone::Sharp, 0, 0, 1900}},    {"火", {Tone::Sharp, .3f, 0, 1300}},
        {"水", {Tone::Soft, .1f, 0, 900}},    {"草", {Tone::Hollow, .2f, 0, 1100}},
        {"雷", {Tone::Sharp, 0, 55, 1600}},   {"梦", {Tone::Soft, .2f, 6, 1000}},
        {"冰", {Tone::Hollow, .1f, 0, 2200}}, {"鳞", {Tone::Sharp, .2f, 15, 600}},
        {"夜", {Tone::Hollow, .2f, 12, 700}}, {"光", {Tone::Soft, .1f, 0, 2000}},
    };
    const auto found = materials.find(element);
    if (found == materials.end()) throw std::runtime_error("no voice for the element " + element);
    return found->second;
}

Sound Say(const Syllable& s, float pitch, const Material& made) {
    const auto tone = [&](float half) { return pitch * std::exp2(half / 12); };
    const Curve curve = {{0, tone(s.from)}, {s.seconds * 0.4f, tone(s.middle)}, {s.seconds, tone(s.to)}};
    Sound throat = Glide(curve, s.seconds, made.tone);
    Sound mouth = throat;
    throat.Volume(0.5f).Add(0, mouth.Ring(made.body, 0.8f), 1.2f).Add(0, Wind(curve, s.seconds, 0.4f), made.breath);
    throat.Low(4500);
    if (made.tremble > 0) throat.Tremble(made.tremble, 0.7f);
    return Shape(throat, {{0, 0}, {0.012f, 1}, {s.seconds * 0.6f, 0.8f}, {s.seconds, 0}});
}

Sound Cry(const Creature& creature) {
    const Tune& tune = TUNES[size_t(creature.Family() - 1) % std::size(TUNES)];
    const float pitch = 620 * std::pow(creature.height, -0.75f), slow = 0.85f + 0.2f * float(creature.Form());
    const Material first = MaterialOf(creature.elements.substr(0, 3)),
                   second = MaterialOf(creature.elements.substr(creature.elements.size() - 3));
    Sound cry;
    float at = 0;
    for (size_t i = 0; i < tune.size() + (creature.Form() == 3);
         ++i) {  // the last evolution stage repeats the last syllable
        Syllable syllable = tune[std::min(i, tune.size() - 1)];
        syllable.seconds *= slow;
        cry.Add(at, Say(syllable, pitch, first));
        if (creature.elements.size() > 3) cry.Add(at, Say(syllable, pitch * 1.5f, second), 0.3f);
        at += syllable.seconds + 0.025f;
    }
    static constexpr int notes[] = {0, 2, 4, 7, 9};
    const int note = notes[creature.Family() % 5] + (creature.Family() % 2 ? 12 : 24);
    return cry.Add(at - 0.03f, Bell(Note(note), 0.8f, 0.2f), 0.18f).Room(0.1f + 0.1f * float(creature.Form()), 0.3f);
}

std::vector<Creature> ReadCreatures() {
    std::ifstream file("content/world/creatures.txt");
    std::vector<Creature> creatures;
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        std::string word, name;
        words >> word;
        if (word == "creature") words >> creatures.emplace_back().no >> name >> creatures.back().elements;
        if (word == "size" && !creatures.empty()) words >> creatures.back().height;
    }
    if (creatures.empty()) throw std::runtime_error("no creatures in content/world/creatures.txt");
    return creatures;
}

Set cries("SoundEffect/shout", [](Set& set) {
    int voice = 0;  // the species' m_petVoice: its position in creatures.txt, from 1
    for (const Creature& creature : ReadCreatures()) {
        const std::string number = std::to_string(++voice);
        set.Add(std::string(3 - std::min<size_t>(number.size(), 3), '0') + number,
                [creature] { return Cry(creature); });
    }
});

// The cry that windows play for any creature.
Set anybody("SoundEffect/UI",
            [](Set& set) { set.Add("VN_UIAudio_Scream", [] { return Cry(ReadCreatures().front()); }); });

}  // namespace
