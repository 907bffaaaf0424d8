// Pictures whose names are given by the game's code and tables. Most are the same as other pictures in Common; the rest
// are drawn here.
#include "Interface.h"

namespace {

const Colour Gold = Hex(0xF2BC3C), Silver = Hex(0xC0CCDC), Copper = Hex(0xD08850), Wood = Hex(0xB07A50),
             Snow = Hex(0xF8F4F0), Crimson = Hex(0xE0503E), Sky = Hex(0x6AA6EC), Leaf = Hex(0x62BE5C);
constexpr Look Soft{.line = false}, Glow{.glow = 0.2f};

struct Same {
    std::string name, as;  // `name` is the same picture as `as`: a picture in Common, or an item's number
    // Without a border, no line for the name is added to Common.txt.
    std::optional<Border> border = {};
};
constexpr Border SlotBorder{9, 9, 9, 9}, RowBorder{5, 5, 5, 5}, TabBorder{5, 5, 12, 4}, BarBorder{1, 1, 2, 1},
    BigBarBorder{1, 1, 3, 1};

// Gathers the fixed pairs, then the features by type, then the names built from colours and
// qualities. The result only pairs names; nothing is drawn here. An entry must not lead back to
// its own name, or Drawn could find that entry and call itself without end.
std::vector<Same> SameAs() {
    std::vector<Same> names{
        {"btn_bg_blue", "btn_blue", KeyBorder},
        {"btn_bg_green", "btn_green", KeyBorder},
        {"btn_bg_red", "btn_gold", KeyBorder},
        {"little_btn_green", "btn_green", KeyBorder},
        {"little_btn_red", "btn_red", KeyBorder},
        {"setting_red_bg", "btn_red", KeyBorder},
        {"setting_bule_bg", "btn_blue", KeyBorder},
        {"map_btn1", "btn_green", KeyBorder},
        {"CharageGray", "btn_gray", KeyBorder},
        {"chatacter_btn_bg01", "tab_off", TabBorder},
        {"chatacter_btn_bg02", "tab_on", TabBorder},
        {"slice_bg", "row", RowBorder},
        {"slice_bg1", "row", RowBorder},
        {"slice_bg2", "row", RowBorder},
        {"slice_bg_189", "row_chosen", RowBorder},
        {"slice_bg_190", "row", RowBorder},
        {"slice_bg_b1", "row", RowBorder},
        {"slice_bg_b2", "row", RowBorder},
        {"slice_bg_b4", "row_chosen", RowBorder},
        {"slice_bg_b5", "row_chosen", RowBorder},
        {"formation_empty_slot", "slot_empty", SlotBorder},
        {"eq_quality_frame_empty", "slot_empty", SlotBorder},
        {"eq_quality_frame_darkblue", "slot_3", SlotBorder},
        {"quality_bg_0", "slot_empty", SlotBorder},
        {"slider_fg_green", "bar_green", BarBorder},
        {"slider_fg_red", "bar_red", BarBorder},
        {"slider_fg_blue", "bar_blue", BarBorder},
        {"slider_fg_pink", "bar_violet", BarBorder},
        {"slider_fg_drakblue", "bar_blue", BarBorder},
        {"slider_fg_bluegreen", "bar_exp", BarBorder},
        // symbols of tasks, by their type
        // clang-format off
        {"task_type_1", "main_finish"}, {"task_type_2", "clock"}, {"task_type_3", "medal_1"}, {"task_type_4", "hud_quest"},
        {"task_type_5", "hud_guild"}, {"task_type_6", "side_finish"}, {"task_type_7", "hud_map"}, {"task_type_8", "pin"},
        {"QuestType_01", "hud_battle"}, {"QuestType_02", "hud_gift_bag"}, {"QuestType_03", "hud_chat"},
        {"QuestType_05", "hud_guild"}, {"QuestType_06", "hud_target"}, {"QuestType_09", "hud_creature"},
        {"QuestType_11", "hud_adventure"}, {"QuestType_13", "hud_stages"}, {"QuestType_16", "hud_ranking"},
        {"QuestType_22", "hud_map"}, {"QuestType_23", "bell"}, {"QuestType_39", "hud_summon"},
        {"QuestType_42", "hud_shop"}, {"QuestType_44", "medal_1"}, {"QuestType_52", "hud_quest"},
        {"QuestType_95", "bell"}, {"QuestType_106", "hud_guild"}, {"QuestType_38", "hud_battle"}, {"QuestType_40", "hud_rank_coin"},
        {"QuestType_51", "hud_stages"}, {"QuestType_57", "hud_rank_all"}, {"QuestType_66", "hud_home"}, {"QuestType_67", "hud_bag"},
        {"QuestType_69", "hud_learn"}, {"QuestType_70", "hud_sparkle"}, {"QuestType_77", "hud_team"}, {"QuestType_96", "hud_theme"},
        {"QuestType_99", "hud_daily_gift"}, {"QuestType_126", "hud_guild"},
        // clang-format on
        {"sys_bg08", "medal_1"},
        {"sys_bg07", "medal_2"},
        {"sys_bg06", "medal_3"},
        {"rank_1", "medal_1"},
        {"rank_2", "medal_2"},
        {"rank_3", "medal_3"},
        {"sys_bg_03", "arrow_right"},
        {"star_07", "star"},
        {"star_08", "star_red"},
        {"star_04", "star"},
        {"reward_star_01", "star_empty"},
        {"reward_star_02", "star"},
        {"locked", "lock"},
        {"hp", "health"},
        {"atk", "strength"},
        {"def", "guard"},
        {"satk", "spirit"},
        {"sdef", "spirit_guard"},
        {"icon_003", "health"},
        {"icon_004", "strength"},
        {"icon_005", "guard"},
        {"icon_006", "spirit"},
        {"icon_007", "spirit_guard"},
        {"icon_008", "speed"},
        // effects that strengthen the four masters in their fights
        {"400400001", "health"},
        {"400400003", "strength"},
        {"400400004", "guard"},
        {"400400007", "plus"},
        {"common_icon_gold", "coin"},
        {"common_icon_crystal", "dew"},
        {"show_btn_bg01", "hud_fold"},
        {"show_btn_bg02", "hud_fold"},
        {"dup_chat", "hud_creature"},
        {"dup_change", "hud_fold"},
        {"show_01", "arrow_left"},
        {"hide_01", "arrow_right"},
        {"battle_speed1", "speed_1"},
        {"battle_speed2", "speed_2"},
        {"battle_speed3", "speed_3"},
        {"battle_icon_bag", "hud_bag"},
        {"battle_icon_skill", "hud_battle"},
        {"battle_icon_sprite", "hud_creature"},
        {"prepare", "check"},
        {"map_04", "pin"},
        {"HaveCatch", "bell"},
        {"HaveKill", "cross"},
        {"dialog_bg", "hud_chat"},
        {"pickup_bg", "hud_touch"},
        {"fishing_bg", "hud_touch"},
        {"addfriend_bg", "hud_friends"},
        {"checkplayer_bg", "hud_zoom"},
        {"vs_bg", "hud_battle"},
        {"make_point", "health"},
        {"teamFlag1", "flag"},
        {"marking_1", "health"},
        {"marking_2", "hud_guild"},
        {"default_info_icon", "info"},
        {"xs_bg_06", "radio_on"},
        {"xs_bg_07", "radio_off"},
        {"GlYesBg02", "health"},
        {"GlNoBg02", "cross"},
        {"nurturance_13", "hud_treasure"},
        {"nurturance_14", "hud_treasure"},
        {"send_bg", "send"},
        {"get_bg", "check"},
        {"geted_bg", "check_on"},
        {"send_skill_1", "star"},
        {"send_skill_2", "speed"},
        {"send_skill_3", "guard"},
        {"send_skill_4", "health"},
        // what the player can learn
        // clang-format off
        {"talent_1", "pin"}, {"talent_2", "bell"}, {"talent_3", "sound_on"}, {"talent_4", "speed"}, {"talent_5", "strength"},
        {"talent_6", "guard"}, {"talent_7", "health"}, {"talent_8", "spirit"}, {"talent_9", "star"},
        {"topgrade0", "crown"}, {"topgrade1", "crown"},
        // clang-format on
        {"title_2", "bell"},
        {"title_4", "crown"},
        {"title_5", "hud_home"},
        {"title_6", "hud_run"},
        {"title_7", "strength"},
        {"work_2", "hud_events"},
        // buttons of the creature and research windows
        {"feed", "100800002"},
        {"release", "100300014"},
    };
    // The features that open at certain levels, by their type. Those with a button on the main screen have its picture,
    // the others that of an item.
    // clang-format off
    const std::pair<int, const char*> features[] = {
        {1, "101000001"}, {2, "100900002"}, {3, "hud_quest"}, {4, "hud_friends"}, {5, "101700008"}, {6, "110000013"},
        {7, "100000008"}, {8, "100000012"}, {9, "hud_shop"}, {13, "hud_summon"}, {15, "100950007"}, {16, "100600006"},
        {17, "hud_guild"}, {18, "101900001"}, {19, "100000005"}, {21, "100000016"}, {22, "110000007"},
        {23, "hud_wheel"}, {24, "100600007"}, {25, "101700002"}, {28, "100950001"}, {29, "hud_bond"},
        {30, "100600008"}, {31, "100200012"}, {32, "110000012"}, {33, "100600009"}, {35, "103000003"},
        {36, "100400011"}, {37, "100000015"}, {38, "100500006"}, {39, "100600003"}, {41, "110001008"},
        {42, "100700001"}, {43, "hud_ranking"}, {44, "100400024"}, {45, "103200002"}, {46, "100300003"},
        {47, "101000003"}, {48, "103000016"}, {49, "103000012"}, {50, "hud_handbook"}, {51, "100600001"},
        {52, "hud_learn"}, {53, "100000207"}, {54, "hud_mount"}, {57, "hud_home"}, {58, "101200011"},
        {60, "100000018"}, {62, "110000005"}, {63, "101000002"}, {64, "110000018"}, {65, "110000019"},
        {66, "101300001"}, {67, "110000006"}, {68, "110000022"}, {1007, "110000001"}, {2001, "100600015"},
        {2003, "hud_bag"}, {2005, "100900006"}, {2007, "hud_mystic_shop"}, {2008, "hud_map"},
    };
    // clang-format on
    for (const auto& [type, as] : features) names.push_back({"function_open_" + std::to_string(type), as});
    const char* colours[] = {"white", "green", "blue", "purple", "orange", "red"};
    const int steps[] = {1, 2, 4, 7, 11, 16};  // the lowest creature quality that has each colour
    // One index ties together a colour, a quality step and a slot. For i = 2,
    // eq_quality_frame_blue, quality_blue and quality_bg_4 all show slot_3. The first colour is
    // called white in one family of names but normal in the other.
    for (int i = 0; i < 6; ++i) {
        std::string slot = "slot_" + std::to_string(i + 1);
        names.push_back({std::string("eq_quality_frame_") + colours[i], slot, SlotBorder});
        names.push_back({std::string("quality_") + (i ? colours[i] : "normal"), slot, SlotBorder});
        names.push_back({"quality_bg_" + std::to_string(steps[i]), slot, SlotBorder});
    }
    // The large bars are copied from bar_big_ and the small ones from bar_, each with the border
    // that suits its thickness.
    for (const char* colour : {"green", "yellow", "red"}) {
        names.push_back({std::string("hp_bar_") + colour, std::string("bar_big_") + colour, BigBarBorder});
        names.push_back({std::string("small_hp_bar_") + colour, std::string("bar_") + colour, BarBorder});
    }
    return names;
}

// Looks a picture up by folder and name in all sets and draws the first match. It is called from
// within draw functions, so the search happens when a picture is drawn and not when it is added;
// the order in which the sets are filled does not matter to it.
Picture Drawn(const std::string& name) {
    constexpr int SIZE = 76;  // of the pictures of buttons, which are a little larger than those of items
    // A name that starts with a digit is sought among the items only. A picture in Common such as
    // 400400001 can therefore be a copy, but not the source of one.
    const bool isItem = std::isdigit(name[0]);
    for (Set* set : Set::All())
        for (const Set::Entry& entry : set->entries) {
            if (entry.folder != (isItem ? "Items" : "Common") || entry.name != name) continue;
            const Picture pic = entry.draw();
            // An item is centred on the larger canvas, so that it takes as much room as a button's
            // picture: one 64 wide would start at column 6. Pictures from Common are returned as
            // they are.
            return isItem ? Picture(SIZE).Draw(pic, (SIZE - pic.Width()) / 2, (SIZE - pic.Height()) / 2) : pic;
        }
    // A misspelt name stops the work here instead of leaving an empty picture behind.
    throw std::runtime_error("no picture " + name);
}

Picture Faded(Picture pic) {  // not chosen, or not available
    // Works on its own copy of the picture. Fully clear pixels are skipped, so the shape keeps its
    // edges and only the colours change.
    for (int y = 0; y < pic.Height(); ++y)
        for (int x = 0; x < pic.Width(); ++x)
            if (Rgba c = pic.At(x, y); c.a) {
                // The brightness of the pixel, from 0 to 1, as the weights add up to 1; green
                // counts most, and pure green gives 0.6. It then picks a tone between a dark brown
                // and a pale cream, so light and dark parts can still be told apart.
                float light = (c.r * 0.3f + c.g * 0.6f + c.b * 0.1f) / 255;
                pic.Put(x, y, Mix(Rgb(0x6C5C60), Rgb(0xE8DCC8), light), Clear);
            }
    return pic;
}

Picture Frame(Rgba colour, int size) {  // a hollow frame around a slot
    Picture pic(size);
    // Each plate covers the inside of the one before, so the order matters. What stays visible is
    // one pixel of outline, two of colour and one more of outline, four in all. The last plate is
    // clear and makes the hole: for size 52 it is 44 wide.
    Plate(pic, 0, 0, size, size, 3, Outlined(colour));
    Plate(pic, 1, 1, size - 2, size - 2, 2, colour);
    pic.Fill(4, 1, size - 8, 1, Shade(colour, 1.3f));
    Plate(pic, 3, 3, size - 6, size - 6, 1, Outlined(colour));
    return Plate(pic, 4, 4, size - 8, size - 8, 0, Clear);
}

Picture Button(Rgba colour, int dots) {  // its holes show the rarity or the level of improvement
    Picture pic(20);
    pic.Ball(10, 10, 9, 9, Hex(colour), 0, Glow);
    // The row is chosen by the number of dots and lists the upper left corner of each. A dot is 2
    // by 2 pixels, so the single one at 9, 9 lies right around the centre at 10, 10.
    const std::pair<int, int> places[6][6] = {{},
                                              {{9, 9}},
                                              {{6, 9}, {12, 9}},
                                              {{9, 5}, {5, 12}, {13, 12}},
                                              {{6, 6}, {12, 6}, {6, 12}, {12, 12}},
                                              {{5, 5}, {13, 5}, {9, 9}, {5, 13}, {13, 13}}};
    // The limit of 5 applies to the count only, while the row is taken from dots itself, so
    // callers must pass 0 to 5. With 0 the loop does not run.
    for (int i = 0; i < std::min(dots, 5); ++i) pic.Fill(places[dots][i].first, places[dots][i].second, 2, 2, White);
    return pic.Outline();
}

// Both states have the same canvas and centre, so a lit dot can replace a dim one without a shift;
// it is larger as well as brighter.
Picture Dot(bool on) {
    Picture pic(12);
    return pic.Ball(6, 6, on ? 4.6f : 3.4f, on ? 4.6f : 3.4f, on ? Gold : Hex(0xC8B498), 0, Glow).Outline();
}

// The two ribbons run down to the same point, 12, 14, and are drawn first so that the disc hides
// their tips. The inner disc has no line and a stronger glow, which sets it off from the rim.
Picture Medal(Colour metal) {
    return Picture(24)
        .Spike({5, 1}, {12, 14}, {10, 1}, Crimson)
        .Spike({19, 1}, {12, 14}, {14, 1}, Sky)
        .Ball(12, 15, 7.6f, 7.6f, metal)
        .Ball(12, 15, 4, 4, metal, 0, {.line = false, .glow = 0.3f})
        .Outline();
}

// ---- Errands and jobs ----

Picture Errand(const std::string& what) {
    // Each branch below tests for one name and draws on this canvas; a name without a branch would
    // give an empty picture.
    Picture p(32);
    if (what == "send_1")
        p.Ball(16, 25, 14, 4, Sky).Box(6, 11, 20, 13, 2, Snow, Glow).Box(6, 7, 20, 7, 2, Snow, {.glow = 0.4f});  // tofu
    if (what == "send_2") {  // a windmill
        p.Box(11, 12, 10, 18, 1, Snow).Spike({9, 13}, {16, 4}, {23, 13}, Sky);
        // Four sails a quarter turn apart, as 1.57 is about half of pi. The start at 0.6 tilts the
        // cross, so the first sail ends near 25, 18. Each widens from 0.8 at the hub to 1.8 at the
        // tip.
        for (int i = 0; i < 4; ++i)
            p.Tube({{16, 12}, {16 + 11 * std::cos(i * 1.57f + 0.6f), 12 + 11 * std::sin(i * 1.57f + 0.6f)}}, 0.8f, 1.8f,
                   Gold);
    }
    // Each drop is a tube that swells from a thin tip to its full radius. The one with radius 5 at
    // y 22 has its tip at y 14. A small white mark on its left is the gleam.
    if (what == "send_3")  // drops
        for (auto [x, y, r] : {std::tuple(9.f, 12.f, 4.f), {22.f, 10.f, 3.f}, {17.f, 22.f, 5.f}})
            p.Tube({{x, y - r * 1.6f}, {x, y}}, 0.6f, r, Hex(0x74C8F4)).Fill(int(x - r / 2), int(y - 1), 1, 2, White);
    if (what == "work_1")
        p.Ball(16, 23, 13, 6, Hex(0xA8A0AC))
            .Ball(16, 18, 10, 5, Hex(0xC4BCC8))
            .Ball(16, 15, 4, 2, Hex(0xE8C870))
            .Tube({{25, 17}, {30, 15}, {30, 9}}, 1.4f, 1.4f, Wood);
    if (what == "work_3") {  // a torn umbrella
        // The canopy is a full ball from y 5 to 25, and clearing rows 16 to 25 leaves its upper
        // half as a dome.
        p.Tube({{16, 8}, {16, 27}, {20, 29}, {22, 26}}, 1.1f, 1.1f, Wood)
            .Ball(16, 15, 14, 10, Crimson)
            .Fill(0, 16, 32, 10, Clear);
        // The clearing also removed the handle in those rows, so its lower part is drawn again.
        // The patch and the tears follow, as they must lie on top of the canopy.
        p.Tube({{16, 16}, {16, 27}, {20, 29}, {22, 26}}, 1.1f, 1.1f, Wood)
            .Box(20, 8, 6, 6, 1, Gold)
            .Line(11, 7, 8, 15, Rgb(0xA83838))
            .Line(16, 5, 16, 15, Rgb(0xA83838));
    }
    if (what == "title_1")
        p.Tube({{16, 28}, {16, 16}}, 1.4f, 1.2f, Leaf)
            .Ball(10, 12, 7, 4, Leaf, 0.5f)
            .Ball(22, 12, 7, 4, Hex(0x8CD864), -0.5f);  // a sprout
    // The hull is the lower part of a ball: the clearing removes rows 12 to 20 and leaves a flat
    // deck at 21. The mast and sail must come after it, or they would be cut away too. The mast
    // ends at y 21, right on the deck.
    if (what == "title_3")
        p.Ball(16, 22, 13, 6, Wood)
            .Fill(0, 12, 32, 9, Clear)
            .Box(15, 5, 2, 16, 0.5f, Wood)
            .Spike({17, 5}, {28, 17}, {17, 18}, Snow, Glow);  // a ferry
    return p.Outline();
}

}  // namespace

