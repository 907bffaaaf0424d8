// The main screen over the world.
#include "ActivityType.h"
#include "Buying.h"
#include "CameraMgr.h"
#include "Clock.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitSprite.h"
#include "KitToggle.h"
#include "Letters.h"
#include "Messenger.h"
#include "Payments.h"
#include "PetSelectWindow.h"
#include "RedPointKind.h"
#include "SampleCreatures.h"
#include "SampleHouse.h"
#include "SceneObjInteractType.h"
#include "Screen.h"
#include "TaskKind.h"
#include "Tasks.h"
#include "TeamType.h"
#include "TestClient.h"
#include "Touch.h"
#include "Travel.h"
#include "World.h"
#include "XwAppManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwCheckPointTips.h"
#include "XwCityMainUICtrl.h"
#include "XwFlickerWin.h"
#include "XwFriendDataManager.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwHudButton.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwPlayerTouchScreen.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSetRedPoint.h"
#include "XwShowNameController.h"
#include "XwTopDialog.h"
#include "XwUserDataMgr.h"
#include "XwUtils.h"
#include "activity.h"
#include "areas.h"
#include "backpack.h"
#include "daily_packs.h"
#include "daily_sign_in.h"
#include "feature_opening_tables.h"
#include "game_session.h"
#include "miracle_store.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_places.h"
#include "nap_pavilions.h"
#include "payment_rewards.h"
#include "personality_root.h"
#include "player_equipment.h"
#include "prize_wheels.h"
#include "stamina.h"

namespace {

struct MainScreen : Game {
    explicit MainScreen(const World& at = {}, int level = 1) : Game(IN_THE_GAME) {
        server.player.info.level = level;
        server.player.Get<World>() = at;
        LogIn();
        Wait(3);
        Settle();
    }
    XwCityMainUICtrl& Hud() { return *XwCityMainUICtrl::m_self; }
    std::string Place(const std::string& button) {
        const Refs<Object> found = Find(button);
        if (found.size() != 1) return std::to_string(found.size()) + " objects";
        const Vec3 at = found[0]->GetLocalPosition();
        return std::to_string(int(at.x)) + "," + std::to_string(int(at.y));
    }
    void Switch(const std::vector<int>& open) {
        ActSwitchSC switches;
        for (int type = 28; type <= 71; ++type)
            switches.actSwitchInfo.push_back({.type = type, .isOpen = std::ranges::count(open, type) > 0});
        server.player.Push(ActSwitchSC::MESSAGE, switches);
        Poll();
        Wait(0.6f);
    }
};

}  // namespace

