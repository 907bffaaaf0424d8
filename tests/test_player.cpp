// The player's record, the levels, and the features that open with them.
#include "Creatures.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Letters.h"
#include "LoginServer.h"
#include "Messenger.h"
#include "PlayerLevels.h"
#include "Settings.h"
#include "TestLog.h"
#include "TestTable.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwCityMainUICtrl.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwFunctionOpenWindow.h"
#include "XwItemDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwStoryChatDataMgr.h"
#include "XwSweep.h"
#include "XwUserAccountUpgradeWindow.h"
#include "XwUserDataMgr.h"
#include "backpack.h"
#include "feature_opening.h"
#include "feature_opening_tables.h"
#include "named_creatures.h"
#include "payment_orders.h"
#include "personality_root.h"
#include "story_chat_tables.h"
#include "user_data_root.h"

namespace {

using ID = XwItem::ID;

struct Tables {
    const TestFolder folder;
    Tables() {
        XwLocalUserData levels;  // 10 to level 2, 20 to level 3 ... 70 to level 8
        for (int lv = 1; lv <= 7; ++lv) levels.m_expInfoList.push_back({.m_lv = lv, .m_exp = 10 * lv});
        levels.m_apInfoList = {{.m_lv = 1, .m_currLvMaxAp = 61, .m_apRecoverTime = 360},
                               {.m_lv = 2, .m_currLvMaxAp = 62, .m_apRecoverTime = 300}};
        WriteTable("userData", levels);
    }
    ~Tables() {
        ConfigTables::InvalidateAll();
        Singletons::DestroyAll();
    }
};

struct Listener : RefTarget {
    std::string heard;
    Listener() {
        Messenger::AddListener(XwMacro::CST_UPDATE_CURRENCY, this, &Listener::Currency);
        Messenger::AddListener(XwMacro::CST_PLAYER_LEVEL_UP, this, &Listener::Level);
        Messenger::AddListener(XwMacro::CST_UPDATE_PLAYER_DATA, Callback<>(this, [this] { heard += "data "; }));
        Messenger::AddListener(XwMacro::CST_UPDATE_TIRED, Callback<>(this, [this] { heard += "tired "; }));
    }
    void Currency(int item, int before) { heard += std::to_string(item) + ":" + std::to_string(before) + " "; }
    void Level(int level) { heard += "level " + std::to_string(level) + " "; }
    std::string Take() { return std::exchange(heard, ""); }
};

}  // namespace

TEST("Experience raises one level after the other, and stays full at the last level") {
    const Tables tables;
    Listener listener;
    struct Case {
        int lv, had, gained, newLv, left;
        const char* heard;
    };
    for (const Case& c : {Case{5, 30, 19, 5, 49, "data "}, Case{5, 30, 20, 6, 0, "data level 6 "},
                          Case{4, 30, 65, 6, 5, "data level 6 "}, Case{6, 59, 500, 7, 70, "data level 7 "},
                          Case{7, 70, 500, 7, 70, "data "}, Case{0, 0, 500, 0, 0, "data "}}) {
        XwPlayer::Instance->m_lv = c.lv;
        XwPlayer::Instance->m_currExp = c.had;
        XwPlayer::Instance->LevelUp(c.gained);
        CHECK_EQ(XwPlayer::Instance->m_lv, c.newLv);
        CHECK_EQ(XwPlayer::Instance->m_currExp, c.left);
        CHECK_EQ(listener.Take(), c.heard);
    }
    XwPlayer::Instance->SetPlayerData({.level = 7});
    CHECK_EQ(XwPlayer::Instance->m_currExp, 70);
}

TEST("Items that are currencies change the player's balances") {
    const Tables tables;
    Listener listener;
    XwPlayer& player = *XwPlayer::Instance;
    player.m_gold = 5;
    player.m_crystal = 7;
    player.m_tired = 3;
    player.m_lostKey = 1;
    player.m_pvpBook = 2;
    player.UpdatePlayerData({{.itemId = ID::E_GOLD, .itemCount = -9},
                             {.itemId = ID::E_CRYSTAL, .itemCount = 100, .itemRemain = -1},
                             {.itemId = ID::E_TIRED, .itemCount = -9},
                             {.itemId = ID::E_LOST_KEY, .itemCount = 1},
                             {.itemId = ID::E_PVP_BOOK, .itemCount = -9},
                             {.itemId = ID::E_AP, .itemCount = 9}});
    CHECK(player.m_gold == -4 && player.m_crystal == 0 && player.m_tired == 0 && player.m_lostKey == 2 &&
          player.m_pvpBook == 0 && player.m_ap == 0);
    CHECK_EQ(listener.Take(), "100000001:5 100000002:7 tired 100000008:2 ");
    player.AddAp(4);
    CHECK_EQ(listener.Take(), "110000006:0 ");
    player.SetVipInfo(PrepaidSC{.vipLv = 3});
    CHECK_EQ(player.GetVipLv(), 3);
    XwPlayer::Release();
    CHECK(XwPlayer::Instance->m_name == "PlayerXX" && XwPlayer::Instance->GetVipLv() == 0);
}

