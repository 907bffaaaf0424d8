// Letters to players, whether they are here or away. One lies in the mailbox for thirty days; the oldest make room.
//     SendMail(session.server, player, "屋子没喊到", "瓦片还你。", {{.itemId = TILES, .itemCount = price}});
#pragma once
#include "chat.h"
#include "item_stacks_and_rewards.h"
#include "player_account.h"

struct Bot;
class Player;
class Server;
class Session;

inline const PlayerInfo PORTER{.name = "门房", .iconUrl = "0"};  // has no portrait
void SendMail(Server& server, Player& player, const std::string& title, const std::string& text,
              const rec::List<ItemMsg>& items = {}, const PlayerInfo& sender = PORTER);
void TellHost(const Player& from, const std::string& text);  // whoever runs this server reads it at his terminal

// What a rank brings, so many times. All that comes at once is one letter.
void PayRank(Server& server, Player& player, const std::string& rank, int dropId, int times = 1);

bool IsBlocked(Player& player, int playerId);  // he has no wish to hear that one

// A private line in the chat, which waits until he has read it; it may lead somewhere, as a chat's lines do.
void Whisper(Player& to, const ChatMsg& line);
void Whisper(Player& to, const Bot& from, const std::string& text, ChatMsg link = {});
void Whisper(Player& from, Player& to, const std::string& text, ChatMsg link = {});
void ForgetGuildTalk(Player& player);                                                  // he is no member any more
void Shout(Server& server, Player& from, const std::string& text, ChatMsg link = {});  // to all servers
