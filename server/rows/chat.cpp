// The chat. Strangers say what is on their minds, and answer who speaks to them.
#include "chat.h"

#include "Clock.h"
#include "Creatures.h"
#include "FriendCodes.h"
#include "Guilds.h"
#include "Letters.h"
#include "People.h"
#include "RandomStream.h"
#include "Table.h"
#include "Tables.h"
#include "World.h"
#include "creature_species.h"
#include "items.h"

namespace {

enum ChatType { TO_WORLD = 1, TO_GUILD, TO_ONE, TO_ALL };
enum Shown { ITEM = 1, CREATURE };
constexpr int HORN = 110000008, FREE_A_DAY = 3, KEPT = 30;
constexpr size_t WAITING = 50;  // lines for somebody who is away
constexpr int64_t THINKS = 2500, BETWEEN_REMARKS = 25'000, BETWEEN_GUILD_REMARKS = 150'000,
                  BETWEEN_SHOUTS = 600'000;  // milliseconds

// By person: three remarks to nobody, two answers.
constexpr const char* WORDS[][5] = {
    {"谁家在蒸包子，整条街都香。", "纱团虫在围巾上织了个兑换码：晚饭见。", "{哼歌}一勺糖，两勺糖，三勺就太甜啦",
     "刚在搅锅，你说。", "好呀，忙完就来。"},
    {"再走一片草就回家。", "我说真的，最后一片。", "天黑了{汗}我还在软草坡。", "路上呢，路上说。",
     "你替我跟家里说一声？"},
    {"今天的风能把名字吹跑。", "云磨坊的轮子转得比昨天快两圈。", "墙上写着个兑换码：帽子往东。我的帽子！",
     "啊？风大，没听清。", "听见了，风停了就去。"},
    {"麦子是给人吃的，也是给鸟吃的，就是不给脚吃的。", "稻草人又换帽子了{吃惊}", "响麦地中间那条小路是我踩的。我认错。",
     "先从麦子里出来再说。", "行，走田埂来。"},
    {"三更了，灯还亮着一盏。", "夜盏虫比我先睡着。", "晚上的滴答洞听着像有人算账。", "{困}你说，我醒着。",
     "好，天亮之前都在。"},
    {"面团发得比我想得开。", "云里真有面，我尝了。", "谁要刚出炉的？手快有，手慢也有。", "手上都是面，等我擦擦。",
     "给你留了一个。"},
    {"我是二号，一号在睡觉。", "今天学会了绕开水坑。", "请问听铃铺几点关门？", "一号让我问你吃了没。",
     "收到！二号这就去。"},
    {"石头今天说了一句话。", "它说：嗯。", "石圈獾堵在门口，我们都不着急。", "……嗯。", "嗯，可以。"},
    {"钓了一天，钓上来我自己的鞋。", "倒影湖里的月亮比天上的胖。", "有人换鱼饵吗？拿鞋换。", "嘘，有口了。",
     "等我收竿。"},
    {"铃响三声，出来两只。另一只说再睡会儿。", "队里还缺一只早起的。", "石桥渡有人对练吗？输的洗碗。",
     "在练，边练边听。", "来，桥上等你。"},
    {"打盹亭有空位。我说我刚让出来的。", "走累了，坐着也挺好。", "谁知道回橡铃镇的近路？", "坐着呢，慢慢说。",
     "走不动了，你过来吧{微笑}"},
    {"我刚才要说什么来着。", "想起来了！……又忘了。", "有谁记得我把伞放哪儿了吗？", "你是……啊对，是你。",
     "好，我记在手上了。"}};

// Among guild members, by anybody.
constexpr const char* GUILD_WORDS[] = {"灯我点了一盏，谁接着？",
                                       "树底下闻着甜，是不是快熟了？",
                                       "院里的杯子少了一只，是长脚的那只。",
                                       "谁有空去后院叫叫那只大的？它又打呼噜。",
                                       "木料我堆墙边了，别坐，会塌。",
                                       "今天轮到谁扫地{汗}",
                                       "架子上那只守门的，我喂过了。",
                                       "开饭啦，洗手！",
                                       "差事还差几个，谁顺路？",
                                       "下雨了，灯罩收一下。"};
// With the horn, to everywhere.
constexpr const char* SHOUTS[] = {"别处的朋友，你们那儿也刮风吗？",         "橡铃镇的包子出笼了，闻不到的算你们远！",
                                  "有人捡到一只左脚的鞋吗？右脚的很想它。", "祝大家今天都少踩一个水坑{微笑}",
                                  "借喇叭问一声：谁家的云飘到我家了？",     "我家铃兽会打滚了！就想让所有人知道。"};

struct Chatter {  // of the whole valley
    rec::List<ChatMsg> world, all;
    int allCount = 0;  // said so far; the client tells how many it has heard
    int64_t nextRemark = 0, nextShout = 0;
    std::map<int, int64_t> nextGuildRemarks;  // by guild
    RandomStream dice{int(Clock::UnixMs())};
    static constexpr const char* NAME = "chatter";
    template <class V>
    void Each(V&) {}
};

struct Ears {                    // of one player
    int64_t heard = 0;           // up to then he has heard what the valley says
    int shouted = 0;             // today, for nothing
    rec::List<ChatMsg> waiting;  // for him, and for his guild: those without a receiver
    static constexpr const char* NAME = "ears";
    template <class V>
    void Each(V& v) {
        v(heard, gone, shouted, waiting);
    }
};

void Keep(rec::List<ChatMsg>& lines, const ChatMsg& line) {
    lines.push_back(line);
    if (lines.size() > KEPT) lines.erase(lines.begin());
}

void Shout(Chatter& chatter, const ChatMsg& line) {
    Keep(chatter.all, line);
    ++chatter.allCount;
}

ChatMsg Say(const PlayerInfo& who, const std::string& text, int64_t when) {
    return {.chatTime = uint64_t(when), .chatStr = text, .sendID = who.id, .playerInfo = who};
}

size_t IndexOf(const Person& person) { return size_t(person.id - People()[0].id); }

int GetFreeShouts(const Ears& ears) { return std::max(0, FREE_A_DAY - ears.shouted); }

bool IsBlocked(Player& player, int playerId) {
    return std::ranges::count(player.Get<GetBlacklistListSC>().list, playerId, &PlayerInfo::id);
}

template <size_t N>
const char* Pick(Chatter& chatter, const char* const (&words)[N]) {
    return words[chatter.dice.Range(0, int(N))];
}
const Person& PickAnybody(Chatter& chatter) { return People()[size_t(chatter.dice.Range(0, int(People().size())))]; }
const Person* PickMember(Chatter& chatter, const Guild& guild) {
    std::vector<const Person*> people;
    for (const Guild::Member& member : guild.members)
        if (const Person* person = FindPerson(member.id)) people.push_back(person);
    return people.empty() ? nullptr : people[size_t(chatter.dice.Range(0, int(people.size())))];
}

void TellGuild(Server& server, const Guild& guild, const ChatMsg& line) {
    for (const Guild::Member& member : guild.members)
        if (Player* player = server.FindPlayer(member.id); player && member.id != line.sendID) Whisper(*player, line);
}

// Nobody speaks while nobody listens.
void LetPeopleTalk(Session& session) {
    Chatter& chatter = session.server.Get<Chatter>();
    const int64_t now = Clock::UnixMs();
    const auto isTime = [&](int64_t& next, int64_t pause) {
        if (now < next) return false;
        next = now + pause + chatter.dice.Range(0, int(pause));
        return true;
    };
    if (isTime(chatter.nextRemark, BETWEEN_REMARKS)) {
        const Person& person = PickAnybody(chatter);
        Keep(chatter.world, Say(Summary(person), WORDS[IndexOf(person)][chatter.dice.Range(0, 3)], now));
    }
    if (isTime(chatter.nextShout, BETWEEN_SHOUTS)) {
        Shout(chatter, Say(Summary(PickAnybody(chatter)), Pick(chatter, SHOUTS), now));
    }
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    if (guild && isTime(chatter.nextGuildRemarks[guild->id], BETWEEN_GUILD_REMARKS))
        if (const Person* person = PickMember(chatter, *guild))
            TellGuild(session.server, *guild, Say(Summary(*person), Pick(chatter, GUILD_WORDS), now));
}

// Whoever comes in hears what has been said lately, his own words too.
void Hear(Session& session, bool isEntering) {
    Ears& ears = session.player.Get<Ears>();
    const int64_t now = Clock::UnixMs();
    GetChatSC news{.prevChatTime = uint64_t(ears.heard)};
    for (const ChatMsg& line : session.server.Get<Chatter>().world) {
        const bool isNew = int64_t(line.chatTime) > ears.heard && line.sendID != session.player.info.id;
        if ((isNew || isEntering) && !IsBlocked(session.player, line.sendID)) news.worldChatList.push_back(line);
    }
    std::erase_if(ears.waiting, [&](const ChatMsg& line) {
        const bool isDue = int64_t(line.chatTime) <= now;
        if (isDue) (line.recvID ? news.playerChatList : news.guidChatList).push_back(line);
        return isDue;
    });
    if (news.worldChatList.empty() && news.playerChatList.empty() && news.guidChatList.empty()) return;
    ears.heard = now;
    session.Push(ProtocolId::E_GET_CHATTING_MSG_5001, news);
}

void Speak(Session& session, const SendChatCS& request) {
    Server& server = session.server;
    Chatter& chatter = server.Get<Chatter>();
    const int64_t now = Clock::UnixMs();
    ChatMsg line = Say(session.player.Summary(), request.chatStr, now);
    SendChatSC reply{.chatTime = uint64_t(now), .chatStr = request.chatStr};
    const auto answer = [&](const Person& person) {
        return Say(Summary(person), WORDS[IndexOf(person)][3 + now / 1000 % 2], now + THINKS);
    };
    switch (request.chatType) {
        case TO_WORLD: Keep(chatter.world, line); break;
        case TO_GUILD: {
            const Guild* guild = FindGuild(server, session.player.info.id);
            if (!guild) return session.Error("你还没进行会。");
            TellGuild(server, *guild, line);
            if (const Person* person = PickMember(chatter, *guild)) TellGuild(server, *guild, answer(*person));
            break;
        }
        case TO_ONE:
            line.recvID = request.toplayerId;
            if (const Person* person = FindPerson(request.toplayerId)) {
                ChatMsg words = answer(*person);
                if (ReadsCode(session, *person, request.chatStr)) words.chatStr = "暗号填好了！算你领我进来的。";
                words.recvID = session.player.info.id;
                Whisper(session.player, words);
            } else if (Player* other = server.FindPlayer(request.toplayerId)) {
                Whisper(*other, line);
            } else {
                return session.Error("没有这个人。");
            }
            break;
        case TO_ALL: {
            Ears& ears = session.player.Get<Ears>();
            if (GetFreeShouts(ears) > 0) ++ears.shouted;
            else if (!session.Pay(HORN, 1)) return;
            Shout(chatter, line);
            reply.allSrvChatSurplus = GetFreeShouts(ears);
            break;
        }
        default: return session.Error("听不懂。");
    }
    session.Reply(reply);
}

}  // namespace

