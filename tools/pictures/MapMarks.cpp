// Marks of maps: above people who have a task, and places and players on the area map.
#include "Interface.h"

namespace {

enum class Sign { Calls, Asks };  // "!" for a new task, "?" for one to hand in

// A small speech bubble that points down.
Picture Bubble(Sign sign, Rgba ink) {
    // The canvas leaves a free pixel beside and above the plate for the outline. The plate covers
    // rows 1 to 13 and the flat top of the tail lies at y 14, just where the plate ends, so the
    // two join without a gap.
    Picture pic(16, 19);
    Plate(pic, 1, 1, 14, 13, 2, Paper).Shape({{5, 14}, {11, 14}, {8, 17.5f}}, Paper);
    if (sign == Sign::Calls) pic.Pixels(6, 3, {"ii", "ii", "ii", "ii", "ii", "  ", "ii", "ii"}, {{'i', ink}});
    else pic.Pixels(5, 3, {" iii ", "ii ii", "   ii", "  ii ", "  ii ", "     ", "  ii ", "  ii "}, {{'i', ink}});
    return pic.Outline().Scaled(2);
}

Picture Dot(Colour colour, int size) {
    // Half the size serves as the centre and, less 1.2, as the radius, which leaves room for the
    // outline: size 13 gives centre 6.5 and radius 5.3.
    const float half = float(size) / 2;
    return Picture(size).Ball(half, half, half - 1.2f, half - 1.2f, colour, 0, {.glow = 0.2f}).Outline().Scaled(2);
}

Picture Pin(Colour colour) {
    // The spike comes first so that the ball, which reaches down to y 14.5, covers its flat top at
    // y 9.
    return Picture(18, 22)
        .Spike({4, 9}, {9, 20}, {14, 9}, colour)
        .Ball(9, 8, 6.5f, 6.5f, colour)
        .Ball(9, 8, 2.4f, 2.4f, Hex(0xF8F4F0), 0, {.line = false, .glow = 0.3f})
        .Outline()
        .Scaled(2);
}

const Rgba Faint = Rgb(0xA89C94);

Set marks("MapMarks", [](Set& set) {
    const auto add = [&](const char* name, std::function<Picture()> draw) {
        set.AddTo("Common", name, std::move(draw));
    };
    add("side_receive", [] { return Bubble(Sign::Calls, Blue); });
    // Names.cpp draws task_type_6 and task_type_1 from side_finish and main_finish by name. A
    // rename here must be made there too, or Drawn throws.
    add("side_finish", [] { return Bubble(Sign::Asks, Blue); });
    add("main_finish", [] { return Bubble(Sign::Asks, Red); });
    add("main_unfinish", [] { return Bubble(Sign::Asks, Faint); });
    add("exclamation_bg", [] { return Bubble(Sign::Calls, Red); });
    add("self", [] { return Dot(Hex(0xF8C040), 13); });
    add("other_player", [] { return Dot(Hex(0x58A0E8), 9); });
    add("npc", [] { return Dot(Hex(0x70C860), 9); });
    add("MapPoint_Grass", [] { return Dot(Hex(0x70C860), 8); });
    add("MapPoint_Gray", [] { return Dot(Hex(0xB0A49C), 8); });
    add("map_05", [] { return Pin(Hex(0xB0A49C)); });
    add("map_08", [] { return Pin(Hex(0xF8C040)); });
});

}  // namespace
