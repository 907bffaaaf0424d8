#include "Fairs.h"

#include "Table.h"
#include "activities.h"

static std::map<int, int>& Fairs() {  // levels by number
    static std::map<int, int> fairs;
    return fairs;
}
Fair::Fair(int type, int fromLevel) { Fairs()[type] = fromLevel; }

namespace {

struct FairsShown {  // not kept between runs: every session is told anew
    int level = 0;
    static constexpr const char* NAME = "fairsShown";
    template <class V>
    void Each(V&) {}
};

ActSwitchSC Switches(const Player& player) {
    ActSwitchSC switches;
    for (const auto& [type, level] : Fairs())
        switches.actSwitchInfo.push_back({.type = type, .isOpen = player.info.level >= level});
    return switches;
}

}  // namespace

SERVER_ROWS(fairs) {
    table.OnEnter([](Session& session) {
        session.player.Get<FairsShown>().level = session.player.info.level;
        session.Push(ProtocolId::E_ACTIVITY_SWITCH_7140, Switches(session.player));
    });
    table.After([](Session& session) {
        int& shown = session.player.Get<FairsShown>().level;
        if (shown && shown != session.player.info.level)
            session.player.Push(ProtocolId::E_ACTIVITY_SWITCH_7140, Switches(session.player));
        if (shown) shown = session.player.info.level;
    });
}
