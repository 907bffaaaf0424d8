#include "LiveEvents.h"
#include "Router.h"
#include "activities.h"

struct Terms {
    int fromLevel;
    bool (*isOn)(Session& session);
};
static std::map<int, Terms>& LiveEvents() {  // by ActivityType
    static std::map<int, Terms> events;
    return events;
}
LiveEvent::LiveEvent(ActivityType type, int fromLevel, bool (*isOn)(Session& session)) {
    LiveEvents()[type] = {fromLevel, isOn};
}

namespace {

ActSwitchSC Switches(Session& session) {
    ActSwitchSC switches;
    for (const auto& [type, terms] : LiveEvents())
        switches.actSwitchInfo.push_back(
            {.type = type,
             .isOpen = session.player.info.level >= terms.fromLevel && (!terms.isOn || terms.isOn(session))});
    return switches;
}

}  // namespace

SERVER_HANDLERS(fairs) { router.PushOnChange<ActSwitchSC>(&Switches); }
