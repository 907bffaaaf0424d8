// Keyboard and mouse wheel: each key does what a tap on something visible does.
#include "Game.h"
#include "Guilds.h"
#include "Keys.h"
#include "KitWidgets.h"
#include "PetCenterRewardWindow.h"
#include "SampleBattle.h"
#include "Show.h"
#include "Showcase.h"
#include "TaskFinishWindow.h"
#include "TestWindow.h"
#include "Touch.h"
#include "XwCharacterEntity.h"
#include "XwCommon.h"
#include "XwMainPlayerController.h"
#include "XwPrivacyWindow.h"
#include "XwShowBoxReward.h"
#include "XwTopDialog.h"
#include "XwUISystem.h"
#include "abilities.h"
#include "combined_moves.h"
#include "creature_awakening.h"
#include "creature_growth.h"
#include "creature_moves.h"
#include "creature_pieces.h"
#include "creature_stones.h"
#include "equipment.h"
#include "evolution.h"
#include "exchanges.h"
#include "friends.h"
#include "guild.h"
#include "guild_science.h"
#include "guild_shop.h"
#include "guild_skills.h"
#include "home_land_houses.h"
#include "home_land_well.h"
#include "individual_values.h"
#include "mounts.h"
#include "named_currencies.h"
#include "old_door.h"
#include "patches.h"
#include "player_equipment.h"
#include "player_talents.h"
#include "prize_wheels.h"
#include "releasing.h"
#include "treasure_boxes.h"

namespace {

constexpr const char* WINDOW = R"(
    <Sprite name="Ground" sprite="Common/cover" size="1800 1000"><KitBox/></Sprite>
    <Sprite sprite="Common/panel_window" size="800 500"/>
    <Button name="close" sprite="Common/btn_close" size="40 40" at="380 230"/>
    <Button name="first" sprite="Common/btn_blue" size="100 40" at="-300 -200"/>
    <Button name="second" sprite="Common/btn_blue" size="100 40" at="-100 -200" tag="2"/>
    <Button name="main" sprite="Common/btn_green" size="100 40" at="200 -200"/>
    <Input name="above" size="200 40" at="-200 100" limit="8"><Label ref="label" inside="4"/></Input>
    <Input name="beside" size="200 40" at="100 100"><Label ref="label" inside="4"/></Input>
    <Input name="below" size="200 40" at="-200 0" lines="1"><Label ref="label" inside="4"/></Input>)";

struct KeysWindow : TestWindow {
    explicit KeysWindow(const std::string& content = WINDOW) : TestWindow(content) {
        Keys::looks = {.close = "btn_close", .main = {"btn_green", "btn_gold", "btn_blue"}};
        for (const auto& box : root->GetAllBelow<KitBox>())
            if (box->GetObject().GetName() != "Ground") box->onClick = [this](Object& o) { touched += o.GetName(); };
        Frames();
    }
    std::string Press(const std::string& key) {
        Keys::Press(key);
        Frames(2);
        Engine::Frame(0.5f);  // Enter works again once the player could see what comes next
        return std::exchange(touched, "");
    }
    std::string TapAt(Vec2 at) {
        Tap(at);
        Frames(2);
        return std::exchange(touched, "");
    }
    std::string touched;
};

std::string Focused() {
    const auto field = KitInput::GetFocused();
    return field ? field->GetObject().GetName() : "";
}

}  // namespace

