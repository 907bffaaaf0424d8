// Messages to the players about the server itself.
#pragma once

class Server;

// Tells the players on other machines that the server stops in so many seconds. Returns false if there are none.
bool AnnounceEnd(Server& server, int seconds);
// To be called after each save. Warns the players when saving begins to fail, and tells them when it works again.
void AnnounceSave(Server& server, bool isSaved);
