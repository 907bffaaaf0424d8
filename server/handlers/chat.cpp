// The chat. Bots make remarks now and then, and answer players who speak to them.
#include "chat.h"

#include "Bots.h"
#include "ChatLink.h"
#include "ChatType.h"
#include "Clock.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "FriendCodes.h"
#include "Guilds.h"
#include "Letters.h"
#include "Names.h"
#include "RandomStream.h"
#include "Router.h"
#include "Tables.h"
#include "Utf.h"
#include "World.h"
#include "friends.h"
#include "item_tables.h"
#include "named_items.h"
#include "species_tables.h"
#include "story_chat_tables.h"

namespace {

using enum ChatType;
constexpr int FREE_SHOUTS_PER_DAY = 3, MAX_LINES = 60, MAX_LENGTH = 100;
constexpr size_t MAX_LINES_PER_SPEAKER = 20;  // kept lines per speaker; beyond that, a speaker's own lines go first
constexpr size_t MAX_UNREAD = 100, MAX_PRIVATE = 400;  // unread lines: per conversation, and of all private ones
constexpr int64_t ANSWER_DELAY = 2500, BETWEEN_REMARKS = 25'000, BETWEEN_GUILD_REMARKS = 150'000,
                  BETWEEN_SHOUTS = 600'000;  // milliseconds

// The lines of the bots are in content/world/chatter.txt.
enum Speaker { A_MEMBER = 90, ANYBODY };  // lower numbers: one bot each, see SpeakerOf
enum Mood { REMARK, ANSWER };
std::vector<std::string> GetLines(int speaker, Mood mood) {
    constexpr int FIRST = 540'000'000, EACH = 1000, MOOD = 500;
    const int from = FIRST + speaker * EACH + mood * MOOD;
    std::vector<std::string> lines;
    for (const XwLocalStoryChatInfo& line : GetTable<StoryChatList>("storyChat").m_list)
        if (line.m_StoryChatId >= from && line.m_StoryChatId < from + MOOD) lines.push_back(line.m_ChatContent);
    return lines;
}
std::string PickLine(int speaker, Mood mood, int64_t number) {
    const std::vector<std::string> lines = GetLines(speaker, mood);
    return lines.empty() ? "……" : lines[size_t(number) % lines.size()];
}

struct PublicLine : ChatMsg {
    std::string speaker;
};
struct Chatter {  // shared by all players
    std::vector<PublicLine> world;
    std::map<int, PublicLine> all;       // shouts to all servers, by number
    int allCount = 0;                    // shouts so far; clients tell how many they have received
    std::map<int, int64_t> nextRemarks;  // when a bot speaks: by guild, TO_WORLD or TO_ALL; milliseconds
    std::map<int, int> said;             // remarks so far, by speaker
    // The chat's own dice, copied from the server's. How often the chat uses them depends on the clock, and the
    // server's have to stay predictable.
    std::optional<RandomStream> dice;
};

Chatter& EditChatter(Server& server) {
    Chatter& chatter = server.Edit<Chatter>();
    if (!chatter.dice) chatter.dice = GetDice(server);
    return chatter;
}

struct ChatState {               // of one player
    int64_t heard = 0;           // time of the last line of the world chat that the player got
    int shouted = 0;             // free shouts used today
    rec::List<ChatMsg> waiting;  // not sent yet: private lines, and those to the guild (without recvID)
    int64_t showed = 0;          // when others last saw an emoticon of this player, in ms; not kept between runs
    SAVED("ears", heard, shouted, waiting)
};
struct Unread {  // sent, but not confirmed as read: sent again at the next login. Without invitations
    rec::List<ChatMsg> lines;
    SAVED("unread", lines)
};

// Makes room in a full conversation. The oldest line goes, or, if one speaker has more than `share` lines, the oldest
// of theirs: flooding the chat only pushes out one's own lines. getSpeaker returns 0 or "" for lines of other
// conversations.
void MakeRoom(auto& lines, size_t most, size_t share, auto getSpeaker) {
    if (lines.size() < most) return;
    const decltype(getSpeaker(*lines.begin())) nobody{};
    std::map said{std::pair(nobody, size_t(0))};
    for (const auto& line : lines) ++said[getSpeaker(line)];
    if (lines.size() - said[nobody] < most) return;
    lines.erase(std::ranges::max_element(lines, {}, [&](const auto& line) {
        const auto speaker = getSpeaker(line);
        return speaker == nobody ? 0 : std::max(share, said[speaker]);
    }));
}

// Adds the speaker: for players their machine, since a modified client can use many accounts; for bots their id.
PublicLine MakePublic(Server& server, const ChatMsg& line) {
    for (const Player* player : server.GetPlayers())
        if (player->info.id == line.sendID && !player->machine.empty()) return {line, player->machine};
    return {line, std::to_string(line.sendID)};
}

// How far a player has received the world chat is kept as the time of a line, so no two lines may have the same time.
void AddWorldLine(Server& server, ChatMsg line) {
    auto& world = EditChatter(server).world;
    if (!world.empty()) line.chatTime = std::max(line.chatTime, world.back().chatTime + 1);
    MakeRoom(world, MAX_LINES, MAX_LINES_PER_SPEAKER, [](const PublicLine& said) { return said.speaker; });
    world.push_back(MakePublic(server, line));
}

PlayerId GetConversation(const ChatMsg& line) {  // the sender; 0: the guild
    return line.recvID ? line.sendID : PlayerId();
}
// All bots count as one speaker here: one of them answers every line, and would take up too much room.
PlayerId GetSpeaker(const ChatMsg& line) { return FindBot(line.sendID) ? Bots()[0].id : line.sendID; }
// Adds a line to those that the player hasn't read. All players who aren't friends share the limit of one conversation,
// so that floods from many accounts neither fill the replies nor push out what friends have written.
void KeepUnread(const Player& player, rec::List<ChatMsg>& lines, const ChatMsg& line) {
    constexpr PlayerId STRANGERS = -1;
    const auto& friends = player.Get<GetFriendListSC>().friendList;
    const auto getGroup = [&](const ChatMsg& other) {
        const PlayerId sender = GetConversation(other);
        return !sender || std::ranges::count(friends, sender, &FriendData::friendId) ? sender : STRANGERS;
    };
    MakeRoom(lines, MAX_UNREAD, 1, [&, group = getGroup(line)](const ChatMsg& other) {
        return getGroup(other) == group ? GetSpeaker(other) : PlayerId();
    });
    MakeRoom(lines, MAX_PRIVATE, 1, getGroup);
    lines.push_back(line);
}

void Shout(Server& server, const ChatMsg& line) {
    Chatter& chatter = EditChatter(server);
    MakeRoom(chatter.all, MAX_LINES, MAX_LINES_PER_SPEAKER, [](const auto& said) { return said.second.speaker; });
    chatter.all[++chatter.allCount] = MakePublic(server, line);
}

ChatMsg Say(const PlayerInfo& who, const std::string& text, int64_t when) {
    return {.chatTime = uint64_t(when), .chatStr = text, .sendID = who.id, .playerInfo = who};
}

int SpeakerOf(const Bot& bot) { return 1 + bot.id - Bots()[0].id; }

int GetFreeShouts(const ChatState& state) { return std::max(0, FREE_SHOUTS_PER_DAY - state.shouted); }

// Each speaker goes through its lines in order, and starts at a different one every day.
std::string GetRemark(Chatter& chatter, int speaker) {
    constexpr int LINE_SHIFT_PER_DAY = 3;
    return PickLine(speaker, REMARK, Days::Today() * LINE_SHIFT_PER_DAY + chatter.said[speaker]++);
}
const Bot& PickAnybody(Chatter& chatter) { return Bots()[size_t(chatter.dice->Range(0, int(Bots().size())))]; }
const Bot* PickMember(Chatter& chatter, const Guild& guild) {
    std::vector<const Bot*> bots;
    for (const Guild::Member& member : guild.members)
        if (const Bot* bot = FindBot(member.id)) bots.push_back(bot);
    return bots.empty() ? nullptr : bots[size_t(chatter.dice->Range(0, int(bots.size())))];
}

void SendToGuild(Server& server, const Guild& guild, const ChatMsg& line) {
    for (const Guild::Member& member : guild.members)
        if (Player* player = server.FindPlayer(member.id); player && member.id != line.sendID) Whisper(*player, line);
}

// Called after requests, so that bots only talk while players are online.
void LetBotsTalk(Session& session) {
    const int64_t now = Clock::UnixMs();
    // Returns null until it is time for the next remark there.
    const auto begin = [&](int where, int64_t pause) -> Chatter* {
        const auto& times = session.server.Get<Chatter>().nextRemarks;
        const auto next = times.find(where);
        // More than that is left only if the clock was set back.
        if (next != times.end() && now < next->second && next->second <= now + 2 * pause) return nullptr;
        Chatter& chatter = EditChatter(session.server);
        chatter.nextRemarks[where] = now + pause + chatter.dice->Range(0, int(pause));
        return &chatter;
    };
    if (Chatter* chatter = begin(TO_WORLD, BETWEEN_REMARKS)) {
        const Bot& bot = PickAnybody(*chatter);
        AddWorldLine(session.server, Say(Summary(bot), GetRemark(*chatter, SpeakerOf(bot)), now));
    }
    if (Chatter* chatter = begin(TO_ALL, BETWEEN_SHOUTS))
        Shout(session.server, Say(Summary(PickAnybody(*chatter)), GetRemark(*chatter, ANYBODY), now));
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    if (Chatter* chatter = guild ? begin(guild->id, BETWEEN_GUILD_REMARKS) : nullptr)
        if (const Bot* bot = PickMember(*chatter, *guild))
            SendToGuild(session.server, *guild, Say(Summary(*bot), GetRemark(*chatter, A_MEMBER), now));
}

// Sends lines that are new to the player. Players who have just entered get all recent lines, including their own, and
// those that they haven't read.
void PushNewLines(Session& session, bool isEntering) {
    ChatState& state = session.player.Get<ChatState>();
    const int64_t now = Clock::UnixMs();
    const auto& world = session.server.Get<Chatter>().world;
    if (state.heard > std::max(now, world.empty() ? 0 : int64_t(world.back().chatTime)))
        state.heard = 0;  // the clock was set back
    GetChatSC news{.prevChatTime = uint64_t(state.heard)}, unread{.areUnread = true};
    for (const ChatMsg& line : world) {
        const bool isNew = int64_t(line.chatTime) > state.heard && line.sendID != session.player.info.id;
        if ((isNew || isEntering) && !IsBlocked(session.player, line.sendID)) news.worldChatList.push_back(line);
    }
    if (isEntering) {
        const auto unsent = std::exchange(state.waiting, {}),
                   sent = std::exchange(session.player.Get<Unread>().lines, {});
        for (const auto& lines : {sent, unsent})
            for (const ChatMsg& line : lines) KeepUnread(session.player, state.waiting, line);
        // Other clients don't confirm what was read. To them, only lines that they haven't received yet are new.
        for (const ChatMsg& line : sent) unread.prevChatTime = std::max(unread.prevChatTime, line.chatTime);
    }
    // Sorted by time, since clients confirm lines as read up to a time, and answers of bots are delayed.
    std::ranges::stable_sort(state.waiting, {}, &ChatMsg::chatTime);
    std::erase_if(state.waiting, [&](const ChatMsg& line) {
        if (int64_t(line.chatTime) > now && int64_t(line.chatTime) <= now + ANSWER_DELAY) return false;
        if (IsBlocked(session.player, line.sendID)) return true;
        (line.recvID ? unread.playerChatList : unread.guidChatList).push_back(line);
        if (line.msgType < ChatLink::RING_ROOM) KeepUnread(session.player, session.player.Get<Unread>().lines, line);
        return true;
    });
    if (!news.worldChatList.empty()) {
        session.Push(news);
        state.heard = int64_t(news.worldChatList.back().chatTime);
    }
    if (!unread.playerChatList.empty() || !unread.guidChatList.empty()) session.Push(unread);
}
void NoteRead(Session& session, const SetChatReadCS& request) {
    std::erase_if(session.player.Get<Unread>().lines, [&](const ChatMsg& line) {
        return std::ranges::count(request.readFrom, GetConversation(line)) && line.chatTime <= request.readUntil;
    });
    session.Reply();
}

void Speak(Session& session, const SendChatCS& request) {
    Server& server = session.server;
    Chatter& chatter = EditChatter(server);
    const int64_t now = Clock::UnixMs();
    if (request.chatStr.empty()) return session.Error("什么也没说呀。");  // other clients send that, too
    if (!IsLine(request.chatStr, MAX_LENGTH)) return session.Error("太长了，喘口气。");
    ChatMsg line = Say(session.player.Summary(), request.chatStr, now);
    SendChatSC reply{.chatTime = uint64_t(now), .chatStr = request.chatStr};
    const auto answer = [&](const Bot& bot) {
        return Say(Summary(bot), PickLine(SpeakerOf(bot), ANSWER, now / 1000), now + ANSWER_DELAY);
    };
    switch (request.chatType) {
        case TO_WORLD: AddWorldLine(server, line); break;
        case TO_GUILD: {
            const Guild* guild = FindGuild(server, session.player.info.id);
            if (!guild) return session.Error("你还没进行会。");
            SendToGuild(server, *guild, line);
            if (const Bot* bot = PickMember(chatter, *guild)) SendToGuild(server, *guild, answer(*bot));
            break;
        }
        case TO_ONE:
            line.recvID = request.toplayerId;
            if (const Bot* bot = FindBot(request.toplayerId)) {
                ChatMsg words = answer(*bot);
                if (EnterCodeFrom(session, *bot, request.chatStr)) words.chatStr = "暗号填好了！算你领我进来的。";
                words.recvID = session.player.info.id;
                Whisper(session.player, words);
            } else if (Player* other = server.FindPlayer(request.toplayerId)) {
                Whisper(*other, line);
            } else {
                return session.Error("没有这个人。");
            }
            break;
        case TO_ALL: {
            ChatState& state = session.player.Get<ChatState>();
            if (GetFreeShouts(state) > 0) ++state.shouted;
            else if (!session.Pay(Named::LOUD_HORN, 1)) return;
            Shout(server, line);
            reply.allSrvChatSurplus = GetFreeShouts(state);
            break;
        }
        default: return session.Error("听不懂。");
    }
    session.Reply(reply);
}

}  // namespace

