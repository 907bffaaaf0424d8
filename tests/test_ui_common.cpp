#include "AsyncLoadingScene.h"
#include "Files.h"
#include "JoystickCross.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "Scenes.h"
#include "TestLog.h"
#include "TestWindow.h"
#include "VnMapDataMgr.h"
#include "XwAppManager.h"
#include "XwAtlasResMgr.h"
#include "XwBigQueryWindow.h"
#include "XwCheckPointTips.h"
#include "XwComeResourceWindow.h"
#include "XwComeUpTipsWindow.h"
#include "XwCommon.h"
#include "XwEndlessScrollView.h"
#include "XwFadeInOutWindow.h"
#include "XwLoadResWaitingWindow.h"
#include "XwLockScreenWindow.h"
#include "XwMarqueeWindow.h"
#include "XwPlatformDataMgr.h"
#include "XwPopupWindow.h"
#include "XwShowBoxReward.h"
#include "XwTaskFinishTips.h"
#include "XwUICursor.h"
#include "XwUIPopupList.h"
#include "items.h"
#include "named_currencies.h"
#include "named_places.h"

namespace {

// A window with the game's own templates in it.
struct Window {
    explicit Window(const std::string& content = "") : window(content) {}
    static void Wait(float seconds) { TestWindow::Frames(int(std::nearbyint(seconds / 0.02f))); }
    TestWindow window;
};

template <class T>
bool Shows() {
    return IsActive(Engine::FindOne<T>());
}

Strings TextsBelow(const Ref<Object>& object) {
    Strings texts;
    for (const auto& label : object->GetAllBelow<KitLabel>()) texts.push_back(label->GetText());
    return texts;
}

constexpr int DROP_OF_ONE_KIND = 650021;

}  // namespace

TEST("The joystick turns touches into an axis, and stays locked until every lock is lifted") {
    Window stage("<Joystick at='-400 -100' radius='100'/>");
    auto& stick = stage.window.Get<JoystickCross>();
    int held = 0, ended = 0;
    const Callback<JoystickCross&> hold(&stick, [&] { ++held; }), end(&stick, [&] { ++ended; });
    JoystickCross::On_JoystickHolding.Add(hold);
    JoystickCross::On_JoystickMoveEnd.Add(end);
    const auto press = [&](Vec2 at, int finger) {
        Touch::Down(TestWindow::Pixel(at), finger);
        TestWindow::Frames();
    };
    const auto release = [&](Vec2 at, int finger) {
        Touch::Up(TestWindow::Pixel(at), finger);
        TestWindow::Frames();
    };
    press({500, 300}, 0);  // another finger is on a button
    press({-350, -100}, 1);
    CHECK_EQ(stick.GetJoystickAxis(), (Vec2{0.5f, 0}));
    CHECK_EQ(stick.Axis2Angle(true), 90.0f);
    Touch::Move(TestWindow::Pixel({-400, 400}), 1);
    TestWindow::Frames(3);
    CHECK_EQ(stick.GetJoystickAxis(), (Vec2{0, 1}));
    CHECK_EQ(held, 4);

    const std::string first = stick.ForbidJosystick(), second = stick.ForbidJosystick();
    TestWindow::Frames(3);
    CHECK_EQ(held, 4);
    release({-400, 400}, 1);  // released while locked: the player must not walk on afterwards
    stick.ActivizeJosystick(first);
    CHECK(stick.IsForBid());
    press({-350, -100}, 1);
    release({-350, -100}, 1);
    stick.ActivizeJosystick(second);
    TestWindow::Frames(3);
    CHECK(!stick.IsForBid());
    CHECK_EQ(held, 4);
    CHECK_EQ(ended, 1);
    CHECK_EQ(stick.GetJoystickAxis(), Vec2());

    press({-350, -100}, 1);
    stage.window.root->SetActive(false);  // as when a battle begins
    release({-350, -100}, 1);
    stage.window.root->SetActive(true);
    TestWindow::Frames(3);
    CHECK_EQ(std::pair(held, ended), std::pair(5, 2));
    JoystickCross::On_JoystickHolding.Remove(hold);
    JoystickCross::On_JoystickMoveEnd.Remove(end);
}

