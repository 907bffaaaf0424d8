// Abilities of creatures, the ability stones that teach them, and the workbench that turns rough stones into ability
// stones.
#include "abilities.h"

#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "ItemType.h"
#include "Privileges.h"
#include "Router.h"
#include "Tables.h"
#include "ability_tables.h"
#include "creature_growth_tables.h"
#include "equipment_tables.h"
#include "item_tables.h"
#include "items_root.h"
#include "pets_root.h"
#include "property_root.h"

namespace {

const XwPropertyInfo& Property() { return GetTable<XwPropertyInfo>("Property"); }

RowPtr<XwVnAbilityData> GetAbility(int id) {
    return FindRow(Property().m_VnAbilityList, &XwVnAbilityData::m_vnAbilityId, id);
}
RowPtr<XwVnAbilityData> GetAbilityOfStone(int itemId) {
    return FindRow(Property().m_VnAbilityList, &XwVnAbilityData::m_vnAbilityStoneId, itemId);
}
int GetPlainStone() {
    const auto item = FindRow(GetTable<XwLocalItemList>("items").m_itemList, &XwLocalItemInfo::m_type,
                              ItemType::E_CHARACTERISTIC_PIECE);
    return item ? item->m_id : 0;
}
bool CanLearn(int group, int abilityId) {
    return std::ranges::any_of(Property().m_XwVnCharacteristicList, [=](const XwVnCharacteristicData& row) {
        return row.m_petId == group && row.m_characteristicId == abilityId;
    });
}

struct Workbench {
    struct Place {
        int roughId = 0;
        bool open = false;
        int64_t since = 0;  // ms since 1970
        MEMBERS(roughId, open, since)
    };
    std::vector<Place> places;
    int started = 0;  // works begun today
    SAVED("workbench", places, started)
};

constexpr int64_t HOUR = 3600 * 1000;

const XwRoughResearchSysData& GetBenchRules() { return Property().m_RoughResearchSysList.at(0); }
Workbench& GetBench(Player& player) {
    Workbench& bench = player.Get<Workbench>();
    if (bench.places.empty()) {
        bench.places.resize(size_t(GetBenchRules().m_ResearchNumberLimit));
        for (int i = 0; i < GetBenchRules().m_initialResearchNumber; ++i) bench.places[size_t(i)].open = true;
    }
    for (Workbench::Place& place : bench.places)  // the clock may have been set back
        place.since = std::min(place.since, Clock::UnixMs());
    return bench;
}
Workbench::Place* GetPlace(Session& session, int number) {  // 1-based; null and a refusal if there is none
    auto& places = GetBench(session.player).places;
    if (number >= 1 && number <= int(places.size())) return &places[size_t(number - 1)];
    session.Error("台子上没有这一格。");
    return nullptr;
}
int64_t GetWorkTime(int roughId) {
    const auto rough = FindRow(Property().m_RoughResearchList, &XwRoughResearchData::m_roughId, roughId);
    return rough ? rough->m_researchTime * HOUR : 0;
}
// Picks an ability stone that is at least as rare as the rough one; stones that are cheap to make are more likely.
int PickRandomStone(Server& server, int roughId) {
    const auto rough = FindItem(roughId);
    const int minQuality = rough ? rough->m_qulity : 0;
    std::vector<int> stones;
    for (const auto& ability : Property().m_VnAbilityList)
        if (const auto stone = FindItem(ability.m_vnAbilityStoneId); stone && stone->m_qulity >= minQuality)
            for (int i = ability.m_SynthesisNumber; i <= 50; i += 10) stones.push_back(stone->m_id);
    return stones.at(size_t(GetDice(server).Range(0, int(stones.size()))));
}

// ---- Abilities

void Teach(Session& session, const ActivateFeatureCS& request) {
    Card* card = FindOwnCard(session, request.petId);
    const auto species = card ? FindSpecies(card->cardId) : nullptr;
    if (!species) return;
    const bool isSecond = request.secondCharacteristicId != 0;
    const int abilityId = isSecond ? request.secondCharacteristicId : request.featureId;
    const auto ability = GetAbility(abilityId);
    if (!ability || (isSecond && !card->isSecondCharacteristicOpen) ||
        !CanLearn(isSecond ? species->m_secondCharacteristic : species->m_characteristic, abilityId))
        return session.Error("这个它学不会。");
    if (!session.Pay(ability->m_vnAbilityStoneId, 1)) return;
    (isSecond ? card->secondCharacteristicId : card->characteristicId) = abilityId;
    SendCard(session, *card);
    session.Reply();
}
void UnlockSecondAbility(Session& session, const UnlockSecondCharacteristicCS& request) {
    Card* card = FindOwnCard(session, request.petId);
    const auto species = card ? FindSpecies(card->cardId) : nullptr;
    const auto price = species ? FindRow(GetTable<XwLocalCharacterList>("pets").m_characteristicUnlockCostList,
                                         &LocalStarLevelCostInfo::mLvCostId, species->m_characteristicUnlockId)
                               : nullptr;
    if (!card) return;
    if (!price || card->isSecondCharacteristicOpen) return session.Error("它腾不出地方。");
    rec::List<ItemMsg> prices;
    for (const auto& item : price->mCostItemList) prices.push_back({item.mItemId, item.mNum});
    if (!session.Pay(prices)) return;
    card->isSecondCharacteristicOpen = true;
    SendCard(session, *card);
    session.Reply();
}

// ---- Ability stones

void BreakStone(Session& session, const DecomposeFeatureCS& request) {
    const auto ability = GetAbilityOfStone(request.stoneItemId);
    if (!ability) return session.Error("这个拆不动。");
    if (session.Trade({{request.stoneItemId, 1}}, {{GetPlainStone(), ability->m_decomposeNumber}}, request.num,
                      SHOWN_ELSEWHERE))
        session.Reply();
}
void MakeStone(Session& session, const SyntheticFeaturnCS& request) {
    const auto ability = GetAbilityOfStone(request.stoneItemId);
    const auto recipe = FindRow(GetTable<XwLocalItemList>("items").m_forgingList,
                                &XwLocalEquipmentForging::m_equipmentId, request.stoneItemId);
    if (!ability || !recipe) return session.Error("这个拼不出来。");
    if (session.Trade({{GetPlainStone(), ability->m_SynthesisNumber}, {Player::GOLD, recipe->m_forgingNeedGold}},
                      {{request.stoneItemId, 1}}, 1, SHOWN_ELSEWHERE))
        session.Reply();
}
void RefineStone(Session& session, const ExtractFeatureStoneCS& request) {
    const auto rough = FindRow(GetTable<XwLocalItemList>("items").m_localPeculiarityExtract,
                               &XwLocalPeculiarityExtract::m_characteristicStoneId, request.roughItemId);
    int64_t experience = 0;
    rec::List<ItemMsg> prices{{request.roughItemId, 1}};
    for (const ItemMsg& stone : request.items) {
        const auto ability = GetAbilityOfStone(stone.itemId);
        if (!ability || stone.itemCount < 1) return session.Error("这个它不吃。");
        experience += int64_t(ability->m_vnAbilityExp) * stone.itemCount;
        prices.push_back({stone.itemId, stone.itemCount});
    }
    if (!rough || rough->m_exp.empty() || experience < rough->m_exp[0]) return session.Error("它还饿着。");
    if (!session.Pay(prices)) return;
    const auto steps = std::ranges::count_if(rough->m_exp, [=](int mark) { return experience >= mark; });
    const rec::List<ItemMsg> gains{{.itemId = PickRandomStone(session.server, request.roughItemId), .itemCount = 1},
                                   {.itemId = GetPlainStone(), .itemCount = 10 * int(steps)}};
    session.Give(gains, SHOWN_ELSEWHERE);
    session.Reply(ExtractFeatureStoneSC{.items = gains});
}

// ---- The workbench

void ShowBench(Session& session, const RoughTrainingColumnListCS&) {
    const Workbench& bench = GetBench(session.player);
    RoughTrainingColumnListSC reply{.hasTrainingTimes = bench.started};
    for (const auto& place : bench.places)
        reply.columns.push_back({.roughId = place.roughId,
                                 .itemId = int(reply.columns.size()) + 1,
                                 .level = place.open,
                                 .trainingTime = place.roughId ? Clock::UnixMs() - place.since : 0});
    session.Reply(reply);
}
void OpenPlace(Session& session, const UnlockRoughTrainingColumnCS& request) {
    auto* place = GetPlace(session, request.itemId);
    if (!place) return;
    if (place->open) return session.Error("已经打扫过了。");
    if (!session.Pay(Player::CRYSTAL, GetBenchRules().m_roughResearchUnlockCost)) return;
    place->open = true;
    session.Reply(UnlockRoughTrainingColumnSC{});
}
void StartWork(Session& session, const StartRoughTrainingCS& request) {
    auto* place = GetPlace(session, request.itemId);
    Workbench& bench = GetBench(session.player);
    if (!place) return;
    if (!place->open || place->roughId || !GetWorkTime(request.roughId)) return session.Error("放不下。");
    if (bench.started >= GetPrivileges(session.player).m_roughResearchTime) return session.Error("今天敲够了。");
    if (!session.Pay(request.roughId, 1)) return;
    place->roughId = request.roughId;
    place->since = Clock::UnixMs();
    ++bench.started;
    session.Reply(StartRoughTrainingSC{});
}
void FinishWorkNow(Session& session, const TrainingByTakeAShortcutCS& request) {
    auto* place = GetPlace(session, request.itemId);
    if (!place) return;
    constexpr int64_t MINUTE = 60 * 1000;
    const int64_t left = place->since + GetWorkTime(place->roughId) - Clock::UnixMs();
    const int minutes = int(std::max<int64_t>(0, (left + MINUTE - 1) / MINUTE));
    if (!place->roughId) return session.Error("这格空着。");
    if (!session.Pay(Player::CRYSTAL, minutes * GetBenchRules().m_acceleratePrice)) return;
    place->since -= GetWorkTime(place->roughId);
    session.Reply(TrainingByTakeAShortcutSC{});
}
void TakeStone(Session& session, const GetFeatureStoneCS& request) {
    auto* place = GetPlace(session, request.itemId);
    if (!place) return;
    if (!place->roughId || Clock::UnixMs() < place->since + GetWorkTime(place->roughId))
        return session.Error("还没好。");
    const int stone = PickRandomStone(session.server, std::exchange(place->roughId, 0));
    session.Give({{.itemId = stone, .itemCount = 1}}, SHOWN_ELSEWHERE);
    session.Reply(GetFeatureStoneSC{.stoneId = stone});
}

}  // namespace

SERVER_HANDLERS(abilities) {
    router.OnNewDay([](Session& session, int) { GetBench(session.player).started = 0; });

    // ---- Abilities
    router.On(&Teach);
    router.On(&UnlockSecondAbility);

    // ---- Ability stones
    router.On(&BreakStone);
    router.On(&MakeStone);
    router.On(&RefineStone);

    // ---- The workbench
    router.On(&ShowBench);
    router.On(&OpenPlace);
    router.On(&StartWork);
    router.On(&FinishWorkNow);
    router.On(&TakeStone);
}
