// The big ones that a guild wakes, and the war for places. The war goes on for two thirds of every hour; then everybody
// takes what his guild's place among the others brings.
#include "Battles.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Guilds.h"
#include "Letters.h"
#include "People.h"
#include "Server.h"
#include "Table.h"
#include "Tables.h"
#include "creature_species.h"
#include "elf_center_skins_resets_body_effects.h"
#include "vip_levels_privileges.h"

namespace {

using enum ProtocolId;
constexpr int FIGHTS_A_DAY = 3, WHOLE = 1000;
constexpr int DEFEATS = 10;  // until a big one has had enough: nobody gets there alone in a day

// ---- The big ones
const rec::List<XwLocalGuildPveData>& GetBosses() { return GetTable<XwElfCenterInfo>("ElfCenter").m_guildPveDataList; }

const XwLocalGuildPveData* FindBoss(Session& session, int id) {  // or a refusal
    const auto* boss = FindRow(GetBosses(), &XwLocalGuildPveData::m_guildBossId, id);
    if (!boss) session.Error("它不在这儿。");
    return boss;
}
int GetHealth(Server& server, const std::vector<int>& enemies) {
    int health = 0;
    for (const XwLocalEnemyInfo& enemy : GetTable<XwLocalCharacterList>("pets").m_enemyList) {
        if (!std::ranges::count(enemies, enemy.m_id)) continue;
        Card card = MakeCreature(server, enemy.m_petId, enemy.m_lv);
        card.quality = enemy.m_quality;
        card.individualAbility[0].value = int(enemy.m_individual);
        health += MaxHealth(card);
    }
    return std::max(1, health);
}

int GetHealth(Server& server, const XwLocalGuildPveData& boss) {
    return GetHealth(server, {boss.m_bossListId.begin(), boss.m_bossListId.end()});
}

// By what they have done to it.
std::vector<std::pair<int, int>> GetHunters(Guild& guild, int boss) {
    std::vector<std::pair<int, int>> hunters(guild.hurts[boss].begin(), guild.hurts[boss].end());
    std::ranges::stable_sort(hunters, std::greater(), &std::pair<int, int>::second);
    return hunters;
}
AllianceDungeonBossSC DescribeBoss(Session& session, Guild& guild, int boss) {
    GuildDay& today = Today(session.player);
    const int left = guild.left.emplace(boss, WHOLE).first->second;
    AllianceDungeonBossSC state{.dungeonProgress = float(left) / 10,
                                .challengeNum = FIGHTS_A_DAY + today.bossBought[boss] - today.bossFights[boss],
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
    Guild* guild = GuildOf(session);
    if (guild && FindBoss(session, request.dungeonId)) session.Reply(DescribeBoss(session, *guild, request.dungeonId));
}
// Once it has had enough, it thanks everybody for what he has done to it.
void Hurt(Server& server, Guild& guild, const XwLocalGuildPveData& boss, int who, int hurt, int permille) {
    int& left = guild.left.emplace(boss.m_guildBossId, WHOLE).first->second;
    guild.hurts[boss.m_guildBossId][who] += hurt;
    left = std::max(0, left - permille);
    if (left > 0) return;
    int place = 0;
    for (const auto& [id, all] : GetHunters(guild, boss.m_guildBossId)) {
        ++place;
        for (const auto& tier : GetTable<XwElfCenterInfo>("ElfCenter").m_guildPveRewardDataList)
            if (Player* player = server.FindPlayer(id); player && tier.m_rankingRewardId == boss.m_bossRankReward &&
                                                        place >= tier.m_rankRangeLess && place <= tier.m_rankRangeMax)
                SendMail(server, *player, boss.m_boosName + "醒了", "你出的力排第" + std::to_string(place) + "。",
                         RollDrop(server, tier.m_rewardId));
    }
}
bool Wake(Guild& guild, const XwLocalGuildPveData& boss) {
    if (guild.active < boss.m_costGuildActive) return false;
    guild.active -= boss.m_costGuildActive;
    guild.left[boss.m_guildBossId] = WHOLE;
    guild.hurts[boss.m_guildBossId].clear();
    return true;
}
// Seven of ten strangers a day go at the strongest that is awake. When all sleep, one who leads wakes it again.
void LetStrangersHunt(Server& server, int days) {
    constexpr int HUNTING = 37, PERMILLE = 30;
    for (Guild& guild : GetGuilds(server)) {
        const XwLocalGuildPveData *strongest = nullptr, *awake = nullptr;
        for (const auto& boss : GetBosses())
            if (boss.m_unLockGuildLv <= guild.level) {
                strongest = &boss;
                if (guild.left.emplace(boss.m_guildBossId, WHOLE).first->second > 0) awake = &boss;
            }
        if (awake) {
            const int hurt = GetHealth(server, *awake) * DEFEATS * PERMILLE / WHOLE;
            ForStrangers(guild, days, [&](int who, int64_t day) {
                if (guild.left[awake->m_guildBossId] > 0 && Fate(who, day, HUNTING, 10) < 7)
                    Hurt(server, guild, *awake, who, hurt, PERMILLE);
            });
            continue;
        }
        const auto leader = std::ranges::find(guild.members, int(Guild::PRESIDENT), &Guild::Member::post);
        if (strongest && leader != guild.members.end() && FindPerson(leader->id) && Wake(guild, *strongest))
            guild.Say(NameOf(server, leader->id), "哄睡了" + strongest->m_boosName + "，又能去叫它了");
    }
}
void EndBossFight(Session& session, const endAllianceFightCS& report) {
    Guild* guild = GuildOf(session);
    const auto* boss = guild ? FindBoss(session, report.dungeonId) : nullptr;
    if (!boss) return;
    if (boss->m_unLockGuildLv > guild->level) return session.Error("行会还没大到叫得动它。");
    const int most = GetHealth(session.server, *boss);
    const int hurt = std::clamp(report.dmgCount, 0, most);
    const int left = guild->left.emplace(report.dungeonId, WHOLE).first->second;
    GuildDay& today = Today(session.player);
    if (left <= 0 || today.bossFights[report.dungeonId] >= FIGHTS_A_DAY + today.bossBought[report.dungeonId])
        return session.Error(left > 0 ? "今天叫够了，明天再来。" : "它醒着呢，等院里哄睡了再叫。");
    ++today.bossFights[report.dungeonId];
    const rec::List<ItemMsg> reward = RollDrop(session.server, boss->m_bossChallengeReward);
    session.Give(reward);
    guild->Earn(session, 10, "去叫了叫" + boss->m_boosName);
    Hurt(session.server, *guild, *boss, session.player.info.id, hurt,
         report.isWin ? WHOLE / DEFEATS : int(int64_t(hurt) * WHOLE / most / DEFEATS));
    endAllianceFightSC reply{.itemsList = reward};
    for (const auto& row : DescribeBoss(session, *guild, report.dungeonId).allianceDungeonRank)
        if (row.playerId == session.player.info.id) reply.ranking = row.ranking;
    session.Reply(reply);
}

// ---- The war
constexpr int ROUND = 3600, FIGHTING = 2400;  // seconds
constexpr int SERVER_ID = 1, WAR_FIGHTS = 5, MOST_CREDIT = 200;

struct Place {
    int area, enemy, species, level;
    float x, y;  // of whoever defends it, in the world
};
constexpr Place PLACES[] = {{110600003, 130104249, 170101042, 20, 31.5f, -33.5f},
                            {110600006, 130103250, 170101032, 25, 49.5f, -22.5f},
                            {110600007, 130111248, 170101112, 30, 6.5f, -26.5f}};

struct War {
    int64_t round = 0;
    std::map<int, std::map<int, int64_t>> hurts;  // by place and member
    std::map<int, std::vector<int>> taken;        // by place: players
    std::map<int, int> fights, credit;            // by player
    static constexpr const char* NAME = "war";
    template <class V>
    void Each(V& v) {
        v(round, hurts, taken, fights, credit);
    }
};
int GetCredit(int64_t hurt) { return int(std::min<int64_t>(MOST_CREDIT, hurt / 100)); }
int64_t Second() { return Clock::UnixMs() / 1000; }

// A new round begins with what the strangers have done while nobody looked.
War& GetWar(Server& server) {
    War& war = server.Get<War>();
    if (war.round == Second() / ROUND) return war;
    war = {.round = Second() / ROUND, .credit = war.credit};
    for (const Place& place : PLACES) {
        const int health = GetHealth(server, std::vector{place.enemy});
        for (const Person& person : People())  // some have won a few times
            if (FindGuild(server, person.id) && (person.id + place.area + war.round) % 3)
                war.hurts[place.area][person.id] = health * (1 + (person.id + place.area) % WAR_FIGHTS);
    }
    return war;
}

struct Standing {
    const Guild* guild;
    int64_t hurt = 0, bestHurt = 0;
    int best = 0;
};
std::vector<Standing> GetStandings(Server& server, int area) {
    std::vector<Standing> all;
    for (const Guild& guild : GetGuilds(server)) {
        Standing row{&guild};
        for (const auto& [member, hurt] : GetWar(server).hurts[area])
            if (const_cast<Guild&>(guild).Find(member)) {
                row.hurt += hurt;
                if (hurt > row.bestHurt) row.bestHurt = hurt, row.best = member;
            }
        if (row.hurt) all.push_back(row);
    }
    std::ranges::stable_sort(all, std::greater(), &Standing::hurt);
    return all;
}
int GetRank(Server& server, int area, const Guild* guild) {
    const auto all = GetStandings(server, area);
    const auto own = std::ranges::find(all, guild, &Standing::guild);
    return own == all.end() ? 0 : int(own - all.begin()) + 1;
}

rec::List<GuildWarPointInfoAwardItem> GetTiers() {
    const auto items = [](int gold, int dew) {
        return DropItems{.rewardItems = {{.itemId = Player::GOLD, .itemCount = gold},
                                         {.itemId = Player::CRYSTAL, .itemCount = dew}}};
    };
    return {{.lowerRank = 1, .uperRank = 1, .dropItem = items(3000, 30)},
            {.lowerRank = 2, .uperRank = 3, .dropItem = items(2000, 15)},
            {.lowerRank = 4, .uperRank = 10, .dropItem = items(1000, 5)}};
}

GuildWarRankInfo DescribeGuild(Server& server, const Standing& row) {
    return {.serverId = SERVER_ID,
            .allianceId = row.guild->id,
            .allianceName = row.guild->name,
            .hurtNum = row.hurt,
            .bestPlayerId = row.best,
            .bestPlayerName = row.best ? NameOf(server, row.best) : "",
            .iconId = row.guild->icon};
}

}  // namespace

bool IsGuildWar() { return Second() % ROUND < FIGHTING; }

SERVER_ROWS(guild_fights) {
    table.OnNewDay(&LetStrangersHunt);
    // ---- The big ones
    table.On(E_UNION_OPEN_PVE_MSG_9037, [](Session& session) {
        enum { LOCKED, AWAKE, BEATEN };
        Guild* guild = GuildOf(session);
        if (!guild) return;
        AllianceDungeonOpenSC list;
        for (const auto& boss : GetBosses()) {
            const int left = guild->left.emplace(boss.m_guildBossId, WHOLE).first->second;
            const int type = boss.m_unLockGuildLv > guild->level ? LOCKED : left > 0 ? AWAKE : BEATEN;
            list.allianceDungeonInfo.push_back(
                {.dungeonId = boss.m_guildBossId, .type = type, .isPass = type == BEATEN});
        }
        session.Reply(list);
    });
    table.On<AllianceDungeonBossCS>(E_UNION_OPEN_PVE_ITEM_9038, ShowBoss<AllianceDungeonBossCS>);
    table.On<RefreshAllianceDungeonProCS>(E_UNION_UPDATE_SLIDER_9042, ShowBoss<RefreshAllianceDungeonProCS>);
    table.On<AllianceDungeonProRefreshCS>(
        E_UNION_OPEN_PVE_RESET_9039, [](Session& session, const AllianceDungeonProRefreshCS& request) {
            Guild* guild = GuildOf(session);
            const auto boss = std::ranges::find(GetBosses(), request.dungeonId, &XwLocalGuildPveData::m_guildBossId);
            if (!guild) return;
            if (boss == GetBosses().end() || guild->Find(session.player.info.id)->post == Guild::MEMBER)
                return session.Error("得会长或副会长来叫。");
            if (!Wake(*guild, *boss)) return session.Error("院里还不够热闹。");
            ShowBoss(session, request);
        });
    table.On<AllianceDungeonAddNumCS>(
        E_UNION_BUY_TIMES_9040, [](Session& session, const AllianceDungeonAddNumCS& request) {
            if (!FindBoss(session, request.dungeonId)) return;
            GuildDay& today = Today(session.player);
            const auto& prices = GetTable<XwlocalVipdataInfo>("vipPrivilege").m_vipTimeToPriceList;
            const auto price = std::ranges::find(prices, today.bossBought[request.dungeonId] + 1,
                                                 &XwLocalVipTimeToPriceData::m_actionTimes);
            if (price == prices.end()) return session.Error("今天不能再多了。");
            if (!session.Pay(Player::CRYSTAL, price->m_guildBossPrice)) return;
            const int bought = ++today.bossBought[request.dungeonId];
            session.Reply(
                AllianceDungeonAddNumSC{.challengeNum = FIGHTS_A_DAY + bought - today.bossFights[request.dungeonId]});
        });
    table.On<endAllianceFightCS>(E_UNION_PVE_RESULT_9046, EndBossFight);

    // ---- The war
    table.On(E_GULID_WAR_251110, [](Session& session) {
        GuildWarPointInfoSC war{.surplusTime = int((IsGuildWar() ? FIGHTING : ROUND) - Second() % ROUND),
                                .isOpen = IsGuildWar()};
        for (const Place& place : PLACES)
            war.info.push_back({.checkPointId = place.area,
                                .enemy = {{.id = place.area,
                                           .enemyId = place.enemy,
                                           .petId = place.species,
                                           .level = place.level,
                                           .star = 1,
                                           .quality = 1,
                                           .x = place.x,
                                           .y = place.y}},
                                .awardItem = GetTiers()});
        session.Reply(war);
    });
    table.On(E_GULID_WAR_251111, [](Session& session) {
        const int who = session.player.info.id;
        War& war = GetWar(session.server);
        GetGuildWarRemainSC reply{.remain = WAR_FIGHTS - war.fights[who]};
        const Guild* guild = FindGuild(session.server, who);
        for (const Place& place : PLACES) {
            const bool isTaken = std::ranges::count(war.taken[place.area], who) > 0;
            const bool waits =
                !IsGuildWar() && war.hurts[place.area].contains(who) && GetRank(session.server, place.area, guild);
            reply.infos.push_back({place.area, isTaken ? 2 : waits ? 1 : 0});
        }
        session.Reply(reply);
    });
    table.On(E_GULID_WAR_251112, [](Session& session) {
        const Guild* own = FindGuild(session.server, session.player.info.id);
        GuildWarRankInfoSC reply;
        for (const Place& place : PLACES) {
            GuildWarRankInfoList list{.checkPointId = place.area};
            const auto all = GetStandings(session.server, place.area);
            const auto mine = std::ranges::find(all, own, &Standing::guild);
            list.info.push_back(mine != all.end() ? DescribeGuild(session.server, *mine)
                                : own             ? DescribeGuild(session.server, {own})
                                                  : GuildWarRankInfo());
            for (const Standing& row : all) list.info.push_back(DescribeGuild(session.server, row));
            reply.list.push_back(list);
        }
        session.Reply(reply);
    });
    table.On(E_GULID_WAR_251113, [](Session& session) {
        War& war = GetWar(session.server);
        Guild* guild = GuildOf(session);
        if (!guild) return;
        GuildWarPersonRankInfoSC reply;
        for (const Place& place : PLACES) {
            const auto describe = [&](int id, int64_t hurt) {
                return GuildWarPersonInfo{.playerId = id,
                                          .playerName = NameOf(session.server, id),
                                          .serverId = SERVER_ID,
                                          .hurtNum = hurt,
                                          .credit = GetCredit(hurt),
                                          .totalCredit = GetCredit(hurt) + war.credit[id]};
            };
            GuildWarPersonInfoList list{.allianceId = guild->id, .checkPointId = place.area};
            std::vector<std::pair<int, int64_t>> hurts(war.hurts[place.area].begin(), war.hurts[place.area].end());
            std::erase_if(hurts, [&](const auto& row) { return !guild->Find(row.first); });
            std::ranges::stable_sort(hurts, std::greater(), &std::pair<int, int64_t>::second);
            const int self = session.player.info.id;
            const auto own = war.hurts[place.area].find(self);
            list.personInfo.push_back(describe(self, own == war.hurts[place.area].end() ? 0 : own->second));
            for (const auto& [id, hurt] : hurts) list.personInfo.push_back(describe(id, hurt));
            reply.personInfoList.push_back(list);
        }
        session.Reply(reply);
    });
    table.On<StartGuildWarCS>(E_GUILD_POINT_251114, [](Session& session, const StartGuildWarCS& request) {
        if (!GuildOf(session)) return;
        if (!std::ranges::count(PLACES, request.checkPointId, &Place::area)) return session.Error("那儿没人争。");
        int& fights = GetWar(session.server).fights[session.player.info.id];
        if (!IsGuildWar() || fights >= WAR_FIGHTS) return session.Error("今天打不了了。");
        BeginBattle(session.player, E_GUILD_POINT_251114, request.checkPointId);
        session.Reply(StartGuildWarSC{.remainNum = WAR_FIGHTS - ++fights});
    });
    table.On<AddGuildWarRankInfoCS>(E_GUILD_POINT_251109, [](Session& session, const AddGuildWarRankInfoCS& report) {
        constexpr int64_t MOST = 1'000'000;  // no team hurts more in one fight
        const auto battle = EndBattle(session, {E_GUILD_POINT_251114});
        if (!battle) return;
        const int64_t hurt = std::clamp<int64_t>(report.hurtNum, 0, MOST);
        GetWar(session.server).hurts[battle->against][session.player.info.id] += hurt;
        session.Reply(AddGuildWarRankInfoSC{.hurtNum = hurt});
    });
    table.On<GetGuildWarRewardCS>(E_GULID_WAR_251115, [](Session& session, const GetGuildWarRewardCS& request) {
        const int who = session.player.info.id;
        War& war = GetWar(session.server);
        const int rank = GetRank(session.server, request.checkPointId, FindGuild(session.server, who));
        auto& taken = war.taken[request.checkPointId];
        if (IsGuildWar() || !rank || !war.hurts[request.checkPointId].contains(who) || std::ranges::count(taken, who))
            return session.Error("这儿没有你的。");
        taken.push_back(who);
        GetGuildWarRewardSC reply{.credit = GetCredit(war.hurts[request.checkPointId][who])};
        for (const auto& tier : GetTiers())
            if (rank >= tier.lowerRank && rank <= tier.uperRank) reply.dropItem = tier.dropItem;
        war.credit[who] += reply.credit;
        if (reply.dropItem) session.Give(reply.dropItem->rewardItems);
        session.Give({{.itemId = MERIT, .itemCount = reply.credit}}, 1);  // the guild's shop takes it
        session.Reply(reply);
    });
}
