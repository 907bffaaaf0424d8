#include "Eventually.h"
#include "Files.h"
#include "MockServer.h"
#include "Platform.h"
#include "TcpSocket.h"
#include "Test.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "Transfer.h"

namespace {

using Connection = MockServer::Connection;

void PumpAll() { Transfer::Pump(99); }

std::string Reply(const std::string& status, const std::string& body, const std::string& headers = "") {
    return "HTTP/1.1 " + status + "\r\n" + headers + "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
           body;
}

std::string OffsetOf(const std::string& request) {
    const size_t at = request.find("Range: bytes=");
    return at == std::string::npos ? "" : request.substr(at + 13, request.find("-\r\n", at) - at - 13);
}

}  // namespace

TEST("Requests run in parallel, and finish on the main thread, one per frame, oldest first") {
    std::atomic<int> seen = 0;
    std::string posted;
    MockServer server([&](Connection& connection) {
        const std::string request = connection.ReadRequest();
        if (request.starts_with("POST /first")) {
            posted = request;
            Eventually([&] { return seen == 2; });  // answers last
        } else ++seen;
        connection.Write(Reply("200 OK", request.substr(0, request.find(" HTTP")) + std::string("\0!", 2)));
    });
    Strings heard;
    const auto hear = [&](Transfer& t) { heard.push_back(t.HasFailed() ? "failed" : t.Body()); };
    std::vector<Transfer::Handle> all = {Transfer::Post(server.Url("/first"), std::string("a\0b", 3), hear),
                                         Transfer::Get(server.Url("/second"), hear),
                                         Transfer::Get(server.Url("/third"), [&](Transfer& t) {
                                             hear(t);
                                             throw std::runtime_error("a handler's fault");
                                         })};
    TestLog log;
    CHECK(Eventually([&] { return std::ranges::all_of(all, [](auto& t) { return t->IsFinished(); }); }));
    CHECK_EQ(heard, Strings{});
    Platform::Pump();
    CHECK_EQ(heard, Strings{std::string("POST /first\0!", 13)});
    Platform::Pump();
    Platform::Pump();
    Platform::Pump();
    CHECK_EQ(heard.size(), size_t(3));
    CHECK_EQ(log.Errors(), 1);
    CHECK(posted.find("Content-Type: application/x-www-form-urlencoded\r\n") != std::string::npos);
    CHECK(posted.ends_with(std::string("\r\n\r\na\0b", 7)));
}

