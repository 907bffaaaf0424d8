// Set dew: put into trays, it strengthens all creatures. It can be ground to splinters and made from them.
#include "set_dew.h"

#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "items_root.h"
#include "named_currencies.h"
#include "pets_root.h"
#include "set_dew_tables.h"

namespace {

RowPtr<XwLocalItemZCrystalEffect> FindEffect(int itemId) {
    const auto item = FindItem(itemId);
    return item && item->m_ZCrystalEffInfo ? &*item->m_ZCrystalEffInfo : nullptr;
}
const XwLocalItemZCrystalEffect& GetEffect(int itemId) {
    if (const auto effect = FindEffect(itemId)) return *effect;
    throw std::runtime_error(std::to_string(itemId) + " isn't set dew");
}

ZCrystalInfo* FindPlace(Session& session, int colour, int position) {
    for (ZCrystalListInfo& tray : session.player.Get<ZCrystallistSC>().zCrystalLists)
        for (ZCrystalInfo& place : tray.crystals)
            if (tray.type == colour && place.index == position) return &place;
    return nullptr;
}
bool IsOpen(const Player& player, int colour, int position) {
    const auto& rows = GetTable<XwLocalCharacterList>("pets").m_zCrystalSlotList;
    return std::ranges::any_of(rows, [&](const XwLocalVnZCrystalSlotInfo& row) {
        return row.m_zCrystalType == colour && position >= 1 && position <= int(row.m_needLockLv.size()) &&
               player.info.level >= row.m_needLockLv[size_t(position - 1)];
    });
}

void AddDew(Player& player, const Card&, Strength::Sum& sum) {
    constexpr int POINTS = 1;
    for (const ZCrystalListInfo& tray : player.Get<ZCrystallistSC>().zCrystalLists)
        for (const ZCrystalInfo& place : tray.crystals)
            if (const auto effect = FindEffect(place.itemId))
                for (const auto& row : GetTable<XwLocalItemList>("items").m_ZCrystalEffInfoList)
                    if (std::ranges::count(effect->m_ZCrystalEffList, row.m_ZCrystalEffId))
                        sum.Add(row.m_attrEnum, row.m_value + float(row.m_type != POINTS), row.m_type != POINTS);
}
const Strength s_dew(&AddDew);

void Changed(Session& session) {
    session.Push(session.player.Get<ZCrystallistSC>());
    StrengthenAll(session);
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(set_dew) {
    router.OnEnter([](Session& session) { session.Push(session.player.Get<ZCrystallistSC>()); });

    router.On<ZCrystalPutOnCS>([](Session& session, const ZCrystalPutOnCS& request) {
        const int colour = GetEffect(request.itemId).m_ZCrystalType;
        if (!IsOpen(session.player, colour, request.index)) return session.Error("盘子还没那么大。");
        ZCrystalInfo* place = FindPlace(session, colour, request.index);
        if (place && place->itemId) return session.Error("这里有一颗了。");
        if (!session.Pay(request.itemId, 1)) return;
        if (place) place->itemId = request.itemId;
        else {
            auto& trays = session.player.Get<ZCrystallistSC>().zCrystalLists;
            auto tray = std::ranges::find(trays, colour, &ZCrystalListInfo::type);
            if (tray == trays.end()) tray = trays.insert(tray, {.type = colour});
            tray->crystals.push_back({.index = request.index, .itemId = request.itemId});
        }
        Changed(session);
    });
    router.On<ZCrystalUnloadCS>([](Session& session, const ZCrystalUnloadCS& request) {
        ZCrystalInfo* place = FindPlace(session, request.type, request.index);
        if (!place || !place->itemId) return session.Error("那里是空的。");
        if (session.Trade({}, {{std::exchange(place->itemId, 0), 1}}, 1)) Changed(session);
    });

    router.On<ZCrystalCompositeCS>([](Session& session, const ZCrystalCompositeCS& request) {
        const int price = GetEffect(request.item).m_compose;
        if (session.Trade({{Named::DEW_SPLINTERS, price}}, {{request.item, 1}}, request.num)) session.Reply();
    });
    router.On<ZCrystalResolveCS>([](Session& session, const ZCrystalResolveCS& request) {
        const int gain = GetEffect(request.item).m_decompose;
        if (session.Trade({{request.item, 1}}, {{Named::DEW_SPLINTERS, gain}}, request.num)) session.Reply();
    });
    router.On<ZCrystalSmeltCS>([](Session& session, const ZCrystalSmeltCS& request) {
        bool isAny = false;
        for (const ItemMsg& stack : rec::List<ItemMsg>(session.player.items)) {
            const auto effect = FindEffect(stack.itemId);
            if (!effect || !std::ranges::count(request.level, effect->m_ZCrystalLv)) continue;
            isAny = true;
            if (!session.Trade({{stack.itemId, 1}}, {{Named::DEW_SPLINTERS, effect->m_decompose}}, stack.itemCount))
                return;
        }
        if (!isAny) return session.Error("没什么可捣的。");
        session.Reply();
    });
}