bool IsBlocked(Player& player, PlayerId playerId) {
    return std::ranges::count(player.Get<GetBlacklistListSC>().list, playerId, &PlayerInfo::id);
}

void Whisper(Player& to, const ChatMsg& line) {
    if (IsBlocked(to, line.sendID)) return;
    ++Player::pushCount;  // slows down floods
    KeepUnread(to, to.Get<ChatState>().waiting, line);
}
void ForgetGuildTalk(Player& player) {
    for (auto* lines : {&player.Get<ChatState>().waiting, &player.Get<Unread>().lines})
        std::erase_if(*lines, [](const ChatMsg& line) { return GetConversation(line) == 0; });
}
static void Whisper(Player& to, const PlayerInfo& from, const std::string& text, ChatMsg link) {
    link.chatTime = uint64_t(Clock::UnixMs());
    link.chatStr = text;
    link.sendID = from.id;
    link.recvID = to.info.id;
    link.playerInfo = from;
    Whisper(to, link);
}
void Whisper(Player& to, const Bot& from, const std::string& text, ChatMsg link) {
    Whisper(to, Summary(from), text, std::move(link));
}
void Whisper(Player& from, Player& to, const std::string& text, ChatMsg link) {
    Whisper(to, from.Summary(), text, std::move(link));
}

