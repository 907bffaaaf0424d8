// The player's tasks. Features report each action that tasks can ask for; changed tasks are sent with the reply:
//     CountTask(session.player, TaskKind::FIGHT);
#pragma once
#include "Session.h"
#include "TaskKind.h"
#include "task.h"

// what: id of the opponent, item...; 0 if there is none. where: the area of the action, if the player isn't there.
void CountTask(Player& player, int kind, int what = 0, int count = 1, int where = 0);
int CountDone(Player& player, int kind);                      // how often the player has ever done it
int CountDone(Player& player, const XwLocalTaskInfo& quest);  // the same, for the kind of this task
void MeasureTask(Player& player, int kind, int has);          // sets the progress of tasks about an amount owned
void RecountCreatures(Player& player);                        // to be called when creatures or teams have changed
int GetStory(Player& player);                                 // id of the present story task; 0 after the last one
bool IsNeededForStory(Player& player, SpeciesId species);     // the present or a later story task asks for one
bool IsNeededNow(Player& player, SpeciesId species);          // the present one asks for it, and the player has none

void SendTasks(Session& session);  // sends all

// Registers tasks that another feature stores. They make progress like all others. With `pay` they can also be handed
// in.
//     static const KeepTasks s_book({.lists = &PassTasks, .pay = &PayExperience});
struct ExternalTasks {
    std::vector<rec::List<TaskData>*> (*lists)(Player&);
    void (*tell)(Player&, const rec::List<TaskData>& changed) = nullptr;
    void (*pay)(Session&, const TaskData&) = nullptr;
};
struct KeepTasks {
    KeepTasks(const ExternalTasks& feature);
};

void EndGuides(Player& player);  // turns off all tutorials
void EndStory(Player& player);   // skips the story, which opens all areas
