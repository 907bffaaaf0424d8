// The mall and its offers: heaps of dewdrops and coins, month cards, and banners. Banners are in Textures and drawn in
// pixels of 2 x 2 units.
#include "Interface.h"

namespace {

// Draws icons for offers and composes wide scenes from pictures that are registered in sets. The
// entries at the end hold functions, and Drawn looks up the pictures a scene needs only when such
// a function runs, by which time the other sets must exist. Scenes are painted from back to front:
// the ground first, then guests placed by their middle and their foot. Some scenes are functions
// of a width and a height; others are tables that Show reads.
const Colour Dew = Hex(0x74C8F4), Snow = Hex(0xF8F4F0), Gold = Hex(0xF2BC3C);
constexpr Look Soft{.line = false}, Glow{.glow = 0.3f};

// y grows downwards, so the thin end at y - 1.5 r is the tip on top.
void Drop(Picture& p, float x, float y, float r) {
    p.Tube({{x, y - r * 1.5f}, {x, y}}, r * 0.2f, r, Dew)
        .Ball(x - r * 0.3f, y - r * 0.1f, r * 0.3f, r * 0.4f, Snow, 0.4f, Soft);
}
// The slot in the middle is at least one pixel high because 1 is added after rounding down: r = 10
// gives 7, r = 6.5 gives 4.
void Coin(Picture& p, float x, float y, float r) {
    p.Ball(x, y, r, r * 0.8f, Gold).Ball(x, y, r * 0.6f, r * 0.45f, Hex(0xFFD868), 0, Soft);
    p.Fill(int(x), int(y - r * 0.3f), 1, int(r * 0.6f) + 1, Rgb(0xA87024));
}

// One to eight of the same thing, the farthest first.
Picture Heap(int step, void (*draw)(Picture&, float, float, float)) {
    // `step` selects a row here and a size below, so both lists need the same length and step must
    // be 0 to 4. The rows hold 1, 2, 3, 5 and 8 places, and the things shrink from 13 to 6.5 to
    // fit.
    static const std::vector<Point> PLACES[] = {
        {{24, 30}},
        {{17, 30}, {32, 32}},
        {{24, 20}, {15, 33}, {33, 33}},
        {{18, 18}, {31, 19}, {11, 33}, {24, 36}, {37, 33}},
        {{24, 12}, {15, 22}, {33, 22}, {9, 35}, {24, 33}, {39, 35}, {17, 41}, {32, 41}}};
    static constexpr float SIZES[] = {13, 10, 9, 7.5f, 6.5f};
    Picture p(48);
    for (const Point& at : PLACES[step]) draw(p, at.x, at.y, SIZES[step]);
    // The outline is made before scaling, so it is doubled with the rest and its pixels are as
    // large as the others.
    return p.Outline().Scaled(2);
}

// A card for daily rewards: the sun above a counter, and stars for the better cards.
Picture Card(Colour colour, int stars, bool forLife) {
    Picture p(48);
    p.Box(5, 8, 38, 32, 3, colour).Box(9, 12, 30, 18, 2, Snow, Glow);
    // The strip is drawn after the sun and hides most of its lower half, so the sun seems to rise
    // behind it.
    p.Ball(24, 24, 7, 7, Gold, 0, Soft).Fill(9, 25, 30, 5, Rgb(0xF0DCB4));
    for (int i = 0; i < 5; ++i) p.Fill(15 + i * 4, 14 + (i % 2), 2, 2, Rgb(0xFAC454));
    // Three stars are at x = 18, 24 and 30, in the same row as the two circles below; the card
    // with circles therefore has 0 stars.
    for (int i = 0; i < stars; ++i) p.Ball(18 + float(i) * 6, 35, 2, 2, Gold, 0, Soft);
    if (forLife) p.Arc(20, 35, 3, 1.6f, 0, 6.28f, Snow, Soft).Arc(27, 35, 3, 1.6f, 0, 6.28f, Snow, Soft);
    return p.Outline().Scaled(2);
}

// ---- Scenes for banners, composed of pictures of the valley

Picture Drawn(const std::string& folder, const std::string& name) {
    // Returns the first entry that matches, and draws it anew at every call, so a scene that shows
    // four lamps draws the lamp four times.
    for (const Set* set : Set::All())
        for (const Set::Entry& entry : set->entries)
            if (entry.folder == folder && entry.name == name) return entry.draw();
    // A misspelt name in a scene shows up here, and not before that scene is drawn.
    throw std::runtime_error("Mall.cpp: there is no " + folder + "/" + name);
}
// x is the middle and foot the lower edge, so pictures of different heights stand on the same
// line.
void Stand(Picture& p, const Picture& what, int x, int foot) {
    p.Draw(what, x - what.Width() / 2, foot - what.Height());
}
void Thing(Picture& p, const char* name, int x, int foot) { Stand(p, Drawn("World", name), x, foot); }
void Person(Picture& p, const char* name, int x,
            int foot) {  // the first row of the sheet shows the front, in frames of 32 x 32
    // Takes the second frame of the row.
    Stand(p, Drawn("People", name).Cut(32, 0, 32, 32), x, foot);
}
void Creature(Picture& p, const char* number, int x, int foot) {
    // Drawn before the creature, so that the body covers the shadow, and 4 pixels above the foot.
    p.Shadow(float(x), float(foot) - 4, 24, 5);
    Stand(p, Drawn("Creatures", "VNP_Monster_" + std::string(number) + "_00_front"), x, foot);
}
Picture Ground(const char* name, int top, int width, int height) {  // mirrored beyond the ground's edges
    const Picture ground = Drawn("Textures", std::string("vnp_battleMap_") + name).Cut(0, 0, 320, 180),
                  other = ground.Flipped();
    // Negative when the picture is narrower than 320, which cuts both sides equally: -35 for 250.
    // For 430 it is 55, and the mirrored copies fill 55 pixels on each side.
    const int left = (width - ground.Width()) / 2;
    Picture p(width, height);
    p.Draw(other, left - ground.Width(), -top).Draw(other, left + ground.Width(), -top);
    // `top` is the row of the ground that becomes the upper edge.
    return p.Draw(ground, left, -top);
}

Picture Fair(int width, int height) {
    const int mid = width / 2;
    // Whatever the height, row 130 of the ground ends up at the lower edge: top is 50 for a height
    // of 80 and 64 for 66. The guests, placed from the lower edge and the middle, thus keep their
    // places on the ground in both formats.
    Picture p = Ground("town", 130 - height, width, height);
    Thing(p, "shop", mid - 83, height - 14);
    Thing(p, "tea_house", mid + 87, height - 14);
    Thing(p, "lamp_lit", mid + 33, height - 18);
    Person(p, "Npc_Berry", mid + 13, height - 12);
    Creature(p, "1071", mid - 21, height);
    return p;
}
Picture Shore(int width, int height) {
    const int mid = width / 2;
    Picture p = Ground("lake", 126 - height, width, height);
    // The remainders scatter the drops without chance, so each run gives the same picture. x stays
    // from 20 to width - 21; the width must be more than 40, or the remainder has no valid
    // divisor. The drops come before the guests and so lie behind them.
    for (int i = 0; i < width / 32; ++i) Drop(p, 20 + float(i * 61 % (width - 40)), 10 + float(i * 23 % 26), 3.4f);
    Thing(p, "counter_shop", mid - 85, height - 10);
    Thing(p, "cart", mid + 91, height - 12);
    Person(p, "Npc_Luo", mid - 33, height - 8);
    Creature(p, "1101", mid + 27, height);
    return p;
}
Picture Dusk(int width, int height) {
    const int mid = width / 2;
    Picture p = Ground("town", 130 - height, width, height);
    Thing(p, "tea_house", mid - 85, height - 14);
    Thing(p, "shop", mid + 85, height - 14);
    // Tints everything drawn so far. The lamps and the creature come after it and keep their full
    // colours.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) p.Dot(x, y, Mix(p.At(x, y), Rgb(0x4C3470), 0.45f));
    Thing(p, "lamp_lit", mid - 21, height - 16);
    Thing(p, "lamp_lit", mid + 21, height - 16);
    Creature(p, "1011", mid, height);
    return p;
}

// What a scene contains, the farthest first. NIGHT darkens everything before it.
enum Kind { THING, PERSON, CREATURE, NOTE, NIGHT };
// The defaults let NIGHT stand alone in a list. `up` is the distance of the foot from the lower
// edge.
struct Guest {
    Kind kind;
    const char* name = "";
    int x = 0, up = 0;
};
struct Scene {
    const char* ground;
    std::vector<Guest> guests;
};
void Note(Picture& p, int x, int y) {
    // The dark pass draws all three parts one pixel larger on each side. It has to be finished
    // before the bright pass, or the edge of one part would cover the colour of another.
    for (const auto& [colour, edge] : {std::pair{0x2E2242u, 1}, {0xFAC454u, 0}})
        for (const auto& part : {std::array{3, -8, 2, 9}, {0, 0, 5, 3}, {4, -8, 4, 2}})
            p.Fill(x + part[0] - edge, y + part[1] - edge, part[2] + 2 * edge, part[3] + 2 * edge, Rgb(colour));
}
Picture Show(const Scene& scene, int top, int width, int height) {
    Picture p = Ground(scene.ground, top, width, height);
    for (const auto& [kind, name, x, up] : scene.guests) {
        if (kind == THING) Thing(p, name, x, height - up);
        if (kind == PERSON) Person(p, name, x, height - up);
        if (kind == CREATURE) Creature(p, name, x, height - up);
        if (kind == NOTE) Note(p, x, height - up);
        if (kind != NIGHT) continue;
        // The inner variable is called column because x already belongs to the guest.
        for (int y = 0; y < height; ++y)
            for (int column = 0; column < width; ++column) p.Dot(column, y, Mix(p.At(column, y), Rgb(0x3C3470), 0.5f));
    }
    return p;
}
// Places are for a width of 430, so 215 is the middle. In the second scene the houses are drawn,
// darkened, and then covered by their lit pictures at the same spot; both rows of a house must be
// moved together.
const Scene weeks[] = {
    // The banners of four weeks: dinner with the four masters, the lamp shop at night, a busy road, chairs for VIPs.
    {"terraces",
     {{THING, "season_hall_1", 44, 14},
      {THING, "season_hall_3", 386, 14},
      {THING, "table_tea", 215, 14},
      {PERSON, "Npc_Season_1", 106, 8},
      {PERSON, "Npc_Season_2", 156, 10},
      {PERSON, "Npc_Season_3", 268, 10},
      {PERSON, "Npc_Season_4", 338, 8},
      {CREATURE, "1252", 215, 0},
      {CREATURE, "1142", 304, 0}}},
    {"town",
     {{THING, "shop", 60, 14},
      {THING, "tea_house", 372, 14},
      {NIGHT},
      {THING, "shop_lit", 60, 14},
      {THING, "tea_house_lit", 372, 14},
      {THING, "lamp_lit", 118, 16},
      {THING, "lamp_lit", 178, 18},
      {THING, "lamp_lit", 252, 18},
      {THING, "lamp_lit", 312, 16},
      {PERSON, "Npc_Luo", 148, 10},
      {CREATURE, "1112", 215, 0},
      {CREATURE, "1111", 282, 0}}},
    {"grassplot",
     {{THING, "signpost", 40, 16},
      {THING, "cart", 392, 14},
      {CREATURE, "1062", 96, 0},
      {PERSON, "Npc_Upright", 146, 8},
      {CREATURE, "1022", 196, 0},
      {PERSON, "Npc_Xiaoman", 246, 8},
      {CREATURE, "1261", 300, 0},
      {PERSON, "Npc_Tips", 350, 8}}},
    {"town",
     {{THING, "tea_house", 70, 14},
      {THING, "tree_blossom", 396, 10},
      {THING, "chair", 150, 12},
      {THING, "table_tea", 188, 10},
      {PERSON, "Npc_Xu", 226, 10},
      {CREATURE, "1141", 268, 0},
      {THING, "chair", 306, 12},
      {CREATURE, "1171", 346, 0}}},
};
// Places are for a width of 270, with the bell in the middle at 135.
const Scene bells[] = {
    // the expensive bell leaves space at the left for a rare creature
    {"grassplot",
     {{THING, "great_bell", 135, 12},
      {CREATURE, "1041", 38, 4},
      {CREATURE, "1021", 80, 0},
      {CREATURE, "1151", 194, 0},
      {CREATURE, "1071", 236, 4},
      {NOTE, "", 88, 76},
      {NOTE, "", 176, 70}}},
    {"clouds",
     {{THING, "cloud_heap", 30, 26},
      {THING, "great_bell", 135, 12},
      {CREATURE, "1171", 236, 0},
      {CREATURE, "1131", 194, 0},
      {NOTE, "", 90, 74},
      {NOTE, "", 178, 72},
      {NOTE, "", 206, 80}}},
};
// Places are for a width of 179; the row number plus one becomes the end of the picture's name.
const Scene stalls[] = {
    // stalls where bells bring items: for coins, for dew, and items that creatures carry
    {"town", {{THING, "counter_shop", 62, 6}, {THING, "crate", 138, 6}, {PERSON, "Npc_Berry", 108, 4}}},
    {"lake", {{THING, "tea_baskets", 40, 6}, {THING, "bell_bench", 124, 6}, {PERSON, "Npc_Luo", 78, 4}}},
    {"grassplot", {{THING, "cart", 56, 6}, {THING, "mailbox", 150, 8}, {PERSON, "Npc_Xiaoman", 100, 4}}},
};

// The picture of the weekly fair. It is shown at four times its size.
Picture Notice() {
    constexpr float PI = 3.14159265f;
    constexpr uint32_t CLOTH[] = {0xE26054, 0xFAC454, 0x568EE0, 0xB080E0};
    Picture p = Ground("town", 0, 250, 150);
    Thing(p, "shop", 58, 114);
    Thing(p, "tea_house", 194, 114);
    for (const int x : {5, 242}) p.Fill(x, 26, 3, 96, Rgb(0x7A5034));
    // The rope has 17 points from x = 7 to 243, which meet the posts at 5 and 242. It hangs from y
    // = 28 at both ends to 40 in the middle, at i = 8.
    const auto rope = [&](int i) { return Point{7 + float(i) * 14.75f, 28 + 12 * std::sin(PI * float(i) / 16)}; };
    for (int i = 0; i < 16; ++i) {
        const Point from = rope(i), to = rope(i + 1);
        // A pennant is 2 pixels shorter than its piece of rope at each end, which separates it
        // from its neighbours, and its tip is 11 below the middle. The rope is drawn afterwards,
        // over its upper edge.
        p.Shape({{from.x + 2, from.y}, {to.x - 2, to.y}, {(from.x + to.x) / 2, (from.y + to.y) / 2 + 11}},
                Rgb(CLOTH[i % 4]));
        p.Line(int(from.x), int(from.y), int(to.x), int(to.y), Rgb(0x5A4660));
    }
    Thing(p, "lamp_lit", 126, 102);
    Thing(p, "cart", 216, 134);
    Thing(p, "tea_baskets", 34, 132);
    Person(p, "Npc_Berry", 80, 126);
    Person(p, "Npc_Luo", 172, 124);
    Creature(p, "1071", 126, 148);
    return p;
}

}  // namespace