TEST("A long list has only the visible cells, wherever it is scrolled and however long it is") {
    Window stage("<Node name='Place'/>");
    const auto list = XwEndlessScrollView::Create({.m_maxSubItem = 103,
                                                   .m_maxColShow = 5,
                                                   .m_maxRowShow = 3,
                                                   .m_itemHeight = 100,
                                                   .m_subItemWidth = 100,
                                                   .m_clipRegion = {0, 0, 500, 300},
                                                   .m_onSubItemUpate =
                                                       [](Object& row, int index) {
                                                           Object& cell = Object::Create(std::to_string(index), row);
                                                           cell.Add<KitWidget>();
                                                           return Ref<Object>(cell);
                                                       }},
                                                  stage.window.Find("Place"));
    const auto cells = [&] {
        std::vector<int> all;
        for (Object* row : list->GetObject().Find("Rows")->GetChildren())
            for (Object* cell : row->GetChildren()) all.push_back(std::stoi(cell->GetName()));
        std::sort(all.begin(), all.end());
        return std::pair(all.empty() ? -1 : all.front(), int(all.size()));
    };
    CHECK_EQ(cells(), std::pair(0, 20));  // one row more than fits
    list->Refresh(103, 10);
    TestWindow::Frames();
    CHECK_EQ(cells().second, 20);
    CHECK(cells().first == 45 || cells().first == 50);
    list->Refresh(103, 99);  // beyond the end; the last row has 3 cells
    CHECK_EQ(cells(), std::pair(85, 18));
    list->Refresh(11);
    CHECK_EQ(cells(), std::pair(0, 11));
    list->Refresh(0);
    CHECK_EQ(cells(), std::pair(-1, 0));
}

TEST("The cursor carries a single copy of a slot, which can't be tapped and isn't animated") {
    Window stage(
        "<Sprite name='Slot' sprite='Common/slot_1' at='100 0'><KitBox/><KitTweenScale to='2 2'/><Label "
        "text='7'/></Sprite>");
    const Ref<Object> slot = stage.window.Find("Slot");
    Touch::Move(TestWindow::Pixel({-200, 50}));
    TestWindow::Frames();
    XwUICursor::Set(slot);
    XwUICursor::Set(slot);
    const Ref<Object> place = Engine::FindOne<XwUICursor>()->GetObject().FindDeep("Copy");
    CHECK_EQ(place->GetChildCount(), 1);
    CHECK_EQ(place->GetLocalPosition().Flat(), (Vec2{-200, 50}));
    TestWindow::Frames(60);
    CHECK_EQ(place->GetChild(0).GetLocalScale().x, 1.2f);
    CHECK(!place->GetBelow<KitBox>(true));
    CHECK_EQ(TextsBelow(place), Strings{"7"});
    Messenger::Broadcast(XwMacro::CST_ONCLICK_EXT_PROC);
    CHECK_EQ(place->GetChildCount(), 0);
}

TEST("Choosing the selected sort order again reverses it") {
    Window stage("<Node name='Place'/>");
    struct Case {
        int start;
        std::vector<int> taps, told;
    };
    for (const Case& c : {Case{0, {2, 2, 1, 2}, {2, 6, 1, 6}}, Case{6, {2, 0}, {2, 4}}, Case{3, {3, 3}, {7, 3}}}) {
        std::vector<int> told;
        const auto list = XwUIPopupList::Create(
            {"a", "b", "c", "d"}, [&](int order) { told.push_back(order); }, stage.window.Find("Place"), {}, 1,
            c.start);
        for (const int entry : c.taps) list->OnChoose(entry);
        CHECK_EQ(told, c.told, c.start);
        Destroy(list->GetObject());
    }
}

TEST("Loading a scene ends only once the world's map is loaded") {
    Window stage;
    int finished = 0;
    Component& host = stage.window.root->Add<KitWidget>();
    stage.window.root->SurviveSceneLoads();
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE_FINISH, Callback<>(&host, [&] { ++finished; }));
    VnMapDataMgr::m_mapLoadComplete = false;
    CHECK(AsyncLoadingScene::LoadingScene("City", true));
    CHECK(!AsyncLoadingScene::LoadingScene("main", false));
    const auto window = Engine::FindOne<AsyncLoadingScene>();
    TestWindow::Frames();
    CHECK_EQ(TextsBelow(window->GetObject()).back(), "1%");
    Window::Wait(2);
    CHECK_EQ(Scenes::GetActiveName(), "City");
    CHECK_EQ(TextsBelow(window->GetObject()).back(), "100%");
    CHECK_EQ(finished, 0);
    VnMapDataMgr::m_mapLoadComplete = true;
    Window::Wait(0.1f);
    CHECK_EQ(finished, 1);
    CHECK(AsyncLoadingScene::mStaIsLoadingNow);
    Window::Wait(1.2f);
    CHECK(!window);
    CHECK(!AsyncLoadingScene::mStaIsLoadingNow);
    Scenes::Load("main");
}

