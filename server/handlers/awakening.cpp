// Awakening of creatures: with breakfasts that they like, or with others of their family. There is a second awakening.
#include "AwakeningLevels.h"
#include "CreatureFood.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "awakening_tables.h"
#include "creature.h"
#include "creature_awakening.h"
#include "item_tables.h"
#include "personality_root.h"
#include "pets_root.h"

namespace {

const XwLocalCharacterList& Pets() { return GetTable<XwLocalCharacterList>("pets"); }

RowPtr<XwLocalCharacterAwakeCondition> GetStep(const Card& card) {
    const auto species = FindSpecies(card.cardId);
    for (const auto& step : Pets().m_characterAwakeList)
        if (species && step.m_awakeConditionId == species->m_awakeCondition && step.m_awakeLevel == card.awakenLevel &&
            step.m_isAwakenAgain == card.awakenAgain)
            return &step;
    return nullptr;
}

}  // namespace

void Awaken(Card& card, int64_t experience) {
    // Limit for the experience that a creature collects while it lacks a star.
    constexpr int MAX_SAVED_EXPERIENCE = 1'000'000'000;
    card.awakenExp = int(std::min<int64_t>(MAX_SAVED_EXPERIENCE, card.awakenExp + experience));
    for (auto step = GetStep(card); step && card.awakenExp >= step->m_needExp && card.star >= step->m_needStars;
         step = GetStep(card)) {
        ++card.awakenLevel;
        card.awakenExp -= step->m_needExp;
    }
    if (!GetStep(card)) card.awakenExp = 0;
}

namespace {

bool IsFor(const XwLocalItemInfo& breakfast, const Card& card) {
    const auto species = FindSpecies(card.cardId);
    return species && breakfast.m_itemCrystalType == species->m_elementType1 + 1 &&
           breakfast.m_qulity > species->m_rare;
}

// Experience for giving away these creatures of the same kind. Returns nothing, after a refusal, if one can't be used.
std::optional<int64_t> GetExperienceOfOthers(Session& session, const Card& card, const rec::List<CreatureId>& ids) {
    const CreatureFood food{Pets()};
    float experience = 0;
    for (const CreatureId id : ids) {
        const Card* other = session.player.FindCard(id);
        if (!other || id == card.id || !food.CanAwaken(*other, card)) {
            session.Error("它们合不来。");
            return std::nullopt;
        }
        experience += food.GetAwakeningExp(*other, card, GetTable<XwPersonalityInfo>("Personality").m_awakenExpSysList);
    }
    return int64_t(experience);
}

}  // namespace

rec::List<ItemMsg> GetAwakeningCost(const Card& card) {
    const auto species = FindSpecies(card.cardId);
    if (!species) return {};
    int experience = card.awakenExp;
    for (const auto& step : Pets().m_characterAwakeList) {
        if (step.m_awakeConditionId != species->m_awakeCondition) continue;
        const bool isDone =
            step.m_isAwakenAgain == card.awakenAgain ? step.m_awakeLevel < card.awakenLevel : card.awakenAgain;
        if (isDone) experience += step.m_needExp;
    }
    RowPtr<XwLocalItemInfo> smallest;
    int worth = 0;
    for (const auto& food : Pets().m_awakenCrytalExpList) {
        const auto item = FindItem(food.m_awakenCrystalExpId);
        if (!item || !IsFor(*item, card) || (smallest && smallest->m_qulity <= item->m_qulity)) continue;
        smallest = item;
        worth = food.m_awakenCrystalExp;
    }
    rec::List<ItemMsg> cost;
    if (worth > 0 && experience >= worth) cost.push_back({.itemId = smallest->m_id, .itemCount = experience / worth});
    const auto again = FindRow(Pets().m_awakenAgainInfoList, &XwLocalAwakenAgainConditonInfo::m_awakenAgainConditionId,
                               species->m_awakenAgainCondition);
    if (card.awakenAgain && again)
        for (const auto& item : again->m_expendItemList)
            cost.push_back({.itemId = item.m_itemId, .itemCount = item.m_itemNum});
    return cost;
}

