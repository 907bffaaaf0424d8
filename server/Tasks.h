// The player's tasks. Whoever lets a player do something that tasks ask for says so; the client hears with its answer:
//     CountTask(session.player, TaskKind::FIGHT);
#pragma once
#include "Session.h"
#include "TaskKind.h"
#include "tasks.h"

// `what`: whom, or which; 0 for any. `where`: the area, if he has done so from afar.
void CountTask(Player& player, int kind, int what = 0, int count = 1, int where = 0);
int CountDone(Player& player, int kind);                      // how often he has done so, ever
int CountDone(Player& player, const XwLocalTaskInfo& quest);  // the same, for one that nobody gives
void MeasureTask(Player& player, int kind, int has);          // of those that count what the player has
void RecountCreatures(Player& player);                        // after some have come or gone
int GetStory(Player& player);                                 // the task that the main line is at; 0: it is over
bool IsAskedFor(Player& player, int species);                 // somebody of the main line will want one
bool IsLookedFor(Player& player, int species);                // he wants it now, and there is none yet

void TellTasks(Session& session);  // all of them, as they are now

// Tasks that another feature keeps. They count like all others, and are handed in like them where `pay` is given.
//     static const KeepTasks s_book({.lists = &PassTasks, .pay = &PayExperience});
struct TaskBook {
    std::vector<rec::List<TaskData>*> (*lists)(Player&);
    void (*tell)(Player&, const rec::List<TaskData>& changed) = nullptr;
    void (*pay)(Session&, const TaskData&) = nullptr;
};
struct KeepTasks {
    KeepTasks(const TaskBook& book);
};

void EndGuides(Player& player);  // as if he knew the game: nothing leads him by the hand
void EndStory(Player& player);   // as if the main line were over: all ways are open