TEST("A notice stays visible for as long as it takes to read") {
    Window stage;
    for (const auto& [note, isLong] :
         {std::pair("好。", false), std::pair("它先住进铃棚，想带上它，去那儿叫。", true)}) {
        XwPopupWindow::ShowPopupWindow(note);
        Window::Wait(2.5f);
        CHECK_EQ(Shows<XwPopupWindow>(), isLong);
    }
}

TEST("Waiting windows and fades end by themselves") {
    Window stage;
    XwLoadResWaitingWindow::ShowWaitingWindow(2);
    Window::Wait(0.4f);
    const auto panel = Engine::FindOne<XwLoadResWaitingWindow>()->GetObject().GetBelow<KitPanel>();
    CHECK_EQ(panel->GetAlpha(), 1.0f);
    Window::Wait(2.4f);
    CHECK(Shows<XwLoadResWaitingWindow>());
    Window::Wait(0.4f);
    CHECK(!Shows<XwLoadResWaitingWindow>());
    XwLoadResWaitingWindow::ShowWaitingWindow(2);
    XwLoadResWaitingWindow::DecDuration(2.5f);
    CHECK(!Shows<XwLoadResWaitingWindow>());

    Time::SetScale(0);  // also while the game is paused
    XwFadeInOutWindow::CreateDefaultFadeIn(XwFadeInOutWindow::E_BLACK);
    Window::Wait(0.4f);
    CHECK(Shows<XwFadeInOutWindow>());
    Window::Wait(0.2f);
    CHECK(!Shows<XwFadeInOutWindow>());
}

TEST("A question with a long text closes once its asker is destroyed, even if it was still opening") {
    Window stage;
    Object& asker = Object::Create("asker");
    XwBigQueryWindow::ShowQueryWindow("", "a long walk?", "", "", Callback<>(&asker, [] {}), {});
    Window::Wait(0.02f);
    Destroy(asker);
    Window::Wait(0.5f);
    CHECK(!Shows<XwBigQueryWindow>());
}

TEST("A press while the screen is locked takes effect after the lock, released or not") {
    const Window stage(
        R"(<Node name="buy" size="50 50"><KitBox/></Node><Node name="stick" at="200 0" size="50 50"><KitBox/></Node>)");
    int bought = 0;
    bool isRunning = false;
    const Object& root = *stage.window.root;
    root.FindDeep("buy")->Get<KitBox>()->onClick = [&](Object&) { ++bought; };
    root.FindDeep("stick")->Get<KitBox>()->onPress = [&](Object&, bool down) { isRunning = down; };
    const Vec2 at = TestWindow::Pixel({}), stick = TestWindow::Pixel({200, 0});
    for (const int finger : {0, 1})
        for (const bool letsGoEarly : {true, false}) {
            bought = 0;
            Touch::Down(stick, 1 - finger);
            stage.Wait(0.1f);
            XwLockScreenWindow::CreateListening(0.5f);
            stage.Wait(0.3f);
            Touch::Move(at, finger);
            Touch::Down(at, finger);
            if (letsGoEarly) Touch::Up(at, finger);
            stage.Wait(0.1f);
            CHECK_EQ(bought, 0);
            stage.Wait(0.2f);
            if (!letsGoEarly) Touch::Up(at, finger);
            stage.Wait(0.1f);
            CHECK_EQ(bought, 1);
            Touch::Up(stick, 1 - finger);
            stage.Wait(0.1f);
            CHECK(!isRunning && !Touch::IsDown());
        }
}