TEST("The first top button with a red dot is always shown; the others are on a board that folds away") {
    const FakeClock morning(DateTime(2026, 3, 3, 10, 30));  // between two meals
    MainScreen game;
    const auto size = [&](const char* button) { return game.Find(button)[0]->GetLocalScale().x; };
    const auto tell = [&](const CommonRedPointSC& waiting) {
        game.server.player.Push(waiting);
        game.Poll();
        game.Wait(2.5f);
    };
    const auto walk = [&] {
        auto& player = *XwMainPlayerController::m_self;
        player.MoveToTarget(player.GetCurrRow(), player.GetCurrCol() + 1);
        game.Wait(1);
    };
    game.Switch({ActivityType::E_HOMELAND});
    HttpMgr::HttpCmdRequest(GetLoginAwardCS{});  // takes the rewards of the first day
    HttpMgr::HttpCmdRequest(GetActivityAwardCS{.activityId = 3});
    game.Settle();
    game.Wait(1.5f);
    walk();
    CHECK(!game.Visible("LuckyBtn"));
    CHECK_EQ(size("MiracleStoreBtn"), 0);
    tell({.typeList = {WAITS_LAMP}});
    CHECK_EQ(size("MiracleStoreBtn"), 1);
    const auto leadsToMore = [&] { return IsActive(game.Find("TopBtnsHideBtn")[0]->Find("RedPoint")); };
    tell({.typeList = {WAITS_LAMP, WAITS_FIELDS}});
    CHECK(size("HomeLandBtn") == 0 && size("MiracleStoreBtn") == 1 && leadsToMore());
    const std::string first = game.Place("MiracleStoreBtn");
    walk();
    CHECK_EQ(game.Place("MiracleStoreBtn"), first);
    tell({.typeList = {WAITS_FIELDS}});
    CHECK(size("MiracleStoreBtn") == 1 && leadsToMore());  // no other button slides under the player's finger
    walk();
    CHECK(size("MiracleStoreBtn") == 0 && !leadsToMore());
    CHECK_EQ(game.Place("HomeLandBtn"), first);

    const auto isOpen = [&] { return game.Visible("Beside"); };
    game.TapAt("TopBtnsHideBtn");
    CHECK_EQ(size("PointBtn"), 1);
    const std::string lamps = game.Place("MiracleStoreBtn");
    game.Switch({30, 32, 34, 38, 43, 47, 36, 37, 53, ActivityType::E_HOMELAND});
    CHECK(game.Place("MiracleStoreBtn") != lamps && game.Visible("LuckyBtn"));
    game.TapAt("TopBtnsHideBtn");
    CHECK(!isOpen());
    CHECK_EQ(size("PointBtn") + size("MiracleStoreBtn"), 0);
    game.TapAt("TopBtnsHideBtn");
    Keys::Press("Escape");
    game.Wait(0.1f);
    CHECK(!isOpen());
    game.TapAt("TopBtnsHideBtn");
    game.TapAt("TaskColumn/Slide/All");  // not covered by the area that closes the board
    game.TapAt("CloseButton");
    game.TapAt("Beside");
    CHECK(!isOpen());
    game.TapAt("TopBtnsHideBtn");
    XwMainPlayerController::m_self->MoveToTarget(20, 20);
    game.Wait(0.5f);
    CHECK(!isOpen());
}

TEST("While payments are closed, no window behind the main screen's buttons mentions money") {
    MainScreen game({}, 60);
    std::string way;
    const auto press = [&](Object& button) {
        way += " > " + button.GetName();
        KitBox::On(&button).Click();
        game.Settle();
        game.Wait(0.5f);
        for (const auto& label : Engine::FindAll<KitLabel>(false))
            for (const char* money : {"￥", "充", "月牌"})
                CHECK(label->GetText().find(money) == std::string::npos, way, label->GetText());
    };
    for (const auto& button : game.Hud().GetObject().GetAllBelow<XwHudButton>(true)) {
        if (!button->GetObject().IsSelfActive()) continue;
        way.clear();
        press(button->GetObject());
        for (const auto& tab : Engine::FindAll<KitToggle>(false))
            if (tab && tab->GetGroup() && tab->GetObject().IsActive()) press(tab->GetObject());
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
        game.Settle();
    }
}

TEST("After payments are closed, players keep what they have bought, and see no other offers for money") {
    constexpr int MONTH_CARD = 200100021, FUND = 200100043, DEW = 200100013;
    MainScreen game({}, 30);
    for (const int goods : {MONTH_CARD, FUND}) Buy(game, goods);
    game.Wait(1);
    XwFlickerWin::Create();
    game.Settle();
    game.server.Get<Payments>().orders[1] = {game.server.player.info.id, DEW};
    RunPaymentCommand(game.server, "paid 1");
    RunPaymentCommand(game.server, "payments off");
    game.Poll();
    const auto& activities = *XwLocalActivityDataMgr::Instance;
    CHECK_EQ(XwPlayer::Instance->GetVipLv(), 2);
    CHECK_EQ(game.server.player.Get<RebatingRotaryTableSC>().items.size(), size_t(2));  // turns of the rebate wheel
    CHECK(!Engine::FindOne<XwFlickerWin>());
    CHECK(activities.GetActivity(101) && !activities.GetActivity(102));  // the month cards
    CHECK(activities.GetActivity(103) && activities.GetVIPAllActivityData().empty());
    CHECK(activities.IsActivityOpen(ActivityType::E_EVERT_PACKAGE));  // one bag waits to be collected
    CHECK(!activities.IsActivityOpen(ActivityType::E_MYSTERY_PACKAGE));
    CHECK(game.Visible("RechargeBtn"));
    for (int i = 0; i < 3; ++i) HttpMgr::HttpCmdRequest(FristPayGetAwardCS{.index = i});
    HttpMgr::HttpCmdRequest(DdGiftPackCollectCS{.index = 0});
    game.Settle();
    game.Wait(1);
    CHECK(!game.Visible("RechargeBtn") && !game.Visible("FlickerBtn"));
    CHECK(!activities.IsActivityOpen(ActivityType::E_EVERT_PACKAGE));
}

