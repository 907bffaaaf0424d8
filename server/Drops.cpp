#include "Drops.h"

#include "Clock.h"
#include "Server.h"
#include "Tables.h"
#include "items_root.h"

namespace {
struct Dice {
    RandomStream stream{int(Clock::UnixMs())};
};
}  // namespace

RandomStream& GetDice(Server& server) { return server.Edit<Dice>().stream; }

rec::List<ItemMsg> RollDrop(Server& server, int dropId) {
    rec::List<ItemMsg> given;
    const auto& drops = GetTable<XwLocalItemList>("items").m_dropList;
    const auto drop = std::ranges::find(drops, dropId, &XwLocalItemDrop::m_dropId);
    if (drop == drops.end()) return given;
    float left = GetDice(server).Value();
    for (const auto& row : drop->m_dropInfoList) {
        const bool isCertain = row.m_dropRate >= 1, isPicked = !isCertain && left >= 0 && left < row.m_dropRate;
        if (!isCertain) left -= row.m_dropRate;
        if (isCertain || isPicked) given.push_back({.itemId = row.m_itemId, .itemCount = row.m_amount});
        if (isPicked) left = -1;
    }
    return given;
}

void AddItems(rec::List<ItemMsg>& all, const rec::List<ItemMsg>& more) {
    for (const ItemMsg& item : more) {
        const auto same = std::ranges::find(all, item.itemId, &ItemMsg::itemId);
        if (same == all.end()) all.push_back(item);
        else same->itemCount += item.itemCount;
    }
}