TEST("A key taps the button with its tag or its look, but nothing below another window") {
    KeysWindow w;
    const auto check = [&](const std::map<std::string, std::string>& table) {
        for (const auto& [key, name] : table) CHECK_EQ(w.Press(key), name, key);
    };
    check({{"Escape", "close"}, {"Enter", "main"}, {"Space", "main"}, {"2", "second"}, {"3", ""}});
    w.Find("main").Get<KitSprite>()->SetGray();  // a gray button only tells what is missing
    check({{"Enter", "first"}});                 // the only other one without a key of its own
    w.Find("main").SetActive(false);
    check({{"Enter", "first"}});
    w.Find("close").SetActive(false);
    check({{"Escape", ""}});  // other buttons remain, and it isn't clear which one would close it
    w.Find("close").SetActive(true);
    Templates::Add("Windows/Above",
                   R"(<Node><KitRoot/><Camera depth="9"><Sprite size="1800 1000"><KitBox/></Sprite></Camera></Node>)");
    const Ref<Object> above = Make("Windows/Above");
    above->SetPosition({0, 40000, 0});
    check({{"Escape", ""}, {"Enter", ""}, {"2", ""}});
    Destroy(above);
    w.Find("Ground").SetTag(Keys::NO_WINDOW);
    w.Find("close").SetActive(false);
    Keys::Press("Escape");
    w.Frames();
    CHECK(Touch::WentDown(Touch::Back));
}

TEST("A tap beside a window closes it, unless a text was typed there") {
    KeysWindow w(std::string(WINDOW) + R"(<Input size="100 40" at="100 0" text="from the start"/>)");
    CHECK_EQ(w.TapAt({-500, 0}), "close");
    CHECK_EQ(w.TapAt({300, 0}), "");  // on the window itself
    w.Get<KitInput>("above").SetText("word");
    CHECK_EQ(w.TapAt({-500, 0}), "");
    w.Get<KitBox>("Ground").onClick = [&](Object&) { w.touched += "ground"; };  // as in small windows
    CHECK_EQ(w.TapAt({-500, 0}), "");
    w.Get<KitInput>("above").SetText("");
    CHECK_EQ(w.TapAt({-500, 0}), "ground");
}

TEST("A tap beside a window that only shows rewards closes it, once the player can have seen them") {
    Game game;
    const auto tap = [&] {
        Touch::Down({4, 4});
        Touch::Up({4, 4});
        game.Frames(2);
    };
    using Open = void (*)();
    for (const Open open : {Open([] { TaskFinishWindow::Create({}, 0); }),
                            Open([] { XwShowBoxReward::CreatWindow({{.itemId = Named::GOLD, .itemCount = 1}}); }),
                            Open([] { PetCenterRewardWindow::ShowNoTimeToGetBuff(); })}) {
        open();
        game.Wait(1);
        tap();
        CHECK(!game.ShowsText("CONFIRM"));
        open();  // while the player is still tapping through something else
        game.Wait(0.3f);
        tap();
        game.ExpectTextShown("CONFIRM");
        game.Wait(0.3f);
        tap();
        CHECK(!game.ShowsText("CONFIRM"));
    }
}

TEST("Tab moves between text fields in reading order, and the focused one gets the keys") {
    KeysWindow w;
    for (const char* name : {"above", "beside", "below", "above"}) {
        w.Press("Tab");
        CHECK_EQ(Focused(), name);
    }
    w.Press("BackTab");
    CHECK_EQ(Focused(), "below");
    KitInput::TypeText("Two ");
    w.Press("Tab");
    w.Press("BackTab");
    KitInput::TypeText("lines");
    CHECK_EQ(w.Get<KitInput>("below").GetText(), "Two lines");
    w.Press("Tab");
    const auto& text = w.Get<KitInput>("above").GetText();
    KitInput::TypeText("old name");
    CHECK_EQ(w.Press("2"), "");
    Keys::Hold("Left", true);
    CHECK(Keys::GetDirection() == Vec2());
    // Tab selects the text of a field, so typing replaces it
    w.Press("Tab");
    w.Press("BackTab");
    KitInput::TypeText("newer");
    CHECK_EQ(text, "newer");
    w.Press("All");
    KitInput::TypeText("new");
    CHECK_EQ(text, "new");
    w.Press("Left");
    w.Press("Backspace");
    CHECK_EQ(text, "nw");
    w.Press("All");
    w.Press("Delete");
    CHECK_EQ(text, "");
    CHECK_EQ(w.Press("Enter"), "main");
    w.Press("Tab");
    CHECK_EQ(w.Press("Escape"), "");
    CHECK(Focused().empty() && Keys::GetDirection() == Vec2(-1, 0));
    Keys::ReleaseAll();
}

