// Features that open when the player reaches a level.
#include "PlayerLevels.h"
#include "Router.h"
#include "Tables.h"
#include "backpack.h"
#include "feature_opening.h"
#include "feature_opening_tables.h"
#include "personality_root.h"
#include "user_data_root.h"

using enum SystemType;

namespace {

// For each feature that the server switches, the field that tells whether the feature is still closed.
const std::map<SystemType, int32_t GetModuleInfoSC::*> s_features = {
    {E_TRAINING, &GetModuleInfoSC::training},
    {E_ACHTASK, &GetModuleInfoSC::achievement},
    {E_DAYTASK, &GetModuleInfoSC::dayTask},
    {E_VNFRIEND, &GetModuleInfoSC::social},
    {E_HUNTING, &GetModuleInfoSC::hunting},
    {E_KING, &GetModuleInfoSC::boss},
    {E_BATTLE_CENTER, &GetModuleInfoSC::arena},
    {E_PVP, &GetModuleInfoSC::allianceCompetitive},
    {E_VNSHOP, &GetModuleInfoSC::friendlyShop},
    {E_FIXED_EXCHANGE, &GetModuleInfoSC::staticExchange},
    {E_FLICKER_EXCHANGE, &GetModuleInfoSC::shiningExchange},
    {E_WONDER_EXCHANGE, &GetModuleInfoSC::miracleExchagne},
    {E_VN_CAPSULE_EGG, &GetModuleInfoSC::summon},
    {E_BOUNTY_MISSION, &GetModuleInfoSC::optionalTask},
    {E_CHAMPION_ROAD, &GetModuleInfoSC::champion},
    {E_GUILD, &GetModuleInfoSC::alliance}};

constexpr int UNKNOWN = -1;  // in saved games of older versions

struct OpenedFeatures {
    std::vector<int> types;  // have opened, but the player hasn't seen the announcement yet
    int kept = UNKNOWN;      // the player's level after the last older version; 0 if they never played one
    SAVED("openedFeatures", types, kept)
};

const auto& Features() { return GetTable<XwPersonalityInfo>("Personality").m_localSystemActiveInfoList; }
RowPtr<XwLocalSystemActiveInfo> FindFeature(int type) {
    return FindRow(Features(), &XwLocalSystemActiveInfo::m_systemType, type);
}

}  // namespace

int GetOpeningLevel(SystemType feature) {
    const auto row = FindFeature(feature);
    return row ? row->m_activeAccountLv : 1;
}

bool HasFeature(Player& player, SystemType feature) {
    const auto row = FindFeature(feature);
    return !row || player.info.level >= row->m_activeAccountLv || HadBefore(player, row->m_formerLv);
}
bool HadBefore(Player& player, int formerLevel) {
    int& kept = player.Get<OpenedFeatures>().kept;
    // The last versions of 2026 stored up to 20 levels more.
    if (kept == UNKNOWN || kept > player.info.level) kept = player.info.level;
    return formerLevel > 0 && kept >= formerLevel;
}
void BeginFeatures(Player& player) { player.Get<OpenedFeatures>().kept = 0; }

void RaiseLevel(Player& player) {
    std::vector<SystemType> closed;
    for (const auto& [feature, field] : s_features)
        if (!HasFeature(player, feature)) closed.push_back(feature);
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
        player.Push(UpdataItemMsgSC{.itemList = {stamina}, .showType = SHOWN_ELSEWHERE});
    }
    OpenModuleSC opened;
    for (const SystemType feature : closed)
        if (HasFeature(player, feature)) opened.moduleId.push_back(feature);
    if (opened.moduleId.empty()) return;
    auto& waiting = player.Get<OpenedFeatures>().types;
    waiting.insert(waiting.end(), opened.moduleId.begin(), opened.moduleId.end());
    player.Push(opened);
}

SERVER_HANDLERS(features) {
    router.OnEnter([](Session& session) {
        GetModuleInfoSC info;
        for (const auto& [feature, closed] : s_features) info.*closed = !HasFeature(session.player, feature);
        for (const auto& row : Features())
            if (HadBefore(session.player, row.m_formerLv)) info.kept.push_back(row.m_systemType);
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
