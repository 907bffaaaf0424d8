// Guilds and their members: founding, joining, posts, notices and rankings.
#include "Guilds.h"

#include "Bots.h"
#include "Clock.h"
#include "GuildNotice.h"
#include "Letters.h"
#include "Limits.h"
#include "LoginData.h"
#include "Names.h"
#include "PendingPushes.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "Router.h"
#include "Server.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "elf_center_root.h"
#include "guild.h"
#include "guild_rankings.h"

using enum ProtocolId;

namespace {

constexpr int PAGE_SIZE = 4;         // other clients show no more
constexpr int MAX_NAME_WEIGHT = 32;  // see Utf::Weight
constexpr int EMBLEMS = 16;

const XwElfCenterInfo& Center() { return GetTable<XwElfCenterInfo>("ElfCenter"); }
int GetSeats(const Guild& guild) {
    const auto row = std::ranges::find(Center().m_Guildist, guild.level, &XwGuildData::m_guildGrade);
    const int room = row == Center().m_Guildist.end() ? 20 : row->m_guildNumber;
    return room + GetScience(&guild, GuildScience::HALL).m_guildHall;
}
bool IsFull(const Guild& guild) { return int(guild.members.size()) >= GetSeats(guild); }

}  // namespace

// Three guilds of three bots each. The remaining bots have no guild.
std::vector<Guild> MakeGuilds() {
    struct Founding {
        const char *name, *notice;
        int icon, level, minLevel;
        bool opens;
        std::array<size_t, 3> members;  // indices into Bots(), the president first
    };
    static const Founding FOUNDINGS[] = {{"晚饭会", "六点开饭，来晚的洗碗。", 6, 5, 18, true, {2, 7, 1}},
                                         {"三更灯社", "天黑以后才说话。", 8, 3, 18, true, {4, 0, 5}},
                                         {"铃响三声", "一声开门，两声上茶，三声散会。", 1, 7, 20, false, {9, 8, 10}}};
    std::vector<Guild> guilds;
    for (const Founding& from : FOUNDINGS) {
        Guild guild{.id = 101 + int(guilds.size()),
                    .icon = from.icon,
                    .level = from.level,
                    .exp = from.level * 120,
                    .minLevel = from.minLevel,
                    .admitsAll = from.opens,
                    .name = from.name,
                    .notice = from.notice};
        for (size_t i = 0; i < from.members.size(); ++i)
            guild.members.push_back({Bots()[from.members[i]].id,
                                     i == 0   ? Guild::PRESIDENT
                                     : i == 1 ? Guild::DEPUTY
                                              : Guild::MEMBER,
                                     420 - 130 * int(i)});
        guild.AddToLog(Bots()[from.members[2]].name, "来了，带了自己的杯子");
        guilds.push_back(std::move(guild));
    }
    return guilds;
}

