// Mails to players, who needn't be online. A mail is kept for thirty days; if it contains items, only days on which the
// player comes count. If the mailbox is full, the oldest one without items is deleted.
//     SendMail(session.server, player, "屋子没喊到", "瓦片还你。", {{.itemId = TILES, .itemCount = price}});
#pragma once
#include "chat.h"
#include "items.h"
#include "player_account.h"

struct Bot;
class Player;
class Server;
class Session;

inline const PlayerInfo PORTER{.name = "门房", .iconUrl = "0"};  // the default sender; has no portrait
void SendMail(Server& server, Player& player, const std::string& title, const std::string& text,
              const rec::List<ItemMsg>& items = {}, const PlayerInfo& sender = PORTER);
void LogForOperator(const Player& from, const std::string& text);  // for the operator: prints it to the server's log

// Mails the reward of a rank, `times` times. All rewards of one request come in a single mail.
void MailRankReward(Server& server, Player& player, const std::string& rank, int dropId, int times = 1);

bool IsBlocked(Player& player, PlayerId playerId);  // on the player's blacklist

// Private messages in the chat, kept until they were read. `link` makes the message a link, see ChatLink.h.
void Whisper(Player& to, const ChatMsg& line);
void Whisper(Player& to, const Bot& from, const std::string& text, ChatMsg link = {});
void Whisper(Player& from, Player& to, const std::string& text, ChatMsg link = {});
void ForgetGuildTalk(Player& player);  // when the player has left the guild
void Shout(Server& server, Player& from, const std::string& text, ChatMsg link = {});  // to the chat of all servers
