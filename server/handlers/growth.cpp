// How creatures are developed: quality, stars, individual values, moves, training, base stats.
#include <numeric>

#include "AwakeningLevels.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "ItemType.h"
#include "Limits.h"
#include "Pieces.h"
#include "ProtocolId.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "backpack.h"
#include "creature_growth.h"
#include "creature_growth_tables.h"
#include "creature_moves.h"
#include "effort_value_tables.h"
#include "effort_values.h"
#include "individual_values.h"
#include "item_tables.h"
#include "legend_wish_tables.h"
#include "legend_wishes.h"
#include "named_currencies.h"
#include "pets_root.h"
#include "property_root.h"
#include "skill_root.h"
#include "task_tables.h"

namespace {

constexpr int TOP_QUALITY = 15, TOP_STAR = 8, STATS = 6;
using Prices = rec::List<ItemMsg>;

const XwLocalCharacterList& Pets() { return GetTable<XwLocalCharacterList>("pets"); }
const XwLocalEffortValueInfo& Training() { return GetTable<XwLocalEffortValueInfo>("effortValue"); }

Card& GetCard(Session& session, CreatureId id) {
    if (Card* card = session.player.FindCard(id)) return *card;
    throw std::runtime_error("the player has no creature " + std::to_string(id));
}

// Applies a change to a creature and sends the result to the client. A creature with full health keeps full health.
void ApplyChange(Session& session, Card& card, const std::function<void()>& change) {
    Strengthen(session, card, change);
    session.Reply();
}
void ApplyChange(Session& session, Card& card) {
    ApplyChange(session, card, [] {});
}

// ---- Individual values

void RerollTalents(Session& session, const CardResetIndividualAbilityCS& request) {
    Card& card = GetCard(session, request.cardId);
    std::set<int> locks(request.lockAttrs.begin(), request.lockAttrs.end());
    const auto value = [&](int type) -> int& {
        return std::ranges::find(card.individualAbility, type, &Ability::type)->value;
    };
    const auto allReach = [&](int bound) {
        return std::ranges::all_of(card.individualAbility, [=](const Ability& own) { return own.value >= bound; });
    };
    RowPtr<XwLocalCharacterResetInfo> stage;
    for (const auto& row : Pets().m_characterResetList)
        if (!stage && (card.awakenAgain || !row.m_isAwakenAgain) && value(1) >= row.m_resetMin &&
            !allReach(row.m_resetMax))
            stage = &row;
    if (!stage) return session.Error("天分满了。");
    size_t kept = 0;
    for (const Ability& own : card.individualAbility)  // values above the stage's range stay without a lock
        if (own.value > stage->m_resetMax) {
            ++kept;
            locks.erase(own.type);
        }
    if (locks.size() + kept >= STATS) return session.Error("总得留一样来变。");

    Prices prices;
    const auto add = [&](const auto& item) {
        prices.push_back({.itemId = item.m_itemId, .itemCount = item.m_itemAmount});
    };
    for (const auto& item : stage->m_resetItemList) add(item);
    for (const auto* list : {&stage->m_lockItemList, &stage->m_lockItemList2, &stage->m_lockItemList3})
        if (!locks.empty() && locks.size() <= list->size()) add((*list)[locks.size() - 1]);
    if (!session.Pay(prices)) return;
    ++card.individualAbilityResetTimes;
    ApplyChange(session, card, [&] {
        for (Ability& own : card.individualAbility)
            if (own.value <= stage->m_resetMax && !locks.contains(own.type))
                own.value = GetDice(session.server).Range(stage->m_resetMin, stage->m_resetMax + 1);
    });
}

// ---- Moves

void Learn(Session& session, const CardStudySkillCS& request) {
    Card& card = GetCard(session, request.cardId);
    const auto& species = GetSpecies(card);
    const auto move = FindMove(request.studySkillId);
    const auto known = std::ranges::find(card.skills, request.studySkillId, &Skill::skillId);
    const auto forgotten = std::ranges::find(card.skills, request.replaceSkillId, &Skill::skillId);
    const auto fighting = std::ranges::count(card.skills, true, &Skill::using_);
    const bool makesRoom = forgotten != card.skills.end() && forgotten->using_;
    if (!move || (known != card.skills.end() && known->using_) || (fighting >= Limits::FIGHTING_MOVES && !makesRoom))
        return session.Error("它记不住。");
    const bool isGrown = std::ranges::any_of(Pets().m_characterGrowSkillList, [&](const auto& row) {
        return row.m_growSkillId == species.m_growSkillReference && row.m_skillId == move->m_id &&
               row.m_demandLevel <= card.level;
    });
    const bool isTaught = std::ranges::any_of(Pets().m_characterStudySkillList, [&](const auto& row) {
        return row.m_studySkillId == species.m_studySkillReference && row.m_skillId == move->m_id &&
               row.m_demandLevel <= card.level;
    });
    if (known != card.skills.end()) {
        if (!session.Pay(Player::GOLD, move->m_recoveryCost)) return;
    } else if (!isGrown && (!isTaught || !move->m_studyMachine)) return session.Error("它学不来这个。");
    else if (!isGrown && !session.Pay(move->m_studyMachine, 1)) return;

    int place = int(fighting) + 1;
    if (makesRoom) {
        place = forgotten->order;
        forgotten->using_ = false;
    }
    if (known == card.skills.end())
        card.skills.push_back({.skillId = move->m_id, .level = 1, .pp = move->m_ppVal, .using_ = true, .order = place});
    else {
        known->using_ = true;
        known->order = place;
    }
    ApplyChange(session, card);
}

// Sorts the moves with which the creature fights. The request has to name each of them once.
void Sort(Session& session, const SwapSkillOrderCS& request) {
    Card& card = GetCard(session, request.cardId);
    std::vector<Skill*> sorted;
    for (const int id : request.skillId)
        if (Skill* skill = FindRow(card.skills, &Skill::skillId, id); skill && skill->using_) sorted.push_back(skill);
    const std::set<Skill*> all(sorted.begin(), sorted.end());
    if (all.size() != sorted.size() || std::ranges::count(card.skills, true, &Skill::using_) != std::ssize(sorted))
        return session.Error("它自己都数乱了，再排一次。");
    int place = 0;
    for (Skill* skill : sorted) skill->order = ++place;
    session.player.Get<Arranged>().cards.insert(card.id);
    ApplyChange(session, card);
}
const RemovalHook s_arranged([](Session& session, const Card& gone) {
    session.player.Get<Arranged>().cards.erase(gone.id);
});

// Raises the level of a move, which gives it more power. Moves without power can't be raised.
void RaiseMoveLevel(Session& session, const CardUpSkillsCS& request) {
    Card& card = GetCard(session, request.cardId);
    const auto skill = std::ranges::find(card.skills, request.skillIds.at(0), &Skill::skillId);
    const auto move = skill == card.skills.end() ? nullptr : FindMove(skill->skillId);
    const auto step = move ? FindRow(GetTable<XwLocalSkillList>("skill").m_skillUpgradeCondList,
                                     &XwLocalSkillUpgradeCondInfo::m_lv, std::max(1, int(skill->level)))
                           : nullptr;
    if (!step || move->m_power <= 0) return session.Error("练不出新花样了。");
    if (skill->level >= card.level) return session.Error("它自己还得再长长。");
    Prices prices;
    for (const auto& cost : step->m_costItemList)
        prices.push_back({.itemId = cost.m_itemId, .itemCount = cost.m_itemCount});
    if (!session.Pay(prices)) return;
    skill->level = step->m_lv + 1;
    ApplyChange(session, card);
}

// ---- Training

Ability& GetEffort(Card& card, int type) {
    if (Ability* const effort = FindRow(card.hardAbility, &Ability::type, type)) return *effort;
    throw std::runtime_error("no stat " + std::to_string(type));
}

void Train(Session& session, const AddBaseStatCS& request) {
    Card& card = GetCard(session, request.cardId);
    Prices prices;
    const auto eat = [&](int itemId, int count) {
        const auto same = std::ranges::find(prices, itemId, &ItemMsg::itemId);
        if (same == prices.end()) prices.push_back({.itemId = itemId, .itemCount = count});
        else same->itemCount += count;
    };
    Card trained = card;
    for (const AddBaseStat& add : request.add) {
        if (add.abilityType < 1 || add.abilityType > STATS || add.value < 1) return session.Error("这个练不了。");
        Ability& effort = GetEffort(trained, add.abilityType);
        const auto unlocked = FindRow(Training().m_EffortValueInfo, &XwEffortValue::m_BaseStatId, effort.baseStatId);
        if (!unlocked || add.value > unlocked->m_BaseStatMaxCount - effort.value)
            return session.Error("这一碗练满了。");
        for (int i = 0; i < add.value; ++i) {
            ++effort.value;
            for (const auto& phase : Training().m_EffortValueInfo) {
                if (phase.m_BaseStatType != effort.type || phase.m_BaseStatMaxCount < effort.value) continue;
                eat(phase.m_BaseStatCostItem, phase.m_BaseStatCost);
                break;
            }
        }
    }
    const auto add = [](int sum, const Ability& effort) { return sum + effort.value; };
    if (std::accumulate(trained.hardAbility.begin(), trained.hardAbility.end(), 0, add) > trained.hardAbilityCapped)
        return session.Error("它练够了，腿在抖。");
    int missing = 0;  // replaced by mixed rice, which is good for every stat
    for (ItemMsg& price : prices) {
        const int owned = session.player.CountItem(price.itemId);
        if (price.itemId == Named::MIXED_RICE || price.itemCount <= owned) continue;
        missing += price.itemCount - owned;
        price.itemCount = owned;
    }
    if (missing) eat(Named::MIXED_RICE, missing);
    if (!session.Pay(prices)) return;
    ApplyChange(session, card, [&] { card = trained; });
}

void UnlockTraining(Session& session, const UnlockBaseStatCS& request) {
    Card& card = GetCard(session, request.cardId);
    Ability& effort = GetEffort(card, request.abilityType);
    const auto unlocked = FindRow(Training().m_EffortValueInfo, &XwEffortValue::m_BaseStatId, effort.baseStatId);
    const auto next = unlocked
                          ? FindRow(Training().m_EffortValueInfo, &XwEffortValue::m_BaseStatId, unlocked->m_NextStatId)
                          : nullptr;
    if (!next || effort.value < unlocked->m_BaseStatMaxCount) return session.Error("这一碗还没练满。");
    Prices prices;
    if (next->m_UnlockCondition)
        for (const auto& cost : next->m_UnlockCondition->m_CostItemList)
            prices.push_back({.itemId = cost.m_CostItemId, .itemCount = cost.m_CostItemCount});
    if (!session.Pay(prices)) return;
    effort.baseStatId = next->m_BaseStatId;
    ApplyChange(session, card);
}

void ForgetTraining(Session& session, const ResetBaseStatCS& request) {
    Card& card = GetCard(session, request.cardId);
    const auto& reset = Training().m_EffortValueResetInfo;
    if (!reset.empty() && !session.Pay(reset[0].m_ResetItemId, reset[0].m_ResetItemCount)) return;
    Prices returned;
    for (const Ability& effort : card.hardAbility) {
        int before = 0, cost = 0, item = 0;
        for (const auto& phase : Training().m_EffortValueInfo) {
            if (phase.m_BaseStatType != effort.type) continue;
            cost += std::max(0, std::min(effort.value, phase.m_BaseStatMaxCount) - before) * phase.m_BaseStatCost;
            before = phase.m_BaseStatMaxCount;
            if (!item) item = phase.m_BaseStatCostItem;
        }
        if (cost) returned.push_back({.itemId = item, .itemCount = cost});
    }
    for (Ability& effort : card.hardAbility) effort.value = 0;  // unlocked phases (baseStatId) stay unlocked
    session.Give(returned);
    ApplyChange(session, card);
}

// ---- The legend move (zSkill)

RowPtr<XwLocalZMoveInfo> FindGrade(const Card& card, int grade) {
    for (const auto& row : GetTable<XwLocalSkillList>("skill").m_zMoveInfoList)
        if (row.m_skillId == GetSpecies(card).m_zSkillId && row.m_skillGrade == grade) return &row;
    return nullptr;
}
Prices GetPrices(const rec::List<CostMet>& costs) {
    Prices prices;
    for (const CostMet& cost : costs)
        if (cost.m_costId) prices.push_back({.itemId = cost.m_costId, .itemCount = cost.m_costNum});
    return prices;
}

// ---- Wishes of legendary creatures (legendQuest)

enum Wish { WISH_LOCKED, WISH_GOING, WISH_GRANTED, WISH_OVER };
struct Wishes {
    std::set<CreatureId> news;  // creatures whose wishes have changed, sent after the request
};

const XwLocalQuestCntx& Quests() { return GetTable<XwLocalQuestCntx>("allQuest"); }
RowPtr<XwLegendQuestInfos> FindWish(int id) {
    return FindRow(Quests().m_legendQuestInfos, &XwLegendQuestInfos::m_legendQuestId, id);
}

// Returns the next wish that a creature tells the player, 0 if there is none now. Wishes come one after the other, and
// some of them need a certain closeness.
int GetNextWish(const Card& card) {
    const auto species = FindSpecies(card.cardId);
    const int id = species ? species->m_legendQuestList : 0;
    if (!id) return 0;
    for (const int wish :
         FindRow(Quests().m_legendQuestList, &XwLegendQuestListInfo::m_questListId, id)->m_questIdList) {
        const auto told = FindRow(card.legendQuest, &legendQuest::questId, wish);
        if (told && told->questStatu == WISH_OVER) continue;
        const bool isNear = int(card.intimacyNodes.size()) >= FindWish(wish)->m_unlockConditionArgs;
        return isNear && (!told || told->questStatu == WISH_LOCKED) ? wish : 0;
    }
    return 0;
}
void SendNextWish(Session& session, Card& card) {
    const int next = GetNextWish(card);
    for (const int wish : FindRow(Quests().m_legendQuestList, &XwLegendQuestListInfo::m_questListId,
                                  GetSpecies(card).m_legendQuestList)
                              ->m_questIdList)  // an update of the game may have added some
        if (!FindRow(card.legendQuest, &legendQuest::questId, wish)) card.legendQuest.push_back({.questId = wish});
    std::ranges::find(card.legendQuest, next, &legendQuest::questId)->questStatu = WISH_GOING;
    SendCard(session, card);
}

// ---- Base stats. Granted wishes bring points for them.

void AddPoint(Session& session, const requestAbilityCS& request) {
    Card& card = GetCard(session, request.cardId);
    const XwLocalAbilityInfo& born = *GetSpecies(card).m_abilityInfo;
    const int limits[] = {born.m_hpLimit,
                          born.m_physicalDamageLimit,
                          born.m_physicalDefenceLimit,
                          born.m_specialDamageLimit,
                          born.m_specialDefenceLimit,
                          born.m_speedLimit};
    if (card.remainAbilityNum < 1 || request.type < 1 || request.type > STATS) return session.Error("没有多的了。");
    const size_t stat = size_t(request.type - 1);
    Nature added = GetAddedStats(card);
    if (GetBaseStats(card)[stat] + added[stat]++ >= limits[stat]) return session.Error("这一样到顶了。");
    --card.remainAbilityNum;
    Strengthen(session, card, [&] {
        SetAddedStats(card, added);
        session.Reply(requestAbilitySC{.ability = card.ability});  // the client counts the remaining points by itself
    });
}
void TakeBackPoints(Session& session, const resetAbilityCS& request) {
    Card& card = GetCard(session, request.cardId);
    const Nature points = GetAddedStats(card);
    const int added = std::accumulate(points.begin(), points.end(), 0);
    const auto price =
        FindRow(GetTable<XwPropertyInfo>("Property").m_AbilityCostDataList, &XwAbilityCostData::m_abilityCount, added);
    if (!price) return session.Error("还没添过什么。");
    if (!session.Pay(Player::CRYSTAL, price->m_abilityCountCost)) return;
    SetAddedStats(card, {});
    card.remainAbilityNum += added;
    Strengthen(session, card);
    session.Reply();
}

}  // namespace