void Shout(Server& server, Player& from, const std::string& text, ChatMsg link) {
    const ChatMsg line = Say(from.Summary(), text, Clock::UnixMs());
    link.chatTime = line.chatTime;
    link.chatStr = text;
    link.sendID = line.sendID;
    link.playerInfo = line.playerInfo;
    Shout(server, link);
}

SERVER_HANDLERS(chat) {
    router.OnEnter([](Session& session) {
        constexpr int FORMER_HORN = 110000008;  // old item ID of the horn; the bag doesn't show it
        if (const int count = session.player.CountItem(FORMER_HORN)) {
            session.player.AddItem({.itemId = FORMER_HORN, .itemCount = -count});
            session.player.AddItem({.itemId = Named::LOUD_HORN, .itemCount = count});
        }
        PushNewLines(session, true);
    });
    router.OnNewDay([](Session& session, int) { session.player.Get<ChatState>().shouted = 0; });
    router.PushOnChange<SendWordChatSurplusSC>([](Session& session) {
        return SendWordChatSurplusSC{.allSrvChatSurplus = GetFreeShouts(session.player.Get<ChatState>())};
    });
    router.AfterRequest([](Session& session) {
        if (session.player.info.id == 0) return;
        if (!session.player.Get<World>().isAway) LetBotsTalk(session);
        PushNewLines(session, false);
    });
    router.On<SendChatCS>(&Speak);
    router.On(&NoteRead);
    router.On<GetChatCS>([](Session& session) { session.Reply(GetChatSC{}); });  // new lines come with every reply
    router.On<SendWordChatCS>([](Session& session, const SendWordChatCS& request) {
        const Chatter& chatter = session.server.Get<Chatter>();
        SendWordChatSC reply{.lastRead = chatter.allCount};
        for (const auto& [number, line] : chatter.all)
            if (number > request.lastRead && !IsBlocked(session.player, line.sendID))
                reply.worldChatList.push_back(line);
        session.Reply(reply);
    });

    // ---- Showing items and creatures in the chat
    router.On<ItemExhibitionCS>([](Session& session, const ItemExhibitionCS& request) {
        const auto show = [&](const std::string& name, int quality, ChatMsg line) {
            line.chatStr = "来看我的+" + name + "+" + std::to_string(quality);
            AddWorldLine(session.server, line);
            session.Reply();
            session.Push(GetChatSC{.worldChatList = {line}});
        };
        ChatMsg line = Say(session.player.Summary(), "", Clock::UnixMs());
        if (request.itemType == ChatLink::ITEM) {
            const auto item = FindItem(request.itemId);
            if (!item || session.player.CountItem(request.itemId) < 1) return session.Error("它不在你包里。");
            line.msgType = ChatLink::ITEM;
            line.itemId = item->m_id;
            return show(item->m_name, std::clamp(item->m_qulity - 2, 1, 4), line);
        }
        const Card* card = session.player.FindCard(request.petId);
        const auto species = card ? FindSpecies(card->cardId) : nullptr;
        if (!species) return session.Error("它不在这儿。");
        line.msgType = ChatLink::CREATURE;
        line.petId = card->id;
        show(species->m_name, std::clamp(species->m_rare - 1, 1, 4), line);
    });
    router.On<ItemExhibitionInfoCS>([](Session& session, const ItemExhibitionInfoCS& request) {
        Player* owner = session.server.FindPlayer(request.targetId);
        const Card* card = owner ? owner->FindCard(request.petId) : nullptr;
        if (!card) return session.Error("它已经不在他那儿了。");
        session.Reply(ItemExhibitionInfoSC{.cardInfo = *card});
    });

    router.On<BubblingCS>([](Session& session, const BubblingCS& request) {
        if (Utf::Length(request.bubblingStr) > MAX_LENGTH) return session.Error("太长了，喘口气。");
        const BubblingSC bubble{.bubblingStr = request.bubblingStr, .playerId = session.player.info.id};
        session.Reply(bubble);
        constexpr int64_t MIN_EMOTICON_INTERVAL = 300;  // ms; players can't choose two emoticons faster
        int64_t& showed = session.player.Get<ChatState>().showed;
        // A flood would freeze the other clients.
        if (std::abs(Clock::UnixMs() - showed) < MIN_EMOTICON_INTERVAL) return;
        showed = Clock::UnixMs();
        for (Player* other : GetPlayersAround(session))
            if (!IsBlocked(*other, bubble.playerId)) other->Push(bubble);
    });
}
