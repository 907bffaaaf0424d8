// A window that stays open over midnight has to show the new day, as if it had been opened after midnight.
#include "Battles.h"
#include "Drops.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "KitLabel.h"
#include "KitSprite.h"
#include "OpenUIStyle.h"
#include "PetHomeLandWorkShop.h"
#include "PetHomelandBossWindow.h"
#include "Pvp.h"
#include "SafariWin.h"
#include "SampleCreatures.h"
#include "SampleHouse.h"
#include "SampleHousehold.h"
#include "Show.h"
#include "Showcase.h"
#include "Tables.h"
#include "Tasks.h"
#include "Template.h"
#include "Trips.h"
#include "UsedUp.h"
#include "XwActivityMgr.h"
#include "XwBoxShow.h"
#include "XwBuyGoldWindow.h"
#include "XwComputerResolvePanel.h"
#include "XwCreateTeamPanel.h"
#include "XwDynamicChestViewWindow.h"
#include "XwFriendFightWindow.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMythicalAnimalsWindow.h"
#include "XwPeakPvpWindow.h"
#include "XwPhantomTowerWindow.h"
#include "XwPopupWindow.h"
#include "XwPvePrePareWindow.h"
#include "XwTeamLists.h"
#include "XwUIDataMgr.h"
#include "XwUIPVPAttributeGymsWindow.h"
#include "XwUIResearchExtraction.h"
#include "abilities.h"
#include "action_points.h"
#include "daily_sign_in.h"
#include "gold.h"
#include "home_land_boss.h"
#include "item_tables.h"
#include "long_stairs.h"
#include "masters.h"
#include "miracle_store.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "npc_tables.h"
#include "personality_root.h"
#include "property_root.h"
#include "releasing.h"

namespace {

using enum OpenUIStyle;

template <OpenUIStyle PLACE>
void GoTo(Game&) {
    XwUIDataMgr::OpenUI(PLACE);
}

void OpenDailyChest(Game&) {
    for (const auto* item : XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_DYNAMIC_CHEST))
        if (XwItemDataMgr::GetDynamicChestInfo(item->m_id)->chestType ==
            XwDynamicChestViewWindow::ChestType::E_TYPE_DYNAMIC_RANDOM)
            XwBoxShow::Create(item->m_id);
}

constexpr struct Window {
    const char* name;
    void (*open)(Game& game);
    bool opensWhenUsedUp = true;  // also once all daily limits are used up
} WINDOWS[] = {
    {"the events", &GoTo<OPENUI_ACTIVITY_HAPPLY>, false},
    {"the event in stages", &GoTo<OPENUI_STAGES>},
    {"the group buy", &GoTo<OPENUI_GROUP_BUY>},
    {"the ranking by dew spent", &GoTo<OPENUI_RANK_DEW>},
    {"ways to earn points for a rare guest", [](Game&) { XwMythAnGetScoresWindow::CreateWindow(); }, false},
    {"the first week", &GoTo<OPENUI_TARGETS>},
    {"the daily sign-in", [](Game& game) { game.Open("XwRegn"); }},
    {"welfare", &GoTo<OPENUI_WELFARE>},
    {"the day's tasks", &GoTo<OPENUI_TASK_EVERYDAY>},
    {"the mailbox", [](Game& game) { game.Open("XwMailbox"); }},
    {"the hall of adventures", [](Game& game) { game.Open("XwEnterWinPVE"); }},
    {"the halls of fights", [](Game& game) { game.Open("XwEnterWinPVP"); }},
    {"the masters", &GoTo<OPENUI_FOURKINGS>},
    {"the masters along the road", [](Game&) { XwPvePrePareWindow::Create(); }},
    {"the phantom tower", [](Game&) { XwPhantomTowerWindow::Create(); }},
    {"the gate of the catching zone", [](Game&) { SafariWin::Create(); }},
    {"the live match", &GoTo<OPENUI_LMDS>},
    {"all against all", &GoTo<OPENUI_ROYAL>},
    {"the peak", [](Game&) { XwPeakPvpWindow::CreatWindow(); }},
    {"the road museum", &GoTo<OPENUI_SXDG>},
    {"a yard of the road museum",
     [](Game& game) {
         XwUIDataMgr::OpenUI(OPENUI_SXDG);
         game.Settle();
         game.TapText("ROAD_MUSEUM_JOIN");
     }},
    {"all yards of the road museum", [](Game&) { XwUIPVPAttributeGymsWindow::Create(); }},
    {"the valley for two", [](Game&) { XwCreateTeamPanel::CreateWin(); }},
    {"players who look for a teammate", [](Game&) { XwMakeTeamWin::CreateWin(); }},
    {"the guild task", &GoTo<OPENUI_SPCOATY_TASK>},
    {"the guild's lanterns",
     [](Game& game) {
         game.Open("XwGuild");
         game.TapText("GUILD_LANTERNS");
     }},
    {"the guild's yard",
     [](Game& game) {
         game.Open("XwGuild");
         game.TapText("GUILD_GIFTS");
     }},
    {"the guild's shop",
     [](Game& game) {
         game.Open("XwGuild");
         game.TapText("GUILD_SHOP");
     }},
    {"the guild's merit ranking", [](Game& game) { game.Open("XwGuildGxRank"); }},
    {"a guild boss",
     [](Game& game) {
         game.Open("XwGuild");
         game.TapText("GUILD_BOSSES");
         game.TapText("GUILD_BOSS_GO");
     }},
    {"the workshop", [](Game&) { PetHomeLandWorkShop::PetWorkShopCreat(1, 1); }},
    {"a neighbour's fields", [](Game&) { HttpMgr::HttpHomaLandWaitRequest(GetFarmInfoCS{.areaId = 1, .houseId = 2}); },
     false},
    {"the bells", &GoTo<OPENUI_EGG>},
    {"the lamp shop", &GoTo<OPENUI_LAMP>},
    {"the arena's shop", &GoTo<OPENUI_SHOP_RY>},
    {"a chest of the day", &OpenDailyChest},
    {"gold for dew", &GoTo<OPENUI_GETGOLD>},
    {"action points for dew", [](Game&) { XwBuyGoldWindow::ShowQueryWindow({}); }, false},
    {"the workbench", [](Game&) { Make("Windows/XwPropertyStudy"); }},
    {"sending creatures home", [](Game&) { XwComputerResolvePanel::Create({}); }},
    {"the confirmation for sending creatures home", [](Game&) { XwUIReleasePopFrame::F_Create({}, {}); }},
    {"invitations to a friendly fight", [](Game&) { XwFriendFightWindow::Create(); }},
    {"the home land's boss",
     [](Game& game) {
         HttpMgr::HttpCmdRequest(HomelandBossInfoCS{});
         game.Settle();
         PetHomelandBossWindow::Create();
     }},
};

