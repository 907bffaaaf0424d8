// Navigation: every button and link opens something, which can be closed again.
#include "Buying.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "KitAtlas.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitPanel.h"
#include "KitRoot.h"
#include "KitSprite.h"
#include "KitToggle.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "PetHomeLandCityUi.h"
#include "SampleHousehold.h"
#include "SharedTables.h"
#include "Tasks.h"
#include "Template.h"
#include "TestLog.h"
#include "Touch.h"
#include "World.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterPage.h"
#include "XwCityMainUICtrl.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwHudButton.h"
#include "XwItemDataMgr.h"
#include "XwLearningMachine.h"
#include "XwMainPlayerController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwQuarterlyPass.h"
#include "XwSceneDataMgr.h"
#include "XwShowInfoItem.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"
#include "XwUserAccountUpgradeWindow.h"
#include "feature_opening_tables.h"
#include "item_tables.h"
#include "named_currencies.h"
#include "named_places.h"
#include "personality_root.h"
#include "property_root.h"
#include "task_tables.h"

namespace {

// Links whose names appear nowhere in what they open.
constexpr std::string_view WITHOUT_NAME[] = {
    "草里碰",      // opens the map, which shows where creatures live
    "行脚摊",      // has another title while the pedlar is away
    "云磨坊过招",  // opens the list of rings
    "借来打",      // asks first whether to pay
    "打到晚",      // the player walks to the NPC who runs it
    "练功棚",      // says that it is empty before the first fight
    // Pages of the creatures' window:
    "换成色",
    "吃补",
    "闲话簿",
    "门道",
    "镶石",
    "纹样",
};

// A player in the town who owns everything and may open everything.
struct NavigationTest : Game {
    NavigationTest() {
        EndStory(server.player);
        JoinGuild(server, GetGuilds(server).front(), server.player.info.id, Guild::PRESIDENT);
        server.player.Get<World>() = {.area = Named::TOWN};
        OpenPayments(*this);
        LogIn();
        MakeAdvancedPlayer(*this);
        Wait(3);
        Settle();
        home = GetVisibleWindows();
    }
    Strings home;
    int m_area = Named::TOWN;
    TestLog log;

    // Returns the names of all visible windows, without those of the map.
    Strings GetVisibleWindows() {
        Strings standing;
        for (Object* root : Engine::GetRoots())
            if (root->IsActive() && root->Get<KitRoot>() && !root->Get<XwChampionLoadMgr>())
                standing.push_back(root->GetName());
        for (Object* window : XwUISystem::Instance->parentTran->GetChildren())
            if (window->IsActive()) standing.push_back(window->GetName());
        std::ranges::sort(standing);
        return standing;
    }
    bool TouchBox(const Ref<KitBox>& box) {
        const auto camera = box ? box->GetObject().GetAbove<KitCamera>() : Ref<KitCamera>();
        if (!camera) return false;
        const Rect area = box->GetArea();
        const Vec3 point =
            camera->WorldToScreen(box->GetObject().ToWorld({area.x + area.width / 2, area.y + area.height / 2, 0}));
        const Vec2 pixel{point.x, point.y};
        if (!(Touch::FindAt(pixel) == box)) return false;
        TouchAt(pixel);
        return true;
    }
    void TouchAt(Vec2 pixel) {
        Touch::Down(pixel);
        Touch::Up(pixel);
        Settle();
        Wait(0.5f);
        Settle();
    }
    // Closes the top window as players do: by its close or cancel button, or by a touch outside.
    void CloseTopWindow() {
        for (const char* name : {"CloseButton", "CancelButton", "Cancel"})
            for (const auto& button : Find(name))
                if (TouchBox(button->Get<KitBox>())) return;
        TouchAt({4, 4});
    }
    // Returns whether any text contains the name, or the name contains the window's title.
    bool ShowsName(const std::string& name) {
        if (std::ranges::count(WITHOUT_NAME, name)) return true;
        const auto has = [](const std::string& text, const std::string& part) { return text.find(part) != text.npos; };
        return std::ranges::any_of(Texts("*"), [&](const auto& text) { return has(text, name); }) ||
               std::ranges::any_of(Texts("Title/*"), [&](const auto& title) { return has(name, title); });
    }
    void OpenAndClose(const std::string& way, const std::function<void()>& go, const std::string& name = "") {
        go();
        Settle();
        Wait(0.5f);
        Settle();
        if (!name.empty()) CHECK(ShowsName(name), way, name, Texts("Title/*"));
        const int area = std::exchange(m_area, XwSceneDataMgr::Instance->m_CurrentSceneId);
        const auto& player = XwMainPlayerController::m_self;
        const bool isWalking = player && player->CheckState(XwMainPlayerController::CharacterState::ASTAR_PATH_FINDING);
        CHECK(GetVisibleWindows() != home || m_area != area || isWalking, way);
        if (isWalking) {
            player->ClearSeek();
            player->ExitNavMesh();
        }
        XwPopupWindow::HidePopupWindow();
        for (int taps = 0; taps < 4 && GetVisibleWindows() != home; ++taps) {
            CloseTopWindow();
            XwPopupWindow::HidePopupWindow();
        }
        CHECK_EQ(GetVisibleWindows(), home, way);
        CHECK(!log.Errors(), way, log.Take());
    }
};

}  // namespace

