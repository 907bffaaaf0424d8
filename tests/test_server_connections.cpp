// Connections to the server: silent, slow and endless ones, too many of them, and those that it refuses.
#include <arpa/inet.h>
#include <unistd.h>

#include <deque>
#include <filesystem>

#include "Clock.h"
#include "Eventually.h"
#include "Frames.h"
#include "Game.h"
#include "Scramble.h"
#include "TcpSocket.h"
#include "TestLog.h"
#include "game_session.h"
#include "live_fight.h"

TEST("Silent connections and unfinished requests don't keep other players out") {
    Game game;
    const std::string url = game.server.Url();
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(uint16_t(std::stoi(url.substr(url.rfind(':') + 1)))),
                        .sin_addr = {htonl(INADDR_LOOPBACK)},
                        .sin_zero = {}};
    TcpSocket slow;  // has another address than the others
    slow.Connect("127.0.0.1", game.server.GetPort());
    CHECK(Eventually([&] { return slow.Send("GET /nothing HTTP/1.1\r\n"); }));
    const sockaddr_in theirs{
        .sin_family = AF_INET, .sin_port = 0, .sin_addr = {inet_addr("127.0.0.2")}, .sin_zero = {}};
    std::vector<int> lines;
    for (int i = 0; i < 300; ++i) {
        const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
        CHECK(bind(line, reinterpret_cast<const sockaddr*>(&theirs), sizeof theirs) == 0);
        const std::string_view half = i % 2 ? "POST / HTTP/1.1\r\nContent-Length: 99\r\n\r\nx" : "";
        CHECK(connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0);
        CHECK(send(line, half.data(), half.size(), MSG_NOSIGNAL) >= 0);
    }
    const double start = Clock::SinceStart();
    for (int i = 0; i < 10; ++i) game.Poll();
    CHECK(Clock::SinceStart() - start < 5);
    CHECK_EQ(game.server.Count(HeartBeatCS::MESSAGE), 10);
    CHECK(slow.Send("\r\n"));
    std::string answer;
    CHECK(Eventually([&] { return !(answer = slow.Receive()).empty() || slow.GetState() == TcpSocket::State::Lost; }));
    CHECK(answer.starts_with("HTTP/1.1 404"), answer);
    for (const int line : std::exchange(lines, {})) close(line);

    address.sin_port = htons(uint16_t(game.server.GetFightPort()));
    const auto callFights = [&] {
        lines.push_back(socket(AF_INET, SOCK_STREAM, 0));
        CHECK(connect(lines.back(), reinterpret_cast<sockaddr*>(&address), sizeof address) == 0);
    };
    for (int i = 0; i < 300; ++i) callFights();
    std::string guess = rec::Encode(PVPLoginCS{.token = "a guess"}), knock;
    Scramble(guess, Frames::channelWord);
    Frames::AddCommand(knock, PVPLoginSC::MESSAGE, guess);
    CHECK(Eventually([&] {  // the server refuses new connections until it has closed enough of the old ones
        callFights();
        char letter;
        return send(lines.back(), knock.data(), knock.size(), MSG_NOSIGNAL) > 0 &&
               recv(lines.back(), &letter, 1, 0) == 1;
    }));

    // A client that sends but never reads is disconnected. Otherwise all others would have to wait for it.
    std::string_view rest = knock;
    const bool isLeftAlone = Eventually([&] {
        for (ssize_t sent; (sent = send(lines.back(), rest.data(), rest.size(), MSG_NOSIGNAL | MSG_DONTWAIT)) > 0;) {
            rest.remove_prefix(size_t(sent));
            if (rest.empty()) rest = knock;
        }
        return errno != EAGAIN;
    });
    for (const int line : lines) close(line);
    CHECK(isLeftAlone);
}