// The callback only stores functions. Drawing a scene right here could miss pictures, since the
// order in which the sets of different files are initialised is not fixed.
static Set mall("Mall", [](Set& set) {
    for (int step = 0; step < 5; ++step)
        set.AddTo("Common", "mall_dew_" + std::to_string(step + 1), [=] { return Heap(step, Drop); });
    // Coins have four heaps and skip the single piece: step + 1 makes the first one a heap of two.
    for (int step = 0; step < 4; ++step)
        set.AddTo("Common", "mall_coin_" + std::to_string(step + 1), [=] { return Heap(step + 1, Coin); });
    set.AddTo("Common", "mall_card_1", [] { return Card(Hex(0x6AA6EC), 1, false); });
    set.AddTo("Common", "mall_card_2", [] { return Card(Hex(0xB080E0), 3, false); });
    set.AddTo("Common", "mall_card_3", [] { return Card(Hex(0xE26054), 0, true); });
    set.AddTo("Textures", "summon_coin", [] { return Show(bells[0], 44, 270, 90); });
    set.AddTo("Textures", "summon_dew", [] { return Show(bells[1], 14, 270, 90); });
    for (int i = 0; i < 3; ++i)
        set.AddTo("Textures", "summon_things_" + std::to_string(i + 1), [=] { return Show(stalls[i], 66, 179, 46); });
    // Row 130 of the ground is the lower edge here too, as 64 + 66 = 130. The scene is drawn at
    // 430 x 66 and doubled as a whole.
    for (int i = 0; i < 4; ++i)
        set.AddTo("Textures", "activity_banner_0" + std::to_string(i + 1),
                  [=] { return Show(weeks[i], 64, 430, 66).Scaled(2); });
    set.AddTo("Textures", "offer_fair", [] { return Fair(290, 80); });
    set.AddTo("Textures", "banner_fair", [] { return Fair(430, 66); });
    set.AddTo("Textures", "offer_dew", [] { return Shore(290, 80); });
    set.AddTo("Textures", "banner_dew", [] { return Shore(430, 66); });
    set.AddTo("Textures", "offer_dusk", [] { return Dusk(290, 80); });
    set.AddTo("Textures", "banner_dusk", [] { return Dusk(430, 66); });
    set.AddTo("Textures", "notice_fair", &Notice);
});