TEST("A screen lock that begins while a battle is paused doesn't block the button to go on") {
    const Window stage(R"(<Node name="goOn" size="50 50"><KitBox/></Node>)");
    int taps = 0;
    stage.window.root->FindDeep("goOn")->Get<KitBox>()->onClick = [&](Object&) { ++taps; };
    const auto tap = [&] {
        stage.Wait(0.6f);
        Touch::Tap(TestWindow::Pixel({}));
        stage.Wait(0.1f);
    };
    Time::SetScale(0);
    XwLockScreenWindow::Create(1);
    tap();
    CHECK_EQ(taps, 1);
    Time::SetScale(1);
    tap();
    CHECK_EQ(taps, 1);
    tap();
    CHECK_EQ(taps, 2);
}

TEST("Rewards show picture, quality, name and amount, and closing them sends an event") {
    Window stage("<BoxReward/><Node name='Row'/>");
    Strings told;
    Component& host = stage.window.Get<XwShowBoxReward>();
    Messenger::AddListener(XwMacro::CST_BACKPACK_REWARD_CLOSE, Callback<bool>(&host, [&] { told.push_back("panel"); }));
    XwShowBoxReward::CreatWindow({{.itemId = Named::GOLD, .itemCount = 30}});
    const Ref<Object> popup = Engine::Find("XwComeShowReward(Clone)");
    const Ref<Object> icon = popup->FindDeep("XwItemIcon(Clone)");
    CHECK_EQ(icon->FindDeep("IconSprite")->Get<KitSprite>()->GetSpriteName(), std::to_string(Named::GOLD));
    CHECK_EQ(icon->FindDeep("AmountLabel")->Get<KitLabel>()->GetText(), "30");
    CHECK_EQ(icon->FindDeep("NameLabel")->Get<KitLabel>()->GetText(), "[58637d]麦币[-]");
    popup->GetBelow<XwShowBoxReward>()->OnCloseButton();
    CHECK(!popup);
    stage.window.Get<XwShowBoxReward>().OnCloseButton();
    CHECK_EQ(told, Strings{"panel"});

    Object& row = stage.window.Find("Row");
    CHECK_EQ(XwCommon::CreateAwardView(1, 90, 0, row)->GetChildCount(), 0);  // this drop list doesn't exist
    CHECK_EQ(XwCommon::CreateAwardView(DROP_OF_ONE_KIND, 90, 0, row)->GetChild(0).GetLocalPosition().x, 0.0f);
    CHECK_EQ(XwCommon::CreateAwardView(DROP_OF_ONE_KIND, 90, 1, row)->GetChild(0).GetLocalPosition().x, 45.0f);
}

TEST("Tips of areas and tasks are shown one at a time, and none stays") {
    Window stage("<CheckPointTips/><TaskFinishTips/>");
    auto& area = stage.window.Get<XwCheckPointTips>();
    auto& task = stage.window.Get<XwTaskFinishTips>();
    area.ShowTips(Named::SOFT_SLOPE);
    for (int i = 0; i < 2; ++i) task.ShowTips({.questId = 1, .questName = "first"});  // the second one is ignored
    task.ShowTips({.questId = 2, .questName = "second"});
    task.RemoveTask({.questId = 2});
    CHECK_EQ(XwTipsBase::m_showCount, 2);
    CHECK(area.IsDisPlay() && !task.IsDisPlay());
    Window::Wait(1);
    area.ShowTips(Named::BARLEY_FIELD);
    CHECK(!area.IsDisPlay());  // slides out first, then in with the new name
    Window::Wait(0.4f);
    CHECK(!task.IsDisPlay() || !area.IsDisPlay());
    Window::Wait(6);
    CHECK(!area.IsDisPlay() && !task.IsDisPlay());
    CHECK_EQ(XwTipsBase::m_showCount, 0);

    task.ShowTips({.questId = 3});
    area.ShowTips(Named::SOFT_SLOPE);
    Window::Wait(1);
    CHECK(!task.IsDisPlay());
    const Vec3 shown = area.GetObject().GetLocalPosition();
    stage.window.root->SetActive(false);  // as when the main screen is hidden
    CHECK_EQ(XwTipsBase::m_showCount, 0);
    stage.window.root->SetActive(true);
    Window::Wait(0.5f);
    CHECK(area.GetObject().GetLocalPosition().y > shown.y + 200);
    Window::Wait(0.7f);
    CHECK(task.IsDisPlay());
    stage.window.root->SetActive(false);
    stage.window.root->SetActive(true);
    Window::Wait(0.7f);
    CHECK(task.IsDisPlay());  // the player hadn't had the time to read it
    Window::Wait(3);
    CHECK(!task.IsDisPlay());

    XwShowBoxReward::CreatWindow({{.itemId = Named::GOLD, .itemCount = 30}});  // a small window covers tips, too
    task.ShowTips({.questId = 4});
    Window::Wait(1);
    CHECK(!task.IsDisPlay());
    Destroy(Engine::Find("XwComeShowReward(Clone)"));
    Window::Wait(0.7f);
    CHECK(task.IsDisPlay());
}

