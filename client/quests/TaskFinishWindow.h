// A task is done: cheers, and what it brings. The callback comes when the player has seen enough.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitCamera;
class KitGrid;
class KitLabel;

class TaskFinishWindow : public Component {
public:
    static void Create(Callback<> closed, int dropId);

protected:
    void Created() override;
    void Destroyed() override;

private:
    void CloseWindow();

    Ref<KitGrid> RewardGrid;
    Callback<> callback;

    XW_TEMPLATE(TaskFinishWindow, Component, RewardGrid, CloseWindow)
};
