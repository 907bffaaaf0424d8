#include "Fairs.h"

#include "Table.h"
#include "activities.h"

static std::map<int, int>& Fairs() {  // levels by number
    static std::map<int, int> fairs;
    return fairs;
}
Fair::Fair(int type, int fromLevel) { Fairs()[type] = fromLevel; }

namespace {

ActSwitchSC Switches(Session& session) {
    ActSwitchSC switches;
    for (const auto& [type, level] : Fairs())
        switches.actSwitchInfo.push_back({.type = type, .isOpen = session.player.info.level >= level});
    return switches;
}

}  // namespace

SERVER_ROWS(fairs) { table.Tells<ActSwitchSC>(ProtocolId::E_ACTIVITY_SWITCH_7140, &Switches); }
