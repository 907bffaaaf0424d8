#include "SampleServers.h"

#include "LoginData.h"
#include "Server.h"

void ListSampleServers(Server& server) {
    using enum GameServer::State;
    server.Edit<LoginData>().servers = {{GameServer::FIRST, "铃野", 1, NORMAL, true},
                                        {2, "石桥渡", 1, BUSY},
                                        {3, "雾杉林", 1, FULL},
                                        {4, "镜湖", 1, MAINTAINING, false, "镜湖的船还没补好，先去别处坐坐。"},
                                        {5, "云磨镇", 2, NORMAL, true},
                                        {6, "响麦地", 2, NORMAL}};
}
