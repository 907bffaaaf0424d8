// The mine: three shafts in which creatures dig for items, and shafts of bots that the player can raid.
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "Privileges.h"
#include "Router.h"
#include "Tables.h"
#include "masters.h"
#include "mine_tables.h"
#include "mines.h"
#include "named_creatures.h"
#include "personality_root.h"

namespace {

constexpr int CHOICES = 3;
constexpr int64_t HOUR = 3600;
enum State { IDLE, WORKING, OVER };

struct Pit {
    std::vector<int64_t> ends;   // when the work in each shaft ends, in seconds since 1970
    int choices = 0, raids = 0;  // allowed per day by the player's VIP level when last checked
    SAVED("mine", ends, choices, raids)
};

const XwPersonalityInfo& Rows() { return GetTable<XwPersonalityInfo>("Personality"); }
int64_t Now() { return Clock::UnixMs() / 1000; }

rec::List<int32_t> Choices(Server& server) {
    rec::List<int32_t> choices;
    const auto& items = Rows().m_mineItemList;
    for (int i = 0; i < CHOICES; ++i)
        choices.push_back(items.at(size_t(GetDice(server).Range(0, int(items.size())))).mintItemId);
    std::ranges::sort(choices);
    choices.erase(std::ranges::unique(choices).begin(), choices.end());
    return choices;
}
const XwLocalMineralData& MineralOf(const Mine& mine) {
    const auto& rows = Rows().m_mineralList;
    const auto found = std::ranges::find(rows, mine.mineralId, &XwLocalMineralData::mineralId);
    return found == rows.end() ? rows.at(0) : *found;
}

// Returns by how much a daily allowance has grown with the player's VIP level since the last check. The player gets the
// difference on the same day.
int UpdateAllowance(int& allowed, int now) {
    const int before = std::exchange(allowed, now);
    return before ? now - before : 0;
}

GetMinesSC& AdvanceMines(Session& session) {
    Player& player = session.player;
    GetMinesSC& mines = player.Get<GetMinesSC>();
    Pit& pit = player.Get<Pit>();
    if (!mines.mo) mines.mo.make();
    if (mines.mine.empty())
        for (const XwLocalMineData& row : Rows().m_mineList)
            mines.mine.push_back(
                {.id = row.mineId, .mineId = row.mineId, .mineralId = 1, .itemIdList = Choices(session.server)});
    const XwLocalVipPrivilegeData& privileges = GetPrivileges(player);
    const int moreChoices = UpdateAllowance(pit.choices, privileges.m_mineItemResetTime);
    mines.mo->mineSnatchTimes += UpdateAllowance(pit.raids, privileges.m_mineSnatchTime);
    pit.ends.resize(mines.mine.size());
    for (size_t i = 0; i < mines.mine.size(); ++i) {
        Mine& mine = mines.mine[i];
        mine.itemRefreshTimes += moreChoices;
        mine.openLv = Rows().m_mineList.at(i).openLv;
        if (mine.state != WORKING || !pit.ends[i]) continue;
        pit.ends[i] = std::min(pit.ends[i], Now() + MineralOf(mine).minealTime * HOUR);  // if the clock was set back
        mine.startTime = std::max<int64_t>(0, pit.ends[i] - Now());
        if (!mine.startTime) mine.state = OVER;
    }
    mines.pets = player.cards;
    return mines;
}
void RenewMines(Session& session, int) {
    GetMinesSC& mines = AdvanceMines(session);
    const auto& privileges = GetPrivileges(session.player);
    mines.mo->mineSnatchTimes = privileges.m_mineSnatchTime;
    mines.mo->mineralRefreshTimes = 0;
    // The list itself stays: the player may be raiding one of them right now.
    for (MineLuckPlayer& target : mines.mo->mineLuckPlayer) target.isSantch = 0;
    for (Mine& mine : mines.mine) mine.itemRefreshTimes = privileges.m_mineItemResetTime;
    session.Push(mines);
}
Mine* Find(Session& session, int64_t id) { return FindRow(AdvanceMines(session).mine, &Mine::id, id); }

const BusyCheck s_shafts("它在矿洞里，先叫它上来。", [](Session& session, CreatureId creature) {
    return std::ranges::count(session.player.Get<GetMinesSC>().usedCardPIds, creature) > 0;
});

// Every eight hours, a shaft is raided with a chance of 1 in RAID_ODDS. The raiding bot wins if its level is higher
// than that of the strongest creature in the shaft.
void SimulateRaids(Mine& mine, PlayerId playerId, int64_t from, int64_t until) {
    constexpr int64_t PERIOD = 8 * HOUR;
    constexpr int RAID_ODDS = 4, PERCENT = 10;
    int level = 0;
    for (const Card& card : mine.pets) level = std::max(level, int(card.level));
    mine.defendSuccessTimes = mine.defendFailTimes = 0;
    for (int64_t period = from / PERIOD + 1; period <= until / PERIOD; ++period) {
        if (SeededRandom(playerId, period, int(mine.id), RAID_ODDS)) continue;
        const int raider = SeededRandom(playerId, period, -1 - int(mine.id), int(Bots().size()));
        ++(Bots()[size_t(raider)].level > level ? mine.defendFailTimes : mine.defendSuccessTimes);
    }
    mine.defendSuccessAdd = PERCENT * mine.defendSuccessTimes;
    mine.defendFailAdd = -PERCENT * mine.defendFailTimes;
}

// Calculates the yield so far: the mineral's reward in proportion to the time worked, and one piece of the item that
// the player has chosen. Nothing for less than an hour.
void CalculateYield(Session& session, Mine& mine) {
    const XwLocalMineralData& mineral = MineralOf(mine);
    const int64_t worked = mineral.minealTime * HOUR - (mine.state == OVER ? 0 : mine.startTime);
    mine.itemMsg.clear();
    mine.itemAdd = mine.itemId ? 10 : 0;
    const int64_t end = session.player.Get<Pit>().ends.at(size_t(&mine - session.player.Get<GetMinesSC>().mine.data()));
    const int64_t began = end - mineral.minealTime * HOUR;
    SimulateRaids(mine, session.player.info.id, began, began + worked);
    if (worked < HOUR) return;
    const int percent = std::max(0, 100 + mine.itemAdd + mine.defendSuccessAdd + mine.defendFailAdd);
    for (ItemMsg item : RollDrop(session.server, mineral.exploitReward)) {
        item.itemCount =
            int(std::max<int64_t>(1, item.itemCount * worked * percent / (mineral.minealTime * HOUR) / 100));
        mine.itemMsg.push_back(item);
    }
    if (mine.itemId) AddItems(mine.itemMsg, {{.itemId = mine.itemId, .itemCount = 1}});
}

void Dig(Session& session, const BeginMinerCS& request) {
    Mine* mine = Find(session, request.id);
    GetMinesSC& mines = AdvanceMines(session);
    if (!mine || mine->state != IDLE || session.player.info.level < mine->openLv)
        return session.Error("这口井下不去。");
    if (request.mineCardsList.empty()) return session.Error("总得有一只下去。");
    if (request.itemId && !std::ranges::count(mine->itemIdList, request.itemId))
        return session.Error("这口井里没有那个。");
    constexpr size_t MAX_CREATURES = 3;
    if (!MaySend(session, request.mineCardsList, MAX_CREATURES)) return;
    mine->pets.clear();
    for (const CreatureId id : request.mineCardsList) {
        mine->pets.push_back(*session.player.FindCard(id));
        mines.usedCardPIds.push_back(id);
    }
    mine->state = WORKING;
    mine->itemId = request.itemId;
    mine->startTime = MineralOf(*mine).minealTime * HOUR;
    session.player.Get<Pit>().ends.at(size_t(mine - mines.mine.data())) = Now() + mine->startTime;
    session.Reply(BeginMinerSC{.mine = *mine, .usedCardPIds = mines.usedCardPIds});
}

void Stop(Session& session, const StopMinerCS& request) {
    Mine* mine = Find(session, request.id);
    if (!mine || mine->state == IDLE) return session.Error("那里没人在挖。");
    CalculateYield(session, *mine);
    if (!request.isGetAward) return session.Reply(StopMinerSC{.mine = *mine});
    session.Give(mine->itemMsg);
    StopMinerSC reply{.isGetAward = true};
    for (const Card& card : mine->pets) {
        reply.mineCardsList.push_back(card.id);
        std::erase(AdvanceMines(session).usedCardPIds, card.id);
    }
    mine->state = IDLE;
    mine->itemId = 0;
    mine->startTime = 0;
    mine->pets.clear();
    mine->itemMsg.clear();
    mine->itemIdList = Choices(session.server);
    reply.mine = *mine;
    session.Reply(reply);
}

// Offers three bots near the player's level that weren't in the last offer, with guards near that level. Bots already
// raided stay in the list until all three have been.
void OfferTargets(Session& session) {
    constexpr SpeciesId SPECIES[] = {Named::BURRBALL, Named::FINCH, Named::CONE_FOX, Named::SPROUT_TURTLE};
    MineOperate& state = *AdvanceMines(session).mo;
    auto before = std::exchange(state.mineLuckPlayer, {});
    const auto bots = Bots();
    std::vector<Bot> candidates(bots.begin(), bots.end());
    std::erase_if(candidates,
                  [&](const Bot& bot) { return std::ranges::count(before, bot.name, &MineLuckPlayer::name); });
    std::ranges::stable_sort(candidates, {},
                             [&](const Bot& bot) { return std::abs(bot.level - session.player.info.level); });
    if (std::ranges::all_of(before, &MineLuckPlayer::isSantch)) before.clear();
    for (int i = 0; i < 3; ++i) {
        if (!before.empty() && before.at(size_t(i)).isSantch) {
            state.mineLuckPlayer.push_back(before[size_t(i)]);
            continue;
        }
        const int level = std::max(5, session.player.info.level - 2 + i);
        const Bot& bot = candidates.at(size_t(i));
        MineLuckPlayer target{.id = i + 1,
                              .name = bot.name,
                              .iconId = bot.model,
                              .level = bot.level,
                              .mineId = i + 1,
                              .mineralId = 1 + i % 2};
        for (int j = 0; j < 2; ++j) {
            target.pets.push_back(
                MakeCreature(session.server, SPECIES[GetDice(session.server).Range(0, 4)], level - j));
            GiveAbility(target.pets.back());
        }
        state.mineLuckPlayer.push_back(target);
    }
    session.Reply(MineLuckPlayerSC{.mineOperate = state});
}

void BeginRaid(Session& session, const BobMineCS& request) {
    MineOperate& state = *AdvanceMines(session).mo;
    const auto target = std::ranges::find(state.mineLuckPlayer, request.id, &MineLuckPlayer::mineId);
    if (target == state.mineLuckPlayer.end() || target->isSantch) return session.Error("那口井没人看着了。");
    if (state.mineSnatchTimes < 1) return session.Error("今天抢够了。");
    --state.mineSnatchTimes;
    BeginBattle(session.player, {.kind = XwInstanceType::E_MINE_FIGHT, .opponent = target->mineId});
    session.Reply(BobMineSC{.mineOperate = state});
}
bool EndRaid(Session& session, const endMineChallengeCS& report, const Battle& battle) {
    MineOperate& state = *AdvanceMines(session).mo;
    rec::List<ItemMsg> loot;
    for (MineLuckPlayer& target : state.mineLuckPlayer) {
        if (target.mineId != battle.opponent || target.isSantch || !report.isWin) continue;
        target.isSantch = 1;
        const auto& rows = Rows().m_mineralList;
        const auto mineral = std::ranges::find(rows, target.mineralId, &XwLocalMineralData::mineralId);
        if (mineral != rows.end()) loot = RollDrop(session.server, mineral->grabReward);
    }
    session.Push(PassLevelSC{.score = report.isWin ? 3 : 0, .reward = loot});  // shows the result
    session.Reply(BobMineSC{.mineOperate = state});
    if (!loot.empty()) session.Give(loot, SHOWN_ELSEWHERE);
    return report.isWin;
}

}  // namespace

