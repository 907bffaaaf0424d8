// The item pages of the research window: treasure boxes, the smith, and exchanges.
#include "Creatures.h"
#include "Drops.h"
#include "ItemType.h"
#include "Pieces.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "equipment.h"
#include "exchanges.h"
#include "items_root.h"
#include "property_root.h"
#include "treasure_boxes.h"

namespace {

const XwLocalItemList& Items() { return GetTable<XwLocalItemList>("items"); }

const ItemMsg* FindPiece(const Player& player, int64_t id) {
    const auto found = id ? std::ranges::find(player.items, id, &ItemMsg::id) : player.items.end();
    return found == player.items.end() ? nullptr : &*found;
}

TreasurePledgeMin& GetBox(Player& player, int boxId) {
    auto& boxes = player.Get<GetPledgeMinSC>().list;
    auto box = std::ranges::find(boxes, boxId, &TreasurePledgeMin::treasureId);
    if (box == boxes.end()) box = boxes.insert(box, {.treasureId = boxId});
    return *box;
}

void OpenBoxes(Session& session, const BuyTreasureCS& request) {
    constexpr int WISH_PERCENT = 20;
    const auto box = FindRow(Items().m_TreasureSys, &XwLocalTreasureSys::m_treasureId, request.treasureId);
    if (!box || (request.count != 1 && request.count != 10)) return session.Error("没有这只箱子。");
    if (!session.Pay(box->m_itemId, request.count == 1 ? box->m_itemCost_1 : box->itemCost_10)) return;
    std::vector<ItemMsg> inside;
    for (const auto& row : Items().m_TreasureCtrl)
        if (row.m_treasureStudyCtrlId == box->m_treasureStudyCtrlId)
            inside.push_back({.itemId = row.m_itemId, .itemCount = row.m_itemNum});
    TreasurePledgeMin& wishes = GetBox(session.player, request.treasureId);
    auto& dice = GetDice(session.server);
    BuyTreasureSC found;
    for (int i = 0; i < request.count; ++i) {
        const bool isGuaranteed = ++wishes.buyCount >= box->m_studyTime;
        const bool isWished = !wishes.itemIds.empty() && (isGuaranteed || dice.Range(0, 100) < WISH_PERCENT);
        if (isGuaranteed && isWished) wishes.buyCount = 0;  // without wishes, the guaranteed one stays due
        ItemMsg item = inside[size_t(dice.Range(0, int(inside.size())))];
        if (isWished) {
            const int wanted = wishes.itemIds[size_t(dice.Range(0, int(wishes.itemIds.size())))];
            item = *std::ranges::find(inside, wanted, &ItemMsg::itemId);
            found.pledgeIndexs.push_back(i);
        }
        found.itemList.push_back(item);
    }
    session.Give(found.itemList, SHOWN_ELSEWHERE);
    session.Reply(found);
    session.Push(session.player.Get<GetPledgeMinSC>());  // other clients don't ask for the new count
}

void Forge(Session& session, const EquipmentForgingCS& request) {
    const auto row = FindRow(Items().m_XwLocalForging, &XwLocalForging::m_forgingSuccess, request.itemId);
    const auto recipe =
        FindRow(Items().m_equipmentDecomposeList, &XwLocalEquipmentDecompose::m_synthesisId, request.itemId);
    rec::List<ItemMsg> prices;
    if (recipe) {
        const ItemMsg made{.itemId = request.itemId, .itemCount = 1};
        for (const auto& need : recipe->m_matItemList) prices.push_back({need.m_id, need.m_amount});
        if (session.Trade(prices, {made}, 1, SHOWN_ELSEWHERE))
            session.Reply(EquipmentForgingSC{.isSuccess = true, .item = made});
        return;
    }
    if (!row) return session.Error("铁匠不会打这个。");
    for (const auto& need : row->m_BasisItem)
        prices.push_back({.itemId = need.m_itemId, .itemCount = need.m_itemAmount});
    int64_t points = 0;
    for (const ItemMsg& extra : request.upMaterialItems) {
        const auto item = FindItem(extra.itemId);
        if (!item || item->m_addPoint < 1) return session.Error("这个不能烧。");
        points += int64_t(item->m_addPoint) * extra.itemCount;
        prices.push_back({extra.itemId, extra.itemCount});
    }
    if (!session.Pay(prices)) return;
    const int maxPoints = std::max(1, row->m_maxAddPoint);
    const int chance = row->m_baseRate + int(std::min<int64_t>(points, maxPoints)) * row->m_addRate / maxPoints;
    // After a failure, the player gets one piece of the material back.
    const auto material = std::ranges::find_if(row->m_BasisItem, [](const auto& need) {
        const auto item = FindItem(need.m_itemId);
        return item && item->m_addPoint > 0;
    });
    EquipmentForgingSC reply{.isSuccess = GetDice(session.server).Range(0, 100) < chance};
    const int resultId = reply.isSuccess                      ? request.itemId
                         : material != row->m_BasisItem.end() ? int(material->m_itemId)
                                                              : 0;
    if (resultId) {
        reply.item = ItemMsg{.itemId = resultId, .itemCount = 1};
        session.Give({*reply.item}, SHOWN_ELSEWHERE);
    }
    session.Reply(reply);
}

void Strengthen(Session& session, const EquipmentStrengthen1CS& request) {
    // The request names the creature if it carries the piece.
    Card* wearer = session.player.FindCard(CreatureId(request.itemPid));
    Equipment* worn = nullptr;
    if (wearer)
        for (Equipment& equipment : wearer->equipments)
            if (equipment.pos == CarriedPlace::ITEM && !IsPiece(equipment)) worn = &equipment;
    const ItemMsg* owned = FindPiece(session.player, request.itemPid);
    ItemMsg piece =
        worn    ? ItemMsg{.itemId = worn->itemId, .eqAttr = EquipmentAttribute{.strengthenValue = worn->strengthenExp}}
        : owned ? *owned
                : ItemMsg();
    const auto item = FindItem(piece.itemId);
    const auto step =
        item ? FindRow(Items().m_itemStrengthenInfoList, &XwItemStrengthenInfo::m_strengthenId, item->m_strengthenId)
             : nullptr;
    if (!step) return session.Error("这个练不动了。");
    EquipmentAttribute attribute = piece.eqAttr ? *piece.eqAttr : EquipmentAttribute();
    rec::List<ItemMsg> changes;
    for (const int64_t id : std::set(request.materialItemPids.begin(), request.materialItemPids.end())) {
        const ItemMsg* material = FindPiece(session.player, id);
        if (!material || id == piece.id || !std::ranges::count(step->m_strengthenMaterialIdList, material->itemId))
            return session.Error("这个练不进去。");
        attribute.strengthenValue += FindItem(material->itemId)->m_strengthenPoint;
        changes.push_back({.itemId = material->itemId, .itemCount = 0, .id = id});
    }
    if (changes.empty()) return session.Error("什么也没放进去。");
    if (attribute.strengthenValue >= step->m_strengthenValue) {
        piece.itemId = step->m_strengthenProduct;
        attribute = {};
    }
    piece.eqAttr = attribute;
    if (worn) {
        worn->itemId = piece.itemId;
        worn->strengthenExp = attribute.strengthenValue;
        SendCard(session, *wearer);
    } else changes.push_back(piece);
    session.Give(changes, SHOWN_ELSEWHERE);
    session.Reply();
}

void Resolve(Session& session, const EquipmentDisComposCS& request) {
    rec::List<ItemMsg> changes;
    std::set<int64_t> seen;
    for (const int64_t id : request.itemPids) {
        const ItemMsg* piece = FindPiece(session.player, id);
        const auto item = piece ? FindItem(piece->itemId) : nullptr;
        if (!item || !item->m_decomposeId || !seen.insert(id).second) return session.Error("这个拆不开。");
        changes.push_back({.itemId = piece->itemId, .itemCount = 0, .id = id});
        AddItems(changes, RollDrop(session.server, item->m_decomposeId));
    }
    if (session.Trade({}, changes, 1)) session.Reply();
}

}  // namespace

