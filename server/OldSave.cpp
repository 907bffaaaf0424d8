#include "OldSave.h"

#include <fstream>
#include <sstream>

#include "Days.h"
#include "Player.h"
#include "battle_common.h"

namespace {

// The members of each part, in their order in the file. Those without a type are numbers, and - is a removed one. Names
// in upper case are structs inside parts. All other types are bytes, mostly records.
const std::map<std::string, std::string> MEMBERS_OF = {
    {"Battle", "kind opponent enemies:list<Enemy> isLured reward:list<ItemMsg> bellsUsed"},
    {"Bonus", "stat value isFactor element creature"},
    {"Errand", "id state until endsWell isTwice creatures:list<int>"},
    {"Guild",
     "id icon level exp minLevel active lanterns admitsAll treeSince treeStage - fruit name:text notice:text "
     "members:list<Member> applicants:list<int> stores:list<int> log:list<Alliancelog> sciences:AllianceTecInfoSC "
     "studies:AllianceResearchInfoSC task:GetAllianceTaskInfoSC bossHealth:map<int,int> "
     "bossDamage:map<int,map<int,int>> ripenedToday pickers:list<int>"},
    {"House",
     "areaId houseId owner bidder price biddingEnds plots:list<Plot> seats:list<Seat> job:Job wellProgress draws "
     "pieces:list<Mecorate>"},
    {"Job", "stoneId refreshed effects:list<int> workers:list<int> endsAt"},
    {"Member", "id post merit week"},
    {"PartyMember", "id isReady"},
    {"Place", "roughId open since"},
    {"Plot", "farmId plantId open ripeAt helped:list<int> tasted:list<int>"},
    {"Season", "score fights wins streak - today month rested"},
    {"Seat", "seatId card since"},
    {"Shelf", "goods:list<ShopItem> - until - refreshed"},
    {"Trip", "id members:list<PartyMember> area diff levelLimit isSecret isUnderWay inside:list<int>"},
    {"account", "actPush nolPush tiredBought staminaSince energySince wasRenamed"},
    {"accounts",
     "passwords:map<text,hash> readNews:map<text,int> - sharedGuest:text lastServer:map<text,int> "
     "lastMachine:map<text,text>"},
    {"activityWeek", "- fights"},
    {"arena", "until - resets shown"},
    {"arranged", "cards:list<int>"},
    {"arrivals", "cards:map<int,Card>"},
    {"badges", "worn title ends:map<int,int>"},
    {"battles", "- - - - wins:map<int,int> - now:Battle lossesRewarded"},
    {"bonuses", "all:list<Bonus>"},
    {"borrowed", "- offers:list<Card>"},
    {"buyer",
     "- - paidToday counted - stayed first inGroup tookGroup groupGifts:list<int> stageGifts:list<int> - creatures "
     "newCreatures stepBegan wasHere"},
    {"calendar", "hour day"},
    {"chapters", "power:map<int,list<int>>"},
    {"collections", "taken:list<int>"},
    {"comments", "species:map<int,GetCardCommentInfosSC>"},
    {"company", "turnedDown:list<int> isAsked -"},
    {"customer", "- goldBought powerBought cards[0] cards[1] crystals"},
    {"ears", "heard - shouted waiting:list<ChatMsg>"},
    {"errand board", "places:list<Errand> last started refreshed"},
    {"expedition", "passed restarts chests:list<int> boxes:list<int> ownWounded:list<Card> championWounded:list<Card>"},
    {"first stars", "cards:map<int,Card>"},
    {"first start", "day"},
    {"firstLetters", "written sent:list<int>"},
    {"friendship", "- favoured:list<int> wasAsked former:list<FriendData> searches"},
    {"gift codes", "all:list<text>"},
    {"greeting", "hasBeenHere isNewDay isNewWeek"},
    {"grownFriends", "steps:map<text,int>"},
    {"guildDay",
     "- lanterns watered fed - refreshed given fights baskets:list<int> bossFights:map<int,int> "
     "bossBought:map<int,int> sold:list<int> skills:map<int,int> guardian former shopRenewals"},
    {"guilds", "all:list<Guild>"},
    {"hours", "played seen"},
    {"hunt", "until isCalled isOver wounded:list<Card>"},
    {"jamJar", "jam"},
    {"knacks", "creatures:map<int,PetTalentInfoSC>"},
    {"lamp", "id until"},
    {"lampShop", "level exp spins"},
    {"liked", "today:list<int>"},
    {"likes", "counts:map<int,int>"},
    {"masters", "- - refreshed fought"},
    {"mine", "- ends:list<int> choices raids"},
    {"naps", "- taken buff until"},
    {"old door", "best hasReward floor key reward:list<ItemMsg> isRewardSeen"},
    {"openedFeatures", "types:list<int> kept"},
    {"peak", "level exp points:map<int,int> rewards:list<int>"},
    {"rankPay", "ranks:text items:list<ItemMsg>"},
    {"rarities", "stays:map<int,int>"},
    {"resident",
     "areaId houseId map x y z dir seen welcomed plants:list<int> pieces:list<int> - helped fights "
     "bossHp:list<int> draws:map<int,int>"},
    {"rests", "- taken"},
    {"road", "stars:map<int,int> fought:map<int,int> bought:map<int,int> chests:map<int,int> reached:list<int> sweeps"},
    {"runaway", "until"},
    {"scarves", "boards:map<int,PetEmblemInfoSC> bag:EmblemListSC earned levels:map<int,int> earnedByFormer"},
    {"seasons", "kinds:map<int,Season>"},
    {"secretBoxes", "bought"},
    {"sent home", "today"},
    {"shops", "all:map<int,Shelf>"},
    {"sky", "firstMorning"},
    {"species", "known:list<int>"},
    {"spending", "diamonds paid paidThisMonth allDiamonds"},
    {"streets", "houses:list<House>"},
    {"summonPoints", "rare:map<int,int>"},
    {"tasks",
     "list:list<TaskData> - dayCount dayIndex points pointIndex bounties refreshes dialogues:list<int> "
     "guides:list<int> guideSteps:list<int> noGuides - given:list<int> done:map<int,int> level story"},
    {"teams", "arenaFollows following:list<int>"},
    {"till", "orders:map<int,pair<int,int>> paid:list<int> isOpen"},
    {"together", "buyers"},
    {"treasure", "event point trader:map<int,int> bean isQuick found today"},
    {"trips", "open:map<int,Trip>"},
    {"unread", "lines:list<ChatMsg>"},
    {"valley for two",
     "beaten:list<int> opened:list<int> diff maxDifficulty passed refreshed since - best trips escapes"},
    {"votes", "votes:map<int,int> reported:list<int>"},
    {"war",
     "round - taken:map<int,list<int>> fights:map<int,int> credit:map<int,int> "
     "hurts:map<int,map<int,map<int,int>>>"},
    {"wheelTurns", "made"},
    {"workbench", "places:list<Place> - started"},
    {"world", "area column row facing barriers:list<int> visible found:list<int> following rewarded:list<int> seen"},
    {"yards", "scores:map<int,int>"}};

// Removes and returns the next value, which is preceded by its length.
std::optional<std::string> Take(std::string_view& bytes) {
    if (bytes.empty()) return {};
    size_t length = 0;
    const auto [end, error] = std::from_chars(bytes.data(), bytes.data() + bytes.size(), length);
    const size_t head = size_t(end - bytes.data()) + 1;
    if (error != std::errc() || head > bytes.size() || *end != ':' || length > bytes.size() - head)
        throw std::runtime_error("saved data is damaged");
    const std::string value(bytes.substr(head, length));
    bytes.remove_prefix(head + length);
    return value;
}
std::vector<std::string> Split(std::string_view bytes) {
    std::vector<std::string> values;
    while (auto value = Take(bytes)) values.push_back(std::move(*value));
    return values;
}
std::map<std::string, std::string> ReadMap(std::string_view bytes) {
    std::map<std::string, std::string> all;
    for (const std::string& entry : Split(bytes))
        if (const auto pair = Split(entry); pair.size() == 2) all[pair[0]] = pair[1];
    return all;
}
template <class T>
rec::List<T> ReadList(std::string_view bytes) {
    rec::List<T> list;
    for (const std::string& item : Split(bytes)) list.push_back(rec::Decode<T>(item, rec::NO_LIMIT));
    return list;
}

std::string ToJson(const std::string& type, const std::string& bytes);

std::string ToObject(const std::string& members, std::string_view bytes) {
    std::istringstream names(members);
    std::string json;
    for (std::string name; names >> name;) {
        const auto value = Take(bytes);
        if (!value || name == "-") continue;
        const size_t colon = name.find(':');
        json += (json.empty() ? "\"" : ",\"") + name.substr(0, colon) +
                "\":" + ToJson(colon == name.npos ? "int" : name.substr(colon + 1), *value);
    }
    return "{" + json + "}";
}

// Converts a value of one of the types above.
std::string ToJson(const std::string& type, const std::string& bytes) {
    if (type == "int") return bytes;
    if (type == "text") return Serialize(bytes);
    if (const auto known = MEMBERS_OF.find(type); known != MEMBERS_OF.end()) return ToObject(known->second, bytes);
    const size_t open = type.find('<');
    if (open == type.npos) return Serialize(Digest::ToBase64(bytes));
    const std::string kind = type.substr(0, open), inner = type.substr(open + 1, type.size() - open - 2);
    const size_t comma = inner.find(',');  // the first of two types is a simple one
    std::string json;
    const std::vector<std::string> values = Split(bytes);
    for (size_t i = 0; i < values.size(); ++i)
        json += (i ? "," : "") + (kind == "list"  ? ToJson(inner, values[i])
                                  : kind == "map" ? ToJson("pair<" + inner + ">", values[i])
                                  : i             ? ToJson(inner.substr(comma + 1), values[i])
                                                  : ToJson(inner.substr(0, comma), values[i]));
    return "[" + json + "]";
}

FeatureData::Parts ReadParts(std::string_view bytes) {
    FeatureData::Parts parts = ReadMap(bytes);
    std::erase_if(parts, [](const auto& part) { return part.second.empty(); });  // they weren't really saved
    for (auto& [name, data] : parts)
        if (const auto known = MEMBERS_OF.find(name); known != MEMBERS_OF.end()) data = ToObject(known->second, data);
    return parts;
}

void Read(const std::string& bytes, Database::Players& players) {
    std::string_view rest = bytes;
    const auto lastId = Take(rest), saved = Take(rest), shared = Take(rest);
    players[""] = ReadParts(shared.value_or(""));
    players[""]["last id"] = lastId.value();
    for (const auto& [account, data] : ReadMap(saved.value_or(""))) {
        std::vector<std::string> members = Split(data);
        members.resize(9);  // the oldest files have fewer
        Player player;
        player.accountId = std::atoll(members[1].c_str());
        player.info = rec::Decode<PlayerSC>(members[2], rec::NO_LIMIT);
        player.model = members[3];
        player.vipLv = std::atoi(members[4].c_str());
        player.cards = ReadList<Card>(members[5]);
        player.items = ReadList<ItemMsg>(members[6]);
        player.formations = ReadList<Formation>(members[7]);
        player.mails = ReadList<MailMsg>(members[8]);
        players[account] = player.Save();
        players[account].merge(ReadParts(members[0]));
        // The first versions created the player "player" at the first start, and saved that day only as theirs.
        if (account == "player" && !players[""].contains("first start"))
            players[""]["first start"] =
                "{\"day\":" + std::to_string(Days::ToSeconds(player.info.createTime) / Days::LENGTH) + "}";
    }
}

}  // namespace

std::optional<Database::Players> ReadOldSave(const std::string& path) try {
    constexpr std::string_view MAGIC = "bellwild ";  // then a checksum and a line feed; the oldest files have no header
    std::ifstream file(path, std::ios::binary);
    if (file.peek() == 'S') return {};  // of "SQLite format 3"
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    if (bytes.starts_with(MAGIC)) {
        const size_t end = bytes.find('\n');
        const std::string sum = bytes.substr(MAGIC.size(), end - MAGIC.size());
        bytes.erase(0, end + 1);
        if (Digest::Md5(bytes) != sum) return {};
    }
    if (bytes.empty() || !std::isdigit(bytes[0])) return {};
    Database::Players players;
    Read(bytes, players);
    return players;
} catch (const std::exception&) { return {}; }