TEST("Levels outside the table are logged; privacy consent is stored for each account") {
    const Tables tables;
    using Mgr = XwUserDataMgr;
    TestLog log;
    CHECK(Mgr::GetCurrLvMaxAp(0) == -1 && Mgr::GetLvNeedExp(101) == -1);
    CHECK_EQ(log.Errors(), 2);
    CHECK(Mgr::GetCurrLvMaxAp(2) == 62 && Mgr::GetCurrLvMaxAp(3) == -1 && Mgr::GetApRecoverTime(0) == 360);

    CHECK(!Mgr::IsConfirmPrivacy(""));
    LoginServer::accountId = 42;
    Mgr::SavePrivacyConfirm();
    Mgr::SavePrivacyConfirm();
    CHECK_EQ(Settings::GetText("PrivacyVal"), "|42");
    CHECK(Mgr::IsConfirmPrivacy() && !Mgr::IsConfirmPrivacy("4"));
    LoginServer::accountId = 0;
}

TEST("Features open at a level, when the server says so, or never") {
    const Tables tables;
    using Row = XwLocalSystemActiveInfo;
    // Loading sorts the rows by level. That puts the third one before the first, which opens at the same level.
    WriteTable("Personality",
               XwPersonalityInfo{.m_localSystemActiveInfoList = {Row{1, 36, "a", 10}, Row{2, 42, "b", 5},
                                                                 Row{3, 37, "c", 10}, Row{4, 1, "d", 5}}});
    using Data = XwFunctionOpenDataMgr;
    CHECK_EQ(Data::GetFunctionOpenTypeList(10), (std::vector<int>{37, 36}));
    CHECK_EQ(Data::GetNextLvFunctionOpenTypeList(5)->m_systemId, 3);
    CHECK(!Data::GetNextLvFunctionOpenTypeList(10) && Data::GetOpenFunctionLv(99) == -1);

    XwFunctionOpen& open = *XwFunctionOpen::Instance;
    XwPlayer::Instance->m_lv = 9;
    open.GetIsOpenParam({.training = 2, .alliance = 1});
    struct Case {
        int type;
        bool isOpen;
    };
    for (const auto& [type, isOpen] :
         {Case{1, false}, Case{2, true}, Case{17, false}, Case{14, false}, Case{35, false}, Case{36, false},
          Case{42, true}, Case{43, true}, Case{57, false}, Case{0, false}})
        CHECK_EQ(open.IsFunctionOpen(type), isOpen, type);
    CHECK(open.IsLevelReached(35) && !open.IsLevelReached(36));
    CHECK(open.IsSystemActive(2) && !open.IsSystemActive(4) && !open.IsSystemActive(99));
    open.StartFunctionOpen({.moduleId = {1, 14, 36}});
    CHECK(open.IsFunctionOpen(1) && !open.IsFunctionOpen(14) && !open.IsFunctionOpen(36));
}

TEST("No two closed features name different levels for the same thing") {
    XwPlayer::Instance->m_lv = 1;
    std::map<std::string, int> levels;  // by the text around the level
    for (const XwLocalSystemActiveInfo& feature : XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList) {
        std::string hint = XwFunctionOpenDataMgr::GetLevelHintById(feature.m_systemId);
        const std::string level = std::to_string(feature.m_activeAccountLv);
        const size_t at = hint.find(level);
        if (at == std::string::npos) continue;
        hint.erase(at, level.size());
        CHECK_EQ(levels.emplace(hint, feature.m_activeAccountLv).first->second, feature.m_activeAccountLv, hint);
    }
    CHECK(levels.size() > 40);
}

TEST("Dialogues are read to their end, and loops in them are ended") {
    const Tables tables;
    const auto line = [](int id, const char* text, int next) {
        return XwLocalStoryChatInfo{.m_StoryChatId = id, .m_ChatContent = text, .m_NextStoryChatId = next};
    };
    WriteTable("storyChat",
               StoryChatList{.m_list = {line(10, "a", 11), line(10, "b", 0), line(11, "c", 0), line(12, "d", 12),
                                        line(13, "e", 14), line(14, "f", 13), line(15, "g", 99)}});
    using Mgr = XwStoryChatDataMgr;
    CHECK_EQ(Mgr::GetDialogContent(10), (Strings{"a", "c"}));
    CHECK_EQ(Mgr::GetDialogContent(12), Strings{"d"});
    CHECK_EQ(Mgr::GetDialogContent(13), (Strings{"e", "f"}));
    CHECK_EQ(Mgr::GetDialogContent(15), Strings{"g"});
    CHECK_EQ(Mgr::GetDialogContent(99), Strings{});
    CHECK_EQ(Mgr::GetContent(10), "b");
}