TEST("The mouse wheel scrolls the list under the pointer, never past its ends") {
    TestWindow w(R"(<Scroll at="0 0" size="200 300"><Grid cell="200 100" columns="1"><Repeat count="5">
        <Node name="{n}" size="200 100"><KitBox/></Node></Repeat></Grid></Scroll>)");
    w.Frames();
    const auto& list = w.Get<KitScroll>();
    Keys::Scroll(w.Pixel({400, 0}), -1);
    CHECK_EQ(list.GetProgress(), 0);
    Keys::Scroll(w.Pixel({0, 0}), -1);
    CHECK(list.GetProgress() > 0.2f && list.GetProgress() < 0.8f, list.GetProgress());
    for (int i = 0; i < 5; ++i) Keys::Scroll(w.Pixel({0, 0}), -1);
    CHECK_EQ(list.GetProgress(), 1);
    for (int i = 0; i < 9; ++i) Keys::Scroll(w.Pixel({0, 0}), 1);
    CHECK_EQ(list.GetProgress(), 0);
}

TEST("A slider's thumb can be dragged by any part of it, also beyond the end of the bar") {
    TestWindow w(R"(<Slider size="200 20" value="1"><Sprite ref="thumb" size="40 40"/></Slider>)");
    w.Drag({115, 15}, {0, 0});
    CHECK(std::abs(w.Get<KitSlider>().GetValue() - 0.5f) < 0.02f, w.Get<KitSlider>().GetValue());
}

TEST("Escape closes the game's windows, and Enter confirms its questions") {
    Game game(Game::IN_THE_WORLD);
    game.Wait(3);
    game.Settle();
    const auto press = [&](const char* key) {
        game.Wait(0.4f);  // a window ignores taps while it pops in
        Keys::Press(key);
        game.Settle();
    };
    game.Open("XwMailbox");
    CHECK(XwUISystem::Instance->IsOpen("XwMailbox"));
    press("Escape");
    CHECK(!XwUISystem::Instance->IsOpen("XwMailbox"));

    int answers = 0;
    for (const char* key : {"Enter", "Escape"}) {
        XwCommon::Ask("?", [&] { ++answers; });
        press(key);
        game.Wait(1);
        CHECK(answers == 1 && !game.Visible("ConfirmButton"), key);
    }

    XwPrivacyWindow::Create({}, XwPrivacyWindow::POLICY);
    CHECK(!game.Visible("QuitBtn"));
    press("Escape");
    CHECK(!game.Visible("AgreeBtn") && !Engine::IsQuitting());
}

TEST("Enter pressed once too often in a dialogue pays for nothing in the window behind it") {
    Game game;
    Player& player = game.server.player;
    player.AddItem({.itemId = Player::GOLD, .itemCount = 5000});
    JoinGuild(game.server, GetGuilds(game.server).front(), player.info.id);
    game.LogIn();
    const int money = player.CountItem(Player::GOLD);
    for (const char* window : {"XwGuildFruittree", "XwLightTower"}) {
        game.Open(window);
        for (int i = 0; i < 3; ++i) {
            game.Wait(0.5f);
            Keys::Press("Enter");
            game.Settle();
        }
        CHECK_EQ(player.CountItem(Player::GOLD), money, window);
        Keys::Press("Escape");
        game.Settle();
    }
}

