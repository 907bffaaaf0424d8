// What normally happens on the map may happen during a fight, too. It must neither disturb the fight nor be lost.
#include "Fighter.h"
#include "Files.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "Tasks.h"
#include "TestSound.h"
#include "World.h"
#include "XwAppManager.h"
#include "XwBattleManager.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwLockScreenWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSystemSettingWindow.h"
#include "activity.h"
#include "chat.h"
#include "game_session.h"
#include "named_people.h"
#include "named_places.h"

namespace {

void Click(Game& game, const char* button) { KitBox::On(*game.Find(button).at(0)).Click(); }  // even if it is locked
void ChooseMusicStyle(Game& game) {
    XwSystemSettingWindow::CreateSettingPanel();
    for (const char* button : {"Settings/New", "Settings/Classic", "CloseButton"}) Click(game, button);
}
void EnterGiftCode(Game& game) {
    XwSystemSettingWindow::CreateSettingPanel();
    HttpMgr::HttpCmdWaitingRequest(SendCDKeyCS{.cdkey = "帽子往东"});
    game.Settle();
    Click(game, "CloseButton");
}
template <class Record>
void Send(Game& game, const Record& record) {
    game.server.player.Push(record);
    game.Poll();
}

constexpr struct Event {
    const char* name;
    void (*happen)(Game& game);
    const char* opensAfterwards = nullptr;  // path of an object that is visible after the fight
    int area = Named::TOWN;
} EVENTS[] = {
    {"the player chooses the style of the music", &ChooseMusicStyle},
    {"a gift code brings a creature", &EnterGiftCode, "AcquirePetEffectPanel(Clone)"},
    {"a reply opens a window", [](Game& game) { game.Open("XwMailbox"); }, "XwMailbox"},
    {"an event begins", [](Game& game) { Send(game, ActSwitchSC{}); }},
    {"there is news for all players",
     [](Game& game) { Send(game, GetNoticeSC{.noticeMsgs = {{.msg = "news", .loopCount = 1}}}); },
     "MarqueeWindow_UI Root(Clone)", Named::VALLEY_FOR_TWO},
};

// The cameras show all windows, and also whether the screen is locked.
Strings GetCameras() {
    Strings all;
    for (const auto& camera : KitCamera::All()) all.push_back(camera->GetObject().GetPath());
    return all;
}

float GetMusic(Game& game) {
    float level = 0;
    for (int i = 0; i < 40; ++i) {
        game.Frames(3);
        level = GetLevelAfter(0.05f);
    }
    return level;
}

}  // namespace

TEST_EACH("What happens on the map during a fight changes neither its music nor the screen", EVENTS,
          const Event& event) {
    Fighter game({1, 8});
    const std::string sounds = "/AssetBundles/Sounds/SoundEffect/UI/";
    for (const char* area : {"VN_Music_TownMusic", "VN_Music_TownMusic_New"})
        Files::Write(sounds + area + ".assetbundle", FlatWav(60, 0.2f));
    for (const char* air : {"VN_Air_TownMusic", "VN_Air_TownMusic_Night"})
        Files::Write(sounds + air + ".assetbundle", FlatWav(60, 0));
    Files::Write(sounds + "VNP_Music_Battle_Npc.assetbundle", FlatWav(60, 0.4f));
    game.player.Get<World>() = {.area = event.area};
    EndStory(game.player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    XwAppManager::m_soundSwitch = 1;  // only music
    if (event.area == Named::TOWN) XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW));
    else XwDupMgr::RequestBattle(XwCreateTeamPanel::GetBosses(event.area).at(0)->m_id, {});
    game.WaitFor([] { return Fighter::InBattle(); });
    game.Wait(10);
    game.Settle();
    XwLockScreenWindow::Create(100);
    const float music = GetMusic(game);
    const Strings cameras = GetCameras();
    event.happen(game);
    CHECK(std::fabs(GetMusic(game) - music) < 0.1f);
    CHECK_EQ(GetCameras(), cameras);
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    game.Wait(1);
    CHECK(!event.opensAfterwards || game.Visible(event.opensAfterwards));
}
