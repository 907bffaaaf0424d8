// The game inside a host application: login, payment, and the data that the host gets. Also the platform's
// configuration and URL encoding.
#include <nlohmann/json.hpp>

#include "Game.h"
#include "Host.h"
#include "HttpUtils.h"
#include "LoginServer.h"
#include "Messenger.h"
#include "Scenes.h"
#include "SdkFuncInfo.h"
#include "TestLog.h"
#include "XwAndroidSdkMgr.h"
#include "XwGame.h"
#include "XwLoginWindow.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwSdkMgr.h"
#include "game_session.h"
#include "login_server.h"
#include "mount_tables.h"
#include "payment_orders.h"

namespace {

// Records what the game calls, and answers as a test has prepared, by method.
struct Application : Host {
    std::map<std::string, Value> answers;
    std::map<std::string, std::vector<Value>> heard;
    Value Answer(std::string_view method, const std::vector<Value>& arguments) override {
        heard[std::string(method)] = arguments;
        const auto found = answers.find(std::string(method));
        return found == answers.end() ? Value() : found->second;
    }
    nlohmann::ordered_json Record(const std::string& method) {
        return nlohmann::ordered_json::parse(std::get<std::string>(heard.at(method).at(0)));
    }
};

struct Installed {
    std::shared_ptr<Application> host = std::make_shared<Application>();
    Installed() { Host::Install(host); }
    ~Installed() { Host::Install(nullptr); }
};

struct Hearing {
    int count = 0;
    void Hear() { ++count; }
    explicit Hearing(const EventId<>& event) : event(event) { Messenger::AddListener(event, this, &Hearing::Hear); }
    ~Hearing() { Messenger::RemoveListener(event, this, &Hearing::Hear); }
    const EventId<>& event;
};

}  // namespace

TEST("Without a host application, its functions return defaults, and purchases are refused with a text") {
    Game game;
    using Sdk = XwAndroidSdkMgr;
    CHECK_EQ(
        (Strings{Sdk::SdkGetChannelId(), Sdk::SdkGetCoverFileName(), Sdk::SdkGetPlatformData(), Sdk::SdkGetImei()}),
        (Strings{"Quarle", "login_bg", "", "000000"}));
    CHECK(!Sdk::SdkGetInnerAssetFile("x") && !XwSdkMgr::IsIphoneX());
    XwSdkMgr::GetOrderId(200100011, 6, "露珠", true);
    game.Settle();
    CHECK(game.ShowsText("PAYMENT_NOT_HERE"));
    CHECK_EQ(game.server.Last<CreateOrderCS>().ext, XwPlatformDataMgr::GetGameVersion());
}

TEST("Orders go to the host's payment, and one confirmation at a time is sent to the server") {
    Installed app;
    Game game;
    XwPlatformDataMgr::m_platformInfo.m_id = PlatformID::E_YING_YONG_BAO;
    app.host->answers["SdkGetChargingAuthParam"] = "paid";
    Hearing paid(XwMacro::CST_3RD_PARTY_CHARGING_SUCC);
    game.server.NextReply(CreateOrderSC{.orderId = 77, .ext = "e"}, CreateOrderCS::MESSAGE);
    XwSdkMgr::GetOrderId(5, 6, "露珠", true);
    game.Settle();
    const auto order = app.host->Record("AsyncRecharge");
    CHECK(order["orderId"] == "77" && order["goodId"] == "5" && order["price"] == "6" && order["extraData"] == "e");
    CHECK(order["isFirstPay"] == true && order["zoneName"] == "z1" && order.begin().key() == "orderId");

    XwAndroidSdkMgr::m_haveLogined = true;
    game.server.NextReply(VerifyOrderCS{}, VerifyOrderCS::MESSAGE);
    for (int i = 0; i < 2; ++i) Host::Notify("ChargingNotify", "Successful");
    game.Settle();
    CHECK_EQ(paid.count, 2);
    CHECK_EQ(game.server.Count(VerifyOrderCS::MESSAGE), 1);
    CHECK_EQ(game.server.Last<VerifyOrderCS>().ext, "paid");
    CHECK_EQ(std::get<std::string>(app.host->heard.at("deleteFromlocal").at(0)), "77");
}

TEST("Confirming an older order isn't mixed up with the order that is being paid") {
    Installed app;
    Game game;
    XwPlatformDataMgr::m_platformInfo.m_id = PlatformID::E_YING_YONG_BAO;
    game.LogIn();
    XwAndroidSdkMgr::m_haveLogined = true;
    game.server.NextReply(CreateOrderSC{.orderId = 77}, CreateOrderCS::MESSAGE);
    XwSdkMgr::GetOrderId(5, 6, "露珠", true);
    game.Settle();
    const auto confirmed = [&] {
        game.Settle();
        return std::pair(game.server.Last<VerifyOrderCS>().orderId,
                         std::get<std::string>(app.host->heard.at("deleteFromlocal").at(0)));
    };
    app.host->answers["GetRecordOrderInfo"] = R"({"order":"76"})";
    game.server.NextReply(VerifyOrderCS{}, VerifyOrderCS::MESSAGE);
    game.Wait(30.5f);
    CHECK(confirmed() == std::pair(int64_t(76), std::string("76")));
    game.server.NextReply(VerifyOrderCS{}, VerifyOrderCS::MESSAGE);
    Host::Notify("ChargingNotify", "Successful");
    CHECK(confirmed() == std::pair(int64_t(77), std::string("77")));

    XwGame::GobackToLoginWindow();
    game.Wait(60);
    CHECK_EQ(game.server.Count(VerifyOrderCS::MESSAGE), 2);  // not on the login screen
}