TEST("The practice fight sends a player without creatures to the three bells") {
    MainScreen game;
    game.TapAt("TopBtnsHideBtn");
    game.TapAt("AdventureBtn");
    game.ExpectTextShown("CREATURE_WINDOW_NOBODY");
}

TEST("The choice of the first creature is over once the creature has come, also without a reply") {
    for (const bool isReplyDamaged : {false, true}) {
        MainScreen game;
        if (isReplyDamaged)
            for (const int request : {SelectRoleCS::MESSAGE, HeartBeatCS::MESSAGE})
                game.server.Next(TestServer::CUT_OFF, request);  // the heartbeat asks for the unreadable reply again
        else game.server.Withhold(SelectRoleCS::MESSAGE);
        bool isOver = false;
        PetSelectWindow::CreatePetSelectWindow(Callback<>([&] { isOver = true; }));
        game.Settle();
        game.TapText("PET_SELECT_CHOOSE");
        game.Poll();
        game.Wait(5);
        Touch::Tap({400, 300});  // closes the picture of the creature
        game.Wait(1);
        CHECK(isOver, isReplyDamaged);
    }
}

TEST("The lower buttons fold while the player steers, and unfold unless the player folded them") {
    MainScreen game({.area = Named::TOWN, .column = 20, .row = 12}, 40);
    const auto isThere = [&] {
        game.Wait(0.5f);
        return game.Find("FoldBtns/BagBtn")[0]->GetLocalPosition().y > 0;
    };
    const auto steer = [&](Vec2 way) {
        const Vec2 middle = XwUtils::GetScreenPos(&JoystickCross::m_self->GetObject()).Flat();
        Touch::Down(middle);
        game.Frames();
        Touch::Move(middle + way);
        CHECK(!isThere());
        Touch::Up(middle);
        game.Wait(2);
    };
    game.TapAt("FoldBtn");
    CHECK(isThere());
    steer({60, 0});
    CHECK(isThere());
    auto& player = *XwMainPlayerController::m_self;
    player.MoveToTarget(player.GetCurrRow(), player.GetCurrCol() + 9);
    CHECK(isThere());  // the player can press them while the avatar walks by itself
    CHECK(player.CheckState(XwCharacterControllerBase::CharacterState::ASTAR_PATH_FINDING));
    game.Wait(5);
    game.TapAt("TopBtnsHideBtn");
    CHECK(!isThere());
    game.TapAt("TopBtnsHideBtn");
    game.Wait(1);
    CHECK(isThere());
    game.TapAt("TopBtnsHideBtn");
    game.TapAt("TopBtnsHideBtn");
    Messenger::Broadcast(XwMacro::CST_START_TUTORIAL);  // folds them, since it may point at FoldBtn
    CHECK(!isThere());
    game.TapAt("FoldBtn");
    game.TapAt("FoldBtn");
    steer({-60, 0});
    CHECK(!isThere());
}

TEST("The panel of emoticons closes when the player walks on, or when a dialogue begins") {
    MainScreen game({.area = Named::TOWN, .column = 20, .row = 12});
    for (const bool walks : {true, false}) {
        game.TapAt("EmoticonBtn");
        CHECK(game.Visible("Faces"));
        if (walks) XwMainPlayerController::m_self->MoveToTarget(20, 20);
        else XwTopDialog::Show({}, {"嘘。"});
        game.Wait(0.5f);
        CHECK(!game.Visible("Faces"), walks);
    }
}

