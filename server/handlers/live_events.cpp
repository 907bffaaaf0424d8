#include "LiveEvents.h"
#include "PlayerLevels.h"
#include "Router.h"
#include "activities.h"

struct Terms {
    int fromLevel;
    SystemType feature;  // 0 if none
    LiveEvent::Test isOn;
};
static std::map<int, Terms>& LiveEvents() {  // by ActivityType
    static std::map<int, Terms> events;
    return events;
}
LiveEvent::LiveEvent(ActivityType type, int fromLevel, Test isOn) { LiveEvents()[type] = {fromLevel, {}, isOn}; }
LiveEvent::LiveEvent(ActivityType type, SystemType feature, Test isOn) { LiveEvents()[type] = {0, feature, isOn}; }

namespace {

ActSwitchSC Switches(Session& session) {
    ActSwitchSC switches;
    for (const auto& [type, terms] : LiveEvents())
        switches.actSwitchInfo.push_back(
            {.type = type,
             .isOpen = GetFeatureLevel(session.player) >=
                           (terms.feature ? GetOpeningLevel(terms.feature) : terms.fromLevel) &&
                       (!terms.isOn || terms.isOn(session))});
    return switches;
}

}  // namespace

SERVER_HANDLERS(fairs) { router.PushOnChange<ActSwitchSC>(&Switches); }