namespace {

AllianceInfo Membership(Server& server, Player& player) {
    const Guild* guild = FindGuild(server, player.info.id);
    AllianceInfo info{.id = player.info.id, .playerId = player.info.id};
    if (!guild) return info;
    const Guild::Member& own = *guild->Find(player.info.id);
    info.allianceId = guild->id;
    info.allianceName = guild->name;
    info.postion = own.post;
    info.contribution = info.totalContribution = own.merit;
    info.guardianId = player.Get<GuildDay>().guardian;
    return info;
}
void SendMembership(Session& session) {
    const AllianceInfo own = Membership(session.server, session.player);
    session.Push(E_RECHARGE_GUILD_MSG_9000, own);
    // Some windows of other clients learn only by this message that the player has joined or left a guild.
    session.Push(AllianceNoticeSC{.noticeType = GuildNotice::MEMBERSHIP, .targetId = own.allianceId});
}
void SendMembershipLater(Player& player) { player.Get<PendingPushes>().tell.insert(&SendMembership); }
void SendNewGuild(Session& session) {
    SendMembership(session);
    // Other clients show the list of guilds until they receive this.
    if (const Guild* guild = FindGuild(session.server, session.player.info.id))
        session.Push(AllianceInfoCS::MESSAGE, Describe(session.server, *guild));
}
void SendAdmission(Session& session) {
    SendNewGuild(session);
    // Other clients have a second list of guilds, and leave it for the guild only at this message. It is also the reply
    // to those who found one.
    if (FindGuild(session.server, session.player.info.id))
        session.Push(CreateAllianceCS::MESSAGE, Membership(session.server, session.player));
}

// Refuses a request that doesn't fit the player's membership, and sends that once more: other clients may have missed
// it with a lost reply, and go on offering the same.
void RefuseAndRemind(Session& session, const std::string& text) {
    session.player.Get<PendingPushes>().tell.insert(&SendAdmission);
    session.Commit();
    session.Error(text);
}

int ScoreOf(Server& server, const Guild::Member& member, PvpKind kind) {
    if (const Bot* bot = FindBot(member.id)) return ScoreOf(*bot, kind);
    Player* player = server.FindPlayer(member.id);
    return player ? GetSeason(*player, kind).score : 0;
}
int ScoreOf(Server& server, const Guild& guild, PvpKind kind) {
    int score = 0;
    for (const Guild::Member& member : guild.members) score += ScoreOf(server, member, kind);
    return score;
}

AllianceRanking Rank(Server& server, const Guild& guild, PlayerId playerId) {
    const auto president = std::ranges::find(guild.members, int(Guild::PRESIDENT), &Guild::Member::post);
    return {.id = guild.id,
            .level = guild.level,
            .name = guild.name,
            .handName = NameOf(server, president == guild.members.end() ? PlayerId() : president->id),
            .currnetPop = int(guild.members.size()),
            .applyed = std::ranges::count(guild.applicants, playerId) > 0,
            .iconId = guild.icon,
            .applyLimit = guild.minLevel,
            .notice = guild.notice,
            .rankScore = PowerOf(server, guild) / 10,
            .fightPowerScore = PowerOf(server, guild),
            .levelScore = guild.level,
            .seats = GetSeats(guild)};
}
AllianceJoinListSC List(Session& session, const std::string& word, int page) {
    AllianceJoinListSC list{.maxPage = 1, .curPage = std::max(1, page)};
    int at = 0;
    for (const Guild& guild : GetGuilds(session.server)) {
        list.hasApply += int(std::ranges::count(guild.applicants, session.player.info.id));
        if (guild.name.find(word) == std::string::npos) continue;
        if (!word.empty() || at++ / PAGE_SIZE == list.curPage - 1)  // search results are all on one page
            list.alliances.push_back(Rank(session.server, guild, session.player.info.id));
    }
    list.maxPage = std::max(1, (at + PAGE_SIZE - 1) / PAGE_SIZE);
    return list;
}

// Sends a change to the members who are online.
template <rec::Record T>
void SendToMembers(Server& server, const Guild& guild, int msgId, const T& record, PlayerId except = 0) {
    for (const Guild::Member& member : guild.members)
        if (Player* player = server.FindPlayer(member.id); player && player->IsOnline() && member.id != except)
            player->Push(msgId, record);
}
void SendMemberList(Server& server, const Guild& guild) {
    SendToMembers(server, guild, AllianceMemberSC::MESSAGE,
                  AllianceMemberSC{.memberList = Describe(server, guild).memberList});
}

void Leave(Server& server, Guild& guild, PlayerId who) {
    std::erase_if(guild.members, [&](const Guild::Member& member) { return member.id == who; });
    SendMemberList(server, guild);
    guild.AddToLog(NameOf(server, who), "走了，杯子还在架子上");
    if (Player* player = server.FindPlayer(who)) {
        player->info.allianceName = "";
        player->Get<GuildDay>().guardian = 0;
        player->Get<GuildDay>().former = guild.id;
        ForgetGuildTalk(*player);
        SendMembershipLater(*player);
    }
}

void Operate(Session& session, const AllianceOperationCS& request) {
    enum { HAND_OVER = 1, PROMOTE, LEAVE, RELIEVE, KICK };
    Guild* guild = EditGuild(session.server, session.player.info.id);
    if (!guild) return RefuseAndRemind(session, "你已经不在行会里了。");
    Guild::Member& own = *guild->Find(session.player.info.id);
    if (request.operType == LEAVE) {
        if (IsGuildWar()) return session.Error("正打着行会战呢。");
        if (own.post == Guild::PRESIDENT && guild->members.size() > 1) return session.Error("先把位子交出去。");
        Leave(session.server, *guild, own.id);
        if (guild->members.empty())
            std::erase_if(EditGuilds(session.server), [id = guild->id](const Guild& other) { return other.id == id; });
        return session.Reply();
    }
    Guild::Member* other = guild->Find(request.targetId);
    if (!other) return session.Error("人已经走了。");
    if (other->post >= own.post || (own.post != Guild::PRESIDENT && request.operType != KICK))
        return session.Error("这事你说了不算。");
    if (request.operType == HAND_OVER) {
        other->post = Guild::PRESIDENT;
        own.post = Guild::MEMBER;
        SendMembershipLater(session.player);
    }
    if (request.operType == KICK && IsGuildWar()) return session.Error("正打着行会战呢。");
    if (request.operType == PROMOTE) {
        const auto row = std::ranges::find(Center().m_Guildist, guild->level, &XwGuildData::m_guildGrade);
        const auto deputies = std::ranges::count(guild->members, int(Guild::DEPUTY), &Guild::Member::post);
        if (row == Center().m_Guildist.end() || deputies >= row->m_vicePresidentNumber)
            return session.Error("副会长够多了。");
        other->post = Guild::DEPUTY;
    }
    if (request.operType == RELIEVE) other->post = Guild::MEMBER;
    Player* player = session.server.FindPlayer(other->id);
    if (request.operType == KICK) {
        Leave(session.server, *guild, other->id);
        if (player)  // by mail: the player may be busy or offline
            SendMail(session.server, *player, "椅子收走了",
                     session.player.info.name + "请你出了" + guild->name + "。学会的手艺先歇着，进了别家接着用。");
    } else if (player) {
        SendMembershipLater(*player);
    }
    SendMemberList(session.server, *guild);
    session.Reply();
}

// Returns the guild if the player has this post or a higher one there; otherwise null and a refusal.
Guild* GetGuildAsLeader(Session& session, int post = Guild::PRESIDENT) {
    Guild* guild = EditGuildOf(session);
    if (!guild || guild->Find(session.player.info.id)->post >= post) return guild;
    session.Error("这事得会长来。");
    return nullptr;
}

// Begins a new day and adds what bots have done: on seven days out of ten, each of them lights one to three lanterns
// and brings something for the stores.
void BeginGuildDay(Guild& guild, int days) {
    constexpr int WOOD = 5, MANURE = 2, JAM = 1, LANTERNS = 900;
    guild.lanterns = guild.ripenedToday = 0;
    guild.stores.resize(4);
    ForEachBot(guild, days, [&](PlayerId who, int64_t day) {
        if (SeededRandom(who, day, guild.id, 10) >= 7) return;
        Guild::Member& member = *guild.Find(who);
        if (day == Days::Today()) guild.lanterns += 1 + SeededRandom(who, day, LANTERNS, 3);
        guild.active += Center().m_guildBuildingData.at(0).m_guildActive;
        ++member.merit;
        ++member.week;
        guild.stores[0] += WOOD;
        guild.stores[1] += MANURE;
        guild.stores[3] += JAM;
        if (day == Days::Today()) guild.AddToLog(FindBot(who)->name, "点了灯，还捎了几根木料");
    });
}

// Lets a player in and mails them, since they may be busy or offline.
void LetIn(Server& server, Guild& guild, PlayerId who) {
    JoinGuild(server, guild, who);
    if (Player* player = server.FindPlayer(who))
        SendMail(server, *player, guild.name + "开门了", "进来吧，给你留了把椅子。");
}

// Once a day, presidents who are bots accept all applicants for whom there is room.
void AcceptApplicants(Server& server, Guild& guild) {
    const auto leader = std::ranges::find(guild.members, int(Guild::PRESIDENT), &Guild::Member::post);
    if (leader == guild.members.end() || !FindBot(leader->id)) return;
    for (const PlayerId id : std::vector(guild.applicants)) {
        if (IsFull(guild)) return;
        LetIn(server, guild, id);
    }
}

}  // namespace

