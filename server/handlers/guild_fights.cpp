// Guild bosses, and the guild war for places. The war is on for the first 40 minutes of every hour. Afterwards, members
// can take the reward for their guild's rank at a place, once a day for each place. Rewards that weren't taken come by
// mail when the next hour begins.
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Guilds.h"
#include "Letters.h"
#include "LoginData.h"
#include "Privileges.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "Tasks.h"
#include "elf_center_root.h"
#include "guild_boss.h"
#include "guild_war.h"
#include "named_masters.h"
#include "named_places.h"
#include "npc_tables.h"
#include "pets_root.h"
#include "scene_root.h"

namespace {

constexpr int FIGHTS_PER_DAY = 3, FULL_HEALTH = 1000;
constexpr int WINS_TO_BEAT_BOSS = 10;  // won fights that beat a boss: more than one player can have in a day

// ---- Guild bosses
const rec::List<XwLocalGuildPveData>& GetBosses() { return GetTable<XwElfCenterInfo>("ElfCenter").m_guildPveDataList; }

RowPtr<XwLocalGuildPveData> FindBoss(Session& session, int id) {  // null and a refusal if there is none
    const auto boss = FindRow(GetBosses(), &XwLocalGuildPveData::m_guildBossId, id);
    if (!boss) session.Error("它不在这儿。");
    return boss;
}
int GetHealth(Server& server, const XwLocalGuildPveData& boss) {
    int health = 0;
    for (const XwLocalEnemyInfo& enemy : GetTable<XwLocalCharacterList>("pets").m_enemyList) {
        if (!std::ranges::count(boss.m_bossListId, enemy.m_id)) continue;
        Card card = MakeCreature(server, enemy.m_petId, enemy.m_lv);
        card.quality = enemy.m_quality;
        card.individualAbility[0].value = int(enemy.m_individual);
        health += MaxHealth(card);
    }
    return std::max(1, health);
}

// Returns the members who have hurt a boss, with their damage, highest first.
std::vector<std::pair<PlayerId, int>> GetHunters(Guild& guild, int boss) {
    std::vector<std::pair<PlayerId, int>> hunters(guild.bossDamage[boss].begin(), guild.bossDamage[boss].end());
    std::ranges::stable_sort(hunters, std::greater(), &std::pair<PlayerId, int>::second);
    return hunters;
}
AllianceDungeonBossSC DescribeBoss(Session& session, Guild& guild, int boss) {
    GuildDay& today = Today(session.player);
    const int left = guild.bossHealth.emplace(boss, FULL_HEALTH).first->second;
    AllianceDungeonBossSC state{.dungeonProgress = float(left) / 10,
                                .challengeNum = FIGHTS_PER_DAY + today.bossBought[boss] - today.bossFights[boss],
                                .buyTimes = today.bossBought[boss],
                                .guildActive = guild.active};
    for (const auto& [id, hurt] : GetHunters(guild, boss)) {
        const PlayerInfo who = SummaryOf(session.server, id);
        state.allianceDungeonRank.push_back({.ranking = int(state.allianceDungeonRank.size()) + 1,
                                             .name = who.name,
                                             .level = who.lv,
                                             .iconUrl = who.iconUrl,
                                             .hurtTotal = hurt,
                                             .playerId = id,
                                             .fightPower = who.fightingCapacity});
    }
    return state;
}
template <class Request>
void ShowBoss(Session& session, const Request& request) {
    Guild* guild = EditGuildOf(session);
    if (guild && FindBoss(session, request.dungeonId)) session.Reply(DescribeBoss(session, *guild, request.dungeonId));
}
// Adds a member's damage. When the boss is beaten, all who have hurt it are rewarded by mail, according to their
// rank.
void AddBossDamage(Server& server, Guild& guild, const XwLocalGuildPveData& boss, PlayerId playerId, int hurt,
                   int permille) {
    int& left = guild.bossHealth.emplace(boss.m_guildBossId, FULL_HEALTH).first->second;
    guild.bossDamage[boss.m_guildBossId][playerId] += hurt;
    if (left <= 0) return;  // beaten already, and the rewards are sent
    left = std::max(0, left - permille);
    if (left > 0) return;
    int place = 0;
    for (const auto& [id, damage] : GetHunters(guild, boss.m_guildBossId)) {
        ++place;
        for (const auto& tier : GetTable<XwElfCenterInfo>("ElfCenter").m_guildPveRewardDataList)
            if (Player* player = server.FindPlayer(id); player && tier.m_rankingRewardId == boss.m_bossRankReward &&
                                                        place >= tier.m_rankRangeLess && place <= tier.m_rankRangeMax)
                SendMail(server, *player, boss.m_boosName + "醒了", "你出的力排第" + std::to_string(place) + "。",
                         RollDrop(server, tier.m_rewardId));
    }
}
bool ReviveBoss(Guild& guild, const XwLocalGuildPveData& boss) {
    int& left = guild.bossHealth.emplace(boss.m_guildBossId, FULL_HEALTH).first->second;
    if (left > 0) return true;  // another leader was faster
    if (guild.active < boss.m_costGuildActive) return false;
    guild.active -= boss.m_costGuildActive;
    left = FULL_HEALTH;
    guild.bossDamage[boss.m_guildBossId].clear();
    return true;
}
// Lets bots fight the strongest boss that isn't beaten. Each does so on seven days out of ten, and they leave the last
// bit to players. Once all bosses are beaten, a president who is a bot revives the strongest.
void LetBotsFightBosses(Server& server, int days) {
    constexpr int HUNTING = 37, PERMILLE = 30;
    for (Guild& guild : EditGuilds(server)) {
        RowPtr<XwLocalGuildPveData> strongest, unbeaten;
        for (const auto& boss : GetBosses())
            if (boss.m_unLockGuildLv <= guild.level) {
                strongest = &boss;
                if (guild.bossHealth.emplace(boss.m_guildBossId, FULL_HEALTH).first->second > 0) unbeaten = &boss;
            }
        if (unbeaten) {
            const int hurt = GetHealth(server, *unbeaten) * WINS_TO_BEAT_BOSS * PERMILLE / FULL_HEALTH;
            ForEachBot(guild, days, [&](PlayerId botId, int64_t day) {
                if (guild.bossHealth[unbeaten->m_guildBossId] > PERMILLE && SeededRandom(botId, day, HUNTING, 10) < 7)
                    AddBossDamage(server, guild, *unbeaten, botId, hurt, PERMILLE);
            });
            continue;
        }
        const auto leader = std::ranges::find(guild.members, int(Guild::PRESIDENT), &Guild::Member::post);
        if (strongest && leader != guild.members.end() && FindBot(leader->id) && ReviveBoss(guild, *strongest))
            guild.AddToLog(NameOf(server, leader->id), "哄睡了" + strongest->m_boosName + "，又能去叫它了");
    }
}
void SendBossResult(Session& session, Guild& guild, int boss, const rec::List<ItemMsg>& reward) {
    endAllianceFightSC result{.itemsList = reward};
    for (const auto& row : DescribeBoss(session, guild, boss).allianceDungeonRank)
        if (row.playerId == session.player.info.id) result.ranking = row.ranking;
    session.Reply(result);
}
void EndBossFight(Session& session, const endAllianceFightCS& report) {
    // The player may have been expelled from the guild during the fight.
    Guild* former = FindRow(EditGuilds(session.server), &Guild::id, Today(session.player).former);
    Guild* guild = former && !FindGuild(session.server, session.player.info.id) ? former : EditGuildOf(session);
    const auto boss = guild ? FindBoss(session, report.dungeonId) : nullptr;
    if (!boss) return;
    if (boss->m_unLockGuildLv > guild->level) return session.Error("行会还没大到叫得动它。");
    const int maxDamage = GetHealth(session.server, *boss);
    const int hurt = std::clamp(report.dmgCount, 0, maxDamage);
    // The boss may have no health left: others may have beaten it meanwhile.
    GuildDay& today = Today(session.player);
    // Other clients may begin one fight too many, and don't let the player leave it after a refusal. It brings nothing.
    if (today.bossFights[report.dungeonId] >= FIGHTS_PER_DAY + today.bossBought[report.dungeonId])
        return SendBossResult(session, *guild, report.dungeonId, {});
    session.KeepReply();
    ++today.bossFights[report.dungeonId];
    const rec::List<ItemMsg> reward = RollDrop(session.server, boss->m_bossChallengeReward);
    session.Give(reward);
    guild->Earn(session, 10, "去叫了叫" + boss->m_boosName);
    if (report.isWin) CountWin(session.server, session.player, {.kind = XwInstanceType::E_UNION_PVE});
    AddBossDamage(session.server, *guild, *boss, session.player.info.id, hurt,
                  report.isWin ? FULL_HEALTH / WINS_TO_BEAT_BOSS
                               : int(int64_t(hurt) * FULL_HEALTH / maxDamage / WINS_TO_BEAT_BOSS));
    SendBossResult(session, *guild, report.dungeonId, reward);
}

// ---- The war
constexpr int ROUND = 3600, FIGHTING = 2400;  // seconds
constexpr int WAR_FIGHTS = 5;                 // per day

struct Place {
    int area;
    size_t defender;  // index into the team of GUILD_DEFENDERS
    int level;
    float x, y;  // position of the defender in the world
};
// The defenders must not know healing moves: the damage is the health that they lack at the end.
constexpr Place PLACES[] = {{Named::SOFT_SLOPE, 0, 20, 31.5f, -33.5f},
                            {Named::SUNNING_STONES, 1, 35, 49.5f, -22.5f},
                            {Named::MIST_FIRS, 2, 50, 6.5f, -26.5f}};
const XwLocalEnemyInfo& GetDefender(const Place& place) {
    const auto team =
        FindRow(GetTable<XwLocalSceneInfo>("scene").m_NpcPetList, &XwLocalNpcPet::m_petListId, Named::GUILD_DEFENDERS);
    return *FindRow(GetTable<XwLocalCharacterList>("pets").m_enemyList, &XwLocalEnemyInfo::m_id,
                    team->m_pet.at(place.defender));
}

using DamageByFighter = std::map<PlayerId, int64_t>;
struct War {
    int64_t round = 0;
    std::map<int, std::map<int, DamageByFighter>> hurts;  // by place and guild; 0: expelled during the fight
    std::map<int, std::vector<PlayerId>> taken;           // by place: players who have taken their reward today
    std::map<PlayerId, int> fights, credit;               // by player: fights today, credit of all days
    SAVED("war", round, taken, fights, credit, hurts)
};
int64_t GetHurt(const DamageByFighter& hurts, PlayerId playerId) {
    const auto entry = hurts.find(playerId);
    return entry == hurts.end() ? 0 : entry->second;
}
int64_t GetHurt(War& war, int area, PlayerId playerId) {
    int64_t sum = 0;
    for (const auto& [guild, hurts] : war.hurts[area]) sum += GetHurt(hurts, playerId);
    return sum;
}
int GetCredit(int64_t hurt) {
    constexpr int MAX_CREDIT = 100, DAMAGE_PER_CREDIT = 100;
    return int(std::min<int64_t>(MAX_CREDIT, hurt / DAMAGE_PER_CREDIT));
}
int64_t Second() { return Clock::UnixMs() / 1000; }

struct Standing {
    const Guild* guild;
    int64_t hurt = 0, bestHurt = 0;
    PlayerId best;
};
std::vector<Standing> GetStandings(Server& server, War& war, int area) {
    std::vector<Standing> all;
    for (const Guild& guild : GetGuilds(server)) {
        Standing row{&guild};
        for (const auto& [member, hurt] : war.hurts[area][guild.id]) {
            row.hurt += hurt;
            if (hurt > row.bestHurt) {
                row.bestHurt = hurt;
                row.best = member;
            }
        }
        if (row.hurt) all.push_back(row);
    }
    std::ranges::stable_sort(all, std::greater(), &Standing::hurt);
    return all;
}

rec::List<GuildWarPointInfoAwardItem> GetTiers() {
    const ItemMsg dew{.itemId = Player::CRYSTAL, .itemCount = 30};
    const auto gold = [](int count) { return ItemMsg{.itemId = Player::GOLD, .itemCount = count}; };
    return {{.lowerRank = 1, .uperRank = 1, .dropItem = DropItems{.rewardItems = {gold(3000), dew}}},
            {.lowerRank = 2, .uperRank = 3, .dropItem = DropItems{.rewardItems = {gold(600)}}},
            {.lowerRank = 4, .uperRank = 10, .dropItem = DropItems{.rewardItems = {gold(200)}}}};
}

bool HasReward(War& war, int area, PlayerId playerId) {
    return GetHurt(war, area, playerId) && !std::ranges::count(war.taken[area], playerId);
}
// Returns the rank of the guild for which the player has done enough; 0 if there is none.
int GetRank(Server& server, War& war, int area, PlayerId playerId) {
    constexpr int SHARE_DIVISOR = 10;  // enough is a tenth of what the guild's best has done
    const auto all = GetStandings(server, war, area);
    const auto standing = std::ranges::find_if(all, [&](const Standing& row) {  // the player may have fought for two
        return GetHurt(war.hurts[area][row.guild->id], playerId) * SHARE_DIVISOR >= row.bestHurt;
    });
    return standing != all.end() ? int(standing - all.begin()) + 1 : 0;
}
// Marks the reward as taken and returns it: credit for the player's damage, and items for the guild's rank.
GetGuildWarRewardSC TakeReward(Server& server, War& war, int area, PlayerId playerId) {
    GetGuildWarRewardSC reward{.credit = GetCredit(GetHurt(war, area, playerId))};
    const int rank = GetRank(server, war, area, playerId);
    for (const auto& tier : GetTiers())
        if (rank >= tier.lowerRank && rank <= tier.uperRank) reward.dropItem = tier.dropItem;
    war.taken[area].push_back(playerId);
    war.credit[playerId] += reward.credit;
    return reward;
}

// Returns the health of a defender, which is the most damage that a fight can do.
int GetHealth(const Place& place) {
    const XwLocalEnemyInfo& defender = GetDefender(place);
    return MaxHealth({.cardId = defender.m_petId, .level = place.level, .star = 1, .quality = 1}, defender.m_id);
}

// Begins a new round if one is due: sends the rewards that weren't taken, and adds what the bots do in the new round.
War& AdvanceWar(Server& server) {
    constexpr int MAX_FIGHTS = 3;  // of a bot at one place
    War& war = server.Edit<War>();
    if (war.round == Second() / ROUND) return war;
    for (Player* player : server.GetPlayers()) {
        rec::List<ItemMsg> rest;
        for (const Place& place : PLACES) {
            if (!HasReward(war, place.area, player->info.id)) continue;
            const GetGuildWarRewardSC reward = TakeReward(server, war, place.area, player->info.id);
            if (reward.dropItem) AddItems(rest, reward.dropItem->rewardItems);
            if (reward.credit) AddItems(rest, {{.itemId = MERIT, .itemCount = reward.credit}});
        }
        if (!rest.empty()) SendMail(server, *player, "行会战的份", "战场上替你留着，凉了点，还能用。", rest);
    }
    war.round = Second() / ROUND;
    war.hurts.clear();
    for (const Place& place : PLACES)
        for (const Bot& bot : Bots())
            if (const Guild* guild = FindGuild(server, bot.id))
                if (const int fights =
                        SeededRandom(bot.id, war.round, place.area, MAX_FIGHTS + 1))  // each does `power` damage
                    war.hurts[place.area][guild->id][bot.id] = std::min(bot.power, GetHealth(place)) * fights;
    return war;
}

GuildWarRankInfo DescribeGuild(Session& session, const Standing& row) {
    return {.serverId = GetServerId(session.player.account),  // clients name the server before the guild
            .allianceId = row.guild->id,
            .allianceName = row.guild->name,
            .hurtNum = row.hurt,
            .bestPlayerId = row.best,
            .bestPlayerName = row.best ? NameOf(session.server, row.best) : "",
            .iconId = row.guild->icon};
}

void BeginWarDay(Server& server, int) {
    War& war = AdvanceWar(server);
    war.fights.clear();
    war.taken.clear();
}

// ---- Guild bosses

void ListBosses(Session& session) {
    enum { LOCKED, UNBEATEN, BEATEN };
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    AllianceDungeonOpenSC list;
    for (const auto& boss : GetBosses()) {
        const int left = guild->bossHealth.emplace(boss.m_guildBossId, FULL_HEALTH).first->second;
        const int type = boss.m_unLockGuildLv > guild->level ? LOCKED : left > 0 ? UNBEATEN : BEATEN;
        list.allianceDungeonInfo.push_back({.dungeonId = boss.m_guildBossId, .type = type, .isPass = type == BEATEN});
    }
    session.Reply(list);
}
void RequestRevival(Session& session, const AllianceDungeonProRefreshCS& request) {
    Guild* guild = EditGuildOf(session);
    const auto boss = std::ranges::find(GetBosses(), request.dungeonId, &XwLocalGuildPveData::m_guildBossId);
    if (!guild) return;
    if (boss == GetBosses().end() || guild->Find(session.player.info.id)->post == Guild::MEMBER)
        return session.Error("得会长或副会长来叫。");
    if (!ReviveBoss(*guild, *boss)) return session.Error("院里还不够热闹。");
    ShowBoss(session, request);
}
void BuyBossFight(Session& session, const AllianceDungeonAddNumCS& request) {
    Guild* guild = EditGuildOf(session);
    if (!guild || !FindBoss(session, request.dungeonId)) return;
    if (guild->bossHealth.emplace(request.dungeonId, FULL_HEALTH).first->second <= 0)
        return session.Error("它醒着呢，不用再叫。");
    GuildDay& today = Today(session.player);
    const auto price = FindPrices(today.bossBought[request.dungeonId] + 1);
    if (!price) return session.Error("今天不能再多了。");
    if (!session.Pay(Player::CRYSTAL, price->m_guildBossPrice)) return;
    const int bought = ++today.bossBought[request.dungeonId];
    session.Reply(
        AllianceDungeonAddNumSC{.challengeNum = FIGHTS_PER_DAY + bought - today.bossFights[request.dungeonId]});
}

// ---- The war

struct WarNews {
    std::optional<bool> isOpen;  // as the player was last told, if they have asked
};
void DescribeWar(Session& session) {
    GuildWarPointInfoSC war{.surplusTime = int((IsGuildWar() ? FIGHTING : ROUND) - Second() % ROUND),
                            .isOpen = IsGuildWar()};
    for (const Place& place : PLACES)
        war.info.push_back({.checkPointId = place.area, .enemy = ListDefenders(place.area), .awardItem = GetTiers()});
    session.player.Get<WarNews>().isOpen = IsGuildWar();
    session.Push(war);
}
// Other clients don't ask again when the war begins or ends. PushOnChange isn't used, since it repeats records after
// late replies: the time would differ again, and clients answer each record with a request, so this could go on
// forever.
void TellWarNews(Session& session) {
    const auto& told = std::as_const(session.player).Get<WarNews>().isOpen;
    if (told && *told != IsGuildWar()) DescribeWar(session);
}
void SendRemainingFights(Session& session) {
    const PlayerId playerId = session.player.info.id;
    War& war = AdvanceWar(session.server);
    GetGuildWarRemainSC reply{.remain = WAR_FIGHTS - war.fights[playerId]};
    const bool isTime = !IsGuildWar() && FindGuild(session.server, playerId);  // players without a guild get a mail
    for (const Place& place : PLACES) {
        const bool isTaken = std::ranges::count(war.taken[place.area], playerId) > 0;
        const int rank = GetRank(session.server, war, place.area, playerId);
        // Clients promise the items for the guild's rank. Players who get only credit receive it by mail.
        reply.infos.push_back({place.area, isTaken ? 2 : isTime && rank ? 1 : 0, rank});
    }
    session.Reply(reply);
}
void RankGuilds(Session& session) {
    const Guild* own = FindGuild(session.server, session.player.info.id);
    War& war = AdvanceWar(session.server);
    GuildWarRankInfoSC reply;
    for (const Place& place : PLACES) {
        GuildWarRankInfoList list{.checkPointId = place.area};
        const auto all = GetStandings(session.server, war, place.area);
        const auto mine = std::ranges::find(all, own, &Standing::guild);
        list.info.push_back(mine != all.end() ? DescribeGuild(session, *mine)
                            : own             ? DescribeGuild(session, {own})
                                              : GuildWarRankInfo());
        for (const Standing& row : all) list.info.push_back(DescribeGuild(session, row));
        reply.list.push_back(list);
    }
    session.Reply(reply);
}
void RankMembers(Session& session) {
    War& war = AdvanceWar(session.server);
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    GuildWarPersonRankInfoSC reply;
    const auto total = [&](PlayerId id) {  // including rewards not taken yet
        int credit = war.credit[id];
        for (const Place& place : PLACES)
            if (HasReward(war, place.area, id)) credit += GetCredit(GetHurt(war, place.area, id));
        return credit;
    };
    const auto describe = [&](PlayerId id, int64_t hurt) {
        return GuildWarPersonInfo{.playerId = id,
                                  .playerName = NameOf(session.server, id),
                                  .hurtNum = hurt,
                                  .credit = GetCredit(hurt),
                                  .totalCredit = total(id)};
    };
    using Persons = std::map<PlayerId, GuildWarPersonInfo>;
    const auto rank = [&](int area, Persons persons) {  // the list begins with the player
        const PlayerId self = session.player.info.id;
        GuildWarPersonInfoList list{.allianceId = guild->id, .checkPointId = area};
        for (const auto& [id, person] : persons) list.personInfo.push_back(person);
        std::ranges::stable_sort(list.personInfo, std::greater(), &GuildWarPersonInfo::hurtNum);
        list.personInfo.insert(list.personInfo.begin(), persons.try_emplace(self, describe(self, 0)).first->second);
        return list;
    };
    Persons sums;
    for (const Place& place : PLACES) {
        Persons persons;
        for (const auto& [id, hurt] : war.hurts[place.area][guild->id]) {
            persons[id] = describe(id, hurt);
            GuildWarPersonInfo& sum = sums.try_emplace(id, describe(id, 0)).first->second;
            sum.hurtNum += hurt;
            sum.credit += GetCredit(hurt);
        }
        reply.personInfoList.push_back(rank(place.area, persons));
    }
    // Comes first, since some windows show only one list.
    reply.personInfoList.insert(reply.personInfoList.begin(), rank(0, sums));
    session.Reply(reply);
}
void BeginWarFight(Session& session, const StartGuildWarCS& request) {
    if (!GuildOf(session)) return;
    if (!std::ranges::count(PLACES, request.checkPointId, &Place::area)) return session.Error("那儿没人争。");
    War& war = AdvanceWar(session.server);
    int& fights = war.fights[session.player.info.id];
    if (fights >= WAR_FIGHTS) return session.Error("今天打不了了。");
    if (!IsGuildWar()) return session.Error("刚收场，下一场再来。");
    BeginBattle(session.player, {.kind = XwInstanceType::E_TYPE_GUILD, .opponent = request.checkPointId});
    session.Reply(StartGuildWarSC{.remainNum = WAR_FIGHTS - ++fights});
}
bool EndWarFight(Session& session, const AddGuildWarRankInfoCS& report, const Battle& battle) {
    const auto place = std::ranges::find(PLACES, int(battle.opponent), &Place::area);
    const int64_t health = place == std::end(PLACES) ? 0 : GetHealth(*place);
    const int64_t hurt = std::clamp<int64_t>(report.hurtNum, 0, health);
    const PlayerId playerId = session.player.info.id;
    const Guild* guild = FindGuild(session.server, playerId);  // null: expelled during the fight
    if (hurt) AdvanceWar(session.server).hurts[battle.opponent][guild ? guild->id : 0][playerId] += hurt;
    if (hurt && guild) CountTask(session.player, TaskKind::HELP_GUILD);
    session.Reply(AddGuildWarRankInfoSC{.hurtNum = hurt});
    return hurt && hurt == health;
}
void ClaimReward(Session& session, const GetGuildWarRewardCS& request) {
    const PlayerId playerId = session.player.info.id;
    War& war = AdvanceWar(session.server);
    if (IsGuildWar() || !HasReward(war, request.checkPointId, playerId)) return session.Error("这儿没有你的。");
    const GetGuildWarRewardSC reply = TakeReward(session.server, war, request.checkPointId, playerId);
    if (reply.dropItem) session.Give(reply.dropItem->rewardItems, SHOWN_ELSEWHERE);
    session.Give({{.itemId = MERIT, .itemCount = reply.credit}}, SHOWN_ELSEWHERE);  // for the guild's shop
    session.Reply(reply);
}

}  // namespace