void CountWinForWishes(Player& player, Card& card) {
    for (legendQuest& wish : card.legendQuest) {
        const auto quest = FindWish(wish.questId);
        if (!quest || wish.questStatu != WISH_GOING) continue;
        if (++wish.process >= quest->m_finishConditionArgs) wish.questStatu = WISH_GRANTED;
        player.Get<Wishes>().news.insert(card.id);
    }
}

namespace {

// Not E_GET_CHARACTER_LIST_1401: after a win, other clients show the creatures of that message as the whole team.
void SendWishes(Session& session) {
    for (const CreatureId id : std::exchange(session.player.Get<Wishes>().news, {}))
        if (const Card* card = session.player.FindCard(id))
            session.Push(ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108, GetCardsSC{.cards = {*card}});
}
void AskForWishes(Session& session) {
    for (const Card& card : std::as_const(session.player).cards)
        if (GetNextWish(card)) return SendNextWish(session, *session.player.FindCard(card.id));
}
void RaiseQuality(Session& session, const CardUpQualityCS& request) {
    Card& card = GetCard(session, request.cardId);
    const int condition = GetSpecies(card).m_upgradeCond;
    for (const auto& row : Pets().m_upgradeCondList) {
        if (row.m_conditionId != condition || row.m_qualityLv != card.quality) continue;
        if (card.quality >= std::max(card.qualityCapped, TOP_QUALITY)) break;
        if (card.level < row.m_needLv) return session.Error("它还差几级。");
        if (!WearsAllPieces(card)) return session.Error("六样穿戴还没齐。");
        Prices prices;
        for (const auto& item : row.m_itemList)
            prices.push_back({.itemId = item.m_itemId, .itemCount = item.m_itemAmount});
        if (!session.Pay(prices)) return;
        CountTask(session.player, TaskKind::RAISE);
        return ApplyChange(session, card, [&] { ++card.quality; });
    }
    session.Error("它还差一点。");
}
void LightStar(Session& session, const CardUpStarCS& request) {
    Card& card = GetCard(session, request.cardId);
    auto path =
        FindRow(Pets().m_starConditionList, &LocalStarConditionInfo::mStarConditionId, GetSpecies(card).m_starCond);
    if (path && card.awakenAgain)
        path =
            FindRow(Pets().m_starConditionList, &LocalStarConditionInfo::mStarConditionId, path->mStarNextConditionId);
    const auto star = path && card.star >= 1 && card.star <= int(path->mStarContentIdList.size())
                          ? FindRow(Pets().m_starContentList, &LocalStarContentInfo::mStarContentId,
                                    path->mStarContentIdList[size_t(card.star - 1)])
                          : nullptr;
    if (!star || card.starNode >= int(star->mStarLvInfoList.size())) return session.Error("天上的星都亮了。");
    const auto& step = star->mStarLvInfoList[size_t(card.starNode)];
    const auto lock =
        FindRow(Pets().m_starLvUnLockList, &LocalStarLvUnlockInfo::mLvUnlockId, step.mLvUnlockConditionId);
    const auto cost = FindRow(Pets().m_starLvCostList, &LocalStarLevelCostInfo::mLvCostId, step.mLvCostId);
    if (!cost || (lock && card.level < lock->mPetBasicLvReq)) return session.Error("它还差几级。");
    Prices prices;
    for (const auto& item : cost->mCostItemList) prices.push_back({.itemId = item.mItemId, .itemCount = item.mNum});
    if (!session.Pay(prices)) return;
    CountTask(session.player, TaskKind::RAISE);
    ApplyChange(session, card, [&] {
        if (++card.starNode == int(star->mStarLvInfoList.size()) && card.star < TOP_STAR) {
            ++card.star;
            card.starNode = 0;
        }
        Awaken(card);  // it may have been waiting for this star
    });
}
void RememberTalents(Session& session, const BackupIndividualAbilitiesCS& request) {
    Card& card = GetCard(session, request.cardId);
    card.individualAbilitiesHistory.assign(1, Abilities{.ability = card.individualAbility});
    ApplyChange(session, card);
}
void RestoreTalents(Session& session, const RestoreIndividualAbilitiesCS& request) {
    Card& card = GetCard(session, request.cardId);
    if (request.idx < 0 || request.idx >= int(card.individualAbilitiesHistory.size()))
        return session.Error("还没记过。");
    ApplyChange(session, card,
                [&] { card.individualAbility = card.individualAbilitiesHistory[size_t(request.idx)].ability; });
}
void MarkMoves(Session& session, const SkillRedPointCS& request) {
    Card& card = GetCard(session, request.id);
    card.skillRedPoint = request.redPoint;
    session.Reply();
}
void OpenSacks(Session& session, const OpenItemBatchCS& request) {
    rec::List<ItemMsg> inside;
    for (const OpenItem& sack : request.openItems) {
        const auto item = FindItem(sack.itemId);
        if (!item || item->m_type != ItemType::E_EFFORT_VALUE) return session.Error("这个打不开。");
        if (!session.Pay({{sack.itemId, 1}}, sack.itemCount)) return;
        for (int i = 0; i < sack.itemCount; ++i) AddItems(inside, RollDrop(session.server, item->m_packageReference));
    }
    session.Give(inside);
    session.Reply();
}
void RaiseLegendMove(Session& session, const ZSkillUpgradeCS& request) {
    Card& card = GetCard(session, request.petId);
    const auto next = FindGrade(card, card.zSkillGrade + 1);
    if (!next || (next->m_isNode && !std::ranges::count(next->m_buff, request.buffId)))
        return session.Error("已经够响了。");
    if (!session.Pay(GetPrices(next->m_costMetList))) return;
    card.zSkillGrade = next->m_skillGrade;
    if (next->m_isNode) card.zSkillBuffIds.push_back(request.buffId);
    ApplyChange(session, card);
}
void ChooseLegendBuff(Session& session, const ZSkillChooseBuffCS& request) {
    Card& card = GetCard(session, request.petId);
    const auto node = request.skillGrade <= card.zSkillGrade ? FindGrade(card, request.skillGrade) : nullptr;
    if (!node || !std::ranges::count(node->m_buff, request.buffId)) return session.Error("这个换不了。");
    if (!session.Pay(GetPrices(node->m_buffMetList))) return;
    std::erase_if(card.zSkillBuffIds, [&](int buff) { return std::ranges::count(node->m_buff, buff) > 0; });
    card.zSkillBuffIds.push_back(request.buffId);
    ApplyChange(session, card);
}
void TakeWishReward(Session& session, const getLegendQuestRewardCS& request) {
    Card& card = GetCard(session, request.cardId);
    const auto wish = std::ranges::find(card.legendQuest, request.legendQuestId, &legendQuest::questId);
    if (wish == card.legendQuest.end() || wish->questStatu != WISH_GRANTED)
        return session.Error("它还没想好谢你什么。");
    wish->questStatu = WISH_OVER;
    const auto quest = FindWish(wish->questId);
    const auto gift =
        quest ? FindRow(Quests().m_functionUnlock, &XwFunctionUnlock::m_functionID, quest->m_specialFunctionUnlock)
              : nullptr;
    if (gift) card.remainAbilityNum += gift->m_speArgs_1;
    const rec::List<ItemMsg> reward = quest ? RollDrop(session.server, quest->m_dropId) : rec::List<ItemMsg>();
    session.Give(reward, SHOWN_ELSEWHERE);
    SendCard(session, card);
    session.Reply(getLegendQuestRewardSC{.reward = reward});
}

}  // namespace

SERVER_HANDLERS(growth) {
    router.AfterRequest(&SendWishes);
    router.AfterRequest(&AskForWishes);

    router.On(&RaiseQuality);

    router.On(&LightStar);

    router.On<CardResetIndividualAbilityCS>(&RerollTalents);
    router.On(&RememberTalents);
    router.On(&RestoreTalents);

    router.On<CardStudySkillCS>(&Learn);
    router.On<CardUpSkillsCS>(&RaiseMoveLevel);
    router.On<SwapSkillOrderCS>(&Sort);
    router.On(&MarkMoves);

    router.On<AddBaseStatCS>(&Train);
    router.On<UnlockBaseStatCS>(&UnlockTraining);
    router.On<ResetBaseStatCS>(&ForgetTraining);
    router.On(&OpenSacks);

    router.On(&RaiseLegendMove);
    router.On(&ChooseLegendBuff);

    router.On<requestAbilityCS>(&AddPoint);
    router.On<resetAbilityCS>(&TakeBackPoints);
    router.On(&TakeWishReward);
}