TEST("An affordable equipment upgrade lights the red dot of its page, but not of the main screen") {
    constexpr int HAT = 103000001, PUT_ON = 1;
    MainScreen game({}, 60);
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    player.AddItem({.itemId = HAT, .itemCount = 1});
    HttpMgr::HttpCmdRequest(EquipmentCS{.type = PUT_ON, .equipmentId = HAT});
    game.Settle();
    game.Open("XwResearch");
    const auto isMarked = [&] {
        game.Poll();
        game.Wait(0.2f);
        return game.Visible("Equipment/RedPoint");
    };
    CHECK(!isMarked());
    player.AddItem({.itemId = Player::GOLD, .itemCount = 5000});
    player.AddItem({.itemId = Named::CRYSTAL_GRAIN, .itemCount = 10});
    CHECK(isMarked());
    CHECK(!game.Visible("StudyBtn/RedPoint"));
    player.AddItem({.itemId = Player::GOLD, .itemCount = -player.CountItem(Player::GOLD)});
    CHECK(!isMarked());
}

TEST("Free lamp draws, ripe fields, guild baskets and finished tasks light their red dots, guild fruit only its tab") {
    MainScreen game({}, 40);
    const auto isLit = [&](const char* button) {
        game.Poll();
        game.Wait(1.5f);
        return IsActive(game.Find(button)[0]->Find("RedPoint"));
    };
    const Player& player = game.server.player;
    GiveHouse(game.server, 1, 1, player);
    CHECK(isLit("MiracleStoreBtn") && !isLit("HomeLandBtn"));
    for (int turn = 0; turn < 2; ++turn) {
        HttpMgr::HttpCmdRequest(MiracleLotteryCS{});
        game.Settle();
    }
    std::ranges::find(AdvanceHouses(game.server), int(player.info.id), &House::owner)->plots[0].Sow(1, Clock::UnixMs());
    CHECK(!isLit("MiracleStoreBtn") && isLit("HomeLandBtn"));
    Guild& guild = GetGuilds(game.server)[0];
    JoinGuild(game.server, guild, player.info.id);
    guild.lanterns = 100;
    CHECK(isLit("GuildBtn") && isLit("FoldBtn"));
    guild.lanterns = 0;
    guild.treeStage = 3;
    guild.fruit = 1;  // ripe
    CHECK(!isLit("GuildBtn") && XwSetRedPoint::IsSetByServer(WAITS_TREE));
    CountTask(game.server.player, TaskKind::FEED, 0, 50);
    CHECK(isLit("TaskBtn") && isLit("FoldBtn"));
    game.TapAt("FoldBtn");
    CHECK(!isLit("FoldBtn"));  // the task button is visible now, with its own dot
    game.TapAt("TaskBtn");
    game.TapAt("CloseButton");
    CHECK(isLit("TaskBtn"));  // until the reward is collected
}

TEST("A red dot stays on until all is collected; if there are only offers, until the player has opened its button") {
    const FakeClock evening(DateTime(2026, 3, 3, 23, 50));
    MainScreen game({}, 30);
    SendMail(game.server, game.server.player, "letter", "", {{.itemId = Player::GOLD, .itemCount = 1}});
    game.Poll();
    game.Wait(1.5f);
    const auto isLitAfterwards = [&](const char* button) {
        game.TapAt(button);
        game.TapAt("CloseButton");
        return XwSetRedPoint::IsOn(button);
    };
    CHECK(isLitAfterwards("WearBtn") && isLitAfterwards("MailboxBtn"));
    game.TapAt("TopBtnsHideBtn");
    CHECK(isLitAfterwards("MiracleStoreBtn"));  // a free draw

    XwFriendDataManager& friends = *XwFriendDataManager::Instance;
    friends.m_hasStamina = true;
    friends.m_waitReceiveFriendList = {{.friendId = 1}, {.friendId = 2}};
    XwSetRedPoint::OnOpened("FriendBtn");  // the player leaves all of it
    CHECK(XwSetRedPoint::IsOn("FriendBtn"));
    friends.m_hasStamina = false;
    CHECK(!XwSetRedPoint::IsOn("FriendBtn"));
    friends.m_waitReceiveFriendList.push_back({.friendId = 3});
    CHECK(XwSetRedPoint::IsOn("FriendBtn"));
    friends.m_waitReceiveFriendList = {};
    CHECK(!XwSetRedPoint::IsOn("FriendBtn"));
    friends.m_waitReceiveFriendList = {{.friendId = 4}};
    CHECK(XwSetRedPoint::IsOn("FriendBtn"));  // less than the player had left behind

    const ItemMsg chest{.itemId = Named::APPRENTICE_PACK, .itemCount = 1};
    game.server.player.AddItem(chest);
    game.server.player.Push(UpdataItemMsgSC{.itemList = {chest}});
    game.Poll();
    XwSetRedPoint::OnOpened("BagBtn");
    CHECK(!XwSetRedPoint::IsOn("BagBtn"));
    FakeClock::Set(DateTime(2026, 3, 4, 0, 1));
    game.Poll();
    CHECK(XwSetRedPoint::IsOn("BagBtn"));  // once a day
}

