// bellwild [--login URL | --server PROGRAM | --host PROGRAM]: the game. It plays on the login server of its
// configuration, on another one, or on a server of its own, which ends with it; with --host friends find that one, too.
#include <signal.h>
#include <sys/prctl.h>
#include <unistd.h>

#include "Canvas.h"
#include "Files.h"
#include "FriendsServer.h"
#include "Log.h"
#include "Platform.h"
#include "Program.h"
#include "ResourceMgr.h"
#include "Sound.h"
#include "Template.h"
#include "Texts.h"
#include "XwGame.h"
#include "XwLocalization.h"
#include "XwPlatformDataMgr.h"

namespace {

// Starts the server, with its players in a file of ours. From what this answers it can be heard.
int StartServer(const char* program, bool isOpen) {
    int line[2];
    if (pipe(line) != 0) return -1;
    const std::string players = Files::GetWritableRoot() + "/server.save";
    Files::MakeFolder("/");
    if (fork() == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        dup2(line[1], STDOUT_FILENO);
        close(line[0]), close(line[1]);
        if (isOpen) execl(program, program, "--host", "9501", "9502", players.c_str(), nullptr);
        else execl(program, program, "0", "0", players.c_str(), nullptr);
        _exit(1);
    }
    close(line[1]);
    return line[0];
}

// It says first where it listens; empty when it failed.
std::string HearAddress(int server) {
    std::string address;
    for (char c = 0; read(server, &c, 1) == 1 && c != '\n';) address += c;
    while (address.ends_with('/')) address.pop_back();
    return address;  // the other end stays open: the server may have more to say
}

}  // namespace

int main(int argc, char** argv) {
    const std::string own = argv[0], package = own.substr(0, own.rfind('/') + 1) + "package";
    Files::SetRoots(Files::UserFolder(), package);
    Templates::SetFolder(package + "/Templates");
    ResourceMgr::FindOutSideTemplates();
    XwLocalization::UpdateLanguage();

    const std::string option = argc > 2 ? argv[1] : "";
    std::string& loginServer = XwPlatformDataMgr::m_platformInfo.m_domain;
    if (option == "--login" && !MeetServer(loginServer = argv[2])) return 1;
    const bool isHost = option == "--host", hasOwnServer = isHost || option == "--server";
    const int server = hasOwnServer ? StartServer(argv[2], isHost) : -1;

    if (!Canvas::Get().Open({.title = Text("GAME_TITLE")})) return 1;  // it has said what to do
    Sound::Open();
    if (hasOwnServer && (loginServer = HearAddress(server)).empty()) {  // which takes no longer than the window
        Log::Error("The game server doesn't start: " + std::string(argv[2]));
        return 1;
    }
    XwGame::Create();
    XwGame::Begin();
    Program::Run();
    Platform::Stop();
    Sound::Close();
    Canvas::Get().Close();
}
