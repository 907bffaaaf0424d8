// Updates a player's copy of a list of offers to its present rows, but keeps what the player has already used of each
// row:
//     Renew(mall.vipGift, GuestBags(), &MallVipGiftModel::vipLvRequire, &MallVipGiftModel::lastBuyTimes);
#pragma once
#include "FindRow.h"
#include "rec.h"

template <class Row, class Id, class... Had>
void Renew(rec::List<Row>& known, rec::List<Row> now, Id Row::*id, Had Row::*... had) {
    for (Row& row : now)
        if (const Row* before = FindRow(known, id, row.*id)) ((row.*had = before->*had), ...);
    known = std::move(now);
}
