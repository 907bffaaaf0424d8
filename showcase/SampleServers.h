// A login server with several game servers, in all their states.
#pragma once

class Server;

void ListSampleServers(Server& server);
