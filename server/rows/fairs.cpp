#include "Fairs.h"

#include "Table.h"
#include "activities.h"

struct Terms {
    int fromLevel;
    bool (*isOn)(Player& player);
};
static std::map<int, Terms>& Fairs() {  // by number
    static std::map<int, Terms> fairs;
    return fairs;
}
Fair::Fair(ActivityType type, int fromLevel, bool (*isOn)(Player& player)) { Fairs()[type] = {fromLevel, isOn}; }

namespace {

ActSwitchSC Switches(Session& session) {
    ActSwitchSC switches;
    for (const auto& [type, terms] : Fairs())
        switches.actSwitchInfo.push_back(
            {.type = type,
             .isOpen = session.player.info.level >= terms.fromLevel && (!terms.isOn || terms.isOn(session.player))});
    return switches;
}

}  // namespace

SERVER_ROWS(fairs) { table.Tells<ActSwitchSC>(&Switches); }
