#include "Session.h"

#include "Battles.h"
#include "Creatures.h"
#include "ItemType.h"
#include "Limits.h"
#include "Log.h"
#include "Passwords.h"
#include "PlayerLevels.h"
#include "ProtocolId.h"
#include "Scramble.h"
#include "ServerInner.h"
#include "Spending.h"
#include "Tables.h"
#include "backpack.h"
#include "game_session.h"
#include "item_tables.h"

Session::Session(Server& from, Player& who, int msgId)
    : player(who), server(from), m_msgId(msgId), m_address(from.Url("")) {}

bool Session::Run(const std::function<void()>& handler, bool sendsError) {
    Transaction transaction;
    player.Snapshot();
    m_hasPaid = false;
    try {
        handler();
    } catch (const std::exception& error) {
        Log::Error("server, message " + std::to_string(m_msgId) + " " + EnumName(ProtocolId(m_msgId)) + ": " +
                   error.what());
        Error("服务器打了个盹，请再试一次。");
    }
    const bool isDone = !m_refusal;
    if (!isDone) {
        transaction.Rollback();
        m_outgoing.clear();
        m_keepsReply = false;
        if (sendsError) Put(*m_refusal);
        m_refusal.reset();
    }
    Send();
    return isDone;
}

void Session::Commit() {
    if (m_refusal) return;
    Send();
    Transaction::Commit();
    player.Snapshot();
    m_hasPaid = false;
}

void Session::Put(Frames::Record record) {
    if (!m_connection && !Frames::IsPlain(record.msgId)) Scramble(record.body, m_key);
    m_outgoing.push_back({std::move(record)});
}

// Moves changed items and creatures behind the reply. When it arrives, other clients remember the old state or apply
// some changes by themselves, and they read the new state a moment later.
void Session::PutReply(const std::string& body) {
    constexpr int CHANGES[] = {ProtocolId::E_GET_CHARACTER_LIST_1401, ProtocolId::E_UPDATE_BACKPACK_7002,
                               ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108,
                               ProtocolId::E_GET_ZCRYSTAL_DATA_251143};
    Put({m_msgId, 0, body});
    std::ranges::stable_partition(m_outgoing,
                                  [&](const Outgoing& one) { return !std::ranges::count(CHANGES, one.record.msgId); });
}

void Session::Send() {
    if (m_connection) server.m_inner->TrySave();  // before the players are told; requests over HTTP do it at their end
    for (const auto& [record, toAll] : std::exchange(m_outgoing, {})) {
        if (!m_connection) Frames::AddRecord(m_reply, record);
        else if (!toAll) m_connection->Send(record);
        else
            server.m_inner->fights->Each([&](FightServer::Connection& connection) {
                if (connection.fight == m_connection->fight) connection.Send(record);
            });
    }
}

void Session::Error(const std::string& text, int code) {
    // The first error is the most exact.
    if (!m_refusal) m_refusal = {m_msgId, 1, rec::Encode(ErrSC{.msg = text, .code = code})};
}

// Splits items that aren't stacked, such as stones and what creatures carry, into single ones with ids of their own. An
// item that stands for a creature gives that creature. Experience of creatures isn't kept in the bag.
static rec::List<ItemMsg> TakeApart(Session& session, const rec::List<ItemMsg>& items) {
    constexpr int SINGLE_KINDS[] = {ItemType::E_BATTLE_EQUIPMENT, ItemType::E_P_STONE, ItemType::E_SUPER_PSTONE},
                  CREATURE_LEVEL = 5;
    rec::List<ItemMsg> pieces;
    for (const ItemMsg& item : items) {
        if (item.itemId == Player::CREATURE_EXPERIENCE) continue;
        const auto row = FindItem(item.itemId);
        const int kind = !item.id && item.itemCount > 0 && row ? int(row->m_type) : 0;
        const bool isSingle = std::ranges::count(SINGLE_KINDS, kind) > 0;
        if (kind != ItemType::E_CARD && !isSingle) pieces.push_back(item);
        for (int i = 0; kind == ItemType::E_CARD && i < item.itemCount; ++i)
            GiveCreature(session, MakeCreature(session.server, row->m_characterId, CREATURE_LEVEL));
        for (int i = 0; isSingle && i < item.itemCount; ++i) {
            pieces.push_back(item);
            pieces.back().itemCount = 1;
            pieces.back().id = session.server.NewId();
        }
    }
    return pieces;
}

static std::string GetNoRoomText(int itemId) {  // names the item, so that the player can sell some
    const auto item = FindItem(itemId);
    return "包里装不下这么多" + std::string(item ? item->m_name : "") + "。";
}

