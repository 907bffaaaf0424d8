// Notices, scrolling news, the privacy agreement and the real name check.
#include "Engine.h"
#include "Game.h"
#include "KitLabel.h"
#include "LoginData.h"
#include "LoginServer.h"
#include "RequestTest.h"
#include "Settings.h"
#include "Texts.h"
#include "XwFileUtils.h"
#include "XwMarqueeWindow.h"
#include "XwNoticeWindowData.h"
#include "XwNoticesWindow.h"
#include "XwPrivacyWindow.h"
#include "XwSystemInfo.h"
#include "XwUserAccount.h"
#include "XwUserCertificationWindow.h"
#include "XwUserDataMgr.h"
#include "login_server.h"

TEST("Notices are shown one after the other, but not those without a picture or of another type") {
    Game game;
    XwNoticeWindowData::SetNoticeList({{.url = "", .desplayType = 1},
                                       {.url = "null", .desplayType = 1},
                                       {.url = "map_01_01", .desplayType = 1},
                                       {.url = "map_08_01", .desplayType = 2},
                                       {.url = "vnp_battleMap_lake", .desplayType = 1}});
    CHECK_EQ(XwNoticeWindowData::Instance->m_noticeList.size(), 3u);
    XwNoticesWindow::Create();
    for (int shown = 0; shown < 2; ++shown) game.TapAt("CancelBtn");
    CHECK(!game.Visible("CancelBtn") && !XwNoticeWindowData::IsExistNoctice());
}

TEST("Scrolling news items are shown one at a time, as often as requested") {
    Game game;
    XwMarqueeWindow::Create("甲", 2);
    XwMarqueeWindow::Create("乙", 0);
    XwMarqueeWindow::Create("丙", -1);
    std::string runs;  // a new run starts at the right end
    float before = 0;
    for (int i = 0; i < 1800; ++i) {
        game.Frames();
        const Refs<Object> line = game.Find("Bar/Line");
        if (line.empty()) break;
        const float x = line[0]->GetLocalPosition().x;
        if (x > before) runs += line[0]->Get<KitLabel>()->GetText();
        before = x;
    }
    CHECK_EQ(runs, "甲甲乙");
    CHECK(!game.Visible("Bar"));
}

TEST("A login shows news only to returning players and only once, but always how friends can join") {
    RequestTest asker;
    Server& server = asker.game.server;
    LoginData& logins = server.Edit<LoginData>();
    logins.news = "new";
    const auto getNotice = [&] {
        asker.Ask(LoginWCS{.account = "mill", .rapid = true});
        return asker.Get<LoginWSC>().notice;
    };
    CHECK_EQ(getNotice(), "");
    server.CreateAvatar(server.GetPlayer("guest:mill"), "小麦", "VN2_Hero_Mai");
    CHECK_EQ(getNotice(), "new");
    CHECK_EQ(getNotice(), "");
    logins.invitation = "join";
    CHECK(getNotice().ends_with("join"));
    ++logins.newsNumber;
    CHECK(getNotice().ends_with("join\nnew"));
}

TEST("A server that sends thousands of news items and notices doesn't fill the memory with them") {
    constexpr int MANY = 1000;
    Game game;
    XwNoticeWindowData::SetNoticeList(std::vector<Advertisement>(MANY, {.url = "map_01_01", .desplayType = 1}));
    CHECK_EQ(XwNoticeWindowData::Instance->m_noticeList.size(), 100u);
    for (int i = 1; i <= MANY; ++i) XwMarqueeWindow::Create(std::to_string(i), 0);
    std::set<std::string> shown;
    for (int i = 0; i < 5000; ++i) {
        Engine::Frame(0.25f);
        for (const std::string& line : game.Texts("Bar/Line")) shown.insert(line);
    }
    CHECK(shown.size() == 100 && shown.contains("1000"), shown.size());  // the latest ones
}

TEST("The privacy agreement needs a tick on both pages, once for each account") {
    Game game;
    static int s_agreed;
    s_agreed = 0;
    LoginServer::accountId = 31;
    XwPrivacyWindow::Create([] { ++s_agreed; }, XwPrivacyWindow::BOTH);
    game.TapText("PRIVACY_AGREE");
    CHECK(game.Shows(Text("PRIVACY_TICK_FIRST", Text("READ_PRIVACY"))) && game.ShowsText("PRIVACY_USER"));
    game.Wait(3);
    for (const char* next : {"PRIVACY", ""}) {
        CHECK(s_agreed == 0 && !XwUserDataMgr::IsConfirmPrivacy());
        game.TapAt("Agree");
        game.TapText("PRIVACY_AGREE");
        if (*next) CHECK(game.ShowsText(next));
    }
    CHECK(s_agreed == 1 && XwUserDataMgr::IsConfirmPrivacy() && !game.Visible("AgreeBtn"));
}

TEST("The privacy policy names everything that the client tells servers about this device") {
    const std::map<std::string, const char*> words = {
        // by the beginning of a part of the device's description
        {"deviceName", "名字"}, {"deviceModel", "型号"}, {"deviceUI", "识别码"}, {"gpu", "显卡"},   {"cpu", "处理器"},
        {"sysMem", "内存"},     {"OS", "系统版本"},      {"dpi", "屏幕"},        {"screen", "屏幕"}};
    for (const char* file : {"/Xml/RC2/PrivacyText.rc2", "/Xml/RC2/PrivacyText_1.rc2"}) {
        const std::string policy = XwFileUtils::ReadXmlFile(file, false);
        for (const std::string& part : SplitText(XwSystemInfo::GetInfo(), "&")) {
            const auto word = std::ranges::find_if(words, [&](const auto& w) { return part.starts_with(w.first); });
            CHECK(word != words.end() && policy.find(word->second) != policy.npos, file, part);
        }
    }
}

TEST("A friend's server can't have players asked for their real names") {
    for (const char* whose : {"", " hers"}) {
        Game game(Game::AT_THE_START);
        game.server.Get<LoginData>().wantsRealNames = true;
        XwUserAccount::friendsServer = whose;
        game.TapText("LOGIN_QUICK_PLAY");
        CHECK_EQ(game.Visible("CertificationBtn"), !*whose);
    }
}

TEST("The window for the real name stays open until the server accepts the name") {
    Game game;
    XwUserCertificationWindow::Create();
    game.Type("Body/Name", "麦小满");
    game.Type("Body/Id", "12");
    game.TapText("CERT_SEND");
    CHECK(game.Visible("CertificationBtn") && game.Shows("姓名或证件号不对。"));
    game.Type("Body/Id", "110101200001011234");
    game.TapText("CERT_SEND");
    CHECK(!game.Visible("CertificationBtn"));
    CHECK_EQ(game.server.Last<RealNameAuthenticationWCS>().realName, "麦小满");
}