TEST("Every button of the main screen opens something that can be closed again") {
    constexpr std::string_view FOLDS[] = {"FoldBtn", "TopBtnsHideBtn", "EmoticonBtn"};
    const FakeClock friday(DateTime(2026, 5, 1, 17));  // some buttons disappear at the end of the week
    NavigationTest game;
    const Object& screen = XwCityMainUICtrl::m_self->GetObject();
    Refs<KitBox> buttons;
    for (const auto& box : screen.GetAllBelow<KitBox>(false))
        if (box->GetObject().GetName().ends_with("Btn") && !std::ranges::count(FOLDS, box->GetObject().GetName()))
            buttons.push_back(box);
    CHECK(buttons.size() > 40, buttons.size());
    for (const auto& box : buttons) {
        const std::string name = box->GetObject().GetName();
        game.OpenAndClose(name, [&] {
            if (game.TouchBox(box)) return;
            if (game.Visible("Beside")) game.TapAt("Beside");  // closes the panel that an earlier button has opened
            if (game.TouchBox(box)) return;
            const bool isOnBoard = box->GetObject().GetAbove<KitPanel>()->GetObject().GetName() == "Fair";
            game.TapAt(isOnBoard ? "TopBtnsHideBtn" : "FoldBtn");
            game.Wait(1);
            CHECK(game.TouchBox(box), name);
        });
    }
}

TEST_EACH("Every link to a window opens something that can be closed again, even around midnight", MOMENTS,
          const Moment& moment) {
    moment.Begin();
    using enum OpenUIStyle;
    const std::set<int> nowhere{
        // These have no route.
        MAX, OPENUI_TX_JH, OPENUI_TASK_GULID, OPENUI_ELF_ZY, OPENUI_ELF_WORDMAP, OPENUI_GULID_TREES, OPENUI_ELF_JLJH,
        OPENUI_ELF_SGJH, OPENUI_ELF_XLJ, OPENUI_ELF_ELFENTER, OPENUI_PET_COMMENT, OPENUI_PET_EMBLEM, OPENUI_PET_TIANZI,
        OPENUI_ACH_TASK, OPENUI_DAY_TASK, OPENUI_QJJH, OPENUI_SGJH, OPENUI_JLZZ, OPENUI_XOASKER, OPENUI_JLTX,
        // These need an id.
        OPENUI_CHESTS, OPENUI_WORKSHOP, OPENUI_LEVEL_UP, OPENUI_BOX, OPENUI_SPECIES, OPENUI_NEWCOMER, OPENUI_USE_ITEM,
        OPENUI_SHOW_ITEM, OPENUI_SHOW_CREATURE, OPENUI_PLAYER, OPENUI_MOVES, OPENUI_FAMILY, OPENUI_BREAKFAST,
        OPENUI_AREA,
        // This one teleports the player.
        OPENUI_TOWN};
    NavigationTest game;
    for (const auto& [style, name] : ReadEnumNames(EnumList(OpenUIStyle())))
        if (!nowhere.contains(style)) game.OpenAndClose(name, [&] { XwUIDataMgr::OpenUI(style); });
}

TEST("A link to a window that is open below another one brings it to the front") {
    NavigationTest game;
    for (const auto style : {OpenUIStyle::OPENUI_TASKS, OpenUIStyle::OPENUI_CHAT}) {
        XwUIDataMgr::OpenUI(style);
        game.Settle();
        const Strings there = game.GetVisibleWindows();
        game.Open("XwMailbox");
        XwUIDataMgr::OpenUI(style);
        game.Settle();
        CHECK_EQ(game.GetVisibleWindows(), there);
    }
}