TEST("A machine that floods the port for live fights doesn't delay other players") {
    Game game;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(game.server.GetFightPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    std::string login = rec::Encode(PVPLoginCS{.token = "a guess"}), command, flood;
    Scramble(login, Frames::channelWord);
    Frames::AddCommand(command, PVPLoginCS::MESSAGE, login);
    while (flood.size() < 100'000) flood += command;
    std::atomic<bool> isOver = false;
    std::thread flooder([&] {
        std::deque<int> lines;
        while (!isOver) {
            const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
            if (connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0)
                send(line, flood.data(), flood.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
            if (lines.size() < 250) continue;
            close(lines.front());
            lines.pop_front();
        }
        for (const int line : lines) close(line);
    });
    std::this_thread::sleep_for(std::chrono::seconds(1));
    const double start = Clock::SinceStart();
    for (int i = 0; i < 10; ++i) game.Poll();
    CHECK(Clock::SinceStart() - start < 5);
    const auto threads = std::distance(std::filesystem::directory_iterator("/proc/self/task"), {});
    CHECK(threads < 200, threads);
    isOver = true;
    flooder.join();
}

TEST("New connections are served even if there are too many: the server closes old ones") {
    TestServer server;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    std::vector<int> lines;
    const auto call = [&](int machine) {
        const sockaddr_in own{.sin_family = AF_INET,
                              .sin_port = 0,
                              .sin_addr = {htonl(INADDR_LOOPBACK + uint32_t(machine))},
                              .sin_zero = {}};
        const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
        CHECK(bind(line, reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        CHECK(send(line, "GET / HTTP/1.1\r\n", 16, MSG_NOSIGNAL) == 16);
        return line;
    };
    const auto isServed = [](int line) {
        char answer[12];
        return send(line, "\r\n", 2, MSG_NOSIGNAL) == 2 && recv(line, answer, sizeof answer, MSG_WAITALL) == 12;
    };
    for (int i = 0; i < 300; ++i) call(1 + i % 150);
    const std::vector<int> own{call(0), call(0), call(0), call(0)};
    for (int i = 0; i < 100; ++i) call(1 + i);
    CHECK(isServed(lines.back()));  // by then all have been accepted
    CHECK_EQ(std::ranges::count_if(own, isServed), 4);
    for (const int line : lines) close(line);
}

TEST("If no thread can be started for a new connection, it is closed, and the server goes on") {
    TestServer server;
    pthread_attr_t usual, endless;
    pthread_getattr_default_np(&usual);
    pthread_attr_init(&endless);
    pthread_attr_setstacksize(&endless, size_t(1) << 48);  // more than any machine has
    pthread_setattr_default_np(&endless);
    for (const int port : {server.GetPort(), server.GetFightPort()}) {
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(uint16_t(port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)},
                                  .sin_zero = {}};
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        char letter;
        CHECK_EQ(recv(line, &letter, 1, 0), 0, port);
        close(line);
    }
    pthread_setattr_default_np(&usual);
}

TEST("Endless chunk extensions, trailers and headers don't fill the server's memory") {
    TestServer server;
    for (const char* piece : {"1;", "0\r\nA: "}) {
        TcpSocket line;
        line.Connect("127.0.0.1", server.GetPort());
        std::string bytes = std::string("POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n") + piece;
        CHECK(Eventually([&] {
            if (line.Send(bytes)) bytes.assign(1 << 16, 'x');
            return line.GetState() == TcpSocket::State::Lost;
        }));
        CHECK(line.GetTraffic().sent < 10 << 20, line.GetTraffic().sent);
    }
    TcpSocket line;
    line.Connect("127.0.0.1", server.GetPort());
    std::string bytes = "GET / HTTP/1.1\r\na", fields;
    for (int i = 0; i < 50; ++i) fields += ":\r\na";
    CHECK(Eventually([&] {
        if (line.Send(bytes)) bytes = fields;
        return line.GetState() == TcpSocket::State::Lost;
    }));
    CHECK(line.GetTraffic().sent < 1 << 16, line.GetTraffic().sent);
}

TEST("The player's server refuses web pages and other accounts of the same machine") {
    TestServer server;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    const auto ask = [&](const std::string& page, uid_t account) {
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        CHECK(fchown(line, account, gid_t(-1)) == 0);
        const std::string request = "POST / HTTP/1.1\r\n" + page + "Content-Length: 0\r\n\r\n";
        CHECK(send(line, request.data(), request.size(), MSG_NOSIGNAL) > 0);
        char answer[12];
        const ssize_t length = recv(line, answer, sizeof answer, MSG_WAITALL);
        close(line);
        return std::string(answer, size_t(std::max<ssize_t>(0, length)));
    };
    CHECK_EQ(ask("", getuid()), "HTTP/1.1 400");
    CHECK_EQ(ask("Origin: http://192.0.2.2\r\n", getuid()), "HTTP/1.1 403");
    if (getuid() == 0) CHECK_EQ(ask("", 1), "");  // only root can change the owner of a socket
}

TEST("Connections are kept for further requests, and don't keep the server from stopping") {
    Game game;
    TcpSocket line;
    line.Connect("127.0.0.1", game.server.GetPort());
    for (int i = 0; i < 2; ++i) {
        CHECK(Eventually([&] { return line.Send("GET /nothing HTTP/1.1\r\n\r\n"); }));
        CHECK(Eventually([&] { return line.Receive().starts_with("HTTP/1.1 404"); }));
    }
    TcpSocket pieces;  // chunked requests are refused, as some crash the library
    pieces.Connect("127.0.0.1", game.server.GetPort());
    CHECK(Eventually([&] { return pieces.Send("POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n"); }));
    CHECK(Eventually([&] { return pieces.Receive().starts_with("HTTP/1.1 411"); }));
    game.Poll();
    const double start = Clock::SinceStart();
    game.server.Stop();
    CHECK(Clock::SinceStart() - start < 5);
    game.server.Start();
    TestLog log;
    game.Poll();  // over a new connection
    CHECK_EQ(log.Take(), Strings{});
    CHECK_EQ(game.server.Count(HeartBeatCS::MESSAGE), 2);
}

TEST("A client that reads a long reply slowly doesn't keep the server from stopping") {
    TestServer server;
    server.OfferPackage(1, std::string(1 << 25, 'x'));
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
    const std::string_view request = "GET /res_1.zip HTTP/1.1\r\n\r\n";
    CHECK(send(line, request.data(), request.size(), MSG_NOSIGNAL) > 0);
    std::string piece(1 << 14, 0);
    CHECK(recv(line, piece.data(), piece.size(), 0) > 0);
    std::thread reader([&] {
        while (recv(line, piece.data(), piece.size(), 0) > 0)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
    });
    const double start = Clock::SinceStart();
    server.Stop();
    CHECK(Clock::SinceStart() - start < 5);
    shutdown(line, SHUT_RDWR);
    reader.join();
    close(line);
}

TEST("A stopped server keeps its ports, so that no other program gets them meanwhile") {
    TestServer server;
    server.Stop();
    for (const int port : {server.GetPort(), server.GetFightPort()}) {
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(uint16_t(port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)},
                                  .sin_zero = {}};
        const int other = socket(AF_INET, SOCK_STREAM, 0);
        CHECK(bind(other, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0);
        close(other);
    }
}
