// What the windows of creatures ask for: names, locks, farewells, places in the team.
#include "Clock.h"
#include "Creatures.h"
#include "Table.h"
#include "Tables.h"
#include "creature_growth.h"
#include "vip_levels_privileges.h"

namespace {

constexpr size_t LONGEST_NAME = 8;

size_t CountLetters(const std::string& text) {
    return size_t(std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }));
}

bool IsInTeam(const Player& player, int64_t id) {
    return std::ranges::any_of(player.formations, [&](const Formation& team) {
        return ("," + team.info + ",").find("," + std::to_string(id) + ",") != std::string::npos;
    });
}

struct Rests {
    int64_t day = 0;
    int taken = 0;  // that day
    static constexpr const char* NAME = "rests";
    template <class V>
    void Each(V& v) {
        v(day, taken);
    }
};

int& RestsToday(Player& player) {
    constexpr int64_t DAY = 24 * 3600 * 1000;  // milliseconds
    Rests& rests = player.Get<Rests>();
    const int64_t today = Clock::UnixMs() / DAY;
    if (std::exchange(rests.day, today) != today) rests.taken = 0;
    return rests.taken;
}

// What the next rest costs; -1: there is none today.
int GetRestPrice(Player& player) {
    const auto& table = GetTable<XwlocalVipdataInfo>("vipPrivilege");
    const auto level = std::ranges::find(table.m_vipExpInfoList, player.vipLv, &XwLocalVipExpInfo::m_vipLv);
    if (level == table.m_vipExpInfoList.end()) return -1;
    const auto allowed =
        std::ranges::find(table.m_vipPrivilegeList, level->m_vipPrivilegeId, &XwLocalVipPrivilegeData::m_privilegeId);
    if (allowed == table.m_vipPrivilegeList.end()) return -1;
    const int paid = RestsToday(player) - allowed->m_vnRecoveryTimes + 1;
    if (paid <= 0) return 0;
    const auto price = std::ranges::find(table.m_vipTimeToPriceList, paid, &XwLocalVipTimeToPriceData::m_actionTimes);
    const bool isThere = paid <= allowed->m_vnExtraRecoveryTimes && price != table.m_vipTimeToPriceList.end();
    return isThere ? price->m_vnExtendRecoveryPrice : -1;
}

}  // namespace

SERVER_ROWS(creature_windows) {
    table.OnEnter([](Session& session) {
        session.Push(ProtocolId::E_CHARACTER_DATA_1400, CardDataSC{.resumeTimes = RestsToday(session.player)});
    });
    table.On<CardResumeCS>(ProtocolId::E_PET_RECOVER_1422, [](Session& session, const CardResumeCS& request) {
        const int price = GetRestPrice(session.player);
        if (price < 0) return session.Error("今天歇够了。");
        if (price > 0 && !session.Pay(Player::CRYSTAL, price)) return;
        for (const int64_t id : request.cardId)
            if (Card* card = session.player.FindCard(id)) Recover(*card);
        session.Push(ProtocolId::E_CHARACTER_DATA_1400, CardDataSC{.resumeTimes = ++RestsToday(session.player)});
        session.Reply();
    });
    table.On<CardChangeNameCS>(
        ProtocolId::E_CHARACTER_RENAME_1424, [](Session& session, const CardChangeNameCS& request) {
            Card* card = session.player.FindCard(request.cardId);
            if (!card) return session.Error("它不在这儿。");
            if (request.newName.empty() || CountLetters(request.newName) > LONGEST_NAME)
                return session.Error("这名字它听不懂。");
            card->name = request.newName;
            session.Reply(CardChangeNameSC{.cardId = card->id, .isChange = true, .name = card->name});
        });
    table.On<CardLockCS>(ProtocolId::E_ELF_CENTER_1421, [](Session& session, const CardLockCS& request) {  // or unlock
        for (const int64_t id : request.cardId)
            if (Card* card = session.player.FindCard(id)) card->locked = !card->locked;
        session.Reply();
    });
    table.On<CardDecomposeCS>(
        ProtocolId::E_RECHARGE_LIGHTTEMPLE_MSG_1406, [](Session& session, const CardDecomposeCS& request) {
            for (const int64_t id : request.usingCardIds) {
                const Card* card = session.player.FindCard(id);
                if (!card || card->locked || IsInTeam(session.player, id)) return session.Error("它现在走不开。");
            }
            std::erase_if(session.player.cards,
                          [&](const Card& card) { return std::ranges::count(request.usingCardIds, card.id) > 0; });
            session.Reply();
        });
}