TEST("A login by the host leads to the login scene, and is announced once that is open") {
    Installed app;
    Game game;
    Hearing success(XwMacro::CST_3RD_PARTY_LOGIN_SUCC);
    Scenes::Load("City");
    Host::Notify("LoginNotify", "Successful|1");
    game.Frames(2);
    CHECK(success.count == 0 && XwSdkMgr::m_staAdultState == "1");
    CHECK(game.Until([&] { return success.count > 0; }));
    CHECK_EQ(Scenes::GetActiveName(), "LoginWindow");
    XwSdkMgr::m_staAdultState = "-1";
}

TEST("The key for push messages is sent again until the server accepts it") {
    Installed app;
    Game game;
    const int id = UpChannelIdCS::MESSAGE;
    game.server.NextError("not now", id);
    Host::Notify("GetPushKeyNotify", "key");
    game.Wait(11);
    game.Settle();
    CHECK_EQ(game.server.Count(id), 1);
    game.Wait(11);
    game.Settle();
    CHECK_EQ(game.server.Count(id), 2);
    game.Wait(60);
    game.Settle();
    CHECK_EQ(game.server.Count(id), 2);
    CHECK_EQ(game.server.Last<UpChannelIdCS>().channelId, "key");
}

TEST("The player data for the host names the selected server, or the first one") {
    Game game;
    const auto read = [](const std::string& text) { return nlohmann::ordered_json::parse(text); };
    const auto alone = read(SdkFuncSubmitDataInfo::Create("120"));
    CHECK(alone["serverId"] == "1" && alone["zoneName"] == "z1" && alone["extVal"] == "120" &&
          alone["vipExpPercent"] == "0");
    LoginServer::m_currSelectedServerInfo = ServerItem{.srvId = 5, .srvName = "云磨镇", .section = 2};
    const auto role = read(SdkFuncCreateRoleInfo::Create());
    CHECK(role["serverId"] == "5" && role["zoneId"] == "2" && role["zoneName"] == "云磨镇" && role["gender"] == "1");
    CHECK_EQ(read(SdkFuncPurchaseParamInfo::Create("", "", "", "", "", false))["zoneName"], "");
    CHECK_EQ(SdkFuncSubmitEvent::Create("RegSucc"),
             R"({"eventName":"RegSucc","eventType":"l","eventLevel":"4","eventParam":""})");
    LoginServer::m_currSelectedServerInfo = {};
}

TEST("A platform configuration sets the options that it lists and switches off all others") {
    const auto& info = XwPlatformDataMgr::m_platformInfo;
    const std::string required =
        "name = Quarle\nid=1501\n3rdUserSystem=true\nsetAccessToken=True\nsubmitDataWhenLogout=1\n";
    XwPlatformDataMgr::ParseConfig("");
    CHECK(info.m_showPrivacy && info.m_innerResEncryptKey == "wobur");
    XwPlatformDataMgr::ParseConfig(required +
                                   "// a comment\r\n\r\ndomain = http://a/?x=1\nReviewUI=none\ngoodIdPlatform=\n"
                                   "adVersion=  \nInnerLoginBg=a\\nb\nnotExistLogoutChannel=Quarle,, x\n");
    CHECK(info.m_is3rdUserSystem && !info.m_isSetAccessToken && info.m_isSubmitDataWhenLogout);
    CHECK(!info.m_showPrivacy && !info.m_showUserCert && !info.m_isLogoutCloseAccount &&
          info.m_innerResEncryptKey.empty());
    CHECK_EQ(XwPlatformDataMgr::GetLoginUrl(), "http://a/?x=1/home/Code");
    CHECK(info.m_reviewUiType == 0 && info.m_goodIdPlatform == "normal" && info.m_innerLoginBg == "a\nb");
    CHECK(!XwPlatformDataMgr::IsExistLogout());
    XwPlatformDataMgr::m_platformInfo = {};
}

TEST("Mounts have portraits on platforms that show new accounts other pictures, too") {
    Game game;
    XwPlatformDataMgr::m_platformInfo.m_isDoubleModels = true;
    XwPlatformDataMgr::m_staIsOldAccount = false;
    XwLoginWindow::ReadTables();
    for (const XwMountInfo* mount : XwPersonalityDataMgr::MountLocalInfos()) CHECK(!mount->m_headName.empty());
    XwPlatformDataMgr::m_platformInfo = {};
}

TEST("URL encoding and decoding") {
    CHECK_EQ(HttpUtils::UrlEncode("a b*~/-._铃"), "a+b%2A%7E%2F-._%E9%93%83");
    CHECK_EQ(HttpUtils::UrlDecode("a+b%2a%7E%E9%93%83%4%zz%"), "a b*~铃%4%zz%");
    CHECK_EQ(HttpUtils::Urlencode({{"a", "1&2"}, {"b", ""}}), "a=1%262&b=");
    CHECK(HttpUtils::Urldecord("a=1=x&b&c=%61") == std::map<std::string, std::string>{{"a", "1"}, {"c", "a"}});
}
