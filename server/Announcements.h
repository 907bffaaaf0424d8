// What those who play are told of the server itself.
#pragma once

class Server;

// It ends, as those who play on it from other machines are told some seconds before. False: nobody has to be told.
bool AnnounceEnd(Server& server, int seconds);
// Whether the players could be saved: told when that changes.
void AnnounceSave(Server& server, bool isSaved);