TEST("Red dots on the main screen lead to creatures that can evolve, in the team and outside") {
    MainScreen game({}, 60);
    Player& player = game.server.player;
    player.cards = {};
    for (const auto& [id, species, level] : {std::tuple(1, Named::LEAFWRAP, 30),
                                             {2, Named::LEAFWRAP, 5},
                                             {3, Named::SAILEAR, 20},
                                             {4, Named::SAILEAR, 30},
                                             {5, Named::LEAFWRAP, 30}}) {
        player.cards.push_back(SampleCreature(species, level));
        player.cards.back().id = CreatureId(id);
    }
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,2"}};
    for (const SpeciesId species : {Named::LEAFWRAP, Named::SAILEAR})
        for (const auto& item : *XwCharacterDataMgr::GetEvolutionExpendItemList(species))
            player.AddItem({.itemId = item.m_itemId, .itemCount = 5 * item.m_itemAmount});
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto evolve = [&](const char* button, CreatureId id) {
        game.TapAt(button);
        CHECK_EQ(XwCharacterWindow::GetInstance()->GetCard()->id, id);
        game.TapAt("Evolve");
        game.Settle();
        game.Wait(3);
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
        game.Wait(1.5f);
    };
    CHECK(game.Visible("TeamPlace/*/*/*/1/News") && !game.Visible("TeamPlace/*/*/*/2/News"));
    game.TapAt("TeamPlace/*/*/*/1");
    CHECK(game.Visible("Evolve"));
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    game.Wait(1.5f);
    CHECK(!game.Visible("TeamPlace/*/*/*/1/News"));  // the player has decided against it for now
    game.StartAgain(Game::IN_THE_GAME);
    game.Wait(3);
    game.Settle();
    evolve("TeamPlace/*/*/*/1", 1);
    CHECK(!game.Visible("TeamPlace/*/*/*/1/News"));
    CHECK(XwSetRedPoint::IsOn("CharacterBtn"));
    game.TapAt("FoldBtn");
    game.Wait(1);
    evolve("CharacterBtn", 4);
    CHECK(!XwSetRedPoint::IsOn("CharacterBtn"));  // the others would only become what the player has
}

TEST("A button of the main screen is gray exactly if a tap only tells the level at which it opens") {
    MainScreen game({.area = Named::TOWN}, 4);
    const auto& features = XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList;
    for (const auto& button : Engine::FindAll<XwHudButton>()) {
        KitBox::On(button->GetObject()).Click();
        game.Frames(3);
        const bool isRefused = std::ranges::any_of(features, [&](const XwLocalSystemActiveInfo& feature) {
            const std::string hint = XwFunctionOpenDataMgr::GetLevelHint(feature.m_systemType);
            const bool hasLevel = !hint.empty() && hint != Text("FUNCTION_NOTOPEN");
            return hasLevel && game.Shows(hint);
        });
        CHECK_EQ(button->GetObject().Get<KitSprite>()->IsGray(), isRefused, button->GetObject().GetName());
        XwPopupWindow::HidePopupWindow();
        game.Frames(3);
    }
}

TEST("While an app store reviews the game, the main screen hides some buttons") {
    XwAppManager::SetForApCheck(true);
    {
        MainScreen game;
        game.Switch({30, 53, 56, 71});
        for (const char* button :
             {"GuildBtn", "ShopBtn", "ActivityBtn", "HomeLandBtn", "VIPCentreBtn", "InviteRewardBtn"})
            CHECK(!game.Visible(button), button);
        CHECK(game.Visible("LuckyBtn") && game.Visible("BagBtn"));
    }
    XwAppManager::SetForApCheck(false);
}

