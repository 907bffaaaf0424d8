// What strengthens a single creature: closeness, patches on its scarf, and knacks.
#include <sstream>

#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "closeness.h"
#include "closeness_tables.h"
#include "constant_tables.h"
#include "item_tables.h"
#include "knack_tables.h"
#include "knacks.h"
#include "named_currencies.h"
#include "named_patches.h"
#include "patch_tables.h"
#include "patches.h"
#include "personality_root.h"
#include "send_task_root.h"
#include "species_tables.h"

namespace {

using enum BonusType;
using enum BonusValue;

struct Scarves {
    std::map<CreatureId, PetEmblemInfoSC> boards;  // by creature
    EmblemListSC bag;
    int earned = 0;
    std::map<CreatureId, int> levels;  // highest level of each creature
    int earnedByFormer = 0;            // patches earned by creatures that are gone and not yet replaced
    void PutAway(const PetEmblem& patch) {
        if (patch.id) bag.emblems.push_back({patch.id, patch.itemId, patch.value, patch.vorlElement});
    }
    SAVED("scarves", boards, bag, earned, levels, earnedByFormer)
};
struct Knacks {
    std::map<CreatureId, PetTalentInfoSC> creatures;
    SAVED("knacks", creatures)
};

const XwSendInfo& Rules() { return GetTable<XwSendInfo>("SendTask"); }

void AddCareBonuses(Player& player, const Card& card, Strength::Sum& sum) {
    constexpr int PERCENT = 2;
    const auto species = FindSpecies(card.cardId);
    for (const XwLocalIntimacy& node : GetTable<XwLocalIntimacyInfo>("intimacy").m_intimacy)
        if (species && node.m_petRankShow == species->m_rare && std::ranges::count(card.intimacyNodes, node.m_nodeId))
            sum.Add(node.m_attrType, node.m_attrValue, node.m_valueType == PERCENT);
    const auto& boards = player.Get<Scarves>().boards;
    if (const auto board = boards.find(card.id); board != boards.end())
        for (const PetEmblem& patch : board->second.petEmblem) sum.Add(patch.vorlElement, patch.value, false);
    const auto& knacks = player.Get<Knacks>().creatures;
    if (const auto own = knacks.find(card.id); own != knacks.end())
        for (const PetTalent& knack : own->second.petTalent)
            if (knack.locked) sum.Add(knack.addType, knack.value, knack.valueType == FACTOR);
}
// Sets of fine patches give extra bonuses. The table only describes them in texts, so they are defined here.
const Strength s_sets([](Player& player, const Card& card, Strength::Sum& sum) {
    const auto& boards = player.Get<Scarves>().boards;
    const auto board = boards.find(card.id);
    if (board == boards.end()) return;
    const auto& patches = board->second.petEmblem;
    const auto isEarned = [&](const XwPetEmblemLockEffectData& effect) {
        return std::ranges::count_if(patches, [&](const PetEmblem& patch) {
                   const auto item = FindItem(patch.itemId);
                   return item && item->m_qulity >= effect.m_needEmblemQuality;
               }) >= effect.m_needEblemNum;
    };
    constexpr float MORE = 1.02f;
    enum { PACE = 1, WARMTH, LOOKS };
    for (const XwPetEmblemIntensifyData& place : Rules().m_petEmblemIntensifyList) {
        const auto effect = FindRow(Rules().m_petEmblemLockEffectList, &XwPetEmblemLockEffectData::m_unlockEffectId,
                                    place.m_unlockEffectId);
        if (!effect || place.m_emblemIntensifyLeve > std::ssize(patches) || !isEarned(*effect)) continue;
        for (int stat = HEALTH; stat <= SPEED; ++stat)
            if (effect->m_unlockEffectId == LOOKS || (effect->m_unlockEffectId == WARMTH && stat == HEALTH) ||
                (effect->m_unlockEffectId == PACE && stat == SPEED))
                sum.Add(stat, MORE, true);
    }
});
const Strength s_gathered(&AddCareBonuses);

constexpr int LEVELS_PER_PATCH = 5;  // levels of a creature per patch

const RemovalHook s_scarf([](Session& session, const Card& gone) {  // its patches return to the bag
    Scarves& mine = session.player.Get<Scarves>();
    if (const auto known = mine.levels.extract(gone.id))
        mine.earnedByFormer += std::max(known.mapped(), int(gone.level)) / LEVELS_PER_PATCH;
    if (const auto board = mine.boards.extract(gone.id))
        for (const PetEmblem& patch : board.mapped().petEmblem) mine.PutAway(patch);
    session.player.Get<Knacks>().creatures.erase(gone.id);
});

// ---- Closeness

void ComeCloser(Session& session, const AddIntimacyCS& request) {
    Card* card = session.player.FindCard(request.petId);
    const auto species = card ? FindSpecies(card->cardId) : nullptr;
    if (!species || std::ranges::count(card->intimacyNodes, request.nodeId)) return session.Error("已经这么近了。");
    for (const XwLocalIntimacy& node : GetTable<XwLocalIntimacyInfo>("intimacy").m_intimacy) {
        if (node.m_petRankShow != species->m_rare || node.m_nodeId != request.nodeId) continue;
        std::istringstream before(node.m_preNodeId);
        for (std::string id; std::getline(before, id, ',');)
            if (!std::ranges::count(card->intimacyNodes, std::atoi(id.c_str()))) return session.Error("前面的先来。");
        rec::List<ItemMsg> price;
        for (const auto& cost : node.m_activateList) price.push_back({cost.m_itemId, cost.m_itemCount});
        if (!session.Pay(price)) return;
        card->intimacyNodes.push_back(node.m_nodeId);
        Strengthen(session, *card);
        return session.Reply();
    }
    session.Error("它不明白你的意思。");
}

// Returns how many keepsakes a creature leaves. The row lists rarities, such as "1;2;3", and the amount for each, such
// as "1;1;2".
int CountKeepsakes(const Card& card) {
    constexpr int LEFT_BEHIND = 59;
    const auto species = FindSpecies(card.cardId);
    const auto row = FindRow(GetTable<XwPersonalityInfo>("Personality").m_localTypeValueList,
                             &XwLocalTypeValueInfo::m_type, LEFT_BEHIND);
    if (!species || !row) return 1;
    std::istringstream rarities(row->m_ids), amounts(row->m_nums);
    for (std::string rarity, amount; std::getline(rarities, rarity, ';') && std::getline(amounts, amount, ';');)
        if (std::atoi(rarity.c_str()) == species->m_rare) return std::atoi(amount.c_str());
    return 1;
}

// Releases creatures. They leave keepsakes, with which others can be brought closer.
void SendHome(Session& session, const FragmentConvertCS& request) {
    int keepsakes = 0;
    for (const CreatureId id : request.cardPIds)
        if (const Card* card = session.player.FindCard(id)) keepsakes += CountKeepsakes(*card);
    if (!RemoveCreatures(session, request.cardPIds)) return;
    CountTask(session.player, TaskKind::SEND_HOME, 0, int(request.cardPIds.size()));
    session.Give({{.itemId = Named::KEEPSAKE, .itemCount = keepsakes}}, SHOWN_ELSEWHERE);
    session.Reply();
}

// ---- Patches

// Returns the number of patches earned so far, including those of creatures that are gone. A new creature takes the
// place of those: the levels with which it arrives only count as far as they exceed theirs.
int CountEarned(Player& player) {
    Scarves& mine = player.Get<Scarves>();
    const auto& arrivals = player.Get<Arrivals>().cards;
    const bool isFirst = mine.levels.empty();
    int sum = 0;
    for (const Card& card : std::as_const(player).cards) {
        const auto [known, isNew] = mine.levels.try_emplace(card.id, card.level);
        const auto first = arrivals.find(card.id);
        if (isNew)
            mine.earnedByFormer -= std::min(mine.earnedByFormer,
                                            (first == arrivals.end() ? card : first->second).level / LEVELS_PER_PATCH);
        known->second = std::max(known->second, int(card.level));
        sum += known->second / LEVELS_PER_PATCH;
    }
    // Saved games from before `levels` and `earnedByFormer` were kept.
    if (isFirst) mine.earnedByFormer = std::max(0, mine.earned - sum);
    return sum + mine.earnedByFormer;
}
// Gives the patches that are due, one for every fifth level of each creature, and some thread.
void EarnPatches(Session& session) {
    constexpr int THREAD_EACH = 3;
    constexpr int PLAIN = 2, OFTEN[] = {12, 2, 4, 1};  // relative chances by quality, from PLAIN up
    Scarves& mine = session.player.Get<Scarves>();
    const int due = CountEarned(session.player);
    if (due <= mine.earned) return;
    RandomStream& dice = GetDice(session.server);
    session.Give({{.itemId = Named::COLOURED_THREAD, .itemCount = THREAD_EACH * (due - mine.earned)}});
    std::vector<std::pair<int, int>> all;  // item ID, quality from 1
    for (const XwPetEmblemData& kind : Rules().m_petEmblemList)
        if (const auto item = FindItem(kind.m_emblemToItemId))
            all.insert(all.end(), size_t(OFTEN[item->m_qulity - PLAIN]), {item->m_id, item->m_qulity - PLAIN + 1});
    for (; mine.earned < due; ++mine.earned) {
        const auto [itemId, worth] = all.at(size_t(dice.Range(0, int(all.size()))));
        mine.bag.emblems.push_back({.id = session.server.NewId(),
                                    .itemId = itemId,
                                    .value = float(dice.Range(2, 7) * worth),
                                    .vorlElement = dice.Range(1, 7)});
    }
}

void AddUp(PetEmblemInfoSC& board) {
    board.petEmblemAttr.clear();
    for (int stat = HEALTH; stat <= SPEED; ++stat) {
        float total = 0;
        for (const PetEmblem& patch : board.petEmblem)
            if (patch.vorlElement == stat) total += patch.value;
        if (total > 0) board.petEmblemAttr.push_back({.addType = stat, .addValue = total});
    }
}

void SewOn(Session& session, const PetEmblemInlayCS& request) {
    Card* card = FindOwnCard(session, request.cardId);
    if (!card) return;
    Scarves& mine = session.player.Get<Scarves>();
    const auto chosen = std::ranges::find(mine.bag.emblems, request.id, &Emblem::id);
    PetEmblemInfoSC& board = mine.boards[request.cardId];
    const auto place = std::ranges::find(board.petEmblem, request.position, &PetEmblem::position);
    if (chosen == mine.bag.emblems.end() || place == board.petEmblem.end()) return session.Error("绣不上去。");
    const auto rule =
        FindRow(Rules().m_petEmblemIntensifyList, &XwPetEmblemIntensifyData::m_emblemIntensifyLeve, request.position);
    const auto kind = FindRow(Rules().m_petEmblemList, &XwPetEmblemData::m_emblemToItemId, chosen->itemId);
    if (rule && kind && rule->m_emblemType && rule->m_emblemType != kind->m_emblemType)
        return session.Error("颜色不对。");
    const PetEmblem before = *place;
    *place = {.position = request.position,
              .itemId = chosen->itemId,
              .id = chosen->id,
              .value = chosen->value,
              .vorlElement = chosen->vorlElement};
    mine.bag.emblems.erase(chosen);
    mine.PutAway(before);
    AddUp(board);
    Strengthen(session, *card);
    session.Reply();
}

void MeltPatches(Session& session, const PetEmblemSmeltCS& request) {
    std::set<int64_t> chosen;
    for (const ItemMsg& patch : request.items) chosen.insert(patch.id);
    std::map<int, int> thread;
    std::erase_if(session.player.Get<Scarves>().bag.emblems, [&](const Emblem& patch) {
        if (!chosen.contains(patch.id)) return false;
        if (const auto kind = FindRow(Rules().m_petEmblemList, &XwPetEmblemData::m_emblemToItemId, patch.itemId))
            thread[kind->m_emblemMeltItemId] += kind->m_emblemMeltNum;
        return true;
    });
    if (thread.empty()) return session.Error("这些补丁不在包里。");
    rec::List<ItemMsg> items;
    for (const auto& [id, count] : thread) items.push_back({.itemId = id, .itemCount = count});
    session.Give(items, SHOWN_ELSEWHERE);
    session.Reply();
}

void OpenPlace(Session& session, const PetEmblemUpgradeCS& request) {
    constexpr int PERCENT = 100;
    Card* card = FindOwnCard(session, request.cardId);
    if (!card) return;
    auto& places = session.player.Get<Scarves>().boards[request.cardId].petEmblem;
    const int next = int(places.size()) + 1;
    const auto rule = FindRow(Rules().m_petEmblemIntensifyList, &XwPetEmblemIntensifyData::m_emblemIntensifyLeve, next);
    if (!rule) return session.Error("没有地方了。");
    if (!session.Pay(rule->m_intensifyItemId, rule->m_intensifyItemNum)) return;
    const bool isDone = GetDice(session.server).Range(0, PERCENT) < rule->m_intensifyProbability;
    if (isDone) places.push_back({.position = next});
    if (isDone) Strengthen(session, *card);  // a new place may complete a set
    session.Reply(PetEmblemUpgradeSC{.success = isDone});
}

// ---- Knacks

PetTalentInfoSC& KnacksOf(Session& session, CreatureId cardId) {
    PetTalentInfoSC& info = session.player.Get<Knacks>().creatures[cardId];
    if (info.petTalent.empty()) {
        info.replaced = true;
        for (const XwTianZiUnlockData& row : Rules().m_TianZiUnlockList)
            info.petTalent.push_back({.pos = row.m_talentPosition, .unlockLv = row.m_unlockLv});
    }
    return info;
}
bool IsOfElement(int type) { return type >= POWER && type != POWER_FIXED && type != CRITICAL; }
void SendKnacks(Session& session, CreatureId cardId) { session.Push(KnacksOf(session, cardId)); }
// Rolls a bonus: mostly to a stat, sometimes to something that counts in fights only. If that is limited to an element,
// `value` is the element and `value2` the amount.
void RollKnack(Session& session, int& type, float& value, float& value2) {
    constexpr int ELEMENTS = 18;
    RandomStream& dice = GetDice(session.server);
    const int percent = dice.Range(1, 6);
    type = dice.Chance(0.25f) ? dice.Range(POWER, CRITICAL + 1) : dice.Range(HEALTH, SPEED + 1);
    const bool isOfElement = IsOfElement(type);
    const float amount = type == POWER_FIXED ? float(percent) : 1 + float(percent) / 100;
    value = isOfElement ? float(dice.Range(0, ELEMENTS)) : amount;
    value2 = isOfElement ? amount : 0;
}
int GetValueType(int type) { return type == POWER_FIXED ? POINTS : FACTOR; }
const Bonuses s_knacks([](Session& session, std::vector<Bonus>& all) {
    for (const auto& [creature, info] : session.player.Get<Knacks>().creatures)
        for (const PetTalent& knack : info.petTalent)
            if (knack.locked && IsOfElement(knack.addType))
                all.push_back({knack.addType, knack.value2, true, int(knack.value), creature});
            else if (knack.locked && knack.addType >= POWER)
                all.push_back(
                    {knack.addType, knack.value, knack.valueType == FACTOR, XwVNElementType::E_ALL, creature});
});

void OpenKnack(Session& session, const PetTalentUnlockCS& request) {
    Card* card = session.player.FindCard(request.cardId);
    const auto row = FindRow(Rules().m_TianZiUnlockList, &XwTianZiUnlockData::m_talentPosition, request.pos);
    if (!card || !row) return session.Error("它没有这一手。");
    PetTalent& knack = *std::ranges::find(KnacksOf(session, card->id).petTalent, request.pos, &PetTalent::pos);
    if (knack.locked) return session.Error("这一手它早就会了。");
    if (session.player.info.level < row->m_unlockLv) return session.Error("再等等，你自己也得再长几级。");
    if (!session.Pay({{row->m_unlockItem_1, row->m_unlockItemNum_1},
                      {row->m_unlockItem_2, row->m_unlockItemNum_2},
                      {row->m_unlockItem_3, row->m_unlockItemNum_3},
                      {row->m_unlockItem_4, row->m_unlockItemNum_4},
                      {row->m_unlockItem_5, row->m_unlockItemNum_5},
                      {row->m_unlockItem_6, row->m_unlockItemNum_6}}))
        return;
    RollKnack(session, knack.addType, knack.value, knack.value2);
    knack.valueType = GetValueType(knack.addType);
    knack.locked = true;
    Strengthen(session, *card);
    SendKnacks(session, card->id);
    session.Reply();
}

void RerollKnacks(Session& session, const PetTalentRefineCS& request) {
    if (!FindOwnCard(session, request.cardId)) return;
    PetTalentInfoSC& info = KnacksOf(session, request.cardId);
    const int opened = int(std::ranges::count(info.petTalent, true, &PetTalent::locked));
    const int stay = int(std::ranges::count_if(info.petTalent, [&](const PetTalent& knack) {
        return knack.locked && std::ranges::count(request.posions, knack.pos);
    }));
    if (stay >= opened) return session.Error("没有可以再想的。");
    for (const XwTianZiCostData& cost : Rules().m_TianZiCostList)
        if (cost.m_talentNum == opened && cost.m_lockTalentNum == stay &&
            !session.Pay({{cost.m_costItem_1, cost.m_costItemNum_1},
                          {cost.m_costItem_2, cost.m_costItemNum_2},
                          {cost.m_costItem_3, cost.m_costItemNum_3},
                          {cost.m_costItem_4, cost.m_costItemNum_4}}))
            return;
    for (PetTalent& knack : info.petTalent) {
        if (!knack.locked) continue;
        knack.refineAddType = knack.addType;
        knack.refineValue = knack.value;
        knack.refineValue2 = knack.value2;
        if (!std::ranges::count(request.posions, knack.pos))
            RollKnack(session, knack.refineAddType, knack.refineValue, knack.refineValue2);
        knack.refineValueType = GetValueType(knack.refineAddType);
    }
    info.replaced = false;
    SendKnacks(session, request.cardId);
    session.Reply();
}

void AcceptRerolledKnacks(Session& session, const PetTalentReplaceCS& request) {
    Card* card = FindOwnCard(session, request.cardId);
    if (!card) return;
    PetTalentInfoSC& info = KnacksOf(session, request.cardId);
    if (info.replaced) return session.Error("没有新的可换。");
    for (PetTalent& knack : info.petTalent) {
        if (!knack.refineAddType) continue;  // opened after the others were rolled
        knack.valueType = knack.refineValueType;
        knack.addType = std::exchange(knack.refineAddType, 0);
        knack.value = std::exchange(knack.refineValue, 0.f);
        knack.value2 = std::exchange(knack.refineValue2, 0.f);
    }
    info.replaced = true;
    Strengthen(session, *card);
    SendKnacks(session, card->id);
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(care) {
    router.On<AddIntimacyCS>(&ComeCloser);
    router.On<FragmentConvertCS>(&SendHome);

    router.On<PetEmblemInfoCS>([](Session& session, const PetEmblemInfoCS& request) {
        if (FindOwnCard(session, request.cardId)) session.Reply(session.player.Get<Scarves>().boards[request.cardId]);
    });
    router.On<EmblemListCS>([](Session& session) {
        EarnPatches(session);
        session.Reply(session.player.Get<Scarves>().bag);
    });
    router.On<PetEmblemSmeltCS>(&MeltPatches, rec::MAX_ROWS);  // with a full shed, players have thousands of patches
    router.On<PetEmblemUpgradeCS>(&OpenPlace);
    router.On<PetEmblemInlayCS>(&SewOn);

    router.On<PetTalentInfoCS>([](Session& session, const PetTalentInfoCS& request) {
        if (FindOwnCard(session, request.cardId)) session.Reply(KnacksOf(session, request.cardId));
    });
    router.On<PetTalentUnlockCS>(&OpenKnack);
    router.On<PetTalentRefineCS>(&RerollKnacks);
    router.On<PetTalentReplaceCS>(&AcceptRerolledKnacks);
}
