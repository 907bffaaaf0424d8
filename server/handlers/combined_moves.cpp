// Combined moves: if the player has creatures of both families of a pair, these deal more damage with the element of
// its move. The bonus grows with fights together and with what the player spends on the pair.
#include "combined_moves.h"

#include "CombinedMoves.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "combined_move_tables.h"
#include "skill_root.h"

namespace {

constexpr int MAX_FRIENDSHIP = 100, STEPS = 5;

const XwLocalSkillList& Skills() { return GetTable<XwLocalSkillList>("skill"); }
rec::List<CombineSkillInfo>& GetPairs(Player& player) { return player.Get<CombineSkillInfosSC>().csinfos; }

using Species = XwLocalCombineSkillInfo::CharacterInfo;
std::vector<CreatureId> Among(const std::vector<const Card*>& cards, const rec::List<Species>& species) {
    std::vector<CreatureId> ids;
    for (const Card* card : cards)
        if (FindRow(species, &Species::m_id, card->cardId)) ids.push_back(card->id);
    return ids;
}
// All creatures that belong to the pair; empty if one of the two families is missing.
std::vector<CreatureId> GetMembers(const std::vector<const Card*>& cards, const XwLocalCombineSkillInfo& pair) {
    std::vector<CreatureId> members = Among(cards, pair.m_firstCharacterInfoList);
    const std::vector<CreatureId> others = Among(cards, pair.m_secondCharacterInfoList);
    if (members.empty() || others.empty()) return {};
    members.insert(members.end(), others.begin(), others.end());
    return members;
}
std::vector<const Card*> GetAll(const Player& player) {
    std::vector<const Card*> all;
    for (const Card& card : player.cards) all.push_back(&card);
    return all;
}

const Bonuses s_pairs([](Session& session, std::vector<Bonus>& all) {
    for (const CombineSkillInfo& known : GetPairs(session.player)) {
        const auto pair = FindRow(Skills().m_combineSkillList, &XwLocalCombineSkillInfo::m_groupId, known.groupId);
        const auto level =
            FindRow(Skills().m_combineSkillUpgradeList, &XwLocalCombineSkillUpgradeInfo::m_level, known.level);
        const auto move = pair ? FindMove(pair->m_skillId) : nullptr;
        const int step = known.value * STEPS / MAX_FRIENDSHIP;
        if (!level || !move || !step) continue;
        const float more = 1 + float(level->m_damageBonus * step) / float(100 * STEPS);
        for (const CreatureId member : GetMembers(GetAll(session.player), *pair))
            all.push_back(
                {.stat = BonusType::DEALT_WITH, .value = more, .element = move->m_elementType, .creature = member});
    }
});

}  // namespace

void RaisePairFriendship(Player& player) {
    std::vector<const Card*> team;
    for (const Card* card : player.GetTeam()) team.push_back(card);
    for (CombineSkillInfo& known : GetPairs(player)) {
        const auto pair = FindRow(Skills().m_combineSkillList, &XwLocalCombineSkillInfo::m_groupId, known.groupId);
        if (pair && known.value < MAX_FRIENDSHIP && !GetMembers(team, *pair).empty()) ++known.value;
    }
}

SERVER_HANDLERS(combined_moves) {
    router.PushOnChange<CombineSkillInfosSC>([](Session& session) {
        auto& pairs = GetPairs(session.player);
        for (const auto& pair : Skills().m_combineSkillList)
            if (!FindRow(pairs, &CombineSkillInfo::groupId, pair.m_groupId) &&
                !GetMembers(GetAll(session.player), pair).empty())
                pairs.push_back({.groupId = pair.m_groupId, .level = 1});
        return session.player.Get<CombineSkillInfosSC>();
    });

    router.On<UpCombineSkillCS>([](Session& session, const UpCombineSkillCS& request) {
        auto& pairs = GetPairs(session.player);
        const auto known = std::ranges::find(pairs, request.groupId, &CombineSkillInfo::groupId);
        const auto pair = FindRow(Skills().m_combineSkillList, &XwLocalCombineSkillInfo::m_groupId, request.groupId);
        if (known == pairs.end() || !pair || GetMembers(GetAll(session.player), *pair).empty())
            return session.Error("还差一只。");
        const auto next =
            FindRow(Skills().m_combineSkillUpgradeList, &XwLocalCombineSkillUpgradeInfo::m_level, known->level + 1);
        if (!next || known->level >= session.player.info.level) return session.Error("再练也就这样了。");
        if (!session.Pay({{Player::GOLD, next->m_goldCost}, {next->m_itemId, next->m_itemCost}})) return;
        ++known->level;
        session.Reply();
    });
}
