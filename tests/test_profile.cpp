// The player's own window with settings, titles and badges; mounts.
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "FakeClock.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitSlider.h"
#include "KitTexture.h"
#include "KitToggle.h"
#include "Messenger.h"
#include "MountWindow.h"
#include "PixelSceneMgr.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "Settings.h"
#include "Titles.h"
#include "Touch.h"
#include "World.h"
#include "XwAppManager.h"
#include "XwMainPlayerController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwSystemSettingWindow.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwUIGetBadgeAnimationPanel.h"
#include "XwUtils.h"
#include "arena.h"
#include "badges.h"
#include "chat.h"
#include "mounts.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_people.h"
#include "personality_root.h"
#include "player_titles.h"
#include "scene_players.h"
#include "title_tables.h"

TEST("A refused name can be corrected; closing the settings or leaving sends what has changed") {
    Game game;
    game.server.player.items = {{.itemId = Player::CRYSTAL, .itemCount = 100}};
    game.LogIn();
    XwSystemSettingWindow::Create();
    game.Settle();
    game.TapAt("Rename");
    game.Settle();
    game.TapText("CONFIRM");
    game.ExpectTextShown("PLEASE_INPUT_RENAME");
    game.Wait(3);
    game.server.NextError("taken", ResetNameCS::MESSAGE);
    for (const char* name : {"Mai", "Grasshopper Mai"}) {
        game.Type("Words", name);
        game.TapText("CONFIRM");
        game.Settle();
        game.Wait(3);
    }
    CHECK_EQ(game.Text("Account/Name"), "Grasshopper Mai");
    CHECK_EQ(XwPlayer::Instance->m_name, "Grasshopper Mai");

    const int sent = game.server.Count(SetSceneVisiblePlayersCS::MESSAGE);
    game.TapText("SETTING_SETTINGS");
    game.TapAt("Events");
    game.TapText("SETTING_MUSIC_NEW");
    CHECK(XwAppManager::IsNewMusic());
    game.TapText("SETTING_MUSIC_CLASSIC");
    CHECK(!XwAppManager::IsNewMusic());
    const auto walk = [&](const char* frames) {  // returns the distance per second
        game.TapAt(frames);
        game.Frames();
        return PixelSceneMgr::GetStep() * float(Time::GetTargetRate());
    };
    CHECK_EQ(walk("Settings/30"), walk("Settings/60"));
    game.TapAt("CloseButton");
    game.Settle();
    CHECK_EQ(game.server.Last<SettingCS>().actPush, 1);
    CHECK_EQ(game.server.Count(SetSceneVisiblePlayersCS::MESSAGE), sent);

    XwSystemSettingWindow::CreateSettingPanel();
    game.TapAt("GuildAlways");
    XwSystemSettingWindow::Create();
    game.TapText("SETTING_LEAVE");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK(game.server.Last<SetSceneVisiblePlayersCS>().alwaySeeGuild);
}

TEST("Switching off the music and other players on the map lasts beyond a restart") {
    Game game;
    XwSystemSettingWindow::CreateSettingPanel();
    for (const char* bar : {"MusicSize", "Settings/Amount"}) game.Find(bar).at(0)->Get<KitSlider>()->SetValue(0);
    game.StartAgain();
    CHECK_EQ(XwAppManager::m_musicVolumeSize, 0.f);
    CHECK_EQ(XwAppManager::m_soundVolumeSize, 1.f);
    CHECK_EQ(XwSceneDataMgr::playerDisplayCount, 0);
    // old versions stored this for 0
    Settings::SetInt(XwAppManager::CST_SHOW_PLAYER_AMOUNT_TAG, -1, Settings::EVERYWHERE);
    game.StartAgain();
    CHECK_EQ(XwSceneDataMgr::playerDisplayCount, 0);
}

TEST("The next player on the same machine sees as many others on the map as the settings say") {
    Game game;
    XwSystemSettingWindow::CreateSettingPanel();
    game.Find("Settings/Amount").at(0)->Get<KitSlider>()->SetValue(0);
    Player& next = game.server.GetPlayer("next");
    game.server.CreateAvatar(next, "石头", "VN2_Hero_Du");
    next.Get<GetSceneVisiblePlayersSC>().alwaySeeGuild = true;
    game.LogIn(game.server.MakeLoginCode(next));
    XwSystemSettingWindow::CreateSettingPanel();
    CHECK_EQ(game.Text("Settings/Others"), "0");
    CHECK(next.Get<World>().visible == 0 && next.Get<GetSceneVisiblePlayersSC>().alwaySeeGuild);
}