// Uses a part of everything that has a daily limit.
void UseSomeDailyLimits(Game& game) {
    Player& player = game.server.player;
    for (const PvpKind kind : {REAL, ROYAL, PEAK, GYM}) Score(player, kind, true);
    player.Get<Valley>().beaten = {XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).back()->m_id};
    player.Get<Valley>().refreshed = 1;
    GuildDay& guild = Today(player);
    guild.given = guild.lanterns = guild.bossFights[1] = 1;
    guild.sold = {Named::BEAN_BUN};
    GetResident(player).helped = AdvanceHouses(game.server)[0].job.refreshed = 1;
    player.Get<Battles>().wins[Named::XIAO_MAN] = 1;
    player.mails.clear();
    const auto& masters = GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList;
    const int atHome = masters.at(size_t(Days::Today()) % masters.size()).m_levelList.at(0);
    HttpMgr::HttpCmdRequest(StartLevelCS{.levelId = atHome});
    game.Settle();
    XwActivityMgr::InitDateHttp();
    game.Settle();
    HttpMgr::HttpCmdRequest(StartWipeCS{.levelId = Named::XIAO_MAN, .n = 1});
    game.Settle();
    HttpMgr::HttpCmdRequest(EnterChampionBattleCS{});
    game.Settle();
    HttpMgr::HttpCmdRequest(EndChampionBattleCS{.isWin = true});
    game.Settle();
    for (const AnyRequest& request :
         std::initializer_list<AnyRequest>{ResetChampionCS{}, GetLoginAwardCS{}, ArenaShopCS{}, RefreshArenaShopCS{},
                                           MiracleLotteryCS{}, BuyGoldCS{}, BugPowerCS{}}) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    }
    const int roughStone = GetTable<XwPropertyInfo>("Property").m_RoughResearchList[0].m_roughId;
    HttpMgr::HttpCmdRequest(StartRoughTrainingCS{.roughId = roughStone, .itemId = 1});
    game.Settle();
    HttpMgr::HttpCmdRequest(CardDecomposeCS{.usingCardIds = {player.cards.back().id}});
    game.Settle();
}

// The visible texts and pictures, each with its path. Leaves out the digits of clocks and countdowns, which change all
// the time.
Strings GetVisibleContent() {
    Strings look;
    for (const auto& label : Engine::FindAll<KitLabel>(false)) {
        std::string text = label->GetText();
        if (text.find(':') != text.npos || text.find("秒") != text.npos)
            std::erase_if(text, [](char c) { return isdigit(c); });
        look.push_back(label->GetObject().GetPath() + " \"" + text + '"');
    }
    for (const auto& sprite : Engine::FindAll<KitSprite>(false))
        look.push_back(sprite->GetObject().GetPath() + ' ' + (sprite->IsGray() ? "gray" : sprite->GetSpriteName()));
    std::erase_if(look, [](const std::string& line) {  // messages stay until the player closes them
        return line.starts_with("/QueryWindow") || line.starts_with("/PopupWindow") ||
               line.starts_with("/NoticeWindow");
    });
    std::ranges::sort(look);
    return look;
}

}  // namespace

