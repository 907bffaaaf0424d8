// The masters, of whom one is at home each day.
#include "four_masters.h"

#include "Battles.h"
#include "Days.h"
#include "FourMasters.h"
#include "PlayerLevels.h"
#include "Privileges.h"
#include "Router.h"
#include "Tables.h"
#include "four_master_tables.h"
#include "personality_root.h"

namespace {

struct Masters {
    int refreshed = 0, fought = 0;  // today
    SAVED("masters", refreshed, fought)
};
const auto& All() { return GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList; }
GetQuadrelRaidInfoSC DescribeRaid(Player& player) {
    const auto& masters = player.Get<Masters>();
    const auto& buffs = GetTable<XwPersonalityInfo>("Personality").m_localFourKingBuffList;
    const auto turn = size_t(Days::Today()) + size_t(masters.refreshed);
    QuadrelRaid raid{.id = 1 + int(turn % std::max<size_t>(1, All().size())), .difficultyLevel = 1};
    for (size_t i = 0; i < std::min<size_t>(2, buffs.size()); ++i)
        raid.buffTypeIds.push_back(buffs[(turn + i) % buffs.size()].m_buffTypeID);
    return {.battleNum = masters.fought, .quadrelRaid = raid, .refreshNum = masters.refreshed};
}
// Each master has several opponents, and each requires a higher level than the one before.
int GetNeededLevel(const XwLocalFourKingInfo& master, int person) {
    static const auto s_conditions = ReadXmlTable("unlockCondition");
    const auto place = size_t(std::ranges::find(master.m_levelList, person) - master.m_levelList.begin());
    const int id = master.m_levelUnlockConditionList.at(place);
    const auto condition = FindRow(s_conditions, [=](const auto& row) { return row.at("unlockConditionId") == id; });
    return condition ? condition->at("userLvCondition") : 0;
}
bool MayFight(Session& session) {  // the daily limit is for all masters together
    if (session.player.Get<Masters>().fought < GetPrivileges(session.player).m_quadrelRaidTimes) return true;
    session.Error("今天请教够了，师傅要收摊。");
    return false;
}

}  // namespace

bool FourMasters::Begin(Session& session, int person) {
    const auto isHis = [=](const XwLocalFourKingInfo& master) {
        return std::ranges::count(master.m_levelList, person);
    };
    const auto master = FindRow(All(), isHis);
    if (!master) return true;
    // Older versions opened the later fights at lower levels. Players who won one there may repeat it.
    const bool isOpen = session.player.info.level >= GetNeededLevel(*master, person) ||
                        session.player.Get<Battles>().wins.contains(person);
    if (!HasFeature(session.player, SystemType::E_KING) || !isOpen) {
        session.Error("等级还不够。");
        return false;
    }
    const auto raid = DescribeRaid(session.player);
    if (!isHis(All().at(size_t(raid.quadrelRaid->id) - 1))) {
        session.Error("这位今天不在家。");
        return false;
    }
    if (!MayFight(session)) return false;
    const int price = GetPrices(raid.battleNum + 1).m_quadrelRaidPrice;
    if (price > 0 && !session.Pay(Player::CRYSTAL, price)) return false;
    ++session.player.Get<Masters>().fought;
    return true;
}

SERVER_HANDLERS(four_masters) {
    router.OnNewDay([](Session& session, int) { session.player.Get<Masters>() = {}; });
    router.On<GetQuadrelRaidInfoSC>([](Session& session) { session.Reply(DescribeRaid(session.player)); });
    router.On<RefreshQuadrelRaidCS>([](Session& session) {
        if (!MayFight(session)) return;
        int& refreshed = session.player.Get<Masters>().refreshed;
        if (refreshed >= GetPrivileges(session.player).m_quadrelRaidResetTimes)
            return session.Error("今天就这位师傅了。");
        const int price = GetPrices(refreshed + 1).m_quadrelRaidResetPrice;
        if (price > 0 && !session.Pay(Player::CRYSTAL, price)) return;
        ++refreshed;
        session.Reply();
        session.Push(DescribeRaid(session.player));
    });
}