// ---- For other features

const Guild::Member* Guild::Find(PlayerId memberId) const {
    const auto found = std::ranges::find(members, memberId, &Member::id);
    return found == members.end() ? nullptr : &*found;
}
void Guild::AddToLog(const std::string& who, const std::string& what) {
    constexpr size_t MAX_LOG_LINES = 50;
    log.push_back({.content = who + what, .logTime = Clock::UnixMs() / 1000});
    if (log.size() > MAX_LOG_LINES) log.erase(log.begin());
}
void Guild::Earn(Session& session, int merit, const std::string& what, int experience) {
    if (Member* member = Find(session.player.info.id)) {  // null if the player was expelled meanwhile
        member->merit += merit;
        member->week += merit;
    }
    AddToLog(session.player.info.name, what);
    session.Give({{.itemId = MERIT, .itemCount = merit}}, SHOWN_ELSEWHERE);
    CountTask(session.player, TaskKind::HELP_GUILD);
    exp += experience < 0 ? merit : experience;
    for (const size_t store : {0, 0, 1, 3}) stores.at(store) += merit;  // wood (0) comes twice
    const auto grade = FindRow(Center().m_Guildist, &XwGuildData::m_guildGrade, level);
    if (!grade || exp < grade->m_nextGradeLv) return;
    if (level == int(Center().m_Guildist.size())) return void(exp = grade->m_nextGradeLv);  // the bar stays full
    exp -= grade->m_nextGradeLv;
    ++level;
    AddToLog("", "大院升到" + std::to_string(level) + "级，多了几把椅子");
}