TEST_MANY("A window that is open at midnight shows the same as one opened after midnight", WINDOWS,
          const Window& window) {
    const DateTime monday(2026, 6, 22);
    const FakeClock evening(monday.AddSeconds(-10));
    Game game;
    game.skipsSyncCheck = true;
    JoinGuild(game.server, GetGuilds(game.server).front(), game.server.player.info.id);
    EndStory(game.server.player);
    MakeAdvancedPlayer(game);
    GiveHouse(game.server, 1, 1, game.server.player);
    UseSomeDailyLimits(game);
    if (window.opensWhenUsedUp) {
        UseUpDailyAllowances(game.server, monday);
        game.LogIn();
    }
    const auto open = [&] {
        window.open(game);
        game.Settle();
        game.Wait(2);
        game.Settle();
    };
    open();
    const Strings before = GetVisibleContent();
    FakeClock::Set(monday);
    game.Poll();
    game.Wait(12);
    game.Settle();
    const Strings stayed = GetVisibleContent();
    game.StartAgain(Game::IN_THE_GAME);
    open();
    const Strings reopened = GetVisibleContent();
    CHECK(before != reopened, "the window doesn't change at midnight, so this tests nothing");
    const auto tell = [&](const char* what, const Strings& some, const Strings& others) {
        Strings only;
        std::ranges::set_difference(some, others, std::back_inserter(only));
        for (const std::string& line : only) test::Fail(window.name, 0, what + line);
    };
    tell("still shows ", stayed, reopened);
    tell("should show ", reopened, stayed);
}

namespace {

// Empty unless NIGHT is set, since this takes some minutes: NIGHT=1 ./test midnight
const std::vector<ShowcaseRow>& GetNightRows() {
    static const std::vector<ShowcaseRow> rows = std::getenv("NIGHT") ? ShowcaseRow::All() : std::vector<ShowcaseRow>();
    return rows;
}

std::string GetPlace(const std::string& line) { return line.substr(0, line.find(' ')); }

std::set<std::string> GetWindows(const Strings& look) {
    std::set<std::string> windows;
    for (const std::string& line : look) {
        const std::string place = GetPlace(line), root = "/UIWindowRoot/Camera/ChildRoot/";
        windows.insert(place.substr(0, place.find('/', place.starts_with(root) ? root.size() : 1)));
    }
    return windows;
}

// The lines that are in `one` and `same`, but neither in `other` nor in `last`.
Strings GetOnlyInBoth(const Strings& one, const Strings& same, const Strings& other, const Strings& last) {
    Strings both, most, only;
    std::ranges::set_intersection(one, same, std::back_inserter(both));
    std::ranges::set_difference(both, other, std::back_inserter(most));
    std::ranges::set_difference(most, last, std::back_inserter(only));
    return only;
}

}  // namespace

// Levels, weather and bots change every day. So only the differences between an evening with all daily limits
// used up and one with none of them used are checked.
TEST_MANY("After midnight, a showcase row shows no effects of yesterday's used up daily limits", GetNightRows(),
          const ShowcaseRow& row) {
    const DateTime midnight(2026, 6, 22), late = midnight.AddSeconds(-60);
    static bool opens;
    opens = true;
    Driver::fail = [](const std::string&) { opens = false; };
    std::string popupText;  // texts of the popups, even if they have faded by now

    // Returns what the row shows before midnight and after it.
    const auto look = [&](bool isUsedUp, DateTime opened, int dice = 1) {
        const FakeClock evening(late);
        Show show;
        if (isUsedUp) UseUpDailyAllowances(show.server, midnight);
        show.LogIn();
        FakeClock::Set(opened);
        Clock::Start(Clock::UtcNow());  // must run, since some rows wait for a visitor
        GetDice(show.server).Seed(dice);
        lastSampleId = 1000;
        row.open(show);
        show.Settle();
        show.Wait(2);
        show.Settle();
        const Strings before = GetVisibleContent();
        popupText.clear();
        for (const auto& popup : Engine::FindAll<XwPopupWindow>())
            for (const auto& label : popup->GetObject().GetAllBelow<KitLabel>(true)) popupText += label->GetText();
        FakeClock::Set(midnight);
        show.Poll();
        show.Wait(12);
        show.Settle();
        return std::pair(before, GetVisibleContent());
    };
    const Strings again = look(true, late, 2).first;
    if (!opens) return;  // the row fails if all daily limits are used up
    const Strings reopened = look(true, midnight).second, unused = look(false, late).first;
    const std::string popupTextUnused = popupText;
    const auto [used, stayed] = look(true, late);
    if (!opens || GetWindows(used) != GetWindows(unused)) return;  // another window opens, or none
    if (popupText != popupTextUnused) return;                      // with nothing left, the row's action was refused

    std::set<std::string> randomPaths;  // paths of objects whose content is random
    Strings randomLines;
    std::ranges::set_symmetric_difference(used, again, std::back_inserter(randomLines));
    for (const std::string& line : randomLines) randomPaths.insert(GetPlace(line));
    const auto tell = [&](const char* what, const Strings& lines) {
        for (const std::string& line : lines)
            if (!randomPaths.contains(GetPlace(line))) test::Fail(row.name.c_str(), 0, what + line);
    };
    tell("still shows ", GetOnlyInBoth(stayed, used, reopened, unused));
    tell("should show ", GetOnlyInBoth(reopened, unused, stayed, used));
}