TEST("Transfer::HasFailed is true for every kind of failure") {
    MockServer server([](Connection& connection) {
        const std::string request = connection.ReadRequest();
        if (request.starts_with("GET /status")) connection.Write(Reply("500 Oops", "an explanation"));
        if (request.starts_with("GET /cut")) connection.Write("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
        if (request.starts_with("GET /garbage")) connection.Write("what?\r\n\r\n");
        if (request.starts_with("GET /file"))
            connection.Write(Reply("302 Found", "", "Location: file:///etc/hostname\r\n"));
        if (request.starts_with("GET /endless")) {
            connection.Write("HTTP/1.1 200 OK\r\n\r\n");
            while (connection.Write(std::string(1 << 20, 'x'))) {}
        }
    });
    TestLog log;
    const std::pair<std::string, int> urls[] = {{server.Url("/status"), 500},  {server.Url("/cut"), 200},
                                                {server.Url("/garbage"), 0},   {server.Url("/file"), 302},
                                                {server.Url("/endless"), 200}, {"http://127.0.0.1:9/", 0},
                                                {"file:///etc/hostname", 0},   {"", 0}};
    for (const auto& [url, status] : urls) {
        bool failed = false;
        const auto transfer = Transfer::Get(url, [&](Transfer& t) { failed = t.HasFailed(); });
        CHECK_EQ(Eventually([&] { return failed; }, PumpAll), true, url);
        CHECK_EQ(transfer->Status(), status, url);
    }
}

TEST("Connections are reused, and a request lost on a closing connection is sent again") {
    std::atomic<int> connections = 0;
    MockServer server([&](Connection& connection) {
        ++connections;
        for (int i = 0; i < 2 && !connection.ReadRequest().empty(); ++i) connection.Write(Reply("200 OK", "heard"));
        connection.ReadRequest();
    });
    for (int i = 0; i < 4; ++i) {
        const auto transfer = Transfer::Post(server.Url("/"), "a");
        CHECK(Eventually([&] { return transfer->IsFinished(); }) && transfer->Body() == "heard");
    }
    CHECK_EQ(int(connections), 2);
}

TEST("A download resumes where it stopped, and gets its name once it is complete") {
    const TestFolder folder;
    const std::string whole(300'000, 'w');
    std::atomic<bool> knowsRanges = true, cuts = true;
    Strings offsets;
    MockServer server([&](Connection& connection) {
        const std::string request = connection.ReadRequest(), offset = OffsetOf(request);
        offsets.push_back(offset);
        if (request.starts_with("GET /missing")) connection.Write(Reply("404 Not Found", "no such file"));
        else if (cuts) connection.Write("HTTP/1.1 200 OK\r\nContent-Length: 300000\r\n\r\n" + whole.substr(0, 1000));
        else if (offset.empty() || !knowsRanges) connection.Write(Reply("200 OK", whole));
        else if (std::stoul(offset) >= whole.size())
            connection.Write(
                Reply("416 Range Not Satisfiable", "all of it is there", "Content-Range: bytes */300000\r\n"));
        else connection.Write(Reply("206 Partial Content", whole.substr(std::stoul(offset))));
    });
    TestLog log;
    const auto fetch = [&](const std::string& name) {
        const auto transfer = Transfer::Download(server.Url(name), "/new" + name);
        CHECK(Eventually([&] { return transfer->IsFinished(); }, PumpAll));
        return transfer;
    };
    CHECK(fetch("/a")->HasFailed());
    CHECK_EQ(Files::Read("/new/a.tmp").value_or("").size(), size_t(1000));
    CHECK(fetch("/missing")->HasFailed() && !Files::Exists("/new/missing"));
    CHECK_EQ(Files::Read("/new/missing.tmp").value_or("none"), "");
    cuts = false;
    const auto resumed = fetch("/a");
    CHECK(!resumed->HasFailed() && resumed->Received() == 300'000 && resumed->Total() == 300'000);
    CHECK(Files::Read("/new/a") == whole && !Files::Exists("/new/a.tmp"));
    CHECK_EQ(offsets, (Strings{"", "", "1000"}));

    Files::Write("/new/b.tmp", whole);  // complete, but not renamed yet
    CHECK(!fetch("/b")->HasFailed() && Files::Read("/new/b") == whole);
    Files::Write("/new/c.tmp", "from a server that knew ranges");
    knowsRanges = false;
    CHECK(!fetch("/c")->HasFailed() && Files::Read("/new/c") == whole);
    knowsRanges = true;
    Files::Write("/new/d.tmp", whole + "of an older, longer file");
    CHECK(fetch("/d")->HasFailed());
    CHECK(!fetch("/d")->HasFailed() && Files::Read("/new/d") == whole);
    const auto outside = Transfer::Download(server.Url("/e"), "/../e");
    CHECK(Eventually([&] { return outside->IsFinished(); }) && outside->HasFailed());
}

TEST("Cancelled transfers never call back, and stopping the platform cancels all others") {
    std::atomic<int> waiting = 0;
    MockServer server([&](Connection& connection) {
        connection.ReadRequest();
        ++waiting;
        connection.Read();  // returns when the client closes the connection
        --waiting;
    });
    bool heard = false;
    const auto hear = [&](Transfer&) { heard = true; };
    const auto single = Transfer::Get(server.Url("/"), hear);
    for (int i = 0; i < 20; ++i) Transfer::Get(server.Url("/"), hear);
    CHECK(Eventually([&] { return waiting == 21; }));
    single->Cancel();
    CHECK(Eventually([&] { return waiting == 20; }));
    Transfer::Get(server.Url("/"), hear)->Cancel();
    Platform::Stop();
    CHECK(Eventually([&] { return waiting == 0; }));
    PumpAll();
    CHECK(!heard);
}

TEST("A TcpSocket sends and receives in order, and reports when the connection is lost") {
    MockServer echo([](Connection& connection) {
        for (std::string bytes; !(bytes = connection.Read()).empty();) {
            const bool last = bytes.ends_with("bye");
            connection.Write(bytes);
            if (last) return;
        }
    });
    TcpSocket socket;
    CHECK(socket.GetState() == TcpSocket::State::Idle && !socket.Send("too early"));
    socket.Connect("127.0.0.1", echo.Port());
    std::string sent, received;
    const auto receive = [&] { received += socket.Receive(); };
    for (int i = 0; i < 300; ++i) {
        const std::string piece(50'000, char('a' + i % 26));
        CHECK(Eventually([&] { return socket.Send(piece); }, receive));
        sent += piece;
    }
    CHECK(Eventually([&] { return received.size() == sent.size(); }, receive));
    CHECK(received == sent && socket.GetState() == TcpSocket::State::Connected);
    socket.Send("bye");
    CHECK(Eventually([&] { return socket.GetState() == TcpSocket::State::Lost; }));
    CHECK_EQ(socket.Receive(), "bye");
    CHECK(!socket.Send("x"));
}

TEST("A TcpSocket receives the last bytes even if the other side closes while it sends") {
    const std::string last(50'000, '!'), unheard(1 << 20, '?');
    std::atomic<bool> speaks = false;
    MockServer server([&](Connection& connection) {
        Eventually([&] { return bool(speaks); });
        connection.Write(last);
    });
    TcpSocket socket;
    socket.Connect("127.0.0.1", server.Port());
    CHECK(Eventually([&] { return socket.GetState() == TcpSocket::State::Connected; }));
    while (socket.Send(unheard))
        std::this_thread::sleep_for(std::chrono::milliseconds(5));  // until all buffers are full
    speaks = true;
    CHECK(Eventually([&] { return socket.GetState() == TcpSocket::State::Lost; }));
    CHECK_EQ(socket.Receive().size(), last.size());
}

TEST("A TcpSocket reports a refused connection as lost, and closing it takes effect at once") {
    std::atomic<int> open = 0;
    std::unique_ptr<MockServer> server = std::make_unique<MockServer>([&](Connection& connection) {
        ++open;
        while (!connection.Read().empty()) {}
        --open;
    });
    TcpSocket socket;
    socket.Connect("localhost", server->Port());
    CHECK(Eventually([&] { return open == 1; }));
    socket.Connect("localhost", server->Port());  // closes the first
    CHECK(Eventually([&] { return open == 1 && socket.GetState() == TcpSocket::State::Connected; }));
    socket.Close();
    CHECK(socket.GetState() == TcpSocket::State::Idle);
    CHECK(Eventually([&] { return open == 0; }));
    const int port = server->Port();
    server.reset();
    socket.Connect("127.0.0.1", port);
    CHECK(Eventually([&] { return socket.GetState() == TcpSocket::State::Lost; }));
    socket.Connect("127.0.0.1", port);
    socket.Close();
}