TEST("Client and server compute the same level; new features are announced until they are seen") {
    Game game;
    Player& player = game.server.player;
    const ItemMsg experience{.itemId = Player::EXPERIENCE, .itemCount = 785};  // 10 + 20 ... + 120, and 5
    player.AddItem(experience);
    RaiseLevel(player);
    player.Push(UpdataItemMsgSC{.itemList = {experience}});
    game.Poll();
    CHECK(player.info.level == 13 && player.CountItem(Player::EXPERIENCE) == 5);
    CHECK(XwPlayer::Instance->m_lv == 13 && XwPlayer::Instance->m_currExp == 5);
    CHECK(!XwFunctionOpen::m_isShowFunctionOpenPanel);  // not before the main screen exists

    XwFunctionOpenWindow::GoTo(XwFunctionOpen::E_VNFRIEND);
    game.Settle();
    game.TapAt("CloseButton");
    XwCityMainUICtrl::m_self = Object::Create("main screen").Add<XwCityMainUICtrl>();
    game.Settle();
    game.ExpectShown("日常差事、行商");  // without the friends, where the player has been
    game.TapAt("Cover");
    game.Settle();
    CHECK(!XwFunctionOpen::m_isShowFunctionOpenPanel);
    CHECK_EQ(game.server.Count(CompleteModuleCS::MESSAGE), 3);
    XwPlayer::Release();
    XwItemDataMgr::ClearPbItemList();
    game.LogIn();
    CHECK(!XwFunctionOpen::m_isShowFunctionOpenPanel && XwPlayer::Instance->m_lv == 13);
    CHECK(XwFunctionOpen::Instance->IsFunctionOpen(1) && !XwFunctionOpen::Instance->IsFunctionOpen(17));
}

TEST("Creatures with a full bar rise when the player does, by one level, even if the reply is lost") {
    Game game;
    Player& player = game.server.player;
    player.info.level = 7;
    for (const int missing : {0, 1}) {
        player.cards.push_back(MakeCreature(game.server, Named::LEAFWRAP, 7));
        player.cards.back().exp = XwCharacterDataMgr::GetCurrLvNeedExp(7) - missing;
    }
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id) + ",0,0,0,0,0"}};
    game.LogIn();
    XwCharacterWindow::Create();
    SendMail(game.server, player, "", "", {{.itemId = Player::EXPERIENCE, .itemCount = 70 + 80}});
    game.server.Next(TestServer::VANISHED, GetAllMainExtCS::MESSAGE);
    HttpMgr::HttpCmdRequest(GetAllMainExtCS{});
    game.Settle();
    game.Poll();
    CHECK_EQ(player.info.level, 9);
    CHECK(player.cards[0].level == 8 && player.cards[0].exp == 0 && player.cards[1].level == 7);
    game.ExpectShown(Text("LEVEL", 8));
}

TEST("Several level-ups at once are shown as one, with all features that have opened") {
    Game game;
    game.skipsSyncCheck = true;
    XwPlayer::Instance->m_announcedLv = 3;
    XwPlayer::Instance->m_lv = 9;
    XwPlayer::Instance->m_tired = 80;
    XwUserAccountUpgradeWindow::Create();
    game.Frames(2);
    CHECK_EQ(game.Texts("Panel/Old"), Strings{"3"});
    game.ExpectShown("50");                                            // the stamina before: each level-up has added 5
    game.ExpectShown(XwFunctionOpenDataMgr::GetOpenBuildingName(50));  // from level 9 on
    game.ExpectShown(                                                  // from level 6 on
        Text("LEVEL_UP_WAY", Text("HUD_RESEARCH"), XwFunctionOpenDataMgr::GetOpenBuildingName(45)));
}

TEST("A feature that opened with a sweep's experience appears above the sweep's result") {
    Game game;
    game.server.player.info.level = XwFunctionOpenDataMgr::GetOpenFunctionLv(XwFunctionOpen::E_TREASURE_HUNT);
    game.LogIn();
    --XwPlayer::Instance->m_announcedLv;
    XwSweep::Create({.wipeResults = {{}}});
    game.Wait(2);
    game.Tap(XwFunctionOpenDataMgr::GetOpenBuildingName(XwFunctionOpen::E_TREASURE_HUNT));
    game.Settle();
    game.TapAt("XwTreasure(Clone)/*/*/CloseButton");
}