void ForEachBot(const Guild& guild, int days, const std::function<void(PlayerId who, int64_t day)>& what) {
    constexpr int MAX_DAYS = 30;
    for (int64_t day = Days::Today() - std::min(days, MAX_DAYS) + 1; day <= Days::Today(); ++day)
        for (const Guild::Member& member : guild.members)
            if (FindBot(member.id)) what(member.id, day);
}

const std::vector<Guild>& GetGuilds(const Server& server) { return server.Get<Guilds>().all; }
const Guild* FindGuild(const Server& server, PlayerId playerId) {
    for (const Guild& guild : GetGuilds(server))
        if (guild.Find(playerId)) return &guild;
    return nullptr;
}
const Guild* GuildOf(Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    if (!guild) session.Error("先找个行会吧。");
    return guild;
}
std::vector<Guild>& EditGuilds(Server& server) { return server.Edit<Guilds>().all; }
Guild* EditGuild(Server& server, PlayerId playerId) {
    const Guild* guild = FindGuild(server, playerId);
    return guild ? FindRow(EditGuilds(server), &Guild::id, guild->id) : nullptr;
}
Guild* EditGuildOf(Session& session) {
    return GuildOf(session) ? EditGuild(session.server, session.player.info.id) : nullptr;
}
GuildDay& Today(Player& player) { return player.Get<GuildDay>(); }
std::string NameOf(Server& server, PlayerId memberId) { return SummaryOf(server, memberId).name; }
int PowerOf(Server& server, const Guild& guild) {
    int power = 0;
    for (const Guild::Member& member : guild.members) power += SummaryOf(server, member.id).fightingCapacity;
    return power;
}
void JoinGuild(Server& server, Guild& guild, PlayerId who, int post) {
    std::erase(guild.applicants, who);
    for (Guild& other : EditGuilds(server)) std::erase(other.applicants, who);
    guild.members.push_back({who, post});
    guild.AddToLog(NameOf(server, who), "进了门");
    if (Player* player = server.FindPlayer(who)) {
        player->info.allianceName = guild.name;
        player->Get<PendingPushes>().tell.insert(&SendAdmission);
    }
    SendMemberList(server, guild);
}

