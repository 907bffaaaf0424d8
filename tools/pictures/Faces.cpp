// The 24 emoticons of the chat, 30 pixels wide: Common/face_0 to face_23, each with three more animation frames,
// face_0_1 to face_0_3. They are composed of eyes, a mouth and something beside the face.
#include "Interface.h"

namespace {

using Rows = std::vector<std::string_view>;

const std::map<char, Rgba> inks{{'i', Rgb(0x4A2C3C)}, {'w', White},         {'r', Rgb(0xE05858)},
                                {'b', Rgb(0x6CB8F4)}, {'p', Rgb(0xF89098)}, {'y', Rgb(0xFFE070)}};

const std::map<std::string_view, Rows> eyes{
    // the left eye; the right one is mirrored
    {"open", {"ii", "ii", "ii", "ii"}},
    {"big", {"iii", "iwi", "iii", "iii"}},
    {"shut", {"    ", " ii ", "i  i"}},
    {"bowl", {"i  i", " ii ", "    "}},
    {"cross", {"ii  ", "  ii", "ii  "}},
    {"heart", {"r r", "rrr", " r "}},
    {"star", {"  w  ", "wwwww", " www ", " w w "}},
    {"angry", {"ii  ", " iii", "  ii", "  ii"}},
    {"dot", {"  ", "ii", "ii"}},
    {"spiral", {"iii", "i i", "iii"}},
};
const std::map<std::string_view, Rows> mouths{
    {"smile", {"i    i", " iiii "}},
    {"grin", {"iiiiiiii", "iwwwwwwi", " irrrri ", "  iiii  "}},
    {"flat", {"iiiii"}},
    {"frown", {" iiii ", "i    i"}},
    {"o", {" ii ", "irri", "irri", " ii "}},
    {"tongue", {"iiiiii", " irri ", "  rr  "}},
    {"wave", {" i  i ", "i ii i"}},
    {"small", {"ii"}},
    {"teeth", {"iiiiiiii", "iwiwiwwi", "iiiiiiii"}},
    {"kiss", {" i", "i ", " i"}},
};
const std::map<std::string_view, std::pair<std::pair<int, int>, Rows>> more{
    {"", {}},
    {"blush", {{3, 17}, {"ppp                ppp", "ppp                ppp"}}},
    {"tears", {{6, 16}, {"bb            bb", "bb            bb", "bb            bb", "bb            bb"}}},
    {"drop", {{24, 2}, {"  i  ", " ibi ", "ibbbi", "ibwbi", " iii "}}},
    {"sleep", {{20, 0}, {"wwwww    ", "   w www ", " ww    w ", "wwwww  ww", "      www"}}},
    {"vein", {{22, 2}, {" r  r ", "rr  rr", "      ", "rr  rr", " r  r "}}},
    {"note", {{23, 0}, {" iiiii", " i   i", " i   i", "ii  ii", "ii  ii"}}},
    {"love", {{22, 1}, {" rr rr ", "rwrrrrr", "rrrrrrr", " rrrrr ", "  rrr  ", "   r   "}}},
};

struct Face {
    std::string_view eyes, mouth, more;
    uint32_t skin = 0xFFD454;
};
// clang-format off
const Face faces[] = {
    {"open", "smile", ""}, {"shut", "grin", ""}, {"shut", "smile", "blush"}, {"heart", "grin", ""}, {"star", "o", ""}, {"open", "tongue", ""}, {"shut", "kiss", "love"}, {"open", "flat", ""},
    {"dot", "flat", "drop"}, {"bowl", "small", "sleep"}, {"open", "frown", ""}, {"bowl", "frown", "tears"}, {"shut", "o", "tears"}, {"angry", "frown", "vein", 0xF48C5C}, {"angry", "teeth", "vein", 0xF0705C}, {"cross", "grin", ""},
    {"big", "o", ""}, {"big", "small", "drop"}, {"spiral", "wave", "", 0xC4DC78}, {"open", "wave", "blush"}, {"shut", "grin", "note"}, {"dot", "wave", "", 0xA8C8EC}, {"big", "smile", "blush"}, {"cross", "frown", "drop"},
};
// clang-format on

void Stamp(Picture& p, int x, int y, const Rows& rows, bool mirrored = false) {
    for (size_t row = 0; row < rows.size(); ++row)
        for (size_t i = 0; i < rows[row].size(); ++i)
            if (auto ink = inks.find(rows[row][mirrored ? rows[row].size() - 1 - i : i]); ink != inks.end())
                p.Dot(x + int(i), y + int(row), ink->second);
}

// Draws a frame: the face nods, and what is beside it rises.
Picture Draw(const Face& face, int step) {
    constexpr int NODS[] = {0, 1, 0, -1};
    Picture p(30);
    p.Ball(14, 16, 12.5f, 12.5f, Hex(face.skin), 0, {.glow = 0.38f}).Outline();
    const Rows &eye = eyes.at(face.eyes), &mouth = mouths.at(face.mouth);
    int wide = int(eye[0].size()), top = 14 + NODS[step] - int(eye.size()) / 2;
    Stamp(p, 9 - wide / 2, top, eye);
    Stamp(p, 19 - (wide + 1) / 2, top, eye, true);
    Stamp(p, 14 - int(mouth[0].size()) / 2, 19 + NODS[step], mouth);
    const auto& [at, rows] = more.at(face.more);
    Stamp(p, at.first, std::max(0, at.second + (face.more == "blush" ? NODS[step] : step % 2)), rows);
    return p.Scaled(2);
}

Set set("Faces", [](Set& set) {
    for (size_t i = 0; i < std::size(faces); ++i)
        for (int step = 0; step < 4; ++step)
            set.AddTo("Common", "face_" + std::to_string(i) + (step ? "_" + std::to_string(step) : ""),
                      [=] { return Draw(faces[i], step); });
});

}  // namespace
