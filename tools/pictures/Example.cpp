#include "Sets.h"
static Picture Get(const std::string& name) {
    for (Set* set : Set::All())
        for (auto& e : set->entries)
            if (e.name == name) return e.draw();
    throw std::runtime_error(name);
}
static Set example("Example", [](Set& set) {
    const char* grounds[] = {"map_01_01",
                             "map_08_01",
                             "vnp_battleMap_grassplot",
                             "vnp_battleMap_town",
                             "vnp_battleMap_barley",
                             "vnp_battleMap_stones",
                             "vnp_battleMap_cave",
                             "vnp_battleMap_wood",
                             "vnp_battleMap_lake"};
    const char* foes[] = {"1013", "1033", "1062", "1073", "1053", "1093", "1112", "1043", "1131"};
    const char* own[] = {"1071", "1021", "1011", "1031", "1083", "1102", "1123", "1113", "1023"};
    for (int i = 0; i < 9; ++i)
        set.Add("b" + std::to_string(i), [=] {
            Picture p = Get(grounds[i]);
            Picture s = Get(std::string(grounds[i]) + "_stand");
            p.Draw(s, 176, 78).Draw(s, 32, 97);
            Picture f = Get("VNP_Monster_" + std::string(foes[i]) + "_00_front"),
                    o = Get("VNP_Monster_" + std::string(own[i]) + "_00_back");
            p.Draw(Get("shadow"), 210, 86).Draw(Get("shadow"), 65, 105);
            return p.Draw(f, 200, 35).Draw(o, 56, 54);
        });
});
