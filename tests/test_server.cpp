#include "Server.h"
#include "Test.h"
TEST("server smoke") { 
    Server server;
    CHECK(server.player.info.name == "阿麦");
    server.Stop(); server.Start();
}
