#include "XwDefendCrystalMgr.h"

#include "HttpMgr.h"
#include "OnReply.h"
#include "XwCharacterDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwVipLocalDataMgr.h"
#include "mine_tables.h"
#include "personality_root.h"
#include "vip_tables.h"

using Self = XwDefendCrystalMgr;

XW_EARLY(XwDefendCrystalMgr)
Self::XwDefendCrystalMgr() {
    OnReplyFirst([](GetMinesSC reply) {
        Instance->m_data = std::move(reply);
        Instance->m_ends.clear();
        for (const Mine& mine : Instance->m_data.mine) Instance->m_ends[mine.id] = Time::Real() + float(mine.startTime);
    });
    OnReplyFirst([](const RefreshMineralSC& reply) {
        Instance->m_data.mo = reply.mineOperate;
        Instance->Replace(reply.mine);
    });
    OnReplyFirst([](const BeginMinerSC& reply) {
        Instance->m_data.usedCardPIds = reply.usedCardPIds;
        Instance->Replace(reply.mine);
    });
    OnReplyFirst(&Self::OnStopped);
    OnReplyFirst([](const MineLuckPlayerSC& reply) { Instance->m_data.mo = reply.mineOperate; });
    OnReplyFirst(BobMineCS::MESSAGE, [](const BobMineSC& reply) { Instance->m_data.mo = reply.mineOperate; });
    OnReplyFirst(endMineChallengeCS::MESSAGE, [](const BobMineSC& reply) { Instance->m_data.mo = reply.mineOperate; });
    OnReplyFirst([](const refreshMineItemSC& reply) {
        for (Mine& mine : Instance->m_data.mine)
            if (mine.id == reply.id) {
                mine.itemRefreshTimes = reply.itemRefreshTimes;
                mine.itemIdList = reply.itemId;
            }
    });
}

void Self::Replace(const rec::Maybe<Mine>& mine) {
    if (!mine) return;
    const auto known = std::ranges::find(m_data.mine, mine->id, &Mine::id);
    if (known == m_data.mine.end()) return;
    *known = *mine;
    m_ends[mine->id] = Time::Real() + float(mine->startTime);
}

void Self::OnStopped(const StopMinerSC& reply) {
    Replace(reply.mine);
    if (!reply.isGetAward) return;
    std::erase_if(m_data.usedCardPIds, [&](int64_t id) { return std::ranges::count(reply.mineCardsList, id) > 0; });
}

const MineOperate& Self::GetPlayerMineOperate() {
    static const MineOperate none;
    return Instance->m_data.mo ? *Instance->m_data.mo : none;
}
int Self::GetSecondsLeft(int64_t id) { return std::max(0, int(std::ceil(Instance->m_ends[id] - Time::Real()))); }
int Self::CountFinished() {
    return int(std::ranges::count_if(Instance->m_data.mine,
                                     [](const Mine& mine) { return mine.state != IDLE && !GetSecondsLeft(mine.id); }));
}
const Mine* Self::GetMineByID(int64_t id) { return FindRow(Instance->m_data.mine, &Mine::id, id); }
bool Self::IsPetInDefend(CreatureId serId) { return std::ranges::count(Instance->m_data.usedCardPIds, serId) > 0; }

// ---- Tables

RowPtr<XwLocalMineData> Self::GetMine(int id) {
    return FindRow(XwPersonalityDataMgr::m_data->m_mineList, &XwLocalMineData::mineId, id);
}
RowPtr<XwLocalMineralData> Self::GetMineral(int id) {
    return FindRow(XwPersonalityDataMgr::m_data->m_mineralList, &XwLocalMineralData::mineralId, id);
}
RowPtr<XwLocalMineItem> Self::GetGainItem(int id) {
    return FindRow(XwPersonalityDataMgr::m_data->m_mineItemList, &XwLocalMineItem::mintItemId, id);
}

// ---- The player's team for raids

std::vector<CardPtr> Self::GetTeamCardList() {
    return XwTeamsData::GetFormation(Formationtype::FORMATION_MINE).GetCards();
}
int Self::GetTeamFightCount() {
    int power = 0;
    for (const CardPtr& card : GetTeamCardList()) power += XwCharacterDataMgr::GetPetPowerNum(*card);
    return power;
}

// ---- Prices

using Price = XwLocalVipTimeToPriceData;

int Self::GetMineRemindFreeFreshTime() {
    return XwVipLocalDataMgr::GetFreeTimes(&Price::m_mineResetPrice) - GetPlayerMineOperate().mineralRefreshTimes;
}
int Self::GetMineralPrice() {
    return XwVipLocalDataMgr::GetPrice(GetPlayerMineOperate().mineralRefreshTimes + 1, &Price::m_mineResetPrice);
}
int Self::GetGainItemPrice(const Mine& mine) {
    const auto rights = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
    const int used = (rights ? rights->m_mineItemResetTime : 0) - mine.itemRefreshTimes;
    return XwVipLocalDataMgr::GetPrice(used + 1, &Price::m_mineItemResetPrice);
}

// ---- Requests

void Self::GetMineCs() { HttpMgr::HttpCmdWaitingRequest(GetMinesCS{}); }
void Self::SendRefreshMine(int64_t mineId) { HttpMgr::HttpCmdWaitingRequest(RefreshMineralCS{.id = mineId}); }
void Self::SendRefreshGainItemMsg(int64_t mineId) { HttpMgr::HttpCmdWaitingRequest(refreshMineItemCS{.id = mineId}); }
void Self::StartExploit(int64_t mineId, int gainItemId, const std::vector<CreatureId>& serIds) {
    BeginMinerCS request{.id = mineId, .itemId = gainItemId};
    request.mineCardsList.assign(serIds.begin(), serIds.end());
    HttpMgr::HttpCmdWaitingRequest(request);
}
void Self::StopExploit(int64_t mineId, bool collect) {
    HttpMgr::HttpCmdWaitingRequest(StopMinerCS{.id = mineId, .isGetAward = collect});
}
void Self::GetLootListMsg() { HttpMgr::HttpCmdWaitingRequest(MineLuckPlayerCS{}); }
void Self::SendLootMineMsg(const MineLuckPlayer& target) {
    Instance->m_lootPlayer = target;
    HttpMgr::HttpCmdWaitingRequest(BobMineCS{.id = target.mineId});
}
