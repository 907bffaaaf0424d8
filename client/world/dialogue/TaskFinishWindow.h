// Congratulates the player on a finished task and shows its rewards. The callback runs when the player closes the
// window.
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
