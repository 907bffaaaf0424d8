// Evolution of creatures, and the chapters that lead to their last form.
#include "evolution.h"

#include "CreatureRemoval.h"
#include "Creatures.h"
#include "ItemType.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "World.h"
#include "evolution_tables.h"
#include "items_root.h"
#include "pets_root.h"
#include "scene_players.h"
#include "task.h"
#include "task_tables.h"

namespace {

const XwLocalCharacterList& Pets() { return GetTable<XwLocalCharacterList>("pets"); }

void Evolve(Session& session, Card& card, SpeciesId into) {
    const int hurt = MaxHealth(card) - card.hp;
    GetKnownSpecies(session.player);  // records the old species as known
    const Nature added = GetAddedStats(card);
    card.cardId = into;
    LeaveBench(session.player, card.id);  // its bench asks for the old species
    SetAddedStats(card, added);
    ArrangeMoves(session.player, card);  // the new species is good at other moves
    Strengthen(session.player, card);
    card.hp = std::max(1, MaxHealth(card) - hurt);
    if (card.following) {
        session.player.Get<World>().following = into;
        const ChangeFollowingPetSC grown{.playerId = session.player.info.id, .followingPetId = into};
        session.Push(grown);
        SendToArea(session, ChangeFollowingPetSC::MESSAGE, grown);
    }
    RecountCreatures(session.player);
    SendCard(session, card);
    session.Reply();
}

struct Chapters {  // power filled into the bells, by creature and chapter
    std::map<CreatureId, std::vector<int>> power;
    SAVED("chapters", power)
};

const RemovalHook s_chapters([](Session& session, const Card& gone) {
    session.player.Get<Chapters>().power.erase(gone.id);
});

RowPtr<XwLocalCharacterEvoNodeCond> GetChapter(int evolution, int number) {
    const auto needs =
        FindRow(Pets().m_characterEvolutionList, &XwLocalCharacterEvolutionCond::m_evolutionCondId, evolution);
    for (const auto& chapter : Pets().m_characterEvoNodeCondList)
        if (needs && chapter.m_conditionId == needs->m_conditionId && chapter.m_nodeSort == number) return &chapter;
    return nullptr;
}
RowPtr<XwLocalCharacterEvoNodeCond> GetChapter(const Card& card, int number) {
    const auto species = FindSpecies(card.cardId);
    return species ? GetChapter(species->m_evolutionCond, number) : nullptr;
}
int GetNeededPower(const XwLocalCharacterEvoNodeCond& chapter) {
    const auto bell = FindRow(Pets().m_characterEvoNodeStrenfthenCon,
                              &XwLocalCharacterEvoNodeStrenfthenCon::m_nodeStrengthenConditionId,
                              chapter.m_nodeStrengthenConditionId);
    return bell ? bell->m_needPower : 0;
}

// Returns what the creature has reached of what a task requires.
int GetProgress(const Card& card, int condition) {
    enum { LEVEL = 1, STARS, QUALITY, WAKING };
    switch (condition) {
        case LEVEL: return card.level;
        case STARS: return card.star;
        case QUALITY: return card.quality;
        default: return card.awakenLevel;
    }
}

rec::List<TaskData> GetTasks(const Card& card, const XwLocalCharacterEvoNodeCond& chapter) {
    rec::List<TaskData> deeds;
    for (const int id : {chapter.m_questNode_1, chapter.m_questNode_2, chapter.m_questNode_3}) {
        const auto quest = FindRow(GetTable<XwLocalQuestCntx>("allQuest").m_taskList, &XwLocalTaskInfo::questId, id);
        if (!quest) continue;
        deeds.push_back({.id = id,
                         .taskId = id,
                         .progress = std::min(GetProgress(card, quest->conditionArgs), quest->conditionArgsNum),
                         .target = quest->conditionArgsNum});
    }
    return deeds;
}
bool IsDone(const rec::List<TaskData>& deeds) {
    return std::ranges::all_of(deeds, [](const TaskData& deed) { return deed.progress >= deed.target; });
}

// Returns the creature's chapters up to the first one whose bell isn't full.
rec::List<NodeInfos> GetChapters(Player& player, const Card& card) {
    auto& power = player.Get<Chapters>().power[card.id];
    rec::List<NodeInfos> nodes;
    for (int number = 1; const auto chapter = GetChapter(card, number); ++number) {
        power.resize(std::max(power.size(), size_t(number)));
        nodes.push_back(
            {.nodeId = number, .taskList = GetTasks(card, *chapter), .progress = power[size_t(number - 1)]});
        if (nodes.back().progress < GetNeededPower(*chapter)) break;
    }
    return nodes;
}
bool IsReadyForLast(Player& player, const Card& card) {
    const auto nodes = GetChapters(player, card);
    const auto last = nodes.empty() ? nullptr : GetChapter(card, nodes.back().nodeId);
    return last && !GetChapter(card, nodes.back().nodeId + 1) && nodes.back().progress >= GetNeededPower(*last) &&
           std::ranges::all_of(nodes, [](const NodeInfos& node) { return IsDone(node.taskList); });
}

// Returns the bonuses of the chapters that the creature has completed. In its last form, that is all of them.
std::vector<const XwLocalCharacterEvoNodeAbility*> GetGains(Player& player, const Card& card) {
    std::vector<const XwLocalCharacterEvoNodeAbility*> gains;
    const auto species = card.awakenAgain ? FindSpecies(card.cardId) : nullptr;
    if (!species) return gains;
    const auto collect = [&](const XwLocalCharacterEvoNodeCond& chapter) {
        for (const auto& gain : Pets().m_characterEvoNodeAbility)
            if (gain.m_nodeUnlockConditionId == chapter.m_nodeUnlockConditionId) gains.push_back(&gain);
    };
    for (int number = 1; const auto chapter = GetChapter(species->m_evoConditionShow, number); ++number)
        collect(*chapter);
    for (const NodeInfos& node : GetChapters(player, card))
        if (IsDone(node.taskList)) collect(*GetChapter(card, node.nodeId));
    return gains;
}
void AddGains(Player& player, const Card& card, std::vector<Bonus>& all) {
    for (const auto* gain : GetGains(player, card))
        if (!gain->m_vnAbilityId)
            all.push_back(
                {gain->m_elementType, gain->m_elementValue, gain->m_valueType != 0, gain->m_vnElement, card.id});
}
const Bonuses s_gains([](Session& session, std::vector<Bonus>& all) {
    for (const Card& card : std::as_const(session.player).cards) AddGains(session.player, card, all);
});

// ---- Evolution

void ChooseBranch(Session& session, const CardBranchSelectCS& request) {
    const auto card = std::ranges::find_if(  // the request only has the lower 32 bits of the ID
        session.player.cards, [&](const Card& card) { return int32_t(card.id) == request.cardId; });
    const auto branch = FindSpecies(request.selectBranchCardId);
    auto fork = card == session.player.cards.end() || !branch ? nullptr : FindSpecies(card->cardId);
    while (fork && fork->m_id != branch->m_prePetId) fork = FindSpecies(fork->m_superiorId);
    if (!fork) return session.Error("它长不成那样。");
    card->branchId = branch->m_id;
    session.Reply();
}
void GrowUp(Session& session, const CardEvolutionCS& request) {
    Card* card = FindOwnCard(session, request.cardId);
    const auto species = card ? FindSpecies(card->cardId) : nullptr;
    const auto needs = species ? FindRow(Pets().m_characterEvolutionList,
                                         &XwLocalCharacterEvolutionCond::m_evolutionCondId, species->m_evolutionCond)
                               : nullptr;
    if (!card) return;
    if (!needs || needs->m_nodeNum) return session.Error("它这样就挺好。");
    if (card->level < needs->m_needLv) return session.Error("它还小。");
    if (!card->awakenAgain && card->awakenLevel < needs->m_needAwakeLv) return session.Error("它还没醒到那份上。");
    const auto branch = FindSpecies(card->branchId);
    rec::List<ItemMsg> prices;
    for (const auto& item : needs->m_expendItemList) prices.push_back({item.m_itemId, item.m_itemAmount});
    if (session.Pay(prices))
        Evolve(session, *card, branch && branch->m_prePetId == species->m_id ? branch->m_id : species->m_superiorId);
}

// ---- The last form

void ShowChapters(Session& session, const EvolutionNodeInfoCS& request) {
    if (const Card* card = FindOwnCard(session, request.cardId))
        session.Reply(EvolutionNodeInfoSC{.nodeInfos = GetChapters(session.player, *card)});
}
void FillBell(Session& session, const EvolutionNodeUpgradeCS& request) {
    const Card* card = FindOwnCard(session, request.cardId);
    if (!card) return;
    const auto nodes = GetChapters(session.player, *card);
    const auto node = FindRow(nodes, &NodeInfos::nodeId, request.nodeId);
    const auto chapter = node ? GetChapter(*card, node->nodeId) : nullptr;
    if (!chapter || !IsDone(node->taskList)) return session.Error("该做的还没做完。");
    const int most = GetNeededPower(*chapter);
    int& power = session.player.Get<Chapters>().power[card->id].at(size_t(node->nodeId - 1));
    for (const auto& item : GetTable<XwLocalItemList>("items").m_itemList) {
        if (item.m_type != ItemType::E_LASTEVO_LV || (request.itemId && request.itemId != item.m_id)) continue;
        const int owned = session.player.CountItem(item.m_id);
        const int missing = (most - power + item.m_crystalPower - 1) / std::max(1, item.m_crystalPower);
        const int used = std::min({owned, missing, request.itemId ? 1 : owned});
        if (used < 1 || !session.Pay(item.m_id, used)) continue;
        power = std::min(most, power + used * item.m_crystalPower);
    }
    session.Reply(EvolutionNodeUpgradeSC{
        .nodeInfos = NodeInfos{.nodeId = node->nodeId, .taskList = node->taskList, .progress = power}});
}
void EvolveToLastForm(Session& session, const EvolutionNodeCS& request) {
    Card* card = FindOwnCard(session, request.cardId);
    if (!card) return;
    if (!card->awakenAgain || !IsReadyForLast(session.player, *card)) return session.Error("该做的还没做完。");
    for (const auto* gain : GetGains(session.player, *card))
        if (gain->m_vnAbilityId) card->characteristicId = gain->m_vnAbilityId;
    // Its exclusive move, which the player has to select before it can be used in fights.
    if (const auto last = FindSpecies(GetSpecies(*card).m_superiorId); last && last->m_exclusiveSkill)
        card->skills.push_back(
            {.skillId = last->m_exclusiveSkill, .level = 1, .pp = FindMove(last->m_exclusiveSkill)->m_ppVal});
    Evolve(session, *card, GetSpecies(*card).m_superiorId);
}
void SumUpGains(Session& session, const EvolutionAttrCS& request) {
    const Card* card = FindOwnCard(session, request.cardId);
    if (!card) return;
    EvolutionAttrSC sum;
    for (const auto* gain : GetGains(session.player, *card))
        if (!gain->m_vnAbilityId)
            sum.evolutionAttr.push_back({.addType = gain->m_elementType,
                                         .vorlElement = gain->m_vnElement,
                                         .addValue = gain->m_elementValue,
                                         .valueType = gain->m_valueType});
    std::vector<Bonus> gains;
    AddGains(session.player, *card, gains);
    sum.FightingCapacity = float(GetBonusPower(gains, *card));
    session.Reply(sum);
}

}  // namespace

SERVER_HANDLERS(evolution) {
    // ---- Evolution
    router.On(&ChooseBranch);
    router.On(&GrowUp);

    // ---- The last form
    router.On(&ShowChapters);
    router.On(&FillBell);
    router.On(&EvolveToLastForm);
    router.On(&SumUpGains);
}
