// How the world's camera moves in dialogues. It keeps its distance, and never looks behind the edge of the map.
#pragma once
#include "Callback.h"
#include "Component.h"

// Glides to somebody and keeps following.
class PixelCameraFollow : public Component {
public:
    static void F_FollowEntity(const Ref<Object>& targetObj, Callback<> arrived);
    static void F_SetState(bool isOpen);  // false: it stays where it is

protected:
    void LateUpdate() override;

private:
    static inline Ref<PixelCameraFollow> m_Instance;
    Ref<Object> m_TargetObj;
    Callback<> m_Callback;

    XW_TEMPLATE(PixelCameraFollow, Component)
};

// To a point in a given time.
class PixelCameraMove : public Component {
public:
    static Ref<PixelCameraMove> F_Move(Vec3 targetPos, float spentTime, Callback<> arrived);
    static Vec3 F_GetMovePos(Vec3 pos);  // the next point where it may stand

private:
    Routine Go(Vec3 target, float seconds, Callback<> arrived);

    XW_TEMPLATE(PixelCameraMove, Component)
};
