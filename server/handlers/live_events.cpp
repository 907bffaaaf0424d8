#include "LiveEvents.h"
#include "PlayerLevels.h"
#include "Router.h"
#include "activity.h"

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

bool LiveEvent::IsLevelReached(Player& player, ActivityType type) {
    static const std::map<int, int> s_formerLevels = {
        // see HadBefore()
        {ActivityType::E_SEVEN_TARGET, 5},       {ActivityType::E_QUARTERLYPASS, 8},
        {ActivityType::E_INVITE_REWARD_TYPE, 8}, {ActivityType::E_STAGE_ACTIVITY, 10},
        {ActivityType::E_LIMIT_MYTHICAL, 15},    {ActivityType::E_LUCK_REWARD, 16}};
    const auto former = s_formerLevels.find(type);
    if (former != s_formerLevels.end() && HadBefore(player, former->second)) return true;
    const Terms& terms = LiveEvents().at(type);
    return terms.feature ? HasFeature(player, terms.feature) : player.info.level >= terms.fromLevel;
}

namespace {

ActSwitchSC Switches(Session& session) {
    ActSwitchSC switches;
    for (const auto& [type, terms] : LiveEvents())
        switches.actSwitchInfo.push_back({.type = type,
                                          .isOpen = LiveEvent::IsLevelReached(session.player, ActivityType(type)) &&
                                                    (!terms.isOn || terms.isOn(session))});
    return switches;
}

}  // namespace

SERVER_HANDLERS(fairs) { router.PushOnChange<ActSwitchSC>(&Switches); }
