// Saved games must stay readable in all later versions. tests/weeks.save is the saved game of a player who has used
// nearly every feature. It was made by KEEP=FILE ./test "four weeks", by a version that didn't use SQLite yet. There is
// also an account "mai" with the password "rye".
#include <filesystem>
#include <nlohmann/json.hpp>

#include "Battles.h"
#include "Bots.h"
#include "FakeClock.h"
#include "Files.h"
#include "Game.h"
#include "Guilds.h"
#include "Homes.h"
#include "LiveEvents.h"
#include "LoginData.h"
#include "OldDoor.h"
#include "Passwords.h"
#include "Payments.h"
#include "PlayTime.h"
#include "Pvp.h"
#include "Roof.h"
#include "Spending.h"
#include "TestClient.h"
#include "TestFolder.h"
#include "Trips.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpen.h"
#include "XwPlayer.h"
#include "XwTaskController.h"
#include "creature_comments.h"
#include "game_session.h"
#include "guild.h"
#include "guild_rankings.h"
#include "named_creatures.h"

namespace {

using Saved = FeatureData::Parts;
using Value = Json::Value;

// Whether `now` still has all saved values under their names. Some were set to 0, and new ones may have come.
bool HasAllSaved(const Value& now, const Value& saved) {
    if (saved.is_object())
        return std::ranges::all_of(saved.items(), [&](const auto& member) {
            return now.contains(member.key()) && HasAllSaved(now[member.key()], member.value());
        });
    return saved.is_array() ? std::ranges::equal(now, saved, &HasAllSaved) : now == saved;
}
bool HasAllSaved(const std::string& now, const std::string& saved) {
    return now == saved || (saved.starts_with('{') && HasAllSaved(Value::parse(now), Value::parse(saved)));
}

template <class... T>
void Read(FeatureData& parts) {
    (parts.Get<T>(), ...);
}

std::string CopySavedGame() {  // returns the path of the copy
    const auto root = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
    const std::string file = Files::GetWritableRoot() + "/weeks.save";
    std::filesystem::copy_file(root / "tests/weeks.save", file);
    return file;
}

// Data whose types only their handlers know, each with a request that reads it.
constexpr struct {
    int request;
    const char* part;
} HANDLERS[] = {{1601, "arena"},  {9500, "workbench"},  {9601, "mine"},
                {251111, "war"},  {251126, "borrowed"}, {251144, "errand board"},
                {251203, "hunt"}, {252050, "treasure"}, {266011, "scarves"}};

}  // namespace

TEST("A game saved in 2026 can still be loaded with all its data") {
    const FakeClock then(DateTime(2026, 6, 29, 9));
    Game game;
    TestServer& server = game.server;
    Player& player = server.player;
    const int young = Bots()[6].level;
    Server kept({.file = CopySavedGame()});
    CHECK(Files::List("/weeks.save.backups").at(1).starts_with("old-format"));
    CHECK(Bots()[6].level > young);  // the bots' levels depend on when the saved game began
    Player& keptPlayer = *kept.GetPlayers().at(0);
    server.FeatureData::Load(kept.FeatureData::Save());
    player.Load(keptPlayer.Save());

    Saved own = keptPlayer.Save(), shared = kept.FeatureData::Save();
    server.GetEnterRecords();  // reads most of the data
    Read<Battles, GuildDay, PlayTime, OldDoor, PvpSeasons, Resident, Roof, Runaway, Spending, Valley, World>(player);
    Read<Guilds, LoginData, Payments>(server);
    CHECK(IsPassword("rye", server.Get<LoginData>().passwords.at("mai")));
    for (auto now = player.Save(); const auto& [part, saved] : own) CHECK(HasAllSaved(now[part], saved), part);
    for (auto now = server.FeatureData::Save(); const auto& [part, saved] : shared)
        CHECK(HasAllSaved(now[part], saved), part);

    own.merge(shared);
    // The lamp shop would raise the VIP level, and with it the limits of the mine.
    Saved parts = player.Save();
    parts.erase("lampShop");
    player.Load(parts);
    TestClient client{server, player};
    client.LogIn();
    for (const auto& [request, part] : HANDLERS) {
        client.Ask(request);
        Saved now = player.Save();
        now.merge(server.FeatureData::Save());
        CHECK(HasAllSaved(now[part], own[part]), part);
    }

    game.StartAgain(Game::IN_THE_GAME);
    const XwPlayer& loaded = *XwPlayer::Instance;
    CHECK_EQ(loaded.m_lv, 75);
    CHECK_EQ(loaded.m_name + loaded.m_guildName, "阿麦晚饭会");
    CHECK_EQ(XwCharacterDataMgr::Instance->m_pbCharacterList.size(), 85u);
}

TEST("Saved records may have longer lists than messages") {
    GetCardsSC owned;
    owned.cards.resize(rec::MAX_ROWS + 1);
    CHECK_THROWS(rec::Decode<GetCardsSC>(rec::Encode(owned)));
    const std::vector saved{owned};
    std::vector<GetCardsSC> read;
    Deserialize(Serialize(owned), owned);
    Deserialize(Serialize(saved), read);
    CHECK(owned == saved[0] && read == saved);
}

TEST("Requests that change nothing don't copy or compare data that all players share") {
    const FakeClock then(DateTime(2026, 6, 29, 9));  // bots don't speak meanwhile
    TestFolder folder;
    Files::MakeFolder("/");
    TestServer server;
    {
        Server kept({.file = CopySavedGame()});
        server.FeatureData::Load(kept.FeatureData::Save());
        server.player.Load(kept.GetPlayers().at(0)->Save());
    }
    TestClient client{server, server.player};
    client.LogIn();
    for (const AnyRequest& request : {AnyRequest(HeartBeatCS{}), AnyRequest(GetCardCommentInfosCS{Named::LEAFWRAP}),
                                      AnyRequest(AllianceInfoCS{}), AnyRequest(AllianceRankingCS{})}) {
        client.Ask(request);  // may create what doesn't exist yet
        server.SetSaved();
        client.Ask(request);
        CHECK(!server.IsTouched(), request.msgId);
    }
}

TEST("Players from 2026 keep exactly the features, events and tasks that they had, although these open later now") {
    constexpr int ARENA_TASK = 200300018;
    Game game(Game::AT_THE_START);
    Player& player = game.server.player;
    player.info.level = 15;
    // Saved by this version, by most versions of 2026, and by the last ones of that year
    for (const std::string saved : {"", "{}", R"({"kept":35})"}) {
        const bool isOld = !saved.empty();
        if (isOld) {
            Saved parts = player.Save();
            parts["openedFeatures"] = saved;
            player.Load(parts);
        }
        game.StartAgain(Game::IN_THE_GAME);
        CHECK_EQ(XwFunctionOpen::Instance->IsFunctionOpen(SystemType::E_GUILD), isOld);  // asks the server
        CHECK_EQ(XwFunctionOpen::IsLevelReached(SystemType::E_SHAFTS), isOld);
        CHECK(!XwFunctionOpen::IsLevelReached(SystemType::E_HUNTING));  // opened at 18 then
        CHECK_EQ(LiveEvent::IsLevelReached(player, ActivityType::E_QUARTERLYPASS), isOld);
        CHECK_EQ(XwTaskController::GetTaskDataById(ARENA_TASK) != nullptr, isOld);
    }
}