void Session::Give(const rec::List<ItemMsg>& items, ShowType showType) {
    UpdataItemMsgSC change{.itemList = TakeApart(*this, items), .showType = showType};
    for (ItemMsg& item : change.itemList) {
        const int room = item.id ? item.itemCount : player.CountRoom(item.itemId);
        if (item.itemCount > room && m_hasPaid) return Error(GetNoRoomText(item.itemId));
        item.itemCount = std::min(int(item.itemCount), room);
        player.AddItem(item);
        item.itemRemain = player.CountItem(item.itemId);
    }
    Push(change);
    const int level = player.info.level;
    RaiseLevel(player);
    if (player.info.level > level) RaiseWaitingCreatures(*this);
    for (const ItemMsg& item : items)
        if (item.itemId == Player::CREATURE_EXPERIENCE) GiveTeamExperience(*this, float(item.itemCount));
}

bool Session::Trade(const rec::List<ItemMsg>& price, const rec::List<ItemMsg>& goods, int count, ShowType showType) {
    const auto refuse = [this](const std::string& why) {
        Error(why);
        return false;
    };
    const auto sum = [count](const rec::List<ItemMsg>& items) {
        std::map<int, int64_t> all;
        for (const ItemMsg& item : items) all[item.itemId] += int64_t(item.itemCount) * count;
        return all;
    };
    const auto owns = [this](int id, int64_t needed) {  // items with an id of their own can't be used to pay
        return !needed || std::ranges::any_of(player.items, [&](const ItemMsg& item) {
            return !item.id && item.itemId == id && item.itemCount >= needed;
        });
    };
    if (count < 1 || std::ranges::any_of(price, [](const ItemMsg& item) { return item.itemCount < 0; }))
        return refuse("一个也不要？");
    if (count > Limits::MAX_TRADE_AMOUNT) return refuse("一次弄不了这么多。");
    for (const auto& [id, needed] : sum(price))
        if (!owns(id, needed)) {
            const auto item = FindItem(id);
            Error((item ? std::string(item->m_name) : "东西") + "不够，要" + std::to_string(needed) + "。", id);
            return false;
        }
    for (const auto& [id, gained] : sum(goods))
        if (player.CountRoom(id) < gained) return refuse(GetNoRoomText(id));
    const auto change = [&](rec::List<ItemMsg> items, int times, ShowType type) {
        std::erase_if(items, [](const ItemMsg& item) { return !item.itemCount && !item.id; });
        for (ItemMsg& item : items) item.itemCount *= times;
        if (!items.empty()) Give(items, type);
    };
    change(price, -count, SHOWN_ELSEWHERE);
    m_hasPaid |= !price.empty();
    change(goods, count, showType);
    for (const ItemMsg& paid : price)
        if (paid.itemId == Player::CRYSTAL) {
            Spending& spending = player.Get<Spending>();
            spending.diamonds += int64_t(paid.itemCount) * count;
            spending.allDiamonds += int64_t(paid.itemCount) * count;
        }
    return true;
}

void Session::Enter() {
    const Router& router = server.m_inner->router;
    for (const auto tell : router.m_enter) tell(*this);
    player.Get<Router::SentRecords>() = {.hasEntered = true};
    router.PushNews(*this);
}

void Session::LogIn(Player& who, int userState) {
    server.EndSession(who);  // logs out other clients of this player
    Transaction::Snapshot(m_key);
    Transaction::Snapshot(who.outbox);
    who.outbox.clear();  // entering the game sends everything
    who.Get<Router::SentRecords>() = {};
    const std::string id = NewSecret();
    server.m_inner->sessions[id] = &who;
    Reply(LoginSC{.userState = userState, .sessionId = id});
    m_key = Frames::MakeKey(id);
}

bool Session::EnterFight(const std::string& token) {
    const auto seat = server.m_inner->seats.find(token);
    if (!m_connection || m_connection->player || seat == server.m_inner->seats.end()) return false;
    // A client has one fight at a time: close the player's former connection.
    server.m_inner->fights->Each([&](FightServer::Connection& connection) {
        if (&connection != m_connection && connection.player == seat->second.player) connection.Close();
    });
    Transaction::Snapshot(m_connection->player);
    Transaction::Snapshot(m_connection->fight);
    m_connection->player = seat->second.player;
    m_connection->fight = seat->second.fight;
    server.m_inner->seats.erase(seat);  // a token is valid once
    return true;
}

void Session::CloseFight(const Player& who) {
    server.m_inner->fights->Each([&](FightServer::Connection& connection) {
        if (connection.player == &who && connection.fight == m_connection->fight) connection.Close();
    });
}

void Session::Broadcast(const Frames::Record& record) {
    if (m_connection && !m_connection->fight.empty()) m_outgoing.push_back({record, true});
}