TEST("The interaction button clears a tree that bars the way, or says what that requires") {
    MainScreen game({.area = Named::SOFT_SLOPE, .column = 49, .row = 26});
    const auto gone = [&] { return game.server.player.Get<World>().barriers.size() == 1; };
    CHECK(game.ShowsText("HUD_DO_1"));
    game.TapText("HUD_DO_1");
    CHECK(!gone());
    CHECK_EQ(game.server.Count(UnlockBarrierCS::MESSAGE), 0);
    game.server.player.info.level = XwPlayer::Instance->m_lv = 60;
    const auto offer = [&](Object& object, bool enters) {
        Messenger::Broadcast(XwMacro::Main_Interaction_Btn, SceneObjInteractType::E_NPC, enters,
                             SceneObjInteractTarget(Ref<Object>(object)));
    };
    const auto stands = [&] { return !game.Find("110600301").empty(); };
    CHECK(stands());
    Object& somebody = Object::Create("somebody");
    game.server.Next(TestServer::HANGING, UnlockBarrierCS::MESSAGE);
    game.TapText("HUD_DO_1");
    offer(somebody, true);  // comes into reach before the server has answered
    game.server.Release();
    game.Settle();
    CHECK(gone() && game.ShowsText("HUD_DO_4"));
    game.Wait(1);
    CHECK(!stands());
    offer(somebody, false);
    Travel::SendTransmitMessage(Named::SOFT_SLOPE, {}, Named::SOFT_SLOPE);
    game.Wait(4);
    game.Settle();
    CHECK(XwMainPlayerController::m_finishTransmit);  // the player can walk after arriving again

    // If two targets overlap, the button belongs to the one reached last.
    Object &first = Object::Create("first"), &second = Object::Create("second");
    offer(first, true);
    offer(second, true);
    offer(first, false);
    CHECK(game.ShowsText("HUD_DO_4"));
    Messenger::Broadcast(XwMacro::SHOW_TOP_DIALOG, true);  // Enter continues the dialogue
    CHECK(!game.ShowsText("HUD_DO_4"));
    Messenger::Broadcast(XwMacro::SHOW_TOP_DIALOG, false);
    CHECK(!game.ShowsText("HUD_DO_4"));  // so that Enter doesn't start the next dialogue at once
    game.Wait(XwTopDialog::ENTER_COOLDOWN + 0.1f);
    CHECK(game.ShowsText("HUD_DO_4"));
    offer(second, false);
    CHECK(!game.ShowsText("HUD_DO_4"));
}

TEST("The buttons of a statue aren't covered by the buttons at the top of the screen") {
    MainScreen game({.area = Named::TOWN, .column = 20, .row = 24}, 60);
    XwMainPlayerController::m_self->MoveToTarget(22, 20);  // right in front of the statue
    game.Wait(2);
    for (const char* button : {"IntercationBtn2", "IntercationBtn3"}) {
        const Vec3 place = game.Find(button).at(0)->GetPosition() + Vec3{0, 0.45f, 0};  // its upper edge
        const auto touched = Touch::FindAt(CameraMgr::SharedInstance()->Camera()->WorldToScreen(place).Flat());
        CHECK(touched->GetObject().GetAbove<XwPlayerTouchScreen>(), touched->GetObject().GetPath());
    }
}

TEST("The window of a statue shows how many likes the player has, including the one just sent") {
    MainScreen game({.area = Named::TOWN, .column = 20, .row = 24}, 60);
    const auto press = [&](const char* name) {
        for (const int row : {24, 20}) {  // the buttons appear when the player comes near
            XwMainPlayerController::m_self->MoveToTarget(22, row);
            game.Wait(2);
        }
        const Ref<Object> button = game.Find(name).at(0);
        button->GetAbove<XwShowNameController>()->ClickIntercationBtn(*button);
        game.Settle();
    };
    press("IntercationBtn3");
    const int likes = std::stoi(game.Text("Likes"));
    game.TapAt("CloseButton");
    press("IntercationBtn2");
    press("IntercationBtn3");
    CHECK_EQ(game.Text("Likes"), std::to_string(likes + 1));
}