TEST("Pressing Enter repeatedly never spends, gives away or decides anything in a window") {
    for (const auto& [row, request] : {std::pair{"guild-member", AllianceOperationCS::MESSAGE},
                                       {"guild-log", EnterSceneCS::MESSAGE},
                                       {"player-info", ApplyFriendCS::MESSAGE},
                                       {"research-pieces", FragmentSynthesisCS::MESSAGE},
                                       {"research-piece-exchange", ItemRequestExchangeCS::MESSAGE},
                                       {"research-forge", EquipmentForgingCS::MESSAGE},
                                       {"research-recipes", EquipmentForgingCS::MESSAGE},
                                       {"research-knacks", TalentsCS::MESSAGE},
                                       {"research-study-exchange", TreasureExchangeCS::MESSAGE},
                                       {"research-worn-level", EquipmentCS::MESSAGE},
                                       {"exchange", CoinExchangeInfoCS::MESSAGE},
                                       {"guild-skills", GuildTrickUpgradeCS::MESSAGE},
                                       {"guild-science", UnlockAllianceTecCS::MESSAGE},
                                       {"guild-shop", RefreshAllianceShopCS::MESSAGE},
                                       {"creature-pairs", UpCombineSkillCS::MESSAGE},
                                       {"item-compose", StartForgingCS::MESSAGE},
                                       {"mounts", MountCS::MESSAGE},
                                       {"wheel", TurntableCS::MESSAGE},
                                       {"creature-breakfast", AwakenItemConversionCS::MESSAGE},
                                       {"creature-evolution", CardEvolutionCS::MESSAGE},
                                       {"creature-moves", ZSkillUpgradeCS::MESSAGE},
                                       {"creature-moves-study", CardStudySkillCS::MESSAGE},
                                       {"creature-values", CardResetIndividualAbilityCS::MESSAGE},
                                       {"creature-stars", CardUpStarCS::MESSAGE},
                                       {"creature-patches", PetEmblemUpgradeCS::MESSAGE},
                                       {"creature-last-evolution", EvolutionNodeUpgradeCS::MESSAGE},
                                       {"home-tender", HomelandHouseBidCS::MESSAGE},
                                       {"creature-awake-again", CardAwakenAgainCS::MESSAGE},
                                       {"ability-stone", DecomposeFeatureCS::MESSAGE},
                                       {"stone-break", DecomposeFeatureCS::MESSAGE},
                                       {"stone-make", SyntheticFeaturnCS::MESSAGE},
                                       {"stones-grind", StrengthenPSC::MESSAGE},
                                       {"trial-reward", DogzTrialAwardCS::MESSAGE},
                                       {"creature-roommates", CardAwakenCS::MESSAGE}}) {
        Show show;
        ShowcaseRow::Find(row)->open(show);
        const int before = show.server.Count(int(request));
        for (int i = 0; i < 4; ++i) {
            show.Wait(1);
            Keys::Press("Enter");
            show.Settle();
        }
        CHECK_EQ(show.server.Count(int(request)), before, row);
    }
}

TEST("Giving away creatures or spending dew can't be confirmed by Enter, only by a tap") {
    for (const auto& [row, all, go, request] :
         {std::tuple{"home-well", "WISHING_ALL", "WISHING_GIVE", WishingWellDonateCS::MESSAGE},
          {"guild-gifts", "GUILD_GIFT_ALL", "GUILD_GIFT_GIVE", GuildPetDonateCS::MESSAGE},
          {"creature-go-home", "RESOLVE_IDLE", "RESOLVE_GO", CardDecomposeCS::MESSAGE},
          {"guild-shop", "", "GUILD_SHOP_REFRESH", RefreshAllianceShopCS::MESSAGE}}) {
        Show show;
        ShowcaseRow::Find(row)->open(show);
        if (*all) show.TapText(all);
        show.TapText(go);
        for (int i = 0; i < 2; ++i) {
            show.Wait(1);
            Keys::Press("Enter");
            show.Settle();
        }
        CHECK_EQ(show.server.Count(int(request)), 0, row);
        show.TapText("CONFIRM");
        CHECK_EQ(show.server.Count(int(request)), 1, row);
    }
}

TEST("If the only button of a window spends something, Enter lets it nod instead of closing the window") {
    for (const auto& [row, button] : {std::pair{"buy-gold", "Buy"}, {"exchange", "Exchange"}}) {
        Show show;
        ShowcaseRow::Find(row)->open(show);
        show.Wait(1);
        const Ref<Object> pay = show.Find(button).at(0);
        const Vec3 place = pay->GetLocalPosition();
        Keys::Press("Enter");
        show.Frames(2);
        CHECK(!(pay->GetLocalPosition() == place), row);
        show.Wait(1);
        show.Settle();
        CHECK(pay && pay->GetLocalPosition() == place, row);
    }
}