void Whisper(Player& to, const ChatMsg& line) {
    if (IsBlocked(to, line.sendID)) return;
    auto& waiting = to.Get<Ears>().waiting;
    waiting.push_back(line);
    if (waiting.size() > WAITING) waiting.erase(waiting.begin());
}
static void Whisper(Player& to, const PlayerInfo& from, const std::string& text, ChatMsg link) {
    link.chatTime = uint64_t(Clock::UnixMs()), link.chatStr = text;
    link.sendID = from.id, link.recvID = to.info.id, link.playerInfo = from;
    Whisper(to, link);
}
void Whisper(Player& to, const Person& from, const std::string& text, ChatMsg link) {
    Whisper(to, Summary(from), text, std::move(link));
}
void Whisper(Player& from, Player& to, const std::string& text, ChatMsg link) {
    Whisper(to, from.Summary(), text, std::move(link));
}

void Shout(Server& server, Player& from, const std::string& text, ChatMsg link) {
    const ChatMsg line = Say(from.Summary(), text, Clock::UnixMs());
    link.chatTime = line.chatTime, link.chatStr = text, link.sendID = line.sendID, link.playerInfo = line.playerInfo;
    Shout(server.Get<Chatter>(), link);
}

SERVER_ROWS(chat) {
    table.OnEnter([](Session& session) { Hear(session, true); });
    table.OnNewDay([](Session& session, int) { session.player.Get<Ears>().shouted = 0; });
    table.Tells<SendWordChatSurplusSC>(ProtocolId::E_GET_ALL_CHAT_FREE_TIMES_5013, [](Session& session) {
        return SendWordChatSurplusSC{.allSrvChatSurplus = GetFreeShouts(session.player.Get<Ears>())};
    });
    table.After([](Session& session) {
        if (session.player.info.id == 0) return;
        if (!session.player.Get<World>().isAway) LetPeopleTalk(session);
        Hear(session, false);
    });
    table.On<SendChatCS>(ProtocolId::E_SEND_CHATTING_MSG_5002, &Speak);
    table.OnOpen<SendWordChatCS>(ProtocolId::E_GET_ALL_CHAT_DATA_MSG_5010, [](Session& session,
                                                                              const SendWordChatCS& request) {
        const Chatter& chatter = session.server.Get<Chatter>();
        const auto isNew =
            std::clamp<int64_t>(int64_t(chatter.allCount) - request.lastRead, 0, std::ssize(chatter.all));
        SendWordChatSC reply{.worldChatList = {chatter.all.end() - isNew, chatter.all.end()},
                             .lastRead = chatter.allCount};
        std::erase_if(reply.worldChatList, [&](const ChatMsg& line) { return IsBlocked(session.player, line.sendID); });
        session.Reply(reply);
    });

    // ---- Showing off
    table.On<ItemExhibitionCS>(ProtocolId::E_LAST_CHAT_MSG_5007, [](Session& session, const ItemExhibitionCS& request) {
        const auto show = [&](const std::string& name, int quality, ChatMsg line) {
            line.chatStr = "来看我的+" + name + "+" + std::to_string(quality);
            Keep(session.server.Get<Chatter>().world, line);
            session.Reply();
            session.Push(ProtocolId::E_GET_CHATTING_MSG_5001, GetChatSC{.worldChatList = {line}});
        };
        ChatMsg line = Say(session.player.Summary(), "", Clock::UnixMs());
        if (request.itemType == ITEM) {
            const auto* item = FindItem(request.itemId);
            if (!item || session.player.CountItem(request.itemId) < 1) return session.Error("它不在你包里。");
            line.msgType = ITEM, line.itemId = item->m_id;
            return show(item->m_name, std::clamp(item->m_qulity - 2, 1, 4), line);
        }
        const Card* card = session.player.FindCard(request.petId);
        const auto* species = card ? FindSpecies(card->cardId) : nullptr;
        if (!species) return session.Error("它不在这儿。");
        line.msgType = CREATURE, line.petId = card->id;
        show(species->m_name, std::clamp(species->m_rare - 1, 1, 4), line);
    });
    table.On<ItemExhibitionInfoCS>(ProtocolId::E_LAST_CHAT_MSG_5008,
                                   [](Session& session, const ItemExhibitionInfoCS& request) {
                                       Player* owner = session.server.FindPlayer(request.targetId);
                                       const Card* card = owner ? owner->FindCard(request.petId) : nullptr;
                                       if (!card) return session.Error("它已经不在他那儿了。");
                                       session.Reply(ItemExhibitionInfoSC{.cardInfo = *card});
                                   });

    table.On<BubblingCS>(ProtocolId::E_BUBBLING_EMOTICON_5011, [](Session& session, const BubblingCS& request) {
        const BubblingSC bubble{.bubblingStr = request.bubblingStr, .playerId = session.player.info.id};
        ReplyToArea(session, ProtocolId::E_BUBBLING_EMOTICON_5011, bubble);
    });
}
