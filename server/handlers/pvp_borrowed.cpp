// The balance battle: players borrow creatures from bots, all of the same level. Three are offered for each of the six
// places.
#include <sstream>

#include "Bots.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "OpeningHours.h"
#include "Privileges.h"
#include "Pvp.h"
#include "Router.h"
#include "Tables.h"
#include "balance_battle.h"
#include "balance_battle_tables.h"
#include "pets_root.h"
#include "property_root.h"
#include "user_data_root.h"

namespace {

constexpr int PLACES = 6, OFFERS = 3, LEVEL = 50;
enum State { NOTHING, RUNNING, OVER };

struct Borrowed {
    rec::List<Card> offers;  // OFFERS for each place
    SAVED("borrowed", offers)
};

BalanceBattleInfo& GetRun(Player& player) {
    auto& info = player.Get<BalanceBattleInfoSC>().info;
    return info ? *info : info.make();
}
const XwJdlsData& Rules() { return GetTable<XwPropertyInfo>("Property").m_JdlsDataDataList[0]; }

// Returns a creature of a random bot. Its species is none of those in `others`, and it has no move that is forbidden in
// fights between players.
Card Borrow(Server& server, std::span<const Card> others) {
    const auto& forbidden = GetTable<XwLocalUserData>("userData").m_realPvpNotSupportSkills;
    const auto bots = Bots();
    Card card;
    do {
        const Bot& owner = bots[size_t(GetDice(server).Range(0, int(bots.size())))];
        const SpeciesId species =
            GrownForm(owner.team[size_t(GetDice(server).Range(0, int(owner.team.size())))], LEVEL);
        card = MakeRival(species, LEVEL, CreatureId(server.NewId()));  // as strong as its opponents
    } while (std::ranges::count(others, card.cardId, &Card::cardId) ||
             std::ranges::find_first_of(card.skills, forbidden, {}, &Skill::skillId) != card.skills.end());
    return card;
}
// Whether the creature can know the move: by its level, or because it is recommended for the species.
bool CanKnow(const Card& card, int move) {
    const auto& tables = GetTable<XwLocalCharacterList>("pets");
    const auto species = FindSpecies(card.cardId);
    return species &&
           ((";" + species->m_recommendSkill + ";").find(";" + std::to_string(move) + ";") != std::string::npos ||
            std::ranges::any_of(tables.m_characterGrowSkillList, [&](const auto& row) {
                return row.m_growSkillId == species->m_growSkillReference && row.m_skillId == move &&
                       row.m_demandLevel <= card.level;
            }));
}
const rec::List<Card>& GetOffers(Session& session) {
    auto& offers = session.player.Get<Borrowed>().offers;
    while (offers.size() < PLACES * OFFERS)
        offers.push_back(Borrow(session.server, std::span(offers).last(offers.size() % OFFERS)));
    return offers;
}

}  // namespace

int GetBestRun(Player& player) { return std::max(GetRun(player).winNineNumTimes, GetRun(player).winNum); }
void CountBalanceFight(Player& player, bool won) {
    BalanceBattleInfo& run = GetRun(player);
    ++(won ? run.winNum : run.defeatNum);
    if (run.winNum >= Rules().m_maxVictory || run.defeatNum >= Rules().m_maxDefeat) run.state = OVER;
}

