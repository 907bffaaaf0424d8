// Comments on species, by players and by bots.
#include <sstream>

#include "Bots.h"
#include "Clock.h"
#include "ItemType.h"
#include "Letters.h"
#include "Limits.h"
#include "RandomStream.h"
#include "Router.h"
#include "Tables.h"
#include "creature_comments.h"
#include "item_tables.h"
#include "items_root.h"
#include "species_tables.h"

namespace {

struct Boards {  // without what depends on the reader, see Read
    std::map<SpeciesId, GetCardCommentInfosSC> species;
    SAVED("comments", species)
};
struct Votes {
    std::map<int64_t, int> votes;  // by comment
    std::set<int64_t> reported;
    SAVED("votes", votes, reported)
};

constexpr const char* REMARKS[] = {
    "喂七分饱，打起来最好。", "别催它，越催越慢。",         "夜里放门口，早上比鸡准。",   "我那只挑食，只吃刚出炉的。",
    "先学会躲，再想着打。",   "带它过桥要牵着，它怕水声。", "看着慢，其实它在等你出错。", "养了半年才肯跟我睡一间屋。"};

rec::List<CommentInfo>& EditBoard(Server& server, SpeciesId cardId) {
    const auto species = FindSpecies(cardId);
    if (!species) throw std::runtime_error("no species " + std::to_string(cardId));
    const auto [found, isNew] = server.Edit<Boards>().species.try_emplace(cardId);
    if (!isNew) return found->second.infos;
    RandomStream dice(cardId);
    std::vector<int> carried, skills;
    for (const XwLocalItemInfo& item : GetTable<XwLocalItemList>("items").m_itemList)
        if (item.m_type == ItemType::E_BATTLE_EQUIPMENT) carried.push_back(item.m_id);
    std::istringstream text(species->m_recommendSkill);
    for (std::string id; std::getline(text, id, ';');) skills.push_back(std::atoi(id.c_str()));
    const int first = dice.Range(0, int(std::size(REMARKS)));
    for (int i = 0, count = dice.Range(1, 4); i < count; ++i) {
        const Bot& author = Bots()[size_t(dice.Range(0, int(Bots().size())))];
        found->second.infos.push_back(
            {.id = server.NewId(),
             .targetPlayerId = author.id,
             .describe = REMARKS[size_t(first + i) % std::size(REMARKS)],
             .carryId = carried.empty() ? 0 : carried[size_t(dice.Range(0, int(carried.size())))],
             .skills = {skills.begin(), skills.end()},
             .likes = dice.Range(0, 30),
             .treadOn = dice.Range(0, 6),
             .time = Clock::UnixMs(),
             .targetPlayerName = author.name});
    }
    return found->second.infos;
}

const rec::List<CommentInfo>& GetBoard(Server& server, SpeciesId cardId) {
    const auto& boards = server.Get<Boards>().species;
    const auto found = boards.find(cardId);
    return found == boards.end() ? EditBoard(server, cardId) : found->second.infos;
}

// Returns the comments as this player sees them, with the player's votes and without blocked authors.
GetCardCommentInfosSC Read(Session& session, SpeciesId cardId) {
    const Votes& mine = session.player.Get<Votes>();
    GetCardCommentInfosSC list{.infos = GetBoard(session.server, cardId)};
    std::erase_if(list.infos,
                  [&](const CommentInfo& one) { return IsBlocked(session.player, PlayerId(one.targetPlayerId)); });
    for (CommentInfo& comment : list.infos) {
        const auto vote = mine.votes.find(comment.id);
        comment.isOp = vote == mine.votes.end() ? 0 : vote->second;
        comment.isReport = mine.reported.contains(comment.id);
        comment.isSelf = comment.targetPlayerId == session.player.info.id;
    }
    return list;
}

// Otherwise a player could fill the saved game by writing comments, voting for them and deleting them.
void ForgetVotesForDeletedComments(const Server& server, Votes& votes) {
    std::set<int64_t> present;
    for (const auto& [species, board] : server.Get<Boards>().species)
        for (const CommentInfo& comment : board.infos) present.insert(comment.id);
    std::erase_if(votes.votes, [&](const auto& vote) { return !present.contains(vote.first); });
    std::erase_if(votes.reported, [&](int64_t comment) { return !present.contains(comment); });
}

void Vote(Session& session, const CardCommentOperationCS& request) {
    auto& comments = EditBoard(session.server, request.cardId);
    const auto comment = std::ranges::find(comments, request.id, &CommentInfo::id);
    if (comment == comments.end()) return session.Error("那句话擦掉了。");
    Votes& mine = session.player.Get<Votes>();
    ForgetVotesForDeletedComments(session.server, mine);
    if (request.opType == EComOpType::REPORT) {
        if (mine.reported.insert(request.id).second)
            LogForOperator(session.player, "reports a comment by " + std::string(comment->targetPlayerName) + " (" +
                                               std::to_string(comment->targetPlayerId) +
                                               "): " + std::string(comment->describe));
    } else {
        int& vote = mine.votes[request.id];
        const auto count = [&](int change) {
            if (vote == int(EComOpType::LIKES)) comment->likes += change;
            if (vote == int(EComOpType::TREAD_ON)) comment->treadOn += change;
        };
        count(-1);
        vote = int(request.opType);
        count(1);
    }
    session.Push(Read(session, request.cardId));
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(comments) {
    router.On<GetCardCommentInfosCS>(
        [](Session& session, const GetCardCommentInfosCS& request) { session.Reply(Read(session, request.cardId)); });
    router.On<CommentCardCS>([](Session& session, const CommentCardCS& request) {
        constexpr size_t MAX_BYTES = 400;
        if (request.describe.empty() || request.describe.size() > MAX_BYTES)
            return session.Error("太长了，拣要紧的说。");
        if (request.skills.size() > Limits::FIGHTING_MOVES) return session.Error("最多推荐四招。");
        auto& comments = EditBoard(session.server, request.cardId);
        comments.insert(comments.begin(), {.id = session.server.NewId(),
                                           .targetPlayerId = session.player.info.id,
                                           .describe = request.describe,
                                           .carryId = request.carryId,
                                           .skills = request.skills,
                                           .time = Clock::UnixMs(),
                                           .targetPlayerName = session.player.info.name});
        constexpr int MAX_PER_PLAYER = 3;  // latest comments of each player
        int own = 0;
        std::erase_if(comments, [&](const CommentInfo& comment) {
            return comment.targetPlayerId == session.player.info.id && ++own > MAX_PER_PLAYER;
        });
        constexpr size_t MAX_COMMENTS = 50;
        if (comments.size() > MAX_COMMENTS) {  // the oldest of those with the fewest hearts goes, but not the new one
            const auto least =
                std::ranges::min_element(comments.rbegin(), comments.rend() - 1, {}, &CommentInfo::likes);
            comments.erase(std::next(least).base());
        }
        session.Push(Read(session, request.cardId));
        session.Reply();
    });
    router.On<CardCommentOperationCS>(&Vote);
    router.On<CardCommentDeleteCS>([](Session& session, const CardCommentDeleteCS& request) {
        std::erase_if(EditBoard(session.server, request.cardId), [&](const CommentInfo& comment) {
            return comment.id == request.id && comment.targetPlayerId == session.player.info.id;
        });
        session.Push(Read(session, request.cardId));
        session.Reply();
    });
}
