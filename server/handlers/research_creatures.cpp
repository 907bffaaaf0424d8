// The creature pages of the research window: reset, new personality, merging, assembling from pieces, collections.
#include "AwakeningLevels.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "PlayerLevels.h"
#include "RedPointKind.h"
#include "RedPoints.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "constant_tables.h"
#include "creature_personality.h"
#include "creature_pieces.h"
#include "creature_resets.h"
#include "elf_center_root.h"
#include "exchanges.h"
#include "handbook.h"
#include "item_tables.h"
#include "merging.h"
#include "named_items.h"
#include "personality_root.h"
#include "pets_root.h"
#include "species_tables.h"

namespace {

// Creatures of that level and above only eat cakes.
constexpr int BUN_FEEDS = 250, CAKE_FEEDS = 5000, CAKES_FROM_LEVEL = 100;

const XwLocalCharacterList& Pets() { return GetTable<XwLocalCharacterList>("pets"); }

// Adds the cost of all star steps that the creature has lit. The second awakening starts the stars anew, so those lit
// before it count, too. If they weren't recorded, the creature had just as many as the awakening requires.
void AddStars(Player& player, const Card& card, std::map<int, int>& spent) {
    const auto find = [](int id) {
        return FindRow(Pets().m_starConditionList, &LocalStarConditionInfo::mStarConditionId, id);
    };
    auto path = find(GetSpecies(card).m_starCond);
    if (path && card.awakenAgain) {
        const auto again =
            FindRow(Pets().m_awakenAgainInfoList, &XwLocalAwakenAgainConditonInfo::m_awakenAgainConditionId,
                    GetSpecies(card).m_awakenAgainCondition);
        const auto& first = player.Get<FirstStars>().cards;
        const auto noted = first.find(card.id);
        AddStars(
            player,
            noted != first.end() ? noted->second : Card{.cardId = card.cardId, .star = again ? again->m_starLv : 1},
            spent);
        path = find(path->mStarNextConditionId);
    }
    for (int star = 1; path && star <= std::min(card.star, int(path->mStarContentIdList.size())); ++star) {
        const auto content = FindRow(Pets().m_starContentList, &LocalStarContentInfo::mStarContentId,
                                     path->mStarContentIdList[size_t(star - 1)]);
        if (!content) continue;
        const auto& steps = content->mStarLvInfoList;
        const size_t lit = star < card.star ? steps.size() : std::min(steps.size(), size_t(card.starNode));
        for (size_t i = 0; i < lit; ++i)
            if (const auto cost =
                    FindRow(Pets().m_starLvCostList, &LocalStarLevelCostInfo::mLvCostId, steps[i].mLvCostId))
                for (const auto& item : cost->mCostItemList) spent[item.mItemId] += item.mNum;
    }
}

// What was spent on the creature's level, quality, stars and awakening, by item id. Experience is converted to buns and
// cakes.
std::map<int, int> GetWorth(Player& player, const Card& card) {
    int young = 0, grown = 0;
    (card.level < CAKES_FROM_LEVEL ? young : grown) += card.exp;
    for (const auto& step : Pets().m_lvExpList)
        if (step.m_lv < card.level) (step.m_lv < CAKES_FROM_LEVEL ? young : grown) += step.m_needExp;
    std::map<int, int> spent{{Named::MEAT_BUN, (young + grown % CAKE_FEEDS) / BUN_FEEDS},
                             {Named::NEW_GRAIN_CAKE, grown / CAKE_FEEDS}};
    for (const auto& step : Pets().m_upgradeCondList)
        if (step.m_conditionId == GetSpecies(card).m_upgradeCond && step.m_qualityLv < card.quality)
            for (const auto& cost : step.m_itemList) spent[cost.m_itemId] += cost.m_itemAmount;
    AddStars(player, card, spent);
    for (const ItemMsg& item : GetAwakeningCost(card)) spent[item.itemId] += item.itemCount;
    return spent;
}
CardResetSC GetReset(Player& player, const Card& card, const Card& first) {
    const auto& prices = GetTable<XwElfCenterInfo>("ElfCenter").m_characterRestPriceInfoList[0];
    std::map<int, int> spent = GetWorth(player, card);
    for (const auto& [itemId, count] : GetWorth(player, first)) spent[itemId] -= count;
    CardResetSC reset;
    for (const auto& [itemId, count] : spent)
        if (count > 0) reset.reward.push_back({.itemId = itemId, .itemCount = count});
    if (reset.reward.empty()) return reset;  // nothing to reset
    reset.price =
        (card.level > first.level || card.exp > first.exp ? prices.m_levelCost : 0) +
        (card.quality > first.quality ? prices.m_qualityCost : 0) + (card.star > first.star ? prices.m_starCost : 0) +
        (card.awakenLevel > first.awakenLevel || card.awakenAgain != first.awakenAgain ? prices.m_awakenCost : 0);
    return reset;
}

struct Chests {  // ids of collections whose chest was opened
    std::vector<int32_t> taken;
    SAVED("collections", taken)
};
enum ChestState { CLOSED, FULL, EMPTY };
ChestState GetChest(Player& player, const XwLocalIllustrationsSys& collection) {
    if (std::ranges::count(player.Get<Chests>().taken, collection.m_collectId)) return EMPTY;
    const auto& known = GetKnownSpecies(player);
    return std::ranges::all_of(collection.m_collectList, [&](SpeciesId petId) { return known.contains(petId); })
               ? FULL
               : CLOSED;
}

}  // namespace