TEST("Escape presses the button that cancels, where a window has one") {
    for (const auto& [row, no] : {std::pair{"guild-shelf-put", "GUILD_BACK"},
                                  {"battle-switch", "BACK"},
                                  {"creature-name", "CANCEL"},
                                  {"login-real-name", "CERT_LATER"}}) {
        Show show;
        ShowcaseRow::Find(row)->open(show);
        show.Wait(0.6f);  // a window ignores taps while it pops in
        show.Settle();
        CHECK(show.ShowsText(no), row);
        if (KitInput::GetFocused()) Keys::Press("Escape");  // leaves the text field first
        Keys::Press("Escape");
        show.Wait(0.6f);
        show.Settle();
        CHECK(!show.ShowsText(no), row);
    }
}

TEST("In a battle, Escape returns from one kind of items to the list of kinds") {
    Show show;
    ShowcaseRow::Find("battle-items")->open(show);
    CHECK(!show.ShowsText("BATTLE_BAG_CURE"));
    show.Wait(0.6f);
    show.Settle();
    Keys::Press("Escape");
    show.Settle();
    show.ExpectTextShown("BATTLE_BAG_CURE");
}

TEST("Arrow keys walk like the joystick, and Space and Enter continue dialogues") {
    Game game(Game::IN_THE_WORLD);
    game.Wait(3);
    game.Settle();
    const auto place = [] { return Hero().GetObject().GetPosition(); };
    const Vec3 start = place();
    Keys::Hold("Right", true);
    game.Wait(1);
    CHECK(place().x > start.x + 1, place().x - start.x);
    game.Open("XwMailbox");  // covers the joystick
    game.Wait(0.5f);
    const Vec3 covered = place();
    game.Wait(0.5f);
    CHECK((place() - covered).Length() < 0.01f);
    Keys::ReleaseAll();
    Keys::Press("Escape");
    game.Settle();

    game.TapAt("CityTaskItem(Clone)/Go");
    WaitForDialogue(game);
    const auto press = [&](const char* key) {
        Keys::Press(key);
        game.Wait(0.5f);
        game.Settle();
    };
    for (int i = 0; i < 60 && !game.ShowsText("TASK_FINISH_TITLE"); ++i) press("Space");
    game.ExpectTextShown("TASK_FINISH_TITLE");
    for (int i = 0; i < 9 && !XwTopDialog::IsInIdle(); ++i) press("Enter");  // the reward, and the dialogue after it
    CHECK(XwTopDialog::IsInIdle());
    game.Wait(1);
    press("Enter");  // one press too many doesn't start the dialogue again
    CHECK(XwTopDialog::IsInIdle());
    game.Wait(1);
    press("Enter");
    WaitForDialogue(game);
}

TEST("Digit keys choose moves and creatures in a battle") {
    Game game;
    game.skipsSyncCheck = true;
    SampleBattle battle;
    battle.Choose();
    game.Wait(1.2f);
    game.TapText("BATTLE_PET");
    Keys::Press("2");
    game.Settle();
    game.Wait(0.6f);
    game.ExpectTextShown("BATTLE_CHANGE_TITLE");
    Keys::Press("Escape");
    game.Settle();
    game.TapText("BATTLE_SKILL");
    Keys::Press("2");
    game.Settle();
    const XwCharacterEntity& own = battle.First(battle.own);
    CHECK(own.m_currUseSkillInfo == own.m_activeSkillInfoList[1]);
}

TEST("Login by keyboard: account, Tab, password, Enter") {
    Game game(Game::AT_THE_START);
    game.TapAt("LoginPanel/UserName");
    KitInput::TypeText("mai");
    Keys::Press("Tab");
    KitInput::TypeText("secret");
    CHECK_EQ(game.Find("LoginPanel/UserName")[0]->Get<KitInput>()->GetText(), "mai");
    CHECK_EQ(game.Find("LoginPanel/Password")[0]->Get<KitInput>()->GetText(), "secret");
    Keys::Press("Enter");
    game.WaitFor("账号或密码不对。");
}
