// The bag: opening, using, selling.
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "ItemType.h"
#include "Limits.h"
#include "Pieces.h"
#include "ProtocolId.h"
#include "Router.h"
#include "Shops.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "backpack.h"
#include "catching_zone.h"
#include "catching_zone_tables.h"
#include "chests.h"
#include "creature_growth.h"
#include "creature_stones.h"
#include "equipment.h"
#include "item_tables.h"
#include "items_root.h"
#include "named_currencies.h"
#include "property_root.h"

namespace {

constexpr int PLACES_FOR_STONES = 5;
enum Heals { BY_POINTS = 1, BY_PERCENT = 2, ONE_MOVE = 1, ALL_MOVES = 2 };
constexpr int EVERY_AILMENT = 6;
constexpr int AILMENTS[] = {0, 3001, 3002, 3004, 3005, 3003};  // buff ids, indexed by the numbers that medicines use

const ItemMsg* FindPiece(const Player& player, int64_t id) {
    const auto found = id ? std::ranges::find(player.items, id, &ItemMsg::id) : player.items.end();
    return found == player.items.end() ? nullptr : &*found;
}
const XwLocalPetStoneItemList& GetStones() { return *GetTable<XwLocalItemList>("items").m_petStoneItemList; }

bool Cure(Card& card, int ailment) {
    return std::erase_if(card.buff, [&](const Buff& buff) {
               return ailment == EVERY_AILMENT ? buff.buffId >= 3001 && buff.buffId <= 3005
                                               : buff.buffId == AILMENTS[ailment];
           }) > 0;
}

// Returns false if the medicine has no effect on the creature.
bool Treat(Card& card, const XwLocalItemMedicineEffect& medicine, int skillId) {
    Card healthy = card;
    Recover(healthy);
    const Card before = card;
    if (medicine.m_hpCoverType)
        card.hp = std::max(card.hp, std::min(healthy.hp, card.hp + (medicine.m_hpCoverType == BY_PERCENT
                                                                        ? healthy.hp * medicine.m_hpCoverVal / 100
                                                                        : medicine.m_hpCoverVal)));
    for (size_t i = 0; i < card.skills.size() && medicine.m_ppCoverType; ++i)
        if (medicine.m_ppCoverType == ALL_MOVES || card.skills[i].skillId == skillId)
            card.skills[i].pp =
                std::max(card.skills[i].pp, std::min(healthy.skills[i].pp, card.skills[i].pp + medicine.m_ppCoverVal));
    if (medicine.m_statusRecover > 0 && medicine.m_statusRecover <= EVERY_AILMENT) Cure(card, medicine.m_statusRecover);
    return !(card == before);
}

void UseOn(Session& session, const XwLocalItemInfo& item, const OpenItemMsgCS& request) {
    Card* card = session.player.FindCard(request.cardPId);
    if (!card || !item.m_medicineEffectInfo) return session.Error("这个它用不上。");
    if (card->hp <= 0) return session.Error("它累倒了，先让它歇口气。");
    if (!Treat(*card, *item.m_medicineEffectInfo, request.skillId)) return session.Error("它用不着这个，留着吧。");
    SendCard(session, *card);
    session.Pay(item.m_id, 1);
}

// ---- Chests whose contents only the server knows

enum ChestType { CHANCE = 1, CHOSEN, TODAY };

ChestListSC GetChests() {
    ChestListSC chests;
    for (const XwLocalItemInfo& item : GetTable<XwLocalItemList>("items").m_itemList) {
        if (item.m_type != ItemType::E_DYNAMIC_CHEST) continue;
        const Shop& inside = GetShop(item.m_id);
        Chest2 chest{.dropItem = GetWares(item.m_id),
                     .name = item.m_name,
                     .icon = item.m_id,
                     .description = item.m_desc,
                     .id = item.m_id,
                     .chestQuality = item.m_qulity,
                     .itemNum = inside.chest == CHOSEN ? inside.shown : 0,
                     .chestPrice = item.m_sellPrice,
                     .chestType = inside.chest};
        if (inside.chest == TODAY) {
            RandomStream(Days::Today() + item.m_id).Shuffle(std::span(chest.dropItem));
            chest.dropItem.resize(size_t(inside.shown));
        }
        chests.chest.push_back(std::move(chest));
    }
    return chests;
}

// ---- Carried items: a creature keeps the grade that it is used to, so the old and the new item swap grades

using Effect = XwLocalItemEquipEffect;
const rec::List<Effect>& GetEffects() { return GetTable<XwLocalItemList>("items").m_itemEquipEffectList; }

int FindGrade(const Effect& thing, int grade) {  // item id of the same thing at that grade, 0 if there is none
    const auto other = std::ranges::find_if(GetEffects(), [&](const Effect& row) {
        return row.m_equipBigType == thing.m_equipBigType && row.m_strengtheningGrade == grade;
    });
    return other == GetEffects().end() ? 0 : other->m_itemId;
}
void ExchangeGrades(Equipment& worn, Equipment& next) {
    const auto wornEffect = std::ranges::find(GetEffects(), worn.itemId, &Effect::m_itemId),
               nextEffect = std::ranges::find(GetEffects(), next.itemId, &Effect::m_itemId);
    if (wornEffect == GetEffects().end() || nextEffect == GetEffects().end()) return;
    if (wornEffect->m_equipBigType == nextEffect->m_equipBigType)
        return;  // an item of the same type keeps its own grade
    if (wornEffect->m_strengtheningGrade == nextEffect->m_strengtheningGrade) return;
    const int nextId = FindGrade(*nextEffect, wornEffect->m_strengtheningGrade),
              wornId = FindGrade(*wornEffect, nextEffect->m_strengtheningGrade);
    if (!nextId || !wornId) return;
    next.itemId = nextId;
    worn.itemId = wornId;
    std::swap(worn.strengthenExp, next.strengthenExp);
}

const XwSldhData& GetHunt() { return *GetTable<XwPropertyInfo>("Property").m_XwSldhData; }

// Tickets for the catching zone, which are used up on entering it.
void BuyTickets(Session& session, const HuntingTicketBuyCS& request) {
    if (session.Trade({{Player::CRYSTAL, GetHunt().m_ticketCost}}, {{GetHunt().m_huntItem, 1}}, request.num))
        session.Reply();
}
void UseOrOpen(Session& session, const OpenItemMsgCS& request) {
    const auto item = FindItem(request.itemId);
    if (!item || session.player.CountItem(request.itemId) < 1) return session.Error("包里没有这个。");
    if (item->m_type == ItemType::E_BATTLE_EXPEND || item->m_type == ItemType::E_FRUIT)
        return UseOn(session, *item, request);
    if ((item->m_type != ItemType::E_CHEST && item->m_type != ItemType::E_CONSUMABLE_ITEM) || !item->m_packageReference)
        return session.Error("这个打不开。");
    if (session.Pay(item->m_id, 1)) session.Give(RollDrop(session.server, item->m_packageReference));
}
// Feeds creatures for experience. Food that is of no use at the player's level stays in the bag.
void Feed(Session& session, const CardUpgradeCS& request) {
    std::set<CreatureId> fed;  // the request may name a creature several times, with a kind of food each
    int eaten = 0;
    for (const CardUpgradeData& meal : request.datalist) {
        Card* card = FindOwnCard(session, meal.cardId);
        if (!card) return;
        for (const CardUpgradeUsingItem& food : meal.usingItems) {
            const auto item = FindItem(food.itemId);
            const auto gives = item && item->m_type == ItemType::E_EXP_POTION
                                   ? RollDrop(session.server, item->m_packageReference)
                                   : rec::List<ItemMsg>();
            if (gives.empty() || food.num < 1) return session.Error("这个它不吃。");
            const int count = std::min(food.num, CountPortions(session.player, *card, gives[0].itemCount));
            if (!session.Pay(food.itemId, count)) return;
            AddCreatureExperience(session.player, *card, gives[0].itemCount * count);
            eaten += count;
        }
        fed.insert(card->id);
    }
    if (!eaten) return session.Error("它吃不下了，等你长一级再喂。");
    GetCardsSC changed;
    for (const CreatureId id : fed) changed.cards.push_back(*std::as_const(session.player).FindCard(id));
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, changed);
    session.Push(CardUpgradeCS::MESSAGE);  // the reply, but last: other clients show the creature as soon as it arrives
    CountTask(session.player, TaskKind::FEED);
}
void Sell(Session& session, const SellItemCS& request) {
    const auto getPrice = [](int itemId) {
        const auto item = FindItem(itemId);
        return item ? int(item->m_sellPrice) : 0;
    };
    if (request.itemPids.empty()) {
        const int price = getPrice(request.itemId);
        if (price <= 0) return session.Error("这个没人收。");
        if (session.Trade({{request.itemId, 1}}, {{Player::GOLD, price}}, request.itemCount)) session.Reply();
        return;
    }
    rec::List<ItemMsg> changes;
    int gold = 0;
    for (const int64_t id : std::set(request.itemPids.begin(), request.itemPids.end())) {
        const ItemMsg* piece = FindPiece(session.player, id);
        const int price = piece && !piece->ps ? getPrice(piece->itemId) : 0;
        if (price <= 0) return session.Error("这个没人收。");
        gold += price;
        changes.push_back({.itemId = piece->itemId, .itemCount = 0, .id = id});
    }
    changes.push_back({Player::GOLD, gold});
    if (session.Trade({}, changes, 1)) session.Reply();
}
void OpenChest(Session& session, const OpenChest2CS& request) {
    const ChestListSC chests = GetChests();
    const auto chest = std::ranges::find(chests.chest, request.chestId, &Chest2::id);
    if (chest == chests.chest.end()) return session.Error("这个打不开。");
    const auto& inside = chest->dropItem;
    rec::List<ItemMsg> things;
    if (chest->chestType == CHOSEN) {
        const std::set<int32_t> chosen(request.selectIndex.begin(), request.selectIndex.end());
        for (const int32_t index : chosen)
            if (index >= 0 && index < int(inside.size())) things.push_back(inside[size_t(index)]);
        if (int(things.size()) != chest->itemNum) return session.Error("没挑好。");
        if (!session.Trade({{request.chestId, 1}}, things, request.num, SHOWN_ELSEWHERE)) return;
        for (ItemMsg& thing : things) thing.itemCount *= request.num;
    } else {
        if (!session.Pay({{request.chestId, 1}}, request.num)) return;
        for (int i = 0; i < request.num; ++i)
            AddItems(things, {inside[size_t(GetDice(session.server).Range(0, int(inside.size())))]});
        session.Give(things, SHOWN_ELSEWHERE);
    }
    session.Reply(OpenChest2SC{.itemList = things});
}
void Forge(Session& session, const StartForgingCS& request) {
    const auto& recipes = GetTable<XwLocalItemList>("items").m_forgingList;
    const auto recipe = std::ranges::find(recipes, request.itemId, &XwLocalEquipmentForging::m_equipmentId);
    if (recipe == recipes.end() || recipe->m_matItemList.empty())  // a row without materials is no recipe, only a price
        return session.Error("这个没人会做。");
    rec::List<ItemMsg> price = {{Player::GOLD, recipe->m_forgingNeedGold}, {Named::ORE, recipe->m_forgingNeedOrc}};
    for (const auto& material : recipe->m_matItemList) price.push_back({material.m_id, material.m_amount});
    if (session.Trade(price, {{request.itemId, 1}}, 1)) session.Reply();
}
// Gives a creature a piece of equipment, a fruit or an item to carry. The item that it replaces returns to the bag.
void PutOn(Session& session, const PutOnEquipmentCS& request) {
    Card* card = session.player.FindCard(request.cardId);
    const auto isChosen = [&](const ItemMsg& owned) {
        return request.equipmentItemPid ? owned.id == request.equipmentItemPid : owned.itemId == request.medicineItemId;
    };
    const auto chosen = std::ranges::find_if(session.player.items, isChosen);
    const auto item = chosen == session.player.items.end() ? nullptr : FindItem(chosen->itemId);
    if (card && item && item->m_type == ItemType::E_EQUIPMENT) return PutOnPiece(session, *card, item->m_id);
    if (!card || !item || (item->m_type != ItemType::E_FRUIT && item->m_type != ItemType::E_BATTLE_EQUIPMENT))
        return session.Error("它带不了这个。");
    if (const auto& effect = item->m_equipEffectInfo;
        effect && !effect->m_requirePetIdList.empty() && !std::ranges::count(effect->m_requirePetIdList, card->cardId))
        return session.Error("它带不了这个。");
    const int place = item->m_type == ItemType::E_FRUIT ? CarriedPlace::FRUIT : CarriedPlace::ITEM;
    rec::List<ItemMsg> changes = {{.itemId = item->m_id, .itemCount = chosen->id ? 0 : -1, .id = chosen->id}};
    Equipment next{
        .itemId = item->m_id, .strengthenExp = chosen->eqAttr ? chosen->eqAttr->strengthenValue : 0, .pos = place};
    const auto worn = std::ranges::find_if(
        card->equipments, [=](const Equipment& equipment) { return equipment.pos == place && !IsPiece(equipment); });
    if (worn == card->equipments.end()) card->equipments.push_back(next);
    else {
        if (place != CarriedPlace::FRUIT && worn->itemId > 0) ExchangeGrades(*worn, next);
        if (worn->itemId > 0) changes.push_back(AsItem(*worn));
        *worn = next;
    }
    SendCard(session, *card);
    session.Give(changes, SHOWN_ELSEWHERE);
    session.Reply();
}
// Place 0 is for waking stones, the others for plain ones.
void SetStone(Session& session, const SetPStoneSC& request) {
    Card* card = session.player.FindCard(request.petId);
    const ItemMsg* stone = FindPiece(session.player, request.itemId);
    if (!card || !stone || request.index < 0 || request.index > PLACES_FOR_STONES ||
        FindItem(stone->itemId)->m_type != (request.index ? ItemType::E_P_STONE : ItemType::E_SUPER_PSTONE))
        return session.Error("这颗放不进去。");
    rec::List<ItemMsg> changes = {{.itemId = stone->itemId, .itemCount = 0, .id = stone->id}};
    const pStone set{.index = request.index, .itemid = stone->itemId, .lv = stone->stone ? stone->stone->level : 0};
    Strengthen(session, *card, [&] {
        const auto worn = std::ranges::find(card->pStones, request.index, &pStone::index);
        if (worn != card->pStones.end()) {
            changes.push_back(AsItem(*worn));
            *worn = set;
        } else card->pStones.push_back(set);
    });
    session.Give(changes, SHOWN_ELSEWHERE);
    session.Reply(SetPStoneCS{});
}
void MeltStones(Session& session, const MeltingPSC& request) {
    const std::set<int64_t> chosen(request.itemid.begin(), request.itemid.end());
    rec::List<ItemMsg> changes;
    int quality = 0;
    for (const int64_t id : chosen) {
        const ItemMsg* stone = FindPiece(session.player, id);
        if (!stone || FindItem(stone->itemId)->m_type != ItemType::E_P_STONE) return session.Error("这些熔不了。");
        quality += FindItem(stone->itemId)->m_qulity;
        changes.push_back({.itemId = stone->itemId, .itemCount = 0, .id = id});
    }
    if (int(chosen.size()) != Limits::STONES_TO_MELT) return session.Error("石头不够数。");
    rec::List<ItemMsg> price;
    for (const auto& cost : GetStones().m_petStoneSmeltCostList[0].m_costInfoList)
        price.push_back({cost.m_smeltCostItem, cost.m_smeltCostNum});
    // The result is of higher quality than the average of the melted stones, and may be a waking stone.
    std::vector<int> results;
    for (const XwLocalItemInfo& item : GetTable<XwLocalItemList>("items").m_itemList)
        if ((item.m_type == ItemType::E_P_STONE || item.m_type == ItemType::E_SUPER_PSTONE) &&
            item.m_qulity * Limits::STONES_TO_MELT > quality)
            results.push_back(item.m_id);
    if (results.empty()) return session.Error("这些熔不了。");
    changes.push_back(
        {.itemId = results[size_t(GetDice(session.server).Range(0, int(results.size())))], .itemCount = 1});
    if (session.Trade(price, changes, 1)) session.Reply();
}
void GrindStone(Session& session, const StrengthenPSC& request) {
    const ItemMsg* owned = FindPiece(session.player, request.itemId);
    const auto& stones = GetStones().m_superPetStoneList;
    const auto kind =
        std::ranges::find(stones, owned ? owned->itemId : 0, &XwLocalSuperPetStoneInfo::m_superPetStoneItem);
    if (kind == stones.end()) return session.Error("这颗磨不动。");
    ItemMsg stone = *owned;
    const int level = stone.stone ? stone.stone->level : 0;
    const auto step = std::ranges::find_if(GetStones().m_superPetStoneUpgradeList, [&](const auto& row) {
        return row.m_petStoneId == kind->m_petStoneId && row.m_upgradeLv == level;
    });
    if (step == GetStones().m_superPetStoneUpgradeList.end() || step->m_costItemList.empty())
        return session.Error("已经磨到头了。");
    rec::List<ItemMsg> price;
    for (const auto& cost : step->m_costItemList) price.push_back({cost.m_costItemId, cost.m_costItemNum});
    stone.stone = PstoneAttribute{.level = level + 1};
    if (session.Trade(price, {stone}, 1, SHOWN_ELSEWHERE)) session.Reply();
}

}  // namespace

SERVER_HANDLERS(items) {
    router.PushOnChange<ChestListSC>([](Session&) { return GetChests(); });

    router.On(&BuyTickets);

    router.On(&UseOrOpen);

    router.On(&Feed);

    router.On(&Sell);

    router.On(&OpenChest);

    router.On(&Forge);

    router.On(&PutOn);

    router.On(&SetStone);
    router.On(&MeltStones);
    router.On(&GrindStone);
}
