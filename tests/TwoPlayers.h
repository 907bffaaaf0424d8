// Two players on one server, each with their own client. `game` runs in the test itself, `other` in another process.
//     TwoPlayers two;
//     MeetAsPair(two);
//     two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
//     Play(two.game, 3);
//     two.game.TapText("PVP_SEARCH");
//     FightTogether(two);
// These tests are in files named test_*_two_players.cpp. test_stopped.cpp runs all of them once more. The files mention
// this, since `./test stopped` compiles only sources with that word.
#pragma once
#include "SecondClient.h"

struct TwoPlayers {
    SecondClient other;
    Game game{Game::IN_THE_WORLD};
    TestServer& server = game.server;
    Player &own = server.player, &her = Begin();

    Player& Begin();
    // Runs both clients until the condition holds in this one. Fails after 30 seconds of game time.
    bool WaitUntil(const std::function<bool()>& holds);
};

void Play(Driver& game, float seconds);

// ---- Ways to meet

// Accepts an invitation: `line` in the player's chat, which the invitation button opens.
void AcceptInvitation(Driver& hers, const std::string& line);
void Invite(TwoPlayers& two);       // to a friendly fight
void MeetToFight(TwoPlayers& two);  // in the room of a friendly fight
void MeetInRing(TwoPlayers& two);
void MeetAsPair(TwoPlayers& two);     // for fights of two against two; the player of the test is the captain
void ProposeValley(TwoPlayers& two);  // asks the teammate to go to the valley for two
void ArriveInValley(TwoPlayers& two);
void StartBossFight(TwoPlayers& two, size_t boss);
void GoToValley(TwoPlayers& two);  // and starts the first boss fight there

// ---- Live fights

// Advances the clock with a heartbeat every few seconds. The server would take a single jump for a time in which it was
// suspended.
void PassTimeInFight(Driver& game, int seconds);

// States of a fight. A test that fails prints the last one.
constexpr const char *NOT_BEGUN = "never begins", *FIGHTING = "never ends", *FOUGHT = "fought";
constexpr float STEP = 0.25f;  // seconds of game time

// Plays one STEP of the present or next fight. Takes the state that the last call returned, at first NOT_BEGUN.
std::string FightOn(Driver& game, const std::string& state);

// Plays the present or next fight to its end while the other client stands still. Returns the last state.
std::string FightToTheEnd(Driver& game, const std::string&);

// Plays a fight in which both clients take part. They advance together. Otherwise, one client could wait for minutes of
// game time until the other one's process runs again on a busy machine. The client that is finished first stands still,
// because some results close by themselves.
void FightTogether(TwoPlayers& two);