SERVER_HANDLERS(activity_mine) {
    router.OnNewDay(&RenewMines);
    router.On<GetMinesCS>([](Session& session) { session.Reply(AdvanceMines(session)); });
    router.On<RefreshMineralCS>([](Session& session, const RefreshMineralCS& request) {
        Mine* mine = Find(session, request.id);
        MineOperate& state = *AdvanceMines(session).mo;
        const int price = GetPrices(state.mineralRefreshTimes + 1).m_mineResetPrice;
        if (!mine || mine->state != IDLE || !session.Pay(Player::CRYSTAL, price)) return;
        ++state.mineralRefreshTimes;
        const int kinds = int(Rows().m_mineralList.size());  // always a different one, since the player has paid
        mine->mineralId = (mine->mineralId - 1 + GetDice(session.server).Range(1, kinds)) % kinds + 1;
        session.Reply(RefreshMineralSC{.mineOperate = state, .mine = *mine});
    });
    router.On(&Dig);
    router.On(&Stop);
    router.On<refreshMineItemCS>([](Session& session, const refreshMineItemCS& request) {
        Mine* mine = Find(session, request.id);
        if (!mine || mine->itemRefreshTimes < 1) return session.Error("今天换不动了。");
        const int used = GetPrivileges(session.player).m_mineItemResetTime - mine->itemRefreshTimes;
        if (!session.Pay(Player::CRYSTAL, GetPrices(used + 1).m_mineItemResetPrice)) return;
        const auto before = mine->itemIdList;
        // Always different ones, since the player has paid.
        while (mine->itemIdList == before) mine->itemIdList = Choices(session.server);
        session.Reply(refreshMineItemSC{
            .itemRefreshTimes = --mine->itemRefreshTimes, .itemId = mine->itemIdList, .id = mine->id});
    });
    router.On<MineLuckPlayerCS>(&OfferTargets);
    router.On(&BeginRaid);
    router.OnBattleEnd({XwInstanceType::E_MINE_FIGHT}, &EndRaid);
}