SERVER_HANDLERS(research_items) {
    router.On<BuyTreasureCS>(&OpenBoxes);
    router.On<GetPledgeMinCS>([](Session& session) {
        for (const auto& box : Items().m_TreasureSys) GetBox(session.player, box.m_treasureId);
        session.Reply(session.player.Get<GetPledgeMinSC>());
    });
    router.On<SetPledgeMinCS>([](Session& session, const SetPledgeMinCS& request) {
        const auto box = FindRow(Items().m_TreasureSys, &XwLocalTreasureSys::m_treasureId, request.treasureId);
        if (!box || request.itemIds.size() > 3) return session.Error("只能盼三样。");
        for (const int id : request.itemIds)
            if (std::ranges::none_of(Items().m_TreasureCtrl, [&](const XwLocalTreasureCtrl& row) {
                    return row.m_treasureStudyCtrlId == box->m_treasureStudyCtrlId && row.m_itemId == id;
                }))
                return session.Error("箱子里没有这个。");
        GetBox(session.player, request.treasureId).itemIds = request.itemIds;
        session.Reply();
        session.Push(session.player.Get<GetPledgeMinSC>());
    });
    router.On<TreasureDecomposeCS>([](Session& session, const TreasureDecomposeCS& request) {
        TreasureDecomposeSC parts;
        for (const ItemMsg& stack : request.itemList) {
            const auto item = FindItem(stack.itemId);
            if (!item || item->m_type != ItemType::E_STUDY_MACHINE || !item->m_decomposeId)
                return session.Error("这个不是书。");
            rec::List<ItemMsg> made = RollDrop(session.server, item->m_decomposeId);
            if (!session.Trade({{stack.itemId, 1}}, made, stack.itemCount)) return;
            for (ItemMsg& part : made) part.itemCount *= stack.itemCount;
            parts.itemList.insert(parts.itemList.end(), made.begin(), made.end());
        }
        session.Reply(parts);
    });
    router.On<TreasureExchangeCS>([](Session& session, const TreasureExchangeCS& request) {
        const auto rate =
            FindRow(Items().m_TreasureExchange, &XwLocalTreasureExchange::m_exchangeItemId, request.itemId);
        if (!rate) return session.Error("这个换不了。");
        if (session.Trade({{rate->m_costItemId, rate->m_costNum}}, {{request.itemId, 1}}, request.count))
            session.Reply();
    });

    router.On<EquipmentForgingCS>(&Forge);
    router.On<EquipmentStrengthen1CS>(&Strengthen);
    router.On<EquipmentDisComposCS>(&Resolve);

    router.On<CoinExchangeInfoCS>([](Session& session, const CoinExchangeInfoCS& request) {
        const auto from = FindItem(request.itemId), to = FindItem(request.targetItemId);
        if (!from || !to || from == to || from->m_exchangeType != request.exchangeType ||
            to->m_exchangeType != request.exchangeType)
            return session.Error("这两样换不了。");
        for (const auto& rate : GetTable<XwPropertyInfo>("Property").m_CoinExchangeDataList) {
            if (rate.m_exchangeType != request.exchangeType || rate.m_itemQuality != from->m_qulity ||
                rate.m_exchangeQuality != to->m_qulity || rate.m_getCoinNum < 1)
                continue;
            if (session.Trade({{from->m_id, rate.m_exchangeNum}, {rate.m_costId_1, rate.m_costNum_1}},
                              {{to->m_id, rate.m_getCoinNum}}, request.exchangeNum / rate.m_getCoinNum))
                session.Reply();
            return;
        }
        session.Error("这两样换不了。");
    });
}
