// What the game offers to everybody, kept for each player with what he has had of it. It changes from time to time: he
// sees the new rows, and what he has had stays so.
//     Renew(mall.vipGift, GuestBags(), &MallVipGiftModel::vipGiftOrder, &MallVipGiftModel::lastBuyTimes);
#pragma once
#include "FindRow.h"
#include "rec.h"

template <class Row, class Id, class... Had>
void Renew(rec::List<Row>& known, rec::List<Row> now, Id Row::*id, Had Row::*... had) {
    for (Row& row : now)
        if (const Row* before = FindRow(known, id, row.*id)) ((row.*had = before->*had), ...);
    known = std::move(now);
}