bool IsGuildWar() { return Second() % ROUND < FIGHTING; }
rec::List<Enemy> ListDefenders(int area) {
    rec::List<Enemy> here;
    for (const Place& place : PLACES) {
        if (place.area != area) continue;
        const XwLocalEnemyInfo& defender = GetDefender(place);
        here.push_back({.id = area,
                        .enemyId = defender.m_id,
                        .petId = defender.m_petId,
                        .level = place.level,
                        .star = 1,
                        .quality = 1,
                        .x = place.x,
                        .y = place.y});
    }
    return here;
}

SERVER_HANDLERS(guild_fights) {
    router.OnNewDay(&LetBotsFightBosses);
    router.OnNewHour([](Server& server, int) { AdvanceWar(server); });  // sends rewards that weren't taken
    router.OnNewDay(&BeginWarDay);

    // ---- Guild bosses
    router.On<AllianceDungeonOpenCS>(&ListBosses);
    router.On<AllianceDungeonBossCS>(ShowBoss<AllianceDungeonBossCS>);
    router.On<RefreshAllianceDungeonProCS>(ShowBoss<RefreshAllianceDungeonProCS>);
    router.On(&RequestRevival);
    router.On(&BuyBossFight);
    // Clients don't report when these fights begin. So each report of an end uses up one of the day's fights.
    router.On(&EndBossFight);

    // ---- The war
    router.On<GuildWarPointInfoCS>(&DescribeWar);
    router.AfterRequest(&TellWarNews);
    router.On<GetGuildWarRemainCS>(&SendRemainingFights);
    router.On<GuildWarRankInfoCS>(&RankGuilds);
    router.On<GuildWarPersonRankInfoCS>(&RankMembers);
    router.On(&BeginWarFight);
    router.OnBattleEnd({XwInstanceType::E_TYPE_GUILD}, &EndWarFight);
    router.On(&ClaimReward);
}