AllianceInfoSC Describe(Server& server, const Guild& guild) {
    AllianceInfoSC info{
        .id = guild.id, .level = guild.level, .currentPop = int(guild.members.size()), .exp = guild.exp};
    info.annoucement = guild.notice;
    info.name = guild.name;
    info.iconId = guild.icon;
    info.iconNum = EMBLEMS;
    info.applyLimit = info.requireLevel = guild.minLevel;
    info.allianceBlessNum = guild.lanterns;
    info.allianceBlessActive = guild.active;
    const int power = PowerOf(server, guild);
    info.rank = 1 + int(std::ranges::count_if(GetGuilds(server),
                                              [&](const Guild& other) { return PowerOf(server, other) > power; }));
    for (const Guild::Member& member : guild.members) {
        const ChallengeTarget who = DescribeAnybody(server, member.id);
        AllianceMember row{.id = member.id,
                           .fightingCapacity = who.fightingCapacity,
                           .contribution = member.merit,
                           .postion = member.post,
                           .level = who.level,
                           .lastOnlineTime = GetSecondsOffline(server, member.id),
                           .arenaScore = who.arenaScore,
                           .pvpScore = ScoreOf(server, member, PvpKind::REAL),
                           .vipLv = who.vipLevel,
                           .defCards = who.defCards,
                           .mountingId = who.mountingId};
        row.name = who.name;
        row.iconUrl = who.iconUrl;
        row.modelName = who.modelName;
        info.memberList.push_back(row);
    }
    return info;
}

