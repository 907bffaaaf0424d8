// Features that open when the player reaches a level.
#include "PlayerLevels.h"
#include "Router.h"
#include "Tables.h"
#include "backpack_and_item_use.h"
#include "feature_opening.h"
#include "personality_badges_system_activation.h"
#include "player_level_table.h"

namespace {

// For each feature type of the tables, the field that tells whether the feature is still closed.
const std::map<int, int32_t GetModuleInfoSC::*> s_features = {{1, &GetModuleInfoSC::training},
                                                              {2, &GetModuleInfoSC::achievement},
                                                              {3, &GetModuleInfoSC::dayTask},
                                                              {4, &GetModuleInfoSC::social},
                                                              {5, &GetModuleInfoSC::hunting},
                                                              {6, &GetModuleInfoSC::boss},
                                                              {7, &GetModuleInfoSC::arena},
                                                              {8, &GetModuleInfoSC::allianceCompetitive},
                                                              {9, &GetModuleInfoSC::friendlyShop},
                                                              {10, &GetModuleInfoSC::staticExchange},
                                                              {11, &GetModuleInfoSC::shiningExchange},
                                                              {12, &GetModuleInfoSC::miracleExchagne},
                                                              {13, &GetModuleInfoSC::summon},
                                                              {15, &GetModuleInfoSC::optionalTask},
                                                              {16, &GetModuleInfoSC::champion},
                                                              {17, &GetModuleInfoSC::alliance}};

// Features that have opened without the player having seen the announcement yet.
struct OpenedFeatures {
    std::vector<int> types;
    static constexpr const char* NAME = "openedFeatures";
    template <class V>
    void Each(V& v) {
        v(types);
    }
};

}  // namespace

int GetOpeningLevel(int feature) {
    for (const auto& row : GetTable<XwPersonalityInfo>("Personality").m_localSystemActiveInfoList)
        if (row.m_systemType == feature) return row.m_activeAccountLv;
    return 1;
}

void RaiseLevel(Player& player) {
    const auto& levels = GetTable<XwLocalUserData>("userData").m_expInfoList;
    const int before = player.info.level;
    while (player.info.level < int(levels.size())) {
        const int needed = levels[size_t(player.info.level - 1)].m_exp;
        if (player.CountItem(Player::EXPERIENCE) < needed) break;
        player.AddItem({.itemId = Player::EXPERIENCE, .itemCount = -needed});
        ++player.info.level;
    }
    if (player.info.level > before) {  // each level brings some stamina
        constexpr int STAMINA_PER_LEVEL = 5;
        ItemMsg stamina{.itemId = Player::TIRED, .itemCount = STAMINA_PER_LEVEL * (player.info.level - before)};
        player.AddItem(stamina);
        stamina.itemRemain = player.CountItem(Player::TIRED);
        player.Push(UpdataItemMsgSC{.itemList = {stamina}, .showType = 1});
    }
    OpenModuleSC opened;
    for (const auto& [feature, closed] : s_features)
        if (const int level = GetOpeningLevel(feature); level > before && level <= player.info.level)
            opened.moduleId.push_back(feature);
    if (opened.moduleId.empty()) return;
    auto& waiting = player.Get<OpenedFeatures>().types;
    waiting.insert(waiting.end(), opened.moduleId.begin(), opened.moduleId.end());
    player.Push(ProtocolId::E_OPEN_MODULE_MSG_6702, opened);
}

SERVER_HANDLERS(features) {
    router.OnEnter([](Session& session) {
        GetModuleInfoSC info;
        for (const auto& [feature, closed] : s_features)
            info.*closed = GetOpeningLevel(feature) > session.player.info.level;
        session.Push(info);
        const auto& waiting = session.player.Get<OpenedFeatures>().types;
        if (!waiting.empty()) session.Push(OpenModuleSC{.moduleId = waiting});
    });
    router.On<CompleteModuleCS>([](Session& session, const CompleteModuleCS& request) {
        if (std::erase(session.player.Get<OpenedFeatures>().types, request.moduleId) == 0)
            return session.Error("这个还没开张。");
        session.Reply();
    });
}