TEST("Scrolling news wait while a battle hides them") {
    const Window stage;
    XwMarqueeWindow::Create("甲", 1);
    Messenger::Broadcast(XwMacro::CST_BATTLE_OPEN_SCENE);
    Window::Wait(30);
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    Window::Wait(1);
    CHECK_EQ(TextsBelow(Engine::FindOne<XwMarqueeWindow>()->GetObject()), Strings{"甲"});
}

TEST("Gained items float up line by line, and the countdown calls back every second") {
    Window stage;
    XwComeResourceWindow::AddTipContent({"[0b852e]a[-] 1", "b", "c"}, {Named::GOLD, 0, 0});
    const Ref<Object> tips = Engine::FindOne<XwComeResourceWindow>()->GetObject().FindDeep("Tips");
    Window::Wait(0.9f);
    CHECK_EQ(TextsBelow(tips), (Strings{"[0b852e]a[-] 1", "b"}));
    CHECK(tips->GetChild(0).GetLocalPosition().y > tips->GetChild(1).GetLocalPosition().y);
    Window::Wait(3.5f);
    CHECK(!Shows<XwComeResourceWindow>());
    XwComeResourceWindow::AddTipContent("d", 0);
    Window::Wait(0.5f);
    CHECK_EQ(TextsBelow(tips), Strings{"d"});

    int beats = 0, ends = 0;
    XwComeUpTipsWindow::AddTipContent(9, {}, [&] { ends += 100; });
    XwComeUpTipsWindow::AddTipContent(
        3, [&] { ++beats; }, [&] { ++ends; });
    Window::Wait(3);
    CHECK_EQ(std::pair(beats, ends), std::pair(3, 0));
    Window::Wait(0.2f);
    CHECK_EQ(std::pair(beats, ends), std::pair(3, 1));
    CHECK(!Shows<XwComeUpTipsWindow>());
}