namespace {

void BeginDay(Session& session, int) {
    GuildDay& today = Today(session.player);
    today = {.skills = today.skills, .guardian = today.guardian, .shopRenewals = today.shopRenewals};
}
void BeginWeek(Server& server, int) {
    for (Guild& guild : EditGuilds(server))
        for (Guild::Member& member : guild.members) member.week = 0;
}
// Returns the applicants whom the player may answer. Only the president and the deputies may answer them.
std::vector<PlayerId> GetApplicants(Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    const bool decides = guild && guild->Find(session.player.info.id)->post > Guild::MEMBER;
    return decides ? guild->applicants : std::vector<PlayerId>();
}
AllianceNoticeSC CountApplicants(Session& session) {
    const int count = int(GetApplicants(session).size());  // sent so that each new one changes the record
    return {.noticeType = count ? GuildNotice::APPLICATION : GuildNotice::NO_APPLICATION, .targetId = count};
}

// ---- Joining a guild

void Apply(Session& session, const ApplyForAllianceCS& request) {
    auto& guilds = EditGuilds(session.server);
    const auto guild = std::ranges::find(guilds, request.allianceId, &Guild::id);
    const PlayerId who = session.player.info.id;
    if (guild == guilds.end()) return session.Error("这家关门了。");
    if (FindGuild(session.server, who)) return RefuseAndRemind(session, "你已经有行会了。");
    if (session.player.info.level < guild->minLevel) return session.Error("等级还不够。");
    if (IsFull(*guild)) return session.Error("没有椅子了。");
    if (!std::ranges::count(guild->applicants, who)) guild->applicants.push_back(who);
    ApplyForAllianceSC reply{.changeItem = Rank(session.server, *guild, who),
                             .hasApply = List(session, "", 1).hasApply};
    session.Reply(reply);
    if (guild->admitsAll) JoinGuild(session.server, *guild, who);
}
void TakeBackApplication(Session& session, const CancelApplyForAllianceCS& request) {
    for (Guild& guild : EditGuilds(session.server)) {
        if (guild.id != request.allianceId) continue;
        std::erase(guild.applicants, session.player.info.id);
        return session.Reply(ApplyForAllianceSC{.changeItem = Rank(session.server, guild, session.player.info.id),
                                                .hasApply = List(session, "", 1).hasApply});
    }
    session.Error("这家关门了。");
}
bool IsNotice(const std::string& text) {
    return Utf::Weight(text) <= Limits::GUILD_NOTICE &&
           std::ranges::count(text, '\n') <= Limits::GUILD_NOTICE_LINE_BREAKS;
}
void FoundGuild(Session& session, const CreateAllianceCS& request) {
    auto& guilds = EditGuilds(session.server);
    const XwEstablishGuildData& needs = Center().m_EstablishGuildist.front();
    if (FindGuild(session.server, session.player.info.id)) return RefuseAndRemind(session, "你已经有行会了。");
    if (session.player.info.level < needs.m_playerLv) return session.Error("等级还不够。");
    if (!IsName(request.name, MAX_NAME_WEIGHT)) return session.Error("这个名字不行，换一个吧。");
    if (!IsNotice(request.notice)) return session.Error("这块招牌挂不下，短一点吧。");
    if (std::ranges::count(guilds, request.name, &Guild::name)) return session.Error("这个名字有人挂出去了。");
    if (!session.Pay(Player::CRYSTAL, needs.m_costNumber)) return;
    Guild guild{.id = int(session.server.NewId()),
                .icon = std::clamp(request.iconIndex, 1, EMBLEMS),
                .minLevel = needs.m_playerLv,
                .admitsAll = false,
                .name = request.name,
                .notice = request.notice};
    for (Guild& other : guilds) std::erase(other.applicants, session.player.info.id);
    guild.members.push_back({session.player.info.id, Guild::PRESIDENT});
    guild.AddToLog(session.player.info.name, "把门打开了");
    for (const Bot& bot : Bots())
        if (!FindGuild(session.server, bot.id)) guild.applicants.push_back(bot.id);
    guilds.push_back(guild);
    session.player.info.allianceName = guild.name;
    session.Reply(Membership(session.server, session.player));
    SendNewGuild(session);
}

// ---- Inside a guild

void ShowApplicants(Session& session) {  // other clients also ask for plain members
    ApplyForAllianceListSC list;
    for (const PlayerId id : GetApplicants(session)) {
        const ChallengeTarget who = DescribeAnybody(session.server, id);
        ApplyForAllianceItem item{.id = id,
                                  .playerId = id,
                                  .level = who.level,
                                  .fightingCapacity = who.fightingCapacity,
                                  .dan = GetRank(session.server, PvpKind::REAL, {.score = who.pvpScore}),
                                  .iconUrl = who.iconUrl,
                                  .vipLevel = who.vipLevel};
        item.playerName = who.name;
        list.items.push_back(item);
    }
    list.hasData = !list.items.empty();
    session.player.Get<ApplyForAllianceListSC>() = list;
    session.Reply(list);
}
void AnswerApplicants(Session& session, const ApplyForAllianceRetCS& request) {
    Guild* guild = GetGuildAsLeader(session, Guild::DEPUTY);
    if (!guild) return;
    if (request.accept && IsFull(*guild)) return session.Error("没有椅子了。");
    const std::vector<PlayerId> waiting = guild->applicants;
    // An answer without a target is for all applicants whom the player has seen.
    const auto& seen = session.player.Get<ApplyForAllianceListSC>().items;
    for (const PlayerId id : waiting) {
        if (request.targetId ? request.targetId != id : !FindRow(seen, &ApplyForAllianceItem::playerId, id)) continue;
        if (!request.accept) std::erase(guild->applicants, id);
        else if (!IsFull(*guild)) LetIn(session.server, *guild, id);
    }
    session.Reply();
}
void SetNeeds(Session& session, const ApplyRequireSetCS& request) {
    Guild* guild = GetGuildAsLeader(session);
    if (!guild) return;
    guild->minLevel = std::clamp(request.requireLevel, 1, 100);
    session.Reply();
    SendToMembers(session.server, *guild, E_RECHARGE_GUILD_MSG_9011, Describe(session.server, *guild));
}
void ChangeSign(Session& session, const ChangeAllianceIconCS& request) {
    Guild* guild = GetGuildAsLeader(session);
    if (!guild) return;
    guild->icon = std::clamp(request.iconIndex, 1, EMBLEMS);
    const AllianceInfoSC news = Describe(session.server, *guild);
    session.Reply(news);
    SendToMembers(session.server, *guild, ChangeAllianceIconCS::MESSAGE, news, session.player.info.id);
}
void ChangeNotice(Session& session, const SetAllianceNoticeCS& request) {
    Guild* guild = GetGuildAsLeader(session);
    if (!guild) return;
    if (!IsNotice(request.notice)) return session.Error("这块招牌挂不下，短一点吧。");
    guild->notice = request.notice;
    const AllianceInfoSC news = Describe(session.server, *guild);
    session.Reply(news);
    SendToMembers(session.server, *guild, SetAllianceNoticeCS::MESSAGE, news, session.player.info.id);
}

// ---- Rankings

void ShowRankings(Session& session) {
    enum { LIVE = 1, FIGHTS, POWER, LEVEL, HERE = 0, EVERYWHERE };
    const Guild* own = FindGuild(session.server, session.player.info.id);
    AllianceRankingSC all;
    for (const auto& [type, scope] : {std::pair<int, int>{POWER, HERE},
                                      {LEVEL, HERE},
                                      {LIVE, HERE},
                                      {FIGHTS, HERE},
                                      {LIVE, EVERYWHERE},
                                      {FIGHTS, EVERYWHERE}}) {
        AllianceRankingInfo list{.getType = type, .scope = scope};
        for (const Guild& guild : GetGuilds(session.server)) {
            list.rankings.push_back(Rank(session.server, guild, 0));
            list.rankings.back().areaId = GetServerId(session.player.account);
            if (type == LIVE || type == FIGHTS)
                list.rankings.back().rankScore =
                    ScoreOf(session.server, guild, type == LIVE ? PvpKind::REAL : PvpKind::ARENA);
        }
        std::ranges::stable_sort(list.rankings, std::greater(), [type = type](const AllianceRanking& guild) {
            return type == LEVEL   ? int64_t(guild.level)
                   : type == POWER ? int64_t(guild.fightPowerScore)
                                   : int64_t(guild.rankScore);
        });
        for (size_t i = 0; i < list.rankings.size(); ++i) list.rankings[i].sort = int(i) + 1;
        const auto mine = own ? std::ranges::find(list.rankings, own->id, &AllianceRanking::id) : list.rankings.end();
        if (scope == HERE && mine != list.rankings.end())  // members also see their own at the top
            list.rankings.insert(list.rankings.begin(), AllianceRanking(*mine));
        all.items.push_back(list);
    }
    session.Reply(all);
    // The guild window of other clients asks for rankings when it opens, but learns the player's post only from this.
    if (own) session.Push(CreateAllianceCS::MESSAGE, Membership(session.server, session.player));
}
void ShowMerits(Session& session) {
    const Guild* guild = GuildOf(session);
    if (!guild) return;
    const auto rank = [&](int Guild::Member::*merit) {
        std::vector<Guild::Member> members = guild->members;
        std::ranges::stable_sort(members, std::greater(), merit);
        rec::List<PlayerAllianceRankInfo> rows;
        for (const Guild::Member& member : members)
            rows.push_back({.sort = int(rows.size()) + 1,
                            .playerId = member.id,
                            .contribution = member.*merit,
                            .player = SummaryOf(session.server, member.id)});
        return rows;
    };
    session.Reply(GetAllianceContributionRankSC{.rankInfo1 = rank(&Guild::Member::week),
                                                .rankInfo2 = rank(&Guild::Member::merit)});
}

}  // namespace

