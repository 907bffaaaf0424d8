#include "SecondClient.h"

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "Creatures.h"
#include "FriendsServer.h"
#include "World.h"
#include "named_creatures.h"

SecondClient::SecondClient() {
    if (pipe(m_down) || pipe(m_up)) throw std::runtime_error("can't create a pipe");
    m_child = fork();
    if (m_child < 0) throw std::runtime_error("can't start a process");
    if (m_child == 0) Serve();
    close(m_down[0]);
    close(m_up[1]);
}
SecondClient::~SecondClient() {
    Kill();
    close(m_down[1]);
    close(m_up[0]);
    waitpid(m_child, nullptr, 0);
}
void SecondClient::Kill() { kill(m_child, SIGKILL); }

std::string GiveTeam(TestServer& server, Player& player, int level, const std::vector<int>& formations) {
    player.info.level = level;
    player.cards.clear();
    std::string ids;
    for (const int species : {0, 10, 20}) {
        player.cards.push_back(MakeCreature(server, SpeciesId(Named::LEAFWRAP + species), level));
        ids += std::to_string(player.cards.back().id) + ",";
    }
    const std::string lineUp = ids + "0,0,0";
    player.formations.clear();
    for (const int type : formations) player.formations.push_back({.type = type, .info = lineUp});
    return lineUp;
}

Player& SecondClient::Join(TestServer& server, const std::string& name, const std::string& address) {
    constexpr int LEVEL = 45;
    Player& player = server.GetPlayer(name);
    if (!player.info.id) {
        server.CreateAvatar(player, name, "VN2_Hero_Du");
        GiveTeam(server, player, LEVEL);
        player.Get<World>().area = server.player.Get<World>().area;
    }
    Write(m_down[1], address.empty() ? server.Url("") : address);
    Write(m_down[1], server.MakeLoginCode(player));
    End();
    return player;
}

// ---- Messages between the processes: a length, then the text

void SecondClient::Write(int to, const std::string& text) {
    const size_t length = text.size();
    const std::string all = std::string(reinterpret_cast<const char*>(&length), sizeof length) + text;
    if (write(to, all.data(), all.size()) != ssize_t(all.size()))
        throw std::runtime_error("the second client has ended");
}
std::string SecondClient::Read(int from) {
    const auto take = [from](void* to, size_t size) {
        for (size_t got = 0; got < size;) {
            const ssize_t more = read(from, static_cast<char*>(to) + got, size - got);
            if (more <= 0) throw std::runtime_error("the second client has ended");
            got += size_t(more);
        }
    };
    size_t length = 0;
    take(&length, sizeof length);
    std::string text(length, 0);
    take(text.data(), length);
    return text;
}

void SecondClient::Begin(Action deed, const std::string& argument) {
    Write(m_down[1], std::string(reinterpret_cast<const char*>(&deed), sizeof deed));
    Write(m_down[1], argument);
}
std::string SecondClient::End() {
    const std::string failures = Read(m_up[0]);
    if (!failures.empty()) Driver::fail("the second client: " + failures);
    return Read(m_up[0]);
}
std::string SecondClient::Do(Action deed, const std::string& argument) {
    Begin(deed, argument);
    return End();
}
void SecondClient::Do(void (*deed)(Driver&)) {
    Do(
        [](Driver& game, const std::string& address) {
            void (*what)(Driver&) = nullptr;
            std::memcpy(&what, address.data(), sizeof what);
            what(game);
            return std::string();
        },
        std::string(reinterpret_cast<const char*>(&deed), sizeof deed));
}
bool SecondClient::Shows(const std::string& text) {
    return !Do([](Driver& game, const std::string& wanted) { return std::string(game.Shows(wanted) ? "yes" : ""); },
               text)
                .empty();
}

void SecondClient::Serve() {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    close(m_down[1]);
    close(m_up[0]);
    static std::string s_failures;
    test::redirectFailure = Driver::fail = [](const std::string& what) { s_failures += what + "; "; };
    try {
        Driver::otherServer = Read(m_down[0]);
        const std::string code = Read(m_down[0]);
        Driver game(Driver::IN_THE_WORLD);
        ConnectToFriend(Driver::otherServer);
        game.LogIn(code);
        for (std::string answer;;) {
            Write(m_up[1], std::exchange(s_failures, ""));
            Write(m_up[1], answer);
            Action deed = nullptr;
            std::memcpy(&deed, Read(m_down[0]).data(), sizeof deed);
            answer = deed(game, Read(m_down[0]));
        }
    } catch (const std::exception&) {}  // the test has ended and closed the pipe
    _exit(0);
}