TEST("After a restart, the settings show what the player has chosen") {
    Game game;
    XwSystemSettingWindow::CreateSettingPanel();
    Strings names;
    for (const Ref<Object>& one : game.Find("Settings/*"))
        if (one->Get<KitToggle>()) names.push_back(one->GetName());
    const auto listOn = [&] {
        Strings on;
        for (const std::string& name : names)
            if (game.Find("Settings/" + name).at(0)->Get<KitToggle>()->GetValue()) on.push_back(name);
        return on;
    };
    const Strings before = listOn();
    for (const std::string& name : names)
        if (name != "60") game.TapAt("Settings/" + name);  // the default frame rate
    const Strings chosen = listOn();
    CHECK(chosen != before);
    game.TapAt("CloseButton");
    game.Settle();
    game.StartAgain(Driver::IN_THE_GAME);
    XwSystemSettingWindow::CreateSettingPanel();
    CHECK_EQ(listOn(), chosen);
}

TEST("Dragging turns the player's avatar in a window around, until it faces the front again") {
    Game game;
    XwSystemSettingWindow::Create();
    game.Settle();
    const Ref<Object> figure = game.Find("Account/Figure").at(0);
    std::vector<float> rows;  // of the sprite sheet
    for (int quarter = 0; quarter < 4; ++quarter) {
        figure->Get<KitBox>()->Drag({70, 0});
        game.Frames(2);
        rows.push_back(figure->Get<KitTexture>()->GetUvRect().y);
    }
    CHECK_EQ(rows, (std::vector<float>{0.5f, 0.75f, 0, 0.25f}));  // facing right, back, left, front
}

TEST("Players can be removed from the blacklist") {
    Game game;
    game.server.player.Get<GetBlacklistListSC>().list = {Summary(Bots()[1]), Summary(Bots()[2])};
    XwSystemSettingWindow::Create();
    game.TapText("BLACKLIST");
    game.Settle();
    game.TapText("BLACKLIST_REMOVE");
    game.Settle();
    CHECK_EQ(game.server.Last<SetBlacklistCS>().playerId, Bots()[1].id);
    CHECK(!game.Shows(Bots()[1].name));
    game.ExpectShown(Bots()[2].name);
    game.TapAt("BlcakListItem(Clone)/Portrait");
    game.TapAt("Dialog/*/*/CloseButton");  // the player's details open above the settings
    CHECK(!game.ShowsText("PLAYER_INFO_TITLE"));
}

TEST("A title can be worn only once the player has earned it") {
    Game game;
    game.skipsSyncCheck = true;
    XwSystemSettingWindow::CreateCharacterPanel();
    game.Settle();
    const auto title = [](int id) {
        return FindRow(XwPersonalityDataMgr::m_data->m_TitleList, &XwTitleInfo::m_titleID, id)->m_titleName;
    };
    game.Tap(title(2));
    CHECK(!game.Visible("Use"));
    for (const SpeciesId species : {Named::LEAFWRAP, Named::SAILEAR, Named::RINGSTONE})
        game.server.player.cards.push_back({.cardId = species});
    game.LogIn();
    XwSystemSettingWindow::CreateCharacterPanel();
    game.Settle();
    game.Tap(title(2));
    game.TapAt("Use");
    game.Settle();
    CHECK_EQ(XwPersonalityDataMgr::Instance->m_titles.titleId, 2);
    game.server.Withhold(TitleInfoSyncS::MESSAGE);  // other servers only confirm the choice
    for (const char* button : {"Discharge", "Use"}) {
        game.TapAt(button);
        game.Settle();
    }
    CHECK(game.Visible("Discharge"));
    XwSystemSettingWindow::Create();
    game.ExpectShown(title(2));
}

TEST("The first in the arena gets a title, and loses it some days after losing the first place") {
    const FakeClock noon(DateTime(2026, 3, 3, 12));
    Game game;
    GetSeason(game.server.player, ARENA).score = 5000;
    HttpMgr::HttpCmdRequest(StartChallengeCS{.targetId = Bots()[0].id});
    game.Settle();
    HttpMgr::HttpCmdRequest(EndChallengeCS{.isWin = true});
    game.Settle();
    const auto hasTitle = [] {
        const auto& titles = XwPersonalityDataMgr::Instance->m_titles.titleInfo;
        return FindRow(titles, &TitleInfo::titleId, int(TitleId::FIRST_IN_THE_ARENA)) != nullptr;
    };
    CHECK(hasTitle());
    FakeClock::Set(DateTime(2026, 3, 12, 12));
    game.Poll();
    CHECK(hasTitle());  // the player is still first
    GetSeason(game.server.player, ARENA).score = 0;
    FakeClock::Set(DateTime(2026, 3, 20, 12));
    game.Poll();
    CHECK(!hasTitle());
}

TEST("Won fights against players count towards badges, even after the daily reset of the yards") {
    constexpr int WARMED_UP = 21;  // the badge for 30 wins
    const FakeClock noon(DateTime(2026, 3, 3, 12));
    Game game;
    for (int i = 0; i < 15; ++i)
        for (const PvpKind kind : {PEAK, GYM})
            CountWin(game.server, game.server.player, {.kind = XwInstanceType::E_REAL_PVP, .opponent = kind});
    game.Poll();
    CHECK(XwTaskBadgeDataMgr::GetPrepositionBadge(WARMED_UP));
    FakeClock::Set(DateTime(2026, 3, 4, 12));  // resets the wins in the yard
    game.Poll();
    CHECK(XwTaskBadgeDataMgr::GetPrepositionBadge(WARMED_UP));
}