static Set names("Names", [](Set& set) {
    // Collects a line for each picture with a border while the names are added, and is handed over
    // as one text at the end.
    std::string borders;
    // For pictures drawn here at half size; each is doubled when it is drawn. Copies made by Drawn
    // do not go through this, because their sources are scaled already and would be doubled twice.
    auto add = [&](std::string name, auto draw) {
        set.AddTo("Common", std::move(name), [=] { return draw().Scaled(2); });
    };
    for (const Same& same : SameAs()) {
        // The function holds its own copy of the source name, since the list from SameAs is gone
        // after this loop.
        set.AddTo("Common", same.name, [as = same.as] { return Drawn(as); });
        // A source may come in several widths. The first belongs to the plain name, added above,
        // so it is skipped here; each other width gets a name that ends in @ and twice the width.
        // If btn_blue had 40 as a second width, btn_bg_blue@80 would copy btn_blue@80. With no
        // widths the loop does nothing.
        for (int width : WidthsOf(same.as)) {
            const std::string end = "@" + std::to_string(2 * width);
            if (width != WidthsOf(same.as)[0])
                set.AddTo("Common", same.name + end, [as = same.as + end] { return Drawn(as); });
        }
        // Only the plain name gets a border line here, not the names with a width.
        if (same.border) borders += BorderLine(same.name, *same.border);
    }
    // Greyed copies of finished pictures, so they too are added without scaling. Naming the type
    // of the first pair is enough for the rest of the list.
    for (auto [name, as] : {std::pair("invalid_lock", "lock"),
                            {"unPrepare", "check"},
                            {"GlYesBg01", "health"},
                            {"GlNoBg01", "cross"},
                            {"none_effect", "minus"},
                            {"sex_null", "radio_off"},
                            {"sys_bg14", "medal_2"}})
        set.AddTo("Common", name, [as = as] { return Faded(Drawn(as)); });

    // These three lists and Qualities are read with the same index, so their order must agree; the
    // colours and steps also match those in SameAs.
    const char* colours[] = {"white", "green", "blue", "purple", "orange", "red"};
    const int steps[] = {1, 2, 4, 7, 11, 16};
    const char* rare[] = {"pet_familiar", "pet_common", "pet_rare", "pet_epic", "pet_legend", "pet_extreme"};
    for (int i = 0; i < 6; ++i) {
        Rgba colour = Qualities[i];
        // The same frame goes under three names. For i = 2 they are eq_quality_frame_light_blue,
        // quality_frame_4 and quality__frame4, the last with two underscores in the middle and
        // none before the number.
        for (std::string name :
             {std::string("eq_quality_frame_light_") + colours[i], "quality_frame_" + std::to_string(steps[i]),
              "quality__frame" + std::to_string(steps[i])}) {
            add(name, [=] { return Frame(colour, 52); });
            borders += BorderLine(name, {5, 5, 5, 5});
        }
        // An arrow that points up, in one flat colour. Unlike the set in Marks.cpp, this one also
        // has an arrow for the first step, quality__arrow1.
        add("quality__arrow" + std::to_string(steps[i]), [=] {
            return Picture(14).Shape({{7, 1}, {13, 8}, {9, 8}, {9, 13}, {5, 13}, {5, 8}, {1, 8}}, colour).Outline();
        });
        // The plain stones have no hole and the super ones have one. They are numbered from 1 to
        // 6, hence i + 1.
        add("pStone_bg" + std::to_string(i + 1), [=] { return Button(colour, 0); });
        add("super_pStone_bg" + std::to_string(i + 1), [=] { return Button(colour, 1); });
        // The index is also the number of holes: pet_familiar has none and pet_extreme five, the
        // most that Button can show.
        add(rare[i], [=] { return Button(colour, i); });
        // Levels 1 to 5, with as many holes as the level. The number is that of Gold above,
        // written again because Button takes an Rgba and Gold is a Colour.
        if (i) add("improve_lv_" + std::to_string(i), [=] { return Button(Rgb(0xF2BC3C), i); });
    }
    // The steps begin at 1, so the loop does not make a frame for quality 0.
    add("quality_frame_0", [] { return Frame(Drab, 52); });
    add("pet_000", [] { return Button(Rgb(0xA8A0A0), 0); });
    add("improve_lv_point_gray", [] { return Dot(false); });
    for (const char* name : {"risker_white_bg1", "risker_white_bg3", "slider_node_green", "mount_node_light"})
        add(name, [] { return Dot(true); });
    for (const char* name : {"risker_white_bg2", "risker_white_bg4", "slider_node_emtpy", "mount_node_dark"})
        add(name, [] { return Dot(false); });
    // As large as the lit dot, so that it fits the same place.
    add("slider_node_red", [] { return Picture(12).Ball(6, 6, 4.6f, 4.6f, Crimson, 0, Glow).Outline(); });
    for (auto [name, metal] : {std::pair("bronze", Copper),
                               {"silver", Silver},
                               {"gold", Gold},
                               {"platina", Hex(0xE4F0F4)},
                               {"diamond", Hex(0x8CD8F8)}})
        add(std::string("task_ach_") + name, [metal = metal] { return Medal(metal); });
    // Each name here needs a branch in Errand. Other numbers of these series, such as work_2 and
    // title_2, are copies listed in SameAs. The functions keep just the pointer, which is enough
    // because string literals last as long as the program.
    for (const char* what : {"send_1", "send_2", "send_3", "work_1", "work_3", "title_1", "title_3"})
        add(what, [=] { return Errand(what); });
    // This must stay last: a border line added to the string afterwards would not be in the text
    // passed here.
    set.AddText("Common.txt", borders);
});