SERVER_HANDLERS(pvp_borrowed) {
    router.OnNewDay([](Session& session, int) { GetRun(session.player).buyNum = 0; });
    router.On<BuyBalanceBattleCS>([](Session& session) {
        BalanceBattleInfo& run = GetRun(session.player);
        if (run.state != NOTHING || run.buyNum >= Rules().m_maxBuyInDay) return session.Error("今天借够了。");
        if (!session.Pay(Player::CRYSTAL, GetPrice(Rules().m_commodityCount, run.buyNum))) return;
        run = {.buyNum = run.buyNum + 1, .winNineNumTimes = run.winNineNumTimes, .state = RUNNING};
        session.player.Get<Borrowed>().offers.clear();
        session.Reply();
    });
    router.On<GetRandomCardListInfoCS>(
        [](Session& session) { session.Reply(GetRandomCardListInfoSC{.randomCard = GetOffers(session)}); });
    router.On<RefreshRandomCardListInfoCS>([](Session& session, const RefreshRandomCardListInfoCS& request) {
        BalanceBattleInfo& run = GetRun(session.player);
        if (request.groupId < 0 || request.groupId >= PLACES) return session.Error("没有这个位置。");
        if (!session.Pay(Player::CRYSTAL, GetPrice(Rules().m_changeCost, run.refreshNum))) return;
        ++run.refreshNum;
        GetOffers(session);
        const auto group =
            std::span(session.player.Get<Borrowed>().offers).subspan(size_t(request.groupId * OFFERS), OFFERS);
        for (Card& offer : group) offer = Borrow(session.server, group);
        session.Reply();
        session.Push(GetRandomCardListInfoSC{.randomCard = GetOffers(session)});
    });
    router.On<SelectCardCS>([](Session& session, const SelectCardCS& request) {
        BalanceBattleInfo& run = GetRun(session.player);
        if (run.state != RUNNING || request.groupId != int(run.cards.size()) || request.groupId >= PLACES ||
            request.cardIndex < 0 || request.cardIndex >= OFFERS)
            return session.Error("这只已经牵走了。");
        run.cards.push_back(GetOffers(session)[size_t(request.groupId * OFFERS + request.cardIndex)]);
        session.Reply(SelectCardSC{.card = run.cards});
    });
    router.On<SelectCardSkillCS>([](Session& session, const SelectCardSkillCS& request) {
        constexpr size_t FIGHTING = 4;
        auto& cards = GetRun(session.player).cards;
        const auto card = std::ranges::find(cards, request.cardId, &Card::id);
        if (card == cards.end()) return session.Error("这只已经牵走了。");
        rec::List<Skill> moves;
        std::istringstream list(request.skills);
        for (std::string id; std::getline(list, id, ',');) {
            const int move = std::atoi(id.c_str());
            if (!CanKnow(*card, move) || std::ranges::count(moves, move, &Skill::skillId))
                return session.Error("这招它不会。");
            moves.push_back({.skillId = move, .level = 1, .using_ = true, .order = int(moves.size()) + 1});
        }
        if (moves.size() != FIGHTING) return session.Error("不多不少，挑四招。");
        card->skills = moves;
        card->select = true;
        Recover(*card);
        session.Reply(SelectCardSkillSC{.card = cards});
    });
    router.On<BalanceBattleRequestMatchCS>([](Session& session) {
        const BalanceBattleInfo& run = GetRun(session.player);
        if (run.state != RUNNING || run.cards.size() < PLACES) return session.Error("先借够六只。");
        if (const std::string hours = Rules().m_timeInDay; !OpeningHours(hours).Contains(Days::MinuteOfDay()))
            return session.Error("邻居们都歇了，" + hours + "再来。");
        Match(session, BALANCE, {.players = {DescribeSide(session.server, session.player, BALANCE, run.cards)}}, 1);
    });
    router.On<GetBalanceBattleRewardCS>([](Session& session) {
        constexpr int GOLD_PER_WIN = 800;
        BalanceBattleInfo& run = GetRun(session.player);
        if (run.state != OVER) return session.Error("还没打完。");
        GetBalanceBattleRewardSC reward;
        if (run.winNum > 0) reward.reward = {{.itemId = Player::GOLD, .itemCount = GOLD_PER_WIN * run.winNum}};
        session.Give(reward.reward, SHOWN_ELSEWHERE);
        run = {.buyNum = run.buyNum, .winNineNumTimes = std::max(run.winNineNumTimes, run.winNum)};
        session.Reply(reward);
    });
    router.On<EndBalanceBattleCS>([](Session& session) {
        GetRun(session.player).state = OVER;
        session.Reply();
    });
}