TEST("The badge that a player wears is shown above the avatar, and sent to players nearby") {
    constexpr int FERRY = 1;
    Game game(Game::IN_THE_WORLD);
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    other.Get<World>().area = game.server.player.Get<World>().area;
    other.lastRequest = other.Get<World>().seen = Clock::UnixMs();
    game.server.player.Get<Battles>().wins[Named::SHEN_DU] = 1;
    game.Wait(3);
    game.Settle();
    game.Poll();
    XwSystemSettingWindow::CreateBadgePanel(FERRY);
    game.Settle();
    other.outbox.clear();
    game.TapText("BADGE_PUT_ON");
    game.Settle();
    CHECK(other.outbox.size() == 1 && other.outbox[0].msgId == BadgeInfoSyncS::MESSAGE);
    const auto isBadgeShown = [&] { return XwMainPlayerController::m_self->GetObject().FindDeep("Badge")->IsActive(); };
    CHECK(isBadgeShown());
    game.StartAgain();
    game.LogIn();
    game.Wait(3);
    game.Settle();
    CHECK(isBadgeShown());
}

TEST("A new badge stays until the player has seen it, also if the team's captain begins a fight meanwhile") {
    Game game(Game::IN_THE_WORLD);
    game.skipsSyncCheck = true;
    game.Wait(3);
    game.Settle();
    XwTaskBadgeDataMgr::GetBadgeDataInfo(
        {.badgeInfo = {{.badgeId = 1, .progress = 1, .needCount = 1}}, .badgeInfoSync = 1});
    XwUIGetBadgeAnimationPanel::Create();
    const auto tap = [&] {
        Touch::Down({4, 4});
        Touch::Up({4, 4});
        game.Frames(2);
    };
    game.Wait(0.8f);
    tap();  // meant for the dialogue before; the badge's name is just appearing
    CHECK(game.ShowsText("BADGE_GOT"));
    Messenger::Broadcast(XwMacro::CST_BATTLE_OPEN_SCENE);
    game.Frames(2);
    CHECK(!game.ShowsText("BADGE_GOT"));
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    game.WaitFor(Text("BADGE_GOT"));
    game.Wait(1);
    tap();
    CHECK(!game.ShowsText("BADGE_GOT"));
}

TEST("A mount is unlocked with a certain creature and an item; it can be fed and ridden") {
    constexpr int CLOUD = 1;
    Game game;
    game.server.player.info.level = 35;
    game.server.player.cards = {{.id = 5, .cardId = Named::SAILEAR, .level = 17, .star = 1}};
    game.server.player.items = {{.itemId = Named::GOLD_THREAD, .itemCount = 1},
                                {.itemId = Named::KEEPSAKE, .itemCount = 12}};
    game.LogIn();
    MountWindow::CreateMountWindow();
    game.Settle();
    game.TapAt("Upgrade");
    game.ExpectTextShown("MOUNT_CANT_UNLOCK");
    game.Wait(3);

    game.server.player.cards[0].level = 18;
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = game.server.player.cards});
    game.Poll();
    for (const int level : {32, 35}) {  // mounts open at level 33
        XwPlayer::Instance->m_lv = level;
        CHECK_EQ(XwSetRedPoint::IsOn("MountBtn"), level > 32);
    }
    const Vec2 button = XwUtils::GetScreenPos(game.Find("Upgrade").at(0)).Flat();
    for (int i = 0; i < 2; ++i) {
        Touch::Down(button);
        Touch::Up(button);
        game.Wait(0.1f);
    }
    game.Settle();
    game.Wait(1);
    CHECK_EQ(game.server.player.CountItem(Named::GOLD_THREAD), 0);
    const auto& mounts = game.server.player.Get<MountListSC>().mounts;
    CHECK_EQ(mounts.at(0).level, 0);  // the second tap came too soon to feed the new mount
    game.TapAt("Upgrade");
    game.Settle();
    CHECK_EQ(mounts.at(0).level, 1);
    CHECK(game.server.player.cards[0].physicalDamageAdd > 1);  // a fed mount strengthens all creatures
    game.TapAt("Upgrade");
    CHECK(game.Visible("GainAndComposeWindow(Clone)"));  // shows where to find its food
    game.Wait(0.6f);
    Keys::Press("Escape");
    game.Settle();
    game.TapAt("Ride");
    game.Settle();
    CHECK(mounts.at(0).mountId == CLOUD && mounts.at(0).mounting);
    game.server.Withhold(MountListSC::MESSAGE);  // other servers only confirm the ride
    for (const bool isRiding : {false, true}) {
        game.TapAt("Ride");
        game.Settle();
        CHECK_EQ(mounts.at(0).mounting, isRiding);
    }
}