TEST("The buttons above another player can be tapped wherever that player stands on the screen") {
    const World town{.area = Named::TOWN}, grass{.area = Named::SOFT_SLOPE, .column = 8, .row = 24};
    for (const bool isUnfolded : {false, true}) {  // the team's panel on the left, that of the grass on the right
        MainScreen game(isUnfolded ? grass : town, 60);
        if (isUnfolded) game.TapAt("TeamBoard/*/Button");
        const auto& other = XwSceneMgr::Instance->GetOtherPlayers().begin()->second;
        const KitCamera& eye = *CameraMgr::SharedInstance()->Camera();
        for (const float x : {10, 200, 380, 640, 900, 1100, 1270})
            for (const float y : {400, 450, 500, 600, 700}) {
                other->StopMove();
                other->GetObject().SetPosition(eye.ScreenToWorld({x, y, 0}));
                other->ShowInteraction();
                game.Frames(2);
                for (const char* name : {"IntercationBtn1", "IntercationBtn2", "IntercationBtn3"}) {
                    const Vec3 place = other->GetNameController()->GetObject().FindDeep(name)->GetPosition();
                    const auto touched = Touch::FindAt(eye.WorldToScreen(place).Flat());
                    CHECK(touched && touched->GetObject().GetAbove<XwPlayerTouchScreen>(), x, y, name,
                          touched ? touched->GetObject().GetPath() : "outside");
                }
            }
        // They disappear together with the player.
        for (const Vec3 place : {Vec3{-200, 300}, {1480, 300}, {640, 900}, {640, -200}}) {
            other->GetObject().SetPosition(eye.ScreenToWorld(place));
            game.Frames(2);
            const Vec3 button = other->GetNameController()->GetObject().FindDeep("IntercationBtn2")->GetPosition();
            CHECK(!eye.GetPixels().Contains(eye.WorldToScreen(button).Flat()), place.x, place.y);
        }
    }
}

TEST("The buttons of another player are above the name, and stay there while the foldout panel is open") {
    MainScreen game({.area = Named::TOWN}, 60);
    const auto& other = XwSceneMgr::Instance->GetOtherPlayers().begin()->second;
    other->StopMove();
    other->GetObject().SetPosition(CameraMgr::SharedInstance()->Camera()->ScreenToWorld({400, 420, 0}));
    other->ShowInteraction();
    game.Frames(2);
    const Object& name = other->GetNameController()->GetObject();
    const auto button = name.FindDeep("IntercationBtn2");
    const Vec3 way = button->GetPosition() - name.GetPosition();
    CHECK(std::abs(way.x) < 0.01f && way.y > 0.5f, way.x, way.y);
    game.TapAt("TopBtnsHideBtn");
    CHECK_EQ(button->GetPosition().x, name.GetPosition().x + way.x);
    CHECK_EQ(button->GetPosition().y, name.GetPosition().y + way.y);
}

TEST("On a 4:3 screen, the buttons of a player behind the joystick are right above it") {
    Screen::SetSize({960, 720});
    MainScreen game({.area = Named::TOWN}, 60);
    const auto& other = XwSceneMgr::Instance->GetOtherPlayers().begin()->second;
    other->StopMove();
    other->GetObject().SetPosition(CameraMgr::SharedInstance()->Camera()->ScreenToWorld({50, 100, 0}));
    other->ShowInteraction();
    game.Frames(2);
    const Object& name = other->GetNameController()->GetObject();
    const Vec3 way = name.FindDeep("IntercationBtn2")->GetPosition() - name.GetPosition();
    CHECK(way.x < 2 && way.y < 3, way.x, way.y);
}