SERVER_HANDLERS(guilds) {
    router.OnNewDay(&BeginDay);
    router.OnNewDay([](Server& server, int days) {
        for (Guild& guild : EditGuilds(server)) {
            BeginGuildDay(guild, days);
            AcceptApplicants(server, guild);
        }
    });
    router.OnNewWeek(&BeginWeek);
    router.OnEnter(&SendMembership);
    router.PushOnChange<AllianceNoticeSC>(&CountApplicants);

    // ---- Joining a guild
    router.On<AllianceJoinListCS>(
        [](Session& session, const AllianceJoinListCS& request) { session.Reply(List(session, "", request.reqPage)); });
    router.On<AllianceSearchCS>(
        [](Session& session, const AllianceSearchCS& request) { session.Reply(List(session, request.keyWord, 1)); });
    router.On(&Apply);
    router.On(&TakeBackApplication);
    router.On(&FoundGuild);

    // ---- Inside a guild
    router.On<AllianceInfoCS>([](Session& session) {  // other clients also ask without a guild
        const Guild* guild = FindGuild(session.server, session.player.info.id);
        session.Reply(guild ? Describe(session.server, *guild) : AllianceInfoSC());
    });
    router.On<AllianceOperationCS>(Operate);
    router.On<ApplyForAllianceListCS>(&ShowApplicants);
    router.On(&AnswerApplicants);
    router.On(&SetNeeds);
    router.On(&ChangeSign);
    router.On(&ChangeNotice);
    router.On<AllianceLogListCS>([](Session& session) {
        if (const Guild* guild = GuildOf(session)) session.Reply(AllianceLogListSC{.logMsgs = guild->log});
    });

    // ---- Rankings
    router.On<AllianceRankingCS>(&ShowRankings);
    router.On<GetAllianceContributionRankCS>(&ShowMerits);
}
