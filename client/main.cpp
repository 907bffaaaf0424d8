// The game: bellwild [--login URL | --server PROGRAM | --host PROGRAM]
//
// By default it connects to the login server of its configuration, with --login to another one. With --server it starts
// a server of its own, which ends with the game; with --host, friends can connect to that server, too.
#include <sys/stat.h>

#include <iostream>

#include "Canvas.h"
#include "Engine.h"
#include "Files.h"
#include "FriendsServer.h"
#include "Log.h"
#include "MainLoop.h"
#include "OwnServer.h"
#include "Platform.h"
#include "ResourceMgr.h"
#include "Settings.h"
#include "Sound.h"
#include "Template.h"
#include "Texts.h"
#include "XwGame.h"
#include "XwLocalization.h"
#include "XwPlatformDataMgr.h"
#include "XwQueryWindow.h"

int main(int argc, char** argv) {
    const std::string own = argv[0], package = own.substr(0, own.rfind('/') + 1) + "package";
    Files::SetRoots(Files::UserFolder(), package);
    Files::MakeFolder("/");
    chmod(Files::UserFolder().c_str(), S_IRWXU);  // no access for other users of this machine
    Templates::SetFolder(package + "/Templates");
    ResourceMgr::FindOutSideTemplates();
    XwLocalization::UpdateLanguage();

    const std::string option = argc > 2 ? argv[1] : "";
    std::string& loginServer = XwPlatformDataMgr::m_platformInfo.m_domain;
    bool hasOtherKey = false;
    if (option == "--login" && !ConnectToFriend(loginServer = argv[2], &hasOtherKey) && !hasOtherKey) return 1;
    const bool isHost = option == "--host", hasOwnServer = isHost || option == "--server";
    if (hasOwnServer && !IsOnlyGame()) {
        std::cerr << "The game is open already." << std::endl;
        return 1;
    }
    const int server = hasOwnServer ? StartOwnServer(argv[2], isHost) : -1;
    XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = hasOwnServer;

    if (!Canvas::Get().Open({.title = Text("GAME_TITLE"), .fullScreen = Settings::GetInt(MainLoop::FULL_SCREEN)}))
        return 1;  // Open() has told the user what to do
    Sound::Open();
    const char* problem = hasOtherKey ? "FRIENDS_KEY_WRONG" : nullptr;
    if (hasOwnServer && (loginServer = WaitForAddress(server)).empty()) {  // the server has been starting meanwhile
        Log::Error("The game server couldn't be started: " + std::string(argv[2]));
        problem = "OWN_SERVER_FAILED";
    }
    XwGame::Create();
    if (problem) XwQueryWindow::ShowQueryWindow("", Text(problem), "", "", &Engine::Quit, {}, true);
    else XwGame::Begin();
    MainLoop::Run();
    Platform::Stop();
    Sound::Close();
    Canvas::Get().Close();
}
