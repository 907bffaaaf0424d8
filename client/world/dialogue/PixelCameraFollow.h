// Camera movements in scripted dialogues. The camera keeps its z and stays within the map.
#pragma once
#include "Callback.h"
#include "Component.h"

// Moves the camera to an object and keeps following it.
class PixelCameraFollow : public Component {
public:
    static void F_FollowEntity(const Ref<Object>& targetObj, Callback<> arrived);
    static void F_SetState(bool isOpen);  // false stops following; true has no effect

protected:
    void LateUpdate() override;

private:
    static inline Ref<PixelCameraFollow> m_Instance;
    Ref<Object> m_TargetObj;
    Callback<> m_Callback;

    XW_TEMPLATE(PixelCameraFollow, Component)
};

// Moves the camera to a point in a given time.
class PixelCameraMove : public Component {
public:
    static Ref<PixelCameraMove> F_Move(Vec3 targetPos, float spentTime, Callback<> arrived);
    static Vec3 F_GetMovePos(Vec3 pos);  // nearest position at which the camera stays within the map

private:
    Routine Go(Vec3 target, float seconds, Callback<> arrived);

    XW_TEMPLATE(PixelCameraMove, Component)
};