TEST("The main screen counts down to the next point of stamina, and asks the server for it") {
    MainScreen game;
    const auto shown = [&] { return game.Hud().GetObject().FindDeep("TiredTime")->Get<KitLabel>()->GetText(); };
    CHECK_EQ(XwCityMainUICtrl::TimeLabel(3725), "02:05");
    XwPlayer::Instance->m_tired = XwUserDataMgr::GetMaxTired() - 3;
    game.server.player.Push(RecoverFatigueSC{.remainingRecoverTime = 3725});
    game.Poll();
    CHECK(shown() == "02:04" || shown() == "02:05", shown());
    XwPlayer::Instance->m_tired = XwUserDataMgr::GetMaxTired();
    game.Frames(2);
    CHECK_EQ(shown(), "");

    // As soon as stamina drops below its maximum, the client asks when the next point comes, in case the server doesn't
    // say so by itself.
    game.server.player.Push(RecoverFatigueSC{.remainingRecoverTime = 180});  // has no effect while stamina is full
    game.Poll();
    const int asked = game.server.Count(RecoverFatigueCS::MESSAGE);
    --XwPlayer::Instance->m_tired;
    Messenger::Broadcast(XwMacro::CST_UPDATE_TIRED);
    game.Settle();
    CHECK_EQ(game.server.Count(RecoverFatigueCS::MESSAGE), asked + 1);
}

TEST("The server starts a client's countdown to the next point of stamina once the player lacks some") {
    TestServer server;
    TestClient client{server, server.player};
    const auto isStarted = [](const auto& replies) {
        return FindRow(replies, &Frames::Record::msgId, RecoverFatigueSC::MESSAGE) != nullptr;
    };
    CHECK(!isStarted(client.LogIn()));
    for (const bool isFirst : {true, false}) {  // a second start would be a second countdown in some clients
        server.player.AddItem({.itemId = Player::TIRED, .itemCount = -1});
        CHECK_EQ(isStarted(client.Ask(HeartBeatCS{})), isFirst);
    }
    CHECK(isStarted(client.LogIn()));
}

TEST("A nap's bonus is shown where it counts, and so not below the buttons of the valley for two") {
    for (const int area : {Named::TOWN, Named::VALLEY_FOR_TWO}) {
        MainScreen game({.area = area});
        game.server.player.Push(VorlCenterInfoSC{.buff = VorlCenterBuff{.buffId = 2, .buffTime = 90}});
        game.Poll();
        CHECK_EQ(game.Shows("+10%"), area == Named::TOWN);
    }
}

TEST("In tall grass a panel shows the creatures that live there, above the nap's bonus") {
    MainScreen game({.area = Named::SOFT_SLOPE, .column = 8, .row = 24});
    const auto isIn = [&] { return game.Find("PetMeetComPanel")[0]->GetLocalPosition().x == 0; };
    CHECK(game.Shows("毛栗团") && isIn());
    game.ExpectShown(Text("HUD_MEET_MORE", 1));
    for (const char* told : {"SEEK_HERE", "SEEK_ENDED"}) {  // the second tap ends the search for the creature
        game.TapAt("PetMeetComPanel/Grid/UICharacterBaseSlot(Clone)");
        Touch::Down(Touch::GetPosition());  // the second half of a double click changes nothing
        Touch::Up(Touch::GetPosition());
        game.Settle();
        game.ExpectTextShown(told);
        CHECK_EQ(XwSceneDataMgr::Instance->m_soughtEnemyId != 0, told == std::string("SEEK_HERE"));
        game.Wait(1);
    }
    game.server.player.Push(VorlCenterInfoSC{.receiveNum = 2, .buff = VorlCenterBuff{.buffId = 2, .buffTime = 90}});
    game.Poll();
    Messenger::Broadcast(XwMacro::EnterOrLeave_GrassAear, 301, false);
    game.Wait(0.4f);
    CHECK(!isIn() && !game.Shows("毛栗团"));
    CHECK(game.Shows("+10%"));
    CHECK(game.Shows("00:01:29") || game.Shows("00:01:30") || game.Shows("00:01:28"));
    Messenger::Broadcast(XwMacro::EnterOrLeave_GrassAear, 301, true);
    game.Wait(0.4f);
    CHECK(isIn() && game.Shows("+10%"));

    // The panel hides while the name of a place is shown. It comes back even if the player visits the home land
    // meanwhile.
    XwCheckPointTips::SharedInstance->ShowTips(Named::SOFT_SLOPE);
    game.Wait(0.5f);
    CHECK(!isIn());
    for (const bool isHome : {true, false}) {
        Messenger::Broadcast(XwMacro::CAST_CITY_SHOW_HOMELAND, isHome);
        game.Wait(3);
    }
    CHECK(isIn());
}
