// Basics of a session: heartbeats, the time, the player's data on entering, and the addresses of the other servers.
// Also announces the end of the server, and failures to save.
#include "Announcements.h"
#include "Clock.h"
#include "Days.h"
#include "Log.h"
#include "LoginData.h"
#include "PendingPushes.h"
#include "Router.h"
#include "Server.h"
#include "backpack.h"
#include "chat.h"
#include "combat_platform.h"
#include "friend_fight_rings.h"
#include "game_session.h"
#include "home_land_scene.h"
#include "live_fight.h"

namespace {

struct Closing {
    int64_t at = 0;  // seconds since 1970; 0 unless the server is about to stop
};

struct Saving {
    int64_t failsSince = 0;  // milliseconds since 1970; 0 while saving works
};

GetNoticeSC Notice(const char* text, int64_t time) {
    return {.noticeMsgs = {{.msg = text, .msgTime = time, .loopCount = 3}}};
}

}  // namespace

void AnnounceSave(Server& server, bool isSaved) {
    server.WithLock([&] {
        Saving& saving = server.Edit<Saving>();
        if (isSaved == !saving.failsSince) return;
        const int64_t now = Clock::UnixMs();
        saving.failsSince = isSaved ? 0 : now;
        if (!isSaved) return;
        Log::Info("the players are saved again");
        for (Player* player : server.GetPlayers())
            if (player->IsOnline()) player->Push(Notice("账本又写得进字了，刚才的事都记下了。", now));
    });
}

bool AnnounceEnd(Server& server, int seconds) {
    bool isHeard = false;
    server.WithLock([&] {
        isHeard = std::ranges::any_of(server.GetPlayers(), [](const Player* player) {
            return player->IsOnline() && player->host != "127.0.0.1";  // local players have just closed the game
        });
        if (isHeard) server.Edit<Closing>().at = Days::Now() + seconds;
    });
    return isHeard;
}

SERVER_HANDLERS(session) {
    router.AfterRequest([](Session& session) {
        for (const auto tell : std::exchange(session.player.Get<PendingPushes>().tell, {})) tell(session);
    });
    router.PushOnChange<GetNoticeSC>([](Session& session) -> std::optional<GetNoticeSC> {
        constexpr int64_t REPEAT = 2 * 60'000;  // milliseconds
        int64_t time = session.server.Get<Saving>().failsSince;
        if (!time) return {};
        time += (Clock::UnixMs() - time) / REPEAT * REPEAT;
        return Notice("谷里的账本写不进字了：现在做的事，关门以后谁也不记得。开谷的人，看看磁盘满没满。", time);
    });
    router.PushOnChange<ServerStopSC>(
        [](Session& session) -> std::optional<ServerStopSC> {
            const int64_t at = session.server.Get<Closing>().at;
            if (!at) return {};
            return ServerStopSC{.count_down = int(std::max<int64_t>(at - Days::Now(), 1))};
        },
        &ServerStopSC::count_down);
    router.PushOnChange<ServerZoneSC>(
        [](Session&) -> std::optional<ServerZoneSC> { return ServerZoneSC{.secondsAheadOfUtc = Days::GetZone()}; });
    router.On<HeartBeatCS>([](Session& session) { session.Reply(); });
    router.On<GetPlayerDataCS>([](Session& session) {
        // Not earlier: if the reply to the login is lost, the client logs in again with the same code.
        session.server.EndLoginCode(session.server.GetPlayer(GetOwner(session.player.account)));
        session.Enter();
        // The reply, but without moving the creatures behind it: other clients look them up when they get the benches.
        session.Push(GetPlayerDataCS::MESSAGE);
    });
    router.On<UpChannelIdCS>([](Session& session) { session.Reply(); });
    router.OnEnter([](Session& session) {
        const Player& player = session.player;
        session.Push(SyncServerTimeSC{.serverSyncTimestamp = Clock::UnixMs()});
        GetBackpackSC backpack{.itemList = player.items, .itemCount = int(player.items.size())};
        for (ItemMsg& item : backpack.itemList) item.itemRemain = item.itemCount;
        session.Push(backpack);
        // Each request names its session anyway, so these tokens don't have to identify the player.
        session.Push(HomelandServerAddressSC{.url = session.Url("/home"), .token = "home"});
        session.Push(PVPRingServerAddressSC{.url = session.Url("/ring"), .token = "ring"});
    });

    router.On<PVPRingLoginCS>([](Session& session) { session.Reply(PVPRingLoginSC{}); });
    router.On<PVPRingServerReadyCS>([](Session& session) { session.Reply(PVPRingLoadSC{.isServerReady = true}); });
    router.On<PVPRingKeepAliveCS>([](Session& session) { session.Reply(); });
    router.On<HomelandLoginCS>([](Session& session) { session.Reply(HomelandLoginSC{.id = session.player.info.id}); });
    router.On<HomelandLoadCS>([](Session& session) { session.Reply(HomelandLoadSC{.isServerReady = true}); });
    router.On<HomelandHeartBeatCS>([](Session& session) { session.Reply(); });

    router.OnFight<PVPLoginCS>([](Session& session, const PVPLoginCS& request) {
        if (session.EnterFight(request.token)) session.Reply(PVPLoginSC{});
        else session.Error("这场对战已经没有你的位置了。");
    });
}