TEST("A link to a page of a window also works while another page is open") {
    using enum OpenUIStyle;
    const std::set<int> asItWasLeft{OPENUI_ELF_STUDY, OPENUI_ELF_ELFGET, OPENUI_GH};
    using Page = std::pair<std::string, std::string>;  // name of the top window, and a + or - for each of its tabs
    NavigationTest game;
    const auto go = [&](int place) {
        XwUIDataMgr::OpenUI(place);
        game.Settle();
        game.Wait(0.5f);
        Page page;
        for (const Object* window : XwUISystem::Instance->parentTran->GetChildren()) {
            if (!window->IsActive() || std::ranges::count(game.home, window->GetName())) continue;
            page = {window->GetName(), {}};
            for (const auto& tab : window->GetAllBelow<KitToggle>(false))
                if (tab->GetGroup()) page.second += tab->GetValue() ? "+" : "-";
        }
        return page;
    };
    std::map<std::string, std::pair<int, Page>> others;  // by name of the window
    int tried = 0;
    for (const auto& [style, name] : ReadEnumNames(EnumList(OpenUIStyle()))) {
        if (asItWasLeft.contains(style)) continue;
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
        game.Settle();
        const Page page = go(style);
        if (page.second.empty()) continue;
        const auto [other, isFirst] = others.try_emplace(page.first, style, page);
        if (isFirst || other->second.second == page) continue;
        CHECK(go(other->second.first) == other->second.second, name, other->second.first);
        CHECK(go(style) == page, name, other->second.first);
        ++tried;
    }
    CHECK(tried > 10, tried);
}

TEST("Every kind of task leads to the place where it is done") {
    using enum XwTaskItem::TaskType;
    // The main story has its own test, and the other types have no button that leads anywhere.
    const std::set<int> elsewhere{TASK_TYPE_MAIN, TASK_TYPE_ACH, TASK_TYPE_SOCIATY};
    NavigationTest game;
    std::set<int> kinds{0, TaskKind::OWN};  // conditions about owned creatures, which have no place
    for (const XwLocalTaskInfo& row : XwTaskDataMgr::m_questCntx->m_taskList)
        if (!elsewhere.contains(row.questType) && kinds.insert(XwTaskDataMgr::GetConditionType(row)).second)
            game.OpenAndClose(row.questName, [&] {
                XwMainPlayerController::m_self->TaskPathFinding(
                    {.type = row.questType, .taskId = row.questId, .target = 1});
            });
    CHECK(kinds.size() > 20, kinds.size());
}

TEST("Links to sources of items, in the guide and in the halls open what they name") {
    NavigationTest game;
    std::map<int, int> sources;  // an item for each source
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        for (const int source : item.m_droppingLevelList) sources.emplace(source, item.m_id);
    for (const auto& [source, item] : sources) {
        const Ref<Object> row = Make("EquimentCompound/CompoundStageShortcutItem");
        row->Get<XwShowInfoItem>()->Create(source, item);
        const std::string name = row->GetBelow<KitLabel>()->GetText();
        game.OpenAndClose(
            std::to_string(source),
            [&] {
                KitBox::On(row).Click();
                Destroy(row);
            },
            name);
    }
    std::set<int> posts;
    for (const XwHelpGuideLogicData& post : SharedTables::Property->m_HelpGuideLogicList)
        if (!post.m_indexesId_3_1) posts.insert(post.m_indexesId_2);
        else posts.insert({post.m_indexesId_3_1, post.m_indexesId_3_2, post.m_indexesId_3_3});
    posts.erase(0);
    for (const int id : posts) {
        const Ref<Object> row = Make("Windows/XwLearningMachineSan2");
        row->Get<XwGuidePost>()->Show(id);
        const std::string name = row->GetBelow<KitLabel>()->GetText();
        const bool isFeature(FindRow(XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList,
                                     &XwLocalSystemActiveInfo::m_systemName, name));
        game.OpenAndClose(
            name,
            [&] {
                KitBox::On(row->Find("GoBtn")).Click();
                Destroy(row);
            },
            isFeature ? name : "");
    }
    for (const char* hall : {"XwEnterWinPVP", "XwEnterWinPVE"})
        for (size_t i = 0;; ++i) {
            game.Open(hall);
            const auto cards = game.Find("ModeCard(Clone)");
            CHECK(cards.size() > 5, hall);
            if (i >= cards.size()) break;
            // The first label is a description.
            const std::string name = cards[i]->GetAllBelow<KitLabel>().at(1)->GetText();
            game.OpenAndClose(
                hall, [&] { KitBox::On(cards[i]).Click(); }, name);
        }
}