TEST("A malicious server can't use up the client's memory with received items") {
    Window stage;
    for (int i = 0; i < 100'000; ++i) XwComeResourceWindow::AddTipContent("a", 0);
    for (int i = 0; i < 4000; ++i) Engine::Frame(0.25f);
    CHECK(!Shows<XwComeResourceWindow>());
}

TEST("A new window is drawn above other windows, but never above messages") {
    Window stage(
        "<Sprite name='Button' sprite='Common/btn_blue'><Label/><Sprite name='RedPoint' hidden='1'/></Sprite>");
    const auto depth = [] { return Engine::FindOne<RuleWindow>()->GetObject().GetBelow<KitCamera>()->GetDepth(); };
    for (const auto& [other, expected] : {std::pair(7, 7), {-5, 0}, {101, 0}}) {
        stage.window.Get<KitCamera>().SetDepth(other);
        RuleWindow::Create("text");
        CHECK_EQ(depth(), expected);
        Engine::FindOne<RuleWindow>()->OnClickClose();
    }

    auto& button = stage.window.Get<KitSprite>("Button");
    XwCommon::SetButtonState(button, XwCommon::BTN_STATE_GRAY, "wait", true);
    CHECK(button.IsGray() && button.GetObject().Find("RedPoint")->IsActive());
    XwCommon::SetButtonState(button, XwCommon::BTN_STATE_CONFIRM, "go");
    CHECK(!button.IsGray() && !button.GetObject().Find("RedPoint")->IsActive());
    CHECK_EQ(button.GetSpriteName(), "btn_bg_red");
    CHECK_EQ(TextsBelow(button.GetObject()), Strings{"go"});
}

TEST("A missing creature picture is replaced by a common one, and logged as an error") {
    TestLog log;
    const auto size = [](const char* name) {
        const ImagePtr image = ResourceMgr::CreateCharacterAvatarTexture(name);
        return image ? image->GetSize().width : 0;
    };
    CHECK_EQ(size("VNP_Monster_1011_00_Follow"), 128);
    CHECK_EQ(log.Errors(), 0);
    CHECK_EQ(size("vnp_monster_7777_00_follow"), 128);
    CHECK_EQ(size("vnp_monster_7777_00_back"), 64);
    CHECK_EQ(size("vnp_monster_7777"), 0);
    CHECK_EQ(log.Errors(), 3);
}

TEST("Small components show, hide, move and turn objects after some time") {
    Window stage(R"(<Node name="A"><ActiveAfterTime delay="1"/><Node ref="m_whichOne" name="Later"/></Node>
        <Node name="B"><UnactiveAfterTime lifetime="1"/><Node ref="m_whichOne" name="Sooner"/></Node>
        <Node name="Cloud"><XwLoopFlying m_endPos="30 0"/></Node><Node name="Offer"><XwTweenScaleInOut/></Node>
        <Node name="Once"><XwTeXiaoOver/></Node><Sprite name="Arrow" size="40 40"><KitBox/><XwUIButtonFold/></Sprite>)");
    const auto shown = [&] {
        std::string names;
        for (const char* name : {"Later", "Sooner", "Once"})
            if (stage.window.Find(name).IsActive()) names += name[0];
        return names;
    };
    CHECK_EQ(shown(), "SO");
    Window::Wait(1.1f);
    CHECK_EQ(shown(), "L");
    Object &cloud = stage.window.Find("Cloud"), &offer = stage.window.Find("Offer");
    CHECK(cloud.GetLocalPosition().x > 20 && offer.GetLocalScale().x == 1);
    offer.SetActive(false);
    offer.SetActive(true);
    CHECK(offer.GetLocalScale().x < 1);  // the animation starts again each time
    stage.window.Find("Once").SetActive(true);
    Window::Wait(0.5f);
    stage.window.Find("Once").SetActive(false);
    stage.window.Find("Once").SetActive(true);
    Window::Wait(0.7f);
    CHECK_EQ(shown(), "LO");
    CHECK(cloud.GetLocalPosition().x < 20);
    for (const float angle : {315.0f, 0.0f}) {
        stage.window.Find("Arrow").Get<KitBox>()->Click();
        Window::Wait(0.3f);
        CHECK_EQ(stage.window.Find("Arrow").GetLocalAngles().z, angle);
    }
}

TEST("Store reviews show other pictures and portraits, including those just downloaded") {
    const auto add = [](const std::string& place) {
        Files::Write("/AssetBundles/Atlases/" + place + ".png",
                     *Files::Read("/AssetBundles/Atlases/Common.assetbundle/coin.png"));
    };
    KitSprite& sprite = Object::Create("Sprite").Add<KitSprite>();
    const auto shown = [&](const std::string& atlas, const std::string& name) {
        sprite.SetSprite("", "");
        sprite.SetSprite(atlas, name);
        return sprite.GetAtlasName() + "/" + sprite.GetSpriteName();
    };
    const std::string affix = "_" + std::to_string(XwPlatformDataMgr::GetReviewUiType());
    add("Common.assetbundle/star" + affix);
    add("CharacterPortrait_bak_01_Atlas.assetbundle/somebody");
    XwAtlasResMgr::LoadAllAtlasRes();
    CHECK_EQ(shown("Common", "star"), "Common/star");
    CHECK_EQ(XwAtlasResMgr::GetCharacterPortraitAtlas("somebody"), "CharacterPortrait_01_Atlas");
    XwAppManager::m_staIsApCheck = true;
    CHECK_EQ(shown("Common", "star"), "Common/star" + affix);
    CHECK_EQ(shown("Common", "coin"), "Common/coin");
    CHECK_EQ(XwAtlasResMgr::GetCharacterPortraitAtlas("somebody"), "CharacterPortrait_bak_01_Atlas");
    CHECK_EQ(XwAtlasResMgr::GetCharacterPortraitAtlas("nobody"), "CharacterPortrait_01_Atlas");
    XwAtlasResMgr::DeleteAllExternalAtlases();
    XwAtlasResMgr::LoadAllAtlasRes();
    CHECK_EQ(XwAtlasResMgr::GetCharacterPortraitAtlas("somebody"), "CharacterPortrait_01_Atlas");
    XwAppManager::m_staIsApCheck = false;
    Engine::Reset();
}