const RemovalHook s_arrivals([](Session& session, const Card& gone) {
    session.player.Get<Arrivals>().cards.erase(gone.id);
    session.player.Get<FirstStars>().cards.erase(gone.id);
});

namespace {

void ResetCreature(Session& session, const CardResetCS& request) {
    Card* card = FindOwnCard(session, request.cardPId);
    if (!card) return;
    Card first = GetArrival(session.player, *card);
    AddCreatureExperience(session.player, first, 0);  // experience from other sources than food stays
    const CardResetSC reset = GetReset(session.player, *card, first);
    if (request.confirm) {
        if (card->locked || reset.reward.empty()) return session.Error("它不用重来。");
        if (!session.Trade({{Player::CRYSTAL, reset.price}}, reset.reward, 1)) return;
        // moves, training and equipment stay
        card->level = first.level;
        card->exp = first.exp;
        card->quality = first.quality;
        card->star = first.star;
        card->awakenLevel = first.awakenLevel;
        card->starNode = card->awakenExp = 0;
        const Nature added = GetAddedStats(*card);
        card->awakenAgain = first.awakenAgain;
        SetAddedStats(*card, added);
        PrepareTraining(*card);
        Strengthen(session, *card);
    }
    session.Reply(reset);
}

// ---- A new personality: drawn first, then accepted or declined

void DrawPersonality(Session& session, const VorlCharachterCS& request) {
    Card* card = session.player.FindCard(request.petId);
    const auto price =
        card ? FindRow(Pets().m_petCharacterClearList, &XwLocalPetCharacterClear::m_petCharacterClearId, card->cardId)
             : nullptr;
    if (!price) return session.Error("它的脾气改不了。");
    const auto& unwanted = request.blockPersonalityIds;
    const int step = unwanted.empty()      ? price->m_costItemId_0
                     : unwanted.size() < 2 ? price->m_costItemId_1
                                           : price->m_costItemId_2;
    const auto cost = FindRow(Pets().m_petCharacterItemCostList, &XwLocalPetCharacterItemCost::m_costItemId, step);
    const auto company =
        FindRow(Pets().m_PetCharacterVnCostList, &XwLocalPetCharacterVnCost::costVnId, price->m_costVnId);
    if (!cost || !company) return session.Error("它的脾气改不了。");
    std::array<int, 6> missing{company->QualityCount_1, company->QualityCount_2, company->QualityCount_3,
                               company->QualityCount_4, company->QualityCount_5, company->QualityCount_6};
    for (const CreatureId id : request.vnCostIds) {  // the price includes a number of creatures of each rarity
        const Card* other = session.player.FindCard(id);
        const auto species = other ? FindSpecies(other->cardId) : nullptr;
        if (!species || other == card || --missing.at(size_t(species->m_rare)) < 0)
            return session.Error("这只陪不了。");
    }
    if (std::ranges::any_of(missing, [](int count) { return count > 0; })) return session.Error("还缺陪它聊天的。");
    constexpr size_t MAX_UNWANTED = 2;
    if (unwanted.size() > MAX_UNWANTED) return session.Error("它总得有点脾气。");
    if (!session.Pay({{cost->itemId_1, cost->itemCount_1},
                      {cost->itemId_2, cost->itemCount_2},
                      {cost->itemId_3, cost->itemCount_3}}))
        return;
    std::vector<int> minds;
    for (const auto& mind : Pets().m_personalityList)
        if (mind.m_personalityId != card->personalityId && !std::ranges::count(unwanted, mind.m_personalityId))
            minds.push_back(mind.m_personalityId);
    const int mind = minds[size_t(GetDice(session.server).Range(0, int(minds.size())))];
    if (!request.vnCostIds.empty() && !RemoveCreatures(session, request.vnCostIds, LEAVE_TEAMS)) return;
    Card& changed = *session.player.FindCard(request.petId);  // the removal has moved it in memory
    changed.personalityFlushId = mind;
    SendCard(session, changed);
    session.Reply(VorlCharachterSC{.personalityId = mind, .vnCostIds = request.vnCostIds});
}
void AcceptPersonality(Session& session, const VorlCharachterClearCS& request) {
    Card* card = session.player.FindCard(request.petId);
    if (!card || !card->personalityFlushId) return session.Error("它还没想好。");
    Strengthen(session, *card, [card] { card->personalityId = std::exchange(card->personalityFlushId, 0); });
    session.Reply(VorlCharachterClearSC{.getPetId = card->id});
}
void DeclinePersonality(Session& session, const VorlLaidUpCS& request) {
    Card* card = FindOwnCard(session, request.petId);
    if (!card) return;
    card->personalityFlushId = 0;
    SendCard(session, *card);
    session.Reply();
}

// ---- Merging several creatures into one

void Blend(Session& session, const PetMeltOpCS& request) {
    const auto recipe = FindRow(Pets().m_petmeltSys->m_meltInfoList, &PetMeltInfo::m_petId, request.targetId);
    if (!recipe) return session.Error("谷里没听说过它。");
    const auto needed = FindRow(Pets().m_petmeltSys->m_condInfoList, &PetMeltConditionInfo::m_condId, recipe->m_condId);
    const auto isReady = [needed](const Card& card) {
        return !needed || (card.awakenLevel >= needed->m_awakenLv && card.quality >= needed->m_upgradeNum &&
                           (card.awakenAgain || (!needed->m_isAwakenAgain && card.star >= needed->m_starNum)));
    };
    std::vector<SpeciesId> missing(recipe->m_meltPetMatList.begin(), recipe->m_meltPetMatList.end());
    for (const CreatureId id : request.cardPIds) {
        const Card* card = session.player.FindCard(id);
        const auto wanted = card ? std::ranges::find(missing, card->cardId) : missing.end();
        if (wanted == missing.end() || !isReady(*card)) return session.Error("还没到齐。");
        missing.erase(wanted);
    }
    if (!missing.empty()) return session.Error("还没到齐。");
    rec::List<ItemMsg> price;
    for (const auto& need : recipe->m_needItemList) price.push_back({need.m_itemId, need.m_needCount});
    if (!session.Pay(price)) return;
    if (!RemoveCreatures(session, request.cardPIds, LEAVE_TEAMS)) return;
    constexpr int MERGED_QUALITY = 15;  // as the window shows it
    Card made = MakeCreature(session.server, recipe->m_petId, 1);
    made.quality = MERGED_QUALITY;
    Recover(made);
    GiveCreature(session, made);
    session.Reply(PetMeltOpSC{});
}

// ---- Pieces

void PutTogether(Session& session, const FragmentSynthesisCS& request) {
    const auto species = FindRow(Pets().m_characterList, &XwLocalCharacterInfo::m_synthesisPropId, request.itemId);
    if (!species || !request.itemId) return session.Error("这些拼不起来。");
    if (!HasRoom(session) || !session.Pay(request.itemId, species->m_synthesisPropNumber)) return;
    session.Reply();
    GiveCreature(session, MakeCreature(session.server, species->m_id, 1));
}
void ExchangePieces(Session& session, const ItemRequestExchangeCS& request) {
    enum { PIECES = 7, PRICE };
    const auto& values = GetTable<XwPersonalityInfo>("Personality").m_localTypeValueList;
    const auto pieces = FindRow(values, &XwLocalTypeValueInfo::m_type, PIECES),
               price = FindRow(values, &XwLocalTypeValueInfo::m_type, PRICE);
    const auto from = FindItem(request.sItemId), to = FindItem(request.tItemId);
    if (!pieces || !price || !from || !to || from == to || !to->m_petFragmentType ||
        from->m_petFragmentType != to->m_petFragmentType)
        return session.Error("这两样换不了。");
    const int each = std::max(1, std::stoi(pieces->m_nums));
    const int times = request.isAll ? std::max(1, session.player.CountItem(from->m_id) / each) : 1;
    if (session.Trade({{from->m_id, each}, {std::stoi(price->m_ids), std::stoi(price->m_nums)}}, {{to->m_id, 1}},
                      times))
        session.Push(ItemRequestExchangeCS::MESSAGE);  // the reply, but last: other clients look at once what is left
}

// ---- Collections

void ShowCollections(Session& session) {
    GetIllustrationsRewardSC reply;
    for (const auto& collection : Pets().m_collectionSysList)
        reply.illustrations.push_back(
            {.collectId = collection.m_collectId, .reward = GetChest(session.player, collection)});
    session.Reply(reply);
}
const RedPoint s_collections(WAITS_COLLECTION, [](Session& session) {
    return HasFeature(session.player, SystemType::E_System_Handbook) &&
           std::ranges::any_of(Pets().m_collectionSysList,
                               [&](const auto& collection) { return GetChest(session.player, collection) == FULL; });
});
void OpenCollectionChest(Session& session, const ReceiveIllustrationsRewardCS& request) {
    const auto collection =
        FindRow(Pets().m_collectionSysList, &XwLocalIllustrationsSys::m_collectId, request.collectId);
    if (!collection || GetChest(session.player, *collection) != FULL) return session.Error("还没凑齐。");
    session.player.Get<Chests>().taken.push_back(request.collectId);
    session.Give(RollDrop(session.server, collection->m_collectRewardId));
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(research_creatures) {
    router.On(&ResetCreature);

    // ---- A new personality: drawn first, then accepted or declined
    router.On(&DrawPersonality);
    router.On(&AcceptPersonality);
    router.On(&DeclinePersonality);

    // ---- Merging several creatures into one
    router.On(&Blend);

    // ---- Pieces
    router.On(&PutTogether);
    router.On(&ExchangePieces);

    // ---- Collections
    router.On<GetIllustrationsRewardCS>(&ShowCollections);
    router.On(&OpenCollectionChest);
}