TEST("Each feature in the level-up window opens when it is tapped") {
    NavigationTest game;
    for (size_t i = 0, count = 1; i < count; ++i) {
        XwPlayer::Instance->m_announcedLv = 1;
        XwUserAccountUpgradeWindow::Create();
        game.Settle();
        const auto features = game.Find("Opened/Grid/*");
        count = features.size();
        CHECK(count > 40, count);
        const std::string name = features.at(i)->GetBelow<KitLabel>()->GetText();
        game.OpenAndClose(
            name, [&] { KitBox::On(features[i]).Click(); }, name);
    }
}

TEST("Buttons that mean different things have different pictures") {
    Game game;
    std::map<std::vector<uint8_t>, std::string> names;  // by the pixels of the picture
    const auto add = [&](const std::string& sprite, const std::string& name) {
        const KitAtlas::Entry* picture = KitAtlas::Find("Common")->Get(sprite);
        if (!picture) return CHECK(picture, sprite);
        const std::string& other = names.emplace(picture->image->Read().rgba, name).first->second;
        // Some things have a shorter name on the main screen.
        CHECK(other.find(name) != other.npos || name.find(other) != name.npos, sprite, name, other);
    };
    for (const auto& button : Templates::Find("Windows/CityMainUI")->GetAllBelow<XwHudButton>(true)) {
        Object& object = button->GetObject();
        if (object.GetAbove<PetHomeLandCityUi>()) continue;  // these replace the others
        const std::string text = object.GetBelow<KitLabel>(true)->GetText();
        add(object.Get<KitSprite>()->GetSpriteName(), text.empty() ? object.GetName() : text);
    }
    for (const XwLocalSystemActiveInfo& feature : XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList)
        if (feature.m_activeAccountLv <= 100)
            add(XwFunctionOpenDataMgr::GetPicture(feature.m_systemType), feature.m_systemName);
    for (const CharacterPageInfo& page : CHARACTER_PAGES)
        if (*page.icon)
            add(page.icon, page.system ? XwFunctionOpenDataMgr::GetOpenBuildingName(page.system) : Text(page.text));
    add("release", Text("RESEARCH_PAGE_RELEASE"));
}

TEST("An item's source can't be opened below the level that its feature requires") {
    Game game;
    game.LogIn();
    std::set<int> sources;
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        sources.insert(item.m_droppingLevelList.begin(), item.m_droppingLevelList.end());
    for (const int source : sources) {
        const Ref<Object> row = Make("EquimentCompound/CompoundStageShortcutItem");
        row->Get<XwShowInfoItem>()->Create(source, Named::GOLD);
        const std::string name = row->GetBelow<KitLabel>()->GetText();
        const auto feature = FindRow(XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList,
                                     &XwLocalSystemActiveInfo::m_systemName, name);
        if (!feature || feature->m_activeAccountLv <= XwPlayer::Instance->m_lv) continue;
        KitBox::On(row).Click();
        Destroy(row);
        CHECK(game.Shows(XwFunctionOpenDataMgr::GetLevelHint(feature->m_systemType)), name);
        XwPopupWindow::HidePopupWindow();
    }
}

TEST("A task of the season pass leads to its place, or names the required level and keeps the pass open") {
    constexpr int FIRST = 200900001, LAST = 200900099, NO_WAY = TaskKind::ARRIVE;
    Game game;
    game.server.player.info.level = 8;  // the pass opens at this level
    game.LogIn();
    int told = 0;
    for (const XwLocalTaskInfo& task : XwTaskDataMgr::m_questCntx->m_taskList) {
        if (task.questId < FIRST || task.questId > LAST || XwTaskDataMgr::GetConditionType(task) == NO_WAY) continue;
        XwPopupWindow::HidePopupWindow();
        XwQuarterlyPass::CreatWindow();
        game.Settle();
        const Ref<Object> row = Make("Windows/XwQuarterlyTask");
        row->Get<XwQuarterlyTask>()->InitWith({.taskId = task.questId, .target = 1});
        row->GetBelow<KitBox>()->Click();
        Destroy(row);
        game.Settle();
        const bool stays = XwUIWindowMgr::m_staCurrWindowId == XwWindowID::E_WINDOW_ID_QUARTERLYPASS;
        const Ref<XwPopupWindow> popup = Engine::FindOne<XwPopupWindow>();
        CHECK_EQ(popup && popup->GetObject().IsActive(), stays, task.questName);
        told += stays;
    }
    CHECK(told > 3, told);
}