SERVER_HANDLERS(awakening) {
    router.On<CardAwakenCS>([](Session& session, const CardAwakenCS& request) {
        Card* card = FindOwnCard(session, request.awakenCardId);
        if (!card) return;
        if (!GetStep(*card)) return session.Error("它醒得不能再醒了。");
        rec::List<ItemMsg> meals;
        int64_t experience = 0;
        for (const IntMap& meal : request.items) {
            const auto item = FindItem(meal.k);
            const auto worth =
                FindRow(Pets().m_awakenCrytalExpList, &XwLocalAwakenCrytalExpList::m_awakenCrystalExpId, meal.k);
            if (!item || !worth || meal.v < 1 || meal.v > session.player.CountItem(meal.k) || !IsFor(*item, *card))
                return session.Error("这个它不吃。");
            meals.push_back({meal.k, meal.v});
            experience += int64_t(worth->m_awakenCrystalExp) * meal.v;
        }
        if (!session.Pay(meals)) return;
        if (!request.usingCardIds.empty()) {
            const auto more = GetExperienceOfOthers(session, *card, request.usingCardIds);
            if (!more || !RemoveCreatures(session, request.usingCardIds)) return;
            experience += *more;
            card = session.player.FindCard(request.awakenCardId);
        }
        Strengthen(session, *card, [&] { Awaken(*card, experience); });
        session.Reply(
            CardAwakenSC{.awakenCardId = card->id, .awakenLv = card->awakenLevel, .awakenExp = card->awakenExp});
    });
    router.On<CardAwakenAgainCS>([](Session& session, const CardAwakenAgainCS& request) {
        Card* card = FindOwnCard(session, request.cardId);
        if (!card) return;
        const auto species = FindSpecies(card->cardId);
        const auto needs =
            species ? FindRow(Pets().m_awakenAgainInfoList, &XwLocalAwakenAgainConditonInfo::m_awakenAgainConditionId,
                              species->m_awakenAgainCondition)
                    : nullptr;
        if (!needs) return session.Error("它得先长大。");
        if (card->awakenAgain || GetStep(*card)) return session.Error("它还没醒够。");
        if (card->level < needs->m_needLv)
            return session.Error("要睡这一觉，得先到" + std::to_string(needs->m_needLv) + "级。");
        if (card->star < needs->m_starLv)
            return session.Error("要睡这一觉，得先亮" + std::to_string(needs->m_starLv) + "颗星。");
        rec::List<ItemMsg> prices;
        for (const auto& item : needs->m_expendItemList) prices.push_back({item.m_itemId, item.m_itemNum});
        if (!session.Pay(prices)) return;
        session.player.Get<FirstStars>().cards[card->id] = {
            .id = card->id, .cardId = card->cardId, .star = card->star, .starNode = card->starNode};
        Strengthen(session, *card, [&] {
            const Nature added = GetAddedStats(*card);
            card->awakenAgain = true;
            SetAddedStats(*card, added);
            card->awakenLevel = card->awakenExp = card->starNode = 0;
            card->star = 1;  // the effects of the first stars stay
            PrepareTraining(*card);
            AddCreatureExperience(session.player, *card, 0);  // a full bar at level 100 was waiting for this
        });
        session.Reply();
    });
    router.On<AwakenItemConversionCS>([](Session& session, const AwakenItemConversionCS& request) {
        const auto wanted = FindItem(request.awakenItemId);
        const auto given = FindItem(request.costItemId);
        const auto rate =
            FindRow(Pets().m_awakeConversionInfoList, &XwlocalAwakeConversionInfo::m_itemId, request.awakenItemId);
        if (!wanted || !given || !rate || !given->m_itemCrystalType || wanted->m_qulity != given->m_qulity)
            return session.Error("这两样换不了。");
        if (session.Trade({{given->m_id, rate->m_needCount}}, {{wanted->m_id, 1}}, request.awakenItemNum,
                          SHOWN_ELSEWHERE))
            session.Reply();
    });
}
