// The server ends, as those who play on it from other machines are told some seconds before.
#pragma once

class Server;

bool AnnounceEnd(Server& server, int seconds);  // false: nobody has to be told
