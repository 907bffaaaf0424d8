// Fixtures that send single requests to the server, and collect all records of the replies.
//     RequestTest asker;
//     asker.Ask(BlackShopCS{});
//     CHECK_EQ(asker.Refusal(), "");
//     const auto goods = asker.Get<BlackShopSC>().itmes;
#pragma once
#include "Creatures.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "World.h"
#include "XwProtocol.h"
#include "game_session.h"
#include "named_creatures.h"
#include "named_places.h"

struct RequestTest {
    Game game;
    std::vector<RspMsgCntx> replies;
    RequestTest() {
        game.skipsSyncCheck = true;
        Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &RequestTest::Hear);
    }
    ~RequestTest() { Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &RequestTest::Hear); }
    void Hear(const RspMsgCntx& reply) { replies.push_back(reply); }

    void Ask(const AnyRequest& request) {
        replies.clear();
        HttpMgr::HttpCmdRequest(game.server.Url("/home/Code"), request, false);
        game.Settle();
    }
    template <class T>
    T Get(int id = T::MESSAGE) {
        for (const RspMsgCntx& reply : replies)
            if (reply.msgType == id && reply.code == 0) return reply.Read<T>();
        test::Fail("Asker", 0, "no reply " + std::to_string(id));
        return {};
    }
    std::string Refusal() { return replies.empty() || !replies[0].code ? "" : replies[0].Read<ErrSC>().msg; }
};

// The same with a player who has a creature and is in an area with wild ones.
struct FightRequestTest : RequestTest {
    Player& player = game.server.player;
    FightRequestTest() {
        player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 20)};
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id)}};
        player.Get<World>().area = Named::SOFT_SLOPE;
    }
    bool IsRefused(const AnyRequest& request) {
        const rec::List<ItemMsg> before = player.items;
        Ask(request);
        return !Refusal().empty() && player.items == before;
    }
};
